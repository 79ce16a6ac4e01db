#pragma once
#include "ZolIView.h"

/** Extensions of "DrwDetail" are for details; the dittos that share the component name are no views and offer nothing. */
template <class Interface, class Extension>
ZolBaseUnknown* ZolExtendDetail(ZolBaseUnknown* impl)
{
  return ZolIView_var(impl) ? ZolFindTarget<Extension>(Interface::ClassId(), impl) : nullptr;
}
