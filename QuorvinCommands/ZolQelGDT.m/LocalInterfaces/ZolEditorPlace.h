#pragma once
#include "ZolUnicodeString.h"
#include "ZolVidTextSelection.h"

/** Where the user of an editor is. */
struct ZolEditorPlace {
  ZolVidTextSelection selection;
  /** -1: the user was never there. */
  int cursor = -1;

  /** Puts a symbol in place of the selection or at the cursor, and behind a text in which the place does not lie. */
  void Insert(ZolUnicodeString& text, const ZolUnicodeString& symbol)
  {
    const bool isSelected = selection != ZolVidTextSelection();
    int start = isSelected ? selection.GetStart() : cursor;
    int end = isSelected ? selection.GetEnd() : cursor;
    const int length = text.GetLengthInChar();
    if (end < 0 || end > length) start = end = length;
    text.Remove(start, end - start);
    text.Insert(start, symbol);
    cursor = start + 1;
    selection.Reset();
  }
};
