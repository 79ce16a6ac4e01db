#pragma once
#include "ZolNotification.h"

/** Given to Activate. 0: first start; 1: resumed after the command above has ended. */
class ZolStateActivateNotification : public ZolNotification {
  ZOL_CLASS(ZolStateActivateNotification);

public:
  explicit ZolStateActivateNotification(int type = 0) : _type(type) {}
  int GetType() const { return _type; }

private:
  int _type;
};

/** Given to Cancel. */
class ZolStateCancelNotification : public ZolNotification {
  ZOL_CLASS(ZolStateCancelNotification);

public:
  enum Type : int { NormalEnd = 0, CancelledByUser = 1, EndedForAnotherCommand = 2 };

  explicit ZolStateCancelNotification(int type = 0) : _type(type) {}
  int GetType() const { return _type; }

private:
  int _type;
};
