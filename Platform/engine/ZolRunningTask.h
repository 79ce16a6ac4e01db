#pragma once
#include "ZolIProgressTaskUI.h"

/** The panel of the task that runs, for those who work for it without knowing it: a long print stops when the user
 * interrupts the task that has ordered it. */
class ZolRunningTask {
public:
  static bool IsInterrupted()
  {
    int flag = 0;
    return s_panel && (s_panel->IsInterrupted(flag) != S_OK || flag);
  }

private:
  friend class ZolTaskController;
  static inline ZolIProgressTaskUI* s_panel = nullptr;
};
