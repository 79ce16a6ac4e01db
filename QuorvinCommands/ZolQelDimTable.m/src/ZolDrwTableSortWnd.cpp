/*
 * Lets the user pick the columns to sort by and turns them into signed column numbers when the
 * window is closed. Build makes the rows and must come before SetCriteriaNames, which fills the
 * combos of the rows that exist. ValidateCriteria then either hides the window or, through Refuse,
 * shows a notice and leaves it open.
 */
#include "ZolDrwTableSortWnd.h"

#include <cstdlib>

#include "ZolDlgCombo.h"
#include "ZolDlgFrame.h"
#include "ZolDlgLabel.h"
#include "ZolDlgNotify.h"
#include "ZolDlgRadioButton.h"
#include "ZolDrwPropertiesTitle.h"
#include "ZolNotice.h"

ZOL_REGISTER(ZolDrwTableSortWnd, Implementation, ZolFrmDialog, "ZolNull");

ZolDrwTableSortWnd::ZolDrwTableSortWnd(ZolDialog* parent) : ZolFrmDialog(parent, ClassName(), 0x11440200) {}

// ---- widgets

void ZolDrwTableSortWnd::Build(int rows)
{
  // A number out of range is clamped: 0 gives one row, 12 gives eight.
  for (int i = 1; i <= std::clamp(rows, 1, 8); ++i) AddRow(i);
  AddAnalyseNotificationCB(this, GetWindCloseNotification(), &ZolDrwTableSortWnd::ValidateCriteria);
  AddAnalyseNotificationCB(this, GetDiaCLOSENotification(), &ZolDrwTableSortWnd::ValidateCriteria);
}

void ZolDrwTableSortWnd::AddRow(int number)
{
  constexpr unsigned Fill = 30;
  const int line = 2 * (number - 1);
  auto* const title = new ZolDrwPropertiesTitle(this, "sortTitle", 1);
  title->SetTitle(GetResourceText(number == 1 ? "SORT_BY" : "THEN_BY"));
  title->PlaceInGrid(line, 0, 1, 1, Fill);
  auto* const frame = new ZolDlgFrame(this, "sortFrame", 0x80000);
  frame->PlaceInGrid(line + 1, 0, 1, 1, Fill);

  auto* const combo = new ZolDlgCombo(frame, "sortCombo", 0x40000);
  combo->PlaceInGrid(0, 0, 1, 1, Fill);
  AddAnalyseNotificationCB(combo, combo->GetComboSelectNotification(), &ZolDrwTableSortWnd::OnComboSelect);
  auto* const space = new ZolDlgLabel(frame, "labelSpace");
  space->SetTitle("   ");
  space->PlaceInGrid(0, 1, 1, 1, Fill);
  const auto addOrder = [&](const char* name, const char* key, int row) {
    auto* const button = new ZolDlgRadioButton(frame, name);
    button->SetTitle(GetResourceText(key));
    button->PlaceInGrid(row, 2, 1, 1, Fill);
    return button;
  };
  // Only the ascending button is kept; GetIndex takes it as descending when that one is not
  // checked.
  _rows.push_back({combo, addOrder("radioAsc", "ASCENDING", 0)});
  _rows.back().ascending->SetState(ZolDlgCheck);
  addOrder("radioDes", "DESCENDING", 1);
}

void ZolDrwTableSortWnd::SetCriteriaNames(const ZolListValZolUnicodeString& names)
{
  for (const Row& row : _rows) {
    row.combo->ClearLines();
    row.combo->SetLine(GetResourceText("NONE"));
    for (const ZolUnicodeString& name : names) row.combo->SetLine(name);
  }
}

// ---- the user

void ZolDrwTableSortWnd::OnComboSelect(ZolCommand* sender, ZolNotification*, void*)
{
  auto* const combo = dynamic_cast<ZolDlgCombo*>(sender);
  if (!combo) return;
  // Choosing NONE clears the selection; GetIndex turns the -1 back into 0.
  if (combo->GetSelect() == 0) combo->SetSelect(-1);
  _hasChosen = true;
}

int ZolDrwTableSortWnd::GetIndex(const Row& row)
{
  const int index = std::max(row.combo->GetSelect(), 0);
  return row.ascending->GetState() == ZolDlgCheck ? index : -index;
}

void ZolDrwTableSortWnd::ValidateCriteria(ZolCommand*, ZolNotification*, void*)
{
  _sortIndexes.RemoveAll();
  const bool hasCriteria = !_rows.empty() && _rows.front().combo->GetLineCount() > 1;
  // Nothing chosen, or nothing to choose but NONE, means no sorting: the list stays empty.
  if (!_hasChosen || !hasCriteria) return SetVisibility(ZolDlgHide);
  // The first row must name a column, whereas later rows may stay empty.
  if (!GetIndex(_rows.front())) return Refuse();
  for (const Row& row : _rows) {
    const int index = GetIndex(row);
    if (!index) continue;
    // Both signs are looked for, since 2 and -2 are the same column.
    if (_sortIndexes.Locate(index) || _sortIndexes.Locate(-index)) return Refuse();
    _sortIndexes.Append(index);
  }
  SetVisibility(ZolDlgHide);
}

void ZolDrwTableSortWnd::Refuse()
{
  ZolShowNotice("Information", GetResourceText("WrongSortCriteria"), GetResourceText("Title"),
                ZolDlgNotify::Information);
}
