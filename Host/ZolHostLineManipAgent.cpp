/*
 * Lets a line be dragged by the representation that its own visualization gives, with settings
 * taken from the editor.
 */
#include "ZolHostLineManipAgent.h"

#include "ZolI2DGeoVisu.h"
#include "ZolRep.h"

ZOL_REGISTER(ZolHostLineManipAgent, Implementation, ZolQel2DLineManipAgent, "ZolNull");

Zol2DRep* ZolHostLineManipAgent::GetLineHandleRep()
{
  const ZolI2DGeoVisu_var visu = GetElement();
  // A representation that is not 2D ends as null too.
  auto* const rep = visu ? dynamic_cast<Zol2DRep*>(visu->GiveRep()) : nullptr;
  return rep && rep->IsShown() ? rep : nullptr;
}

ZolQelSettingsLocation ZolHostLineManipAgent::GetSettingsLocation()
{
  return ZolQelSettingsToolbox::GetSettingLocationFromEditor(GetEditor());
}
