#pragma once
#include "ZolAcquisitionAgent.h"

/** Valued by a click on nothing, in any window of the document: also where a camera looks, and where no point of a view is. */
class ZolFreeSpaceAgent : public ZolIndicationAgent {
  ZOL_CLASS(ZolFreeSpaceAgent);

public:
  using ZolIndicationAgent::ZolIndicationAgent;
  ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification) override;
};
