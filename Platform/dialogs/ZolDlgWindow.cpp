/*
 * Keeps a window's rectangle and a shared list of living windows. Both constructors enter the
 * window in the list; the destructor, or an earlier StayApart, takes it out.
 */
#include "ZolDlgWindow.h"

#include "ZolDlgNotifications.h"

ZOL_REGISTER(ZolDlgWindow, Implementation, ZolDialog, "ZolNull");

// A local static is built on first use, so the list exists whenever the first window registers.
static std::vector<ZolDialog*>& LivingWindows()
{
  static std::vector<ZolDialog*> windows;
  return windows;
}

ZolDlgWindow::ZolDlgWindow(ZolDialog* parent, const ZolString& name, uint64_t style)
    : ZolDialog(parent, name, style)
{
  SetVisibility(ZolDlgHide);
  LivingWindows().push_back(this);
}

ZolDlgWindow::ZolDlgWindow(const ZolDlgWindow& other)
    : ZolDialog(other), _x(other._x), _y(other._y), _width(other._width), _height(other._height)
{
  // A copy is a window of its own and needs its own entry; the base copy does not make one.
  LivingWindows().push_back(this);
}

ZolDlgWindow::~ZolDlgWindow() { StayApart(); }

// Erasing an absent window does nothing, so the destructor may repeat this call.
void ZolDlgWindow::StayApart() { std::erase(LivingWindows(), this); }

// This is the list itself, not a copy: creating or destroying a window while walking it
// invalidates the iterators.
const std::vector<ZolDialog*>& ZolDlgWindow::GetLivingWindows() { return LivingWindows(); }

ZolNotification* ZolDlgWindow::GetWindCloseNotification() const
{
  return GetOwnNotification<ZolDlgWindCloseNotification>();
}

void ZolDlgWindow::SetRectangle(int x, int y, int width, int height)
{
  _x = x;
  _y = y;
  _width = width;
  _height = height;
}

void ZolDlgWindow::GetRectangle(int& x, int& y, int& width, int& height) const
{
  x = _x;
  y = _y;
  width = _width;
  height = _height;
}
