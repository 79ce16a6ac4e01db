#pragma once
#include "ZolAgentSet.h"
#include "ZolContextWarning.h"
#include "ZolIDriFilter.h"
#include "ZolQelEditFilterCmd.h"
#include "ZolSO.h"

class Zol2DBasePathElementAgent;

/**
 * Picks the elements that a visualization filter can list, for the filter editor: views, features and 3D objects. It asks before
 * it takes something outside the current assembly or favorite context.
 *
 * A derived agent makes the three agents that pick, each with its filter; any may be missing.
 */
class ZolQelFilterableObjectAgent : public ZolStateCommand {
  ZOL_CLASS(ZolQelFilterableObjectAgent);
  ZOL_CATALOG(ZolQelFilterableObjectAgent, ZolStateCommand);

public:
  ZolQelFilterableObjectAgent(const ZolString& name, ZolQelEditFilterCommandMode mode,
                              const ZolBaseUnknown_var& filter);
  ~ZolQelFilterableObjectAgent() override;

  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  void InitializeAcquisition() override;

  ZolQelEditFilterCommandMode GetCommandMode() const { return _commandMode; }
  /** The picked paths; null when there is no filter. */
  ZolSO* GetListOfValues() const { return _values; }
  // As if the user had picked these features.
  void SetFeatureListOfValues(ZolSO* paths);
  void SetFeatureValuation();

  /** Told the mode by the command, and after a pick of exactly one element; the flag says whether that is a 3D object. */
  virtual void UpdateCommandMode(ZolQelEditFilterCommandMode mode, unsigned char isObject) = 0;

protected:
  /** What is picked. */
  enum Kind : int { View = 0, Feature = 1, PLMObject = 2 };

  virtual bool IsValidPathElement(ZolPathElement* path, int kind) { return true; }
  virtual HRESULT PostProcessObjectPathElementInSO(ZolPathElement* path, ZolSO* paths) { return S_OK; }

  // Filters for the three agents.
  unsigned char Filter_ViewSelection(ZolDialogAgent*, void*);
  unsigned char Filter_FeatureSelection(ZolDialogAgent*, void*);
  unsigned char Filter_PLMObjectSelection(ZolDialogAgent*, void*);

  ZolOwned<Zol2DBasePathElementAgent> _viewAgent, _featureAgent, _objectAgent;
  ZolQelEditFilterCommandMode _commandMode;

private:
  void EnterAction_StayHere();
  unsigned char FilterAgent(Zol2DBasePathElementAgent* agent, Kind kind);
  /** Those that the derived agent has made. */
  std::vector<Zol2DBasePathElementAgent*> GetPickingAgents() const;
  ZolVar<ZolPathElement> FindPathToWarnOf() const;
  unsigned char Condition_WarningDlgBox();
  unsigned char EnterAction_ShowDlgBox();
  unsigned char LeaveAction_HideDlgBox();
  void Action_SelectionInWorkAreaAgent();
  void UpdateSO(Zol2DBasePathElementAgent* agent);
  void UpdateStatusBar();

  ZolIDriFilter_var _filter;
  ZolVar<ZolSO> _values;
  bool _isFirstActivation = true;
  ZolOwned<ZolAgentSet> _objectActionSet, _actionObjectSet;
  ZolOwned<ZolDialogAgent> _actionObjectAgent;
  ZolContextWarning _warning;
};
