#include "ZolDrwSystemSwitch.h"

#include <utility>

#include "ZolCommandHeader.h"
#include "ZolSettingRepository.h"

static constexpr const char* Repository = "DraftingSession";
static constexpr const char* Mode = "DrwPrefDimSystemSel";
static constexpr const char* SavedMode = "DrwPrefDimSystemSel2";
static int s_commands = 0;  // that have turned it off

/** Null while the preferences cannot be reached: the user's mode then stays as it is. */
static ZolSysPreferenceRepository* GetPreferences()
{
  return ZolSysPreferenceRepository::GetPreferenceRepository(Repository);
}

static void CopyMode(ZolSysPreferenceRepository& preferences, const char* from, const char* to)
{
  int mode = 1;
  preferences.ReadPreference(from, &mode);
  preferences.WritePreference(to, &mode);
}

static ZolCommandHeader* GetHeader()
{
  return ZolCommandHeader::GetHeaderFromList("ZolDrwDimSystemSelectModHdr");
}

void ZolDrwSystemSwitch::DeactivateSystemSwitch()
{
  if (std::exchange(_isOff, true) || s_commands++) return;
  if (auto* const preferences = GetPreferences()) {
    const int off = 0;
    ZolSessionPreference::Begin(Repository, Mode);  // a crash must not leave it off
    CopyMode(*preferences, Mode, SavedMode);
    preferences->WritePreference(Mode, &off);
    preferences->SaveRepository();
  }
  if (ZolCommandHeader* const header = GetHeader()) header->BecomeUnavailable();
}

void ZolDrwSystemSwitch::ActivateSystemSwitch()
{
  if (!std::exchange(_isOff, false) || --s_commands) return;
  if (auto* const preferences = GetPreferences()) {
    CopyMode(*preferences, SavedMode, Mode);
    ZolSessionPreference::End(Repository, Mode);
    preferences->SaveRepository();
  }
  if (ZolCommandHeader* const header = GetHeader()) header->BecomeAvailable();
}
