#pragma once
// Settings of the administrator and the user, and what commands remember. There is one object a repository name and
// class, never released; all classes see the same values of a name.

#include <initializer_list>
#include <memory>
#include <vector>

#include "ZolUnicodeString.h"

struct ZolRepositoryRecord;

/** Typed values of one repository. Values are int, unsigned int, float, double, unsigned char, ZolString or
 * ZolUnicodeString, alone or in arrays; int and unsigned int read each other. */
class ZolRepository {
public:
  ZolRepository(const ZolRepository&) = delete;

  /** 1 when the key is there with this type, named as in C++. */
  int IsPresent(const ZolString& key, const char* typeName) const;
  /** How many values the key has; 0 when it is absent. */
  int Count(const ZolString& key) const;
  /** 0 when saved, negative on failure. Without a directory for repositories there is nothing to do. */
  int SaveRepository(const char* fileName = nullptr);

protected:
  explicit ZolRepository(ZolRepositoryRecord& record) : _record(record) {}
  /** 1 when read; 0 when the key is absent, -1 when type or count differ, and the variable stays. */
  template <class T>
  int Read(const ZolString& key, T* values, int count) const;
  /** 1 when stored. A key may change its type. */
  template <class T>
  int Write(const ZolString& key, const T* values, int count);

private:
  ZolRepositoryRecord& _record;
};

class ZolSysSettingRepository : public ZolRepository {
public:
  /** Null when it does not exist and is not to be created. */
  static ZolSysSettingRepository* GetRepository(const ZolString& name, int create = 0);

  template <class T>
  int ReadAttr(const ZolString& key, T* values, int count = 1) const
  {
    return Read(key, values, count);
  }

protected:
  using ZolRepository::ZolRepository;
};

/** A setting, or the given value where the repository or the key is missing. */
template <class T>
T ZolReadSetting(const ZolString& repository, const ZolString& key, T value)
{
  if (const auto* const settings = ZolSysSettingRepository::GetRepository(repository))
    settings->ReadAttr(key, &value);
  return value;
}

/** Settings opened for writing. */
class ZolSettingRepository : public ZolSysSettingRepository {
public:
  /** Created when missing. */
  static ZolSettingRepository* GetRepository(const ZolString& name, int = 0, int access = 1, void* = nullptr);

  template <class T>
  int WriteAttr(const ZolString& key, const T* values, int count = 1)
  {
    return Write(key, values, count);
  }

private:
  friend struct ZolRepositoryRecord;
  using ZolSysSettingRepository::ZolSysSettingRepository;
};

/** While a preference has another value for the time being, files keep the one that it had when this began. */
class ZolSessionPreference {
public:
  static void Begin(const ZolString& repository, const ZolString& key);
  static void End(const ZolString& repository, const ZolString& key);
};

/** Keeps a value for the next session. */
template <class T>
void ZolSaveSetting(const ZolString& repository, const ZolString& key, const T& value)
{
  ZolSettingRepository* const settings = ZolSettingRepository::GetRepository(repository);
  ZOL_ENSURE_PTR(settings);
  ZOL_ENSURE_TRUE(settings->WriteAttr(key, &value) == 1 && settings->SaveRepository() == 0);
}

class ZolSysPreferenceRepository : public ZolRepository {
public:
  /** Created when missing; null for an empty name. */
  static ZolSysPreferenceRepository* GetPreferenceRepository(const ZolString& name);

  template <class T>
  int ReadPreference(const ZolString& key, T* values, int count = 1) const
  {
    return Read(key, values, count);
  }
  template <class T>
  int WritePreference(const ZolString& key, const T* values, int count = 1)
  {
    return Write(key, values, count);
  }

private:
  friend struct ZolRepositoryRecord;
  using ZolRepository::ZolRepository;
};

/** Where repositories come from, and how they fail. */
class ZolRepositories {
public:
  /** A value that repositories hold from the start. Without names: those of all drawing editors. For use at load. */
  static int Ship(const ZolString& key, int value, std::initializer_list<const char*> repositories = Editors);
  static int Ship(const ZolString& key, unsigned int value,
                  std::initializer_list<const char*> repositories = Editors);
  static int Ship(const ZolString& key, double value,
                  std::initializer_list<const char*> repositories = Editors);

  /** The shipped switches and choices: the values of type int. */
  static std::vector<ZolString> GetShippedChoices(const ZolString& repository);

  /** Begins a new session that reads its repositories from this directory and saves them there; an empty path means
   * nowhere. Until the next reset. */
  static void SetDirectory(const std::string& path);
  static int CountSaves(const ZolString& name);
  /** Makes a repository unavailable, or its writing and saving fail, until the next reset. */
  static void SetAvailable(const ZolString& name, bool available);
  static void SetWritable(const ZolString& name, bool writable);

private:
  static constexpr std::initializer_list<const char*> Editors = {"DraftingOptions", "ZolWkvToolsOptions",
                                                                 "ZolTPSEditor"};
};
