#pragma once
#include "ZolIType.h"
#include "ZolSettingRepository.h"

// What the panel of link templates remembers: choices of one workbench, and those of all.

constexpr char ZolWorkbenchChoices[] = "LinkTemplate";
constexpr char ZolSessionChoices[] = "DraftingSession";

/** In the repository of one workbench. */
ZolString ZolGetWorkbenchKey(const ZolString& key);
/** Whether the section of a type is expanded; for all workbenches. */
ZolString ZolGetExpansionKey(const ZolIType_var& type);

template <class T>
T ZolRecall(const char* repository, const ZolString& key, T value)
{
  const auto* const choices = ZolSysPreferenceRepository::GetPreferenceRepository(repository);
  if (choices) choices->ReadPreference(key, &value);
  return value;
}

template <class T>
void ZolRememberChoice(const char* repository, const ZolString& key, const T& value)
{
  auto* const choices = ZolSysPreferenceRepository::GetPreferenceRepository(repository);
  if (choices) choices->WritePreference(key, &value);
}

inline void ZolSaveChoices(const char* repository)
{
  auto* const choices = ZolSysPreferenceRepository::GetPreferenceRepository(repository);
  if (choices) choices->SaveRepository();
}
