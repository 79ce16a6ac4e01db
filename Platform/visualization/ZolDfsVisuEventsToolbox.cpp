/*
 * Wraps a change to a model object in a notification and lets the object's own model events send
 * it out. The other methods all end in DispatchNotification(), which alone checks the object.
 */
#include "ZolDfsVisuEventsToolbox.h"

#include "ZolIModelEvents.h"
#include "ZolIVisProperties.h"
#include "ZolModelEvents.h"
#include "ZolPathElement.h"

HRESULT ZolDfsVisuEventsToolbox::DispatchNotification(ZolBaseUnknown* object,
                                                      const ZolNotification& notification)
{
  const ZolIModelEvents_var events = object;
  if (!events) return E_FAIL;
  events->Dispatch(notification);
  // Tells that the event was sent, not that somebody acted on it.
  return S_OK;
}

HRESULT ZolDfsVisuEventsToolbox::DispatchModify(ZolBaseUnknown* object, const IID& iid)
{
  // The notification is a temporary that ends with this statement, so a receiver must not keep a
  // pointer to it.
  return DispatchNotification(object, ZolModify(object, iid));
}

HRESULT ZolDfsVisuEventsToolbox::DispatchCreate(ZolBaseUnknown* object, const IID& iid)
{
  return DispatchNotification(object, ZolCreate(object, iid));
}

HRESULT ZolDfsVisuEventsToolbox::DispatchModifyPositionMatrix(ZolBaseUnknown* object, ZolBaseUnknown*,
                                                              int kind)
{
  // The make-up is dropped. An int variable does not convert to a pointer, so this picks the
  // overload below and does not call itself.
  return DispatchModifyPositionMatrix(object, kind);
}

HRESULT ZolDfsVisuEventsToolbox::DispatchModifyPositionMatrix(ZolBaseUnknown* object, int kind)
{
  return DispatchNotification(object, ZolModifyPositionMatrix(object, kind));
}

// The event carries the kind of property and an empty path; the geometry kind and the values are
// not passed on.
HRESULT ZolDfsVisuEventsToolbox::DispatchModifyVisProperties(ZolBaseUnknown* object, unsigned int,
                                                             unsigned int propertyKind,
                                                             const ZolVisPropertiesValues&)
{
  return DispatchNotification(
      object, ZolModifyAttribut(object, ZolIVisProperties_var(object), ZolIVisProperties::ClassId(),
                                static_cast<int>(propertyKind), ZolPathElement()));
}
