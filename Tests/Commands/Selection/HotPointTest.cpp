/*
 * Checks how the selection agent turns a picked point into a hot point of the picked element.
 * LineEnds gives lines two hot points, and the agent asks it either for the nearest one or for one
 * that the cursor has captured, depending on the reference type set by StartAttaching. Each test
 * picks first and then reads the outcome through GetHotPoint, in coordinates of the element's
 * view. For the first line these are the sheet coordinates less (100, 50).
 */
#include "IDMCurve2D.h"
#include "SelectionTest.h"
#include "ZolDuiAssocInfos.h"
#include "ZolIDuiElementAssociation.h"
#include "ZolIView.h"
#include "ZolSketchGeometry.h"
#include "ZolViewer.h"
#include "ZolViewerDriver.h"

namespace {

/** In these tests lines have hot points: their ends. */
class LineEnds : public ZolDuiElementAssociationAdapter {
  ZOL_CLASS(LineEnds);

public:
  HRESULT GetAssocHotPointType(ZolDuiAssocRefType type, ZolDuiAssocTgtHotPointType& hot) override
  {
    hot = type == 1 ? ZolAssocNearestHotPoint : ZolAssocCapturedHotPoint;
    return S_OK;
  }
  HRESULT GetHotPointsAndNearestHotPointIdx(ZolDuiAssocRefType, const ZolMathPoint2D* p,
                                            ZolListValZolMathPoint2D& points, int& index) override
  {
    double start[2], end[2];
    ZolSysDynamicCast<ZolCurveObject>(GetImpl())->GetEndPoints(start, end);
    points = {ZolMathPoint2D(start), ZolMathPoint2D(end)};
    // The list counts from 1. Without a place the start is taken, at equal distances the end. For
    // (10, 0) on a line from (0, 0) to (50, 0) the distances are 10 and 40, so the index is 1.
    index = !p || p->DistanceTo(points[1]) < p->DistanceTo(points[2]) ? 1 : 2;
    return S_OK;
  }
  HRESULT GetNearestHotPoint(ZolDuiAssocRefType type, const ZolMathPoint2D* p,
                             ZolMathPoint2D& hotPoint) override
  {
    ZolListValZolMathPoint2D points;
    int index = 0;
    GetHotPointsAndNearestHotPointIdx(type, p, points, index);
    hotPoint = points[index];
    return S_OK;
  }
  HRESULT GetAssociativityInfos(ZolDuiAssocRefType type, const ZolMathPoint2D& p, ZolBaseUnknown* object,
                                ZolBaseUnknown*& infos) override
  {
    ZolMathPoint2D hotPoint;
    GetNearestHotPoint(type, &p, hotPoint);
    // Beside a hot point infos stays untouched. On success the caller owns the new object, as
    // GetHotPoint does through ZolTake.
    if (p.DistanceTo(hotPoint) > 1e-6) return S_FALSE;
    infos = new ZolDuiAssocInfosHotPoint(p, hotPoint, {}, ZolDuiAssocInfosHotPoint::TopLeft, object);
    return S_OK;
  }
};
ZOL_REGISTER(LineEnds, CodeExtension, ZolIDuiElementAssociation, "Line");
ZOL_BOA(ZolIDuiElementAssociation, LineEnds);

class HotPointTest : public SelectionTest {
protected:
  Zol2DBasePathElementAgent* StartAttaching(int type, std::uint64_t behavior = 0x800800)
  {
    Zol2DBasePathElementAgent* const agent =
        Start(nullptr, Zol2DBasePathElementAgent::TakesHotPoints, behavior);
    agent->SetAssocRefType(ZolDuiAssocRefType(type));
    return agent;
  }
  /** The hot point of a selected element, in its view; far away without one. */
  static ZolMathPoint2D GetHotPoint(Zol2DBasePathElementAgent* agent, int i = 0)
  {
    ZolBaseUnknown* infos = nullptr;
    // S_FALSE passes too, as it is not negative; infos then stays null and counts as no hot point.
    EXPECT_GE(agent->GetAssociativityInfos(infos, i), 0);
    const ZolBaseUnknown_var kept = ZolTake(infos);
    const auto* const found = ZolSysDynamicCast<ZolDuiAssocInfosHotPoint>(kept);
    // Neither outcome expects this value, so a call that leaves it unchanged is noticed.
    ZolAssProjectingMode mode = ZolAssOnExtensionLine;
    EXPECT_EQ(S_OK, agent->GetProjectModFromSel(mode, i));
    EXPECT_EQ(found ? ZolAssOnHotPoint : ZolAssOnElement, mode);
    return found ? found->GetHotPointInAssocFeatView() : None;
  }
  static inline const ZolMathPoint2D None{1e6, 1e6}, Start0{0, 0}, End0{50, 0};
};

}  // namespace

TEST_F(HotPointTest, AnnotationsTakeTheNearestOrOnlyACapturedOne)
{
  Zol2DBasePathElementAgent* agent = StartAttaching(1);
  EXPECT_EQ(None, GetHotPoint(agent));
  Pick({110, 50});
  EXPECT_EQ(Start0, GetHotPoint(agent));
  Pick({140, 50});
  EXPECT_EQ(End0, GetHotPoint(agent));

  agent = StartAttaching(0);
  Pick({140, 50});
  EXPECT_EQ(None, GetHotPoint(agent));
  // This is 1.5 from the end and gets captured, while the 10 of the pick before was too far.
  Pick({148.5, 50});
  EXPECT_EQ(End0, GetHotPoint(agent));
  // The selection is unchanged, so the behavior is looked at when the hot point is asked for, not
  // at the pick.
  agent->SetQelEngBehavior(0);
  EXPECT_EQ(None, GetHotPoint(agent));
}

TEST_F(HotPointTest, CaptureIsMeasuredOnTheScreen)
{
  Zol2DBasePathElementAgent* const agent = StartAttaching(0);
  ZolViewerDriver::SetZoom(40);
  // At zoom 40 the 0.5 to the end are 20 pixels, too far for a capture, although 1.5 was near
  // enough at the usual zoom.
  Pick({149.5, 50});
  EXPECT_EQ(None, GetHotPoint(agent));
  // Without a viewer there is no scale to measure by, and the same pick counts as captured.
  ZolViewer::SetCurrentViewer(nullptr);
  EXPECT_EQ(End0, GetHotPoint(agent));
}

TEST_F(HotPointTest, EachElementIsAttachedWhereItWasPicked)
{
  Zol2DBasePathElementAgent* const agent = StartAttaching(1, Several);
  const auto both = ZolTake(new ZolSO);
  for (const double x : {110, 340}) {
    Pick({x, 50});
    // A copy is kept, because the next pick changes what the agent has at index 0.
    both->AddElement(ZolTake(agent->GetPathElementFromIndex(0)->Clone()));
  }
  agent->SetListOfValues(both);
  EXPECT_EQ(Start0, GetHotPoint(agent, 0));
  EXPECT_EQ(End0, GetHotPoint(agent, 1));
}
