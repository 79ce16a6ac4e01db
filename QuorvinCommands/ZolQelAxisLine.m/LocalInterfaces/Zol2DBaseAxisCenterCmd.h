#pragma once
#include "ZolDressUpCmd.h"
#include "ZolOwned.h"

/** Creates the axis line between the outermost of two or more circles in a row, and the center lines of all of them. */
class Zol2DBaseAxisCenterCmd : public ZolDressUpCmd {
  ZOL_CLASS(Zol2DBaseAxisCenterCmd);
  ZOL_CATALOG(Zol2DBaseAxisCenterCmd, ZolStateCommand);

public:
  Zol2DBaseAxisCenterCmd();
  ~Zol2DBaseAxisCenterCmd() override;
  void BuildGraph() override;

private:
  unsigned char Action_SetFirstCircle(void*);
  unsigned char Condition_IsSecondCircleValid(void*);
  unsigned char Condition_AreSeveral(void*);
  unsigned char Action_CreateOnTwo(void*);
  unsigned char Action_CreateOnSeveral(void*);
  bool Create(const ZolBaseUnknown_var& first, const ZolBaseUnknown_var& second,
              const std::vector<ZolBaseUnknown_var>& between);

  ZolBaseUnknown_var _first;
  ZolIView_var _view;  // of the first circle
  ZolOwned<ZolPathElementAgent> _severalAgent, _firstAgent, _secondAgent;
};
