// The table under creation is watched and drawn.

#include "ZolExtIModelEvents.h"
#include "ZolIProperty.h"
#include "ZolIQelLightTableModelObservable.h"
#include "ZolIQelLightTableModelObserver.h"
#include "ZolIVisProperties.h"
#include "ZolQelTableLightModel.h"

// ---- observers

class ZolEZolQelLightTableModelLightTableModelObservable : public ZolIQelLightTableModelObservable {
  ZOL_CLASS(ZolEZolQelLightTableModelLightTableModelObservable);

public:
  HRESULT AddObserver(ZolBaseUnknown* observer) override;
  HRESULT RemoveObserver(ZolBaseUnknown* observer) override;
  HRESULT NotifyDimensionChange() override
  {
    return Notify(&ZolIQelLightTableModelObserver::OnTableDimensionChange);
  }
  HRESULT NotifyAnchorPointChange() override
  {
    return Notify(&ZolIQelLightTableModelObserver::OnTableAnchorPointChange);
  }

private:
  HRESULT Notify(HRESULT (ZolIQelLightTableModelObserver::*event)());

  std::vector<ZolBaseUnknown_WR> _observers;
};
ZOL_REGISTER(ZolEZolQelLightTableModelLightTableModelObservable, DataExtension,
             ZolIQelLightTableModelObservable, "ZolQelTableLightModel");
ZOL_BOA(ZolIQelLightTableModelObservable, ZolEZolQelLightTableModelLightTableModelObservable);

HRESULT ZolEZolQelLightTableModelLightTableModelObservable::AddObserver(ZolBaseUnknown* observer)
{
  ZOL_CHECK_PTR(observer, return E_UNEXPECTED);
  const ZolBaseUnknown_WR added = observer;
  if (std::find(_observers.begin(), _observers.end(), added) == _observers.end()) _observers.push_back(added);
  return S_OK;
}

HRESULT ZolEZolQelLightTableModelLightTableModelObservable::RemoveObserver(ZolBaseUnknown* observer)
{
  ZOL_CHECK_PTR(observer, return E_UNEXPECTED);
  std::erase(_observers, ZolBaseUnknown_WR(observer));
  return S_OK;
}

HRESULT ZolEZolQelLightTableModelLightTableModelObservable::Notify(
    HRESULT (ZolIQelLightTableModelObserver::*event)())
{
  std::erase_if(_observers, [](const ZolBaseUnknown_WR& known) { return !known.Get(); });
  for (const ZolBaseUnknown_WR& known : std::vector(_observers)) {
    const ZolBaseUnknown_var object = known.Get();
    if (!object) continue;
    const ZolIQelLightTableModelObserver_var observer = object;
    ZOL_CHECK_HANDLER(observer, continue);
    ((*observer).*event)();
  }
  return S_OK;
}

// ---- events and properties

class ZolEZolQelTableLightModelModelEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolEZolQelTableLightModelModelEvents);
};
ZOL_REGISTER(ZolEZolQelTableLightModelModelEvents, DataExtension, ZolIModelEvents, "ZolQelTableLightModel");
ZOL_TIE(ZolIModelEvents, ZolEZolQelTableLightModelModelEvents);

class ZolEZolQelTableLightModelProperty : public ZolEOmbProperty {
  ZOL_CLASS(ZolEZolQelTableLightModelProperty);
};
ZOL_REGISTER(ZolEZolQelTableLightModelProperty, CodeExtension, ZolIProperty, "ZolQelTableLightModel");
ZOL_BOA(ZolIProperty, ZolEZolQelTableLightModelProperty);

/** Colour and lines of the table, and its layer. */
class ZolEZolQelTableLightModelVisProperties : public ZolExtIVisProperties {
  ZOL_CLASS(ZolEZolQelTableLightModelVisProperties);

public:
  HRESULT SetPropertiesAtt(const ZolVisPropertiesValues& values, int property, int geometry,
                           int reserved) override;
  HRESULT GetPropertiesAtt(ZolVisPropertiesValues& values, int property, int geometry, int reserved) override;
  HRESULT GetPropertyType(ZolBaseUnknown* object, int property, unsigned int& geometry,
                          unsigned int& number) override
  {
    if (property == ZolVisSymbol) return E_FAIL;  // a table has no points
    return ZolExtIVisProperties::GetPropertyType(object, property, geometry, number);
  }
  HRESULT IsGeometryKind(const int* geometry) override;

private:
  ZolQelTableLightModel& Model() { return *ZolQelTableLightModel::Find(this); }
};
ZOL_REGISTER(ZolEZolQelTableLightModelVisProperties, CodeExtension, ZolIVisProperties,
             "ZolQelTableLightModel");
ZOL_BOA(ZolIVisProperties, ZolEZolQelTableLightModelVisProperties);

static bool IsAsked(int kind, int kindGeometry, int property, int geometry)
{
  return (property == kind || property == ZolVisAll) && geometry == kindGeometry;
}

HRESULT ZolEZolQelTableLightModelVisProperties::SetPropertiesAtt(const ZolVisPropertiesValues& values,
                                                                 int property, int geometry, int reserved)
{
  ZOL_CHECK_TRUE(!reserved, return E_UNEXPECTED);
  unsigned int red, green, blue, value;
  ZolShowAttribut show;
  if (IsAsked(ZolVisColor, ZolVisLines, property, geometry))
    ZOL_CHECK_TRUE(
        SUCCEEDED(values.GetColor(red, green, blue)) && SUCCEEDED(Model().SetLineColor(red, green, blue)),
        return E_UNEXPECTED);
  if (IsAsked(ZolVisLineType, ZolVisLines, property, geometry))
    ZOL_CHECK_TRUE(SUCCEEDED(values.GetLineType(value)) && SUCCEEDED(Model().SetLineType(value)),
                   return E_UNEXPECTED);
  if (IsAsked(ZolVisWidth, ZolVisLines, property, geometry))
    ZOL_CHECK_TRUE(SUCCEEDED(values.GetWidth(value)) && SUCCEEDED(Model().SetLineThickness(value)),
                   return E_UNEXPECTED);
  if (IsAsked(ZolVisShow, ZolVisObject, property, geometry))
    ZOL_CHECK_TRUE(SUCCEEDED(values.GetShowAttr(show)) && SUCCEEDED(Model().SetVPShowProperty(show)),
                   return E_UNEXPECTED);
  if (IsAsked(ZolVisLayer, ZolVisObject, property, geometry))
    ZOL_CHECK_TRUE(SUCCEEDED(values.GetLayer(value)) && SUCCEEDED(Model().SetVPLayerProperty(value)),
                   return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolEZolQelTableLightModelVisProperties::GetPropertiesAtt(ZolVisPropertiesValues& values, int property,
                                                                 int geometry, int reserved)
{
  ZOL_CHECK_TRUE(!reserved, return E_UNEXPECTED);
  ZolVisPropertiesValues own;
  unsigned int red, green, blue, value;
  ZolShowAttribut show;
  if (SUCCEEDED(Model().GetLineColor(red, green, blue))) own.SetColor(red, green, blue);
  if (SUCCEEDED(Model().GetLineType(value))) own.SetLineType(value);
  if (SUCCEEDED(Model().GetLineThickness(value))) own.SetWidth(value);
  if (SUCCEEDED(Model().GetVPShowProperty(show))) own.SetShowAttr(show);
  if (SUCCEEDED(Model().GetVPLayerProperty(value))) own.SetLayer(value);
  values.Take(own, property, geometry);
  return S_OK;
}

HRESULT ZolEZolQelTableLightModelVisProperties::IsGeometryKind(const int* geometry)
{
  ZOL_CHECK_PTR(geometry, return E_UNEXPECTED);
  return *geometry == ZolVisObject || *geometry == ZolVisLines ? S_OK : E_FAIL;
}
