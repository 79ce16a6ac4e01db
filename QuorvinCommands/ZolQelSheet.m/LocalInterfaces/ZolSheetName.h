#pragma once
#include "ZolBaseUnknown.h"

class ZolFrmEditor;
ZOL_FORWARD(ZolISheet);

/** Where another sheet has the same name, this one gets a free one. */
void ZolCorrectSheetName(const ZolISheet_var& sheet, ZolFrmEditor* editor);
