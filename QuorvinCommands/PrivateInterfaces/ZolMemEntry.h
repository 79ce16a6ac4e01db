#pragma once
#include <optional>

#include "ZolSettingRepository.h"

/** A widget that remembers its value from one panel to the next. */
class ZolMemValue {
public:
  virtual ~ZolMemValue() = default;
  virtual void StoreValue() = 0;
  /** Not 0: the widget tells of the change as if the user had made it, where it can. */
  virtual void RestoreValue(int notify) = 0;
};

/** Where such a value lies: a key of a preference repository. Without one of the two names nothing is remembered. */
struct ZolMemEntry {
  ZolString key;
  ZolString repository;

  bool IsNamed() const { return !key.IsEmpty() && !repository.IsEmpty(); }
  /** Null without names, too. */
  ZolSysPreferenceRepository* Open() const
  {
    return IsNamed() ? ZolSysPreferenceRepository::GetPreferenceRepository(repository) : nullptr;
  }

  /** Saves the repository at once. Failures are silent. */
  template <class T>
  void Store(const T& value) const
  {
    ZolSysPreferenceRepository* const preferences = Open();
    if (!preferences) return;
    preferences->WritePreference(key, &value);
    preferences->SaveRepository();
  }
  /** Hands over what is remembered, and the present value when there is nothing. */
  template <class T, class Set>
  void Restore(T value, Set set) const
  {
    ZolSysPreferenceRepository* const preferences = Open();
    if (!preferences) return;
    preferences->ReadPreference(key, &value);
    set(value);
  }

  // The same with failures reported. That nothing is remembered yet is none.

  template <class T>
  void CheckedStore(const T& value) const
  {
    CheckedSave(
        [&](ZolSysPreferenceRepository& preferences) { return preferences.WritePreference(key, &value); });
  }
  /** Saves the repository after `write` has answered 1. */
  template <class Write>
  void CheckedSave(Write write) const
  {
    if (!IsNamed()) return;
    ZolSysPreferenceRepository* const preferences = Open();
    ZOL_ENSURE_PTR(preferences);
    ZOL_ENSURE_TRUE(write(*preferences) == 1);
    ZOL_ENSURE_TRUE(preferences->SaveRepository() == 0);
  }
  template <class T>
  std::optional<T> CheckedRestore() const
  {
    if (!IsNamed()) return {};
    const ZolSysPreferenceRepository* const preferences = Open();
    ZOL_CHECK_PTR(preferences, return {});
    T value{};
    const int found = preferences->ReadPreference(key, &value);
    ZOL_CHECK_TRUE(found >= 0, return {});
    return found ? std::optional(value) : std::nullopt;
  }
};
