#pragma once
#include "ZolAcquisitionAgent.h"
#include "ZolMath3D.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolHjqViewpointOtherDocAgent;
class ZolHjqViewpointVisu;
class ZolPathElement;

/**
 * Asks from where a view shall look: as the camera of the current window does, through a point of that camera or through one
 * that the user picks, also in the window of another document. It is valued by each choice.
 */
class ZolHjqViewpointAgent : public ZolStateCommand {
  ZOL_CATALOG(ZolHjqViewpointAgent, ZolStateCommand);

public:
  void BuildGraph() override;

  /** 1: a click in a window is enough; 0: a point must be picked. */
  void SetAgentMode(unsigned char mode);
  unsigned char GetAgentMode() const { return _mode; }

  /** The plane of the screen, moved to the near side of the 3D content, the point on it, how the choice is called, and opposite
   * corners of the window. */
  HRESULT RetrieveViewpointData(ZolMathPlane& plane, ZolMathPoint& point, ZolUnicodeString& name,
                                ZolMathPoint& corner1, ZolMathPoint& corner2);
  /** Takes its image away from the window under the cursor. */
  void DestroyVisu();
  void InitializeAcquisition() override;

protected:
  ZolHjqViewpointAgent();
  /** The state of this agent in which it waits. */
  virtual ZolDialogState* CreateViewpointState(const ZolString& name) = 0;

private:
  bool GetContextToPart(ZolMathTransformation& toPart) const;
  void ComputePlaneFromViewPoint(const ZolMathTransformation& toPart);
  ZolMathTransformation GetPlacement(const ZolPathElement& picked) const;
  ZolUnicodeString GetSelectionName(const ZolBaseUnknown_var& element, const ZolString& key) const;

  unsigned char Condition_ManageVisu(void*);
  unsigned char LeaveAction_DestroyVisu(void*);
  unsigned char Action_Indication(void*);
  unsigned char Filter_Selection(ZolDialogAgent*, void*);
  unsigned char Action_Selection(void*);

  ZolUnicodeString _message;  // how the choice is called
  ZolMathPlane _plane;        // of the screen
  ZolMathPoint _point, _corner1, _corner2;
  ZolDialogState* _state = nullptr;
  ZolOwned<ZolHjqViewpointVisu> _visu;
  ZolOwned<ZolHjqViewpointOtherDocAgent> _otherDocAgent;
  ZolOwned<ZolIndicationAgent> _indicationAgent;
  unsigned char _mode = 1;
  unsigned char _isPointPicked = 1;
};
