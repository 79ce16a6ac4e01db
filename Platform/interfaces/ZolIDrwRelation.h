#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwRelation);

/** What keeps one thing of a drawing to another, and can be switched off. */
class ZolIDrwRelation : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwRelation);

public:
  virtual HRESULT Activate(int on) = 0;
  virtual int IsActive() = 0;
};

template <class T>
struct TieZolIDrwRelation : ZolTie<ZolIDrwRelation, T> {
  using ZolTie<ZolIDrwRelation, T>::ZolTie;
  HRESULT Activate(int on) override { return this->Target()->Activate(on); }
  int IsActive() override { return this->Target()->IsActive(); }
};
