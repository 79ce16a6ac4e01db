#pragma once
#include "ZolISheet.h"
#include "ZolOwned.h"
#include "ZolPathElementAgent.h"
#include "ZolStateCommand.h"

class Zol2DPointIndication;
class ZolDrwDittoExposeDlg;

/** Puts the details of dittos that came without their sheets on a detail sheet, which the user chooses. */
class ZolDrwDittoExposeCmd : public ZolStateCommand {
  ZOL_CATALOG(ZolDrwDittoExposeCmd, ZolStateCommand);

public:
  /** `restoresSheet`: the user stays on the sheet where he is. */
  explicit ZolDrwDittoExposeCmd(bool restoresSheet = false);
  ~ZolDrwDittoExposeCmd() override;
  void BuildGraph() override;

private:
  void ShowDialog();
  unsigned char ExposeDittoDetails(void*);
  ZolISheet_var CreateDetailSheet() const;
  ZolISheet_var FindDetailSheet(int index) const;
  bool ExposeSelectedDittos(const ZolISheet_var& target);

  const bool _restoresSheet;
  std::vector<ZolISheet_var> _offered;  // in the dialog
  ZolOwned<ZolPathElementAgent> _selectionAgent;
  ZolOwned<ZolDrwDittoExposeDlg> _dialog;
  ZolOwned<Zol2DPointIndication> _clickAgent;
  ZolOwned<ZolDialogAgent> _okAgent, _cancelAgent;
};
