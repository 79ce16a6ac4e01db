/*
 * Supplies the command that places a detail in a drawing or layout, or null when the lock forbids
 * it or cannot be read.
 */
#include "ZolDfuDSVToolbox.h"
#include "ZolIDscInstantiationContextSpecific.h"
#include "ZolQelCompInstantiationCmd.h"

class ZolEQelInstantiationContextSpecific : public ZolIDscInstantiationContextSpecific {
  ZOL_CLASS(ZolEQelInstantiationContextSpecific);

public:
  ZolCommand* CreateInstantiationCommand(void* detail) override
  {
    int isLocked = 0;
    ZOL_CHECK_TRUE(SUCCEEDED(ZolDfuDSVToolbox::GetLockStatus(nullptr, isLocked, 1)), return nullptr);
    // Just the value 1 refuses; callers must be ready for null.
    return isLocked == 1 ? nullptr : new ZolQelCompInstantiationCmd(detail);
  }
};

ZOL_REGISTER(ZolEQelInstantiationContextSpecific, CodeExtension, ZolIDscInstantiationContextSpecific,
             "DrwDrawing", "LayoutWkv");
ZOL_BOA(ZolIDscInstantiationContextSpecific, ZolEQelInstantiationContextSpecific);
