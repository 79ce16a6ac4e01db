/*
 * Carries the drag of a segment to an interested object: moves of one point or of the whole line
 * come with the segment and the transformation, the end comes with neither. Through the tie a
 * class T can listen without deriving from the interface, as each call goes to the method of the
 * same name on its target and the HRESULT comes back unchanged.
 */
#pragma once
#include "ZolBaseUnknown.h"

class ZolMathTransformation2D;
ZOL_FORWARD(ZolIQel2DLineAgentListener);

/** Hears how a segment of the same editor is moved. `control` tells whether the Control key is held. */
class ZolIQel2DLineAgentListener : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQel2DLineAgentListener, 0x7AE6D2718FFA496B, 0x8C54014743D4BA88);

public:
  virtual HRESULT OnMovePoint(ZolBaseUnknown* line, int index, const ZolMathTransformation2D& move,
                              unsigned char control) = 0;
  virtual HRESULT OnMoveLine(ZolBaseUnknown* line, const ZolMathTransformation2D& move,
                             unsigned char control) = 0;
  /* Names no segment, so a listener that must know which one was moved has to remember it from the
     calls before. */
  virtual HRESULT OnEndManipulate() = 0;
};

template <class T>
struct TieZolIQel2DLineAgentListener : ZolTie<ZolIQel2DLineAgentListener, T> {
  using ZolTie<ZolIQel2DLineAgentListener, T>::ZolTie;
  HRESULT OnMovePoint(ZolBaseUnknown* line, int index, const ZolMathTransformation2D& move,
                      unsigned char control) override
  {
    return this->Target()->OnMovePoint(line, index, move, control);
  }
  HRESULT OnMoveLine(ZolBaseUnknown* line, const ZolMathTransformation2D& move,
                     unsigned char control) override
  {
    return this->Target()->OnMoveLine(line, move, control);
  }
  HRESULT OnEndManipulate() override { return this->Target()->OnEndManipulate(); }
};
