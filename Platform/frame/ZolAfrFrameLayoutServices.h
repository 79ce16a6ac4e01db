#pragma once
#include "ZolFrmWindow.h"

/** How the windows lie in the frame. */
class ZolAfrFrameLayoutServices {
public:
  /** Null without an application frame. */
  static ZolAfrFrameLayoutServices* GetZolAfrFrameLayoutServices();

  /** Puts a window beside another one; the snap number tells the side. */
  HRESULT MoveWindowTo(ZolFrmWindow* moved, ZolFrmWindow* beside, int snap);
  /** A maximized window covers those beside it, which is how every window begins. */
  HRESULT SetDashboardPageMaximizedState(ZolFrmWindow* window, int maximized);

  /** Beside which window it was put; null when nobody moved it. */
  static ZolFrmWindow* GetNeighbour(ZolFrmWindow* moved);
  static int GetSnap(ZolFrmWindow* moved);
  static bool IsMaximized(ZolFrmWindow* window);
};
