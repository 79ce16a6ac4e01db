#pragma once
#include "ZolUnicodeString.h"

class ZolDlgServices {
public:
  /** What stands behind the last dot of a file's name; empty without one. */
  static ZolUnicodeString GetFileExtensionName(const ZolUnicodeString& path)
  {
    for (int i = path.GetLengthInChar() - 1; i >= 0 && path[i] != U'/' && path[i] != U'\\'; --i)
      if (path[i] == U'.') return path.Part(i + 1, path.GetLengthInChar() - i - 1);
    return "";
  }
};
