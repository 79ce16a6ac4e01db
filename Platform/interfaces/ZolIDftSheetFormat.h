#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftSheetFormat);

/** The size of a sheet, in millimetres. */
class ZolIDftSheetFormat : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftSheetFormat);

public:
  virtual HRESULT GetSize(double& width, double& height) = 0;
};

template <class T>
struct TieZolIDftSheetFormat : ZolTie<ZolIDftSheetFormat, T> {
  using ZolTie<ZolIDftSheetFormat, T>::ZolTie;
  HRESULT GetSize(double& width, double& height) override { return this->Target()->GetSize(width, height); }
};
