/*
 * Reads, transforms, shows and deletes the drawing elements that form the symbol of a reference
 * origin. They are kept in one list indexed by Element, where entries may be null or absent, so
 * GetOrigin and GetAxis go through Has. Changes of display are set on an element first and then
 * dispatched as events.
 */
#include "ZolReferenceOrigin.h"

#include "IDMCurve2D.h"
#include "IDMPoint2D.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftModelToolbox.h"
#include "ZolIGraphicProperties.h"
#include "ZolIModelEvents.h"
#include "ZolITransfo2D.h"
#include "ZolIVisProperties.h"
#include "ZolModelEvents.h"

ZOL_REGISTER(ZolReferenceOriginNotification, Implementation, ZolNotification, "ZolNull");

bool ZolReferenceOrigin::Has(Element element) const
{
  // The size is tested first, so that the list is not read past its end. Positions count from 1:
  // in a list of three, element 3 is the last.
  return _elements.Size() >= element && !_elements[element]->IsNull();
}

bool ZolReferenceOrigin::GetOrigin(ZolMathPoint2D& origin) const
{
  const IDMPoint2D_var point = Has(Origin) ? _elements[Origin] : nullptr;
  double place[2];
  if (!point || FAILED(point->GetCoordinates(place))) return false;
  origin = ZolMathPoint2D(place);
  return true;
}

bool ZolReferenceOrigin::GetAxis(Element element, ZolMathLine2D& axis) const
{
  const IDMCurve2D_var curve = Has(element) ? _elements[element] : nullptr;
  double start[2], end[2];
  // Set returns 0 on success, hence the negation.
  return curve && SUCCEEDED(curve->GetEndPoints(start, end)) &&
         !axis.Set(ZolMathPoint2D(start), ZolMathPoint2D(end));
}

// Gathers the elements that are not null and transforms them in one run, which keeps the symbol in
// one piece.
HRESULT ZolReferenceOrigin::Transform(const ZolMathTransformation2D& transformation) const
{
  ZolITransfo2D* made = nullptr;
  const HRESULT isMade = ZolSkuCreateTransfo2D(made);
  const ZolITransfo2D_var transfo = ZolTake(made);
  ZOL_CHECK_HANDLER(SUCCEEDED(isMade) && transfo, return E_UNEXPECTED);
  ZolListValZolBaseUnknown_var elements;
  for (const ZolISpecObject_var& element : _elements)
    if (!element->IsNull()) elements.Append(element);
  transfo->SetTransformation(transformation);
  transfo->SetElements(elements);
  return transfo->Run();
}

void ZolReferenceOrigin::Show(bool isSelected, bool isWanted) const
{
  SetLineicOn(isSelected);
  ZolVisPropertiesValues values;
  // Being shown takes both flags, while the lineic state follows the selection alone: a selected
  // but unwanted symbol is hidden with that state on.
  values.SetLowInt(isSelected && isWanted ? ZolShown : ZolHidden);
  for (const ZolISpecObject_var& element : _elements) {
    if (element->IsNull()) continue;
    const ZolIVisProperties_var properties = element;
    // An element without visual properties is passed over and does not keep the others from being
    // updated.
    ZOL_CHECK_HANDLER(properties, continue);
    properties->SetPropertiesAtt(values, ZolVisShow, ZolVisObject);
    ZolQozVisuEventsToolbox::DispatchModifyVisProperties(element, ZolVisObject, ZolVisShow, values);
  }
}

void ZolReferenceOrigin::SetLineicOn(bool isOn) const
{
  for (const ZolISpecObject_var& element : _elements) {
    const ZolILineicGraphicProperties_var properties = element;
    if (!properties || element->IsNull()) continue;
    properties->SetLineicOn(isOn);
    ZolRefreshLineic(element);
  }
}

void ZolReferenceOrigin::Delete() const
{
  for (const ZolISpecObject_var& element : _elements) ZolDftModelToolbox::DeleteSpec(element);
}

void ZolRefreshLineic(const ZolISpecObject_var& element)
{
  const ZolILineicGraphicProperties_var properties = element;
  // Elements without lineic properties have nothing to refresh.
  if (!properties) return;
  const ZolIModelEvents_var events = element;
  ZOL_ENSURE_HANDLER(events);
  events->Dispatch(ZolModifyAttribut(element, properties, ZolILineicGraphicProperties::ClassId(), 0, {}));
}
