/*
 * Creates points in a view whose sketch is open, follows a chain of lines from one end to the
 * other, and carries points from one plane to another. GetProfile finds the operators of the
 * geometry that holds the line, asks them which curves meet at each point, and walks on while
 * there are two. It fills the coordinates and the optional lists as it goes, so a failure midway
 * leaves them partly filled.
 */
#include "IDMPoint2D.h"
#include "ZolI2DCurve.h"
#include "ZolI2DLine.h"
#include "ZolI2DTopologicalOperators.h"
#include "ZolI2DWFFactory.h"
#include "ZolIDrwEltInView.h"
#include "ZolIQozView.h"
#include "ZolISketchEditor.h"
#include "ZolISpecObject.h"
#include "ZolIView.h"
#include "ZolMath3D.h"
#include "ZolQelGeometryToolbox.h"

HRESULT ZolQelGeometryToolbox::CreatePoint2D(const ZolIQozView_var& view, const ZolMathPoint2D& at,
                                             IDMPoint2D_var& point)
{
  const ZolISketchEditor_var editor = view;
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(editor->IsEditionOpen(), return E_UNEXPECTED);
  const ZolI2DWFFactory_var factory = view;
  ZOL_CHECK_HANDLER(factory, return E_UNEXPECTED);
  point = ZolTake(factory->CreatePoint(at.Data()));
  ZOL_CHECK_HANDLER(point, return E_UNEXPECTED);
  return S_OK;
}

namespace {

/** Of the geometry that holds the element. */
ZolI2DTopologicalOperators_var FindOperators(const ZolBaseUnknown_var& element)
{
  // An element placed in a view uses that view's operators; otherwise, or when the view has none,
  // its father is asked.
  if (const ZolIDrwEltInView_var inView = element) {
    ZolIView_var view;
    inView->GetView(view);
    if (const ZolI2DTopologicalOperators_var operators = view) return operators;
  }
  const ZolISpecObject_var feature = element;
  return feature ? ZolI2DTopologicalOperators_var(ZolTake(feature->GetFather())) : nullptr;
}

bool GetEnds(const ZolI2DCurve_var& curve, IDMPoint2D_var& start, IDMPoint2D_var& end)
{
  ZOL_CHECK_HANDLER(curve, return false);
  start = ZolTake(curve->GetStartPoint());
  end = ZolTake(curve->GetEndPoint());
  ZOL_CHECK_HANDLER(start && end, return false);
  return true;
}

ZolListValZolBaseUnknown_var GetCurvesAt(const ZolI2DTopologicalOperators_var& operators,
                                         const IDMPoint2D_var& point)
{
  ZolListValZolBaseUnknown_var curves;
  operators->ListConnectedCurves(point, 1, curves);
  return curves;
}

}  // namespace

HRESULT ZolQelGeometryToolbox::GetProfile(ZolI2DLine_var& line, ZolRawColldouble& coordinates,
                                          ZolListValZolBaseUnknown_var* points,
                                          ZolListValZolBaseUnknown_var* lines)
{
  ZOL_CHECK_HANDLER(line, return E_UNEXPECTED);
  coordinates.RemoveAll();
  if (points) points->RemoveAll();
  if (lines) lines->RemoveAll();
  const auto addPoint = [&](const IDMPoint2D_var& point) {
    double place[2] = {0, 0};
    point->GetCoordinates(place);
    coordinates.Append(place[0]);
    coordinates.Append(place[1]);
    if (points) points->Append(point);
  };

  const ZolI2DTopologicalOperators_var operators = FindOperators(line);
  ZOL_CHECK_HANDLER(operators, return E_UNEXPECTED);
  IDMPoint2D_var start, end;
  if (!GetEnds(line, start, end)) return E_UNEXPECTED;
  ZolListValZolBaseUnknown_var atStart = GetCurvesAt(operators, start), atEnd = GetCurvesAt(operators, end);
  // The walk starts at a free end, where only one curve meets the point. With lines A, B and C in
  // a row, C may have two curves at its start and one at its end, so its ends are swapped. B has
  // two at both ends and fails, as does a line of a closed profile.
  if (atStart.Size() == 2 && atEnd.Size() == 1) {
    std::swap(start, end);
    std::swap(atStart, atEnd);
  }
  if (atStart.Size() != 1 || (atEnd.Size() != 1 && atEnd.Size() != 2)) return E_FAIL;
  addPoint(start);
  addPoint(end);
  if (lines) lines->Append(line);

  for (ZolBaseUnknown_var current = line; atEnd.Size() == 2;) {
    // The list counts from 1. Of the two curves here, the one not just walked comes next.
    current = atEnd[atEnd[1] == current ? 2 : 1];
    if (!ZolI2DLine_var(current)) return E_FAIL;
    IDMPoint2D_var first, second;
    if (!GetEnds(current, first, second)) return E_UNEXPECTED;
    // A line may run either way, so the new end is whichever point isn't the old one.
    end = first == end ? second : first;
    atEnd = GetCurvesAt(operators, end);
    if (atEnd.Size() != 1 && atEnd.Size() != 2) return E_FAIL;
    addPoint(end);
    if (lines) lines->Append(current);
  }
  return S_OK;
}

HRESULT ZolQelGeometryToolbox::Project(const ZolListValZolMathPoint2D& points, const ZolMathPlane& from,
                                       const ZolMathPlane& to, ZolListValZolMathPoint2D& projected)
{
  // Collecting apart lets points and projected be the same list.
  ZolListValZolMathPoint2D found;
  for (const ZolMathPoint2D& point : points) {
    double x = 0, y = 0;
    to.Project(from.PointAt(point.GetX(), point.GetY()), x, y);
    found.Append({x, y});
  }
  projected = found;
  return S_OK;
}
