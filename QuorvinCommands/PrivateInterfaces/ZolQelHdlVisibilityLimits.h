#pragma once
#include "ZolList.h"

/** Ranges of a handle's own extent, in model units, within which it is drawn. Without any it is always drawn. */
class ZolQelHdlVisibilityLimits {
public:
  ZolQelHdlVisibilityLimits() = default;
  /** From nothing up to this size; 0 sets no limits. */
  explicit ZolQelHdlVisibilityLimits(const double& size);
  ZolQelHdlVisibilityLimits(const ZolQelHdlVisibilityLimits&) = default;
  ZolQelHdlVisibilityLimits& operator=(const ZolQelHdlVisibilityLimits&) = default;
  virtual ~ZolQelHdlVisibilityLimits() = default;

  /** Ranges may not overlap. A range may begin where a known one ends, not the other way round. */
  HRESULT AppendVisibilityLimits(const double& low, const double& high);
  /** 1 when a handle of this extent is drawn. `force` answers 1 whatever the ranges. */
  unsigned char IsInsideVisibilityLimits(const double& extent, unsigned char force) const;

  bool operator==(const ZolQelHdlVisibilityLimits& other) const { return _bounds == other._bounds; }

private:
  ZolRawColldouble _bounds;  // low and high by turns, ascending
};
