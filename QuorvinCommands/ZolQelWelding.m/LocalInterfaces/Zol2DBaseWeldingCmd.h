#pragma once
#include "Zol2DBaseCmd.h"

class Zol2DPointIndication;
class ZolAgentSet;
class ZolQelWeldSymbolPanel;
class ZolVidFraDialog;
class ZolWeldingDlgWindow;

/**
 * Creates a welding symbol that points at one curve, at two, at another element or at free space, or edits one. A new symbol
 * follows the mouse until a click fixes its place; then a window is open on it, and it can be moved. Points are in view
 * coordinates.
 */
class Zol2DBaseWeldingCmd : public Zol2DBaseCmd {
  ZOL_CLASS(Zol2DBaseWeldingCmd);
  ZOL_CATALOG(Zol2DBaseWeldingCmd, ZolStateCommand);

public:
  /** Edits the symbol at the end of the path; null: creates one. */
  explicit Zol2DBaseWeldingCmd(ZolPathElement* path = nullptr);
  ~Zol2DBaseWeldingCmd() override;
  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

protected:
  void GetStyleTypeList(ZolListValZolUnicodeString& types) override { types.Append("WeldingSymbol"); }
  void ProcessAssocMode(const ZolAssProjectingMode& mode) override { _projectingMode = mode; }
  void RefillPanel() override;
  void HideWork() override;
  void ShowWork() override;

private:
  /** The declarative panel, or the classic window. */
  void CreateWindow();
  void CreatePanelWindow();
  bool CreateCreationAgents();
  void AddCreationTransitions(ZolDialogState* edit);

  // What is picked

  unsigned char Condition_SelectionProcessed(void*);
  /** Also after one that was refused. */
  void AwaitFirstPick();
  unsigned char Condition_FirstIsCurve(void*);
  unsigned char Condition_FirstIsWeldCurve(void*);
  unsigned char Condition_SecondIsWeldCurve(void*);
  /** Another curve of the same view. */
  unsigned char Filter_SecondElement(ZolDialogAgent* agent, void*);
  ZolBaseUnknown_var GetSecondElement() const;

  // Creation and placement

  unsigned char Action_CreateAtFirstPoint(void*);
  unsigned char Action_CreateOnBothElements(void*);
  unsigned char Action_CreateOnSecondElement(void*);
  HRESULT CreateWelding(const ZolMathPoint2D& point, const ZolMathPoint2D& secondPoint);
  /** The object of the first pick that takes weldings for all that it holds. */
  ZolBaseUnknown_var FindWeldment() const;
  void Action_FollowMouse();
  /** Not before the end: a symbol that follows the mouse would hide the second curve. */
  void LetPick(bool can);
  void Action_FinishPosition();

  // Edition

  unsigned char Action_ShowWindow(void*) { return ShowWindow(_edition); }
  bool ShowWindow(int mode);
  void HideWindow();
  ZolQelWeldSymbolPanel* GetPanel() const;
  void CB_PanelOK(ZolBaseUnknown*, ZolNUVEventArgs*);
  void CB_PanelCancel(ZolBaseUnknown*, ZolNUVEventArgs*);
  unsigned char Action_EndEdition(void*);

  ZolOwned<ZolAgentSet> _selectionSet;
  ZolOwned<Zol2DPointIndication> _firstIndication, _moveIndication, _placeIndication, _editIndication;
  ZolOwned<Zol2DBasePathElementAgent> _secondAgent;
  ZolOwned<ZolDialogAgent> _okAgent, _cancelAgent;
  // One of them.
  ZolOwned<ZolWeldingDlgWindow> _classicWindow;
  ZolOwned<ZolVidFraDialog> _panelWindow;
  ZolMathPoint2D _firstPoint;    // at which the first element was picked
  ZolBaseUnknown_var _weldment;  // the symbol points at it in place of the first element
  bool _isPlaced;                // and its window is open
};
