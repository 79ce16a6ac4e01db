#pragma once
#include "ZolIDrwAreaFill.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class Zol2DBasePathElementAgent;
class ZolPathElement;

/** Makes new area fills of two: their sum, what is left of the first one, or what both have in common. The host's command knows
 * the fills and where they lie. */
class ZolQelAreaFillBooleanOpCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelAreaFillBooleanOpCmd);
  ZOL_CATALOG(ZolQelAreaFillBooleanOpCmd, ZolStateCommand);

public:
  /** A number in place of a pointer: 1 adds, 2 subtracts, 3 intersects. */
  explicit ZolQelAreaFillBooleanOpCmd(void* operation);
  ~ZolQelAreaFillBooleanOpCmd() override;
  void BuildGraph() override;

protected:
  /** It offers ZolIQelContextSpecific and ZolIDrwDressUpFactory. */
  virtual ZolBaseUnknown_var GetFactoryObject() = 0;
  /** What the model gets with the two fills. */
  virtual ZolBaseUnknown_var GetOperationContext() = 0;
  /** Called once for each agent, which picks area fills by then. */
  virtual void CustomizeAgent(Zol2DBasePathElementAgent* agent) = 0;
  /** Whether the picked path can be used. With the flag set, the second one needs no further check. */
  virtual bool CheckAreaFillPath(ZolPathElement* path, unsigned char& isAccepted) = 0;
  virtual ZolIDrwAreaFill_var GetAreaFillFromPath(ZolPathElement* path) = 0;

private:
  struct Operation;
  static const Operation Operations[];

  Zol2DBasePathElementAgent* CreateAgent(const char* name);
  unsigned char Filter_AreaFillOp1Selection(ZolDialogAgent*, void*);
  unsigned char Filter_AreaFillOp2Selection(ZolDialogAgent*, void*);
  unsigned char Action_AreaFillOp1Selection(void*);
  unsigned char Action_Operation(void*);

  const Operation* _operation;  // null when there is none
  ZolOwned<Zol2DBasePathElementAgent> _firstAgent, _secondAgent;
  ZolIDrwAreaFill_var _first;
};
