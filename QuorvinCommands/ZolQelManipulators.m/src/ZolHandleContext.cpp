/*
 * Reads from a path which context a handle works in, and finds the plane of the handle in the
 * coordinates of that context.
 */
#include "ZolHandleContext.h"

#include "ZolIDrawing.h"
#include "ZolIQelPlane.h"
#include "ZolMath3D.h"
#include "ZolPathElement.h"
#include "ZolQeiAssemblyToolbox.h"

// A null path counts as Drawing. The lambda dereferences the path, so it may be called only after
// that test.
ZolHandleContext ZolFindHandleContext(const ZolPathElement* path)
{
  const auto leadsTo = [path](const char* type) { return !!ZolTake(path->GetSubPath(type)); };
  if (!path) return ZolHandleContext::Drawing;
  if (path->FindElement(ZolIDrawing::ClassId()))
    return leadsTo("ZolITrelvin") ? ZolHandleContext::Layout : ZolHandleContext::Drawing;
  return leadsTo("ZolIPrtPart") ? ZolHandleContext::Part : ZolHandleContext::Drawing;
}

// The plane is usable only when true is returned.
bool ZolFindHandlePlane(const ZolPathElement* path, ZolMathPlane& plane)
{
  const ZolIQelPlane_var holder = path->FindElement(ZolIQelPlane::ClassId());
  ZolMathTransformation toContext;
  if (!holder || FAILED(holder->GetMathPlane(plane))) return false;
  ZolQeiAssemblyToolbox::GetMechPartToContextTransfo(path, toContext);
  plane = toContext * plane;
  return true;
}
