#pragma once
#include "ZolUnicodeString.h"

class ZolKeybdEvent;

/** The keys that the application uses as accelerators, for a command that wants them itself: typed characters and the Delete
 * key reach it, and the window keeps the focus. */
class ZolApplicationKeys {
public:
  ~ZolApplicationKeys() { GiveBack(); }
  /** False without an application frame. */
  bool Take();
  bool GiveBack();

private:
  bool Switch(bool isTaken);

  bool _isTaken = false;
  int _hadFocusTheft = 1, _hadDelAccel = 1;
};

/** What a key writes into a text; empty for others. */
ZolUnicodeString ZolGetTypedCharacter(const ZolKeybdEvent& key);
