#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolINUVIntrospectable, ZolINUVIntrospectableProvider, ZolINUVIntrospectableSetter);

/** Takes the object about which it is asked next, such as the row under the mouse. */
class ZolINUVIntrospectableSetter : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolINUVIntrospectableSetter);

public:
  virtual HRESULT SetIntrospectable(const ZolINUVIntrospectable_var& source) = 0;
};

/** Gives the object whose properties are shown, such as the "ShortHelp" of a tooltip. */
class ZolINUVIntrospectableProvider : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolINUVIntrospectableProvider);

public:
  virtual ZolINUVIntrospectable_var GetIntrospectable() = 0;
};

template <class T>
struct TieZolINUVIntrospectableSetter : ZolTie<ZolINUVIntrospectableSetter, T> {
  using ZolTie<ZolINUVIntrospectableSetter, T>::ZolTie;
  HRESULT SetIntrospectable(const ZolINUVIntrospectable_var& source) override
  {
    return this->Target()->SetIntrospectable(source);
  }
};

template <class T>
struct TieZolINUVIntrospectableProvider : ZolTie<ZolINUVIntrospectableProvider, T> {
  using ZolTie<ZolINUVIntrospectableProvider, T>::ZolTie;
  ZolINUVIntrospectable_var GetIntrospectable() override { return this->Target()->GetIntrospectable(); }
};
