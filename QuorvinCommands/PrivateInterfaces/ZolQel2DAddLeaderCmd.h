#pragma once
#include "ZolQelAddLeaderCmd.h"

/** Adds leaders to the annotations of a drawing. */
class ZolQel2DAddLeaderCmd : public ZolQelAddLeaderCmd {
  ZOL_CLASS(ZolQel2DAddLeaderCmd);
  ZOL_CATALOG(ZolQel2DAddLeaderCmd, ZolQelAddLeaderCmd);

public:
  ZolQel2DAddLeaderCmd();
  /** The new leader starts at a point of another leader of the annotation. */
  ZolQel2DAddLeaderCmd(ZolPathElement* path, ZolBaseUnknown* annotation, ZolBaseUnknown* branch,
                       int branchPoint, ZolCommandMode mode);

  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

private:
  void AddRefElemAgents() override;
  void AddAssocElemAgent() override;
  HRESULT GetLeaderEndPoint(ZolMathPoint2D& point) override;
  unsigned char Filter_RefElem(ZolDialogAgent* agent, void*) override;
  unsigned char Filter_RefElem2(ZolDialogAgent* agent, void*) override;
  unsigned char Filter_AssocElem(ZolDialogAgent* agent, void*) override;
  unsigned char EnterAction_PrepareIndication(void*) override;
  unsigned char Action_RefElemSelected(void*) override;
  unsigned char Action_RefElem2Selected(void*) override;
  unsigned char EnterAction_CreateLeader(void*) override;
  unsigned char Action_EndOnAssocElem(void*) override;
  unsigned char Action_EndOnIndication(void* data) override { return Action_EndOnAssocElem(data); }
  ZolQelLeaderSnapPreview* CreateLeaderSnapPreview(ZolPathElement* factoryPath) override;

  /** What the leader may point at, by how the annotation hangs on the model. */
  unsigned char RestrictAssocAgent();
  void EndOnTarget(const ZolIDrwLeader_var& leader);
};
