/*
 * Drives the roughness command through its dialog and compares the symbols in the view with what
 * was typed and chosen. Most checks go through a short string that holds the texts and settings of
 * a symbol, read from the symbol and not from the dialog; others measure the drawn records, the
 * place and the angle. A click creates the symbol at once and opens the dialog, so the fields can
 * be used only after a click, and OK or Cancel decides whether the symbol stays.
 */
#include "LeaderSymbolTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolDlgCombo.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDlgIconBox.h"
#include "ZolEngine.h"
#include "ZolEngineeringSymbols.h"
#include "ZolI2DWFFactory.h"
#include "ZolIDftRough.h"
#include "ZolIDftTextRange.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwMarkupable.h"
#include "ZolISpecObject.h"
#include "ZolViewerDriver.h"

class RoughnessCommand : public LeaderSymbolTest {
protected:
  static ZolDlgDialog* GetDialog()
  {
    // Looked up at each call, because undo, deletion and the buttons close the dialog; a hidden
    // one counts as none.
    for (ZolDialog* window : ZolDlgDriver::Windows())
      if (std::string(window->GetName()).starts_with("RoughDialog") && window->GetVisibility() == ZolDlgShow)
        return dynamic_cast<ZolDlgDialog*>(window);
    return nullptr;
  }
  static ZolDlgEditor* GetEditor(const char* name)
  {
    return dynamic_cast<ZolDlgEditor*>(ZolDlgDriver::Find(GetDialog(), name));
  }
  static void Type(const char* editor, const ZolUnicodeString& text)
  {
    ZolDlgEditor* const field = GetEditor(editor);
    // The range is longer than the texts used here, so what is typed replaces the content instead
    // of being added to it.
    ZolDlgDriver::Select(field, 0, 99);
    EXPECT_TRUE(ZolDlgDriver::Type(field, text)) << editor;
  }
  static void Choose(const char* box, int icon)
  {
    EXPECT_TRUE(ZolDlgDriver::Choose(ZolDlgDriver::Find(GetDialog(), box), icon)) << box;
  }
  /** Its texts by their numbers, then type, mode, contact and "i" when it is inverted. */
  static std::string Read(const ZolBaseUnknown_var& symbol)
  {
    // An example: "7:3.2 13i" is text 7 reading 3.2, type 1, mode 3, inverted, with neither the
    // line nor the all-around mark.
    const ZolIDftRough_var rough = symbol;
    std::string text;
    for (int number = 1; number <= 8; ++number) {
      ZolIDftTextRange_var range;
      rough->GetTextRange(static_cast<DftRoughnessText>(number), range);
      const std::string string = ZolEngineeringSymbols::Read(range).ToUtf8();
      // Empty texts are left out, so a symbol without any text reads just "00" at type 0 and mode
      // 0.
      if (!string.empty()) text += std::to_string(number) + ":" + string + " ";
    }
    int type = 0, mode = 0;
    unsigned char line = 0, around = 0, inverted = 0;
    ZolIDftRoughModel_var(symbol)->GetType(0, type);
    rough->GetMode(mode);
    rough->GetSpecificationLine(line);
    rough->GetAllAround(around);
    rough->GetInverted(inverted);
    return text + std::to_string(type) + std::to_string(mode) + (line ? "l" : "") + (around ? "a" : "") +
           (inverted ? "i" : "");
  }
  std::string ReadAll() const
  {
    std::string all;
    // Covers the test's own view; symbols in the other view have to be asked for separately.
    for (const ZolBaseUnknown_var& symbol : GetAll("DftRough")) all += "[" + Read(symbol) + "]";
    return all;
  }
};

TEST_F(RoughnessCommand, TheNextSymbolBeginsWithTheValuesOfTheLast)
{
  ZolEngine::Start("Zol2DBaseRoughCmd");
  Click({21, 100.4});
  const ZolBaseUnknown_var first = GetAll("DftRough").at(0);
  // The click at y = 100.4 is drawn to the line at 100, while x stays 21 and does not go to the
  // grid of 5: a line goes before the grid.
  EXPECT_POINT(21, 100, GetPlace(first)) << "on the line";
  ASSERT_TRUE(GetDialog());
  Type("editorRough_Max", "3.2");
  Choose("ibxType", 1);
  Choose("ibxMode", 3);
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(GetDialog(), "btnInvert")));
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_FALSE(GetDialog());
  EXPECT_EQ("[7:3.2 13i]", ReadAll());
  // The click, the typing and the choices up to the OK make a single undo step.
  EXPECT_EQ("[Roughness Symbol Creation]", GetUndoTitles());

  ZolEngine::Start("Zol2DBaseRoughCmd");
  Click({33, 41});
  // Text, type and mode are carried over to the second symbol but the inversion is not, hence no
  // "i" at its end.
  EXPECT_EQ("[7:3.2 13i][7:3.2 13]", ReadAll());
  // There is no line here, so both coordinates go to the nearest multiple of 5: 33 to 35 and 41 to
  // 40.
  EXPECT_POINT(35, 40, GetPlace(GetAll("DftRough")[1])) << "on the grid";
  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetDialog()));
  EXPECT_EQ("[7:3.2 13i]", ReadAll());

  // The first symbol is inverted and hangs below its line, so the double click has to be under its
  // place to hit it.
  DoubleClick(GetPlace(first) - ZolMathVector2D(0, 2));
  ASSERT_TRUE(GetDialog());
  EXPECT_EQ("3.2", GetEditor("editorRough_Max")->GetText());
  EXPECT_EQ(3, dynamic_cast<ZolDlgIconBox*>(ZolDlgDriver::Find(GetDialog(), "ibxMode"))->GetSelect());
  Type("editorRough_Max", "6.3");
  Type("editorRough_FirstRequirement", "milled");
  Choose("ibxType", 2);
  Choose("ibxMode", 0);
  Choose("ibxContact", 1);
  // The one choice in ibxContact shows up as two marks, "l" and "a".
  EXPECT_EQ("[1:milled 7:6.3 20lai]", ReadAll());
  // A single undo with the dialog open takes back both texts and all three choices.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[7:3.2 13i]", ReadAll());
  EXPECT_EQ("3.2", GetEditor("editorRough_Max")->GetText()) << "the dialog follows";
  Type("editorRough_Max", "12.5");
  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetDialog()));
  // Cancel drops the 12.5 as well, and the edition leaves no step of its own beside the creation.
  EXPECT_EQ("[7:3.2 13i]", ReadAll());
  EXPECT_EQ("[Roughness Symbol Creation]", GetUndoTitles());
}

TEST_F(RoughnessCommand, UndoOfTheClickAndAnotherOne)
{
  ZolEngine::Start("Zol2DBaseRoughCmd");
  Click({21, 100});
  Type("editorRough_Max", "3.2");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", ReadAll());
  EXPECT_FALSE(GetDialog());
  // Redo brings back the symbol together with its dialog, and the typed text too, since it belongs
  // to the same step as the click.
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("[7:3.2 00]", ReadAll());
  EXPECT_EQ("3.2", GetEditor("editorRough_Max")->GetText());
  EXPECT_TRUE(ZolEngine::Undo());
  Click({310, 0});
  EXPECT_EQ("", ReadAll());
  ASSERT_EQ(1u, GetAll("DftRough", other).size());
  EXPECT_EQ("7:3.2 00", Read(GetAll("DftRough", other)[0])) << "what the dialog shows";
  // With its symbol gone the dialog closes, but the command stays active and waits for a point
  // again.
  Delete(GetAll("DftRough", other)[0]);
  EXPECT_FALSE(GetDialog());
  EXPECT_EQ("WaitPointState", GetState());
  ZolEngine::Escape();
}

TEST_F(RoughnessCommand, ResetEmptiesWhatWasTyped)
{
  ZolEngine::Start("Zol2DBaseRoughCmd");
  Click({21, 100});
  for (const char* const text : {"editorRough_Max", "editorRough_FirstRequirement"}) Type(text, "3.2");
  Choose("ibxType", 1);
  EXPECT_EQ("[1:3.2 7:3.2 10]", ReadAll());
  // Apply is the button that resets: both texts go and type 1 returns to 0, while the
  // specification line is on afterwards.
  EXPECT_TRUE(ZolDlgDriver::PressApply(GetDialog()));
  EXPECT_EQ("[00l]", ReadAll());
  ZolEngine::Escape();
}

/** Of a plate with a slot; the symbol is asked for on each of its faces. */
TEST_F(RoughnessCommand, ItStandsOutsideTheMaterial)
{
  const ZolMathPoint2D plate[] = {{0, 200}, {100, 200}, {100, 260}, {0, 260}},
                       slot[] = {{20, 220}, {80, 220}, {80, 240}, {20, 240}};
  for (int i = 0; i < 4; ++i) {
    // The modulo closes both outlines: side 3 runs from the last corner back to corner 0.
    AddLine(view, plate[i], plate[(i + 1) % 4]);
    AddLine(view, slot[i], slot[(i + 1) % 4]);
  }
  // The direction out is a unit vector that leads away from the material. On the slot it leads
  // into the slot: its lower side at y = 220 has (0, 1), while the lower side of the plate has (0,
  // -1).
  const struct {
    ZolMathPoint2D face;
    ZolMathVector2D out;
  } cases[] = {{{50, 200}, {0, -1}}, {{100, 230}, {1, 0}}, {{50, 260}, {0, 1}},  {{0, 230}, {-1, 0}},
               {{50, 220}, {0, 1}},  {{80, 230}, {-1, 0}}, {{50, 240}, {0, -1}}, {{20, 230}, {1, 0}}};
  for (const auto& [face, out] : cases) {
    SCOPED_TRACE(testing::PrintToString(face));
    ZolEngine::Start("Zol2DBaseRoughCmd");
    Click(face);
    ASSERT_TRUE(GetDialog());
    for (const char* const text : {"editorRough_Max", "editorRough_Min", "editorRough_FirstRequirement",
                                   "editorRough_SecondRequirement", "editorRough_ProductionMethod"})
      if (GetEditor(text)) Type(text, "3.2");
    const ZolBaseUnknown_var symbol = GetAll("DftRough").back();
    int texts = 0;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records()) {
      if (!(symbol == record.object)) continue;
      // The product is the distance from the face along out. For the face (100, 230) with (1, 0),
      // a point at x = 103 gives 3 and one at 98 gives -2, which fails; points on the face itself
      // give 0, hence the small tolerance.
      for (const ZolMathPoint2D& point : record.GetPoints()) EXPECT_GT((point - face) * out, -1e-3);
      if (record.text.IsEmpty()) continue;
      ++texts;
      EXPECT_GT((record.position - face) * out, -1e-3);
    }
    // Without this count a symbol that draws no text at all would pass.
    EXPECT_GE(texts, 4);
    // Removes the symbol, so that each face is tried without those of the faces before.
    EXPECT_TRUE(ZolDlgDriver::PressCancel(GetDialog()));
  }
}

/** What is written below the line on the right leaves no line empty, and the lay stands beside the tip. */
TEST_F(RoughnessCommand, ItsTextsFollowOneAnother)
{
  for (const char* const field : {"CutOff", "OtherRequirement"})
    ZolAnnotationDriver::SetStandardParameter(ZolString("Annotation.Roughness.Layout.") + field,
                                              "Authorized");
  ZolEngine::Start("Zol2DBaseRoughCmd");
  Click({20, 20});
  // From the top, with its distance from the line above in heights of a character.
  const auto getTexts = [this] {
    // Sorted from the highest y down; texts at the same height are joined into one entry without a
    // space.
    std::map<double, std::string, std::greater<>> texts;
    // Becomes the highest point of the contours, that is the line of the symbol, from which the
    // first row is measured.
    double top = 0;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(GetAll("DftRough").at(0)))
      if (record.text.IsEmpty())
        for (const auto& contour : record.contours)
          for (const ZolMathPoint2D& point : contour) top = std::max(top, point.GetY());
      else
        texts[record.position.GetY()] += record.text.ToUtf8();
    std::string all;
    for (const auto& [y, text] : texts) {
      // A row less than 7 below the one above gets a space, a lower one gets dots. With the line
      // at 30, a text at 26 gives a space and one at 20 gives "... ", which shows that a row was
      // left empty.
      all += text + (top - y < 2 * 3.5 ? " " : "... ");
      top = y;
    }
    return all;
  };
  Type("editorRough_FirstRequirement", "Ra 1.6");
  EXPECT_EQ("Ra 1.6 ", getTexts());
  Type("editorRough_SecondRequirement", "Rz 6.3");
  EXPECT_EQ("Ra 1.6 Rz 6.3 ", getTexts());
  Type("editorRough_CutOff", "0.8");
  // The space after 0.8 shows that it has a row of its own, above the first requirement and not
  // beside it.
  EXPECT_EQ("0.8 Ra 1.6 Rz 6.3 ", getTexts());
  constexpr int Perpendicular = 2;
  Choose("ibxMode", Perpendicular);
  // The sign of the lay comes last, in a lower row of its own that is still less than 7 below the
  // second requirement.
  EXPECT_EQ("0.8 Ra 1.6 Rz 6.3 \u27C2 ", getTexts());
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
}

TEST_F(RoughnessCommand, BelowASurfaceTheFirstTextOnTheLeftStandsBesideTheSymbol)
{
  ZolEngine::Start("Zol2DBaseRoughCmd");
  Click({20, 20});
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(GetDialog(), "btnInvert")));
  for (const char* const field : {"editorRough_MachiningAllowance", "editorRough_Max"}) {
    Type(field, "3");
    // Starts far below the symbol, so the check fails when no text "3" is drawn.
    double top = -100;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(GetAll("DftRough").at(0)))
      if (record.text == "3") top = std::max(top, record.position.GetY() + record.size);
    // The upper edge of the text may be less than one character height of 3.5 below the place:
    // with the symbol at y = 20 it has to be above 16.5.
    EXPECT_GT(top, GetPlace(GetAll("DftRough").at(0)).GetY() - 3.5) << field;
  }
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  ZolListValZolMathPoint2D hotPoints;
  ZolIDrwMarkupable_var(GetAll("DftRough").at(0))->GetMarkupPoints(hotPoints);
  for (const ZolMathPoint2D& point : hotPoints)
    EXPECT_LT(point.GetY(), GetPlace(GetAll("DftRough").at(0)).GetY() + 1e-6) << "notes hang on it there";
}

TEST_F(RoughnessCommand, ASymbolTurnsWithTheCurveAlongWhichItIsDragged)
{
  // Without this the grid of 5 could draw the symbol away from points of the circle such as
  // (78.79, 71.21).
  SetOption("SnapToPaperGridSetting", 0);
  const double center[] = {100, 50};
  ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 30));
  ZolEngine::Start("Zol2DBaseRoughCmd");
  Click({100, 80});
  ZolDlgDriver::PressOK(GetDialog());
  // The creation is taken off the list, so that the empty titles at the end prove the drag to be
  // one step.
  ZolEngine::ClearUndo();
  const ZolIDrwAnnotation_var symbol = GetAll("DftRough").at(0);
  const ZolMathPoint2D top(100, 80), aside(100 - 30 * std::sqrt(0.5), 50 + 30 * std::sqrt(0.5));
  Select({symbol});
  Drag(top, aside - top);
  EXPECT_POINT(aside.GetX(), aside.GetY(), GetPlace(symbol));
  // The drag goes from 90 to 135 degrees on the circle, and the symbol turns by the same 45.
  EXPECT_NEAR(45, symbol->GetAngle(), 1e-3);
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_NEAR(0, symbol->GetAngle(), 1e-3);
  EXPECT_EQ("", GetUndoTitles());
}

TEST_F(RoughnessCommand, ASymbolStaysOutsideOfTheCircleAroundWhichItIsDragged)
{
  SetOption("SnapToPaperGridSetting", 0);
  const double center[] = {100, 50};
  ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 30));
  const auto at = [](double degrees) {
    const double angle = degrees * ZolDegreeToRadian;
    return ZolMathPoint2D(100 + 30 * std::cos(angle), 50 + 30 * std::sin(angle));
  };
  // One round starts at the top and one at the lower right, where the outside is below the curve.
  for (const double start : {90, -50}) {
    ZolEngine::Start("Zol2DBaseRoughCmd");
    Click(at(start));
    ZolDlgDriver::PressOK(GetDialog());
    const ZolIDrwAnnotation_var symbol = GetAll("DftRough").back();
    Select({symbol});
    // Nine drags of 40 degrees make one full turn, from 90 down to -270, through places where the
    // symbol may have to be inverted.
    for (double from = start; from > start - 360; from -= 40) {
      const double now = from - 40;
      Drag(at(from), at(now) - at(from));
      unsigned char isInverted = 0;
      ZolIDftRough_var(symbol)->GetInverted(isInverted);
      // The side to which the symbol opens: angle -40, not inverted, gives 50, and angle 20,
      // inverted, gives -70. It must be the direction from the centre to the symbol.
      const double opening = symbol->GetAngle() + (isInverted ? -90 : 90);
      // The remainder drops full turns, so 290 and -70 count as the same direction.
      EXPECT_NEAR(0, std::remainder(opening - now, 360), 1e-3) << "from " << start << " to " << now;
    }
    Delete(symbol);
  }
}

TEST_F(RoughnessCommand, AMirroredSymbolStandsOnTheCurveAsTheOtherOneDoes)
{
  SetOption("SnapToPaperGridSetting", 0);
  const double center[] = {100, 50}, aside = 30 * std::sqrt(0.5);
  const ZolBaseUnknown_var circle = ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 30));
  AddLine(view, {100, 0}, {100, 10});
  ZolEngine::Start("Zol2DBaseRoughCmd");
  Click({100 + aside, 50 + aside});
  ZolDlgDriver::PressOK(GetDialog());
  const ZolBaseUnknown_var original = GetAll("DftRough").at(0);
  // The symbol is mirrored alone and together with its circle, in both orders, because the result
  // must not depend on which of them is treated first.
  const std::vector<ZolBaseUnknown_var> selections[] = {{original}, {original, circle}, {circle, original}};
  for (const int moves : {0, 1})
    for (const auto& selection : selections) {
      // With 0 the command makes a mirrored copy, with 1 it moves the original, which the
      // comparison with the original checks.
      int option = moves;
      Select(selection);
      ZolEngine::Start("ZolQelSymmetryCmd", &option);
      // Picks the line at x = 100 as the axis, so the symbol at (121.21, 71.21) comes to (78.79,
      // 71.21).
      Click({100, 5});
      const ZolIDrwAnnotation_var symbol = GetAll("DftRough").back();
      EXPECT_EQ(moves, symbol->IsEqual(original));
      // Checked twice because the update places the symbol anew and must come to the same place
      // and angle.
      for (const char* const when : {"at once", "after an update"}) {
        EXPECT_POINT(100 - aside, 50 + aside, GetPlace(symbol)) << when;
        EXPECT_NEAR(45, symbol->GetAngle(), 1e-3) << when;
        ZolISpecObject_var(symbol)->Update();
      }
      // The later rounds need the original back where it was, and the copy gone.
      EXPECT_TRUE(ZolEngine::Undo());
    }
}

TEST_F(RoughnessCommand, WhatTheStandardOffers)
{
  const auto countPrefixes = [] {
    return dynamic_cast<ZolDlgCombo*>(ZolDlgDriver::Find(GetDialog(), "cmbPrfix"))->GetLineCount();
  };
  ZolAnnotationDriver::SetStandardParameter("Annotation.Roughness.Layout.CutOff", "Authorized");
  ZolEngine::Start("Zol2DBaseRoughCmd");
  Click({20, 20});
  EXPECT_EQ(6, countPrefixes());
  EXPECT_TRUE(GetEditor("editorRough_CutOff")->IsUsable());
  EXPECT_FALSE(GetEditor("editorRough_OtherRequirement")->IsUsable());
  // Nothing has the focus yet.
  Choose("cmbPrfix", 3);
  // Without a focused field the chosen prefix has nowhere to go, and the symbol stays empty.
  EXPECT_EQ("[00]", ReadAll());
  Type("editorRough_Max", "1.6");
  // Puts the caret at the start with nothing selected, so that the two choices go in before 1.6
  // and do not replace it.
  ZolDlgDriver::Select(GetEditor("editorRough_Max"), 0, 0);
  Choose("ibxIneqality", 0);
  Choose("cmbPrfix", 4);
  EXPECT_EQ("Rz", GetEditor("editorRough_Max")->GetText().Part(1, 2));
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));

  // The standard is changed before the command starts again, and the new dialog then offers 15
  // prefixes instead of 6.
  ZolAnnotationDriver::SetStandardName("JIS");
  ZolEngine::Start("Zol2DBaseRoughCmd");
  Click({20, 60});
  EXPECT_EQ(15, countPrefixes());
  ZolEngine::Escape();
}

TEST_F(RoughnessCommand, ASymbolIsReadOnTheSheetOfATurnedView)
{
  ZolIDftViewPositioning_var(view)->SetAngle(ZolPI * 5 / 6);
  ZolEngine::Start("Zol2DBaseRoughCmd");
  const ZolMathVector2D along(std::cos(ZolPI * 5 / 6), std::sin(ZolPI * 5 / 6));
  // The view is turned by 150 degrees, so the point 20 along its line has to be worked out in
  // sheet coordinates.
  Click(ZolMathPoint2D(0, 0) + along * 20);
  // At 150 degrees the text would stand upside down; half a turn less gives -30, along the same
  // line.
  EXPECT_NEAR(-30, ZolIDrwAnnotation_var(GetAll("DftRough").at(0))->GetAngle(), 1e-6);
  ZolDlgDriver::PressOK(GetDialog());
}

/** On a slanted line its place and angle are found anew with rounding errors. */
TEST_F(RoughnessCommand, LookingAtASymbolIsNoStep)
{
  AddLine(view, {-50, -30}, {-20, 10});
  ZolEngine::Start("Zol2DBaseRoughCmd");
  // This is the midpoint of the slanted line, so the click hits it exactly.
  Click({-35, -10});
  ASSERT_TRUE(GetDialog());
  ZolDlgDriver::PressOK(GetDialog());
  ZolEngine::ClearUndo();
  const ZolBaseUnknown_var symbol = GetAll("DftRough").at(0);
  // The path is handed over directly, so the edition opens without a pick in the viewer.
  ZolEngine::DoubleClick(ZolTake(MakePath({drawing, sheet, view, symbol}).Clone()));
  ASSERT_TRUE(GetDialog());
  ZolDlgDriver::PressOK(GetDialog());
  // An OK without any change must leave the list empty, even if the place and angle found anew
  // differ in their last digits.
  EXPECT_EQ("", GetUndoTitles());
}
