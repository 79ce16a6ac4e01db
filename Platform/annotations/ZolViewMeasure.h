#pragma once

class ZolFeatureObject;

/** How the sheet lies in the coordinates of what stands in a view. */
struct ZolViewMeasure {
  double millimetre = 1;  // of the sheet
  double angle = 0;       // of the sheet's x axis, in radians
  bool operator==(const ZolViewMeasure&) const = default;

  /** By the nearest father that has a placement. A label lies on the sheet as its annotations lie in it, in millimetres. */
  static ZolViewMeasure Of(const ZolFeatureObject& element);
};
