#pragma once
#include "ZolNotification.h"

// What widgets send. Each widget sends one object of a class, always the same, and answers it by its getter.

#define ZOL_DLG_NOTIFICATION(Class)      \
  class Class : public ZolNotification { \
    ZOL_CLASS(Class);                    \
  }

ZOL_DLG_NOTIFICATION(ZolDlgFocusInNotification);

ZOL_DLG_NOTIFICATION(ZolDlgWindCloseNotification);
ZOL_DLG_NOTIFICATION(ZolDlgDiaOKNotification);
ZOL_DLG_NOTIFICATION(ZolDlgDiaAPPLYNotification);
ZOL_DLG_NOTIFICATION(ZolDlgDiaCANCELNotification);
ZOL_DLG_NOTIFICATION(ZolDlgDiaCLOSENotification);
ZOL_DLG_NOTIFICATION(ZolDlgDiaHELPNotification);

ZOL_DLG_NOTIFICATION(ZolDlgEditModifyNotification);
ZOL_DLG_NOTIFICATION(ZolDlgEditSelectionNotification);
ZOL_DLG_NOTIFICATION(ZolDlgSpinnerModifyNotification);
ZOL_DLG_NOTIFICATION(ZolDlgButtonUpNotification);
ZOL_DLG_NOTIFICATION(ZolDlgButtonDownNotification);
ZOL_DLG_NOTIFICATION(ZolDlgCheckModifyNotification);
ZOL_DLG_NOTIFICATION(ZolDlgRadioModifyNotification);
ZOL_DLG_NOTIFICATION(ZolDlgPushActivateNotification);
ZOL_DLG_NOTIFICATION(ZolDlgComboSelectNotification);
ZOL_DLG_NOTIFICATION(ZolDlgListSelectNotification);
ZOL_DLG_NOTIFICATION(ZolDlgListActivateNotification);
ZOL_DLG_NOTIFICATION(ZolDlgIBoxSelectNotification);

ZOL_DLG_NOTIFICATION(ZolDlgMenuIActivateNotification);
ZOL_DLG_NOTIFICATION(ZolDlgCheckItemModifyNotification);
ZOL_DLG_NOTIFICATION(ZolDlgRadioItemModifyNotification);
