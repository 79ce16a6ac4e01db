/*
 * Converts between the box of a whole picture and the box of the part its margins leave visible,
 * and turns a drag of the visible box into new margins. Margins are in the units of the picture's
 * size, while boxes are spanned by vectors, so each conversion first finds the vector of one unit.
 */
#include "ZolPictureMargins.h"

// With 60 of 100 units visible, a left margin of 10 and a visible box 30 wide, one unit is 0.5:
// the whole box starts 5 further left and is 50 wide.
ZolAnnotationBox ZolPictureMargins::GetWholeBox(const ZolAnnotationBox& visible,
                                                const ZolMathVector2D& size) const
{
  const ZolMathVector2D seen = GetVisibleSize(size);
  const ZolMathVector2D across = visible.width * (1 / seen.GetX()), up = visible.height * (1 / seen.GetY());
  return {visible.corner - across * left - up * bottom, across * size.GetX(), up * size.GetY()};
}

ZolAnnotationBox ZolPictureMargins::GetVisibleBox(const ZolAnnotationBox& whole,
                                                  const ZolMathVector2D& size) const
{
  const ZolMathVector2D seen = GetVisibleSize(size);
  const ZolMathVector2D across = whole.width * (1 / size.GetX()), up = whole.height * (1 / size.GetY());
  return {whole.corner + across * left + up * bottom, across * seen.GetX(), up * seen.GetY()};
}

std::optional<ZolPictureMargins> ZolPictureMargins::Drag(const ZolAnnotationBox& former,
                                                         const ZolAnnotationBox& present,
                                                         const ZolMathVector2D& size, double tolerance) const
{
  const ZolMathVector2D seen = GetVisibleSize(size);
  const ZolMathPoint2D low = former.Measure(present.At(0, 0)), high = former.Measure(present.At(1, 1));
  const auto drag = [tolerance](double margin, double inwards, double length) {
    // A left margin of 10 with 60 units visible, dragged inwards by a quarter, becomes 10 + 0.25 *
    // 60 = 25. Dragged outwards by half it would be -20, which becomes 0.
    const double dragged = margin + inwards * length;
    return dragged > tolerance ? dragged : 0;
  };
  if (std::max(low.GetX(), low.GetY()) >= 1 - tolerance) return std::nullopt;
  if (std::min(high.GetX(), high.GetY()) <= tolerance) return std::nullopt;
  const ZolPictureMargins dragged{
      drag(left, low.GetX(), seen.GetX()), drag(right, 1 - high.GetX(), seen.GetX()),
      drag(top, 1 - high.GetY(), seen.GetY()), drag(bottom, low.GetY(), seen.GetY())};
  const ZolMathVector2D rest = dragged.GetVisibleSize(size);
  if (std::min(rest.GetX(), rest.GetY()) <= tolerance) return std::nullopt;
  return dragged;
}
