/*
 * Gives a catalog preview of a view the thicknesses, line types and background colour that the
 * view has in its drawing, the colour being asked of the sheet that holds it.
 */
#include "ZolDfuViewerToolbox.h"
#include "ZolISheet.h"
#include "ZolISkuCatalogPreviewProperties.h"
#include "ZolIView.h"
#include "ZolQesToolbox.h"

/** In a catalog a view looks as on its sheet. */
class ZolEViewCatalogPreviewProperties : public ZolISkuCatalogPreviewProperties {
  ZOL_CLASS(ZolEViewCatalogPreviewProperties);

public:
  HRESULT ApplyViewerProperties(ZolViewer* viewer) override
  {
    return ZolDfuViewerToolbox::ApplyThicknessAndLinetypesOnViewer(viewer, ZolIView_var(GetImpl()));
  }
  HRESULT GetBackgroundColor(void*, float& red, float& green, float& blue) override
  {
    const ZolIView_var view = GetImpl();
    ZOL_CHECK_HANDLER(view, return E_UNEXPECTED);
    ZolISheet_var sheet;
    view->GetSheet(sheet);
    float r = 0, g = 0, b = 0;
    int status = 0;
    // Read into locals first, so that the caller's three colours stay untouched on failure instead
    // of being half set.
    ZOL_CHECK_TRUE(SUCCEEDED(ZolDftVisuToolbox::GetSheetBackgroundColor(sheet, r, g, b, status)),
                   return E_UNEXPECTED);
    red = r, green = g, blue = b;
    return S_OK;
  }
};

ZOL_REGISTER(ZolEViewCatalogPreviewProperties, CodeExtension, ZolISkuCatalogPreviewProperties, "View",
             "ViewWkv");
ZOL_BOA(ZolISkuCatalogPreviewProperties, ZolEViewCatalogPreviewProperties);
