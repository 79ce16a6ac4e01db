#pragma once
#include "ZolBaseUnknown.h"

class ZolViewer;
ZOL_FORWARD(ZolISkuCatalogPreviewProperties);

/** How a catalog shows a preview of a view. */
class ZolISkuCatalogPreviewProperties : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolISkuCatalogPreviewProperties);

public:
  virtual HRESULT ApplyViewerProperties(ZolViewer* viewer) = 0;
  /** Components from 0 to 1. */
  virtual HRESULT GetBackgroundColor(void*, float& red, float& green, float& blue) = 0;
};
