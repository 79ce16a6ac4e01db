// How filled areas are drawn: below everything else, so that geometry and annotations in them are seen and picked.

#include <cmath>

#include "Zol2DReps.h"
#include "ZolAreaFillObject.h"
#include "ZolExtIVisu.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIVisProperties.h"
#include "ZolPatternObject.h"
#include "ZolViewMeasure.h"

namespace {

// Turns a filled area and its pattern into 2D reps. The kind of the pattern decides between lines,
// dots and a surface; lengths of a pattern are in millimetres of the sheet and are scaled by
// ZolViewMeasure before they meet the area, whose loops are in units of the view.
class ZolAreaFillVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolAreaFillVisu);

public:
  ZolRep* BuildRep() override
  {
    const auto& fill = *ZolSysDynamicCast<ZolAreaFillObject>(GetImpl());
    const ZolPatternObject* const pattern = fill.GetPattern();
    if (!pattern) {
      // Without a pattern the surface takes the graphic properties of the object itself; a pattern
      // brings its own colors.
      ZolRep* const surface = DrawSurface(fill, ZolFillTranslucent);
      ZolExtIVisProperties::Apply(*surface, GetImpl());
      return surface;
    }
    const DrwPatternDescription& description = pattern->GetDescription();
    Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
    switch (description.kind) {
      case DrwPatternDescription::Hatching:
        // Each family is a set of parallel lines with its own angle, pitch and color, so two of
        // them make a cross hatching.
        for (const DrwPatternDescription::Family& family : description.families)
          DrawHatching(fill, family, *bag);
        break;
      case DrwPatternDescription::Dotting: DrawDots(fill, description, *bag); break;
      case DrwPatternDescription::Coloring:
        // Coloring and motif return at once: their surface covers the area already, so it needs no
        // other one for picking.
        Add(*bag, DrawSurface(fill, ZolFillOpaque), description.color);
        return bag;
      case DrwPatternDescription::Motif: {
        Zol2DPerforatedPolygonRep* const surface = DrawSurface(fill, ZolFillAlpha);
        surface->SetGraphicMaterial(
            const_cast<ZolPatternObject*>(pattern)->GetGraphicMaterial(ZolViewMeasure::Of(fill).millimetre));
        Add(*bag, surface, description.color);
        return bag;
      }
    }
    // Between the lines the area can be picked too.
    Add(*bag, DrawSurface(fill, ZolFillPickOnly), 0);
    return bag;
  }

private:
  typedef std::vector<std::vector<ZolMathPoint2D>> Contours;

  // Packs the contours as the rep takes them: one array with the points of all, and a count for
  // each contour. A hatch line is a contour of two points.
  static Zol2DPerforatedPolygonRep* Draw(const Contours& contours, int fillMode)
  {
    std::vector<int> counts;
    std::vector<float> points;
    for (const std::vector<ZolMathPoint2D>& contour : contours) {
      counts.push_back(static_cast<int>(contour.size()));
      const std::vector<float> numbers = ZolToFloats(contour);
      points.insert(points.end(), numbers.begin(), numbers.end());
    }
    auto* const rep = new Zol2DPerforatedPolygonRep(static_cast<int>(counts.size()), counts.data(),
                                                    points.data(), fillMode);
    constexpr unsigned int Priority = 2;  // others have 4
    // The mask 0xF00 covers bits 8 to 11, in which priority 2 is written as 0x200.
    rep->SetAttributeBits(0, 0xF << 8, Priority << 8);
    return rep;
  }

  static Zol2DPerforatedPolygonRep* DrawSurface(const ZolAreaFillObject& fill, int fillMode)
  {
    // A hundredth of a millimetre on the sheet, so that arcs look equally round at each scale of
    // the view.
    const double tolerance = 0.01 * ZolViewMeasure::Of(fill).millimetre;
    Contours contours;
    for (const ZolAreaLoop& loop : fill.GetArea()) contours.push_back(ZolGetOutline(loop, tolerance));
    return Draw(contours, fillMode);
  }

  static void Add(Zol2DBagRep& bag, ZolRep* rep, unsigned int color)
  {
    // Red is in the highest byte and opacity in the lowest: 0xFF800040 gives 255, 128, 0 and 64.
    rep->SetColorRGBA(color >> 24, color >> 16 & 0xFF, color >> 8 & 0xFF, color & 0xFF);
    bag.AddChild(rep);
  }

  // Patterns turn with what they fill: they lie to its sides as in the view, but are as fine as on the sheet.
  static void DrawHatching(const ZolAreaFillObject& fill, const DrwPatternDescription::Family& family,
                           Zol2DBagRep& bag)
  {
    const double millimetre = ZolViewMeasure::Of(fill).millimetre;
    const double angle = family.angle * ZolDegreeToRadian, pitch = family.pitch * millimetre;
    // Asked before any line is computed: an area that would take thousands of lines is filled in
    // the color of the family instead.
    if (ZolIsDense(fill.GetArea(), fill.GetInnerPoint(), pitch, 5000))
      return Add(bag, DrawSurface(fill, ZolFillOpaque), family.color);
    const ZolMathDirection2D along(std::cos(angle), std::sin(angle));
    // The offset moves the family across its lines, so that families of one angle can lie between
    // each other.
    const ZolMathPoint2D origin =
        fill.GetOrigin() + ZolMathVector2D(along).Turned90() * (family.offset * millimetre);
    Contours lines;
    for (const ZolHatchLine& line : ZolHatchArea(fill.GetArea(), origin, along, pitch))
      lines.push_back({line.from, line.to});
    // A small area can fall between two lines.
    if (lines.empty()) return;
    ZolRep* const rep = Draw(lines, ZolFillOutline);
    rep->SetThickness(family.thickness);
    rep->SetLineType(family.lineType);
    Add(bag, rep, family.color);
  }

  static void DrawDots(const ZolAreaFillObject& fill, const DrwPatternDescription& description,
                       Zol2DBagRep& bag)
  {
    const double millimetre = ZolViewMeasure::Of(fill).millimetre;
    // The radius is that of the sheet too: each dot is a diamond that reaches 0.2 millimetres from
    // its centre.
    const double pitch = description.pitch * millimetre, radius = 0.2 * millimetre;
    // The limit is a tenth of that for lines, as the number of dots grows with the square of the
    // size.
    if (ZolIsDense(fill.GetArea(), fill.GetInnerPoint(), pitch, 500))
      return Add(bag, DrawSurface(fill, ZolFillTranslucent), description.color);
    const Contours dots = ZolDotArea(fill.GetArea(), fill.GetOrigin(), ZolMathDirection2D(1, 0), pitch,
                                     description.isStaggered, radius);
    if (!dots.empty()) Add(bag, Draw(dots, ZolFillOpaque), description.color);
  }
};

ZOL_REGISTER(ZolAreaFillVisu, DataExtension, ZolI2DGeoVisu, "ZolAreaFillObject");

}  // namespace

ZOL_TIE(ZolI2DGeoVisu, ZolAreaFillVisu);
