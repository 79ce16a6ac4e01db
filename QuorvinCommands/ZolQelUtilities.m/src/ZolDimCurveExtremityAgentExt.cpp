#include "ZolDimCurveExtremityAgentExt.h"

ZOL_REGISTER(ZolDimCurveExtremityAgentExt, Implementation, ZolManipulatorAgent, "ZolNull");

ZolDimCurveExtremityAgentExt::ZolDimCurveExtremityAgentExt(ZolBaseUnknown* curve, ZolCommand* father)
    : ZolHandleRelayAgent(curve)
{
  SetFather(father);
}
