#pragma once
#include "Zol2DBaseCmd.h"
#include "ZolQelReferenceItemData.h"

class Zol2DPointIndication;
class ZolAgentSet;
class ZolQelGeometricalTolerancePanelBox;

/**
 * Creates a geometric tolerance, or edits one. On a text the frame hangs at once; anywhere else it has a leader and follows the
 * cursor until it is placed. Then its panel is open, and the frame can be moved. All points are in view coordinates.
 */
class Zol2DBaseGDTCmd : public Zol2DBaseCmd {
  ZOL_CLASS(Zol2DBaseGDTCmd);
  ZOL_CATALOG(Zol2DBaseGDTCmd, Zol2DBaseCmd);

public:
  /** Edits the tolerance at the end of the path; null: creates one. */
  explicit Zol2DBaseGDTCmd(ZolPathElement* path = nullptr);
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

protected:
  void GetStyleTypeList(ZolListValZolUnicodeString& types) override { types.Append("Tolerance"); }
  void ProcessAssocMode(const ZolAssProjectingMode& mode) override;
  HRESULT DoPostProcessSelection() override;
  unsigned char IsDeltaModificationAllowed() override { return 1; }
  unsigned char IsForceSnapOnReferenceAllowed() override { return 1; }
  unsigned char IsForceSnapOnReferenceActivated() override { return _forcedSnap; }
  void RefillPanel() override;
  void HideWork() override;
  void ShowWork() override;

private:
  /** What the frame refers to. It hangs on texts and dimension values, and points at anything else. */
  enum ElementKind { Other, DimensionValue, Text, Circle, Line, Spline, Dimension };

  bool CreateAgents();
  bool CreatePanel();
  void AddCreationTransitions(ZolDialogState* select, ZolDialogState* place, ZolDialogState* edit);
  void AddEndTransitions(ZolDialogState* edit);

  // Creation and placement

  bool IsAttached() const { return _elementKind == DimensionValue || _elementKind == Text; }
  ZolBaseUnknown_var GetTarget() const { return _targets.Size() ? _targets[1] : ZolBaseUnknown_var(); }
  unsigned char Condition_ProcessSelection(void*);
  unsigned char Condition_IsAttached(void*) { return IsAttached(); }
  unsigned char Action_CreateForPlacement(void*);
  unsigned char Action_CreateAttached(void*);
  ZolMathPoint2D GetIndicatedPoint();
  HRESULT CreateTolerance(const ZolMathPoint2D& point);
  void HangOnTarget();
  void PointAtTarget();
  void SetPositionLinkMode();
  void Action_MoveWithLeader();
  unsigned char Action_EndPlacement(void*);

  // Edition

  unsigned char EnterAction_OpenPanel(void*);
  void Action_CopyPickedTolerance();
  void Action_PickDatumFeature();
  unsigned char Condition_ValidateOnIndication(void*);
  unsigned char Action_End(void*);

  ZolOwned<ZolAgentSet> _selectionSet;
  ZolOwned<Zol2DPointIndication> _leaderIndication, _moveIndication, _frameIndication;
  ZolOwned<ZolPathElementAgent> _toleranceAgent, _datumFeatureAgent;
  ZolOwned<ZolDialogAgent> _okAgent, _cancelAgent;
  ZolOwned<ZolQelGeometricalTolerancePanelBox> _panel;
  ElementKind _elementKind = Other;
  bool _isPlaced;  // and its panel is open
  bool _forcedSnap = false;
};
