#pragma once
// What handles are drawn with: representations that carry visibility limits down to their primitives.

#include "Zol2DReps.h"
#include "ZolGraphicPrimitive.h"
#include "ZolQelHdlVisibilityLimits.h"

/** Base of primitives that are drawn only within limits of their size. */
class ZolQelHandleGP : public ZolDynamicGP {
  ZOL_CLASS(ZolQelHandleGP);

public:
  /** Whether they are others than before. */
  bool SetVisibilitySizeLimit(const ZolQelHdlVisibilityLimits& limits)
  {
    if (_limits == limits) return false;
    _limits = limits;
    return true;
  }

protected:
  explicit ZolQelHandleGP(const ZolQelHdlVisibilityLimits& limits) : _limits(limits) {}

  ZolQelHdlVisibilityLimits _limits;
};

/** Holds primitives of handles. */
class ZolQelHandleCustomRep : public Zol2DCustomRep {
  ZOL_CLASS(ZolQelHandleCustomRep);

public:
  using Zol2DCustomRep::Zol2DCustomRep;
  void SetVisibilitySizeLimit(const ZolQelHdlVisibilityLimits& limits);
};

/** Holds representations of handles. */
class ZolQelHandleBagRep : public Zol2DBagRep {
  ZOL_CLASS(ZolQelHandleBagRep);

public:
  ZolQelHandleBagRep() = default;
  void SetVisibilitySizeLimit(const ZolQelHdlVisibilityLimits& limits);
};
