/*
 * Imports a chosen file into the active object, as a table for CSV and as a drawing otherwise.
 * Derived classes supply the file, the target and the states that lead to the indication state;
 * BuildGraph adds the rest. On entering that state, a file other than CSV accepts _notCsvAgent at
 * once and so needs no click, while a CSV file waits for a point. Both paths end in
 * Action_ImportFromFile, which tests the extension again to pick the import.
 */
#include "ZolQelImportFromFileCmdAdapt.h"

#include "Zol2DPointIndication.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDlgNotify.h"
#include "ZolDlgServices.h"
#include "ZolDrw2DGenericImportTask.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolDrwCSVTableGenerator.h"
#include "ZolFrmEditor.h"
#include "ZolGiveUp.h"
#include "ZolIDftStyleManager.h"
#include "ZolIDrwImport2DCADFile.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIView.h"
#include "ZolJournal.h"
#include "ZolMsgCatalog.h"
#include "ZolQelViewEditability.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSettingRepository.h"
#include "ZolTaskController.h"

static constexpr char Catalog[] = "ZolQelImportFromFileCmdAdapt";

ZolQelImportFromFileCmdAdapt::ZolQelImportFromFileCmdAdapt(const ZolString& name, ZolCommandMode mode)
    : ZolStateCommand(name, 0, mode)
{}
ZolQelImportFromFileCmdAdapt::~ZolQelImportFromFileCmdAdapt() = default;

void ZolQelImportFromFileCmdAdapt::BuildGraph()
{
  typedef ZolQelImportFromFileCmdAdapt Self;
  ZOL_ENSURE_HANDLER(GetImportTarget());
  // The agents are created before the derived class builds its states, and are attached only once
  // it has returned the indication state.
  _notCsvAgent = new ZolDialogAgent("NotCsvFileAgent");
  _csvPoint = new Zol2DPointIndication;
  _csvPoint->SetActivateMode();
  ZolDialogState* indication = nullptr;
  CreateFileSelectionStates(indication);
  ZOL_ENSURE_PTR(indication);
  indication->AddDialogAgent(_notCsvAgent);
  indication->AddDialogAgent(_csvPoint);
  indication->SetEnterAction(Action(&Self::EnterAction_AcceptIfNotCsvFile));
  // Either output is enough to leave: the agent accepted for a drawing, or a point that passes the
  // check for a table. The point's condition is evaluated only in combination with its output, so
  // a refused point keeps the command in this state.
  AddTransition(indication, nullptr,
                OrCondition(IsOutputSetCondition(_notCsvAgent),
                            AndCondition(IsOutputSetCondition(_csvPoint),
                                         Condition(&Self::Cond_ValidSelectionForCsv))),
                Action(&Self::Action_ImportFromFile));
}

ZolIDrwPropTBManager_var ZolQelImportFromFileCmdAdapt::GetToolbar() const
{
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  ZOL_CHECK_HANDLER(toolbar);
  return toolbar;
}

// The key selects two catalog entries: "EmptyCSVFile" reads "EmptyCSVFile.Text" and
// "EmptyCSVFile.Title". The box name is separate, so several messages can share one box name.
void ZolQelImportFromFileCmdAdapt::Notify(const ZolString& boxName, std::uint64_t style, const ZolString& key)
{
  ZolDialog* const mainWindow = ZolDialog::GetMainWindow();
  ZOL_ENSURE_PTR(mainWindow);
  auto* const box = new ZolDlgNotify(mainWindow, boxName, style);
  box->DisplayBlocked(ZolMsgCatalog::BuildMessage(Catalog, key + ".Text"),
                      ZolMsgCatalog::BuildMessage(Catalog, key + ".Title"));
  box->RequestDelayedDestruction();
}

// ---- a table waits for its place

bool ZolQelImportFromFileCmdAdapt::IsCSVFileSelected()
{
  const ZolUnicodeString path = GetSelectedFilePath();
  // An empty path counts as CSV, so that entering the indication state doesn't accept it as a
  // drawing.
  ZOL_CHECK_TRUE(!path.IsEmpty(), return true);
  return ZolDlgServices::GetFileExtensionName(path).ToUpper() == "CSV";
}

bool ZolQelImportFromFileCmdAdapt::IsTableAutoSplitAllowed()
{
  const auto* const options = ZolSysSettingRepository::GetRepository("DraftingOptions");
  ZOL_CHECK_PTR(options, return false);
  // Starts as prevented, and a failed read also returns false, so splitting is allowed only when
  // the setting was read and is 0.
  int isPrevented = 1;
  ZOL_CHECK_TRUE(options->ReadAttr("ZolDrwPreventTableAutoSplit", &isPrevented) == 1, return false);
  return !isPrevented;
}

// For a drawing, accepting the agent here fires the transition without user input. For a table,
// the toolbar is switched to table styles while the point is awaited; Cancel switches it back.
unsigned char ZolQelImportFromFileCmdAdapt::EnterAction_AcceptIfNotCsvFile(void*)
{
  if (!IsCSVFileSelected()) {
    _notCsvAgent->Accept();
    return true;
  }
  const ZolIDrwPropTBManager_var toolbar = GetToolbar();
  if (!toolbar) return false;
  toolbar->SetStyleType("Table", "", true);
  return true;
}

/** Nothing is asked for a drawing: a locked sheet has refused it. */
void ZolQelImportFromFileCmdAdapt::OnModelRestored()
{
  if (_notCsvAgent->IsInCurrentState() && !IsCSVFileSelected()) RequestDelayedDestruction();
}

unsigned char ZolQelImportFromFileCmdAdapt::Cond_ValidSelectionForCsv(void*)
{
  // Without splitting, the height of the point doesn't limit the table, so any point will do.
  if (!IsTableAutoSplitAllowed()) return true;
  const ZolIDrwPropTBManager_var toolbar = GetToolbar();
  if (!toolbar) return false;
  // These defaults hold when the toolbar or the style gives no value. They require y above 2 * 1 +
  // 1.75 * 3.5 = 8.125, so a point at 8 is refused and one at 9 accepted.
  double textHeight = 3.5, margin = 1;
  ZolIDrwTextProperties_var properties;
  toolbar->GetTextProperties(properties);
  if (properties) properties->GetFontSize(textHeight);
  ZolIDftStyle* found = nullptr;
  ZolDrwAnnotationServices::GetCurrentStyle("Table", &found);
  // GetCurrentStyle hands back a raw pointer; ZolTake passes it to the smart variable, which then
  // releases it.
  if (const ZolIDftStyle_var style = ZolTake(found)) style->GetParameter("Cells.VerticalMargin", 1, margin);
  // Below the point there must be room for a line at least.
  if (_csvPoint->GetY() > 2 * margin + 1.75 * textHeight) return true;
  constexpr std::uint64_t Warning = 0x8100000;
  Notify("InvalidIndicationCSV", Warning, "InvalidIndicationCSV");
  return false;
}

// ---- import

unsigned char ZolQelImportFromFileCmdAdapt::Action_ImportFromFile(void*)
{
  ZOL_CHECK_PTR(_notCsvAgent && _csvPoint, return false);
  const ZolBaseUnknown_var target = GetImportTarget();
  ZOL_CHECK_HANDLER(target, return ZolGiveUp(this, "NoDrawing"), false);
  const ZolUnicodeString path = GetSelectedFilePath();
  ZOL_CHECK_TRUE(!path.IsEmpty(), return ZolGiveUp(this, "NoFile"), false);
  // Must follow the check for an empty path, since IsCSVFileSelected answers true for one.
  if (IsCSVFileSelected()) return ImportTable(path);
  // A drawing gets here only through the agent accepted on entry, not through a click.
  ZOL_CHECK_TRUE(_notCsvAgent->IsOutputSet(), return false);
  return ImportDrawing(target, path);
}

// Returns true even when the view is locked or the file is refused: the user has been told, and
// the command is over either way.
unsigned char ZolQelImportFromFileCmdAdapt::ImportTable(const ZolUnicodeString& path)
{
  ZolPathElement target;
  ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), target);
  if (ZolQelViewEditability::IsEditable(&target) == S_FALSE) {  // wherever the user clicks
    ZolDfuDSVToolbox::ShowLockPanel(1);
    return true;
  }
  const ZolIView_var view = target.GetLeafElement();
  const ZolMathPoint2D point(_csvPoint->GetX(), _csvPoint->GetY());
  int status = ZolDrwCSVTableGenerator::Unreadable;
  // The y of the point doubles as the height available below it, down to y = 0. Passing 0 instead
  // stands for no splitting.
  ZolDrwCSVTableGenerator::CreateTableFromCSVFile(view, point, IsTableAutoSplitAllowed() ? point.GetY() : 0,
                                                  path, status);
  constexpr std::uint64_t Error = 0x10100000;
  if (status == ZolDrwCSVTableGenerator::Empty) Notify("ImportFromCSVFail", Error, "EmptyCSVFile");
  if (status == ZolDrwCSVTableGenerator::TooLarge) Notify("ImportFromCSVFail", Error, "TooLargeCSVfile");
  return true;
}

// Vector files go through the generic task; everything else is left to the target's own importer,
// and only if it says it can read the path. The extension is put in upper case first, so
// "plan.svg" and "plan.SVG" are treated alike.
unsigned char ZolQelImportFromFileCmdAdapt::ImportDrawing(const ZolBaseUnknown_var& target,
                                                          const ZolUnicodeString& path)
{
  const ZolUnicodeString extension = ZolDlgServices::GetFileExtensionName(path).ToUpper();
  const bool isVectorFile =
      extension == "CGM" || extension == "PS" || extension == "GL2" || extension == "SVG";
  if (isVectorFile) {
    // The task knows GL2 files by the format name "HPGL2"; the other three extensions are format
    // names already.
    const auto task =
        ZolTake(new ZolDrw2DGenericImportTask(target, path, extension == "GL2" ? "HPGL2" : extension));
    // Taken before the task runs: if it succeeds and the journal has recorded no change since,
    // nothing was drawn and the user is warned. A failed or interrupted task gives no such
    // warning.
    const unsigned before = ZolJournal::GetChangeCount();
    const HRESULT result = ZolTaskController().Schedule(task, false, nullptr, true, false, 0.0, 0);
    constexpr std::uint64_t Warning = 0x8100000;
    if (SUCCEEDED(result) && ZolJournal::GetChangeCount() == before)
      Notify("NothingImported", Warning, "BlankDrawing");
    return true;
  }
  const ZolIDrwImport2DCADFile_var importer = target;
  if (importer && importer->CanImport(path) == S_OK) importer->Import(path);
  return true;
}

// Undoes the table style that the enter action set on the toolbar. It is harmless for a drawing,
// which never set one.
ZolStatusChangeRC ZolQelImportFromFileCmdAdapt::Cancel(ZolCommand*, ZolNotification*)
{
  if (const ZolIDrwPropTBManager_var toolbar = GetToolbar()) toolbar->SetStyleType("", "", true);
  return ZolStatusChangeDone;
}
