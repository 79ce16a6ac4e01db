/*
 * Cuts plane curves at parameters, breaks them into simple pieces and picks parameters whose
 * chords follow them closely. Lines and ellipse arcs are cut into new curves of their own kind,
 * while other curves are wrapped in a part that shares the whole and narrows its limits.
 * ZolSplitCurve takes its arcs and smooth pieces from ZolCutCurve. ZolSampleCurve needs no more of
 * a curve than its limits, its points and its chord count.
 */
#include "ZolCurveParts.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

/** Of a smooth spline, whose pieces depend on each other. */
class SplinePart : public ZolPlaneCurve {
public:
  SplinePart(ZolSharedCurve whole, double first, double last)
      : _whole(std::move(whole)), _first(first), _last(last)
  {}

  // Cuts the whole again instead of this part, so parts do not nest. Both parameters are those of
  // the whole.
  ZolSharedCurve Cut(double first, double last) const
  {
    return std::make_shared<SplinePart>(_whole, first, last);
  }

  std::unique_ptr<ZolPlaneCurve> Clone() const override { return std::make_unique<SplinePart>(*this); }
  std::unique_ptr<ZolPlaneCurve> Transform(const ZolMathTransformation2D& similarity) const override
  {
    return std::make_unique<SplinePart>(_whole->Transform(similarity), _first, _last);
  }
  ZolMathPoint2D PointAt(double t) const override { return _whole->PointAt(t); }
  ZolMathVector2D DerivativeAt(double t) const override { return _whole->DerivativeAt(t); }
  void GetLimits(double& first, double& last) const override { first = _first, last = _last; }
  int Project(const ZolMathPoint2D& point, double& t) const override
  {
    // Sharp turns have several feet close to each other: first the nearest of many points, then the nearest about it.
    constexpr int Steps = 32;
    const double step = (_last - _first) / Steps;
    const auto distanceAt = [&](double at) { return PointAt(at).DistanceTo(point); };
    t = _first;
    for (int i = 1; i <= Steps; ++i)
      if (const double at = _first + i * step; distanceAt(at) < distanceAt(t)) t = at;
    // The search goes on within one step on either side of the best sample, but not beyond the
    // ends of the part.
    double low = std::max(t - step, _first), high = std::min(t + step, _last);
    // Each round keeps two thirds of the interval, so 60 rounds leave less than 1e-10 of its
    // width.
    for (int i = 0; i < 60; ++i) {
      const double third = (high - low) / 3;
      if (distanceAt(low + third) < distanceAt(high - third))
        high -= third;
      else
        low += third;
    }
    // With two dips in the interval the narrowing may end in the worse one; then the sample found
    // before stays.
    if (const double at = (low + high) / 2; distanceAt(at) < distanceAt(t)) t = at;
    return 0;
  }
  std::vector<double> Intersect(const ZolMathLine2D& line) const override
  {
    std::vector<double> found = _whole->Intersect(line);
    // A crossing exactly at an end is kept, so two parts that meet there both report it.
    std::erase_if(found, [this](double t) { return t < _first || t > _last; });
    return found;
  }
  int GetChordCount() const override
  {
    double first, last;
    _whole->GetLimits(first, last);
    // The share of the chords goes by parameter: of a whole from 0 to 4 with 40 chords, the part
    // from 1 to 2 gets 10. A tiny part still gets one.
    return std::max(1,
                    static_cast<int>(std::ceil(_whole->GetChordCount() * (_last - _first) / (last - first))));
  }

private:
  ZolSharedCurve _whole;
  double _first, _last;
};

}  // namespace

ZolSharedCurve ZolCutCurve(const ZolSharedCurve& curve, double first, double last)
{
  double start, end;
  curve->GetLimits(start, end);
  if (first == start && last == end) return curve;
  if (dynamic_cast<const ZolPlaneLine*>(curve.get()))
    return std::make_shared<ZolPlaneLine>(curve->PointAt(first), curve->PointAt(last));
  if (const auto* const arc = dynamic_cast<const ZolPlaneEllipse*>(curve.get()))
    return std::make_shared<ZolPlaneEllipse>(arc->GetCenter(), arc->GetMajorAxis(), arc->GetRatio(), first,
                                             last);
  // Must come before the last line, which would wrap the part in another part.
  if (const auto* const part = dynamic_cast<const SplinePart*>(curve.get())) return part->Cut(first, last);
  return std::make_shared<SplinePart>(curve, first, last);
}

std::vector<ZolSharedCurve> ZolSplitCurve(const ZolSharedCurve& curve)
{
  double first, last;
  curve->GetLimits(first, last);
  std::vector<ZolSharedCurve> parts;
  if (const auto* const spline = dynamic_cast<const ZolPlaneSpline*>(curve.get())) {
    const std::vector<ZolMathPoint2D>& points = spline->GetPoints();
    // Point i of a smooth spline lies at parameter i, so 5 points give the pieces 0 to 1 up to 3
    // to 4. Other splines become lines, and a repeated point gives none.
    for (std::size_t i = 1; i < points.size(); ++i)
      if (spline->GetKind() == ZolPlaneSpline::Smooth)
        parts.push_back(ZolCutCurve(curve, static_cast<double>(i) - 1, static_cast<double>(i)));
      else if (!(points[i - 1] == points[i]))
        parts.push_back(std::make_shared<ZolPlaneLine>(points[i - 1], points[i]));
  } else if (dynamic_cast<const ZolPlaneEllipse*>(curve.get()) && last - first > ZolPI) {
    // An arc over 1.5 pi becomes two of 0.75 pi each.
    const double middle = (first + last) / 2;
    parts = {ZolCutCurve(curve, first, middle), ZolCutCurve(curve, middle, last)};
  } else {
    parts = {curve};
  }
  return parts;
}

std::vector<double> ZolSampleCurve(const ZolPlaneCurve& curve, double tolerance)
{
  double first, last;
  curve.GetLimits(first, last);
  std::vector<double> samples{first};
  // Adds just the end of each stretch, so the parameters ascend and none comes twice; the very
  // first one is already in the list.
  const auto refine = [&](const auto& self, double from, double to, int depth) -> void {
    const double middle = (from + to) / 2;
    const ZolMathPoint2D start = curve.PointAt(from), end = curve.PointAt(to);
    if (depth && curve.PointAt(middle).DistanceTo((start + end) / 2) > tolerance) {
      self(self, from, middle, depth - 1);
      self(self, middle, to, depth - 1);
    } else {
      samples.push_back(to);
    }
  };
  // Bounds the recursion: one chord is split into at most 1024.
  constexpr int Halvings = 10;
  const int count = curve.GetChordCount();
  const bool isStraight = dynamic_cast<const ZolPlaneLine*>(&curve);
  // The last chord ends at the limit itself, not at a rounded sum. A line gets depth 0 and is
  // never halved.
  for (int i = 0; i < count; ++i)
    refine(refine, first + (last - first) * i / count,
           i + 1 == count ? last : first + (last - first) * (i + 1) / count, isStraight ? 0 : Halvings);
  return samples;
}
