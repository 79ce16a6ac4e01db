#include "ZolDlgEditor.h"

#include <algorithm>

#include "ZolDlgNotifications.h"
#include "ZolNumberText.h"

ZOL_REGISTER(ZolDlgEditor, Implementation, ZolDialog, "ZolNull");

// ---- text and numbers

void ZolDlgEditor::ChangeText(const ZolUnicodeString& text)
{
  if (text == _text) return;
  _text = text;
  SetSelection(_start, _end);
  if (!_input.function || _inInput) return;
  _inInput = true;
  _input.function(text, _input.data);
  _inInput = false;
}

void ZolDlgEditor::SetText(const ZolUnicodeString& text, int notify)
{
  ChangeText(text);
  EmitIf(notify, GetEditModifyNotification());
}

double ZolDlgEditor::GetValue() const { return ZolReadNumber<double>(_text); }

void ZolDlgEditor::SetValue(double value, int notify) { SetText(ZolWriteNumber(value), notify); }

int ZolDlgEditor::GetIntegerValue() const { return ZolReadNumber<int>(_text); }

void ZolDlgEditor::SetIntegerValue(int value, int notify) { SetText(ZolWriteNumber(value), notify); }

float ZolDlgEditor::GetFloatValue() const { return ZolReadNumber<float>(_text); }

void ZolDlgEditor::SetFloatValue(float value, int notify) { SetText(ZolWriteNumber(value), notify); }

// ---- lines

static std::vector<ZolUnicodeString> SplitLines(const ZolUnicodeString& text)
{
  std::vector<ZolUnicodeString> lines;
  for (int start = 0, end = 0; end >= 0; start = end + 1) {
    end = text.SearchSubString("\n", start);
    lines.push_back(text.Part(start, end < 0 ? text.GetLengthInChar() : end - start));
  }
  return lines;
}

void ZolDlgEditor::SetLine(const ZolUnicodeString& line, int index)
{
  ZOL_ENSURE_TRUE(index >= 0);
  std::vector<ZolUnicodeString> lines = SplitLines(_text);
  if (index >= static_cast<int>(lines.size())) lines.resize(index + 1);
  lines[index] = line;
  _text = lines.front();
  for (auto next = lines.begin() + 1; next != lines.end(); ++next) _text += "\n" + *next;
  SetSelection(_start, _end);
}

ZolUnicodeString ZolDlgEditor::GetLine(int index) const
{
  const std::vector<ZolUnicodeString> lines = SplitLines(_text);
  return index >= 0 && index < static_cast<int>(lines.size()) ? lines[index] : ZolUnicodeString();
}

// ---- selection and typing

void ZolDlgEditor::GetSelection(int& start, int& end) const
{
  start = _start;
  end = _end;
}

void ZolDlgEditor::SetSelection(int start, int end)
{
  const int length = _text.GetLengthInChar();
  _start = std::clamp(std::min(start, end), 0, length);
  _end = std::clamp(std::max(start, end), 0, length);
}

void ZolDlgEditor::SelectByUser(int start, int end)
{
  SetSelection(start, end);
  Emit(GetSelectionNotification());
}

bool ZolDlgEditor::Replace(int start, int end, const ZolUnicodeString& typed)
{
  if (start == end && typed.IsEmpty()) return true;
  ZolUnicodeString text = _text;
  text.Remove(start, end - start);
  text.Insert(start, typed);
  if (_maxLength > 0 && text.GetLengthInChar() > std::max(_maxLength, _text.GetLengthInChar())) return false;
  if (_verify.function && !_verify.function(text, _verify.data)) return false;

  // The input callback reads the caret where the typing leaves it.
  const int caret = start + typed.GetLengthInChar();
  const bool changed = text != _text;
  _start = _end = caret;
  ChangeText(text);
  if (changed) Emit(GetEditModifyNotification());
  Emit(GetSelectionNotification());
  return true;
}

void ZolDlgEditor::SetFocusKeys(const unsigned* keys, int count)
{
  ZOL_ENSURE_TRUE(count == 0 || keys);
  _focusKeys.assign(keys, keys + count);
}

ZolNotification* ZolDlgEditor::GetEditModifyNotification() const
{
  return GetOwnNotification<ZolDlgEditModifyNotification>();
}

ZolNotification* ZolDlgEditor::GetSelectionNotification() const
{
  return GetOwnNotification<ZolDlgEditSelectionNotification>();
}
