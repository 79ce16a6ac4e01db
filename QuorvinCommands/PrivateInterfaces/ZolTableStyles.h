#pragma once
#include "ZolIDftStyleManager.h"
#include "ZolUnicodeString.h"

/** The table styles of the drafting standard of the active view. Without one they are empty, after a failed check. */
class ZolTableStyles {
public:
  ZolTableStyles();

  explicit operator bool() const { return _manager != nullptr; }
  ZolListValZolUnicodeString GetNames() const;
  /** The style that new tables get. */
  ZolUnicodeString GetCurrent() const;
  bool SetCurrent(const ZolUnicodeString& name) const;

private:
  ZolIDftStyleManager_var _manager;
};
