/*
 * Registers the notification classes of the filter editor with their bases. The base decides who
 * hears of them: most derive from ZolQelListEditFilterNotification and reach whoever waits for
 * that class, while the others derive straight from ZolNotification and have to be awaited one by
 * one.
 */
#include "ZolQelEditFilterNotifs.h"

#define REGISTER(Class, Base) ZOL_REGISTER(Class, Implementation, Base, "ZolNull")
// The common base of the list notifications, itself a plain notification.
REGISTER(ZolQelListEditFilterNotification, ZolNotification);
REGISTER(ZolQelChangeVisuNotification, ZolQelListEditFilterNotification);
REGISTER(ZolQelChangeLowIntModeNotification, ZolQelListEditFilterNotification);
REGISTER(ZolQelChangePickNotification, ZolQelListEditFilterNotification);
REGISTER(ZolQelChangeCutUncutNotification, ZolQelListEditFilterNotification);
REGISTER(ZolQelChangeRGBANotification, ZolQelListEditFilterNotification);
REGISTER(ZolQelColorPickerNotification,
         ZolNotification);  // no list notification: who waits for these does not get it
REGISTER(ZolQelRemoveObjectFilterNotification, ZolQelListEditFilterNotification);
REGISTER(ZolQelRemoveFilteredElementNotification, ZolQelListEditFilterNotification);
REGISTER(ZolQelSelectFilteredObjectNotification, ZolQelListEditFilterNotification);
REGISTER(ZolQelSelectObjectFilterNotification, ZolQelListEditFilterNotification);
REGISTER(ZolQelReExecuteFiltersNotification, ZolQelListEditFilterNotification);
REGISTER(ZolQelEditFilterOKNotification, ZolQelListEditFilterNotification);
REGISTER(ZolQelEditFilterCancelNotification, ZolQelListEditFilterNotification);
REGISTER(ZolQelDragAndDropNotification, ZolQelListEditFilterNotification);
REGISTER(ZolQelSortNotification, ZolQelListEditFilterNotification);
// From here on the base is ZolNotification again, so waiting for list notifications does not catch
// these.
REGISTER(ZolQelReframeOnNotification, ZolNotification);
REGISTER(ZolQelRefreshObjectVisuNotification, ZolNotification);
REGISTER(ZolQelTileWindowsNotification, ZolNotification);
REGISTER(ZolQelAddObjectFilterNotification, ZolNotification);
REGISTER(ZolQelUpdateFilterNameNotification, ZolNotification);
// Differs from ZolQelChangeVisuNotification above, which is a list notification; the names are
// easily mixed up.
REGISTER(ZolQelChangeVisuModeNotification, ZolNotification);
