#pragma once
#include "ZolMath2D.h"
#include "ZolOmx.h"

/** What a run of the position manager found, told apart by its class. */
class ZolQelAnnotPositionResult : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelAnnotPositionResult);
};

/** How a point of a leader stands to the directions through it. */
class ZolQelAnnotPositionLeaderInfos : public ZolBaseUnknown {
public:
  enum SnapOnOrientationMode : int {
    NoSnap = 0,
    AcrossReference = 1,
    AlongReference = 2,  // also on a line that was kept
    Horizontal = 3,
    Vertical = 4
  };

  /** The element is the leader itself, or what carries it; then the leader has a number. */
  ZolQelAnnotPositionLeaderInfos(const ZolBaseUnknown_var& element, int leader, SnapOnOrientationMode mode,
                                 int point)
      : _element(element), _leader(leader), _mode(mode), _point(point)
  {}

  int GetNumLeader() const { return _leader; }
  SnapOnOrientationMode GetMode() const { return _mode; }
  /** From the point along the leader, towards the annotation; from its last break and its start to each other. */
  ZolMathLine2D GetSnapLine() const;

private:
  ZolBaseUnknown_var _element;
  int _leader;
  SnapOnOrientationMode _mode;
  int _point;
};

/** Of placing a leader, or an annotation with leaders. */
class ZolQelAnnotPositionLeaderResult : public ZolQelAnnotPositionResult {
  ZOL_CLASS(ZolQelAnnotPositionLeaderResult);

public:
  ZolQelAnnotPositionLeaderResult(const ZolOmxList<ZolQelAnnotPositionLeaderInfos>& snaps,
                                  unsigned char isSnapForced)
      : _snaps(snaps), _isSnapForced(isSnapForced)
  {}
  ZolOmxList<ZolQelAnnotPositionLeaderInfos> GetSnapInfos() const { return _snaps; }
  /** Whether the leader is to stay on the line of the first snap. */
  unsigned char IsSnapForced() const { return _isSnapForced; }

private:
  ZolOmxList<ZolQelAnnotPositionLeaderInfos> _snaps;
  unsigned char _isSnapForced;
};
