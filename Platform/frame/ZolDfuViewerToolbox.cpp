#include "ZolDfuViewerToolbox.h"

#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"

ZolViewer* ZolDfuViewerToolbox::GetCurrentViewer(ZolFrmEditor* editor)
{
  if (!editor || editor == ZolFrmEditor::GetCurrentEditor()) return ZolViewer::GetCurrentViewer();
  const ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  if (!layout) return nullptr;
  for (const ZolFrmWindow* window : layout->GetWindowList())
    if (window->GetEditor() == editor) return window->GetViewer();
  return nullptr;
}

HRESULT ZolDfuViewerToolbox::ReframeOnCoordinates(ZolViewer* viewer, float xMin, float xMax, float yMin,
                                                  float yMax, int margin, int animate)
{
  if (!viewer) return E_INVALIDARG;
  viewer->ReframeOnCoordinates(xMin, xMax, yMin, yMax, margin, animate);
  return S_OK;
}
