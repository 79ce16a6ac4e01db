/*
 * Looks up what a drafting standard calls a view, under a parameter path that ends in the caller's
 * key.
 */
#include "ZolQeiViewToolbox.h"

#include "ZolIDftStandard.h"
#include "ZolUnicodeString.h"

HRESULT ZolQeiViewToolbox::GetViewNameValueFromStandard(const ZolIDftStandard_var& standard,
                                                        const ZolUnicodeString& key, ZolUnicodeString& name)
{
  if (!standard) return E_INVALIDARG;
  const std::string parameter = "ViewsSet.ViewName." + key.ToUtf8();
  return SUCCEEDED(standard->GetParameter(parameter.c_str(), name)) ? S_OK : S_FALSE;
}
