#pragma once
#include "ZolBaseUnknown.h"

class ZolSketcherSettings;

class ZolSktSketcherSettingsToolbox {
public:
  /** The sketcher's settings, one set for all objects. Null while there is no sketcher. */
  static ZolSketcherSettings* GetSettingsFromCont(const ZolBaseUnknown_var& object);
};
