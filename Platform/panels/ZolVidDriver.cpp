/*
 * Acts on widgets as a user would: an action checks that the widget can be reached, moves the
 * focus where needed, and then calls the widget, returning false when it was refused. Do is the
 * common gate for this; mouse actions pass through Point, which adds the check for modal popups.
 * Handlers run in the middle of an action and may disable or end widgets, so these are held, or
 * checked again, between steps. Press remembers its widget in shared state, which Release uses to
 * recognise a click.
 */
#include "ZolVidDriver.h"

#include <algorithm>

#include "ZolEngine.h"
#include "ZolFoundation.h"
#include "ZolUserTurn.h"
#include "ZolVidCtlColorPicker.h"
#include "ZolVidCtlCombo.h"
#include "ZolVidCtlExpander.h"
#include "ZolVidCtlListView.h"
#include "ZolVidCtlPopup.h"
#include "ZolVidCtlSpinBox.h"
#include "ZolVidDnDData.h"
#include "ZolVidFraDialog.h"

[[maybe_unused]] static const int s_reset = ZolFoundation::AddReset(2, &ZolVidDriver::Reset);

namespace {

/** Depth first, the root included; null when none fits. */
template <class Fits>
ZolVidWidget* FindBelow(ZolVidWidget* root, Fits fits)
{
  // A parent is tested before its content, so the outermost match wins. The order matters to
  // FindTabStop, whose test keeps state between calls.
  if (!root || fits(root)) return root;
  for (ZolVidWidget* const widget : root->GetContent())
    if (ZolVidWidget* const found = FindBelow(widget, fits)) return found;
  return nullptr;
}

// A widget counts as inside itself. If either argument is null the answer is false.
bool IsInside(const ZolVidWidget* widget, const ZolVidWidget* container)
{
  while (widget && widget != container) widget = widget->GetContainer();
  return widget;
}

ZolVidWidget* TopOf(ZolVidWidget* widget)
{
  while (widget->GetContainer()) widget = widget->GetContainer();
  return widget;
}

/** The open modal popup that keeps the mouse away from this widget. */
ZolVidCtlPopup* FindPopupOver(ZolVidWidget* widget)
{
  // The search covers the whole tree of the widget, since the popup may sit in any branch. A popup
  // does not block its own content: with one modal popup nested in another, the inner one blocks
  // the outer one's widgets but not the reverse.
  return dynamic_cast<ZolVidCtlPopup*>(FindBelow(TopOf(widget), [widget](ZolVidWidget* other) {
    const auto* const popup = dynamic_cast<ZolVidCtlPopup*>(other);
    return popup && popup->GetModalFlag() && popup->IsUsable() && !IsInside(widget, popup);
  }));
}

}  // namespace

ZolVidFraWindow* ZolVidDriver::FindWindow(const ZolString& name)
{
  const auto& windows = ZolVidFraWindow::GetWindows();
  // Searched from the back, so of several windows with the same name the last in the list is
  // found.
  const auto found = std::find_if(windows.rbegin(), windows.rend(),
                                  [&](const ZolVidFraWindow* window) { return window->GetName() == name; });
  return found == windows.rend() ? nullptr : *found;
}

std::vector<ZolVidFraWindow*> ZolVidDriver::GetVisibleWindows()
{
  std::vector<ZolVidFraWindow*> visible;
  for (ZolVidFraWindow* const window : ZolVidFraWindow::GetWindows())
    if (window->GetVisibleFlag()) visible.push_back(window);
  return visible;
}

ZolVidWidget* ZolVidDriver::Find(ZolVidWidget* root, const ZolString& name)
{
  return FindBelow(root, [&name](const ZolVidWidget* widget) { return widget->GetName() == name; });
}

// The widget must not be null. One that has no window is judged by its own state alone.
bool ZolVidDriver::CanReach(ZolVidWidget* widget)
{
  const ZolVidFraWindow* const window = widget->GetWindow();
  return widget->IsUsable() && !(window && window->IsBlocked());
}

void ZolVidDriver::MoveFocus(ZolVidWidget* widget)
{
  // Held so that the former widget outlives its own focus handlers.
  const ZolVar<ZolVidWidget> former = ZolVidWidget::GetFocus();
  if (former == widget) return;
  widget->SetFocus();  // first, so that a handler of the loss may take it back
  if (former && !former->IsDestructionRequested()) former->OnUserFocusOut();
  // A handler of the loss may have moved the focus again; then this widget is not told that it
  // gained it.
  if (widget->HasFocus()) widget->OnUserFocusIn();
}

// The focus moves before the action, so a former editor finishes its edit first: pressing a button
// after typing raises EditFinished and FocusOut, then the press. The widget is held throughout,
// and its reference is released before the turn ends because it is declared after it.
template <class Action>
bool ZolVidDriver::Do(ZolVidWidget* widget, bool movesFocus, Action action)
{
  if (!widget || !CanReach(widget)) return false;
  const ZolUserTurn turn;
  const ZolVar<ZolVidWidget> held = widget;
  if (movesFocus && !widget->LeavesFocus()) MoveFocus(widget);
  // What the editor told may have disabled the widget or ended its panel.
  return CanReach(widget) && action();
}

/** An action of the mouse, which does not get past an open modal popup. */
template <class Action>
bool ZolVidDriver::Point(ZolVidWidget* widget, bool movesFocus, Action action)
{
  return widget && widget->TakesMouse() && !FindPopupOver(widget) && Do(widget, movesFocus, action);
}

// The reference empties itself when the widget goes, so a press on a vanished widget cannot become
// a click.
static ZolBaseUnknown_WR s_pressed;

bool ZolVidDriver::Press(ZolVidWidget* widget)
{
  // Reach is tested first, so a press on a disabled widget does not notify the popup. When the
  // popup gets the press, the widget hears nothing and the focus stays.
  ZolVidCtlPopup* const popup = widget && CanReach(widget) ? FindPopupOver(widget) : nullptr;
  if (popup) {
    const ZolUserTurn turn;
    popup->OnUserBackgroundPress();
    return false;
  }
  return Point(widget, true, [widget] {
    s_pressed = widget;
    widget->OnUserPress();
    return true;
  });
}

bool ZolVidDriver::Release(ZolVidWidget* widget)
{
  return Point(widget, false, [widget] {
    // The memory is emptied even when it does not match: pressing A and releasing over B gives B a
    // release without a click, and a later release over A gives none either.
    const bool isClick = std::exchange(s_pressed, {}).Get() == widget;
    widget->OnUserRelease();
    // The release handler may have disabled the widget, so reach is tested again.
    if (isClick && CanReach(widget)) widget->OnUserClick();
    return true;
  });
}

// Succeeds as soon as the press went through, even if its handler ended or disabled the widget and
// no click followed.
bool ZolVidDriver::Click(ZolVidWidget* widget)
{
  const ZolBaseUnknown_WR pressed = widget;
  if (!Press(widget)) return false;
  if (pressed.Get()) Release(widget);
  return true;
}

bool ZolVidDriver::DoubleClick(ZolVidWidget* widget)
{
  const ZolBaseUnknown_WR clicked = widget;
  return Click(widget) && clicked.Get() && Point(widget, false, [widget] {
           widget->OnUserDoubleClick();
           return true;
         });
}

bool ZolVidDriver::MouseEnter(ZolVidWidget* widget)
{
  return Point(widget, false, [widget] {
    widget->OnUserEnter();
    return true;
  });
}

bool ZolVidDriver::MouseLeave(ZolVidWidget* widget)
{
  return Point(widget, false, [widget] {
    widget->OnUserLeave();
    return true;
  });
}

// Each character is an action of its own: typing "abc" into a text input raises TextChanged three
// times, pasting it once. Typing stops when the editor goes or refuses a character; what was
// entered before remains.
bool ZolVidDriver::Type(ZolVidWidget* editor, const ZolUnicodeString& text)
{
  const ZolBaseUnknown_WR alive = editor;
  if (!SetFocus(editor)) return false;
  for (int i = 0; i < text.GetLengthInChar(); ++i)
    if (!alive.Get() || !Paste(editor, text[i])) return false;
  return true;
}

bool ZolVidDriver::Paste(ZolVidWidget* editor, const ZolUnicodeString& text)
{
  return Do(editor, true, [&] { return editor->OnUserInput(text); });
}

// The caller may pass a window or panel: the key then goes to the focused widget inside it, if
// there is a usable one, and otherwise to the widget passed.
bool ZolVidDriver::Key(ZolVidWidget* widget, ZolVidKey key, int modifiers)
{
  ZolVidWidget* const focused = ZolVidWidget::GetFocus();
  // What was hidden or disabled since it got the focus takes no keys.
  ZolVidWidget* const target = focused && IsInside(focused, widget) && focused->IsUsable() ? focused : widget;
  return Do(target, true, [=] {
    // An unhandled key climbs through the containers until one takes it. Each level is held while
    // its handler runs, since its container is asked for afterwards.
    for (ZolVar<ZolVidWidget> level = target; level; level = level->GetContainer())
      if (level->OnUserKey(key, modifiers)) return true;
    return false;
  });
}

bool ZolVidDriver::SetFocus(ZolVidWidget* widget)
{
  return Do(widget, true, [] { return true; });
}

bool ZolVidDriver::Pick(ZolVidWidget* choice, int index)
{
  return Do(choice, true, [=] {
    auto* const target = dynamic_cast<ZolVidCtlChoice*>(choice);
    return target && target->OnUserPick(index);
  });
}

bool ZolVidDriver::PickRow(ZolVidWidget* listView, int row)
{
  return Do(listView, true, [=] {
    auto* const target = dynamic_cast<ZolVidCtlListView*>(listView);
    return target && target->OnUserPick(row);
  });
}

// Runs the first entry whose text matches exactly; without a match the call fails, though the list
// view may have taken the focus.
bool ZolVidDriver::PickInMenu(ZolVidWidget* listView, const ZolUnicodeString& text)
{
  return Do(listView, true, [&] {
    auto* const target = dynamic_cast<ZolVidCtlListView*>(listView);
    if (!target) return false;
    for (const ZolVidContextualMenu::Entry& entry : target->GetContextualMenu()->GetEntries()) {
      if (!(entry.text == text)) continue;
      const auto action = entry.action;  // it may change the menu
      action();
      return true;
    }
    return false;
  });
}

// Limits apply as for any user entry, and a whole spin box cuts off the fraction. The result is
// true even when the value ends up unchanged.
bool ZolVidDriver::EnterValue(ZolVidWidget* spinBox, double value)
{
  return Do(spinBox, true, [=] {
    auto* const whole = dynamic_cast<ZolVidCtlSpinBox*>(spinBox);
    auto* const real = dynamic_cast<ZolVidCtlDoubleSpinBox*>(spinBox);
    if (whole) whole->OnUserValue(value);
    if (real) real->OnUserValue(value);
    return whole || real;
  });
}

bool ZolVidDriver::Expand(ZolVidWidget* expander, int expanded)
{
  return Do(expander, true, [=] {
    auto* const target = dynamic_cast<ZolVidCtlExpander*>(expander);
    if (target) target->OnUserExpand(expanded);
    return !!target;
  });
}

// Plays a whole drag in one action. The source is asked for data through Dragged, and without data
// nothing more happens. The target is asked through CanImportData and, if it accepts, gets
// ImportData. The source then hears the outcome through Dropped, also after a refusal.
bool ZolVidDriver::Drag(ZolVidWidget* source, ZolVidWidget* target, const ZolMathPoint2Df& from,
                        const ZolMathPoint2Df& to)
{
  if (!target || !source || !source->GetDragMode()) return false;
  return Point(source, true, [&] {
    // The source's handlers run before the target is used, so it is held from the start.
    const ZolVar<ZolVidWidget> heldTarget = target;
    const auto tell = [&](ZolVidWidget* widget, ZolNUVEvent* event, const ZolMathPoint2Df& point,
                          ZolVidDnDData* data, int appliedEffect = 0) {
      const auto args = ZolTake(new ZolVidDragEventArgs(event, point, from, appliedEffect));
      args->SetSourceData(data);
      widget->Dispatch(args);
      return args;
    };
    const ZolVar<ZolVidDnDData> data = tell(source, ZolVidWidget::Dragged(), from, nullptr)->GetSourceData();
    if (!data) return false;
    const bool isAccepted = target->GetDropMode() && CanReach(target) &&
                            tell(target, ZolVidWidget::CanImportData(), to, data)->GetFeedback();
    if (isAccepted) tell(target, ZolVidWidget::ImportData(), to, data);
    // Moving is preferred when it is allowed: possible effects of 3 or 2 give 2, while 1 stays 1.
    // A refused drop reports 0 instead.
    const int effect = source->GetPossibleEffects() & 2 ? 2 : source->GetPossibleEffects();
    tell(source, ZolVidWidget::Dropped(), to, data, isAccepted ? effect : 0);
    return isAccepted;
  });
}

bool ZolVidDriver::PressStandardButton(ZolVidWidget* dialog, int button)
{
  auto* const target = dynamic_cast<ZolVidFraDialog*>(dialog);
  const auto isOffered = [=] {
    return target && (target->GetStandardButtons() & button) && target->GetStandardButtonEnableFlag(button);
  };
  // Asked once before Do, so that a button not on offer leaves the focus alone, and once within
  // it, because focus handlers may have disabled the button.
  return isOffered() && Do(dialog, true, [=] {
           if (!isOffered()) return false;
           target->OnUserStandardButton(button);
           return true;
         });
}

// A window without a close button cannot be closed this way, nor can one that is blocked.
bool ZolVidDriver::CloseWindow(ZolVidWidget* window)
{
  auto* const target = dynamic_cast<ZolVidFraWindow*>(window);
  return target && target->GetCloseButtonFlag() && Do(window, true, [=] {
           target->OnUserClose();
           return true;
         });
}

bool ZolVidDriver::PickColor(ZolVidWidget* picker, const ZolVidRGBA& color)
{
  return Do(picker, true, [&] {
    auto* const target = dynamic_cast<ZolVidCtlColorPicker*>(picker);
    if (!target) return false;
    target->SetRGBAColor(color);
    target->SetUndefinedFlag(0);
    target->SetUndefinedTransparencyFlag(0);
    return true;
  });
}

// Finds the next usable tab stop in depth-first order and wraps around: with A, B and C, focus on
// B gives C and focus on C gives A. With no focus in this window the first stop is taken. If the
// focused widget is the only stop, the result is null.
ZolVidWidget* ZolVidDriver::FindTabStop(ZolVidFraWindow* window)
{
  const ZolVidWidget* const focused = ZolVidWidget::GetFocus();
  bool isBehind = !focused || !IsInside(focused, window);
  ZolVidWidget* first = nullptr;
  ZolVidWidget* const next = FindBelow(window, [&](ZolVidWidget* widget) {
    // Checked before the tests below, so the place is found even when the focused widget is no
    // longer usable or is no tab stop.
    if (widget == focused) isBehind = true;
    if (widget == focused || !widget->IsTabStop() || !widget->IsUsable()) return false;
    if (!first) first = widget;
    return isBehind;
  });
  return next ? next : first;
}

void ZolVidDriver::Reset()
{
  s_pressed = {};
  // Destruction is only requested here, so the pending work is run afterwards. Windows that are
  // not visible are left alone.
  for (ZolVidFraWindow* const window : GetVisibleWindows()) window->RequestDelayedDestruction();
  ZolEngine::RunPending();
}
