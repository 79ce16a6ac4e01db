#pragma once
#include "ZolBaseUnknown.h"

/** How a leader is to be placed. Stands beside the leader in the path that the position manager gets. */
class ZolQelLeaderPositionInfos : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelLeaderPositionInfos);

public:
  /** What may happen while something is placed. */
  enum Behavior : unsigned { SnapOnReference = 1, ForceSnapOnReference = 2, TurnBody = 4, SlideStart = 8 };

  ZolQelLeaderPositionInfos(unsigned int behavior, unsigned int pointNumber)
      : _behavior(behavior), _pointNumber(pointNumber)
  {}

  unsigned int GetBehavior() const { return _behavior; }
  /** The point of the leader that moves. */
  unsigned int GetPointNumber() const { return _pointNumber; }

private:
  unsigned int _behavior, _pointNumber;
};

/** The same for an annotation with leaders. */
class ZolQelAnnotWithLeadersPositionInfos : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelAnnotWithLeadersPositionInfos);

public:
  ZolQelAnnotWithLeadersPositionInfos(unsigned int behavior, unsigned char isSnapForced)
      : _behavior(behavior), _isSnapForced(isSnapForced)
  {}

  unsigned int GetBehavior() const { return _behavior; }
  unsigned char IsForceSnapOnReferenceActivated() const { return _isSnapForced; }

private:
  unsigned int _behavior;
  unsigned char _isSnapForced;
};
