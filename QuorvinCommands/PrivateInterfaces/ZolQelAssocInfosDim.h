#pragma once
#include <optional>

#include "ZolAssModes.h"
#include "ZolDuiAssocInfos.h"

class ZolPathElement;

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
  /** Which extension line was picked, 1 or 2. Only for the mode of extension lines. */
  int GetNumer() const;

private:
  /** 0 when the line has an extent, else 1. */
  static int GetExtensionLine(const ZolIDrwDimDimension_var& dimension, int number, ZolMathLine2D& line);

  ZolAssProjectingMode _mode = ZolAssOnElement;
  ZolBaseUnknown_var _object;
  int _number = 1;
};

/** How an annotation hangs on what was picked there; nothing for infos that do not tell. */
std::optional<ZolAssProjectingMode> ZolGetProjectingMode(const ZolBaseUnknown_var& infos);
