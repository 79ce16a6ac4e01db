/*
 * Converts sheet millimetres, counted right and down from the content's top left corner, into
 * model points and passes lines, areas and texts to the rep. The constructor fixes the corner and
 * both direction vectors once, and the drawing methods all rely on them.
 */
#include "ZolSymbolPen.h"

#include <cmath>

ZolStroke ZolMakeArc(const ZolMathPoint2D& center, double radius, double turns, double from)
{
  // An arc has 25 points whatever its length, so a quarter turn goes in steps of 3.75 degrees.
  constexpr int Steps = 24;
  ZolStroke arc;
  for (int i = 0; i <= Steps; ++i) {
    const double angle = 2 * ZolPI * (from + i * turns / Steps);
    arc.push_back(center + ZolMathVector2D(std::cos(angle), std::sin(angle)) * radius);
  }
  return arc;
}

ZolSymbolPen::ZolSymbolPen(ZolAnnotationObject& symbol, ZolAnnotationRep& rep)
    : _rep(rep), _look(symbol.GetLook().characters)
{
  const ZolAnnotationBox box = symbol.GetContentBox();
  const ZolMathVector2D size = symbol.GetContentSize();
  _corner = box.At(0, 1);
  constexpr double Least = 1e-9;  // characters may be given no size
  // Box extent per millimetre; the minus below makes _down point downwards.
  _along = box.width / std::max(size.GetX(), Least);
  _down = box.height / -std::max(size.GetY(), Least);
}

void ZolSymbolPen::Write(const ZolUnicodeString& text, double x, double y)
{
  if (!text.IsEmpty()) _rep.AddText(text, At(x, y), _down * -_look.FontSize, _look);
}

std::vector<ZolMathPoint2D> ZolSymbolPen::Place(ZolStroke stroke, double x, double y, double width,
                                                double height) const
{
  // Strokes count y upwards, the pen downwards, hence the minus.
  for (ZolMathPoint2D& point : stroke) point = At(x + point.GetX() * width, y - point.GetY() * height);
  return stroke;
}

void ZolSymbolPen::Draw(const ZolStroke& stroke, double x, double y, double width, double height)
{
  _rep.AddLine(Place(stroke, x, y, width, height));
}

void ZolSymbolPen::Fill(const ZolStroke& outline, double x, double y, double width, double height)
{
  _rep.AddArea(Place(outline, x, y, width, height), ZolFillOpaque);
}
