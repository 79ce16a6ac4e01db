#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrwThread);

/** The representation of a thread or tap. */
class ZolIDrwThread : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwThread);

public:
  virtual HRESULT GetLinkedElements(ZolListValZolBaseUnknown_var& elements) = 0;
  /** Null for a drawn thread. */
  virtual HRESULT Get3DFeature(ZolISpecObject_var& feature) = 0;
};

template <class T>
struct TieZolIDrwThread : ZolTie<ZolIDrwThread, T> {
  using ZolTie<ZolIDrwThread, T>::ZolTie;
  HRESULT GetLinkedElements(ZolListValZolBaseUnknown_var& elements) override
  {
    return this->Target()->GetLinkedElements(elements);
  }
  HRESULT Get3DFeature(ZolISpecObject_var& feature) override { return this->Target()->Get3DFeature(feature); }
};
