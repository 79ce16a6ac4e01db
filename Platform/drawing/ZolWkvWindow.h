#pragma once
#include "ZolFrmWindow.h"

/** The window of a 2D layout. */
class ZolWkvWindow : public ZolFrmNavigGraphicWindow {
  ZOL_CLASS(ZolWkvWindow);

public:
  using ZolFrmNavigGraphicWindow::ZolFrmNavigGraphicWindow;
};
