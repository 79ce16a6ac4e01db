/*
 * Decides whether dimensions can form a system, and in which order and of which type. FindMember
 * reduces each element to one dimension, a system being represented by its reference. GetExtent
 * then turns that dimension into an interval measured from a base dimension, along its direction
 * or around its centre. The chain and stacking checks compare nothing but these intervals. A null
 * member or an empty extent means "does not fit" and reaches the caller as false or S_FALSE.
 */
#include "ZolQelDimensionToolbox.h"

#include <algorithm>
#include <optional>

#include "ZolDfuDSVToolbox.h"
#include "ZolDimensionKinds.h"
#include "ZolDimensionObject.h"
#include "ZolDimensionSystemObject.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIView.h"
#include "ZolPathElement.h"
#include "ZolQozTolerances.h"
#include "ZolSO.h"
#include "ZolViewObject.h"

HRESULT ZolQelDimensionToolbox::CheckViewForDim(const ZolIView_var& view)
{
  ZOL_CHECK_HANDLER(view, return E_INVALIDARG);
  int isLocked = 0;
  const HRESULT result = ZolDfuDSVToolbox::GetLockStatus(view, isLocked, 1);
  // An error of the query is passed on unchanged, so S_FALSE stands for a lock alone.
  return FAILED(result) ? result : isLocked ? S_FALSE : S_OK;
}

// ---- systems

namespace {

bool AreSame(double a, double b)
{
  return std::abs(a - b) < ZolQozTolerances().GetTolerance(ZolQozTolerances::Length);
}

/** What a dimension covers of the direction, or of the circle, in which another one measures. */
struct Extent {
  double from, to;
  bool isRound = false;
  double GetSize() const { return to - from; }
  /** It begins where the other one ends. */
  bool Follows(const Extent& other) const
  {
    // The remainder takes out full turns: a begin at 270 degrees and an end at -90 differ by 360,
    // which becomes 0, so they meet.
    return AreSame(isRound ? std::remainder(from - other.to, 2 * ZolPI) : from - other.to, 0);
  }
};

/** Nothing when they have no direction, centre or view in common. */
std::optional<Extent> GetExtent(const ZolDimensionObject& dimension, const ZolDimensionObject& base)
{
  const ZolDimensionFigure figure = dimension.GetFigure(), common = base.GetFigure();
  if (ZolViewObject::Find(&dimension) != ZolViewObject::Find(&base) || figure.shape != common.shape)
    return {};
  if (figure.shape == ZolDimensionFigure::Straight) {
    if (!figure.direction.IsParallel(common.direction)) return {};
    // Both ends are measured from the first point of the base along its direction. They may come
    // in either order, hence min and max: ends at 50 and 30 give the extent 30 to 50, which
    // follows a base from 0 to 30.
    const double first = (figure.e1 - common.e1) * common.direction,
                 second = (figure.e2 - common.e1) * common.direction;
    return Extent{std::min(first, second), std::max(first, second)};
  }
  if (figure.shape != ZolDimensionFigure::Arc || !AreSame(figure.d3.DistanceTo(common.d3), 0)) return {};
  // Angles count from the middle of the base. A base of 60 degrees covers -30 to 30; an arc of 40
  // degrees with its middle at 50 covers 30 to 70 and so follows it.
  const double middle = (common.middle - common.d3).GetAngleTo(figure.middle - figure.d3);
  return Extent{middle - figure.value / 2, middle + figure.value / 2, true};
}

/** Of a dimension itself, or of the one that its system follows. Null for what forms no system. */
ZolDimensionObject* FindMember(const ZolBaseUnknown_var& element)
{
  auto* const system = ZolSysDynamicCast<ZolDimensionSystemObject>(element);
  ZolDimensionObject* const dimension = system ? system->GetReference() : ZolDimensionObject::Find(element);
  // A negative kind marks a dimension that is neither a length nor an angle.
  return IsLengthOrAngleDim(dimension) < 0 ? nullptr : dimension;
}

}  // namespace

bool ZolQelDimensionToolbox::AllowAddToASystem(const ZolPathElement* path)
{
  return path && FindMember(path->GetLeafElement());
}

bool ZolQelDimensionToolbox::AllowToGroup(const ZolSO* paths)
{
  if (!paths || paths->GetSize() < 2) return false;
  const auto all = paths->GetPaths();
  const ZolDimensionObject* const first = FindMember(all.front()->GetLeafElement());
  // Direction and centre are not compared here, so GiveInfoToCreateSystem can still answer S_FALSE
  // for paths that pass.
  return first && std::ranges::all_of(all, [first](const ZolVar<ZolPathElement>& path) {
           const ZolDimensionObject* const member = FindMember(path->GetLeafElement());
           return member && IsAngleDim(member) == IsAngleDim(first) &&
                  ZolViewObject::Find(member) == ZolViewObject::Find(first);
         });
}

bool ZolQelDimensionToolbox::IsValidCombination(const ZolIDrwDimDimension_var& dimension,
                                                const ZolIDrwDimSystem_var& system,
                                                const ZolListValZolBaseUnknown_var& accepted)
{
  const auto* const target = ZolSysDynamicCast<ZolDimensionSystemObject>(system);
  const ZolDimensionObject* const joining = FindMember(dimension);
  const ZolDimensionObject* const reference = target ? target->GetReference() : nullptr;
  const std::optional<Extent> extent =
      joining && reference ? GetExtent(*joining, *reference) : std::optional<Extent>();
  // An extent exists only if the system and its reference do, so the target can be used from here
  // on. Outside a chain the common direction or centre is enough.
  if (!extent || !target->IsChained()) return extent.has_value();

  std::vector<ZolDimensionObject*> members = target->GetDimensionObjects();
  // Dimensions accepted earlier count as members, so a chain can grow by several in one selection.
  for (const ZolBaseUnknown_var& one : accepted)
    if (ZolDimensionObject* const member = FindMember(one)) members.push_back(member);
  return std::ranges::any_of(members, [&](const ZolDimensionObject* member) {
    const std::optional<Extent> other = GetExtent(*member, *reference);
    // Touching at either end will do: next to a member from 0 to 30, both 30 to 50 and -20 to 0
    // fit.
    return other && (extent->Follows(*other) || other->Follows(*extent));
  });
}

HRESULT ZolQelDimensionToolbox::GiveInfoToCreateSystem(const ZolListValZolBaseUnknown_var& dimensions,
                                                       ZolListValZolBaseUnknown_var& ordered, int& type,
                                                       ZolBaseUnknown_var& reference)
{
  struct Member {
    ZolBaseUnknown_var dimension;
    Extent extent;
  };
  std::vector<Member> members;
  // The list counts from 1. Its first dimension is only the base for measuring; the reference
  // handed out is chosen after sorting.
  const ZolDimensionObject* const base = dimensions.Size() ? FindMember(dimensions[1]) : nullptr;
  for (const ZolBaseUnknown_var& dimension : dimensions) {
    const ZolDimensionObject* const member = FindMember(dimension);
    const std::optional<Extent> extent = base && member ? GetExtent(*member, *base) : std::nullopt;
    // One misfit refuses the whole list, before any output has been touched.
    if (!extent) return S_FALSE;
    members.push_back({dimension, *extent});
  }
  if (members.size() < 2) return S_FALSE;

  std::ranges::stable_sort(members, {}, [](const Member& member) { return member.extent.from; });
  const auto isGap = [](const Member& one, const Member& next) { return !next.extent.Follows(one.extent); };
  // Around a centre a chain may begin anywhere.
  if (const auto gap = std::ranges::adjacent_find(members, isGap);
      gap != members.end() && gap->extent.isRound)
    std::rotate(members.begin(), gap + 1, members.end());
  // Searched again because the rotation may have closed the only gap. Arcs of -190 to -150, -30 to
  // 30 and 30 to 170 degrees break after the first; with that one moved to the end, -190 meets 170
  // across the full turn.
  const bool isChain = std::ranges::adjacent_find(members, isGap) == members.end();
  // Without a chain the smallest comes first and thereby becomes the reference.
  if (!isChain)
    std::ranges::stable_sort(members, {}, [](const Member& member) { return member.extent.GetSize(); });
  const auto shareEnd = [&](double Extent::*end) {
    return std::ranges::all_of(members, [&](const Member& member) {
      return AreSame(member.extent.*end, members.front().extent.*end);
    });
  };
  // All must share the same end: 0 to 30 and 0 to 50 are stacked, 10 to 20 and 5 to 40 are nested.
  const bool isOnOneLine = shareEnd(&Extent::from) || shareEnd(&Extent::to);
  type = isChain       ? ZolDimensionSystemObject::Chained
         : isOnOneLine ? ZolDimensionSystemObject::Stacked
                       : ZolDimensionSystemObject::Nested;
  // Appends without clearing, so the caller should pass an empty list.
  for (const Member& member : members) ordered.Append(member.dimension);
  reference = members.front().dimension;
  return S_OK;
}
