/*
 * Lets one class stand for many kinds of geometry: an element answers to an interface only if its
 * name was given at construction. The getters read plain fields, which have defaults, so they
 * answer S_OK even where nothing was set. Links to other elements are bare pointers; each setter
 * registers the target with AddLinkTo, and OnTargetDeleted and OnTargetReplaced keep the pointers
 * valid. A new link field needs all three.
 */
#include "ZolPartElement.h"

#include <algorithm>

#include "PLMIRepresentationLoadMode.h"
#include "ZolCurve.h"
#include "ZolGenericNaming.h"
#include "ZolIBRepAccess.h"
#include "ZolIBasicTool.h"
#include "ZolICapture.h"
#include "ZolIFVertex.h"
#include "ZolIFVertexAccess.h"
#include "ZolIGeometricalElement.h"
#include "ZolIHWR2DViewSection.h"
#include "ZolIMeasurableCurve.h"
#include "ZolIMeasurableLine.h"
#include "ZolIMeasurablePoint.h"
#include "ZolIMeasurableSurface.h"
#include "ZolIMechanicalTool.h"
#include "ZolIMfGeom.h"
#include "ZolIMfLine.h"
#include "ZolIMfPlane.h"
#include "ZolIMfPoint.h"
#include "ZolIMmiGeometricalSet.h"
#include "ZolIMmiGeometryAccess.h"
#include "ZolIPrtPart.h"
#include "ZolIREdge.h"
#include "ZolIREdgeAccess.h"
#include "ZolIRSur.h"
#include "ZolITTRSGeometry.h"
#include "ZolIUIActivate.h"
#include "ZolLine.h"
#include "ZolPlane.h"
#include "ZolPoint.h"
#include "ZolSurface.h"

ZOL_REGISTER(ZolPartElement, Implementation, ZolFeatureObject, "ZolNull");

// Offers is asked for the element at hand, so two elements of this class can answer differently to
// the same interface. An interface that is named at construction but not tied stays out of reach.
#define TIE_IF_OFFERED(Interface) ZOL_TIE_WHEN(Interface, ZolPartElement, ZolPartElement::Offers<Interface>)
TIE_IF_OFFERED(PLMIRepresentationLoadMode);
TIE_IF_OFFERED(ZolCurve);
TIE_IF_OFFERED(ZolIBRepAccess);
TIE_IF_OFFERED(ZolIBasicTool);
TIE_IF_OFFERED(ZolICapture);
TIE_IF_OFFERED(ZolIFVertex);
TIE_IF_OFFERED(ZolIFVertexAccess);
TIE_IF_OFFERED(ZolIGeometricalElement);
TIE_IF_OFFERED(ZolIHWR2DViewSection);
TIE_IF_OFFERED(ZolIMeasurableCurve);
TIE_IF_OFFERED(ZolIMeasurableLine);
TIE_IF_OFFERED(ZolIMeasurablePoint);
TIE_IF_OFFERED(ZolIMeasurableSurface);
TIE_IF_OFFERED(ZolIMechanicalTool);
TIE_IF_OFFERED(ZolIMfGeom);
TIE_IF_OFFERED(ZolIMfLine);
TIE_IF_OFFERED(ZolIMfPlane);
TIE_IF_OFFERED(ZolIMfPoint);
TIE_IF_OFFERED(ZolIMmiGeometricalSet);
TIE_IF_OFFERED(ZolIMmiGeometryAccess);
TIE_IF_OFFERED(ZolIPrtPart);
TIE_IF_OFFERED(ZolIREdge);
TIE_IF_OFFERED(ZolIREdgeAccess);
TIE_IF_OFFERED(ZolIRSur);
TIE_IF_OFFERED(ZolITTRSGeometry);
TIE_IF_OFFERED(ZolIUIActivate);
TIE_IF_OFFERED(ZolLine);
TIE_IF_OFFERED(ZolPlane);
TIE_IF_OFFERED(ZolPoint);
TIE_IF_OFFERED(ZolSurface);
TIE_IF_OFFERED(ZolIBorderREdge);
TIE_IF_OFFERED(ZolIWireREdge);
TIE_IF_OFFERED(ZolIBorderFVertex);
TIE_IF_OFFERED(ZolIWireFVertex);
TIE_IF_OFFERED(ZolIDraft);
TIE_IF_OFFERED(ZolIThick);
TIE_IF_OFFERED(ZolIShell);
TIE_IF_OFFERED(ZolIHWRScaling);
TIE_IF_OFFERED(ZolIHWRAffinity);
TIE_IF_OFFERED(ZolIFillet);
TIE_IF_OFFERED(ZolIChamfer);

// The names are copied into strings, so the caller's list need not outlive the call.
ZolPartElement::ZolPartElement(const ZolString& typeName, std::initializer_list<const char*> interfaces,
                               const ZolMathPoint& place)
    : ZolFeatureObject(typeName), _interfaces(interfaces.begin(), interfaces.end()), _place(place)
{}

// The stored strings are compared by content, so the name must match exactly, including case.
bool ZolPartElement::OffersByName(const char* interface) const
{
  return std::find(_interfaces.begin(), _interfaces.end(), interface) != _interfaces.end();
}

// The pointer does not own the surface; the link is what brings word of its deletion.
void ZolPartElement::SetSimplerSurface(ZolPartElement* surface)
{
  AddLinkTo(surface);
  Assign(_simplerSurface, surface);
}

void ZolPartElement::SetSurface(ZolPartElement* surface)
{
  AddLinkTo(surface);
  Assign(_surface, surface);
}

void ZolPartElement::SetStandsFor(ZolPartElement* element)
{
  AddLinkTo(element);
  Assign(_standsFor, element);
}

// One target may fill several of these roles, so each is tested on its own. Without the reset, a
// getter would hand out a deleted element.
void ZolPartElement::OnTargetDeleted(ZolFeatureObject* target)
{
  if (_simplerSurface == target) Assign(_simplerSurface, nullptr);
  if (_surface == target) Assign(_surface, nullptr);
  if (_standsFor == target) Assign(_standsFor, nullptr);
  ZolFeatureObject::OnTargetDeleted(target);
}

// Roles that hold some other element keep it.
void ZolPartElement::OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target)
{
  if (_simplerSurface == former) _simplerSurface = target;
  if (_surface == former) _surface = target;
  if (_standsFor == former) _standsFor = target;
  ZolFeatureObject::OnTargetReplaced(former, target);
}

HRESULT ZolPartElement::GetLoadMode(int& mode)
{
  mode = _loadMode;
  return S_OK;
}

// A mode outside 1 to 3 is refused and the former one stays.
HRESULT ZolPartElement::ChangeLoadMode(int mode)
{
  ZOL_CHECK_TRUE(mode >= 1 && mode <= 3, return E_INVALIDARG);
  _loadMode = mode;
  return S_OK;
}

HRESULT ZolPartElement::GetCoordinates(ZolMathPoint& point)
{
  point = _place;
  return S_OK;
}

// The normal is (0, 0, 1) until SetNormal is called.
HRESULT ZolPartElement::GetPointAndNormal(ZolMathPoint& point, ZolMathVector& normal)
{
  point = _place;
  normal = _normal;
  return S_OK;
}

HRESULT ZolPartElement::GetDirection(ZolMathVector& direction)
{
  direction = _direction;
  return S_OK;
}

HRESULT ZolPartElement::GetMeasuredKind(int& kind)
{
  kind = _measuredKind;
  return S_OK;
}

// Each call makes a new body. A line runs from its place to place plus direction: from (1, 2, 0)
// with direction (1, 0, 0) it ends at (2, 2, 0). An element that offers both interfaces counts as
// a point.
ZolBody* ZolPartElement::GetResult()
{
  if (Offers<ZolIMfPoint>()) return new ZolBody({_place});
  if (Offers<ZolIMfLine>()) return new ZolBody({_place, _place + _direction});
  return nullptr;
}

// Gives S_OK with a null reference if the element stands for nothing, so callers must test the
// reference too.
HRESULT ZolPartElement::GetReference(ZolBaseUnknown_var& reference)
{
  reference = _standsFor;
  return S_OK;
}

// The caller gets a reference of its own and must release it. Null for an element without a
// surface.
ZolBaseUnknown* ZolPartElement::GetGeometry()
{
  if (_surface) _surface->AddRef();
  return _surface;
}

ZolSurface* ZolPartElement::GetEquivalentSurface() { return ZolVar<ZolSurface>::__CastTo(_simplerSurface); }

// As with GetGeometry, the caller must release the result, which is null at the top of the tree.
ZolISpecObject* ZolPartElement::GetFeature()
{
  ZolFeatureObject* const feature = GetParent();
  if (feature) feature->AddRef();
  return feature;
}

// The element itself comes first, then its direct children in order, and the first match ends the
// search. On E_FAIL the cell is null.
HRESULT ZolPartElement::GetBRepAccess(ZolIBRepAccess*& cell)
{
  cell = ZolIBRepAccess_var::__CastTo(this);
  for (int i = 1; !cell && i <= GetChildCount(); ++i) cell = ZolIBRepAccess_var::__CastTo(GetChild(i));
  return cell ? S_OK : E_FAIL;
}

// An element without history leaves the list as it is and still gives S_OK.
HRESULT ZolPartElement::GetNodes(ZolListPtrZolBrpObject& nodes)
{
  if (_history) nodes.Append(_history);
  return S_OK;
}

// Sides count from 1, so the two faces beside an edge are 1 and 2. Any other side gives null, not
// an error.
ZolIRSur_var ZolPartElement::GetAdjacentFace(int side)
{
  return side >= 1 && side <= _faces.Size() ? ZolIRSur_var(_faces[side].Get()) : nullptr;
}

// Faces that do not offer ZolIBRepAccess are left out, so the list may grow by fewer entries than
// there are faces.
HRESULT ZolPartElement::GetFaces(ZolListPtrZolIBRepAccess& faces)
{
  for (const ZolBaseUnknown_WR& face : _faces)
    if (ZolIBRepAccess* const cell = ZolIBRepAccess_var::__CastTo(face.Get())) faces.Append(cell);
  return S_OK;
}
