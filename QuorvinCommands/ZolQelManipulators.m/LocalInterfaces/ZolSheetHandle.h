#pragma once
#include "ZolDrwHandle.h"
#include "ZolQelCursorDefinition.h"

// Services for handles whose drawings have sheet coordinates.

/** Puts what the user drags there, and leaves the drawing where it is. */
void ZolPlaceManipulator(const ZolDrwHandle& handle, const ZolMathAxis2D& onSheet);
/** The directions stay. */
void ZolPlaceManipulator(const ZolDrwHandle& handle, const ZolMathPoint2D& onSheet);

/** Puts a handle on a point, drawn as this type in the size of the settings. */
void ZolShowPointHandle(ZolDrwHandle& handle, ZolDrwHandleType type, ZolQelSettingsLocation location,
                        const ZolMathPoint2D& onSheet);

/** How far the handle has been dragged in this step; false, after a failed check, when the notification is no step. */
bool ZolGetDragStep(ZolCommand* handle, ZolNotification* notification, ZolMathVector2D& onSheet);

/** The cursor with two arrow heads that lies nearest to a direction of the sheet. */
CursorName ZolGetResizeCursor(const ZolMathVector2D& onSheet);
