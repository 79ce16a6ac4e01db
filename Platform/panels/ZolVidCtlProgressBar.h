#pragma once
#include "ZolVidCtl.h"

/** How far a task has come, in percent. */
class ZolVidCtlProgressBar : public ZolVidCtl {
  ZOL_CLASS(ZolVidCtlProgressBar);

public:
  using ZolVidCtl::ZolVidCtl;

  void SetValue(int value) { _value = value; }
  int GetValue() const { return _value; }

private:
  int _value = 0;
};
