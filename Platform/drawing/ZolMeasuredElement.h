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

  const ZolPlaneLine* GetLine() const { return dynamic_cast<const ZolPlaneLine*>(curve.get()); }
  const ZolPlaneEllipse* GetEllipse() const { return dynamic_cast<const ZolPlaneEllipse*>(curve.get()); }
};

/** One element on which a dimension or dress-up stands, and the point at which it was picked. Held weakly. */
struct ZolMeasuredElement {
  ZolBaseUnknown_WR element;
  ZolMathPoint2D point;
  /** The point of a curve at which the user wants to measure it: 0 its start, 1 its end. */
  std::optional<double> anchor = {};
  bool operator==(const ZolMeasuredElement&) const = default;

  /** Chooses the nearest point of the curve; another element stays as it is. */
  void SetAnchor(const ZolMathPoint2D& chosen);

  /** Null once the element is deleted. */
  ZolFeatureObject* GetFeature() const;
  /** Of a center line it is the centre, of a thread its circle. False for an element that is neither point nor curve. */
  bool GetGeometry(ZolMeasuredGeometry& geometry) const;
};

/** Whether there were some, and all of them are deleted. */
bool ZolAreAllLost(const std::vector<ZolMeasuredElement>& elements);
