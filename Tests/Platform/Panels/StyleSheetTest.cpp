/*
 * Feeds style sheets in text form to the sheet reader and compares what lands in the check log
 * with what was still built. A test registers a sheet under a name, a control then asks for one of
 * its styles by that name, and the log is read and emptied. The log is shared state, so entries
 * must be cleared or expected before the next comparison. The last test reads the sheets that lie
 * in the resource folder instead of made-up ones.
 */
#include <filesystem>

#include "ZolFiles.h"
#include "ZolNUVMetaClassBuilder.h"
#include "ZolNUVStyleSheet.h"
#include "ZolTest.h"
#include "ZolVidCtl.h"

class StyleSheetTest : public ZolTest {};

// Whatever is wrong with the third line of this sheet, the label behind it is there, and the user learns what and where.
TEST_F(StyleSheetTest, AMalformedLineIsReportedAndTheRestLoads)
{
  const struct {
    const char* line;
    const char* message;
  } cases[] = {
      {"    ZolVidGPLabel", "an object name, or - for none, must follow ZolVidGPLabel"},
      {"    ZolVidGPLable - Text:\"x\"", "ZolVidGPLable is no widget that can be made"},
      {"    ZolVidGPLabel - Text", "no binding: Text"},
      {"    ZolVidGPLabel - Text:\"x", "no binding: Text:\"x"},
      {"    ZolVidGPLabel - @Press", "no binding: @Press"},
      {"    ZolVidGPLabel - @Press=", "no binding: @Press="},
      {"    ZolVidGPLabel - Txt:\"x\"", "ZolVidGPLabel has no property Txt"},
      {"    ZolVidGPLabel - Visible:\"maybe\"", "Visible cannot be maybe"},
      {"    ZolVidGPLabel - Text<Nothing", "no property Nothing"},
      {"    ZolVidGPLabel - @Push=Go", "ZolVidGPLabel has no event Push"},
      {"    ZolVidGPLabel - @Press=Go", "no handler Go"},
      {"    ZolVidGPLabel Last", "a second object is named Last"},
      {" ZolVidGPLabel -", "the indentation fits no line above"},
      {"    ZolVidGPLabel -\n      ZolVidGPLabel -", "ZolVidGPLabel contains no widgets"},
  };
  // In the last case the text holds two lines, so the widget that cannot be nested stands on the
  // fourth line of the sheet and the label Last on the fifth.
  for (const auto& [line, message] : cases) {
    const std::string sheet = std::string("style Default\n  ZolVidLayGrid -\n") + line +
                              "\n    ZolVidGPLabel Last  Text:\"here\"\n";
    // The name is the same in each round, so the newest text must take the place of the former
    // one; otherwise the second case would still get the first message.
    ZolNUVStyleSheet::Register("Broken.nuvstyle", sheet.c_str());
    const ZolVar<ZolVidCtl> control = ZolTake(new ZolVidCtl);
    EXPECT_EQ(S_OK, control->SetCustomStyle("Broken.nuvstyle", "Default", "")) << line;
    // An assertion and not an expectation, because front() on an empty log is undefined.
    ASSERT_EQ(1, ZolCheckLog::Count()) << line << "\n" << ZolCheckLog::Text();
    const ZolFailedCheck& report = ZolCheckLog::All().front();
    EXPECT_EQ("Broken.nuvstyle", report.file);
    EXPECT_EQ(message, report.text);
    // Last sits at the same depth as the broken line, so finding it shows that reading went on
    // within the same grid.
    EXPECT_TRUE(control->RetrieveNuvNamedObject("Last")) << line;
    // Without this the second case would count two entries.
    ZolCheckLog::Clear();
  }
}

TEST_F(StyleSheetTest, AStyleThatCannotBeReadLeavesTheOthers)
{
  ZolNUVStyleSheet::Register("Broken.nuvstyle",
                             "  ZolVidGPLabel -\nstile Default\n  ZolVidGPLabel -\nstyle\n"
                             "style Small\n  ZolVidGPLabel Label\nstyle Small\n  ZolVidCtl -\n"
                             "style Deep\n    ZolVidGPLabel\n  ZolVidGPLabel -\n      ZolVidGPLabel -\n");
  std::vector<std::string> reports;
  for (const ZolFailedCheck& check : ZolCheckLog::All())
    reports.push_back(std::to_string(check.line) + ": " + check.text);
  EXPECT_EQ((std::vector<std::string>{
                "1: a widget outside any style", "2: \"style\" or \"template\" expected",
                "4: a style without name", "7: the style Small stands here for the second time",
                "10: an object name, or - for none, must follow ZolVidGPLabel",
                "11: the indentation fits no line above", "12: the indentation fits no line above"}),
            reports);
  ZolCheckLog::Clear();
  const ZolVar<ZolVidCtl> control = ZolTake(new ZolVidCtl);
  EXPECT_EQ(S_OK, control->SetCustomStyle("Broken.nuvstyle", "Small", ""));
  // Only the first Small has an object called Label, so a second style of the same name must not
  // replace the first.
  EXPECT_TRUE(control->RetrieveNuvNamedObject("Label"));
}

namespace {

/** Its sheet names it again. */
class Doll : public ZolVidCtl {
  ZOL_CLASS(Doll);
};
ZOL_REGISTER(Doll, Implementation, ZolVidCtl, "ZolNull");
ZOL_NUV_BUILDER(Doll, "ZolVidCtl") {}

}  // namespace

TEST_F(StyleSheetTest, AControlThatContainsItselfIsReported)
{
  // The outer doll still gets both children. Each of them would have to build the same style
  // again, so the report comes twice, and is expected twice below.
  ZolNUVStyleSheet::Register("Doll.nuvstyle", "style Default\n  Doll -\n  Doll -\n");
  const ZolVar<Doll> doll = ZolTake(new Doll);
  doll->SetDefaultStyle();
  EXPECT_EQ(2u, doll->GetContent().size());
  EXPECT_TRUE(ZolCheckLog::Expect("STYLE SHEET", "the style Default contains itself"));
  EXPECT_TRUE(ZolCheckLog::Expect("STYLE SHEET", "the style Default contains itself"));
}

TEST_F(StyleSheetTest, TheShippedSheetsAreWellFormed)
{
  const std::filesystem::path folder =
      std::filesystem::path(ZolResources::Find("ZolQelMemCtl.nuvstyle")).parent_path();
  int sheets = 0;
  for (const auto& file : std::filesystem::directory_iterator(folder)) {
    const std::string name = file.path().filename();
    // Both spellings of the ending count as sheets; other files are passed over before the counter
    // moves.
    if (!name.ends_with(".nuvstyle") && !name.ends_with(".ZolNUVStyle")) continue;
    ZolNUVStyleSheet::FindStyle(name.c_str(), "Default");
    ++sheets;
  }
  // Keeps the test from passing on a folder in which the loop found nothing to read.
  EXPECT_GE(sheets, 4);
}
