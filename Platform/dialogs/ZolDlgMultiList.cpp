#include "ZolDlgMultiList.h"

ZOL_REGISTER(ZolDlgMultiList, Implementation, ZolDlgSelectorList, "ZolNull");

void ZolDlgMultiList::SetColumnItem(int column, const ZolUnicodeString& text, int line, int)
{
  ZOL_ENSURE_TRUE(column >= 0 && line >= 0);
  SetCell(line, column, text);
}

void ZolDlgMultiList::SetColumnTextWidth(int column, int characters)
{
  ZOL_ENSURE_TRUE(column >= 0);
  if (column >= static_cast<int>(_columnWidths.size())) _columnWidths.resize(column + 1);
  _columnWidths[column] = characters;
}

int ZolDlgMultiList::GetColumnTextWidth(int column) const
{
  return column >= 0 && column < static_cast<int>(_columnWidths.size()) ? _columnWidths[column] : 0;
}
