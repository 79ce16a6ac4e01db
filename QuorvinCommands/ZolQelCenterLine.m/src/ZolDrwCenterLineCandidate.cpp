/*
 * Turns a selection into the elements that are to get center lines. BuildList notes each circle,
 * point or ellipse with a size, and Choose then filters the list by size.
 */
#include "ZolDrwCenterLineCandidate.h"

#include "IDMCircle2D.h"
#include "IDMEllipse2D.h"
#include "IDMPoint2D.h"
#include "ZolMath2D.h"
#include "ZolPathElement.h"
#include "ZolSO.h"

void ZolDrwCenterLineCandidate::BuildList(const ZolSO* selection,
                                          std::vector<ZolDrwCenterLineCandidate>& candidates)
{
  if (!selection) return;
  for (const auto& path : selection->GetPaths()) {
    double center[2], axis[2], size = 0, ratio;
    // A path gives one candidate at most, and a circle on it goes before a point or an ellipse.
    if (const IDMCircle2D_var circle = path->FindElement(IDMCircle2D::ClassId())) {
      circle->GetCircleData(center, size);
      candidates.emplace_back(circle, size);
    } else if (const IDMPoint2D_var point = path->FindElement(IDMPoint2D::ClassId())) {
      candidates.emplace_back(point, OfPoint);
    } else if (const IDMEllipse2D_var ellipse = path->FindElement(IDMEllipse2D::ClassId())) {
      // An axis of (3, 4) gives the size 5. If the data cannot be read, the size stays 0 and
      // Choose still accepts the ellipse.
      if (SUCCEEDED(ellipse->GetEllipseData(center, axis, ratio))) size = ZolMathVector2D(axis).Norm();
      candidates.emplace_back(ellipse, size);
    }
  }
}

std::vector<ZolBaseUnknown_var> ZolDrwCenterLineCandidate::Choose(
    const std::vector<ZolDrwCenterLineCandidate>& candidates)
{
  std::vector<ZolBaseUnknown_var> chosen;
  for (const ZolDrwCenterLineCandidate& candidate : candidates)
    if (candidate.GetSize() >= 0 || candidates.size() == 1) chosen.push_back(candidate.GetElement());
  return chosen;
}
