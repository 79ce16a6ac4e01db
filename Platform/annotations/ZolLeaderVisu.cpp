#include <algorithm>

#include "IDMCurve2D.h"
#include "Zol2DReps.h"
#include "ZolAnnotationRep.h"
#include "ZolAnnotationVisu.h"
#include "ZolArrowObject.h"
#include "ZolIVisProperties.h"
#include "ZolSymbolPen.h"

namespace {

class ZolLeaderVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolLeaderVisu);

public:
  ZolRep* BuildRep() override
  {
    auto& leader = *ZolSysDynamicCast<ZolLeaderObject>(GetImpl());
    Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
    auto* const rep = new ZolAnnotationRep;
    bag->AddChild(rep);
    std::vector<ZolMathPoint2D> points(leader.GetNumberOfPoints() + 1);
    for (int i = 1; i <= leader.GetNumberOfPoints(); ++i) leader.GetPoint(i, points[i - 1]);
    leader.GetPoint(0, points.back());
    const auto* const arrow = dynamic_cast<ZolArrowObject*>(&leader);
    if (arrow) points.pop_back();

    const double millimetre = ZolViewMeasure::Of(leader).millimetre, size = 3 * millimetre;
    if (!arrow) AddShoulder(leader, points);
    if (!arrow) KeepOff(leader, millimetre, points);
    for (std::size_t i = 1; i < points.size(); ++i) DrawSegment(leader, points, i, *rep);
    int symbol = 0;
    leader.GetSymbol(symbol);
    AddEnd(symbol, points.front(), GetSource(leader, points.front(), points[1]), size, *bag);
    if (arrow)
      AddEnd(arrow->GetEndSymbol(), points.back(), points[points.size() - 2], size, *bag);
    else
      DrawZone(leader, points, *rep);
    ZolDrawLeaders(leader, *bag);
    ZolExtIVisProperties::Apply(*bag, &leader);
    return bag;
  }
  /** A carrier that is drawn anew draws its leaders, too. */
  int ModifyRep(const ZolNotification&) override { return DrawCarrierAgain(); }
  void UnreferenceRep() override
  {
    if (GetImpl()->IsNull()) DrawCarrierAgain();
    ZolExtIVisu::UnreferenceRep();
  }

private:
  /** False where it does not matter, and while it is just being drawn. */
  bool DrawCarrierAgain()
  {
    ZolFeatureObject* const father = ZolSysDynamicCast<ZolFeatureObject>(GetImpl())->GetParent();
    auto* const carrier = dynamic_cast<ZolLeaderCarrier*>(father);
    if (!carrier || father->IsDeleted() || !carrier->IsShapedByLeaders()) return false;
    const unsigned int builds = GetBuildCount();
    ZolDrawAgain(father);
    return builds != GetBuildCount();
  }
  /** A start that has slid away from the frame stays connected with it. */
  static void AddShoulder(ZolLeaderObject& leader, std::vector<ZolMathPoint2D>& points)
  {
    auto* const annotation = dynamic_cast<ZolAnnotationObject*>(leader.ZolFeatureObject::GetParent());
    if (!annotation) return;
    const ZolMathPoint2D& start = points.back();
    int location = 0, chosen = 0;
    leader.GetAnchorLocation(location, chosen);
    double slid = 0;
    annotation->GetLeaderValue(location, slid);
    // Most framed texts take a leader wherever it comes from.
    const bool hasSlid =
        slid && annotation->ZolAnnotationObject::GetStart(location, {}).DistanceTo(start) < 1e-6;
    if (hasSlid && !annotation->Covers(start)) points.push_back(annotation->GetLocation(location));
  }
  /** Leaves the gap that the leader's carrier wants, unless that would take most of the line. */
  static void KeepOff(ZolLeaderObject& leader, double millimetre, std::vector<ZolMathPoint2D>& points)
  {
    const auto* const carrier = dynamic_cast<ZolLeaderCarrier*>(leader.ZolFeatureObject::GetParent());
    const double gap = carrier ? carrier->GetLeaderGap() * millimetre : 0;
    const ZolMathVector2D last = points[points.size() - 2] - points.back();
    if (gap > 0 && last.Norm() > 3 * gap) points.back() = points.back() + last * (gap / last.Norm());
  }
  /** From where the symbol at the free end comes: a triangle stands on its curve, however the leader arrives. */
  static ZolMathPoint2D GetSource(ZolLeaderObject& leader, const ZolMathPoint2D& tip,
                                  const ZolMathPoint2D& from)
  {
    if (!leader.EndsInTriangle()) return from;
    ZolBaseUnknown_var element;
    leader.GetPointedElement(element);
    double angle = 0;
    if (!IDMCurve2D_var(element) || !ZolGetElementAngle(element, tip, ZolAssProjectingMode(0), angle))
      return from;
    const ZolMathVector2D across(-std::sin(angle), std::cos(angle));
    const double height = (from - tip) * across;
    const bool isInLine = std::abs(height) < 0.01 * from.DistanceTo(tip);
    return isInLine ? from : tip + across * height;
  }
  /** The symbol at an end of the leader that comes from the point `from`; none for the code 0, nor where the leader has no
   * length, which would leave its direction to the rounding of the points. */
  static void AddEnd(int symbol, const ZolMathPoint2D& tip, const ZolMathPoint2D& from, double size,
                     Zol2DBagRep& bag)
  {
    constexpr float HalfAngle = 0.26f;
    constexpr double Shortest = 1e-4;
    if (symbol && tip.DistanceTo(from) > Shortest)
      bag.AddChild(new Zol2DArrowSymbolRep(ZolMathPoint2Df(tip), ZolMathVector2Df(tip - from), float(size),
                                           HalfAngle, symbol));
  }
  /** Around how much of the part the annotation holds: circles where the leader bends towards its annotation, or else in front
   * of that. A line or stem above them tells about which line, a stroke across the leader that it is a part of the zone. */
  static void DrawZone(ZolLeaderObject& leader, const std::vector<ZolMathPoint2D>& points,
                       ZolAnnotationRep& rep)
  {
    enum Zone { AllAround = 1, AllOver = 2, AboutHorizontalLine = 3, AboutVerticalLine = 4, ZoneCount = 4 };
    int code = 0;
    leader.GetAnchorSymbol(code);
    const ZolMathPoint2D& start = points.back();
    ZolMathVector2D toStart = start - points[points.size() - 2];
    if (code < AllAround || code > 2 * ZoneCount || toStart.Normalize()) return;

    const ZolViewMeasure sheet = ZolViewMeasure::Of(leader);
    const double radius = 1.2 * sheet.millimetre;
    const ZolMathVector2D right(radius * std::cos(sheet.angle), radius * std::sin(sheet.angle));
    const ZolMathVector2D up = right.Turned90();
    const ZolMathPoint2D center = points.size() > 2 ? points[points.size() - 2] : start - toStart * radius;
    const int zone = (code - 1) % ZoneCount + 1;
    rep.AddLine(ZolMakeArc(center, radius));
    if (zone == AllOver) rep.AddLine(ZolMakeArc(center, radius / 2));
    if (zone == AboutHorizontalLine || zone == AboutVerticalLine) rep.AddLine({center + up, center + up * 2});
    if (zone == AboutHorizontalLine) rep.AddLine({center + up * 2 - right, center + up * 2 + right});
    if (code <= ZoneCount) return;
    const ZolMathPoint2D crossed = center + toStart * (points.size() > 2 ? 2 * radius : -2 * radius);
    const ZolMathVector2D across = toStart.Turned90() * radius;
    rep.AddLine({crossed - across, crossed + across});
  }
  /** From point i - 1 to point i, without its interruptions. Each of these lies in the segment next to it. */
  static void DrawSegment(ZolLeaderObject& leader, const std::vector<ZolMathPoint2D>& points, std::size_t i,
                          ZolAnnotationRep& rep)
  {
    const auto locate = [&](std::size_t segment, const ZolMathPoint2D& point) {
      const ZolMathPoint2D& start = points[segment - 1];
      const ZolMathVector2D along = points[segment] - start;
      const double square = along * along;
      return square > 0 ? std::clamp((point - start) * along / square, 0.0, 1.0) : 0;
    };
    const auto place = [&](std::size_t segment, double at) {
      return points[segment - 1] + (points[segment] - points[segment - 1]) * at;
    };
    std::vector<std::pair<double, double>> gaps;
    for (int n = 1; n <= leader.GetNumberOfInterruptions(); ++n) {
      ZolMathPoint2D a, b;
      leader.GetInterruption(n, a, b);
      const ZolMathPoint2D middle = a + (b - a) * 0.5;
      std::size_t nearest = 1;
      const auto distance = [&](std::size_t segment) {
        return middle.DistanceTo(place(segment, locate(segment, middle)));
      };
      for (std::size_t segment = 2; segment < points.size(); ++segment)
        if (distance(segment) < distance(nearest)) nearest = segment;
      if (nearest == i) gaps.push_back(std::minmax({locate(i, a), locate(i, b)}));
    }
    std::sort(gaps.begin(), gaps.end());
    gaps.emplace_back(1, 1);
    double from = 0;
    for (const auto& [start, end] : gaps) {
      if (start > from) rep.AddLine({place(i, from), place(i, start)});
      from = std::max(from, end);
    }
  }
};

}  // namespace

ZOL_REGISTER(ZolLeaderVisu, DataExtension, ZolI2DGeoVisu, "ZolLeaderObject");
ZOL_TIE(ZolI2DGeoVisu, ZolLeaderVisu);
