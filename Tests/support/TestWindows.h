/*
 * Shortcuts for tests with several windows: they find the current window, add one with a viewer of
 * 800 by 600 to an editor, and make a window current within a single turn.
 */
#pragma once
#include "Zol2DViewer.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"

inline ZolFrmWindow* GetCurrentWindow() { return ZolFrmLayout::GetCurrentLayout()->GetCurrentWindow(); }

/** Behind the current one. */
inline ZolFrmWindow* AddWindow(ZolFrmEditor* editor)
{
  auto* const window = new ZolFrmNavigGraphicWindow("Window", editor);
  window->SetViewer(new Zol2DViewer(window, "Viewer", 0, 800, 600));
  return window;
}

/** As the user does it. */
inline void ShowWindow(ZolFrmWindow* window)
{
  const ZolEngine::Turn turn;
  ZolFrmLayout::GetCurrentLayout()->SetCurrentWindow(window);
}
