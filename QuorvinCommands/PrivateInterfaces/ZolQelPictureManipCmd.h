#pragma once
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTable.h"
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
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

  /** After the picture was changed otherwise. */
  HRESULT UpdateHandles();

  // ---- ZolIDrwSelectionObserver
  HRESULT OnSelectionChange();

private:
  void SelectCell(const ZolIDrwTable_var& table);
  unsigned char Action_SendEndNotification(void*);

  ZolVar<ZolPathElement> _path;
  const ZolQelPictureProxy::Mode _mode;
  ZolIDftTableEditor_var _selectedTable;  // when the cell was selected for the picture alone
  ZolOwned<ZolDialogAgent> _endAgent;
  ZolOwned<Zol2DPointIndication> _pointIndication;
  ZolOwned<ZolQelPictureModifyCmd> _modifyCmd;
};

/** Tells the father that the user is done with the picture. */
ZOL_NOTIFICATION(ZolQelPictureManipEndNotif, -1);
