#include "ZolQelPictureManipCmd.h"

#include "Zol2DPointIndication.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTable.h"
#include "ZolQelPictureModifyCmd.h"

ZOL_REGISTER(ZolQelPictureManipCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_REGISTER(ZolQelPictureManipEndNotif, Implementation, ZolNotification, "ZolNull");
ZOL_TIE(ZolIDrwSelectionObserver, ZolQelPictureManipCmd);

ZolQelPictureManipCmd::ZolQelPictureManipCmd(ZolPathElement* picture, ZolQelPictureProxy::Mode mode)
    : ZolStateCommand(ClassName(), 0, ZolSharedCommand), _mode(mode)
{
  ZOL_ENSURE_PTR(picture);
  _path = ZolTake(picture->Clone());
  Need(_path);
  if (const ZolIDrwTable_var table = _path->FindElement(ZolIDrwTable::ClassId())) {
    const ZolIDftTableEditor_var editor = table;
    ZOL_ENSURE_HANDLER(editor);
    editor->AddSelectionObserver(this);
  }
}

ZolQelPictureManipCmd::~ZolQelPictureManipCmd() = default;

void ZolQelPictureManipCmd::BuildGraph()
{
  ZOL_CHECK_PTR(_path, return RequestDelayedDestruction());
  _modifyCmd = new ZolQelPictureModifyCmd(_path, _path->GetLeafElement(), _mode);
  _modifyCmd->SetFather(this);
  _pointIndication = new Zol2DPointIndication;
  _pointIndication->SetActivateMode();
  _endAgent = new ZolDialogAgent;
  ZolDialogState* const state = GetInitialState("WaitPictureEditState");
  state->AddDialogAgent(_pointIndication);
  state->AddDialogAgent(_endAgent);
  AddTransition(state, nullptr,
                OrCondition(IsOutputSetCondition(_endAgent), IsOutputSetCondition(_pointIndication)),
                Action(&ZolQelPictureManipCmd::Action_SendEndNotification));
}

unsigned char ZolQelPictureManipCmd::Action_SendEndNotification(void*)
{
  if (GetFather()) SendNotification(GetFather(), ZolTake(new ZolQelPictureManipEndNotif));
  return true;
}

// Its table may change before the command has started.

HRESULT ZolQelPictureManipCmd::UpdateHandles() { return _modifyCmd ? _modifyCmd->UpdateHandles() : S_OK; }

HRESULT ZolQelPictureManipCmd::OnSelectionChange()
{
  if (_endAgent) _endAgent->Accept();
  return S_OK;
}
