#pragma once
#include "ZolIWkvClipping.h"

class ZolQozCoordConverter;

/** The circle or polygon by which a view is clipped, as a transient shape on the sheet, which can be reshaped by handles. Null,
 * with a failed check, when it cannot be made. */
ZolBaseUnknown_var ZolCreateClippingOutline(const ZolIWkvClipping_var& view,
                                            const ZolQozCoordConverter& converter);

/** Clips the view by the shape as it is now. S_FALSE, and the view keeps its profile, while a polygon crosses itself. */
HRESULT ZolWriteClippingOutline(const ZolBaseUnknown_var& outline, const ZolIWkvClipping_var& view,
                                const ZolQozCoordConverter& converter);
