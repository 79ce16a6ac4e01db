#pragma once

class ZolFeatureObject;

/** How the sheet lies in the coordinates of what stands in a view. What depends on how an angle or a length looks on the sheet is
 * reckoned with this, never with the axes and units of the view. */
struct ZolViewMeasure {
  double millimetre = 1;  // of the sheet
  double angle = 0;       // of the sheet's x axis, in radians
  bool operator==(const ZolViewMeasure&) const = default;

  /** Of a direction in the view and its opposite, in radians, the one along which a text is read on the sheet. */
  double TurnToBeRead(double direction) const;
  /** Whether it is the direction itself. */
  bool IsRead(double direction) const;

  /** By the nearest father that has a placement. A label lies on the sheet as its annotations lie in it, in millimetres. An
   * instance of a detail takes its texts along as it is turned and scaled, but in a mirrored one the sheet is seen from behind. */
  static ZolViewMeasure Of(const ZolFeatureObject& element);
};
