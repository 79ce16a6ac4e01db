#pragma once
// Areas filled with a colour, lines or dots. An area is what lies in an odd number of the loops, given by their corners.

#include "Zol2DReps.h"

/** What of a pattern is drawn in an area. */
struct ZolPatternShape {
  std::vector<std::vector<ZolMathPoint2D>> contours;
  int fillMode;
};

class ZolDrwPatternRep : public Zol2DRep {
  ZOL_CLASS(ZolDrwPatternRep);

public:
  void DrawShading(ZolRender& render, int level) override;

protected:
  ZolDrwPatternRep(const ZolPatternShape& shape, const ZolGraphicAttributeSet& attributes);

private:
  std::vector<int> _counts;
  std::vector<float> _points;
  int _fillMode;
};

class ZolDrwColoringRep : public ZolDrwPatternRep {
  ZOL_CLASS(ZolDrwColoringRep);

public:
  ZolDrwColoringRep(int loops, const int* counts, const double* points,
                    const ZolGraphicAttributeSet& attributes, int patternType, int);
};

class ZolDrwHatchingRep : public ZolDrwPatternRep {
  ZOL_CLASS(ZolDrwHatchingRep);

public:
  /** The offset of one line from the origin, their distance, and their angle in degrees. Answers how many there are. */
  ZolDrwHatchingRep(int loops, const int* counts, const double* points,
                    const ZolGraphicAttributeSet& attributes, int& lineCount, double offset, double pitch,
                    double angle, int patternType, int, void*);
};

class ZolDrwDottingRep : public ZolDrwPatternRep {
  ZOL_CLASS(ZolDrwDottingRep);

public:
  ZolDrwDottingRep(int loops, const int* counts, const double* points,
                   const ZolGraphicAttributeSet& attributes, double angle, double pitch, int isStaggered,
                   int patternType, int);
};
