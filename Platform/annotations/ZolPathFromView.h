#pragma once
#include "ZolTypes.h"

class ZolFeatureObject;
class ZolPathElement;

/** Completes a path that ends at an ancestor of the element down to the element, with all that lies between. E_FAIL
 * leaves a path that leads elsewhere as it is. */
HRESULT ZolExtendPath(ZolPathElement* path, ZolFeatureObject* element);
