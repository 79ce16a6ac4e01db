// Welding symbols: one or two curves are picked, the symbol is placed, and its window writes it at once.

#include "LeaderSymbolTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolEngine.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolQelWeldingSymbolVID.h"
#include "ZolVidCtlCombo.h"
#include "ZolVidCtlTextInput.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

namespace {

constexpr char Panel[] = "WeldingSymbolPanel";

class WeldingTest : public LeaderSymbolTest {
protected:
  static void Start() { ZolEngine::Start("Zol2DBaseWeldingCmd"); }
  static bool IsOpen() { return Find(Panel, "ProcessEditor"); }
  /** In place of what the field holds. */
  static void Type(const char* field, const ZolUnicodeString& text)
  {
    auto* const editor = dynamic_cast<ZolVidCtlTextInput*>(Find(Panel, field));
    ASSERT_TRUE(editor) << field;
    editor->SetSelection(0, 99);
    EXPECT_TRUE(text.IsEmpty() ? ZolVidDriver::Key(editor, ZolVidKeyDelete)
                               : ZolVidDriver::Type(editor, text))
        << field;
  }
  static std::string GetField(const char* field) { return LeaderSymbolTest::Read(Panel, field).ToUtf8(); }
  static bool Pick(const char* flyout, const char* symbol)
  {
    auto* const choice = dynamic_cast<ZolVidCtlChoice*>(Find(Panel, flyout));
    for (int i = 0; choice && i < choice->GetLineCount(); ++i)
      if (ZolSysDynamicCast<ZolQeuFlyoutData>(choice->GetLineData(i))->GetID() == symbol)
        return ZolVidDriver::Pick(choice, i);
    return false;
  }
  static void Press(const char* button) { PressButton(Panel, button); }

  std::vector<ZolBaseUnknown_var> GetAll() const { return LeaderSymbolTest::GetAll("DrwWelding"); }
  /** Its texts by field, its symbols, and what is not 0 of its switches. */
  static std::string Read(const ZolBaseUnknown_var& symbol)
  {
    const ZolIDftWelding_var welding = symbol;
    std::string all;
    for (int field = 1; field <= 15; ++field) {
      ZolUnicodeString text;
      welding->GetText(field, text);
      if (!text.IsEmpty()) all += std::to_string(field) + ":" + text.ToUtf8() + " ";
    }
    for (const auto& [place, name] : ZolWeldingSymbols) {
      ZolUnicodeString shown;
      place.Read(*welding, shown);
      if (shown != "NoWelding") all += std::string(name) + "=" + shown.ToUtf8() + " ";
    }
    for (const auto& [which, letter] : std::map<ZolWeldingSwitch, char>{{FieldWeld, 'f'},
                                                                        {AllAround, 'a'},
                                                                        {TextSide, 's'},
                                                                        {ReferenceLinePosition, 'r'},
                                                                        {Tail, 't'}}) {
      int value = 0;
      ZolReadSwitch(*welding, which, value);
      if (value) all += letter;
    }
    return all.substr(0, all.find_last_not_of(' ') + 1);
  }
  std::string ReadAll() const
  {
    std::string all;
    for (const ZolBaseUnknown_var& symbol : GetAll()) all += "[" + Read(symbol) + "]";
    return all;
  }
  /** The elements at which its leader points. */
  static std::vector<ZolBaseUnknown_var> GetPointed(const ZolBaseUnknown_var& symbol)
  {
    ZolIDrwAssociativePosition_var link;
    ZolIDrwEltWithLeader_var(symbol)->GetLeader(1)->GetAssociativePosition(link);
    ZolBaseUnknown_var first, second;
    if (link) link->GetReferences(first, second);
    return {first, second};
  }
};

}  // namespace

TEST_F(WeldingTest, OnOneCurveTheSymbolFollowsTheMouseToItsPlace)
{
  Start();
  EXPECT_EQ("WaitSelectionorIndiState", GetState());
  Click({21, 0});
  EXPECT_EQ("Wait2ndSelState", GetState());
  ASSERT_EQ(1u, GetAll().size());
  ZolViewerDriver::MoveTo(ZolMathPoint2D(30, 20));
  Click({40, 30});
  EXPECT_EQ("WaitEditState", GetState());
  EXPECT_TRUE(IsOpen());
  const ZolBaseUnknown_var symbol = GetAll().at(0);
  EXPECT_POINT(21, 0, GetLeaderEnd(symbol));
  EXPECT_POINT(40, 30, GetPlace(symbol));
  EXPECT_TRUE(GetPointed(symbol)[0] == l);
  EXPECT_FALSE(GetPointed(symbol)[1]);

  Type("UpSizeEditor", "a5");
  EXPECT_TRUE(Pick("UpElementary", "FilletWelding"));
  EXPECT_EQ("[1:a5 UpFirstElementary=FilletWelding]", ReadAll());
  Press("OKButton");
  EXPECT_FALSE(IsOpen());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("[1:a5 UpFirstElementary=FilletWelding]", ReadAll());
  EXPECT_EQ("[Welding Symbol Creation]", GetUndoTitles());
}
