#pragma once
#include "ZolAssModes.h"
#include "ZolDuiAssocInfos.h"

/** A pick on a dimension, for what is to be attached there. */
class ZolQelAssocInfosDim : public ZolDuiAssocInfos {
  ZOL_CLASS(ZolQelAssocInfosDim);

public:
  /** The point, in the coordinates of the dimension's view, may be missing. */
  ZolQelAssocInfosDim(const ZolPathElement* path, const ZolMathPoint2D* point);

  /** The picked part; 0 when the path ends at no dimension. */
  ZolAssProjectingMode GetAssProjectingMode() const { return _mode; }
  /** The dimension, with one reference for the caller, or null. */
  ZolBaseUnknown* GetAssociativeObject() const;

private:
  ZolAssProjectingMode _mode = ZolAssOnElement;
  ZolBaseUnknown_var _object;
};
