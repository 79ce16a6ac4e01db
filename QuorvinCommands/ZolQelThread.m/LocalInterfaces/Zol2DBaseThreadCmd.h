/*
 * Declares the state command that puts taps or threads on picked circles, with an agent for the
 * circles and a bar for the kind.
 */
#pragma once
#include "ZolDressUpCmd.h"
#include "ZolOwned.h"
#include "ZolThreadKindBar.h"

/** Creates taps or threads on circles. */
class Zol2DBaseThreadCmd : public ZolDressUpCmd {
  ZOL_CLASS(Zol2DBaseThreadCmd);
  ZOL_CATALOG(Zol2DBaseThreadCmd, ZolStateCommand);

public:
  Zol2DBaseThreadCmd() : ZolDressUpCmd("CreateThreads", "Thread") {}
  ~Zol2DBaseThreadCmd() override;
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

private:
  unsigned char Action_SwitchThreadType(void*);
  unsigned char ActionCreate(void*);

  ZolOwned<ZolPathElementAgent> _objectAgent;
  ZolThreadKindBar _kindBar;
  /* Starts from the last remembered kind; ActionCreate passes it to the factory. */
  int _kind = ZolThreadKindBar::Default;
};
