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
    ZolUnicodeString result = c.model;
    result.Remove(change.range.start, change.range.end - change.range.start);
    result.Insert(change.range.start, change.text);
    EXPECT_EQ(ZolUnicodeString(c.edited), result) << c.what;
    EXPECT_EQ(c.after, change.selection) << c.what;
  }
}
