/*
 * Keeps the custom lists of all table types together in one preference repository, each encoded as
 * a single text. ReadAll decodes the whole set, and the other functions pick from it by table type
 * or by name. Storing replaces the lists of one type within that set and writes everything back.
 */
#include "ZolQesTableSortCustomList.h"

#include "ZolSettingRepository.h"

ZOL_REGISTER(ZolQesTableSortCustomList, Implementation, ZolBaseUnknown, "ZolNull");

// Each stored text holds the type of the tables, the name and the values of one list.

static std::vector<ZolListValZolUnicodeString> ReadAll()
{
  const auto* const repository = ZolSysPreferenceRepository::GetPreferenceRepository("TableSortCustomLists");
  unsigned int count = 0;
  ZOL_CHECK_PTR(repository, return {});
  repository->ReadPreference("Count", &count);
  const int stored = repository->Count("Lists");
  // The count decides: at 0 the stored texts are ignored, because storing an empty set leaves the
  // old ones in place.
  if (!count || count != static_cast<unsigned int>(stored)) return {};
  std::vector<ZolUnicodeString> texts(count);
  repository->ReadPreference("Lists", texts.data(), stored);
  std::vector<ZolListValZolUnicodeString> lists;
  for (const ZolUnicodeString& text : texts) {
    ZolListValZolUnicodeString parts;
    Decode(text, parts);
    // The type and the name are at positions 1 and 2, which the callers read without checking the
    // size.
    if (parts.Size() >= 2) lists.push_back(parts);
  }
  return lists;
}

static ZolQesTableSortCustomList* Make(const ZolListValZolUnicodeString& parts)
{
  ZolListValZolUnicodeString values = parts;
  // Positions start at 1 and move up after a removal, so {Parts, Sizes, S, M} loses its type, then
  // its name, and leaves {S, M}.
  values.RemoveAt(1), values.RemoveAt(1);
  return new ZolQesTableSortCustomList(parts[2], values);
}

HRESULT ZolQesTableSortCustomListToolbox::RetrieveCustomListPreferences(const ZolString& tableType,
                                                                        Lists& lists)
{
  // Adds to what the caller's list already holds; finding nothing is a success too.
  for (const ZolListValZolUnicodeString& parts : ReadAll())
    if (parts[1] == ZolUnicodeString(tableType)) lists.push_back(ZolTake(Make(parts)));
  return S_OK;
}

HRESULT ZolQesTableSortCustomListToolbox::StoreCustomListPreferences(const ZolString& tableType,
                                                                     const Lists& lists)
{
  std::vector<ZolListValZolUnicodeString> all = ReadAll();
  // Lists of other table types stay in the set, since the whole of it is written again below.
  std::erase_if(all, [&](const auto& parts) { return parts[1] == ZolUnicodeString(tableType); });
  for (const auto& list : lists) {
    all.push_back({tableType, list->GetName()});
    all.back().Append(list->GetValues());
  }
  std::vector<ZolUnicodeString> texts(all.size());
  for (std::size_t i = 0; i < all.size(); ++i) Encode(all[i], texts[i]);

  auto* const repository = ZolSysPreferenceRepository::GetPreferenceRepository("TableSortCustomLists");
  ZOL_CHECK_PTR(repository, return E_UNEXPECTED);
  const auto count = static_cast<unsigned int>(texts.size());
  // Written even when it is 0, as that alone marks the set as empty.
  ZOL_CHECK_TRUE(repository->WritePreference("Count", &count) == 1, return E_UNEXPECTED);
  if (count)
    ZOL_CHECK_TRUE(repository->WritePreference("Lists", texts.data(), static_cast<int>(count)) == 1,
                   return E_UNEXPECTED);
  return repository->SaveRepository() >= 0 ? S_OK : E_FAIL;
}

ZolQesTableSortCustomList* ZolQesTableSortCustomListToolbox::GetCustomList(const ZolUnicodeString& name)
{
  // The first list of that name counts, whatever its table type. Each call makes a new object,
  // whose reference passes to the caller.
  for (const ZolListValZolUnicodeString& parts : ReadAll())
    if (parts[2] == name) return Make(parts);
  return nullptr;
}
