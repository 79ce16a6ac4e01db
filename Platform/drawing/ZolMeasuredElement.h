#pragma once
#include <array>
#include <memory>
#include <optional>

#include "ZolFeatureObject.h"
#include "ZolMath2D.h"
#include "ZolPlaneCurve.h"

/** One picked element as geometry: a curve, or the point alone. */
struct ZolMeasuredGeometry {
  std::shared_ptr<const ZolPlaneCurve> curve;
  ZolMathPoint2D point;  // of the pick; the place of a point
  std::optional<std::array<ZolMathPoint2D, 2>>
      axis;                                   // of the cylinder or slot that a generated edge belongs to
  std::optional<ZolMathPoint2D> anchor = {};  // the point at which the user wants to measure it
  std::optional<ZolMathPoint2D> side = {};    // of a circle that is not measured at its centre
  bool isAxis = false;                        // a line about which what is measured is symmetrical
  /** The ends of what a clipped view shows of a line. */
  std::optional<std::array<ZolMathPoint2D, 2>> seen = {};

  const ZolPlaneLine* GetLine() const { return dynamic_cast<const ZolPlaneLine*>(curve.get()); }
  const ZolPlaneEllipse* GetEllipse() const { return dynamic_cast<const ZolPlaneEllipse*>(curve.get()); }
};

/** One element on which a dimension or dress-up stands, and the point at which it was picked. Held weakly. */
struct ZolMeasuredElement {
  ZolBaseUnknown_WR element;
  ZolMathPoint2D point;
  /** The point of a curve at which the user wants to measure it: 0 its start, 1 its end. */
  std::optional<ZolNumber> anchor = {};
  /** In the same way, at which side a circle is measured; at its centre without. */
  std::optional<ZolNumber> side = {};
  /** In the same way, where the curve was picked, as the point does not go along with it. Of an angle it is the end there. */
  std::optional<ZolNumber> pick = {};
  bool operator==(const ZolMeasuredElement&) const = default;

  /** The nearest place on the curve, as of an anchor; nothing on another element. */
  std::optional<double> FindPlace(const ZolMathPoint2D& at) const;

  /** Null once the element is deleted. */
  ZolFeatureObject* GetFeature() const;
  /** Of a center line it is the centre, of a thread its circle. False for an element that is neither point nor curve. */
  bool GetGeometry(ZolMeasuredGeometry& geometry) const;
};

/** Whether there were some, and all of them are deleted. */
bool ZolAreAllLost(const std::vector<ZolMeasuredElement>& elements);
