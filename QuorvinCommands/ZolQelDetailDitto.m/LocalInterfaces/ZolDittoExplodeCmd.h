/*
 * Declares a command with one path element agent for the dittos, a check on what that agent
 * receives and the action that explodes them.
 */
#pragma once
#include "ZolI2DDitto.h"
#include "ZolOwned.h"
#include "ZolPathElementAgent.h"
#include "ZolStateCommand.h"

/** Puts what dittos show in their place, as geometry of the view. */
class ZolDittoExplodeCmd : public ZolStateCommand {
  ZOL_CATALOG(ZolDittoExplodeCmd, ZolStateCommand);

public:
  ZolDittoExplodeCmd() : ZolStateCommand("ZolDittoExplodeCmd", 0x20000000000040, ZolExclusiveCommand) {}
  void BuildGraph() override;
  virtual unsigned char ExplodeDittos(void*);

private:
  unsigned char CheckExplodableDittos(ZolDialogAgent*, void*);
  /* Static, as it depends on the ditto alone. */
  static HRESULT GetDittoLockStatus(const ZolI2DDitto_var& ditto, int& status);

  ZolOwned<ZolPathElementAgent> _agent;
};
