#include "ZolHandleCursor.h"

#include "ZolViewer.h"

static ZolDialog* GetWindow()
{
  ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
  ZOL_CHECK_PTR(viewer, return nullptr);
  return viewer->GetBlackBox();
}

void ZolHandleCursor::Show(unsigned int cursor)
{
  ZolDialog* const window = GetWindow();
  if (!window) return;
  window->UseCursor(cursor);
  Remember(window);
}

void ZolHandleCursor::Show(CursorName cursor)
{
  ZolDialog* const window = GetWindow();
  if (!window) return;
  ZolQelCursorDefinition::UseCursor(window, cursor);
  Remember(window);
}

void ZolHandleCursor::Remember(ZolDialog* window)
{
  _window = window;
  _shown = window->GetCursor();
}

void ZolHandleCursor::Reset()
{
  _window = nullptr;
  if (ZolDialog* const window = GetWindow()) window->ResetCursor();
}

void ZolHandleCursor::Leave()
{
  ZolDialog* const window = std::exchange(_window, nullptr);
  if (window && window->GetCursor() == _shown) window->ResetCursor();
}
