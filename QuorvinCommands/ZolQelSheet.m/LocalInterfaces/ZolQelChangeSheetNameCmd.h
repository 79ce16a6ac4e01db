/*
 * A command that shows a sheet's present name in a panel and, once the user accepts, gives the
 * sheet the typed one.
 */
#pragma once
#include "ZolISheet.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolIndicationAgent;
class ZolQelChangeSheetNameVIDDlg;

/** Offers a sheet for renaming, in a panel. */
class ZolQelChangeSheetNameCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelChangeSheetNameCmd);
  ZOL_CATALOG(ZolQelChangeSheetNameCmd, ZolStateCommand);

public:
  explicit ZolQelChangeSheetNameCmd(const ZolISheet_var& sheet);
  void BuildGraph() override;

private:
  HRESULT InitializeDialog();
  unsigned char Action_ChangeSheetName(void*);

  ZolISheet_var _sheet;
  ZolOwned<ZolQelChangeSheetNameVIDDlg> _panel;
  /* BuildGraph makes these before the panel, whose buttons are wired to them. */
  ZolOwned<ZolDialogAgent> _okAgent, _cancelAgent;
  ZolOwned<ZolIndicationAgent> _indicationAgent;
};
