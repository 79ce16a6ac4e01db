/*
 * Walks the children of an owner by handing a visitor to it.
 */
#pragma once
#include "ZolBaseUnknown.h"

class ZolParmVisitor;
ZOL_FORWARD(ZolIParmPublisher);

/** The owner of parameters. */
class ZolIParmPublisher : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIParmPublisher);

public:
  /** Shows each child to the visitor. */
  virtual HRESULT VisitChildren(ZolParmVisitor* visitor, int option = 1) = 0;
};

template <class T>
struct TieZolIParmPublisher : ZolTie<ZolIParmPublisher, T> {
  using ZolTie<ZolIParmPublisher, T>::ZolTie;
  /* The default of 1 stands only in the interface. A call through the tie's own type has to give
     both arguments. */
  HRESULT VisitChildren(ZolParmVisitor* visitor, int option) override
  {
    return this->Target()->VisitChildren(visitor, option);
  }
};
