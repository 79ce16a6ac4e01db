/*
 * Shows a cursor in the window of the current viewer and remembers both, so that it can be taken
 * back later from that same window. Reset does so unconditionally, Leave only while the cursor is
 * still the one shown from here.
 */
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
  // Has to come before the two assignments, as Leave needs the old window and the old cursor.
  if (_window != window) Leave();
  _window = window;
  _shown = window->GetCursor();
}

void ZolHandleCursor::Reset()
{
  // Another window may have become current since.
  ZolDialog* const shown = std::exchange(_window, nullptr);
  if (ZolDialog* const window = shown ? shown : GetWindow()) window->ResetCursor();
}

void ZolHandleCursor::Leave()
{
  ZolDialog* const window = std::exchange(_window, nullptr);
  if (window && window->GetCursor() == _shown) window->ResetCursor();
}
