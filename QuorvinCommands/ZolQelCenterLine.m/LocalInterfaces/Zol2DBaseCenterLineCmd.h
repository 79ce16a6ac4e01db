#pragma once
#include "ZolDressUpCmd.h"
#include "ZolOwned.h"

/** Creates center lines on circles, ellipses, one point, or where the user presses. */
class Zol2DBaseCenterLineCmd : public ZolDressUpCmd {
  ZOL_CLASS(Zol2DBaseCenterLineCmd);
  ZOL_CATALOG(Zol2DBaseCenterLineCmd, ZolStateCommand);

public:
  Zol2DBaseCenterLineCmd();
  ~Zol2DBaseCenterLineCmd() override;
  void BuildGraph() override;

private:
  unsigned char ActionCreate(void*);
  bool CreateOnElements();
  bool CreateOnNewPoint();

  ZolOwned<ZolPathElementAgent> _objectAgent;
  ZolOwned<Zol2DPointIndication> _indication;
};
