/*
 * Reads and writes the pick and show properties of a model object through its ZolIVisProperties.
 * Both setters fill a fresh set of values with one attribute and leave the rest to
 * WriteProperty().
 */
#include "ZolDftVisPropertiesToolbox.h"

#include "ZolDfsVisuEventsToolbox.h"

// `property` has to name the attribute that was filled in `values`. The event follows only a
// successful write, and its result is returned: a failure may therefore come from the event
// although the property is already written.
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
  // On this way out `show` keeps the caller's value.
  if (!properties || FAILED(properties->GetPropertiesAtt(values, ZolVisShow, ZolVisObject))) return E_FAIL;
  return values.GetShowAttr(show);
}
