#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDrwAreaFill, ZolIDrwPattern);

/** A filled area of a view. */
class ZolIDrwAreaFill : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwAreaFill);

public:
  virtual HRESULT SetPattern(const ZolIDrwPattern_var& pattern) = 0;
  /** A further closed loop, such as a hole. */
  virtual HRESULT AddProfile(const ZolListValZolMathPoint2D& loop) = 0;
  /** 0 bounded by geometry, 1 by points alone. */
  virtual int GetMode() = 0;
};

template <class T>
struct TieZolIDrwAreaFill : ZolTie<ZolIDrwAreaFill, T> {
  using ZolTie<ZolIDrwAreaFill, T>::ZolTie;
  HRESULT SetPattern(const ZolIDrwPattern_var& pattern) override
  {
    return this->Target()->SetPattern(pattern);
  }
  HRESULT AddProfile(const ZolListValZolMathPoint2D& loop) override
  {
    return this->Target()->AddProfile(loop);
  }
  int GetMode() override { return this->Target()->GetMode(); }
};
