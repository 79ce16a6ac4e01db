/*
 * Drives the commands for datum features and datum targets: a click on an element, a click for the
 * place, then entries in a panel. One group of tests follows the labels, which are counted on from
 * the datums already in the drawing. Another checks geometry in the coordinates of the view: where
 * leaders end, how the triangle stands, and how the texts sit in the circle of a target. The rest
 * concerns the panel of a target: what it remembers, resets and undoes, and how it behaves when
 * another command, drawing or sheet comes in between.
 */
#include "LeaderSymbolTest.h"
#include "TestWindows.h"
#include "ZolAnnotationDriver.h"
#include "ZolCommandHeader.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimType.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAnnFactory.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwMarkupable.h"
#include "ZolISO.h"
#include "ZolQelBaseTextToolbox.h"
#include "ZolQelVIDIconBox.h"
#include "ZolStateCommand.h"
#include "ZolVidDriver.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

class DatumCommands : public LeaderSymbolTest {
protected:
  // Goes through the factory, so that a test can prepare labels without a panel and without a
  // datum command running.
  void AddDatum(const ZolUnicodeString& label)
  {
    ZolBaseUnknown_var datum;
    ZolIAnnFactory_var(view)->CreateDatumFeature({-50, -50}, {-50, -40}, datum);
    ZolIDftDatumFeature_var(datum)->SetLabel(label);
  }
};

TEST_F(DatumCommands, LabelsThatAreProposed)
{
  const auto propose = [this](const char* label) {
    const ZolEngine::Turn turn;
    if (*label) AddDatum(label);
    ZolUnicodeString next;
    DatumIndexToLabel(DatumLabelToIndex(label) + 1, next);
    return next;
  };
  // A label that is no proper one, such as AB, b or 1, counts as none and leads to A. I, O and X
  // are passed over: H gives J, N gives P and W gives Y. After Z the letter is doubled, so AA
  // leads to BB, and HH to JJ.
  const char* const Cases[][2] = {{"", "A"},   {"AB", "A"},  {"b", "A"},  {"1", "A"}, {"A", "B"},
                                  {"H", "J"},  {"I", "J"},   {"N", "P"},  {"W", "Y"}, {"X", "Y"},
                                  {"Z", "AA"}, {"AA", "BB"}, {"HH", "JJ"}};
  for (const auto& [label, next] : Cases) EXPECT_EQ(next, propose(label)) << label;
}

TEST_F(DatumCommands, LettersFollowOneAnother)
{
  AddDatum("A");
  AddDatum("H");
  ZolEngine::Start("Zol2DBaseDatumFeatureCmd");
  Click({10, 0});
  EXPECT_EQ("WaitPointState", GetState());
  Click({10, 20});
  // Counted on from the H; the gap between A and H is not filled.
  EXPECT_EQ("[A][H][J]", GetTexts("DftDatumFeature"));
  EXPECT_EQ("J", Read("DatumFeatureCreation", "DatumFeatureEditor"));
  Type("DatumFeatureCreation", "DatumFeatureEditor", "K");
  EXPECT_EQ("[A][H][K]", GetTexts("DftDatumFeature"));
  EXPECT_TRUE(ZolVidDriver::Key(Find("DatumFeatureCreation", "DatumFeatureEditor"), ZolVidKeyEnter));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("[Datum Feature Creation]", GetUndoTitles());

  ZolEngine::Start("Zol2DBaseDatumFeatureCmd");
  Click({40, 0});
  // The datum exists with its letter from the first click on, before it has a place, and Escape
  // has to remove it again.
  EXPECT_EQ("[A][H][K][L]", GetTexts("DftDatumFeature"));
  ZolEngine::Escape();
  EXPECT_EQ("[A][H][K]", GetTexts("DftDatumFeature"));

  // One unit right of and below the place, so that the double click hits the datum. It opens the
  // same command, but directly at the state for the text, and leaving it adds no undo step.
  DoubleClick(GetPlace(GetAll("DftDatumFeature").back()) + ZolMathVector2D(1, -1));
  ASSERT_TRUE(ZolEngine::GetActiveCommand());
  EXPECT_STREQ("Zol2DBaseDatumFeatureCmd", ZolEngine::GetActiveCommand()->IsA());
  EXPECT_EQ("WaitTextState", GetState());
  ZolEngine::Escape();
  EXPECT_EQ("[Datum Feature Creation]", GetUndoTitles());
}

TEST_F(DatumCommands, LeadersStandAcrossWhatTheyPointAt)
{
  ZolDrawingDriver::AddDimension(view, ZolDrwDimLength, {{0, -100}, {60, -100}});
  // The centre is at -97.95 so that the datum placed at -100 stands straight above it. The leader
  // starts 2.05 to the right of the place, as in the first case, where 30 gives 32.05.
  const double center[] = {-97.95, 0};
  const auto circle = ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 20));
  AddText(-100, -50);
  const struct {
    const char* what;
    // Click picks the element and place sets the datum down. The leader must then end at end, and
    // at afterDrag once the datum has been dragged by (5, 5).
    ZolMathPoint2D click, place, end, afterDrag;
  } cases[] = {{"line", {10, 0.4}, {30, 20}, {32.05, 0}, {37.05, 0}},
               {"dimension line", {10, -90.3}, {40, -70}, {40, -90}, {45, -90}},
               {"extension line", {0.2, -94}, {-20, -94}, {0, -95}, {0, -90}},
               {"beyond an extension line", {0.2, -94}, {-20, -80}, {0, -88}, {0, -88}},
               {"in line with a dimension line", {10, -90.3}, {80, -90}, {60, -90}, {60, -90}},
               {"text", {-95, -52}, {-80, -80}, {-95, -52}, {-95, -52}},
               {"circle", {-77.7, 0}, {-100, 40}, {-97.95, 20}, {-95.59952, 19.86140}}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    ZolEngine::Start("Zol2DBaseDatumFeatureCmd");
    Click(c.click);
    Click(c.place);
    // The newest datum is the last of the list.
    const ZolBaseUnknown_var datum = GetAll("DftDatumFeature").back();
    EXPECT_POINT(c.end.GetX(), c.end.GetY(), GetLeaderEnd(datum));
    PressButton("DatumFeatureCreation", "OkButton");
    Drag(GetMiddle(datum), {5, 5});
    EXPECT_POINT(c.afterDrag.GetX(), c.afterDrag.GetY(), GetLeaderEnd(datum));
  }
  const auto datums = GetAll("DftDatumFeature");
  // The leaders must also follow when their elements move and the datums do not.
  Move(l, {0, 5});
  EXPECT_POINT(37.05, 5, GetLeaderEnd(datums[0]));
  Click({50, -90});
  // The dimension line goes from -90 to -94. The leader on it follows, the one on the extension
  // line stays level with its datum, and the one beyond it keeps to the end of the extension line,
  // which goes from -88 to -92.
  Drag({50, -90}, {0, -4});
  EXPECT_POINT(45, -94, GetLeaderEnd(datums[1]));
  EXPECT_POINT(0, GetPlace(datums[2]).GetY(), GetLeaderEnd(datums[2]));
  EXPECT_POINT(0, -92, GetLeaderEnd(datums[3]));
}

TEST_F(DatumCommands, LeadersStandAcrossTheirElementsInAViewThatIsScaledOrTurned)
{
  ZolEngine::Start("Zol2DBaseDatumFeatureCmd");
  Click({10, 0});
  Click({20, 20});
  PressButton("DatumFeatureCreation", "OkButton");
  const ZolIDrwLeader_var leader = ZolIDrwEltWithLeader_var(GetAll("DftDatumFeature")[0])->GetLeader(1);
  auto* const placed = ZolSysDynamicCast<ZolViewObject>(view);
  for (const double scale : {0.5, 2.0, 1.0})
    for (const double angle : {0.0, 0.2}) {
      placed->SetScale(scale);
      placed->SetAngle(angle);
      // Point 1 is the end on the element and point 0 the one at the datum. In the coordinates of
      // the view the leader must stay vertical and end on the line at y = 0, whatever the scale
      // and the angle.
      EXPECT_NEAR(0, leader->GetPoint(1).GetY(), 1e-6);
      EXPECT_NEAR(leader->GetPoint(0).GetX(), leader->GetPoint(1).GetX(), 1e-6) << scale << " " << angle;
    }
}

TEST_F(DatumCommands, ATriangleStandsOnItsCurveHoweverItsLeaderComes)
{
  const double center[] = {60, 40};
  ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 20));
  ZolEngine::Start("Zol2DBaseDatumFeatureCmd");
  Click({10, 0});
  Click({10, 20});
  PressButton("DatumFeatureCreation", "OkButton");
  const ZolIDrwEltWithLeader_var datum = GetAll("DftDatumFeature")[0];
  // Across is the unit vector that leads away from the curve at the end: up from the line, and out
  // of the circle at its lowest and at its leftmost point.
  const struct {
    ZolMathPoint2D end;
    ZolMathVector2D across;
  } cases[] = {{{40, 0}, {0, 1}}, {{60, 20}, {0, -1}}, {{40, 40}, {-1, 0}}};
  for (const auto& c : cases) {
    SCOPED_TRACE(testing::PrintToString(c.end));
    // The command for further leaders works on the selected datum.
    Select({datum});
    ZolEngine::Start("ZolQel2DAddLeaderCmd");
    Click(c.end);
    // Leaders are counted from 1, so their number is also the index of the newest.
    const ZolIDrwLeader_var leader = datum->GetLeader(datum->GetNumberOfLeaders());
    EXPECT_POINT(c.end.GetX(), c.end.GetY(), leader->GetPoint(1));
    int triangles = 0;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(leader)) {
      if (record.GetPoints().size() != 3) continue;
      ++triangles;
      std::vector<double> heights;
      // The product with the unit vector is the height above the curve. In order, the two lowest
      // must be 0, which puts one side of the triangle on the curve, and the third must be above
      // it.
      for (const ZolMathPoint2D& point : record.GetPoints()) heights.push_back((point - c.end) * c.across);
      std::ranges::sort(heights);
      EXPECT_NEAR(0, heights[0], 1e-4);
      EXPECT_NEAR(0, heights[1], 1e-4);
      EXPECT_GT(heights[2], 1);
    }
    EXPECT_EQ(1, triangles);
  }
}

TEST_F(DatumCommands, ATargetIsACircleInTwoHalves)
{
  ZolEngine::Start("Zol2DBaseDatumTargetCmd");
  Click({10, 0});
  Click({10, 20});
  const ZolBaseUnknown_var target = GetAll("DftDatumTarget")[0];
  ZolMathPoint2D bottomLeft, bottomRight, topLeft, topRight;
  ZolIDrwAnnotationComponent_var(target)->GetCorners(bottomLeft, bottomRight, topLeft, topRight);
  // Width and height of the surrounding box are equal, as they must be for a circle.
  EXPECT_NEAR(bottomLeft.DistanceTo(bottomRight), bottomLeft.DistanceTo(topLeft), 1e-6);
  const ZolMathPoint2D left = (bottomLeft + topLeft) / 2, right = (bottomRight + topRight) / 2;
  const auto parts = [&](const ZolDrawRecord& record) {
    const std::vector<ZolMathPoint2D>& points = record.GetPoints();
    // A record of two points from the left to the right middle of the box is the line that divides
    // the circle.
    return points.size() == 2 && points[0].DistanceTo(left) < 1e-4 && points[1].DistanceTo(right) < 1e-4;
  };
  EXPECT_TRUE(std::ranges::any_of(ZolViewerDriver::RecordsOf(target), parts));
  ZolEngine::Escape();
}

TEST_F(DatumCommands, TheTextsOfATargetStandInsideItsCircle)
{
  constexpr char Panel[] = "DatumTargetCreation";
  ZolEngine::Start("Zol2DBaseDatumTargetCmd");
  Click({10, 0});
  Click({10, 20});
  Type(Panel, "AreaSizeEditor", "12x12");
  const ZolBaseUnknown_var target = GetAll("DftDatumTarget")[0];
  const auto getRightEnd = [&target] {
    ZolListValZolMathPoint2D hotPoints;
    ZolIDrwMarkupable_var(target)->GetMarkupPoints(hotPoints);
    constexpr int Right = 3;
    return hotPoints[Right];
  };
  const ZolIDrwText_var note = AddText(getRightEnd(), "Note");
  // Ties the note to the right end of the target. When the area symbol is added below, the circle
  // grows, and the note has to move along.
  note->CreateAssociativePosition(target, 0, 1, ZolAssStandard, ZolAssOnElement);
  EXPECT_TRUE(ZolVidDriver::Click(ZolVidDriver::Find(Find(Panel, "AreaShape"), "Button")));
  EXPECT_TRUE(ZolVidDriver::Press(ZolVidDriver::Find(Find(Panel, "Line2"), "BackgroundSquare")));
  EXPECT_POINT(getRightEnd().GetX(), getRightEnd().GetY(), note->GetPosition()) << "beside the wider circle";
  ZolMathPoint2D bottomLeft, bottomRight, topLeft, topRight;
  ZolIDrwAnnotationComponent_var(target)->GetCorners(bottomLeft, bottomRight, topLeft, topRight);
  const ZolMathPoint2D middle = (bottomLeft + topRight) / 2;
  std::string texts;
  for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(target)) {
    if (record.text.IsEmpty()) continue;
    texts += "[" + std::string(record.text.ToUtf8()) + "]";
    const std::vector<ZolMathPoint2D>& box = record.GetPoints();
    // The first two corners are taken as one horizontal side of the text box, so their mean is its
    // middle.
    EXPECT_NEAR(middle.GetX(), (box[0].GetX() + box[1].GetX()) / 2, 1e-4) << "centred";
    for (const ZolMathPoint2D& corner : box)
      EXPECT_LE(corner.DistanceTo(middle), bottomLeft.DistanceTo(bottomRight) / 2 + 1e-4);
  }
  // The square sign stands before the size because of the chosen area shape. The escape takes
  // exactly four digits, so the 12 after it remains text.
  EXPECT_EQ("[\u25A112x12][A1]", texts);
  PressButton(Panel, "OkButton");
}

/** The user may have given it a letter that is never proposed. */
TEST_F(DatumCommands, ATargetBelongsToTheLastDatum)
{
  for (const std::string datum : {"H", "I"}) {
    AddDatum(datum.c_str());
    ZolEngine::Start("Zol2DBaseDatumTargetCmd");
    Click({10, 0});
    Click({10, 20});
    EXPECT_EQ((datum + "1").c_str(), Read("DatumTargetCreation", "DatumEditor"));
    // Removes the target, so that the next pass counts from 1 again and gives I1 and not a second
    // number.
    ZolEngine::Escape();
  }
}

TEST_F(DatumCommands, TargetsRememberTheirArea)
{
  constexpr char New[] = "DatumTargetCreation", Old[] = "DatumTargetModification";
  // Label, area shape and size as the target has them. The second lambda reads the same from the
  // panel, so both can be compared in the same form.
  const auto read = [](const ZolBaseUnknown_var& target) {
    ZolUnicodeString size, datum;
    int shape = -1;
    ZolIDftDatumTarget_var(target)->GetUpperText(size);
    ZolIDftDatumTarget_var(target)->GetLowerText(datum);
    ZolIDftDatumTarget_var(target)->GetAreaShape(shape);
    return datum.ToUtf8() + "/" + std::to_string(shape) + "/" + size.ToUtf8();
  };
  const auto readPanel = [](const char* panel) {
    const auto* const shape = dynamic_cast<ZolQelVIDIconBox*>(Find(panel, "AreaShape"));
    return Read(panel, "DatumEditor").ToUtf8() + "/" +
           std::to_string(shape ? shape->GetSelectedIndex() : -1) + "/" +
           Read(panel, "AreaSizeEditor").ToUtf8();
  };
  AddDatum("A");
  ZolEngine::Start("Zol2DBaseDatumTargetCmd");
  Click({10, 0});
  Click({10, 20});
  const ZolBaseUnknown_var first = GetAll("DftDatumTarget")[0];
  EXPECT_EQ("A1/0/", read(first));
  // The list of shapes has to be opened before one of its lines can be pressed.
  EXPECT_TRUE(ZolVidDriver::Click(ZolVidDriver::Find(Find(New, "AreaShape"), "Button")));
  EXPECT_TRUE(ZolVidDriver::Press(ZolVidDriver::Find(Find(New, "Line1"), "BackgroundSquare")));
  Type(New, "AreaSizeEditor", "10");
  EXPECT_EQ("A1/1/10", read(first));
  PressButton(New, "OkButton");
  EXPECT_EQ("[Datum Target Creation]", GetUndoTitles());

  ZolEngine::Start("Zol2DBaseDatumTargetCmd");
  Click({40, 0});
  Click({40, 20});
  const ZolBaseUnknown_var second = GetAll("DftDatumTarget")[1];
  // Shape and size come from the last target closed by OK, while the number goes on to 2.
  EXPECT_EQ("A2/1/10", read(second));
  EXPECT_EQ("A2/1/10", readPanel(New));
  // Reset takes the area from the style and not from memory: first shape 0 without a size, then
  // shape 2 once the style says Square. It also gives the proposed label back in place of the
  // typed B7.
  PressButton(New, "ResetButton");
  EXPECT_EQ("A2/0/", readPanel(New));
  ZolAnnotationDriver::SetStyleParameter("DatumTarget", "SizeSpecifier", "Square");
  Type(New, "DatumEditor", "B7");
  PressButton(New, "ResetButton");
  EXPECT_EQ("A2/2/", read(second));
  EXPECT_EQ("A2/2/", readPanel(New));
  PressButton(New, "OkButton");

  DoubleClick(GetPlace(first) + ZolMathVector2D(1, -1));
  EXPECT_EQ("A1/1/10", readPanel(Old));
  Type(Old, "AreaSizeEditor", "8");
  // Undo takes back the 8 while the panel stays open, so the panel has to read the target again.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("A1/1/10", readPanel(Old)) << "the panel follows";
  ZolEngine::Escape();
  EXPECT_EQ("A1/1/10", read(first));
}

TEST_F(DatumCommands, ThePanelOfATargetWorksAlsoBelowAnotherCommand)
{
  ZolEngine::Start("Zol2DBaseDatumTargetCmd");
  // With repetition on, OK leads to the next target, which the second pass needs.
  dynamic_cast<ZolStateCommand*>(ZolEngine::GetActiveCommand())->SetRepeatMode(1);
  for (const int count : {1, 2}) {
    Click({10.0 * count, 0});
    Click({10.0 * count, 20});
    // The other command now lies on top while the panel still belongs to the one below. OK has to
    // finish the target there, leave nothing in the log, and let the next pass click on.
    ZolEngine::Start("ZolQelTableSortCmd");  // waits for a table
    PressButton("DatumTargetCreation", "OkButton");
    EXPECT_EQ(count, static_cast<int>(GetAll("DftDatumTarget").size()));
    EXPECT_EQ(0, ZolCheckLog::Count()) << ZolCheckLog::Text();
  }
  ZolEngine::Escape();
  EXPECT_EQ("", GetState());
  EXPECT_EQ("[Datum Target Creation][Datum Target Creation]", GetUndoTitles());
}

TEST_F(DatumCommands, ThePanelOfATargetCountsInItsOwnDrawing)
{
  AddDatum("C");
  ZolEngine::Start("Zol2DBaseDatumTargetCmd");
  Click({10, 0});
  Click({10, 20});
  ZolFrmWindow* const own = GetCurrentWindow();
  // The new drawing becomes the current one and has no datum. If Reset counted there, it would
  // propose A1; it must give C1, from the drawing of the target.
  ZolDrawingDriver::NewDrawing();
  PressButton("DatumTargetCreation", "ResetButton");
  EXPECT_EQ("C1", Read("DatumTargetCreation", "DatumEditor"));
  // Back to the window in which the target is being created.
  ShowWindow(own);
}

TEST_F(DatumCommands, ATargetBelowAnotherCommandShowsNothingOnOtherSheets)
{
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  // The clicks that follow are meant for the elements of the first sheet.
  drawing->SetCurrentSheet(sheet);
  ZolEngine::Start("Zol2DBaseDatumTargetCmd");
  Click({10, 0});
  Click({10, 20});
  ZolCommandHeader::StartCommand("ZolDrwRouteLinkHdr");
  {
    const ZolEngine::Turn turn;
    drawing->SetCurrentSheet(second);
  }
  // While its command is covered by another one, the target must not leave its highlighting on a
  // sheet to which it does not belong.
  EXPECT_EQ(0, ZolFrmEditor::GetCurrentEditor()->GetISO()->GetSize());
  ZolEngine::Escape();
}
