#pragma once
#include "ZolDrwAreaFillServices.h"
#include "ZolSettingRepository.h"

/** How exactly the curves around an area have to meet, at the first try. */
inline ZolDrwAreaFillServices::AFTolType ZolReadAreaFillTolerance()
{
  const bool isCoarse = ZolReadSetting("DraftingOptions", "ZolDrwAFOptimizationMode", 0) == 1;
  return isCoarse ? ZolDrwAreaFillServices::Coarse : ZolDrwAreaFillServices::Fine;
}
