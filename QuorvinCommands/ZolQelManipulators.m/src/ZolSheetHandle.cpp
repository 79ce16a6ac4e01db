/*
 * Places the manipulators of drawing handles, shows point handles, reads the step of a drag and
 * picks the cursor for a resize direction, all in sheet coordinates.
 */
#include "ZolSheetHandle.h"

#include "ZolDrwHandleRep.h"
#include "ZolEventDistribution.h"

void ZolPlaceManipulator(const ZolDrwHandle& handle, const ZolMathAxis2D& onSheet)
{
  auto* const manipulator = dynamic_cast<Zol2DManipulator*>(handle.GetManipulator());
  ZOL_ENSURE_PTR(manipulator);
  manipulator->SetPosition(onSheet);
}

void ZolPlaceManipulator(const ZolDrwHandle& handle, const ZolMathPoint2D& onSheet)
{
  // The present axis supplies the directions, so only the origin moves.
  ZolMathAxis2D place = handle.GetPosition();
  place.SetOrigin(onSheet);
  ZolPlaceManipulator(handle, place);
}

void ZolShowPointHandle(ZolDrwHandle& handle, ZolDrwHandleType type, ZolQelSettingsLocation location,
                        const ZolMathPoint2D& onSheet)
{
  int zoom = 0;
  double size = 2.0;
  ZolQelSettingsToolbox::ReadHandleZoom(location, zoom);
  ZolQelSettingsToolbox::ReadHandleRefSize(location, size);
  ZolPlaceManipulator(handle, onSheet);
  handle.SetNewHandleRepresentation(
      new ZolDrwHandleRep(type, zoom, size, onSheet, nullptr, ZolDrwHandleCenter, nullptr, "", 0.0, 0.0,
                          ZolQelHdlVisibilityLimits(0.0)),
      1, 1);
}

bool ZolGetDragStep(ZolCommand* handle, ZolNotification* notification, ZolMathVector2D& onSheet)
{
  ZOL_CHECK_PTR(handle, return false);
  // On false, onSheet keeps the value the caller gave it.
  const auto step = ZolEventDistribution::Ask<ZolTransformation2DNotification>(handle, notification);
  ZOL_CHECK_PTR(step, return false);
  onSheet = step->GetTransformation().GetTranslation();
  return true;
}

CursorName ZolGetResizeCursor(const ZolMathVector2D& onSheet)
{
  // A resize cursor points both ways, so a negative angle is turned by 180 degrees onto its
  // opposite: -45 becomes 135 and gives CursorDiagonalResize1. Angles from 157.5 are nearly
  // horizontal again.
  double angle = ZolMathVector2D(1, 0).GetAngleTo(onSheet) * ZolRadianToDegree;
  if (angle < 0) angle += 180;
  if (angle < 22.5) return CursorHorizontalResize;
  if (angle < 67.5) return CursorDiagonalResize2;
  if (angle < 112.5) return CursorVerticalResize;
  return angle < 157.5 ? CursorDiagonalResize1 : CursorHorizontalResize;
}
