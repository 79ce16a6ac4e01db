#pragma once
// The arithmetic of dimensions: from what is measured and how it is laid out to the points of the lines.
// Everything is in view coordinates; angles are radians.

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "ZolDrwDimType.h"
#include "ZolMeasuredElement.h"
#include "ZolShared.h"

/** What a dimension measures. */
struct ZolDimensionSource {
  enum Kind { Length, Angle, Circle, Curve };

  Kind kind = Length;
  ZolMathPoint2D first, second;        // Length: the anchors. Curve: its ends. Angle: those of its sides
  ZolMathVector2D element;             // Length: direction of the measured element; null without one
  ZolMathVector2D across;              // Length: the direction of a distance from a line; else null
  std::array<ZolMathPoint2D, 2> ends;  // of such a distance: the anchors in all other directions
  /** Length: for an anchor that is the centre of a circle, the radius towards the side from which the length counts. */
  ZolMathVector2D firstRadius, secondRadius;
  ZolMathPoint2D center;  // Angle: the apex. Circle: the centre
  ZolNumber radius = 0;   // Circle
  /** What is seen of the sides of an angle, from the near end, or of the lines of which the distance is measured. */
  std::array<ZolMathPoint2D, 2> firstSide, secondSide;
  ZolShared<ZolPlaneCurve> curve;  // Curve
  ZolNumber from = 0, to = 0;      // its measured part
  bool operator==(const ZolDimensionSource&) const = default;

  static ZolDimensionSource FromPoints(const ZolMathPoint2D& first, const ZolMathPoint2D& second);
  /** The apex and a point on each side. */
  static ZolDimensionSource FromAngle(const ZolMathPoint2D& apex, const ZolMathPoint2D& first,
                                      const ZolMathPoint2D& second);
  static ZolDimensionSource FromCircle(const ZolMathPoint2D& center, double radius);
  ZolDimensionSource Transform(const ZolMathTransformation2D& similarity) const;
  /** Whether it is a part of a whole circle or ellipse, and has an end where that begins. */
  bool EndsWhereCircleBegins() const;
};

/** False when the elements do not fit the type. */
bool ZolFindDimensionSource(ZolDrwDimType type, const std::vector<ZolMeasuredGeometry>& elements,
                            ZolDimensionSource& source);

/** Measures the other part of a closed curve. False when there is none. */
bool ZolTakeOtherPart(ZolDimensionSource& source);

/** How a dimension is measured and where its line lies. */
struct ZolDimensionLayout {
  int measure = ZolDrwDimMeasureProjected;
  int representation = ZolDrwDimRepLinear;
  ZolNumber reference = 0;  // angle of the user's direction
  int sector = 0;           // of an angle
  bool isHalf = false;
  /** Length: distance of the line from the first anchor, on the left of the measured direction. Angle: radius of the
   * arc. Curve: distance from it. */
  ZolNumber offset = 10;
  ZolNumber lineAngle = 0;  // Circle: from the centre to the curve
  bool operator==(const ZolDimensionLayout&) const = default;

  /** In its directions; the line is still to be moved. */
  ZolDimensionLayout Transform(const ZolMathTransformation2D& similarity) const;
};

/** The lines of a dimension. */
struct ZolDimensionFigure {
  enum Shape { Straight = 1, Arc = 2, Other = 3 };

  ZolMathPoint2D e1, e2, e3;  // anchors and centre
  ZolMathPoint2D d1, d2, d3;  // ends and middle of the line; of an angle the apex
  Shape shape = Straight;
  std::vector<ZolMathPoint2D> outline;  // of a line of another shape
  ZolMathPoint2D middle;                // where the value stands by itself
  ZolMathVector2D direction;            // of the line there, of length 1
  double value = 0;
  bool hasRoundExtensions = false;  // around the centre
  bool isValid = false;             // false when there is no extent to measure

  /** The ends of the line by their distance from its middle. */
  std::pair<double, double> GetExtent() const;
  /** The place on the line at a distance from its middle, and back. */
  ZolMathPoint2D GetPointAt(double shift) const;
  double GetShiftOf(const ZolMathPoint2D& point) const;
  ZolMathVector2D GetDirectionAt(double shift) const;
};

/** An extension line by the distance from its anchor; it goes on beyond both ends. */
class ZolExtensionPath {
public:
  /** Line 0 or 1. */
  ZolExtensionPath(const ZolDimensionFigure& figure, int line);

  /** To the dimension line: 0 when that goes through the anchor. */
  double GetLength() const { return _length; }
  bool IsRound() const { return _center.has_value(); }
  ZolMathPoint2D PointAt(double distance) const;
  /** At a point on it, from the anchor towards the dimension line. */
  ZolMathVector2D GetDirectionAt(const ZolMathPoint2D& point) const;
  /** Of the nearest place. */
  double GetDistanceOf(const ZolMathPoint2D& point) const;

private:
  ZolMathPoint2D _anchor;
  ZolMathVector2D _along;
  double _length;
  std::optional<ZolMathPoint2D> _center;
  double _turn = 1;
};

ZolDimensionFigure ZolLayOutDimension(ZolDrwDimType type, const ZolDimensionSource& source,
                                      const ZolDimensionLayout& layout);

/** The layout whose line goes through a point. */
ZolDimensionLayout ZolMoveDimensionLine(ZolDrwDimType type, const ZolDimensionSource& source,
                                        ZolDimensionLayout layout, const ZolMathPoint2D& point);

/** The layout whose line lies at a distance beside what is measured. An arc lies where both sides of the angle are, if they are
 * anywhere at the same distance from the apex. */
ZolDimensionLayout ZolPlaceBesideMeasured(const ZolDimensionSource& source, ZolDimensionLayout layout,
                                          double distance);

constexpr bool ZolIsRadiusType(int type)
{
  return (type >= ZolDrwDimRadiusCenter && type <= ZolDrwDimRadiusEdge) || type == ZolDrwDimFillet;
}
constexpr bool ZolIsDiameterType(int type)
{
  return type >= ZolDrwDimDiameterCenter && type <= ZolDrwDimDiameterCone;
}
/** Measured by a line through the centre, not beside the circle. */
constexpr bool ZolIsCenterType(int type)
{
  return type == ZolDrwDimRadiusCenter || type == ZolDrwDimDiameterCenter || type == ZolDrwDimFillet;
}
constexpr bool ZolIsAngleType(int type) { return type == ZolDrwDimAngle || type == ZolDrwDimAngle2; }
