#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

class ZolPathElement;
ZOL_FORWARD(ZolIDftStyle, ZolIView);

/** Where two lines cross when they are prolonged, and the end of each that is nearer to that place. In view coordinates. */
struct ZolLineCrossing {
  ZolMathPoint2D place;
  ZolMathPoint2D nearEnds[2];
};

/** Finds and makes the crossings from which dimensions are measured. */
class ZolDrwIntersectionToolbox {
public:
  struct Segment {
    ZolMathPoint2D start, end;
  };
  /** None for parallel lines. */
  static std::optional<ZolLineCrossing> GetIntersection(const Segment& first, const Segment& second);

  struct Found {
    ZolLineCrossing crossing;
    std::size_t first, second;  // of the lines
  };
  /** The crossing that the user means: the nearest to the mouse, once one of them is near enough. Of lines that meet in one place
   * those win that end there. */
  static std::optional<Found> ComputeIntersection(const std::vector<Segment>& lines,
                                                  const ZolMathPoint2D& mouse,
                                                  const std::function<bool(const ZolMathPoint2D&)>& isNear);
  /** A curve takes part with the line through its ends. */
  static std::optional<Segment> GetLineData(const ZolBaseUnknown_var& curve);

  /** What the standard of the current view says of crossings; nothing when it names a style that it does not have. */
  struct Standard {
    bool showsLines = false, printsPoint = false, printsLines = false;
    ZolIDftStyle_var pointStyle, lineStyle;  // null: as everything else is drawn
  };
  static Standard GetStandardDefinition();
  /** The point, tied to both lines, then the helper lines that lead to those that end before it, then the constraints. */
  static std::vector<ZolBaseUnknown_var> CreateIntersection(const ZolIView_var& view,
                                                            const ZolLineCrossing& crossing,
                                                            ZolPathElement* const (&lines)[2]);
  /** A point that stays on the curve at the end of the path; null when the view takes none. */
  static ZolBaseUnknown_var CreatePointOnCurve(const ZolIView_var& view, const ZolMathPoint2D& at,
                                               ZolPathElement* path);
};
