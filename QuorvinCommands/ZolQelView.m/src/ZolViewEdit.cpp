// A double-clicked view becomes the one in which the user works. From an instance he comes to its detail.

#include "MorvaneDrawingView.h"
#include "ZolCommandHeader.h"
#include "ZolFrmEditor.h"
#include "ZolI2DDitto.h"
#include "ZolI3DCompassPilot.h"
#include "ZolIDftViewCommands.h"
#include "ZolIDftViewEditor.h"
#include "ZolIDrawing.h"
#include "ZolIEdit.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolMsgCatalog.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolSettingRepository.h"
#include "ZolUndoRequest.h"

// Answers a double click. Activate gives back a command only for a 2D instance; a view is
// activated on the spot, and the null result means that nothing is left to run.
class ZolViewEdit : public ZolExtIEdit {
  ZOL_CLASS(ZolViewEdit);

public:
  ZolCommand* Activate(ZolPathElement*) override;

private:
  static bool IsLocked(const ZolIView_var& view);
  static void ActivateView(const ZolIView_var& view);
  static bool RunViewEditor(const ZolIView_var& view);
  static ZolCommand* CreateGoToDetail();
};
ZOL_REGISTER(ZolViewEdit, DataExtension, ZolExtIEdit, "View", "DrwDetail", "ViewWkv");
ZOL_BOA(ZolIEdit, ZolViewEdit);

ZolCommand* ZolViewEdit::Activate(ZolPathElement*)
{
  // Done before the kind of object is known, so the compass is reset even when the view turns out
  // to be locked.
  if (ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor())
    if (const ZolI3DCompassPilot_var compass = editor->GetCompass(0)) compass->Reset();
  if (const ZolIView_var view = GetImpl()) {
    if (!IsLocked(view)) ActivateView(view);
    return nullptr;
  }
  return ZolI2DDitto_var(GetImpl()) ? CreateGoToDetail() : nullptr;
}

/** Only the background of a sheet can be, by a setting. */
bool ZolViewEdit::IsLocked(const ZolIView_var& view)
{
  constexpr int Background = 0;
  if (view->GetViewType() != Background) return false;
  // Each failure to read the setting is reported and answered with false, which leaves the
  // background open to the user.
  const auto fail = [](const char* reason) {
    ZolCheckFailed("", reason);
    return false;
  };
  const ZolString name = Zol2DbSettingsToolbox::GetRepositoryName(view);
  if (name.IsEmpty()) return fail("No setting repository name");
  const auto* const settings = ZolSysSettingRepository::GetRepository(name, 0);
  if (!settings) return fail("No setting repository file");
  int isLocked = 0;
  // One value is asked for, so any answer other than 1 means that isLocked was not filled.
  if (settings->ReadAttr("DrwLockBackgroundView", &isLocked, 1) != 1)
    return fail("Failed to read setting value");
  return isLocked != 0;
}

void ZolViewEdit::ActivateView(const ZolIView_var& view)
{
  ZolISheet_var sheet;
  view->GetSheet(sheet);
  // Checked before the undo request, so that a double click on the view already in use adds no
  // undo step. A view active on a sheet that isn't still goes on, because the sheet has to change.
  if (!sheet || (view->IsActiveView() && sheet->IsActiveSheet())) return;
  ZolUndoRequest::Create(ZolMsgCatalog::BuildMessage("ZolViewEdit", "UndoTitle"));  // no command runs
  ZolIDrawing_var drawing;
  sheet->GetDrawing(drawing);
  // The sheet is switched first, so the view is activated on the current one.
  if (drawing && !sheet->IsActiveSheet()) drawing->SetCurrentSheet(sheet);
  // The view's own editor has priority; the scripting interface steps in when there is none or
  // when it fails.
  if (RunViewEditor(view)) return;
  if (const MorvaneDrawingView_var scripted = view) scripted->Activate();
}

bool ZolViewEdit::RunViewEditor(const ZolIView_var& view)
{
  const ZolIDftViewEditor_var editor = view;
  IID iid;
  void* found = nullptr;
  // The editor names the interface at run time and the view is asked for it. The cast below
  // therefore holds only if that interface derives from ZolIDftViewCommands.
  if (!editor || FAILED(editor->GetEditorInterface(iid)) || FAILED(view->QueryInterface(iid, &found)))
    return false;
  // QueryInterface has already counted a reference for the caller; ZolTake takes it over instead
  // of adding another.
  const ZolIDftViewCommands_var commands = ZolTake(static_cast<ZolIDftViewCommands*>(found));
  return commands && SUCCEEDED(commands->Activate());
}

ZolCommand* ZolViewEdit::CreateGoToDetail()
{
  const ZolCommandHeader* const header = ZolCommandHeader::GetHeaderFromList("ZolDrwGoToDetailHdr");
  if (!header) {
    ZolCheckFailed("", "command gotodetail is missing");
    return nullptr;
  }
  const ZolString library = header->GetCommandLibrary(), name = header->GetCommandClass();
  // The command is loaded by library and class name, so a header lacking either can't produce one
  // and the double click does nothing.
  if (library.IsEmpty() || name.IsEmpty()) return nullptr;
  return ZolSysDynamicCast<ZolCommand>(ZolCreateExternalObject(library, name));
}
