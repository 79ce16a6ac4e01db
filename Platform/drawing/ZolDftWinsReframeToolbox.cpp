/*
 * Each window of the current layout whose editor has the sheet's drawing on its root path is
 * reframed to the format of the sheet.
 */
#include "ZolDftWinsReframeToolbox.h"

#include "ZolDrawingObject.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolSheetObject.h"

HRESULT ZolDftWinsReframeToolbox::ReframeSheetInAllWins(const ZolBaseUnknown_var& sheet, int flag)
{
  const auto* const shown = ZolSysDynamicCast<ZolSheetObject>(sheet);
  ZOL_CHECK_PTR(shown, return E_INVALIDARG);
  const ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  // Without a layout no window can show the sheet, which counts as success.
  if (!layout) return S_OK;
  const auto& [width, height, red, green, blue] = shown->GetProperties();
  for (ZolFrmWindow* window : layout->GetWindowList())
    if (window->GetEditor()->GetRootPath().FindElement(shown->GetDrawingObject()))
      window->Reframe(0, width, 0, height, flag);
  return S_OK;
}
