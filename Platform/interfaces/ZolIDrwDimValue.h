/*
 * Describes how a dimension's value is placed, oriented and split into a main and an optional
 * second value. Callers use the abstract interface; the tie turns a virtual call into a call of
 * the same method on its target, adding no checks or state of its own.
 */
#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint2D;
ZOL_FORWARD(DimFace, ZolIDrwDimValue);

/** The value object of a dimension: where its text stands, and its one or two values. */
class ZolIDrwDimValue : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwDimValue);

public:
  virtual HRESULT GetPosition(ZolMathPoint2D& position) = 0;
  virtual HRESULT SetPosition(const ZolMathPoint2D& position) = 0;
  /* Orientation, reference and angle are read and written as one set, so changing the angle alone
     means passing back the two integers read here, in the same order. */
  virtual HRESULT GetPresentation(int& orientation, int& reference, double& angle) = 0;
  virtual HRESULT SetPresentation(int orientation, int reference, double angle) = 0;
  /** 0 when there is no second value. */
  virtual HRESULT GetSecondValue(int& kind) = 0;
  virtual HRESULT SetSecondValue(int kind) = 0;
  /** 1 main value, 2 second value; null without it. */
  virtual HRESULT GetFace(int which, DimFace_var& face) = 0;
};

/* All seven methods are pure virtual in the interface, so T has to supply them all, with matching
   parameters. */
template <class T>
struct TieZolIDrwDimValue : ZolTie<ZolIDrwDimValue, T> {
  using ZolTie<ZolIDrwDimValue, T>::ZolTie;
  HRESULT GetPosition(ZolMathPoint2D& position) override { return this->Target()->GetPosition(position); }
  HRESULT SetPosition(const ZolMathPoint2D& position) override
  {
    return this->Target()->SetPosition(position);
  }
  HRESULT GetPresentation(int& orientation, int& reference, double& angle) override
  {
    return this->Target()->GetPresentation(orientation, reference, angle);
  }
  HRESULT SetPresentation(int orientation, int reference, double angle) override
  {
    return this->Target()->SetPresentation(orientation, reference, angle);
  }
  HRESULT GetSecondValue(int& kind) override { return this->Target()->GetSecondValue(kind); }
  HRESULT SetSecondValue(int kind) override { return this->Target()->SetSecondValue(kind); }
  HRESULT GetFace(int which, DimFace_var& face) override { return this->Target()->GetFace(which, face); }
};
