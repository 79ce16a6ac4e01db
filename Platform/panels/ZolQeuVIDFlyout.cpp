#include "ZolQeuVIDFlyout.h"

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolQeuVIDFlyout, Implementation, ZolVidCtlChoice, "ZolNull");

ZOL_NUV_EVENT(ZolQeuVIDFlyout, ItemSelected, "ItemSelected", FromWidget, ZolNUVEventArgs);

ZOL_NUV_BUILDER(ZolQeuVIDFlyout, "ZolVidCtlChoice")
{
  typedef ZolQeuVIDFlyout W;
  builder->AddProperty("SelectedItem", "ZolQeuFlyoutDataItem", ZolNUVGet<&W::GetSelectedItem>,
                       ZolNUVSet<&W::SetSelectedItem>);
  builder->AddEvent("ItemSelected", &W::ItemSelected);
}

ZolQeuFlyoutDataItem* ZolQeuVIDFlyout::GetSelectedItem() const
{
  return ZolSysDynamicCast<ZolQeuFlyoutDataItem>(GetLineData(GetSelectedIndex()));
}
