/*
 * Filters picked paths for dimension commands and turns them into annotation selections. The
 * general agent sets the engine behavior from the environment and the settings, marks the
 * selections it hands out with _information, and falls back on the active working view when the
 * base class finds no view or factory path. The direction agent builds on it: it accepts a path
 * only if the element is seen as a line and lies in the expected view.
 */
#include "ZolQelDimPathElementAgent.h"

#include <memory>

#include "IDMLine2D.h"
#include "ZolAnnSelection.h"
#include "ZolDrwDimType.h"
#include "ZolGetEnv.h"
#include "ZolI2DCurve.h"
#include "ZolIBRepAccess.h"
#include "ZolIMeasurableCurve.h"
#include "ZolIMeasurableSurface.h"
#include "ZolIPLMNavInstance.h"
#include "ZolIPLMNavOccurrence.h"
#include "ZolIPLMNavReference.h"
#include "ZolIQozView.h"
#include "ZolITTRSGeometry.h"
#include "ZolIView.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSettingRepository.h"

ZOL_REGISTER(ZolQelDimPathElementAgent, Implementation, ZolQelPathElementAgent, "ZolNull");
ZOL_REGISTER(ZolQelDimDirectionAgent, Implementation, ZolQelDimPathElementAgent, "ZolNull");

ZolQelDimPathElementAgent::ZolQelDimPathElementAgent(const ZolString& name, unsigned int qelBehavior,
                                                     const char* elementType, std::uint64_t behavior)
    : ZolQelPathElementAgent(name, qelBehavior, elementType, behavior)
{
  // The choice between loading visualization and loading geometry is made once here, so a later
  // change of the variable doesn't reach an existing agent.
  const bool loadsLittle = ZolGetEnv("Zol_ASM_ANNOTATION_LINKABLE_MODE");
  SetQelEngBehavior(qelBehavior | OnlyBelowActiveRoot | FollowsAssemblySetting | RefusesSpecTree |
                    (loadsLittle ? LoadsVisualization : LoadsGeometry));

  ZolString repository = ZolQelSettingsToolbox::GetRepositoryName(_settingsLocation);
  if (repository == "ZolWkvToolsOptions") repository = "DraftingOptions";
  const auto* const settings = ZolSysSettingRepository::GetRepository(repository);
  ZOL_ENSURE_PTR(settings);
  int atPickedSide = 0;
  // _information is cleared only when the setting was read and equals 1; in all other cases it
  // keeps its initial value.
  if (settings->ReadAttr("DimCircle", &atPickedSide) == 1 && atPickedSide == 1) _information = 0;
}

HRESULT ZolQelDimPathElementAgent::SetSelectionScope(unsigned scope)
{
  // The two scopes exclude each other, so their combination is refused; 0 lifts the restriction.
  ZOL_CHECK_TRUE(scope == 0 || scope == OnlyInRepContext || scope == OnlyOutsideRepContext,
                 return E_UNEXPECTED);
  // Both scope bits are cleared before the new one is set, otherwise going from one scope to the
  // other would leave both on. The other behavior bits are kept.
  SetQelEngBehavior((GetQelEngBehavior() & ~(OnlyInRepContext | OnlyOutsideRepContext)) | scope);
  return S_OK;
}

ZolIView_var ZolQelDimPathElementAgent::GetPickedView()
{
  ZolIQozView_var view;
  // A null handler tells the caller that no view was found.
  return SUCCEEDED(GetSelectionView(view, 0)) ? ZolIView_var(view) : ZolIView_var();
}

HRESULT ZolQelDimPathElementAgent::GetAnnSelection(ZolAnnSelection** selection, int i)
{
  const HRESULT result = ZolQelPathElementAgent::GetAnnSelection(selection, i);
  ZOL_CHECK_TRUE(SUCCEEDED(result) && *selection, return E_UNEXPECTED);
  (*selection)->SetInfo(_information);
  return S_OK;
}

HRESULT ZolQelDimPathElementAgent::GetAnn3D2DSelection(ZolAnn3D2DSelection** selection, int i)
{
  const HRESULT result = ZolQelPathElementAgent::GetAnn3D2DSelection(selection, i);
  ZOL_CHECK_TRUE(SUCCEEDED(result) && *selection, return E_UNEXPECTED);
  (*selection)->SetInfo(_information);
  return S_OK;
}

HRESULT ZolQelDimPathElementAgent::RetrieveSelectionView(ZolPathElement* path, ZolIQozView** view)
{
  ZOL_CHECK_PTR(path && view, return E_UNEXPECTED);
  *view = nullptr;
  // Success alone isn't enough: the base class may succeed without giving a view, and then the
  // active working view is used too.
  if (SUCCEEDED(ZolQelPathElementAgent::RetrieveSelectionView(path, view)) && *view) return S_OK;
  return ZolQeuEditorToolbox::GetActiveWorkingView(GetEditor(), ZolIQozView::ClassId(),
                                                   reinterpret_cast<void**>(view));
}

HRESULT ZolQelDimPathElementAgent::RetrieveAssociatedFactoryPath(ZolPathElement* path,
                                                                 ZolPathElement** factoryPath)
{
  ZOL_CHECK_PTR(path && factoryPath, return E_UNEXPECTED);
  *factoryPath = nullptr;
  const HRESULT result = ZolQelPathElementAgent::RetrieveAssociatedFactoryPath(path, factoryPath);
  // A path from the base class wins, and its result is passed on with it. Only a null path leads
  // to the fallback.
  if (*factoryPath) return result;
  // The active path is read into a local, so the caller is given a heap copy that outlives this
  // call.
  ZolPathElement active;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), active)),
                 return E_UNEXPECTED);
  *factoryPath = new ZolPathElement(active);
  return S_OK;
}

// ---- a direction

ZolQelDimDirectionAgent::ZolQelDimDirectionAgent()
    : ZolQelDimPathElementAgent("DirectionAgent", 0, nullptr, PicksOne | PicksGeometry | NoUndoStep)
{
  // The base constructor got no element type because the accepted ones are set here by interface
  // id.
  SetElementType(IDMLine2D::ClassId());
  for (const IID& type : {ZolI2DCurve::ClassId(), ZolITTRSGeometry::ClassId(), ZolIBRepAccess::ClassId(),
                          ZolIMeasurableCurve::ClassId(), ZolIMeasurableSurface::ClassId()})
    AddElementType(type);
}

ZolPathElement* ZolQelDimDirectionAgent::AfterPrecheckPath(ZolPathElement* path)
{
  ZolPathElement* const accepted = ZolQelDimPathElementAgent::AfterPrecheckPath(path);
  ZolBaseUnknown* const picked = accepted ? accepted->GetLeafElement() : nullptr;
  // Nodes of the product structure are refused, since they give no direction of their own.
  if (!picked || ZolIPLMNavOccurrence_var(picked) || ZolIPLMNavInstance_var(picked) ||
      ZolIPLMNavReference_var(picked))
    return nullptr;

  ZolIQozView* found = nullptr;
  ZOL_CHECK_TRUE(SUCCEEDED(RetrieveSelectionView(accepted, &found)), return nullptr);
  // Renewed before the tests below, so _pickedView also changes when the path is then refused.
  _pickedView = ZolTake<ZolBaseUnknown>(found);
  // While _view is not set, a line in whichever view was found is accepted.
  const bool isElsewhere = _view && !_view->IsEqual(_pickedView);
  return _pickedView && !isElsewhere && SeenAsLine(accepted) ? accepted : nullptr;
}

bool ZolQelDimDirectionAgent::SeenAsLine(ZolPathElement* path)
{
  // No place is asked for: this runs at each move of the mouse.
  ZolAnn3D2DSelection* made = nullptr;
  // This calls the base overload that takes a path, so _information is not set on this selection,
  // which serves only for the test and is deleted on return.
  const HRESULT result = ZolQelPathElementAgent::GetAnn3D2DSelection(path, ZolMathPoint2D(), &made);
  const std::unique_ptr<ZolAnn3D2DSelection> selection(made);
  ZOL_CHECK_TRUE(SUCCEEDED(result) && selection, return false);
  // The 2D type is asked for only once the selection has been formatted for measuring on the
  // element.
  return SUCCEEDED(selection->FormatReliantData(ZolDrwDimMeasureOnElement)) &&
         selection->Get2DType() == ZolAnn2DGeometry::Line;
}
