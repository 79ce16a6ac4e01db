#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolISheet, ZolIView);

/** Tells the analyses of a view in a layout when the user comes to the view, when he leaves it, and when views are deleted. */
class ZolView2DAnalysisListener : public ZolBaseUnknown {
  ZOL_CLASS(ZolView2DAnalysisListener);

public:
  explicit ZolView2DAnalysisListener(const ZolIView_var& view);

  HRESULT StartListening() { return Listen(true); }
  HRESULT StopListening() { return Listen(false); }

  // ---- ZolISheetPageManager
  int OnSheetAdded(ZolISheet_var&) { return 1; }
  int OnSheetRemoved(ZolISheet_var&) { return 1; }
  int OnCurrentSheetChanged(ZolISheet_var& sheet);
  int OnSheetModified(ZolISheet_var&) { return 1; }
  int OnSheetsReordered() { return 1; }
  int OnMultiSheetModeChanged() { return 1; }
  int OnDrawingClosed() { return 1; }

  // ---- ZolISheetViewsObserver
  HRESULT OnViewAdded(const ZolISheet_var&, const ZolIView_var&) { return S_OK; }
  HRESULT OnViewRemoved(const ZolISheet_var&, const ZolIView_var&);
  HRESULT OnViewsReordered(const ZolISheet_var&) { return S_OK; }
  HRESULT OnViewModified(const ZolISheet_var&, const ZolIView_var&) { return S_OK; }
  HRESULT OnCurrentViewChanged(const ZolISheet_var&, const ZolIView_var& newView,
                               const ZolIView_var& oldView);
  HRESULT OnSheetDeleted(const ZolISheet_var&) { return S_OK; }

private:
  HRESULT Listen(bool on);
  /** One of the analysis's events, by the operation that answers its name. */
  template <class Event>
  HRESULT Dispatch(Event event);

  const ZolBaseUnknown_WR _view;
  bool _isActive = false;  // the sheet of the view is the current one
};
