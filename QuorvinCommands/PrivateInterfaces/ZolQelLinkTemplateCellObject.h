#pragma once
#include "ZolBaseUnknown.h"

/** A block of cells of an instantiated table whose text still holds link templates. Rows and columns count from 1. */
class ZolQelLinkTemplateCellObject : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelLinkTemplateCellObject);

public:
  int firstRow = 1, lastRow = 1;
  int firstColumn = 1, lastColumn = 1;
  unsigned char isSelected = 0;  // by the user, to route its links
  int linkState = 0;             // whether all its links have found their targets
};
