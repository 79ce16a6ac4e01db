#pragma once
#include "ZolDialog.h"

class ZolDlgEditorProtected;

typedef int (*ZolDlgEditorCB)(const ZolUnicodeString& text, void* data);

/** Field of one or several lines of text; numbers are read from the text and written to it. */
class ZolDlgEditor : public ZolDialog {
  ZOL_CLASS(ZolDlgEditor);

public:
  using ZolDialog::ZolDialog;

  /** Kinds of value by style, tried in this order; without any of them the value is the text. */
  static constexpr uint64_t Real = 0x20000;
  static constexpr uint64_t Integer = 0x200000;
  static constexpr uint64_t Float = 0x400000;

  ZolUnicodeString GetText() const { return _text; }
  void SetText(const ZolUnicodeString& text, int notify = 0);

  /** 0 for a text that is no number. */
  double GetValue() const;
  void SetValue(double value, int notify = 0);
  int GetIntegerValue() const;
  void SetIntegerValue(int value, int notify = 0);
  float GetFloatValue() const;
  void SetFloatValue(float value, int notify = 0);

  /** One line of the text, from 0. Missing lines before it become empty. Runs no input callback. */
  void SetLine(const ZolUnicodeString& line, int index);
  ZolUnicodeString GetLine(int index) const;

  /** Caret positions from 0; equal ends are the caret. */
  void GetSelection(int& start, int& end) const;
  void SetSelection(int start, int end);

  /** Runs at each change of the text, by the user or by a setter, but never inside itself. Its answer is ignored. */
  void SetInputCallback(ZolDlgEditorCB callback, void* data) { _input = {callback, data}; }
  /** Gets the text that the typing would give; 0 refuses it. */
  void SetVerifyCallback(ZolDlgEditorCB callback, void* data) { _verify = {callback, data}; }

  ZolNotification* GetEditModifyNotification() const;
  /** Sent only for what the user does. */
  ZolNotification* GetSelectionNotification() const;

  void SetVisibleTextWidth(int characters) { _textWidth = characters; }
  int GetVisibleTextWidth() const { return _textWidth; }
  void SetVisibleTextHeight(int lines) { _textHeight = lines; }
  int GetVisibleTextHeight() const { return _textHeight; }
  /** The user cannot type beyond it; 0 for no limit. */
  void SetMaxTextWidth(int characters) { _maxLength = characters; }
  void SetWideInput(int on) { _wideInput = on; }
  int GetWideInput() const { return _wideInput; }
  void SetShiftEnterKey(int on) { _shiftEnter = on; }
  int GetShiftEnterKey() const { return _shiftEnter; }
  /** Further keystrokes that take the focus. */
  void SetFocusKeys(const unsigned* keys, int count);
  const std::vector<unsigned>& GetFocusKeys() const { return _focusKeys; }

private:
  friend class ZolDlgDriver;
  friend class ZolDlgEditorProtected;

  struct Callback {
    ZolDlgEditorCB function = nullptr;
    void* data = nullptr;
  };

  void ChangeText(const ZolUnicodeString& text);
  /** The user puts `typed` in place of the characters from `start` to `end`; false when that is refused. */
  bool Replace(int start, int end, const ZolUnicodeString& typed);
  void SelectByUser(int start, int end);

  ZolUnicodeString _text;
  int _start = 0;
  int _end = 0;
  Callback _input, _verify;
  bool _inInput = false;
  int _textWidth = 0;
  int _textHeight = 1;
  int _maxLength = 0;
  int _wideInput = 0;
  int _shiftEnter = 0;
  int _quickEdit = 0;
  std::vector<unsigned> _focusKeys;
};
