#pragma once
#include "ZolBaseUnknown.h"
#include "ZolILinkableObject.h"

class ZolCommand;
ZOL_FORWARD(ZolIDscInstantiationContextSpecific);

/** Makes the command that places instances of a detail in a drawing. */
class ZolIDscInstantiationContextSpecific : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDscInstantiationContextSpecific);

public:
  /** The argument is the ZolILinkableObject of the detail; null: the user chooses it. Null when the drawing is locked. */
  virtual ZolCommand* CreateInstantiationCommand(void* detail) = 0;
  HRESULT GetInstantiationCmd(ZolILinkableObject* detail, ZolCommand*& command)
  {
    command = CreateInstantiationCommand(detail);
    return command ? S_OK : E_FAIL;
  }
};
