/*
 * Lets the user choose where an extension line touches an element that offers several anchor
 * points. Initialize keeps the dimension and copies of its one or two selections, in the order of
 * the extension lines. When a manipulator sends its request through the layout,
 * OnAmbiguityInfoRequest fills each extension line of the skeleton with the possible anchors. Once
 * one is chosen, ApplyAnchorChoice writes it into the caller's selections, which must be as many
 * as those given to Initialize.
 */
#include "ZolDimAmbiguity.h"

#include "IDMCircle2D.h"
#include "IDMEllipse2D.h"
#include "ZolAnnSelection.h"
#include "ZolDimAgentNotifs.h"
#include "ZolDimServices.h"
#include "ZolDimensionParts.h"
#include "ZolDimensionSkeleton.h"
#include "ZolDrwDimType.h"
#include "ZolFrmLayout.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionMdl.h"
#include "ZolQozTolerances.h"

ZOL_REGISTER(ZolDimAmbiguity, Implementation, ZolEventSubscriber, "ZolNull");

ZolDimAmbiguity::ZolDimAmbiguity()
{
  // The request goes through the current layout, so the manipulator needs no pointer to this
  // object. The skeleton to fill arrives as the callback's second argument.
  AddCallback(ZolFrmLayout::GetCurrentLayout(), ZolDimAgentAmbiguityInfoRequest::ClassName(),
              &ZolDimAmbiguity::OnAmbiguityInfoRequest);
}

ZolDimAmbiguity::~ZolDimAmbiguity() = default;

/** A dimension is made of one or two. */
static bool HasRightSize(const ZolListPtrZolAnnSelection& selections)
{
  const bool isRight = selections.Size() == 1 || selections.Size() == 2;
  if (!isRight) ZolCheckFailed("BOOL IS FALSE", "Wrong list size");
  return isRight;
}

// A failed query counts as not reversed, and so does a dimension that is not an angle, for which
// the service succeeds with the flag left false.
bool ZolDimAmbiguity::IsReversed() const
{
  bool isReversed = false;
  return SUCCEEDED(ZolDimServices::IsAngleSectorReversed(_dimension, isReversed)) && isReversed;
}

HRESULT ZolDimAmbiguity::Initialize(const ZolListPtrZolAnnSelection& selections,
                                    const ZolBaseUnknown_var& dimension)
{
  const ZolIDrwDimDimension_var measured = dimension;
  ZOL_CHECK_PTR(measured, return E_UNEXPECTED);
  if (!HasRightSize(selections)) return E_FAIL;
  // All checks come before the first assignment, so a refused call leaves the earlier dimension
  // and selections in place.
  ZOL_CHECK_HANDLER(ZolGetDimensionLine(measured), return E_UNEXPECTED);

  _dimension = dimension;
  _selections.clear();
  for (const ZolAnnSelection* const selection : selections) _selections.emplace_back(selection->Duplicate());
  // For a reversed angle sector the first extension line belongs to the second selection. After
  // the swap, index i means the same in _selections and in GetExtensionLine.
  if (_selections.size() == 2 && IsReversed()) std::swap(_selections[0], _selections[1]);
  return S_OK;
}

// ---- the manipulator asks

/** Whether the extension line may touch the element anywhere: a free curve measured by a straight line must be opposite to
 * a line for that. */
static bool TakesDirection(const ZolIDrwDimDimensionMdl_var& dimension, int type, int otherType)
{
  int measure = 0, representation = 0;
  ZolBaseUnknown_var reference;
  double angle = 0;
  if (dimension) dimension->GetMeasuringMode(measure, representation, reference, angle);
  const bool isStraight = representation == ZolDrwDimRepLinear || representation == ZolDrwDimRepIsometric;
  return !isStraight || type != ZolAnn2DGeometry::OtherCurve || otherType == ZolAnn2DGeometry::Line;
}

void ZolDimAmbiguity::OnAmbiguityInfoRequest(const char*, void* skeleton, ZolNotification*, void*, int)
{
  auto* const dimension = static_cast<ZolDimensionSkeleton*>(skeleton);
  ZOL_ENSURE_PTR(dimension);
  // Nothing can be answered before Initialize has succeeded.
  if (_selections.empty()) {
    ZolCheckFailed("BOOL IS FALSE", "Wrong number of selections");
    return;
  }
  int type = ZolDrwDimNone;
  dimension->GetDimType(type);
  const int count = static_cast<int>(_selections.size());
  for (int i = 0; i < count; ++i) {
    ZolExtensionLineSkeleton* const line = dimension->GetExtensionLine(i);
    if (!line) return;
    // The test of the count must come first: with a single selection, 1 - i would be 1 and point
    // past the end of _selections.
    const bool takesDirection = count == 1 || TakesDirection(_dimension, _selections[i]->Get2DType(),
                                                             _selections[1 - i]->Get2DType());
    const std::vector<ZolMathPoint2D> points = _selections[i]->GetListOfAnchorPoint(
        type, count, takesDirection ? &line->GetAmbiguityDirectionInView() : nullptr);
    std::vector<AmbiguitySolving> anchors;
    // One point or none leaves nothing to choose, so the line then gets an empty list.
    // ApplyAnchorChoice reports such a list as an error.
    if (points.size() > 1)
      for (const ZolMathPoint2D& point : points) anchors.push_back({point});
    line->SetAnchorPossibility(std::move(anchors));
  }
}

// ---- the user has chosen

HRESULT ZolDimAmbiguity::ApplyAnchorChoice(const ZolListPtrZolAnnSelection& selections,
                                           ZolExtensionLineSkeleton* line)
{
  ZOL_CHECK_PTR(line, return E_UNEXPECTED);
  if (!HasRightSize(selections)) return E_FAIL;
  const int count = selections.Size();
  if (count != static_cast<int>(_selections.size())) {
    ZolCheckFailed("BOOL IS FALSE", "Wrong list size");
    return E_FAIL;
  }
  // The caller's list is still in the order of selection, unlike _selections, so the reversal is
  // applied here. Line number 1 means the second selection in a normal sector and the first in a
  // reversed one. The list counts from 1, hence the indices 2 and 1.
  const bool isSecond = count == 2 && (line->GetLdrNumber() == 1) != IsReversed();
  ZolAnnSelection* const selection = selections[isSecond ? 2 : 1];
  ZOL_CHECK_PTR(selection, return E_UNEXPECTED);
  const AmbiguitySolving* const chosen = line->FindChosenAnchor();
  if (!chosen) {
    ZolCheckFailed("BOOL IS FALSE", line->GetAnchorPossibility().empty() ? "Failed to GetAnchorPossibility"
                                                                         : "Failed to get user wish");
    return E_FAIL;
  }
  selection->SetAmbiguityPoint(chosen->anchor);
  selection->SetInfo(GetCenterInfo(selection->GetElement(), chosen->anchor));
  return S_OK;
}

// Tells whether the anchor is the centre of a circle or ellipse: 1 when it lies within the length
// tolerance of the centre, 0 when it is elsewhere, 2 when the geometry has no centre or is null.
int ZolDimAmbiguity::GetCenterInfo(const ZolBaseUnknown_var& geometry, const ZolMathPoint2D& point)
{
  enum { OtherPoint = 0, Center = 1, NoCenter = 2 };
  ZOL_CHECK_PTR(geometry, return NoCenter);
  const IDMCircle2D_var circle = geometry;
  const IDMEllipse2D_var ellipse = geometry;
  if (!circle && !ellipse) return NoCenter;
  double center[2] = {}, radius = 0, axis[2], ratio = 0;
  if (FAILED(circle ? circle->GetCircleData(center, radius) : ellipse->GetEllipseData(center, axis, ratio)))
    ZolCheckFailed("BOOL IS FALSE", circle ? "Failed to GetCircleData" : "Failed to GetEllipseData");
  const double tolerance = ZolQozTolerances(geometry).GetTolerance(ZolQozTolerances::Length);
  return point.DistanceTo(ZolMathPoint2D(center)) < tolerance ? Center : OtherPoint;
}
