#pragma once
#include "ZolNUVMetaClassBuilder.h"

/** What the interface offers but this object does not: a failed check, then the failure answer. */
#define ZOL_UNSUPPORTED(...) \
  ZolCheckFailed("", "");    \
  __VA_ARGS__

/** The getter of a published property that is there to be written. Reading it is a failed check; the answer is null, or what
 * the method gives. */
template <auto... Method>
ZolBaseUnknown_var ZolNUVWriteOnly([[maybe_unused]] ZolBaseUnknown* object)
{
  ZolCheckFailed("", "");
  if constexpr (sizeof...(Method) > 0)
    return ZolNUVGet<Method...>(object);
  else
    return nullptr;
}
