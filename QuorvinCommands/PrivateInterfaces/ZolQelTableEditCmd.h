#pragma once
#include "ZolApplicationKeys.h"
#include "ZolIDrwTable.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolStateCommand.h"
#include "ZolViewerEvents.h"

class Zol2DPointIndication;
class ZolQelTableManipAgent;
class ZolViewer;

/**
 * Edits a table in place. The mouse works on the handles of its agent; keys move the selected cells, clear them and edit the
 * focus cell. A click beside the table ends it.
 */
class ZolQelTableEditCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelTableEditCmd);
  ZOL_CATALOG(ZolQelTableEditCmd, ZolStateCommand);

public:
  /** With link templates their panel opens beside the table. */
  ZolQelTableEditCmd(ZolPathElement* path, unsigned int hasLinkTemplates, ZolCommandMode mode);

  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Desactivate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

private:
  void HideWork() override;
  void ShowWork() override;
  void OnModelRestored() override;

  unsigned char Condition_NotInLineEditor(void*);
  unsigned char Action_KeyboardEvent(void*);
  void TakeKey(const ZolKeybdEvent& key);

  /** While it runs, keys belong to the table. */
  void TakeKeysFromApplication(bool isActive);

  const ZolVar<ZolPathElement> _path;
  ZolIDrwTable_var _table;
  const bool _hasLinkTemplates;
  ZolOwned<Zol2DPointIndication> _pointIndication;
  ZolOwned<ZolQelTableManipAgent> _manipAgent;
  ZolOwned<ZolDialogAgent> _keyboardAgent;
  ZolVar<ZolNotification> _lastKey;
  bool _hasKeys = false;
  ZolApplicationKeys _keys;
  ZolWeakPointer<ZolViewer> _viewer;  // in which it was activated
};
