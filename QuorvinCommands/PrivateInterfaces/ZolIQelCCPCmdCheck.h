#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolPathElement;
ZOL_FORWARD(ZolIQelCCPCmdCheck);

/** Offered by elements that want to be asked before they are cut or deleted. */
class ZolIQelCCPCmdCheck : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelCCPCmdCheck);

public:
  /** Appends one ZolQelCCPCmdCheckNotif to `objections` for each thing the user should know. */
  virtual HRESULT Check(ZolPathElement* path, const ZolListValZolBaseUnknown_var& gathered,
                        ZolListValZolBaseUnknown_var& objections) = 0;
};
