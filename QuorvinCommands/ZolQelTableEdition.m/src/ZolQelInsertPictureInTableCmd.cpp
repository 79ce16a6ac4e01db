/*
 * A state command that lets the user choose a picture file and puts the picture into the table.
 * BuildGraph creates the chooser and ties its OK and Cancel notifications to one agent each, both
 * in a single state. OK runs the inherited validation action, while Virtual_OnPictureValidated
 * hands the image to the table's editor.
 */
#include "ZolQelInsertPictureInTableCmd.h"

#include "ZolDrwPLMChooserDialog.h"
#include "ZolIDftTableEditor.h"

ZOL_REGISTER(ZolQelInsertPictureInTableCmd, Implementation, ZolStateCommand, "ZolNull");

ZolQelInsertPictureInTableCmd::ZolQelInsertPictureInTableCmd(ZolPathElement* path)
    : ZolQelInsertPictureAdapter(ClassName(), ZolSharedCommand), _path(path)
{
  Need(_path);
}

void ZolQelInsertPictureInTableCmd::BuildGraph()
{
  // Without a chooser there is nothing to wait for, so the command ends before any agent or
  // transition exists.
  if (FAILED(CreatePictureFileChooser())) return RequestDelayedDestruction();
  ZolNotification *ok = nullptr, *cancel = nullptr;
  ZolCommand* chooser = nullptr;
  _chooser->GetDiaOKNotification(ok, chooser);
  _chooser->GetDiaCANCELNotification(cancel, chooser);
  _okAgent = new ZolDialogAgent("WndOKAgent");
  _okAgent->AcceptOnNotify(chooser, ok);
  _cancelAgent = new ZolDialogAgent("WndCancelAgent");
  _cancelAgent->AcceptOnNotify(chooser, cancel);
  ZolDialogState* const state = GetInitialState("waitForPictureState");
  state->AddDialogAgent(_okAgent);
  state->AddDialogAgent(_cancelAgent);
  AddTransition(state, nullptr, IsOutputSetCondition(_okAgent),
                Action(&ZolQelInsertPictureInTableCmd::Action_ValidatePicture));
  // Cancel has no action, so the table stays as it was.
  AddTransition(state, nullptr, IsOutputSetCondition(_cancelAgent));
}

HRESULT ZolQelInsertPictureInTableCmd::Virtual_OnPictureValidated()
{
  ZOL_CHECK_PTR(_path && _image, return E_UNEXPECTED);
  const ZolIDftTableEditor_var editor = _path->FindElement(ZolIDftTableEditor::ClassId());
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  editor->InsertPicture(_image);
  return S_OK;
}
