/*
 * Sets and reads a segment by its two end points, and lets a class T offer this through a tie that
 * forwards to its target.
 */
#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint2D;
ZOL_FORWARD(ZolIQelLine2D);

/** A transient segment. */
class ZolIQelLine2D : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQelLine2D, 0xEFAEF2E1DDAA4164, 0x9D681F402D8FAA36);

public:
  virtual HRESULT SetPoints(const ZolMathPoint2D& first, const ZolMathPoint2D& second) = 0;
  /* Both points are outputs; look at the result before using them, since a failure can come back
     here. */
  virtual HRESULT GetPoints(ZolMathPoint2D& first, ZolMathPoint2D& second) = 0;
};

template <class T>
struct TieZolIQelLine2D : ZolTie<ZolIQelLine2D, T> {
  using ZolTie<ZolIQelLine2D, T>::ZolTie;
  HRESULT SetPoints(const ZolMathPoint2D& first, const ZolMathPoint2D& second) override
  {
    return this->Target()->SetPoints(first, second);
  }
  HRESULT GetPoints(ZolMathPoint2D& first, ZolMathPoint2D& second) override
  {
    return this->Target()->GetPoints(first, second);
  }
};
