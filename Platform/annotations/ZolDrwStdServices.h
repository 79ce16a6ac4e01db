#pragma once
#include "ZolList.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIDftStandard, ZolIDftStyleManager);

/** What the drafting standard offers to whoever works in the current view. */
class ZolDrwStdServices {
public:
  // E_FAIL without a current view; the caller releases the object.
  static HRESULT GetStandardFromCurrentView(ZolIDftStandard** standard);
  static HRESULT GetStyleManagerFromCurrentView(ZolIDftStyleManager** styles);

  static ZolListValZolUnicodeString GetStdFontNameList();
  static ZolListOfDouble GetStdFontSizeList();
  /** The usual one of a list. */
  static ZolUnicodeString GetStdFontName(const ZolListValZolUnicodeString& names);
  static double GetStdFontSize(const ZolListOfDouble& sizes);
};
