#pragma once
#include "ZolBaseUnknown.h"

/** How a leader is to be placed. Stands beside the leader in the path that the position manager gets. */
class ZolQelLeaderPositionInfos : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelLeaderPositionInfos);

public:
  /** Behaviour bits: 1 may snap on the reference, 2 may be forced to, 4 may turn the body, 8 may slide the start. */
  ZolQelLeaderPositionInfos(unsigned int behavior, unsigned int pointNumber)
      : _behavior(behavior), _pointNumber(pointNumber)
  {}

  unsigned int GetBehavior() const { return _behavior; }
  /** The point of the leader that moves. */
  unsigned int GetPointNumber() const { return _pointNumber; }

private:
  unsigned int _behavior, _pointNumber;
};
