/*
 * Gives a dimension what it needs as a member of a group: an outline, a graphic representation and
 * a manipulator. The outline is computed from the dimension line and the value box, while the
 * other two are obtained from the dimension's visualisation and from the shared dimension
 * services.
 */
#include "ZolAnnotationCorners.h"
#include "ZolDimAgentExt.h"
#include "ZolDimServices.h"
#include "ZolDimensionParts.h"
#include "ZolDrwCoordConverter.h"
#include "ZolDrwQDimUIServices.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIDuiGroupItemManipulatable.h"
#include "ZolPolygon.h"

/** A dimension as a member of a system that is moved as a whole. */
class ZolEDrwDimensionDuiGroupItemManipulatable : public ZolDuiGroupItemManipulatableAdapter {
  ZOL_CLASS(ZolEDrwDimensionDuiGroupItemManipulatable);

public:
  HRESULT GetItemOutline(ZolPathElement*, ZolListValZolMathPoint2D& corners) override;
  ZolRep* GetItemRep(unsigned char& ownRep) override;
  // The last argument is not used, so the manipulator is made the same way for either value.
  ZolManipulatorAgent* CreateItemManipulator(ZolPathElement* path,
                                             const ZolIQelHandleObservable_var& observable,
                                             unsigned char) override
  {
    return ZolDimServices::CreateDimManipulator(path, GetImpl(), observable);
  }
};

ZOL_REGISTER(ZolEDrwDimensionDuiGroupItemManipulatable, CodeExtension, ZolIDuiGroupItemManipulatable,
             "DrwDimension");
ZOL_BOA(ZolIDuiGroupItemManipulatable, ZolEDrwDimensionDuiGroupItemManipulatable);

/** Around the dimension line, and the value if it has a box. */
HRESULT ZolEDrwDimensionDuiGroupItemManipulatable::GetItemOutline(ZolPathElement*,
                                                                  ZolListValZolMathPoint2D& corners)
{
  const ZolIDrwDimDimension_var dimension = GetImpl();
  ZOL_CHECK_HANDLER(dimension, return E_UNEXPECTED);
  const ZolIDrwDimDimensionLine_var line = ZolGetDimensionLine(dimension);
  ZOL_CHECK_HANDLER(line, return E_UNEXPECTED);
  ZolMathPoint2D first, second, third;
  line->GetPoints(first, second, third);
  // Becomes a vector across the line, one sheet millimetre long in view units. A line from (0, 0)
  // to (10, 0) with a millimetre of 1 gives a band from y = -1 to y = 1, which makes a thin line
  // easier to hit.
  ZolMathVector2D across = second - first;
  across.Normalize();
  across = across.Turned90() *
           ZolDrwCoordConverter(ZolDrwQDimUIServices::GetViewFromDim(dimension)).GetMillimetre();
  const ZolMathPoint2D band[] = {first - across, second - across, second + across, first + across};
  auto outline = ZolPolyBuildSimplePolygonOper2D(band, 4);  // null for a line without length

  constexpr int WithoutBox = 4;
  // Stands if the dimension has no text properties, so its value is then counted as having a box.
  int blanking = 1;
  const ZolIDrwTextProperties_var properties = GetImpl();
  if (properties) properties->GetBlankingMode(blanking);
  if (blanking != WithoutBox) {
    const ZolAnnotationCorners value(GetImpl());
    const ZolMathPoint2D box[] = {value.bottomLeft, value.bottomRight, value.topRight, value.topLeft};
    auto text = ZolPolyBuildSimplePolygonOper2D(box, 4);
    // Either polygon can be missing. If the line has no length, the value box alone becomes the
    // outline.
    if (text) outline = outline ? ZolPolyPolygonBooleanOper2D(*outline, *text) : std::move(text);
  }
  // The hull turns line and value into one convex shape even where they lie apart. Corners are
  // appended, so earlier entries of the list stay, and with no outline the method still succeeds.
  if (outline) corners.Append(ZolPolyConvexHullOper2D(*outline));
  return S_OK;
}

ZolRep* ZolEDrwDimensionDuiGroupItemManipulatable::GetItemRep(unsigned char& ownRep)
{
  // Set ahead of the test, so the caller gets a defined value together with a null result too.
  ownRep = 0;
  const ZolI2DGeoVisu_var visu = GetImpl();
  ZOL_CHECK_HANDLER(visu, return nullptr);
  return visu->GiveRep();
}
