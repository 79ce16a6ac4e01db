#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolIQelPolygon2DChecker;
ZOL_FORWARD(ZolIQelPolygon2D);

/** A transient polygon. The first vertex is not repeated. */
class ZolIQelPolygon2D : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQelPolygon2D, 0x2C62C15BD750496D, 0xA82A40796AAD8914);

public:
  /** S_FALSE, and no change, for vertices that the polygon does not take. */
  virtual HRESULT SetPoints(const ZolListValZolMathPoint2D& vertices) = 0;
  virtual HRESULT GetPoints(ZolListValZolMathPoint2D& vertices) = 0;
  /** Kept by a reference; null accepts every polygon. */
  virtual HRESULT SetChecker(ZolIQelPolygon2DChecker* checker) = 0;
};

template <class T>
struct TieZolIQelPolygon2D : ZolTie<ZolIQelPolygon2D, T> {
  using ZolTie<ZolIQelPolygon2D, T>::ZolTie;
  HRESULT SetPoints(const ZolListValZolMathPoint2D& vertices) override
  {
    return this->Target()->SetPoints(vertices);
  }
  HRESULT GetPoints(ZolListValZolMathPoint2D& vertices) override
  {
    return this->Target()->GetPoints(vertices);
  }
  HRESULT SetChecker(ZolIQelPolygon2DChecker* checker) override
  {
    return this->Target()->SetChecker(checker);
  }
};
