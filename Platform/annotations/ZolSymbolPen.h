#pragma once
#include "ZolAnnotationObject.h"
#include "ZolAnnotationRep.h"

typedef std::vector<ZolMathPoint2D> ZolStroke;
/** Part of a circle, in turns against the clock from its right end. */
ZolStroke ZolMakeArc(const ZolMathPoint2D& center, double radius, double turns = 1, double from = 0);

/** Draws a symbol made of lines and short texts, in millimetres of the sheet to the right and down from the top left corner of
 * its content. */
class ZolSymbolPen {
public:
  ZolSymbolPen(ZolAnnotationObject& symbol, ZolAnnotationRep& rep);

  double GetTextSize() const { return _look.FontSize; }
  ZolMathPoint2D At(double x, double y) const { return _corner + _along * x + _down * y; }
  /** Its lower left corner. */
  void Write(const ZolUnicodeString& text, double x, double y);
  void DrawLine(double x1, double y1, double x2, double y2) { _rep.AddLine({At(x1, y1), At(x2, y2)}); }
  /** Of this radius, about a middle. Strokes go upwards, and downwards with a negative height. */
  void Draw(const ZolStroke& stroke, double x, double y, double radius)
  {
    Draw(stroke, x, y, radius, radius);
  }
  void Draw(const ZolStroke& stroke, double x, double y, double width, double height);
  void Fill(const ZolStroke& outline, double x, double y, double width, double height);

protected:
  ZolAnnotationRep& _rep;

private:
  std::vector<ZolMathPoint2D> Place(ZolStroke stroke, double x, double y, double width, double height) const;

  const ZolCharacterLook _look;
  ZolMathPoint2D _corner;
  ZolMathVector2D _along, _down;
};
