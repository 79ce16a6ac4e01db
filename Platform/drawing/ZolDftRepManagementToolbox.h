#pragma once
#include "ZolBaseUnknown.h"

/** From the representations of a product to what they hold. */
class ZolDftRepManagementToolbox {
public:
  /** The part or drawing of a representation instance. */
  static HRESULT GetRepresentationReferenceData(const ZolBaseUnknown_var& instance, ZolBaseUnknown_var& data);
};
