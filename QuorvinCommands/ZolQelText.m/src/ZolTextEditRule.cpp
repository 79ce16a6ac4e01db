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
