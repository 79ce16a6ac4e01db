#pragma once
#include "Zol2DBasePathElementAgent.h"
#include "ZolContextWarning.h"
#include "ZolDrwSystemSwitch.h"
#include "ZolOwned.h"
#include "ZolQelAnnotCmd.h"

class ZolQelIndicationAgent;

/**
 * Adds a leader to an annotation that the user picks. The leader follows the cursor and snaps as leaders do; a click on an
 * element ties its end to it, a click in free space leaves it free. The leader is what the base places. Derived classes
 * know the annotations and what their leaders can point at.
 */
class ZolQelAddLeaderCmd : public ZolQelAnnotCmd {
  ZOL_CLASS(ZolQelAddLeaderCmd);
  ZOL_CATALOG(ZolQelAddLeaderCmd, ZolQelAnnotCmd);

public:
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  /** Adds one leader after the other until the user ends it. */
  void RepeatCommand();

protected:
  /** It never runs without an active view. */
  ZolQelAddLeaderCmd(const ZolString& name, ZolPathElement* path, ZolCommandMode mode);
  void HideWork() override;
  void ShowWork() override;

  // What derived commands give

  /** Makes the agent that picks the annotation, and a second one when another kind of pick ends the command. */
  virtual void AddRefElemAgents() = 0;
  /** Makes the agent that picks what the leader points at. */
  virtual void AddAssocElemAgent() = 0;
  /** Where the user points at the element, in the view of the leader. */
  virtual HRESULT GetLeaderEndPoint(ZolMathPoint2D& point) = 0;
  virtual unsigned char Filter_RefElem(ZolDialogAgent* agent, void*) = 0;
  virtual unsigned char Filter_RefElem2(ZolDialogAgent* agent, void*) = 0;
  virtual unsigned char Filter_AssocElem(ZolDialogAgent* agent, void*) = 0;
  /** In free space: the leader comes along, tied to nothing. */
  virtual unsigned char Filter_IndicAgent(ZolDialogAgent* agent, void*);
  virtual unsigned char EnterAction_PrepareIndication(void*) = 0;
  virtual unsigned char Action_RefElemSelected(void*) = 0;
  virtual unsigned char Action_RefElem2Selected(void*) = 0;
  virtual unsigned char EnterAction_CreateLeader(void*) = 0;
  virtual unsigned char Action_EndOnAssocElem(void*) = 0;
  virtual unsigned char Action_EndOnIndication(void*) = 0;

  ZolPathElement* GetPathElementForPositionManager() override;
  /** While the leader follows the cursor, that finds what is below the annotation. */
  void BeginFollowing();
  void EndFollowing();

  ZolOwned<Zol2DBasePathElementAgent> _refAgent;
  ZolOwned<Zol2DBasePathElementAgent> _refAgent2;
  ZolOwned<Zol2DBasePathElementAgent> _assocAgent;
  ZolOwned<ZolQelIndicationAgent> _indicationAgent;

  ZolBaseUnknown_var _carrier;      // the annotation that gets the leader; of a branch known from the start
  ZolVar<ZolPathElement> _refPath;  // as it was picked
  /** The leader from which the new one branches, and the place there; null when it starts at the annotation. */
  ZolBaseUnknown_var _branch;
  int _branchPoint = 0;
  ZolVar<ZolPathElement> _assocPath;  // to what the leader leads for now

private:
  bool CreateAgents();
  /** Moves the leader to what is under the cursor; never true. */
  unsigned char Condition_MoveLeader(void*);
  void FollowElement(const ZolIDrwLeader_var& leader);
  /** The annotation shows itself anew with its leader. */
  void RefreshCarrier();

  unsigned char Condition_WarningDlgBox(void*) { return _warning.IsNeeded(_assocAgent); }
  unsigned char EnterAction_ShowDlgBox(void*) { return _warning.Show(_assocAgent); }
  unsigned char LeaveAction_HideDlgBox(void*) { return _warning.Hide(); }

  ZolContextWarning _warning{*this};
  ZolDrwSystemSwitch _systemSwitch;
};
