#pragma once
#include "ZolDialog.h"

/** List of lines, of which one or, with SetMultiple(1), any number is selected. */
class ZolDlgSelectorList : public ZolDialog {
  ZOL_CLASS(ZolDlgSelectorList);

public:
  using ZolDialog::ZolDialog;

  /** Appends at position -1, else inserts. */
  void SetLine(const ZolUnicodeString& text, int position = -1, int action = 64);
  /** Empty outside. */
  ZolUnicodeString GetLine(int line) const { return GetCell(line, 0); }
  int GetLineCount() const { return static_cast<int>(_lines.size()); }
  void ClearLines();

  void SetMultiple(int on);
  int GetSelectCount() const;
  /** The selected line of that rank, both from 0; -1 for none. */
  int GetSelect(int rank = 0) const;
  /** -1 clears the selection; a line beyond the last leaves it. */
  void SetSelect(int line, int notify = 0);
  void ClearSelect() { SetSelect(-1); }

  ZolNotification* GetListSelectNotification() const;
  /** Sent by a double click, after the select notification. */
  ZolNotification* GetListActivateNotification() const;

  void SetVisibleTextWidth(int characters) { _textWidth = characters; }
  int GetVisibleTextWidth() const { return _textWidth; }
  void SetVisibleTextHeight(int lines) { _textHeight = lines; }
  int GetVisibleTextHeight() const { return _textHeight; }

protected:
  UserAct GetChoiceAct(int line) override;
  UserAct GetDoubleClickAct(int line) override;

  ZolUnicodeString GetCell(int line, int column) const;
  void SetCell(int line, int column, const ZolUnicodeString& text);

private:
  struct Line {
    std::vector<ZolUnicodeString> cells;
    bool selected = false;
  };

  bool Has(int line) const { return line >= 0 && line < GetLineCount(); }
  void Select(int line, bool alone);

  std::vector<Line> _lines;
  bool _multiple = false;
  int _textWidth = 0;
  int _textHeight = 0;
};
