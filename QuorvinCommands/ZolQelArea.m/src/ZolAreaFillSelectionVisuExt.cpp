/*
 * Draws one point mark for each intersection the selection agent holds; BuildRep reads the agent's
 * list anew and fills a fresh bag on each call, so the marks depend on nothing kept here.
 */
#include "Zol2DReps.h"
#include "ZolAreaFillSelectionAgent.h"
#include "ZolExtIVisu.h"

/** Marks where the elements cross each other that are to bound an area. */
class ZolAreaFillSelectionVisuExt : public ZolExtIVisu {
  ZOL_CLASS(ZolAreaFillSelectionVisuExt);

public:
  ZolAreaFillSelectionVisuExt() : ZolExtIVisu(ZolI2DGeoVisu::ClassId()) {}
  ZolRep* BuildRep() override
  {
    constexpr int Symbol = 7;
    constexpr ZolGraphicAttributeSet Blue(0xFF040400, 0x0000FFFF);
    Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
    const auto* const agent = ZolSysDynamicCast<ZolAreaFillSelectionAgent>(GetImpl());
    // Without the agent the bag is returned empty, not null.
    ZOL_CHECK_PTR(agent, return bag);
    // These points are already in sheet coordinates, converted by ComputeInterferences.
    for (const ZolMathPoint2D& point : agent->GetListOfIntersections()) {
      auto* const mark = new Zol2DPointRep(ZolMathPoint2Df(point), Symbol);
      mark->SetGraphicAttributeSet(Blue);
      bag->AddChild(mark);
    }
    return bag;
  }
};

ZOL_REGISTER(ZolAreaFillSelectionVisuExt, DataExtension, ZolI2DGeoVisu, "ZolAreaFillSelectionAgent");
ZOL_TIE(ZolI2DGeoVisu, ZolAreaFillSelectionVisuExt);
