// How geometric tolerances are drawn: a row of cells a line, what belongs to the line beside it, and the free texts above and
// below.

#include <map>

#include "ZolAnnotationVisu.h"
#include "ZolFont.h"
#include "ZolGDTObject.h"
#include "ZolIDftTextRange.h"
#include "ZolSymbolPen.h"

namespace {

// Gives an empty text when no editor can be had from the range, so that Draw can pass on whatever
// it got without a check.
ZolUnicodeString Read(ZolIDftTextRange* range)
{
  ZolUnicodeString text;
  if (const ZolIDftTextRangeEditor_var editor = range) editor->GetText(text);
  return text;
}

/** The lines of a characteristic from -1 to 1, upwards; none for other tags. */
std::vector<ZolStroke> GetStrokes(const ZolUnicodeString& tag)
{
  // One stroke without lifting the pen: up the shaft to the tip at (0.1, 0.6), out along one barb,
  // back to the tip and out along the other.
  const ZolStroke arrow = {{-0.7, -0.6}, {0.1, 0.6}, {-0.25, 0.35}, {0.1, 0.6}, {0.15, 0.2}};
  ZolStroke secondArrow;
  // The shift of 0.7 puts the foot of the second arrow at (0, -0.6), just where the base line of
  // the total runout ends.
  for (const ZolMathPoint2D& point : arrow) secondArrow.push_back(point + ZolMathVector2D(0.7, 0));
  static const std::map<ZolUnicodeString, std::vector<ZolStroke>> strokes = {
      {"<STRAIGHT>", {{{-0.7, 0}, {0.7, 0}}}},
      {"<FLATNESS>", {{{-0.8, -0.4}, {0.4, -0.4}, {0.8, 0.4}, {-0.4, 0.4}, {-0.8, -0.4}}}},
      {"<CIRCULAR>", {ZolMakeArc({0, 0}, 0.6)}},
      {"<CYLINDRIC>",
       {ZolMakeArc({0, 0}, 0.4), {{-0.75, -0.6}, {-0.15, 0.65}}, {{0.15, -0.65}, {0.75, 0.6}}}},
      {"<LINEPROFILE>", {ZolMakeArc({0, -0.3}, 0.7, 0.5)}},
      {"<SURFPROFILE>", {ZolMakeArc({0, -0.3}, 0.7, 0.5), {{-0.7, -0.3}, {0.7, -0.3}}}},
      {"<ANGULAR>", {{{0.6, 0.5}, {-0.7, -0.5}, {0.7, -0.5}}}},
      {"<PERPENDICULAR>", {{{-0.6, -0.6}, {0.6, -0.6}}, {{0, -0.6}, {0, 0.6}}}},
      {"<PARALLEL>", {{{-0.6, -0.6}, {-0.1, 0.6}}, {{0.1, -0.6}, {0.6, 0.6}}}},
      {"<POSITION>", {ZolMakeArc({0, 0}, 0.4), {{-0.7, 0}, {0.7, 0}}, {{0, -0.7}, {0, 0.7}}}},
      {"<CONCENTRIC>", {ZolMakeArc({0, 0}, 0.3), ZolMakeArc({0, 0}, 0.6)}},
      {"<SYMMETRY>", {{{-0.7, 0}, {0.7, 0}}, {{-0.4, 0.35}, {0.4, 0.35}}, {{-0.4, -0.35}, {0.4, -0.35}}}},
      {"<CIRCULARRUNOUT>", {arrow}},
      {"<TOTALRUNOUT>", {arrow, secondArrow, {{-0.7, -0.6}, {0, -0.6}}}}};
  // An empty result tells the caller that the tag is no characteristic and has to be written as
  // text.
  const auto found = strokes.find(tag);
  return found == strokes.end() ? std::vector<ZolStroke>() : found->second;
}

// Draws tolerances only: the registration at the end ties it to ZolGDTObject, and Draw relies on
// that for its static cast.
class ZolToleranceVisu : public ZolAnnotationVisu {
  ZOL_CLASS(ZolToleranceVisu);

protected:
  void Draw(ZolAnnotationObject& annotation, ZolAnnotationRep& rep, Zol2DBagRep&) override;
};

// Adds cells and frames to the symbol pen. The inherited Write has to be named in a using
// declaration, because the overload for cells would hide it otherwise, and that overload calls it.
class Pen : public ZolSymbolPen {
public:
  using ZolSymbolPen::Write;
  using ZolSymbolPen::ZolSymbolPen;

  /** A text or a characteristic in the middle of a cell. */
  void Write(const ZolUnicodeString& text, double left, double top, double width, double height)
  {
    const std::vector<ZolStroke> symbol = GetStrokes(text);
    for (const ZolStroke& stroke : symbol)
      Draw(stroke, left + width / 2, top + height / 2, GetTextSize() * 0.75);
    if (!symbol.empty()) return;
    const double size = GetTextSize();
    // The text goes by its base line, and y grows downwards. In a cell with top 0 and height 10, a
    // size of 4 gives a base line at 7, so the characters reach from 3 to 7, with 3 left over on
    // either side.
    Write(text, left + (width - ZolFont::GetTextWidth(text, size)) / 2, top + (height + size) / 2);
  }
  /** A frame whose ends run out in points of these lengths. */
  void DrawFrame(double left, double top, double width, double height, double leftPoint = 0,
                 double rightPoint = 0)
  {
    const double right = left + width, bottom = top + height, middle = top + height / 2;
    // The corners go round from the top left. A point adds a corner at half height only when its
    // length is above 0, so a plain frame keeps four corners and one with two points has six.
    std::vector<ZolMathPoint2D> corners = {At(left + leftPoint, top), At(right - rightPoint, top)};
    if (rightPoint > 0) corners.push_back(At(right, middle));
    for (const auto& [x, y] : {std::pair(right - rightPoint, bottom), {left + leftPoint, bottom}})
      corners.push_back(At(x, y));
    if (leftPoint > 0) corners.push_back(At(left, middle));
    _rep.AddArea(corners, ZolFillOutline);
  }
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
  // An intersection plane has a point on the left, an orientation plane on both ends, the other
  // types none. With half the height as its length, the sides of a point slope at 45 degrees.
  const double leftPoint = type == ZolIntersectionPlane || type == ZolOrientationPlane ? point : 0;
  const double rightPoint = type == ZolOrientationPlane ? point : 0;
  if (type == ZolDirectionFeature) {
    // The arrow points to the left, with its tip at the start of the line. For a height of 10 the
    // barbs end 4 behind the tip and 2 above and below it. Moving left on by the height makes the
    // frame begin where the line ends.
    const double middle = top + height / 2, head = height / 5;
    pen.DrawLine(left, middle, left + height, middle);
    for (const double side : {-head, head}) pen.DrawLine(left, middle, left + 2 * head, middle + side);
    left += height;
  }
  if (type == ZolCollectionPlane) {
    // The circle is half as wide as the frame is high. Moving left on by that width makes the
    // frame touch it.
    pen.Draw(ZolMakeArc({0, 0}, 1), left + height / 4, top + height / 2, height / 4);
    left += height / 2;
  }
  // Both cells are squares, and the points come on top of their width. An orientation plane of
  // height 10 at left 0 is 30 wide: point to 5, dividing line at 15, second cell to 25, point to
  // 30. That 30 is also what is returned, so the next part can start behind it.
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
  // Without cells nothing is drawn at all, not even the texts above and below.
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
    // Indicators count from 1 until the first failure. Each one moves right on, so the next
    // indicator and then the inline text stand behind it, half a character apart.
    for (int i = 1; SUCCEEDED(tolerance.GetIndicator(line, i, indicator)); ++i)
      right = DrawIndicator(*indicator, pen, right + gap, top, height);
    ZolIAnnInlineIndication_var indication;
    ZolIDftTextRange_var text;
    tolerance.GetInlineIndication(line, indication);
    // The text range stays null on a line without an indication, and Read then gives an empty
    // text.
    if (indication) indication->GetTextRange(text);
    pen.Write(Read(text), right + gap, top + (height + pen.GetTextSize()) / 2);
  }

  ZolIDftTextRange_var upper, lower;
  tolerance.GetTextRange(0, 0, upper);
  tolerance.GetTextRange(0, 1, lower);
  // Both texts go by their base line. The upper one has its base half a character above the frame;
  // the lower one needs the text size on top of the gap, so that its upper edge, not its base,
  // keeps that distance from the last line.
  pen.Write(Read(upper), 0, -gap);
  pen.Write(Read(lower), 0, lines * height + gap + pen.GetTextSize());
}

}  // namespace

ZOL_REGISTER(ZolToleranceVisu, DataExtension, ZolI2DGeoVisu, "ZolGDTObject");
ZOL_TIE(ZolI2DGeoVisu, ZolToleranceVisu);
