/*
 * Keeps the snaps of a leader with a clone of its path, and gives them out as plain lists for
 * drawing.
 */
#include "ZolQelLeaderSnapPreview.h"

#include "ZolExtIModelEvents.h"

ZOL_REGISTER(ZolQelLeaderSnapPreview, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolDrwLeaderSnapPreview, Implementation, ZolQelLeaderSnapPreview, "ZolNull");

class ZolEQelLeaderSnapPreviewModelEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolEQelLeaderSnapPreviewModelEvents);
};
ZOL_REGISTER(ZolEQelLeaderSnapPreviewModelEvents, DataExtension, ZolIModelEvents, "ZolQelLeaderSnapPreview");
ZOL_TIE(ZolIModelEvents, ZolEQelLeaderSnapPreviewModelEvents);

ZolQelLeaderSnapPreview::ZolQelLeaderSnapPreview(ZolPathElement* path)
    : _path(path ? ZolTake(path->Clone()) : nullptr)
{
  if (path) _converter.ModifyBasePath(path);
}

void ZolQelLeaderSnapPreview::GetSnapInfo(ZolRawCollint& modes, ZolListValZolMathPoint2D& points,
                                          ZolList<ZolMathVector2D>& vectors) const
{
  for (const auto& snap : _snaps) {
    // A null snap is left out of all three lists, so their positions still match.
    ZOL_CHECK_PTR(snap, continue);
    const int mode = snap->GetMode();
    const ZolMathLine2D line = snap->GetSnapLine();
    // Modes outside 1 to 4 become 0, but the point stays in the lists.
    modes.Append(mode >= 1 && mode <= 4 ? mode : 0);
    points.Append(line.GetOrigin());
    // The scale goes into the vector: direction (0,1) with scale 5 gives (0,5).
    vectors.Append(line.GetDirection() * line.GetScale());
  }
}

HRESULT ZolQelLeaderSnapPreview::GetPlaneTransfoPathElement(ZolPathElement*& path) const
{
  path = _path;
  // The caller receives a reference of its own and must release it. Without a path the result is
  // null, still with S_OK.
  if (path) path->AddRef();
  return S_OK;
}
