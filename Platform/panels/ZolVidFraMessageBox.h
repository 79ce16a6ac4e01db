/*
 * Adds a main text, an informative text and an icon number to a dialog with standard buttons. It
 * only stores them: the buttons, the keys and the accept and reject events come from the base
 * class.
 */
#pragma once
#include "ZolVidFraDialog.h"

/** Tells or asks something. */
class ZolVidFraMessageBox : public ZolVidFraDialog {
  ZOL_CLASS(ZolVidFraMessageBox);

public:
  ZolVidFraMessageBox(ZolCommand* father = nullptr, const ZolString& name = "")
      : ZolVidFraDialog(father, name)
  {}

  void SetText(const ZolUnicodeString& text) { _text = text; }
  const ZolUnicodeString& GetText() const { return _text; }
  void SetInformativeText(const ZolUnicodeString& text) { _informativeText = text; }
  const ZolUnicodeString& GetInformativeText() const { return _informativeText; }
  /** 1 question, 2 information, 3 warning, 4 error. */
  void SetActionIcon(int icon) { _actionIcon = icon; }
  int GetActionIcon() const { return _actionIcon; }

private:
  ZolUnicodeString _text, _informativeText;
  /* Stays 0, which is none of the four listed icons, until one is set; the setter does not check
     the range. */
  int _actionIcon = 0;
};
