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
      axis;  // of the cylinder or slot that a generated edge belongs to

  const ZolPlaneLine* GetLine() const { return dynamic_cast<const ZolPlaneLine*>(curve.get()); }
  const ZolPlaneEllipse* GetEllipse() const { return dynamic_cast<const ZolPlaneEllipse*>(curve.get()); }
};

/** One element on which a dimension or dress-up stands, and the point at which it was picked. Held weakly. */
struct ZolMeasuredElement {
  ZolBaseUnknown_WR element;
  ZolMathPoint2D point;
  bool operator==(const ZolMeasuredElement&) const = default;

  /** Null once the element is deleted. */
  ZolFeatureObject* GetFeature() const;
  /** False for an element that is neither point nor curve. */
  bool GetGeometry(ZolMeasuredGeometry& geometry) const;
};
