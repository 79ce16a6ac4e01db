#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolITPSView);

/** A view with annotations that belong to the 3D model. */
class ZolITPSView : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolITPSView, 0x83AC740F150011D4, 0x949B0004AC96129F);

public:
  /** Appends its annotations. Each builds its own path. */
  virtual HRESULT GetTPSs(ZolListValZolBaseUnknown_var& annotations) = 0;
};

template <class T>
struct TieZolITPSView : ZolTie<ZolITPSView, T> {
  using ZolTie<ZolITPSView, T>::ZolTie;
  HRESULT GetTPSs(ZolListValZolBaseUnknown_var& annotations) override
  {
    return this->Target()->GetTPSs(annotations);
  }
};
