#pragma once
// What is drawn of the lines of a dimension, as plain geometry in view coordinates.

#include <vector>

#include "ZolMath2D.h"

class ZolDimensionObject;

struct ZolDimensionDrawing {
  struct Line {
    int part;  // ZolDimensionPart
    std::vector<ZolMathPoint2D> points;
  };
  /** What stands at an end of the dimension line. */
  struct End {
    ZolMathPoint2D tip;
    ZolMathVector2D direction;  // in which the symbol points
    bool isOutside = false;     // of the line, where it is too short for its symbols
    bool hasSymbol = false;
    bool isOrigin = false;  // from which several lengths are counted
    bool isShared = false;  // with the next length of a chain, which has no room for a symbol either
  };

  // On the sheet.
  static constexpr double SymbolSize = 3;
  static constexpr double Clearance = 0.5;  // around a value that stands in a line

  explicit ZolDimensionDrawing(ZolDimensionObject& dimension);

  std::vector<Line> lines;
  End ends[2];
};
