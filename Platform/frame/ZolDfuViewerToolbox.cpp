#include "ZolDfuViewerToolbox.h"

#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"

ZolViewer* ZolDfuViewerToolbox::GetCurrentViewer(ZolFrmEditor* editor)
{
  const ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  const ZolFrmWindow* const current = layout ? layout->GetCurrentWindow() : nullptr;
  // Not the current editor: a command that begins or comes back finds its own there, wherever the user is.
  if (!editor || !current || current->GetEditor() == editor) return ZolViewer::GetCurrentViewer();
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
