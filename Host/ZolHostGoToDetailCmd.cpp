#include "ZolQeuGoToDetailCmd.h"

class ZolHostGoToDetailCmd : public ZolQeuGoToDetailCmd {
  ZOL_CLASS(ZolHostGoToDetailCmd);

public:
  ZolHostGoToDetailCmd() : ZolQeuGoToDetailCmd("ZolHostGoToDetailCmd") {}
  void GoToDittoDetail(ZolI2DDitto* ditto) override { DefaultGoToDetail(ditto); }
};
ZOL_REGISTER(ZolHostGoToDetailCmd, Implementation, ZolQeuGoToDetailCmd, "ZolNull");
ZOL_FACTORY(ZolHostGoToDetailCmd);
