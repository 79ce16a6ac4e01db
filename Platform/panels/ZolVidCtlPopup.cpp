/*
 * Registers the popup without properties of its own and turns a press outside it into a
 * notification that callers can get hold of beforehand.
 */
#include "ZolVidCtlPopup.h"

#include "ZolNUVMetaClassBuilder.h"
#include "ZolVidNotifications.h"

ZOL_REGISTER(ZolVidCtlPopup, Implementation, ZolVidCtl, "ZolNull");
ZOL_NUV_BUILDER(ZolVidCtlPopup, "ZolVidCtl") {}

ZolNotification* ZolVidCtlPopup::GetModalBackgroundPressNotification()
{
  return GetOwnNotification<ZolVidBackgroundPressNotification>();
}

void ZolVidCtlPopup::OnUserBackgroundPress() { SendOwnNotification<ZolVidBackgroundPressNotification>(); }
