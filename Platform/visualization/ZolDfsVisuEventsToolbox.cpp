#include "ZolDfsVisuEventsToolbox.h"

#include "ZolDftVisPropertiesToolbox.h"
#include "ZolIModelEvents.h"
#include "ZolModelEvents.h"
#include "ZolPathElement.h"

HRESULT ZolDfsVisuEventsToolbox::DispatchNotification(ZolBaseUnknown* object,
                                                      const ZolNotification& notification)
{
  const ZolIModelEvents_var events = object;
  if (!events) return E_FAIL;
  events->Dispatch(notification);
  return S_OK;
}

HRESULT ZolDfsVisuEventsToolbox::DispatchModify(ZolBaseUnknown* object, const IID& iid)
{
  return DispatchNotification(object, ZolModify(object, iid));
}

HRESULT ZolDfsVisuEventsToolbox::DispatchCreate(ZolBaseUnknown* object, const IID& iid)
{
  return DispatchNotification(object, ZolCreate(object, iid));
}

HRESULT ZolDfsVisuEventsToolbox::DispatchModifyPositionMatrix(ZolBaseUnknown* object, ZolBaseUnknown*,
                                                              int kind)
{
  return DispatchModifyPositionMatrix(object, kind);
}

HRESULT ZolDfsVisuEventsToolbox::DispatchModifyPositionMatrix(ZolBaseUnknown* object, int kind)
{
  return DispatchNotification(object, ZolModifyPositionMatrix(object, kind));
}

HRESULT ZolDfsVisuEventsToolbox::DispatchModifyVisProperties(ZolBaseUnknown* object, unsigned int,
                                                             unsigned int propertyKind,
                                                             const ZolVisPropertiesValues&)
{
  return DispatchNotification(
      object, ZolModifyAttribut(object, ZolIVisProperties_var(object), ZolIVisProperties::ClassId(),
                                static_cast<int>(propertyKind), ZolPathElement()));
}

static HRESULT WriteProperty(ZolBaseUnknown* object, const ZolVisPropertiesValues& values, int property,
                             int dispatch)
{
  const ZolIVisProperties_var properties = object;
  if (!properties) return E_FAIL;
  const HRESULT result = properties->SetPropertiesAtt(values, property, ZolVisObject);
  if (FAILED(result) || !dispatch) return result;
  return ZolDfsVisuEventsToolbox::DispatchModifyVisProperties(object, ZolVisObject, property, values);
}

HRESULT ZolDftVisPropertiesToolbox::SetPickMode(ZolBaseUnknown* object, int pick, int dispatch)
{
  ZolVisPropertiesValues values;
  values.SetPickAttr(pick);
  return WriteProperty(object, values, ZolVisPick, dispatch);
}

HRESULT ZolDftVisPropertiesToolbox::SetShowMode(ZolBaseUnknown* object, ZolShowAttribut show, int dispatch)
{
  ZolVisPropertiesValues values;
  values.SetShowAttr(show);
  return WriteProperty(object, values, ZolVisShow, dispatch);
}

HRESULT ZolDftVisPropertiesToolbox::GetShowMode(ZolBaseUnknown* object, ZolShowAttribut& show)
{
  const ZolIVisProperties_var properties = object;
  ZolVisPropertiesValues values;
  if (!properties || FAILED(properties->GetPropertiesAtt(values, ZolVisShow, ZolVisObject))) return E_FAIL;
  return values.GetShowAttr(show);
}
