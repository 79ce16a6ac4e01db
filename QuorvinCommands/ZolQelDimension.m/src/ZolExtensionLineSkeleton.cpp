/*
 * Works out where one extension line of a dimension starts and ends, and builds previews of it and
 * of the anchors it could be attached to. Update reads the dimension, places the two ends, finds
 * the anchor in use and then places the anchor markers, in that order, because each step needs the
 * one before. With a converter the results are in sheet coordinates, without one in those of the
 * view. The previews and the overrun position use what the last Update has stored.
 */
#include "ZolExtensionLineSkeleton.h"

#include "Zol2DReps.h"
#include "ZolDimensionGeometry.h"
#include "ZolDimensionKinds.h"
#include "ZolDrwCoordConverter.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolDrwQDimUIServices.h"
#include "ZolError.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolQozTolerances.h"

ZolExtensionLineSkeleton::ZolExtensionLineSkeleton(int line, const ZolIDrwDimDimension_var& dimension,
                                                   const ZolDrwCoordConverter* converter)
    : _line(line)
{
  // The number later indexes arrays of two, so anything but 0 and 1 is refused before the first
  // update.
  if (line < 0 || line > 1) {
    ZolDrwError::Raise("ZolExtensionLineSkeleton_WrongExtensionLineReference", "VelmoraCommandsErrorCatalog",
                       0);
    return;
  }
  Update(dimension, converter);
}

// ---- geometry

static ZolMathPoint2D Turn(const ZolMathPoint2D& point, const ZolMathPoint2D& centre, double angle)
{
  return ZolMathTransformation2D(angle, centre, ZolMathTransformation2D::Rotation) * point;
}

// Can be called again whenever the dimension changes. It fails without a dimension or extension
// lines, and leaves the stored geometry alone in that case.
HRESULT ZolExtensionLineSkeleton::Update(const ZolIDrwDimDimension_var& dimension,
                                         const ZolDrwCoordConverter* converter)
{
  if (!dimension) return E_FAIL;
  ZolIDrwDimExtensionLine_var lines;
  dimension->GetExtLine(lines);
  if (!lines) return E_FAIL;

  ZolMathPoint2D e1, e2, centre, d1, d2, unused;
  lines->GetPoints(e1, e2, centre);
  int shape = 0;
  ZolDrwDimDimensionGraphicServices::GetDimLinePoints(dimension, d1, d2, unused, shape);
  const int type = dimension->GetDimType();
  const bool isAtSecondEnd = _line == 1 || ZolHasOneExtensionLine(type);
  ZolMathPoint2D anchor = isAtSecondEnd ? e2 : e1, end = isAtSecondEnd ? d2 : d1;
  // The line of a half dimension begins in the middle: this one ends where the other half would.
  const bool isLineCut = shape == ZolDimensionFigure::Straight && dimension->GetHalfDimension();
  // With d1 at (0, 0) and d2 at (10, 0), the end becomes (-10, 0), the mirror image of d2.
  if (isLineCut && !isAtSecondEnd) end = d1 - (d2 - d1);

  _formType = ZolGetExtensionForm(type);
  if (!isAtSecondEnd && IsCtrOneSymbolDim(dimension)) _formType = NoLine;  // it begins at the centre
  // Only a straight line sets it again, so an empty direction marks a curved or absent line for
  // the methods below.
  _direction.reset();
  // Any form but a straight one starts with a zero vector, which cannot be normalised. That case,
  // like a line without length, falls back to the normal of the dimension line. It is settled
  // before the conversion, so it stays in view axes.
  _ambiguityDirection = _formType == Straight ? end - anchor : ZolMathVector2D();
  if (_ambiguityDirection.Normalize()) {
    _ambiguityDirection = (d2 - d1).Turned90();
    _ambiguityDirection.Normalize();
  }
  if (converter)
    for (ZolMathPoint2D* point : {&anchor, &end, &centre}) converter->ViewToSheet(*point);

  // Measured after the conversion, so the length compared is the one in the coordinates of the
  // result.
  if (anchor.DistanceTo(end) <= ZolQozTolerances(dimension).GetTolerance(ZolQozTolerances::Length))
    _formType = NoLine;
  if (_formType == NoLine) {
    // Both ends coincide and the anchors are left as they were, since nothing can be placed along
    // a line that is not there.
    _blankingPoint = _overrunPoint = end;
    return S_OK;
  }

  const double blanking = PlaceEnds(dimension, converter, anchor, end, centre);
  DetermineCurrentlyAttached(blanking, converter);
  ComputeAmbiguityRepPosition(converter, 0);
  return S_OK;
}

// Places the visible ends: the blanking leaves a gap after the anchor, and the overrun passes the
// dimension line. Returns the scaled blanking, with which the caller finds its way back to the
// anchor.
double ZolExtensionLineSkeleton::PlaceEnds(const ZolIDrwDimDimension_var& dimension,
                                           const ZolDrwCoordConverter* converter,
                                           const ZolMathPoint2D& anchor, const ZolMathPoint2D& end,
                                           const ZolMathPoint2D& centre)
{
  double blankings[] = {2, 2}, overruns[] = {2, 2};
  ZolDrwDimDimensionGraphicServices::GetExtLineVisualBlankings(dimension, blankings[0], blankings[1]);
  ZolDrwDimDimensionGraphicServices::GetExtLineVisualOverruns(dimension, overruns[0], overruns[1]);
  // Blankings and overruns are in sheet millimetres. They need no scale in sheet coordinates, but
  // in the view they take the length of a millimetre there.
  const double millimetre =
      converter ? 1 : ZolDrwCoordConverter(ZolDrwQDimUIServices::GetViewFromDim(dimension)).GetMillimetre();
  const double blanking = blankings[_line] * millimetre, overrun = overruns[_line] * millimetre;

  if (_formType == Straight) {
    _direction = ZolMathDirection2D(end - anchor);
    // With the anchor at (0, 0), the end at (0, 20) and both distances 2, the line is drawn from
    // (0, 2) to (0, 22).
    _blankingPoint = anchor + *_direction * blanking;
    _overrunPoint = end + *_direction * overrun;
  } else {
    const double radius = anchor.DistanceTo(centre);
    const double sense = ((anchor - centre) ^ (end - centre)) < 0 ? -1 : 1;
    // An arc length divided by the radius is the angle to turn: 2 on a radius of 40 gives 0.05
    // radians. The sign of the cross product picks the sense from anchor to end, and a radius of 0
    // leaves the points in place.
    _blankingPoint = radius ? Turn(anchor, centre, sense * blanking / radius) : anchor;
    _overrunPoint = radius ? Turn(end, centre, sense * overrun / radius) : end;
  }
  return blanking;
}

ZolMathPoint2D ZolExtensionLineSkeleton::ComputeOverRunRepPosition(
    const ZolMathVector2D& alongDimensionLine) const
{
  // A curved line has no direction and is not shifted, even if a funnel is set.
  if (!_funnel || !_direction) return _overrunPoint;
  const bool isBackwards = _funnel->mode == _line;  // outwards from the first line, inwards from the second
  return _overrunPoint + alongDimensionLine * (isBackwards ? -_funnel->width : _funnel->width);
}

// ---- anchors

static AmbiguitySolving* Find(std::vector<AmbiguitySolving>& anchors, bool AmbiguitySolving::*flag)
{
  // The result points into the vector and is good only until anchors are added or removed. It is
  // null if no anchor has the flag.
  const auto found = std::ranges::find(anchors, true, flag);
  return found == anchors.end() ? nullptr : &*found;
}

AmbiguitySolving* ZolExtensionLineSkeleton::FindAttachedAnchor()
{
  return Find(_anchors, &AmbiguitySolving::isAttached);
}

AmbiguitySolving* ZolExtensionLineSkeleton::FindChosenAnchor()
{
  return Find(_anchors, &AmbiguitySolving::isChosen);
}

void ZolExtensionLineSkeleton::ChooseAnchor(const AmbiguitySolving& chosen)
{
  // Compares addresses, not contents, so the argument must be an element of _anchors. A copy would
  // match none and clear the choice altogether.
  for (AmbiguitySolving& anchor : _anchors) anchor.isChosen = &anchor == &chosen;
}

static ZolMathPoint2D ToSheet(ZolMathPoint2D point, const ZolDrwCoordConverter* converter)
{
  if (converter) converter->ViewToSheet(point);
  return point;
}

// Marks exactly one anchor as attached, the one that fits the drawn line best, and clears the flag
// on the others.
HRESULT ZolExtensionLineSkeleton::DetermineCurrentlyAttached(double blanking,
                                                             const ZolDrwCoordConverter* converter)
{
  if (_anchors.empty()) return E_FAIL;
  // Steps back over the gap to where the line is measured from: a blanking point at (0, 2) and a
  // blanking of 2 give (0, 0). A curved line starts from its blanking point.
  const ZolMathPoint2D start = _direction ? _blankingPoint - *_direction * blanking : _blankingPoint;
  const double tolerance = ZolQozTolerances().GetTolerance(ZolQozTolerances::Length);
  AmbiguitySolving* best = nullptr;
  double bestAside = 0, bestDistance = 0;
  for (AmbiguitySolving& anchor : _anchors) {
    anchor.isAttached = false;
    // First counts how far it lies from the extension line, then from its start.
    const ZolMathVector2D away = ToSheet(anchor.anchor, converter) - start;
    const double distance = away.Norm(), aside = _direction ? std::abs(*_direction ^ away) : distance;
    const bool isLevel = std::abs(aside - bestAside) <= tolerance;
    // An anchor in line with the extension line but 5 away beats one that is 1 aside, however
    // near. Only when both lie equally far aside, within the tolerance, does the distance decide,
    // and on a tie the earlier anchor stays.
    if (best && (isLevel ? distance >= bestDistance : aside > bestAside)) continue;
    best = &anchor, bestAside = aside, bestDistance = distance;
  }
  best->isAttached = true;
  return S_OK;
}

HRESULT ZolExtensionLineSkeleton::ComputeAmbiguityRepPosition(const ZolDrwCoordConverter* converter,
                                                              double offset)
{
  if (_anchors.empty()) return E_FAIL;
  // An offset of 0 means "as before", which is how Update keeps the markers at the distance set
  // last. A new offset is remembered even if there is no line at the moment.
  if (offset != 0) _markerOffset = offset;
  if (_formType == NoLine) return S_OK;
  for (AmbiguitySolving& anchor : _anchors) {
    anchor.repPosition = ToSheet(anchor.anchor, converter);
    // Moves the marker away from the line, beyond the anchor: an anchor at (0, 0), a direction of
    // (0, 1) and an offset of 5 give (0, -5).
    if (_direction) anchor.repPosition -= *_direction * _markerOffset;
  }
  return S_OK;
}

// ---- previews

static const ZolGraphicAttributeSet PlainLook(0xF5041400, 0xFF), DashedLook(0xF5181400, 0xFF);

// Without an offset it draws the line in place, and with one a shifted copy in the second look, so
// that the two can be told apart. Forms other than straight give null.
Zol2DRep* ZolExtensionLineSkeleton::BuildRep(const ZolMathVector2Df* offset) const
{
  if (_formType != Straight) return nullptr;
  const ZolMathVector2D shift = offset ? ZolMathVector2D(*offset) : ZolMathVector2D();
  auto* const rep =
      new Zol2DLineRep(ZolMathPoint2Df(_blankingPoint + shift), ZolMathPoint2Df(_overrunPoint + shift));
  rep->SetGraphicAttributeSet(offset ? DashedLook : PlainLook);
  return rep;
}

Zol2DBagRep* ZolExtensionLineSkeleton::BuildAnchorPointRep(const ZolDrwCoordConverter* converter) const
{
  if (_anchors.empty()) return nullptr;
  constexpr int Cross = 1, Anchor = 2;
  constexpr float Height = 3;
  // Sets the number 2 units from its cross on the diagonal, as the root of 2 + 2 is 2.
  const ZolMathVector2D toNumber(-std::sqrt(2.0), std::sqrt(2.0));
  Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
  int number = 0;
  for (const AmbiguitySolving& anchor : _anchors) {
    const ZolMathPoint2D at = ToSheet(anchor.anchor, converter);
    ZolUnicodeString label;
    // Numbers start at 1 and follow the order of _anchors, so reordering the anchors renumbers
    // them.
    label.BuildFromNum(++number);
    // Both pointers are cast to the common base because the braced list needs a single element
    // type.
    for (ZolRep* const rep : {static_cast<ZolRep*>(new Zol2DPointRep(ZolMathPoint2Df(at), Cross)),
                              static_cast<ZolRep*>(new Zol2DAnnotationTextRep(ZolMathPoint2Df(at + toNumber),
                                                                              label, Anchor, Height))}) {
      rep->SetGraphicAttributeSet(PlainLook);
      bag->AddChild(rep);
    }
  }
  return bag;
}
