#pragma once
#include "ZolIDftGDT.h"
#include "ZolList.h"

/** How panels and notifications name the characteristic of a line of a tolerance. */
class ZolToleranceTokens {
public:
  /** Of a line without characteristic. */
  static constexpr char None[] = "<NoTolLine>";

  /** Empty for a code that does not exist. */
  static ZolUnicodeString GetToken(int code);
  /** 0 for what is no token. */
  static DftGDTSymbol GetCode(const ZolUnicodeString& token);
  /** Straightness, flatness, circularity and cylindricity refer to no datum. */
  static bool IsFormWithoutDatum(const ZolUnicodeString& token);

  // As the user finds them.
  static ZolListValZolUnicodeString GetForm() { return GetRange(1, 6); }
  static ZolListValZolUnicodeString GetPosition() { return GetRange(7, 12); }
  static ZolListValZolUnicodeString GetRunout() { return GetRange(13, 14); }

private:
  static ZolListValZolUnicodeString GetRange(int first, int last);
};
