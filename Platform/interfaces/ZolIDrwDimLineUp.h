#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDrwDimDimension, ZolIDrwDimLineUp);

/** Lines up the dimensions of a system. */
class ZolIDrwDimLineUp : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwDimLineUp);

public:
  virtual HRESULT GetReferenceDimension(ZolIDrwDimDimension_var& dimension) = 0;
  /** At a point or, for null, in place. */
  virtual HRESULT LineUp(const ZolMathPoint2D* at) = 0;
  /** The values go back to their default positions. */
  virtual HRESULT Restore() = 0;
  virtual HRESULT SetAutoFunnel(int on) = 0;
};

template <class T>
struct TieZolIDrwDimLineUp : ZolTie<ZolIDrwDimLineUp, T> {
  using ZolTie<ZolIDrwDimLineUp, T>::ZolTie;
  HRESULT GetReferenceDimension(ZolIDrwDimDimension_var& dimension) override
  {
    return this->Target()->GetReferenceDimension(dimension);
  }
  HRESULT LineUp(const ZolMathPoint2D* at) override { return this->Target()->LineUp(at); }
  HRESULT Restore() override { return this->Target()->Restore(); }
  HRESULT SetAutoFunnel(int on) override { return this->Target()->SetAutoFunnel(on); }
};
