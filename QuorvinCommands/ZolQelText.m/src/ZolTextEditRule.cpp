#include "ZolTextEditRule.h"

ZolTextChange ZolFindTextChange(const ZolUnicodeString& model, const ZolTextRange& range,
                                const ZolUnicodeString& edited, const ZolTextRange& selection)
{
  const auto [oldStart, oldEnd] = range;
  const auto [start, end] = selection;
  const int length = edited.GetLengthInChar();
  const int grown = length - model.GetLengthInChar();

  const auto removed = [&] {
    return ZolTextChange{ZolTextChange::Deletion, {end, end - grown}, {}, selection};
  };
  const auto replaced = [&](const ZolTextRange& old, int from, int count) {
    return ZolTextChange{old.IsCaret() ? ZolTextChange::Insertion : ZolTextChange::Replacement, old,
                         edited.Part(from, count), selection};
  };

  if (grown < 0 && start < oldStart && end < oldEnd) return removed();    // Backspace
  if (grown < 0 && start == oldStart && end <= oldEnd) return removed();  // Delete, or a range taken away

  if (!range.IsCaret()) {
    const bool typedOver = selection.IsCaret() && start > oldStart;
    return typedOver ? replaced(range, oldStart, end - oldStart) : ZolTextChange();
  }
  if (grown == 0 && selection.IsCaret() && start > oldStart)
    return replaced({oldEnd, end}, oldStart, end - oldEnd);
  if (grown > 0 && start > oldStart && end > oldEnd) return replaced(range, oldStart, grown);
  if (grown > 0 && selection == range) {  // the editor has not moved its caret yet
    ZolTextChange change = replaced(range, oldStart, grown);
    change.selection = {start + grown, end + grown};
    return change;
  }
  const int last = start - 1;
  if (grown == 0 && selection == range && last >= 0 && edited[last] != model[last])
    return replaced({last, start}, last, 1);
  return {};
}

int ZolFindCaret(const ZolUnicodeString& before, const ZolUnicodeString& after, int caret)
{
  const int oldLength = before.GetLengthInChar(), length = after.GetLengthInChar();
  if (before == after) return std::min(caret, length);
  const int shorter = std::min(oldLength, length);
  int same = 0, sameBehind = 0;
  while (same < shorter && before[same] == after[same]) ++same;
  while (sameBehind < shorter && before[oldLength - sameBehind - 1] == after[length - sameBehind - 1])
    ++sameBehind;
  if (same + sameBehind < shorter) return length - sameBehind;  // characters gave way to others

  // Only taken away or added, before the caret or behind it.
  const int start = std::clamp(caret - std::max(oldLength - length, 0), shorter - sameBehind, same);
  return start + std::max(length - oldLength, 0);
}
