#pragma once
#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"

/** The type of a knowledge object. */
class ZolIType : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIType);

public:
  virtual ZolUnicodeString Name() = 0;
  /** In the user's language; may be empty. */
  virtual ZolUnicodeString UserName() = 0;
  virtual ZolIType_var SuperType() = 0;
  /** 1 for the type itself and for those above it. */
  virtual int IsKindOf(const ZolIType_var& type) = 0;
};

template <class T>
struct TieZolIType : ZolTie<ZolIType, T> {
  using ZolTie<ZolIType, T>::ZolTie;
  ZolUnicodeString Name() override { return this->Target()->Name(); }
  ZolUnicodeString UserName() override { return this->Target()->UserName(); }
  ZolIType_var SuperType() override { return this->Target()->SuperType(); }
  int IsKindOf(const ZolIType_var& type) override { return this->Target()->IsKindOf(type); }
};
