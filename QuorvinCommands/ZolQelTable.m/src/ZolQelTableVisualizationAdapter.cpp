#include "ZolQelTableVisualizationAdapter.h"

#include "Zol2DReps.h"
#include "ZolQelLineDynamicGP.h"
#include "ZolQelTableOrientationAgent.h"
#include "ZolQelTablePrevisualizationAgent.h"
#include "ZolRender.h"

ZolRep* ZolQelTableVisualizationAdapter::BuildRep()
{
  Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
  ZOL_CHECK_PTR(bag, return nullptr);
  bag->SetLineType(2);
  bag->SetPickMode(1);
  auto* const lines = new Zol2DCustomRep;
  bag->AddChild(lines);
  ZolListValZolMathPoint2D points, second;
  ZOL_CHECK_TRUE(SUCCEEDED(GetLineData(points, second)), return bag);
  points.Append(second);
  for (int i = 1; i < points.Size(); i += 2)
    lines->AddGP(new ZolQelLineDynamicGP(ZolMathPoint2Df(points[i]), ZolMathPoint2Df(points[i + 1])),
                 ZolGraphicAttributeSet());
  return bag;
}

HRESULT ZolTableOrientationAgentVisuAdapter::GetLineData(ZolListValZolMathPoint2D& first,
                                                         ZolListValZolMathPoint2D& second)
{
  const auto* const agent = ZolSysDynamicCast<ZolQelTableOrientationAgent>(GetImpl());
  ZOL_CHECK_PTR(agent, return E_UNEXPECTED);
  return agent->GetTableDataForVisu(first, second);
}

HRESULT ZolTablePrevisualizationAgentVisuAdapter::GetLineData(ZolListValZolMathPoint2D& first,
                                                              ZolListValZolMathPoint2D& second)
{
  auto* const agent = ZolSysDynamicCast<ZolQelTablePrevisualizationAgent>(GetImpl());
  ZOL_CHECK_PTR(agent, return E_UNEXPECTED);
  return agent->GetDataForTableVisualization(first, second);
}

// ---- ZolQelLineDynamicGP

ZOL_REGISTER(ZolQelLineDynamicGP, Implementation, ZolDynamicGP, "ZolNull");

void ZolQelLineDynamicGP::ImmediateDraw(ZolRender& render, const ZolViewpoint*, const ZolViewport*)
{
  const ZolMathPoint2D start(_start), end(_end);
  ZolMathVector2D aside = (end - start).Turned90();
  if (aside.Normalize()) return;  // no line
  aside *= 0.5 * render.GetPixelFromModelRatio();
  float points[8];
  int i = 0;
  for (const ZolMathPoint2D& corner : {start + aside, start - aside, end + aside, end - aside}) {
    points[i++] = static_cast<float>(corner.GetX());
    points[i++] = static_cast<float>(corner.GetY());
  }
  constexpr float Red = 66 / 255.f, Green = 172 / 255.f, Blue = 213 / 255.f, Strong = 200 / 255.f,
                  Weak = 50 / 255.f;
  constexpr float colors[] = {Red, Green, Blue, Strong, Red, Green, Blue, Strong,
                              Red, Green, Blue, Weak,   Red, Green, Blue, Weak};
  render.Draw2DColoredPolygon(points, 4, colors, 1);
}
