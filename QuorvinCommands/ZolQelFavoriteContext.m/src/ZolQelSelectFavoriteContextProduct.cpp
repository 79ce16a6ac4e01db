/*
 * Lets the user pick a product and returns its path to the caller, and holds two helpers for the
 * neighbouring commands. IsAcceptedProduct looks at the leaf of the path an agent holds and tells
 * products from other elements. ZolQelOpenComponent loads a component, and
 * ZolQelGetLogicalNameAttribute finds the attribute that names objects of a type.
 */
#include "ZolQelSelectFavoriteContextProduct.h"

#include "ZolGlobalFunctions.h"
#include "ZolIPLMComponent.h"
#include "ZolIPLMNavOccurrence.h"
#include "ZolIPLMNavReference.h"
#include "ZolIPLMProducts.h"
#include "ZolIQelModifyFilterFromFavoriteContext.h"
#include "ZolPLMServices.h"
#include "ZolVrnServices.h"

ZOL_REGISTER(ZolQelSelectFavoriteContextProduct, Implementation, ZolMultiDocumentCommand, "ZolNull");
ZOL_FACTORY(ZolQelSelectFavoriteContextProduct);

// Other libraries find the interface by its name.
[[maybe_unused]] static ZolMetaClass* const s_interface =
    ZolIQelModifyFilterFromFavoriteContext::MetaObject();

static constexpr char ProductType[] = "JXRReference";

void ZolQelSelectFavoriteContextProduct::BuildGraph()
{
  _agent = new ZolPathElementAgent("SelectionAgent", ZolIPLMComponent::ClassName(), 0x820830);
  // Occurrences are wanted besides components, which is why IsAcceptedProduct has a branch for
  // each.
  _agent->AddElementType(ZolIPLMNavOccurrence::ClassName());
  _agent->SetFilter(Filter(&ZolQelSelectFavoriteContextProduct::Filter_Product));
  ZolDialogState* const selection = GetInitialState("SelectionState");
  selection->AddDialogAgent(_agent);
  AddTransition(selection, nullptr, IsOutputSetCondition(_agent),
                Action(&ZolQelSelectFavoriteContextProduct::Action_ReturnProduct));
}

unsigned char ZolQelSelectFavoriteContextProduct::IsAcceptedProduct(const ZolPathElementAgent* agent)
{
  const ZolPathElement* const path = agent ? agent->GetValue() : nullptr;
  ZOL_CHECK_PTR(path, return 0);
  ZolBaseUnknown* const leaf = path->GetLeafElement();
  if (const ZolIPLMNavOccurrence_var occurrence = leaf) {
    ZolIPLMNavReference* reference = nullptr;
    occurrence->GetRelatedReference(reference);
    // An occurrence is judged by its reference, which has to offer ZolIPLMProducts; a null
    // reference gives 0. ZolTake takes over the pointer received above.
    return ZolIPLMProducts_var(ZolTake(reference)) ? 1 : 0;
  }
  const ZolIPLMComponent_var component = leaf;
  ZOL_CHECK_HANDLER(component, return 0);
  ZolString adapterType;
  ZolIType_var type, productType;
  component->GetAdapterType(adapterType);
  ZolPLMTypeServices::GetKweTypeFromAdpType(adapterType, type);
  ZOL_CHECK_HANDLER(type, return 0);
  ZolVrnTypeProtectedServices::RetrieveKnowledgeType(ProductType, productType);
  // Types derived from the product type are accepted as well.
  return type->IsKindOf(productType) ? 1 : 0;
}

void ZolQelSelectFavoriteContextProduct::Action_ReturnProduct()
{
  ZOL_ENSURE_PTR(_agent);
  // The whole path is returned and not just its leaf, so the caller still sees where the product
  // was picked.
  ReturnValue(_agent->GetValue());
}

HRESULT ZolQelOpenComponent(ZolIPLMComponent_var& component)
{
  ZolPLMOpenServices* found = nullptr;
  ZolPLMServices::GetOpenServices(found);
  const auto services = ZolTake(found);
  ZOL_CHECK_PTR(services, return E_UNEXPECTED);
  ZolJXRNavOpenParameters parameters;
  parameters.SetModeValue(16);
  std::vector<ZolBaseUnknown_var> opened;
  const HRESULT isOpen = services->OpenByComponents({component}, parameters, opened);
  // A success without any object counts as a failure, since front() needs at least one element.
  ZOL_CHECK_TRUE(SUCCEEDED(isOpen) && !opened.empty(), return E_UNEXPECTED);
  // Replaced only at the end, so the caller keeps its component when opening fails.
  component = opened.front();
  return S_OK;
}

HRESULT ZolQelGetLogicalNameAttribute(ZolUnicodeString& name, const ZolIType_var& type)
{
  static const ZolUnicodeString usual = "PLM_ExternalID";
  // The usual name is set first and holds whenever no better one is found, so the result is S_OK
  // in every case and name is never left unset.
  name = usual;
  ZolIType_var named = type;
  ZolITypeDictionary* const dictionary = ZolGlobalFunctions::GetTypeDictionary();
  // Without a type the product type is asked instead; without a dictionary named stays null and
  // the usual name remains.
  if (!named && dictionary) dictionary->FindType(ProductType, named);
  ZolUnicodeString own;
  if (named && SUCCEEDED(ZolVrnSharedServices::GetAttributeUsedForLogicalName(named, own))) name = own;
  return S_OK;
}
