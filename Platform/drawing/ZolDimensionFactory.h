#pragma once
#include "ZolDimensionObject.h"

/** A new dimension without father; null when its elements do not fit the type or give nothing to measure. */
ZolVar<ZolDimensionObject> ZolCreateDimension(const ZolDimensionRecord& record);

ZolMeasuredElement ZolToMeasuredElement(const ZolAnnSelection& selection);
std::vector<ZolMeasuredElement> ZolToMeasuredElements(const ZolListPtrZolAnnSelection& selections);
