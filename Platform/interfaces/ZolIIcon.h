#pragma once
#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIIcon);

/** Objects that lists show with an icon. */
class ZolIIcon : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIIcon);

public:
  /** Empty without an icon. */
  virtual HRESULT GetIconName(ZolUnicodeString& iconName) = 0;
};

template <class T>
struct TieZolIIcon : ZolTie<ZolIIcon, T> {
  using ZolTie<ZolIIcon, T>::ZolTie;
  HRESULT GetIconName(ZolUnicodeString& iconName) override { return this->Target()->GetIconName(iconName); }
};
