#pragma once
#include "ZolString.h"

/** While a preference has another value for the time being, files keep the one that it had when this began. */
class ZolSessionPreference {
public:
  static void Begin(const ZolString& repository, const ZolString& key);
  static void End(const ZolString& repository, const ZolString& key);
};
