/*
 * Keeps the ordered criteria of a sort together with its orientation, and stores both in the
 * preferences under the table type. Compare goes through the criteria in order until one of them
 * decides, so their sequence is their priority. Positions given by callers count from 1, while the
 * vector behind them counts from 0. Criteria are held as shared objects that the rows of the panel
 * edit directly.
 */
#include "ZolQelTableSortStrategy.h"

#include "ZolSettingRepository.h"

ZOL_REGISTER(ZolQelTableSortStrategy, Implementation, ZolBaseUnknown, "ZolNull");

// ---- what is remembered

static ZolSysPreferenceRepository* GetRepository()
{
  return ZolSysPreferenceRepository::GetPreferenceRepository("TableSortStrategy");
}

ZolQelTableSortStrategy::ZolQelTableSortStrategy(const ZolString& tableType)
{
  const auto* const repository = GetRepository();
  ZOL_ENSURE_PTR(repository);
  repository->ReadPreference(tableType + "Orient", &_orientation);
  unsigned int count = 0;
  repository->ReadPreference(tableType + "NbCriteria", &count);
  const int stored = repository->Count(tableType + "CriteriaList");
  // The criteria are taken only if the stored count matches the list: a count of 3 beside two
  // texts yields none. The orientation read above is kept in either case.
  if (!count || count != static_cast<unsigned int>(stored)) return;
  std::vector<ZolUnicodeString> texts(count);
  repository->ReadPreference(tableType + "CriteriaList", texts.data(), stored);
  for (const ZolUnicodeString& text : texts) AddCriterion(ZolTake(new ZolQelTableSortCriterion(text)));
}

HRESULT ZolQelTableSortStrategy::WriteToPreferences(const ZolString& tableType) const
{
  auto* const repository = GetRepository();
  ZOL_CHECK_PTR(repository, return E_UNEXPECTED);
  const auto count = static_cast<unsigned int>(_criteria.size());
  repository->WritePreference(tableType + "Orient", &_orientation);
  ZOL_CHECK_TRUE(repository->WritePreference(tableType + "NbCriteria", &count) == 1, return E_UNEXPECTED);
  // An empty strategy writes just the count 0. A longer list from before may remain stored, but
  // the constructor ignores it because of that count.
  if (count) {
    std::vector<ZolUnicodeString> texts(count);
    for (std::size_t i = 0; i < count; ++i) _criteria[i]->GetEncodedString(texts[i]);
    ZOL_CHECK_TRUE(
        repository->WritePreference(tableType + "CriteriaList", texts.data(), static_cast<int>(count)) == 1,
        return E_UNEXPECTED);
  }
  repository->SaveRepository();
  return S_OK;
}

// ---- the criteria

HRESULT ZolQelTableSortStrategy::SetOrientation(unsigned int orientation)
{
  // S_FALSE means that nothing changed. The panel relies on the difference: on S_OK it removes its
  // rows, since the criteria are gone too.
  if (orientation == _orientation) return S_FALSE;
  _orientation = orientation;
  // The criteria name lines of the other direction and cannot be used for this one.
  _criteria.clear();
  return S_OK;
}

HRESULT ZolQelTableSortStrategy::AddCriterion(ZolQelTableSortCriterion* criterion, int position)
{
  ZOL_CHECK_PTR(criterion, return E_UNEXPECTED);
  // Inserts in front of the criterion now at this position, so 1 makes it the first. A position
  // that Has rejects appends instead.
  _criteria.insert(Has(position) ? _criteria.begin() + position - 1 : _criteria.end(), criterion);
  return S_OK;
}

HRESULT ZolQelTableSortStrategy::RemoveCriterion(int position)
{
  ZOL_CHECK_TRUE(Has(position), return E_UNEXPECTED);
  _criteria.erase(_criteria.begin() + position - 1);
  return S_OK;
}

HRESULT ZolQelTableSortStrategy::GetCriterion(int position, ZolQelTableSortCriterion*& criterion) const
{
  ZOL_CHECK_TRUE(Has(position), return E_UNEXPECTED);
  criterion = _criteria[position - 1];
  // The caller receives its own reference, so the criterion outlives a later removal from the
  // list.
  criterion->AddRef();
  return S_OK;
}

// ---- the sort

ZolSortOrder ZolQelTableSortStrategy::Compare(const ZolIQelSortableTable_var& tableA, int itemA,
                                              const ZolIQelSortableTable_var& tableB, int itemB, int most,
                                              int* equal) const
{
  // A positive limit restricts the comparison to the leading criteria; otherwise all of them
  // count.
  const int count = most > 0 ? std::min(most, GetNbCriteria()) : GetNbCriteria();
  auto order = ZolSortOrder::Equal;
  for (int i = 0, areEqual = 1; i < count; ++i) {
    order = _criteria[i]->Compare(tableA, itemA, tableB, itemB);
    // A missing value decides as well. Only Equal and NotComparable pass the question on to the
    // next criterion.
    if (order != ZolSortOrder::Equal && order != ZolSortOrder::NotComparable) return order;
    areEqual &= order == ZolSortOrder::Equal;
    // Counts the leading criteria that are all Equal; after one NotComparable it no longer grows.
    // Equal, Equal, Before leaves 2 and returns Before. Nothing is written if the first one
    // differs, so the caller has to set a start value.
    if (areEqual && equal) *equal = i + 1;
  }
  return order;
}

HRESULT ZolQelTableSortStrategy::CheckMerge(const ZolIQelSortableTable_var& table, const ZolRawCollint& items,
                                            ZolUnicodeString& message) const
{
  for (const auto& criterion : _criteria)
    if (const HRESULT result = criterion->CheckMerge(table, items, message); result != S_OK) return result;
  return S_OK;
}

unsigned char ZolQelTableSortStrategy::HasMergeCriterion(int& position) const
{
  // Searches from the back for the last criterion that merges: yes, no, yes, no gives 3. It ends
  // at 0 if there is none.
  for (position = GetNbCriteria(); position && !_criteria[position - 1]->Merges();) --position;
  return position > 0;
}

HRESULT ZolQelTableSortStrategy::MergeItems(int criterion, const ZolIQelSortableTable_var& table, int first,
                                            int last) const
{
  ZOL_CHECK_TRUE(Has(criterion), return E_UNEXPECTED);
  return _criteria[criterion - 1]->MergeItems(table, first, last);
}
