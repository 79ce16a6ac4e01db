#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolISketchingManager);

/** Of the UI-active object: how what lies in it is dragged. */
class ZolISketchingManager : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolISketchingManager);

public:
  /** By which an object takes the moves. */
  virtual const ZolClassId& GetInterfaceToManipulate() = 0;
};

template <class T>
struct TieZolISketchingManager : ZolTie<ZolISketchingManager, T> {
  using ZolTie<ZolISketchingManager, T>::ZolTie;
  const ZolClassId& GetInterfaceToManipulate() override { return this->Target()->GetInterfaceToManipulate(); }
};
