#pragma once
#include "ZolBaseUnknown.h"

/** A message, recognised by its class. The receiver keeps neither pointer nor reference past its callback. */
class ZolNotification : public ZolBaseUnknown {
  ZOL_CLASS(ZolNotification);

public:
  explicit ZolNotification(int mode = 0) : _mode(mode) {}
  int GetMode() const { return _mode; }

private:
  int _mode;
};

/** A notification that says everything by its class. A mode other than 0 stands behind the name. */
#define ZOL_NOTIFICATION(Class, ...)          \
  class Class : public ZolNotification {      \
    ZOL_CLASS(Class);                         \
                                              \
  public:                                     \
    Class() : ZolNotification(__VA_ARGS__) {} \
  }
