/*
 * Creates a catalog and exports the representation of the current drawing into it. The first
 * transition checks the drawing and starts the creation dialog; the second state then waits until
 * there is a catalog or it is clear that there will be none. Whichever dialog is used, the new
 * object arrives in _created, where ExportCatalog fetches it. A step that cannot go on returns
 * GiveUp, which ends the command and refuses the transition.
 */
#include "ZolQavCreateCatalogCmd.h"

#include "ZolApplicationFrame.h"
#include "ZolDlgNotify.h"
#include "ZolFrmEditor.h"
#include "ZolIDelegateAfterCreation.h"
#include "ZolIInstance.h"
#include "ZolIType.h"
#include "ZolMsgCatalog.h"
#include "ZolPLMNewCmd.h"
#include "ZolQeiCatalogToolbox.h"
#include "ZolUndoRequest.h"
#include "ZolVrnServices.h"

ZOL_REGISTER(ZolQavCreateCatalogCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_TIE(ZolIDelegateAfterCreation, ZolQavCreateCatalogCmd);
ZOL_FACTORY(ZolQavCreateCatalogCmd);

// ---- life

ZolStatusChangeRC ZolQavCreateCatalogCmd::Activate(ZolCommand*, ZolNotification*)
{
  // The activation at the start comes before the dialog and does not count; a later one means that
  // control has come back to this command.
  if (_isDialogStarted) _isReactivated = true;
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolQavCreateCatalogCmd::Cancel(ZolCommand*, ZolNotification* notification)
{
  const auto* const cancel = dynamic_cast<const ZolStateCancelNotification*>(notification);
  ZOL_CHECK_PTR(cancel, return ZolStatusChangeFailed);
  // ExportCatalog clears _isUndoNeeded when it succeeds. While the flag is set, even a normal end
  // is undone, so that no half-made catalog remains.
  if (cancel->GetType() != ZolStateCancelNotification::NormalEnd || _isUndoNeeded) ExecuteUndoAtEnd();
  return ZolStatusChangeDone;
}

// Destruction is delayed because the caller is still running inside this command. The 0 lets
// conditions and actions return the call directly.
unsigned char ZolQavCreateCatalogCmd::GiveUp()
{
  RequestDelayedDestruction();
  return 0;
}

void ZolQavCreateCatalogCmd::BuildGraph()
{
  typedef ZolQavCreateCatalogCmd Self;
  ZolDialogState* const initial = GetInitialState("InitialState");
  ZolDialogState* const dialog = AddDialogState("CatalogCreationDialogState");
  // clang-format off
  //            from     to       when                                   then
  AddTransition(initial, dialog,  Condition(&Self::CanCreateCatalog),    Action(&Self::StartCatalogCreation));
  // Both ways out of the dialog state end the command, but only this one exports.
  AddTransition(dialog,  nullptr, Condition(&Self::HasCreatedCatalog),   Action(&Self::ExportCatalog));
  AddTransition(dialog,  nullptr, Condition(&Self::HasNoCreatedCatalog));
  // clang-format on
}

// ---- may there be a catalog?

ZolIDrawing_var ZolQavCreateCatalogCmd::GetDrawing() const
{
  ZOL_CHECK_PTR(GetEditor(), return nullptr);
  // Searched from the root path of the editor, so it is found whatever is active below it. Both
  // callers give up on null.
  const ZolIDrawing_var drawing = GetEditor()->GetRootPath().FindElement(ZolIDrawing::ClassId());
  ZOL_CHECK_HANDLER(drawing, return nullptr);
  return drawing;
}

unsigned char ZolQavCreateCatalogCmd::CanCreateCatalog(void*)
{
  const ZolIDrawing_var drawing = GetDrawing();
  if (!drawing) return GiveUp();
  ZolQeiExportCatalogDiag diag = ZolQeiCatalogNoDiag;
  if (SUCCEEDED(ZolQeiCatalogToolbox::CheckRepresentationForExportingCatalog(drawing, diag))) return 1;

  const auto build = [](const char* key, const char* text) {
    // "NoDetailSheetMsg" becomes "ZolQavCreateCatalogCmd.NoDetailSheetMsg.Message".
    const ZolString wholeKey = ZolString("ZolQavCreateCatalogCmd.") + key + ".Message";
    return ZolMsgCatalog::BuildMessage("ZolQavCreateCatalogCmd", wholeKey, nullptr, 0, text);
  };
  ZolUnicodeString message;
  switch (diag) {
    case ZolQeiCatalogSameName:
      message = build("SameSheetNameMsg",
                      "You need to give a different name to each detail sheet \n"
                      " as well as to each 2D Component under a given sheet \n"
                      " before creating the catalog \n");
      break;
    case ZolQeiCatalogNoDetailSheet:
      message = build("NoDetailSheetMsg",
                      "You need to create at least one detail sheet \n"
                      " in your representation before creating the catalog.\n");
      break;
    case ZolQeiCatalogNotSaved:
      message = build("DrwDirtyMsg",
                      "The current representation is not saved.\n"
                      " You need to save it before creating \n"
                      " the catalog.\n");
      break;
    // Also taken when the check fails but leaves ZolQeiCatalogNoDiag: there is no reason to show,
    // so the user gets no box.
    default:
      ZolCheckFailed("", "CheckRepresentationForExportingCatalog Failed unexpectedly");
      return GiveUp();
  }
  ShowCreationError(build("CreationFailedTitle", "Create Catalog"), message);
  return GiveUp();
}

HRESULT ZolQavCreateCatalogCmd::ShowCreationError(const ZolUnicodeString& title,
                                                  const ZolUnicodeString& message)
{
  const ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  ZOL_CHECK_PTR(frame && frame->GetMainWindow(), return E_UNEXPECTED);
  auto* const box = new ZolDlgNotify(frame->GetMainWindow(), "CatalogCreationErrorWndow", 0x10100000);
  // Holds the condition until the user has answered, so the box can be released right after.
  box->DisplayBlocked(message, title);
  box->RequestDelayedDestruction();
  return S_OK;
}

// ---- the new catalog

unsigned char ZolQavCreateCatalogCmd::StartCatalogCreation(void*)
{
  if (NewPLMNewUI()) {
    ZolIPLMNewEngine* found = nullptr;
    ZolPLMNewEngineToolbox::GetNewEngine(found);
    const auto engine = ZolTake(found);
    ZOL_CHECK_PTR(engine, return GiveUp());
    ZolIType_var type;
    ZolVrnPLMNavPublicServices::RetrieveKnowledgeType("UXBCLG_LibraryReference", type);
    ZOL_CHECK_HANDLER(type, return GiveUp());
    ZolListValZolIType_var types;
    types.Append(type);
    engine->SetTypes(types);
    engine->Init();
    // The delegate must be known before Run, as AfterCreation is how the new catalog gets back
    // here.
    engine->SetDelegate(this);
    engine->Run();
  } else {
    ZolListValZolUnicodeString types, filters;
    types.Append("PLMCatalog");
    filters.Append("ALL");
    // The command gets _created itself to put its result in; this way does not pass through
    // AfterCreation.
    new ZolPLMNewCmd(types, filters, 0, ZolSharedCommand, _created, nullptr, 0, 1);
  }
  // Set after the dialog was launched, so an activation during the launch is not taken for a
  // return from it. The early exits leave it false.
  _isDialogStarted = true;
  return 1;
}

// Appends to both lists without emptying them, so a second call with another instance would bring
// _created past the single one that ExportCatalog accepts. An empty list is answered with E_FAIL.
HRESULT ZolQavCreateCatalogCmd::AfterCreation(const ZolListValZolIInstance_var& created)
{
  for (const ZolIInstance_var& instance : created) {
    _handedOver.Append(instance);
    _created.Append(instance->GetImpl());
  }
  return created.Size() ? S_OK : E_FAIL;
}

unsigned char ZolQavCreateCatalogCmd::ExportCatalog(void*)
{
  ZOL_CHECK_TRUE(_created.Size() == 1, return GiveUp());
  const ZolIDrawing_var drawing = GetDrawing();
  // These lists count from 1, so this is the only element.
  const PLMICLGCatalog_var catalog = _created[1];
  ZOL_CHECK_HANDLER(drawing && catalog, return GiveUp());
  ZolQeiExportCatalogDiag diag = ZolQeiCatalogNoDiag;
  const HRESULT result = ZolQeiCatalogToolbox::ExportCatalogFromRepresentation(drawing, catalog, diag);
  ZOL_CHECK_TRUE(SUCCEEDED(result), return GiveUp());
  // Only now that the export has succeeded: the returns above leave the flag set and Cancel undoes
  // the creation.
  _isUndoNeeded = false;
  // The catalog was made by the dialog's own command.
  if (ZolUndoRequest* const step =
          ZolUndoRequest::Create(ZolMsgCatalog::BuildMessage(GetName(), "UndoTitle")))
    step->AddTransaction(GetStartPlace());
  return 1;
}
