#include "ZolDrwTextQryLinkCmd.h"

#include "ZolApplicationFrame.h"
#include "ZolDrwTextQryLinkDlg.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwDimDimension.h"

ZOL_FACTORY(ZolDrwTextQryLinkCmd);

// ---- life

ZolDrwTextQryLinkCmd::ZolDrwTextQryLinkCmd() : ZolStateCommand("ZolDrwTextQryLinkCmd", ZolSharedCommand) {}

HRESULT ZolDrwTextQryLinkCmd::InitQryLinkDialog()
{
  const ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  ZolDialog* const mainWindow = frame ? frame->GetMainWindow() : nullptr;
  ZOL_CHECK_PTR(mainWindow, return E_UNEXPECTED);
  _dialog = new ZolDrwTextQryLinkDlg(mainWindow);
  return S_OK;
}

// ---- graph

void ZolDrwTextQryLinkCmd::BuildGraph()
{
  if (FAILED(InitQryLinkDialog())) return RequestDelayedDestruction();
  ZOL_ENSURE_PTR(_dialog);
  _dialog->Build();

  _closeAgent = new ZolDialogAgent("CloseAgent", 0, ZolOwnedCommand);
  _closeAgent->AcceptOnNotify(_dialog, _dialog->GetWindCloseNotification());
  _closeAgent->AcceptOnNotify(_dialog, _dialog->GetDiaCANCELNotification());

  ZolDialogState* const initial = GetInitialState("AttrLinkPanelState");
  initial->AddDialogAgent(_closeAgent);
  AddTransition(initial, nullptr, IsOutputSetCondition(_closeAgent),
                Action(&ZolDrwTextQryLinkCmd::AttrLinkPanelClose));
}

// ---- the list

ZolStatusChangeRC ZolDrwTextQryLinkCmd::Activate(ZolCommand* from, ZolNotification* notification)
{
  FillPanel();
  return ZolStateCommand::Activate(from, notification);
}

void ZolDrwTextQryLinkCmd::FillPanel()
{
  ZolFrmEditor* const editor = GetEditor();
  ZOL_ENSURE_PTR(_dialog && editor);
  ZolListValZolBaseUnknown_var annotations;
  for (const ZolVar<ZolPathElement>& path : editor->GetCSO()->GetPaths()) {
    const ZolIDrwAnnotation_var annotation = path->FindElement(ZolIDrwAnnotation::ClassId());
    if (annotation && !ZolIDrwDimDimension_var(annotation)) annotations.Append(path);
  }
  if (!annotations.Size()) return RequestDelayedDestruction();
  _dialog->Init(annotations);
  _dialog->SetVisibility(ZolDlgShow);
}

// ---- end

void ZolDrwTextQryLinkCmd::AttrLinkPanelClose()
{
  ZOL_ENSURE_PTR(_dialog);
  _dialog->SetVisibility(ZolDlgHide);
}

ZolStatusChangeRC ZolDrwTextQryLinkCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  // The targets of links do not stay highlighted: what is selected is.
  if (ZolFrmEditor* const editor = GetEditor()) editor->GetHSO()->AddSO(editor->GetCSO());
  return ZolStateCommand::Cancel(from, notification);
}
