// Placing a text beside a part of a dimension.
#include "ZolAssModes.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolExtensionLineSkeleton.h"
#include "ZolIDftComplexText.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolIDrwDimExtensionLineLinear.h"
#include "ZolIDrwDimValue.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwOrientable.h"
#include "ZolIDrwTextProperties.h"
#include "ZolPathElement.h"
#include "ZolQelAnnotPositionMng.h"
#include "ZolQelAssocInfosDim.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQozTolerances.h"

typedef ZolDrwDimDimensionGraphicServices Services;

/** Where a text comes to stand. */
struct ZolQelAnnotPositionMng::PlaceOnDimension {
  ZolMathPoint2D point;
  ZolMathVector2D along;
  int orientationReference = 1;  // 0: the sheet, 1: the view
  double angle = 0;              // added to that of the direction, in radians
  int anchor = 24;               // the text hangs from the point; with 26 it stands on it
};

/** A length on paper in the units of the view. */
static double GetLengthInView(double length, double scale)
{
  return std::abs(scale) > ZolQozTolerances().GetTolerance(ZolQozTolerances::SmallestScale) ? length / scale
                                                                                            : length;
}

static double GetAngle(const ZolMathVector2D& direction)
{
  return ZolMathVector2D(1, 0).GetAngleTo(direction);
}

// Two kinds of leaf are changed here: a datum feature, reached through its leader, gets a new
// anchor, and a complex text without leaders is placed. Others are left alone and still count as
// success, so a caller cannot tell from the return value whether something moved.
HRESULT ZolQelAnnotPositionMng::PositionOnDimension(const ZolQelAssocInfosDim& infos)
{
  const ZolIDrwDimDimension_var dimension = ZolTake(infos.GetAssociativeObject());
  ZOL_CHECK_HANDLER(dimension, return E_UNEXPECTED);
  ZOL_CHECK_PTR(_path, return E_UNEXPECTED);
  const ZolBaseUnknown_var leaf = _path->GetLeafElement();
  ZOL_CHECK_HANDLER(leaf, return E_UNEXPECTED);

  if (const ZolIDrwLeader_var leader = leaf) {
    const ZolBaseUnknown_var parent = leader->GetParent();
    ZOL_CHECK_HANDLER(parent, return E_UNEXPECTED);
    if (!ZolIDftDatumFeature_var(parent)) return S_OK;
    const ZolIDrwTextProperties_var datum = parent;
    ZOL_CHECK_HANDLER(datum, return E_UNEXPECTED);
    datum->SetAnchorPoint(5);
    return S_OK;
  }
  if (!ZolIDftComplexText_var(leaf)) return S_OK;
  const ZolIDrwEltWithLeader_var carrier = leaf;
  ZOL_CHECK_HANDLER(carrier, return E_UNEXPECTED);
  return carrier->GetNumberOfLeaders() ? S_OK : PositionTextOnDimension(leaf, dimension, infos);
}

HRESULT ZolQelAnnotPositionMng::PositionTextOnDimension(const ZolBaseUnknown_var& leaf,
                                                        const ZolIDrwDimDimension_var& dimension,
                                                        const ZolQelAssocInfosDim& infos)
{
  // The comparison relies on the order of the enumerators: the modes for parts of a dimension have
  // to lie between these two without a gap.
  const ZolAssProjectingMode mode = infos.GetAssProjectingMode();
  if (mode < ZolAssOnExtensionLine || mode > ZolAssAlignedOnDimensionLine) {
    ZolCheckFailed("", "");
    return E_UNEXPECTED;
  }
  const ZolIDrwTextProperties_var text = leaf;
  ZOL_CHECK_HANDLER(text, return E_UNEXPECTED);
  const ZolIDrwAnnotationComponent_var annotation = leaf;
  ZOL_CHECK_HANDLER(annotation, return E_UNEXPECTED);
  text->SetBlankingMode(2);

  PlaceOnDimension place;
  HRESULT result = S_OK;
  switch (mode) {
    case ZolAssOnDimensionValue: result = FindPlaceOnValue(dimension, place); break;
    case ZolAssOnExtensionLine: result = FindPlaceOnExtensionLine(dimension, infos.GetNumer(), place); break;
    default: result = FindPlaceOnDimensionLine(dimension, text, place);
  }
  // Until here just the blanking mode has been changed, so a failed search leaves anchor, angle
  // and position as they were.
  if (FAILED(result)) return result;
  text->SetAnchorPoint(place.anchor);
  annotation->SetOrientationReference(place.orientationReference);
  // The sum is in radians and the annotation takes degrees: a direction a quarter turn from the x
  // axis becomes 90.
  annotation->SetAngle((GetAngle(place.along) + place.angle) * ZolRadianToDegree);
  annotation->SetPosition(place.point.GetX(), place.point.GetY());
  return S_OK;
}

// Places the text beyond the edge from c1 to c2, on the side away from c3. With c1 (0, 0), c2 (10,
// 0), c3 (0, 5) and scale 1 the middle of the edge is (5, 0), and 3 further out lies (5, -3). At
// scale 0.5 the gap is 6 and the point (5, -6).
HRESULT ZolQelAnnotPositionMng::FindPlaceOnValue(const ZolIDrwDimDimension_var& dimension,
                                                 PlaceOnDimension& place) const
{
  ZolIDrwDimValue_var value;
  dimension->GetValue(value);
  ZOL_CHECK_HANDLER(value, return E_UNEXPECTED);
  int orientation = 0;
  double valueAngle = 0, viewAngle = 0, scale = 1;
  value->GetPresentation(orientation, place.orientationReference, valueAngle);
  ZolQelPathElementToolbox::ComputeAngleAndScaleFromPathElement(_path, viewAngle, scale);

  ZolMathPoint2D c1, c2, c3, c4;
  Services::GetTextBox(dimension, c1, c2, c3, c4);
  place.along = c2 - c1;
  // The box is measured in the view. If the value is oriented by the sheet, the angle of the view
  // has to be added, or the text would not run parallel to the value in a turned view.
  if (!place.orientationReference) place.angle = viewAngle;
  place.point = (c1 + c2) / 2 + ZolMathDirection2D(c1 - c3) * GetLengthInView(3, scale);
  return S_OK;
}

/** The middle of the dimension line, and the way in which this runs with the value above it. */
static ZolMathPoint2D FindLineUnderValue(const ZolIDrwDimDimension_var& dimension, ZolMathVector2D& along)
{
  ZolMathPoint2D middle, c1, c2, c3, c4;
  Services::GetDimLineMiddlePoint(dimension, middle, along);
  Services::GetTextBox(dimension, c1, c2, c3, c4);
  // The sign tells on which side of the line the centre of the box lies. For a line along (1, 0)
  // and a centre 4 below the middle it is -4, and the direction becomes (-1, 0). Within the
  // tolerance the value counts as lying on the line, and the direction stays.
  const double height = ZolMathDirection2D(along) ^ ((c1 + c4) / 2 - middle);
  if (height < -ZolQozTolerances().GetTolerance(ZolQozTolerances::Length)) along = -along;
  return middle;
}

// Puts the text on the side of the line away from the value, at a distance of 1 on paper. For a
// line along (1, 0) that is 1 below its middle at scale 1, and 2 below at scale 0.5.
HRESULT ZolQelAnnotPositionMng::FindPlaceOnDimensionLine(const ZolIDrwDimDimension_var& dimension,
                                                         const ZolIDrwTextProperties_var& text,
                                                         PlaceOnDimension& place) const
{
  const ZolMathPoint2D middle = FindLineUnderValue(dimension, place.along);
  double scale = 1;
  ZolQelPathElementToolbox::ComputeScaleFromPathElement(_path, scale);
  place.point = middle - ZolMathDirection2D(place.along).Turned90() * GetLengthInView(1, scale);

  // Along a line that runs to the left the text flips, and then it stands on its place.
  int flips = 0;
  // A text that cannot tell its flip setting keeps the default anchor, and the place found so far
  // is good enough.
  if (FAILED(text->GetAutoFlip(flips))) return S_OK;
  if (!flips) text->SetAutoFlip(1);
  const ZolIDrwOrientable_var orientable = dimension;
  ZOL_CHECK_HANDLER(orientable, return E_UNEXPECTED);
  ZolOwningList<ZolMathPoint2D> points;
  ZolOwningList<ZolMathDirection2D> directions;
  int count = 0;
  orientable->GetDirections(place.point, 0, points, directions, ZolAssOnDimensionLine, count);
  const double tolerance = ZolQozTolerances().GetTolerance(ZolQozTolerances::Angle);
  // The direction that the dimension offers at this place is compared with the one chosen for the
  // text. If the value made the text run against it, the two differ by half a turn and the anchor
  // changes to 26. The list counts from 1 and may be empty.
  if (directions.Size() && directions[1] && std::abs(directions[1]->GetAngleTo(place.along)) > tolerance)
    place.anchor = 26;
  return S_OK;
}

// Takes the middle between the blanking point and the overrun point and lets the text run along
// the extension line, at right angles to the dimension line. With a funnel that middle may lie on
// the displaced part, and then the place has to be displaced too.
HRESULT ZolQelAnnotPositionMng::FindPlaceOnExtensionLine(const ZolIDrwDimDimension_var& dimension, int number,
                                                         PlaceOnDimension& place) const
{
  ZolMathPoint2D middle;
  ZolMathVector2D direction;
  Services::GetDimLineMiddlePoint(dimension, middle, direction);
  const ZolMathDirection2D across = direction;
  place.along = across.Turned90();
  ZolIDrwDimExtensionLine_var lines;
  dimension->GetExtLine(lines);
  ZOL_CHECK_HANDLER(lines, return E_UNEXPECTED);

  // The number counts from 1, the skeleton from 0.
  const ZolExtensionLineSkeleton line(number - 1, dimension, nullptr);
  const ZolMathPoint2D start = line.GetBlankingPoint();
  place.point = (start + line.GetOverRunPoint()) / 2;

  const ZolIDrwDimExtensionLineLinear_var straight = lines;
  if (!straight || !straight->HasFunnel()) return S_OK;
  int mode = 0, side = 0;
  double angle = 0, height = 0, width = 0;
  ZOL_CHECK_HANDLER(SUCCEEDED(straight->GetFunnel(mode, side, angle, height, width)), return E_UNEXPECTED);
  ZolMathPoint2D first, second, third;
  int shape = 0;
  ZolDrwDimDimensionGraphicServices::GetDimLinePoints(dimension, first, second, third, shape);

  // Beyond its bend the extension line runs beside itself.
  double scale = 1;
  ZolQelPathElementToolbox::ComputeScaleFromPathElement(_path, scale);
  height = GetLengthInView(height, scale);
  width = GetLengthInView(width, scale);
  // The funnel is measured back from the point where the extension line meets the dimension line:
  // with that point at (0, 15), a height of 5 and the line running upwards, the bend is (0, 10).
  const ZolMathPoint2D bend = (number == 1 ? first : second) - place.along * height;
  double t = 0;
  if (!ZolMathLine2D(start, bend).Project(place.point, t) && t > 1)
    place.point += across * (number == 1 ? -width : width);
  return S_OK;
}
