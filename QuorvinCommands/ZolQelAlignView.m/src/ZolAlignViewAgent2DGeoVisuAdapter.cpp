/*
 * Draws the feedback of the align view agent as a 2D representation: a marked point, or a line
 * with an arrow at its end. Visibility, geometry and translation start come from the Virtual_
 * methods, and Draw fills the bag that BuildRep returns.
 */
#include "ZolAlignViewAgent2DGeoVisuAdapter.h"

#include "Zol2DBasePathElementAgent.h"
#include "Zol2DReps.h"
#include "ZolI2DGeoVisu.h"
#include "ZolQelAlignViewService.h"
#include "ZolViewerEvents.h"

ZolAlignViewAgent2DGeoVisuAdapter::ZolAlignViewAgent2DGeoVisuAdapter() : ZolExtIVisu(ZolI2DGeoVisu::ClassId())
{}

ZolAlignViewAgent2DGeoVisuAdapter::~ZolAlignViewAgent2DGeoVisuAdapter() = default;

ZolRep* ZolAlignViewAgent2DGeoVisuAdapter::BuildRep()
{
  Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
  // The bag is returned even if Draw adds nothing, so hidden feedback gives an empty
  // representation.
  Draw(*bag);
  return bag;
}

void ZolAlignViewAgent2DGeoVisuAdapter::Draw(Zol2DBagRep& bag)
{
  constexpr ZolGraphicAttributeSet PointLook(0xFD040F03, 0x000000FF), LineLook(0xFD042F03, 0x000000FF),
      TranslationLook(0xFF181F01, 0x0000FFFF);
  constexpr int Cross = 3, Circle = 5, Start = 6, Arrow = 17;
  const auto add = [&bag](Zol2DRep* rep, const ZolGraphicAttributeSet& look) {
    rep->SetGraphicAttributeSet(look);
    bag.AddChild(rep);
  };

  bool isVisible = false;
  ZOL_ENSURE_TRUE(SUCCEEDED(Virtual_IsFeedbackVisible(isVisible)));
  if (!isVisible) return;
  int type = 0;
  ZolMathPoint2D first, second;
  const HRESULT geometry = Virtual_GetFeedbackGeometry(type, first, second);
  ZOL_ENSURE_TRUE(SUCCEEDED(geometry));
  // S_FALSE also passes SUCCEEDED, so it is tested apart: there is no geometry to draw, which is
  // not an error.
  if (geometry == S_FALSE) return;
  ZOL_ENSURE_TRUE(type == ZolQelAlignViewService::PointElement ||
                  type == ZolQelAlignViewService::LineElement);

  const ZolMathPoint2Df from(first), to(second);
  if (type == ZolQelAlignViewService::PointElement) {
    // A point uses only the first position, with a circle and a cross laid over each other.
    add(new Zol2DPointRep(from, Circle), PointLook);
    add(new Zol2DPointRep(from, Cross), PointLook);
    return;
  }
  constexpr float Size = 2, HalfAngle = float(ZolPI / 8);
  add(new Zol2DLineRep(from, to), LineLook);
  // The arrow head sits at the second point and points away from the first; the half angle is 22.5
  // degrees.
  add(new Zol2DArrowSymbolRep(to, ZolMathVector2Df(second - first), Size, HalfAngle, Arrow, 0), LineLook);
  add(new Zol2DPointRep(from, Start), LineLook);

  ZolMathPoint2D start;
  const HRESULT translation = Virtual_GetTranslationStart(start);
  ZOL_ENSURE_TRUE(SUCCEEDED(translation));
  const auto* const agent = ZolSysDynamicCast<Zol2DBasePathElementAgent>(GetImpl());
  ZOL_ENSURE_PTR(agent);
  // The translation line needs both a start, signalled by S_OK, and the Shift key held down.
  if (translation == S_OK && agent->GetModifier() & ZolMouseEvent::Shift)
    add(new Zol2DLineRep(from, ZolMathPoint2Df(start)), TranslationLook);
}
