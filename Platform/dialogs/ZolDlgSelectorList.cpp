#include "ZolDlgSelectorList.h"

#include <algorithm>

#include "ZolDlgNotifications.h"

ZOL_REGISTER(ZolDlgSelectorList, Implementation, ZolDialog, "ZolNull");

// ---- lines

void ZolDlgSelectorList::SetLine(const ZolUnicodeString& text, int position, int)
{
  ZOL_ENSURE_TRUE(position >= -1 && position <= GetLineCount());
  _lines.insert(position < 0 ? _lines.end() : _lines.begin() + position, Line{{text}});
}

void ZolDlgSelectorList::ClearLines() { _lines.clear(); }

ZolUnicodeString ZolDlgSelectorList::GetCell(int line, int column) const
{
  if (!Has(line) || column < 0 || column >= static_cast<int>(_lines[line].cells.size())) return {};
  return _lines[line].cells[column];
}

void ZolDlgSelectorList::SetCell(int line, int column, const ZolUnicodeString& text)
{
  if (!Has(line)) _lines.resize(line + 1);
  std::vector<ZolUnicodeString>& cells = _lines[line].cells;
  if (column >= static_cast<int>(cells.size())) cells.resize(column + 1);
  cells[column] = text;
}

// ---- selection

void ZolDlgSelectorList::SetMultiple(int on)
{
  _multiple = on != 0;
  if (!_multiple && GetSelectCount() > 1) Select(GetSelect(), true);
}

int ZolDlgSelectorList::GetSelectCount() const
{
  return static_cast<int>(std::ranges::count(_lines, true, &Line::selected));
}

int ZolDlgSelectorList::GetSelect(int rank) const
{
  for (int line = 0; rank >= 0 && line < GetLineCount(); ++line) {
    if (_lines[line].selected && rank-- == 0) return line;
  }
  return -1;
}

void ZolDlgSelectorList::Select(int line, bool alone)
{
  for (int i = 0; i < GetLineCount(); ++i) _lines[i].selected = i == line || (!alone && _lines[i].selected);
}

void ZolDlgSelectorList::SetSelect(int line, int notify)
{
  if (line < GetLineCount()) Select(line, line < 0 || !_multiple);
  EmitIf(notify, GetListSelectNotification());
}

ZolNotification* ZolDlgSelectorList::GetListSelectNotification() const
{
  return GetOwnNotification<ZolDlgListSelectNotification>();
}

ZolNotification* ZolDlgSelectorList::GetListActivateNotification() const
{
  return GetOwnNotification<ZolDlgListActivateNotification>();
}

/** In a list with several selected lines a click adds the line or takes it away. */
ZolDialog::UserAct ZolDlgSelectorList::GetChoiceAct(int line)
{
  if (!Has(line)) return {};
  return [this, line] {
    if (!Has(line)) return;
    if (_multiple)
      _lines[line].selected = !_lines[line].selected;
    else
      Select(line, true);
    Emit(GetListSelectNotification());
  };
}

ZolDialog::UserAct ZolDlgSelectorList::GetDoubleClickAct(int line)
{
  if (!Has(line)) return {};
  return [this, line] {
    Select(line, true);
    Emit(GetListSelectNotification());
    Emit(GetListActivateNotification());
  };
}
