/*
 * Lets a view register a callback with a model and withdraw it later by the number AddView gave.
 */
#pragma once
#include <functional>

#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIViewModel);

/** A model that tells its views when it has changed. */
class ZolIViewModel : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIViewModel);

public:
  virtual int AddView(std::function<void()> refresh) = 0;
  virtual void RemoveView(int id) = 0;
};

template <class T>
struct TieZolIViewModel : ZolTie<ZolIViewModel, T> {
  using ZolTie<ZolIViewModel, T>::ZolTie;
  /* Moved because the callback is already this method's own copy; passing it plainly would copy
     its captures again. */
  int AddView(std::function<void()> refresh) override { return this->Target()->AddView(std::move(refresh)); }
  void RemoveView(int id) override { this->Target()->RemoveView(id); }
};
