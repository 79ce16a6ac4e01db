#pragma once
#include "ZolDressUpCmd.h"
#include "ZolOwned.h"
#include "ZolPathElementAgent.h"

class ZolAgentSet;

/** Creates center lines that are turned to a point or circle, or along a line. */
class Zol2DBaseCenterLineRefCmd : public ZolDressUpCmd {
  ZOL_CLASS(Zol2DBaseCenterLineRefCmd);
  ZOL_CATALOG(Zol2DBaseCenterLineRefCmd, ZolStateCommand);

public:
  Zol2DBaseCenterLineRefCmd() : Zol2DBaseCenterLineRefCmd("CenterLine") {}
  ~Zol2DBaseCenterLineRefCmd() override;
  void BuildGraph() override;

protected:
  explicit Zol2DBaseCenterLineRefCmd(const char* styleType);

  /** Threads stand on circles alone. False without a view to work in. */
  bool CreateAgents(bool forThreads);
  /** Of what is to be turned, and of the reference. */
  ZolPathElementAgent* GetObjectAgent() const { return _objectAgent; }
  ZolDialogAgent* GetReferenceAgent() const;

  unsigned char ActionElementsSelected(void*);
  /** In the view of the elements; else the user picks again. */
  unsigned char Condition_ReferenceSelected(void*);

  /** Those picked that still stand. */
  std::vector<ZolBaseUnknown_var> GetElements() const;
  const ZolIView_var& GetView() const { return _view; }
  const ZolBaseUnknown_var& GetReference() const { return _reference; }

private:
  unsigned char ActionCreate(void*);

  std::vector<ZolBaseUnknown_var> _elements;
  ZolIView_var _view;
  ZolBaseUnknown_var _reference;
  ZolOwned<Zol2DPointIndication> _indication;
  ZolOwned<ZolPathElementAgent> _objectAgent, _pointAgent, _lineAgent, _circleAgent;
  ZolOwned<ZolAgentSet> _referenceAgents;
};
