#pragma once
#include "ZolHeldMode.h"
#include "ZolUnicodeString.h"

class ZolKeybdEvent;

/** The keys that the application uses as accelerators, for a command that wants them itself: typed characters and the Delete
 * key reach it, and the window keeps the focus. */
class ZolApplicationKeys {
public:
  /** False without an application frame. */
  bool Take();
  void GiveBack() { _mode.GiveBack(); }

private:
  ZolHeldMode _mode;
};

/** What a key writes into a text; empty for others. */
ZolUnicodeString ZolGetTypedCharacter(const ZolKeybdEvent& key);
