/*
 * The way goes from the instance to its reference and from there to the data which that reference
 * gives access to.
 */
#include "ZolDftRepManagementToolbox.h"

#include "ZolIPLMNavRepInstance.h"
#include "ZolIPLMNavRepReference.h"
#include "ZolIPsiRepRefDataAccess.h"

HRESULT ZolDftRepManagementToolbox::GetRepresentationReferenceData(const ZolBaseUnknown_var& instance,
                                                                   ZolBaseUnknown_var& data)
{
  const ZolIPLMNavRepInstance_var used = instance;
  ZOL_CHECK_HANDLER(used, return E_INVALIDARG);
  ZolIPLMNavRepReference* reference = nullptr;
  used->GetReference(reference);
  const ZolIPsiRepRefDataAccess_var access = ZolTake(reference);
  ZolBaseUnknown* held = nullptr;
  // The result of GetReference is not looked at: without a reference, access stays empty and ends
  // here, before data is written.
  if (!access || FAILED(access->GetData(held))) return E_FAIL;
  data = ZolTake(held);
  return S_OK;
}
