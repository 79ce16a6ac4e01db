#include "ZolQelEditFilterDlg.h"

#include "ZolQelEditFilterListItem.h"
#include "ZolVidCtlButton.h"

typedef ZolQelEditFilterDlg Panel;

ZOL_REGISTER(ZolQelEditFilterDlg, Implementation, ZolVidCtl, "ZolNull");

Panel::ZolQelEditFilterDlg(ZolCommand* father, const ZolString& name, unsigned char areObjectFiltersAllowed,
                           unsigned char areTiledWindowsAllowed, unsigned attributeMask,
                           const ZolString& preferenceSuffix)
    : ZolVidCtl(father, name),
      _areObjectFiltersAllowed(areObjectFiltersAllowed),
      _areTiledWindowsAllowed(areTiledWindowsAllowed),
      _attributeMask(attributeMask),
      _preferenceSuffix(preferenceSuffix)
{}
Panel::~ZolQelEditFilterDlg() = default;

HRESULT Panel::ApplyStyle() { return SetCustomStyle("ZolQelEditFilterDlg.nuvstyle", "Default", ""); }

HRESULT Panel::AddListItem(const ZolBaseUnknown_var& row) { return E_UNEXPECTED; }
HRESULT Panel::SetObjectFilters(const ZolListValZolBaseUnknown_var& rows) { return E_UNEXPECTED; }
HRESULT Panel::SetFilteredElements(const ZolListValZolBaseUnknown_var& rows) { return E_UNEXPECTED; }
HRESULT Panel::GetSelectedObjectFilters(ZolListValZolBaseUnknown_var& rows) { return E_UNEXPECTED; }
HRESULT Panel::GetSelectedFilteredElements(ZolListValZolBaseUnknown_var& rows) { return E_UNEXPECTED; }
HRESULT Panel::SetSelectedObjectFilters(const ZolListValZolBaseUnknown_var& rows) { return E_UNEXPECTED; }
HRESULT Panel::SetSelectedFilteredElements(const ZolListValZolBaseUnknown_var& rows) { return E_UNEXPECTED; }

ZolQelEditFilterVisualization Panel::GetItemVisualization(const ZolBaseUnknown_var& row) const
{
  const auto* const item = ZolSysDynamicCast<ZolQelEditFilterListItem>(row);
  ZOL_CHECK_PTR(item, return {});
  return {item->GetItemVisuMode(),     item->GetItemLowIntMode(), item->GetItemPickMode(),
          item->GetItemCutUncutMode(), item->GetItemRGBAMode(),   item->GetColor()};
}

void Panel::SetRefreshButtonVisibility(int visible)
{
  _isRefreshVisible = visible == 1;
  AnnounceChange("RefreshButtonVisibility");
}
void Panel::SetTileWindowsBoxState(int checked)
{
  _isTileBoxChecked = checked == 1;
  AnnounceChange("TileWindowsBoxState");
}
void Panel::SetTileWindowsEnableFlag(int enabled)
{
  _isTileBoxEnabled = enabled == 1;
  AnnounceChange("TileWindowsEnableFlag");
}
