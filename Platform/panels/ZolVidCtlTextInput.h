#pragma once
#include "ZolVidCtl.h"
#include "ZolVidTextSelection.h"

/** Base of the editors: a text, a caret and a selection. Positions count characters and are clamped to the text. Typing
 * changes all three before the first event is raised. */
class ZolVidCtlTextInput : public ZolVidCtl {
  ZOL_CLASS(ZolVidCtlTextInput);

public:
  using ZolVidCtl::ZolVidCtl;

  const ZolUnicodeString& GetText() const { return _now.text; }
  /** The caret stays where it is, or at the end when it was there. */
  void SetText(const ZolUnicodeString& text);
  int GetCursorPosition() const { return _now.caret; }
  void SetCursorPosition(int position);
  const ZolVidTextSelection& GetSelection() const { return _now.selection; }
  /** Selects a range and puts the caret at its end. Negative positions select nothing. */
  void SetSelection(int start, int end);
  void Select(const ZolVidTextSelection& range) { SetSelection(range.GetStart(), range.GetEnd()); }
  void ResetSelection() { _now.selection.Reset(); }
  /** The user can select and copy, but change nothing. */
  void SetReadOnlyFlag(int on) { _isReadOnly = on; }
  int GetReadOnlyFlag() const { return _isReadOnly; }
  /** At the caret, in place of the selection. */
  void Insert(const ZolUnicodeString& text);

  static ZolNUVEvent* TextChanged();
  static ZolNUVEvent* CursorPositionChanged();
  static ZolNUVEvent* SelectionChanged();
  static ZolNUVEvent* FocusIn();
  static ZolNUVEvent* FocusOut();
  /** The user has changed the text, then confirmed it or left the editor. */
  static ZolNUVEvent* EditFinished();

protected:
  /** The user has changed the text; events follow. */
  virtual void OnUserEdited() {}
  /** The user has confirmed or left a changed text. */
  virtual void OnUserFinished() {}
  /** Tells once that a change by the user is finished. */
  void FinishEdition();

  bool IsTabStop() const override { return true; }
  bool OnUserKey(ZolVidKey key, int modifiers) override;
  bool OnUserInput(const ZolUnicodeString& text) override;
  void OnUserFocusIn() override;
  void OnUserFocusOut() override;

private:
  struct State {
    ZolUnicodeString text;
    int caret = 0;
    ZolVidTextSelection selection;
  };
  /** Announces, then raises, what the user has changed since `before`. */
  void TellChanges(const State& before);
  void Erase(int start, int end);
  void MoveCaret(int position, bool extend);
  /** The position a line above or below the caret. */
  int FindLine(int direction) const;

  State _now;
  int _isReadOnly = 0;
  bool _isUnfinished = false;
};
