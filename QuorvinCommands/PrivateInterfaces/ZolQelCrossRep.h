#pragma once
#include "Zol2DReps.h"

/** An X of four lines from its centre. */
class ZolQelCrossRep : public Zol2DCustomRep {
  ZOL_CLASS(ZolQelCrossRep);

public:
  ZolQelCrossRep(const ZolMathPoint2D& centre, double size, const ZolGraphicAttributeSet& attributes,
                 unsigned char modelUnits);
};
