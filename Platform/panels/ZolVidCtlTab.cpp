/*
 * Keeps a list of pages with their labels and the index of the current one, which is -1 or a valid
 * index. Every change of that index goes through SetCurrentPage, which turns an index outside the
 * list into -1. Label and page getters answer such an index with an empty string or null.
 */
#include "ZolVidCtlTab.h"

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolVidCtlTab, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_BUILDER(ZolVidCtlTab, "ZolVidCtl")
{
  typedef ZolVidCtlTab W;
  builder->AddProperty("CurrentPage", "int", ZolNUVGet<&W::GetCurrentPage>, ZolNUVSet<&W::SetCurrentPage>);
}

void ZolVidCtlTab::AddPage(const ZolUnicodeString& label, const ZolUnicodeString& tooltip, ZolVidWidget* page,
                           int, int, int, int)
{
  ZOL_NUV_ENSURE_PTR(page, "page");
  Hold(page);
  _pages.push_back({page, label, tooltip});
  // This also applies after the program has chosen no page: the next page added makes page 0
  // current, not the new one.
  if (_current < 0) SetCurrentPage(0);
}

void ZolVidCtlTab::RemovePage(int index)
{
  if (IsPage(index)) LetGo(_pages[index].widget, true);
}

void ZolVidCtlTab::Forget(ZolVidWidget* widget)
{
  ZolVidCtl::Forget(widget);
  for (int i = 0; i < GetPageCount(); ++i) {
    if (_pages[i].widget != widget) continue;
    _pages.erase(_pages.begin() + i);
    // The count is already the reduced one. With three pages and page 2 current, removing page 0
    // or page 2 makes 1 current; removing a current page 1 keeps the index, so its successor
    // shows. Removing a sole page gives -1.
    SetCurrentPage(_current > i || _current == GetPageCount() ? _current - 1 : _current);
    return;
  }
}

ZolVidWidget* ZolVidCtlTab::GetPage(int index) const
{
  return IsPage(index) ? _pages[index].widget : nullptr;
}

void ZolVidCtlTab::SetPageLabel(int index, const ZolUnicodeString& label, const ZolUnicodeString& tooltip)
{
  if (!IsPage(index)) return;
  _pages[index].label = label;
  _pages[index].tooltip = tooltip;
}

ZolUnicodeString ZolVidCtlTab::GetPageLabel(int index) const
{
  return IsPage(index) ? _pages[index].label : ZolUnicodeString();
}

ZolUnicodeString ZolVidCtlTab::GetPageTooltip(int index) const
{
  return IsPage(index) ? _pages[index].tooltip : ZolUnicodeString();
}

void ZolVidCtlTab::SetCurrentPage(int index) { _current = IsPage(index) ? index : -1; }

HRESULT ZolVidCtlTab::AddContent(ZolVidWidget* widget)
{
  AddPage(widget->GetName(), "", widget);
  return S_OK;
}
