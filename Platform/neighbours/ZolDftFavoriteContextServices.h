#pragma once
#include "ZolIDftFavoriteContextAccess.h"

ZOL_FORWARD(ZolIAdpPLMIdentificator);

/** Judges and opens the favorite contexts of representations. A 3D part stands for its own representation. */
class ZolDftFavoriteContextServices {
public:
  /** S_OK for a product that holds the representation at any depth, else S_FALSE. */
  HRESULT IsRootProductValid(const ZolIPLMComponent_var& representation, const ZolIPLMComponent_var& product);
  /** S_OK for an occurrence of the representation, else S_FALSE. */
  HRESULT IsPathValid(const ZolIPLMComponent_var& representation,
                      const PLMIOmbVirtualObjectDescriptor_var& occurrence);
  /** S_OK, also without a context, or ZolDftContextInvalid with the parts. */
  HRESULT CheckFavoriteContext(const ZolIAdpPLMIdentificator_var& identificator, unsigned& invalidParts);
  /** ZolDftContextInvalid when it is open without its invalid parts, ZolDftContextNotOpened when there is no context to open
   * it in. */
  HRESULT OpenInFavoriteContext(const ZolIAdpPLMIdentificator_var& identificator);
};
