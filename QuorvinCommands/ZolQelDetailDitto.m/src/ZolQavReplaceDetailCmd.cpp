/*
 * Makes the chosen dittos show another detail. The user first selects the dittos, which
 * CollectDittos keeps, then picks a detail or a ditto that shows it, and may go to other sheets to
 * find it. The pick is checked for cycles before ReplaceDetailOfDittos changes anything. The sheet
 * current at the first activation is kept in _commandSheet, and Cancel shows it again at the end.
 */
#include "ZolQavReplaceDetailCmd.h"

#include "ZolChangeablePaths.h"
#include "ZolDfsDittoServices.h"
#include "ZolDftEditorToolbox.h"
#include "ZolDfuCreateProblemMsgBox.h"
#include "ZolDialog.h"
#include "ZolDlgNotify.h"
#include "ZolI2DDitto.h"
#include "ZolIDrwEltInView.h"
#include "ZolMsgCatalog.h"
#include "ZolQeuEditorToolbox.h"

ZOL_FACTORY(ZolQavReplaceDetailCmd);

// ---- life

ZolQavReplaceDetailCmd::ZolQavReplaceDetailCmd()
    : ZolStateCommand("ZolQavReplaceDetailCmd", 0x40, ZolExclusiveCommand)
{
  Need(_dittos);
}

/** Not in the constructor: a command that this one replaces changes the sheet back first. */
ZolStatusChangeRC ZolQavReplaceDetailCmd::Activate(ZolCommand* from, ZolNotification* notification)
{
  // Once only: when the command becomes active again the user may be on another sheet, and that
  // one must not replace the sheet to go back to.
  if (!_commandSheet) {
    void* sheet = nullptr;
    ZolQeuEditorToolbox::GetActiveWorkingSheet(GetEditor(), ZolISheet::ClassId(), &sheet);
    _commandSheet = ZolTake(static_cast<ZolISheet*>(sheet));
    // Without a sheet the command still runs, but without the choice of sheets.
    ZOL_CHECK_HANDLER(_commandSheet, return ZolStateCommand::Activate(from, notification));
    _sheetChoice.Begin(GetEditor());
  }
  return ZolStateCommand::Activate(from, notification);
}

ZolStatusChangeRC ZolQavReplaceDetailCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  if (_commandSheet) ZolSheetChoice::Show(_commandSheet);
  // Forgotten once shown, so that a second Cancel does not switch sheets again.
  _commandSheet = nullptr;
  _sheetChoice.End();
  return ZolStateCommand::Cancel(from, notification);
}

void ZolQavReplaceDetailCmd::BuildGraph()
{
  typedef ZolQavReplaceDetailCmd Self;
  _sheetActivationAgent = ZolSheetChoice::CreateAgent("ZolQavReplaceDetailCmd_SheetActivationAgent");
  _sheetActivationAgent->SetFilter(Filter(&Self::CheckSheetActivation));
  _dittoAgent = new ZolPathElementAgent("DittoSelection", ZolI2DDitto::ClassName(),
                                        TakesSelection | TakesSeveral | EveryMember);
  _detailAgent = new ZolPathElementAgent("DetailSelection", ZolI2DDitto::ClassName(), Picks | EveryMember);
  // A detail can be picked directly or by a ditto of it; GetPickedDetail settles which it was.
  _detailAgent->AddElementType(ZolI2DDetail::ClassName());

  ZolDialogState* const dittos = GetInitialState("SelDitto");
  dittos->AddDialogAgent(_dittoAgent);
  ZolDialogState* const detail = AddDialogState("SelDetail");
  detail->AddDialogAgent(_sheetActivationAgent);
  detail->AddDialogAgent(_detailAgent);
  // clang-format off
  //            from    to       when                                         then
  AddTransition(dittos, detail,  IsOutputSetCondition(_dittoAgent),           Action(&Self::CollectDittos));
  AddTransition(detail, detail,  IsOutputSetCondition(_sheetActivationAgent), Action(&Self::OnSheetActivation));
  AddTransition(detail, nullptr, AndCondition(IsOutputSetCondition(_detailAgent),
                                              Condition(&Self::CanReplace)),  Action(&Self::ReplaceDetailOfDittos));
  // Must stay after the transition that asks CanReplace: both wait for the same agent, and placed
  // first this one would take every pick, good ones too.
  AddTransition(detail, detail,  IsOutputSetCondition(_detailAgent),          Action(&Self::TellOfCycle));
  // clang-format on
}

// ---- sheets

unsigned char ZolQavReplaceDetailCmd::CheckSheetActivation(ZolDialogAgent*, void*)
{
  return ZolSheetChoice::HasPickedOther(_sheetActivationAgent, _commandSheet);
}

unsigned char ZolQavReplaceDetailCmd::OnSheetActivation(void*)
{
  return ZolSheetChoice::MakePickedCurrent(_sheetActivationAgent);
}

// ---- dittos and detail

unsigned char ZolQavReplaceDetailCmd::CollectDittos(void*)
{
  const ZolVar<ZolSO> picked = _dittoAgent->GetListOfValues();
  ZOL_CHECK_PTR(picked, return 0);
  for (const ZolVar<ZolPathElement>& path : ZolGetChangeablePaths(*picked)) {
    const ZolI2DDitto_var ditto = path->FindElement(ZolI2DDitto::ClassId());
    // A path without a ditto is passed over. The transition goes on even if nothing was kept, and
    // CanReplace then refuses.
    ZOL_CHECK_HANDLER(ditto, continue);
    _dittos.Append(ditto);
  }
  return 1;
}

ZolI2DDetail_var ZolQavReplaceDetailCmd::GetPickedDetail() const
{
  const ZolVar<ZolPathElement> path = _detailAgent->GetValue();
  ZOL_CHECK_PTR(path, return {});
  const ZolI2DDitto_var other = path->FindElement(ZolI2DDitto::ClassId());
  // The ditto is looked for first, so that one picked stands for the detail it shows.
  if (!other) return path->FindElement(ZolI2DDetail::ClassId());
  void* found = nullptr;
  other->GetDetail(ZolI2DDetail::ClassId(), &found);
  return ZolTake(static_cast<ZolI2DDetail*>(found));
}

/** For one ditto at least: no detail can come to show itself. */
unsigned char ZolQavReplaceDetailCmd::CanReplace(void*)
{
  const ZolI2DDetail_var detail = GetPickedDetail();
  ZOL_CHECK_HANDLER(detail, return 0);
  // True for a ditto that is gone or would close a cycle. With one deleted, one in a cycle and one
  // free ditto, the last gives false and the replacement may start. With no dittos all_of is true,
  // so the answer is 0.
  return !std::ranges::all_of(_dittos, [&detail](const ZolBaseUnknown_var& ditto) {
    if (ditto->IsNull()) return true;
    ZolIView_var view;
    if (const ZolIDrwEltInView_var element = ditto) element->GetView(view);
    // Null when the view is not itself a detail; a ditto there cannot close a cycle.
    const ZolI2DDetail_var around = view;
    int hasCycle = 0;
    if (around) ZolCheckForDetailCycle(detail, around, hasCycle);
    return hasCycle != 0;
  });
}

void ZolQavReplaceDetailCmd::Tell(const char* key) const
{
  // The key names both the message and the box.
  const ZolUnicodeString why = ZolMsgCatalog::BuildMessage(GetName(), key);
  if (ZolDialog* const box = ZolDfuCreateProblemMsgBox(key, why, ZolDlgNotify::Warning))
    box->SetTitle(ZolMsgCatalog::BuildMessage(GetName(), "UndoTitle"));
}

unsigned char ZolQavReplaceDetailCmd::ReplaceDetailOfDittos(void*)
{
  const ZolI2DDetail_var detail = GetPickedDetail();
  ZOL_CHECK_TRUE(detail && _dittos.Size(), return 0);
  bool areAllReplaced = true;
  // A failure does not stop the loop: the other dittos are still replaced and the user is told
  // once at the end. Deleted ones are skipped and do not count as failures.
  for (const ZolBaseUnknown_var& ditto : _dittos)
    if (!ditto->IsNull() && FAILED(ZolDfsDittoServices::ReplaceDetail(ditto, detail, 1, 0, 1, 1)))
      areAllReplaced = false;
  if (!areAllReplaced) Tell("SomeInItself");
  return 1;
}
