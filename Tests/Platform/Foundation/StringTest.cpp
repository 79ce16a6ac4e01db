#include "ZolTest.h"
#include "ZolUnicodeString.h"

namespace {

class StringTest : public ZolTest {};

TEST_F(StringTest, KeysAreBuiltByAddition)
{
  const int type = 12;
  const ZolString key = ZolString("DimFavoriteTypeFor") + type + "Sel";
  EXPECT_TRUE(key == "DimFavoriteTypeFor12Sel");
  EXPECT_TRUE("A" + key != key);
  EXPECT_TRUE(ZolString(nullptr) == "" && ZolString().IsEmpty());
  EXPECT_STREQ(key.Part(17, 99), "r12Sel");
  EXPECT_STREQ(key.Part(-3, 3), "Dim");
  EXPECT_EQ(key.Find("12"), 18);
  EXPECT_EQ(key.Find("13"), -1);
}

TEST_F(StringTest, OnlyWholeTextsAreNumbers)
{
  const struct {
    const char* text;
    bool isInt, isDouble;
    double value;
  } cases[] = {{"12", true, true, 12},
               {"-7", true, true, -7},
               {"+7", true, true, 7},
               {"2.5", false, true, 2.5},
               {"1e3", false, true, 1000},
               {"", false, false, 0},
               {"12 mm", false, false, 0},
               {"+-1", false, false, 0},
               {"nan", false, false, 0},
               {"1,5", false, false, 0},
               {"99999999999", false, true, 99999999999.}};
  for (const auto& c : cases) {
    int i = 77;
    double d = 77;
    EXPECT_EQ(ZolString(c.text).ToNumber(i), c.isInt) << c.text;
    EXPECT_EQ(ZolUnicodeString(c.text).ToNumber(d), c.isDouble) << c.text;
    EXPECT_EQ(i, c.isInt ? c.value : 77) << c.text;
    EXPECT_EQ(d, c.isDouble ? c.value : 77) << c.text;
  }
}

TEST_F(StringTest, PositionsCountCharacters)
{
  ZolUnicodeString text = "⌀ 5µm 𝄞";  // two, three and four bytes
  EXPECT_EQ(text.GetLengthInChar(), 7);
  EXPECT_EQ(text.SearchSubString("µ"), 3);
  EXPECT_EQ(text.ToUtf8(), "⌀ 5µm 𝄞");
  EXPECT_STREQ(text.ToString8(), "? 5?m ?");
  text.Remove(6, 10);
  text.Insert(1, "Ø");
  EXPECT_EQ(text.Trimmed().ToUtf8(), "⌀Ø 5µm");
  EXPECT_EQ(text.Part(3, 1).ToUtf8(), "5");
  EXPECT_EQ(text[-1], U'\0');
  EXPECT_EQ(text[99], U'\0');
  // Text of an old file: not UTF-8, and never a reason to lose characters or to read behind the end.
  EXPECT_EQ(ZolUnicodeString("Gr\xF6\xDF"
                             "e \xE2\x8C")
                .ToUtf8(),
            "Größe â\xC2\x8C");
}

TEST_F(StringTest, ReplacedTextIsNotSearchedAgain)
{
  ZolUnicodeString text = "aXbXX";
  EXPECT_EQ(text.ReplaceAll("X", "XX"), 3);
  EXPECT_EQ(text.ToUtf8(), "aXXbXXXX");
  EXPECT_EQ(text.ReplaceAll("", "!"), 0);
  EXPECT_EQ(text.ReplaceAll("XX", ""), 3);
  EXPECT_EQ(text.ToUtf8(), "ab");
}

TEST_F(StringTest, NumbersAreWrittenOnlyByFittingFormats)
{
  const struct {
    const char *format, *text;
  } cases[] = {{"%g", "2.5"},
               {"%.3f mm", "2.500 mm"},
               {"%06.2lf%%", "002.50%"},
               {"%s", ""},
               {"%d", ""},
               {"", ""},
               {"%g %g", ""},
               {"%*g", ""},
               {"%n%g", ""},
               {"%", ""}};
  for (const auto& c : cases) {
    ZolUnicodeString text = "before";
    EXPECT_EQ(text.BuildFromNum(2.5, c.format), c.text[0] != 0) << c.format;
    EXPECT_EQ(text.ToUtf8(), c.text) << c.format;
  }
}

TEST_F(StringTest, SortingIgnoresCaseFirst)
{
  EXPECT_LT(ZolUnicodeString("bolt").SortCompare("Nut"), 0);
  EXPECT_LT(ZolUnicodeString("Ärmel").SortCompare("ärmelig"), 0);
  EXPECT_GT(ZolUnicodeString("bolt").SortCompare("Bolt"), 0);
  EXPECT_EQ(ZolUnicodeString("Bolt").SortCompare("Bolt"), 0);
  EXPECT_EQ(ZolUnicodeString("ÀÉŒΩЖÿ1ß").ToLower().ToUtf8(), "àéœωжÿ1ß");
  EXPECT_EQ(ZolUnicodeString("àéœωжÿ1ß").ToUpper().ToUtf8(), "ÀÉŒΩЖŸ1ß");
}

TEST_F(StringTest, ListsSurviveTheWayThroughOneString)
{
  for (const ZolListValZolUnicodeString& items :
       {ZolListValZolUnicodeString{}, {""}, {"", ""}, {"a;b", "\\", "\\;", ";", "", "⌀"}, {"a\\"}}) {
    ZolUnicodeString text;
    ZolListValZolUnicodeString back;
    Encode(items, text);
    Decode(text, back);
    EXPECT_TRUE(std::ranges::equal(items, back)) << text.ToUtf8();
  }
}

}  // namespace
