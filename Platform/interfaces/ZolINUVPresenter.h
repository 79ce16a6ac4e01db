/*
 * Sets and reads back the child of a control, and leads on to the presenter that does the showing,
 * which need not be the object that was asked. The child is passed by value, so the tie hands on a
 * copy of the handle, not the caller's variable.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolINUVPresenter);

/** A control that shows one child object. */
class ZolINUVPresenter : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolINUVPresenter);

public:
  virtual void SetChild(ZolBaseUnknown_var child) = 0;
  virtual ZolBaseUnknown_var GetChild() = 0;
  /** The control that really presents the child. */
  virtual ZolVar<ZolINUVPresenter> GetItem() = 0;
};

template <class T>
struct TieZolINUVPresenter : ZolTie<ZolINUVPresenter, T> {
  using ZolTie<ZolINUVPresenter, T>::ZolTie;
  void SetChild(ZolBaseUnknown_var child) override { this->Target()->SetChild(child); }
  ZolBaseUnknown_var GetChild() override { return this->Target()->GetChild(); }
  ZolVar<ZolINUVPresenter> GetItem() override { return this->Target()->GetItem(); }
};
