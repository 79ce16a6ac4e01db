#pragma once
#include "ZolOmx.h"

class ZolMathTransformation;
class ZolPathElement;

/** Where parts stand in their assembly. Without assembly all stand at the same place. */
class ZolQeiAssemblyToolbox {
public:
  /** From the coordinates of the part at the end of a path to those of its root. */
  static HRESULT GetMechPartToContextTransfo(const ZolPathElement* path,
                                             ZolMathTransformation& transformation);
  static HRESULT GetPartToPartContextTransfo(const ZolPathElement* from, const ZolPathElement* to,
                                             ZolMathTransformation& transformation);
};

class ZolQeiPLMComponentsToolbox {
public:
  /** The representation that holds an object. */
  static HRESULT GetPLMRepresentation(const ZolBaseUnknown_var& object, ZolIPLMComponent_var& representation);
};

class ZolQeiPartToProductNavigToolbox {
public:
  /** The products that use a part. */
  static ZolOmxBaseIterVar GetProductsFromMechanicalPart(const ZolBaseUnknown_var& part);
};
