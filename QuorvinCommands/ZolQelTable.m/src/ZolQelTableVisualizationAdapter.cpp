/*
 * Turns the line data of a table agent into a drawable representation. BuildRep asks GetLineData
 * for two point lists, and each of the two adapters fetches them from its own kind of agent,
 * failing with E_UNEXPECTED when the implementation is of another type.
 */
#include "ZolQelTableVisualizationAdapter.h"

#include "ZolQelLineDynamicGP.h"
#include "ZolQelTableOrientationAgent.h"
#include "ZolQelTablePrevisualizationAgent.h"

ZolRep* ZolQelTableVisualizationAdapter::BuildRep()
{
  Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
  ZOL_CHECK_PTR(bag, return nullptr);
  bag->SetLineType(2);
  bag->SetPickMode(1);
  auto* const lines = new Zol2DCustomRep;
  bag->AddChild(lines);
  ZolListValZolMathPoint2D points, second;
  // Without data the caller still gets a valid bag, with no lines in it.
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
