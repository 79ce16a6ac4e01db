#pragma once
#include "Zol2DBaseCmd.h"
#include "ZolContentDeletion.h"
#include "ZolSheetChoice.h"

class Zol2DPointIndication;
class ZolOtherDocumentAgent;
class ZolQelReplaceLabelContentCmd;
ZOL_FORWARD(ZolIView);

/**
 * Places a new label on a detail sheet, as a template for others. It shows a copy of a 2D component or label that the user
 * picks first, on any sheet and in any document; without one he is asked for the content of the placed label.
 */
class ZolQelLabelCreationCmd : public Zol2DBaseCmd {
  ZOL_CATALOG(ZolQelLabelCreationCmd, Zol2DBaseCmd);

public:
  enum Placement : int {
    Drop = 0,        // pressed where its leader is to point, and dropped where it is to stand
    Click = 1,       // without leader
    LeaderFirst = 2  // clicked where the leader is to point, then where the label is to stand
  };
  /** One of Placement, in place of a pointer. */
  explicit ZolQelLabelCreationCmd(void* placement);
  ~ZolQelLabelCreationCmd() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void BuildGraph() override;

protected:
  void HideWork() override;
  void ShowWork() override;
  void OnModelRestored() override;
  void GetStyleTypeList(ZolListValZolUnicodeString& types) override { types.Append("Text"); }
  void ProcessAssocMode(const ZolAssProjectingMode&) override {}

private:
  void PrepareSheet();
  void ShowOwnView();
  void LeaveOwnView();
  void AddDropTransitions(ZolDialogState* initial);
  void AddClickTransitions();
  void AddLeaderFirstTransitions(ZolDialogState* initial);

  // The content
  unsigned char Filter_Sheet(ZolDialogAgent*, void*);
  unsigned char Action_SelectContent(void*);
  unsigned char Action_ActivateSheet(void*) { return ZolSheetChoice::MakePickedCurrent(_sheetAgent); }
  void CopyLegend();

  // The place
  unsigned char Condition_ClickInWorkingSheet(void* indication);
  unsigned char Condition_ContentSelected(void*) { return _content != nullptr; }
  unsigned char Condition_Drag(void*);
  unsigned char Condition_Release(void*);
  unsigned char Condition_Move(void*);
  unsigned char Action_CreateLabel(void*);
  unsigned char Action_AddLeader(void*);
  void Action_MoveLabel();
  unsigned char Action_EndPlacement(void*);
  ZolMathPoint2D GetPoint(Zol2DPointIndication& indication);

  // What is left to do
  void EnterAction_ContentSelection();
  unsigned char EnterAction_ContentDelete(void*) { return _deletion.Ask(_content); }
  unsigned char LeaveAction_HideDeletionBox(void*) { return _deletion.Hide(); }
  unsigned char Action_DeleteContent(void*) { return ZolContentDeletion::Delete(_content); }

  const Placement _placement;
  ZolISheet_var _workingSheet;  // of this run
  ZolIView_var _ownView;        // of that sheet; null unless it is a detail sheet
  ZolIView_var _formerView;     // current before; null when that was the own one
  ZolSheetChoice _sheetChoice;
  ZolBaseUnknown_var _content;  // null until it is picked
  bool _isPlaced = false;       // the label does not follow the mouse any more

  ZolOwned<ZolOtherDocumentAgent> _contentAgent;
  ZolOwned<ZolPathElementAgent> _sheetAgent;
  ZolOwned<Zol2DPointIndication> _firstIndication, _secondIndication;
  ZolContentDeletion _deletion{*this};
  ZolOwned<ZolQelReplaceLabelContentCmd> _fillCmd;  // for a label without content
  ZolDialogState *_placementState = nullptr, *_deletionState = nullptr, *_fillState = nullptr;
  ZolDialogTransition* _filled = nullptr;  // waits for that command
};
