#pragma once
#include "Zol2DReps.h"

/** A filled area of one or several contours. Its attributes say how it is filled. */
class ZolQel2DFilledPolygonRep : public Zol2DCustomRep {
  ZOL_CLASS(ZolQel2DFilledPolygonRep);

public:
  /** An unbounded one is never left out of a drawing because of its place. */
  ZolQel2DFilledPolygonRep(unsigned char unbounded, int pointCount, const float* points,
                           const ZolGraphicAttributeSet& attributes);

private:
  void Init(unsigned char unbounded, int contourCount, const int* pointCounts, const float* points,
            const ZolGraphicAttributeSet& attributes);
};
