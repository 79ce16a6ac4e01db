#pragma once
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolQelPictureProxy.h"
#include "ZolStateCommand.h"

class Zol2DPointIndication;
class ZolQelPictureModifyCmd;

/** Shows the handles of a picture until the user clicks beside them, or selects other cells of its table. */
class ZolQelPictureManipCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelPictureManipCmd);
  ZOL_CATALOG(ZolQelPictureManipCmd, ZolStateCommand);

public:
  ZolQelPictureManipCmd(ZolPathElement* picture, ZolQelPictureProxy::Mode mode);
  ~ZolQelPictureManipCmd() override;
  void BuildGraph() override;

  /** After the picture was changed otherwise. */
  HRESULT UpdateHandles();

  // ---- ZolIDrwSelectionObserver
  HRESULT OnSelectionChange();

private:
  unsigned char Action_SendEndNotification(void*);

  ZolVar<ZolPathElement> _path;
  const ZolQelPictureProxy::Mode _mode;
  ZolOwned<ZolDialogAgent> _endAgent;
  ZolOwned<Zol2DPointIndication> _pointIndication;
  ZolOwned<ZolQelPictureModifyCmd> _modifyCmd;
};

/** Tells the father that the user is done with the picture. */
ZOL_NOTIFICATION(ZolQelPictureManipEndNotif, -1);
