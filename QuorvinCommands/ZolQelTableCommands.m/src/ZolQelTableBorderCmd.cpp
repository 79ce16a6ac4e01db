/*
 * Changes the border lines of the selected cells, or of whole tables when no cell is selected. The
 * choice picks a row of Operations, which says what happens to each kind of line in the block.
 * CollectObjects gathers the tables, and ProcessObjects first works out which lines are already
 * there everywhere and then rewrites the cells one by one. The lines of a cell are bits of one
 * integer, as in Line.
 */
#include <optional>

#include "ZolChangeablePaths.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTable.h"
#include "ZolPathElement.h"
#include "ZolQelOneShotCmdAdapt.h"
#include "ZolSO.h"

namespace {

/** The lines of a cell, as the table keeps them. */
enum Line : int { Left = 1, Top = 2, Right = 4, Bottom = 8, Falling = 16, Rising = 32 };

// Toggle is no final change: Apply turns it into Set or Invert first.
enum Change : int {
  Clear = 0,
  Set = 1,
  Leave = 2,
  Invert = 3,
  Toggle = 4  // sets the line everywhere when it is missing somewhere, else inverts it
};

/** What happens to the lines of a block of cells. */
struct Operation {
  // Operations is filled by position, so the order here matters. Note that rising comes before
  // falling, the other way round than in Line.
  Change top, innerHorizontal, bottom, left, innerVertical, right, rising, falling;
};

// Choice n uses the row at index n - 1. Choice 7, for example, sets the four outer lines and
// clears the inner ones, which frames the block; choice 8 does the reverse. Diagonals change with
// choices 11 and 12 only.
constexpr Operation Operations[] = {
    {Leave, Leave, Toggle, Leave, Leave, Leave, Leave, Leave},
    {Toggle, Leave, Leave, Leave, Leave, Leave, Leave, Leave},
    {Leave, Leave, Leave, Toggle, Leave, Leave, Leave, Leave},
    {Leave, Leave, Leave, Leave, Leave, Toggle, Leave, Leave},
    {Clear, Clear, Clear, Clear, Clear, Clear, Leave, Leave},
    {Set, Set, Set, Set, Set, Set, Leave, Leave},
    {Set, Clear, Set, Set, Clear, Set, Leave, Leave},
    {Clear, Set, Clear, Clear, Set, Clear, Leave, Leave},
    {Clear, Set, Clear, Clear, Clear, Clear, Leave, Leave},
    {Clear, Clear, Clear, Clear, Set, Clear, Leave, Leave},
    {Leave, Leave, Leave, Leave, Leave, Leave, Leave, Toggle},
    {Leave, Leave, Leave, Leave, Leave, Leave, Toggle, Leave},
};
constexpr int Choices = std::size(Operations);

struct Block {
  int row1 = 0, column1 = 0, row2 = 0, column2 = 0;
  bool isSelected = false;  // else it is the whole table
};

// Rows and columns count from 1 and both ends belong to the block. Without an editor, or without
// selected cells, the block is the whole table.
Block GetBlock(const ZolIDrwTable_var& table)
{
  Block block{1, 1};
  table->GetNumberOfRows(block.row2);
  table->GetNumberOfColumns(block.column2);
  const ZolIDftTableEditor_var editor = table;
  ZOL_CHECK_HANDLER(editor, return block);
  block.isSelected = editor->IsCellSelected();
  if (block.isSelected) editor->GetSelection(block.row1, block.column1, block.row2, block.column2);
  return block;
}

// Goes down each column in turn. A cell whose lines cannot be read is skipped and the rest are
// still visited.
template <class Visit>
void VisitCells(const ZolIDrwTable_var& table, const Block& block, Visit visit)
{
  for (int column = block.column1; column <= block.column2; ++column)
    for (int row = block.row1; row <= block.row2; ++row) {
      int lines = 0;
      ZOL_CHECK_TRUE(SUCCEEDED(table->GetCellBorder(row, column, lines)), continue);
      visit(row, column, lines);
    }
}

/** The lines that every selected cell has; of whole tables only the outer ones count. A single cell has them all, so that its
 * own are inverted. */
int GetCommonLines(const std::vector<ZolIDrwTable_var>& tables)
{
  // Starts with all bits set, so that each cell can only take lines away.
  int common = ~0;
  const Block first = GetBlock(tables.front());
  // Only the first table is asked for a selection; if it has one, the other tables do not count.
  if (first.isSelected) {
    if (first.row1 == first.row2 && first.column1 == first.column2) return common;
    VisitCells(tables.front(), first, [&common](int, int, int lines) { common &= lines; });
    return common;
  }
  for (const ZolIDrwTable_var& table : tables) {
    const Block block = GetBlock(table);
    VisitCells(table, block, [&](int row, int column, int lines) {
      int counting = Falling | Rising;
      if (column == block.column1) counting |= Left;
      if (column == block.column2) counting |= Right;
      if (row == block.row1) counting |= Top;
      if (row == block.row2) counting |= Bottom;
      // Lines that do not count are forced to 1 and so cannot spoil the result. In a 2 by 2 table,
      // cell (1,1) with just its left line takes Top and the diagonals out of common, but not
      // Right or Bottom, which are inner lines there.
      common &= lines | ~counting;
    });
  }
  return common;
}

// With Left and Right set, lines is 5. Toggling Top while common lacks it sets the bit and gives
// 7; if common has Top, a cell with 7 goes back to 5.
int Apply(int lines, Line line, Change change, int common)
{
  if (change == Toggle) change = common & line ? Invert : Set;
  switch (change) {
    case Clear: return lines & ~line;
    case Set: return lines | line;
    case Invert: return lines ^ line;
    default: return lines;
  }
}

}  // namespace

/** Draws or removes border lines of the selected cells, or of whole tables. */
class ZolQelTableBorderCmd : public ZolQelOneShotCmdAdapt {
  ZOL_CLASS(ZolQelTableBorderCmd);
  ZOL_CATALOG(ZolQelTableBorderCmd, ZolStateCommand);

public:
  /** A choice from 1 to 12; without one nothing happens. */
  explicit ZolQelTableBorderCmd(const int* choice) : ZolQelOneShotCmdAdapt(ClassName(), 0, ZolSharedCommand)
  {
    if (choice) _choice = *choice;
    _takesLocked = true;  // the user hears of them
  }

  ZolPathElementAgent* CreateSelectionAgent() override { return nullptr; }
  HRESULT CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list) override;
  HRESULT ProcessObjects(ZolListValZolBaseUnknown_var& list) override;

private:
  std::optional<int> _choice;
};
ZOL_REGISTER(ZolQelTableBorderCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelTableBorderCmd, const int*);

HRESULT ZolQelTableBorderCmd::CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list)
{
  if (!_choice) return S_FALSE;
  ZOL_CHECK_PTR(path && path->GetLeafElement(), return E_UNEXPECTED);
  // Another kind of object is passed over without an error. The result depends on the whole list,
  // so tables gathered earlier still count.
  if (const ZolIDrwTable_var table = path->GetLeafElement()) list.Append(table);
  return list.Size() ? S_OK : S_FALSE;
}

HRESULT ZolQelTableBorderCmd::ProcessObjects(ZolListValZolBaseUnknown_var& list)
{
  // _choice is read without a test because CollectObjects gathers nothing when there is none.
  if (*_choice < 1 || *_choice > Choices) {
    ZolCheckFailed("", "Error Selection");
    return S_OK;
  }
  const Operation& operation = Operations[*_choice - 1];
  std::vector<ZolIDrwTable_var> tables;
  // Locate counts from 1, so 0 or less means that the path leads to no collected table.
  const auto isTable = [&](const ZolPathElement& path) { return list.Locate(path.GetLeafElement()) > 0; };
  for (const ZolVar<ZolPathElement>& path : ZolGetChangeablePaths(*GetEditor()->GetCSO(), isTable))
    tables.push_back(path->GetLeafElement());
  // Has to come before the first change: lines already written would otherwise alter what a toggle
  // does to the later cells.
  const int common = GetCommonLines(tables);
  for (const ZolIDrwTable_var& table : tables) {
    const Block block = GetBlock(table);
    VisitCells(table, block, [&](int row, int column, int lines) {
      int changed = lines;
      const auto apply = [&](Line line, Change change) { changed = Apply(changed, line, change, common); };
      apply(Rising, operation.rising);
      apply(Falling, operation.falling);
      // An inner line belongs to two cells, as the bottom of one and the top of the next. Both
      // take innerHorizontal, so they agree. In a block of one row, top and bottom are both outer
      // and innerHorizontal is not used.
      apply(Top, row == block.row1 ? operation.top : operation.innerHorizontal);
      apply(Bottom, row == block.row2 ? operation.bottom : operation.innerHorizontal);
      apply(Left, column == block.column1 ? operation.left : operation.innerVertical);
      apply(Right, column == block.column2 ? operation.right : operation.innerVertical);
      if (changed != lines) ZOL_CHECK_TRUE(SUCCEEDED(table->SetCellBorder(row, column, changed)));
    });
    ZolDfsVisuEventsToolbox::DispatchModify(table);
  }
  return S_OK;
}
