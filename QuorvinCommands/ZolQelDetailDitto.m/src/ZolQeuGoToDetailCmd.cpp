/*
 * Lets the user pick a ditto and moves the editor to its detail. The pick runs GoToDetail, which
 * hands the ditto to GoToDittoDetail; DefaultGoToDetail shows the sheet of the detail, replaces
 * the selection by the detail and then starts the reframe command, in that order.
 */
#include "ZolQeuGoToDetailCmd.h"

#include "ZolCommandHeader.h"
#include "ZolDfsDittoServices.h"
#include "ZolFrmEditor.h"
#include "ZolI2DDitto.h"
#include "ZolIBuildPath.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolSheetChoice.h"

ZOL_REGISTER(ZolQeuGoToDetailCmd, Implementation, ZolStateCommand, "ZolNull");

void ZolQeuGoToDetailCmd::BuildGraph()
{
  _agent =
      new ZolPathElementAgent("Selection", ZolI2DDitto::ClassName(), Picks | TakesSelection | EveryMember);
  ZolDialogState* const initial = GetInitialState("initialState");
  initial->AddDialogAgent(_agent);
  AddTransition(initial, nullptr, IsOutputSetCondition(_agent), Action(&ZolQeuGoToDetailCmd::GoToDetail));
}

void ZolQeuGoToDetailCmd::GoToDetail()
{
  const ZolPathElement* const path = _agent ? _agent->GetValue() : nullptr;
  const ZolI2DDitto_var ditto = path ? path->FindElement(ZolI2DDitto::ClassId()) : nullptr;
  ZOL_ENSURE_HANDLER(ditto);
  GoToDittoDetail(ditto);
}

void ZolQeuGoToDetailCmd::DefaultGoToDetail(ZolI2DDitto* ditto)
{
  ZOL_ENSURE_PTR(ditto);
  const HRESULT exposable = ZolQeiDittoServices::IsDittoExposable(ditto);
  // S_OK ends the move quietly and S_FALSE lets it go on; any other result is reported as a failed
  // test.
  if (exposable == S_OK) return;
  if (exposable != S_FALSE) return ZolCheckFailed("", "Can't test if ditto is exposable");
  void* detail = nullptr;
  ditto->GetDetail(ZolIView::ClassId(), &detail);
  // The cast from void* holds only because the same interface, ZolIView, was asked for just
  // before.
  const auto view = ZolTake(static_cast<ZolIView*>(detail));
  ZOL_ENSURE_HANDLER(view);
  ZolISheet_var sheet;
  view->GetSheet(sheet);
  // Leaving here keeps the selection as it was, since it is emptied only once the sheet is shown.
  if (FAILED(ZolSheetChoice::Show(sheet))) return;

  ZolFrmEditor* const editor = GetEditor();
  ZOL_ENSURE_PTR(editor);
  editor->GetCSO()->Empty(1);
  const ZolIBuildPath_var builder = view;
  ZOL_ENSURE_HANDLER(builder);
  ZolPathElement root = editor->GetRootPath();
  ZolPathElement* built = nullptr;
  builder->ExtractPathElement(&root, &built);
  const auto path = ZolTake(built);
  ZOL_ENSURE_PTR(path);
  editor->GetCSO()->AddElement(path, 1);
  ZolCommandHeader* const reframe = ZolCommandHeader::GetHeaderFromList("ReframeOnHSO", 1);
  ZOL_ENSURE_PTR(reframe);
  reframe->Start();
}
