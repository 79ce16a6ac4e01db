#pragma once
#include "ZolOmx.h"
#include "ZolQelEditFilterVisualization.h"

/** What one action of the user did to rows of the filter editor, for undo and redo. Removed rows live on in it. */
class ZolQelEditFilterURStep : public ZolOmxSharable {
public:
  enum Kind {
    Selection,  // the rows were only selected
    Pick,       // elements were given a visualization, and listed if they were not yet
    ListEdit,   // rows were changed by their own buttons
    Removal
  };
  struct Change {
    ZolBaseUnknown_var row;  // a ZolQelEditFilterListItem
    ZolQelEditFilterVisualization before{}, after{};
    bool isAdded = false;  // by the pick
    // Where a removed row was, from 1; 0: to be put at the end.
    int position = 0;
    int positionInFilter = 0;
  };

  explicit ZolQelEditFilterURStep(Kind kind) : kind(kind) {}
  static ZolListValZolBaseUnknown_var GetRows(const std::vector<Change>& changes)
  {
    ZolListValZolBaseUnknown_var rows;
    for (const Change& change : changes) rows.Append(change.row);
    return rows;
  }
  /** An undo of nothing would look like a fault. */
  bool HasDoneSomething() const
  {
    const auto isSame = [](const ZolBaseUnknown_var& a, const ZolBaseUnknown_var& b) {
      return a->IsEqual(b);
    };
    return kind == Removal || !std::ranges::equal(highlightedBefore, highlightedAfter, isSame) ||
           std::ranges::any_of(changes, [](const Change& change) {
             return change.isAdded || !change.before.IsEquivalent(change.after);
           });
  }

  Kind kind;
  std::vector<Change> changes;                                       // in the order in which they were made
  ZolListValZolBaseUnknown_var highlightedBefore, highlightedAfter;  // paths
};
