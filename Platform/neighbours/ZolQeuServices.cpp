/*
 * Reads facts about drafting objects through their interfaces: the kind of a text, and the
 * standard version, found by climbing the fathers.
 */
#include "ZolQeuServices.h"

#include "ZolIDftElementWithStandard.h"
#include "ZolIDftStandard.h"
#include "ZolIDrwPrivateText.h"
#include "ZolISpecObject.h"

unsigned char ZolQeuServices::IsAViewText(const ZolBaseUnknown_var& object)
{
  constexpr int ViewNameText = 4;
  const ZolIDrwPrivateText_var text = object;
  int kind = 0;
  return text && SUCCEEDED(text->GetTextKind(kind)) && kind == ViewNameText;
}

// Since version 30 views have name texts, and annotations keep the anchor that they are given.
static constexpr int PresentVersion = 30;

int ZolQeuServices::GetStandardVersion(const ZolBaseUnknown_var& object)
{
  // A null object counts as present, so a null view passes the compatibility test too.
  ZOL_CHECK_HANDLER(object, return PresentVersion);
  int version = PresentVersion;
  for (ZolISpecObject_var level = object; level; level = ZolTake(level->GetFather())) {
    const ZolIDftElementWithStandard_var element = level;
    ZolIDftStandard* found = nullptr;
    // Without a usable standard here, the father is asked; the nearest one found ends the climb.
    if (!element || FAILED(element->GetStandard(&found)) || !found) continue;
    ZolTake(found)->GetParameter("Version", version);
    break;
  }
  return version;
}

unsigned char ZolQeuServices::IsStandardVersionCompatibleForViewText(const ZolBaseUnknown_var& view)
{
  // Version 29 gives 0, version 30 gives 1.
  return GetStandardVersion(view) >= PresentVersion;
}
