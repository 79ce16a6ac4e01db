/*
 * Builds a cross from four line primitives, each given the centre and the offset to one corner of
 * a square with side `size`; a size of 10 gives offsets of 5 along both axes.
 */
#include "ZolQelCrossRep.h"

#include "ZolHandleDrawing.h"
#include "ZolQel2DLineHandleGP.h"

ZOL_REGISTER(ZolQelCrossRep, Implementation, Zol2DCustomRep, "ZolNull");

ZolQelCrossRep::ZolQelCrossRep(const ZolMathPoint2D& centre, double size,
                               const ZolGraphicAttributeSet& attributes, unsigned char modelUnits)
{
  ZOL_CHECK_TRUE(size > 0);
  const ZolMathPoint2Df at(centre);
  const auto half = static_cast<float>(std::fabs(size) / 2);
  const float corners[][2] = {{-half, -half}, {half, -half}, {half, half}, {-half, half}};
  for (const auto& [x, y] : corners) AddGP(new ZolQel2DLineHandleGP(at, {x, y}, modelUnits), attributes);
  SetBoundingElement(ZolHandleBox(at, half, modelUnits));
}
