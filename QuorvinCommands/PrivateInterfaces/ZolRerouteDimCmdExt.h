#pragma once
#include "ZolAnnSelection.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIView.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolStateCommand.h"

class ZolAgentSet;
class ZolDrwRecognitionAgent;
class ZolQelDimPathElementAgent;

/** Ties a dimension to other elements: the user picks it and then as many as it measures. The host's command says what can be
 * picked. */
class ZolRerouteDimCmdExt : public ZolStateCommand {
  ZOL_CLASS(ZolRerouteDimCmdExt);
  ZOL_CATALOG(ZolRerouteDimCmdExt, ZolStateCommand);

public:
  void BuildGraph() override;

protected:
  explicit ZolRerouteDimCmdExt(const ZolString& name);

  /** Picks the elements. */
  virtual ZolQelDimPathElementAgent* CreateParentSelectionAgent() = 0;
  virtual unsigned char Filter_DimensionSelection(ZolDialogAgent* agent, void*) = 0;

  void ShowWork() override { ExpectParent(); }

private:
  /** An element that the dimension is to measure. */
  struct Parent {
    ZolVar<ZolPathElement> path;
    ZolAnn3D2DSelection selection;
    bool operator==(const Parent& other) const { return path == other.path; }
  };

  bool CreateAgents();
  unsigned char Filter_ParentSelection(ZolDialogAgent*, void*);
  unsigned char Condition_Reroute(void*);
  unsigned char Action_SelectDimension(void*);
  unsigned char Action_SelectParent(void*);
  unsigned char Action_Reroute(void*);

  /** That the dimension needs; 0 for one that cannot be tied to others. */
  int GetParentCount(const ZolPathElement* first) const;
  /** Tells the agents what is picked next. */
  void ExpectParent();

  ZolOwned<ZolQelDimPathElementAgent> _dimensionAgent, _parentAgent;
  ZolOwned<ZolDrwRecognitionAgent> _dimensionRecognition, _parentRecognition;
  ZolOwned<ZolAgentSet> _dimensionSet, _parentSet;

  ZolIDrwDimDimension_var _dimension;
  ZolIView_var _view;
  std::vector<Parent> _parents;
};
