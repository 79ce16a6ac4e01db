#include "ZolNeighboursDriver.h"

#include "ZolCatalogObject.h"
#include "ZolError.h"
#include "ZolFoundation.h"
#include "ZolIAlias.h"
#include "ZolKnowledge.h"
#include "ZolLog.h"
#include "ZolPlmComponent.h"
#include "ZolQelCursorDefinition.h"

[[maybe_unused]] static const int s_reset = ZolFoundation::AddReset(6, &ZolNeighboursDriver::Reset);

bool ZolNeighboursDriver::s_hasLocation = false;
bool ZolNeighboursDriver::s_isInAssembly = true;
bool ZolNeighboursDriver::s_isInFavorite = true;
bool ZolNeighboursDriver::s_hasSketcher = true;
bool ZolNeighboursDriver::s_hasNewUI = false;
int ZolNeighboursDriver::s_newObjects = 1;
ZolNeighboursDriver::Opening ZolNeighboursDriver::s_opening = Works;
ZolQelSettingsLocation ZolNeighboursDriver::s_location = ZolQelSettingsDrafting;

static const ZolBaseUnknown* s_raising = nullptr;  // only compared
static ZolString s_errorKey;

void ZolNeighboursDriver::SetSettingsLocation(ZolQelSettingsLocation location)
{
  s_hasLocation = true;
  s_location = location;
}

void ZolNeighboursDriver::RaiseOnUpdate(ZolBaseUnknown* feature, const ZolString& key)
{
  s_raising = key.IsEmpty() || !feature ? nullptr : feature->GetImpl();
  s_errorKey = key;
}

void ZolNeighboursDriver::OnUpdate(const ZolBaseUnknown* feature)
{
  if (s_raising && feature == s_raising) throw new ZolError(s_errorKey, "VelmoraCommandsErrorCatalog", 0);
}

static std::vector<std::string> s_opened;

void ZolNeighboursDriver::OnOpened(const std::vector<ZolBaseUnknown_var>& components, bool inFavoriteContext)
{
  std::string names;
  for (const ZolIAlias_var component : components) {
    ZolUnicodeString name;
    component->GetAlias(name);
    names += (names.empty() ? "" : " + ") + name.ToUtf8();
  }
  ZolAddToLog(s_opened, names + (inFavoriteContext ? " in its favorite context" : ""));
}

std::vector<std::string> ZolNeighboursDriver::TakeOpened() { return std::exchange(s_opened, {}); }

void ZolNeighboursDriver::Reset()
{
  s_opening = Works;
  s_opened.clear();
  s_hasLocation = s_hasNewUI = false;
  s_newObjects = 1;
  s_isInAssembly = s_isInFavorite = s_hasSketcher = true;
  s_raising = nullptr;
  ZolCatalogObject::ForgetAll();
  ZolPlmComponent::ForgetRepresentations();
  ZolKnowledgeType::ForgetAll();
  ZolQelCursorDefinition::ForgetShared();
}
