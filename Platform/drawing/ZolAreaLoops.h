#pragma once
// Areas of the plane as closed loops. A point is inside when it lies in an odd number of them, so holes are loops too.

#include <optional>
#include <vector>

#include "ZolCurveParts.h"
#include "ZolShared.h"

/** A part of a border. Against its curve it runs from the curve's end to its start. */
struct ZolAreaEdge {
  ZolShared<ZolPlaneCurve> curve;
  bool isReversed = false;
  bool operator==(const ZolAreaEdge&) const = default;

  ZolMathPoint2D GetStart() const { return isReversed ? curve->GetEnd() : curve->GetStart(); }
  ZolMathPoint2D GetEnd() const { return isReversed ? curve->GetStart() : curve->GetEnd(); }
};
typedef std::vector<ZolAreaEdge> ZolAreaLoop;
typedef std::vector<ZolAreaLoop> ZolArea;

/** Straight from corner to corner; empty for less than three different ones. */
ZolAreaLoop ZolMakeLoop(const std::vector<ZolMathPoint2D>& corners);
/** Points on the loop, between which straight lines are nearer to it than the tolerance. */
std::vector<ZolMathPoint2D> ZolGetOutline(const ZolAreaLoop& loop, double tolerance);
ZolArea ZolTransformArea(const ZolArea& area, const ZolMathTransformation2D& similarity);
bool ZolIsInArea(const ZolArea& area, const ZolMathPoint2D& point);
/** Without its holes. */
double ZolMeasureArea(const ZolArea& area);

// ---- areas between curves

/** What curves enclose, without the islands in it, and the numbers of the curves that bound it. */
struct ZolBoundedArea {
  ZolArea area;
  std::vector<int> curves;
};
/** The smallest one around a point, gaps between curves up to the tolerance allowed. None for a point on a border. */
std::optional<ZolBoundedArea> ZolFindArea(const std::vector<ZolSharedCurve>& curves,
                                          const ZolMathPoint2D& point, double tolerance);
/** What has become of an area, around the point, whose curves have changed since. None when they do not close any more. */
std::optional<ZolBoundedArea> ZolFindAreaAgain(const std::vector<ZolSharedCurve>& curves,
                                               const ZolMathPoint2D& point, const ZolArea& former,
                                               double tolerance);

// ---- operations on areas

enum class ZolAreaOperation : int { Add = 1, Intersect = 2, Subtract = 3 };

/** Outer loops run counterclockwise, holes clockwise. Nothing when the result is empty. */
ZolArea ZolCombineAreas(const ZolArea& first, const ZolArea& second, ZolAreaOperation operation);
/** They overlap, or their borders touch. */
bool ZolDoAreasMeet(const ZolArea& first, const ZolArea& second);
/** The outer loops apart, each with the holes in it. */
std::vector<ZolArea> ZolSeparateAreas(const ZolArea& area);

/** The parts of parallel lines that lie in an area. Line number 0 passes through the origin, the next ones to its left. */
struct ZolHatchLine {
  int number;
  ZolMathPoint2D from, to;
};
std::vector<ZolHatchLine> ZolHatchArea(const ZolArea& area, const ZolMathPoint2D& origin,
                                       const ZolMathDirection2D& along, double pitch);
/** Dots in rows, as the corners of small squares. Staggered, every other row is shifted by half the pitch. */
std::vector<std::vector<ZolMathPoint2D>> ZolDotArea(const ZolArea& area, const ZolMathPoint2D& origin,
                                                    const ZolMathDirection2D& along, double pitch,
                                                    bool isStaggered, double radius);
/** Lines or dots so close that they would only make the area dark are not worth being drawn one by one. The point lies well
 * inside. */
bool ZolIsDense(const ZolArea& area, const ZolMathPoint2D& point, double pitch, int most);
/** Somewhere well inside. */
ZolMathPoint2D ZolFindInnerPoint(const ZolArea& area);
