/*
 * Plays the user: finds widgets by path, acts on them, and answers message boxes from a queue.
 * Acts on widgets go through Perform, which opens a user turn, holds the widget, may move the
 * focus and then runs the act. Standard dialog buttons and the closing of a window emit their
 * notification in a turn of their own and leave the focus alone. Queued answers and the message
 * log are process-wide, and Reset empties both.
 */
#include "ZolDlgDriver.h"

#include <algorithm>
#include <string_view>

#include "ZolBarView.h"
#include "ZolDfuFrameToolbox.h"
#include "ZolDlgCombo.h"
#include "ZolDlgDialog.h"
#include "ZolDlgEditor.h"
#include "ZolDlgNotify.h"
#include "ZolDlgSpinner.h"
#include "ZolDrwPLMChooserDialog.h"
#include "ZolFoundation.h"
#include "ZolLog.h"
#include "ZolUserTurn.h"

// ---- finding

ZolDialog* ZolDlgDriver::Find(ZolDialog* root, const char* name)
{
  if (!root || !name) return nullptr;
  const std::string_view path = name;
  const std::size_t slash = path.find('/');
  const std::string first(path.substr(0, slash));
  // The first part of the path may match at any depth, and so may each further part below it:
  // Dialog/OK also finds an OK inside a frame of Dialog. If the rest is not found below a match,
  // the loop at the end goes on with the whole path, so a nested second Dialog gets its turn.
  // Among several hits the first in child order wins.
  if (root->GetName() == first.c_str()) {
    if (slash == std::string_view::npos) return root;
    for (int i = 0; i < root->GetChildCount(); ++i) {
      if (ZolDialog* const found = Find(root->GetChildFromChildNumber(i), name + slash + 1)) return found;
    }
  }
  for (int i = 0; i < root->GetChildCount(); ++i) {
    if (ZolDialog* const found = Find(root->GetChildFromChildNumber(i), name)) return found;
  }
  return nullptr;
}

std::vector<ZolDialog*> ZolDlgDriver::Windows() { return ZolDlgWindow::GetLivingWindows(); }

// ---- acting

bool ZolDlgDriver::Perform(ZolDialog* widget, const std::function<void()>& act, bool movesFocus)
{
  // Checked before anything else, so a widget that knows no such act keeps its focus and
  // sensitivity.
  if (!act) return false;
  // Locals go in reverse order: the reference is dropped first, then the turn ends.
  const ZolUserTurn turn;
  const ZolVar<ZolDialog> alive(widget);
  if (widget->GetSensitivity() == ZolDlgThirdState) widget->SetSensitivity(ZolDlgEnable);
  ZolDialog* const focus = movesFocus ? widget->GetFocusTarget() : nullptr;
  // SetFocus notifies even a widget that has the focus already, hence the comparison.
  if (focus && focus != ZolDialog::GetFocus()) focus->SetFocus();
  act();
  return true;
}

bool ZolDlgDriver::Press(ZolDialog* widget)
{
  return widget && widget->IsUsable() && Perform(widget, widget->GetPressAct());
}

bool ZolDlgDriver::Choose(ZolDialog* widget, int line)
{
  return widget && widget->IsUsable() && Perform(widget, widget->GetChoiceAct(line));
}

bool ZolDlgDriver::Activate(ZolDialog* list, int line)
{
  return list && list->IsUsable() && Perform(list, list->GetDoubleClickAct(line));
}

bool ZolDlgDriver::Focus(ZolDialog* widget)
{
  // An empty lambda still counts as an act, so Perform makes its preparations and does nothing
  // more.
  return widget && widget->IsUsable() && widget->GetFocusTarget() && Perform(widget, [] {});
}

// ---- typing

bool ZolDlgDriver::Type(ZolDlgEditor* editor, const ZolUnicodeString& text)
{
  bool accepted = false;
  // The selection is read when the lambda runs, after the focus has moved, so a change made by a
  // focus-in handler counts. The null check below comes before any run.
  const auto type = [&] { accepted = editor->Replace(editor->_start, editor->_end, text); };
  return editor && editor->IsUsable() && Perform(editor, type) && accepted;
}

bool ZolDlgDriver::Select(ZolDlgEditor* editor, int start, int end)
{
  return editor && editor->IsUsable() && Perform(editor, [=] { editor->SelectByUser(start, end); });
}

static bool IsBelow(const ZolDialog* widget, const ZolDialog* root)
{
  while (widget && widget != root) widget = widget->GetParentDialog();
  return widget != nullptr;
}

/** Also a hidden widget has its accelerator: that is what some are made for. */
static ZolDialog* FindAccelerator(ZolDialog* root, unsigned keysym)
{
  // An insensitive widget is cut off with its whole branch, while a hidden one is still compared
  // itself and only its children are skipped.
  if (root->GetSensitivity() == ZolDlgDisable) return nullptr;
  if (root->GetAccelerator() == keysym) return root;
  if (root->GetVisibility() == ZolDlgHide) return nullptr;
  for (int i = 0; i < root->GetChildCount(); ++i) {
    if (ZolDialog* const found = FindAccelerator(root->GetChildFromChildNumber(i), keysym)) return found;
  }
  return nullptr;
}

bool ZolDlgDriver::Key(ZolDialog* dialog, unsigned keysym)
{
  constexpr unsigned Backspace = 0xFF08;
  constexpr unsigned Delete = 0xFFFF;
  if (!dialog || !dialog->IsUsable() || !keysym) return false;
  if (keysym != Backspace && keysym != Delete) {
    ZolDialog* const widget = FindAccelerator(dialog, keysym);
    // An accelerator leaves the focus where it is, unlike a press on the widget itself.
    return widget && Perform(widget, widget->GetPressAct(), false);
  }

  ZolDlgEditor* const editor = dynamic_cast<ZolDlgEditor*>(ZolDialog::GetFocus());
  // The focus is process-wide, so an editor of another dialog must not receive this key.
  if (!editor || !IsBelow(editor, dialog)) return false;
  int start = editor->_start;
  int end = editor->_end;
  // Without a selection one character is taken: with the caret at 3, Backspace covers 2 to 3 and
  // Delete 3 to 4. At the start or end of the text the range stays empty.
  if (start == end) {
    if (keysym == Backspace)
      start = std::max(start - 1, 0);
    else
      end = std::min(end + 1, editor->GetText().GetLengthInChar());
  }
  bool accepted = false;
  return editor->IsUsable() && Perform(editor, [&] { accepted = editor->Replace(start, end, {}); }) &&
         accepted;
}

bool ZolDlgDriver::TypeField(ZolDlgCombo* combo, const ZolUnicodeString& text)
{
  // SetField sends no notification, so apart from a possible focus-in the owner hears nothing of
  // the typing.
  return combo && combo->IsUsable() && (combo->GetStyle() & ZolDlgCombo::Editable) &&
         Perform(combo, [&] { combo->SetField(text); });
}

// ---- spinning

bool ZolDlgDriver::Spin(ZolDlgSpinner* spinner, double value)
{
  return spinner && spinner->IsUsable() && Perform(spinner, [=] { spinner->Enter(value); });
}

bool ZolDlgDriver::SpinShown(ZolDlgSpinner* spinner, double shown)
{
  // The null check cannot be left to Spin, because GetUnit is called first.
  return spinner && Spin(spinner, ZolDfuFrameToolbox::ConvertUnitToMKS(spinner->GetUnit(), shown));
}

bool ZolDlgDriver::SpinUp(ZolDlgSpinner* spinner)
{
  return spinner && spinner->IsUsable() && Perform(spinner, [=] { spinner->PressArrow(1); });
}

bool ZolDlgDriver::SpinDown(ZolDlgSpinner* spinner)
{
  return spinner && spinner->IsUsable() && Perform(spinner, [=] { spinner->PressArrow(-1); });
}

// ---- standard buttons

bool ZolDlgDriver::PressButton(ZolDlgDialog* dialog, int button,
                               ZolNotification* (ZolDlgDialog::*getter)() const)
{
  // Only ZolDlgDisable blocks; a button in the third state can be pressed.
  if (!dialog || !dialog->IsUsable() || dialog->GetButtonSensitivity(button) == ZolDlgDisable) return false;
  const ZolUserTurn turn;
  // Emit holds the dialog while handlers run, and nothing here touches it afterwards, so a handler
  // may destroy it.
  dialog->Emit((dialog->*getter)());
  return true;
}

bool ZolDlgDriver::PressOK(ZolDlgDialog* dialog)
{
  return PressButton(dialog, ZolDlgDialog::OKButton, &ZolDlgDialog::GetDiaOKNotification);
}

bool ZolDlgDriver::ChooseFile(ZolDialog* chooser, const ZolUnicodeString& path)
{
  auto* const window = dynamic_cast<ZolFileChooserWindow*>(chooser);
  if (!window) return false;
  // Stored before the press, so that a handler of the OK notification can read it.
  window->path = path;
  return PressOK(window);
}

bool ZolDlgDriver::PressApply(ZolDlgDialog* dialog)
{
  return PressButton(dialog, ZolDlgDialog::ApplyButton, &ZolDlgDialog::GetDiaAPPLYNotification);
}

bool ZolDlgDriver::PressCancel(ZolDlgDialog* dialog)
{
  return PressButton(dialog, ZolDlgDialog::CancelButton, &ZolDlgDialog::GetDiaCANCELNotification);
}

bool ZolDlgDriver::PressClose(ZolDlgDialog* dialog)
{
  return PressButton(dialog, ZolDlgDialog::CloseButton, &ZolDlgDialog::GetDiaCLOSENotification);
}

bool ZolDlgDriver::PressHelp(ZolDlgDialog* dialog)
{
  return PressButton(dialog, ZolDlgDialog::HelpButton, &ZolDlgDialog::GetDiaHELPNotification);
}

bool ZolDlgDriver::CloseWindow(ZolDlgWindow* window)
{
  // For its owner, a file chooser that is closed is cancelled.
  if (auto* const chooser = dynamic_cast<ZolFileChooserWindow*>(window)) return PressCancel(chooser);
  if (!window || !window->IsUsable()) return false;
  const ZolUserTurn turn;
  static_cast<ZolDialog*>(window)->Emit(window->GetWindCloseNotification());
  return true;
}

// ---- boxes

struct QueuedAnswer {
  int answer;
  std::string boxName;  // empty: any box
};

static std::vector<QueuedAnswer> s_answers;
static std::vector<ZolDlgDriver::Message> s_messages;

void ZolDlgDriver::QueueAnswer(int answer, const char* boxName)
{
  s_answers.push_back({answer, boxName ? boxName : ""});
}

int ZolDlgDriver::Answer(ZolDlgNotify* box, const ZolUnicodeString& message)
{
  // Takes the oldest answer meant for this box or for any box. Later ones are not tried, even if
  // this one turns out not to fit.
  const auto queued = std::ranges::find_if(s_answers, [box](const QueuedAnswer& candidate) {
    return candidate.boxName.empty() || box->GetName() == candidate.boxName.c_str();
  });
  const bool answered = queued != s_answers.end() && box->HasButton(queued->answer);
  // A queued answer without a matching button is reported and stays in the queue; the box then
  // gets the refusal.
  if (queued != s_answers.end() && !answered) {
    ZolCheckFailed("BOOL IS FALSE", "No button for the queued answer");
  }

  // The most cautious button there is: a box with Yes and No but no Cancel gets No.
  const int refusal = box->HasButton(ZolDlgNotify::AnswerCancel) ? ZolDlgNotify::AnswerCancel
                      : box->HasButton(ZolDlgNotify::AnswerNo)   ? ZolDlgNotify::AnswerNo
                                                                 : ZolDlgNotify::AnswerOK;
  const int answer = answered ? queued->answer : refusal;
  // The value was copied above because erasing invalidates the iterator.
  if (answered) s_answers.erase(queued);
  // The last field marks a box that nobody answered although it offered Cancel or No; one that
  // falls back to OK is not marked.
  ZolAddToLog(s_messages, {box->GetName(), box->GetTitle(), message, box->GetStyle(), true, answer,
                           !answered && refusal != ZolDlgNotify::AnswerOK});
  return answer;
}

const std::vector<ZolDlgDriver::Message>& ZolDlgDriver::Messages() { return s_messages; }

void ZolDlgDriver::ClearMessages() { s_messages.clear(); }

void ZolDlgDriver::Log(const ZolString& name, const ZolUnicodeString& text)
{
  ZolAddToLog(s_messages, {.name = name, .title = {}, .text = text});
}

void ZolDlgDriver::Log(const ZolDlgNotify& box, const ZolUnicodeString& text)
{
  ZolAddToLog(s_messages, {box.GetName(), box.GetTitle(), text, box.GetStyle()});
}

// ---- bars

ZolBarView* ZolDlgDriver::FindBar(const char* name)
{
  const std::vector<ZolBarView*>& bars = ZolBarView::GetLivingBars();
  // Searched from the back, so of several living bars with one name the last in the list is found.
  const auto found =
      std::find_if(bars.rbegin(), bars.rend(), [name](ZolBarView* bar) { return bar->GetName() == name; });
  return found == bars.rend() ? nullptr : *found;
}

bool ZolDlgDriver::PressBar(ZolBarView* bar, const ZolString& item)
{
  if (!bar || !bar->IsVisible()) return false;
  const ZolUserTurn turn;
  const ZolVar<ZolBarView> alive(bar);  // a handler may replace the bar
  return bar->Press(item);
}

// ---- between two tests

/** A dialog that nobody destroyed is taken from its parent, so that it outlives it and counts as a leak. */
void ZolDlgDriver::Reset()
{
  s_answers.clear();
  s_messages.clear();
  // Windows returns a copy of the list, so the loop does not depend on changes to the original.
  for (ZolDialog* const window : Windows()) {
    if (ZolDialog* const parent = window->GetParentDialog()) parent->Forget(window);
    static_cast<ZolDlgWindow*>(window)->StayApart();
  }
}

static const int s_reset = ZolFoundation::AddReset(3, &ZolDlgDriver::Reset);
