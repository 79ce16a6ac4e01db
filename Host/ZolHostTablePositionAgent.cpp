/*
 * Answers what the base agent asks when a table is placed: in which view it is created, to which
 * element it refers and at which point. Each answer comes from the picked path, and the view falls
 * back on the active one. For the point, the indicated place goes before the default points of the
 * element.
 */
#include "ZolHostTablePositionAgent.h"

#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIDuiElementAssociation.h"
#include "ZolQelPathElementAgent.h"
#include "ZolQeuEditorToolbox.h"

ZOL_REGISTER(ZolHostTablePositionAgent, Implementation, ZolQelTablePositionAgent, "ZolNull");

HRESULT ZolHostTablePositionAgent::GetFactoryPathOfTarget(ZolPathElement* target, ZolPathElement& factory)
{
  const ZolVar<ZolPathElement> found =
      target ? ZolTake(target->GetSubPath(ZolIAnnBaseFactory::ClassName())) : nullptr;
  // Reached without a target, or when no annotation factory lies on its path.
  if (!found) return ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), factory);
  factory = *found;
  return S_OK;
}

HRESULT ZolHostTablePositionAgent::GetTargetElement(ZolPathElement* target, ZolBaseUnknown_var& element)
{
  ZOL_CHECK_PTR(target, return E_UNEXPECTED);
  element = target->GetLeafElement();
  return element ? S_OK : E_FAIL;
}

Zol2DBasePathElementAgent* ZolHostTablePositionAgent::CreateOtherSelectionAgent()
{
  // Only markupable elements are taken, which lets ComputeSelectedPoint ask them for markup points
  // as its last resort.
  return new ZolQelPathElementAgent(
      "OtherSelectionAgent",
      Zol2DBasePathElementAgent::TakesHotPoints | Zol2DBasePathElementAgent::RefusesViews,
      ZolIDrwMarkupable::ClassName(), PicksOne);
}

HRESULT ZolHostTablePositionAgent::ComputeSelectedPoint(Zol2DBasePathElementAgent* agent,
                                                        ZolPathElement* path, ZolMathPoint2D& point)
{
  ZOL_CHECK_PTR(agent && path, return E_UNEXPECTED);
  ZolSO* const several = agent->GetListOfValues();
  const HRESULT picked = agent->GetIndicationInViewOfSelection(point, several ? several->Locate(path) : 0);
  // Only S_FALSE leads on to the default points; a failure is returned at once, like a success.
  if (picked != S_FALSE) return picked;
  // Chosen by name: the point that annotations take by default.
  const ZolIDuiElementAssociation_var element = path->GetLeafElement();
  // Its answer is final: a failure here does not lead on to the markup points.
  if (element) return element->GetNearestHotPoint(agent->GetAssocRefType(), nullptr, point);
  const ZolIDrwMarkupable_var markupable = path->GetLeafElement();
  ZolListValZolMathPoint2D points;
  if (!markupable || FAILED(markupable->GetMarkupPoints(points)) || !points.Size()) return E_FAIL;
  // Lists count from 1, so this is the first point, which exists once the size is not zero.
  point = points[1];
  return S_OK;
}
