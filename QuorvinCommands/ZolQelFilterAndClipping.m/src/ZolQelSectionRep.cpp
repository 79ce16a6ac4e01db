/*
 * Draws one piece of a section as flat graphics and lays them back into space on the cutting
 * plane. The vertices are projected to u and v, and loops of vertex numbers become lists of 2D
 * points. Fill draws the faces into one bag and BuildContourRep the borders into another. Both
 * bags then go under one rep that has the origin and directions of the plane, and this is added to
 * the capping.
 */
#include "ZolQelSectionRep.h"

#include "Zol2DPrimitives.h"
#include "Zol3DReps.h"
#include "ZolDrwPatternReps.h"
#include "ZolPolygon.h"
#include "ZolQelCappingStyle.h"

namespace {

typedef std::vector<std::vector<ZolMathPoint2D>> Contours;

constexpr unsigned int Look = 0xFF040410;  // in the colour of the second word

Zol2DBoundingBox GetBox(const std::vector<ZolMathPoint2D>& points)
{
  Zol2DBoundingBox box;
  for (const ZolMathPoint2D& point : points)
    box.AddPoint(static_cast<float>(point.GetX()), static_cast<float>(point.GetY()));
  return box;
}

/** One face, in its colour and with its pattern. */
class Fill {
public:
  // The loops must not be empty, as the box is that of the first one, the border, which surrounds
  // the holes. The points are stored flat, loop after loop: a border of 4 and a hole of 3 points
  // give the counts 4, 3 and 14 numbers.
  Fill(const Contours& loops, Zol2DBagRep& bag) : _box(GetBox(loops.front())), _bag(bag)
  {
    for (const std::vector<ZolMathPoint2D>& loop : loops) {
      _counts.push_back(static_cast<int>(loop.size()));
      for (const ZolMathPoint2D& point : loop) _points.insert(_points.end(), {point.GetX(), point.GetY()});
    }
  }

  void Draw(const ZolQelCappingStyle& style)
  {
    const int loops = static_cast<int>(_counts.size());
    const int* const counts = _counts.data();
    const double* const points = _points.data();
    if (style.graphicMaterial) {
      // This rep takes floats, unlike the drawing reps below, which take the doubles as they are.
      const std::vector<float> numbers(_points.begin(), _points.end());
      auto* const motif = new Zol2DPerforatedPolygonRep(loops, counts, numbers.data(), ZolFillTranslucent);
      ZolGraphicMaterial* const material = style.graphicMaterial;
      material->AddRef();
      motif->SetGraphicMaterial(material);
      motif->SetGraphicAttributeSet({Look, 0x000000FF});
      return Add(motif);
    }
    // The colour goes in first, so that hatching or dots come after it in the bag. A plain
    // colouring pattern adds nothing more, because ReadCappingStyle has already put its colour
    // into the fill.
    Add(new ZolDrwColoringRep(loops, counts, points, {Look, style.fill.ToWord()}, 1, -1));
    if (!style.pattern) return;
    const DrwPatternDescription& pattern = *style.pattern;
    if (pattern.kind == DrwPatternDescription::Hatching)
      for (const DrwPatternDescription::Family& family : pattern.families) {
        // Each family of lines gets a rep of its own, so crossed hatching with two families adds
        // two.
        ZolGraphicAttributeSet attributes(Look, family.color);
        // Values above the limits fall back to 1 instead of being cut to the limit: a thickness of
        // 63 stays, 64 becomes 1.
        attributes.SetThickness(family.thickness > 63 ? 1 : family.thickness);
        attributes.SetLineType(family.lineType > 55 ? 1 : family.lineType);
        int lineCount = 0;
        Add(new ZolDrwHatchingRep(loops, counts, points, attributes, lineCount, family.offset, family.pitch,
                                  family.angle, 1, 5, nullptr));
      }
    if (pattern.kind == DrwPatternDescription::Dotting)
      Add(new ZolDrwDottingRep(loops, counts, points, {Look, pattern.color}, 0.0, pattern.pitch,
                               pattern.isStaggered, 1, 5));
  }

private:
  void Add(Zol2DRep* rep)
  {
    // All reps of a face share the box of its border.
    rep->SetBoundingElement(_box);
    _bag.AddChild(rep);
  }

  std::vector<int> _counts;
  std::vector<double> _points;
  const Zol2DBoundingBox _box;
  Zol2DBagRep& _bag;
};

void BuildContourRep(const Contours& contours, bool isClosed, const ZolQelCappingColor& color,
                     Zol2DBagRep& bag)
{
  auto* const rep = new Zol2DCustomRep;
  for (const std::vector<ZolMathPoint2D>& contour : contours)
    rep->AddGP(
        new Zol2DLineGP(ZolToFloats(contour).data(), static_cast<int>(contour.size()), 1, isClosed ? 2 : 1),
        {Look, color.ToWord()});
  rep->ComputeBoundingElement(0);
  bag.AddChild(rep);
}

/** Those with at least three corners. Without the first, the border, nothing of the face is left. */
Contours GetLoops(const ZolPolyPolygon2D::Face& face, const std::vector<ZolMathPoint2D>& places)
{
  // Loops of 4, 2 and 5 vertices give the border and one hole, as the loop of 2 is dropped. If the
  // first has only 2, the result is empty, because a later hole would otherwise be taken for the
  // border.
  Contours loops;
  for (const ZolPolyPolygon2D::Loop& loop : face) {
    if (loop.size() >= 3) {
      loops.emplace_back();
      for (const int vertex : loop) loops.back().push_back(places[vertex]);
    } else if (loops.empty()) {
      break;
    }
  }
  return loops;
}

}  // namespace

void ZolQelBuildSectionRep(const ZolPolyVisuSectionItem& section, const ZolMathPlane& plane,
                           const ZolQelCappingStyle& style, ZolRep*& capping)
{
  // Has one place for each position, in the same order, since the loops refer to vertices by their
  // index.
  std::vector<ZolMathPoint2D> places;  // on the plane, by vertex
  for (const ZolMathPoint& position : section.positions) {
    double u = 0, v = 0;
    plane.Project(position, u, v);
    places.emplace_back(u, v);
  }
  Zol2DBagRep *const fills = Zol2DBagRep::CreateRep(), *const contours = Zol2DBagRep::CreateRep();
  if (section.kind == ZolPolyVisuSectionItem::Faces)
    for (const ZolPolyPolygon2D::Face& face : section.polygon.GetFaces()) {
      const Contours loops = GetLoops(face, places);
      if (loops.empty()) continue;
      Fill(loops, *fills).Draw(style);
      BuildContourRep(loops, true, style.contour, *contours);
    }
  else
    for (const ZolPolyPolygon2D::Loop& wire : section.polygon.GetWires())
      if (const Contours line = GetLoops({wire}, places); !line.empty())
        BuildContourRep(line, false, style.contour, *contours);

  // These are the axes by which Project measured u and v, so the flat points come back to where
  // they were cut.
  ZolMathPoint origin;
  ZolMathVector first, second;
  plane.GetOrigin(origin);
  plane.GetDirections(first, second);
  Zol2DTo3DRep* laid = nullptr;
  for (Zol2DBagRep* const bag : {fills, contours}) {  // the borders lie on top
    // A bag without children is given up here, as nothing else would own it. For wires this is the
    // bag of fills, and the contours then become the base.
    if (!bag->GetChildCount())
      bag->Destroy();
    else if (laid)
      laid->AddChild(bag);
    else
      laid = Zol2DTo3DRep::CreateRep(bag, ZolMathPointf(origin), ZolMathVectorf(first),
                                     ZolMathVectorf(second), 2);
  }
  if (!laid) return;
  // Made only now, so that the capping stays null when no piece gives anything to draw. One that
  // is passed in has to be a Zol3DBagRep, because the cast below does not check it.
  if (!capping) capping = Zol3DBagRep::CreateRep();
  static_cast<Zol3DBagRep*>(capping)->AddChild(laid);
}
