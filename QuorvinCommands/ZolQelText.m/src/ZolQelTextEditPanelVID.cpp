/*
 * Connects the editor field of a styled panel with the _editing object that works on the drawing
 * text. Field events are passed to _editing, which received the panel as its ZolTextEditorField
 * and reads or sets the field through it. _editing exists from Initialize on and _field from
 * TemplateDataUpdated on, so the methods allow for either being absent. The panel also hides the
 * sheet browser of the current window and brings it back in its destructor.
 */
#include "ZolQelTextEditPanelVID.h"

#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolMsgCatalog.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMembers.h"
#include "ZolQerBrowserManager.h"
#include "ZolQerFraPanel.h"
#include "ZolVidCtlTextEditor.h"
#include "ZolWindowLook.h"

ZOL_REGISTER(ZolQelTextEditPanelVID, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_BUILDER(ZolQelTextEditPanelVID, "ZolVidCtl")
{
  typedef ZolQelTextEditPanelVID Panel;
  ZOL_NUV_READ_ONLY(Panel, Selection, "ZolVidTextSelection");
  ZOL_NUV_READ_ONLY(Panel, Text, "ZolUnicodeString");
  ZOL_NUV_HANDLER(Panel, CursorPositionChanged);
  ZOL_NUV_HANDLER(Panel, SelectionChanged);
  ZOL_NUV_HANDLER(Panel, TextChanged);
  ZOL_NUV_HANDLER(Panel, OnOk);
  ZOL_NUV_HANDLER(Panel, OnCancel);
}

// ---- life

ZolVidFraWindow* ZolQelTextEditPanelVID::CreatePanel(ZolCommand* father, const ZolIDrwText_var& text,
                                                     eTextCmdExecutionContext context)
{
  auto* const panel = new ZolQelTextEditPanelVID;
  // The text is attached before the window receives the panel, so the window starts with a panel
  // that already has its content.
  panel->Initialize(text, context);
  panel->HideSheetBrowser();

  constexpr int LeftAndRight = 6, Left = 2;
  auto* const window = new ZolQerFraPanel(father, "TextEditPanel", panel, LeftAndRight, Left, 1);
  // With no close button, the panel offers OnOk and OnCancel as the ways to end the edit, and both
  // go through _editing.
  ZolSetLook(*window, {.title = ZolMsgCatalog::BuildMessage("ZolQelTextEditPanelVID", "Title"),
                       .isResizable = true,
                       .isStretchable = true,
                       .hasCloseButton = false});
  // Visibility belongs to the window and the focus to the field, so the panel has to listen to its
  // window.
  window->AddHandler(ZolVidFraWindow::VisibleStateChanged(),
                     ZolNUVMethodHandler(panel, &ZolQelTextEditPanelVID::OnVisibleStateChanged));
  return window;
}

// The order matters: the panel listens before the edit opens, and the first range is chosen in the
// text alone (InText) before the style is set. The last call passes that range on to the field
// (InField), which comes from the style's template.
void ZolQelTextEditPanelVID::Initialize(const ZolIDrwText_var& text, eTextCmdExecutionContext context)
{
  _editing.emplace(this, static_cast<ZolTextEditorField*>(this), text, context);
  _editing->Listen(this, &ZolQelTextEditPanelVID::OnTextStringUpdate);
  _editing->SelectFirstRange(ZolTextEditing::InText);
  // If the edit does not open, no style is set and the panel stays without its template.
  if (!_editing->Open()) return;
  SetCustomStyle("ZolQelTextEditPanelVID.nuvstyle", "Default", "");
  _editing->SetCurrentSubstring(_editing->GetRange(), ZolTextEditing::InField);
}

void ZolQelTextEditPanelVID::TemplateDataUpdated()
{
  // "Editor" has to be the name of the text editor in the template; another name or class leaves
  // _field null.
  _field = ZolSysDynamicCast<ZolVidCtlTextEditor>(RetrieveNuvNamedObject("Editor"));
  ZOL_CHECK_PTR(_field);
}

void ZolQelTextEditPanelVID::RequestDelayedDestruction()
{
  // The edit is closed first, while the panel it calls back into is still whole.
  if (_editing) _editing->Close();
  ZolVidCtl::RequestDelayedDestruction();
}

ZolQelTextEditPanelVID::~ZolQelTextEditPanelVID()
{
  // Null when no window was recorded or the recorded one can no longer be reached; there is then
  // nothing to restore.
  if (auto* const window = ZolSysDynamicCast<ZolFrmWindow>(_windowWithoutBrowser.Get()))
    ZolQerBrowserManager::RestoreSheetBrowser(window);
}

void ZolQelTextEditPanelVID::HideSheetBrowser()
{
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZolFrmWindow* const window = layout ? layout->GetCurrentWindow() : nullptr;
  if (!window) return;
  ZolQerBrowserManager::HideSheetBrowser(window);
  // Recorded only after its browser was hidden, so the destructor does not touch the browser of
  // another window.
  _windowWithoutBrowser = ZolBaseUnknown_WR(window);
}

// ---- what the template shows

ZolUnicodeString ZolQelTextEditPanelVID::GetText() const
{
  return _editing ? _editing->GetString() : ZolUnicodeString();
}

// Turns the substring's characters, counted from 1 with both ends included, into a selection
// counted from 0 with the end excluded: 3 to 5 becomes {2, 5}. When last is 0, a nonzero first
// means no selection, while 0 for both means the whole text, {0, 12} for 12 characters.
ZolVidTextSelection ZolQelTextEditPanelVID::GetSelection() const
{
  ZOL_CHECK_PTR(_editing, return {});
  const ZolIDrwSubString_var subString = _editing->GetText();
  ZOL_CHECK_HANDLER(subString, return {});
  int first = 0, last = 0;  // characters, both included
  subString->GetCurrentSubstring(first, last, 0);
  if (last) return {first - 1, last};
  return first ? ZolVidTextSelection() : ZolVidTextSelection(0, GetText().GetLengthInChar());
}

// ---- the field

ZolUnicodeString ZolQelTextEditPanelVID::GetFieldString() const
{
  return _field ? _field->GetText() : ZolUnicodeString();
}

// A negative start or end means that nothing is selected. The caret then serves as both ends, so a
// caret at 4 gives {4, 4}.
ZolTextRange ZolQelTextEditPanelVID::GetFieldRange() const
{
  if (!_field) return {};
  const ZolVidTextSelection& selection = _field->GetSelection();
  const int caret = _field->GetCursorPosition();
  return selection.GetStart() < 0 || selection.GetEnd() < 0
             ? ZolTextRange{caret, caret}
             : ZolTextRange{selection.GetStart(), selection.GetEnd()};
}

void ZolQelTextEditPanelVID::ShowRange(const ZolTextRange& range)
{
  ZOL_ENSURE_PTR(_field);
  _field->SetFocus();
  // Setting the same range again could raise selection and cursor events that run back into
  // _editing. The focus is taken in either case.
  if (GetFieldRange() == range) return;
  if (range.IsCaret())
    _field->ResetSelection();
  else
    _field->SetSelection(range.start, range.end);
  // For a caret this is the line that places it, since ResetSelection only removes the selection.
  // For a range it puts the cursor at the end.
  _field->SetCursorPosition(range.end);
  ZolNUVAnnounce(this, "Selection");
}

// Carries no text itself: the announcement makes the bound view read GetText again.
void ZolQelTextEditPanelVID::ShowString() { ZolNUVAnnounce(this, "Text"); }

// ---- events

void ZolQelTextEditPanelVID::TextChanged(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  if (_editing) _editing->OnInput();
}

void ZolQelTextEditPanelVID::SelectionChanged(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  if (_editing) _editing->OnSelection();
}

// While something is selected, cursor moves are left to SelectionChanged, so that _editing is not
// told twice of one action.
void ZolQelTextEditPanelVID::CursorPositionChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  const bool hasSelection = _field && _field->GetSelection() != ZolVidTextSelection();
  if (!hasSelection) SelectionChanged(sender, args);
}

void ZolQelTextEditPanelVID::OnOk(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  if (_editing) _editing->OnEnd(1);
}

void ZolQelTextEditPanelVID::OnCancel(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  if (_editing) _editing->OnEnd(0);
}

void ZolQelTextEditPanelVID::OnVisibleStateChanged(ZolBaseUnknown* sender, ZolNUVEventArgs*)
{
  const auto* const window = ZolSysDynamicCast<ZolQerFraPanel>(sender);
  ZOL_ENSURE_PTR(window);
  if (!window->GetVisibleFlag()) return;
  ZOL_ENSURE_PTR(_field);
  // The field can take the focus only once it has a viewer, and a window that is being hidden has
  // returned above.
  if (_field->GetViewer()) _field->SetFocus();
}

void ZolQelTextEditPanelVID::OnTextStringUpdate(ZolCommand*, ZolNotification* event, void*)
{
  if (_editing) _editing->OnTextEvent(event);
}
