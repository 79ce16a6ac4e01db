#include "ZolDrwQuickDimSelectionEngineAdapter.h"

#include "ZolAcquisitionAgent.h"
#include "ZolAgentSet.h"
#include "ZolDimIntersectionAgentExt.h"
#include "ZolIView.h"
#include "ZolQelDimPathElementAgent.h"
#include "ZolQelPathElementToolbox.h"

ZOL_REGISTER(ZolDrwQuickDimSelectionEngineAdapter, Implementation, ZolQuickDimSelectionEngineExt, "ZolNull");

ZolDrwQuickDimSelectionEngineAdapter::ZolDrwQuickDimSelectionEngineAdapter(ZolCommand* father,
                                                                           const ZolString& name,
                                                                           unsigned style)
    : ZolQuickDimSelectionEngineExt(father, name, style)
{}

ZolDrwQuickDimSelectionEngineAdapter::~ZolDrwQuickDimSelectionEngineAdapter() = default;

bool ZolDrwQuickDimSelectionEngineAdapter::IsElementInRepContext()
{
  return _selections.empty() ||
         ZolQelPathElementToolbox::IsElementInRepContext(GetEditor(), _selections.back()) == S_OK;
}
HRESULT ZolDrwQuickDimSelectionEngineAdapter::SetSelectionScope(unsigned scope)
{
  return _pathAgent ? _pathAgent->SetSelectionScope(scope) : S_OK;
}
ZolDimIntersectionAgentExt* ZolDrwQuickDimSelectionEngineAdapter::CreateIntersectionAgent(const ZolString&)
{
  return nullptr;
}
unsigned char ZolDrwQuickDimSelectionEngineAdapter::FilterSelection(ZolDialogAgent*, void*) { return 0; }
bool ZolDrwQuickDimSelectionEngineAdapter::FindPathElementData(ZolIView_var&, ZolVar<ZolPathElement>&)
{
  return false;
}
ZolBaseUnknown_var ZolDrwQuickDimSelectionEngineAdapter::CreateIntersection() { return {}; }
std::unique_ptr<ZolAnn3D2DSelection> ZolDrwQuickDimSelectionEngineAdapter::CreateAndStoreSelection(
    const ZolBaseUnknown_var& element, const ZolMathPoint2D& point, ZolAnnInfo info)
{
  return std::make_unique<ZolAnn3D2DSelection>(_view, element, &point, info,
                                               ZolAnnConfiguration::AnnBSFConfig);
}
unsigned char ZolDrwQuickDimSelectionEngineAdapter::Condition_WarningDlgBox(void*) { return 0; }
unsigned char ZolDrwQuickDimSelectionEngineAdapter::Action_CreateObjects(void*) { return 1; }
