/*
 * Offers three route choices to the NUV layer, each through a visibility, a name and a press
 * handler, and keeps one name per option.
 */
#include "ZolQelRouteOptions.h"

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolQelRouteOptionSelectNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelRouteOptions, Implementation, ZolVidCtl, "ZolNull");

template <ZolQelRouteOptions::Option option>
static void AddButton(ZolNUVMetaClassBuilder* builder, const ZolString& name)
{
  typedef ZolQelRouteOptions Panel;
  // The option is a template argument, so each button has its own handler. "Rep" gives
  // RepButtonVisibility, RepName and RepButtonPress.
  builder->AddProperty(name + "ButtonVisibility", "int", ZolNUVGet<&Panel::GetButtonVisibility<option>>);
  builder->AddProperty(name + "Name", "ZolUnicodeString", ZolNUVGet<&Panel::GetButtonName<option>>);
  builder->AddEventHandler(name + "ButtonPress", "ZolNUVEventArgs",
                           ZolNUVHandler<&Panel::OnButtonPress<option>>);
}

ZOL_NUV_BUILDER(ZolQelRouteOptions, "ZolVidCtl")
{
  AddButton<ZolQelRouteOptions::Rep>(builder, "Rep");
  AddButton<ZolQelRouteOptions::Prod>(builder, "Prod");
  AddButton<ZolQelRouteOptions::System>(builder, "System");
}

HRESULT ZolQelRouteOptions::SetName(Option option, const ZolUnicodeString& name)
{
  // An empty name is refused, and the one stored before stays.
  ZOL_CHECK_TRUE(!name.IsEmpty(), return E_UNEXPECTED);
  _names[option] = name;
  return S_OK;
}
