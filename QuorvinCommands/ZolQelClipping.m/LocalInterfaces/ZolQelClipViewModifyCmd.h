#pragma once
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolStateCommand.h"

class Zol2DPointIndication;
class ZolPathElementAgent;
class ZolQelClipViewManipulator;

/** Lets the user reshape the circle or polygon by which a view is clipped, until he clicks beside it. */
class ZolQelClipViewModifyCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelClipViewModifyCmd);
  ZOL_CATALOG(ZolWkvClipViewModifyCmd, ZolStateCommand);

public:
  ZolQelClipViewModifyCmd();
  ~ZolQelClipViewModifyCmd() override;
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

protected:
  void HideWork() override;
  void ShowWork() override;
  /** The handles show the profile as an undo or redo has left it. */
  void OnModelRestored() override { RefreshWork(); }

private:
  unsigned char Filter_ViewAcquisition(ZolDialogAgent*, void*);
  unsigned char Action_CreateManipulator(void*);

  ZolVar<ZolPathElement> _viewPath;
  ZolOwned<ZolPathElementAgent> _viewAgent;
  ZolOwned<Zol2DPointIndication> _endAgent;
  ZolOwned<ZolQelClipViewManipulator> _manipulator;
};
