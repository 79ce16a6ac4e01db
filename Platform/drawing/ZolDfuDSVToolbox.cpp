/*
 * Lock and update states are read from the view or sheet object behind a reference, and the user
 * hears of them through log messages built from the catalog. The simple yes-or-no questions start
 * from a default that holds when no status can be found. While the program starts, the file also
 * registers its own lock test and message with the journal.
 */
#include "ZolDfuDSVToolbox.h"

#include "ZolDftEditorToolbox.h"
#include "ZolDlgDriver.h"
#include "ZolIQozView.h"
#include "ZolJournal.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElement.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"

HRESULT ZolDfuDSVToolbox::GetLockStatus(const ZolBaseUnknown_var& object, int& status, int flag)
{
  ZolBaseUnknown_var asked = object;
  if (!asked) {
    void* active = nullptr;
    ZolDftEditorToolbox::GetActiveWorkingView(ZolIQozView::ClassId(), &active);
    asked = ZolTake(static_cast<ZolBaseUnknown*>(active));
  }
  if (const ZolViewObject* const view = ZolViewObject::Find(asked)) {
    // Flag 1 asks for the lock of the view together with its sheet, another flag for that of the
    // view alone.
    status = flag == 1 ? view->IsLockedOnSheet() : view->GetState().isLocked;
    return S_OK;
  }
  const auto* const sheet = dynamic_cast<ZolSheetObject*>(asked ? asked->GetImpl() : nullptr);
  if (!sheet || sheet->IsDeleted()) return E_FAIL;
  status = sheet->IsLockedItself();
  return S_OK;
}

bool ZolDfuDSVToolbox::IsLocked(const ZolBaseUnknown_var& object)
{
  // Stays 0 when no status is found, so such an object counts as not locked.
  int status = 0;
  GetLockStatus(object, status, 1);
  return status;
}

HRESULT ZolDfuDSVToolbox::GetViewUpdateStatus(const ZolBaseUnknown_var& view, int& status)
{
  const ZolViewObject* const asked = ZolViewObject::Find(view);
  if (!asked) return E_INVALIDARG;
  status = asked->GetState().updateStatus;
  return S_OK;
}

bool ZolDfuDSVToolbox::AllowsLinksTo3D(const ZolBaseUnknown_var& view)
{
  // What is not a view keeps this 1 and therefore allows links.
  int status = 1;
  GetViewUpdateStatus(view, status);
  return status != 0 && status != 3 && status != 6;
}

HRESULT ZolDfuDSVToolbox::NotifyIfViewIsNotUpToDate(int kind, const ZolPathElement* path, int& upToDate)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  constexpr int UpToDate = 1;
  // A path without a view keeps this value, so nothing is reported for it.
  int status = UpToDate;
  GetViewUpdateStatus(path->FindElement(ZolIQozView::ClassId()), status);
  upToDate = status == UpToDate;
  const ZolString key = ZolString("ViewNotUpToDate.") + ZolString(kind);
  if (!upToDate) ZolDlgDriver::Log(key, ZolMsgCatalog::BuildMessage("ZolDfuDSVToolbox", key));
  return S_OK;
}

void ZolDfuDSVToolbox::ShowLockPanel(int)
{
  ZolDlgDriver::Log("LockPanel", ZolMsgCatalog::BuildMessage("ZolDfuDSVToolbox", "LockPanel"));
}

/** A locked view or sheet, or what lies there; also when it has just been deleted. */
static bool IsLocked(ZolBaseUnknown* object)
{
  // The nearest view or sheet on the way up decides, and the climb ends there.
  for (auto* level = dynamic_cast<ZolFeatureObject*>(object->GetImpl()); level; level = level->GetParent()) {
    if (const auto* const view = dynamic_cast<ZolViewObject*>(level)) return view->IsLockedOnSheet();
    if (const auto* const sheet = dynamic_cast<ZolSheetObject*>(level)) return sheet->IsLockedItself();
  }
  return false;
}
// The comma expression makes the registration part of an initialiser, so that it runs without
// being called.
[[maybe_unused]] static const bool s_locks =
    (ZolJournal::SetLock(&IsLocked, [] { ZolDfuDSVToolbox::ShowLockPanel(1); }), true);
