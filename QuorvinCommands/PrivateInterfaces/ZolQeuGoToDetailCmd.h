#pragma once
#include "ZolOwned.h"
#include "ZolPathElementAgent.h"
#include "ZolStateCommand.h"

class ZolI2DDitto;

/** Leads from a ditto that the user picks to its detail. Derived commands say how. */
class ZolQeuGoToDetailCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQeuGoToDetailCmd);

public:
  void BuildGraph() override;
  virtual void GoToDittoDetail(ZolI2DDitto* ditto) = 0;

protected:
  explicit ZolQeuGoToDetailCmd(const ZolString& name) : ZolStateCommand(name, 0x40, ZolExclusiveCommand) {}
  /** Shows the sheet of the detail, and selects the detail there. Nothing happens while it stands on no sheet. */
  void DefaultGoToDetail(ZolI2DDitto* ditto);

private:
  void GoToDetail();

  ZolOwned<ZolPathElementAgent> _agent;
};
