// How welding symbols are drawn: on both sides of the reference line the welds, each between its size and its length; the flag and
// the circle where the leader arrives, and the process behind the tail.

#include <map>

#include "ZolAnnotationVisu.h"
#include "ZolFont.h"
#include "ZolSymbolPen.h"
#include "ZolWeldingLayout.h"
#include "ZolWeldingObject.h"

namespace {

class ZolWeldingVisu : public ZolAnnotationVisu {
  ZOL_CLASS(ZolWeldingVisu);

protected:
  void Draw(ZolAnnotationObject& annotation, ZolAnnotationRep& rep, Zol2DBagRep&) override;
};

/** The lines of the elementary symbols by their codes: from -1 to 1 across, and from the reference line at 0 up to 2. */
std::map<int, std::vector<ZolStroke>> MakeElementary()
{
  const ZolStroke upright = {{-0.4, 0}, {-0.4, 2}};
  const ZolStroke rightFlare = ZolMakeArc({2, 0}, 1.9, -1. / 6, 0.5),
                  leftFlare = ZolMakeArc({-2, 0}, 1.9, 1. / 6);
  const ZolStroke plate = {{-1, 0}, {-1, 1.4}, {1, 1.4}, {1, 0}, {-1, 0}};
  const auto join = [](std::initializer_list<ZolStroke> parts) {
    ZolStroke all;
    for (const ZolStroke& part : parts) all.insert(all.end(), part.begin(), part.end());
    return all;
  };
  return {
      {1, {upright, {{0.4, 0}, {0.4, 2}}}},                    // square
      {2, {{{-1, 2}, {0, 0}, {1, 2}}}},                        // V
      {3, {upright, {{-0.4, 0}, {0.9, 2}}}},                   // bevel
      {4, {{{0, 0}, {0, 0.9}}, {{-1, 2}, {0, 0.9}, {1, 2}}}},  // Y
      {5, {upright, {{-0.4, 0.8}, {0.8, 2}}}},                 // bevel with a broad root
      {6, {{{0, 0}, {0, 0.8}}, join({{{-0.8, 2}}, ZolMakeArc({0, 1.6}, 0.8, 0.5, 0.5), {{0.8, 2}}})}},  // U
      {7, {upright, join({ZolMakeArc({-0.4, 1.8}, 1, 0.25, 0.75), {{0.6, 2}}})}},                       // J
      {8, {{{-0.8, 0}, {-0.8, 1.8}, {1, 0}, {-0.8, 0}}}},  // fillet
      {9,
       {{{-0.3, 0}, {-0.3, 2}}, join({{{0.3, 2}}, ZolMakeArc({1, 0.7}, 0.7, 0.25, 0.5)})}},  // corner flange
      {10,                                                                                   // edge flange
       {join({{{-0.3, 2}}, ZolMakeArc({-1, 0.7}, 0.7, -0.25, 0)}),
        join({{{0.3, 2}}, ZolMakeArc({1, 0.7}, 0.7, 0.25, 0.5)})}},
      {11, {leftFlare, rightFlare}},                                                // flare V
      {12, {{{-0.3, 0}, {-0.3, 1.65}}, rightFlare}},                                // flare bevel
      {13, {ZolMakeArc({0, 0.8}, 0.8)}},                                            // spot
      {14, {ZolMakeArc({0, 0}, 0.9, 0.5)}},                                         // back
      {15, {{{-0.5, 2}, {-0.5, 0}, {0.4, 0}, {0.8, 2}}}},                           // steep bevel
      {16, {{{-0.9, 2}, {-0.5, 0}, {0.5, 0}, {0.9, 2}}}},                           // steep V
      {17, {plate}},                                                                // plug
      {18, {plate}},                                                                // removable backing
      {19, {plate}},                                                                // permanent backing
      {20, {ZolMakeArc({-0.45, 0}, 0.45, 0.5), ZolMakeArc({0.45, 0}, 0.45, 0.5)}},  // surfacing
      {21,
       {{{0, -1}, {0, 1}},
        {{-0.8, -0.8}, {0.8, 0.8}},
        {{-0.8, 0.8}, {0.8, -0.8}}}},                        // spot through both sides
      {24, {{{-0.8, 0}, {0.1, 2}}, {{-0.1, 0}, {0.8, 2}}}},  // scarf
      {25,
       {ZolMakeArc({0, 0.8}, 0.8), {{-0.57, 0.23}, {0.57, 1.37}}, {{-0.57, 1.37}, {0.57, 0.23}}}},  // stud
      {26, {{{-0.5, 0}, {-0.5, 1.7}}, {{0, 0}, {0, 1.7}}, {{0.5, 0}, {0.5, 1.7}}}},                 // edge
  };
}

std::vector<ZolStroke> GetElementary(int code)
{
  static const auto all = MakeElementary();
  const auto found = all.find(code);
  return found == all.end() ? std::vector<ZolStroke>() : found->second;
}

constexpr int Fillet = 8, MeltThru = 27;
/** What stands in the plate of these. */
const char* GetLetters(int code) { return code == 18 ? "MR" : code == 19 ? "M" : ""; }

/** Of the surface, from -1 to 1 across and from 0 up. Flat and flush are one mark; the standards name it differently. */
std::vector<ZolStroke> GetSurface(int code)
{
  enum { Flat = 1, Convex, Concave, Flush, Smooth };
  constexpr double Radius = 1.25, Turns = 0.2952;  // of an arc over the whole width, half a unit high
  switch (code) {
    case Flat:
    case Flush: return {{{-1, 0}, {1, 0}}};
    case Convex: return {ZolMakeArc({0, -0.75}, Radius, Turns, 0.25 - Turns / 2)};
    case Concave: return {ZolMakeArc({0, 1.25}, Radius, Turns, 0.75 - Turns / 2)};
    case Smooth: return {ZolMakeArc({-1, 0.6}, 0.6, 0.25, 0.75), ZolMakeArc({1, 0.6}, 0.6, 0.25, 0.5)};
  }
  return {};
}

/** The letter of a finishing method. */
const char* GetFinishing(int code)
{
  constexpr const char* Letters[] = {"", "C", "F", "G", "H", "M", "R", "U"};
  return code >= 0 && code < static_cast<int>(std::size(Letters)) ? Letters[code] : "";
}

class Pen : public ZolSymbolPen {
public:
  Pen(ZolWeldingObject& welding, const ZolWeldingLayout& layout, ZolAnnotationRep& rep)
      : ZolSymbolPen(welding, rep), _layout(layout), _line(layout.height)
  {}

  /** What is picked: nothing beside a side without welds. */
  void AddGround();
  void DrawLines();
  /** Outwards is upwards (1) or downwards (-1). */
  void DrawSide(const ZolWeldingLayout::Side& side, int outwards);
  void DrawStaggered();
  void DrawTail(bool isOnLeft);
  /** The pennant flies towards the tail. */
  void DrawFieldWeld(double x, bool isTailOnLeft);
  void DrawAllAround(double x) { Draw(ZolMakeArc({0, 0}, 1), x, _line, GetTextSize() * 0.45); }

private:
  /** A text whose nearer edge has this distance from the reference line. */
  void WriteOutwards(const ZolUnicodeString& text, double x, double distance, int outwards)
  {
    Write(text, x, outwards > 0 ? _line - distance : _line + distance + GetTextSize());
  }
  void WriteInMiddle(const ZolUnicodeString& text, double distance, int outwards)
  {
    WriteOutwards(text, _layout.symbol.GetMiddle() - ZolFont::GetTextWidth(text, GetTextSize()) / 2, distance,
                  outwards);
  }
  void DrawSymbols(const ZolWeldingLayout::Row& row, const ZolUnicodeString& plug, int outwards);

  const ZolWeldingLayout& _layout;
  double _line;  // from the top of the box
};

void Pen::AddGround()
{
  const double least = GetTextSize() / 2, top = _line - std::max(least, _layout.above.height),
               bottom = _line + std::max(least, _layout.below.height);
  _rep.AddArea({At(0, top), At(_layout.width, top), At(_layout.width, bottom), At(0, bottom)},
               ZolFillPickOnly);
}

void Pen::DrawLines()
{
  DrawLine(_layout.lineStart, _line, _layout.lineEnd, _line);
  if (!_layout.identificationLine) return;
  // Beside all that stands on it, in whole dashes.
  const double start = _layout.size.left;
  const double length = (_layout.junction.left > start ? _layout.junction.left : _layout.lineEnd) - start;
  constexpr double Dash = 0.65;  // of a dash with its space
  const int count = std::max(2, static_cast<int>(length / (0.8 * GetTextSize())));
  const double step = length / (count - 1 + Dash);
  const double y = _line - _layout.identificationLine * ZolWeldingLayout::SecondLine * GetTextSize();
  for (int i = 0; i < count; ++i) DrawLine(start + i * step, y, start + (i + Dash) * step, y);
}

void Pen::DrawSymbols(const ZolWeldingLayout::Row& row, const ZolUnicodeString& plug, int outwards)
{
  const double unit = GetTextSize() * ZolWeldingLayout::SymbolHeight / 2, x = _layout.symbol.GetMiddle();
  const double base = _line - outwards * row.base;
  for (const ZolStroke& stroke : GetElementary(row.elementary)) Draw(stroke, x, base, unit, outwards * unit);
  if (row.elementary == MeltThru) Fill(ZolMakeArc({0, 0}, 0.9, 0.5), x, base, unit, outwards * unit);
  WriteInMiddle(row.elementary == DftWeldingPlug ? plug : GetLetters(row.elementary),
                row.base + GetTextSize() * 0.1, outwards);

  // The surface lies over the weld: that of a fillet over its slanting side.
  const bool isSlanting = row.elementary == Fillet;
  const ZolMathDirection2D up = isSlanting ? ZolMathDirection2D(1, 1) : ZolMathDirection2D(0, 1);
  const ZolMathPoint2D top =
      isSlanting ? ZolMathPoint2D(0.1, 0.9) : ZolMathPoint2D(0, row.elementary ? 2 : 0);
  const ZolMathPoint2D surface = top + up * (ZolWeldingLayout::Gap * GetTextSize() / unit);
  for (ZolStroke stroke : GetSurface(row.supplementary)) {
    for (ZolMathPoint2D& point : stroke) point = surface + up * point.GetY() - up.Turned90() * point.GetX();
    Draw(stroke, x, base, unit, outwards * unit);
  }
}

void Pen::DrawSide(const ZolWeldingLayout::Side& side, int outwards)
{
  const double character = GetTextSize(), gap = ZolWeldingLayout::Gap * character;
  for (const ZolWeldingLayout::Row& row : side.rows) {
    DrawSymbols(row, side.plug, outwards);
    WriteInMiddle(GetFinishing(row.finishing), row.finishingBase, outwards);
    // The size ends at the symbol, the length begins behind it.
    const double width = ZolFont::GetTextWidth(row.size, character);
    WriteOutwards(row.size, _layout.size.left + _layout.size.width - width, row.base + gap, outwards);
    WriteOutwards(row.length, _layout.length.left, row.base + gap, outwards);
  }
  WriteOutwards(side.staggered, _layout.pitch.left, side.rows[0].base + gap, outwards);
  WriteInMiddle(side.text, side.top + gap, outwards);
}

void Pen::DrawStaggered()
{
  if (!_layout.isStaggered) return;
  const ZolStroke mark = {{-1, 2}, {1, 2}, {-1, -2}, {1, -2}};
  Draw(mark, _layout.stagger.GetMiddle(), _line, GetTextSize() / 2);
}

void Pen::DrawTail(bool isOnLeft)
{
  if (!_layout.hasTail) return;
  const double character = GetTextSize(), way = isOnLeft ? -character : character;
  const double end = isOnLeft ? _layout.lineStart : _layout.lineEnd;
  for (const double side : {-character, character}) DrawLine(end, _line, end + way, _line + side);
  const double height = ZolWeldingLayout::LineDistance * character;
  double y = _line - height * static_cast<double>(_layout.process.size()) / 2;
  for (const ZolUnicodeString& line : _layout.process) {
    y += height;
    const double width = ZolFont::GetTextWidth(line, character);
    const double start = end + way * 1.2;
    Write(line, isOnLeft ? start - width : start, y - (height - character) / 2);
  }
}

void Pen::DrawFieldWeld(double x, bool isTailOnLeft)
{
  constexpr double Top = ZolWeldingLayout::FlagHeight, Low = Top - 1.2;
  const ZolStroke pennant = {{0, Low}, {0, Top}, {isTailOnLeft ? -1. : 1., (Low + Top) / 2}};
  Draw({{0, 0}, {0, Top}}, x, _line, GetTextSize());
  Fill(pennant, x, _line, GetTextSize(), GetTextSize());
}

void ZolWeldingVisu::Draw(ZolAnnotationObject& annotation, ZolAnnotationRep& rep, Zol2DBagRep&)
{
  auto& welding = static_cast<ZolWeldingObject&>(annotation);
  const bool isLedFromRight = welding.IsLedFromRight();
  const ZolWeldingLayout layout(welding, isLedFromRight);
  Pen pen(welding, layout, rep);
  pen.AddGround();
  pen.DrawLines();
  pen.DrawSide(layout.above, 1);
  pen.DrawSide(layout.below, -1);
  pen.DrawStaggered();
  pen.DrawTail(isLedFromRight);

  unsigned char isAllAround = 0;
  welding.GetAllAround(isAllAround);
  const double start = isLedFromRight ? layout.lineEnd : layout.lineStart;
  if (layout.isFieldWeld) pen.DrawFieldWeld(start, isLedFromRight);
  if (isAllAround) pen.DrawAllAround(start);
}

}  // namespace

ZOL_REGISTER(ZolWeldingVisu, DataExtension, ZolI2DGeoVisu, "ZolWeldingObject");
ZOL_TIE(ZolI2DGeoVisu, ZolWeldingVisu);
