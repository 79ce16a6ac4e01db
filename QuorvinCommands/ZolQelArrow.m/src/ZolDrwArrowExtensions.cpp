// What the user does with an existing arrow besides what he does with leaders.

#include "ZolCommandHeader.h"
#include "ZolEDrwAnnotationDuiGroupItemManipulatable.h"
#include "ZolIDftArrow.h"
#include "ZolPolygon.h"
#include "ZolQelEditAdapter.h"

// ---- the double-click

class ZolDrwArrowEdit : public ZolQelEditAdapter {
  ZOL_CLASS(ZolDrwArrowEdit);

private:
  ZolCommand* CreateEditCommand(ZolPathElement*) override
  {
    return ZolCommandHeader::StartCommand("OpenProperty");
  }
};
ZOL_REGISTER(ZolDrwArrowEdit, DataExtension, ZolIEdit, "DrwArrow");
ZOL_BOA(ZolIEdit, ZolDrwArrowEdit);

// ---- as a member of a group

/** It differs from other annotations in its outline. */
class ZolEDrwArrowDuiGroupItemManipulatable : public ZolEDrwAnnotationDuiGroupItemManipulatable {
  ZOL_CLASS(ZolEDrwArrowDuiGroupItemManipulatable);

public:
  HRESULT GetItemOutline(ZolPathElement*, ZolListValZolMathPoint2D& corners) override;
};
ZOL_REGISTER(ZolEDrwArrowDuiGroupItemManipulatable, CodeExtension, ZolIDuiGroupItemManipulatable, "DftArrow");
ZOL_BOA(ZolIDuiGroupItemManipulatable, ZolEDrwArrowDuiGroupItemManipulatable);

/** Around a segment at this distance; around the point when both ends are the same. */
static std::unique_ptr<ZolPolyPolygon2D> GetBand(const ZolMathPoint2D& from, const ZolMathPoint2D& to)
{
  constexpr double Distance = 0.25;
  ZolMathVector2D along = to - from;
  if (along.Normalize()) along = {1, 0};
  along = along * Distance;
  const ZolMathVector2D aside = along.Turned90();
  const ZolMathPoint2D corners[] = {from - along + aside, to + along + aside, to + along - aside,
                                    from - along - aside};
  return ZolPolyBuildSimplePolygonOper2D(corners, 4);
}

HRESULT ZolEDrwArrowDuiGroupItemManipulatable::GetItemOutline(ZolPathElement*,
                                                              ZolListValZolMathPoint2D& corners)
{
  const ZolIDftArrow_var arrow = GetImpl();
  ZOL_CHECK_HANDLER(arrow, return E_UNEXPECTED);
  ZolOwningList<ZolMathPoint2D> points;
  ZOL_CHECK_TRUE(SUCCEEDED(arrow->GetPoints(points)), return E_UNEXPECTED);
  if (points.Size() < 2) return S_OK;
  std::unique_ptr<ZolPolyPolygon2D> outline;
  for (int i = 2; i <= points.Size(); ++i) {
    if (*points[i - 1] == *points[i]) continue;
    auto band = GetBand(*points[i - 1], *points[i]);
    outline = outline ? ZolPolyPolygonBooleanOper2D(*outline, *band) : std::move(band);
  }
  if (!outline) outline = GetBand(*points[1], *points[1]);
  corners.Append(ZolPolyConvexHullOper2D(*outline));
  return S_OK;
}
