#pragma once
#include <vector>

#include "ZolBaseUnknown.h"

class ZolPathElement;
class ZolSO;

/** For a command that changes each element of a selection, or those alone that it concerns: what does not lie in a locked view
 * or on a locked sheet. The user is told when others are left out. Where all are locked they are all there: the change will be
 * refused. */
std::vector<ZolVar<ZolPathElement>> ZolGetChangeablePaths(
    const ZolSO& selected, const std::function<bool(const ZolPathElement& path)>& concerns = {});
