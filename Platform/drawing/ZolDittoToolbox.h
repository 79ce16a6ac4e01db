#pragma once
#include "ZolI2DDitto.h"

/**
 * How a ditto is placed, in other words than its six numbers. A ditto that is mirrored counts as mirrored along its x axis
 * first, and turned afterwards. E_FAIL, and nothing changed, for a ditto without a size.
 */
class ZolDittoToolbox {
public:
  /** The angle is from 0 to less than a full turn. */
  static HRESULT GetScaleAndAngle(const ZolI2DDitto_var& ditto, double& scale, double& radians);
  /** About its origin. Refuses a scale that is not above the tolerance. */
  static HRESULT ChangeScale(const ZolI2DDitto_var& ditto, double scale, double tolerance);
  /** The second ditto comes to the place of the first. */
  static HRESULT ApplyMatrix(const ZolI2DDitto_var& from, const ZolI2DDitto_var& to, double tolerance);
  static HRESULT GetTransfoPropsOfInstance(const ZolI2DDitto_var& ditto, double& degrees, double& scale,
                                           int& mirroredX, int& mirroredY);
};
