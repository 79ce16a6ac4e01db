#pragma once
#include "ZolDialog.h"

/** List of lines with a field that shows the selected one. The user can type there with style bit 0x100000. */
class ZolDlgCombo : public ZolDialog {
  ZOL_CLASS(ZolDlgCombo);

public:
  using ZolDialog::ZolDialog;
  static constexpr uint64_t Editable = 0x100000;

  /** From 0; -1 for none. */
  int GetSelect() const { return _select; }
  /** A negative line clears the selection; one beyond the last leaves it, since a remembered one may be stale. */
  void SetSelect(int line, int notify = 0);

  /** Appends at position -1, else inserts. The first line of a combo that is not editable is selected at once. */
  void SetLine(const ZolUnicodeString& text, int position = -1, int action = 64);
  /** Empty outside. */
  ZolUnicodeString GetLine(int line) const;
  int GetLineCount() const { return static_cast<int>(_lines.size()); }
  void SetLineIcon(int line, const ZolString& icon);
  ZolString GetLineIcon(int line) const;
  void ClearLines();

  ZolUnicodeString GetField() const { return _field; }
  /** A text other than the selected line's clears the selection. */
  void SetField(const ZolUnicodeString& text);
  void ClearField() { SetField({}); }

  ZolNotification* GetComboSelectNotification() const;

  void SetVisibleTextWidth(int characters) { _textWidth = characters; }
  int GetVisibleTextWidth() const { return _textWidth; }
  void SetDropDownWidth(int width) { _dropDownWidth = width; }
  int GetDropDownWidth() const { return _dropDownWidth; }
  void SetVisibleLineCount(int count) { _visibleLines = count; }
  int GetVisibleLineCount() const { return _visibleLines; }

protected:
  UserAct GetChoiceAct(int line) override;

private:
  struct Line {
    ZolUnicodeString text;
    ZolString icon;
  };

  bool Has(int line) const { return line >= 0 && line < GetLineCount(); }

  std::vector<Line> _lines;
  int _select = -1;
  ZolUnicodeString _field;
  int _textWidth = 0;
  int _dropDownWidth = 0;
  int _visibleLines = 0;
};
