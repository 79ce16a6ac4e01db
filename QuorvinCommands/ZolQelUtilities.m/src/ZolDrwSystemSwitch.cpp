#include "ZolDrwSystemSwitch.h"

#include <utility>

#include "ZolCommandHeader.h"
#include "ZolSettingRepository.h"

static constexpr const char* Mode = "DrwPrefDimSystemSel";
static constexpr const char* SavedMode = "DrwPrefDimSystemSel2";
static int s_commands = 0;  // that have turned it off

static int ReadMode(const char* key)
{
  int mode = 1;
  ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")->ReadPreference(key, &mode);
  return mode;
}

static void WriteMode(const char* key, int mode)
{
  ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")->WritePreference(key, &mode);
}

static void Save()
{
  ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")->SaveRepository();
}

static ZolCommandHeader* GetHeader()
{
  return ZolCommandHeader::GetHeaderFromList("ZolDrwDimSystemSelectModHdr");
}

void ZolDrwSystemSwitch::DeactivateSystemSwitch()
{
  if (std::exchange(_isOff, true) || s_commands++) return;
  WriteMode(SavedMode, ReadMode(Mode));
  WriteMode(Mode, 0);
  Save();
  if (ZolCommandHeader* const header = GetHeader()) header->BecomeUnavailable();
}

void ZolDrwSystemSwitch::ActivateSystemSwitch()
{
  if (!std::exchange(_isOff, false) || --s_commands) return;
  WriteMode(Mode, ReadMode(SavedMode));
  Save();
  if (ZolCommandHeader* const header = GetHeader()) header->BecomeAvailable();
}
