// What is drawn over a table under edition.

#include "Zol2DPrimitives.h"
#include "Zol2DReps.h"
#include "ZolQelTableEditionService.h"
#include "ZolQozTolerances.h"

// Headers are drawn at 14, the handle of the whole table at 12: both lines can be taken above their neighbours.
constexpr int OutlinePriority = 13, ResizePriority = 15;

static ZolGraphicAttributeSet MakeAttributes(unsigned char r, unsigned char g, unsigned char b,
                                             unsigned char a)
{
  ZolGraphicAttributeSet attributes;
  attributes.SetColorIndex(255);
  attributes.SetRGBA(r, g, b, a);
  return attributes;
}

// Lays the points out as x, y pairs in the order given. The primitives are told the number of
// points, which is half the number of floats.
static std::vector<float> Flatten(std::initializer_list<ZolMathPoint2D> points)
{
  std::vector<float> coordinates;
  for (const ZolMathPoint2D& point : points) {
    coordinates.push_back(static_cast<float>(point.GetX()));
    coordinates.push_back(static_cast<float>(point.GetY()));
  }
  return coordinates;
}

HRESULT ZolQelTableEditionService::CreateSelectionRep(Zol2DCustomRep** rep, const ZolMathPoint2D& a,
                                                      const ZolMathPoint2D& b, const ZolMathPoint2D& o,
                                                      const ZolMathPoint2D& c, const ZolMathPoint2D& focusA,
                                                      const ZolMathPoint2D& focusB,
                                                      const ZolMathPoint2D& focusO,
                                                      const ZolMathPoint2D& focusC)
{
  ZOL_CHECK_PTR(rep, return E_UNEXPECTED);
  const double tolerance = ZolQozTolerances().GetTolerance(ZolQozTolerances::Length);
  const auto isNear = [tolerance](const ZolMathPoint2D& p, const ZolMathPoint2D& q) {
    return p.DistanceTo(q) <= tolerance;
  };
  // Corner a touches both sides of the block, so these two distances are enough to refuse a block
  // without height or width.
  ZOL_CHECK_TRUE(!isNear(a, o) && !isNear(a, b), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(!isNear(focusA, focusO) && !isNear(focusA, focusB), return E_UNEXPECTED);

  *rep = new Zol2DCustomRep;
  // Corners a and c are opposite, so if both match, the selection is just the focus cell and needs
  // no band.
  if (!isNear(a, focusA) || !isNear(c, focusC)) {
    // The alpha of 150 out of 255 lets the cells show through.
    ZolGraphicAttributeSet band = MakeAttributes(210, 210, 255, 150);
    band.SetPickable(0);  // the cells below it are
    // The first corner is repeated at the end, so that i + 1 closes the loop at the fourth side.
    const ZolMathPoint2D corners[] = {o, a, b, c, o}, focus[] = {focusO, focusA, focusB, focusC, focusO};
    // Four pieces, each between a side of the selection and the same side of the focus cell, leave
    // that cell uncoloured. When the focus lies in corner o, the pieces along o-a and c-o have no
    // area.
    for (int i = 0; i < 4; ++i) {
      const std::vector<float> points = Flatten({corners[i], focus[i], focus[i + 1], corners[i + 1]});
      (*rep)->AddGP(new Zol2DPolygonGP(points.data(), 4, ZolFillAlpha), band);
    }
  }
  ZolGraphicAttributeSet outline = MakeAttributes(0, 0, 0, 255);
  outline.SetPriority(OutlinePriority);
  (*rep)->AddGP(new Zol2DLineGP(Flatten({a, b, c, o}).data(), 4, 1, 2), outline);
  return S_OK;
}

HRESULT ZolQelTableEditionService::CreateResizeRep(Zol2DBagRep** rep, const ZolMathPoint2D& start,
                                                   const ZolMathPoint2D& end)
{
  ZOL_CHECK_PTR(rep, return E_UNEXPECTED);
  *rep = Zol2DBagRep::CreateRep();
  auto* const line = new Zol2DLineRep(ZolMathPoint2Df(start), ZolMathPoint2Df(end));
  ZolGraphicAttributeSet attributes = MakeAttributes(0, 45, 150, 255);
  // Being above the headers, the line stays visible where it crosses them.
  attributes.SetPriority(ResizePriority);
  line->SetGraphicAttributeSet(attributes);
  (*rep)->AddChild(line);
  return S_OK;
}
