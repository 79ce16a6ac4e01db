#pragma once
#include <optional>

#include "ZolSettingRepository.h"

/** What is remembered under a key; nothing when the key is absent or holds another type. */
template <class T>
std::optional<T> GetPreference(const char* key)
{
  T value{};
  const auto* const preferences = ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession");
  return preferences->ReadPreference(key, &value) == 1 ? std::optional(value) : std::nullopt;
}
