/*
 * Turns events of a drawing's sheets and views into callbacks of the analysis of one view. Listen
 * registers the object with the view's sheet for changes of view, and with the drawing for changes
 * of sheet. The handlers choose the event, and Dispatch sends it through the analysis's default
 * callback manager. The view is fetched anew from _view each time, and a handler fails when it is
 * gone.
 */
#include "ZolView2DAnalysisListener.h"

#include "ZolCallbackManager.h"
#include "ZolI2DAnalysis.h"
#include "ZolIDrawing.h"
#include "ZolISheet.h"
#include "ZolISheetMngtObserver.h"
#include "ZolISheetPageManager.h"
#include "ZolISheetViewsObservable.h"
#include "ZolISheetViewsObserver.h"
#include "ZolIView.h"
#include "ZolIWkvSheet.h"

ZOL_REGISTER(ZolView2DAnalysisListener, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolISheetPageManager, ZolView2DAnalysisListener);
ZOL_TIE(ZolISheetViewsObserver, ZolView2DAnalysisListener);

ZolView2DAnalysisListener::ZolView2DAnalysisListener(const ZolIView_var& view) : _view(view) {}

/** Null for a sheet that is not in a layout. */
static ZolISheet_var GetLayoutSheet(const ZolIView_var& view)
{
  ZolISheet_var sheet;
  view->GetSheet(sheet);
  return ZolIWkvSheet_var(sheet) ? sheet : nullptr;
}

HRESULT ZolView2DAnalysisListener::Listen(bool on)
{
  const ZolIView_var view = _view.Get();
  ZOL_CHECK_HANDLER(view, return E_UNEXPECTED);
  const ZolISheet_var sheet = GetLayoutSheet(view);
  // Outside a layout there is nothing to observe; success lets the analysis go on setting its own
  // callbacks.
  if (!sheet) return S_OK;
  const ZolISheetViewsObservable_var views = sheet;
  ZOL_CHECK_HANDLER(views, return E_UNEXPECTED);
  const ZolISheetViewsObserver_var observer = this;
  ZOL_CHECK_TRUE(SUCCEEDED(on ? views->AddObserver(observer) : views->RemoveObserver(observer)),
                 return E_UNEXPECTED);
  ZolIDrawing_var drawing;
  sheet->GetDrawing(drawing);
  const ZolISheetPageManager_var manager = this;
  if (const ZolISheetMngtObserver_var sheets = drawing)
    on ? sheets->AddPageManager(manager) : sheets->RemovePageManager(manager);
  // The starting state counts, because OnCurrentSheetChanged reports only a change against it.
  if (on) _isActive = sheet->IsActiveSheet() != 0;
  return S_OK;
}

template <class Event>
HRESULT ZolView2DAnalysisListener::Dispatch(Event event)
{
  const ZolI2DAnalysis_var analysis = _view.Get();
  ZOL_CHECK_HANDLER(analysis, return E_UNEXPECTED);
  ZolCallbackManager* const callbacks = analysis->GetDefaultCallbackManager();
  ZOL_CHECK_PTR(callbacks, return E_UNEXPECTED);
  ZolI2DAnalysis* const sender = analysis;
  // The event is a pointer to a member: called on the analysis, it yields what is dispatched, with
  // that analysis as sender.
  callbacks->DispatchCallbacks((sender->*event)(), sender);
  return S_OK;
}

int ZolView2DAnalysisListener::OnCurrentSheetChanged(ZolISheet_var& current)
{
  const ZolIView_var view = _view.Get();
  ZOL_CHECK_HANDLER(view, return E_UNEXPECTED);
  const ZolISheet_var sheet = GetLayoutSheet(view);
  ZolIView_var shown;
  if (sheet) sheet->GetCurrentView(shown);
  const bool isActive = sheet && sheet->IsEqual(current);
  // The exchange comes first, so the flag follows the sheet even when this view is not the one
  // shown in it. For a view shown in sheet A, going from A to B turns true into false and sends
  // OnDesactivateCB; going on from B to C leaves false and sends nothing.
  if (std::exchange(_isActive, isActive) == isActive || !view->IsEqual(shown)) return S_OK;
  return Dispatch(isActive ? &ZolI2DAnalysis::OnActivateCB : &ZolI2DAnalysis::OnDesactivateCB);
}

HRESULT ZolView2DAnalysisListener::OnCurrentViewChanged(const ZolISheet_var&, const ZolIView_var& newView,
                                                        const ZolIView_var& oldView)
{
  const ZolIView_var view = _view.Get();
  ZOL_CHECK_HANDLER(view, return E_UNEXPECTED);
  // The new view is compared first, so a change that names this view as both new and old counts as
  // an activation.
  if (view->IsEqual(newView)) return Dispatch(&ZolI2DAnalysis::OnActivateCB);
  if (view->IsEqual(oldView)) return Dispatch(&ZolI2DAnalysis::OnDesactivateCB);
  return S_OK;
}

HRESULT ZolView2DAnalysisListener::OnViewRemoved(const ZolISheet_var&, const ZolIView_var&)
{
  return Dispatch(&ZolI2DAnalysis::OnDeleteCB);
}
