#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolISheet, ZolISheetViewsObserver, ZolIView);

/** Is told about the views of a sheet, after each change. */
class ZolISheetViewsObserver : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolISheetViewsObserver);

public:
  virtual HRESULT OnViewAdded(const ZolISheet_var& sheet, const ZolIView_var& view) = 0;
  virtual HRESULT OnViewRemoved(const ZolISheet_var& sheet, const ZolIView_var& view) = 0;
  virtual HRESULT OnViewsReordered(const ZolISheet_var& sheet) = 0;
  virtual HRESULT OnViewModified(const ZolISheet_var& sheet, const ZolIView_var& view) = 0;
  virtual HRESULT OnCurrentViewChanged(const ZolISheet_var& sheet, const ZolIView_var& newView,
                                       const ZolIView_var& oldView) = 0;
  virtual HRESULT OnSheetDeleted(const ZolISheet_var& sheet) = 0;
};

template <class T>
struct TieZolISheetViewsObserver : ZolTie<ZolISheetViewsObserver, T> {
  using ZolTie<ZolISheetViewsObserver, T>::ZolTie;
  HRESULT OnViewAdded(const ZolISheet_var& sheet, const ZolIView_var& view) override
  {
    return this->Target()->OnViewAdded(sheet, view);
  }
  HRESULT OnViewRemoved(const ZolISheet_var& sheet, const ZolIView_var& view) override
  {
    return this->Target()->OnViewRemoved(sheet, view);
  }
  HRESULT OnViewsReordered(const ZolISheet_var& sheet) override
  {
    return this->Target()->OnViewsReordered(sheet);
  }
  HRESULT OnViewModified(const ZolISheet_var& sheet, const ZolIView_var& view) override
  {
    return this->Target()->OnViewModified(sheet, view);
  }
  HRESULT OnCurrentViewChanged(const ZolISheet_var& sheet, const ZolIView_var& newView,
                               const ZolIView_var& oldView) override
  {
    return this->Target()->OnCurrentViewChanged(sheet, newView, oldView);
  }
  HRESULT OnSheetDeleted(const ZolISheet_var& sheet) override
  {
    return this->Target()->OnSheetDeleted(sheet);
  }
};
