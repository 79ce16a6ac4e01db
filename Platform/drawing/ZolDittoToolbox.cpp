/*
 * Translates between the six numbers of a ditto and a scale, an angle and a mirror. Each function
 * reads the numbers into a Placement and refuses a missing ditto or one without a size; those that
 * change a ditto write all six back through SetTransformation.
 */
#include "ZolDittoToolbox.h"

#include <cmath>

#include "ZolMath2D.h"

namespace {

// t[0] and t[1] are the image of the x axis, t[2] and t[3] that of the y axis, t[4] and t[5] the
// shift.
struct Placement {
  double t[6] = {0, 0, 0, 0, 0, 0};

  bool Read(const ZolI2DDitto_var& ditto) { return ditto && SUCCEEDED(ditto->GetTransformation(t)); }
  double GetScale() const { return std::hypot(t[0], t[1]); }
  bool IsMirrored() const { return t[0] * t[3] - t[1] * t[2] < 0; }
  // A mirror has reversed the x axis before the turn, so its image is reversed back first: 0, -1,
  // -1, 0 is mirrored and gives a quarter turn.
  double GetAngle() const
  {
    const double sense = IsMirrored() ? -1 : 1;
    const double angle = std::atan2(sense * t[1], sense * t[0]);
    const double positive = angle < 0 ? angle + 2 * ZolPI : angle;
    // A tiny negative angle plus a full turn can round to exactly a full turn, which counts as 0.
    return positive < 2 * ZolPI ? positive : 0;
  }
};

}  // namespace

HRESULT ZolDittoToolbox::GetScaleAndAngle(const ZolI2DDitto_var& ditto, double& scale, double& radians)
{
  Placement placement;
  if (!placement.Read(ditto) || placement.GetScale() == 0) return E_FAIL;
  scale = placement.GetScale();
  radians = placement.GetAngle();
  return S_OK;
}

HRESULT ZolDittoToolbox::ChangeScale(const ZolI2DDitto_var& ditto, double scale, double tolerance)
{
  Placement placement;
  // Written as a negation so that a scale that is not a number is refused too.
  if (!(scale > tolerance) || !placement.Read(ditto) || placement.GetScale() == 0) return E_FAIL;
  const double ratio = scale / placement.GetScale();
  // The shift is left alone, which keeps the origin in place. From scale 2 to 3 the ratio is 1.5.
  for (int i = 0; i < 4; ++i) placement.t[i] *= ratio;
  return SUCCEEDED(ditto->SetTransformation(placement.t)) ? S_OK : E_FAIL;
}

HRESULT ZolDittoToolbox::ApplyMatrix(const ZolI2DDitto_var& from, const ZolI2DDitto_var& to, double tolerance)
{
  Placement placement;
  if (!to || !placement.Read(from) || !(placement.GetScale() > tolerance)) return E_FAIL;
  return SUCCEEDED(to->SetTransformation(placement.t)) ? S_OK : E_FAIL;
}

HRESULT ZolDittoToolbox::GetTransfoPropsOfInstance(const ZolI2DDitto_var& ditto, double& degrees,
                                                   double& scale, int& mirroredX, int& mirroredY)
{
  Placement placement;
  if (!placement.Read(ditto) || placement.GetScale() == 0) return E_FAIL;
  degrees = placement.GetAngle() * ZolRadianToDegree;
  scale = placement.GetScale();
  mirroredX = placement.IsMirrored();
  // A mirror along y is told as one along x with a half turn: 1, 0, 0, -1 gives 180 degrees and
  // mirroredX 1.
  mirroredY = 0;
  return S_OK;
}
