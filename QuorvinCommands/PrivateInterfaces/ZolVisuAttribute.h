#pragma once
#include "ZolForward.h"
#include "ZolTypes.h"

class ZolRep;

/** The fields of a graphic attribute set, as callers of other libraries number them. */
enum _VisAttributeID : int {
  ZolVisuColorIndex = 0,
  ZolVisuRed = 1,
  ZolVisuGreen = 2,
  ZolVisuBlue = 3,
  ZolVisuAlpha = 4,
  ZolVisuLineType = 6,
  ZolVisuThickness = 7,
  ZolVisuUnpickable = 8,
  ZolVisuPriority = 10
};

/** Writes one field into all attribute sets of a tree of representations: those of the representations, and those of the
 * primitives in custom ones. E_INVALIDARG for a field that there is not, E_FAIL for a value that it cannot hold. */
HRESULT ZolSetVisuAttribute(ZolRep* tree, _VisAttributeID field, unsigned int value);
