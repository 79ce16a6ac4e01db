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

/** Given to Cancel. 0: normal end; 1: cancelled by the user; 2: ended for another command. */
class ZolStateCancelNotification : public ZolNotification {
  ZOL_CLASS(ZolStateCancelNotification);

public:
  explicit ZolStateCancelNotification(int type = 0) : _type(type) {}
  int GetType() const { return _type; }

private:
  int _type;
};
