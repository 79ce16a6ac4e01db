#pragma once
#include "ZolDrwHandleAnchor.h"
#include "ZolQelHdlVisibilityLimits.h"

/** Up to which size a handle may be drawn at a place of the box that it manipulates, so that it never hides the box. */
class ZolQelHdlVisibilityLimitsBox {
public:
  virtual ~ZolQelHdlVisibilityLimitsBox() = default;
  /** None for a place without a rule: the handle is always drawn. */
  virtual ZolQelHdlVisibilityLimits GetHdlVisibilityLimits(ZolDrwHandleAnchor anchor) = 0;

protected:
  /** Lengths of the box's first side and of its second one. */
  ZolQelHdlVisibilityLimitsBox(double first, double second) : _first(first), _second(second) {}

  double _first, _second;
};

/** For handles that are drawn inside the box. */
class ZolQelHdlVisibilityLimitsBoxInside : public ZolQelHdlVisibilityLimitsBox {
public:
  ZolQelHdlVisibilityLimitsBoxInside(double first, double second)
      : ZolQelHdlVisibilityLimitsBox(first, second)
  {}
  ZolQelHdlVisibilityLimits GetHdlVisibilityLimits(ZolDrwHandleAnchor anchor) override;
};

/** For texts, which have a handle in their middle and none above and below. */
class ZolQelHdlVisibilityLimitsBoxText : public ZolQelHdlVisibilityLimitsBox {
public:
  ZolQelHdlVisibilityLimitsBoxText(double first, double second) : ZolQelHdlVisibilityLimitsBox(first, second)
  {}
  ZolQelHdlVisibilityLimits GetHdlVisibilityLimits(ZolDrwHandleAnchor anchor) override;
};

class ZolQelHdlVisibilityLimitsBoxUsual : public ZolQelHdlVisibilityLimitsBox {
public:
  ZolQelHdlVisibilityLimitsBoxUsual(double first, double second) : ZolQelHdlVisibilityLimitsBox(first, second)
  {}
  ZolQelHdlVisibilityLimits GetHdlVisibilityLimits(ZolDrwHandleAnchor anchor) override;
};
