#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQelSettingSnapContext);

/** Which snap settings hold for a view. */
class ZolIQelSettingSnapContext : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelSettingSnapContext);

public:
  /** 0 drawing view, 1 layout view, 2 and 3 views in space. */
  virtual HRESULT GetSnapSetting(int& setting) = 0;
};

template <class T>
struct TieZolIQelSettingSnapContext : ZolTie<ZolIQelSettingSnapContext, T> {
  using ZolTie<ZolIQelSettingSnapContext, T>::ZolTie;
  HRESULT GetSnapSetting(int& setting) override { return this->Target()->GetSnapSetting(setting); }
};
