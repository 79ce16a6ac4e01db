#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIRepeatableCommand);

/** A command that can be told to run again after its end. */
class ZolIRepeatableCommand : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIRepeatableCommand);

public:
  virtual void RepeatCommand() = 0;
};

template <class T>
struct TieZolIRepeatableCommand : ZolTie<ZolIRepeatableCommand, T> {
  using ZolTie<ZolIRepeatableCommand, T>::ZolTie;
  void RepeatCommand() override { this->Target()->RepeatCommand(); }
};
