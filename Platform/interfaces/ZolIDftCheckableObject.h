#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftCheckableObject);

/** A view whose display has a history: the areas that were shown before. */
class ZolIDftCheckableObject : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftCheckableObject);

public:
  virtual bool HasHistory() = 0;
  virtual HRESULT DeleteHistory() = 0;
};

template <class T>
struct TieZolIDftCheckableObject : ZolTie<ZolIDftCheckableObject, T> {
  using ZolTie<ZolIDftCheckableObject, T>::ZolTie;
  bool HasHistory() override { return this->Target()->HasHistory(); }
  HRESULT DeleteHistory() override { return this->Target()->DeleteHistory(); }
};
