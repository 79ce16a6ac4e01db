#pragma once
#include <vector>

#include "ZolIProgressTask.h"
#include "ZolUnicodeString.h"

/** Runs tasks that take long, each with a panel that shows how far it has come and lets the user interrupt it. */
class ZolTaskController {
public:
  /** At once. Of a task that fails or is interrupted nothing stays in the drawing; a failure is shown with the texts of the
   * task's catalog. */
  HRESULT Schedule(ZolIProgressTask* task, bool, void* data, bool, bool, double, int interruptMode);

  /** What the panel of the last task has shown. */
  struct Shown {
    int first = 0, last = 0;
    std::vector<int> positions;
    std::vector<ZolUnicodeString> comments;
  };
  static const Shown& GetShown();
  /** The user of tests: interrupts the next task when it has come so far. */
  static void InterruptAt(int position);
};
