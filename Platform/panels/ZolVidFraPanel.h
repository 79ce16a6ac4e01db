#pragma once
#include "ZolVidFraWindow.h"

/** A window that can be docked to the sides of the frame. Areas are the bits 2, 4, 8 and 16. */
class ZolVidFraPanel : public ZolVidFraWindow {
  ZOL_CLASS(ZolVidFraPanel);

public:
  using ZolVidFraWindow::ZolVidFraWindow;

  void SetAllowedDockAreas(int areas) { _allowedDockAreas = areas; }
  int GetAllowedDockAreas() const { return _allowedDockAreas; }
  void SetDockArea(int area) { _dockArea = area; }
  int GetDockArea() const { return _dockArea; }

private:
  int _allowedDockAreas = 0;
  int _dockArea = 0;
};
