#pragma once
#include "ZolBaseUnknown.h"

class ZolFrmEditor;
class ZolPathElement;
ZOL_FORWARD(PLMIOmbVirtualObjectDescriptor);

/** What a path tells about the element at its end. */
class ZolQelPathElementToolbox {
public:
  // S_OK yes, S_FALSE no.

  /** Whether the element lies in the representation that is being edited. */
  static HRESULT IsElementInRepContext(ZolFrmEditor* editor, ZolPathElement* path);
  static HRESULT IsElementInCurrentAssemblyContext(ZolFrmEditor* editor, ZolPathElement* path);
  static HRESULT IsElementInFavoriteContext(ZolFrmEditor* editor, ZolPathElement* path);

  /** The product of the scales, the sum of the angles (radians) of the views on the path. Without a view they fail, and
   * the variables stay. */
  static HRESULT ComputeScaleFromPathElement(const ZolPathElement* path, double& scale);
  static HRESULT ComputeAngleFromPathElement(const ZolPathElement* path, double& angle);
  static HRESULT ComputeAngleAndScaleFromPathElement(const ZolPathElement* path, double& angle,
                                                     double& scale);

  /** The occurrences on the path give the components; the leaf, when it is none of them, is the end object. */
  static HRESULT ComputeVODFromPathElement(const ZolPathElement* path,
                                           PLMIOmbVirtualObjectDescriptor_var& descriptor);
  /** The first object, with a reference for the caller. */
  static ZolBaseUnknown* GetRoot(ZolPathElement& path);
};
