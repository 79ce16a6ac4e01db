// What the points of leaders and the annotations that carry them share while they snap.
#include "IDMPoint2D.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolI2DGeometricOperators.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolPathElement.h"
#include "ZolQelAnnotPositionMng.h"
#include "ZolQelAnnotPositionResult.h"
#include "ZolQozCoordConverter.h"
#include "ZolViewer.h"

// Appends to both lists in one go, so that the same position in infos and vectors describes the
// same point; CanMove gives up when the sizes differ. A mode outside the range from NoSnap to
// Vertical is stored as NoSnap.
void ZolQelAnnotPositionMng::Snaps::Add(const ZolBaseUnknown_var& element, int leader, int mode, int point,
                                        const ZolMathVector2D& vector)
{
  typedef ZolQelAnnotPositionLeaderInfos Infos;
  const bool known = mode >= Infos::NoSnap && mode <= Infos::Vertical;
  const ZolVar<Infos> found =
      ZolTake(new Infos(element, leader, known ? Infos::SnapOnOrientationMode(mode) : Infos::NoSnap, point));
  infos.Append(&*found);
  vectors.Append(vector);
}

ZolQelSnapToolbox::SnapSetting ZolQelAnnotPositionMng::GetSnapSetting() const
{
  auto setting = ZolQelSnapToolbox::DraftingContext;
  ZolQelSnapToolbox::GetAnnotSnapSettingContext(_path, setting);
  return setting;
}

// Only the first call decides, whether Shift is held or not. While isSettled stays true, later
// calls leave isForced as it is, even if the key has changed since.
void ZolQelAnnotPositionMng::DecideForcedSnap(bool isShiftHeld, Snaps& snaps)
{
  if (std::exchange(_shift.isSettled, true)) return;
  int index;
  // With nothing snapped, CanMove gives true and index -1, so Shift forces nothing. One snapped
  // point (index above 0) or two that disagree (false) are enough to force.
  snaps.isForced = isShiftHeld && (!CanMove(snaps, index) || index > 0);
}

HRESULT ZolQelAnnotPositionMng::SnapOnPrivilegedDirections(
    ZolQelSnapToolbox::SnapSetting setting, Candidates& candidates, const ZolMathVector2D* horizontal,
    const IDMCurve2D_var& curve, const ZolI2DGeometricOperators_var& operators, bool isFixed,
    ZolMathPoint2D& point, ZolQelSnapToolbox::SnapOnOrientationInfo& found) const
{
  ZOL_CHECK_PTR(_path, return E_UNEXPECTED);
  ZolListValZolMathPoint2D points;
  ZolList<ZolMathVector2D*> vectors;
  // The two lists stay in step, with a null vector for an entry that has none. They hold addresses
  // inside candidates, which must therefore not change before the toolbox call returns.
  for (Candidates::Entry& entry : candidates.entries) {
    points.Append(entry.base);
    vectors.Append(entry.vector ? &*entry.vector : nullptr);
  }
  ZolListPtrZolMathLine2D lines;
  for (ZolMathLine2D& line : candidates.heldLines) lines.Append(&line);

  // They lie beside a label, not in it.
  const ZolIDrwAnnotationComponent_var annotation = _path->GetLeafElement();
  const ZolVar<ZolPathElement> holder = annotation ? ZolTake(_path->GetPathAbove(annotation)) : _path;
  const HRESULT result = ZolQelSnapToolbox::SnapOnOrientationIfNeeded(
      setting, ZolViewer::GetCurrentViewer(), holder, points, vectors, point, lines, horizontal, curve,
      operators, isFixed, found);
  // The caller's point is overwritten whatever the result, so it must not be taken as untouched
  // when something other than S_OK comes back.
  point = found.snappedPoint;
  if (result != S_OK) return result;
  const int count = points.Size();
  // After S_OK there must be one mode, point and direction for each candidate, since they are
  // matched by position.
  ZOL_CHECK_TRUE(
      found.modes.Size() == count && found.points.Size() == count && found.directions.Size() == count,
      return E_UNEXPECTED);
  return S_OK;
}

// True while the snapped directions are all parallel, or when nothing snapped. The index is that
// of the last snapped entry looked at, counted from 1, or -1 if there is none: (1,0) and (2,0)
// give true and 2, (1,0) and (0,1) give false and 2.
bool ZolQelAnnotPositionMng::CanMove(const Snaps& snaps, int& index)
{
  index = -1;
  ZOL_CHECK_TRUE(snaps.infos.Size() == snaps.vectors.Size(), return false);
  const ZolMathVector2D* reference = nullptr;
  for (int i = 1; i <= snaps.vectors.Size(); ++i) {
    // This array counts from 0 while vectors counts from 1, hence the shift by one.
    const ZolQelAnnotPositionLeaderInfos* const infos = snaps.infos[i - 1];
    ZOL_CHECK_PTR(infos, continue);
    if (!infos->GetMode()) continue;
    index = i;
    if (!reference) reference = &snaps.vectors[i];
    if (!reference->IsParallel(snaps.vectors[i])) return false;
  }
  return true;
}

// The result points into snaps.vectors, so it lasts only as long as that list is unchanged. It is
// null both when nothing snapped and when the directions conflict.
const ZolMathVector2D* ZolQelAnnotPositionMng::FindFreeDirection(const Snaps& snaps)
{
  int index;
  return CanMove(snaps, index) && index > 0 ? &snaps.vectors[index] : nullptr;
}

std::optional<ZolMathVector2D> ZolQelAnnotPositionMng::GetPerpendicular(const ZolBaseUnknown_var& element,
                                                                        ZolMathPoint2D point,
                                                                        ZolAssProjectingMode mode)
{
  if (!element) return {};
  // The service hands over a vector that must be deleted here; the caller gets a copy.
  const std::unique_ptr<ZolMathVector2D> across(
      ZolDrwAnnotationServices::GetPerpendicularFromFeatureAssoc(element, point, mode));
  return across ? std::optional(*across) : std::nullopt;
}

std::optional<ZolMathVector2D> ZolQelAnnotPositionMng::GetRefVector(
    const ZolIDrwAssociativePosition_var& link, ZolMathPoint2D point)
{
  if (!link) return {};
  ZolBaseUnknown_var first, second;
  // A link that cannot name its references may still name a single element, which then stands as
  // the first.
  if (FAILED(link->GetReferences(first, second))) link->GetElement(first);
  // A single point has no direction to be perpendicular to, whereas with two references a point
  // may be the first.
  if (!first || (!second && IDMPoint2D_var(first))) return {};

  const ZolAssProjectingMode mode = link->GetProjectingMode();
  const auto across = GetPerpendicular(first, point, mode), other = GetPerpendicular(second, point, mode);
  // Two perpendiculars are added to give a direction between them: (1,0) and (0,1) give (1,1). If
  // just one is known, it is used alone.
  if (across && other) return *across + *other;
  return across ? across : other;
}

// An associative link takes precedence and brings its own projecting mode; object and mode count
// only for a leader without one.
std::optional<ZolMathVector2D> ZolQelAnnotPositionMng::GetRefVector(const ZolIDrwLeader_var& leader,
                                                                    const ZolBaseUnknown_var& object,
                                                                    ZolAssProjectingMode mode,
                                                                    ZolMathPoint2D point)
{
  ZolIDrwAssociativePosition_var link;
  leader->GetAssociativePosition(link);
  return link ? GetRefVector(link, point) : GetPerpendicular(object, point, mode);
}

ZolMathVector2D ZolQelAnnotPositionMng::RetrieveHDirection(const ZolBaseUnknown_var& element) const
{
  ZolMathVector2D horizontal(1, 0);
  ZolIDrwAnnotationComponent_var annotation = element;
  if (!annotation) {
    const ZolIDrwLeader_var leader = element;
    ZOL_CHECK_HANDLER(leader, return horizontal);
    annotation = leader->GetParent();
  }
  // For a leader, the parent annotation decides. Unless its orientation reference is 0, the plain
  // (1,0) is kept.
  if (!annotation || annotation->GetOrientationReference() != 0) return horizontal;

  ZOL_CHECK_PTR(_path, return horizontal);
  // Here the horizontal of the top level is wanted, so it is converted into the axes of what lies
  // above the annotation.
  ZolQozCoordConverter(ZolTake(_path->GetPathAbove(annotation))).TopToLeaf(horizontal);
  return horizontal;
}
