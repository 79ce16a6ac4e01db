#pragma once
#include "ZolBaseUnknown.h"

class ZolString;
ZOL_FORWARD(ZolIDrawingServices);

/** Objects that a drawing keeps under a key. */
class ZolIDrawingServices : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrawingServices);

public:
  /** S_FALSE without entry. */
  virtual HRESULT GetObject(const ZolString& key, ZolBaseUnknown_var& object) = 0;
  /** An empty object clears the entry. */
  virtual HRESULT SetObject(const ZolString& key, const ZolBaseUnknown_var& object) = 0;
};

template <class T>
struct TieZolIDrawingServices : ZolTie<ZolIDrawingServices, T> {
  using ZolTie<ZolIDrawingServices, T>::ZolTie;
  HRESULT GetObject(const ZolString& key, ZolBaseUnknown_var& object) override
  {
    return this->Target()->GetObject(key, object);
  }
  HRESULT SetObject(const ZolString& key, const ZolBaseUnknown_var& object) override
  {
    return this->Target()->SetObject(key, object);
  }
};
