/*
 * Sorts the lines of one or more tables as if they were a single sequence. The sortable items of
 * the tables, in the order the tables were added, form a fixed row of places; the strategy's
 * comparison decides which line belongs at which place, and the tables then exchange their
 * contents to match. Runs of equal cells are merged last, on the sorted contents. CheckTables can
 * be asked beforehand and gathers the objections of the tables into one message.
 */
#include "ZolQelTableSortProcessor.h"

#include <map>
#include <numeric>
#include <unordered_set>

#include "ZolMsgCatalog.h"

ZOL_REGISTER(ZolQelTableSortProcessor, Implementation, ZolBaseUnknown, "ZolNull");

ZolQelTableSortProcessor::ZolQelTableSortProcessor(ZolQelTableSortStrategy* strategy,
                                                   const ZolIQelSortableTable_var& table,
                                                   const ZolRawCollint& leftOut)
    : _strategy(strategy)
{
  AddTable(table, leftOut);
}

HRESULT ZolQelTableSortProcessor::AddTable(const ZolIQelSortableTable_var& table,
                                           const ZolRawCollint& leftOut)
{
  ZOL_CHECK_PTR(_strategy && table, return E_UNEXPECTED);
  const auto orient = static_cast<ZolIQelSortableTable::SortOrient>(_strategy->GetOrientation());
  // A table that refuses the strategy's orientation is not recorded and takes no part in the sort.
  ZOL_CHECK_TRUE(SUCCEEDED(table->SetSortOrient(orient)), return E_UNEXPECTED);
  _records.push_back({table, leftOut});
  return S_OK;
}

ZolRawCollint ZolQelTableSortProcessor::Record::GetSortableItems() const
{
  ZolRawCollint items;
  const std::unordered_set<int> skipped(leftOut.begin(), leftOut.end());
  // Items count from 1 and come out in ascending order: five items with 2 and 5 left out give 1,
  // 3, 4.
  for (int item = 1, count = table->GetNbItems(); item <= count; ++item)
    if (!skipped.count(item)) items.Append(item);
  return items;
}

// ---- may it be done

namespace {

/** Warnings, a line each; from the first error on, the errors. */
struct Verdict {
  HRESULT status = S_OK;
  ZolUnicodeString& message;

  void Add(HRESULT result, const char* key, const ZolIQelSortableTable_var& table,
           const ZolUnicodeString& detail)
  {
    if (result == S_OK) return;
    ZolUnicodeString name;
    table->GetAlias(name);
    const ZolUnicodeString header = ZolMsgCatalog::BuildMessage("ZolQelTableSortCmd", key, &name, 1);
    const bool isWarning = result == S_FALSE;
    if (isWarning && status != E_FAIL) {
      status = S_FALSE;
      message += header + detail + "\n";
      return;
    }
    // The first error throws away the warnings gathered so far, so that they do not hide what
    // prevents the sort.
    if (status != E_FAIL) message = "";
    status = E_FAIL;
    message += header + "\n" + detail + "\n";
  }
};

}  // namespace

HRESULT ZolQelTableSortProcessor::CheckTables(ZolUnicodeString& message) const
{
  ZOL_CHECK_PTR(_strategy, return E_UNEXPECTED);
  Verdict verdict{S_OK, message};
  for (const Record& record : _records) {
    const ZolRawCollint items = record.GetSortableItems();
    ZolUnicodeString detail;
    HRESULT result = record.table->CanBeSorted(items, detail);
    // Merging is asked about only if the table can be sorted at all. Only a failure replaces the
    // result; otherwise the answer of the sort check stands.
    if (SUCCEEDED(result))
      if (const HRESULT merge = _strategy->CheckMerge(record.table, items, detail); FAILED(merge))
        result = merge;
    verdict.Add(result, "NotSortableTable", record.table, detail);
    // The first table is the yardstick: the others are compared with it and not with one another,
    // so three tables need two checks.
    if (&record == &_records.front()) continue;
    const HRESULT isCompatible = record.table->CanBeSortedWith(_records.front().table, detail);
    verdict.Add(isCompatible, "NotSortableTableWith", record.table, detail);
  }
  return verdict.status;
}

// ---- the sort

HRESULT ZolQelTableSortProcessor::Sort()
{
  ZOL_CHECK_PTR(_strategy, return E_UNEXPECTED);
  std::vector<Line> places;
  // Tables with three and two sortable items give places 0 to 2 and 3 to 4. The record counts from
  // 0, the item from 1.
  for (int i = 0; i < static_cast<int>(_records.size()); ++i)
    for (const int item : _records[i].GetSortableItems()) places.push_back({i, item});
  // Leaves before BeforeSort is called, so no table is prepared for a sort that does not take
  // place.
  ZOL_CHECK_TRUE(!places.empty(), return E_UNEXPECTED);

  for (const Record& record : _records) record.table->BeforeSort(record.GetSortableItems());
  PlaceLines(places);
  // Has to follow the placing, because it compares what now stands in neighbouring items. The
  // places are positions, so they still hold after the lines have moved.
  MergeEqualCells(places);
  for (const Record& record : _records) record.table->AfterSort();
  return S_OK;
}

bool ZolQelTableSortProcessor::ComesBefore(const Line& a, const Line& b) const
{
  const ZolSortOrder order =
      _strategy->Compare(_records[a.record].table, a.item, _records[b.record].table, b.item);
  // A line without a value goes behind one that has a value. Equal and NotComparable give false
  // both ways, so such lines keep their order.
  return order == ZolSortOrder::Before || order == ZolSortOrder::SecondHasNone;
}

void ZolQelTableSortProcessor::PlaceLines(const std::vector<Line>& places)
{
  // Numbers that are equal within a tolerance make no strict order: only a stable sort is safe with them.
  std::vector<int> order(places.size());
  // After sorting, order[place] is the line wanted there. Lines B, C, A numbered 0, 1, 2 give the
  // order 2, 0, 1.
  std::iota(order.begin(), order.end(), 0);
  std::stable_sort(order.begin(), order.end(),
                   [&](int a, int b) { return ComesBefore(places[a], places[b]); });
  // A single table that cannot order at once sends all of them through single exchanges.
  const bool isAtOnce =
      std::ranges::all_of(_records, [](const Record& record) { return record.table->OrdersAtOnce(); });
  isAtOnce ? PlaceAtOnce(places, order) : PlaceOneByOne(places, order);
}

/** For each line, the place where it belongs. */
static std::vector<int> GetGoals(const std::vector<int>& order)
{
  std::vector<int> goals(order.size());
  for (std::size_t place = 0; place < order.size(); ++place) goals[order[place]] = static_cast<int>(place);
  return goals;
}

void ZolQelTableSortProcessor::PlaceOneByOne(const std::vector<Line>& places, std::vector<int> order)
{
  std::vector<int> goal = GetGoals(order);
  int next = 0;  // after a failed exchange the line is wanted at the following place
  for (int place = 0; place < static_cast<int>(places.size()); ++place) {
    const int from = order[next];
    if (from != place) {
      const Line &to = places[place], &source = places[from];
      const HRESULT isDone =
          _records[to.record].table->SwitchesTwoItems(to.item, _records[source.record].table, source.item);
      ZOL_CHECK_TRUE(SUCCEEDED(isDone), continue);
      // The line pushed out of this place now stands at from, so the entry for its goal must point
      // there. With B, C, A and order 2, 0, 1, the first switch gives A, C, B and sets order[1] to
      // 2, where B now stands; the second switch gives A, B, C.
      order[goal[place]] = from;
      goal[from] = goal[place];
    }
    ++next;
  }
}

void ZolQelTableSortProcessor::PlaceAtOnce(const std::vector<Line>& places, const std::vector<int>& order)
{
  const auto count = static_cast<int>(places.size());
  const std::vector<int> goal = GetGoals(order);
  std::vector<int> standing(count);  // for each line, the place where it stands
  std::iota(standing.begin(), standing.end(), 0);

  // Table after table gets its lines from those behind it, for as many that belong there.
  for (int record = 0; record + 1 < static_cast<int>(_records.size()); ++record) {
    // As many lines come as leave, because a table keeps its number of places. Tables already
    // handled hold their own lines, so the lines that come stand in tables further back.
    std::vector<int> coming, leaving;
    for (int line = 0; line < count; ++line) {
      const bool stands = places[standing[line]].record == record,
                 belongs = places[goal[line]].record == record;
      if (stands != belongs) (stands ? leaving : coming).push_back(line);
    }
    // Gathered per table so that two tables exchange all their lines in one call. With D, A in the
    // first table and C, B in the second, D leaves and B comes: item 1 is exchanged with item 2,
    // giving B, A and C, D.
    std::map<int, std::pair<ZolRawCollint, ZolRawCollint>> exchanges;  // by the other table
    for (std::size_t i = 0; i < coming.size(); ++i) {
      int &from = standing[coming[i]], &to = standing[leaving[i]];
      auto& [items, otherItems] = exchanges[places[from].record];
      items.Append(places[to].item);
      otherItems.Append(places[from].item);
      // Both names refer to entries of standing, so the swap records where the two lines stand
      // after the exchange.
      std::swap(from, to);
    }
    for (const auto& [other, items] : exchanges)
      ZOL_ENSURE_TRUE(
          SUCCEEDED(_records[record].table->ExchangeItems(items.first, _records[other].table, items.second)));
  }

  std::vector<ZolRawCollint> orders(_records.size());
  // Starts with every item in its own place, so items left out of the sort stay where they are.
  for (std::size_t i = 0; i < orders.size(); ++i)
    for (int item = 1, last = _records[i].table->GetNbItems(); item <= last; ++item) orders[i].Append(item);
  // By now each line stands in the table it belongs to, so an item number of that table is enough
  // to name it. B, A has to become A, B, which gives the order 2, 1.
  for (int place = 0; place < count; ++place)
    orders[places[place].record][places[place].item] = places[standing[order[place]]].item;
  for (std::size_t i = 0; i < orders.size(); ++i)
    ZOL_CHECK_TRUE(SUCCEEDED(_records[i].table->OrderItems(orders[i])));
}

void ZolQelTableSortProcessor::MergeEqualCells(const std::vector<Line>& places) const
{
  int most = 0;
  if (!_strategy->HasMergeCriterion(most)) return;
  std::vector<int> starts(most + 1);  // by criterion: where the run of equal cells began, or 0
  for (auto line = places.begin(); line != places.end(); ++line) {
    const ZolIQelSortableTable_var& table = _records[line->record].table;
    int equal = 0;
    // Only the directly following item of the same table can continue a run. A left-out item in
    // between or the end of the table leaves equal at 0 and closes the open runs.
    if (const auto next = line + 1; next != places.end() && *next == Line{line->record, line->item + 1})
      _strategy->Compare(table, line->item, table, next->item, most, &equal);
    for (int criterion = 1; criterion <= most; ++criterion) {
      int& start = starts[criterion];
      if (criterion <= equal) {
        if (!start) start = line->item;
      } else if (start) {
        // The run ends with the current item, and its start goes back to 0 for the next one. If
        // items 2, 3 and 4 are equal and 5 differs, the run starts at 2 and is merged as 2 to 4
        // when item 4 is compared with 5.
        _strategy->MergeItems(criterion, table, std::exchange(start, 0), line->item);
      }
    }
  }
}
