#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQeuSheetProperties, ZolISheet);

/** The properties that sheets can have in common: size, standard, colour, scale. */
class ZolIQeuSheetProperties : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQeuSheetProperties);

public:
  virtual HRESULT CopyProperties(const ZolISheet_var& from) = 0;
};

template <class T>
struct TieZolIQeuSheetProperties : ZolTie<ZolIQeuSheetProperties, T> {
  using ZolTie<ZolIQeuSheetProperties, T>::ZolTie;
  HRESULT CopyProperties(const ZolISheet_var& from) override { return this->Target()->CopyProperties(from); }
};
