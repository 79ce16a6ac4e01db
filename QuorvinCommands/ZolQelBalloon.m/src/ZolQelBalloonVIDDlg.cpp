/*
 * Panel that keeps a line editor and an annotation text in step, in both directions. What the user
 * types is compared with the text, written into it as one replacement and copied back to the
 * editor if the text made something else of it. Changes from elsewhere, such as undo or an
 * inserted symbol, arrive through a listener that SetText connects and ResetText disconnects, so
 * ResetText belongs between two calls of SetText. The last known selection is kept in _range and
 * is the starting point for working out the next change. After a change the font size may be
 * fitted to the frame.
 */
#include "ZolQelBalloonVIDDlg.h"

#include <cstdio>

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrwCpxText2DBagRep.h"
#include "ZolDrwStdServices.h"
#include "ZolDrwTextModelListener.h"
#include "ZolFrmEditor.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDrwAnnFrame.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwText.h"
#include "ZolIDrwTextProperties.h"
#include "ZolISpecObject.h"
#include "ZolMsgCatalog.h"
#include "ZolVidCtlCheckBox.h"
#include "ZolVidCtlLineEditor.h"

static constexpr int Carets = 1;  // the kind of positions

// ---- the widgets

void ZolQelBalloonVIDDlg::BuildWidgetContainer()
{
  typedef ZolQelBalloonVIDDlg Self;
  const auto message = [](const char* key) {
    return ZolMsgCatalog::BuildMessage("ZolQelBalloonVIDDlg", key);
  };
  CreateGrid();
  AddLabel("Label", 18, message("LabelText"));

  _editor = ZolVidCtlLineEditor::CreateEditor(_widgetContainer, "Editor");
  ZOL_ENSURE_PTR(_editor);
  _editor->SetMinimumDimension({100, 18});
  _editor->SetDimension({100, 18});
  AddFree(_editor);
  _editor->AddHandler(ZolVidCtlTextInput::TextChanged(),
                      ZolNUVMethodHandler(this, &Self::OnEditorTextChanged));
  // Both events lead to the same handler, since a moved caret and a changed selection alike have
  // to reach _range before the next text change is worked out from it.
  for (ZolNUVEvent* event :
       {ZolVidCtlTextInput::CursorPositionChanged(), ZolVidCtlTextInput::SelectionChanged()})
    _editor->AddHandler(event, ZolNUVMethodHandler(this, &Self::OnEditorCursorChanged));

  _autofitBox = ZolVidCtlCheckBox::CreateCheckBox(_widgetContainer, "Autofit");
  ZOL_ENSURE_PTR(_autofitBox);
  _autofitBox->SetMinimumDimension({60, 18});
  _autofitBox->SetLabel(message("Autofit"));
  AddStretched(_autofitBox);
  _autofitBox->AddHandler(ZolVidCtlButton::Click(), ZolNUVMethodHandler(this, &Self::OnAutofitClick));
}

// ---- the text

HRESULT ZolQelBalloonVIDDlg::SetText(ZolISpecObject* text)
{
  _text = text;
  ZOL_CHECK_PTR(_text && _editor, return E_UNEXPECTED);
  // The editor is filled before the selection is set, because SetSelectionRange limits the range
  // to what the editor holds.
  _editor->SetText(GetString());
  SetSelectionRange({0, GetString().GetLengthInChar()}, Everywhere);
  ConnectTextModelListener();
  UpdateAutofitAvailability();
  return S_OK;
}

HRESULT ZolQelBalloonVIDDlg::ResetText()
{
  // Disconnecting also clears _listener, which ConnectTextModelListener requires before it will
  // make another.
  DisconnectTextModelListener();
  _text = nullptr;
  return S_OK;
}

HRESULT ZolQelBalloonVIDDlg::SetFocusOnEditor()
{
  ZOL_CHECK_PTR(_editor, return E_UNEXPECTED);
  // Everything is selected, so the first thing typed replaces the old content.
  _editor->SetSelection(0, _editor->GetText().GetLengthInChar());
  _editor->SetFocus();
  return S_OK;
}

ZolUnicodeString ZolQelBalloonVIDDlg::GetString() const
{
  ZolUnicodeString string;
  // Without a text the result is an empty string.
  if (_text) _text->GetString(string);
  return string;
}

// ---- the selection

ZolTextRange ZolQelBalloonVIDDlg::GetEditorRange() const
{
  const ZolVidTextSelection& selection = _editor->GetSelection();
  const int caret = _editor->GetCursorPosition();
  // A selection equal to a default one means that nothing is selected. The caret then stands in as
  // a range of no length: a caret at 5 gives {5, 5}.
  return selection == ZolVidTextSelection() ? ZolTextRange{caret, caret}
                                            : ZolTextRange{selection.GetStart(), selection.GetEnd()};
}

// The range can be wider than the one last set, because the text takes links and symbols as a
// whole. Callers must make sure that _text is set.
ZolTextRange ZolQelBalloonVIDDlg::GetTextRange() const
{
  ZolTextRange range;
  _text->GetCurrentSubstring(range.start, range.end, Carets);
  return range;
}

void ZolQelBalloonVIDDlg::SetSelectionRange(const ZolTextRange& range, Target target)
{
  // When the target names neither the text nor the editor, remembering the range is all that
  // happens.
  _range = range;
  ZOL_ENSURE_PTR(_text && _editor);
  if (target & InText) _text->SetCurrentSubstring(range.start, range.end, Carets);
  if (!(target & InEditor)) return;
  // The text may have widened the range, so it is read back and the editor shows what the text
  // really has selected.
  if (target & InText) _range = GetTextRange();
  if (_range.IsCaret()) {
    _editor->ResetSelection();
    _editor->SetCursorPosition(_range.end);
  } else {
    _editor->SetSelection(_range.start, _range.end);
  }
  _range = GetEditorRange();  // not beyond its text
}

void ZolQelBalloonVIDDlg::OnEditorCursorChanged(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_PTR(_editor);
  // Only the text is told; writing to the editor as well would set the very cursor that is being
  // reported.
  SetSelectionRange(GetEditorRange(), InText);
}

// ---- what the user types

void ZolQelBalloonVIDDlg::OnEditorTextChanged(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_PTR(_editor && _text);
  // The text still holds the old string and _range the old selection, while the editor has the new
  // ones. This comparison therefore has to come before anything is written.
  const ZolTextChange change = ZolFindTextChange(GetString(), _range, _editor->GetText(), GetEditorRange());
  if (change.kind == ZolTextChange::None) return;
  if (!Write(change)) return Refuse();

  // The size is fitted before observers are told, so they find the text in its final size.
  AutofitText();
  Tell(ZolTake(new ZolDrwTextInputNotification));
  // What was typed over a part of a link has replaced all of it.
  const bool isShown = _editor->GetText() == GetString();
  if (!isShown) _editor->SetText(GetString());
  // If the editor already shows the right string, the selection worked out with the change is
  // used; otherwise its positions no longer fit and those of the text are taken.
  SetSelectionRange(isShown ? change.selection : GetTextRange(), Everywhere);
}

// Returns false when the change is refused, which is for text with a tab and for a deletion that
// would cut into a link or symbol. The string is then untouched, though the current substring may
// have moved.
bool ZolQelBalloonVIDDlg::Write(const ZolTextChange& change)
{
  if (change.text.SearchSubString("\t") >= 0) return false;
  // Replace works on the current substring, so the range has to be set first. If a deletion asks
  // for {3, 5} and the text answers {2, 8}, the two differ and nothing is removed. Other kinds of
  // change skip this test and may replace the wider range.
  _text->SetCurrentSubstring(change.range.start, change.range.end, Carets);
  // Links and symbols are not deleted in part.
  if (change.kind == ZolTextChange::Deletion && GetTextRange() != change.range) {
    std::fputc('\a', stderr);
    return false;
  }
  _text->Replace(change.text);
  return true;
}

// Puts the editor back to the string of the text, which a refused change has not altered, and
// takes the selection from there too.
void ZolQelBalloonVIDDlg::Refuse()
{
  _editor->SetText(GetString());
  SetSelectionRange(GetTextRange(), InEditor);
}

// ---- the text by other hands

void ZolQelBalloonVIDDlg::ConnectTextModelListener()
{
  ZOL_ENSURE_PTR(_text);
  ZOL_ENSURE_TRUE(!_listener);
  _listener = new ZolDrwTextModelListener(this, "TextEditorModelListener");
  _listener->AssociateTo(_text);
  for (ZolNotification* event :
       {_listener->GetAfterUndoRedoNotification(), _listener->GetAfterSymbolInsertionNotification(),
        _listener->GetAfterFrameModifNotification(), _listener->GetAfterParmLinkInsertionNotification(),
        _listener->GetAfterParmLinkSelectionNotification()})
    AddAnalyseNotificationCB(_listener, event, &ZolQelBalloonVIDDlg::OnTextModelNotification);
}

void ZolQelBalloonVIDDlg::DisconnectTextModelListener()
{
  // Having no listener is fine, so ResetText may be called more than once.
  if (!_listener) return;
  _listener->Disconnect();
  RemoveAllAnalyseNotificationCB(_listener);
  // The member is cleared while the object itself goes later, so a new listener can be connected
  // before the old one is gone.
  std::exchange(_listener, nullptr)->RequestDelayedDestruction();
}

void ZolQelBalloonVIDDlg::OnTextModelNotification(ZolCommand*, ZolNotification* notification, void*)
{
  ZOL_ENSURE_PTR(notification && _text && _editor && _listener);
  // Length and range are taken before the editor is refilled, as refilling can move the selection.
  const int length = GetString().GetLengthInChar();
  const ZolTextRange range = GetTextRange();
  const auto caretAt = [](int place) { return ZolTextRange{place, place}; };

  if (notification == _listener->GetAfterUndoRedoNotification()) {
    Tell(ZolTake(new ZolQelTextUndoRedo));
    _editor->SetText(GetString());
    SetSelectionRange(caretAt(length), Everywhere);
  } else if (notification == _listener->GetAfterSymbolInsertionNotification()) {
    _editor->SetText(GetString());
    // A symbol counts as one character: inserted at 4, it leaves the caret at 5.
    SetSelectionRange(caretAt(range.start + 1), Everywhere);
  } else if (notification == _listener->GetAfterParmLinkSelectionNotification()) {
    // The selection was made in the text, so only the editor has to follow.
    SetSelectionRange(range, InEditor);
  } else if (notification == _listener->GetAfterParmLinkInsertionNotification()) {
    // The editor still shows the old string here, so the difference in length is what was
    // inserted. With 10 characters before, 14 now and a range ending at 3, the caret goes to 3 +
    // 14 - 10 = 7. This must be worked out before the editor is refilled.
    const int caret = range.end + length - _editor->GetText().GetLengthInChar();
    Tell(ZolTake(new ZolDrwTextInputNotification));
    _editor->SetText(GetString());
    SetSelectionRange(caretAt(caret), InEditor);
  } else {
    // What remains is a changed frame, which may have gained or lost its own size. The string is
    // the same, so neither selection is touched and only _range is renewed.
    UpdateAutofitAvailability();
    AutofitText();
    SetSelectionRange(range, Nowhere);
  }
}

void ZolQelBalloonVIDDlg::Tell(ZolNotification* notification)
{
  GetCallbackManager()->DispatchCallbacks(notification, this);
}

// ---- the size of the text

/** The frame, when it has a size of its own; else null. */
static ZolIDrwAnnFrame_var FindSizedFrame(const ZolIDrwAnnotationComponent_var& annotation)
{
  ZOL_CHECK_PTR(annotation, return nullptr);
  ZolIDrwAnnFrame_var frame;
  annotation->GetFrame(frame);
  ZOL_CHECK_PTR(frame, return nullptr);
  int type = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(frame->GetType(type)), return nullptr);
  // Both ends are included: 51 and 80 pass, 50 and 81 give null.
  return type >= 51 && type <= 80 ? frame : nullptr;
}

void ZolQelBalloonVIDDlg::UpdateAutofitAvailability()
{
  ZOL_ENSURE_PTR(_autofitBox);
  // Only the availability changes, not the check mark, which is why AutofitText looks for the
  // frame again by itself.
  _autofitBox->SetEnableFlag(!!FindSizedFrame(_text));
}

void ZolQelBalloonVIDDlg::GetTextExtents(const ZolIDrwText_var& text, double& width, double& height)
{
  const ZolI2DGeoVisu_var visu = text;
  const auto* const rep = visu ? dynamic_cast<ZolDrwCpxText2DBagRep*>(visu->GiveRep()) : nullptr;
  // Without a suitable representation the results are left as they were, so callers have to
  // initialise them.
  ZOL_ENSURE_PTR(rep);
  double left = 0, right = 0, bottom = 0, top = 0;
  rep->GetContentBoundingRect(left, right, bottom, top);
  width = std::abs(right - left);
  height = std::abs(top - bottom);
}

void ZolQelBalloonVIDDlg::AutofitText()
{
  ZOL_ENSURE_PTR(_autofitBox);
  if (!_autofitBox->GetCheckState()) return;
  const ZolIDrwAnnFrame_var frame = FindSizedFrame(_text);
  if (!frame) return;
  ZolDrwFrameDescription description;
  frame->GetDescription(description);
  const ZolIDrwTextProperties_var properties = _text;
  ZOL_ENSURE_PTR(properties);

  const ZolListOfDouble sizes = ZolDrwStdServices::GetStdFontSizeList();
  if (!sizes.Size()) return;
  const auto fits = [&] {
    double width = 0, height = 0;
    GetTextExtents(_text, width, height);
    // The diagonal of the text has to fit the diameter of the frame. A text of 30 by 40 has a
    // diagonal of 50 and needs a radius of at least 25.
    return std::hypot(width, height) <= 2 * description.radius;
  };
  // The list counts from 1 and is tried from its end, so in a rising list the largest fitting size
  // wins. If none fits, the first entry stays set.
  for (int i = sizes.Size(); i >= 1; --i) {
    properties->SetFontSize(sizes[i]);
    // The extents come from the displayed representation, so the new size has to be dispatched
    // before it can be measured.
    ZolDfsVisuEventsToolbox::DispatchModify(_text);
    if (fits()) break;
  }
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  ZOL_ENSURE_PTR(toolbar);
  toolbar->Update(0);
}
