/*
 * Lets a sort check, read, reorder and merge the rows or columns of a drawing table. Items are the
 * lines along the chosen orientation, and a criterion is the number of a crossing line, written as
 * text. The orientation has to be set first, because counts and cell addresses depend on it.
 * BeforeSort splits merged blocks and gives each of their cells the words, so that items can move
 * singly; MergeItems then collects new blocks, and AfterSort makes them and has the display
 * updated.
 */
#include <cstdlib>
#include <map>
#include <optional>

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIAlias.h"
#include "ZolIDrwParmLinks.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTableModel.h"
#include "ZolIDrwText.h"
#include "ZolIQelSortableTable.h"
#include "ZolMsgCatalog.h"
#include "ZolQelTableEditionService.h"
#include "ZolTableCells.h"

/** Sorting of the drawing's tables. */
class ZolEDrwTableSortableTable : public ZolIQelSortableTable {
  ZOL_CLASS(ZolEDrwTableSortableTable);

public:
  int GetNbItems() override;
  HRESULT GetAlias(ZolUnicodeString& name) override;
  HRESULT GetTableTypeId(ZolString& id) override { return id = "DrwTable", S_OK; }
  // Answers Rows whatever SetSortOrient has stored, and leaves the second argument as the caller
  // set it.
  HRESULT GetSortOrient(SortOrient& orient, unsigned char&) override { return orient = Rows, S_FALSE; }
  HRESULT SetSortOrient(SortOrient orient) override { return _orient = orient, S_OK; }

  HRESULT CanBeSorted(const ZolRawCollint& items, ZolUnicodeString& message) override;
  HRESULT CanBeMerged(const ZolString& criterion, const ZolRawCollint& items,
                      ZolUnicodeString& message) override;
  HRESULT CanBeSortedWith(const ZolIQelSortableTable_var& other, ZolUnicodeString& message) override;

  HRESULT GetSortableCriteria(ZolListValZolString& ids, ZolListValZolUnicodeString& names) override;
  unsigned char GetCriterionVisibility(const ZolString&) override { return 1; }
  HRESULT GetSortOrder(const ZolString&, ZolRawCollint& orderTypes) override
  {
    return orderTypes.Append({0, 1, 4, 5}), S_OK;
  }
  unsigned char IsNotSortableItemsListLocked() override { return 0; }

  HRESULT BeforeSort(const ZolRawCollint& items) override;
  HRESULT GetValueAsString(int item, const ZolString& criterion, ZolUnicodeString& value) override;
  // Cells are offered as texts only, through GetValueAsString.
  HRESULT GetValueAsDouble(int, const ZolString&, double&) override { return E_FAIL; }
  HRESULT SwitchesTwoItems(int item, const ZolIQelSortableTable_var& other, int otherItem) override;
  unsigned char OrdersAtOnce() override { return 1; }
  HRESULT OrderItems(const ZolRawCollint& order) override;
  HRESULT ExchangeItems(const ZolRawCollint& items, const ZolIQelSortableTable_var& other,
                        const ZolRawCollint& otherItems) override;
  HRESULT MergeItems(int first, int last, const ZolString& criterion) override;
  HRESULT AfterSort() override;

private:
  struct Cell {
    int row, column;
  };
  // The cell "first" is the top left corner and "content" the cell that holds the words. Zero rows
  // mean that the block is not filled in yet, which BeforeSort uses to tell a new entry from a
  // known one.
  struct Block {
    Cell first{}, content{};
    int rows = 0, columns = 0;
  };

  // Converts to the table interface of the same object. The result can be null, so callers check
  // it before use.
  ZolIDrwTable_var GetTable() { return this; }
  Cell GetCell(int item, int crossLine) const
  {
    return _orient == Rows ? Cell{item, crossLine} : Cell{crossLine, item};
  }
  // Counts the lines that are sorted when items is true, and the lines crossing them when it is
  // false.
  int Count(const ZolIDrwTable_var& table, bool items) const;
  // Gives nothing when the table reports no merge information or a span below one; callers take
  // any block they get as a merged one.
  static std::optional<Block> FindBlock(const ZolIDrwTable_var& table, Cell cell);
  /** A text whose words are its own: it can be copied and merged. */
  static bool HasPlainText(const ZolIDrwTable_var& table, Cell cell);
  /** Into all cells of the block but the one that has the words. */
  static void WriteIntoOthers(const ZolIDrwTable_var& table, const Block& block,
                              const ZolUnicodeString& words);

  SortOrient _orient = Rows;
  // Having no list differs from having an empty one: without a list no sort is running and
  // MergeItems merges at once, while an empty list means that a sort has begun but nothing is to
  // be merged yet.
  std::optional<std::vector<ZolTableBlock>> _merges;  // of a sort, which makes them together at its end
};
ZOL_REGISTER(ZolEDrwTableSortableTable, DataExtension, ZolIQelSortableTable, "DrwTable");
ZOL_BOA(ZolIQelSortableTable, ZolEDrwTableSortableTable);

static ZolUnicodeString Message(const char* key, const ZolUnicodeString* parameter = nullptr)
{
  return ZolMsgCatalog::BuildMessage("ZolQelTableSortCmd", key, parameter, parameter ? 1 : 0);
}

/** Of a criterion; 0 when it is no number. */
static int ToLine(const ZolString& criterion) { return std::atoi(criterion.Text()); }

// ---- the table

int ZolEDrwTableSortableTable::Count(const ZolIDrwTable_var& table, bool items) const
{
  int count = 0;
  // The number of rows is wanted in two cases: items while sorting rows, and crossing lines while
  // sorting columns. In the second case both sides are false, so the comparison holds as well.
  if (items == (_orient == Rows))
    table->GetNumberOfRows(count);
  else
    table->GetNumberOfColumns(count);
  return count;
}

int ZolEDrwTableSortableTable::GetNbItems()
{
  const ZolIDrwTable_var table = GetTable();
  ZOL_CHECK_PTR(table, return 0);
  return Count(table, true);
}

HRESULT ZolEDrwTableSortableTable::GetAlias(ZolUnicodeString& name)
{
  const ZolIAlias_var alias = this;
  ZOL_CHECK_PTR(alias, return E_UNEXPECTED);
  return alias->GetAlias(name), S_OK;
}

HRESULT ZolEDrwTableSortableTable::GetSortableCriteria(ZolListValZolString& ids,
                                                       ZolListValZolUnicodeString& names)
{
  const ZolIDrwTable_var table = GetTable();
  ZOL_CHECK_PTR(table, return E_UNEXPECTED);
  for (int line = 1, count = Count(table, false); line <= count; ++line) {
    // The id is the bare line number, which ToLine reads back later. Ids and names are appended in
    // step, so equal positions belong together.
    ids.Append(line);
    // Rows are named by their number, columns by the header name that the edition service gives
    // for their index.
    ZolUnicodeString name = _orient == Rows ? "" : ZolString(line);
    if (_orient == Rows) ZolQelTableEditionService::TableColumnHeaderNameFromIndex(line, name);
    names.Append(Message(_orient == Rows ? "ColumnPrefix" : "RowPrefix", &name));
  }
  return S_OK;
}

HRESULT ZolEDrwTableSortableTable::GetValueAsString(int item, const ZolString& criterion,
                                                    ZolUnicodeString& value)
{
  const ZolIDrwTable_var table = GetTable();
  ZOL_CHECK_PTR(table, return E_UNEXPECTED);
  const Cell cell = GetCell(item, ToLine(criterion));
  const ZolIDrwText_var text = ZolGetCellText(table, cell.row, cell.column);
  // Without a text in the cell the call fails, and value stays as the caller passed it.
  if (!text) return E_UNEXPECTED;
  ZOL_CHECK_TRUE(SUCCEEDED(text->GetString(value)), return E_UNEXPECTED);
  return S_OK;
}

// ---- what can be sorted

std::optional<ZolEDrwTableSortableTable::Block> ZolEDrwTableSortableTable::FindBlock(
    const ZolIDrwTable_var& table, Cell cell)
{
  Block block;
  if (FAILED(table->GetMergeInfo(cell.row, cell.column, block.first.row, block.first.column, block.rows,
                                 block.columns, &block.content.row, &block.content.column)) ||
      block.rows < 1 || block.columns < 1)
    return std::nullopt;
  return block;
}

bool ZolEDrwTableSortableTable::HasPlainText(const ZolIDrwTable_var& table, Cell cell)
{
  ZolBaseUnknown_var content;
  table->GetCellObject(cell.row, cell.column, content);
  // An object that cannot be asked about parameter links counts as not plain, so the callers
  // refuse it rather than overwrite it.
  const ZolIDrwParmLinks_var links = content;
  ZOL_CHECK_PTR(links, return false);
  return !links->HasParmLinks() && ZolIDrwText_var(content);
}

// Answers S_OK when no item touches a merged block, S_FALSE with a warning when blocks would have
// to be split, and E_FAIL at the first block whose words cannot be copied into its other cells.
HRESULT ZolEDrwTableSortableTable::CanBeSorted(const ZolRawCollint& items, ZolUnicodeString& message)
{
  const ZolIDrwTable_var table = GetTable();
  ZOL_CHECK_PTR(table, return E_UNEXPECTED);
  bool isMerged = false;
  for (const int item : items)
    for (int line = 1, count = Count(table, false); line <= count; ++line)
      if (const auto block = FindBlock(table, GetCell(item, line))) {
        // The content cell is tested, not the one at hand, because its words are what BeforeSort
        // spreads over the block.
        if (!HasPlainText(table, block->content)) return message = Message("UnmergeImpossible"), E_FAIL;
        isMerged = true;
      }
  if (!isMerged) return S_OK;
  message = Message("WarnMergedCells");
  return S_FALSE;
}

// Looks only at the cells where the items cross the criterion's line; one cell without plain text
// is enough to refuse the merge.
HRESULT ZolEDrwTableSortableTable::CanBeMerged(const ZolString& criterion, const ZolRawCollint& items,
                                               ZolUnicodeString& message)
{
  const ZolIDrwTable_var table = GetTable();
  ZOL_CHECK_PTR(table, return E_UNEXPECTED);
  for (const int item : items)
    if (!HasPlainText(table, GetCell(item, ToLine(criterion))))
      return message = Message("MergeImpossible"), E_FAIL;
  return S_OK;
}

HRESULT ZolEDrwTableSortableTable::CanBeSortedWith(const ZolIQelSortableTable_var& other,
                                                   ZolUnicodeString& message)
{
  const ZolIDrwTable_var table = GetTable();
  ZOL_CHECK_PTR(table && other, return E_UNEXPECTED);
  const ZolIDrwTable_var otherTable = other;
  if (!other->IsAKindOf(ClassName())) return message = Message("ErrorNotCompatibleTable"), S_FALSE;
  // Tested after the kind, so a table of another kind gets a message for the user instead of an
  // unexpected error.
  ZOL_CHECK_PTR(otherTable, return E_UNEXPECTED);
  // Both tables are counted along this table's orientation; the other's own is not consulted.
  // Sorting by rows, tables of 5 by 3 and 9 by 3 cells fit together, since only the 3 columns have
  // to agree.
  if (Count(table, false) == Count(otherTable, false)) return S_OK;
  message = Message("ErrorNotCompatibleSize");
  return S_FALSE;
}

// ---- the sort

void ZolEDrwTableSortableTable::WriteIntoOthers(const ZolIDrwTable_var& table, const Block& block,
                                                const ZolUnicodeString& words)
{
  // A block that starts at row 2, column 1 with 2 rows and 3 columns covers rows 2 to 3 and
  // columns 1 to 3. The upper bounds are exclusive.
  for (int row = block.first.row; row < block.first.row + block.rows; ++row)
    for (int column = block.first.column; column < block.first.column + block.columns; ++column) {
      if (row == block.content.row && column == block.content.column) continue;
      if (const ZolIDrwText_var text = ZolGetCellText(table, row, column)) text->SetString(words);
    }
}

/** What a merged block shows is written into each of its cells. */
HRESULT ZolEDrwTableSortableTable::BeforeSort(const ZolRawCollint& items)
{
  const ZolIDrwTable_var table = GetTable();
  const ZolIDrwTableModel_var model = this;
  ZOL_CHECK_PTR(table && model, return E_UNEXPECTED);
  // Starts a fresh list, dropping what an earlier sort may have left. This comes before the early
  // return below, so merges are collected even if the table has no merged blocks now.
  _merges.emplace();
  std::map<std::pair<int, int>, std::pair<Block, ZolUnicodeString>> blocks;  // by their first cells
  std::vector<ZolTableBlock> unmerged;
  for (const int item : items)
    for (int line = 1, count = Count(table, false); line <= count; ++line) {
      const auto block = FindBlock(table, GetCell(item, line));
      if (!block) continue;
      auto& [known, words] = blocks[{block->first.row, block->first.column}];
      // A block is met once for each of its cells that the items cross. The exchange stores it and
      // yields the former value, whose rows are 0 only the first time, so a block of 2 by 2 cells
      // is met up to four times but listed once.
      if (std::exchange(known, *block).rows) continue;
      // The words are read while the block is still merged and its content cell is known.
      const ZolIDrwText_var content = ZolGetCellText(table, block->content.row, block->content.column);
      ZOL_CHECK_TRUE(content && SUCCEEDED(content->GetString(words)), return E_UNEXPECTED);
      unmerged.push_back({block->first.row, block->first.column, block->rows, block->columns});
    }
  if (unmerged.empty()) return S_OK;
  // Splitting comes after all reading and before all writing, so a failed read leaves the table
  // unchanged and the words go into separate cells. The whole block is filled, even the cells
  // outside the given items.
  model->UnmergeBlocks(unmerged);
  for (const auto& [first, found] : blocks) WriteIntoOthers(table, found.first, found.second);
  return S_OK;
}

HRESULT ZolEDrwTableSortableTable::SwitchesTwoItems(int item, const ZolIQelSortableTable_var& other,
                                                    int otherItem)
{
  const ZolIDrwTableModel_var model = this, otherModel = other;
  ZOL_CHECK_PTR(model && otherModel, return E_UNEXPECTED);
  // Within one model a swap is just a new order of its lines; only different models need an
  // exchange.
  if (!model->IsSameModel(otherModel)) return ExchangeItems({item}, other, {otherItem});
  ZolRawCollint order;
  // With 5 items, switching 2 and 4 gives 1, 4, 3, 2, 5. Equal numbers leave the order as it was.
  for (int i = 1, last = GetNbItems(); i <= last; ++i)
    order.Append(i == item ? otherItem : i == otherItem ? item : i);
  return OrderItems(order);
}

HRESULT ZolEDrwTableSortableTable::OrderItems(const ZolRawCollint& order)
{
  const ZolIDrwTableModel_var model = this;
  ZOL_CHECK_PTR(model, return E_UNEXPECTED);
  return _orient == Rows ? model->OrderRows(order) : model->OrderColumns(order);
}

HRESULT ZolEDrwTableSortableTable::ExchangeItems(const ZolRawCollint& items,
                                                 const ZolIQelSortableTable_var& other,
                                                 const ZolRawCollint& otherItems)
{
  const ZolIDrwTableModel_var model = this, otherModel = other;
  const ZolIDrwTable_var table = GetTable(), otherTable = other;
  ZOL_CHECK_PTR(model && otherModel && table && otherTable, return E_UNEXPECTED);
  // The model exchanges rows only, so for columns both tables are transposed before the exchange
  // and again after it.
  const auto transpose = [&] {
    if (_orient == Rows) return;
    table->Transpose(3);
    otherTable->Transpose(3);
  };
  transpose();
  // The result is kept until the tables are turned back, so a failed exchange does not leave them
  // transposed.
  const HRESULT result = model->ExchangeRows(items, otherModel, otherItems);
  transpose();
  return result;
}

HRESULT ZolEDrwTableSortableTable::MergeItems(int first, int last, const ZolString& criterion)
{
  const ZolIDrwTable_var table = GetTable();
  ZOL_CHECK_PTR(table, return E_UNEXPECTED);
  const Cell cell = GetCell(first, ToLine(criterion));
  // Both ends belong to the block: items 3 to 5 make a count of 3.
  const int count = last - first + 1;
  // Merging items 3 to 5 on criterion 2 gives row 3, column 2 with 3 rows and 1 column when rows
  // are sorted, and row 2, column 3 with 1 row and 3 columns when columns are.
  const ZolTableBlock block{cell.row, cell.column, _orient == Rows ? count : 1, _orient == Rows ? 1 : count};
  if (!_merges) return table->MergeCells(block.row, block.column, block.rows, block.columns);
  _merges->push_back(block);
  return S_OK;
}

HRESULT ZolEDrwTableSortableTable::AfterSort()
{
  // Taking the list out ends the sort's collecting, so a later MergeItems acts at once again and a
  // second AfterSort repeats no merge.
  if (const auto merges = std::exchange(_merges, std::nullopt); merges && !merges->empty())
    if (const ZolIDrwTableModel_var model = this) model->MergeBlocks(*merges);
  // Sent after the merges, so that the display is updated from the finished table.
  ZolQozVisuEventsToolbox::DispatchModify(GetTable());
  return S_OK;
}
