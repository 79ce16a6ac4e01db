#pragma once
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolDrwTextQryLinkDlg;

/** Shows what the selected annotations are linked to, until the user closes the list. */
class ZolDrwTextQryLinkCmd : public ZolStateCommand {
  ZOL_CATALOG(ZolDrwTextQryLinkCmd, ZolStateCommand);

public:
  ZolDrwTextQryLinkCmd();
  virtual HRESULT InitQryLinkDialog();
  void BuildGraph() override;
  /** Also after another command has worked on the links. */
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

protected:
  void OnModelRestored() override { FillPanel(); }

private:
  void FillPanel();
  void AttrLinkPanelClose();

  ZolOwned<ZolDrwTextQryLinkDlg> _dialog;
  ZolOwned<ZolDialogAgent> _closeAgent;
};
