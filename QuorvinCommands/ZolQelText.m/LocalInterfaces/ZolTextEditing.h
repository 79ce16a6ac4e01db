#pragma once
#include "ZolDrwTextModelListener.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwText.h"
#include "ZolTextCmdContexts.h"
#include "ZolTextEditRule.h"

/** The field of an editor in which the user types. */
class ZolTextEditorField {
public:
  virtual ~ZolTextEditorField() = default;
  virtual ZolUnicodeString GetFieldString() const = 0;
  virtual ZolTextRange GetFieldRange() const = 0;
  virtual void ShowRange(const ZolTextRange& range) = 0;
  /** Shows the string of the text. */
  virtual void ShowString() = 0;
};

/**
 * What both text editors do: each input becomes a change of the text's current sub-string, and what happens to the text
 * shows in the field. Subscribers of the editor hear of accepted input, of undo and redo, and of the editor's end.
 */
class ZolTextEditing {
public:
  /** Where a range goes besides being kept. */
  enum RangeMode : unsigned long { InText = 1, InField = 2, InToolbar = 4 };

  ZolTextEditing(ZolCommand* editor, ZolTextEditorField* field, const ZolIDrwText_var& text,
                 eTextCmdExecutionContext context);
  ~ZolTextEditing() { Close(); }

  const ZolIDrwText_var& GetText() const { return _text; }
  ZolUnicodeString GetString() const;
  const ZolTextRange& GetRange() const { return _range; }
  /** The text's own selection. */
  ZolTextRange GetCurrent() const;

  /** The properties toolbar follows the text, and the text looks edited; false without a viewer. */
  bool Open();
  /** What is selected at first: all of an edited text, the end of a cell's, nothing of a new one. */
  void SelectFirstRange(unsigned long mode);
  void GoToEnd(unsigned long mode);
  void Close();
  void SetCurrentSubstring(const ZolTextRange& range, unsigned long mode);

  /** While it is set, the field does not change the text. The next event of the text clears it. */
  bool IsFieldIgnored() const { return _isFieldIgnored; }
  void IgnoreField(bool ignore) { _isFieldIgnored = ignore; }

  // The user in the field

  void OnInput();
  void OnSelection();
  void OnEnd(unsigned char fromOK);

  // The text by other hands. The editor subscribes, and hands on what it gets.

  template <class Editor>
  void Listen(Editor* editor, void (Editor::*onEvent)(ZolCommand*, ZolNotification*, void*))
  {
    for (ZolNotification* event : CreateListener())
      editor->AddAnalyseNotificationCB(_listener, event, onEvent);
  }
  void OnTextEvent(ZolNotification* event);

private:
  std::vector<ZolNotification*> CreateListener();
  /** An existing text or label is edited. */
  bool IsEdition() const { return _context == EditText || _context == EditLabelText; }
  bool Delete(const ZolTextRange& range);
  bool Write(const ZolTextChange& change, const ZolUnicodeString& text);
  void Refuse(unsigned long mode);
  void ShowString();
  void ShowRange();
  void Tell(ZolNotification* notification);

  ZolCommand* _editor;
  ZolTextEditorField* _field;
  ZolIDrwText_var _text;
  ZolIDrwSubString_var _subString;
  eTextCmdExecutionContext _context;
  ZolDrwTextModelListener* _listener = nullptr;
  ZolTextRange _range;                  // as text and field know it
  ZolTextRange _lastSelection{-1, -1};  // by the user in the field
  bool _isFieldIgnored = false;
  bool _isFieldSet = false;  // not by the user, though the field tells of it
  bool _hasJustTyped = false;
};
