#pragma once
#include "ZolVidCtlTextInput.h"

/** The caret of a text editor. It belongs to the editor. */
class ZolVidTextCursor {
public:
  explicit ZolVidTextCursor(const ZolVidCtlTextInput* editor) : _editor(editor) {}
  int GetPosition() const { return _editor->GetCursorPosition(); }

private:
  const ZolVidCtlTextInput* _editor;
};

/** An editor of several lines. */
class ZolVidCtlTextEditor : public ZolVidCtlTextInput {
  ZOL_CLASS(ZolVidCtlTextEditor);

public:
  using ZolVidCtlTextInput::ZolVidCtlTextInput;

  ZolVidTextCursor* GetTextCursor() { return &_cursor; }
  /** At the cursor, in place of the selection. */
  void InsertText(const ZolUnicodeString& text, int = 0) { Insert(text); }

  /** Shown while the text is empty. */
  void SetPlaceHolderText(const ZolUnicodeString& text) { _placeHolderText = text; }
  const ZolUnicodeString& GetPlaceHolderText() const { return _placeHolderText; }

protected:
  /** Enter begins a line. */
  bool OnUserKey(ZolVidKey key, int modifiers) override;

private:
  ZolVidTextCursor _cursor{this};
  ZolUnicodeString _placeHolderText;
};
