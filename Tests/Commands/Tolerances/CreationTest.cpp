// Tolerances are created on lines and texts, and their panel writes them at once.

#include "TolerancesTest.h"
#include "ZolAnnotationCorners.h"
#include "ZolDftModelToolbox.h"
#include "ZolDimensionObject.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDftGDT.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwMarkupable.h"
#include "ZolISpecObject.h"
#include "ZolSketchGeometry.h"
#include "ZolViewerDriver.h"

namespace {

// Drives the creation command as a user would, by clicks in the viewer and input in the panel.
// State1 waits for an element, State2 for a place, and State3 has the panel open.
class CreationTest : public TolerancesTest {
protected:
  template <class T>
  static T GetPreference(const char* key)
  {
    // The braces give zero or an empty string where the read writes nothing. T has to fit the
    // stored type of the preference, as the reader gets just an address.
    T value{};
    ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")->ReadPreference(key, &value);
    return value;
  }
  /** "<POSITION> 0.1 A B" on L. */
  void CreateFirst()
  {
    Start();
    PlaceOnL();
    PickCharacteristic(1, 9);
    Type("ValueEditor", "0.1");
    PickDatum(0);
    PickDatum(1);
    // OK ends the command and makes these texts the remembered ones, from which the next tolerance
    // starts.
    EXPECT_TRUE(Click("OKButton"));
  }
};

}  // namespace

TEST_F(CreationTest, AToleranceWhoseLeaderIsDeletedStaysWhereItIs)
{
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(20, 0));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(31, 29));
  // The tolerance exists before the second click and follows the mouse, so its place can be read
  // here.
  const ZolBaseUnknown_var tolerance = GetTolerances().at(0);
  const ZolMathPoint2D place = ZolIDrwAnnotation_var(tolerance)->GetPosition();
  {
    // The block ends the turn before the next click, so that the click meets a tolerance whose
    // leader is already gone.
    const ZolEngine::Turn turn;
    ZolDftModelToolbox::DeleteSpec(ZolIDrwEltWithLeader_var(tolerance)->GetLeader(1));
  }
  // Without its leader the tolerance must not jump to (50, 50); the click just opens the panel.
  ZolViewerDriver::Click(ZolMathPoint2D(50, 50));
  EXPECT_TRUE(IsPanelOpen());
  EXPECT_EQ(place, ZolIDrwAnnotation_var(tolerance)->GetPosition());
  ZolEngine::Escape();
}

TEST_F(CreationTest, ATolerancePointsAtTheNearerEndOfADimensionLineAlsoWhenItIsBent)
{
  const ZolIDrwDimDimension_var dimension =
      ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{100, 0}, {140, 0}});
  dimension->Move({100, 20}, 2, 0);
  ZolDimensionObject::Find(dimension)->Modify([](ZolDimensionRecord& record) { record.bend = 9; });
  ZolIDrwDimDimensionLine_var line;
  dimension->GetDimLine(line);
  for (const int representation : {0, 3}) {
    line->SetRepresentation(representation);
    Start();
    // The dimension line runs from (100, 20) to (140, 20). The click is 10 from its right end and
    // 30 from its left one, so the leader has to end at (140, 20) and not at the picked point.
    ZolViewerDriver::Click(ZolMathPoint2D(130, 20));
    const ZolIDrwEltWithLeader_var carrier = GetTolerances().at(0);
    EXPECT_POINT(140, 20, carrier->GetLeader(1)->GetPoint(1)) << representation;
    // A tolerance left over from the first pass would be the one that at(0) reads in the second.
    ZolEngine::Escape();
    ZolEngine::Undo();
  }
}

TEST_F(CreationTest, ATolerancePointsAtTheLineOnWhichItWasPlaced)
{
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(20, 0));
  EXPECT_EQ("State2", GetState());
  ZolViewerDriver::Click(ZolMathPoint2D(31, 29));
  EXPECT_EQ("State3", GetState());
  EXPECT_TRUE(IsPanelOpen());
  EXPECT_EQ(1, CountPages());
  const ZolIDftGDT_var tolerance = GetTolerances().at(0);
  const ZolIDrwEltWithLeader_var carrier = tolerance;
  ASSERT_EQ(1, carrier->GetNumberOfLeaders());
  EXPECT_POINT(20, 0, carrier->GetLeader(1)->GetPoint(1));
  // The click was at (31, 29), so the place is snapped, while the leader still ends at the point
  // of the first click.
  EXPECT_POINT(30, 30, ZolIDrwAnnotation_var(tolerance)->GetPosition());

  PickCharacteristic(1, 9);
  Type("ValueEditor", "0.1");
  PickDatum(0);
  PickDatum(1);
  EXPECT_EQ("<POSITION> 0.1 A B", GetPage(1));
  EXPECT_TRUE(Click("OKButton"));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_FALSE(IsPanelOpen());
  EXPECT_EQ("<POSITION> 0.1 A B", Read());
  // Placing and the input in the panel make one undo step. A single Undo therefore removes the
  // tolerance, and a single Redo brings it back with its whole text.
  EXPECT_EQ("[Geometrical Tolerance Creation]", GetUndoTitles());
  EXPECT_EQ(1, GetPreference<int>("DrwPrefDimSystemSel"));
  // The characteristic is remembered by its token and not by its index in the panel, which is 9.
  EXPECT_EQ("<POSITION>", GetPreference<ZolUnicodeString>("GeometricalTolerance_Tolerance"));
  const auto selected = ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths();
  ASSERT_EQ(1u, selected.size());
  EXPECT_TRUE(tolerance == selected[0]->GetLeafElement());

  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(GetTolerances().empty());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("<POSITION> 0.1 A B", Read());

  // The second array is a direction, not an end point: a line from (0, 5) to (50, 0) would pass
  // through (20, 3), but the leader is expected at (20, 5). It keeps its distance of 20 from the
  // start of the line.
  const double origin[] = {0, 5}, along[] = {50, 0};
  ZolSysDynamicCast<ZolSketchCurve>(L)->SetLineData(origin, along);
  ZolISpecObject_var(tolerance)->Update();
  EXPECT_POINT(20, 5, carrier->GetLeader(1)->GetPoint(1));
}

TEST_F(CreationTest, BeyondTheEndOfItsLineAToleranceStillPointsAtThePickedPlace)
{
  SetOption("DrwGDTSnappingOn", 1);
  SetOption("SnapOnDirectionSetting", 1);
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(20, 0));
  // The place is far to the right of the picked point. With both snapping options on, the leader
  // must not slide along the line towards it.
  ZolViewerDriver::Click(ZolMathPoint2D(90, 15));
  const ZolIDrwEltWithLeader_var carrier = GetTolerances().at(0);
  EXPECT_POINT(20, 0, carrier->GetLeader(1)->GetPoint(1));
}

TEST_F(CreationTest, TheNextOneStartsFromTheLast)
{
  CreateFirst();
  Start();
  PlaceOnK();
  // The panel and the drawing both start with the remembered text. The first tolerance is still
  // there, so the new one is at index 1.
  EXPECT_EQ("<POSITION> 0.1 A B", GetPage(1));
  EXPECT_EQ("<POSITION> 0.1 A B", Read(GetTolerances().at(1)));
  EXPECT_TRUE(Click("ResetButton"));
  EXPECT_EQ("<CIRCULAR>", GetPage(1));
  EXPECT_EQ("<CIRCULAR>", Read(GetTolerances().at(1)));
  EXPECT_TRUE(Click("CancelButton"));

  // With this option a new tolerance starts from the default, although a remembered text exists.
  SetOption("DrwStyleCreation", 1);
  Start();
  PlaceOnK();
  EXPECT_EQ("<CIRCULAR>", GetPage(1));
  EXPECT_TRUE(Click("CancelButton"));
  EXPECT_EQ("<POSITION> 0.1 A B", Read());
}

TEST_F(CreationTest, LinesComeAndGo)
{
  CreateFirst();
  Start();
  PlaceOnK();
  const ZolIDftGDT_var tolerance = GetTolerances().at(1);
  EXPECT_EQ(14, CountCharacteristics(1));
  // The added line gets 0.1 A B from the last accepted tolerance. Where none was accepted before,
  // an added line has neither value nor references, as the next test shows with its flatness.
  EXPECT_TRUE(Click("<PARALLEL>"));
  EXPECT_EQ(2, CountPages());
  EXPECT_EQ("<PARALLEL> 0.1 A B", GetPage(2));
  EXPECT_EQ("<POSITION> 0.1 A B | <PARALLEL> 0.1 A B", Read(tolerance));
  EXPECT_EQ(15, CountCharacteristics(1));
  EXPECT_EQ(16, CountCharacteristics(2));

  // On page 2, entry 14 empties the characteristic but keeps the line with its value and
  // references. Page 1 then loses its fifteenth entry, which it has while the second line has a
  // characteristic.
  PickCharacteristic(2, 14);
  EXPECT_EQ("<POSITION> 0.1 A B | - 0.1 A B", Read(tolerance));
  EXPECT_EQ(14, CountCharacteristics(1));
  PickCharacteristic(2, 8);
  EXPECT_EQ("<POSITION> 0.1 A B | <PARALLEL> 0.1 A B", Read(tolerance));
  Type("ValueEditor", "0.2");
  // On page 1, entry 14 is that fifteenth entry, and it removes the line. The second line moves up
  // with its own value, 0.2, and its page becomes page 1.
  PickCharacteristic(1, 14);
  EXPECT_EQ(1, CountPages());
  EXPECT_EQ("<PARALLEL> 0.2 A B", GetPage(1));
  EXPECT_EQ("<PARALLEL> 0.2 A B", Read(tolerance));
  EXPECT_EQ(14, CountCharacteristics(1));
  EXPECT_TRUE(Click("OKButton"));
}

TEST_F(CreationTest, WhatPointsFromItOrAtItMeetsItsLinesHoweverShortTheyAre)
{
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(20, 0));
  ZolViewerDriver::Click(ZolMathPoint2D(0, 40));
  PickCharacteristic(1, 9);
  Type("ValueEditor", "0.1");
  for (int row = 0; row < 3; ++row) PickDatum(row);
  // The second line has a single cell with text and is much shorter than the first, so a point
  // taken from the width of the whole frame would lie in the void beside it.
  EXPECT_TRUE(Click("<FLATNESS>"));
  const ZolIDftGDT_var tolerance = GetTolerances().at(0);
  ASSERT_EQ("<POSITION> 0.1 A B C | <FLATNESS>", Read(tolerance));

  const std::vector<ZolDrawRecord> drawn = ZolViewerDriver::RecordsOf(tolerance);
  // Takes closed outlines of four points as cells and compares the point with two opposite
  // corners, which is enough for upright rectangles.
  const auto isOnCell = [&drawn](const ZolMathPoint2D& point) {
    return std::ranges::any_of(drawn, [&point](const ZolDrawRecord& record) {
      if (!record.closed || record.fillMode != ZolFillOutline || record.GetPoints().size() != 4) return false;
      const ZolMathVector2D toOne = record.GetPoints()[0] - point, toOther = record.GetPoints()[2] - point;
      // The offsets to the corners have opposite signs when the point lies between them, and one
      // is zero on an edge. For x from 0 to 10, a point at 10 gives 0 and passes, while one at 12
      // gives 24 and fails. The small margin absorbs rounding.
      return toOne.GetX() * toOther.GetX() < 1e-3 && toOne.GetY() * toOther.GetY() < 1e-3;
    });
  };
  ZolListValZolMathPoint2D places;
  ZolIDrwMarkupable_var(tolerance)->GetMarkupPoints(places);
  // Point 0 is the end at the tolerance; point 1 is the one on the element it points at.
  ZolMathPoint2D start;
  ZolIDrwEltWithLeader_var(tolerance)->GetLeader(1)->GetPoint(0, start);
  places.Append(start);
  for (const ZolMathPoint2D& place : places) EXPECT_TRUE(isOnCell(place)) << testing::PrintToString(place);
  EXPECT_TRUE(Click("OKButton"));
}

TEST_F(CreationTest, OnATextItHangsWithoutLeader)
{
  Start();
  // One click on the text leads straight to State3, as there is no leader to place.
  ZolViewerDriver::Click(ZolMathPoint2D(104, 48));
  EXPECT_EQ("State3", GetState());
  ASSERT_EQ(1u, GetTolerances().size());
  EXPECT_EQ(0, ZolIDrwEltWithLeader_var(GetTolerances()[0])->GetNumberOfLeaders());
  EXPECT_POINT(100, 46.5, GetCorner());
  // The tolerance is bound to the text and takes over its shift of 10, even while the panel is
  // open.
  ZolIDrwAnnotation_var(T)->Translate(10, 0);
  EXPECT_POINT(110, 46.5, GetCorner());
  EXPECT_TRUE(Click("CancelButton"));
  EXPECT_TRUE(GetTolerances().empty());
  // Cancel leaves no step behind, neither to undo nor to redo.
  EXPECT_EQ("", GetUndoTitles());
  EXPECT_FALSE(ZolEngine::Redo());
}

TEST_F(CreationTest, UnderTheValueOfADimensionItLeavesTheDimensionLineFree)
{
  const ZolIDrwDimDimension_var dimension =
      ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{0, 200}, {60, 200}});
  // The corners are taken before the command starts, and the click goes to the middle between
  // them, onto the value itself.
  const ZolAnnotationCorners value(dimension);
  Start();
  ZolViewerDriver::Click((value.bottomLeft + value.topRight) / 2);
  EXPECT_TRUE(IsPanelOpen());
  ZolMathPoint2D onLine;
  ZolMathVector2D along;
  ZolDrwDimDimensionGraphicServices::GetDimLineMiddlePoint(dimension, onLine, along);
  EXPECT_LT(GetCorner().GetY(), onLine.GetY() - 1);
  EXPECT_TRUE(Click("CancelButton"));
}

TEST_F(CreationTest, UndoAndRedoLeadThereAndBack)
{
  Start();
  PlaceOnL();
  EXPECT_TRUE(IsPanelOpen());
  // The first Undo takes back just the placing: the panel closes and the tolerance follows the
  // mouse again.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(IsPanelOpen());
  ZolViewerDriver::MoveTo(ZolMathPoint2D(41, 39));
  EXPECT_POINT(40, 40, ZolIDrwAnnotation_var(GetTolerances().at(0))->GetPosition());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(IsPanelOpen());
  EXPECT_EQ("<CIRCULAR>", GetPage(1));
  // Two steps lead back from the open panel to State1, one for each click.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(GetTolerances().empty());
  EXPECT_EQ("State1", GetState());

  // The command is still running after the undos and can go on in the other view, which then has
  // to own the new tolerance.
  ZolViewerDriver::Click(ZolMathPoint2D(320, 0));
  ZolViewerDriver::Click(ZolMathPoint2D(331, 29));
  ASSERT_EQ(1u, GetTolerances().size());
  ZolBaseUnknown_var owner;
  ZolIDrwAnnotation_var(GetTolerances()[0])->GetOwner(owner);
  EXPECT_TRUE(owner == other);
  Type("ValueEditor", "0.1");
  PickCharacteristic(1, 9);
  for (int i = 0; i < 3; ++i) PickDatum(i);
  EXPECT_EQ("<POSITION> 0.1 A B C", Read()) << "each datum stands once in the list";
  EXPECT_TRUE(Click("OKButton"));
}

TEST_F(CreationTest, WhatGoesUnderTheCommandSendsItBack)
{
  Start();
  PlaceOnL();
  // Deleting the new tolerance does not end the command, which waits for an element again.
  Delete(GetTolerances().at(0));
  EXPECT_EQ("State1", GetState());
  EXPECT_FALSE(IsPanelOpen());
  ZolViewerDriver::Click(ZolMathPoint2D(20, 0));
  // The command stays in State2 when the picked line goes, but the click that follows must not
  // leave a tolerance without its element.
  Delete(L);
  EXPECT_EQ("State2", GetState());
  ZolViewerDriver::Click(ZolMathPoint2D(31, 29));
  ZolEngine::Escape();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(GetTolerances().empty());
}
