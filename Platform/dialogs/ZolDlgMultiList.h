#pragma once
#include "ZolDlgSelectorList.h"

/** List with columns. Lines and columns count from 0; the first column holds the lines of the plain list. */
class ZolDlgMultiList : public ZolDlgSelectorList {
  ZOL_CLASS(ZolDlgMultiList);

public:
  using ZolDlgSelectorList::ZolDlgSelectorList;

  void SetColumnTitles(const ZolListValZolUnicodeString& titles) { _titles = titles; }
  const ZolListValZolUnicodeString& GetColumnTitles() const { return _titles; }
  /** Makes the lines that are missing up to `line`. */
  void SetColumnItem(int column, const ZolUnicodeString& text, int line, int action = 64);
  /** Empty outside. */
  ZolUnicodeString GetColumnItem(int column, int line) const { return GetCell(line, column); }

  void SetVisibleColumnCount(int count) { _visibleColumns = count; }
  int GetVisibleColumnCount() const { return _visibleColumns; }
  void SetVisibleLineCount(int count) { _visibleLines = count; }
  int GetVisibleLineCount() const { return _visibleLines; }
  void SetColumnTextWidth(int column, int characters);
  /** 0 for a column without a width of its own. */
  int GetColumnTextWidth(int column) const;

private:
  ZolListValZolUnicodeString _titles;
  std::vector<int> _columnWidths;
  int _visibleColumns = 0;
  int _visibleLines = 0;
};
