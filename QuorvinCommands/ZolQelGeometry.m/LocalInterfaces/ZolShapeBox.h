#pragma once
#include "Zol2DBoxManipulatableAdapter.h"

/** Base of transient shapes as boxes. Boxes lie along the axes. */
class ZolShapeBox : public Zol2DBoxManipulatableAdapter {
protected:
  /** Redraws the shape after an operation that wrote it, and answers how it went. A shape that refused stays as it was. */
  HRESULT Finish(HRESULT written);
};
