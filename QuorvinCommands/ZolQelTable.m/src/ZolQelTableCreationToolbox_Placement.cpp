#include "IDMCurve2D.h"
#include "IDMLine2D.h"
#include "ZolAnnotationCorners.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwTable.h"
#include "ZolPathElement.h"
#include "ZolQelTableCreationToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolTableHold.h"

/** The picked object of this kind. */
template <class Interface>
static ZolVar<Interface> Find(const ZolPathElement* path)
{
  return ZolVar<Interface>(path ? path->FindElement(Interface::ClassId()) : nullptr);
}

/** From the coordinates of the picked object to those of the sheet. */
static std::optional<ZolQozCoordConverter> GetConverter(const ZolPathElement* path, ZolBaseUnknown* object)
{
  ZOL_CHECK_PTR(path->FindElement(ZolIAnnBaseFactory::ClassId()), return std::nullopt);
  return ZolQozCoordConverter(ZolTake(path->GetPathTo(object)));
}

static HRESULT PutIntoWorkingView(ZolFrmEditor* editor, std::initializer_list<ZolMathPoint2D*> points)
{
  ZolPathElement view;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetActiveWorkingViewPath(editor, view)), return E_UNEXPECTED);
  const ZolQozCoordConverter converter(&view);
  for (ZolMathPoint2D* const point : points) converter.TopToLeaf(*point);
  return S_OK;
}

static HRESULT GiveInWorkingView(ZolFrmEditor* editor, const ZolTableHold& hold, int& preOrientation,
                                 int& constraintType, ZolMathPoint2D& projected, ZolMathPoint2D& extremity,
                                 double& length)
{
  preOrientation = hold.preOrientation;
  constraintType = hold.constraint;
  projected = hold.projected;
  extremity = hold.extremity;
  length = hold.length;
  return PutIntoWorkingView(editor, {&projected, &extremity});
}

// ---- lines

static HRESULT GetLineOnSheet(const ZolPathElement* path, ZolMathLine2D& line)
{
  const IDMLine2D_var geometry = Find<IDMLine2D>(path);
  ZOL_CHECK_HANDLER(geometry, return E_UNEXPECTED);
  const auto converter = GetConverter(path, geometry);
  double origin[2], direction[2];
  ZOL_CHECK_TRUE(converter && SUCCEEDED(geometry->GetLineData(origin, direction)), return E_UNEXPECTED);
  ZolMathPoint2D start(origin);
  ZolMathVector2D along(direction);
  converter->LeafToTop(start);
  converter->LeafToTop(along);
  ZOL_CHECK_TRUE(line.Set(start, along) == 0, return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelTableCreationToolbox::GetLineOrientation(const ZolPathElement* path,
                                                       unsigned char& isHorizontal)
{
  ZolMathLine2D line;
  if (FAILED(GetLineOnSheet(path, line))) return E_UNEXPECTED;
  const ZolLineSense sense = ZolGetLineSense(line.GetDirection());
  isHorizontal = sense.isHorizontal;
  return sense.isHorizontal || sense.isVertical ? S_OK : S_FALSE;
}

HRESULT ZolQelTableCreationToolbox::GetConstraintFromLine(ZolFrmEditor* editor, const ZolPathElement* path,
                                                          const ZolMathPoint2D& cursor, int& preOrientation,
                                                          int& constraintType, ZolMathPoint2D& projected,
                                                          ZolMathPoint2D& extremity, double& length)
{
  ZolMathLine2D line;
  if (FAILED(GetLineOnSheet(path, line))) return E_UNEXPECTED;
  const IDMCurve2D_var curve = Find<IDMCurve2D>(path);
  ZOL_CHECK_HANDLER(curve, return E_UNEXPECTED);
  std::optional<ZolLineEnds> ends;
  double first[2], second[2];
  if (curve->GetEndPoints(first, second) == S_OK) {
    ends.emplace(first, second);
    const auto converter = GetConverter(path, curve);
    converter->LeafToTop(ends->first);
    converter->LeafToTop(ends->second);
  }
  return GiveInWorkingView(editor, ZolHoldOnLine(line, ends, cursor), preOrientation, constraintType,
                           projected, extremity, length);
}

// ---- tables

static HRESULT GetFrameOnSheet(const ZolPathElement* path, ZolAnnotationCorners& frame)
{
  const ZolIDrwTable_var table = Find<ZolIDrwTable>(path);
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  const auto converter = GetConverter(path, table);
  if (!converter) return E_UNEXPECTED;
  frame = ZolAnnotationCorners(table);
  for (ZolMathPoint2D* const corner :
       {&frame.bottomLeft, &frame.bottomRight, &frame.topLeft, &frame.topRight})
    converter->LeafToTop(*corner);
  return S_OK;
}

HRESULT ZolQelTableCreationToolbox::GetConstraintFromTable(ZolFrmEditor* editor, const ZolPathElement* path,
                                                           const ZolMathPoint2D& cursor, int& preOrientation,
                                                           int& constraintType, ZolMathPoint2D& projected,
                                                           ZolMathPoint2D& extremity, double& length)
{
  ZolAnnotationCorners frame;
  if (FAILED(GetFrameOnSheet(path, frame))) return E_UNEXPECTED;
  const std::optional<ZolTableHold> hold = ZolHoldOnTable(frame, cursor);
  if (!hold) return S_FALSE;
  return GiveInWorkingView(editor, *hold, preOrientation, constraintType, projected, extremity, length);
}

HRESULT ZolQelTableCreationToolbox::GetTableBottomCorners(ZolFrmEditor* editor, const ZolPathElement* path,
                                                          ZolMathPoint2D& left, ZolMathPoint2D& right)
{
  ZolAnnotationCorners frame;
  if (FAILED(GetFrameOnSheet(path, frame))) return E_UNEXPECTED;
  ZolAnnotationCorners box = ZolGetUprightBox(frame);
  if (FAILED(PutIntoWorkingView(editor, {&box.bottomLeft, &box.bottomRight}))) return E_UNEXPECTED;
  left = box.bottomLeft;
  right = box.bottomRight;
  return S_OK;
}
