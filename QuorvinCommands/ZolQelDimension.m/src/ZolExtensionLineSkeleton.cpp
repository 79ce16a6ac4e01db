#include "ZolExtensionLineSkeleton.h"

#include "ZolDrwCoordConverter.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolDrwDimType.h"
#include "ZolError.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolQozTolerances.h"

ZolExtensionLineSkeleton::ZolExtensionLineSkeleton(int line, const ZolIDrwDimDimension_var& dimension,
                                                   const ZolDrwCoordConverter* converter,
                                                   unsigned char isSingle)
    : _line(line)
{
  if (line < 0 || line > 1) {
    ZolDrwError::Raise("ZolExtensionLineSkeleton_WrongExtensionLineReference", "VelmoraCommandsErrorCatalog",
                       0);
    return;
  }
  if (dimension) InitType(dimension->GetDimType());
  Update(dimension, converter, isSingle);
}

void ZolExtensionLineSkeleton::InitType(int dimensionType)
{
  switch (dimensionType) {
    case ZolDrwDimRadiusCenter:
    case ZolDrwDimDiameterCenter:
    case ZolDrwDimFillet: _formType = Arc; break;
    case ZolDrwDimNoExtensionLine:
    case ZolDrwDimNone:
    case ZolDrwDimAngle2:
    case ZolDrwDimDrivenTwice: break;
    default: _formType = Straight;
  }
}

/** Whether the dimension's line number 0 ends at the second end of the dimension line. */
static bool HasLineAtSecondEnd(int dimensionType)
{
  return (dimensionType >= ZolDrwDimRadiusCenter && dimensionType <= ZolDrwDimRadiusEdge) ||
         dimensionType == ZolDrwDimFillet;
}

static ZolMathPoint2D Turn(const ZolMathPoint2D& point, const ZolMathPoint2D& centre, double angle)
{
  return ZolMathTransformation2D(angle, centre, ZolMathTransformation2D::Rotation) * point;
}

HRESULT ZolExtensionLineSkeleton::Update(const ZolIDrwDimDimension_var& dimension,
                                         const ZolDrwCoordConverter* converter, unsigned char isSingle)
{
  if (!dimension) return E_FAIL;
  ZolIDrwDimExtensionLine_var lines;
  ZolIDrwDimDimensionLine_var dimensionLine;
  dimension->GetExtLine(lines);
  dimension->GetDimLine(dimensionLine);
  if (!lines || !dimensionLine) return E_FAIL;

  ZolMathPoint2D e1, e2, centre, d1, d2, unused;
  lines->GetPoints(e1, e2, centre);
  dimensionLine->GetPoints(d1, d2, unused);
  if (converter)
    for (ZolMathPoint2D* point : {&e1, &e2, &centre, &d1, &d2}) converter->ViewToSheet(*point);

  const int type = dimension->GetDimType();
  const bool testsFirst = _line == 0 && !HasLineAtSecondEnd(type);
  if ((testsFirst ? e1.DistanceTo(d1) : e2.DistanceTo(d2)) <=
      ZolQozTolerances(dimension).GetTolerance(ZolQozTolerances::Length)) {
    _formType = NoLine;
    return S_OK;
  }
  if (_formType == NoLine) InitType(type);

  double blankings[] = {2, 2}, overruns[] = {2, 2};
  ZolDrwDimDimensionGraphicServices::GetExtLineVisualBlankings(dimension, blankings[0], blankings[1]);
  ZolDrwDimDimensionGraphicServices::GetExtLineVisualOverruns(dimension, overruns[0], overruns[1]);
  const double blanking = blankings[_line], overrun = overruns[_line];
  const bool isSecond = isSingle || _line == 1;
  const ZolMathPoint2D anchor = isSecond ? e2 : e1, end = isSecond ? d2 : d1;

  if (_formType == Straight) {
    _direction = ZolMathDirection2D(end - anchor);
    _blankingPoint = anchor + *_direction * blanking;
    _overrunPoint = end + *_direction * overrun;
    return S_OK;
  }
  if (_formType != Arc) return E_FAIL;
  const double radius = anchor.DistanceTo(centre);
  const double sense = ((anchor - centre) ^ (end - centre)) < 0 ? -1 : 1;
  _blankingPoint = radius ? Turn(anchor, centre, sense * blanking / radius) : anchor;
  _overrunPoint = radius ? Turn(end, centre, sense * overrun / radius) : end;
  return S_OK;
}
