#pragma once
#include "ZolUnicodeString.h"

/** The fonts that drawings may use, by the names of their files. */
class ZolDrwFontList {
public:
  static ZolDrwFontList* sGetDrwFontList();

  /** The font of the same family in this style; the font itself when its family has no such style. */
  ZolUnicodeString GetFontNameBI(const ZolUnicodeString& name, int bold, int italic);
  int IsFontAvailable(const ZolUnicodeString& name);
  ZolUnicodeString GetDrwDefaultFontName() { return "Vsk Regular.ttf"; }
};
