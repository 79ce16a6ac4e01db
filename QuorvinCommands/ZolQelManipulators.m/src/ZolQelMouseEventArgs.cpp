/*
 * Carries the viewer, modifiers, picked path and position of a mouse event to its handlers,
 * looking the viewer up again at each request.
 */
#include "ZolQelMouseEventArgs.h"

#include "ZolNUVCheck.h"
#include "ZolViewer.h"

ZOL_REGISTER(ZolQelMouseEventArgs, Implementation, ZolNUVEventArgs, "ZolNull");

ZolQelMouseEventArgs::ZolQelMouseEventArgs(ZolNUVEvent* event, ZolViewer* viewer, int modifiers,
                                           ZolPathElement* path, const ZolMathPoint2D& position)
    : ZolNUVEventArgs(event), _position(position), _viewer(viewer), _modifiers(modifiers), _path(path)
{
  ZOL_NUV_CHECK_PTR(viewer, "iViewer");
  ZOL_NUV_CHECK_TRUE(0 == (_modifiers & ~ALL_MASKS), "0==(_modifiers&(~ALL_MASKS))");
}

ZolViewer* ZolQelMouseEventArgs::GetViewer() const
{
  const ZolBaseUnknown_var object = _viewer.Get();
  // Null is a valid answer here, so callers must test for it.
  if (!object) return nullptr;
  ZolViewer* const viewer = ZolSysDynamicCast<ZolViewer>(object);
  ZOL_NUV_CHECK_PTR(viewer, "pViewer");
  return viewer;
}

ZolPathElement* ZolQelMouseEventArgs::GetPathElement() const
{
  // The caller receives a reference of its own and has to release it.
  if (_path) _path->AddRef();
  return _path;
}
