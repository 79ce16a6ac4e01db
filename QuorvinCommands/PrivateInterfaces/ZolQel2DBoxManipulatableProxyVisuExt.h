#pragma once
#include <array>

#include "ZolExtIVisu.h"
#include "ZolMath2D.h"

class ZolQozCoordConverter;

/** Draws the frame around the object of a proxy, and the phantom while it is dragged. */
class ZolQel2DBoxManipulatableProxyVisuExt : public ZolExtIVisu {
  ZOL_CLASS(ZolQel2DBoxManipulatableProxyVisuExt);

public:
  ZolRep* BuildRep() override = 0;
  /** The corners of a box in sheet coordinates, once around. */
  static std::array<float, 8> RetrievePolygon(const ZolQozCoordConverter& toSheet, ZolMathPoint2D corner,
                                              ZolMathVector2D width, ZolMathVector2D height);

protected:
  Zol2DBagRep* Build2DRep() const;
};
