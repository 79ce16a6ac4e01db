#pragma once

class ZolFeatureObject;

/** How the sheet lies in the coordinates of what stands in a view. */
struct ZolViewMeasure {
  double millimetre = 1;  // of the sheet
  double angle = 0;       // of the sheet's x axis, in radians

  /** By the nearest father that has a placement. */
  static ZolViewMeasure Of(const ZolFeatureObject& element);
};
