#include "ZolDlgWindow.h"

#include "ZolDlgDocument.h"
#include "ZolDlgNotifications.h"
#include "ZolFrmDialog.h"

ZOL_REGISTER(ZolDlgWindow, Implementation, ZolDialog, "ZolNull");
ZOL_REGISTER(ZolDlgDialog, Implementation, ZolDlgWindow, "ZolNull");
ZOL_REGISTER(ZolFrmDialog, Implementation, ZolDlgDialog, "ZolNull");
ZOL_REGISTER(ZolDlgDocument, Implementation, ZolDlgWindow, "ZolNull");

// ---- ZolDlgWindow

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
  LivingWindows().push_back(this);
}

ZolDlgWindow::~ZolDlgWindow() { StayApart(); }

void ZolDlgWindow::StayApart() { std::erase(LivingWindows(), this); }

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

ZolDlgDocument::ZolDlgDocument(ZolDialog* parent, const ZolString& name, uint64_t style)
    : ZolDlgWindow(parent, name, style)
{
  StayApart();
  SetVisibility(ZolDlgShow);
}

// ---- ZolDlgDialog

ZolNotification* ZolDlgDialog::GetDiaOKNotification() const
{
  return GetOwnNotification<ZolDlgDiaOKNotification>();
}

ZolNotification* ZolDlgDialog::GetDiaAPPLYNotification() const
{
  return GetOwnNotification<ZolDlgDiaAPPLYNotification>();
}

ZolNotification* ZolDlgDialog::GetDiaCANCELNotification() const
{
  return GetOwnNotification<ZolDlgDiaCANCELNotification>();
}

ZolNotification* ZolDlgDialog::GetDiaCLOSENotification() const
{
  return GetOwnNotification<ZolDlgDiaCLOSENotification>();
}

ZolNotification* ZolDlgDialog::GetDiaHELPNotification() const
{
  return GetOwnNotification<ZolDlgDiaHELPNotification>();
}

void ZolDlgDialog::SetButtonSensitivity(int button, unsigned code)
{
  ZOL_ENSURE_TRUE(button >= 0 && button < ButtonCount);
  _buttons[button] = code;
}

unsigned ZolDlgDialog::GetButtonSensitivity(int button) const
{
  return button >= 0 && button < ButtonCount ? _buttons[button] : 0;
}

// ---- ZolFrmDialog

void ZolFrmDialog::EndIn(const ZolFrmEditor* editor)
{
  for (ZolDialog* const window : GetLivingWindows())
    if (dynamic_cast<ZolFrmDialog*>(window) && window->GetEditor() == editor)
      window->RequestDelayedDestruction();
}
