/*
 * Sets and reads an open chain of points as one list, with a tie that forwards both calls to a
 * class T.
 */
#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIQelPolyline2D);

/** A transient open polyline. */
class ZolIQelPolyline2D : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQelPolyline2D, 0xE845D3F3897749EB, 0x958AD7E1EED46E56);

public:
  /* The last vertex is not joined to the first, so 4 vertices make 3 segments, not 4. */
  virtual HRESULT SetPoints(const ZolListValZolMathPoint2D& vertices) = 0;
  virtual HRESULT GetPoints(ZolListValZolMathPoint2D& vertices) = 0;
};

template <class T>
struct TieZolIQelPolyline2D : ZolTie<ZolIQelPolyline2D, T> {
  using ZolTie<ZolIQelPolyline2D, T>::ZolTie;
  HRESULT SetPoints(const ZolListValZolMathPoint2D& vertices) override
  {
    return this->Target()->SetPoints(vertices);
  }
  HRESULT GetPoints(ZolListValZolMathPoint2D& vertices) override
  {
    return this->Target()->GetPoints(vertices);
  }
};
