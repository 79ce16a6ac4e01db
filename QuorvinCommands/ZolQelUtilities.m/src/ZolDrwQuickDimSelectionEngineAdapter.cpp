#include "ZolDrwQuickDimSelectionEngineAdapter.h"

#include "IDMCircle2D.h"
#include "IDMCurve2D.h"
#include "IDMEllipse2D.h"
#include "IDMLine2D.h"
#include "IDMPoint2D.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDrwDimIntersectionAgent.h"
#include "ZolEventDistribution.h"
#include "ZolI2DGeometricOperators.h"
#include "ZolI2DProperties.h"
#include "ZolIBRepAccess.h"
#include "ZolIDrawItem.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwEltInView.h"
#include "ZolIMeasurableCurve.h"
#include "ZolIMeasurablePoint.h"
#include "ZolIPathObject.h"
#include "ZolQelDimPathElementAgent.h"
#include "ZolQelDimensionToolbox.h"
#include "ZolQelPathElementToolbox.h"

ZOL_REGISTER(ZolDrwQuickDimSelectionEngineAdapter, Implementation, ZolQuickDimSelectionEngineExt, "ZolNull");

ZolDrwQuickDimSelectionEngineAdapter::ZolDrwQuickDimSelectionEngineAdapter(ZolCommand* father,
                                                                           const ZolString& name,
                                                                           unsigned style)
    : ZolQuickDimSelectionEngineExt(father, name, style)
{}

ZolDrwQuickDimSelectionEngineAdapter::~ZolDrwQuickDimSelectionEngineAdapter() = default;

// ---- where may be picked

HRESULT ZolDrwQuickDimSelectionEngineAdapter::SetSelectionScope(unsigned scope)
{
  return _pathAgent ? _pathAgent->SetSelectionScope(scope) : S_OK;
}

bool ZolDrwQuickDimSelectionEngineAdapter::IsElementInRepContext()
{
  ZolPathElement* const last = GetLastSelection();
  return !last || ZolQelPathElementToolbox::IsElementInRepContext(GetEditor(), last) == S_OK;
}

// ---- what may be picked

/** A curve in a view that shows its elements only nearly in their shape. */
static bool IsGenItemInApproximateView(const ZolBaseUnknown_var& element)
{
  constexpr int Approximate = 2;
  const ZolIDrwEltInView_var item = ZolIDrawItem_var(element);
  ZolIView_var view;
  int kind = 0;
  return IDMCurve2D_var(element) && item && SUCCEEDED(item->GetView(view)) &&
         SUCCEEDED(view->GetGenerationKind(kind)) && kind == Approximate;
}

bool ZolDrwQuickDimSelectionEngineAdapter::IsAutorizedElement(const ZolBaseUnknown_var& element) const
{
  if ((_style & TakesNoElement) || element->IsAKindOf("ZolDrwConstructLine")) return false;
  if (!(_style & PathObjects) && ZolIPathObject_var(element)) return false;
  const bool isNearly = (_style & (Circles | Ellipses)) && IsGenItemInApproximateView(element);
  return isNearly || ((_style & Points) && (IDMPoint2D_var(element) || ZolIDrwCenterLine_var(element))) ||
         ((_style & Lines) && IDMLine2D_var(element)) || ((_style & Circles) && IDMCircle2D_var(element)) ||
         ((_style & Ellipses) && IDMEllipse2D_var(element)) ||
         ((_style & Curves) && IDMCurve2D_var(element)) ||
         ((_style & ElementsInSpace) && (ZolIBRepAccess_var(element) || ZolIMeasurablePoint_var(element) ||
                                         ZolIMeasurableCurve_var(element)));
}

bool ZolDrwQuickDimSelectionEngineAdapter::IsNextElement(const ZolBaseUnknown_var& element) const
{
  const int count = GetNbSelection();
  if (count == 1 && (_style & OnlyOne)) return false;
  if (count == 2 && (_style & AtMostTwo)) return false;
  if (!(_style & RadiusOrDiameter) || count == 0) return true;
  // The width of what two parallel lines bound.
  const IDMLine2D_var first = GetLastSelection()->GetLeafElement(), second = element;
  const ZolI2DGeometricOperators_var operators = _view;
  double distance = 0, start, end;
  return count == 1 && first && second && operators &&
         SUCCEEDED(operators->GetDistance(first, second, distance, start, end)) && distance != 0;
}

unsigned char ZolDrwQuickDimSelectionEngineAdapter::FilterSelection(ZolDialogAgent*, void*)
{
  constexpr unsigned Refused = 14;
  if (!_isIndicationAllowed) return 0;
  ZolPathElement* const path = _pathAgent->GetValue();
  ZOL_CHECK_PTR(path, return 0);
  if (path->FindElement(ZolIDrwDimDimension::ClassId())) return 0;
  if (_view && !_view->IsEqual(_pathAgent->GetPickedView())) return 0;

  const ZolBaseUnknown_var element = path->GetLeafElement();
  const ZolPathElement* const last = GetLastSelection();
  const bool isSame = last && last->GetLeafElement()->IsEqual(element);
  if (!isSame && IsAutorizedElement(element) && IsNextElement(element)) return 1;
  ZolEventDistribution::ShowCandidate(nullptr, Refused);
  return 0;
}

// ---- crossings

ZolDimIntersectionAgentExt* ZolDrwQuickDimSelectionEngineAdapter::CreateIntersectionAgent(
    const ZolString& name)
{
  return new ZolDrwDimIntersectionAgent(name);
}

std::vector<ZolBaseUnknown_var> ZolDrwQuickDimSelectionEngineAdapter::CreateIntersection()
{
  const auto* const agent = dynamic_cast<ZolDrwDimIntersectionAgent*>(_intersectionAgent.Get());
  const ZolLineCrossing* const crossing = agent ? agent->GetIntersection() : nullptr;
  if (!crossing || ZolQelDimensionToolbox::CheckViewForDim(agent->GetCurrentView()) != S_OK) return {};
  const std::vector<ZolBaseUnknown_var> made = ZolDrwIntersectionToolbox::CreateIntersection(
      agent->GetCurrentView(), *crossing, {agent->GetPath(0), agent->GetPath(1)});
  // Until the end the user picks what lies under them.
  for (const ZolBaseUnknown_var& object : made)
    if (ZolI2DProperties_var(object)) ZolDftVisPropertiesToolbox::SetPickMode(object->GetImpl(), 0, 1);
  return made;
}

unsigned char ZolDrwQuickDimSelectionEngineAdapter::Action_CreateObjects(void*)
{
  const auto standard = ZolDrwIntersectionToolbox::GetStandardDefinition();
  for (const ZolBaseUnknown_var& object : GetCreatedObjects()) {
    const ZolI2DProperties_var properties = object;
    if (!properties) continue;  // a constraint
    const bool isPrinted = IDMPoint2D_var(object) ? standard.printsPoint : standard.printsLines;
    properties->SetMode(isPrinted ? ZolI2DProperties::Standard : ZolI2DProperties::NotPrinted);
    ZolDftVisPropertiesToolbox::SetPickMode(object->GetImpl(), 1, 1);
  }
  return 1;
}
