#pragma once
#include "ZolOtherDocumentAgent.h"
#include "ZolOwned.h"
#include "ZolSheetChoice.h"

class ZolVidFraMessageBox;

/** Runs in the window of another document while a label command asks for a content, and hands over what is picked there. */
class ZolQelLabelContentSelectionCmd : public ZolMultiDocumentCommand {
  ZOL_CLASS(ZolQelLabelContentSelectionCmd);
  ZOL_CATALOG(ZolQelLabelContentSelectionCmd, ZolMultiDocumentCommand);

public:
  void BuildGraph() override;

  /** What starts this command: picks a 2D component or a label, in the present document too. */
  static ZolOtherDocumentAgent* CreateContentAgent();
  /** Asks whether the component that a label now shows is to be deleted. The caller shows the box. */
  static ZolVidFraMessageBox* CreateContentDeletionMsgBox(ZolCommand* parent);

private:
  void EnterAction_SetMultiSheetMode();
  void Action_ReturnSelection();
  unsigned char Action_ActivateSheet(void*);

  ZolOwned<ZolPathElementAgent> _selectionAgent, _sheetAgent;
  ZolSheetChoice _sheetChoice;
};
