#pragma once
#include "ZolDrwContextualMenuAgent.h"

/** Lets the filter editor fill the menu of a right click. */
class ZolQelEditFilterContextualMenuAgent : public ZolDrwContextualMenuAgent {
  ZOL_CLASS(ZolQelEditFilterContextualMenuAgent);

public:
  using ZolDrwContextualMenuAgent::ZolDrwContextualMenuAgent;
};
