#include "ZolQelPathElementAgentContextSpecificAdapter.h"

#include "ZolIQozView.h"
#include "ZolPathElement.h"

ZOL_REGISTER(ZolQelPathElementAgentContextSpecificAdapter, Implementation, ZolBaseUnknown, "ZolNull");

ZolPathElement* ZolQelPathElementAgentContextSpecificAdapter::AfterPrecheckPath(ZolPathElement* path,
                                                                                unsigned int)
{
  return path;
}

HRESULT ZolQelPathElementAgentContextSpecificAdapter::RetrieveSelectionView(ZolPathElement* path,
                                                                            ZolIQozView** view)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  return path->Search(ZolIQozView::ClassId(), reinterpret_cast<void**>(view));
}

HRESULT ZolQelPathElementAgentContextSpecificAdapter::RetrieveAssociatedFactoryPath(ZolFrmEditor*,
                                                                                    ZolPathElement* path,
                                                                                    ZolPathElement** factory)
{
  ZOL_CHECK_PTR(path && factory, return E_UNEXPECTED);
  *factory = path->Clone();
  return S_OK;
}

HRESULT ZolQelPathElementAgentContextSpecificAdapter::TransformViewAndFeatureForAnnSelection(
    ZolPathElement*, ZolBaseUnknown_var&, ZolBaseUnknown_var&)
{
  return S_OK;
}
