#include "ViewPositionTest.h"
#include "ZolDrawingDriver.h"
#include "ZolI2DWFFactory.h"
#include "ZolIQeiViewPositioningLink.h"
#include "ZolQelAlignViewService.h"
#include "ZolViewerEvents.h"

class AlignView : public ViewPositionTest {
protected:
  static void Start() { ZolEngine::Start("ZolHostAlignViewCmd"); }
  static void AddPoint(const ZolIView_var& view, const Point& at)
  {
    ZolTake(ZolI2DWFFactory_var(view)->CreatePoint(at.Data()));
  }
  static void AddCircle(const ZolIView_var& view, const Point& center, double radius)
  {
    ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center.Data(), radius));
  }
};

TEST_F(AlignView, EveryPairOfElementsMeets)
{
  // The same in both views: a level line, one at 30 degrees, a point, a circle.
  const Point slope(40 * std::cos(ZolPI / 6), 30 + 40 * std::sin(ZolPI / 6));
  for (const ZolIView_var& v : {view, other}) {
    AddLine(v, {0, 0}, {50, 0});
    AddLine(v, {0, 30}, slope);
    AddPoint(v, {-20, 10});
    AddCircle(v, {-40, 40}, 8);
  }
  MoveTo(other, {300, 70});
  const Point level(10, 0), steep = Point(0, 30) + (slope - Point(0, 30)) * 0.25, point(-20, 10),
                            circle(-32, 40);
  const struct {
    Point aligned, reference;
    unsigned keys;
    const char* place;
  } cases[] = {
      {point, point, 0, "300,70"},      {point, circle, 0, "280,100"},        {circle, point, 0, "320,40"},
      {point, level, 0, "100,60"},      {level, point, 0, "100,80"},          {level, level, 0, "100,70"},
      {level, level, 1, "300,70"},      // the ends next to the picks meet
      {level, steep, 0, "100,50 @30"},  // it turns where it stands
      {level, steep, 1, "300,100 @30"}, {steep, level, 1, "285,44.019 @-30"},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.place);
    Start();
    EXPECT_EQ("AlignmentSelection", GetState());
    Click(100 + c.aligned.GetX(), 50 + c.aligned.GetY());
    EXPECT_EQ("ReferenceElement", GetState());
    ZolViewerDriver::SetModifiers(c.keys);
    Click(300 + c.reference.GetX(), 70 + c.reference.GetY());
    ZolViewerDriver::SetModifiers(0);
    EXPECT_EQ("", GetState());
    EXPECT_EQ(c.place, GetPlace(view));
    EXPECT_EQ("300,70", GetPlace(other));
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("100,50", GetPlace(view));
  }
}
