/*
 * Keeps one short word for each callback of a text, in the order of arrival, and answers S_OK, so
 * a test can compare the whole sequence at once.
 */
#pragma once
#include "ZolIDrwTextModelObservable.h"

/** Notes the events of a text. */
class TextSpy : public ZolIDrwTextModelListener {
public:
  HRESULT OnAfterRefresh() override { return Note("refresh"); }
  HRESULT OnAfterUndoRedo() override { return Note("undo"); }
  HRESULT OnAfterSymbolInsertion() override { return Note("symbol"); }
  HRESULT OnAfterFrameModification() override { return Note("frame"); }
  HRESULT OnAfterSelectionChange() override { return Note("selection"); }
  HRESULT OnAfterParmLinkInsertion() override { return Note("link inserted"); }
  HRESULT OnAfterParmLinkSelection() override { return Note("link selected"); }
  HRESULT OnAfterParmIntLinkModified() override { return Note("link changed"); }
  HRESULT OnAfterPointedParmDeleted() override { return Note("parameter deleted"); }
  /* Hands over the list and leaves an empty one, so a second call tells only what came since. */
  std::vector<std::string> Take() { return std::exchange(_events, {}); }

private:
  HRESULT Note(const char* event) { return _events.push_back(event), S_OK; }
  std::vector<std::string> _events;
};
