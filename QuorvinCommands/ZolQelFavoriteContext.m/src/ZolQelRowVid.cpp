/*
 * A row of a list with texts, an icon, a progress bar and the buttons asked for in the
 * constructor. Setters store a value and announce its name, upon which the template can read it
 * again; events of the template arrive in the Action methods, which notify the father. The widgets
 * behind the buttons are known only after TemplateDataUpdated has found them by name.
 */
#include "ZolQelRowVid.h"

#include "ZolMsgCatalog.h"
#include "ZolNUVMembers.h"
#include "ZolVidCtlCheckBox.h"
#include "ZolVidCtlProgressBar.h"

ZOL_REGISTER(ZolQelRowVid, Implementation, ZolVidCtl, "ZolNull");
ZOL_REGISTER(ZolQelRowVidCheckNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelRowVidRemoveNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelRowVidInfoNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelRowVidWarningNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelRowVidStopNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelRowVidMainTextNotification, Implementation, ZolNotification, "ZolNull");

ZOL_NUV_BUILDER(ZolQelRowVid, "ZolVidCtl")
{
  typedef ZolQelRowVid Row;
  ZOL_NUV_READ_ONLY(Row, ColorLine, "ZolVidColor");
  ZOL_NUV_READ_ONLY(Row, BorderColor, "ZolVidColor");
  ZOL_NUV_READ_ONLY(Row, CheckButtonVisibleFlag, "int");
  ZOL_NUV_READ_ONLY(Row, RemoveButtonVisibleFlag, "int");
  ZOL_NUV_READ_ONLY(Row, InfoButtonVisibleFlag, "int");
  ZOL_NUV_READ_ONLY(Row, WarningButtonVisibleFlag, "int");
  ZOL_NUV_READ_ONLY(Row, StopButtonVisibleFlag, "int");
  ZOL_NUV_READ_ONLY(Row, SecondaryTextFlag, "int");
  ZOL_NUV_READ_ONLY(Row, MainTextClickableFlag, "int");
  ZOL_NUV_READ_ONLY(Row, MoreButtonVisibleFlag, "int");
  ZOL_NUV_READ_ONLY(Row, IconVisibility, "int");
  ZOL_NUV_READ_ONLY(Row, ProgressBarFlag, "int");
  // Unlike the read-only values, this one and the next have setters that the template can reach
  // too.
  ZOL_NUV_PROPERTY(Row, CheckState, "int");
  ZOL_NUV_PROPERTY(Row, ChangeRowBackgroundVisibility, "int");
  ZOL_NUV_READ_ONLY(Row, MainText, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(Row, SecondaryText, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(Row, Icon, "ZolUnicodeString");
  ZOL_NUV_HANDLER(Row, Action_MainText);
  ZOL_NUV_HANDLER(Row, Action_Stop);
  ZOL_NUV_HANDLER(Row, Action_Info);
  ZOL_NUV_HANDLER(Row, Action_Warning);
  ZOL_NUV_HANDLER(Row, Action_Pick);
  ZOL_NUV_HANDLER(Row, Action_Remove);
  builder->AddEventHandler("MouseEnter", "ZolNUVEventArgs", ZolNUVHandler<&Row::EnterRow>);
  builder->AddEventHandler("MouseLeave", "ZolNUVEventArgs", ZolNUVHandler<&Row::LeaveRow>);
}

ZolQelRowVid::ZolQelRowVid(ZolCommand* father, const ZolString& name, int buttons)
    : ZolVidCtl(father, name), _buttons(buttons)
{
  SetCustomStyle("ZolQelRowVid.nuvstyle", "Default", "");
}

void ZolQelRowVid::TemplateDataUpdated()
{
  const auto find = [this](auto*& widget, const char* name) {
    // The wanted class is deduced from the member that is passed in. An object that is absent or
    // of another class gives null, and the lambda returns false.
    widget = ZolSysDynamicCast<std::remove_pointer_t<std::remove_reference_t<decltype(widget)>>>(
        RetrieveNuvNamedObject(name));
    return widget != nullptr;
  };
  // A button is looked up only if its bit is set in _buttons; for the others the test ends early
  // and the member stays untouched.
  ZOL_ENSURE_PTR(!(_buttons & Check) || find(_checkButton, "CheckButton"));
  ZOL_ENSURE_PTR(!(_buttons & Stop) || find(_stopButton, "StopButton"));
  ZOL_ENSURE_PTR(!(_buttons & Info) || find(_infoButton, "InfoButton"));
  ZOL_ENSURE_PTR(!(_buttons & Warning) || find(_warningButton, "WarningButton"));
  ZOL_ENSURE_PTR(!(_buttons & Remove) || find(_removeButton, "RemoveButton"));
  ZOL_ENSURE_PTR(!(_buttons & More) || find(_moreButton, "MoreButton"));
  // Needed by every row, whatever its buttons, because SetProgressBarFlag writes to it.
  ZOL_ENSURE_PTR(find(_progressBar, "ProgressBar"));
}

// ---- values

void ZolQelRowVid::SetIcon(const ZolUnicodeString& name)
{
  _icon = name;
  AnnounceChange("Icon");
  // Giving an icon also makes it visible, so callers need no second call.
  SetIconVisibility(1);
}

void ZolQelRowVid::SetRowCheckState(unsigned state)
{
  // Changes the state and has it shown, but sends the father nothing from here; SetCheckState is
  // the one that notifies.
  _checkState = static_cast<int>(state);
  AnnounceChange("CheckState");
}

void ZolQelRowVid::SetCheckState(int state)
{
  _checkState = state;
  auto* const notification = static_cast<ZolQelRowVidCheckNotification*>(GetCheckIconPressedNotification());
  if (!notification) return;
  // Reduced to checked or not: a state of 2 is told just like 1.
  notification->checkState = state != 0;
  SendNotification(GetFather(), notification);
}

void ZolQelRowVid::SetProgressBarFlag(int on)
{
  // Has an effect only once the template has supplied the bar.
  ZOL_ENSURE_PTR(_progressBar);
  // Back to 0 before the flag is announced, so that the bar does not appear with the progress of
  // an earlier run.
  _progressBar->SetValue(0);
  _hasProgressBar = on;
  AnnounceChange("ProgressBarFlag");
}

HRESULT ZolQelRowVid::SetButtonTooltip(const ZolString& catalog)
{
  // Buttons not asked for, or not found yet, are null and skipped, so tooltips have to be set
  // after TemplateDataUpdated. A button named "InfoButton" takes the key "InfoButton.Tooltip".
  for (ZolVidWidget* const button : std::initializer_list<ZolVidWidget*>{
           _checkButton, _moreButton, _removeButton, _infoButton, _warningButton, _stopButton})
    if (button) button->SetTooltip(ZolMsgCatalog::BuildMessage(catalog, button->GetName() + ".Tooltip"));
  return S_OK;
}

// ---- colours

void ZolQelRowVid::AnnounceColors()
{
  AnnounceChange("ColorLine");
  AnnounceChange("BorderColor");
}

void ZolQelRowVid::SetChangeRowBackgroundVisibility(int visibility)
{
  _hoverVisibility = visibility;
  if (visibility <= 0) _isHovered = false;  // the mouse may leave unnoticed
  AnnounceChange("ChangeRowBackgroundVisibility");
  AnnounceColors();
}

void ZolQelRowVid::SetOdd(bool isOdd)
{
  _isOdd = isOdd;
  // The border does not depend on odd or even, so only the line colour is announced.
  AnnounceChange("ColorLine");
}

void ZolQelRowVid::SetHovered(bool isHovered)
{
  // With hovering switched off the mouse leaves no trace, and switching it on later does not start
  // with an old hover.
  if (_hoverVisibility <= 0) return;
  _isHovered = isHovered;
  AnnounceColors();
}

ZolVidColor ZolQelRowVid::GetColorLine() const
{
  // Hovering wins over the alternating colours, which return as soon as the mouse leaves.
  if (_isHovered && _hoverVisibility > 0) return {106, 158, 190, 100};
  // Odd and even rows differ only in the first value, 0.1 against 0.0.
  return {_isOdd ? 0.1 : 0.0, 150, ZolVidPalette::First, ZolVidPalette::Second};
}

ZolVidColor ZolQelRowVid::GetBorderColor() const
{
  if (_isHovered && _hoverVisibility > 0) return {33, 110, 159, 120};
  return {0.2, 150, ZolVidPalette::First, ZolVidPalette::Second};
}

// ---- what the father hears

void ZolQelRowVid::Tell(ZolNotification* notification)
{
  if (notification) SendNotification(GetFather(), notification);
}

void ZolQelRowVid::Action_MainText(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  // The template raises the event in any case; whether the text counts as clickable is decided
  // here.
  if (_isMainTextClickable) Tell(GetMainTextPressedNotification());
}
void ZolQelRowVid::Action_Stop(ZolBaseUnknown*, ZolNUVEventArgs*) { Tell(GetStopPressedNotification()); }
void ZolQelRowVid::Action_Info(ZolBaseUnknown*, ZolNUVEventArgs*) { Tell(GetInfoIconPressedNotification()); }
void ZolQelRowVid::Action_Warning(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  Tell(GetWarningIconPressedNotification());
}
void ZolQelRowVid::Action_Pick(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_CHECK_PTR(_checkButton, return SetRowCheckState(0));
  // Toggles what the button shows and not _checkState: a checked button gives 0, an unchecked one
  // 1. A row without the button falls back to 0 above.
  SetRowCheckState(!_checkButton->GetCheckState());
}
void ZolQelRowVid::Action_Remove(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  SetVisibleFlag(0);
  // Must stay the last statement: a ZolQelListVid answers by removing the row, which ends it.
  Tell(GetRemoveIconPressedNotification());
}
