#pragma once
#include "ZolISketchEditor.h"

/** While it stands, the sketch of a view is being edited. One that was open before stays open. False for no view with a
 * sketch. */
class ZolSketchEdition {
public:
  explicit ZolSketchEdition(const ZolBaseUnknown_var& view) : _editor(view)
  {
    ZOL_CHECK_HANDLER(_editor, return );
    _isOpened = !_editor->IsEditionOpen() && SUCCEEDED(_editor->OpenEdition(0));
  }
  ~ZolSketchEdition()
  {
    if (_isOpened) _editor->CloseEdition(0, 0);
  }
  ZolSketchEdition(const ZolSketchEdition&) = delete;
  explicit operator bool() const { return static_cast<bool>(_editor); }

private:
  ZolISketchEditor_var _editor;
  bool _isOpened = false;
};
