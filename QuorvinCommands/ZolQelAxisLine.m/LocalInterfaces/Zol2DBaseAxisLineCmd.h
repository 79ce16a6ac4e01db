#pragma once
#include "ZolDressUpCmd.h"
#include "ZolOwned.h"

class ZolPathElement;

/** Creates the axis line of each selected edge, or one between two elements or points that the user indicates. */
class Zol2DBaseAxisLineCmd : public ZolDressUpCmd {
  ZOL_CLASS(Zol2DBaseAxisLineCmd);
  ZOL_CATALOG(Zol2DBaseAxisLineCmd, ZolStateCommand);

public:
  Zol2DBaseAxisLineCmd();
  ~Zol2DBaseAxisLineCmd() override;
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

protected:
  void HideWork() override;
  void ShowWork() override;

private:
  bool CreateOnEdge(const ZolPathElement& path);
  unsigned char Condition_EdgeHasAxis(void*);
  unsigned char Action_CreateOnEdges(void*);

  unsigned char Action_SetFirstElement(void*);
  unsigned char Action_SetFirstPoint(void*);
  unsigned char Condition_IsSecondElementValid(void*);
  unsigned char Condition_IsSecondPointValid(void*);
  void Action_Create();
  /** In the view of the first element, which is not locked. */
  bool CheckSecondView(const ZolIView_var& view);

  ZolBaseUnknown_var _first;
  ZolIView_var _view;  // of the first element
  ZolOwned<ZolPathElementAgent> _edgeAgent, _firstAgent, _secondAgent;
  ZolOwned<Zol2DPointIndication> _firstIndication, _secondIndication;
};
