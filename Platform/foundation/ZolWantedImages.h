#pragma once
#include <set>

#include "ZolUnicodeString.h"

/** Widgets and cursors name here what they are to show, so that an image without a file does not go unnoticed. */
class ZolWantedImages {
public:
  /** With or without its extension; nothing for none. */
  static void Add(const ZolUnicodeString& name);
  /** Those without a file, since the last reset. */
  static const std::set<std::string>& GetMissing();
};
