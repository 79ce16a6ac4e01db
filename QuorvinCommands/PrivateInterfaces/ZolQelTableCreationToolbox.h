#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolQelTableModes.h"

class ZolFrmEditor;
class ZolPathElement;
class ZolUnicodeString;
enum ZolDrwAnchorPoint : int;
ZOL_FORWARD(ZolIDftStyle, ZolIDrwTable);

/**
 * What commands need to make a table: sizes by the current "Table" style, new tables, and how they lie against others.
 * Sizes are millimetres, a height always before its width; rows and columns count from 1.
 */
class ZolQelTableCreationToolbox {
public:
  // Sizes by the style (ZolQelTableCreationToolbox_Style.cpp)

  /** The current one of the view; null, and a failed check, without one. */
  static ZolIDftStyle_var GetTableStyle();
  static HRESULT GetVerticalMargin(double& margin);
  /** Of "TopRows", "BottomRows", "LeftColumns", "RightColumns" or "WholeTable"; S_FALSE for a band without cells of its own,
   * which is also the answer when the toolbar says how all texts look. */
  static HRESULT ReadBandTextStyle(ZolFrmEditor* editor, const ZolUnicodeString& band, int& bandSize,
                                   ZolUnicodeString& font, double& size, unsigned char& bold,
                                   unsigned char& italic);
  static HRESULT GetCellSizeForFont(const ZolUnicodeString& font, double size, unsigned char bold,
                                    unsigned char italic, double& height, double& width);
  static HRESULT GetCellSizeWithMargins(const ZolUnicodeString& font, double size, unsigned char bold,
                                        unsigned char italic, double& height, double& width);
  /** Of one cell in a table of so many rows and columns. */
  static HRESULT GetStyleCellSize(ZolFrmEditor* editor, int rows, int columns, int row, int column,
                                  double& height, double& width);
  /** Turns the point back by the angle of the style. */
  static HRESULT RotateByStyleAngle(const ZolMathPoint2D& centre, ZolMathPoint2D& point);

  // Sizes of the table under creation (ZolQelTableCreationToolbox_Sizing.cpp)

  /** S_FALSE when there is nothing to do. What the table may not take is left out. */
  static HRESULT AddOrRemoveRowsAndColumns(ZolFrmEditor* editor, const ZolIDrwTable_var& table, int rows,
                                           int columns);
  /** A table that is bound to a length keeps it. */
  static HRESULT SetNbOfRowsAndColumns(ZolFrmEditor* editor, const ZolIDrwTable_var& table, int rows,
                                       int columns);
  static HRESULT StretchSizesToLength(double length, ZolRawColldouble& sizes);
  /** Appended to the lists. */
  static HRESULT GetCellSizes(const ZolIDrwTable_var& table, ZolRawColldouble& heights,
                              ZolRawColldouble& widths);
  static HRESULT SetCellSizes(const ZolIDrwTable_var& table, const ZolRawColldouble& heights,
                              const ZolRawColldouble& widths);
  /** With all rows of its band. */
  static HRESULT SetRowHeight(const ZolIDrwTable_var& table, int row, double height);
  static HRESULT SetColumnWidth(const ZolIDrwTable_var& table, int column, double width);
  /** To a table of the drawing. */
  static HRESULT ApplyCellSizesToTable(const ZolIDrwTable_var& table, const ZolRawColldouble& heights,
                                       const ZolRawColldouble& widths);
  /** Binds the table to the length of a reference; ZolTableFree frees it. */
  static HRESULT SetConstraint(const ZolIDrwTable_var& table, int type, double length);
  /** The user has typed one more count. */
  static HRESULT AddUserConstraintMode(const ZolIDrwTable_var& table, int mode);

  /** How the cells of the style go into a length. */
  enum Fit : int { TooShort = 0, TooLong = 1, Fits = 2 };
  static HRESULT GetConstraintFit(double length, int direction, int& fit);
  /** The most that go into the length, 0 to 100. The direction is that of a TableConstraintType. */
  static HRESULT GetNbOfCellsForLength(ZolFrmEditor* editor, double length, int direction, int& count);

  // Against lines and tables (ZolQelTableCreationToolbox_Placement.cpp)
  // Points go in on the sheet and come out in the active working view.

  /** S_OK for a horizontal or vertical line, S_FALSE for any other. */
  static HRESULT GetLineOrientation(const ZolPathElement* line, unsigned char& isHorizontal);
  static HRESULT GetConstraintFromLine(ZolFrmEditor* editor, const ZolPathElement* line,
                                       const ZolMathPoint2D& cursor, int& preOrientation, int& constraintType,
                                       ZolMathPoint2D& projected, ZolMathPoint2D& extremity, double& length);
  /** S_FALSE, and nothing written, for a turned table and beside all sides. */
  static HRESULT GetConstraintFromTable(ZolFrmEditor* editor, const ZolPathElement* table,
                                        const ZolMathPoint2D& cursor, int& preOrientation,
                                        int& constraintType, ZolMathPoint2D& projected,
                                        ZolMathPoint2D& extremity, double& length);
  static HRESULT GetTableBottomCorners(ZolFrmEditor* editor, const ZolPathElement* table,
                                       ZolMathPoint2D& left, ZolMathPoint2D& right);

  // New tables (ZolQelTableCreationToolbox_Creation.cpp)

  /** How a table lies on the sheet: its position, along the rows and up the columns. These run as in the view for the orientation
   * reference 1, else as on the sheet, turned by an angle in degrees. */
  static ZolMathAxis2D GetAxes(const ZolPathElement& view, const ZolMathPoint2D& position,
                               int orientationReference, double angle);
  /** The table under creation: no part of the drawing. The point is in the leaf of the path. */
  static HRESULT CreateLightModel(ZolFrmEditor* editor, const ZolPathElement& path,
                                  const ZolMathPoint2D& position, int rows, int columns,
                                  ZolDrwAnchorPoint anchor, int orientationReference,
                                  ZolIDrwTable_var& table);
  /** A table of the drawing, with the current style. */
  static HRESULT CreateTable(ZolFrmEditor* editor, const ZolPathElement& path, const ZolMathPoint2D& position,
                             int rows, int columns, double rowHeight, double columnWidth,
                             ZolIDrwTable_var& table);

private:
  static int SearchNbOfCellsForLength(ZolFrmEditor* editor, double length, int direction, unsigned low,
                                      unsigned high);
};
