#include "ZolTextEditing.h"

#include <cstdio>

#include "ZolColorMap.h"
#include "ZolDrwAnnotServicesDSA.h"
#include "ZolDrwTextNotifications.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolQesToolbox.h"
#include "ZolQozVisuEventsToolbox.h"
#include "ZolTextEditorNotifs.h"
#include "ZolViewer.h"

namespace {

constexpr int Carets = 1;  // the kind of positions
constexpr int FrameColorIndex = 253;

constexpr unsigned Pack(unsigned r, unsigned g, unsigned b, unsigned alpha)
{
  return r << 24 | g << 16 | b << 8 | alpha;
}

}  // namespace

// ---- life

ZolTextEditing::ZolTextEditing(ZolCommand* editor, ZolTextEditorField* field, const ZolIDrwText_var& text,
                               eTextCmdExecutionContext context)
    : _editor(editor), _field(field), _text(text), _subString(text), _context(context)
{
  const ZolIDrwPropTBManager_var toolbar = editor->GetEditor();
  ZOL_ENSURE_HANDLER(toolbar);
  toolbar->SetWorkMode(ZolDrwTbEdition);
  toolbar->SetEditionFlag(IsEdition());
}

bool ZolTextEditing::Open()
{
  if (const ZolIDrwPropTBManager_var toolbar = _editor->GetEditor())
    toolbar->SetCurrentElement(_text, IsEdition());
  ZolViewer* const viewer = ZolQesToolbox::GetViewerFromCurrentWindow();
  ZOL_CHECK_PTR(viewer, return false);
  unsigned r = 32, g = 70, b = 104;
  const unsigned ground = Pack(r, g, b, 150);
  if (const ZolColorMap* const colors = viewer->GetZolColormap()) colors->GetColor(FrameColorIndex, r, g, b);
  ZolQozVisuEventsToolbox::DispatchNotification(_text,
                                                ZolDrwTextSwitchToEditMode(_text, ground, Pack(r, g, b, 0)));
  return true;
}

void ZolTextEditing::Close()
{
  if (!_listener) return;
  ZolQozVisuEventsToolbox::DispatchNotification(_text, ZolDrwTextResetEditMode(_text));
  _listener->Disconnect();
  _editor->RemoveAllAnalyseNotificationCB(_listener);
  std::exchange(_listener, nullptr)->RequestDelayedDestruction();
}

std::vector<ZolNotification*> ZolTextEditing::CreateListener()
{
  ZOL_CHECK_HANDLER(_text, return {});
  ZOL_CHECK_TRUE(!_listener, return {});
  _listener = new ZolDrwTextModelListener(_editor, "TextEditorModelListener");
  _listener->AssociateTo(_text);
  return {
      _listener->GetAfterUndoRedoNotification(),          _listener->GetAfterSymbolInsertionNotification(),
      _listener->GetAfterFrameModifNotification(),        _listener->GetAfterParmLinkInsertionNotification(),
      _listener->GetAfterParmLinkSelectionNotification(), _listener->GetAfterRefreshNotification(),
      _listener->GetAfterSelectionChangeNotification()};
}

ZolUnicodeString ZolTextEditing::GetString() const
{
  ZOL_CHECK_HANDLER(_text, return {});
  return _text->GetString();
}

// ---- selection

ZolTextRange ZolTextEditing::GetCurrent() const
{
  ZolTextRange range;
  if (_subString) _subString->GetCurrentSubstring(range.start, range.end, Carets);
  return range;
}

void ZolTextEditing::SetCurrentSubstring(const ZolTextRange& range, unsigned long mode)
{
  _range = range;
  if (mode & InText && _subString) _subString->SetCurrentSubstring(range.start, range.end, Carets);
  if (mode & InToolbar)
    if (const ZolIDrwPropTBManager_var toolbar = _editor->GetEditor()) toolbar->Update(0);
  if (mode & InField) ShowRange();
}

void ZolTextEditing::SelectFirstRange(unsigned long mode)
{
  const int length = GetString().GetLengthInChar();
  switch (_context) {
    case EditText:
    case EditLabelText: return SetCurrentSubstring({0, length}, mode);
    case EditCellFromString:
    case EditCell: return GoToEnd(mode);
    case CreateTextWithLeader:
    case CreateFreeText:
    case CreateTextInSheet: return SetCurrentSubstring(_field->GetFieldRange(), InText);
  }
  ZolCheckFailed("", "Unknown enum");
}

void ZolTextEditing::GoToEnd(unsigned long mode)
{
  const int length = GetString().GetLengthInChar();
  SetCurrentSubstring({length, length}, mode);
}

void ZolTextEditing::OnSelection()
{
  if (_isFieldSet) return;
  if (!_isFieldIgnored) {
    const ZolTextRange selection = _field->GetFieldRange();
    const bool isNews = !_hasJustTyped && selection != _lastSelection;
    SetCurrentSubstring(selection, isNews ? InText | InToolbar : InText);
    _lastSelection = selection;
  }
  _hasJustTyped = false;
}

// ---- input

bool ZolTextEditing::Delete(const ZolTextRange& range)
{
  // Links and symbols go as a whole: the text widens the range to them.
  _subString->SetCurrentSubstring(range.start, range.end, Carets);
  return GetCurrent() == range && SUCCEEDED(_subString->Replace(""));
}

bool ZolTextEditing::Write(const ZolTextChange& change, const ZolUnicodeString& text)
{
  _subString->SetCurrentSubstring(change.range.start, change.range.end, Carets);
  if (change.kind == ZolTextChange::Replacement) _subString->PrepareReplacement("");
  return SUCCEEDED(_subString->Replace(text));
}

void ZolTextEditing::ShowString()
{
  const bool before = std::exchange(_isFieldSet, true);
  _field->ShowString();
  _isFieldSet = before;
}

void ZolTextEditing::ShowRange()
{
  const bool before = std::exchange(_isFieldSet, true);
  _field->ShowRange(_range);
  _isFieldSet = before;
}

void ZolTextEditing::Refuse(unsigned long mode)
{
  ShowString();
  SetCurrentSubstring(GetCurrent(), mode);
}

void ZolTextEditing::OnInput()
{
  if (_isFieldSet || _isFieldIgnored || !_text || !_subString) return;
  const ZolTextChange change =
      ZolFindTextChange(GetString(), _range, _field->GetFieldString(), _field->GetFieldRange());
  if (change.kind == ZolTextChange::None) return;

  if (change.kind == ZolTextChange::Deletion) {
    if (!Delete(change.range)) {
      std::fputc('\a', stderr);
      return Refuse(InField | InToolbar);
    }
  } else {
    ZolUnicodeString text = change.text;
    const bool canBeCleaned = change.kind == ZolTextChange::Insertion;
    if (!ZolDrwAnnotServicesDSA::ValidTextString(text) &&
        !(canBeCleaned && ZolDrwAnnotServicesDSA::CleanTextString(change.text, text)))
      return Refuse(InField);
    if (!Write(change, text)) return Refuse(InField);
  }

  // What was typed over a part of a link has replaced all of it, and tabulations have become blanks.
  const bool isShown = _field->GetFieldString() == GetString();
  if (!isShown) ShowString();
  SetCurrentSubstring(isShown ? change.selection : GetCurrent(), InText | InField);
  _hasJustTyped = true;
  Tell(ZolTake(new ZolDrwTextInputNotification));
}

// ---- the text by other hands

void ZolTextEditing::OnTextEvent(ZolNotification* event)
{
  if (!event || !_text || !_subString || !_listener) return;
  const int length = GetString().GetLengthInChar();
  auto [start, end] = GetCurrent();
  unsigned long mode = 0;

  if (event == _listener->GetAfterUndoRedoNotification()) {
    start = end = ZolFindCaret(_field->GetFieldString(), GetString(), _range.end);
    ShowString();
    Tell(event);
    mode = InText | InField | InToolbar;
  } else if (event == _listener->GetAfterSymbolInsertionNotification()) {
    ShowString();
    Tell(ZolTake(new ZolDrwTextInputNotification));
    start = end = start + 1;
    mode = InText | InField | InToolbar;
  } else if (event == _listener->GetAfterParmLinkSelectionNotification()) {
    mode = _field->GetFieldRange() == _lastSelection ? InField : InField | InToolbar;
  } else if (event == _listener->GetAfterParmLinkInsertionNotification()) {
    start = end = end + length - _field->GetFieldString().GetLengthInChar();
    Tell(ZolTake(new ZolDrwTextInputNotification));
    ShowString();
    mode = InField | InToolbar;
  } else if (event == _listener->GetAfterSelectionChangeNotification()) {
    mode = InField | InToolbar;
  }
  SetCurrentSubstring({start, end}, mode);
  _isFieldIgnored = false;
}

// ---- subscribers

void ZolTextEditing::Tell(ZolNotification* notification)
{
  if (ZolCallbackManager* const subscribers = _editor->GetCallbackManager())
    subscribers->DispatchCallbacks(notification, _editor);
}

void ZolTextEditing::OnEnd(unsigned char fromOK) { Tell(ZolTake(new TextEditorCloseNotif(fromOK))); }
