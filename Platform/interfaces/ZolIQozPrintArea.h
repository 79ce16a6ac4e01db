#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQozPrintArea);

/** The part of a sheet that is printed: origin and size, in sheet coordinates. At first the whole sheet. */
class ZolIQozPrintArea : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQozPrintArea);

public:
  virtual HRESULT GetPrintArea(double& x, double& y, double& width, double& height) = 0;
  virtual HRESULT SetPrintArea(double x, double y, double width, double height) = 0;
};

template <class T>
struct TieZolIQozPrintArea : ZolTie<ZolIQozPrintArea, T> {
  using ZolTie<ZolIQozPrintArea, T>::ZolTie;
  HRESULT GetPrintArea(double& x, double& y, double& width, double& height) override
  {
    return this->Target()->GetPrintArea(x, y, width, height);
  }
  HRESULT SetPrintArea(double x, double y, double width, double height) override
  {
    return this->Target()->SetPrintArea(x, y, width, height);
  }
};
