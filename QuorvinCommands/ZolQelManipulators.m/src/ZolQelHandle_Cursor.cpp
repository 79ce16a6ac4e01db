/*
 * Picks the cursor over a handle from its type and the direction on the sheet in which it is
 * dragged. UpdateCursor gets the angle from FindAngle, and ChooseCursor turns it into an index
 * into the list from GetCursors. The order of those lists and the indexes have to match.
 */
#include "ZolDrwHandle.h"
#include "ZolQelCursorDefinition.h"
#include "ZolQelHandle.h"
#include "ZolViewer.h"

/** The one of a pressed handle last; empty where the cursor never changes. */
static std::vector<CursorName> GetCursors(ZolQelHandleInfos::HandleType type)
{
  switch (type) {
    case ZolQelHandleInfos::Insert:
    case ZolQelHandleInfos::Anchor: return {};
    case ZolQelHandleInfos::Modification: return {CursorControl, CursorCross};
    case ZolQelHandleInfos::Rotate: return {CursorCircularArrow, CursorCircularArrows};
    case ZolQelHandleInfos::CropScale:
      return {CursorCropBL, CursorCropBR, CursorCropTR, CursorCropTL, CursorCross};
    case ZolQelHandleInfos::CropStretch:
      return {CursorCropLC, CursorCropBC, CursorCropRC, CursorCropTC, CursorCross};
    default:
      return {CursorHorizontalResize, CursorDiagonalResize2, CursorVerticalResize, CursorDiagonalResize1,
              CursorCross};
  }
}

/** Then it is dragged along the diagonal between its directions. */
static bool IsOnCorner(ZolQelHandleInfos::HandleType type)
{
  return type == ZolQelHandleInfos::Scale || type == ZolQelHandleInfos::CropScale ||
         type == ZolQelHandleInfos::GripScale;
}

/** Which of the cursors shows over a handle that is dragged in this direction of the sheet, from 0. */
static int ChooseCursor(ZolQelHandleInfos::HandleType type, double angle)
{
  constexpr double eighth = ZolPI / 4;
  switch (type) {
    case ZolQelHandleInfos::Modification:
    case ZolQelHandleInfos::Rotate: return 0;
    case ZolQelHandleInfos::CropScale: angle -= eighth; [[fallthrough]];  // corners lie between the sides
    case ZolQelHandleInfos::CropStretch:
      // Each quarter turn has its own cursor: 90 degrees gives 1 and -90 gives 3. A crop corner at
      // 45 degrees has become 0 by now and gives 0.
      if (angle > 3 * eighth || angle <= -3 * eighth) return 2;
      return angle > eighth ? 1 : angle > -eighth ? 0 : 3;
    default:
      // Arrows with two heads: opposite directions look the same.
      while (angle < 0) angle += ZolPI;
      while (angle > ZolPI) angle -= ZolPI;
      // The limits are 22.5, 67.5, 112.5 and 157.5 degrees. So 50 gives 1, while 170 passes them
      // all and is horizontal again.
      for (int i = 0; i < 4; ++i)
        if (angle < (i + 0.5) * eighth) return i;
      return 0;
  }
}

bool ZolQelHandle::FindAngle(double& angle)
{
  ZolMathAxis2D axis;
  if (FAILED(GetPosition(axis))) return false;
  ZolMathVector2D direction = axis.GetFirstDirection();
  if (IsOnCorner(_type)) direction += axis.GetSecondDirection();
  ZolPathElement* held = nullptr;
  GetPlaneTransfoPathElement(held);
  // The view may be rotated on the sheet, so the direction is converted before it is measured;
  // without a path it stays as it is.
  if (const auto path = ZolTake(held))
    (_onDrawing ? _onDrawing->GetCoordConverter() : ZolQozCoordConverter(path)).LeafToTop(direction);
  angle = ZolMathVector2D(1, 0).GetAngleTo(direction);
  return true;
}

void ZolQelHandle::UpdateCursor(CursorState state, ZolViewer* viewer)
{
  const std::vector<CursorName> names = GetCursors(_type);
  if (names.empty()) return;
  ZolDialog* const blackBox = viewer->GetBlackBox();
  if (state == Left) return blackBox->ResetCursor();

  if (_cursors.empty())
    for (const CursorName name : names) _cursors.push_back(ZolQelCursorDefinition::DefineCursor(name));
  double angle = 0;
  // A pressed handle needs no angle. For the others, an unknown position leaves the present cursor
  // in place.
  if (state != Pressed && !FindAngle(angle)) return;
  blackBox->UseCursor(state == Pressed ? _cursors.back() : _cursors[ChooseCursor(_type, angle)]);
  _viewer = viewer;
}
