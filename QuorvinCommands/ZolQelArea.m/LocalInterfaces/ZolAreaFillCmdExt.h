#pragma once
#include "ZolAreaFillSelectionAgent.h"
#include "ZolDrwAreaFillCompute_R9.h"
#include "ZolIDrwAreaFill.h"
#include "ZolSwitchBar.h"

class Zol2DPointIndication;
class ZolDrwContextualMenuAgent;
class ZolSktCheckAgent;
struct ZolViewArea;

/**
 * Fills the area around a click: between all that is seen there, or between elements that the user has picked before. He chooses
 * how in the tool palette or in the menu of a right click, and whether the fill is to follow its border.
 */
class ZolAreaFillCmdExt : public ZolStateCommand {
  ZOL_CLASS(ZolAreaFillCmdExt);
  ZOL_CATALOG(ZolAreaFillCmdExt, ZolStateCommand);

public:
  ~ZolAreaFillCmdExt() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void* SendCommandSpecificObject(const char* className, ZolNotification* notification) override;

protected:
  enum DetectionMode : int { Automatic = 0, WithProfileSelection = 1 };

  explicit ZolAreaFillCmdExt(const ZolString& name);
  void ShowWork() override;

  // The graph, in this order
  void CreateAgents();
  void CreateStates();
  void CreateTransitions();

  /** Where an automatic search may look for an area. */
  virtual void FindViews(std::vector<ZolViewArea>& areas) = 0;
  /** The only one in which a profile can be picked. */
  void SetProfileView(const ZolIView_var& view) { _selectionAgent->SetView(view); }
  void SetIsolated(bool isIsolated);

  ZolIDrwAreaFill_var _areaFill;  // the one that is given a new border; empty while a new one is made
  ZolDialogState *_automaticState = nullptr, *_manualState = nullptr;
  ZolSwitchBar _modeBar;
  DetectionMode _mode;
  unsigned char HasModeChanged(void*);

private:
  // Conditions and actions
  void SwitchToManualSelection();
  unsigned char ResetSelection(void*);
  void TakeIsolateOption();
  void TakeProfileSelection();
  void UndoProfileSelection();
  void RedoProfileSelection();
  unsigned char IsAreaAtPoint(void*);
  unsigned char IsAreaInSelection(void*);
  unsigned char IsToGoOn(void*);
  void WarnOfOpenProfile();
  unsigned char CreateAreaFill(void*);

  ZolMathPoint2D GetPoint() const;
  bool IsClosedIn(const ZolIView_var& view, const ZolMathPoint2D& onSheet);
  ZolIDrwPattern_var CreatePattern() const;
  static void Warn(const ZolString& key);

  // The palette and the menu
  void RefreshPalette();
  void OnModeChosen(ZolCommand*, ZolNotification*, void* item);
  void OnIsolateChosen(ZolCommand*, ZolNotification*, void* item);

  const ZolDrwAreaFillServices::AFTolType _tolerance;
  bool _isIsolated;
  bool _hasFilled = false;
  ZolIView_var _view;          // in which the last search has looked
  bool _isAreaLocked = false;  // it has found one that cannot be filled
  ZolDrwAreaFillCompute_R9 _computer;

  ZolOwned<ZolSktCheckAgent> _isolateAgent, _separatorAgent;
  ZolOwned<Zol2DPointIndication> _pointAgent;
  ZolOwned<ZolAreaFillSelectionAgent> _selectionAgent;
  ZolOwned<ZolDrwContextualMenuAgent> _menuAgent;
};
