/*
 * Makes one filled polygon out of one or more contours, whose x, y pairs follow each other in a
 * single array. An unbounded polygon starts with a huge square, and the given contours come after
 * it. The single-contour constructor goes through Init too.
 */
#include "ZolQel2DFilledPolygonRep.h"

#include <numeric>

#include "Zol2DPrimitives.h"
#include "ZolHandleDrawing.h"
#include "ZolQozTolerances.h"

ZOL_REGISTER(ZolQel2DFilledPolygonRep, Implementation, Zol2DCustomRep, "ZolNull");

ZolQel2DFilledPolygonRep::ZolQel2DFilledPolygonRep(unsigned char unbounded, int pointCount,
                                                   const float* points,
                                                   const ZolGraphicAttributeSet& attributes)
{
  ZOL_ENSURE_TRUE(pointCount >= 3);
  Init(unbounded, 1, &pointCount, points, attributes);
}

void ZolQel2DFilledPolygonRep::Init(unsigned char unbounded, int contourCount, const int* pointCounts,
                                    const float* points, const ZolGraphicAttributeSet& attributes)
{
  std::vector<int> counts;
  std::vector<float> all;
  Zol2DBoundingBox box;
  if (unbounded) {
    const auto t = static_cast<float>(ZolQozTolerances().GetTolerance(ZolQozTolerances::Limit));
    counts = {4};
    // The square has to be the first contour, matching the 4 already in counts.
    all = {-t, -t, t, -t, t, t, -t, t};
    box.SetState(Zol2DBoundingBox::Infinite);
  }
  if (contourCount > 0) {
    ZOL_ENSURE_PTR(pointCounts && points);
    counts.insert(counts.end(), pointCounts, pointCounts + contourCount);
    // The smallest count decides: counts of 4 and 2 are refused, as two points enclose no area.
    ZOL_ENSURE_TRUE(*std::min_element(counts.begin(), counts.end()) >= 3);
    // Each point takes two floats, so counts of 4 and 3 copy 14 values.
    all.insert(all.end(), points, points + 2 * std::accumulate(pointCounts, pointCounts + contourCount, 0));
    // Just the first given contour feeds the box; later ones are taken to lie within it.
    for (int i = 0; i < pointCounts[0]; ++i) box.AddPoint(points[2 * i], points[2 * i + 1]);
  }
  ZOL_ENSURE_TRUE(!counts.empty());

  const int fillMode = ZolGetFillMode(attributes);
  if (counts.size() == 1) {
    AddGP(new Zol2DPolygonGP(all.data(), counts[0], fillMode), attributes);
  } else {
    // Pick-only filling is accepted for a single contour but not for several.
    ZOL_ENSURE_TRUE(fillMode != ZolFillPickOnly);
    AddGP(new Zol2DPolygonGP(static_cast<int>(counts.size()), counts.data(), all.data(), fillMode),
          attributes);
  }
  SetBoundingElement(box);
}
