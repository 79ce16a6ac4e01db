#include "ZolQelLoadToolbox.h"

#include "PLMIRepresentationLoadMode.h"
#include "ZolIPrtPart.h"
#include "ZolPathElement.h"

HRESULT ZolQelLoadToolbox::IsLoadModeAvailable(ZolPathElement* path, int mode)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const PLMIRepresentationLoadMode_var representation =
      path->FindElement(PLMIRepresentationLoadMode::ClassId());
  int loaded = 0;
  if (!representation) return S_OK;
  const HRESULT result = representation->GetLoadMode(loaded);
  return FAILED(result) ? result : loaded >= mode ? S_OK : S_FALSE;
}

static HRESULT Load(const PLMIRepresentationLoadMode_var& representation, int mode)
{
  int loaded = 0;
  if (!representation) return S_FALSE;
  const HRESULT result = representation->GetLoadMode(loaded);
  if (FAILED(result)) return result;
  return loaded >= mode ? S_FALSE : representation->ChangeLoadMode(mode);
}

HRESULT ZolQelLoadToolbox::LoadIfNecessary(ZolPathElement* path, int mode)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  return Load(path->FindElement(PLMIRepresentationLoadMode::ClassId()), mode);
}

HRESULT ZolQelLoadToolbox::LoadIfNecessary(const ZolIPrtPart_var& part, int mode)
{
  ZOL_CHECK_HANDLER(part, return E_UNEXPECTED);
  return Load(part, mode);
}
