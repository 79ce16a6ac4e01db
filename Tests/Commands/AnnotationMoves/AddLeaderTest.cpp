/*
 * Drives ZolQel2DAddLeaderCmd as a user does, with clicks, moves, Escape and undo, and checks the
 * leaders that it leaves in the drawing. A click on an annotation in the state RefElemSel gives it
 * a new leader and leads to AssocElemSel, where the end follows the cursor until a second click
 * fixes it; an empty state name shows that the command has ended. As the leader exists from the
 * first click on, Escape and undo have to remove it. Clicks at an empty place clear the selection
 * before a new start.
 */
#include "AnnotationMovesTest.h"
#include "ZolDftModelToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFramedTextObject.h"
#include "ZolI2DDitto.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDftRough.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwTable.h"
#include "ZolIRepeatableCommand.h"
#include "ZolNeighboursDriver.h"
#include "ZolQelVIDWarningDialogBox.h"
#include "ZolUndoRequest.h"
#include "ZolVidDriver.h"
#include "ZolViewerDriver.h"

class AddLeaderTest : public AnnotationMovesTest {
protected:
  /** Without leader. */
  ZolBaseUnknown_var AddTolerance(const ZolMathPoint2D& at)
  {
    ZolIDrwLeader_var leader;
    ZolBaseUnknown_var tolerance;
    ZolIDftAnnotationFactory_var(view)->CreateGDT(-2, 0, 0, at.GetX(), at.GetY(), leader, tolerance);
    return tolerance;
  }
  template <class Annotation>
  ZolBaseUnknown_var Add(Annotation* made, double x, double y)
  {
    const ZolVar<Annotation> annotation = ZolTake(made);
    annotation->SetPosition(x, y);
    ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(annotation);
    return annotation;
  }
  static int CountLeaders(const ZolBaseUnknown_var& annotation)
  {
    return ZolIDrwEltWithLeader_var(annotation)->GetNumberOfLeaders();
  }
};

TEST_F(AddLeaderTest, AToleranceGetsALeaderWhereTheUserClicks)
{
  // The ends share the steps up to the last click. OnLine and OnLineWithoutSnap click the same
  // point and differ in the option alone; Interrupted starts a second command over the running one
  // before Escape.
  enum End { OnLine, OnLineWithoutSnap, InFreeSpace, Escaped, Interrupted };
  for (const End end : {OnLine, OnLineWithoutSnap, InFreeSpace, Escaped, Interrupted}) {
    SCOPED_TRACE(end);
    const ZolBaseUnknown_var tolerance = AddTolerance({20, 20});
    SetOption("SnapOnDirectionSetting", end == OnLineWithoutSnap ? 0 : 1);
    ZolMathPoint2D top;
    // The line is laid 30 above place 5 of the tolerance, where the leader has to start, as the
    // check of chosen shows. A leader straight up therefore meets the line at (x, y).
    ZolIDrwEltWithLeader_var(tolerance)->GetAnchorLocationPoint(top, 5);
    const double x = top.GetX(), y = top.GetY() + 30;
    const ZolBaseUnknown_var line = AddLine(view, {x - 20, y}, {x + 20, y});

    ZolEngine::Start("ZolQel2DAddLeaderCmd");
    EXPECT_EQ("RefElemSel", GetState());
    ZolViewerDriver::Click(GetMiddle(tolerance));
    EXPECT_EQ("AssocElemSel", GetState());
    ASSERT_EQ(1, CountLeaders(tolerance));
    const ZolIDrwLeader_var leader = ZolIDrwEltWithLeader_var(tolerance)->GetLeader(1);
    ZolViewerDriver::MoveTo(ZolMathPoint2D(x + 7, y - 12));
    // 2 beside the vertical, near enough to snap to x when the option is on.
    ZolViewerDriver::MoveTo(ZolMathPoint2D(x + 2, y));
    if (end == Interrupted) ZolEngine::Start("ZolDrwAssocCreateCmd");
    if (end == Escaped || end == Interrupted)
      ZolEngine::Escape();
    else
      ZolViewerDriver::Click(end == InFreeSpace ? ZolMathPoint2D(x + 25, y + 15) : ZolMathPoint2D(x + 2, y));

    EXPECT_EQ("", GetState());
    const auto picked = ZolViewerDriver::PickedPaths(GetMiddle(tolerance));
    ASSERT_FALSE(picked.empty());
    EXPECT_EQ(tolerance, picked.front()->GetLeafElement());
    if (end == Escaped || end == Interrupted) {
      EXPECT_EQ(0, CountLeaders(tolerance));
      EXPECT_EQ("", GetUndoTitles());
    } else {
      ZolIDrwAssociativePosition_var position;
      ZolIDrwAssociativeOrientation_var orientation;
      leader->GetAssociativePosition(position);
      leader->GetAssociativeOrientation(orientation);
      int used = 0, chosen = 0;
      leader->GetAnchorLocation(used, chosen);
      EXPECT_EQ(5, chosen);
      // The snapped leader keeps its direction and gets an orientation; without the snap it holds
      // on to the point (x + 2, y) by a position. In free space there is neither.
      EXPECT_EQ(end == OnLine, orientation != nullptr);
      EXPECT_EQ(end == OnLineWithoutSnap, position != nullptr);
      if (end != InFreeSpace) {
        EXPECT_POINT(end == OnLine ? x : x + 2, y, leader->GetPoint(1));
      }
      EXPECT_TRUE(ZolEngine::Undo());
      EXPECT_EQ(0, CountLeaders(tolerance));
    }
    ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));  // nothing is selected
    // Both go, since the next pass puts its own tolerance and line at the same place.
    ZolDftModelToolbox::DeleteSpec(tolerance);
    ZolDftModelToolbox::DeleteSpec(line);
  }
}

TEST_F(AddLeaderTest, WhatIsDeletedMeanwhileCanBePickedWhenItComesBack)
{
  const ZolIDrwText_var text = AddText(20, 10), other = AddText(20, 40, "Other");
  const ZolBaseUnknown_var line = AddLine(view, {0, 60}, {40, 60});
  const std::pair<ZolBaseUnknown_var, bool> cases[] = {{text, false}, {text, true},  {other, false},
                                                       {other, true}, {line, false}, {line, true}};
  // The deleted element is the annotation that carries the leader, another text or the line under
  // the cursor. Each is tried with Escape before the undo and after it, as the element may come
  // back while the command still runs.
  for (const auto& [element, endsFirst] : cases) {
    const ZolBaseUnknown_var deleted = element;
    SCOPED_TRACE(testing::Message() << deleted->IsA() << endsFirst);
    const auto isPicked = [&](const ZolMathPoint2D& at) {
      const auto picked = ZolViewerDriver::PickedPaths(at);
      return !picked.empty() && picked.front()->GetLeafElement() == deleted.GetObject();
    };
    const ZolMathPoint2D place = deleted == line ? ZolMathPoint2D(20, 60) : GetMiddle(deleted);
    EXPECT_TRUE(isPicked(place));
    ZolEngine::Start("ZolQel2DAddLeaderCmd");
    ZolViewerDriver::Click(GetMiddle(text));
    ZolViewerDriver::MoveTo(place + ZolMathVector2D(1, 0));
    {
      const ZolEngine::Turn turn;
      ZolDftModelToolbox::DeleteSpec(deleted);
      // Makes the deletion a step that the loop below can take back; the loop runs until Undo
      // finds nothing more.
      ZolUndoCommand::Create("Delete");
    }
    if (endsFirst) ZolEngine::Escape();
    while (ZolEngine::Undo()) continue;
    if (!endsFirst) ZolEngine::Escape();
    EXPECT_TRUE(isPicked(place));
  }
}

TEST_F(AddLeaderTest, ASnapOnAnElementHoldsWhileShiftIsHeld)
{
  SetOption("SnapOnDirectionSetting", 1);
  const ZolBaseUnknown_var tolerance = AddTolerance({20, 20});
  AddLine(view, {-20, 60}, {100, 60});
  ZolEngine::Start("ZolQel2DAddLeaderCmd");
  ZolViewerDriver::Click(GetMiddle(tolerance));
  const ZolIDrwLeader_var leader = ZolIDrwEltWithLeader_var(tolerance)->GetLeader(1);
  const double x = leader->GetPoint(0).GetX();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(x + 2, 60));
  EXPECT_POINT(x, 60, leader->GetPoint(1));
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Shift);
  // The cursor slides along the line while the end holds at x. The click at x + 30 has to keep it
  // there too and not move the end to the cursor.
  for (const double away : {2, 12, 30}) {
    ZolViewerDriver::MoveTo(ZolMathPoint2D(x + away, 60));
    EXPECT_POINT(x, 60, leader->GetPoint(1));
  }
  ZolViewerDriver::Click(ZolMathPoint2D(x + 30, 60));
  EXPECT_EQ("", GetState());
  EXPECT_POINT(x, 60, leader->GetPoint(1));
}

TEST_F(AddLeaderTest, WhatShowsTheSnapDoesNotLieInTheWay)
{
  const ZolIDrwText_var text = AddText(20, 10);
  AddLine(view, {0, 40}, {40, 40});
  ZolEngine::Start("ZolQel2DAddLeaderCmd");
  ZolViewerDriver::Click(GetMiddle(text));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(25, 40));
  bool isShown = false;
  // The preview is recognised by its class name. isShown makes the test fail if no such record
  // turns up, as the loop would then check nothing.
  for (const ZolDrawRecord& record : ZolViewerDriver::Records())
    if (record.object && record.object->IsA() == ZolString("ZolDrwLeaderSnapPreview")) {
      isShown = true;
      EXPECT_FALSE(record.pickable);
    }
  EXPECT_TRUE(isShown);
  ZolEngine::Escape();
}

TEST_F(AddLeaderTest, MostAnnotationsTakeALeader)
{
  const ZolIAnnBaseFactory_var factory = view;
  const ZolIDftAnnotationFactory_var symbols = view;
  const ZolIView_var detail =
      ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Bolt");
  ZolIAnnBaseFactory_var(detail)->CreateText(0, 0, "M8");
  // The detail was made on a sheet of its own; the clicks below need the sheet with the
  // annotations in front.
  drawing->SetCurrentSheet(sheet);
  ZolBaseUnknown_var rough, welding, symbol;
  ZolIDrwTable_var table;
  factory->CreateTable({20, 20}, 2, 2, 5, 10, table);
  factory->Create2DSymbol(detail, {20, 40}, symbol);
  symbols->CreateWelding(20, 60, welding, 0, nullptr, nullptr);
  symbols->CreateRoughness(20, 80, rough);
  constexpr int Refused = -1;
  const struct {
    const char* kind;
    ZolBaseUnknown_var annotation;
    int location;  // where its leader starts
  } cases[] = {{"text", AddText(60, 20), 0},
               {"table", table, 0},
               {"2D symbol", symbol, 0},
               {"welding symbol", welding, 0},
               {"balloon", Add(new ZolBalloonObject("7"), 60, 40), 9},
               {"datum feature", Add(new ZolDatumFeatureObject("A"), 60, 60), 9},
               {"datum target", Add(new ZolDatumTargetObject, 60, 80), 9},
               {"tolerance", AddTolerance({90, 20}), 5},
               {"roughness symbol", rough, 0},
               {"dimension", ZolDrawingDriver::AddDimension(view, 1, {{80, 40}, {100, 40}}), Refused}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.kind);
    // Counted first, as an annotation may come with leaders of its own. An accepted kind goes from
    // before to before + 1, and as leaders count from 1 the new one has that number; a refused
    // kind leaves the command in its first state.
    const int before = CountLeaders(c.annotation);
    ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));  // nothing is selected
    ZolEngine::Start("ZolQel2DAddLeaderCmd");
    ZolViewerDriver::Click(GetMiddle(c.annotation));
    EXPECT_EQ(c.location == Refused ? "RefElemSel" : "AssocElemSel", GetState());
    EXPECT_EQ(before + (c.location != Refused), CountLeaders(c.annotation));
    if (CountLeaders(c.annotation) > before) {
      int used = 0, chosen = Refused;
      ZolIDrwEltWithLeader_var(c.annotation)->GetLeader(before + 1)->GetAnchorLocation(used, chosen);
      EXPECT_EQ(c.location, chosen);
    }
    ZolEngine::Escape();
    EXPECT_EQ(before, CountLeaders(c.annotation));
  }
}

TEST_F(AddLeaderTest, TheLeaderOfARoughnessSymbolLeadsToItsTip)
{
  ZolBaseUnknown_var rough;
  ZolIDftAnnotationFactory_var(view)->CreateRoughness(20, 30, rough);
  ZolEngine::Start("ZolQel2DAddLeaderCmd");
  ZolViewerDriver::Click(GetMiddle(rough));
  ZolViewerDriver::Click(ZolMathPoint2D(50, 5));
  ASSERT_EQ(1, CountLeaders(rough));
  const ZolIDrwLeader_var leader = ZolIDrwEltWithLeader_var(rough)->GetLeader(1);
  int symbol = 0;
  leader->GetSymbol(symbol);
  EXPECT_EQ(17, symbol) << "a filled arrow";
  ZolIDftElementWithLeader_var(rough)->SetLeaderValue(1, 5);  // that of a text would slide
  // Turning the symbol over must not move its leader: both times it starts at (20, 30), where the
  // symbol was created.
  for (const unsigned char isInverted : {0, 1}) {
    ZolIDftRough_var(rough)->SetInverted(isInverted);
    EXPECT_POINT(20, 30, leader->GetPoint(0));
    EXPECT_POINT(50, 5, leader->GetPoint(1));
  }
}

TEST_F(AddLeaderTest, ADittoTakesALeaderAtItsOriginAndCarriesWhatPointsAtIt)
{
  const ZolIView_var detail =
      ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Bolt");
  AddLine(detail, {0, 0}, {10, 0});
  drawing->SetCurrentSheet(sheet);
  // The first two pairs are the images of the axes, the last is the origin: (10, 0) goes to (0 *
  // 10 + 20, 2 * 10 + 20) = (20, 40). The detail is turned by 90 degrees and doubled in size.
  const double upright[] = {0, 2, -2, 0, 20, 20};  // the line goes up to (20, 40)
  const ZolI2DDitto_var ditto = ZolDrawingDriver::AddDitto(view, detail, upright);
  const ZolIDrwText_var text = AddText(60, 20);
  const auto addLeader = [](const ZolMathPoint2D& carrier, const ZolMathPoint2D& end) {
    ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));  // nothing is selected
    ZolEngine::Start("ZolQel2DAddLeaderCmd");
    ZolViewerDriver::Click(carrier);
    ZolViewerDriver::Click(end);
    EXPECT_EQ("", GetState());
  };
  // The click hits the line at (20, 33), but the leader has to start at the origin of the ditto,
  // (20, 20).
  addLeader({20, 33}, {-10, 45});
  addLeader(GetMiddle(text), {20, 31});
  ASSERT_EQ(1, CountLeaders(ditto));
  ASSERT_EQ(1, CountLeaders(text));
  const ZolIDrwLeader_var own = ZolIDrwEltWithLeader_var(ditto)->GetLeader(1),
                          other = ZolIDrwEltWithLeader_var(text)->GetLeader(1);
  EXPECT_POINT(20, 20, own->GetPoint(0));
  EXPECT_POINT(-10, 45, own->GetPoint(1));
  // The middle between (20, 20) and (-10, 45).
  const auto picked = ZolViewerDriver::PickedPaths({5, 32.5});
  ASSERT_FALSE(picked.empty());
  EXPECT_EQ(own, picked.front()->GetLeafElement()) << "it is drawn in the view";

  const ZolMathPoint2D end = other->GetPoint(1);
  EXPECT_NEAR(20, end.GetX(), 1e-4);
  const double level[] = {1, 0, 0, 1, 0, 60};
  ditto->SetTransformation(level);
  // The old matrix doubled lengths along the line; the new one keeps them and lays the line level
  // at height 60. An end at height 31 was (31 - 20) / 2 = 5.5 along the line and goes to (5.5,
  // 60).
  EXPECT_POINT((end.GetY() - 20) / 2, 60, other->GetPoint(1));
  EXPECT_POINT(0, 60, own->GetPoint(0));
  ZolSysDynamicCast<ZolFeatureObject>(ditto)->Update();
  EXPECT_EQ(1, CountLeaders(ditto));
}

TEST_F(AddLeaderTest, OneLeaderFollowsTheOtherWhenTheCommandRepeatsItself)
{
  const ZolIDrwText_var text = AddText(20, 20);
  ZolEngine::Start("ZolQel2DAddLeaderCmd");
  // Set before the first click, so that each later click fixes one leader and starts the next: 1
  // after the text, then 2, 3 and 4.
  ZolIRepeatableCommand_var(ZolEngine::GetActiveCommand())->RepeatCommand();
  ZolViewerDriver::Click(GetMiddle(text));
  for (const double y : {40, 50, 60}) ZolViewerDriver::Click(ZolMathPoint2D(50, y));
  EXPECT_EQ("AssocElemSel", GetState());
  EXPECT_EQ(4, CountLeaders(text));
  ZolEngine::Escape();
  EXPECT_EQ(3, CountLeaders(text)) << "only the one that followed the cursor goes";
  // A fixed leader is an undo step of its own, so one undo leads from 3 to 2.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(2, CountLeaders(text));
}

TEST_F(AddLeaderTest, ALeaderPointsAtNothingThatHangsOnItsAnnotation)
{
  const ZolIDrwText_var text = AddText(20, 20), follower = AddText(20, 40), next = AddText(20, 60),
                        free = AddText(60, 40);
  AddLine(other, {0, 0}, {30, 0});
  follower->CreateAssociativePosition(text, 0, 1, ZolAssOnAnnotation, ZolAssOnElement);
  next->CreateAssociativePosition(follower, 0, 1, ZolAssOnAnnotation, ZolAssOnElement);
  // follower hangs on text and next on follower. A link to one of these three would let the leader
  // of text depend on something that is placed by text itself, so it gets none; free has no such
  // tie and is linked.
  const struct {
    ZolMathPoint2D point;
    const char* link;
  } cases[] = {{GetMiddle(free), "position"},
               {GetMiddle(text), ""},
               {GetMiddle(follower), ""},
               {GetMiddle(next), ""},
               {{20, -60}, ""}};  // in another view
  for (const auto& c : cases) {
    SCOPED_TRACE(testing::PrintToString(c.point));
    ZolEngine::Start("ZolQel2DAddLeaderCmd");
    ZolViewerDriver::Click(GetMiddle(text));
    ZolViewerDriver::Click(c.point);
    ASSERT_EQ(1, CountLeaders(text));
    EXPECT_EQ(c.link, GetLink(ZolIDrwEltWithLeader_var(text)->GetLeader(1)));
    EXPECT_TRUE(ZolEngine::Undo());
    ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));
  }
}

TEST_F(AddLeaderTest, WhoTakesTheAnnotationBackCanPickItAgain)
{
  const ZolIDrwText_var text = AddText(20, 20);
  ZolEngine::Start("ZolQel2DAddLeaderCmd");
  // Two rounds show that the state after an undo is as good as the first one: the same click
  // chooses the text again.
  for (int i = 0; i < 2; ++i) {
    ZolViewerDriver::Click(GetMiddle(text));
    EXPECT_EQ("AssocElemSel", GetState());
    EXPECT_EQ(1, CountLeaders(text));
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("RefElemSel", GetState());
    EXPECT_EQ(0, CountLeaders(text));
  }
  // The redo brings the choice back, so the next click on the text sets the end of the leader
  // instead of choosing the text.
  EXPECT_TRUE(ZolEngine::Redo());
  ZolViewerDriver::Click(GetMiddle(text));
  ASSERT_EQ(1, CountLeaders(text));
  EXPECT_EQ("", GetLink(ZolIDrwEltWithLeader_var(text)->GetLeader(1))) << "not to its own text";
}

/** A text would go to the attachment point beside it. */
TEST_F(AddLeaderTest, AnUndoneChoiceHasNoSayInWhereTheLeaderEnds)
{
  const ZolBaseUnknown_var tolerance = AddTolerance({20, 20});
  const ZolIDrwText_var text = AddText(60, 20);
  AddText(60, 60);
  ZolEngine::Start("ZolQel2DAddLeaderCmd");
  ZolViewerDriver::Click(GetMiddle(text));
  EXPECT_TRUE(ZolEngine::Undo());
  ZolViewerDriver::Click(GetMiddle(tolerance));
  // Close to the text at (60, 60). The first choice, a text, was undone and the tolerance chosen
  // instead, so the end has to stay at the cursor and not go to that text.
  ZolViewerDriver::Click(ZolMathPoint2D(60.2, 58));
  ASSERT_EQ(1, CountLeaders(tolerance));
  EXPECT_POINT(60.2, 58, ZolIDrwEltWithLeader_var(tolerance)->GetLeader(1)->GetPoint(1));
}

TEST_F(AddLeaderTest, LeadersOfDatumFeaturesKeepTheirDirectionAndTextsMarkDatumTargets)
{
  const ZolBaseUnknown_var line = AddLine(view, {0, 50}, {60, 50});
  const ZolBaseUnknown_var datum = Add(new ZolDatumFeatureObject("A"), 20, 20);
  ZolEngine::Start("ZolQel2DAddLeaderCmd");
  ZolViewerDriver::Click(GetMiddle(datum));
  // The click is on the line at x = 33, while the datum feature was placed at x = 20. The link is
  // an orientation all the same and not a position on the clicked point.
  ZolViewerDriver::Click(ZolMathPoint2D(33, 50));
  ASSERT_EQ(1, CountLeaders(datum));
  EXPECT_EQ("orientation", GetLink(ZolIDrwEltWithLeader_var(datum)->GetLeader(1)));

  const ZolIDrwText_var text = AddText(60, 20);
  const ZolBaseUnknown_var target = Add(new ZolDatumTargetObject, 60, 80);
  ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));
  ZolEngine::Start("ZolQel2DAddLeaderCmd");
  ZolViewerDriver::Click(GetMiddle(text));
  ZolViewerDriver::Click(GetMiddle(target));
  ASSERT_EQ(1, CountLeaders(text));
  const ZolIDrwLeader_var leader = ZolIDrwEltWithLeader_var(text)->GetLeader(1);
  int symbol = 0;
  leader->GetSymbol(symbol);
  EXPECT_EQ(20, symbol);
  EXPECT_EQ("position", GetLink(leader));
}

TEST_F(AddLeaderTest, TheUserChoosesAnewWhenTheAnnotationOrItsNewLeaderIsDeleted)
{
  const ZolIDrwText_var another = AddText(60, 60);
  for (const bool onlyLeader : {true, false}) {
    const ZolIDrwText_var text = AddText(20, 20);
    ZolEngine::Start("ZolQel2DAddLeaderCmd");
    ZolViewerDriver::Click(GetMiddle(text));
    ZolViewerDriver::MoveTo(ZolMathPoint2D(50, 40));
    const ZolBaseUnknown_var leader = ZolIDrwEltWithLeader_var(text)->GetLeader(1);
    // The running command has to notice both: the leader alone or the whole text goes, and in
    // either case it returns to its first state. With the text gone, another one takes its part in
    // the clicks that follow.
    Delete(onlyLeader ? leader : ZolBaseUnknown_var(text));
    EXPECT_EQ("RefElemSel", GetState());
    ZolViewerDriver::Click(GetMiddle(onlyLeader ? text : another));
    ZolViewerDriver::Click(ZolMathPoint2D(50, 40));
    EXPECT_EQ("", GetState());
    EXPECT_EQ(1, CountLeaders(onlyLeader ? text : another));
    ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));
  }
}

TEST_F(AddLeaderTest, TheWarningComesFirst)
{
  const ZolIDrwText_var text = AddText(20, 20);
  AddLine(view, {0, 45}, {60, 45});
  SetOption("ShowWarningSelectionOutAssembly", 1);
  // Together with the option this makes the click on the line lead to the warning instead of
  // ending the command.
  ZolNeighboursDriver::SetInAssemblyContext(false);
  const auto findBox = [] { return ZolVidDriver::FindWindow("WarningAssembly"); };
  ZolEngine::Start("ZolQel2DAddLeaderCmd");
  ZolViewerDriver::Click(GetMiddle(text));
  // Undo and redo each have to close the box and return to the second state, from where the next
  // pass clicks again. The null entry stands for the last pass, which closes the box by its button
  // and so finishes the leader.
  for (bool (*const takeBack)() : {&ZolEngine::Undo, &ZolEngine::Redo, (bool (*)()) nullptr}) {
    ZolViewerDriver::Click(ZolMathPoint2D(27, 45));
    EXPECT_EQ("WarningState", GetState());
    ASSERT_TRUE(findBox());
    if (takeBack)
      takeBack();
    else
      EXPECT_TRUE(ZolVidDriver::PressStandardButton(findBox(), ZolQelVIDWarningDialogBox::Close));
    EXPECT_FALSE(findBox());
    EXPECT_EQ(takeBack ? "AssocElemSel" : "", GetState());
  }
  // There were three clicks on the line, but the two that were taken back leave no leader behind.
  ASSERT_EQ(1, CountLeaders(text));
  EXPECT_EQ("orientation", GetLink(ZolIDrwEltWithLeader_var(text)->GetLeader(1)));
}
