/*
 * Tells the picking agents which settings apply, according to whether the extended object is a
 * layout or a drawing.
 */
#include "ZolQelPathElementAgentContextSpecificAdapter.h"
#include "ZolQelSettingsToolbox.h"

/** Answers for all that is picked in a drawing or layout. */
class ZolHostPathElementAgentContext : public ZolQelPathElementAgentContextSpecificAdapter {
  ZOL_CLASS(ZolHostPathElementAgentContext);

public:
  ZolQelSettingsLocation GetSettingsLocation() override
  {
    // The registration below names just two types, so what is not a layout is a drawing.
    return GetImpl()->IsAKindOf("LayoutWkv") ? ZolQelSettingsLayout : ZolQelSettingsDrafting;
  }
};

ZOL_REGISTER(ZolHostPathElementAgentContext, CodeExtension, ZolIQelPathElementAgentContextSpecific,
             "DrwDrawing", "LayoutWkv");
ZOL_BOA(ZolIQelPathElementAgentContextSpecific, ZolHostPathElementAgentContext);
