#pragma once
#include "ZolVidCtl.h"

/** Pages behind labels, one of them shown. */
class ZolVidCtlTab : public ZolVidCtl {
  ZOL_CLASS(ZolVidCtlTab);

public:
  using ZolVidCtl::ZolVidCtl;

  /** The first page becomes the current one. */
  void AddPage(const ZolUnicodeString& label, const ZolUnicodeString& tooltip, ZolVidWidget* page, int = 1,
               int = 1, int = 0, int = 0);
  /** The page dies at the end of the turn. */
  void RemovePage(int index);
  int GetPageCount() const { return static_cast<int>(_pages.size()); }
  /** From 0; null outside. */
  ZolVidWidget* GetPage(int index) const;
  void SetPageLabel(int index, const ZolUnicodeString& label, const ZolUnicodeString& tooltip);
  ZolUnicodeString GetPageLabel(int index) const;
  ZolUnicodeString GetPageTooltip(int index) const;
  /** -1 for none. */
  void SetCurrentPage(int index);
  int GetCurrentPage() const { return _current; }

  HRESULT AddContent(ZolVidWidget* widget) override;

protected:
  void Forget(ZolVidWidget* widget) override;
  bool Shows(const ZolVidWidget* widget) const override { return widget == GetPage(_current); }

private:
  struct Page {
    ZolVidWidget* widget;
    ZolUnicodeString label, tooltip;
  };
  bool IsPage(int index) const { return index >= 0 && index < GetPageCount(); }

  std::vector<Page> _pages;
  int _current = -1;
};
