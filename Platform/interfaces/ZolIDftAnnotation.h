#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDftAnnotation);

/** An annotation by the points of its view. */
class ZolIDftAnnotation : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftAnnotation);

public:
  virtual HRESULT GetPosition(ZolMathPoint2D& position) { return E_NOTIMPL; }
  virtual HRESULT SetPosition(const ZolMathPoint2D& position, int mode = 0) { return E_NOTIMPL; }
  /** Of a table: the end of its first column, the far corner, the origin of its first cell, the end of its first row. */
  virtual HRESULT GetCorners(ZolMathPoint2D& a, ZolMathPoint2D& b, ZolMathPoint2D& o, ZolMathPoint2D& c)
  {
    return E_NOTIMPL;
  }
};

template <class T>
struct TieZolIDftAnnotation : ZolTie<ZolIDftAnnotation, T> {
  using ZolTie<ZolIDftAnnotation, T>::ZolTie;
  HRESULT GetPosition(ZolMathPoint2D& position) override
  {
    double x = 0, y = 0;
    const HRESULT result = this->Target()->GetPosition(x, y);
    if (SUCCEEDED(result)) position.Set(x, y);
    return result;
  }
  HRESULT SetPosition(const ZolMathPoint2D& position, int mode) override
  {
    return this->Target()->SetPosition(position.GetX(), position.GetY(), mode);
  }
  HRESULT GetCorners(ZolMathPoint2D& a, ZolMathPoint2D& b, ZolMathPoint2D& o, ZolMathPoint2D& c) override
  {
    return this->Target()->GetCorners(a, b, o, c);
  }
};
