#pragma once
#include "ZolBaseUnknown.h"

class ZolDimAgentExt;
class ZolPathElement;
ZOL_FORWARD(ZolIQelHandleObservable);

/** Services around the manipulator of a dimension. */
class ZolDimServices {
public:
  /** Gives a dimension the handles that the user's settings offer. They act as one set with those of the observable, which may
   * be null. */
  static ZolDimAgentExt* CreateDimManipulator(ZolPathElement* path, const ZolBaseUnknown_var& dimension,
                                              const ZolIQelHandleObservable_var& observable);
  /** The same for the dimension system to which the path leads. */
  static ZolDimAgentExt* CreateSystemManipulator(ZolPathElement* path,
                                                 const ZolIQelHandleObservable_var& observable);
  /** Whether the sector of an angle takes the two measured elements in reverse order. S_FALSE for other dimensions. */
  static HRESULT IsAngleSectorReversed(const ZolBaseUnknown_var& dimension, bool& isReversed);
};
