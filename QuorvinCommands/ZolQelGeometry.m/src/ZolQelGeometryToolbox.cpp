/*
 * Makes new shapes of a given tolerance and hands each out through its own interface. The four
 * methods differ only in the class and interface they give to CreateShape, which does the work.
 */
#include "ZolQelGeometryToolbox.h"

#include "ZolIQelCircle2D.h"
#include "ZolIQelLine2D.h"
#include "ZolIQelPolygon2D.h"
#include "ZolIQelPolyline2D.h"
#include "ZolQelCircle2DImpl.h"
#include "ZolQelLine2DImpl.h"
#include "ZolQelPolygon2DImpl.h"
#include "ZolQelPolyline2DImpl.h"

template <class Shape, class Interface>
static HRESULT CreateShape(Interface** shape, double tolerance)
{
  ZOL_CHECK_PTR(shape, return E_UNEXPECTED);
  // The temporary handle owns the new shape until the end of the statement. QueryInterface adds
  // the caller's reference; when it fails, the shape goes with the handle.
  return ZolTake(new Shape(tolerance))->QueryInterface(Interface::ClassId(), reinterpret_cast<void**>(shape));
}

HRESULT ZolQelGeometryToolbox::CreateQelCircle2D(ZolIQelCircle2D** circle, double tolerance)
{
  return CreateShape<ZolQelCircle2DImpl>(circle, tolerance);
}

HRESULT ZolQelGeometryToolbox::CreateQelLine2D(ZolIQelLine2D** line, double tolerance)
{
  return CreateShape<ZolQelLine2DImpl>(line, tolerance);
}

HRESULT ZolQelGeometryToolbox::CreateQelPolygon2D(ZolIQelPolygon2D** polygon, double tolerance)
{
  return CreateShape<ZolQelPolygon2DImpl>(polygon, tolerance);
}

HRESULT ZolQelGeometryToolbox::CreateQelPolyline2D(ZolIQelPolyline2D** polyline, double tolerance)
{
  return CreateShape<ZolQelPolyline2DImpl>(polyline, tolerance);
}
