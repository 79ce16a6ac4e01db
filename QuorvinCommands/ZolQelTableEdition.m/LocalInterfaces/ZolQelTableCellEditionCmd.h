#pragma once
#include "ZolCommand.h"
#include "ZolTextCmdContexts.h"
#include "ZolViewerEvents.h"

class ZolPathElement;
class ZolUnicodeString;

/**
 * Edits what the focus cell of a table shows: it starts the command that suits it, and ends with it. Its father gets a
 * ZolQelTextEditorCloseNotif when a text is done.
 */
class ZolQelTableCellEditionCmd : public ZolCommand {
  ZOL_CLASS(ZolQelTableCellEditionCmd);
  ZOL_CATALOG(ZolQelTableCellEditionCmd, ZolCommand);

public:
  /** The path leads to the table. */
  ZolQelTableCellEditionCmd(ZolPathElement* path, eTextCmdExecutionContext context);
  /** Begins with what the user has typed. */
  ZolQelTableCellEditionCmd(ZolPathElement* path, const ZolUnicodeString* initialString,
                            eTextCmdExecutionContext context);

  /** False for a cell that cannot be edited: the command ends at once. */
  bool IsEditing() const { return _child; }
  /** After a change of the table. */
  HRESULT UpdatePictureHandles();
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  void RequestDelayedDestruction() override;

private:
  /** S_FALSE when there is nothing to edit. */
  HRESULT Init(ZolPathElement* path, const ZolUnicodeString* initialString, eTextCmdExecutionContext context);
  void StartChild(ZolCommand* child, const char* endNotification);
  void OnChildCommandNotification(ZolCommand*, ZolNotification* notification, void*);

  ZolWeakPointer<ZolCommand> _child;
};
