#pragma once
#include "ZolVidCtl.h"

class ZolVidCtlButton;

/** The standard buttons of a panel, as a style sheet lays them out. Only the available ones are shown, and each click becomes
 * an event of the bar. */
class ZolQelVidStandardButtons : public ZolVidCtl {
  ZOL_CLASS(ZolQelVidStandardButtons);
  ZOL_CATALOG(ZolQelVidStandardButtons, ZolVidCtl);

public:
  ZolQelVidStandardButtons(ZolCommand* father, const ZolString& name);
  ZolQelVidStandardButtons();

  // None is available at first.
  void SetOkAvailability(unsigned char on) { SetAvailability(Ok, on, "OkAvailability"); }
  void SetApplyAvailability(unsigned char on) { SetAvailability(Apply, on, "ApplyAvailability"); }
  void SetCancelAvailability(unsigned char on) { SetAvailability(Cancel, on, "CancelAvailability"); }
  void SetCloseAvailability(unsigned char on) { SetAvailability(Close, on, "CloseAvailability"); }
  void SetResetAvailability(unsigned char on) { SetAvailability(Reset, on, "ResetAvailability"); }
  unsigned char GetOkAvailability() const { return IsAvailable(Ok); }
  unsigned char GetApplyAvailability() const { return IsAvailable(Apply); }
  unsigned char GetCancelAvailability() const { return IsAvailable(Cancel); }
  unsigned char GetCloseAvailability() const { return IsAvailable(Close); }
  unsigned char GetResetAvailability() const { return IsAvailable(Reset); }
  /** Null while OK is not available. */
  ZolVidCtlButton* GetOKButton() const { return GetOkAvailability() ? _okButton : nullptr; }

  // Run by the buttons of the style.
  void OkEvent(ZolBaseUnknown*, ZolNUVEventArgs*) { Send(SendOkEvent()); }
  void ApplyEvent(ZolBaseUnknown*, ZolNUVEventArgs*) { Send(SendApplyEvent()); }
  void CancelEvent(ZolBaseUnknown*, ZolNUVEventArgs*) { Send(SendCancelEvent()); }
  void CloseEvent(ZolBaseUnknown*, ZolNUVEventArgs*) { Send(SendCloseEvent()); }
  void ResetEvent(ZolBaseUnknown*, ZolNUVEventArgs*) { Send(SendResetEvent()); }

  static ZolNUVEvent* SendOkEvent();
  static ZolNUVEvent* SendApplyEvent();
  static ZolNUVEvent* SendCancelEvent();
  static ZolNUVEvent* SendCloseEvent();
  static ZolNUVEvent* SendResetEvent();

protected:
  void TemplateDataUpdated() override;

private:
  enum Button : unsigned { Ok = 1, Apply = 2, Cancel = 4, Close = 8, Reset = 16 };

  void ApplyStyle();
  bool IsAvailable(Button button) const { return _available & button; }
  void SetAvailability(Button button, bool on, const char* property);
  void Send(ZolNUVEvent* event);

  unsigned _available = 0;
  ZolVidCtlButton* _okButton = nullptr;  // of the style
};
