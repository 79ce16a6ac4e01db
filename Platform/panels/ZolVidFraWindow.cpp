/*
 * Keeps the state that windows share: a list of those alive, and a counter that numbers them as
 * they are shown. Blocking by modal windows is worked out from these two. Closing by the user runs
 * through hiding, the Closed event, the notification and then the optional end of the window.
 */
#include "ZolVidFraWindow.h"

#include <algorithm>

#include "ZolNUVMetaClassBuilder.h"
#include "ZolVidDriver.h"
#include "ZolVidNotifications.h"
#include "ZolViewer.h"
#include "ZolWantedImages.h"

ZOL_REGISTER(ZolVidFraWindow, Implementation, ZolVidWidget, "ZolNull");

ZOL_NUV_EVENT(ZolVidFraWindow, Closed, "Closed", FromWidget, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolVidFraWindow, VisibleStateChanged, "VisibleStateChanged", FromWidget, ZolNUVEventArgs);

ZOL_NUV_BUILDER(ZolVidFraWindow, "ZolVidWidget")
{
  typedef ZolVidFraWindow W;
  builder->AddProperty("Title", "ZolUnicodeString", ZolNUVGet<&W::GetTitle>, ZolNUVSet<&W::SetTitle>);
  builder->AddEvent("Closed", &W::Closed);
  builder->AddEvent("VisibleStateChanged", &W::VisibleStateChanged);
}

static std::vector<ZolVidFraWindow*> s_windows;

const std::vector<ZolVidFraWindow*>& ZolVidFraWindow::GetWindows() { return s_windows; }

ZolVidFraWindow::ZolVidFraWindow(ZolCommand* father, const ZolString& name)
    : ZolVidWidget(father, name), _viewer(ZolViewer::GetCurrentViewer())
{
  // Goes straight to the base, so the window starts hidden without raising VisibleStateChanged or
  // taking a number.
  ZolVidWidget::SetVisibleFlag(0);
  s_windows.push_back(this);
}

ZolVidFraWindow::~ZolVidFraWindow() { std::erase(s_windows, this); }

void ZolVidFraWindow::SetApplicativeWidget(ZolVidWidget* widget)
{
  if (_applicativeWidget) LetGo(_applicativeWidget, false);
  if (widget) Hold(widget);
  _applicativeWidget = widget;
}

void ZolVidFraWindow::Forget(ZolVidWidget* widget)
{
  // The content is held by a plain pointer, which must be cleared once the widget is given up.
  if (_applicativeWidget == widget) _applicativeWidget = nullptr;
}

ZolViewer* ZolVidFraWindow::GetViewer() const { return ZolSysDynamicCast<ZolViewer>(_viewer.Get()); }

void ZolVidFraWindow::SetViewer(ZolViewer* viewer) { _viewer = viewer; }

void ZolVidFraWindow::SetVisibleFlag(int visible)
{
  static int s_shown = 0;
  // Showing a window that is already visible neither raises the event nor renumbers it, so it does
  // not pass in front of a modal one.
  if (GetVisibleFlag() == (visible != 0)) return;
  ZolVidWidget::SetVisibleFlag(visible);
  // If A is shown as 1 and modal B as 2, A is blocked because 2 > 1. Hidden and shown again, A
  // becomes 3 and is free.
  if (visible) _shownAs = ++s_shown;
  // The focus must not stay in a window that can't be seen; it is dropped before listeners hear of
  // the change.
  if (!visible && GetFocus() && GetFocus()->GetWindow() == this) DropFocus();
  Raise(VisibleStateChanged());
}

bool ZolVidFraWindow::IsBlocked() const
{
  return std::any_of(s_windows.begin(), s_windows.end(), [this](const ZolVidFraWindow* other) {
    return other != this && other->_modal && other->GetVisibleFlag() && other->_shownAs > _shownAs;
  });
}

ZolNotification* ZolVidFraWindow::GetCloseNotification()
{
  return GetOwnNotification<ZolVidCloseNotification>();
}

void ZolVidFraWindow::OnUserClose()
{
  // Hidden first, so handlers of Closed and of the notification find the window invisible.
  // VisibleStateChanged is therefore raised before Closed.
  SetVisibleFlag(0);
  Raise(Closed());
  SendOwnNotification<ZolVidCloseNotification>();
  CloseAutomatically();
}

void ZolVidFraWindow::CloseAutomatically()
{
  if (!_autoClose) return;
  SetVisibleFlag(0);
  // Only a request, since member functions of this window are still running when it is made.
  RequestDelayedDestruction();
}

bool ZolVidFraWindow::OnUserKey(ZolVidKey key, int)
{
  switch (key) {
    case ZolVidKeyEnter: return OnUserDefault();
    case ZolVidKeyEscape: return OnUserEscape();
    case ZolVidKeyTab: return ZolVidDriver::SetFocus(ZolVidDriver::FindTabStop(this));
    default: return false;
  }
}

void ZolVidFraWindow::SetIconName(const ZolUnicodeString& name)
{
  ZolWantedImages::Add(name);
  _iconName = name;
}
