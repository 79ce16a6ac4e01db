#pragma once
#include "Zol2DBaseCenterLineRefCmd.h"
#include "ZolThreadKindBar.h"

/** Creates taps or threads whose center lines are turned to a reference. */
class Zol2DBaseThreadRefCmd : public Zol2DBaseCenterLineRefCmd {
  ZOL_CLASS(Zol2DBaseThreadRefCmd);
  ZOL_CATALOG(Zol2DBaseThreadRefCmd, ZolStateCommand);

public:
  Zol2DBaseThreadRefCmd() : Zol2DBaseCenterLineRefCmd("Thread") {}
  ~Zol2DBaseThreadRefCmd() override;
  void BuildGraph() override;

private:
  unsigned char Action_SwitchThreadType(void*);
  unsigned char ActionCreate(void*);

  ZolThreadKindBar _kindBar;
};
