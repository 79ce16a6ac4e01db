#pragma once
#include "ZolContentDeletion.h"
#include "ZolSheetChoice.h"
#include "ZolStateCommand.h"

class ZolOtherDocumentAgent;
class ZolPathElementAgent;

/** Gives labels another content: a 2D component, which can then be deleted, or a label. */
class ZolQelReplaceLabelContentCmd : public ZolStateCommand {
  ZOL_CATALOG(ZolQelReplaceLabelContentCmd, ZolStateCommand);

public:
  /** As an agent, in the mode ZolOwnedCommand, it fills the label that another command has just created. */
  explicit ZolQelReplaceLabelContentCmd(ZolCommandMode mode = ZolExclusiveCommand);
  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void HideWork() override;
  void ShowWork() override;

private:
  void Collect(const ZolSO& selected);
  unsigned char Action_CollectLabels(void*);
  unsigned char Action_ActivateSheet(void*);
  unsigned char Action_ReplaceContent(void*);
  unsigned char Action_DeleteContent(void*) { return ZolContentDeletion::Delete(_content); }
  unsigned char EnterAction_ContentDelete(void*) { return _deletion.Ask(_content); }
  unsigned char LeaveAction_HideDeletionBox(void*) { return _deletion.Hide(); }

  ZolOwned<ZolPathElementAgent> _labelAgent, _sheetAgent;
  ZolOwned<ZolOtherDocumentAgent> _contentAgent;
  ZolContentDeletion _deletion{*this};
  ZolDialogState* _deletionState = nullptr;

  ZolListValZolBaseUnknown_var _labels;
  ZolBaseUnknown_var _content;
  ZolISheet_var _workingSheet;  // of this run
  ZolSheetChoice _sheetChoice;
};
