#pragma once
#include "ZolDlgEditor.h"

/** Switches of an editor that most dialogs leave alone. */
class ZolDlgEditorProtected {
public:
  static void SetQuickEditMode(ZolDlgEditor* editor, int on)
  {
    ZOL_ENSURE_PTR(editor);
    editor->_quickEdit = on;
  }
  static int GetQuickEditMode(const ZolDlgEditor* editor) { return editor ? editor->_quickEdit : 0; }
};
