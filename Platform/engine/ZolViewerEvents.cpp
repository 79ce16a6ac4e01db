/*
 * Ties the event classes of the header to their parents in the run-time class tree, by which
 * IsAKindOf and ZolSysDynamicCast tell them apart. Devices, viewer events and drag steps come
 * first, then the notifications that handles, agents and commands receive. A parent named here has
 * to agree with the inheritance in the header.
 */
#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolDeviceEvent, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolMouseEvent, Implementation, ZolDeviceEvent, "ZolNull");
ZOL_REGISTER(ZolKeybdEvent, Implementation, ZolDeviceEvent, "ZolNull");
ZOL_REGISTER(ZolViewerEvent, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolGraphViewerEvent, Implementation, ZolViewerEvent, "ZolNull");
ZOL_REGISTER(ZolIndicateEvent, Implementation, ZolViewerEvent, "ZolNull");
// Its C++ base is the template ZolDragStep, which has no run-time class of its own, so the next
// class above is named as parent; the same holds for ZolTransformationNotification.
ZOL_REGISTER(ZolTransformation2DNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolTransformationNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(Zol2DIndication, Implementation, ZolBaseUnknown, "ZolNull");

ZOL_REGISTER(ZolVueNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolPreactivate, Implementation, ZolVueNotification, "ZolNull");
ZOL_REGISTER(ZolMove, Implementation, ZolVueNotification, "ZolNull");
ZOL_REGISTER(ZolEndPreactivate, Implementation, ZolVueNotification, "ZolNull");
ZOL_REGISTER(ZolActivate, Implementation, ZolVueNotification, "ZolNull");
ZOL_REGISTER(ZolEndActivate, Implementation, ZolVueNotification, "ZolNull");
ZOL_REGISTER(ZolBeginManipulate, Implementation, ZolVueNotification, "ZolNull");
ZOL_REGISTER(ZolManipulate, Implementation, ZolVueNotification, "ZolNull");
ZOL_REGISTER(ZolEndManipulate, Implementation, ZolVueNotification, "ZolNull");
ZOL_REGISTER(ZolEdit, Implementation, ZolVueNotification, "ZolNull");
ZOL_REGISTER(ZolEndEdit, Implementation, ZolVueNotification, "ZolNull");
ZOL_REGISTER(ZolContext, Implementation, ZolVueNotification, "ZolNull");
ZOL_REGISTER(ZolEndContext, Implementation, ZolVueNotification, "ZolNull");
ZOL_REGISTER(ZolMoveOver, Implementation, ZolVueNotification, "ZolNull");
ZOL_REGISTER(ZolDrillActivate, Implementation, ZolVueNotification, "ZolNull");
