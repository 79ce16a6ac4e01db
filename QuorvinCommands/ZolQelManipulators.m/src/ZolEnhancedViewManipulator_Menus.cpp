// The menus of the pin and of the rotate buttons, and the dialogs that they open.

#include "ZolDfuDlgAngleModification.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgEditor.h"
#include "ZolDlgLabel.h"
#include "ZolDlgPushItem.h"
#include "ZolDlgRadioItem.h"
#include "ZolDlgSeparatorItem.h"
#include "ZolDlgSubMenu.h"
#include "ZolEVMNotifs.h"
#include "ZolEnhancedViewManipulator.h"
#include "ZolMsgCatalog.h"
#include "ZolQozTolerances.h"

static ZolUnicodeString GetText(const char* key)
{
  return ZolMsgCatalog::BuildMessage("ZolEnhancedViewManipulator", key);
}

// Gives null when the notification is not a ZolContext, and the callers then leave without adding
// anything.
static ZolDlgContextualMenu* GetMenu(ZolNotification* notification)
{
  const auto* const context = dynamic_cast<ZolContext*>(notification);
  return context ? context->GetContextualMenu() : nullptr;
}

// ---- the pin

void ZolEnhancedViewManipulator::rotatingPinManipulatorContext(ZolCommand*, ZolNotification* notification,
                                                               void*)
{
  ZolDlgContextualMenu* const menu = GetMenu(notification);
  if (!menu) return;
  // Shared by the three kinds of item, hence the generic parameter. A null notification means that
  // the item gets no callback, as for the submenu, which only holds other items.
  const auto add = [this](auto* item, const char* key, ZolNotification* used) {
    item->SetTitle(GetText(key));
    item->SetFather(this);
    if (used) AddAnalyseNotificationCB(item, used, &ZolEnhancedViewManipulator::MenuItemUsedCB);
  };
  // The names given to the items are not shown to the user: MenuItemUsedCB tells the items apart
  // by them, so a name changed here has to be changed there too.
  const auto addRadio = [&add, menu](const char* name, const char* key, bool checked) {
    auto* const item = new ZolDlgRadioItem(menu, name);
    item->SetState(checked ? ZolDlgCheck : ZolDlgUncheck, 0);
    add(item, key, item->GetRadioItemModifyNotification());
  };
  const auto addPush = [&add](ZolDialog* parent, const char* name, const char* key) {
    auto* const item = new ZolDlgPushItem(parent, name);
    add(item, key, item->GetMenuIActivateNotification());
  };

  // Both states come from _snaps, so exactly one of the two is checked when the menu is built.
  addRadio("fr", "FreeRotation", !_snaps);
  addRadio("ir", "IncRotation", _snaps);
  new ZolDlgSeparatorItem(menu, "sep1");
  addPush(menu, "si", "SetIncrement");
  new ZolDlgSeparatorItem(menu, "sep2");
  auto* const angles = new ZolDlgSubMenu(menu, "sca");
  add(angles, "SetCurrentAngle", nullptr);
  addPush(angles, "zd", "zeroD");
  addPush(angles, "nd", "ninetyD");
  addPush(angles, "oed", "oneeightyD");
  addPush(angles, "tsd", "twoseventyD");
  addPush(angles, "sav", "SetAngleValue");
}

// One callback serves all items of the pin's menu and chooses by the name of the sender. The
// comparisons are independent, but the names differ, so at most one of them takes effect; an
// unknown name does nothing.
void ZolEnhancedViewManipulator::MenuItemUsedCB(ZolCommand* item, ZolNotification*, void*)
{
  const ZolString& name = item->GetName();
  if (name == "fr") _snaps = false;
  if (name == "ir") _snaps = true;
  if (name == "si") OpenIncrementSettings();
  if (name == "sav") OpenAngleSettings();
  // Radians, as SetPinAngle takes them: "tsd" gives 1.5 * pi, which is 270 degrees.
  static constexpr std::pair<const char*, double> Angles[] = {
      {"zd", 0}, {"nd", ZolPI / 2}, {"oed", ZolPI}, {"tsd", 1.5 * ZolPI}};
  for (const auto& [choice, angle] : Angles)
    if (name == choice) SetPinAngle(angle, 1);
}

// ---- the dialogs of the pin

static ZolDlgDialog* MakeDialog(const char* name, const char* titleKey)
{
  // The main window is the parent. Column 0 is for the labels and column 1 for the fields, as
  // AddField places them.
  auto* const dialog = new ZolDlgDialog(ZolDialog::GetMainWindow(), name, 0x40601);
  dialog->SetTitle(GetText(titleKey));
  dialog->StretchColumn(0);
  dialog->StretchColumn(1);
  return dialog;
}

/** A line of the dialog: what it asks for, and the field for it. */
static ZolDlgEditor* AddField(ZolDlgDialog* dialog, int row, const char* label, const char* labelKey,
                              const char* field, uint64_t style)
{
  auto* const title = new ZolDlgLabel(dialog, label);
  title->SetTitle(GetText(labelKey));
  title->PlaceInGrid(row, 0, 1, 1, 0);
  // The name given here is the one by which GetField finds the editor again when the dialog ends.
  auto* const editor = new ZolDlgEditor(dialog, field, style);
  editor->PlaceInGrid(row, 1, 1, 1, 0);
  dialog->StretchRow(row);
  return editor;
}

/** As the user reads it, still finer than angles are told apart. */
static double ConvertAngleFromRad(double angle) { return std::round(angle * ZolRadianToDegree * 1e4) / 1e4; }

// The cast is unchecked, so the name must be that of an editor that AddField has put into this
// same dialog.
static ZolDlgEditor* GetField(ZolDlgDialog* dialog, const char* name)
{
  return static_cast<ZolDlgEditor*>(dialog->GetChildFromName(name));
}

void ZolEnhancedViewManipulator::OpenAngleSettings()
{
  // One dialog at a time: while it is open, a further request does nothing. Close empties the
  // pointer, which allows the next opening.
  if (_angleDialog) return;
  ZolDlgDialog* const dialog = MakeDialog("asd", "Anglesetting");
  // Starts from the present angle in degrees, rounded to four decimals: 1 rad is shown as 57.2958.
  AddField(dialog, 0, "angleValLblTitle", "AngleValLblD", "AngleEditor", ZolDlgEditor::Real)
      ->SetValue(ConvertAngleFromRad(_pinAngle));
  for (ZolNotification* end : {dialog->GetDiaOKNotification(), dialog->GetWindCloseNotification()})
    AddAnalyseNotificationCB(dialog, end, &ZolEnhancedViewManipulator::AngleSettingsDlgOK);
  dialog->SetVisibility(ZolDlgShow);
  _angleDialog = dialog;
}

// Reached from OK and from closing the window alike, without telling them apart, so the value in
// the field is applied in both cases.
void ZolEnhancedViewManipulator::AngleSettingsDlgOK(ZolCommand*, ZolNotification*, void*)
{
  const double degrees = GetField(_angleDialog, "AngleEditor")->GetValue();
  // fmod drops whole turns and keeps the sign: 450 becomes 90, 360 becomes 0 and -450 becomes -90,
  // before the conversion to radians.
  SetPinAngle(std::fmod(degrees, 360) * ZolDegreeToRadian, 1);
  Close(_angleDialog);
}

void ZolEnhancedViewManipulator::OpenIncrementSettings()
{
  if (_incrementDialog) return;
  ZolDlgDialog* const dialog = MakeDialog("ind", "IncrementSetting");
  // The increment is kept with the precision of a float, and the rounding hides what that loses:
  // 15 degrees, stored as about 0.2617994 rad, is shown as 15 again.
  AddField(dialog, 0, "ivl", "incValLblD", "ie", ZolDlgEditor::Real)
      ->SetValue(ConvertAngleFromRad(_incrementData));
  ZolDlgEditor* const unit = AddField(dialog, 1, "ul", "unitLbl", "angleUnitEditor", 0x4800000);
  unit->SetText(GetText("degree"));
  unit->SetSensitivity(ZolDlgDisable);  // only shown
  // Both notifications lead to one callback, which compares the pointer to know which of them
  // came.
  for (ZolNotification* end : {dialog->GetDiaOKNotification(), dialog->GetWindCloseNotification()})
    AddAnalyseNotificationCB(dialog, end, &ZolEnhancedViewManipulator::IncrementSettingsDlgOK);
  dialog->SetVisibility(ZolDlgShow);
  _incrementDialog = dialog;
}

// Only OK takes over the value; closing the window drops it and keeps the old increment.
void ZolEnhancedViewManipulator::IncrementSettingsDlgOK(ZolCommand*, ZolNotification* notification, void*)
{
  ZolDlgDialog* const dialog = _incrementDialog;
  if (notification == dialog->GetDiaOKNotification()) {
    ZolDlgEditor* const field = GetField(dialog, "ie");
    const double increment = field->GetValue() * ZolDegreeToRadian;
    // Zero, negative and too small increments are refused: the field is set to 1 degree and the
    // dialog stays open with _incrementData unchanged, so the user has to confirm again.
    if (increment <= ZolQozTolerances().GetTolerance(ZolQozTolerances::Angle)) return field->SetValue(1.0);
    _incrementData = static_cast<float>(increment);
  }
  Close(_incrementDialog);
}

// ---- the rotate buttons

void ZolEnhancedViewManipulator::DisplayContextualMenu(ZolNotification* notification)
{
  ZolDlgContextualMenu* const menu = GetMenu(notification);
  if (!menu) return;
  auto* const item = new ZolDlgPushItem(menu, "Angle");
  item->SetTitle(ZolMsgCatalog::BuildMessage("ZolPreviewOrient", "EditAngleTitle"));
  item->SetFather(this);
  AddAnalyseNotificationCB(item, item->GetMenuIActivateNotification(),
                           &ZolEnhancedViewManipulator::OpenAngleDialog);
}

// Starts from the present step. Cancel and closing the window share PushCancel, which leaves
// _rotateStep as it was.
void ZolEnhancedViewManipulator::OpenAngleDialog(ZolCommand*, ZolNotification*, void*)
{
  if (_stepDialog) return;
  typedef ZolEnhancedViewManipulator Self;
  auto* const dialog =
      new ZolDfuDlgAngleModification(ZolDialog::GetMainWindow(), "DVMAngleModify", _rotateStep);
  dialog->SetFather(this);
  AddAnalyseNotificationCB(dialog, dialog->GetDiaOKNotification(), &Self::PushOk);
  AddAnalyseNotificationCB(dialog, dialog->GetDiaCANCELNotification(), &Self::PushCancel);
  AddAnalyseNotificationCB(dialog, dialog->GetWindCloseNotification(), &Self::PushCancel);
  _stepDialog = dialog;
}

void ZolEnhancedViewManipulator::PushOk(ZolCommand*, ZolNotification*, void*)
{
  ZolDlgDialog* const dialog = _stepDialog;
  double angle = 0;
  // Without a readable angle the dialog stays open and the step is unchanged. The cast relies on
  // OpenAngleDialog, which stores this type of dialog in _stepDialog.
  if (FAILED(static_cast<ZolDfuDlgAngleModification*>(dialog)->GetCurrentAngle(angle))) return;
  // Stored before Tell, so that whoever hears the notification can already read the new step.
  _rotateStep = angle;
  Tell(new ZolEVMLeftRightRotateAngleModified);
  Close(_stepDialog);
}

void ZolEnhancedViewManipulator::PushCancel(ZolCommand*, ZolNotification*, void*) { Close(_stepDialog); }

// Takes the member by reference so as to empty it before the dialog goes. A second call then finds
// null and does nothing. Destruction is only requested, because the callbacks run while the dialog
// is still sending its notification.
void ZolEnhancedViewManipulator::Close(ZolWeakPointer<ZolDlgDialog>& dialog)
{
  if (ZolDlgDialog* const open = std::exchange(dialog, nullptr)) open->RequestDelayedDestruction();
}

void ZolEnhancedViewManipulator::CloseDialogs()
{
  for (ZolWeakPointer<ZolDlgDialog>* dialog : {&_stepDialog, &_angleDialog, &_incrementDialog})
    Close(*dialog);
}
