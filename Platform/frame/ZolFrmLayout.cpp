/*
 * Keeps the list of windows and the current one, and passes each change on to the current editor
 * and viewer before listeners hear of it.
 */
#include "ZolFrmLayout.h"

#include "ZolApplicationFrame.h"
#include "ZolFrmWindow.h"

ZOL_REGISTER(ZolFrmLayout, Implementation, ZolBaseUnknown, "ZolNull");

ZolFrmLayout* ZolFrmLayout::GetCurrentLayout()
{
  ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  return frame ? frame->GetLayout() : nullptr;
}

void ZolFrmLayout::SetCurrentWindow(ZolFrmWindow* window)
{
  ZOL_ENSURE_TRUE(!window || _windows.Locate(window));
  if (window == _current) return;
  _current = window;
  ZolFrmEditor::SetCurrentEditor(window ? window->GetEditor() : nullptr);
  ZolViewer::SetCurrentViewer(window ? window->GetViewer() : nullptr);
  if (window) _callbacks.DispatchCallbacks(ZolFrmWindow::WINDOW_ACTIVATED, window);
}

void ZolFrmLayout::Remove(ZolFrmWindow* window)
{
  // Listeners are told first, while the window is still listed and may still be current.
  _callbacks.DispatchCallbacks(ZolFrmWindow::WINDOW_DELETED, window);
  _windows.RemoveValue(window);
  // The list counts from 1, so the window created last takes over.
  if (_current == window) SetCurrentWindow(_windows.Size() ? _windows[_windows.Size()] : nullptr);
}
