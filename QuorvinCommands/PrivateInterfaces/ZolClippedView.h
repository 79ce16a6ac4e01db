#pragma once
#include "ZolIWkvClipping.h"

class ZolPathElement;

/** The clipping of the view on a path when the user may change it: the view shows its background and is not locked. Null
 * otherwise. */
ZolIWkvClipping_var ZolFindChangeableClipping(ZolPathElement* view);

/** Whether a circle or polygon clips it. */
bool ZolHasClippingProfile(const ZolIWkvClipping_var& clipping);

/** The view becomes the current one of its sheet. */
HRESULT ZolMakeViewCurrent(const ZolIWkvClipping_var& clipping);
/** Makes the changes of the clipping that the user has just dragged an undo step, if there are any. */
void ZolRecordClippingChange();
