#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftMultiSheetMode);

/** While the mode is on, the user may make another sheet current without ending the running command. */
class ZolIDftMultiSheetMode : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftMultiSheetMode);

public:
  virtual HRESULT GetMultiSheetMode(bool& on) = 0;
  virtual HRESULT SetMultiSheetMode(bool on) = 0;
};

template <class T>
struct TieZolIDftMultiSheetMode : ZolTie<ZolIDftMultiSheetMode, T> {
  using ZolTie<ZolIDftMultiSheetMode, T>::ZolTie;
  HRESULT GetMultiSheetMode(bool& on) override { return this->Target()->GetMultiSheetMode(on); }
  HRESULT SetMultiSheetMode(bool on) override { return this->Target()->SetMultiSheetMode(on); }
};
