/*
 * Exercises leaders and arrows: where they start on the frame of their annotation, and how their
 * points follow when a text, a line or another annotation changes. AddLeader hangs a leader on a
 * text, and ExpectPoint checks its points, numbered from 0 at the frame through the breaks to the
 * end. Position links put an end on an element, orientation links keep an angle to it. When a test
 * changes the geometry of a line, it calls Update on the text before it looks at the leader again.
 * Further tests cover undo, scaling and elements that must be refused.
 */
#include "AnnotationTest.h"
#include "ZolEngine.h"
#include "ZolIDftArrow.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextProperties.h"
#include "ZolISpecObject.h"
#include "ZolSketchGeometry.h"

class Leader : public AnnotationTest {
protected:
  // Location 0 lets the leader choose its start on the frame, while other values fix it: 8 is the
  // middle of the left side, 3 the bottom right corner.
  ZolIDrwLeader_var AddLeader(const ZolIDrwText_var& text, const ZolMathPoint2D& end, int location = 0)
  {
    ZolBaseUnknown_var leader;
    ZolIDftElementWithLeader_var(text)->AddLeader(location, end, leader, -1);
    return leader;
  }
  void ExpectPoint(const ZolIDrwLeader_var& leader, int i, const ZolMathPoint2D& wanted)
  {
    EXPECT_LT(wanted.DistanceTo(leader->GetPoint(i)), 1e-6)
        << "point " << i << " is " << testing::PrintToString(leader->GetPoint(i));
  }
  /** The text is anchored at its top left corner; its box is 10.5 by 3.5. */
  const ZolIDrwText_var text = AddText("Hello", 10, 10);
};

TEST_F(Leader, StartsAtTheFrameWhereverThatGoes)
{
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 8.25});
  ExpectPoint(leader, 1, {0, 8.25});
  ExpectPoint(leader, 0, {10, 8.25});  // the left middle is nearest
  text->Translate(0, -20);
  ExpectPoint(leader, 0, {10, -11.75});
  ExpectPoint(leader, 1, {0, 8.25});
  // Ten characters make the box 21 wide. Its top left corner is now at (10, -10), so location 3
  // lies at (31, -13.5).
  text->SetString("Hello, you");
  leader->SetAnchorLocation(3);
  ExpectPoint(leader, 0, {31, -13.5});

  // The break goes in before the end, which becomes point 2. Location 0 then takes the middle of
  // the right side although the corner at (31, -10) is nearer to (40, 0), so it does not simply
  // pick the nearest point of the frame.
  leader->AddPoint(1, 40, 0);
  leader->SetAnchorLocation(0);
  ExpectPoint(leader, 0, {31, -11.75});  // now nearest to the break
  // Without its end the leader ends at the former break. That one cannot be removed, as nothing
  // but the start would be left; the count leaves the start out and stays at 1.
  EXPECT_EQ(S_OK, leader->RemovePoint(2));
  EXPECT_EQ(E_FAIL, leader->RemovePoint(1));
  EXPECT_EQ(1, leader->GetNumberOfPoints());
}

TEST_F(Leader, SlidesAlongTheFrame)
{
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 8.25}, 8);
  // The start slides along the horizontal through its anchor, so x is taken over and 99 is
  // dropped. What is kept is the distance from the anchor, 8 - 10 = -2, and it moves along with
  // the text.
  leader->SetPoint(0, 8, 99);
  ExpectPoint(leader, 0, {8, 8.25});
  double slid = 0;
  ZolIDftElementWithLeader_var(text)->GetLeaderValue(8, slid);
  EXPECT_DOUBLE_EQ(-2, slid);
  text->Translate(1, 1);
  ExpectPoint(leader, 0, {9, 9.25});
  // Unlike Translate, Slide moves the text from 11 to 16 and leaves the start of the leader in its
  // place.
  ZolIDftElementWithLeader_var(text)->Slide(5, 0);
  ExpectPoint(leader, 0, {9, 9.25});
  double x = 0, y = 0;
  text->GetPosition(x, y);
  EXPECT_EQ(16, x);

  // Upside down it would be turned to be read, and the leader with it.
  const ZolMathPoint2D start = leader->GetPoint(0);
  ZolIDrwTextProperties_var(text)->SetAutoFlip(1);
  text->SetAngle(180);
  ExpectPoint(leader, 0, start);

  ZolBaseUnknown_var balloon;
  factory->CreateBalloon({-20, 50}, {0, 50}, "1", balloon);
  ZolListOfDouble lengths;
  ZolListPtrZolMathDirection2D directions;
  EXPECT_TRUE(FAILED(ZolIDrwEltWithLeader_var(balloon)->GetDeltas(lengths, directions)));
}

TEST_F(Leader, FollowsItsElementAfterAnUpdate)
{
  const ZolBaseUnknown_var line = AddLine(-10, 0, 10, 0);
  const ZolIDrwLeader_var leader = AddLeader(text, {5, 1});
  EXPECT_EQ(S_OK, leader->CreateAssociativePosition(line, nullptr, ZolAssOnElement));
  ExpectPoint(leader, 1, {5, 0});  // on the line, three quarters along it

  auto* const geometry = ZolSysDynamicCast<ZolSketchCurve>(line);
  const double origin[] = {-10, 20}, along[] = {20, 0};
  // The line now runs from (-10, 20) to (10, 20). The link holds the share of the length, so three
  // quarters give x = 5 again.
  geometry->SetLineData(origin, along);
  ZolISpecObject_var(text)->Update();
  ExpectPoint(leader, 1, {5, 20});
  // Setting the end by hand renews that share: -5 is a quarter along. The next update brings the
  // end back onto the line, at y = 20.
  leader->SetPoint(1, -5, 3);
  ZolISpecObject_var(text)->Update();
  ExpectPoint(leader, 1, {-5, 20});

  ZolBaseUnknown_var element;
  ZolIDrwAssociativePosition_var link;
  leader->GetAssociativePosition(link);
  // A refused element must leave the old link as it was, which the next lines check.
  EXPECT_EQ(E_FAIL, link->SetElement(view, {0, 0}));  // which has no place for a leader
  leader->GetPointedElement(element);
  EXPECT_TRUE(element == line);
  geometry->Delete();
  // The variable still holds the line from the call before, so this also shows that it is emptied
  // when the leader points at nothing. The end then stays where the last update put it.
  leader->GetPointedElement(element);
  EXPECT_FALSE(element);
  ZolISpecObject_var(text)->Update();
  ExpectPoint(leader, 1, {-5, 20});
}

TEST_F(Leader, KeepsItsDirectionToAnElement)
{
  const ZolBaseUnknown_var line = AddLine(0, 0, 0, 100);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 8.25}, 8);
  ASSERT_EQ(S_OK, leader->CreateAssociativeOrientation(line, ZolAssOnElement));
  // The start rises to (10, 38.25), and the end has to rise along the vertical line as well to
  // keep the right angle.
  text->Translate(0, 30);
  ZolISpecObject_var(text)->Update();
  ExpectPoint(leader, 1, {0, 38.25});  // still square to the line

  ASSERT_EQ(S_OK, leader->CreateAssociativePosition(line, nullptr, ZolAssOnElement));
  ZolIDrwAssociativeOrientation_var orientation;
  leader->GetAssociativeOrientation(orientation);
  EXPECT_FALSE(orientation);  // one of the two at a time
}

TEST_F(Leader, SlidesOnceForEachMoveOfItsText)
{
  // This line is y = x / 4 - 15, and the leader begins with its end on it, at (0, -15).
  const ZolBaseUnknown_var line = AddLine(-100, -40, 100, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, -15}, 0);
  ASSERT_EQ(S_OK, leader->CreateAssociativeOrientation(line, ZolAssOnElement));
  for (int i = 0; i < 12; ++i) {
    text->Translate(7, 5);
    ZolISpecObject_var(text)->Update();
    const ZolMathPoint2D end = leader->GetPoint(1);
    // An update without a move must leave the end alone, or it would creep along the line with
    // repeated updates.
    ZolISpecObject_var(text)->Update();
    ExpectPoint(leader, 1, end);
    EXPECT_NEAR(end.GetX() / 4 - 15, end.GetY(), 1e-9) << "on the line";
  }
}

TEST_F(Leader, TurnsWithADistantLinePastTheVertical)
{
  const ZolBaseUnknown_var line = AddLine(100, 0, 100.1, 1);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 8.25}, 8);
  ASSERT_EQ(S_OK, leader->CreateAssociativeOrientation(line, ZolAssOnElement));
  const double origin[] = {100, 0}, along[] = {-0.1, 1};
  ZolSysDynamicCast<ZolSketchCurve>(line)->SetLineData(origin, along);
  ZolISpecObject_var(text)->Update();
  // The line leans by 0.1 to one side, then by 0.1 to the other, a turn of about 0.2 radians
  // anticlockwise. The leader, 10 long, turns as much about its start at (10, 8.25) and ends near
  // (0.2, 6.27). It does not stretch to the line, which is about 90 away.
  const double turn = 2 * std::atan(0.1);
  ExpectPoint(leader, 1, {10 - 10 * std::cos(turn), 8.25 - 10 * std::sin(turn)});
}

TEST_F(Leader, AnnotationsFollowAnnotations)
{
  const ZolIDrwText_var first = AddText("A"), second = AddText("B", 20, 0), third = AddText("C", 40, 0);
  const auto follow = [](const ZolIDrwText_var& follower, const ZolIDrwText_var& element) {
    return follower->CreateAssociativePosition(element, 0, 1, ZolAssOnAnnotation, ZolAssOnElement);
  };
  EXPECT_EQ(S_OK, follow(second, first));
  EXPECT_EQ(S_OK, follow(third, second));
  EXPECT_EQ(E_FAIL, follow(first, third));  // in a circle
  EXPECT_EQ(E_FAIL, follow(first, first));
  ZolIDrwAssociativePosition_var link;
  second->GetAssociativePosition(link);
  // Giving an existing link a new element is checked for circles just like making a link: third
  // already follows second.
  EXPECT_EQ(E_FAIL, link->SetElement(third, {0, 0}));
  const auto other = ZolTake(new ZolViewObject("View", ZolViewObject::Front));
  EXPECT_EQ(E_FAIL, follow(first, ZolIAnnBaseFactory_var(other)->CreateText(0, 0, "elsewhere")));

  // The move passes from first through second to third without any call of Update.
  first->Translate(0, 7);
  double x = 0, y = 0;
  third->GetPosition(x, y);
  EXPECT_EQ(ZolMathPoint2D(40, 7), ZolMathPoint2D(x, y));

  second->CreateAssociativeOrientation(first, ZolAssOnElement);
  first->SetAngle(30);
  EXPECT_NEAR(30, second->GetAngle(), 1e-9);
  // Setting the angle by hand renews the difference that the link keeps: 40 against 30 is 10. So
  // 50 gives 60, and 170 gives 180.
  second->SetAngle(40);
  first->SetAngle(50);
  EXPECT_NEAR(60, second->GetAngle(), 1e-9);
  first->SetAngle(170);
  EXPECT_NEAR(180, second->GetAngle(), 1e-9);
}

TEST_F(Leader, GrowsWithItsAnnotation)
{
  text->SetWrapping(1, 6);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 8.25}, 8);
  // A start slid by -2 and a gap in the line give the leader lengths of its own, which must grow
  // too.
  leader->SetPoint(0, 8, 8.25);
  leader->AddInterruption({2, 8.25}, {4, 8.25});
  ZolIDrwTable_var table;
  factory->CreateTable({0, 50}, 2, 3, 5, 20, table);
  ZolBaseUnknown_var cell, label, labelLeader;
  table->GetCellObject(1, 1, cell);
  ZolIDrwText_var(cell)->SetString("A text that widens its column");
  const auto content = ZolTake(new ZolViewObject("View", ZolViewObject::Front));
  ZolIAnnBaseFactory_var(content)->CreateText(100, 100, "Member");
  factory->Create2DSymbol(content, {-30, 0}, label);
  ZolIDftElementWithLeader_var(label)->AddLeader(6, {20, -40}, labelLeader, 0);
  const auto getPlaces = [&] {
    // Places 0 to 2 are the start and the gap of the text's leader, 3 to 14 the corners of text,
    // table and label, 15 and 16 the points of the label's leader.
    std::vector<ZolMathPoint2D> places(17);
    leader->GetPoint(0, places[0]);
    leader->GetInterruption(1, places[1], places[2]);
    ZolIDrwAnnotationComponent_var(text)->GetCorners(places[3], places[4], places[5], places[6]);
    ZolIDrwAnnotationComponent_var(table)->GetCorners(places[7], places[8], places[9], places[10]);
    ZolIDrwAnnotationComponent_var(label)->GetCorners(places[11], places[12], places[13], places[14]);
    for (int i : {0, 1}) ZolIDrwLeader_var(labelLeader)->GetPoint(i, places[15 + i]);
    return places;
  };
  const std::vector<ZolMathPoint2D> before = getPlaces();
  // The right factor works first: a turn by 0.5 about (3, 4), then a doubling about (-10, 5).
  const ZolMathTransformation2D doubled =
      ZolMathTransformation2D(2, {-10, 5}, ZolMathTransformation2D::Scaling) *
      ZolMathTransformation2D(0.5, {3, 4}, ZolMathTransformation2D::Rotation);
  // The leaders are not transformed themselves but have to follow what carries them.
  for (const ZolBaseUnknown_var& annotation : {ZolBaseUnknown_var(text), ZolBaseUnknown_var(table), label})
    ZolSysDynamicCast<ZolFeatureObject>(annotation)->Transform(doubled);
  const std::vector<ZolMathPoint2D> after = getPlaces();
  for (std::size_t i = 0; i < before.size(); ++i)
    EXPECT_LT(after[i].DistanceTo(doubled * before[i]), 1e-6) << i;
}

TEST_F(Leader, BranchesStayAtTheirPoint)
{
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  leader->AddPoint(1, 5, 20);
  leader->AddPoint(2, 10, 40);
  ZolBaseUnknown_var object;
  // On a leader the location counts from 1 with the start, so 2 is the break at (5, 20), which
  // GetPoint numbers 1.
  ZolIDftElementWithLeader_var(leader)->AddLeader(2, {30, 20}, object, 0);
  const ZolIDrwLeader_var branch = object;
  // The break becomes number 2, and the branch has to stay with it, not with the number.
  leader->AddPoint(1, 2, 10);
  ExpectPoint(branch, 0, {5, 20});
  // This removes the very point from which the branch starts. The branch keeps the place, also
  // when a new break gets the same number afterwards.
  leader->RemovePoint(2);
  ExpectPoint(branch, 0, {5, 20});
  leader->AddPoint(2, 7, 30);
  ExpectPoint(branch, 0, {5, 20});
}

TEST_F(Leader, ArrowsFollowWithBothEnds)
{
  const ZolBaseUnknown_var line = AddLine(0, 0, 10, 0);
  ZolBaseUnknown_var object;
  // The first end is drawn onto the line, straight down from (2, 5). The second keeps its distance
  // from the text and so moves by (3, 4) with it.
  factory->CreateArrow({2, 5}, {50, 50}, 0, -999, line, text, object);
  const ZolIDftArrow_var arrow = object;
  ZolMathPoint2D end;
  arrow->GetEndPoint(1, end);
  EXPECT_EQ(ZolMathPoint2D(2, 0), end);
  text->Translate(3, 4);
  arrow->GetEndPoint(2, end);
  EXPECT_EQ(ZolMathPoint2D(53, 54), end);
  EXPECT_TRUE(object->IsAKindOf("DrwArrow") && ZolIDrwLeader_var(object));
}

TEST_F(Leader, IsUndoneWithItsLinks)
{
  const ZolIDrwText_var element = AddText("A", 0, 50);
  ZolIDrwLeader_var leader;
  {
    // Two turns make two steps: one creates the leader and its link, the other deletes the element
    // and moves the text.
    const ZolEngine::Turn turn(ZolEngine::EndsDrag);
    leader = AddLeader(text, {1, 50});
    leader->CreateAssociativePosition(element, nullptr, ZolAssOnElement);
  }
  {
    const ZolEngine::Turn turn(ZolEngine::EndsDrag);
    ZolSysDynamicCast<ZolFeatureObject>(element)->Delete();
    text->Translate(5, 5);
  }
  ZolBaseUnknown_var pointed;
  leader->GetPointedElement(pointed);
  EXPECT_FALSE(pointed);
  ASSERT_TRUE(ZolEngine::Undo());
  leader->GetPointedElement(pointed);
  EXPECT_TRUE(pointed == element);
  // This takes the leader off the text, but the variable still holds it, so the same object can be
  // asked for its link after the redo.
  ASSERT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(0, ZolIDrwEltWithLeader_var(text)->GetNumberOfLeaders());
  ASSERT_TRUE(ZolEngine::Redo());
  leader->GetPointedElement(pointed);
  EXPECT_TRUE(pointed == element);
}

TEST_F(Leader, RefusesBrokenElements)
{
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0});
  const ZolIDrwText_var dead = AddText("dead");
  ZolSysDynamicCast<ZolFeatureObject>(dead)->Delete();
  const auto plain = ZolTake(new ZolFeatureObject("View"));  // nothing that an annotation can attach to
  for (ZolBaseUnknown* element :
       {static_cast<ZolBaseUnknown*>(nullptr), static_cast<ZolBaseUnknown*>(dead)}) {
    EXPECT_TRUE(FAILED(leader->CreateAssociativePosition(element, nullptr, ZolAssOnElement)));
    EXPECT_TRUE(FAILED(leader->CreateAssociativeOrientation(element, ZolAssOnElement)));
    EXPECT_TRUE(FAILED(text->CreateAssociativePosition(element, 0, 1, ZolAssStandard, ZolAssOnElement)));
    // Expect takes the entry it finds out of the log. Three refused calls leave three entries, and
    // afterwards none may remain.
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
    EXPECT_EQ(0, ZolCheckLog::Count());
  }
  EXPECT_TRUE(FAILED(leader->CreateAssociativePosition(plain, nullptr, ZolAssOnElement)));
  // Without breaks the leader has the points 0 and 1, so these numbers lie just outside on either
  // side.
  for (int i : {-1, 2}) {
    EXPECT_TRUE(FAILED(leader->SetPoint(i, 0, 0)));
    EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  }
  EXPECT_TRUE(FAILED(ZolIDftElementWithLeader_var(text)->RemoveLeader(2)));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
}
