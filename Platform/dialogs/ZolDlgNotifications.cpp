#include "ZolDlgNotifications.h"

ZOL_REGISTER(ZolDlgFocusInNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgWindCloseNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgDiaOKNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgDiaAPPLYNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgDiaCANCELNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgDiaCLOSENotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgDiaHELPNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgEditModifyNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgEditSelectionNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgSpinnerModifyNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgButtonUpNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgButtonDownNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgCheckModifyNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgRadioModifyNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgPushActivateNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgComboSelectNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgListSelectNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgListActivateNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgIBoxSelectNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgMenuIActivateNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgCheckItemModifyNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDlgRadioItemModifyNotification, Implementation, ZolNotification, "ZolNull");
