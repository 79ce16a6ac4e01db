/*
 * Lines up dimensions by grouping them into stacks and moving each line to a distance from a
 * reference. AlignDim reads every dimension into an Item, whose points are converted to the
 * reference view, and sorts the items into lengths, angles and radii. For each kind AlignKind
 * takes the first item as a seed, finds the stacks around it, has AlignStack move them and
 * MakeSystems join them if the style asks for that, and repeats this with what is left. The view,
 * the offsets and the style have to be set before AlignDim, since all the moves depend on them.
 */
#include "ZolQelLineUpEngine.h"

#include <algorithm>

#include "ZolDftModelToolbox.h"
#include "ZolDimensionKinds.h"
#include "ZolDimensionParts.h"
#include "ZolDrwCoordConverter.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolDrwSystemEngine.h"
#include "ZolIDft3DViewContext.h"
#include "ZolIDftViewMakeUp.h"
#include "ZolIDrwDimDimensionMdl.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolIDrwEltInView.h"
#include "ZolISheet.h"
#include "ZolQozTolerances.h"

static double GetTolerance() { return ZolQozTolerances().GetTolerance(ZolQozTolerances::Length); }
static bool IsNull(const ZolMathVector2D& vector) { return vector.Norm() < GetTolerance(); }
static bool AreSame(const ZolMathVector2D& a, const ZolMathVector2D& b) { return IsNull(a - b); }

static ZolMathVector2D GetUnit(ZolMathVector2D vector)
{
  // Too short a vector gives the null vector instead of a direction made of rounding errors.
  // Callers test for it with IsNull.
  return IsNull(vector) || vector.Normalize() ? ZolMathVector2D() : vector;
}

/** Whether a point lies on the line through another one. */
static bool IsOnLine(const ZolMathPoint2D& point, const ZolMathPoint2D& through, const ZolMathVector2D& along)
{
  // With a unit vector the cross product is the distance from the line: for (3, 2) and the line
  // through (0, 0) along (1, 0) its size is 2.
  return !IsNull(along) && std::abs((point - through) ^ along) < GetTolerance();
}

// ---- the line of a dimension

std::pair<ZolMathPoint2D, ZolMathVector2D> ZolDimLinePoints::GetNearest(const ZolMathPoint2D& point) const
{
  const double toFirst = point.DistanceTo(ends[0].place), toSecond = point.DistanceTo(ends[1].place),
               toMiddle = point.DistanceTo(middle);
  // Ties go to the first end, then to the second one; the middle has to be strictly nearer than
  // both.
  if (toFirst <= toSecond && toFirst <= toMiddle) return {ends[0].place, ends[0].away};
  if (toSecond <= toMiddle) return {ends[1].place, ends[1].away};
  return {middle, middleAway};
}

// Gives the ends, the middle and the centre in the view of the dimension itself, each end with the
// direction in which the line moves away; Read converts them. It fails without a dimension or
// without its extension lines.
bool ZolQelLineUpEngine::GetDimLinePoints(const ZolIDrwDimDimension_var& dimension, ZolDimLinePoints& points)
{
  ZolIDrwDimExtensionLine_var extension;
  ZOL_CHECK_HANDLER(dimension, return false);
  dimension->GetExtLine(extension);
  ZOL_CHECK_HANDLER(extension, return false);
  ZolMathPoint2D places[2], anchors[2], apex, center;
  int shape = 0;
  ZolDrwDimDimensionGraphicServices::GetDimLinePoints(dimension, places[0], places[1], apex, shape);
  extension->GetPoints(anchors[0], anchors[1], center);
  const ZolMathPoint2D middle = places[0] + (places[1] - places[0]) * 0.5;

  if (IsAngleDim(dimension)) {
    double angle = 0;
    dimension->GetMeasuredValue(angle);
    points.center = apex;
    for (int i = 0; i < 2; ++i) {
      // The line of an angle is an arc about the apex, so at each end the way outwards and the
      // extension line are the same ray.
      const ZolMathVector2D radial = GetUnit(places[i] - apex);
      points.ends[i] = {places[i], radial, radial};
    }
    // Beyond half a turn the middle of the chord lies opposite the middle of the arc. With ends at
    // 0 and 270 degrees the chord points to 315, the arc has its middle at 135, and the sign turns
    // one into the other. At exactly half a turn the chord runs through the apex and the direction
    // is null, which FindAngleStacks checks for.
    points.middleAway = GetUnit(middle - apex) * (angle > ZolPI ? -1 : 1);
    points.middle = apex + points.middleAway * places[0].DistanceTo(apex);
    return true;
  }

  const ZolMathVector2D across = GetUnit((places[1] - places[0]).Turned90());
  const auto getAway = [&](int i) {
    // Both ends in one place leave no line to stand across, so the direction between the anchors
    // serves instead.
    if (IsNull(across)) return GetUnit(anchors[1] - anchors[0]);
    double side = across * (places[i] - anchors[i]);
    // A line on its geometry has no side: right or up then.
    if (std::abs(side) < GetTolerance())
      side = std::abs(across.GetX()) > GetTolerance() ? across.GetX() : across.GetY();
    // Points from the geometry to the line, whichever way Turned90 turns. With anchors at (0, 0)
    // and (20, 0) and the line at height 10, across is (0, 1) with side 10 or (0, -1) with side
    // -10, and both give (0, 1).
    return side < 0 ? -across : across;
  };
  // The extension direction is null where the line touches its anchor. FindLengthStacks does not
  // join dimensions at such an end.
  for (int i = 0; i < 2; ++i) points.ends[i] = {places[i], getAway(i), GetUnit(places[i] - anchors[i])};
  const bool isFirstLonger = places[0].DistanceTo(anchors[0]) >= places[1].DistanceTo(anchors[1]);
  points.middle = middle;
  // The middle follows the end with the longer extension line, or the first end if both are equal.
  points.middleAway = points.ends[isFirstLonger ? 0 : 1].away;
  points.center = center;
  return true;
}

// ---- views

/** Over the sheet; through space when a view lies on none. */
template <class InSpace, class InView>
static bool Convert(const ZolIView_var& from, const ZolIView_var& to, InView& value)
{
  ZOL_CHECK_HANDLER(from && to, return false);
  ZolISheet_var source, target;
  from->GetSheet(source);
  to->GetSheet(target);
  const ZolDrwCoordConverter start(from), end(to);
  // Without a common sheet the way leads through space. A failure in either step is reported, so
  // the value must not be used then.
  if (!source || !target) {
    InSpace inSpace;
    return SUCCEEDED(start.ViewToSpace(value, inSpace)) && SUCCEEDED(end.SpaceToView(inSpace, value));
  }
  // Sheet coordinates mean something on one sheet only, so views on two different sheets are
  // refused.
  ZOL_CHECK_TRUE(source->IsEqual(target), return false);
  start.ViewToSheet(value);
  end.SheetToView(value);
  return true;
}

bool ZolQelLineUpEngine::ConvertFromViewToView(const ZolIView_var& from, const ZolIView_var& to,
                                               ZolMathPoint2D& point)
{
  return Convert<ZolMathPoint>(from, to, point);
}

bool ZolQelLineUpEngine::ConvertFromViewToView(const ZolIView_var& from, const ZolIView_var& to,
                                               ZolMathVector2D& vector)
{
  return Convert<ZolMathVector>(from, to, vector);
}

double ZolQelLineUpEngine::GetAnnotationScale(const ZolIView_var& view)
{
  double scale = 1;
  ZolIDftViewMakeUp_var makeUp;
  if (!ZolIDft3DViewContext_var(view) && SUCCEEDED(ZolFindViewMakeUp(view, makeUp)) && makeUp)
    makeUp->GetScale(scale);
  // Callers divide by this, hence 1 instead of 0. Views in 3D and views without a make-up keep the
  // 1 from above.
  return scale ? scale : 1;
}

// ---- what is lined up

bool ZolQelLineUpEngine::AppendDimToAlign(const std::vector<ZolIDrwDimDimension_var>& dimensions)
{
  _dimensions.insert(_dimensions.end(), dimensions.begin(), dimensions.end());
  return !dimensions.empty();
}

bool ZolQelLineUpEngine::AppendDimToAlign(const ZolIDrwDimDimension_var& dimension)
{
  ZOL_CHECK_HANDLER(dimension, return false);
  _dimensions.push_back(dimension);
  return true;
}

ZolIDrwDimDimension_var ZolQelLineUpEngine::GetDimToAlign(int index) const
{
  // The index counts from 1, so 1 gives the first dimension and GetNbDimToAlign() the last one.
  ZOL_CHECK_TRUE(index >= 1 && index <= GetNbDimToAlign(), return {});
  return _dimensions[index - 1];
}

HRESULT ZolQelLineUpEngine::SetReference(const ZolIView_var& view, const ZolMathPoint2D& point)
{
  ZOL_CHECK_HANDLER(view, return E_UNEXPECTED);
  _view = view;
  _reference = point;
  return S_OK;
}

// Fills an item with the points of a dimension, converted to the reference view. item.view remains
// the dimension's own view, which MoveDimLine needs for the way back. AlignStack calls this again
// after a move, because the stored points are then out of date.
bool ZolQelLineUpEngine::Read(const ZolIDrwDimDimension_var& dimension, Item& item) const
{
  const ZolIDrwEltInView_var element = dimension;
  ZOL_CHECK_HANDLER(element, return false);
  element->GetView(item.view);
  item.dimension = dimension;
  if (!item.view || !GetDimLinePoints(dimension, item.points)) return false;
  bool isConverted = true;
  item.points.Apply([&](auto& value) {
    isConverted = isConverted && ConvertFromViewToView(item.view, _view, value);
    // A conversion between views of different scales changes the length of a vector, while the
    // projections in Align and in the search for stacks count on unit length.
    if constexpr (std::is_same_v<decltype(value), ZolMathVector2D&>) value.Normalize();
  });
  return isConverted;
}

bool ZolQelLineUpEngine::AlignDim()
{
  if (_dimensions.empty()) return false;
  std::vector<Item> kinds[3];
  for (const ZolIDrwDimDimension_var& dimension : _dimensions) {
    const int kind = IsLengthOrAngleOrRadiusDim(dimension);
    if (kind < Length || kind > Radius) {
      ZolCheckFailed("", "Unknown return code for IsLengthOrAngleOrRadiusDim method");
      continue;
    }
    Item item;
    // A dimension that cannot be read or converted is left out and stays where it is.
    if (Read(dimension, item)) kinds[kind].push_back(item);
  }
  for (const Kind kind : {Length, Angle, Radius}) AlignKind(kind, std::move(kinds[kind]));
  return true;
}

void ZolQelLineUpEngine::AlignKind(Kind kind, std::vector<Item> items)
{
  // Each round takes out at least one item, either the lone seed or the members of a stack, so the
  // loop ends. Seed, members and done point into items, which therefore must not change before the
  // swap at the end of the round.
  while (!items.empty()) {
    const Item& seed = items.front();
    std::vector<Stack> stacks = kind == Length  ? FindLengthStacks(seed, items)
                                : kind == Angle ? FindAngleStacks(seed, items)
                                                : FindRadiusStacks(seed, items);
    // A single member has nothing to be spaced from. If no stack remains, the seed is a lone one
    // and goes to the reference by itself.
    std::erase_if(stacks, [](const Stack& stack) { return stack.members.size() < 2; });
    if (stacks.empty() && !(_style & LeavesLoneOnes))
      Align(kind, seed, _reference, 0, _baseLength, _baseAngle, {});

    // A seed that is in none of its stacks is left for the next ones.
    std::vector<const Item*> done, taken;
    if (stacks.empty()) done.push_back(&seed);
    // A dimension can belong to several stacks, for instance one at each end of the seed, and is
    // then moved with each of them. The shared list of taken ones keeps it from joining a second
    // system of this round.
    for (Stack& stack : stacks) {
      AlignStack(kind, stack);
      MakeSystems(stack, taken);
      for (const Member& member : stack.members) done.push_back(member.item);
    }
    std::vector<Item> left;
    for (const Item& item : items)
      if (!std::ranges::count(done, &item)) left.push_back(item);
    items.swap(left);
  }
}

// ---- what belongs together

std::vector<ZolQelLineUpEngine::Stack> ZolQelLineUpEngine::FindLengthStacks(const Item& seed,
                                                                            const std::vector<Item>& items)
{
  const auto& [first, second] = seed.points.ends;
  const ZolMathVector2D along = GetUnit(second.place - first.place);
  if (IsNull(along) || IsNull(first.extension) || IsNull(second.extension)) return {};
  // Measures along the line of the seed from its first end, so the seed reaches from 0 to length.
  const auto at = [&](const ZolMathPoint2D& point) { return (point - first.place) * along; };
  const double length = at(second.place);

  // Beside the seed, or over it, from each of its extension lines; and one within the other.
  Stack outer1{ByFirstEnd, {}}, inner1{ByFirstEnd, {{&seed, length}}}, inner2{BySecondEnd, {{&seed, length}}},
      outer2{BySecondEnd, {}}, nested{ByMiddle, {{&seed, length}}};
  std::vector<std::pair<double, double>> covered{{0, length}};
  for (const Item& item : items) {
    const ZolDimLinePoints& other = item.points;
    // One direction in common with the seed is enough. Dimensions on the opposite side of the
    // geometry usually have none and form stacks of their own.
    const bool isAlike = AreSame(other.ends[0].extension, first.extension) ||
                         AreSame(other.ends[1].extension, second.extension) ||
                         AreSame(other.middleAway, seed.points.middleAway);
    if (&item == &seed || !item.view->IsEqual(seed.view) || !isAlike) continue;

    const auto joins = [&](const ZolDimLinePoints::End& shared, double from, Stack& below, Stack& above) {
      for (int i = 0; i < 2; ++i) {
        if (IsNull(other.ends[i].extension) || !IsOnLine(other.ends[i].place, shared.place, shared.extension))
          continue;
        // For a seed from 0 to 20, a dimension from its first extension line to 30 has 30 and goes
        // above, one to -10 goes below with 10. From the second line, an end at 5 gives 5 - 20 =
        // -15, so it goes below with 15 beside the seed, which has 20 there.
        const double far = at(other.ends[1 - i].place) - from;
        if (far < 0) below.members.push_back({&item, -far});
        if (far > 0) above.members.push_back({&item, far});
        return true;
      }
      return false;
    };
    // The first extension line is tried first, so a dimension that shares both is stacked at the
    // first end alone. One that shares either line is not considered for nesting.
    if (joins(first, 0, outer1, inner1) || joins(second, length, inner2, outer2)) continue;
    const auto [low, high] = std::minmax({at(other.ends[0].place), at(other.ends[1].place)});
    const double tolerance = GetTolerance();
    const bool overlaps = std::ranges::any_of(covered, [=, low = low, high = high](const auto& interval) {
      const double atLow = interval.first - low, atHigh = interval.second - high;
      // Both differences with the same sign mean that the interval is shifted rather than nested.
      // Against (0, 20), the interval (5, 15) gives -5 and 5 and fits inside, (-5, 25) gives 5 and
      // -5 and fits around, but (5, 25) gives -5 and -5 and is refused.
      return (atLow > tolerance && atHigh > tolerance) || (atLow < -tolerance && atHigh < -tolerance);
    });
    if (high - low <= tolerance || overlaps) continue;
    covered.emplace_back(low, high);
    // Of intervals that lie within each other, the outer one does not end before the inner one, so
    // sorting by the upper end puts the inner ones nearer to the geometry.
    nested.members.push_back({&item, high});
  }
  return {outer1, inner1, inner2, outer2, nested};
}

std::vector<ZolQelLineUpEngine::Stack> ZolQelLineUpEngine::FindAngleStacks(const Item& seed,
                                                                           const std::vector<Item>& items)
{
  // Two stacks for each end of the seed, one for either side of that ray, because angles on
  // different sides of it do not lie over each other.
  Stack sides[2][2] = {{{ByFirstEnd, {}}, {ByFirstEnd, {}}}, {{BySecondEnd, {}}, {BySecondEnd, {}}}};
  Stack bisector{ByMiddle, {}};
  if (IsNull(seed.points.middleAway)) return {};
  for (const Item& item : items) {
    if (!item.view->IsEqual(seed.view) || IsNull(item.points.middleAway)) continue;
    // Half the angle, and on which side of an end the dimension lies.
    const auto measure = [&item](int end, int& sense) {
      double toMiddle, toOther;
      ZolMathVectorsToAngles(item.points.ends[end].away, item.points.middleAway,
                             item.points.ends[1 - end].away, toMiddle, toOther, sense);
      return toOther - toMiddle;
    };
    const auto isOn = [](const ZolMathPoint2D& place, const ZolMathVector2D& along,
                         const ZolMathPoint2D& through, const ZolMathVector2D& line) {
      return IsOnLine(place, through, line) && std::abs(along ^ line) < GetTolerance();
    };
    int sense = 0;
    for (int side = 0; side < 2; ++side)
      for (int end = 0; end < 2; ++end) {
        const auto &line = seed.points.ends[side], &other = item.points.ends[end];
        // The seed enters through its own ends, the first one for side 0 and the second one for
        // side 1. Others need an end on the same ray.
        if (&item == &seed ? side != end : !isOn(other.place, other.away, line.place, line.away)) continue;
        const double value = measure(end, sense);
        sides[side][sense == -1 ? 0 : 1].members.push_back({&item, value});
      }
    // Angles with a common bisector lie within each other. The seed passes this test too, so it is
    // a member of the stack.
    if (isOn(item.points.middle, item.points.middleAway, seed.points.middle, seed.points.middleAway))
      bisector.members.push_back({&item, measure(1, sense)});
  }
  return {sides[0][0], sides[0][1], sides[1][0], sides[1][1], bisector};
}

std::vector<ZolQelLineUpEngine::Stack> ZolQelLineUpEngine::FindRadiusStacks(const Item& seed,
                                                                            const std::vector<Item>& items)
{
  // Radii about one centre make up a single stack, ordered by the measured radius. The seed meets
  // the test itself and is included.
  Stack concentric{ByMiddle, {}};
  for (const Item& item : items) {
    if (!item.view->IsEqual(seed.view) || item.points.center.DistanceTo(seed.points.center) >= GetTolerance())
      continue;
    double radius = 0;  // its line may lie beside the circle
    item.dimension->GetMeasuredValue(radius);
    concentric.members.push_back({&item, radius});
  }
  return {concentric};
}

// ---- moves

/** An extension line that runs against the longer one gives no direction. */
ZolMathVector2D ZolQelLineUpEngine::GetAway(const Item& item, Guide guide)
{
  constexpr int Against = 2;
  if (guide == ByMiddle) return item.points.middleAway;
  int sides[2] = {1, 1};
  const ZolIDrwDimDimensionMdl_var model = item.dimension;
  if (model) model->GetExtensionSides(sides[0], sides[1]);
  const int end = guide == ByFirstEnd ? 0 : 1;
  // Without a model both sides stay 1, so the end gives its own direction.
  if (sides[end] != Against) return item.points.ends[end].away;
  // If just this end runs against the other one, the other end's direction is taken. If both do,
  // there is no better one and the own direction is reversed.
  return sides[1 - end] == Against ? -item.points.ends[end].away : item.points.ends[1 - end].away;
}

void ZolQelLineUpEngine::Sort(std::vector<Member>& members)
{
  for (Member& member : members) {
    const auto isSame = [&](const Member& other) {
      return std::abs(other.value - member.value) <= GetTolerance();
    };
    // Values within the tolerance take over the value of the first such member, so that the sort
    // sees them as equal and leaves them in the order of the selection. Comparing with a tolerance
    // inside the sort would not be a consistent order. The search finds at least the member
    // itself.
    member.value = std::ranges::find_if(members, isSame)->value;
  }
  std::ranges::stable_sort(members, {}, &Member::value);
}

void ZolQelLineUpEngine::AlignStack(Kind kind, Stack& stack)
{
  Sort(stack.members);
  // A copy, because Read renews its points after each move while the shared items stay as they
  // were.
  Item first = *stack.members.front().item;
  Read(first.dimension, first);  // another stack may have moved it
  if (!(_style & LeavesFirstOnes)) {
    // The side before the move. It is given to Align explicitly, so that it can be compared with
    // the side on which the line then stands.
    const ZolMathVector2D former = GetAway(first, stack.guide);
    Align(kind, first, _reference, 0, _baseLength, _baseAngle, former);
    Read(first.dimension, first);
    // It may have gone over to the other side of its geometry.
    if (GetAway(first, stack.guide) * former < 0)
      Align(kind, first, _reference, 0, _baseLength, _baseAngle, GetAway(first, stack.guide));
    Read(first.dimension, first);
  }

  // From here on the first member's line is the reference, taken where the guide of the stack
  // meets it. The others are thus spaced from its present place, whether or not it was moved.
  const ZolMathPoint2D reference = kind == Radius || stack.guide == BySecondEnd ? first.points.ends[1].place
                                   : stack.guide == ByFirstEnd                  ? first.points.ends[0].place
                                                                                : first.points.middle;
  int step = 0;
  for (std::size_t i = 1; i < stack.members.size(); ++i) {
    const Item& item = *stack.members[i].item;
    // For a plain, a plain, a cumulated and a plain dimension the steps are 0, 1, 1 and 2. With a
    // spacing of 7 they stand at 0, 7, 7 and 14 millimetres from the first one.
    if (!ZolIsCumulated(item.dimension)) ++step;  // else it stands in the place of the one before it
    // The base offsets are 0 because the first member has already taken them up. Its direction is
    // used for the whole stack, which keeps all members on one side.
    Align(kind, item, reference, step, 0, 0, GetAway(first, stack.guide));
  }
}

void ZolQelLineUpEngine::MakeSystems(const Stack& stack, std::vector<const Item*>& taken) const
{
  enum { Stacked = 2, Cumulated = 3, Nested = 4 };
  enum { InPlace = 0, AtReference = 4, AtDefault = 1 };
  // Cumulated dimensions and plain ones do not share a system, so a mixed stack can give two.
  for (const bool isCumulated : {false, true}) {
    if (!(_style & (isCumulated ? CumulatesInSystems : StacksInSystems))) continue;
    std::vector<const Item*> items;
    for (const Member& member : stack.members)
      if (ZolIsCumulated(member.item->dimension) == isCumulated) items.push_back(member.item);
    const auto cut = std::erase_if(items, [&](const Item* item) { return std::ranges::count(taken, item); });
    // Three dimensions of which two are already in a system leave one, and that is not enough for
    // another system. A group that has lost none is joined even if it has a single member.
    if (items.empty() || (cut && items.size() < 2)) continue;
    ZolListValZolBaseUnknown_var dimensions;
    for (const Item* item : items) dimensions.Append(item->dimension);
    const int type = isCumulated ? Cumulated : stack.guide == ByMiddle ? Nested : Stacked;
    const std::unique_ptr<ZolDrwSystemEngine> system(ZolDrwSystemEngine::Create(
        dimensions, type, InPlace, 0, isCumulated ? AtDefault : AtReference, 0, 1));
    ZOL_CHECK_PTR(system, return );
    taken.insert(taken.end(), items.begin(), items.end());
    if (isCumulated && (_style & AddsFunnels)) system->SetAutoFunnel(true);
    ZOL_CHECK_TRUE(SUCCEEDED(system->AlignValues()), return );
  }
}

void ZolQelLineUpEngine::Align(Kind kind, const Item& item, const ZolMathPoint2D& reference, int step,
                               double baseLength, double baseAngle, const ZolMathVector2D& away) const
{
  // Spacings are millimetres on the sheet, and the division turns them into units of the view:
  // base 10, step 2 and spacing 7 at scale 0.5 give (10 + 14) / 0.5 = 48.
  const double offset = (baseLength + step * _offsetLength) / GetAnnotationScale(_view);
  const ZolDimLinePoints& points = item.points;
  if (kind == Length) {
    const auto& [through, along] = points.GetNearest(reference);
    // The foot is level with the reference but keeps its place along the dimension line. For an
    // end at (0, 10) with direction (0, 1) and the reference at (5, 3) it is (0, 3), and an offset
    // of 10 leads to (0, 13). Without a given direction the one of the nearest point is used.
    const ZolMathPoint2D foot = through + along * ((reference - through) * along);
    MoveDimLine(item, foot + (IsNull(away) ? along : away) * offset);
  } else if (kind == Angle) {
    // The arc gets the radius at which the reference lies, plus the offset: a reference 30 from
    // the apex and an offset of 7 make 37. The base angle plays no part here.
    MoveDimLine(item, points.center + points.ends[0].away * (reference.DistanceTo(points.center) + offset));
  } else {
    // Radii fan out about their centre, so the step counts degrees and the length offsets are not
    // used: step 2 with a spacing of 15 turns the reference by 30 degrees.
    const double angle = (baseAngle + step * _offsetAngle) * ZolDegreeToRadian;
    MoveDimLine(item,
                ZolMathTransformation2D(angle, points.center, ZolMathTransformation2D::Rotation) * reference);
  }
}

void ZolQelLineUpEngine::MoveDimLine(const Item& item, const ZolMathPoint2D& to) const
{
  constexpr int LineAlone = 2;
  ZolMathPoint2D place = to;
  // The target was worked out in the reference view, but Move gets it in the view of the
  // dimension. If it cannot be converted, the dimension stays in place.
  if (ConvertFromViewToView(_view, item.view, place)) item.dimension->Move(place, LineAlone, 0);
}
