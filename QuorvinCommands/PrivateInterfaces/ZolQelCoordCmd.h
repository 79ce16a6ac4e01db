#pragma once
#include "ZolIDftCoordDimension.h"
#include "ZolQelAnnotCmd.h"
#include "ZolSwitchBar.h"

class Zol2DBasePathElementAgent;
class ZolAgentSet;
class ZolDrwContextualMenuAgent;
class ZolIndicationAgent;
class ZolPathElementAgent;
class ZolSettingRepository;

/**
 * Creates dimensions that show the coordinates of what the user picks: in the view, or in space. A single one then follows the
 * mouse until he clicks. Derived commands say what can be picked and how a dimension is made.
 */
class ZolQelCoordCmd : public ZolQelAnnotCmd {
  ZOL_CLASS(ZolQelCoordCmd);
  ZOL_CATALOG(ZolQelCoordCmd, ZolQelAnnotCmd);

public:
  enum CoordinateType : int { InView = 1, InSpace = 2 };

  ~ZolQelCoordCmd() override;
  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void* SendCommandSpecificObject(const char* className, ZolNotification* notification) override;
  /** The last indicated point, on the sheet. */
  const ZolMathPoint2D& GetPosInSheet() const { return _posInSheet; }

protected:
  ZolQelCoordCmd();
  void ShowWork() override;

  // What derived commands give; agents as new objects

  /** Null when one agent is enough. */
  virtual Zol2DBasePathElementAgent* CreateFirstSelectionAgent() = 0;
  virtual Zol2DBasePathElementAgent* CreateSecondSelectionAgent() = 0;
  /** Marks what would be taken; null for none. */
  virtual ZolDialogAgent* CreateRecognitionAgent(unsigned int& behavior) { return nullptr; }
  /** Takes out of the agent what has no coordinates; false when nothing is left. */
  virtual unsigned char FilterSelection(ZolDialogAgent* agent, void*) = 0;
  /** A dimension for each picked element. The last one is answered, with the path down to its view. */
  virtual HRESULT GenerateCoordDim(ZolIDftCoordDimension_var& dimension, ZolPathElement& path) = 0;
  /** Of the names of the types. */
  virtual ZolString GetCatalog() = 0;
  /** Whether a pick may load what is only shown. */
  virtual unsigned char AuthorizeSwitchFromVisuToEditMode() = 0;
  virtual ZolSettingRepository* GetRepository() = 0;
  virtual unsigned char Is3DAllowed() = 0;

  /** The one that has picked; null before. */
  Zol2DBasePathElementAgent* GetValuedAgent() const;
  /** Where the user has clicked when he picked, on the sheet; nothing when he chose by other means. */
  std::optional<ZolMathPoint2D> GetIndicatedPoint() const;

  CoordinateType _coordinateType = InView;
  double _offset = 5;  // of a text from what it tells, along both axes of the sheet
  bool _isSketching = true;

private:
  void ReadSettings();
  void CreateAgents();
  ZolPathElement* GetPathElementForPositionManager() override;

  unsigned char FilterMouseTracking(ZolDialogAgent* agent, void*);
  unsigned char ActionChangeType(void*);
  unsigned char ActionCreateDim(void*);
  unsigned char LeaveAction_RemoveLeaderPreview(void*);
  void ContextChangeSwitch(ZolCommand*, ZolNotification*, void* item);

  ZolMathPoint2D _posInSheet;
  int _selectionCount = 0;  // of the last creation
  ZolSwitchBar _typeBar;
  ZolOwned<ZolDialogAgent> _recognitionAgent;
  ZolOwned<Zol2DBasePathElementAgent> _firstAgent, _secondAgent;
  ZolOwned<ZolPathElementAgent> _workModeAgent;
  ZolOwned<ZolIndicationAgent> _indicationAgent;
  ZolOwned<ZolAgentSet> _selectionAgents, _agents;
  ZolOwned<ZolDrwContextualMenuAgent> _menuAgent;
};
