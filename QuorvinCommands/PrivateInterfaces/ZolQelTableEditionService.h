#pragma once
#include "ZolIQelSortableTable.h"
#include "ZolMath2D.h"

class Zol2DBagRep;
class Zol2DCustomRep;
class ZolPathElement;
struct ZolDataTableVisuPoints;
ZOL_FORWARD(ZolIDftTableEditor, ZolIDrwTable, ZolIDrwText);

/** Where the user points at a table under edition. */
enum ZolTablePart : unsigned int {
  ZolTableCorner = 1,
  ZolTableColumnHeader = 2,
  ZolTableRowHeader = 3,
  ZolTableCells = 4
};

/**
 * What everybody around tables asks about them. Cells count from 1. Points lie on the sheet; the corners of a rectangle are,
 * in this order: the end of its first column, the far corner, its origin, the end of its first row.
 * A path leads to a table, or to something in one.
 */
class ZolQelTableEditionService {
public:
  // ---- places
  /** Row and column. Beyond the table the nearest one counts, and on a border the one before it. */
  static HRESULT GetCellInTableFrom2DPosition(ZolPathElement* path, const ZolMathPoint2D& point, int cell[2]);
  /** The nearest borders of rows and of columns, by the number of the line before them. */
  static HRESULT GetBorderInTableFrom2DPosition(ZolPathElement* path, const ZolMathPoint2D& point,
                                                int border[2]);
  static HRESULT GiveTableViewerCoord(ZolPathElement* path, ZolMathPoint2D& a, ZolMathPoint2D& b,
                                      ZolMathPoint2D& o, ZolMathPoint2D& c);
  /** The corners of a block of cells. */
  static HRESULT GetSelectionData(ZolPathElement* path, int firstRow, int firstColumn, int lastRow,
                                  int lastColumn, ZolMathPoint2D& a, ZolMathPoint2D& b, ZolMathPoint2D& o,
                                  ZolMathPoint2D& c);
  /** Those of the table, of its selected block and of the focus cell; without a selection the last eight are (0, 0). */
  static HRESULT GiveTableVisuPointsInViewerCoord(ZolPathElement* path, ZolDataTableVisuPoints& points);
  /** The parameter runs from 0 at the start to 1 at the end. */
  static HRESULT ProjectPointOnLine(ZolMathPoint2D& point, const ZolMathPoint2D& start,
                                    const ZolMathPoint2D& end, double& parameter);

  // ---- what is drawn, for the caller
  /** From the corners of the selected block and of the focus cell. */
  static HRESULT CreateSelectionRep(Zol2DCustomRep** rep, const ZolMathPoint2D& a, const ZolMathPoint2D& b,
                                    const ZolMathPoint2D& o, const ZolMathPoint2D& c,
                                    const ZolMathPoint2D& focusA, const ZolMathPoint2D& focusB,
                                    const ZolMathPoint2D& focusO, const ZolMathPoint2D& focusC);
  static HRESULT CreateResizeRep(Zol2DBagRep** rep, const ZolMathPoint2D& start, const ZolMathPoint2D& end);

  // ---- the selected cells
  /** S_OK when cells of the only selected object are under edition. */
  static HRESULT GetEditedTableFromCurrentEditor(ZolIDftTableEditor_var& editor);
  /** Moves the focus cell (modifier 0) or a side of the block (2) as a key says; S_FALSE when nothing changes. */
  static HRESULT ChangeTableSelection(const ZolIDrwTable_var& table, unsigned int modifier, unsigned int key);
  /** A block as it was selected or is to stay so: whole rows or columns alone, cells with their merged blocks. */
  static HRESULT SelectBlock(const ZolIDftTableEditor_var& editor, int firstRow, int firstColumn, int lastRow,
                             int lastColumn);
  /** S_FALSE and no text when the cell shows something else. */
  static HRESULT GetFocusCellText(const ZolIDrwTable_var& table, ZolIDrwText_var& text);
  /** One merged block counts as one cell. */
  static unsigned char IsOneCellSelected(const ZolIDrwTable_var& table);

  // ---- numbers of cells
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
  /** S_FALSE when not even one line fits. */
  static HRESULT IsExtendTableAllowed(const ZolIDrwTable_var& table);

  // ---- lines and their names
  /** By the line under the pointer; its name is appended. E_FAIL when there is nothing to sort. */
  static HRESULT IsQuickSortAllowed(const ZolIDrwTable_var& table, unsigned int part, const int cell[2],
                                    ZolIQelSortableTable::SortOrient& orientation, int& line,
                                    ZolUnicodeString& name);
  /** Appends the lines outside the selected block; S_FALSE when it is one line thick. */
  static HRESULT ComputeSortableLineOrColIndexes(const ZolIDftTableEditor_var& editor,
                                                 ZolIQelSortableTable::SortOrient orientation,
                                                 ZolRawCollint& lines);
  /** A to Z, AA, AB …; put before what `name` holds. */
  static HRESULT TableColumnHeaderNameFromIndex(int index, ZolUnicodeString& name);
  /** Capitals only. S_FALSE behind the last one that counts: another character, or more than any table has. */
  static HRESULT TableColumnIndexFromHeaderName(const ZolUnicodeString& name, int& index);

private:
  /** The focus cell with its merged block. */
  static HRESULT GetExtendedFocus(const ZolIDrwTable_var& table, int& firstRow, int& firstColumn,
                                  int& lastRow, int& lastColumn);
  /** The cell from which a key leaves the merged block of another one. */
  static HRESULT GetQueueCell(const ZolIDrwTable_var& table, unsigned int key, int& row, int& column);
  static HRESULT ChangeQueueCell(unsigned int key, int rows, int columns, int& row, int& column);
};
