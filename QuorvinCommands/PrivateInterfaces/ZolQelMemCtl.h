#pragma once
#include "ZolMemStyle.h"
#include "ZolVidCtl.h"

class ZolQelVidStandardButtons;
class ZolVidCtlButton;

/**
 * Base of panels that remember their values: frames the panel's content together with the standard buttons. Derived panels
 * say how values are stored, restored and reset; this one knows when.
 */
class ZolQelMemCtl : public ZolVidCtl {
  ZOL_CLASS(ZolQelMemCtl);

public:
  enum Buttons : int { OkButton = 1, ApplyButton = 2, CancelButton = 4, CloseButton = 8, ResetButton = 16 };

  /** Any of the buttons; Reset only where the administrator allows it. */
  ZolQelMemCtl(int buttons, const ZolString& name);
  ZolQelMemCtl() = default;

  void SetCurrentStyle(const ZolUnicodeString& standardName, const ZolUnicodeString& styleName)
  {
    _style.Set(standardName, styleName);
  }
  /** Mode 0: something is created, and the panel starts from the style or from the remembered values. */
  void Display(const int& mode);
  /** Remembers the values. */
  void Apply() { StoreValues(); }

  unsigned char GetOkAvailability() const { return Offers(OkButton); }
  unsigned char GetApplyAvailability() const { return Offers(ApplyButton); }
  unsigned char GetCancelAvailability() const { return Offers(CancelButton); }
  unsigned char GetCloseAvailability() const { return Offers(CloseButton); }
  unsigned char GetResetAvailability() const { return Offers(ResetButton); }
  ZolVidCtlButton* GetOkButton() const;

  // The child of the content.
  void SetChild(ZolBaseUnknown_var child) override;
  ZolBaseUnknown_var GetChild() override;
  ZolINUVPresenter_var GetItem() override;

  // Run by the standard buttons. The values are stored, and reset, before the panel's event is heard.
  void OkEvent(ZolBaseUnknown*, ZolNUVEventArgs*);
  void ApplyEvent(ZolBaseUnknown*, ZolNUVEventArgs*) { Send(SendApplyEvent()); }
  void CancelEvent(ZolBaseUnknown*, ZolNUVEventArgs*) { Send(SendCancelEvent()); }
  void CloseEvent(ZolBaseUnknown*, ZolNUVEventArgs*) { Send(SendCloseEvent()); }
  void ResetEvent(ZolBaseUnknown*, ZolNUVEventArgs*);

  static ZolNUVEvent* SendOkEvent();
  static ZolNUVEvent* SendApplyEvent();
  static ZolNUVEvent* SendCancelEvent();
  static ZolNUVEvent* SendCloseEvent();
  static ZolNUVEvent* SendResetEvent();

protected:
  void TemplateDataUpdated() override;
  /** What a field leaves of the Enter key presses OK. */
  bool OnUserKey(ZolVidKey key, int modifiers) override;

  /** Puts the widgets back to the values of the current style. */
  virtual void ResetWidgets() {}
  virtual void RestoreValues() {}
  virtual void StoreValues() {}

private:
  static bool IsResetButtonAuthorized();
  bool Offers(Buttons button) const { return _buttons & button; }
  void InitForCreation();
  void Send(ZolNUVEvent* event);

  ZolMemStyle _style;
  int _buttons = 0;
  // Of the style sheet.
  ZolVidCtl* _content = nullptr;
  ZolQelVidStandardButtons* _standardButtons = nullptr;
};
