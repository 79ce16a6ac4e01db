#pragma once
#include "ZolUnicodeString.h"

/** Caret positions from 0; a caret alone when both are equal. */
struct ZolTextRange {
  int start = 0;
  int end = 0;

  bool IsCaret() const { return start == end; }
  bool operator==(const ZolTextRange&) const = default;
};

/** What the user did to a text: the characters of `range` gave way to `text`. */
struct ZolTextChange {
  enum Kind { None, Deletion, Insertion, Replacement } kind = None;
  ZolTextRange range;
  ZolUnicodeString text;
  ZolTextRange selection;  // afterwards
};

/**
 * An editor only shows its new string and selection; the model, whose links and symbols are more than characters,
 * needs the one change that leads there. `range` is what was selected before in `model`.
 */
ZolTextChange ZolFindTextChange(const ZolUnicodeString& model, const ZolTextRange& range,
                                const ZolUnicodeString& edited, const ZolTextRange& selection);

/** Where the user goes on after an undo or redo: behind what has changed. Where that can be seen in several places, as among
 * equal characters, it is the one at his caret. */
int ZolFindCaret(const ZolUnicodeString& before, const ZolUnicodeString& after, int caret);
