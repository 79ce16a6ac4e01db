/*
 * Checks how a text is edited through its current sub-string, how looks follow the characters,
 * which events reach a listener and how lines wrap. In the fixture, text and part are interfaces
 * of one object, so the range set through part decides what Replace and the text properties act
 * on. The wrapping test needs no drawing and works on the content class alone.
 */
#include "AnnotationTest.h"
#include "TextSpy.h"
#include "ZolCallbackManager.h"
#include "ZolFont.h"
#include "ZolIDftComplexText.h"
#include "ZolIDrwPrivateText.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTextProperties.h"
#include "ZolTextContent.h"
#include "ZolTextObject.h"

class TextModel : public AnnotationTest {
protected:
  TextModel() { ZolIDrwTextModelObservable_var(text)->AddListener(&spy); }
  // Kind 1 counts the gaps between characters from 0, kind 0 the characters from 1 with the last
  // one included: 0..5 in kind 1 is 1..5 in kind 0.
  std::string GetSubstring(int kind)
  {
    int start = -1, end = -1;
    part->GetCurrentSubstring(start, end, kind);
    return std::to_string(start) + ".." + std::to_string(end);
  }

  const ZolIDrwText_var text = AddText("Hello world");
  const ZolIDrwSubString_var part = text;
  TextSpy spy;
};

TEST_F(TextModel, IsEditedThroughItsSubstring)
{
  EXPECT_EQ("0..0", GetSubstring(0));
  part->SetCurrentSubstring(0, 5, 1);
  EXPECT_EQ("1..5", GetSubstring(0));
  part->Replace("Bye");
  EXPECT_EQ("Bye world", text->GetString());
  // Replace leaves an empty sub-string behind the new characters. In kind 0 that puts the start
  // one past the end, 4..3, so the next Replace inserts there.
  EXPECT_EQ("3..3", GetSubstring(1));
  EXPECT_EQ("4..3", GetSubstring(0));
  part->Replace(",");
  EXPECT_EQ("Bye, world", text->GetString());

  // The text has 10 characters, so the end is cut from 99 to 10 and written back to the variable.
  int start = 5, end = 99;
  part->SetCurrentSubstring(start, end, 0);
  EXPECT_EQ(10, end);
  part->Replace("");
  EXPECT_EQ("Bye,", text->GetString());
  part->Reset();
  part->Replace("New");  // without a sub-string, all of it
  EXPECT_EQ("New", text->GetString());
  EXPECT_THAT(spy.Take(), testing::IsEmpty());  // who edits knows
}

TEST_F(TextModel, KeepsLooksWithTheirCharacters)
{
  const ZolIDrwTextProperties_var properties = text;
  part->SetCurrentSubstring(0, 5, 1);
  properties->SetBold(1);
  unsigned char bold = 7;
  EXPECT_EQ(S_OK, properties->GetBold(bold));
  EXPECT_EQ(1, bold);
  part->Reset();
  // The whole text is now partly bold. GetBold then leaves its argument alone, and as 0x40202 is
  // not negative, FAILED would not notice; the 7 shows that nothing was written.
  bold = 7;
  EXPECT_EQ(0x40202, properties->GetBold(bold));
  EXPECT_EQ(7, bold);

  ZolUnicodeString kept;
  ZolIDrwPrivateText_var(text)->GetContent(kept);
  part->SetCurrentSubstring(6, 7, 1);
  part->PrepareReplacement("");
  part->Replace("W");
  part->SetCurrentSubstring(5, 5, 1);
  part->Replace("!");  // continues the bold characters
  // Covers "Hello!". S_OK means one look for all six characters, so the "!" did take over the
  // bold.
  part->SetCurrentSubstring(0, 6, 1);
  EXPECT_EQ(S_OK, properties->GetBold(bold));
  part->Reset();
  properties->SetBold(0);
  EXPECT_EQ(S_OK, properties->GetBold(bold));
  EXPECT_EQ(0, bold);

  // Content holds looks as well as characters: the old text returns, and so does its mixed bold.
  ZolIDrwPrivateText_var(text)->SetContent(kept);
  EXPECT_EQ("Hello world", text->GetString());
  EXPECT_EQ(0x40202, properties->GetBold(bold));
  EXPECT_EQ(E_INVALIDARG, ZolIDrwPrivateText_var(text)->SetContent(""));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

TEST_F(TextModel, TellsWhatItsEditorDidNotDo)
{
  auto* const model = ZolSysDynamicCast<ZolTextObject>(text);
  text->SetString("One");
  // Selects "On", which the symbol replaces as a single character, leaving the "e".
  model->Select(0, 2);
  model->InsertSymbol("<DIAMETER>");
  EXPECT_EQ("\u2300e", text->GetString());
  EXPECT_EQ("0..0", GetSubstring(1));  // the caret stays before the symbol
  ZolIDrwTextProperties_var(text)->SetFrameType(1);
  // One event for each of the four calls above, in their order.
  EXPECT_THAT(spy.Take(), testing::ElementsAre("refresh", "selection", "symbol", "frame"));

  const ZolIDrwTextModelObservable_var observable = text;
  EXPECT_EQ(S_OK, observable->RemoveListener(&spy));
  EXPECT_EQ(E_FAIL, observable->RemoveListener(&spy));
  text->SetString("Two");
  EXPECT_THAT(spy.Take(), testing::IsEmpty());
}

TEST_F(TextModel, IsListedByItsView)
{
  const ZolIDrwText_var second = AddText("2");
  ZolBaseUnknown_var balloon;
  factory->CreateBalloon({0, 0}, {10, 10}, "3", balloon);
  EXPECT_EQ(3, GetAnnotations().Size());
  // This list counts from 1, in the order of creation: text, second, balloon.
  EXPECT_TRUE(GetAnnotations()[1] == text && GetAnnotations()[3] == balloon);
  EXPECT_TRUE(ZolIDftComplexText_var(second) && !ZolIDftComplexText_var(balloon));
  EXPECT_STREQ("DftBalloon", balloon->IsA());
  EXPECT_TRUE(balloon->IsAKindOf("DrwText") && balloon->IsAKindOf("DrwAnnotationComponent"));
}

TEST(TextContent, WrapsBetweenWords)
{
  // With 7, "one two" just fits; with 6 it breaks after "one". A word longer than the line is cut,
  // "incredible" at 4 into "incr", "edib" and "le". The space at a break is dropped, but spaces
  // before a line feed stay, even beyond the width.
  const struct {
    const char* text;
    int width;  // in characters; 0: does not wrap
    std::vector<const char*> lines;
  } cases[] = {{"one two three", 0, {"one two three"}},
               {"one two three", 7, {"one two", "three"}},
               {"one two three", 8, {"one two", "three"}},
               {"one two three", 6, {"one", "two", "three"}},
               {"incredible one", 4, {"incr", "edib", "le", "one"}},
               {"one  \n two\n", 3, {"one  ", " ", "two", ""}},
               {"", 3, {""}}};
  const ZolCharacterLook look;
  for (const auto& c : cases) {
    const ZolTextContent content(c.text);
    std::vector<std::string> lines;
    // A line is only a start and a length, so its characters are cut out of the content's text.
    for (const ZolTextContent::Line& line :
         content.GetLines(look, c.width * ZolFont::Advance * look.FontSize, 0))
      lines.push_back(content.GetText().Part(line.start, line.length).ToUtf8());
    EXPECT_EQ(std::vector<std::string>(c.lines.begin(), c.lines.end()), lines) << c.text << " " << c.width;
  }
}
