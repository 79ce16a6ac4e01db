/*
 * Holds a sheet's views, its current view, its look and its print area, and reports changes to
 * observers. After views are added, removed, reordered or made current, AnnounceViews compares
 * them with what the observers last heard and sends the difference, so callers need not say what
 * has changed. Changes of size or colour are reported through the drawing instead. The current
 * view is a reference that is tested at each reading, with the main view as fallback.
 */
#include "ZolSheetObject.h"

#include <algorithm>

#include "ZolDrawingObject.h"
#include "ZolIDftInheritedViewLock.h"
#include "ZolIDftReorderViews.h"
#include "ZolIDftSheet.h"
#include "ZolIDftSheetFormat.h"
#include "ZolIDrawing.h"
#include "ZolIQeuSheetProperties.h"
#include "ZolIQozPrintArea.h"
#include "ZolISheet.h"
#include "ZolISheetViewsObservable.h"
#include "ZolISheetViewsObserver.h"
#include "ZolIView.h"
#include "ZolIWkvSheet.h"
#include "ZolIWorkingContext.h"
#include "ZolJournal.h"
#include "ZolListDifference.h"
#include "ZolViewObject.h"

ZOL_REGISTER(ZolSheetObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIDftInheritedViewLock, ZolSheetObject);
ZOL_TIE(ZolIDftReorderViews, ZolSheetObject);
ZOL_TIE(ZolIDftSheet, ZolSheetObject);
ZOL_TIE(ZolIDftSheetFormat, ZolSheetObject);
ZOL_TIE(ZolIQeuSheetProperties, ZolSheetObject);
ZOL_TIE(ZolIQozPrintArea, ZolSheetObject);
ZOL_TIE(ZolISheet, ZolSheetObject);
ZOL_TIE(ZolISheetViewsObservable, ZolSheetObject);
ZOL_TIE(ZolIWorkingContext, ZolSheetObject);
// Only layout sheets answer to this interface, as the condition is asked of the object itself.
ZOL_TIE_WHEN(ZolIWkvSheet, ZolSheetObject, ZolSheetObject::IsLayoutSheet);

ZolSheetObject::ZolSheetObject(const ZolString& typeName, bool isDetail)
    : ZolFeatureObject(typeName), _isDetail(isDetail)
{}

// The copy takes over look, print area and edition mode, but starts unlocked, without observers
// and without a current view. The source's current view belongs to the source, so the copy falls
// back on its own main view.
ZolSheetObject::ZolSheetObject(const ZolSheetObject& other)
    : ZolFeatureObject(other),
      _isDetail(other._isDetail),
      _properties(other._properties),
      _printArea(other._printArea),
      _editionMode(other._editionMode),
      _showsPrintArea(other._showsPrintArea)
{}

ZolDrawingObject* ZolSheetObject::GetDrawingObject() const
{
  return dynamic_cast<ZolDrawingObject*>(GetParent());
}

void ZolSheetObject::Delete()
{
  if (IsDeleted()) return;
  if (ZolDrawingObject* const drawing = GetDrawingObject()) {
    const auto sheets = drawing->GetSheetObjects();
    // With at least two sheets, the choice below is sure to find a neighbour.
    ZOL_ENSURE_TRUE(sheets.size() > 1);
    if (drawing->GetCurrentSheetObject() == this) {
      // The following sheet becomes current, or the one before when this is the last. Of A, B and
      // C, deleting B makes C current, and deleting C makes B current.
      ZolSheetObject* const next = this == sheets.back()
                                       ? sheets[sheets.size() - 2]
                                       : *std::next(std::find(sheets.begin(), sheets.end(), this));
      drawing->SetCurrentSheet(ZolISheet_var(next));
    }
  }
  // Keeps the sheet alive until the observers have been told, since they are handed the sheet
  // itself.
  const ZolVar<ZolSheetObject> self(this);
  ZolFeatureObject::Delete();
  if (ZolDrawingObject* const drawing = GetDrawingObject()) drawing->AnnounceSheets();
  _observers.Tell<ZolISheetViewsObserver>(
      [&](ZolISheetViewsObserver& observer) { observer.OnSheetDeleted(self); });
}

void ZolSheetObject::OnRestored()
{
  // The base class restores first, so that both announcements describe the sheet as it is again.
  ZolFeatureObject::OnRestored();
  if (ZolDrawingObject* const drawing = GetDrawingObject()) drawing->AnnounceSheets();
  AnnounceViews();
}

// ---- views

std::vector<ZolViewObject*> ZolSheetObject::GetViewObjects() const
{
  std::vector<ZolViewObject*> views;
  for (int i = 1; i <= GetChildCount(); ++i)
    if (auto* view = dynamic_cast<ZolViewObject*>(GetChild(i))) views.push_back(view);
  return views;
}

ZolViewObject* ZolSheetObject::FindView(int viewType) const
{
  for (ZolViewObject* view : GetViewObjects())
    if (view->GetViewType() == viewType) return view;
  return nullptr;
}

// The stored view counts only while it exists, is not deleted and still belongs to this sheet. In
// any other case, also when none was ever set, the main view is current. The result is null only
// if that is lacking too.
ZolViewObject* ZolSheetObject::GetCurrentViewObject() const
{
  auto* const current = dynamic_cast<ZolViewObject*>(_currentView.Get().GetObject());
  return current && !current->IsDeleted() && current->GetParent() == this ? current
                                                                          : FindView(ZolViewObject::Main);
}

void ZolSheetObject::ReplaceOwnView(ZolViewObject* view)
{
  ZOL_ENSURE_TRUE(view && view->IsSheetsOwn());
  ZolViewObject* const former = FindView(view->GetViewType());
  // Must be asked before the former view is deleted. If a current background view had already
  // gone, the answer would be the main view, and the new background view would not become current.
  const bool isCurrent = former && former == GetCurrentViewObject();
  // The new view takes the place of the former one, which must still be there to tell its
  // position.
  AddChild(view, former ? former->ZolFeatureObject::GetPosition() : 0);
  if (former) former->ZolSketchObject::Delete();  // for itself it goes only with the sheet
  if (isCurrent) Assign(_currentView, ZolBaseUnknown_WR(view));
  AnnounceViews();
}

ZolBaseUnknown* ZolSheetObject::GetActiveChild() { return GetCurrentViewObject(); }

HRESULT ZolSheetObject::GetViews(ZolListValZolISpecObject_var& views)
{
  for (ZolViewObject* view : GetViewObjects()) views.Append(view);
  return S_OK;
}

HRESULT ZolSheetObject::GetCurrentView(ZolIView_var& view)
{
  view = GetCurrentViewObject();
  return view ? S_OK : E_FAIL;
}

HRESULT ZolSheetObject::SetCurrentView(const ZolIView_var& view)
{
  ZOL_CHECK_HANDLER(view, return E_INVALIDARG);
  const auto* wanted = dynamic_cast<ZolViewObject*>(view->GetImpl());
  // A view of another sheet is refused here, because GetCurrentViewObject would disregard it and
  // answer with the main view.
  ZOL_CHECK_TRUE(wanted && !wanted->IsDeleted() && wanted->GetParent() == this, return E_INVALIDARG);
  // Choosing the current view is possible on a locked sheet as well.
  ZolJournal::ChangeEvenLocked([&] { Assign(_currentView, ZolBaseUnknown_WR(view)); });
  AnnounceViews();
  return S_OK;
}

HRESULT ZolSheetObject::GetMainView(ZolBaseUnknown_var& view)
{
  view = FindView(ZolViewObject::Main);
  return view ? S_OK : E_FAIL;
}

HRESULT ZolSheetObject::GetBackgroundView(ZolBaseUnknown_var& view)
{
  view = FindView(ZolViewObject::Background);
  return view ? S_OK : E_FAIL;
}

// Sends removals first, then additions, then a new order, and the current view last. A view that
// was just added is thus known to the observers before it is named as current.
void ZolSheetObject::AnnounceViews()
{
  const ZolISheet_var self(this);
  // The old view has to be read before the next statement overwrites the reference, because
  // observers receive both.
  const ZolIView_var oldView = _knownCurrentView.Get(), newView = GetCurrentViewObject();
  _knownCurrentView = GetCurrentViewObject();
  const ZolListDifference change(_knownViews, GetViewObjects());
  const auto tell = [this](auto event) { _observers.Tell<ZolISheetViewsObserver>(event); };
  for (const ZolIView_var view : change.removed)
    tell([&](ZolISheetViewsObserver& observer) { observer.OnViewRemoved(self, view); });
  for (const ZolIView_var view : change.added)
    tell([&](ZolISheetViewsObserver& observer) { observer.OnViewAdded(self, view); });
  if (change.isReordered) tell([&](ZolISheetViewsObserver& observer) { observer.OnViewsReordered(self); });
  if (oldView != newView)
    tell([&](ZolISheetViewsObserver& observer) { observer.OnCurrentViewChanged(self, newView, oldView); });
}

void ZolSheetObject::AnnounceViewModified(ZolViewObject* which)
{
  const ZolISheet_var self(this);
  const ZolIView_var view = which;
  _observers.Tell<ZolISheetViewsObserver>(
      [&](ZolISheetViewsObserver& observer) { observer.OnViewModified(self, view); });
}

HRESULT ZolSheetObject::AddObserver(ZolISheetViewsObserver* observer)
{
  // Pending changes go to the present observers first. The new one then starts from the same known
  // state and is not told of changes made before it came.
  AnnounceViews();
  return _observers.AddClient(observer);
}

HRESULT ZolSheetObject::RemoveObserver(ZolISheetViewsObserver* observer)
{
  return _observers.RemoveClient(observer);
}

// ---- the sheet itself

HRESULT ZolSheetObject::IsDetailSheet(unsigned char& detail)
{
  detail = _isDetail;
  return S_OK;
}

// A sheet without a drawing is not active.
int ZolSheetObject::IsActiveSheet()
{
  const ZolDrawingObject* const drawing = GetDrawingObject();
  return drawing && drawing->GetCurrentSheetObject() == this;
}

HRESULT ZolSheetObject::GetDrawing(ZolIDrawing_var& drawing)
{
  drawing = GetParent();
  return drawing ? S_OK : E_FAIL;
}

HRESULT ZolSheetObject::SetEditionMode(int mode)
{
  ZOL_CHECK_TRUE(mode == 0 || mode == 1, return E_INVALIDARG);
  // The edition mode can be changed on a locked sheet too.
  ZolJournal::ChangeEvenLocked([&] { Assign(_editionMode, mode); });
  return S_OK;
}

void ZolSheetObject::SetProperties(const Properties& properties)
{
  // Setting equal properties ends here, so the drawing announces real changes only.
  if (!Assign(_properties, properties)) return;
  if (ZolDrawingObject* const drawing = GetDrawingObject()) drawing->AnnounceSheetModified(this);
}

HRESULT ZolSheetObject::GetSize(double& width, double& height)
{
  width = _properties.width;
  height = _properties.height;
  return S_OK;
}

// Copies size and background colour; the print area stays this sheet's own. Going through
// SetProperties lets the drawing hear of the change.
HRESULT ZolSheetObject::CopyProperties(const ZolISheet_var& from)
{
  ZOL_CHECK_HANDLER(from, return E_INVALIDARG);
  const auto* other = dynamic_cast<ZolSheetObject*>(from->GetImpl());
  ZOL_CHECK_TRUE(other && !other->IsDeleted(), return E_INVALIDARG);
  SetProperties(other->_properties);
  return S_OK;
}

HRESULT ZolSheetObject::SetPrintAreaState(int on)
{
  Assign(_showsPrintArea, on != 0);
  return S_OK;
}

HRESULT ZolSheetObject::GetPrintArea(double& x, double& y, double& width, double& height)
{
  // While no area has been set, the answer follows the size of the sheet: 0, 0, 420, 297 with the
  // default properties.
  const PrintArea area = _printArea.value_or(PrintArea{0, 0, _properties.width, _properties.height});
  x = area.x, y = area.y, width = area.width, height = area.height;
  return S_OK;
}

HRESULT ZolSheetObject::SetPrintArea(double x, double y, double width, double height)
{
  // An area of zero size is accepted, and its origin is not limited to the sheet.
  ZOL_CHECK_TRUE(width >= 0 && height >= 0, return E_INVALIDARG);
  Assign(_printArea, PrintArea{x, y, width, height});
  return S_OK;
}

void ZolSheetObject::SetLocked(bool locked)
{
  // The lock itself must be changeable while it is on, or a locked sheet could not be unlocked.
  ZolJournal::ChangeEvenLocked([&] { Assign(_isLocked, locked); });
}

HRESULT ZolSheetObject::IsLocked(unsigned char& locked)
{
  locked = _isLocked;
  return S_OK;
}
