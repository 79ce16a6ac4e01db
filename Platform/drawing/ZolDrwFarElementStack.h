#pragma once
#include "ZolIView.h"
#include "ZolPathElement.h"

/** The lines of one view over which the mouse has gone lately, the newest first: for whoever looks for crossings that lie apart
 * from the lines. There is one for the process. */
class ZolDrwFarElementStack {
public:
  static ZolDrwFarElementStack& GetUniqueInstance();

  /** Another view or kind of element empties it. */
  void SetViewAndInterface(const ZolIView_var& view, const IID& iid);
  /** Elements of another view or kind are left out; beyond ten the oldest goes. */
  void AddElementInFirstPos(const ZolPathElement& path);
  /** Those that still stand. */
  std::vector<ZolVar<ZolPathElement>> GetPaths() const;

private:
  ZolBaseUnknown_WR _view;
  IID _iid{};
  std::vector<ZolVar<ZolPathElement>> _paths;
};
