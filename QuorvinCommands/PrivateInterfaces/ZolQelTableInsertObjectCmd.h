#pragma once
#include "ZolIDrwTable.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolPathElementAgent;

/** Shows the view that the user picks in the selected cell of a table. */
class ZolQelTableInsertObjectCmd : public ZolStateCommand {
  ZOL_CATALOG(ZolQelTableInsertObjectCmd, ZolStateCommand);

public:
  explicit ZolQelTableInsertObjectCmd(const ZolIDrwTable_var& table);
  void BuildGraph() override;
  ZolStatusChangeRC Desactivate(ZolCommand* from, ZolNotification* notification) override;

private:
  unsigned char Action_InsertObject(void*);

  ZolIDrwTable_var _table;
  ZolOwned<ZolPathElementAgent> _viewAgent;
};
