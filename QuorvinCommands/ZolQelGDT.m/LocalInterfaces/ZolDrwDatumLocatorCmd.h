#pragma once
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolStateCommand.h"
#include "ZolUnicodeString.h"

class ZolDrwNextDlg;

/** Finds the datums to which the selected tolerances refer, in all views of the sheet, and shows the user one after the other. */
class ZolDrwDatumLocatorCmd : public ZolStateCommand {
  ZOL_CLASS(ZolDrwDatumLocatorCmd);
  ZOL_CATALOG(ZolDrwDatumLocatorCmd, ZolStateCommand);

public:
  ZolDrwDatumLocatorCmd();
  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;

private:
  /** The letters in the selected tolerances. */
  std::vector<ZolUnicodeString> ReadSelection();
  void FindDatums(const ZolPathElement& sheet, const std::vector<ZolUnicodeString>& letters);
  /** Nothing else is selected then. */
  void Select(ZolPathElement* path);

  unsigned char EnterAction_FillList(void*);
  void Action_SelectDatum();
  unsigned char Action_Reset(void*);
  unsigned char Action_Close(void*);
  unsigned char Action_NoDatum(void*);

  ZolOwned<ZolDrwNextDlg> _dialog;
  ZolOwned<ZolDialogAgent> _listAgent, _resetAgent, _closeAgent, _noDatumAgent;
  ZolVar<ZolPathElement> _tolerance;  // the last selected one
  std::vector<ZolVar<ZolPathElement>> _datums;
  bool _hasSearched = false;
  bool _isNothingShown = true;
};
