/*
 * Edits a text together with its caret and selection, which live in one state. The program's
 * setters change that state silently. User keys and input first copy it, then edit, and let
 * TellChanges compare the copy with the result and raise events. A changed text also marks the
 * edit as unfinished until Enter or the loss of focus ends it through FinishEdition.
 */
#include "ZolVidCtlTextInput.h"

#include <algorithm>

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolVidCtlTextInput, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_EVENT(ZolVidCtlTextInput, TextChanged, "TextChanged", FromWidget, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolVidCtlTextInput, CursorPositionChanged, "CursorPositionChanged", FromWidget,
              ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolVidCtlTextInput, SelectionChanged, "SelectionChanged", FromWidget, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolVidCtlTextInput, FocusIn, "FocusIn", FromWidget, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolVidCtlTextInput, FocusOut, "FocusOut", FromWidget, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolVidCtlTextInput, EditFinished, "EditFinished", FromWidget, ZolNUVEventArgs);

ZOL_NUV_BUILDER(ZolVidCtlTextInput, "ZolVidCtl")
{
  typedef ZolVidCtlTextInput W;
  builder->AddProperty("Text", "ZolUnicodeString", ZolNUVGet<&W::GetText>, ZolNUVSet<&W::SetText>);
  builder->AddProperty("CursorPosition", "int", ZolNUVGet<&W::GetCursorPosition>,
                       ZolNUVSet<&W::SetCursorPosition>);
  builder->AddProperty("Selection", "ZolVidTextSelection", ZolNUVGet<&W::GetSelection>,
                       ZolNUVSet<&W::Select>);
  builder->AddProperty("ReadOnly", "int", ZolNUVGet<&W::GetReadOnlyFlag>, ZolNUVSet<&W::SetReadOnlyFlag>);
  builder->AddEvent("TextChanged", &W::TextChanged);
  builder->AddEvent("CursorPositionChanged", &W::CursorPositionChanged);
  builder->AddEvent("SelectionChanged", &W::SelectionChanged);
  builder->AddEvent("FocusIn", &W::FocusIn);
  builder->AddEvent("FocusOut", &W::FocusOut);
  builder->AddEvent("EditFinished", &W::EditFinished);
}

void ZolVidCtlTextInput::SetText(const ZolUnicodeString& text)
{
  // An empty text has its caret at the end too, so setting "abc" in an empty editor puts the caret
  // at 3.
  const bool wasAtEnd = _now.caret == _now.text.GetLengthInChar();
  const ZolVidTextSelection selection = _now.selection;
  _now.text = text;
  const int caret = wasAtEnd ? text.GetLengthInChar() : _now.caret;
  Select(selection);
  // This must come after Select, which clamps the old selection to the new text but also moves the
  // caret to its end.
  SetCursorPosition(caret);
}

void ZolVidCtlTextInput::SetCursorPosition(int position)
{
  _now.caret = std::clamp(position, 0, _now.text.GetLengthInChar());
}

// The order of the ends does not matter: in a text of length 4, (9, 2) selects 2 to 4 and puts the
// caret at 4. Equal ends select nothing but still move the caret; a negative one leaves it alone.
void ZolVidCtlTextInput::SetSelection(int start, int end)
{
  ResetSelection();
  if (start < 0 || end < 0) return;
  const int length = _now.text.GetLengthInChar();
  // std::minmax returns references. They refer to start, end or length, which live long enough;
  // passing a computed temporary would leave them dangling.
  const auto [first, last] = std::minmax(std::min(start, length), std::min(end, length));
  if (first < last) _now.selection = {first, last};
  _now.caret = last;
}

void ZolVidCtlTextInput::Insert(const ZolUnicodeString& text)
{
  // Erasing moves the caret to the start of the selection, where the new text belongs: "abcd" with
  // 1 to 3 selected becomes "aXd" with the caret at 2. Without a selection the caret stays.
  Erase(_now.selection.GetStart(), _now.selection.GetEnd());
  _now.text.Insert(_now.caret, text);
  _now.caret += text.GetLengthInChar();
}

void ZolVidCtlTextInput::Erase(int start, int end)
{
  ResetSelection();
  if (start < 0 || start >= end) return;
  _now.text.Remove(start, end - start);
  SetCursorPosition(start);
}

// When extending, the end of the selection opposite the caret stays fixed as the anchor. With 2 to
// 5 selected and the caret at 2, moving to 1 selects 1 to 5; with the caret at 5, moving to 6
// selects 2 to 6. Reaching the anchor leaves no selection.
void ZolVidCtlTextInput::MoveCaret(int position, bool extend)
{
  const bool isBackwards = _now.selection.GetStart() == _now.caret;
  const int anchor = _now.selection == ZolVidTextSelection() ? _now.caret
                     : isBackwards                           ? _now.selection.GetEnd()
                                                             : _now.selection.GetStart();
  ResetSelection();
  SetCursorPosition(position);
  if (extend && anchor != _now.caret)
    _now.selection = {std::min(anchor, _now.caret), std::max(anchor, _now.caret)};
}

// Keeps the column where the other line is long enough. In "ab\ncdef" the caret at 6 is in column
// 3; going up gives 2, the end of "ab". From 1, going down gives 4. Above the first line the
// result is 0, below the last one the text's length.
int ZolVidCtlTextInput::FindLine(int direction) const
{
  const auto startOfLine = [this](int position) {
    while (position > 0 && _now.text[position - 1] != U'\n') --position;
    return position;
  };
  const auto endOfLine = [this](int position) {
    while (position < _now.text.GetLengthInChar() && _now.text[position] != U'\n') ++position;
    return position;
  };
  const int start = startOfLine(_now.caret);
  const int column = _now.caret - start;
  const int other = direction < 0 ? start - 1 : endOfLine(_now.caret) + 1;
  if (other < 0) return 0;
  if (other > _now.text.GetLengthInChar()) return _now.text.GetLengthInChar();
  return std::min(startOfLine(other) + column, endOfLine(startOfLine(other)));
}

bool ZolVidCtlTextInput::OnUserKey(ZolVidKey key, int modifiers)
{
  // Only the deleting keys are barred here; a read-only text can still be walked through and
  // selected with the arrows.
  if (_isReadOnly && (key == ZolVidKeyBackspace || key == ZolVidKeyDelete)) return false;
  const State before = _now;
  const bool extend = modifiers & ZolVidShift;
  const bool hasSelection = _now.selection != ZolVidTextSelection();
  const int start = hasSelection ? _now.selection.GetStart() : _now.caret;
  const int end = hasSelection ? _now.selection.GetEnd() : _now.caret;
  switch (key) {
    // Returning false leaves Enter unhandled, so the containers of this editor can still act on
    // it.
    case ZolVidKeyEnter: FinishEdition(); return false;
    case ZolVidKeyBackspace: Erase(hasSelection ? start : std::max(0, start - 1), end); break;
    case ZolVidKeyDelete: Erase(start, hasSelection ? end : end + 1); break;
    // Without Shift, an arrow collapses a selection to the end it points at: with 2 to 5 selected,
    // Left goes to 2 and Right to 5.
    case ZolVidKeyLeft: MoveCaret(hasSelection && !extend ? start : _now.caret - 1, extend); break;
    case ZolVidKeyRight: MoveCaret(hasSelection && !extend ? end : _now.caret + 1, extend); break;
    case ZolVidKeyUp: MoveCaret(FindLine(-1), extend); break;
    case ZolVidKeyDown: MoveCaret(FindLine(1), extend); break;
    default: return false;
  }
  TellChanges(before);
  return true;
}

bool ZolVidCtlTextInput::OnUserInput(const ZolUnicodeString& text)
{
  if (_isReadOnly) return false;
  const State before = _now;
  Insert(text);
  TellChanges(before);
  return true;
}

// The three comparisons are made before anything is told, because a handler may change the state
// again. Typing over a selection raises TextChanged and SelectionChanged; CursorPositionChanged is
// raised only when the selection stayed the same.
void ZolVidCtlTextInput::TellChanges(const State& before)
{
  const bool text = !(_now.text == before.text);
  const bool caret = _now.caret != before.caret;
  const bool selection = !(_now.selection == before.selection);
  if (text) AnnounceChange("Text");
  if (caret) AnnounceChange("CursorPosition");
  if (selection) AnnounceChange("Selection");
  if (text) {
    // Set before the event, so that a handler that moves the focus away still finds an edit to
    // finish.
    _isUnfinished = true;
    OnUserEdited();
    Raise(TextChanged());
  }
  if (selection)
    Raise(SelectionChanged());
  else if (caret)
    Raise(CursorPositionChanged());
}

void ZolVidCtlTextInput::FinishEdition()
{
  // The flag is cleared before listeners are told, so a handler that takes the focus away does not
  // finish the same edit twice. Enter followed by leaving the editor also tells it once.
  if (!std::exchange(_isUnfinished, false)) return;
  OnUserFinished();
  Raise(EditFinished());
}

void ZolVidCtlTextInput::OnUserFocusIn() { Raise(FocusIn()); }

void ZolVidCtlTextInput::OnUserFocusOut()
{
  FinishEdition();
  Raise(FocusOut());
}
