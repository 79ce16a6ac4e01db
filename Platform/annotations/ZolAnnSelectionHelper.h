#pragma once
#include "ZolPathElement.h"

/** Stands in a path beside an object that is picked as a whole, and remembers what was picked inside it. */
class ZolAnnSelectionHelper : public ZolBaseUnknown {
  ZOL_CLASS(ZolAnnSelectionHelper);

public:
  explicit ZolAnnSelectionHelper(const ZolPathElement& path) : _path(ZolTake(path.Clone())) {}
  /** Not referenced. */
  ZolPathElement* GetPath() const { return _path; }

private:
  ZolVar<ZolPathElement> _path;
};
