#include "ZolSnapMark.h"

#include "Zol2DReps.h"
#include "ZolDrwCoordConverter.h"
#include "ZolQozTolerances.h"
#include "ZolQozVisuToolbox.h"

ZolRep* ZolBuildSnapMark(const ZolIView_var& view, ZolMathPoint2D place,
                         const std::vector<ZolMathPoint2D>& sources, bool hasSymbol)
{
  constexpr int ObjectType = 18, Color = 252, DashedLine = 6, PlainLine = 1, Cross = 20, Circle = 18;
  ZolGraphicAttributeSet attributes;
  attributes.SetPickable(0);
  ZolQozVisuToolbox::SetVisualPriority(ObjectType, attributes);
  attributes.SetColorIndex(Color);
  attributes.SetThickness(1);

  Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
  const auto add = [&](Zol2DRep* rep, int lineType) {
    attributes.SetLineType(lineType);
    rep->SetGraphicAttributeSet(attributes);
    bag->AddChild(rep);
  };
  const ZolDrwCoordConverter converter(view);
  const double tolerance = ZolQozTolerances(view).GetTolerance(ZolQozTolerances::Length);
  const ZolMathPoint2D inView = place;
  converter.ViewToSheet(place);
  for (ZolMathPoint2D source : sources) {
    if (source.DistanceTo(inView) <= tolerance) continue;
    converter.ViewToSheet(source);
    add(new Zol2DLineRep(ZolMathPoint2Df(place), ZolMathPoint2Df(source)), DashedLine);
  }
  if (hasSymbol) {
    add(new Zol2DSymbolRep(ZolMathPoint2Df(place), 2.1f, Cross), PlainLine);
    add(new Zol2DSymbolRep(ZolMathPoint2Df(place), 3.0f, Circle), PlainLine);
  }
  bag->SetPickMode(1);
  return bag;
}
