/*
 * Finds a bar item by name, among the components themselves and inside their groups. The first
 * match in list order wins.
 */
#include "ZolQelBarViewModel.h"

#include "ZolQelBarViewGroup.h"
#include "ZolQelBarViewItem.h"

ZOL_REGISTER(ZolQelBarViewModel, Implementation, ZolExtIBarViewModel, "ZolNull");
ZOL_REGISTER(ZolQelBarViewGroup, Implementation, ZolBaseUnknown, "ZolNull");

static ZolQelBarViewItem* AsItemNamed(ZolBaseUnknown* component, const ZolString& name)
{
  ZolQelBarViewItem* const item = ZolSysDynamicCast<ZolQelBarViewItem>(component);
  // Null covers both a component of another type and an item with another name.
  return item && item->GetOptionName() == name ? item : nullptr;
}

ZolQelBarViewItem* ZolQelBarViewModel::SelectItem(const ZolString& name)
{
  for (const ZolBaseUnknown_var& component : _components) {
    if (ZolQelBarViewItem* const item = AsItemNamed(component, name)) return item;
    ZolQelBarViewGroup* const group = ZolSysDynamicCast<ZolQelBarViewGroup>(component);
    // List positions count from 1, as the group's current does, so the index can be stored
    // unchanged. Other groups keep their current item.
    for (int i = 1; group && i <= group->GetItems().Size(); ++i) {
      ZolQelBarViewItem* const item = AsItemNamed(group->GetItems()[i], name);
      if (!item) continue;
      group->SetCurrent(i);
      return item;
    }
  }
  return nullptr;
}
