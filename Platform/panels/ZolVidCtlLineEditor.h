#pragma once
#include "ZolVidCtlTextInput.h"

/** An editor of one line. It works by events. */
class ZolVidCtlLineEditor : public ZolVidCtlTextInput {
  ZOL_CLASS(ZolVidCtlLineEditor);

public:
  using ZolVidCtlTextInput::ZolVidCtlTextInput;
  static ZolVidCtlLineEditor* CreateEditor(ZolCommand* father, const ZolString& name);

protected:
  /** Line ends become blanks. */
  bool OnUserInput(const ZolUnicodeString& text) override;
};
