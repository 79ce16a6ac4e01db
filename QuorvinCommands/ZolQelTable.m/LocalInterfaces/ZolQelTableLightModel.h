#pragma once
#include "ZolDrwAnchorPoint.h"
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolPathElement.h"
#include "ZolQelTableModes.h"
#include "ZolUnicodeString.h"

enum ZolShowAttribut : int;

enum ZolQelTableUnderOverline : int { ZolTableNoLine = 0, ZolTableUnderline = 1, ZolTableOverline = 2 };

/**
 * The rows of a table from the top down, or its columns from the left: those of the first band, of the body and of the
 * last band.
 */
struct ZolQelTableLines {
  int first = 0, other = 0, last = 0;
  int maxFirst = 0, maxLast = 0;  // 0: there is no such band

  int GetNumber() const { return first + other + last; }
  /** The bands fill up before the body. */
  void SetNumber(int number);
  void Add();
  void Remove();
  /** 0: the first band, 1: the body, 2: the last band. */
  int GetBandOf(int line) const { return line <= first ? 0 : line <= first + other ? 1 : 2; }
};

/**
 * A table while it is made: what the user sees and sizes until the drawing gets the real one. It is no part of the drawing,
 * so nothing that happens to it can be undone. It answers the interfaces of a table by its extensions.
 *
 * Its bands are the top and bottom rows, the left and right columns, and the rest. Lengths are millimetres of the sheet.
 * Setters refuse what is out of range. They tell nobody; see ZolIQelLightTableModelObservable.
 */
class ZolQelTableLightModel : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelTableLightModel);

public:
  ZolQelTableLightModel() = default;
  /** The model behind the interface of a table; null for a table of the drawing. Not referenced. */
  static ZolQelTableLightModel* Find(ZolBaseUnknown* table)
  {
    return ZolSysDynamicCast<ZolQelTableLightModel>(table);
  }

  // Bands: GetTopCellSize, SetLeftCellTextFont and so on, or the same with the band as first argument

  enum Band { Top, Bottom, Left, Right, Other };
  static constexpr Band Bands[] = {Top, Bottom, Left, Right, Other};

  HRESULT GetCellSize(Band band, double& height, double& width) const;
  HRESULT SetCellSize(Band band, double height, double width);
  HRESULT GetCellTextSize(Band band, double& size) const { return size = _bands[band].textSize, S_OK; }
  HRESULT SetCellTextSize(Band band, double size);
  /** Makes the cells as large as the style has it for their font. */
  HRESULT FitCellToText(Band band);
  /** The same for all bands. */
  HRESULT FitCellsToTexts();

#define ZOL_TEXT_VALUE(Type, Name, Member)                                                              \
  HRESULT GetCellText##Name(Band band, Type& value) const { return value = _bands[band].Member, S_OK; } \
  HRESULT SetCellText##Name(Band band, const Type& value) { return _bands[band].Member = value, S_OK; }
  ZOL_TEXT_VALUE(ZolUnicodeString, Font, font)
  ZOL_TEXT_VALUE(unsigned char, Bold, bold)
  ZOL_TEXT_VALUE(unsigned char, Italic, italic)
  ZOL_TEXT_VALUE(unsigned char, StrikeThrough, strikeThrough)
  ZOL_TEXT_VALUE(ZolQelTableUnderOverline, UnderOverline, underOverline)
#undef ZOL_TEXT_VALUE

#define ZOL_BAND_VALUE(Band, Type, Name)                                                  \
  HRESULT Get##Band##Cell##Name(Type& value) const { return GetCell##Name(Band, value); } \
  HRESULT Set##Band##Cell##Name(const Type& value) { return SetCell##Name(Band, value); }
#define ZOL_BAND(Band)                                                                                  \
  HRESULT Get##Band##CellSize(double& height, double& width) const                                      \
  {                                                                                                     \
    return GetCellSize(Band, height, width);                                                            \
  }                                                                                                     \
  HRESULT Set##Band##CellSize(double height, double width) { return SetCellSize(Band, height, width); } \
  ZOL_BAND_VALUE(Band, double, TextSize)                                                                \
  ZOL_BAND_VALUE(Band, ZolUnicodeString, TextFont)                                                      \
  ZOL_BAND_VALUE(Band, unsigned char, TextBold)                                                         \
  ZOL_BAND_VALUE(Band, unsigned char, TextItalic)                                                       \
  ZOL_BAND_VALUE(Band, unsigned char, TextStrikeThrough)                                                \
  ZOL_BAND_VALUE(Band, ZolQelTableUnderOverline, TextUnderOverline)
  ZOL_BAND(Top)
  ZOL_BAND(Bottom)
  ZOL_BAND(Left)
  ZOL_BAND(Right)
  ZOL_BAND(Other)
#undef ZOL_BAND
#undef ZOL_BAND_VALUE

  // Rows and columns

  const ZolQelTableLines& GetRows() const { return _rows; }
  const ZolQelTableLines& GetColumns() const { return _columns; }
  HRESULT SetRows(const ZolQelTableLines& rows) { return SetLines(_rows, rows); }
  HRESULT SetColumns(const ZolQelTableLines& columns) { return SetLines(_columns, columns); }
  /** Of lines in a band beside the body. */
  HRESULT SetMaximum(Band band, int number);
  /** Whether cells of the band may appear; the body's always may. */
  bool HasBand(Band band) const;
  /** How many lines of the band there are; of the body, its rows. */
  int GetNumberIn(Band band) const;
  /** Append the size of each line: the largest of the bands that meet in it, or of those among them that hold cells. */
  void GetHeights(ZolRawColldouble& heights, bool onlyWithCells = false) const;
  void GetWidths(ZolRawColldouble& widths, bool onlyWithCells = false) const;

#define ZOL_COUNT(Name, Member)                                \
  HRESULT Get##Name(int& n) const { return n = Member, S_OK; } \
  HRESULT Set##Name(int n) { return SetCount(Member, n); }
  ZOL_COUNT(NbTopRows, _rows.first)
  ZOL_COUNT(NbOtherRows, _rows.other)
  ZOL_COUNT(NbBottomRows, _rows.last)
  ZOL_COUNT(NbLeftColumn, _columns.first)
  ZOL_COUNT(NbOtherColumn, _columns.other)
  ZOL_COUNT(NbRightColumn, _columns.last)
  ZOL_COUNT(MaxNbTopRow, _rows.maxFirst)
  ZOL_COUNT(MaxNbBottomRow, _rows.maxLast)
  ZOL_COUNT(MaxNbLeftColumn, _columns.maxFirst)
  ZOL_COUNT(MaxNbRightColumn, _columns.maxLast)
#undef ZOL_COUNT

  // Lines and graphic properties

  HRESULT GetLineColor(unsigned int& red, unsigned int& green, unsigned int& blue) const;
  HRESULT SetLineColor(unsigned int red, unsigned int green, unsigned int blue);
  HRESULT GetLineType(unsigned int& type) const { return type = _lineType, S_OK; }
  HRESULT SetLineType(unsigned int type);
  HRESULT GetLineThickness(unsigned int& thickness) const { return thickness = _lineThickness, S_OK; }
  HRESULT SetLineThickness(unsigned int thickness);
  HRESULT GetVPLayerProperty(unsigned int& layer) const { return layer = _layer, S_OK; }
  HRESULT SetVPLayerProperty(unsigned int layer);
  HRESULT GetVPShowProperty(ZolShowAttribut& show) const { return show = _show, S_OK; }
  HRESULT SetVPShowProperty(ZolShowAttribut show) { return _show = show, S_OK; }

  // Place

  HRESULT GetCellMargin(double& horizontal, double& vertical) const;
  HRESULT SetCellMargin(double horizontal, double vertical);
  /** In degrees. */
  HRESULT GetAngle(double& angle) const { return angle = _angle, S_OK; }
  HRESULT SetAngle(double angle) { return _angle = angle, S_OK; }
  /** The corner that stands on the position. */
  ZolDrwAnchorPoint GetAnchorPoint() const { return _anchor; }
  HRESULT SetAnchorPoint(ZolDrwAnchorPoint anchor) { return _anchor = anchor, S_OK; }
  /** In the leaf of the creation path. */
  ZolMathPoint2D GetPositionPoint() const { return _position; }
  HRESULT SetPositionPoint(const ZolMathPoint2D& position) { return _position = position, S_OK; }
  /** Down to the view or other container that will get the table. */
  HRESULT GetCreationFactoryPath(ZolPathElement& path) const { return path = _factoryPath, S_OK; }
  HRESULT SetCreationFactoryPath(const ZolPathElement& path) { return _factoryPath = path, S_OK; }
  TableOrientationMode GetOrientation() const { return _orientation; }
  HRESULT SetOrientation(TableOrientationMode orientation) { return _orientation = orientation, S_OK; }
  /** 1: the table lies as the view does; else as the sheet. */
  HRESULT GetOrientationReference(int& reference) const { return reference = _orientationReference, S_OK; }
  HRESULT SetOrientationReference(int reference) { return _orientationReference = reference, S_OK; }

  // Constraints

  TableDimensionConstraintMode GetDimensionConstraintMode() const { return _dimensionConstraint; }
  void SetDimensionConstraintMode(TableDimensionConstraintMode mode) { _dimensionConstraint = mode; }
  /** The fixed width or height. */
  double GetConstraintDimension() const { return _constraintDimension; }
  void SetConstraintDimension(double dimension) { _constraintDimension = dimension; }
  /** How many columns or rows go into it. */
  int GetMaxPossibleCells() const { return _maxPossibleCells; }
  HRESULT SetMaxPossibleCells(int number);
  /** The counts that the user has typed. */
  TableConstraintType GetUserConstraintMode() const { return _userConstraint; }
  void SetUserConstraintMode(TableConstraintType mode) { _userConstraint = mode; }

private:
  struct BandStyle {
    double height = 0, width = 0;
    ZolUnicodeString font;
    double textSize = 0;
    unsigned char bold = 0, italic = 0, strikeThrough = 0;
    ZolQelTableUnderOverline underOverline = ZolTableNoLine;
  };
  static HRESULT SetCount(int& count, int value);
  static HRESULT SetLines(ZolQelTableLines& lines, const ZolQelTableLines& value);
  bool HasCells(Band band) const;
  void GetSizes(const ZolQelTableLines& lines, const std::initializer_list<Band> (&bands)[3],
                double BandStyle::*size, bool onlyWithCells, ZolRawColldouble& sizes) const;

  BandStyle _bands[std::size(Bands)];
  ZolQelTableLines _rows, _columns;
  unsigned int _lineColor[3] = {}, _lineType = 0, _lineThickness = 0, _layer = 0;
  ZolShowAttribut _show{};
  double _horizontalMargin = 0, _verticalMargin = 0;
  double _angle = 0;
  ZolDrwAnchorPoint _anchor = ZolDrwAnchorTopLeft;
  ZolMathPoint2D _position;
  ZolPathElement _factoryPath;
  TableOrientationMode _orientation = ZolTableUpLeft;
  int _orientationReference = 0;
  TableDimensionConstraintMode _dimensionConstraint = ZolTableSizeFree;
  double _constraintDimension = 0;
  int _maxPossibleCells = 100;
  TableConstraintType _userConstraint = ZolTableFree;
};
