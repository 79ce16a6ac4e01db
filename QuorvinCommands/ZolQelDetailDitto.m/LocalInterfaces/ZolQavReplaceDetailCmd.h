#pragma once
#include "ZolI2DDetail.h"
#include "ZolISheet.h"
#include "ZolOwned.h"
#include "ZolSheetChoice.h"
#include "ZolStateCommand.h"

/** Dittos come to show another detail, which the user picks on any sheet, or as another ditto of it. */
class ZolQavReplaceDetailCmd : public ZolStateCommand {
  ZOL_CATALOG(ZolQavReplaceDetailCmd, ZolStateCommand);

public:
  ZolQavReplaceDetailCmd();
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void BuildGraph() override;

private:
  unsigned char CollectDittos(void*);
  unsigned char CheckSheetActivation(ZolDialogAgent*, void*);
  unsigned char OnSheetActivation(void*);
  ZolI2DDetail_var GetPickedDetail() const;
  unsigned char CanReplace(void*);
  void TellOfCycle() { Tell("DetailInItself"); }
  void Tell(const char* key) const;
  unsigned char ReplaceDetailOfDittos(void*);

  ZolListValZolBaseUnknown_var _dittos;  // in the order of picking
  ZolISheet_var _commandSheet;           // on which the command begins and ends
  ZolSheetChoice _sheetChoice;
  ZolOwned<ZolPathElementAgent> _dittoAgent, _detailAgent, _sheetActivationAgent;
};
