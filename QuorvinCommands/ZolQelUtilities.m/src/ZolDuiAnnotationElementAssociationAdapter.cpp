/*
 * Tells where on an annotation something can attach: its hot points, the one nearest to a given
 * point or a default one, and the anchor that goes with it. GetNearestHotPoint and
 * GetAssociativityInfos both go through GetHotPointInfo, which takes points and index from
 * GetHotPointsAndNearestHotPointIdx and then looks up the anchor by frame type. Point indices
 * count from 1, and a group must list its anchors in the order in which the annotation gives its
 * points. A datum target is handled apart, because it has points for its frame and others for its
 * two halves.
 */
#include "ZolDuiAnnotationElementAssociationAdapter.h"

#include "ZolIDftDatumTarget.h"
#include "ZolIDrwAnnFrame.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwMarkupable.h"
#include "ZolQozTolerances.h"

ZOL_REGISTER(ZolDuiAnnotationElementAssociationAdapter, Implementation, ZolDuiElementAssociationAdapter,
             "ZolNull");

// Takes its whole behaviour from the base class and serves to register it for the types named
// below.
class ZolEDrwTextElementAssociation : public ZolDuiAnnotationElementAssociationAdapter {
  ZOL_CLASS(ZolEDrwTextElementAssociation);
};
ZOL_REGISTER(ZolEDrwTextElementAssociation, CodeExtension, ZolIDuiElementAssociation, "DrwText", "DrwTable",
             "DrwAnnLabel", "ZolTPSText", "ZolTPSFlagNote", "ZolTPSNoa", "ZolTPSNonSemanticDatum",
             "ZolTPSNonSemanticTarget", "ZolTPSDatum", "ZolTPSCoordDim");
ZOL_BOA(ZolIDuiElementAssociation, ZolEDrwTextElementAssociation);

namespace {

/** Frames of the same kind of outline. */
struct FrameGroup {
  std::vector<int> types;
  // Counts from 1, like the points, and is used when there is no position to measure from.
  int defaultHotPoint;
  /** For each hot point, the place of an attached annotation that goes on it. */
  std::vector<int> anchors;
  /** The same for the halves of a datum target, where they differ. */
  std::vector<int> anchorsOnHalves = {};
};

const FrameGroup* FindFrameGroup(int frameType)
{
  static const FrameGroup Groups[] = {
      {{0, 1, 2, 20}, 5, {6, 8, 4, 2, 1, 7, 9, 3}},
      {{3, 4, 5, 9, 10, 11, 15, 16, 17, 18, 19}, 4, {6, 8, 4, 2}, {7, 1}},
      {{6}, 4, {1, 8, 3, 2}},
      {{7, 12}, 4, {6, 7, 4, 1}},
      {{8, 13}, 4, {6, 9, 4, 3}},
      {{14}, 1, {6, 4}},
      {{21}, 1, {1, 9}},
  };
  // Type 57, for example, is looked up as 7 and lands in the group of 7 and 12.
  const int shape = frameType > 50 ? frameType - 50 : frameType;  // the same frames with a size of their own
  for (const FrameGroup& group : Groups)
    if (std::find(group.types.begin(), group.types.end(), shape) != group.types.end()) return &group;
  return nullptr;
}

/** S_OK also for a frame without group, after a failed check. */
HRESULT GetFrameGroup(ZolBaseUnknown* object, const FrameGroup*& group)
{
  const ZolIDrwAnnotationComponent_var annotation = object;
  ZOL_CHECK_HANDLER(annotation, return E_UNEXPECTED);
  ZolIDrwAnnFrame_var frame;
  annotation->GetFrame(frame);
  constexpr int Round = 3;
  int frameType = 0;
  if (ZolIDftDatumTarget_var(object))
    frameType = Round;  // it gives these points whatever frame it has
  else if (frame)
    frame->GetType(frameType);
  // Null for a type that no group lists, such as 22. Callers must test the group as well as the
  // result.
  group = FindFrameGroup(frameType);
  if (!group) ZolCheckFailed("", "");
  return S_OK;
}

/** A datum target gives the points of its two halves to whoever attaches this way, to others those of its frame. */
bool GivesHalves(ZolBaseUnknown* object, ZolDuiAssocRefType type)
{
  return type == 0 && ZolIDftDatumTarget_var(object);
}

}  // namespace

HRESULT ZolDuiAnnotationElementAssociationAdapter::GetAssocHotPointType(ZolDuiAssocRefType type,
                                                                        ZolDuiAssocTgtHotPointType& hot)
{
  // With type 0 a datum target offers its halves and the nearest one will do, while other
  // annotations must have the hot point captured. Type 2 demands the capture from both.
  const bool mustBeCaptured = type == 2 || (type == 0 && !ZolIDftDatumTarget_var(GetImpl()));
  hot = mustBeCaptured ? ZolAssocCapturedHotPoint : ZolAssocNearestHotPoint;
  return S_OK;
}

HRESULT ZolDuiAnnotationElementAssociationAdapter::GetHotPointsAndNearestHotPointIdx(
    ZolDuiAssocRefType type, const ZolMathPoint2D* p, ZolListValZolMathPoint2D& points, int& index)
{
  // The index stays -1 where none can be given. That includes the S_OK for a frame without group
  // when p is null, so callers have to check the index too.
  index = -1;
  const ZolIDrwMarkupable_var marked = GetImpl();
  ZOL_CHECK_HANDLER(marked, return E_UNEXPECTED);
  marked->GetMarkupPoints(points);
  const bool givesHalves = GivesHalves(GetImpl(), type);
  if (ZolIDftDatumTarget_var(GetImpl())) {
    // Of the six points, 1 to 4 belong to the frame and 5 and 6 to the halves. The chosen ones are
    // numbered anew from 1, so point 6 becomes point 2.
    ZOL_CHECK_TRUE(points.Size() == 6, return E_UNEXPECTED);
    if (givesHalves)
      points = {points[5], points[6]};
    else
      points = {points[1], points[2], points[3], points[4]};
  }

  if (p) {
    ZOL_CHECK_TRUE(points.Size(), return E_UNEXPECTED);
    // The search starts at the last point and moves only to a strictly nearer one, so of two
    // equally near points the higher index wins.
    index = points.Size();
    for (int i = index - 1; i >= 1; --i)
      if (points[i].DistanceTo(*p) < points[index].DistanceTo(*p)) index = i;
    return S_OK;
  }

  const FrameGroup* group = nullptr;
  const HRESULT result = GetFrameGroup(GetImpl(), group);
  if (FAILED(result) || !group) return result;
  const int expected = static_cast<int>(group->anchors.size());
  // A datum target is looked up as a round frame with four anchors, but its halves are two points.
  // The comparison of sizes below would reject them, so the first half is made the default here.
  if (givesHalves && expected == 4) {
    index = 1;
    return S_OK;
  }
  ZOL_CHECK_TRUE(points.Size() == expected, return E_UNEXPECTED);
  index = group->defaultHotPoint;
  return S_OK;
}

HRESULT ZolDuiAnnotationElementAssociationAdapter::GetHotPointInfo(ZolDuiAssocRefType type,
                                                                   const ZolMathPoint2D* p,
                                                                   ZolMathPoint2D& hotPoint,
                                                                   ZolDuiAnchorPoint& anchor)
{
  anchor = ZolDuiAssocInfosHotPoint::TopLeft;
  ZolListValZolMathPoint2D points;
  int index = -1;
  // A failure to find the points becomes S_FALSE, with hotPoint untouched and the anchor at
  // TopLeft.
  if (FAILED(GetHotPointsAndNearestHotPointIdx(type, p, points, index))) return S_FALSE;
  ZOL_CHECK_TRUE(index >= 1 && index <= points.Size(), return E_UNEXPECTED);
  hotPoint = points[index];

  const FrameGroup* group = nullptr;
  const HRESULT result = GetFrameGroup(GetImpl(), group);
  // Without a group the hot point found above still counts, with the anchor left at TopLeft.
  if (FAILED(result) || !group) return result;
  // The halves need anchors of their own because their indices mean other places: index 2 gives
  // anchor 1 on a half but anchor 8 on the round frame.
  const bool isOnHalf = GivesHalves(GetImpl(), type) && !group->anchorsOnHalves.empty();
  const std::vector<int>& anchors = isOnHalf ? group->anchorsOnHalves : group->anchors;
  if (index <= static_cast<int>(anchors.size()))
    anchor = static_cast<ZolDuiAnchorPoint>(anchors[index - 1]);
  else
    ZolCheckFailed("", "");
  return S_OK;
}

HRESULT ZolDuiAnnotationElementAssociationAdapter::GetNearestHotPoint(ZolDuiAssocRefType type,
                                                                      const ZolMathPoint2D* p,
                                                                      ZolMathPoint2D& hotPoint)
{
  ZolDuiAnchorPoint anchor;
  return GetHotPointInfo(type, p, hotPoint, anchor);
}

HRESULT ZolDuiAnnotationElementAssociationAdapter::GetAssociativityInfos(ZolDuiAssocRefType type,
                                                                         const ZolMathPoint2D& p,
                                                                         ZolBaseUnknown* object,
                                                                         ZolBaseUnknown*& infos)
{
  ZolMathPoint2D hotPoint;
  ZolDuiAnchorPoint anchor;
  // The comparison with S_OK also turns the S_FALSE of missing points into an error, since neither
  // hotPoint nor anchor could be relied on then.
  ZOL_CHECK_TRUE(GetHotPointInfo(type, &p, hotPoint, anchor) == S_OK, return E_UNEXPECTED);
  // S_FALSE tells that p is not on a hot point, and infos is left as the caller passed it.
  if (hotPoint.DistanceTo(p) > ZolQozTolerances().GetTolerance(ZolQozTolerances::Length)) return S_FALSE;
  infos = new ZolDuiAssocInfosHotPoint(p, hotPoint, {}, anchor, object);
  return S_OK;
}
