#pragma once
#include "ZolList.h"
#include "ZolMath2D.h"

/** Whether a map shows things from behind. */
bool ZolIsMirror(const ZolMathTransformation2D& similarity);

/**
 * The box of an annotation: its bottom left corner and the edges that leave it. Everything that stands on an
 * annotation, such as its anchor, leaders and hot points, is reckoned from this box alone.
 */
struct ZolAnnotationBox {
  ZolMathPoint2D corner;
  ZolMathVector2D width, height;

  /** The box of this size, turned by `angle`, whose place of the anchor code lies at `position`. */
  static ZolAnnotationBox Place(const ZolMathPoint2D& position, int anchorCode, double angle,
                                const ZolMathVector2D& size);

  /** (0, 0) is the bottom left corner, (1, 1) the top right one. */
  ZolMathPoint2D At(double u, double v) const { return corner + width * u + height * v; }
  /** The inverse of At; 0 along an edge without length. */
  ZolMathPoint2D Measure(const ZolMathPoint2D& point) const;
  bool Covers(const ZolMathPoint2D& point) const;

  /** The place of an anchor code: 1 top left, 2 middle left … 9 bottom right, by its last digit. */
  ZolMathPoint2D GetAnchor(int anchorCode) const;

  /** Where leaders start: 1 to 4 the corners from the top left one clockwise, 5 to 8 the middles of the edges from
   * the top one clockwise, 9 the centre. */
  static constexpr int LeaderLocations = 9;
  ZolMathPoint2D GetLeaderLocation(int location) const;
  /** The middle of the side that faces a point; of the top or bottom for what lies above or below. */
  int GetNearestLeaderLocation(const ZolMathPoint2D& point) const;

  static constexpr int CircleFrame = 3;
  /** The corners, or points on the curves of a round frame. */
  std::vector<ZolMathPoint2D> GetFrame(int frameType) const;
  /** The point of the frame that is nearest to a point. */
  ZolMathPoint2D GetNearestFramePoint(const ZolMathPoint2D& point, int frameType) const;
  /** Where the way from the centre to a point leaves the frame. */
  ZolMathPoint2D GetFramePointTowards(const ZolMathPoint2D& point, int frameType) const;
  /** The points at which other annotations attach, in the order that belongs to the frame type. */
  void GetHotPoints(int frameType, ZolListValZolMathPoint2D& points) const;
};
