/*
 * Builds the positioning window from a table of buttons and turns presses into engine operations.
 * Alignment and distribution act at the first press. Spacing and moving need a length, so their
 * buttons share a spinner per group: a press makes a button current and shows its remembered
 * length, while pressing the current one or changing the spinner applies it. After each call to
 * the engine the operation agent is accepted, which tells the command.
 */
#include "ZolDrwPositioningWnd.h"

#include "ZolCoordinateArrangement.h"
#include "ZolDfuFrameToolbox.h"
#include "ZolDialogAgent.h"
#include "ZolDlgFrame.h"
#include "ZolDlgPushButton.h"
#include "ZolDlgSpinner.h"
#include "ZolDrwEltPositioningEngine.h"
#include "ZolDrwPropertiesTitle.h"
#include "ZolQozTolerances.h"

typedef ZolDfuFrameToolbox Units;
typedef ZolCoordinateArrangement Arrangement;

ZOL_REGISTER(ZolDrwPositioningWnd, Implementation, ZolFrmDialog, "ZolNull");

enum Section { Aligns, Spaces, Distributes, Moves };

struct ZolDrwPositioningWnd::Button {
  // Serves as widget name, as resource key for the help text and as the key by which FindButton
  // gets back to the table row, so it must be unique in the table.
  const char* name;
  const char* icon;
  Section section;
  int horizontal, vertical;  // operations
};

// clang-format off
const ZolDrwPositioningWnd::Button ZolDrwPositioningWnd::Buttons[] = {
  {"_pushLeft",     "DrwAlignLeft",             Aligns,      Arrangement::AlignLowest,      Arrangement::Keep},
  {"_pushCenter",   "DrwAlignCenter",           Aligns,      Arrangement::Center,           Arrangement::Keep},
  {"_pushRight",    "DrwAlignRight",            Aligns,      Arrangement::AlignHighest,     Arrangement::Keep},
  {"_pushTop",      "DrwAlignTop",              Aligns,      Arrangement::Keep,             Arrangement::AlignHighest},
  {"_pushMiddle",   "DrwAlignMiddle",           Aligns,      Arrangement::Keep,             Arrangement::Center},
  {"_pushBottom",   "DrwAlignBottom",           Aligns,      Arrangement::Keep,             Arrangement::AlignLowest},
  {"_pushMinX",     "DrwSpaceLeftToRight",      Spaces,      Arrangement::SpaceFromLowest,  Arrangement::Keep},
  {"_pushMaxX",     "DrwSpaceRightToLeft",      Spaces,      Arrangement::SpaceFromHighest, Arrangement::Keep},
  {"_pushMinY",     "DrwSpaceBottomToTop",      Spaces,      Arrangement::Keep,             Arrangement::SpaceFromLowest},
  {"_pushMaxY",     "DrwSpaceTopToBottom",      Spaces,      Arrangement::Keep,             Arrangement::SpaceFromHighest},
  {"_pushDistribX", "DrwDistributeHorizontaly", Distributes, Arrangement::Distribute,       Arrangement::Keep},
  {"_pushDistribY", "DrwDistributeVerticaly",   Distributes, Arrangement::Keep,             Arrangement::Distribute},
  {"_pushIncX",     "DrwMoveHorizontal",        Moves,       Arrangement::Move,             Arrangement::Keep},
  {"_pushIncY",     "DrwMoveVertical",          Moves,       Arrangement::Keep,             Arrangement::Move},
};
// clang-format on

ZolDrwPositioningWnd::ZolDrwPositioningWnd(ZolDrwEltPositioningEngine& engine, ZolDialogAgent* operations)
    : ZolFrmDialog(GetMainWindow(), "PositioningWnd", 0x1440C00), _engine(engine), _operations(operations)
{
  SetVisibility(ZolDlgHide);
}

// ---- widgets

void ZolDrwPositioningWnd::Build(const ZolQozTolerances& tolerances)
{
  typedef ZolDrwPositioningWnd Self;
  // Existing children mark the window as built; a second pass would add all widgets again.
  if (GetChildCount()) return;
  const double limit = tolerances.GetTolerance(0);
  SetDefaultButton(0);
  AddButtons(Aligns, AddFrame("_titleAlign", "_frameAlign"), &Self::OnAlign);
  ZolDialog* const spacing = AddFrame("_titleSpace", "_frameSpace");
  AddSpinner(_spacing, spacing, "_spinnerSpace", limit);
  AddButtons(Spaces, spacing, &Self::OnSpaceOrDistribute);
  AddButtons(Distributes, AddFrame("_titleDistrib", "_frameDistrib"), &Self::OnSpaceOrDistribute);
  ZolDialog* const moves = AddFrame("_titleMove", "_frameMove");
  AddSpinner(_moves, moves, "_spinnerMove", limit);
  AddButtons(Moves, moves, &Self::OnMove);
  // Icons come last because RefreshIcons needs the group's spinner, its buttons and the current
  // one.
  RefreshIcons(_spacing);
  RefreshIcons(_moves);
}

ZolDialog* ZolDrwPositioningWnd::AddFrame(const char* titleName, const char* frameName)
{
  auto* const title = new ZolDrwPropertiesTitle(this, titleName);
  auto* const frame = new ZolDlgFrame(this, frameName, 0x80000);
  AttachVertical(0, 1, {title, frame});
  AttachVertical(1, 3, {title, frame});
  return frame;
}

void ZolDrwPositioningWnd::AddSpinner(Group& group, ZolDialog* frame, const char* name, double limit)
{
  ZolDlgSpinner* const spinner = group.spinner = new ZolDlgSpinner(frame, name, 0x60000);
  spinner->SetVisibleTextWidth(4);
  Units::SetLengthUnitToDlgControl(spinner, ZolVrnScale(1), 1, 3, 1);
  // The range runs from -limit to limit, so negative lengths are allowed; they reverse the
  // direction of a spacing or move.
  Units::SetLengthMinMaxStep(spinner, ZolVrnScale(1), 1, -limit, limit, 10, 0);
  // The control holds its value in metres, so 10 mm is set as 0.01. Lengths in the groups stay in
  // millimetres and are converted at each exchange with the spinner.
  spinner->SetValue(Units::ConvertUnitToMKS(Units::Millimetre, 10));
  frame->AttachHorizontal(0, 5, {spinner});
  AddAnalyseNotificationCB(spinner, spinner->GetSpinnerModifyNotification(),
                           &ZolDrwPositioningWnd::OnSpinnerModified);
}

void ZolDrwPositioningWnd::AddButtons(int section, ZolDialog* frame, Reaction reaction)
{
  // Taken by reference, because the groups keep addresses of table entries; the address of a loop
  // copy would not outlive its turn.
  for (const Button& button : Buttons) {
    if (button.section != section) continue;
    auto* const widget = new ZolDlgPushButton(frame, button.name, 0x80000);
    widget->SetShortHelp(GetResourceText(button.name));
    frame->AttachHorizontal(0, 5, {widget});
    AddAnalyseNotificationCB(widget, widget->GetPushActivateNotification(), reaction);
    SetIcons(widget, button, false);
    // Alignment and distribution have no length and so belong to no group.
    if (section != Spaces && section != Moves) continue;
    Group& group = section == Spaces ? _spacing : _moves;
    // Matches the 10 mm that AddSpinner shows, since one button is current before anything is
    // pressed.
    group.lengths[&button] = 10;
    // The first button of the section in the table becomes current. This gives OnSpinnerModified a
    // button to work with, and a single press on it applies at once.
    if (!group.current) group.current = &button;
  }
}

void ZolDrwPositioningWnd::SetIcons(ZolDialog* widget, const Button& button, bool isPressed)
{
  const ZolString icon = button.icon;
  // For DrwMoveVertical the pressed look is IP_DrwMoveVertical alone; otherwise the three names
  // are I_DrwMoveVerticalP2, IP_DrwMoveVertical and IF_DrwMoveVertical.
  if (isPressed)
    widget->SetIconName("IP_" + icon);
  else
    widget->SetIconName("I_" + icon + "P2", "IP_" + icon, "IF_" + icon);
}

void ZolDrwPositioningWnd::RefreshIcons(const Group& group)
{
  // Buttons are looked up by name in the spinner's frame, so a group's buttons and its spinner
  // must share one frame.
  for (const auto& [button, length] : group.lengths)
    SetIcons(group.spinner->GetParentDialog()->GetChildFromName(button->name), *button,
             button == group.current);
}

// ---- the user

const ZolDrwPositioningWnd::Button* ZolDrwPositioningWnd::FindButton(const ZolCommand* sender)
{
  for (const Button& button : Buttons)
    if (sender && sender->GetName() == button.name) return &button;
  return nullptr;
}

void ZolDrwPositioningWnd::OnAlign(ZolCommand* sender, ZolNotification*, void*)
{
  if (const Button* const button = FindButton(sender)) Apply(*button);
}

void ZolDrwPositioningWnd::OnSpaceOrDistribute(ZolCommand* sender, ZolNotification*, void*)
{
  const Button* const button = FindButton(sender);
  // Both sections share this reaction, and the table row tells them apart: distribution needs no
  // length and skips the two-step press.
  if (button && button->section == Distributes)
    Apply(*button);
  else if (button)
    Press(_spacing, *button);
}

void ZolDrwPositioningWnd::OnMove(ZolCommand* sender, ZolNotification*, void*)
{
  if (const Button* const button = FindButton(sender)) Press(_moves, *button);
}

void ZolDrwPositioningWnd::OnSpinnerModified(ZolCommand* sender, ZolNotification*, void*)
{
  Group& group = sender == _moves.spinner ? _moves : _spacing;
  // Changing the spinner counts as pressing the current button again, so the new length is stored
  // and applied at once.
  Press(group, *group.current);
}

void ZolDrwPositioningWnd::Press(Group& group, const Button& button)
{
  // AddButtons has entered each button of the group, so this finds a remembered length; for an
  // unknown button it would insert 0.
  double& length = group.lengths[&button];
  if (&button == group.current) {
    // The spinner is the source here: at 0.025 the button remembers 25 and applies it. For a move
    // this is the whole way, so going from 10 to 25 shifts the elements by 15 more, and pressing
    // again at 25 shifts them no further.
    length = Units::ConvertMKSToUnit(Units::Millimetre, group.spinner->GetValue());
    Apply(button, length);
  } else {
    // Only the display changes here; the elements stay where they are until the next press or
    // change of the spinner.
    group.spinner->SetValue(Units::ConvertUnitToMKS(Units::Millimetre, length));
    group.current = &button;
  }
  RefreshIcons(group);
}

void ZolDrwPositioningWnd::Apply(const Button& button, double length)
{
  // The same length can be passed for both axes because each row of the table has Keep on one of
  // them, which ignores it.
  _engine.Apply(button.horizontal, button.vertical, length, length);
  // Accepted after the engine has acted, and also when the engine found nothing to move.
  _operations->Accept();
}
