/*
 * Keeps named repositories of typed value lists in memory and stores them as text files in one
 * directory. Each name has one record, shared by its settings and preferences; opening it takes
 * the shipped values and lays those of the file over them. Reads and writes then work on the
 * record's values, and the file changes only when SaveRepository is called, which puts back the
 * values that ZolSessionPreference holds. The records, the shipped values and the directory are
 * shared by the whole process, without a lock here. Changing the directory closes the records but
 * does not destroy them.
 */
#include "ZolSettingRepository.h"

#include <charconv>
#include <filesystem>
#include <fstream>
#include <map>
#include <optional>
#include <type_traits>
#include <utility>
#include <variant>

#include "ZolFiles.h"
#include "ZolFoundation.h"

namespace {

// The order matters: TypeNames is indexed by it, and AreAlike expects the two integer types first.
typedef std::variant<std::vector<int>, std::vector<unsigned int>, std::vector<float>, std::vector<double>,
                     std::vector<unsigned char>, std::vector<ZolString>, std::vector<ZolUnicodeString>>
    Values;
typedef std::map<ZolString, Values> ValuesByKey;

/** In the order of the alternatives of Values. */
constexpr const char* TypeNames[] = {"int",           "unsigned int", "float",           "double",
                                     "unsigned char", "ZolString",    "ZolUnicodeString"};
// This checks the number of names, not their order.
static_assert(std::size(TypeNames) == std::variant_size_v<Values>);

// ---- values as text: the type's name, then each value; strings stand in quotes

std::string WriteValue(const ZolString& text) { return '"' + ZolEscape(text.Text()) + '"'; }
std::string WriteValue(const ZolUnicodeString& text) { return '"' + ZolEscape(text.ToUtf8()) + '"'; }
// Writes the shortest text that reads back as the same number, whatever the locale. An unsigned
// char is written as a number too, so 65 gives 65 and not a letter. The buffer is ample for these
// types, so the error code is not looked at.
template <class Number>
std::string WriteValue(Number number)
{
  char text[64];
  return std::string(text, std::to_chars(text, text + sizeof text, number).ptr);
}

template <class Text>
bool ReadValue(const std::string& token, Text& value) requires std::constructible_from<Text, const char*>
{
  // The length test keeps a single quote from passing as both the opening and the closing one.
  if (token.size() < 2 || token.front() != '"' || token.back() != '"') return false;
  value = ZolUnescape(token.substr(1, token.size() - 2)).c_str();
  return true;
}
template <class Number>
bool ReadValue(const std::string& token, Number& value) requires std::is_arithmetic_v<Number>
{
  const char* const end = token.data() + token.size();
  const auto [stop, error] = std::from_chars(token.data(), end, value);
  // The whole token must be used up and fit the type: 12x is refused, and so is 300 for an
  // unsigned char.
  return error == std::errc() && stop == end;
}

/** Cuts at blanks outside of quotes. */
std::vector<std::string> CutTokens(const std::string& text)
{
  std::vector<std::string> tokens;
  bool quoted = false, inside = false;
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text[i] == ' ' && !quoted) {
      inside = false;
      continue;
    }
    // Only the first character after a blank starts a token, so several blanks in a row give no
    // empty ones. The text "a b" 7 gives two tokens, "a b" with its quotes and 7.
    if (!std::exchange(inside, true)) tokens.emplace_back();
    if (text[i] == '"') quoted = !quoted;
    tokens.back() += text[i];
    // Takes the character after a backslash along unseen, so that an escaped quote does not end
    // the quoted part.
    if (text[i] == '\\' && i + 1 < text.size()) tokens.back() += text[++i];
  }
  return tokens;
}

int CountValues(const Values& values)
{
  return std::visit([](const auto& list) { return static_cast<int>(list.size()); }, values);
}

/** int and unsigned int are one type. */
bool AreAlike(const Values& a, const Values& b)
{
  // Indexes 0 and 1 both become 1, while the others stay as they are. The number of values has to
  // agree as well.
  const auto getType = [](const Values& values) { return std::max<std::size_t>(values.index(), 1); };
  return getType(a) == getType(b) && CountValues(a) == CountValues(b);
}

std::string ToText(const Values& values)
{
  std::string text = TypeNames[values.index()];
  std::visit(
      [&text](const auto& list) {
        for (const auto& value : list) text += ' ' + WriteValue(value);
      },
      values);
  return text;
}

template <std::size_t Type = 0>
bool FromText(const std::string& text, Values& values)
{
  if constexpr (Type < std::variant_size_v<Values>) {
    const std::string name = TypeNames[Type];
    // The added blank makes the name match as a whole word and lets a bare type name stand for an
    // empty list. Without a match the next alternative is tried, until none is left.
    if (!(text + ' ').starts_with(name + ' ')) return FromText<Type + 1>(text, values);
    std::variant_alternative_t<Type, Values> list;
    // One bad value refuses the whole text, and the caller's values stay untouched.
    for (const std::string& token : CutTokens(text.substr(name.size())))
      if (!ReadValue(token, list.emplace_back())) return false;
    values = std::move(list);
    return true;
  }
  return false;
}

std::map<ZolString, ValuesByKey>& Shipped()
{
  // Created at the first call, so static initialisers in other files can use it in any order, and
  // not destroyed, so code that runs at exit can as well.
  static auto* shipped = new std::map<ZolString, ValuesByKey>;
  return *shipped;
}

template <class T>
int ShipValue(const ZolString& key, T value, std::initializer_list<const char*> repositories)
{
  // Open copies these values, so a repository that is already open does not see a later addition
  // until SetDirectory has closed it.
  for (const char* name : repositories) Shipped()[name][key] = std::vector<T>{value};
  return 1;
}

/** Empty: repositories live in memory only. */
std::string& Directory()
{
  static auto* directory = new std::string;
  return *directory;
}

}  // namespace

/** One repository name. It stays for the whole process, since callers keep pointers to its faces. */
struct ZolRepositoryRecord {
  explicit ZolRepositoryRecord(const ZolString& itsName) : name(itsName), settings(*this), preferences(*this)
  {}

  const ZolString name;
  // Both faces refer to this record, so it must not move; All holds it by pointer for that reason.
  ZolSettingRepository settings;
  ZolSysPreferenceRepository preferences;

  ValuesByKey values;
  std::map<ZolString, std::optional<Values>> kept;  // what files say instead; none where there was no value
  bool isOpen = false;
  bool isAvailable = true;
  bool isWritable = true;
  std::string unreadable;  // the file that is there and stays as it is, since nobody knows what it holds
  int saves = 0;

  // Makes the values ready at the first call and leaves them alone while the record is open. After
  // a failure the next call tries again, so a file that has appeared since is found.
  bool Open(bool create)
  {
    if (!isAvailable) return false;
    if (isOpen) return true;
    const auto shipped = Shipped().find(name);
    if (shipped != Shipped().end()) values = shipped->second;
    // ReadFile has to stand first: behind the other conditions it would be skipped whenever there
    // are shipped values, and the file would be ignored.
    isOpen = ReadFile() || shipped != Shipped().end() || create;
    return isOpen;
  }

  ValuesByKey GetLastingValues() const
  {
    // With 1 kept and 5 in memory, the result has 1. A key kept without a value is left out, as it
    // was not there when the session began.
    ValuesByKey lasting = values;
    for (const auto& [key, value] : kept) {
      lasting.erase(key);
      if (value) lasting[key] = *value;
    }
    return lasting;
  }

  std::string GetPath(const std::string& fileName) const
  {
    // Only a plain name inside the directory gives a path. Callers take the empty string as having
    // no file.
    const bool leadsAway = fileName.empty() || fileName.find_first_of("/\\") != std::string::npos;
    return Directory().empty() || leadsAway ? "" : Directory() + "/" + fileName;
  }

  /** False without a file. */
  bool ReadFile()
  {
    const std::string path = GetPath(std::string(name) + ".txt");
    if (path.empty()) return false;
    // A copy, so that types are checked against what was shipped and not against earlier lines of
    // the same file. A key that was not shipped may have any of the types.
    const ValuesByKey shipped = values;
    const auto take = [&](const std::string& key, const std::string& text) -> const char* {
      Values read;
      if (!FromText(text, read)) return "expected a type and its values";
      const auto known = shipped.find(key.c_str());
      if (known != shipped.end() && !AreAlike(known->second, read)) return "expected a value of another type";
      values[key.c_str()] = read;
      return nullptr;
    };
    if (ZolReadKeyValueFile(path, take)) return true;
    std::error_code error;
    // Tells a missing file from one that is there but failed to read. The link itself is looked
    // at, so a link that leads nowhere counts as there.
    if (!std::filesystem::exists(std::filesystem::symlink_status(path, error))) return false;
    // The repository still opens, with what it has so far, but SaveRepository refuses this path
    // and so leaves the file's contents alone.
    unreadable = path;
    ZolSysLogError((path + ": cannot be read, and is not written either").c_str());
    return true;
  }

  static std::map<ZolString, std::unique_ptr<ZolRepositoryRecord>>& All()
  {
    static auto* all = new std::map<ZolString, std::unique_ptr<ZolRepositoryRecord>>;
    return *all;
  }
  // Adds a missing record without opening it, so flags can be set before a repository is first
  // used.
  static ZolRepositoryRecord& Of(const ZolString& name)
  {
    auto& record = All()[name];
    if (!record) record = std::make_unique<ZolRepositoryRecord>(name);
    return *record;
  }
};

int ZolRepository::IsPresent(const ZolString& key, const char* typeName) const
{
  const auto found = _record.values.find(key);
  // The name has to match exactly: int and unsigned int differ here, although Read converts
  // between them. The std::string makes this compare characters instead of addresses.
  return found != _record.values.end() && typeName &&
         TypeNames[found->second.index()] == std::string(typeName);
}

int ZolRepository::Count(const ZolString& key) const
{
  const auto found = _record.values.find(key);
  return found == _record.values.end() ? 0 : CountValues(found->second);
}

// Returns 0 for success and -1 for failure. Without a directory nothing is written, yet the save
// succeeds and is counted.
int ZolRepository::SaveRepository(const char* fileName)
{
  if (!_record.isWritable) return -1;
  if (!Directory().empty()) {
    const std::string path = _record.GetPath(fileName ? fileName : std::string(_record.name) + ".txt");
    if (path.empty() || path == _record.unreadable) return -1;
    // Whole or not at all: a session may end while it is written.
    const std::string fresh = path + ".new";
    std::ofstream file(fresh);
    for (const auto& [key, values] : _record.GetLastingValues())
      file << key.Text() << " = " << ToText(values) << "\n";
    // Closing writes out what is still buffered, so the tests of the stream below also notice an
    // error at the very end, such as a full disk. The old file is replaced only after that.
    file.close();
    std::error_code error;
    if (file) std::filesystem::rename(fresh, path, error);
    if (!file || error) {
      ZolSysLogError((path + ": cannot be written").c_str());
      return -1;
    }
  }
  ++_record.saves;
  return 0;
}

// Returns 1 when the values were copied, 0 for an unknown key and -1 for another type or number of
// values. The count must match exactly, and nothing is copied otherwise.
template <class T>
int ZolRepository::Read(const ZolString& key, T* values, int count) const
{
  ZOL_CHECK_PTR(values, return -1);
  const auto found = _record.values.find(key);
  if (found == _record.values.end()) return 0;
  const auto copy = [values, count](const auto& list) {
    if (static_cast<int>(list.size()) != count) return -1;
    for (int i = 0; i < count; ++i) values[i] = static_cast<T>(list[i]);
    return 1;
  };
  // Lists of the other integer type are converted value by value, so a stored -1 read as unsigned
  // int gives the largest one.
  if constexpr (std::is_same_v<T, int>)
    if (const auto* other = std::get_if<std::vector<unsigned int>>(&found->second)) return copy(*other);
  if constexpr (std::is_same_v<T, unsigned int>)
    if (const auto* other = std::get_if<std::vector<int>>(&found->second)) return copy(*other);
  const auto* const list = std::get_if<std::vector<T>>(&found->second);
  return list ? copy(*list) : -1;
}

template <class T>
int ZolRepository::Write(const ZolString& key, const T* values, int count)
{
  ZOL_CHECK_PTR(values, return 0);
  if (!_record.isWritable || key.IsEmpty() || count < 0) return 0;
  // Replaces the old list, even one of another type. This changes memory alone; the file follows
  // with SaveRepository.
  _record.values[key] = std::vector<T>(values, values + count);
  return 1;
}

// The templates are defined in this file, so each type that callers use has to be instantiated
// here. A new one also needs an entry in Values and in TypeNames.
#define ZOL_REPOSITORY_TYPE(T)                                          \
  template int ZolRepository::Read<T>(const ZolString&, T*, int) const; \
  template int ZolRepository::Write<T>(const ZolString&, const T*, int)
ZOL_REPOSITORY_TYPE(int);
ZOL_REPOSITORY_TYPE(unsigned int);
ZOL_REPOSITORY_TYPE(float);
ZOL_REPOSITORY_TYPE(double);
ZOL_REPOSITORY_TYPE(unsigned char);
ZOL_REPOSITORY_TYPE(ZolString);
ZOL_REPOSITORY_TYPE(ZolUnicodeString);

// Null for an empty name, for an unavailable repository, and, unless create is set, for one with
// neither a file nor shipped values. The pointer stays valid, since records are not removed.
ZolSysSettingRepository* ZolSysSettingRepository::GetRepository(const ZolString& name, int create)
{
  if (name.IsEmpty()) return nullptr;
  ZolRepositoryRecord& record = ZolRepositoryRecord::Of(name);
  return record.Open(create) ? &record.settings : nullptr;
}

ZolSettingRepository* ZolSettingRepository::GetRepository(const ZolString& name, int, int, void*)
{
  // The cast down is valid because the pointer leads to the settings member of a record, which has
  // this very type. Null stays null.
  return static_cast<ZolSettingRepository*>(ZolSysSettingRepository::GetRepository(name, 1));
}

ZolSysPreferenceRepository* ZolSysPreferenceRepository::GetPreferenceRepository(const ZolString& name)
{
  if (name.IsEmpty()) return nullptr;
  ZolRepositoryRecord& record = ZolRepositoryRecord::Of(name);
  return record.Open(true) ? &record.preferences : nullptr;
}

void ZolSessionPreference::Begin(const ZolString& repository, const ZolString& key)
{
  ZolRepositoryRecord& record = ZolRepositoryRecord::Of(repository);
  const auto found = record.values.find(key);
  // A second Begin for the same key changes nothing, so the value from before the first one is
  // kept. It is taken from memory, so the repository should be open by then.
  record.kept.try_emplace(key, found == record.values.end() ? std::nullopt : std::optional(found->second));
}

void ZolSessionPreference::End(const ZolString& repository, const ZolString& key)
{
  // From here on a save writes the current value, so a temporary one has to be set back before the
  // next save.
  ZolRepositoryRecord::Of(repository).kept.erase(key);
}

int ZolRepositories::Ship(const ZolString& key, int value, std::initializer_list<const char*> repositories)
{
  // The overload chosen by the argument fixes the type that a file has to use: 5 ships an int and
  // 5.0 a double.
  return ShipValue(key, value, repositories);
}
int ZolRepositories::Ship(const ZolString& key, unsigned int value,
                          std::initializer_list<const char*> repositories)
{
  return ShipValue(key, value, repositories);
}
int ZolRepositories::Ship(const ZolString& key, double value, std::initializer_list<const char*> repositories)
{
  return ShipValue(key, value, repositories);
}

std::vector<ZolString> ZolRepositories::GetShippedChoices(const ZolString& repository)
{
  std::vector<ZolString> keys;
  // Only int values count as choices; unsigned int and double ones are left out. The keys come in
  // the order of the map.
  for (const auto& [key, values] : Shipped()[repository])
    if (std::holds_alternative<std::vector<int>>(values)) keys.push_back(key);
  return keys;
}

void ZolRepositories::SetDirectory(const std::string& path)
{
  // Unsaved values are dropped, and each repository reads its file in the new directory when it is
  // next opened. Pointers that callers hold stay valid, but see no values until then.
  Directory() = path;
  for (auto& [name, record] : ZolRepositoryRecord::All()) {
    record->values.clear();
    record->kept.clear();
    record->unreadable.clear();
    record->isOpen = false;
  }
}

int ZolRepositories::CountSaves(const ZolString& name) { return ZolRepositoryRecord::Of(name).saves; }
void ZolRepositories::SetAvailable(const ZolString& name, bool available)
{
  // This affects opening; a pointer handed out earlier goes on working.
  ZolRepositoryRecord::Of(name).isAvailable = available;
}
void ZolRepositories::SetWritable(const ZolString& name, bool writable)
{
  ZolRepositoryRecord::Of(name).isWritable = writable;
}

// Registers the reset when the program starts. It returns to memory only, with all flags and
// counters as in a new record, while shipped values stay, as nothing here would ship them again.
static const int s_reset = ZolFoundation::AddReset(ZolFoundation::Last, [] {
  ZolRepositories::SetDirectory("");
  for (auto& [name, record] : ZolRepositoryRecord::All()) {
    record->isAvailable = record->isWritable = true;
    record->saves = 0;
  }
});
