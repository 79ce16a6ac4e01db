#include "ZolDrwIntersectionToolbox.h"

#include "IDMCurve2D.h"
#include "ZolDrwStdServices.h"
#include "ZolI2DConstraintFactory.h"
#include "ZolI2DCurve.h"
#include "ZolI2DWFFactory.h"
#include "ZolIDftElementWithStyle.h"
#include "ZolIDftStandard.h"
#include "ZolIDftStyleManager.h"
#include "ZolIView.h"
#include "ZolPathElement.h"
#include "ZolQozTolerances.h"
#include "ZolSketchEdition.h"

typedef ZolDrwIntersectionToolbox Toolbox;

static double GetTolerance() { return ZolQozTolerances().GetTolerance(ZolQozTolerances::Length); }

// ---- arithmetic

std::optional<ZolLineCrossing> Toolbox::GetIntersection(const Segment& first, const Segment& second)
{
  ZolMathVector2D a = first.end - first.start, b = second.end - second.start;
  if (a.Normalize() || b.Normalize() || std::abs(a ^ b) <= GetTolerance()) return std::nullopt;
  ZolLineCrossing crossing;
  crossing.place = first.start + a * (((second.start - first.start) ^ b) / (a ^ b));
  const auto getNearEnd = [&crossing](const Segment& line) {
    return line.start.DistanceTo(crossing.place) < line.end.DistanceTo(crossing.place) ? line.start
                                                                                       : line.end;
  };
  crossing.nearEnds[0] = getNearEnd(first);
  crossing.nearEnds[1] = getNearEnd(second);
  return crossing;
}

std::optional<Toolbox::Found> Toolbox::ComputeIntersection(
    const std::vector<Segment>& lines, const ZolMathPoint2D& mouse,
    const std::function<bool(const ZolMathPoint2D&)>& isNear)
{
  const auto getGap = [](const ZolLineCrossing& crossing) {
    return crossing.place.DistanceTo(crossing.nearEnds[0]) + crossing.place.DistanceTo(crossing.nearEnds[1]);
  };
  const double tolerance = GetTolerance();
  std::optional<Found> best;
  for (std::size_t i = 0; i < lines.size(); ++i) {
    for (std::size_t j = i + 1; j < lines.size(); ++j) {
      const std::optional<ZolLineCrossing> crossing = GetIntersection(lines[i], lines[j]);
      if (!crossing) continue;
      if (!best) {
        if (isNear(crossing->place)) best = Found{*crossing, i, j};
        continue;
      }
      const ZolMathPoint2D& place = best->crossing.place;
      const double closer = place.DistanceTo(mouse) - crossing->place.DistanceTo(mouse);
      const bool isSame = crossing->place.DistanceTo(place) < tolerance;
      if (closer > tolerance || (isSame && getGap(*crossing) < getGap(best->crossing)))
        best = Found{*crossing, i, j};
    }
  }
  return best;
}

std::optional<Toolbox::Segment> Toolbox::GetLineData(const ZolBaseUnknown_var& element)
{
  const IDMCurve2D_var curve = element;
  double start[2], end[2];
  if (!curve || FAILED(curve->GetEndPoints(start, end))) return std::nullopt;
  return Segment{ZolMathPoint2D(start), ZolMathPoint2D(end)};
}

// ---- in the drawing

Toolbox::Standard Toolbox::GetStandardDefinition()
{
  ZolIDftStandard* found = nullptr;
  ZolIDftStyleManager* foundStyles = nullptr;
  ZolDrwStdServices::GetStandardFromCurrentView(&found);
  ZolDrwStdServices::GetStyleManagerFromCurrentView(&foundStyles);
  const auto standard = ZolTake(found);
  const auto styles = ZolTake(foundStyles);
  if (!standard || !styles) return {};
  const auto read = [&standard](const char* name) {
    ZolUnicodeString value;
    standard->GetParameter(ZolString("Dimension.IntersectionPoint.") + name, value);
    return value;
  };
  const auto isYes = [&read](const char* name) { return read(name) == ZolUnicodeString("Yes"); };
  const auto findStyle = [&](const char* name, const ZolUnicodeString& type, ZolIDftStyle_var& style) {
    const ZolUnicodeString wanted = read(name);
    if (wanted.IsEmpty()) return true;
    ZolIDftStyle* known = nullptr;
    styles->GetStyle(wanted.ToWide().c_str(), type.ToWide().c_str(), &known);
    style = ZolTake(known);
    return known != nullptr;
  };

  Standard definition;
  definition.printsPoint = isYes("INTPTPrintPoint");
  definition.showsLines = isYes("INTPTShowLine");
  definition.printsLines = definition.showsLines && isYes("INTPTPrintLine");
  const bool areKnown = findStyle("INTPTPointStyle", definition.printsPoint ? "Point" : "ConstructionPoint",
                                  definition.pointStyle) &&
                        (!definition.showsLines ||
                         findStyle("INTPTLineStyle", definition.printsLines ? "Curve" : "ConstructionCurve",
                                   definition.lineStyle));
  return areKnown ? definition : Standard();
}

static void ApplyStyle(const ZolIDftStyle_var& style, const ZolBaseUnknown_var& element)
{
  const ZolIDftElementWithStyle_var styled = element;
  if (style && styled) styled->ApplyStyle(style, 0, 1);
}

/** Ties a point to an element, or where it is. */
static ZolBaseUnknown_var Tie(const ZolIView_var& view, ZolBaseUnknown* point, const ZolMathPoint2D& at,
                              ZolBaseUnknown* carrier)
{
  const ZolI2DConstraintFactory_var factory = view;
  ZOL_CHECK_HANDLER(factory, return {});
  const double place[2] = {at.GetX(), at.GetY()};
  return ZolTake(factory->CreateConstraint(ZolI2DConstraintFactory::Coincidence, point, place, carrier));
}

static ZolBaseUnknown_var CreatePoint(const ZolIView_var& view, const ZolMathPoint2D& at)
{
  const ZolI2DWFFactory_var factory = view;
  const double place[2] = {at.GetX(), at.GetY()};
  return factory ? ZolTake(factory->CreatePoint(place)) : nullptr;
}

/** From the crossing to a line that ends before it; appends nothing for one that goes through it. */
static void AddHelperLine(const ZolIView_var& view, ZolBaseUnknown* point, const ZolBaseUnknown_var& line,
                          const ZolMathPoint2D& from, const ZolMathPoint2D& to,
                          std::vector<ZolBaseUnknown_var>& lines,
                          std::vector<ZolBaseUnknown_var>& constraints)
{
  const std::optional<Toolbox::Segment> source = Toolbox::GetLineData(line);
  if (!source || from.DistanceTo(to) < GetTolerance()) return;
  if ((from - source->start) * (from - source->end) < 0) return;
  const double start[2] = {from.GetX(), from.GetY()}, end[2] = {to.GetX(), to.GetY()};
  const ZolBaseUnknown_var helper = ZolTake(ZolI2DWFFactory_var(view)->CreateLine(start, end));
  const ZolI2DCurve_var curve = helper;
  ZOL_ENSURE_HANDLER(curve);
  lines.push_back(helper);
  const auto first = ZolTake(curve->GetStartPoint()), last = ZolTake(curve->GetEndPoint());
  constraints.push_back(Tie(view, first, from, point));

  ZolBaseUnknown_var carrier;
  if (const ZolI2DCurve_var bounded = line)
    carrier = ZolTake(to.DistanceTo(source->start) < to.DistanceTo(source->end) ? bounded->GetStartPoint()
                                                                                : bounded->GetEndPoint());
  // What is generated has no points of its own.
  constraints.push_back(Tie(view, last, to, carrier ? carrier : line));
}

std::vector<ZolBaseUnknown_var> Toolbox::CreateIntersection(const ZolIView_var& view,
                                                            const ZolLineCrossing& crossing,
                                                            ZolPathElement* const (&paths)[2])
{
  ZOL_CHECK_TRUE(view && paths[0] && paths[1], return {});
  const ZolSketchEdition edition(view);
  const ZolBaseUnknown_var point = CreatePoint(view, crossing.place);
  ZOL_CHECK_HANDLER(point, return {});
  std::vector<ZolBaseUnknown_var> made{point}, constraints;
  const Standard standard = GetStandardDefinition();
  ApplyStyle(standard.pointStyle, point);
  for (int i = 0; i < 2; ++i) {
    const ZolBaseUnknown_var line = paths[i]->GetLeafElement();
    constraints.push_back(Tie(view, point, crossing.place, line));
    if (standard.showsLines)
      AddHelperLine(view, point, line, crossing.place, crossing.nearEnds[i], made, constraints);
  }
  for (std::size_t i = 1; i < made.size(); ++i) ApplyStyle(standard.lineStyle, made[i]);
  made.insert(made.end(), constraints.begin(), constraints.end());
  return made;
}

ZolBaseUnknown_var Toolbox::CreatePointOnCurve(const ZolIView_var& view, const ZolMathPoint2D& at,
                                               ZolPathElement* path)
{
  if (!view || !path) return {};
  const ZolSketchEdition edition(view);
  const ZolBaseUnknown_var point = CreatePoint(view, at);
  if (point && path->FindElement(IDMCurve2D::ClassId())) Tie(view, point, at, path->GetLeafElement());
  return point;
}
