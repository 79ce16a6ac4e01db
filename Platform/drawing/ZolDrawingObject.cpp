/*
 * The root object of a drawing: it holds the sheets as children, knows which one is current and
 * answers for many interfaces itself. AnnounceSheets is the centre. It compares the present sheets
 * and the current one with those last announced, and tells the page managers the difference.
 * Making a sheet current, a restore and a new page manager all lead there; CreateSheet reaches it
 * through SetCurrentSheet, once the sheet is complete. The rest keeps the document, the
 * multi-sheet mode and a list of objects by key.
 */
#include "ZolDrawingObject.h"

#include "MorvaneDrawingSheets.h"
#include "ZolDocument.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDftMultiSheetMode.h"
#include "ZolIDftReorderDesignSheets.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDrawing.h"
#include "ZolIDrawingServices.h"
#include "ZolIReport.h"
#include "ZolISheet.h"
#include "ZolISheetMngtObserver.h"
#include "ZolISheetPageManager.h"
#include "ZolISketchingManager.h"
#include "ZolITrelvin.h"
#include "ZolIUIActivate.h"
#include "ZolIView.h"
#include "ZolIWorkingContext.h"
#include "ZolListDifference.h"
#include "ZolPlainSelection.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolDrawingObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(MorvaneDrawingSheets, ZolDrawingObject);
ZOL_TIE(ZolIDftMultiSheetMode, ZolDrawingObject);
ZOL_TIE(ZolIDftReorderDesignSheets, ZolDrawingObject);
ZOL_TIE(ZolIDrawing, ZolDrawingObject);
ZOL_TIE(ZolIDrawingServices, ZolDrawingObject);
ZOL_TIE(ZolIReports, ZolDrawingObject);
ZOL_TIE(ZolISheetMngtObserver, ZolDrawingObject);
ZOL_TIE(ZolISketchingManager, ZolDrawingObject);
ZOL_TIE(ZolIUIActivate, ZolDrawingObject);
ZOL_TIE(ZolIWorkingContext, ZolDrawingObject);
// Tied under a condition: only a layout offers this interface.
ZOL_TIE_WHEN(ZolITrelvin, ZolDrawingObject, ZolDrawingObject::IsLayout);

// Goes by the view around the object where there is one, otherwise by the object itself, and then
// up to the root. Null for a null object, a feature that IsNull, or a root that is not a drawing.
ZolDrawingObject* ZolDrawingObject::Find(const ZolBaseUnknown* object)
{
  const ZolViewObject* const view = ZolViewObject::Find(object);
  const auto* feature = view ? view : dynamic_cast<ZolFeatureObject*>(object ? object->GetImpl() : nullptr);
  return feature && !feature->IsNull() ? dynamic_cast<ZolDrawingObject*>(feature->GetRoot()) : nullptr;
}

// In the order of the children; children that are not sheets are passed over.
std::vector<ZolSheetObject*> ZolDrawingObject::GetSheetObjects() const
{
  std::vector<ZolSheetObject*> sheets;
  for (int i = 1; i <= GetChildCount(); ++i)
    if (auto* sheet = dynamic_cast<ZolSheetObject*>(GetChild(i))) sheets.push_back(sheet);
  return sheets;
}

ZolSheetObject* ZolDrawingObject::GetCurrentSheetObject() const
{
  auto* const current = dynamic_cast<ZolSheetObject*>(_currentSheet.Get().GetObject());
  // The stored sheet counts only while it is a live child of this drawing. Otherwise the first
  // sheet stands in, and the stored reference is left alone, so a sheet that comes back is current
  // again. Null only without sheets.
  if (current && !current->IsDeleted() && current->GetParent() == this) return current;
  const auto sheets = GetSheetObjects();
  return sheets.empty() ? nullptr : sheets.front();
}

ZolBaseUnknown* ZolDrawingObject::GetActiveChild() { return GetCurrentSheetObject(); }

const ZolClassId& ZolDrawingObject::GetInterfaceToManipulate() { return ZolIDftViewPositioning::ClassId(); }

// ---- creation

ZolSheetObject* ZolDrawingObject::CreateSheet(const ZolUnicodeString& name, bool isDetail)
{
  const auto sheet = ZolTake(new ZolSheetObject(IsLayout() ? "SheetWkv" : "Sheet", isDetail));
  // Must come before SetCurrentSheet, which refuses a sheet whose parent is not this drawing.
  AddChild(sheet);
  if (!name.IsEmpty() && !(name == ZolUnicodeString("AutomaticNaming"))) sheet->SetAlias(name);
  // Both views are added before the sheet becomes current, so page managers hear of a sheet that
  // already has them.
  for (const int own : {ZolViewObject::Main, ZolViewObject::Background})
    sheet->AddChild(ZolTake(new ZolViewObject(IsLayout() ? "ViewWkv" : "View", own)));
  SetCurrentSheet(ZolISheet_var(sheet));
  return sheet;
}

ZolViewObject* ZolDrawingObject::CreateView(ZolSheetObject* sheet, int viewType)
{
  ZOL_CHECK_PTR(sheet, return nullptr);
  // The detail sheet is tested first, so its views are details in a layout too.
  const char* const typeName = sheet->IsDetailSheet()   ? "DrwDetail"
                               : sheet->IsLayoutSheet() ? "ViewWkv"
                                                        : "View";
  const auto view = ZolTake(new ZolViewObject(typeName, viewType));
  sheet->AddChild(view);
  sheet->SetCurrentView(ZolIView_var(view));
  return view;
}

// Makes a detail sheet; AddDesignSheet is the one for ordinary sheets.
HRESULT ZolDrawingObject::Add(const ZolUnicodeString& name, ZolISheet_var& sheet)
{
  sheet = CreateSheet(name, true);
  return S_OK;
}

HRESULT ZolDrawingObject::AddDesignSheet(const ZolUnicodeString& name, ZolISheet_var& sheet)
{
  sheet = CreateSheet(name, false);
  return S_OK;
}

// ---- sheets

HRESULT ZolDrawingObject::GetSheets(ZolListValZolISpecObject_var& sheets)
{
  // Appends without clearing, so what the caller's list already holds stays in it.
  for (ZolSheetObject* sheet : GetSheetObjects()) sheets.Append(sheet);
  return S_OK;
}

HRESULT ZolDrawingObject::GetDesignSheets(ZolListValZolISpecObject_var& sheets)
{
  for (ZolSheetObject* sheet : GetSheetObjects())
    if (!sheet->IsDetailSheet()) sheets.Append(sheet);
  return S_OK;
}

ZolISheet_var ZolDrawingObject::GetCurrentSheet() { return GetCurrentSheetObject(); }

HRESULT ZolDrawingObject::SetCurrentSheet(const ZolISheet_var& sheet)
{
  ZOL_CHECK_HANDLER(sheet, return E_INVALIDARG);
  const auto* wanted = dynamic_cast<ZolSheetObject*>(sheet->GetImpl());
  // A deleted sheet or one of another drawing is refused before anything changes.
  ZOL_CHECK_TRUE(wanted && !wanted->IsDeleted() && wanted->GetParent() == this, return E_INVALIDARG);
  Assign(_currentSheet, ZolBaseUnknown_WR(sheet));
  AnnounceSheets();
  return S_OK;
}

void ZolDrawingObject::OnRestored()
{
  ZolFeatureObject::OnRestored();
  // A restore can change the sheets without passing through the methods here, so the difference is
  // looked for afterwards.
  AnnounceSheets();
}

void ZolDrawingObject::AnnounceSheets()
{
  ZolSheetObject* const current = GetCurrentSheetObject();
  const ZolBaseUnknown_var former = _knownCurrentSheet.Get();
  const bool isOtherCurrent = former != current;
  // Stored before anyone is told, so a page manager that calls back in does not set off the same
  // change again.
  _knownCurrentSheet = current;
  if (isOtherCurrent) ZolPlainSelection::LeaveSheet();
  const ZolListDifference change(_knownSheets, GetSheetObjects());
  const auto tell = [this](const ZolBaseUnknown_var& which,
                           int (ZolISheetPageManager::*event)(ZolISheet_var&)) {
    // The events take a handle that they may change, so each call gets its own copy.
    ZolISheet_var sheet = which;
    _pageManagers.Tell<ZolISheetPageManager>([&](ZolISheetPageManager& manager) { (manager.*event)(sheet); });
  };
  // Removed sheets come first, then added ones, then a new order, and the current sheet last, so
  // that page managers have heard of a new sheet before it is named as current.
  for (const ZolBaseUnknown_var& sheet : change.removed) tell(sheet, &ZolISheetPageManager::OnSheetRemoved);
  for (const ZolBaseUnknown_var& sheet : change.added) tell(sheet, &ZolISheetPageManager::OnSheetAdded);
  if (change.isReordered)
    _pageManagers.Tell<ZolISheetPageManager>(
        [](ZolISheetPageManager& manager) { manager.OnSheetsReordered(); });
  if (!isOtherCurrent) return;
  if (current) tell(current, &ZolISheetPageManager::OnCurrentSheetChanged);
  // The former sheet gets the show mode true and the current one false. A former sheet that is
  // gone is skipped, as is a missing current one.
  for (const ZolBaseUnknown_var& sheet : {former, ZolBaseUnknown_var(current)}) {
    if (!sheet || sheet->IsNull()) continue;
    if (const ZolIVisu_var visu = ZolVisManager::FindVisu(sheet, ZolI2DGeoVisu::ClassId()))
      visu->GiveRep()->SetShowMode(sheet != current);
  }
}

void ZolDrawingObject::AnnounceSheetModified(ZolSheetObject* which)
{
  ZolISheet_var sheet = which;
  _pageManagers.Tell<ZolISheetPageManager>(
      [&](ZolISheetPageManager& manager) { manager.OnSheetModified(sheet); });
}

HRESULT ZolDrawingObject::AddPageManager(ZolISheetPageManager* manager)
{
  // Brings the page managers already there up to date first. The new one joins afterwards and is
  // not told of changes from before its time.
  AnnounceSheets();
  return _pageManagers.AddClient(manager);
}

HRESULT ZolDrawingObject::RemovePageManager(ZolISheetPageManager* manager)
{
  return _pageManagers.RemoveClient(manager);
}

ZolDocument* ZolDrawingObject::OpenDocument()
{
  // Made at the first call only; later calls return the same document.
  if (!_document) _document = ZolTake(new ZolDocument);
  SetDocument(_document);
  return _document;
}

void ZolDrawingObject::Close()
{
  // Only tells the page managers; the sheets and the document stay as they are.
  _pageManagers.Tell<ZolISheetPageManager>([](ZolISheetPageManager& manager) { manager.OnDrawingClosed(); });
}

// ---- session and keyed objects

HRESULT ZolDrawingObject::ListReports(ZolListValZolBaseUnknown_var& reports)
{
  for (int i = 1; i <= GetChildCount(); ++i)
    if (ZolIReport_var(GetChild(i))) reports.Append(GetChild(i));
  return S_OK;
}

HRESULT ZolDrawingObject::GetMultiSheetMode(bool& on)
{
  on = _isMultiSheet;
  return S_OK;
}

HRESULT ZolDrawingObject::SetMultiSheetMode(bool on)
{
  // Setting the mode it already has tells nobody. The new mode is stored before the page managers
  // hear of it, so they can read it.
  if (std::exchange(_isMultiSheet, on) != on)
    _pageManagers.Tell<ZolISheetPageManager>(
        [](ZolISheetPageManager& manager) { manager.OnMultiSheetModeChanged(); });
  return S_OK;
}

HRESULT ZolDrawingObject::GetObject(const ZolString& key, ZolBaseUnknown_var& object)
{
  for (const auto& [known, kept] : _objects)
    if (known == key) {
      object = kept.Get();
      // S_FALSE has two cases: a known key whose object is gone sets the result to null, while an
      // unknown key leaves it untouched.
      return object ? S_OK : S_FALSE;
    }
  return S_FALSE;
}

HRESULT ZolDrawingObject::SetObject(const ZolString& key, const ZolBaseUnknown_var& object)
{
  ZOL_CHECK_TRUE(!key.IsEmpty(), return E_INVALIDARG);
  // The change is made on a copy and assigned as a whole. The former entry goes first, so a key
  // set twice has one entry, with the later object, and a null object just removes the key.
  auto objects = _objects;
  std::erase_if(objects, [&key](const auto& entry) { return entry.first == key; });
  if (object) objects.emplace_back(key, object);
  Assign(_objects, objects);
  return S_OK;
}
