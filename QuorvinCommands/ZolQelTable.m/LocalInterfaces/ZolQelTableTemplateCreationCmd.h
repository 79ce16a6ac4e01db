#pragma once
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolStateCommand.h"

class ZolQelTableCreationCmd;
class ZolQelTableEditCmd;

/** Creates a table in a detail sheet, and goes on to edit it there: later it is a template for others. */
class ZolQelTableTemplateCreationCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelTableTemplateCreationCmd);
  ZOL_CATALOG(ZolQelTableTemplateCreationCmd, ZolStateCommand);

public:
  /** The argument is that of the creation command. */
  explicit ZolQelTableTemplateCreationCmd(void* argument);
  ~ZolQelTableTemplateCreationCmd() override;
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

private:
  /** The table goes into the sheet's own view. */
  void PrepareSheet();
  unsigned char Action_EditCreatedTable(void*);
  void EditTable();
  void HideWork() override;
  void ShowWork() override;
  unsigned char Condition_IsEdited(void*);

  void* const _argument;
  ZolOwned<ZolQelTableCreationCmd> _creationCommand;
  ZolOwned<ZolQelTableEditCmd> _editCommand;
  ZolOwned<ZolDialogAgent> _stay;  // never valued: redo leads only into a state that has an agent
  ZolDialogState* _modification = nullptr;
  ZolVar<ZolPathElement> _tablePath;  // null before it is created
};
