#pragma once
#include "ZolNotification.h"

// What widgets send. Each widget sends one object of a class, always the same, and answers it by its getter.

ZOL_NOTIFICATION(ZolDlgFocusInNotification);

ZOL_NOTIFICATION(ZolDlgWindCloseNotification);
ZOL_NOTIFICATION(ZolDlgDiaOKNotification);
ZOL_NOTIFICATION(ZolDlgDiaAPPLYNotification);
ZOL_NOTIFICATION(ZolDlgDiaCANCELNotification);
ZOL_NOTIFICATION(ZolDlgDiaCLOSENotification);
ZOL_NOTIFICATION(ZolDlgDiaHELPNotification);

ZOL_NOTIFICATION(ZolDlgEditModifyNotification);
ZOL_NOTIFICATION(ZolDlgEditSelectionNotification);
ZOL_NOTIFICATION(ZolDlgSpinnerModifyNotification);
ZOL_NOTIFICATION(ZolDlgButtonUpNotification);
ZOL_NOTIFICATION(ZolDlgButtonDownNotification);
ZOL_NOTIFICATION(ZolDlgCheckModifyNotification);
ZOL_NOTIFICATION(ZolDlgRadioModifyNotification);
ZOL_NOTIFICATION(ZolDlgPushActivateNotification);
ZOL_NOTIFICATION(ZolDlgComboSelectNotification);
ZOL_NOTIFICATION(ZolDlgListSelectNotification);
ZOL_NOTIFICATION(ZolDlgListActivateNotification);
ZOL_NOTIFICATION(ZolDlgIBoxSelectNotification);

ZOL_NOTIFICATION(ZolDlgMenuIActivateNotification);
ZOL_NOTIFICATION(ZolDlgCheckItemModifyNotification);
ZOL_NOTIFICATION(ZolDlgRadioItemModifyNotification);
