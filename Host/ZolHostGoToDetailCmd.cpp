/*
 * Goes to the detail of a ditto in the base class's default way, as the registered implementation
 * of ZolQeuGoToDetailCmd.
 */
#include "ZolQeuGoToDetailCmd.h"

class ZolHostGoToDetailCmd : public ZolQeuGoToDetailCmd {
  ZOL_CLASS(ZolHostGoToDetailCmd);
  ZOL_CATALOG(ZolHostGoToDetailCmd, ZolQeuGoToDetailCmd);

public:
  ZolHostGoToDetailCmd() : ZolQeuGoToDetailCmd("ZolHostGoToDetailCmd") {}
  void GoToDittoDetail(ZolI2DDitto* ditto) override { DefaultGoToDetail(ditto); }
};
ZOL_REGISTER(ZolHostGoToDetailCmd, Implementation, ZolQeuGoToDetailCmd, "ZolNull");
ZOL_FACTORY(ZolHostGoToDetailCmd);
