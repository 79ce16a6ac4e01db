#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIEditMovePanel);

/** The panel shown while an element is moved. */
class ZolIEditMovePanel : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIEditMovePanel);

public:
  /** Null: no panel. */
  virtual ZolBaseUnknown* GetMovePanel() = 0;
};

template <class T>
struct TieZolIEditMovePanel : ZolTie<ZolIEditMovePanel, T> {
  using ZolTie<ZolIEditMovePanel, T>::ZolTie;
  ZolBaseUnknown* GetMovePanel() override { return this->Target()->GetMovePanel(); }
};
