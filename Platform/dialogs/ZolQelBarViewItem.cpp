/*
 * Builds a bar button from its name, component, catalog and icons.
 */
#include "ZolQelBarViewItem.h"

#include "ZolWantedImages.h"

ZOL_REGISTER(ZolQelBarViewItem, Implementation, ZolBaseUnknown, "ZolNull");

ZolQelBarViewItem::ZolQelBarViewItem(const ZolString& name,
                                     const ZolIQelBarViewExecuteComponent_var& component,
                                     const ZolString& catalog, const ZolString& icon1, const ZolString& icon2,
                                     const ZolString& icon3, int state)
    : _name(name), _component(component), _catalog(catalog), _icons{icon1, icon2, icon3}, _state(state)
{
  // Each icon name is handed over on construction, before anyone asks for it through GetIconName;
  // names left empty are passed on too.
  for (const ZolString& icon : _icons) ZolWantedImages::Add(icon);
}
