/*
 * Takes in the moves of a segment and their end, with the same arguments as the calls of
 * ZolIQel2DLineAgentListener, and lets listeners be added and removed.
 */
#pragma once
#include "ZolBaseUnknown.h"

class ZolMathTransformation2D;
ZOL_FORWARD(ZolIQel2DLineAgentObservable);

/** Tells its listeners that a segment is being moved; one for each editor. */
class ZolIQel2DLineAgentObservable : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQel2DLineAgentObservable, 0xF3E73C499E9741B1, 0xB5364D99FDF5E770);

public:
  virtual HRESULT MovingPoint(ZolBaseUnknown* line, int index, const ZolMathTransformation2D& move,
                              unsigned char control) = 0;
  virtual HRESULT MovingLine(ZolBaseUnknown* line, const ZolMathTransformation2D& move,
                             unsigned char control) = 0;
  virtual HRESULT EndManipulate() = 0;
  /* Typed as the base class, so the compiler accepts objects here that do not offer
     ZolIQel2DLineAgentListener. */
  virtual HRESULT AddListener(ZolBaseUnknown* listener) = 0;
  virtual HRESULT RemoveListener(ZolBaseUnknown* listener) = 0;
};
