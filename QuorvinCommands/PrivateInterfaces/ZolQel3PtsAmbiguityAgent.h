#pragma once
#include "ZolIView.h"
#include "ZolKeptNotification.h"
#include "ZolMath2D.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolAgentSet;
class ZolPathElementAgent;
class ZolQelIndicationAgent;

/**
 * Takes one point to which something is lined up: the nearest of the characteristic points of what was picked, else the place of
 * the click. It sits in a state of its command like a single agent.
 */
class ZolQel3PtsAmbiguityAgent : public ZolStateCommand {
  ZOL_CLASS(ZolQel3PtsAmbiguityAgent);
  ZOL_CATALOG(ZolQel3PtsAmbiguityAgent, ZolStateCommand);

public:
  enum Element : unsigned { Dimensions = 1, Geometry = 2 };

  ZolQel3PtsAmbiguityAgent(const ZolString& name, unsigned picks);
  ~ZolQel3PtsAmbiguityAgent() override;
  void BuildGraph() override;
  void InitializeAcquisition() override;

  // What cannot be picked, such as the dimensions that are lined up.
  void AddUndetectableElement(const ZolBaseUnknown_var& element);
  void RemoveUndetectableElement(const ZolBaseUnknown_var& element);
  void RemoveAllUndetectableElements() { _undetectable.clear(); }

  // The working view, in which the point is wanted.
  HRESULT SetView(const ZolIView_var& view);
  /** Refused once the agent has begun. */
  HRESULT PresetView(const ZolIView_var& view);
  /** S_FALSE while there is none. */
  HRESULT GetView(ZolIView_var& view) const;
  /** S_OK for a point of a picked element, S_FALSE for the place of a click. */
  HRESULT GetAmbiguityPointOnWorkingView(ZolMathPoint2D& point, ZolIView_var& view) const;

private:
  unsigned char Filter_Selection(ZolDialogAgent*, void*);
  unsigned char Filter_Indication(ZolDialogAgent*, void*);

  const unsigned _picks;
  ZolIView_var _view;
  std::vector<ZolBaseUnknown_var> _undetectable;
  std::vector<ZolMathPoint2D> _candidates;  // in the working view
  ZolKeptNotification _event;               // by which they were found
  ZolMathPoint2D _indicated;                // in the working view
  ZolOwned<ZolPathElementAgent> _selectionAgent;
  ZolOwned<ZolQelIndicationAgent> _indicationAgent;
  ZolOwned<ZolAgentSet> _agentSet;
};
