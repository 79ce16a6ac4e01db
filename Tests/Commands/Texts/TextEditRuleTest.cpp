/*
 * Tables of small edits drive two functions that work in opposite directions: ZolFindTextChange
 * turns an edited text and its selection into one replacement in the model, and ZolFindCaret finds
 * where the caret belongs once an undo or redo has altered the text. The first is checked by
 * applying the replacement to the model again, the second by comparing one position. Positions
 * count from 0, and equal start and end mean a bare caret.
 */
#include "ZolTest.h"
#include "ZolTextEditRule.h"

TEST(TextEditRuleTest, TheChangeLeadsFromTheModelToTheEditor)
{
  const struct {
    const char* what;
    const char* model;
    ZolTextRange range;
    const char* edited;
    ZolTextRange selection, after;
  } cases[] = {
      {"type at the end", "ab", {2, 2}, "abc", {3, 3}, {3, 3}},
      {"type before the caret has moved", "ab", {1, 1}, "axb", {1, 1}, {2, 2}},
      {"paste before the caret has moved", "ab", {1, 1}, "axyzb", {1, 1}, {4, 4}},
      {"paste", "ab", {1, 1}, "axyzb", {4, 4}, {4, 4}},
      {"backspace", "abc", {2, 2}, "ac", {1, 1}, {1, 1}},
      {"delete", "abc", {1, 1}, "ac", {1, 1}, {1, 1}},
      {"delete a range", "abcd", {1, 3}, "ad", {1, 1}, {1, 1}},
      {"replace by more", "abc", {1, 2}, "aXYc", {3, 3}, {3, 3}},
      {"replace by as much", "abc", {1, 2}, "aXc", {2, 2}, {2, 2}},
      {"replace by less", "abcde", {1, 4}, "aXe", {2, 2}, {2, 2}},
      {"replace the whole text", "Alpha", {0, 5}, "Beta", {4, 4}, {4, 4}},
      {"overwrite", "abcd", {1, 1}, "aXYd", {3, 3}, {3, 3}},
      {"one character became another", "abc", {2, 2}, "aXc", {2, 2}, {2, 2}},
      {"nothing happened", "abc", {2, 2}, "abc", {2, 2}, {0, 0}},
  };
  for (const auto& c : cases) {
    const ZolTextChange change = ZolFindTextChange(c.model, c.range, c.edited, c.selection);
    // The change is judged by its effect and not by its exact range: "abc" without [1, 2) and with
    // "XY" put in at 1 gives "aXYc".
    ZolUnicodeString result = c.model;
    result.Remove(change.range.start, change.range.end - change.range.start);
    result.Insert(change.range.start, change.text);
    EXPECT_EQ(ZolUnicodeString(c.edited), result) << c.what;
    EXPECT_EQ(c.after, change.selection) << c.what;
  }
}

TEST(TextEditRuleTest, TheCaretStandsBehindWhatAnUndoHasChanged)
{
  // The old caret settles what the texts alone leave open: "aaaa" and "aaa" differ by one "a" that
  // could be any of them, so caret 2 leads to 1.
  const struct {
    const char* what;
    const char* before;
    int caret;
    const char* after;
    int expected;
  } cases[] = {
      {"a typed character goes", "ab3c", 3, "abc", 2},
      {"it comes again", "abc", 2, "ab3c", 3},
      {"one of equal characters goes", "aaaa", 2, "aaa", 1},
      {"it comes again among them", "aaa", 1, "aaaa", 2},
      {"a deleted range comes back", "ad", 1, "abcd", 3},
      {"it goes while the caret is elsewhere", "abcd", 0, "ad", 1},
      {"a replaced word comes back", "x 123 y", 5, "x Alpha y", 7},
      {"all goes", "abc", 3, "", 0},
      {"only the look has changed", "abc", 2, "abc", 2},
  };
  for (const auto& c : cases) EXPECT_EQ(c.expected, ZolFindCaret(c.before, c.after, c.caret)) << c.what;
}
