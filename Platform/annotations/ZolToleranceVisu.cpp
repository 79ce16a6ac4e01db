// How geometric tolerances are drawn: a row of cells a line, what belongs to the line beside it, and the free texts above and
// below.

#include <cmath>
#include <map>

#include "ZolAnnotationRep.h"
#include "ZolAnnotationVisu.h"
#include "ZolFont.h"
#include "ZolGDTObject.h"
#include "ZolIDftTextRange.h"

namespace {

ZolUnicodeString Read(ZolIDftTextRange* range)
{
  ZolUnicodeString text;
  if (const ZolIDftTextRangeEditor_var editor = range) editor->GetText(text);
  return text;
}

typedef std::vector<ZolMathPoint2D> Stroke;

Stroke MakeArc(const ZolMathPoint2D& center, double radius, double turns = 1)
{
  constexpr int Steps = 24;
  Stroke arc;
  for (int i = 0; i <= Steps; ++i) {
    const double angle = 2 * ZolPI * turns * i / Steps;
    arc.push_back(center + ZolMathVector2D(std::cos(angle), std::sin(angle)) * radius);
  }
  return arc;
}

/** The lines of a characteristic from -1 to 1, upwards; none for other tags. */
std::vector<Stroke> GetStrokes(const ZolUnicodeString& tag)
{
  const Stroke arrow = {{-0.7, -0.6}, {0.1, 0.6}, {-0.25, 0.35}, {0.1, 0.6}, {0.15, 0.2}};
  Stroke secondArrow;
  for (const ZolMathPoint2D& point : arrow) secondArrow.push_back(point + ZolMathVector2D(0.7, 0));
  static const std::map<ZolUnicodeString, std::vector<Stroke>> strokes = {
      {"<STRAIGHT>", {{{-0.7, 0}, {0.7, 0}}}},
      {"<FLATNESS>", {{{-0.8, -0.4}, {0.4, -0.4}, {0.8, 0.4}, {-0.4, 0.4}, {-0.8, -0.4}}}},
      {"<CIRCULAR>", {MakeArc({0, 0}, 0.6)}},
      {"<CYLINDRIC>", {MakeArc({0, 0}, 0.4), {{-0.75, -0.6}, {-0.15, 0.65}}, {{0.15, -0.65}, {0.75, 0.6}}}},
      {"<LINEPROFILE>", {MakeArc({0, -0.3}, 0.7, 0.5)}},
      {"<SURFPROFILE>", {MakeArc({0, -0.3}, 0.7, 0.5), {{-0.7, -0.3}, {0.7, -0.3}}}},
      {"<ANGULAR>", {{{0.6, 0.5}, {-0.7, -0.5}, {0.7, -0.5}}}},
      {"<PERPENDICULAR>", {{{-0.6, -0.6}, {0.6, -0.6}}, {{0, -0.6}, {0, 0.6}}}},
      {"<PARALLEL>", {{{-0.6, -0.6}, {-0.1, 0.6}}, {{0.1, -0.6}, {0.6, 0.6}}}},
      {"<POSITION>", {MakeArc({0, 0}, 0.4), {{-0.7, 0}, {0.7, 0}}, {{0, -0.7}, {0, 0.7}}}},
      {"<CONCENTRIC>", {MakeArc({0, 0}, 0.3), MakeArc({0, 0}, 0.6)}},
      {"<SYMMETRY>", {{{-0.7, 0}, {0.7, 0}}, {{-0.4, 0.35}, {0.4, 0.35}}, {{-0.4, -0.35}, {0.4, -0.35}}}},
      {"<CIRCULARRUNOUT>", {arrow}},
      {"<TOTALRUNOUT>", {arrow, secondArrow, {{-0.7, -0.6}, {0, -0.6}}}}};
  const auto found = strokes.find(tag);
  return found == strokes.end() ? std::vector<Stroke>() : found->second;
}

class ZolToleranceVisu : public ZolAnnotationVisu {
  ZOL_CLASS(ZolToleranceVisu);

protected:
  void Draw(ZolAnnotationObject& annotation, ZolAnnotationRep& rep, Zol2DBagRep&) override;
};

/** Draws in millimetres to the right and down from the top left corner of a tolerance's frame. */
class Pen {
public:
  Pen(ZolGDTObject& tolerance, ZolAnnotationRep& rep)
      : _rep(rep),
        _size(tolerance.GetLook().characters.FontSize),
        _color(static_cast<unsigned>(tolerance.GetLook().characters.FontColor))
  {
    const ZolAnnotationBox box = tolerance.GetContentBox();
    const ZolMathVector2D size = tolerance.GetContentSize();
    _corner = box.At(0, 1);
    _along = box.width * (1 / size.GetX());
    _down = box.height * (-1 / size.GetY());
  }

  double GetTextSize() const { return _size; }
  ZolMathPoint2D At(double x, double y) const { return _corner + _along * x + _down * y; }
  /** Its lower left corner. */
  void Write(const ZolUnicodeString& text, double x, double y)
  {
    if (!text.IsEmpty()) _rep.AddText(text, At(x, y), _down * -_size, _color);
  }
  /** A text or a characteristic in the middle of a cell. */
  void Write(const ZolUnicodeString& text, double left, double top, double width, double height)
  {
    const std::vector<Stroke> symbol = GetStrokes(text);
    for (const Stroke& stroke : symbol) Draw(stroke, left + width / 2, top + height / 2, _size * 0.75);
    if (!symbol.empty()) return;
    Write(text, left + (width - ZolFont::GetTextWidth(text, _size)) / 2, top + (height + _size) / 2);
  }
  /** A frame whose ends run out in points of these lengths. */
  void DrawFrame(double left, double top, double width, double height, double leftPoint = 0,
                 double rightPoint = 0)
  {
    const double right = left + width, bottom = top + height, middle = top + height / 2;
    std::vector<ZolMathPoint2D> corners = {At(left + leftPoint, top), At(right - rightPoint, top)};
    if (rightPoint > 0) corners.push_back(At(right, middle));
    for (const auto& [x, y] : {std::pair(right - rightPoint, bottom), {left + leftPoint, bottom}})
      corners.push_back(At(x, y));
    if (leftPoint > 0) corners.push_back(At(left, middle));
    _rep.AddArea(corners, ZolFillOutline);
  }
  /** Of this radius, about a middle. */
  void Draw(Stroke stroke, double x, double y, double radius)
  {
    for (ZolMathPoint2D& point : stroke) point = At(x + point.GetX() * radius, y - point.GetY() * radius);
    _rep.AddLine(stroke);
  }
  void DrawLine(double x1, double y1, double x2, double y2) { _rep.AddLine({At(x1, y1), At(x2, y2)}); }

private:
  ZolAnnotationRep& _rep;
  double _size;
  unsigned _color;
  ZolMathPoint2D _corner;
  ZolMathVector2D _along, _down;
};

/** Two cells, the datum in the second. Their ends, or what stands in front of them, tell the type. */
double DrawIndicator(ZolIAnnAdjacentIndicator& indicator, Pen& pen, double left, double top, double height)
{
  unsigned type = 0;
  ZolUnicodeString symbol, datum;
  indicator.GetType(type);
  indicator.GetSymbol(symbol);
  indicator.GetDatum(datum);
  const double point = height / 2;
  const double leftPoint = type == ZolIntersectionPlane || type == ZolOrientationPlane ? point : 0;
  const double rightPoint = type == ZolOrientationPlane ? point : 0;
  if (type == ZolDirectionFeature) {
    const double middle = top + height / 2, head = height / 5;
    pen.DrawLine(left, middle, left + height, middle);
    for (const double side : {-head, head}) pen.DrawLine(left, middle, left + 2 * head, middle + side);
    left += height;
  }
  if (type == ZolCollectionPlane) {
    pen.Draw(MakeArc({0, 0}, 1), left + height / 4, top + height / 2, height / 4);
    left += height / 2;
  }
  pen.DrawFrame(left, top, 2 * height + leftPoint + rightPoint, height, leftPoint, rightPoint);
  const double between = left + leftPoint + height;
  pen.DrawLine(between, top, between, top + height);
  pen.Write(symbol, left + leftPoint, top, height, height);
  pen.Write(datum, between, top, height, height);
  return between + height + rightPoint;
}

void ZolToleranceVisu::Draw(ZolAnnotationObject& annotation, ZolAnnotationRep& rep, Zol2DBagRep&)
{
  auto& tolerance = static_cast<ZolGDTObject&>(annotation);
  const std::vector<ZolGDTObject::Cell> cells = tolerance.GetCells();
  if (cells.empty()) return;
  rep.AddBox(tolerance.GetBox(), ZolFillPickOnly);
  Pen pen(tolerance, rep);
  for (const ZolGDTObject::Cell& cell : cells) {
    pen.DrawFrame(cell.left, cell.top, cell.width, cell.height);
    pen.Write(cell.text, cell.left, cell.top, cell.width, cell.height);
  }

  const double gap = pen.GetTextSize() / 2, height = ZolGDTObject::LineHeight * pen.GetTextSize();
  int lines = 0;
  tolerance.GetNumberOfLines(lines);
  for (int line = 1; line <= lines; ++line) {
    const double top = (line - 1) * height;
    double right = 0;
    for (const ZolGDTObject::Cell& cell : cells)
      if (cell.top <= top && top < cell.top + cell.height) right = std::max(right, cell.left + cell.width);
    ZolIAnnAdjacentIndicator_var indicator;
    for (int i = 1; SUCCEEDED(tolerance.GetIndicator(line, i, indicator)); ++i)
      right = DrawIndicator(*indicator, pen, right + gap, top, height);
    ZolIAnnInlineIndication_var indication;
    ZolIDftTextRange_var text;
    tolerance.GetInlineIndication(line, indication);
    if (indication) indication->GetTextRange(text);
    pen.Write(Read(text), right + gap, top + (height + pen.GetTextSize()) / 2);
  }

  ZolIDftTextRange_var upper, lower;
  tolerance.GetTextRange(0, 0, upper);
  tolerance.GetTextRange(0, 1, lower);
  pen.Write(Read(upper), 0, -gap);
  pen.Write(Read(lower), 0, lines * height + gap + pen.GetTextSize());
}

}  // namespace

ZOL_REGISTER(ZolToleranceVisu, DataExtension, ZolI2DGeoVisu, "ZolGDTObject");
ZOL_TIE(ZolI2DGeoVisu, ZolToleranceVisu);
