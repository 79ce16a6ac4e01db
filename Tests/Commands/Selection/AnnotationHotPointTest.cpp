/*
 * Checks at which points of an annotation's frame something can be attached, and how the selection
 * agent marks these points under the cursor. The expected points come from the annotation itself
 * through GetFramePoints, so the tests name them by index, counted from 1, instead of by
 * coordinates. The first test moves the mouse and reads what the agent draws through GetMarks. The
 * other two ask the annotation's ZolIDuiElementAssociation directly, one with a place and one
 * without. Sheet coordinates are those of the view plus (100, 50).
 */
#include "SelectionTest.h"
#include "ZolDuiAssocInfos.h"
#include "ZolFiles.h"
#include "ZolFramedTextObject.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIDuiElementAssociation.h"
#include "ZolImage.h"
#include "ZolViewerDriver.h"

namespace {

class AnnotationHotPointTest : public SelectionTest {
protected:
  ZolBaseUnknown_var AddText(int frameType = 0)
  {
    const ZolIDrwTextProperties_var text = ZolIAnnBaseFactory_var(view)->CreateText(10, 40, "Hello");
    text->SetFrameType(frameType);
    return text;
  }
  static ZolListValZolMathPoint2D GetFramePoints(const ZolBaseUnknown_var& annotation)
  {
    ZolListValZolMathPoint2D points;
    ZolIDrwMarkupable_var(annotation)->GetMarkupPoints(points);
    return points;
  }

  struct Mark {
    ZolMathPoint2D centre;  // in the view
    double size;
    bool isNearest;
  };
  /** Those that the agent shows. */
  std::vector<Mark> GetMarks(ZolBaseUnknown* agent) const
  {
    // The nearest point is drawn with an image of its own, so comparing image pointers tells it
    // apart. This relies on GetImage giving the same object for the same path.
    const ZolImage* const nearest =
        ZolTexturePixelImage::GetImage(ZolGetImagePathName("I_QelHotPointNearer.png"))->GetPixelImage();
    std::vector<Mark> marks;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(agent)) {
      // The first and third points are opposite corners of the image, so their mean is its centre.
      // Subtracting the view's origin (100, 50) makes it comparable with the frame points.
      const ZolMathPoint2D &corner = record.GetPoints()[0], &opposite = record.GetPoints()[2];
      marks.push_back({(corner + opposite) / 2 - ZolMathVector2D(100, 50), opposite.GetX() - corner.GetX(),
                       record.image == nearest});
    }
    return marks;
  }
};

}  // namespace

TEST_F(AnnotationHotPointTest, AreShownUnderTheCursor)
{
  const ZolBaseUnknown_var text = AddText();
  const ZolListValZolMathPoint2D corners = GetFramePoints(text);
  Zol2DBasePathElementAgent* const agent = Start(nullptr, Zol2DBasePathElementAgent::TakesHotPoints);
  // No mark is drawn before the mouse has moved over the text.
  EXPECT_TRUE(GetMarks(agent).empty());
  for (const double zoom : {4.0, 16.0}) {
    ZolViewerDriver::SetZoom(zoom);
    ZolViewerDriver::MoveTo(ZolMathPoint2D(111, 87));  // inside, nearest to the lower left corner
    const std::vector<Mark> marks = GetMarks(agent);
    ASSERT_EQ(8u, marks.size());
    int nearestCount = 0;
    for (const Mark& mark : marks) {
      EXPECT_TRUE(std::any_of(corners.begin(), corners.end(), [&mark](const ZolMathPoint2D& corner) {
        return corner.DistanceTo(mark.centre) < 1e-3;
      }));
      // The size on the screen stays the same: 5 at zoom 4 and 1.25 at zoom 16 are both 20 pixels.
      EXPECT_NEAR(5 * 4 / zoom, mark.size, 1e-3);
      if (!mark.isNearest) continue;
      EXPECT_LT(mark.centre.DistanceTo(corners[5]), 1e-3);
      ++nearestCount;
    }
    EXPECT_EQ(1, nearestCount);
    // This is (30, 150) in the view, far above the text, so the marks must go again.
    ZolViewerDriver::MoveTo(ZolMathPoint2D(130, 200));
    EXPECT_TRUE(GetMarks(agent).empty());
  }

  // What must be captured is not marked from afar.
  agent->SetAssocRefType(ZolDuiAssocRefType(2));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(114, 88));
  const std::vector<Mark> marks = GetMarks(agent);
  EXPECT_TRUE(marks.size() == 8 &&
              std::none_of(marks.begin(), marks.end(), [](const Mark& mark) { return mark.isNearest; }));
}

TEST_F(AnnotationHotPointTest, TellWhichPlaceOfAnAnnotationGoesOnThem)
{
  typedef ZolDuiAssocInfosHotPoint Infos;
  const auto datumTarget = ZolTake(new ZolDatumTargetObject);
  ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(datumTarget);
  datumTarget->SetFrameType(3);
  // Each case names a frame point and the default anchor expected there. For a text with frame
  // type 1, point 1 gives MiddleRight and point 5 gives TopLeft.
  const struct {
    ZolBaseUnknown_var annotation;
    int type, framePoint, anchor;
  } cases[] = {
      {AddText(1), 1, 1, Infos::MiddleRight},   {AddText(1), 1, 5, Infos::TopLeft},
      {AddText(53), 1, 2, Infos::BottomCenter}, {AddText(6), 1, 1, Infos::TopLeft},
      {AddText(12), 1, 4, Infos::TopLeft},      {AddText(63), 1, 2, Infos::BottomRight},
      {AddText(14), 1, 2, Infos::MiddleLeft},   {AddText(71), 1, 2, Infos::BottomRight},
      {datumTarget, 1, 3, Infos::MiddleLeft},   {datumTarget, 0, 5, Infos::BottomLeft},
      {datumTarget, 0, 6, Infos::TopLeft},
  };
  for (const auto& [annotation, type, framePoint, anchor] : cases) {
    const ZolIDuiElementAssociation_var association = annotation;
    const ZolMathPoint2D place = GetFramePoints(annotation)[framePoint];
    ZolBaseUnknown* made = nullptr;
    ASSERT_EQ(S_OK, association->GetAssociativityInfos(ZolDuiAssocRefType(type), place, annotation, made));
    // The call hands over a new object through the raw pointer, and the handle made by ZolTake
    // releases it at the end of the round.
    const ZolBaseUnknown_var infos = ZolTake(made);
    const auto* const onHotPoint = ZolSysDynamicCast<Infos>(infos);
    EXPECT_EQ(anchor, onHotPoint->GetDefaultAnchor());
    EXPECT_EQ(place, onHotPoint->GetHotPointInFactoryView());
    made = nullptr;
    // Even 0.1 beside the point there is no hot point any more. S_FALSE is a success code too, so
    // the result has to be compared exactly.
    EXPECT_EQ(S_FALSE, association->GetAssociativityInfos(ZolDuiAssocRefType(type),
                                                          place + ZolMathVector2D(0, 0.1), annotation, made));
  }
}

TEST_F(AnnotationHotPointTest, WithoutPlaceTheUsualOneIsTaken)
{
  // Without a place the frame type decides: type 0 gives point 5, types 3 and 56 give point 4,
  // type 14 gives point 1.
  for (const auto& [frameType, usual] : {std::pair(0, 5), {3, 4}, {56, 4}, {14, 1}}) {
    const ZolBaseUnknown_var text = AddText(frameType);
    ZolMathPoint2D hotPoint;
    EXPECT_EQ(S_OK, ZolIDuiElementAssociation_var(text)->GetNearestHotPoint(ZolDuiAssocRefType(1), nullptr,
                                                                            hotPoint));
    EXPECT_EQ(GetFramePoints(text)[usual], hotPoint);
  }
  for (const int frameType : {0, 3}) {
    const auto datumTarget = ZolTake(new ZolDatumTargetObject);
    ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(datumTarget);
    datumTarget->SetFrameType(frameType);
    // For a datum target the reference type decides instead: 0 gives point 5, 1 and 2 give point
    // 4, whichever of the two frame types it has.
    for (const auto& [type, usual] : {std::pair(0, 5), {1, 4}, {2, 4}}) {
      ZolMathPoint2D hotPoint;
      EXPECT_EQ(S_OK, ZolIDuiElementAssociation_var(datumTarget)
                          ->GetNearestHotPoint(ZolDuiAssocRefType(type), nullptr, hotPoint));
      EXPECT_EQ(GetFramePoints(datumTarget)[usual], hotPoint) << frameType << type;
    }
  }
}
