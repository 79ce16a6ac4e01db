#pragma once
#include "ZolNumberText.h"
#include "ZolVidCtlTextInput.h"

/** The editor of panels built in code. It works by notifications, and its content reads as text and as number. */
class ZolVidCtlEditor : public ZolVidCtlTextInput {
  ZOL_CLASS(ZolVidCtlEditor);

public:
  ZolVidCtlEditor(ZolCommand* father, const ZolString& name, int = 0) : ZolVidCtlTextInput(father, name) {}
  ZolVidCtlEditor() = default;

  enum DataType : int { Text = 0, Integer = 1, Float = 2, Double = 6 };
  /** Others are legal. */
  void SetDataType(int type) { _dataType = type; }
  int GetDataType() const { return _dataType; }

  // A text that is no number reads as 0.
  void SetIntegerValue(int value) { SetText(ZolWriteNumber(value)); }
  int GetIntegerValue() const { return ZolReadNumber<int>(GetText()); }
  void SetFloatValue(float value) { SetText(ZolWriteNumber(value)); }
  float GetFloatValue() const { return ZolReadNumber<float>(GetText()); }
  void SetValue(double value) { SetText(ZolWriteNumber(value)); }
  double GetValue() const { return ZolReadNumber<double>(GetText()); }
  /** The content while the user types. */
  ZolUnicodeString GetKeybdEntry() const { return GetText(); }

  /** A display width; longer texts are legal. */
  void SetMaxCharacterWidth(int width) { _maxCharacterWidth = width; }
  int GetMaxCharacterWidth() const { return _maxCharacterWidth; }
  void SetFocusMode(int mode) { _focusMode = mode; }
  int GetFocusMode() const { return _focusMode; }
  void SetListenKeybdFlag(int on) { _listenKeybd = on; }
  int GetListenKeybdFlag() const { return _listenKeybd; }

  void SelectText(int start, int end) { SetSelection(start, end); }
  void SwitchToEditMode() { SetFocus(); }

  /** At each change by the user. */
  ZolNotification* GetKeybdEntryNotification();
  /** When a changed text is confirmed or left. */
  ZolNotification* GetEditModifyNotification();
  /** At the Enter key, after the one above. An editor that was asked for it keeps the key. */
  ZolNotification* GetEditConfirmNotification();

protected:
  void OnUserEdited() override;
  void OnUserFinished() override;
  bool OnUserKey(ZolVidKey key, int modifiers) override;

private:
  int _dataType = 0;
  int _maxCharacterWidth = 0;
  int _focusMode = 0;
  int _listenKeybd = 0;
};
