#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwDimDimension);

class ZolAnnDrivingDimServices {
public:
  /** Whether all that it measures is drawn, and can follow it. */
  static bool CanDrive(const ZolIDrwDimDimension_var& dimension);
};
