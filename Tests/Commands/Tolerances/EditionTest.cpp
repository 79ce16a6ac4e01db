// Tolerances are edited by a double-click, copied from others, and have indicators.

#include "TolerancesTest.h"
#include "ZolAnnIndicatorFactory.h"
#include "ZolAnnotationDriver.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolError.h"
#include "ZolFrmEditor.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDftGDT.h"
#include "ZolIDftTextRange.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwMarkupable.h"
#include "ZolToleranceTexts.h"
#include "ZolToleranceTokens.h"
#include "ZolVidCtlCombo.h"
#include "ZolVidDriver.h"
#include "ZolViewerDriver.h"

namespace {

class EditionTest : public TolerancesTest {
protected:
  /** Without leader. */
  ZolIDftGDT_var AddTolerance(const ZolMathPoint2D& at, std::initializer_list<const char*> tokens)
  {
    ZolIDrwLeader_var leader;
    ZolBaseUnknown_var made;
    ZolIDftAnnotationFactory_var(view)->CreateGDT(-2, at.GetX(), at.GetY(), at.GetX(), at.GetY(), leader,
                                                  made);
    const ZolIDftGDT_var tolerance = made;
    int line = 0;
    for (const char* const token : tokens) {
      tolerance->SetCharacteristic(++line, ZolToleranceTokens::GetCode(token));
      ZolWriteToleranceText(tolerance, line, 0, "0.1", {});
    }
    return tolerance;
  }
  /** Where the tolerance is met. */
  static ZolMathPoint2D In(const ZolIDftGDT_var& tolerance)
  {
    // The position is the upper left corner, so the point one to the right and one down lies
    // inside the frame.
    return ZolIDrwAnnotation_var(tolerance)->GetPosition() + ZolMathVector2D(1, -1);
  }
  /** What is written in it and beside it, in drawing order. */
  static std::string GetDrawnTexts(const ZolIDftGDT_var& tolerance)
  {
    std::string texts;
    // Reads the drawn records and not the model, so a drawing that was not refreshed shows up
    // here. Records without text, such as frames, are left out.
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(tolerance))
      if (!record.text.IsEmpty()) texts += (texts.empty() ? "" : " ") + record.text.ToUtf8();
    return texts;
  }
};

}  // namespace

TEST_F(EditionTest, ADoubleClickEditsATolerance)
{
  const ZolIDftGDT_var tolerance = AddTolerance({0, 50}, {"<POSITION>", "<PARALLEL>"});
  // A remembered value that differs from the texts below, so that it would be noticed if editing
  // took it over as creation does.
  const ZolUnicodeString last = "9";
  ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")
      ->WritePreference("GeometricalTolerance_ToleranceValue", &last);
  // The cases build on each other: the third starts from the text and the place that the second
  // has left. A null button stands for a click into the void, which accepts like OK.
  const struct {
    const char *value, *button;
    const char* after;
    double x;
    const char* undo;
  } cases[] = {
      {"0.3", "CancelButton", "<POSITION> 0.1 | <PARALLEL> 0.1", 0, ""},
      {"0.2", "OKButton", "<POSITION> 0.2 | <PARALLEL> 0.1", 20,
       "[Move][Geometrical Tolerance Modification]"},
      {"0.4", nullptr, "<POSITION> 0.4 | <PARALLEL> 0.1", 20, "[Geometrical Tolerance Modification]"}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.value);
    // Clears the steps of the case before, so that the titles below belong to this one alone.
    ZolEngine::ClearUndo();
    ZolViewerDriver::DoubleClick(In(tolerance));
    EXPECT_EQ("State3", GetState());
    EXPECT_EQ(2, CountPages());
    EXPECT_EQ(Read(), GetPage(1) + " | " + GetPage(2)) << "nothing remembered comes in";
    Type("ValueEditor", c.value);
    // The drag goes 20 to the right. Cancel takes it back together with the text, while after OK
    // it stays as an undo step of its own.
    if (c.button) ZolViewerDriver::Drag({4, 36}, {24, 36});
    // The cast drops the result of the panel's Click, since both branches of the operator have to
    // be void.
    c.button ? (void)Click(c.button) : ZolViewerDriver::Click(ZolMathPoint2D(-60, -60));
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_EQ(c.after, Read());
    EXPECT_POINT(c.x, 50, GetCorner());
    EXPECT_EQ(c.undo, GetUndoTitles());
  }
}

TEST_F(EditionTest, TheEditedOneIsSelectedInItsOwnDrawing)
{
  // Taken before the new drawing becomes current, as the current editor would then be another one.
  const ZolCSO* const own = ZolFrmEditor::GetCurrentEditor()->GetCSO();
  ZolViewerDriver::DoubleClick(In(AddTolerance({0, 50}, {"<POSITION>"})));
  ZolDrawingDriver::NewDrawing();
  EXPECT_TRUE(Click("OKButton"));
  EXPECT_EQ(1, own->GetSize());
}

TEST_F(EditionTest, ANoteBesideAToleranceMakesRoom)
{
  const ZolIDftGDT_var tolerance = AddTolerance({0, 50}, {"<POSITION>"});
  // Asks for the points anew at each call, because the right end moves with the length of the
  // texts.
  const auto getRightEnd = [&tolerance] {
    ZolListValZolMathPoint2D hotPoints;
    ZolIDrwMarkupable_var(tolerance)->GetMarkupPoints(hotPoints);
    constexpr int Right = 3;
    return hotPoints[Right];
  };
  const ZolIDrwText_var note = AddText(getRightEnd(), "Note");
  // Ties the note to the tolerance, so that it follows the right end.
  note->CreateAssociativePosition(tolerance, 0, 1, ZolAssStandard, ZolAssOnElement);
  const auto expectBeside = [&](double distance) {
    EXPECT_POINT(distance, 46.5, getRightEnd());
    EXPECT_POINT(distance, 46.5, note->GetPosition());
  };
  expectBeside(16.8);
  ZolViewerDriver::DoubleClick(In(tolerance));
  Type("ValueEditor", "0.1234");
  // Three more characters widen the value cell by 6.3, that is 2.1 each, from 16.8 to 23.1. The
  // cell of the first reference then adds 7 and leads to 30.1.
  expectBeside(23.1);
  Type("Reference1", "A");
  expectBeside(30.1);
  EXPECT_TRUE(Click("OKButton"));
  EXPECT_TRUE(ZolEngine::Undo());
  expectBeside(16.8);
}

TEST_F(EditionTest, APickedToleranceIsCopied)
{
  const ZolIDftGDT_var picked = AddTolerance({0, 50}, {"<FLATNESS>"});
  const ZolIAnnIndicatorSet_var indicators = picked;
  ZolWriteToleranceText(picked, 0, 0, "2x", {});
  indicators->AddIndicator(1, 1, ZolAnnIndicatorFactory::CreateDirectionFeatureIndicator("<PARALLEL>", "C"));
  Start();
  PlaceOnK();
  const ZolIDftGDT_var made = GetTolerances().at(1);
  Type("ValueEditor", "0.5");
  PickCharacteristic(1, 9);
  PickDatum(0);
  // Nothing was accepted with OK so far, so the added lines come without value and references.
  for (const char* const more : {"<PARALLEL>", "<ANGULAR>"}) EXPECT_TRUE(Click(more));
  EXPECT_EQ("<POSITION> 0.5 A | <PARALLEL> | <ANGULAR>", Read(made));

  ZolViewerDriver::Click(In(made));
  EXPECT_EQ(3, CountPages()) << "a copy of itself changes nothing";
  // The copy replaces the whole content: the two additional lines go, and the text above and the
  // indicator come along.
  ZolViewerDriver::Click(In(picked));
  EXPECT_EQ("2x / <FLATNESS> 0.1", Read(made));
  EXPECT_EQ(1, CountPages());
  EXPECT_EQ("<FLATNESS> 0.1", GetPage(1));
  int count = 0;
  ZolIAnnIndicatorSet_var(made)->GetNumberOfIndicators(1, count);
  EXPECT_EQ(1, count);
  // The panel has to show the copied indicator as well, in the first row, whose name ends in 0.
  EXPECT_TRUE(ZolVidDriver::Find(Find("Rows"), "ZolQelIndicatorItem0"));
  EXPECT_TRUE(Click("OKButton"));
  EXPECT_EQ("2x / <FLATNESS> 0.1", Read(made));
}

TEST_F(EditionTest, ReferencesWithAGapAreNotOfferedToOthers)
{
  const ZolIDftGDT_var tolerance = AddTolerance({0, 50}, {"<POSITION>"});
  // The second reference stays empty, so A and C do not form a system that can be offered.
  ZolWriteToleranceText(tolerance, 1, 1, "A", {});
  ZolWriteToleranceText(tolerance, 1, 3, "C", {});
  ZolViewerDriver::DoubleClick(In(AddTolerance({0, 80}, {"<POSITION>"})));
  PickDatum(0, "DatumSystemList");
  EXPECT_EQ("<POSITION> 0.1 A", GetPage(1));
  // The rows count from 0, so this asks for a fourth one, which a system made of A and C would
  // fill.
  EXPECT_FALSE(ZolVidDriver::PickRow(Find("DatumSystemList"), 3)) << "A, B and C";
  EXPECT_TRUE(Click("OKButton"));
}

TEST_F(EditionTest, ThePanelShowsWhatUndoAndRedoBringBack)
{
  const ZolIDftGDT_var tolerance = AddTolerance({0, 50}, {"<POSITION>", "<PARALLEL>"});
  ZolViewerDriver::DoubleClick(In(tolerance));
  ShowPage(2);
  Type("ValueEditor", "0.5");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("<PARALLEL> 0.1", GetPage(2));
  // Typing goes to the shown page. Had Undo switched back to page 1, the 0.7 would end up in the
  // first line.
  Type("ValueEditor", "0.7");
  EXPECT_EQ("<POSITION> 0.1 | <PARALLEL> 0.7", Read()) << "the shown page is still that of line 2";
  EXPECT_TRUE(Click("<FLATNESS>"));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(2, CountPages());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(3, CountPages());

  // An edited tolerance that is deleted ends the command, unlike one being created, which sends it
  // back to State1.
  Delete(tolerance);
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_FALSE(IsPanelOpen());
}

TEST_F(EditionTest, TheDrawingShowsWhatUndoAndRedoBringBack)
{
  ZolAnnotationDriver::SetStandardParameter("Annotation.Tolerance.AuxiliaryFeatureIndicators.CollectionPlane",
                                            "Yes");
  const ZolIDftGDT_var tolerance = AddTolerance({0, 50}, {"<POSITION>"});
  const struct {
    // The characters are typed at the caret and do not replace the field. They come first in the
    // value, where "3" turns 0.1 into 30.1, and last in the local text, where "1" turns CZ into
    // CZ1.
    const char *field, *typed, *drawn;
  } steps[] = {{"ValueEditor", "3", "30.1"}, {"LocalText", "CZ", "30.1 CZ"}, {"LocalText", "1", "30.1 CZ1"}};
  // The first entry is the state before the steps, so entry i is what i accepted editions have
  // drawn.
  std::vector<std::string> drawn{GetDrawnTexts(tolerance)};
  for (const auto& step : steps) {
    ZolViewerDriver::DoubleClick(In(tolerance));
    ZolVidWidget* const field = Find(step.field);
    // Some fields hold their editor as an inner widget; others, where this finds null, take the
    // keys themselves.
    ZolVidWidget* const editor = ZolVidDriver::Find(field, "Editor");
    EXPECT_TRUE(ZolVidDriver::Type(editor ? editor : field, step.typed));
    EXPECT_TRUE(Click("OKButton"));
    drawn.push_back(GetDrawnTexts(tolerance));
    EXPECT_EQ(step.drawn, drawn.back());
  }
  // Each OK has made one undo step, so going back passes entries 2, 1 and 0, and going forth 1, 2
  // and 3.
  for (int i = 2; i >= 0; --i) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(drawn[i], GetDrawnTexts(tolerance));
  }
  for (int i = 1; i <= 3; ++i) {
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(drawn[i], GetDrawnTexts(tolerance));
  }
}

TEST_F(EditionTest, ALockedViewKeepsItsTolerances)
{
  const ZolIDftGDT_var tolerance = AddTolerance({0, 50}, {"<POSITION>"});
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  // The command must not stay active in a locked view; a message is shown instead.
  ZolViewerDriver::DoubleClick(In(tolerance));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  ASSERT_EQ(1u, ZolDlgDriver::Messages().size());
  EXPECT_EQ("LockPanel", std::string(ZolDlgDriver::Messages()[0].name));
}

TEST_F(EditionTest, AClickDoesNotEndItWithoutCharacteristic)
{
  const ZolIDftGDT_var tolerance = AddTolerance({0, 50}, {"", "<PARALLEL>"});
  ZolViewerDriver::DoubleClick(In(tolerance));
  // The click would accept the tolerance, but its first line has no characteristic. An error is
  // raised and the panel stays, so the user can choose one and click again.
  ZolViewerDriver::Click(ZolMathPoint2D(-60, -60));
  ASSERT_EQ(1, ZolRaisedErrors::Count());
  EXPECT_EQ("Select a characteristic for the first line of the tolerance.",
            ZolRaisedErrors::All()[0].message);
  EXPECT_EQ("State3", GetState());
  PickCharacteristic(1, 9);
  ZolViewerDriver::Click(ZolMathPoint2D(-60, -60));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("<POSITION> 0.1 | <PARALLEL> 0.1", Read());
}

TEST_F(EditionTest, SymbolsGoWhereTheUserIs)
{
  const ZolIDftGDT_var tolerance = AddTolerance({0, 50}, {"<POSITION>"});
  ZolViewerDriver::DoubleClick(In(tolerance));
  Type("ValueEditor", "0.1");
  // Three steps to the left bring the caret from the end of 0.1 to its start. The symbol goes
  // there, and the 2 lands behind it.
  for (int i = 0; i < 3; ++i) ZolVidDriver::Key(Find("ValueEditor"), ZolVidKeyLeft);
  constexpr int Diameter = 0, Square = 1;
  EXPECT_TRUE(ZolVidDriver::Pick(Find("ValueSymbols"), Diameter));
  ZolVidDriver::Type(Find("ValueEditor"), "2");
  // The escape takes exactly four digits, so the text is the diameter sign followed by 20.1.
  EXPECT_EQ("<POSITION> \u230020.1", Read());
  ZolIDftTextRange_var range;
  tolerance->GetTextRange(1, 0, range);
  ZolListValZolUnicodeString runs;
  ZolIDftTextRangeEditor_var(range)->GetRuns(runs);
  // The symbol is kept as a token in a run of its own, not as the character that Read shows.
  EXPECT_EQ("<DIAMETER>", runs[1]);

  ZolVidDriver::Type(Find("Reference1"), "AB");
  // Shift selects the B, which the symbol then replaces.
  ZolVidDriver::Key(Find("Reference1"), ZolVidKeyLeft, ZolVidShift);
  EXPECT_TRUE(ZolVidDriver::Pick(Find("ReferenceSymbols"), Square));
  EXPECT_EQ("<POSITION> \u230020.1 A\u25A1", Read());
  ZolVidDriver::Expand(Find("GlobalIndicators"), 1);
  ZolVidWidget* const above = ZolVidDriver::Find(Find("UpText"), "Editor");
  ZolVidDriver::Type(above, "4x");
  ZolVidDriver::Key(above, ZolVidKeyLeft, ZolVidShift);
  // The text above has its own symbol list. The sign replaces the selected x, and the caret stays
  // behind it, so the 6 follows.
  EXPECT_TRUE(ZolVidDriver::Pick(ZolVidDriver::Find(Find("UpText"), "SymbolFlyout"), Diameter));
  ZolVidDriver::Type(above, "6");
  EXPECT_EQ("4\u23006 / <POSITION> \u230020.1 A\u25A1", Read());
  EXPECT_TRUE(Click("OKButton"));
}
