/*
 * Holds one set of sketcher settings for all objects, handed out only while there is a sketcher,
 * and renewed at each reset.
 */
#include "ZolSktSketcherSettingsToolbox.h"

#include "ZolFoundation.h"
#include "ZolNeighboursDriver.h"
#include "ZolSketcherSettings.h"

static ZolSketcherSettings s_settings;
[[maybe_unused]] static const int s_reset = ZolFoundation::AddReset(6, [] { s_settings = {}; });

ZolSketcherSettings* ZolSktSketcherSettingsToolbox::GetSettingsFromCont(const ZolBaseUnknown_var&)
{
  return ZolNeighboursDriver::HasSketcher() ? &s_settings : nullptr;
}
