#pragma once
#include "ZolNotification.h"
#include "ZolQelTableModes.h"

/** The user has pressed a button of the positioning bar. */
class ZolQelTableBalloonModeChangeNotification : public ZolNotification {
  ZOL_CLASS(ZolQelTableBalloonModeChangeNotification);

public:
  TableCreationMode mode = ZolTableOnIndication;
};

/** The user has turned a table by one of its arrows. */
class ZolQelTableOrientationManipChangeNotification : public ZolNotification {
  ZOL_CLASS(ZolQelTableOrientationManipChangeNotification);

public:
  /** 0: from left to right or back, 1: from top to bottom or back. */
  int flag = 0;
};

/** The position agent has computed where a table would stand on the element under the cursor. */
ZOL_NOTIFICATION(ZolQelTablePositionAgentPrevaluateNotif);
