/*
 * Describes a circle by two points instead of a centre and radius, and lets a class T offer it
 * through a tie that passes each call on to its target.
 */
#pragma once
#include "ZolBaseUnknown.h"

class ZolIQelCircle2DChecker;
class ZolMathPoint2D;
ZOL_FORWARD(ZolIQelCircle2D);

/** A transient circle, given by its centre and a point on it. */
class ZolIQelCircle2D : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQelCircle2D, 0x5538DB6F455E4C8C, 0x98FF34732003871D);

public:
  /* The radius is implied by the distance between the points: centre (0, 0) with (3, 4) on the
     circle gives 5. */
  virtual HRESULT SetCircle(const ZolMathPoint2D& centre, const ZolMathPoint2D& onCircle) = 0;
  virtual HRESULT GetCircle(ZolMathPoint2D& centre, ZolMathPoint2D& onCircle) = 0;
  /** Kept by a reference; null accepts every circle. */
  virtual HRESULT SetChecker(ZolIQelCircle2DChecker* checker) = 0;
};

/* T needs callable methods of these names; the results come back unchanged. */
template <class T>
struct TieZolIQelCircle2D : ZolTie<ZolIQelCircle2D, T> {
  using ZolTie<ZolIQelCircle2D, T>::ZolTie;
  HRESULT SetCircle(const ZolMathPoint2D& centre, const ZolMathPoint2D& onCircle) override
  {
    return this->Target()->SetCircle(centre, onCircle);
  }
  HRESULT GetCircle(ZolMathPoint2D& centre, ZolMathPoint2D& onCircle) override
  {
    return this->Target()->GetCircle(centre, onCircle);
  }
  HRESULT SetChecker(ZolIQelCircle2DChecker* checker) override { return this->Target()->SetChecker(checker); }
};
