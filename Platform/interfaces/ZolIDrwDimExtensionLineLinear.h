#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwDimExtensionLineLinear);

/** Straight extension lines, which may end in a funnel. */
class ZolIDrwDimExtensionLineLinear : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwDimExtensionLineLinear);

public:
  virtual int HasFunnel() = 0;
  virtual HRESULT SetHasFunnel(int on) = 0;
  /** Side: 0 first line, 1 second, 2 both. The height runs along the line, the width across it; angle in degrees. */
  virtual HRESULT GetFunnel(int& mode, int& side, double& angle, double& height, double& width) = 0;
  virtual HRESULT SetFunnel(int mode, int side, double angle, double height, double width) = 0;
};

template <class T>
struct TieZolIDrwDimExtensionLineLinear : ZolTie<ZolIDrwDimExtensionLineLinear, T> {
  using ZolTie<ZolIDrwDimExtensionLineLinear, T>::ZolTie;
  int HasFunnel() override { return this->Target()->HasFunnel(); }
  HRESULT SetHasFunnel(int on) override { return this->Target()->SetHasFunnel(on); }
  HRESULT GetFunnel(int& mode, int& side, double& angle, double& height, double& width) override
  {
    return this->Target()->GetFunnel(mode, side, angle, height, width);
  }
  HRESULT SetFunnel(int mode, int side, double angle, double height, double width) override
  {
    return this->Target()->SetFunnel(mode, side, angle, height, width);
  }
};
