#include "ZolQelPathElementAgent.h"

#include "ZolAnnSelection.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIQelTrelvinViewBackground.h"
#include "ZolIQozView.h"
#include "ZolQelSettingsToolbox.h"

ZOL_REGISTER(ZolQelPathElementAgent, Implementation, Zol2DBasePathElementAgent, "ZolNull");

ZolQelPathElementAgent::ZolQelPathElementAgent(const ZolString& name, unsigned int qelBehavior,
                                               const char* elementType, std::uint64_t behavior)
    : Zol2DBasePathElementAgent(name, qelBehavior, elementType, behavior, ZolQelSettingsDrafting)
{
  const ZolFrmEditor* const editor = GetEditor();
  ZOL_ENSURE_PTR(editor);
  ZolPathElement active = editor->GetUIActiveObject();
  ZolBaseUnknown_var feature;
  ZOL_ENSURE_TRUE(SUCCEEDED(GetContextFeature(&active, feature)));
  const ZolIQelPathElementAgentContextSpecific_var context = feature;
  ZOL_ENSURE_HANDLER(context);
  _settingsLocation = context->GetSettingsLocation();
}

// ---- the context of a pick

HRESULT ZolQelPathElementAgent::GetContextFeature(ZolPathElement* path, ZolBaseUnknown_var& feature)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const auto* const graphic = dynamic_cast<const ZolGraphicPathElement*>(path);
  const ZolVar<ZolPathElement> model = graphic ? ZolTake(graphic->GetModelPath()) : nullptr;
  const ZolPathElement& searched = model ? *model : *path;

  // A pick inside a layout view is answered by the view's background.
  ZolBaseUnknown* found = searched.FindElement(ZolIQelTrelvinViewBackground::ClassId());
  if (!found) found = searched.FindElement(ZolIQelPathElementAgentContextSpecific::ClassId());
  if (!found) return E_FAIL;
  feature = found->GetImpl();
  return S_OK;
}

HRESULT ZolQelPathElementAgent::GetContext(ZolPathElement* path,
                                           ZolIQelPathElementAgentContextSpecific_var& context)
{
  ZolBaseUnknown_var feature;
  if (FAILED(GetContextFeature(path, feature))) return E_FAIL;
  context = feature;
  ZOL_CHECK_HANDLER(context, return E_UNEXPECTED);
  return S_OK;
}

bool ZolQelPathElementAgent::GivesWay(const ZolPathElement& path) const
{
  const ZolBaseUnknown_var picked = path.GetLeafElement();
  return ZolIDrwCenterLine_var(picked) || ZolIDrwAxisLine_var(picked);
}

ZolPathElement* ZolQelPathElementAgent::AfterPrecheckPath(ZolPathElement* path)
{
  ZolIQelPathElementAgentContextSpecific_var context;
  if (FAILED(GetContext(path, context))) return nullptr;
  ZolPathElement* const accepted = context->AfterPrecheckPath(path, GetQelEngBehavior());
  return accepted ? Zol2DBasePathElementAgent::AfterPrecheckPath(accepted) : nullptr;
}

HRESULT ZolQelPathElementAgent::RetrieveSelectionView(ZolPathElement* path, ZolIQozView** view)
{
  ZolIQelPathElementAgentContextSpecific_var context;
  const HRESULT result = GetContext(path, context);
  return FAILED(result) ? result : context->RetrieveSelectionView(path, view);
}

HRESULT ZolQelPathElementAgent::RetrieveAssociatedFactoryPath(ZolPathElement* path,
                                                              ZolPathElement** factoryPath)
{
  ZolIQelPathElementAgentContextSpecific_var context;
  const HRESULT result = GetContext(path, context);
  return FAILED(result) ? result : context->RetrieveAssociatedFactoryPath(GetEditor(), path, factoryPath);
}

// ---- records for the annotation modeler

HRESULT ZolQelPathElementAgent::GetViewAndFeature(ZolPathElement* path, ZolBaseUnknown_var& view,
                                                  ZolBaseUnknown_var& feature)
{
  ZolIQelPathElementAgentContextSpecific_var context;
  const HRESULT result = GetContext(path, context);
  ZOL_CHECK_TRUE(result != E_FAIL, return E_UNEXPECTED);
  if (FAILED(result)) return result;

  ZolIQozView* found = nullptr;
  ZOL_CHECK_TRUE(SUCCEEDED(RetrieveSelectionView(path, &found)), return E_UNEXPECTED);
  view = ZolTake(found);
  feature = path->GetLeafElement();
  ZOL_CHECK_HANDLER(feature, return E_UNEXPECTED);
  return context->TransformViewAndFeatureForAnnSelection(path, view, feature);
}

template <class Selection>
HRESULT ZolQelPathElementAgent::MakeSelection(ZolPathElement* path, const ZolMathPoint2D& point,
                                              Selection** selection)
{
  ZOL_CHECK_PTR(selection, return E_UNEXPECTED);
  ZolBaseUnknown_var view, feature;
  ZOL_CHECK_TRUE(SUCCEEDED(GetViewAndFeature(path, view, feature)), return E_UNEXPECTED);
  *selection = new Selection(view, feature, &point, ZolAnnInfo(2), ZolAnnConfiguration::AnnBSFConfig);
  return S_OK;
}

template <class Selection>
HRESULT ZolQelPathElementAgent::MakeSelection(int i, Selection** selection)
{
  ZolPathElement* const path = GetPathElementFromIndex(i);
  ZolMathPoint2D point;
  ZOL_CHECK_TRUE(GetIndicationInViewOfSelection(path, point) == S_OK, return E_UNEXPECTED);
  return MakeSelection(path, point, selection);
}

HRESULT ZolQelPathElementAgent::GetAnn3D2DSelection(ZolPathElement* path, const ZolMathPoint2D& point,
                                                    ZolAnn3D2DSelection** selection)
{
  return MakeSelection(path, point, selection);
}

HRESULT ZolQelPathElementAgent::GetAnnSelection(ZolPathElement* path, const ZolMathPoint2D& point,
                                                ZolAnnSelection** selection)
{
  return MakeSelection(path, point, selection);
}

HRESULT ZolQelPathElementAgent::GetAnn3D2DSelection(ZolAnn3D2DSelection** selection, int i)
{
  return MakeSelection(i, selection);
}

HRESULT ZolQelPathElementAgent::GetAnnSelection(ZolAnnSelection** selection, int i)
{
  return MakeSelection(i, selection);
}
