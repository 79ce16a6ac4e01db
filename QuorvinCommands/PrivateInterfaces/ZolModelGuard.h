#pragma once
#include "ZolError.h"

/** Calls what may raise an error of the model, which then counts as its failure and can be read as the last one. */
template <class Call>
auto ZolGuardModel(Call call) -> decltype(call())
{
  try {
    const ZolXHContext guarded;
    return call();
  } catch (ZolError* error) {
    ZolError::SetLastError(error);
    error->Release();
    return {};
  }
}
