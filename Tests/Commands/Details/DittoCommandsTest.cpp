/*
 * Drives the commands on dittos, the placed instances of a detail, through clicks, selections and
 * undo, and checks the model as well as what is drawn. The tests cover replacing, exploding,
 * deleting and following a ditto, and how the texts in it depend on those of the detail. Most
 * clicks are aimed at a line of "Bolt" or "Nut" after the placement of its ditto, so a change to
 * the lines in DetailsTest moves the points to click. Changes made directly on an object are put
 * inside a ZolEngine::Turn, often with a DispatchModify for the display. A test that needs the
 * parts sheet has to make it current before it clicks there.
 */
#include <set>

#include "DetailsTest.h"
#include "ZolDfsDittoServices.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDlcViewTextToolbox.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolDlgNotify.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolI2DAnalysis.h"
#include "ZolIAlias.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDftGDT.h"
#include "ZolIDrwPictureFactory.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIDscTransfoCommands.h"
#include "ZolIEditMove2D.h"
#include "ZolIEditMovePanel.h"
#include "ZolImage.h"
#include "ZolLeaderObject.h"
#include "ZolQelDittoServices.h"
#include "ZolTableCells.h"
#include "ZolTextObject.h"
#include "ZolToleranceTexts.h"
#include "ZolToleranceTokens.h"
#include "ZolViewerDriver.h"

class DittoCommandsTest : public DetailsTest {};

TEST_F(DittoCommandsTest, SelectedDittosShowAnotherDetail)
{
  const struct {
    const char* what;
    std::function<void()> pick;
  } cases[] = {{"the detail on its sheet",
                [this] {
                  EXPECT_TRUE(GoTo(parts));
                  Click(5, -50);
                }},
               {"a ditto of it", [] { Click(85, 30); }}};
  // The first bolt runs from (0, 0) to (40, 0) because of its scale, the second from (0, 40) to
  // (20, 40). The nut, whose line lies 50 below its origin, runs from (80, 30) to (90, 30), which
  // is why a click at (85, 30) finds it.
  AddDitto(view, bolt, {0, 0}, 2);
  AddDitto(view, bolt, {0, 40});
  AddDitto(view, nut, {80, 80});
  for (const auto& test : cases) {
    SCOPED_TRACE(test.what);
    Click(-50, -50);  // nothing is selected, and has handles
    Click(10, 0);
    // With this modifier the second click adds to the selection, so the command starts with both
    // bolts and goes straight to asking for the detail.
    ZolViewerDriver::SetModifiers(4);
    Click(10, 40);
    ZolViewerDriver::SetModifiers(0);
    ZolEngine::Start("ZolQavReplaceDetailCmd");
    EXPECT_EQ("SelDetail", GetState());
    EXPECT_TRUE(IsMultiSheetModeOn());
    test.pick();
    // Place and scale belong to the ditto and stay; only the detail it shows is another one.
    EXPECT_EQ("Nut(0, 0)x2 Nut(0, 40) Nut(80, 80)", Read(view));
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_TRUE(sheet->IsActiveSheet());
    EXPECT_FALSE(IsMultiSheetModeOn());
    EXPECT_FALSE(ZolViewerDriver::PickedPaths({10, 0}).size()) << "the bolt was seen there";
    // The nut's line at -50 is doubled by the scale of the first ditto and now lies at y = -100,
    // from 0 to 20.
    EXPECT_TRUE(ZolViewerDriver::PickedPaths({5, -100}).size());
    // One undo brings both dittos back, which also sets the scene for the next case.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("Bolt(0, 0)x2 Bolt(0, 40) Nut(80, 80)", Read(view));
    EXPECT_TRUE(sheet->IsActiveSheet());
  }
}

TEST_F(DittoCommandsTest, AReplacementThatIsLeftOrWouldMakeACycleChangesNothing)
{
  // The bolt inside the nut runs from (0, -80) to (20, -80). Showing the nut there instead would
  // put the nut into itself.
  const ZolI2DDitto_var inNut = AddDitto(nut, bolt, {0, -80});
  AddDitto(view, bolt, {0, 0});
  drawing->SetCurrentSheet(parts);
  ZolEngine::Start("ZolQavReplaceDetailCmd");
  Click(10, -80);
  EXPECT_EQ("SelDetail", GetState());
  Click(5, -50);
  EXPECT_EQ("Bolt(0, -80)", Read(nut)) << "a nut in a nut";
  // The refusal does not end the command, so another detail can still be picked.
  EXPECT_EQ("SelDetail", GetState());
  ASSERT_EQ(1u, ZolDlgDriver::Messages().size());
  EXPECT_EQ("DetailInItself", ZolDlgDriver::Messages()[0].name);
  ZolEngine::Escape();

  drawing->SetCurrentSheet(sheet);
  ZolEngine::Start("ZolQavReplaceDetailCmd");
  Click(10, 0);
  // While the command runs, undo takes back its last step, here the choice of the ditto, and not
  // the drawing.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("SelDitto", GetState());
  Click(10, 0);
  EXPECT_TRUE(GoTo(parts));
  // The command is started again while the first one still waits on the parts sheet. Ending the
  // first must lead back to the sheet it came from, just as Escape does further down.
  ZolEngine::Start("ZolQavReplaceDetailCmd");  // he starts anew
  EXPECT_TRUE(sheet->IsActiveSheet());
  Click(10, 0);
  EXPECT_TRUE(GoTo(parts));
  ZolEngine::Escape();
  EXPECT_TRUE(sheet->IsActiveSheet());
  EXPECT_FALSE(IsMultiSheetModeOn());
  EXPECT_EQ("Bolt(0, 0)", Read(view));
}

TEST_F(DittoCommandsTest, ExplodedDittosLeaveTheirGeometryInPlace)
{
  // A ditto in a detail: its place has to be combined with that of the outer ditto when the latter
  // is exploded.
  AddDitto(nut, bolt, {0, -60}, 0.5, 90);
  AddDitto(view, nut, {100, 0}, 2);
  AddDitto(view, bolt, {0, 50}, 1, 180);
  ZolEngine::Start("ZolDittoExplodeCmd");
  Click(110, -100);
  // The nested place (0, -60) is doubled and moved by 100 to (100, -120). Its scale 0.5 times 2 is
  // 1 and therefore not written, while the angle of 90 stays.
  EXPECT_EQ("Bolt(0, 50)@180 Bolt(100, -120)@90", Read(view)) << "a nested ditto is one of the view now";
  EXPECT_EQ("(100, -100)-(120, -100)", ReadLines(view));
  constexpr int PointsAndLine = 3;
  // The new line and its two end points are selected afterwards; the nested ditto is not counted
  // among them.
  EXPECT_EQ(PointsAndLine, ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize());

  // The nested bolt now runs from (100, -120) up to (100, -100). The other one, turned by 180,
  // runs from (0, 50) to (-20, 50), so both clicks hit the middle of a line.
  Click(100, -110);
  ZolViewerDriver::SetModifiers(4);
  Click(-10, 50);
  ZolViewerDriver::SetModifiers(0);
  ZolEngine::Start("ZolDittoExplodeCmd");
  EXPECT_EQ("", Read(view));
  // The new lines follow in the order in which the dittos were selected, not in that of the dittos
  // in the view.
  EXPECT_EQ("(100, -100)-(120, -100) (100, -120)-(100, -100) (0, 50)-(-20, 50)", ReadLines(view));
  EXPECT_EQ(2 * PointsAndLine, ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize());
  // Each explosion is one undo step, however many dittos it took.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("Bolt(0, 50)@180 Bolt(100, -120)@90", Read(view));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("Nut(100, 0)x2 Bolt(0, 50)@180", Read(view));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("(100, -100)-(120, -100)", ReadLines(view));
}

TEST_F(DittoCommandsTest, DittosGoWithTheirDetailAndComeBackWithIt)
{
  const ZolIView_var second = ZolDrawingDriver::AddView(sheet, 1, {0, 200});
  AddDitto(view, bolt, {0, 0});
  AddDitto(view, nut, {0, 80});
  AddDitto(second, bolt, {0, 0});
  AddDitto(nut, bolt, {0, -80});
  // Deleting the parts sheet deletes the nut too, so it is asked whether it still exists before
  // its dittos are read. The three parts are the view, the second view and the nut.
  const auto readAll = [&] {
    return Read(view) + "; " + Read(second) + "; " + (nut->IsNull() ? "" : Read(nut));
  };
  const auto remove = [](const ZolBaseUnknown_var& element) {
    Select({element});
    // The answer has to be waiting before the command starts, as the dialog is dealt with during
    // the start.
    ZolDlgDriver::QueueAnswer(ZolDlgNotify::AnswerOK);
    ZolEngine::Start("ZolDrwCCP_DeleteCom");
  };
  const std::string before = readAll();
  const struct {
    ZolBaseUnknown_var deleted;
    const char* left;
  } cases[] = {{bolt, "Nut(0, 80); ; "}, {parts, "; ; "}};
  for (const auto& [deleted, left] : cases) {
    SCOPED_TRACE(left);
    remove(deleted);
    // Without the bolt the nut remains in the first view, but has lost the bolt inside it. Without
    // the sheet both details and all their dittos are gone.
    EXPECT_EQ(left, readAll());
    EXPECT_FALSE(ZolViewerDriver::PickedPaths({10, 0}).size());
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(before, readAll());
    EXPECT_TRUE(ZolViewerDriver::PickedPaths({10, 0}).size());

    // The second view holds a ditto of the bolt, so locking it stops the deletion of the bolt and
    // of the whole sheet. Nothing is removed in part: the dittos in unlocked views stay as well.
    ZolDrawingDriver::SetViewState(second, 1, 1, 0);
    remove(deleted);
    EXPECT_EQ(before, readAll()) << "one of them is locked";
    ASSERT_TRUE(ZolDlgDriver::Messages().size());
    EXPECT_EQ("LockPanel", ZolDlgDriver::Messages().back().name);
    EXPECT_EQ("", GetUndoTitles());
    // Unlocked again, or the next case could not delete anything.
    ZolDrawingDriver::SetViewState(second, 0, 1, 0);
  }
}

TEST_F(DittoCommandsTest, TheTextsOfADittoFollowThoseOfItsDetail)
{
  drawing->SetCurrentSheet(parts);
  const ZolIAnnBaseFactory_var factory = bolt;
  const ZolIDrwText_var size = factory->CreateText(0, 30, "M8"), oil = factory->CreateText(0, 60, "Oil");
  AddLeader(oil, {-20, 50});
  const ZolI2DDitto_var ditto = AddDitto(view, bolt, {100, 0});
  // Gives string, place and leader end of each text, for a detail and a ditto alike. The loop ends
  // at the first index without a text. Places in a ditto are relative to it, so the strings of
  // both can be equal although the ditto stands at (100, 0).
  const auto read = [](const ZolBaseUnknown_var& holder) {
    std::string texts;
    const auto* const feature = ZolSysDynamicCast<ZolFeatureObject>(holder);
    for (int i = 1; auto* const text = feature->FindChild<ZolTextObject>(i); ++i) {
      double x = 0, y = 0;
      text->GetPosition(x, y);
      texts += text->GetText().ToUtf8() + testing::PrintToString(ZolMathPoint2D(x, y));
      if (ZolLeaderObject* const leader = text->FindLeader(1))
        texts += "->" + testing::PrintToString(leader->GetFollowingPoint(0));
    }
    return texts;
  };
  const std::string before = read(bolt);
  // The steps move a text, move the end of a leader, change a string, delete a text and add one.
  // The second argument of Drag is the way to go, not the target.
  const std::function<void()> steps[] = {
      [] {
        Drag({2, 28}, {10, 20});
      },
      [] {
        Drag({-20, 50}, {-5, 5});
      },
      [&] {
        ZolEngine::Turn turn;
        size->SetString("M9");
        ZolDfsVisuEventsToolbox::DispatchModify(size);
      },
      [] { ZolEngine::Start("ZolDrwCCP_DeleteCom"); },
      [&] {
        ZolEngine::Turn turn;
        ZolDfsVisuEventsToolbox::DispatchModify(factory->CreateText(5, 5, "New"));
      }};
  // One element for each step, to be selected before it. The dragging and deleting steps act on
  // that selection, so the order has to match the steps.
  const ZolIDrwText_var selected[] = {size, oil, size, oil, size};
  std::vector<std::string> states;
  for (std::size_t i = 0; i < std::size(steps); ++i) {
    SCOPED_TRACE(i);
    Select({selected[i]});
    // Kept before the step, so that the undo loop below can compare in reverse order and ends with
    // the state before the first step.
    states.push_back(read(bolt));
    steps[i]();
    EXPECT_NE(states.back(), read(bolt));
    EXPECT_EQ(read(bolt), read(ditto));
  }
  for (; !states.empty(); states.pop_back()) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(states.back(), read(bolt));
    EXPECT_EQ(states.back(), read(ditto));
  }
  EXPECT_EQ(before, read(ditto));

  // From here the ditto's own text differs from the detail's in string and leader, but not in
  // place.
  ZolListValZolBaseUnknown_var own;
  ZolDfsDittoServices::GetTrueDittoChildrenList(ditto, own);
  ZolIDrwText_var(own[1])->SetString("M10");
  AddLeader(own[1], {-30, 30});
  Select({size});
  Drag({2, 28}, {10, 20});
  steps[2]();
  // The drag moves the text of the detail from (0, 30) to (10, 50), and the ditto's text goes
  // along. The new string "M9" does not replace "M10", and the leader end given in the ditto stays
  // at (-30, 30).
  EXPECT_EQ(0u, read(ditto).find("M10(10, 50)->(-30, 30)"))
      << read(ditto) << " has its own string and leader";
}

TEST_F(DittoCommandsTest, ALeaderFollowsTheDetailButForWhatTheUserHasChangedInTheDitto)
{
  constexpr int LeftSide = 8, RightSide = 6, Cross = 1, AllOver = 2;
  const ZolIDrwText_var text = ZolIAnnBaseFactory_var(bolt)->CreateText(0, 40, "M8");
  AddLeader(text, {-30, 50}, LeftSide);
  const ZolI2DDitto_var ditto = AddDitto(view, bolt, {0, 0});
  ZolListValZolBaseUnknown_var own;
  ZolDfsDittoServices::GetTrueDittoChildrenList(ditto, own);
  // The tuple holds the end of the leader, the chosen side of its anchor, the symbol and the
  // anchor symbol, in the order in which the expectations list them.
  const auto read = [](const ZolBaseUnknown_var& text) {
    ZolLeaderObject& leader = *ZolSysDynamicCast<ZolTextObject>(text)->FindLeader(1);
    int used = 0, chosen = 0, symbol = 0, anchorSymbol = 0;
    leader.GetAnchorLocation(used, chosen);
    leader.GetSymbol(symbol);
    leader.GetAnchorSymbol(anchorSymbol);
    return std::tuple(leader.GetFollowingPoint(0), chosen, symbol, anchorSymbol);
  };
  // Taken before anything is changed, to show later that the detail has kept its symbol.
  const int symbol = std::get<2>(read(text));

  // All these changes are made on the ditto's leader while the sheet of the view is shown: the
  // anchor goes to the other side and both symbols get another value.
  Click(-15, 44.125);
  ASSERT_TRUE(ZolViewerDriver::DragHandle("LdrAnchorTranslator", {10, 0}));
  for (const char* const item : {"LeaderCross", "AnchorSymbol_AllOverGlobal"})
    EXPECT_TRUE(
        ZolDlgDriver::Press(ZolDlgDriver::Find(ZolViewerDriver::RightClick(ZolMathPoint2D(-30, 50)), item)));

  drawing->SetCurrentSheet(parts);
  Select({text});
  Drag({-30, 50}, {-5, 5});
  const ZolMathPoint2D end(-35, 55);
  EXPECT_EQ(std::tuple(end, LeftSide, symbol, 0), read(text));
  // The end has not been changed in the ditto, so it follows the detail from (-30, 50) to (-35,
  // 55). Side and symbols were changed there and stay, each independently of the end.
  EXPECT_EQ(std::tuple(end, RightSide, Cross, AllOver), read(own[1]));
}

TEST_F(DittoCommandsTest, ATextThatHasMovedInADittoStaysThere)
{
  const ZolIDrwText_var text = ZolIAnnBaseFactory_var(bolt)->CreateText(0, 40, "M8");
  // The list counts from 1; with a single text in the detail, the first entry is its counterpart
  // in the ditto.
  const auto getOwn = [](const ZolI2DDitto_var& ditto) {
    ZolListValZolBaseUnknown_var own;
    ZolDfsDittoServices::GetTrueDittoChildrenList(ditto, own);
    return ZolIDrwAnnotation_var(own[1]);
  };
  const auto getPlace = [](const ZolIDrwAnnotation_var& annotation) {
    double x = 0, y = 0;
    annotation->GetPosition(x, y);
    return ZolMathPoint2D(x, y);
  };
  const auto moved = getOwn(AddDitto(view, bolt, {0, 0})), other = getOwn(AddDitto(view, bolt, {100, 0}));
  {
    const ZolEngine::Turn turn;
    moved->SetPosition(10, 40);  // as a link to another element does
  }
  drawing->SetCurrentSheet(parts);
  // Moves the detail's text from (0, 40) up to (0, 60). The untouched ditto follows, while the one
  // whose text was set to (10, 40) keeps that place.
  Drag({2, 38}, {0, 20});
  EXPECT_EQ(ZolMathPoint2D(10, 40), getPlace(moved));
  EXPECT_EQ(ZolMathPoint2D(0, 60), getPlace(other));
}

/** Where texts, pictures and lines lie on the sheet, whichever way they run. */
static std::multiset<std::string> GetOutlines()
{
  std::multiset<std::string> outlines;
  for (const ZolDrawRecord& record : ZolViewerDriver::Records())
    for (const auto& contour : record.contours) {
      // Points are compared in tenths, so (5.02, 70.02) becomes (50, 700). The set forgets their
      // order, as a mirrored contour may run the other way round.
      std::set<std::pair<long, long>> points;
      for (const ZolMathPoint2D& point : contour)
        points.emplace(std::lround(point.GetX() * 10), std::lround(point.GetY() * 10));
      // Equal outlines are counted, so one that is drawn twice or missing shows up, but the order
      // of drawing does not matter.
      outlines.insert(record.text.ToUtf8() + testing::PrintToString(points));
    }
  return outlines;
}

TEST_F(DittoCommandsTest, WhatLiesInAMirroredDittoCanBeReadAndStaysInPlaceWhenItIsExploded)
{
  constexpr int LeftSide = 8;
  AddLeader(ZolIAnnBaseFactory_var(bolt)->CreateText(0, 40, "M8"), {-30, 50}, LeftSide);
  // Lines and differently written parts go on following each other.
  const ZolIDrwSubString_var note = ZolIAnnBaseFactory_var(bolt)->CreateText(0, 60, "Oil it\ndaily");
  int start = 0, end = 3;
  // The bold style applies to the chosen substring; the current substring is reset afterwards,
  // before the text is used as a whole.
  note->SetCurrentSubstring(start, end, 0);
  ZolIDrwTextProperties_var(note)->SetBold(1);
  note->Reset();
  // The text takes its direction from a line that falls to the right, so it is neither level nor
  // upright before it is mirrored.
  ZolIDrwAnnotation_var(note)->CreateAssociativeOrientation(AddLine(bolt, {0, 60}, {40, 25}),
                                                            ZolAssOnElement);
  // What is written does not lie half-way between two tenths.
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(bolt)->CreateTable({5.02, 70.02}, 1, 2, 8, 15, table);
  ZolGetCellText(table, 1, 1)->SetString("Nut");
  ZolIDrwLeader_var leader;
  ZolBaseUnknown_var tolerance, rough;
  ZolIDftAnnotationFactory_var(bolt)->CreateGDT(-1, -40.02, 80.02, -10.02, 90.02, leader, tolerance);
  ZolIDftGDT_var(tolerance)->SetCharacteristic(1, ZolToleranceTokens::GetCode("<ANGULAR>"));
  ZolWriteToleranceText(tolerance, 1, 0, "0.1", {});
  ZolWriteToleranceText(tolerance, 1, 1, "A", {});
  ZolIDftAnnotationFactory_var(bolt)->CreateRoughness(-30.02, 20.02, rough);
  ZolDrawingDriver::AddCallout(bolt, 0, {-20.02, -10.02}, {30.02, -10.02});
  // Three bytes for each of the 60 by 30 pixels, all zero: where the picture lies matters here,
  // not what it shows.
  const std::vector<unsigned char> pixels(60 * 30 * 3);
  ZolBaseUnknown_var picture;
  ZolIDrwPictureFactory_var(bolt)->CreatePixelPicture(
      ZolTake(ZolPixelImage::CreateFromPixels(pixels.data(), 60, 30)), 3, -30, picture);

  // The first four numbers tell turned from mirrored: first times fourth minus second times third
  // is 1 in the first place and -1 in the other three.
  const double places[][6] = {
      {0, 1, -1, 0, 150, 0},  // turned
      {-1, 0, 0, 1, 150, 0},  // seen in a mirror
      {1, 0, 0, -1, 150, 0},
      {0, 1, 1, 0, 150, 0},
  };
  const auto expectReadable = [] {
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.text == "M8") {
        const ZolMathVector2D along = record.GetPoints()[1] - record.GetPoints()[0];
        EXPECT_GT(along ^ (record.GetPoints()[3] - record.GetPoints()[0]), 0) << "it is seen from behind";
        // Positive for directions between -45 and 135 degrees: text running right (1, 0) or up (0,
        // 1) passes, text running left (-1, 0) does not.
        EXPECT_GT(along.GetX() + along.GetY(), 0) << "it stands on its head";
      }
  };
  const ZolIView_var turned = ZolDrawingDriver::AddView(sheet, 1, {0, 300}, ZolPI / 6);
  for (const ZolIView_var& shown : {view, turned})
    for (const auto& place : places) {
      SCOPED_TRACE((shown == view ? "upright " : "turned ") + testing::PrintToString(place));
      const ZolBaseUnknown_var ditto = ZolDrawingDriver::AddDitto(shown, bolt, place);
      const auto before = GetOutlines();
      expectReadable();
      Select({ditto});
      ZolEngine::Start("ZolDittoExplodeCmd");
      // The command leaves the exploded elements selected; the selection is emptied so that the
      // records are compared without it.
      Select({});
      EXPECT_EQ(before, GetOutlines());
      expectReadable();
      // The ditto has to be back before it can be deleted, which leaves the view empty for the
      // next place.
      EXPECT_TRUE(ZolEngine::Undo());
      Delete(ditto);
    }
}

TEST_F(DittoCommandsTest, TheNameOfADetailIsNotThatOfTheViewInWhichItsDittoIsExploded)
{
  // Gives the detail a text with its name, which becomes an ordinary text of the view once the
  // ditto is exploded.
  ZolDlcViewTextToolbox::CreateAndPositionViewText(bolt, nullptr, 0, 0);
  Select({AddDitto(view, bolt, {0, 0})});
  ZolEngine::Start("ZolDittoExplodeCmd");
  ZolIAlias_var(view)->SetAlias("Front");
  Select({view});
  ZolEngine::Start("ZolQel2DAddViewNameTextCmd");
  std::string texts;
  for (const ZolDrawRecord& record : ZolViewerDriver::Records()) texts += record.text.ToUtf8();
  // Both texts have to be drawn: the command adds the name of the view and neither takes over nor
  // replaces the "Bolt" that came from the detail.
  EXPECT_EQ("BoltFront", texts);
}

TEST_F(DittoCommandsTest, ItsTextsLieOnTheSheetInATurnedViewAsInAnUprightOne)
{
  ZolIAnnBaseFactory_var(bolt)->CreateText(0, 40, "M8");
  // Measures the direction of the first "M8" drawn. Without one it gives 999, which no expectation
  // near 0 accepts.
  const auto getAngle = [] {
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.text == "M8") {
        const ZolMathVector2D along = record.GetPoints()[1] - record.GetPoints()[0];
        return std::atan2(along.GetY(), along.GetX()) * ZolRadianToDegree;
      }
    return 999.0;
  };
  for (const double degrees : {0, 30, -45}) {
    const ZolIView_var turned = ZolDrawingDriver::AddView(sheet, 1, {0, 0}, degrees * ZolDegreeToRadian);
    const double upright[] = {1, 0, 0, 1, 0, 0}, mirrored[] = {-1, 0, 0, 1, 0, 0};
    const ZolI2DDitto_var ditto = ZolDrawingDriver::AddDitto(turned, bolt, upright);
    EXPECT_NEAR(0, getAngle(), 1e-3);
    // Changes the same ditto to mirrored and back, so that a text already drawn has to be turned
    // anew, not just one that is created.
    for (const auto& place : {mirrored, upright}) {
      {
        const ZolEngine::Turn turn;
        ditto->SetTransformation(place);
        ZolDfsVisuEventsToolbox::DispatchModify(ditto);
      }
      EXPECT_NEAR(0, getAngle(), 1e-3) << "view turned by " << degrees;
    }
    // The next round must not find the text of this view, since getAngle stops at the first match.
    Delete(turned);
  }
}

TEST_F(DittoCommandsTest, ATextEditedInADittoComesBackWithItsView)
{
  ZolIAnnBaseFactory_var(bolt)->CreateText(0, 40, "M8");
  AddDitto(view, bolt, {0, 0});
  const auto getDrawn = [] {
    std::string texts;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records()) texts += record.text.ToUtf8();
    return texts;
  };
  // Deletion and undo come first, so the text that is edited is one that has been brought back.
  Delete(view);
  EXPECT_TRUE(ZolEngine::Undo());
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(2, 38));
  EXPECT_TRUE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("M8", getDrawn());
  // Redo is called while the text is being edited and deletes the view again, so nothing may
  // remain drawn. The strings are joined, so a leftover second copy would read "M8M8".
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("", getDrawn());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("M8", getDrawn());
}

TEST_F(DittoCommandsTest, ATextDeletedInADittoIsThatOfTheDetailAgain)
{
  const ZolIDrwText_var size = ZolIAnnBaseFactory_var(bolt)->CreateText(0, 40, "M8");
  const ZolI2DDitto_var ditto = AddDitto(view, bolt, {0, 0});
  // Looked up anew at each use, as the text may be another object after a deletion or an undo. The
  // result is null unless the ditto has exactly one child.
  const auto getOwn = [&] {
    ZolListValZolBaseUnknown_var own;
    ZolDfsDittoServices::GetTrueDittoChildrenList(ditto, own);
    return own.Size() == 1 ? ZolSysDynamicCast<ZolTextObject>(own[1]) : nullptr;
  };
  // The string in the model comes first, then type and string of each text drawn, so a display
  // that lags behind the model is noticed.
  const auto read = [&] {
    std::string texts = getOwn() ? getOwn()->GetText().ToUtf8() : "none";
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (!record.text.IsEmpty())
        texts += std::string(" ") + record.object->IsA() + " " + record.text.ToUtf8();
    return texts;
  };
  const auto write = [](const ZolIDrwText_var& text, const char* string) {
    const ZolEngine::Turn turn;
    text->SetString(string);
    ZolDfsVisuEventsToolbox::DispatchModify(text);
  };
  write(getOwn(), "M10");
  EXPECT_EQ("M10 DrwText M10", read());
  Select({getOwn()});
  ZolEngine::Start("ZolDrwCCP_DeleteCom");
  // Deleting the text in the ditto drops what was changed there: it shows the "M8" of the detail
  // again and then follows it to "M9".
  EXPECT_EQ("M8 DrwText M8", read());
  write(size, "M9");
  EXPECT_EQ("M9 DrwText M9", read());
  // The first undo takes back the change of the detail, the second the deletion, which brings the
  // ditto's own "M10" back.
  for (const char* const before : {"M8 DrwText M8", "M10 DrwText M10"}) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(before, read());
  }
}

TEST_F(DittoCommandsTest, OfSeveralDittosThoseInLockedViewsStay)
{
  const ZolIView_var locked = ZolDrawingDriver::AddView(sheet, 1, {0, 50});
  const ZolI2DDitto_var kept = AddDitto(locked, bolt, {0, 0}), free = AddDitto(view, bolt, {0, 0});
  AddDitto(view, nut, {80, 80});
  ZolDrawingDriver::SetViewState(locked, 1, 1, 0);
  Select({kept, free});
  ZolEngine::Start("ZolQavReplaceDetailCmd");
  // The locked ditto is reported once at the start, and the command goes on with the other one.
  EXPECT_EQ(1u, ZolDlgDriver::Messages().size());
  Click(85, 30);
  EXPECT_EQ("Bolt(0, 0)", Read(locked));
  EXPECT_EQ("Nut(0, 0) Nut(80, 80)", Read(view));
  EXPECT_TRUE(ZolEngine::Undo());

  Select({});
  ZolEngine::Start("ZolDittoExplodeCmd");
  // The line of the locked bolt lies at y = 50. Clicking it leaves the command waiting for a
  // ditto.
  Click(10, 50);
  EXPECT_EQ("initialState", GetState());
  ZolEngine::Escape();
  Select({kept, free});
  ZolEngine::Start("ZolDittoExplodeCmd");
  EXPECT_EQ("Bolt(0, 0)", Read(locked));
  EXPECT_EQ("Nut(80, 80)", Read(view));
}

TEST_F(DittoCommandsTest, OfSeveralDittosThoseInTheOtherDetailItselfStay)
{
  const ZolIView_var plate = ZolDrawingDriver::AddDetail(parts, "Plate");
  // Both are bolts, but only the one in the plate can become a nut; the other would put the nut
  // into itself.
  const ZolI2DDitto_var inNut = AddDitto(nut, bolt, {0, -80}), inPlate = AddDitto(plate, bolt, {0, 80});
  drawing->SetCurrentSheet(parts);
  Select({inNut, inPlate});
  ZolEngine::Start("ZolQavReplaceDetailCmd");
  Click(5, -50);
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("Bolt(0, -80)", Read(nut));
  EXPECT_EQ("Nut(0, 80)", Read(plate));
  ASSERT_EQ(1u, ZolDlgDriver::Messages().size());
  // The message differs from "DetailInItself", which comes when no selected ditto can be replaced.
  EXPECT_EQ("SomeInItself", ZolDlgDriver::Messages()[0].name);
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("Bolt(0, 80)", Read(plate));

  Select({inNut, inPlate});
  ZolEngine::Start("ZolQavReplaceDetailCmd");
  // The selected dittos are deleted while the command waits. With just the one in the nut left,
  // picking the nut does nothing; with none left, the command asks for dittos again.
  Delete(inPlate);
  Click(5, -50);
  EXPECT_EQ("SelDetail", GetState()) << "what is left cannot show it";
  Delete(inNut);
  EXPECT_EQ("SelDitto", GetState());
  ZolEngine::Escape();
}

TEST_F(DittoCommandsTest, ADoubleClickOrTheCommandLeadsToTheDetail)
{
  AddDitto(view, nut, {100, 100});
  // A detail that belongs to no sheet, so there is nowhere to go to when its ditto is clicked.
  const ZolIView_var pin = ZolDrawingDriver::AddDetail(nullptr, "Pin");
  AddLine(pin, {0, 0}, {0, 20});
  AddDitto(view, pin, {0, 0});
  ZolEngine::Start("ZolHostGoToDetailCmd");
  Click(0, 10);
  EXPECT_TRUE(sheet->IsActiveSheet()) << "the pin stands on no sheet";
  ZolEngine::Start("ZolHostGoToDetailCmd");
  EXPECT_EQ("Select an instance to see its 2D component", ZolEngine::GetPrompt().ToUtf8());
  // The nut's line appears from (100, 50) to (110, 50) in the view.
  Click(105, 50);
  EXPECT_EQ("[Go to 2D Component]", GetUndoTitles());
  EXPECT_TRUE(parts->IsActiveSheet());
  EXPECT_EQ("Nut", GetSelection());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  // The line of the nut, 10 long, fills the width of the window.
  ZolViewerDriver::MoveTo(ZolMathPoint2Df(400, 300));
  EXPECT_EQ(1u, ZolViewerDriver::PickedPaths({5, -50}).size());
  // Going to the detail is an undo step of its own, and undoing it returns to the sheet.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(sheet->IsActiveSheet());
}

TEST_F(DittoCommandsTest, ADoubleClickedDittoLeadsToItsDetail)
{
  AddDitto(view, nut, {100, 100});
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(105, 50));
  EXPECT_TRUE(parts->IsActiveSheet());
  EXPECT_EQ("Nut", GetSelection());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}

TEST_F(DittoCommandsTest, ADittoTellsHowItLies)
{
  // The expected angle is the direction of the second pair less 90 degrees. For {0, 1, 1, 0} that
  // pair points at 0 degrees, which gives 270; for {1, 0, 0, -1} it points at 270, which gives
  // 180. Orientation is 1 for the places that are not mirrored, and the scale of 2 in the third
  // case has no influence.
  const struct {
    double t[6];
    double angle;
    int orientation, mirrorKind;
  } cases[] = {{{1, 0, 0, 1, 0, 0}, 0, 1, 1},
               {{0, 1, -1, 0, 0, 0}, 90, 1, 1},
               {{0, -2, 2, 0, 0, 0}, 270, 1, 1},
               {{0, 1, 1, 0, 0, 0}, 270, 0, 0},
               {{1, 0, 0, -1, 0, 0}, 180, 0, 1}};
  for (const auto& test : cases) {
    SCOPED_TRACE(test.angle);
    const ZolIDscTransfoCommands_var ditto = ZolDrawingDriver::AddDitto(view, bolt, test.t);
    // Starts with a value that no case expects, so an angle that is not written is noticed.
    double angle = -1;
    EXPECT_EQ(S_OK, ditto->GetAngle(angle));
    EXPECT_NEAR(test.angle, angle * ZolRadianToDegree, 1e-6);
    EXPECT_EQ(test.orientation, ditto->GetOrientation());
    EXPECT_EQ(test.mirrorKind, ditto->GetMirrorKind());
  }
}

TEST_F(DittoCommandsTest, ADittoIsMovedAndItsDetailAnalysed)
{
  const ZolBaseUnknown_var ditto = AddDitto(view, bolt, {0, 0});
  for (const ZolBaseUnknown_var& object : {ditto, ZolBaseUnknown_var(bolt)}) {
    const bool isDitto = object == ditto;
    // A handle is null when the object does not offer the interface: the ditto can be moved but
    // not analysed, and the view of the detail the other way round.
    EXPECT_EQ(isDitto, ZolIEditMove2D_var(object) != nullptr);
    EXPECT_EQ(isDitto, ZolIEditMovePanel_var(object) != nullptr);
    EXPECT_EQ(!isDitto, ZolI2DAnalysis_var(object) != nullptr);
  }
}

TEST_F(DittoCommandsTest, TheBoxOfADittoIsSymmetricAboutItsOrigin)
{
  const ZolIView_var plate = ZolDrawingDriver::AddDetail(parts, "Plate");
  AddLine(plate, {1, -2}, {5, 1});
  const ZolI2DDitto_var ditto = AddDitto(view, plate, {10, 0}, 2);
  ZolMathPoint2D p1, p2, p3, p4;
  // The line spans 1 to 5 and -2 to 1. The larger distance from the origin counts on each axis, 5
  // and 2, which gives corners from (-5, -2) to (5, 2), listed counter-clockwise in the detail's
  // own coordinates.
  EXPECT_EQ(S_OK, ZolQelDittoServices::GetBoxCorners(ditto, false, p1, p2, p3, p4));
  EXPECT_POINT(-5, -2, p1);
  EXPECT_POINT(5, -2, p2);
  EXPECT_POINT(5, 2, p3);
  EXPECT_POINT(-5, 2, p4);
  // With true the corners are placed as the ditto is: (-5, -2) doubled and moved by 10 gives (0,
  // -4), and (5, 2) gives (20, 4).
  EXPECT_EQ(S_OK, ZolQelDittoServices::GetBoxCorners(ditto, true, p1, p2, p3, p4));
  EXPECT_POINT(0, -4, p1);
  EXPECT_POINT(20, 4, p3);
}
