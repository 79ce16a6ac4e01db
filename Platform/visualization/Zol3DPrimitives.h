#pragma once
#include "Zol3DReps.h"
#include "ZolGraphicPrimitive.h"

/** An arc in space, from the start direction, turning about the normal. */
class Zol3DArcCircleGP : public ZolGraphicPrimitive {
  ZOL_CLASS(Zol3DArcCircleGP);

public:
  Zol3DArcCircleGP(const ZolMathPointf& centre, const ZolMathVectorf& normal, float radius,
                   const ZolMathVectorf& startDirection, float start, float end, int = 0);
  void ImmediateDraw(ZolRender& render, const ZolViewpoint*, const ZolViewport*) override;

private:
  std::vector<ZolMathPoint> _points;
};

/** A plane face, filled by fans of triangles. */
class Zol3DPlanarFaceGP : public ZolGraphicPrimitive {
  ZOL_CLASS(Zol3DPlanarFaceGP);

public:
  /** `size` counts coordinates. A fan's indices are places of its vertices in the array of coordinates. */
  Zol3DPlanarFaceGP(const float* vertices, int size, const float* normal, int triangles,
                    const int* triangleIndices, int strips, const int* stripCounts, const int* stripIndices,
                    int fans, const int* fanCounts, const int* fanIndices, const float* textures = nullptr,
                    int = 3, int = 21);
  void ImmediateDraw(ZolRender& render, const ZolViewpoint*, const ZolViewport*) override;

  /** From 0. */
  const std::vector<ZolMathPoint>& GetFan(int i) const { return _fans.at(i); }

private:
  std::vector<std::vector<ZolMathPoint>> _fans;
};
