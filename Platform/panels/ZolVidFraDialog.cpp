/*
 * Turns what the user does to a dialog's standard buttons into one of two events, accept or
 * reject. The Enter and Escape keys go through the driver with the default or the escape button,
 * so they meet the same refusals as a press.
 */
#include "ZolVidFraDialog.h"

#include "ZolNUVMetaClassBuilder.h"
#include "ZolVidDriver.h"

ZOL_REGISTER(ZolVidFraDialog, Implementation, ZolVidFraWindow, "ZolNull");
ZOL_REGISTER(ZolVidFraDialogButtonClickedEventArgs, Implementation, ZolNUVEventArgs, "ZolNull");

ZOL_NUV_EVENT(ZolVidFraDialog, AcceptButtonClicked, "AcceptButtonClicked", FromWidget,
              ZolVidFraDialogButtonClickedEventArgs);
ZOL_NUV_EVENT(ZolVidFraDialog, RejectButtonClicked, "RejectButtonClicked", FromWidget,
              ZolVidFraDialogButtonClickedEventArgs);

ZOL_NUV_BUILDER(ZolVidFraDialog, "ZolVidFraWindow")
{
  builder->AddEvent("AcceptButtonClicked", &ZolVidFraDialog::AcceptButtonClicked);
  builder->AddEvent("RejectButtonClicked", &ZolVidFraDialog::RejectButtonClicked);
}

void ZolVidFraDialog::SetStandardButtonEnableFlag(int button, int enabled)
{
  // Keeps the bits that are switched off, so a button is enabled until told otherwise. With Yes
  // (4) off, disabling No (8) gives 12; enabling Yes again leaves 8.
  _disabledButtons = enabled ? _disabledButtons & ~button : _disabledButtons | button;
}

bool ZolVidFraDialog::OnUserDefault() { return ZolVidDriver::PressStandardButton(this, _defaultButton); }

bool ZolVidFraDialog::OnUserEscape() { return ZolVidDriver::PressStandardButton(this, _escapeButton); }

void ZolVidFraDialog::OnUserStandardButton(int button)
{
  const bool accepts = button == OK || button == Yes;
  ZolNUVEvent* const event = accepts ? AcceptButtonClicked() : RejectButtonClicked();
  Dispatch(ZolTake(new ZolVidFraDialogButtonClickedEventArgs(event, button)));
  // Comes last because it may hide the window and request its end; handlers of the event still
  // find it as it was.
  CloseAutomatically();
}
