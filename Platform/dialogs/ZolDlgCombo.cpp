/*
 * Keeps a combo's lines, selected index and field text in step. Selecting a line copies its text
 * to the field, and a different field text drops the index. The user's choice runs the same
 * SetSelect as a program's call, but with notification.
 */
#include "ZolDlgCombo.h"

#include "ZolDlgNotifications.h"

ZOL_REGISTER(ZolDlgCombo, Implementation, ZolDialog, "ZolNull");

void ZolDlgCombo::SetSelect(int line, int notify)
{
  if (Has(line)) {
    _select = line;
    _field = _lines[line].text;
  } else if (line < 0 && _select >= 0) {
    // Reached only with a line selected, so a text typed without a selection survives, also in
    // ClearLines.
    _select = -1;
    _field = {};
  }
  EmitIf(notify, GetComboSelectNotification());
}

void ZolDlgCombo::SetLine(const ZolUnicodeString& text, int position, int)
{
  ZOL_ENSURE_TRUE(position >= -1 && position <= GetLineCount());
  if (position < 0) position = GetLineCount();
  _lines.insert(_lines.begin() + position, Line{text, {}});
  if (_select >= position) ++_select;
  if (GetLineCount() == 1 && !(GetStyle() & Editable)) SetSelect(0);
}

ZolUnicodeString ZolDlgCombo::GetLine(int line) const
{
  return Has(line) ? _lines[line].text : ZolUnicodeString();
}

void ZolDlgCombo::SetLineIcon(int line, const ZolString& icon)
{
  ZOL_ENSURE_TRUE(Has(line));
  _lines[line].icon = icon;
}

ZolString ZolDlgCombo::GetLineIcon(int line) const { return Has(line) ? _lines[line].icon : ZolString(); }

void ZolDlgCombo::ClearLines()
{
  SetSelect(-1);
  _lines.clear();
}

void ZolDlgCombo::SetField(const ZolUnicodeString& text)
{
  if (text != _field) _select = -1;
  _field = text;
}

ZolNotification* ZolDlgCombo::GetComboSelectNotification() const
{
  return GetOwnNotification<ZolDlgComboSelectNotification>();
}

ZolDialog::UserAct ZolDlgCombo::GetChoiceAct(int line)
{
  if (!Has(line)) return {};
  return [this, line] { SetSelect(line, 1); };
}
