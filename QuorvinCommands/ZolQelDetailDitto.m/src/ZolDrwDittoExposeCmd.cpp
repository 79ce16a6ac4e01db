/*
 * Puts the details of selected dittos on a detail sheet, either a new one or one chosen in a
 * dialog. BuildGraph shows the dialog and then waits in a single state for dittos and for OK, a
 * click or a cancel; ExposeDittoDetails settles the sheet, exposes the details there and stores
 * the sheet's index for the next run. The dialog's index counts from 1 into _offered, the list of
 * sheets taken when the dialog opened, and 0 asks for a new sheet.
 */
#include "ZolDrwDittoExposeCmd.h"

#include "MorvaneDrawingSheets.h"
#include "Zol2DPointIndication.h"
#include "ZolDfsDittoServices.h"
#include "ZolDftEditorToolbox.h"
#include "ZolDrwDittoExposeDlg.h"
#include "ZolFrmEditor.h"
#include "ZolI2DDetail.h"
#include "ZolI2DDitto.h"
#include "ZolIAlias.h"
#include "ZolIDrawing.h"
#include "ZolIView.h"
#include "ZolMsgCatalog.h"
#include "ZolSettingRepository.h"
#include "ZolSheetChoice.h"

ZOL_FACTORY(ZolDrwDittoExposeCmd);

static constexpr char Repository[] = "ZolDrwDittoExposeDlg";
static constexpr char SheetIndex[] =
    "SheetIndexSelected";  // among the detail sheets, from 1; 0 is the last one

// The order of the drawing's sheets is kept, as the stored index is a position in this list. A
// null drawing gives an empty list.
static std::vector<ZolISheet_var> GetDetailSheets(const ZolIDrawing_var& drawing)
{
  std::vector<ZolISheet_var> details;
  ZolListValZolISpecObject_var sheets;
  if (drawing) drawing->GetSheets(sheets);
  for (const ZolISheet_var sheet : sheets) {
    unsigned char isDetail = 0;
    if (sheet) sheet->IsDetailSheet(isDetail);
    if (isDetail) details.push_back(sheet);
  }
  return details;
}

/** Of a picked ditto; null when it stands on a sheet already. */
static ZolI2DDetail_var FindDetailToExpose(const ZolVar<ZolPathElement>& path)
{
  const ZolI2DDitto_var ditto = path->FindElement(ZolI2DDitto::ClassId());
  if (!ditto || ditto->IsNull() || ZolDfsDittoServices::IsDittoExposable(ditto) != S_OK) return nullptr;
  void* detail = nullptr;
  ditto->GetDetail(ZolI2DDetail::ClassId(), &detail);
  return ZolTake(static_cast<ZolI2DDetail*>(detail));
}

// ---- life

ZolDrwDittoExposeCmd::ZolDrwDittoExposeCmd(bool restoresSheet)
    : ZolStateCommand("ZolDrwDittoExposeCmd", 0x40, ZolExclusiveCommand), _restoresSheet(restoresSheet)
{}

ZolDrwDittoExposeCmd::~ZolDrwDittoExposeCmd() = default;

void ZolDrwDittoExposeCmd::BuildGraph()
{
  typedef ZolDrwDittoExposeCmd Self;
  // The dialog has to exist before the agents below, which subscribe to its notifications.
  ShowDialog();
  _clickAgent = new Zol2DPointIndication;
  _clickAgent->SetActivateMode();
  _selectionAgent = new ZolPathElementAgent("Selection", ZolI2DDitto::ClassName(),
                                            Picks | TakesSelection | TakesSeveral | EveryMember);
  _okAgent = new ZolDialogAgent("diagBoxOK", NoUndoStep);
  _okAgent->AcceptOnNotify(_dialog, _dialog->GetDiaOKNotification());
  _cancelAgent = new ZolDialogAgent("diagBoxCancel", NoUndoStep);
  _cancelAgent->AcceptOnNotify(_dialog, _dialog->GetDiaCANCELNotification());
  _cancelAgent->AcceptOnNotify(_dialog, _dialog->GetWindCloseNotification());

  ZolDialogState* const initial = GetInitialState("initialState");
  if (std::ranges::any_of(GetEditor()->GetCSO()->GetPaths(), FindDetailToExpose))
    initial->SetMessage(ZolMsgCatalog::BuildMessage(GetResourceFilename(0), "AlreadySelected"));
  initial->AddDialogAgent(_clickAgent);
  initial->AddDialogAgent(_selectionAgent);
  initial->AddDialogAgent(_okAgent);
  initial->AddDialogAgent(_cancelAgent);
  // There is no action here, so Cancel or closing the window ends the command with nothing
  // exposed.
  AddTransition(initial, nullptr, IsOutputSetCondition(_cancelAgent));
  AddTransition(initial, nullptr, OrCondition(IsOutputSetCondition(_okAgent), IsOutputSetCondition(_clickAgent)), Action(&Self::ExposeDittoDetails));
}

void ZolDrwDittoExposeCmd::ShowDialog()
{
  _offered = GetDetailSheets(ZolDftEditorToolbox::GetActiveWorkingForm<ZolIDrawing>(GetEditor()));
  ZolListValZolUnicodeString names;
  for (const ZolISheet_var& sheet : _offered) {
    ZolUnicodeString name;
    if (const ZolIAlias_var named = sheet) named->GetAlias(name);
    // A sheet without an alias still adds an empty line, so that the lines of the list and the
    // entries of _offered keep matching one to one.
    names.Append(name);
  }
  int index = 0;
  if (const auto* const memory = ZolSysPreferenceRepository::GetPreferenceRepository(Repository))
    memory->ReadPreference(SheetIndex, &index);
  _dialog = new ZolDrwDittoExposeDlg(ZolDialog::GetMainWindow(), "ZolDrwDittoExposeDlg",
                                     _restoresSheet ? 0x1000401 : 0x3000001);
  _dialog->Build(names, index > 0 ? index : names.Size());
  _dialog->SetVisibility(ZolDlgShow);
}

// ---- the sheet

unsigned char ZolDrwDittoExposeCmd::ExposeDittoDetails(void*)
{
  const ZolSO* const picked = _selectionAgent->GetListOfValues();
  if (!picked || !picked->GetSize()) return 0;
  ZOL_CHECK_PTR(_dialog, return 0);
  int index = 1;
  ZolUnicodeString name;
  if (FAILED(_dialog->GetSheetChoice(index, name))) return 0;
  const auto paths = picked->GetPaths();
  if (index < 1 && std::none_of(paths.begin(), paths.end(), FindDetailToExpose)) return 1;  // no empty sheet
  const ZolIDrawing_var drawing = ZolDftEditorToolbox::GetActiveWorkingForm<ZolIDrawing>(GetEditor());
  ZOL_CHECK_HANDLER(drawing, return 0);
  // Taken before the target is made or filled, since either may change the current sheet.
  const ZolISheet_var previous = drawing->GetCurrentSheet();
  const ZolISheet_var target = index < 1 ? CreateDetailSheet() : FindDetailSheet(index);
  if (!target) return 0;
  if (!ExposeSelectedDittos(target)) return 0;
  if (_restoresSheet) ZolSheetChoice::Show(previous);

  // Listed afresh because a new sheet is not in _offered and others may have gone since. With
  // three detail sheets and a fourth just added at the end, the search stops at offset 3 and 4 is
  // stored.
  const std::vector<ZolISheet_var> sheets = GetDetailSheets(drawing);
  index = static_cast<int>(std::find(sheets.begin(), sheets.end(), target) - sheets.begin()) + 1;
  auto* const memory = ZolSysPreferenceRepository::GetPreferenceRepository(Repository);
  // The details are exposed by now, so failing to remember the sheet does not count as a failure.
  ZOL_CHECK_PTR(memory, return 1);
  memory->WritePreference(SheetIndex, &index);
  memory->SaveRepository();
  return 1;
}

ZolISheet_var ZolDrwDittoExposeCmd::CreateDetailSheet() const
{
  ZolISheet_var sheet;
  if (const auto sheets = ZolDftEditorToolbox::GetActiveWorkingForm<MorvaneDrawingSheets>(GetEditor()))
    sheets->Add("AutomaticNaming", sheet);
  if (!sheet) ZolCheckFailed("", "New sheet creation fails!!");
  return sheet;
}

/** Null for one that was deleted since it was offered. */
ZolISheet_var ZolDrwDittoExposeCmd::FindDetailSheet(int index) const
{
  // Expects an index of 1 or more, as the caller sends lower ones to CreateDetailSheet; one past
  // the end gives null.
  const ZolISheet_var sheet = index <= int(_offered.size()) ? _offered[index - 1] : nullptr;
  return sheet && !sheet->IsNull() ? sheet : nullptr;
}

// ---- the details

/** False when the sheet takes none, as a locked one. */
bool ZolDrwDittoExposeCmd::ExposeSelectedDittos(const ZolISheet_var& target)
{
  for (const ZolVar<ZolPathElement>& path : _selectionAgent->GetListOfValues()->GetPaths()) {
    // Asked at each turn and not beforehand, since exposing one detail can change the answer for a
    // later ditto of the same detail.
    const ZolI2DDetail_var detail = FindDetailToExpose(path);
    if (!detail) continue;
    void* exposed = nullptr;
    ZolDfsDittoServices::Exposes(detail, ZolIView::ClassId(), &exposed, target);
    const auto view = ZolTake(static_cast<ZolIView*>(exposed));
    // Details exposed in earlier turns stay on the sheet when this gives up.
    if (!view) return false;
    ZolISheet_var sheet;
    view->GetSheet(sheet);
    if (sheet == target)
      target->SetCurrentView(view);
    else
      ZolCheckFailed("", "Detail exposed in wrong sheet");
  }
  return true;
}
