#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

class ZolPathElement;

/**
 * Geometry of tables on the sheet. Cells count from 1. The corners of a rectangle are, in this order: the end of its first
 * column, the far corner, its origin, the end of its first row.
 */
class ZolQelTableEditionService {
public:
  /** The path leads to a table, or to something in one. */
  static HRESULT GiveTableViewerCoord(ZolPathElement* path, ZolMathPoint2D& a, ZolMathPoint2D& b,
                                      ZolMathPoint2D& o, ZolMathPoint2D& c);
  /** The corners of a block of cells. */
  static HRESULT GetSelectionData(ZolPathElement* path, int firstRow, int firstColumn, int lastRow,
                                  int lastColumn, ZolMathPoint2D& a, ZolMathPoint2D& b, ZolMathPoint2D& o,
                                  ZolMathPoint2D& c);
};
