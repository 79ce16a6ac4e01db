/*
 * Ties texts and leaders to lines, curves and other annotations, then checks which links exist and
 * where things end up. The fixture supplies a text at (10, 10), infos that stand for a pick, and
 * two helpers that fetch the links of a text or leader. Links are made through
 * ZolDrwAnnotationServices or directly on a leader. Where a reference is moved, the text is
 * updated before its position is read.
 */
#include "DrawingTest.h"
#include "IDMCurve2D.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolDuiAssocInfos.h"
#include "ZolI2DWFFactory.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIDrwTextProperties.h"
#include "ZolISpecObject.h"
#include "ZolSketchGeometry.h"

class Associativity : public DrawingTest {
protected:
  /** What a pick on a hot point tells. */
  static ZolBaseUnknown_var MakeInfos(const ZolMathPoint2D& place, int anchor,
                                      const ZolBaseUnknown_var& object)
  {
    // The anchor must be a value of ZolDuiAnchorPoint, since the cast takes any int.
    return ZolTake(new ZolDuiAssocInfosHotPoint(place, place, {},
                                                ZolDuiAssocInfosHotPoint::ZolDuiAnchorPoint(anchor), object));
  }
  template <class Element>
  static ZolIDrwAssociativePosition_var GetPositionLink(const Element& element)
  {
    // Stays null when the element has no such link, which is what the checks with EXPECT_FALSE
    // rely on.
    ZolIDrwAssociativePosition_var link;
    element->GetAssociativePosition(link);
    return link;
  }
  template <class Element>
  static ZolIDrwAssociativeOrientation_var GetOrientationLink(const Element& element)
  {
    ZolIDrwAssociativeOrientation_var link;
    element->GetAssociativeOrientation(link);
    return link;
  }

  ZolBaseUnknown_var none;
  ZolIDrwText_var text = AddText(10, 10);
  ZolBaseUnknown_var annotation = text;
};

TEST_F(Associativity, TextsFollowTheElementThatTheyAreTiedTo)
{
  EXPECT_FALSE(ZolDrwAnnotationServices::HasAssocLink(annotation));
  // Having no element to tie to counts as success, but makes no link.
  EXPECT_EQ(S_OK, ZolDrwAnnotationServices::CreateAssociativePosition(annotation, none, 1, ZolAssStandard,
                                                                      ZolAssOnElement));
  EXPECT_FALSE(GetPositionLink(text));

  EXPECT_EQ(S_OK, ZolDrwAnnotationServices::CreateAssociativePosition(annotation, line, 1, ZolAssStandard,
                                                                      ZolAssOnElement));
  EXPECT_TRUE(ZolDrwAnnotationServices::HasAssocLink(annotation));
  // Raising the line to y = 20 must take the text from (10, 10) to (10, 30), so that it keeps its
  // distance from the line.
  const double origin[] = {0, 20}, along[] = {50, 0};
  ZolSysDynamicCast<ZolSketchCurve>(line)->SetLineData(origin, along);
  ZolISpecObject_var(text)->Update();
  EXPECT_POINT(10, 30, text->GetPosition());

  int mode = 0;
  GetPositionLink(text)->GetLinkMode(mode);
  EXPECT_EQ(1, mode);
  // The text is tied again after the option is set, and the new link must have mode 2 where the
  // first had 1.
  SetOption("DrwTextRigidPosLink", 1);
  ZolDrwAnnotationServices::CreateAssociativePosition(annotation, line, 1, ZolAssStandard, ZolAssOnElement);
  GetPositionLink(text)->GetLinkMode(mode);
  EXPECT_EQ(2, mode);
}

TEST_F(Associativity, ARefusedPositionIsAFailure)
{
  ZolBaseUnknown_var elsewhere = AddLine(other, {0, 0}, {50, 0});
  // The line lies in the fixture's second view, not in that of the text. The test accepts any
  // negative result, not one particular code.
  EXPECT_LT(ZolDrwAnnotationServices::CreateAssociativePosition(annotation, elsewhere, 1, ZolAssStandard,
                                                                ZolAssOnElement),
            0);
  EXPECT_FALSE(GetPositionLink(text));
}

TEST_F(Associativity, ATextPlacedOnAHotPointOfAnotherHangsOnIt)
{
  // Within this test the name hides the fixture's second view.
  const ZolIDrwText_var other = AddText(60, 40, "Other");
  other->SetAngle(30);
  other->SetOrientationReference(1);
  ZolBaseUnknown_var reference = other;
  ZolMathPoint2D bottomLeft, bottomRight, topLeft, topRight;
  other->GetCorners(bottomLeft, bottomRight, topLeft, topRight);
  // Anchor 3 goes with the bottom right corner of the other text; the placed text must then hang
  // by its own anchor 27.
  ZolBaseUnknown_var infos = MakeInfos(bottomRight, 3, reference);

  // Without a reference the result is S_FALSE and the text stays put, even though the infos name
  // an object.
  EXPECT_EQ(S_FALSE, ZolDrwAnnotationServices::ManageAssociativity(GetPath(text), none, infos, 0));
  EXPECT_POINT(10, 10, text->GetPosition());
  EXPECT_EQ(S_OK, ZolDrwAnnotationServices::ManageAssociativity(GetPath(text), reference, infos, 0));

  EXPECT_POINT(bottomRight.GetX(), bottomRight.GetY(), text->GetPosition());
  ZolDrwAnchorPoint anchor{};
  ZolIDrwTextProperties_var(text)->GetAnchorPoint(anchor);
  EXPECT_EQ(27, anchor) << "top right, of the lines of text";
  ASSERT_TRUE(GetPositionLink(text));
  EXPECT_EQ(ZolAssOnHotPoint, GetPositionLink(text)->GetProjectingMode());
  ASSERT_TRUE(GetOrientationLink(text));
  EXPECT_EQ(ZolAssOnElement, GetOrientationLink(text)->GetProjectingMode());

  // bottomRight was read before this move, so the expected place adds the same (5, 7) to it.
  other->Translate(5, 7);
  ZolISpecObject_var(text)->Update();
  EXPECT_POINT(bottomRight.GetX() + 5, bottomRight.GetY() + 7, text->GetPosition());
}

TEST_F(Associativity, ALeaderIsTiedInPlaceOfItsText)
{
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0});
  ZolBaseUnknown_var infos = MakeInfos({50, 0}, 0, line);
  // The last argument chooses what is tied: 1 moves point 1 of the leader to the hot point, while
  // 0 in the test above moved the text itself.
  EXPECT_EQ(S_OK, ZolDrwAnnotationServices::ManageAssociativity(GetPath(text), line, infos, 1));
  EXPECT_POINT(50, 0, leader->GetPoint(1));
  EXPECT_POINT(10, 10, text->GetPosition());
  EXPECT_FALSE(GetPositionLink(text));
  ASSERT_TRUE(GetPositionLink(leader));
  EXPECT_EQ(ZolAssOnHotPoint, GetPositionLink(leader)->GetProjectingMode());

  // An object of the wrong kind and a null path fail in different checks, hence the two log texts.
  EXPECT_EQ(E_UNEXPECTED, ZolDrwAnnotationServices::ManageAssociativity(GetPath(text), line, line, 1))
      << "no infos at all";
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_EQ(E_UNEXPECTED, ZolDrwAnnotationServices::ManageAssociativity(nullptr, line, infos, 1));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
}

TEST_F(Associativity, LinksOfLeadersCountForTheirAnnotation)
{
  AddLeader(text, {0, 0});
  const ZolIDrwLeader_var second = AddLeader(text, {20, 0});
  EXPECT_FALSE(ZolDrwAnnotationServices::HasAssocLink(annotation));
  // An orientation link is enough to count, and it may sit on a leader other than the first.
  second->CreateAssociativeOrientation(line, ZolAssOnElement);
  EXPECT_TRUE(ZolDrwAnnotationServices::HasAssocLink(annotation));
  EXPECT_FALSE(ZolDrwAnnotationServices::HasAssocLink(none));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "NULL handler"));
}

TEST_F(Associativity, AnnotationsTurn)
{
  // Mode 8 adds a right angle to the given 30 degrees, which makes 120; mode 5 takes the 30 as
  // they are.
  EXPECT_EQ(S_OK, ZolDrwAnnotationServices::OrientAnnotationHV(text, 8, 30));
  EXPECT_EQ(120, text->GetAngle());
  EXPECT_EQ(S_OK, ZolDrwAnnotationServices::OrientAnnotationHV(text, 5, 30));
  EXPECT_EQ(30, text->GetAngle());
  EXPECT_EQ(E_INVALIDARG, ZolDrwAnnotationServices::OrientAnnotationHV(nullptr, 8, 30));

  EXPECT_EQ(S_OK, ZolDrwAnnotationServices::OrientAnnotationOnRef(text, line));
  EXPECT_TRUE(GetOrientationLink(text));
  EXPECT_EQ(E_UNEXPECTED, ZolDrwAnnotationServices::OrientAnnotationOnRef(text, nullptr));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
}

TEST_F(Associativity, PerpendicularsOfCurvesAndAnnotations)
{
  const auto get = [](const ZolBaseUnknown_var& feature, ZolMathPoint2D point) {
    // The caller owns the returned vector. A null result becomes the zero vector, which must still
    // be (0, 0) after Normalize for the check on none to hold.
    const std::unique_ptr<ZolMathVector2D> found(
        ZolDrwAnnotationServices::GetPerpendicularFromFeatureAssoc(feature, point, ZolAssOnElement));
    ZolMathVector2D unit = found ? *found : ZolMathVector2D();
    unit.Normalize();
    return ZolMathPoint2D(unit.GetX(), unit.GetY());
  };
  EXPECT_POINT(0, 1, get(line, {20, 9}));
  const double center[] = {0, 0};
  const ZolBaseUnknown_var circle = ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 10));
  // The point of the circle nearest to (30, 0) is (10, 0), where the tangent is (0, 1); a left
  // turn makes it (-1, 0).
  EXPECT_POINT(-1, 0, get(circle, {30, 0})) << "the tangent turned to the left";
  text->SetAngle(90);
  text->SetOrientationReference(1);
  // At 90 degrees the text runs along (0, 1), and the left turn gives (-1, 0) again.
  EXPECT_POINT(-1, 0, get(text, {30, 0}));
  EXPECT_POINT(0, 0, get(none, {30, 0}));
  const ZolBaseUnknown_var callout = ZolDrawingDriver::AddCallout(view, 2, {0, 0}, {10, 0});
  const ZolMathPoint2D aroundDetail = get(callout, {40, 0});
  // The absolute value accepts a perpendicular that points either way.
  EXPECT_NEAR(1, std::abs(aroundDetail.GetX()), 1e-6) << "the circle around the detail is upright there";
}
