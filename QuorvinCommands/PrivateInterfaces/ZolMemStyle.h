#pragma once
#include "ZolUnicodeString.h"

/** The style of a drafting standard to which the Reset button of a panel leads back. */
class ZolMemStyle {
public:
  /** A style without standard is a failed check, and kept. */
  void Set(const ZolUnicodeString& standardName, const ZolUnicodeString& styleName);
  bool IsEmpty() const { return _name.IsEmpty(); }
  /** What the Reset button does, from the panel's catalog. */
  ZolUnicodeString GetResetHelp(const ZolString& catalog) const;

private:
  ZolUnicodeString _standard;
  ZolUnicodeString _name;
};
