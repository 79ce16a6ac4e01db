#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIAnnPresentationContainer, ZolIAnnPresentationContainerVisitor);

/** A view, a sheet or a drawing: something whose labels a legend table can list. */
class ZolIAnnPresentationContainer : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnPresentationContainer);

public:
  /** Leads the visitor to its views, in document order. A drawing leaves out its detail sheets. */
  virtual HRESULT Accept(ZolIAnnPresentationContainerVisitor* visitor) = 0;
};

template <class T>
struct TieZolIAnnPresentationContainer : ZolTie<ZolIAnnPresentationContainer, T> {
  using ZolTie<ZolIAnnPresentationContainer, T>::ZolTie;
  HRESULT Accept(ZolIAnnPresentationContainerVisitor* visitor) override
  {
    return this->Target()->Accept(visitor);
  }
};
