#include "ZolPLMServices.h"

#include "ZolNeighboursDriver.h"
#include "ZolPlmComponent.h"

ZOL_REGISTER(ZolPLMOpenServices, Implementation, ZolBaseUnknown, "ZolNull");

int ZolPLMOpenServices::GetReadiness() const
{
  return ZolNeighboursDriver::GetOpening() == ZolNeighboursDriver::IsBusy;
}

HRESULT ZolPLMOpenServices::OpenByComponents(const std::vector<ZolIPLMComponent_var>& wanted,
                                             const ZolJXRNavOpenParameters&,
                                             std::vector<ZolBaseUnknown_var>& objects)
{
  if (ZolNeighboursDriver::GetOpening() == ZolNeighboursDriver::Fails) return E_FAIL;
  for (const ZolIPLMComponent_var& component : wanted) {
    const auto* const known = ZolSysDynamicCast<ZolPlmComponent>(component);
    ZOL_CHECK_PTR(known, return E_UNEXPECTED);
    objects.push_back(known->GetReference());
  }
  ZolNeighboursDriver::OnOpened(objects, false);
  return S_OK;
}

HRESULT ZolPLMOpenServices::OpenByIdentificators(const Identificators& wanted, const ZolJXRNavOpenParameters&,
                                                 std::vector<ZolBaseUnknown_var>& objects,
                                                 Identificators& opened)
{
  if (ZolNeighboursDriver::GetOpening() == ZolNeighboursDriver::Fails) return E_FAIL;
  objects.assign(wanted.begin(), wanted.end());
  opened = wanted;
  ZolNeighboursDriver::OnOpened(objects, false);
  return S_OK;
}

HRESULT ZolPLMServices::GetOpenServices(ZolPLMOpenServices*& services)
{
  const bool isThere = ZolNeighboursDriver::GetOpening() != ZolNeighboursDriver::IsMissing;
  services = isThere ? new ZolPLMOpenServices : nullptr;
  return isThere ? S_OK : E_FAIL;
}

ZolIPLMComponent_var ZolJXRNavPLMServices::GetCompInTOSFromNavPLMComp(const ZolIPLMComponent_var& component)
{
  const auto* const known = ZolSysDynamicCast<ZolPlmComponent>(component);
  return known && known->GetReference() == known ? component : nullptr;
}

HRESULT ZolAdpProtectedQueryServices::GetParentsWithInstancesFromRepRef(
    const ZolIAdpPLMIdentificator_var& representation, std::vector<ZolBaseUnknown_var>& results,
    const ZolUnicodeString&, const ZolUnicodeString&)
{
  const auto* const component = ZolSysDynamicCast<ZolPlmComponent>(representation);
  ZOL_CHECK_PTR(component, return E_UNEXPECTED);
  const ZolPlmComponent* const own = component->GetOwnRepresentation();
  if (!own) return E_FAIL;
  for (ZolFeatureObject* const instance : own->GetLinkSources())
    if (instance->GetParent() && !instance->IsDeleted()) {
      results.push_back(instance->GetParent());
      results.push_back(instance);
    }
  return S_OK;
}
