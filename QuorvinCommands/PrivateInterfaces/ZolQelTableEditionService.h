#pragma once
#include "ZolIDftTableEditor.h"
#include "ZolIQelSortableTable.h"
#include "ZolMath2D.h"
#include "ZolUnicodeString.h"

class ZolPathElement;
ZOL_FORWARD(ZolIDrwTable);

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

  /** Appends the lines outside the selected block; S_FALSE when it is one line thick. */
  static HRESULT ComputeSortableLineOrColIndexes(const ZolIDftTableEditor_var& editor,
                                                 ZolIQelSortableTable::SortOrient orientation,
                                                 ZolRawCollint& lines);
  /** A to Z, AA to ZZ and so on, put before what the name holds. */
  static HRESULT TableColumnHeaderNameFromIndex(int index, ZolUnicodeString& name);
  /** S_FALSE when the name ends with something else: the index is then that of the part before. */
  static HRESULT TableColumnIndexFromHeaderName(const ZolUnicodeString& name, int& index);

  /** How many columns and rows the table may take of those wished; negative: to remove, but one stays. S_FALSE when they are
   * fewer. */
  static HRESULT IsCellNumberPossible(const ZolIDrwTable_var& table, int columns, int rows,
                                      int& possibleColumns, int& possibleRows);
  /** The same for rows and columns, in either order, of which there are `count1` and `count2`. With priority the second
   * request is met as far as possible, else the first. The maxima are what can be added while the other request stays;
   * after a cut, what the other one leaves. E_FAIL when there are too many even so. */
  static HRESULT IsCellNumberPossible(unsigned char priority, unsigned int count1, unsigned int count2,
                                      unsigned int& request1, unsigned int& request2, unsigned int& maximum1,
                                      unsigned int& maximum2);
};
