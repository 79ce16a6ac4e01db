#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolICst);

/** A dimension measures its elements, or the user lays its value down. */
enum ZolCstValMode : int { ZolCstVal_Mode_Constrained = 1, ZolCstVal_Mode_Measured = 2 };

/** The constraint that a dimension is. Its value is in millimetres or degrees; that of a diameter is the radius, that of a radius
 * seen from aside the diameter. */
class ZolICst : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolICst);

public:
  virtual int GetMode() = 0;
  virtual HRESULT SetMode(int mode) = 0;
  virtual double GetValue() = 0;
  /** Index 1. Fails for a dimension that measures. */
  virtual HRESULT SetValue(int index, double value) = 0;
};
