/*
 * Turns paths, splines and texts into a list of recorded calls for a ZolPrintGenerator, which get
 * their scale and offset only when they are run with a ZolPrintPlace. Colours, pen and text
 * attributes are recorded only when they change, so the calls must run in the order in which they
 * were recorded. Beside the calls the writer keeps the box of what was drawn, from which FrameAll
 * sets the frame. Numbers, elements and pairs of filled parts are counted over the whole life of
 * the writer, and going beyond a limit throws ZolRefusedFile.
 */
#include "ZolVectorWriter.h"

#include <algorithm>

#include "ZolFont.h"
#include "ZolPrintGenerator.h"
#include "ZolVectorReaders.h"

typedef ZolVectorPath::Piece Piece;

namespace {

constexpr int DrawIndex = 1, FillIndex = 2;  // in the generator's table of colours

void AddPoint(std::vector<float>& points, const ZolMathPoint2D& point)
{
  points.push_back(static_cast<float>(point.GetX()));
  points.push_back(static_cast<float>(point.GetY()));
}

// Works on a copy, so the recorded points stay unscaled and a call can run again at another place.
// Even indices are x and odd ones y: with scale 2 and offset (10, 20), the point (3, 4) becomes
// (16, 28).
std::vector<float> Place(std::vector<float> points, const ZolPrintPlace& place)
{
  for (std::size_t i = 0; i < points.size(); ++i)
    points[i] = points[i] * place.scale + (i % 2 ? place.y : place.x);
  return points;
}

ZolMathPoint2D Between(const ZolMathPoint2D& a, const ZolMathPoint2D& b, double t) { return a + (b - a) * t; }

/** How far a curve turns, in radians, up to two half turns. */
double GetTurn(const ZolMathPoint2D& start, const Piece& curve)
{
  const ZolMathVector2D sides[] = {curve.points[0] - start, curve.points[1] - curve.points[0],
                                   curve.end - curve.points[1]};
  ZolMathVector2D former;
  double turn = 0;
  for (const ZolMathVector2D& side : sides) {
    // A control point that lies on its neighbour gives a side without direction. Skipping it keeps
    // the last real direction for the next comparison.
    if (side.Norm() == 0) continue;
    turn += std::abs(former.GetAngleTo(side));
    former = side;
  }
  return turn;
}

/** The curve in pieces that turn little, for those who only look at the places on it. */
void AddCurve(std::vector<float>& chain, ZolMathPoint2D start, Piece curve)
{
  // At most 18 degrees for a piece, as long as 16 pieces suffice: a turn of 1 radian gives 3.2,
  // hence 4 pieces. Even a nearly straight curve gets 2.
  constexpr double LargestTurn = ZolPI / 10;
  for (int left = std::clamp(static_cast<int>(std::ceil(GetTurn(start, curve) / LargestTurn)), 2, 16);
       left > 0; --left) {
    // Cuts the first piece off what is left of the curve. With 4 pieces t is 1/4, 1/3, 1/2 and 1,
    // which are equal steps of the whole curve's parameter.
    const double t = 1.0 / left;
    const ZolMathPoint2D a = Between(start, curve.points[0], t),
                         b = Between(curve.points[0], curve.points[1], t),
                         c = Between(curve.points[1], curve.end, t), ab = Between(a, b, t),
                         bc = Between(b, c, t), middle = Between(ab, bc, t);
    // Three points for a piece, two controls and its end. The start is left to the caller, so that
    // pieces can be chained without doubling it.
    AddPoint(chain, a);
    AddPoint(chain, ab);
    // The last piece takes the given end itself, so rounding in the repeated cuts leaves no gap
    // before what follows.
    AddPoint(chain, left > 1 ? middle : curve.end);
    start = middle;
    curve.points[0] = bc;
    curve.points[1] = c;
  }
}

/** The directions in which a piece begins and ends. */
ZolMathVector2D GetFirstDirection(const ZolMathPoint2D& start, const Piece& curve)
{
  // A control point on the start shows no direction, so the next one decides, and at last the
  // chord.
  for (const ZolMathPoint2D& point : {curve.points[0], curve.points[1]})
    if (point != start) return point - start;
  return curve.end - start;
}
ZolMathVector2D GetLastDirection(const ZolMathPoint2D& start, const Piece& curve)
{
  for (const ZolMathPoint2D& point : {curve.points[1], curve.points[0]})
    if (point != curve.end) return curve.end - point;
  return curve.end - start;
}

/** The closed outline of a part, as corners. */
std::vector<float> GetOutline(const ZolVectorPath::Part& part)
{
  std::vector<float> corners;
  AddPoint(corners, part.start);
  ZolMathPoint2D start = part.start;
  for (const Piece& piece : part.pieces) {
    if (piece.kind == Piece::Curve) {
      std::vector<float> chain;
      AddCurve(chain, start, piece);
      // A piece takes six numbers in the chain, and its end is the last two: two pieces give
      // corners at 4 and 10. The control points are left out, as they need not lie on the curve.
      for (std::size_t i = 4; i + 1 < chain.size(); i += 6)
        corners.insert(corners.end(), {chain[i], chain[i + 1]});
    } else if (piece.kind == Piece::Arc) {
      constexpr int StepsPerTurn = 48;
      // More than one turn would only run over the same corners again.
      const double turn = std::clamp(piece.to - piece.from, -2 * ZolPI, 2 * ZolPI);
      // A half turn gives 24 steps. There is at least one, so that even an arc without any turn
      // adds its end.
      const int steps = std::max(1, static_cast<int>(std::ceil(std::abs(turn) / (2 * ZolPI) * StepsPerTurn)));
      for (int i = 1; i <= steps; ++i) AddPoint(corners, piece.PointAt(piece.from + turn * i / steps));
    } else {
      AddPoint(corners, piece.end);
    }
    start = piece.end;
  }
  return corners;
}

}  // namespace

void ZolVectorWriter::Call(ZolPrintCall call, std::size_t numbers, std::size_t elements)
{
  constexpr std::size_t MostElements = 200'000, MostNumbers = 20'000'000;
  _numberCount += numbers;
  _elementCount += elements;
  // Tested before the call is stored, so a refused call never enters the list.
  if (_elementCount > MostElements || _numberCount > MostNumbers) throw ZolRefusedFile();
  _calls.push_back(std::move(call));
}

void ZolVectorWriter::Include(const ZolMathPoint2D& point)
{
  _hasDrawn = true;
  _lowest = {std::min(_lowest.GetX(), point.GetX()), std::min(_lowest.GetY(), point.GetY())};
  _highest = {std::max(_highest.GetX(), point.GetX()), std::max(_highest.GetY(), point.GetY())};
}

bool ZolVectorWriter::FrameAll()
{
  // The box covers only what was passed to Include. When that was nothing, the result is false and
  // the frame comes from the bounds as they were at first.
  SetFrame(_lowest, _highest);
  return _hasDrawn;
}

// ---- lines

void ZolVectorWriter::SelectDrawColor(const Color& color)
{
  // Lines and texts share this colour, so both must select it here; otherwise the remembered
  // colour would no longer be the one in force in the generator.
  if (color == _drawColor) return;
  _drawColor = color;
  Call([color](ZolPrintGenerator& generator, const ZolPrintPlace&) {
    generator.DefineColor(DrawIndex, static_cast<float>(color.r), static_cast<float>(color.g),
                          static_cast<float>(color.b));
    generator.SelectDrawColor(DrawIndex);
  });
}

void ZolVectorWriter::SelectPen(const Pen& pen)
{
  SelectDrawColor(pen.color);
  // A width that is not finite leaves the former one in force. It must not be remembered either:
  // NaN differs from itself, so the comparison would never settle.
  if (pen.width != _penWidth && std::isfinite(pen.width)) {
    _penWidth = pen.width;
    Call([width = static_cast<float>(pen.width)](ZolPrintGenerator& generator, const ZolPrintPlace&) {
      generator.SetDrawWidth(width);
    });
  }
  if (pen.lineType != _lineType) {
    _lineType = pen.lineType;
    Call([type = pen.lineType](ZolPrintGenerator& generator, const ZolPrintPlace&) {
      generator.SetLineStyle(type);
    });
  }
}

void ZolVectorWriter::Stroke(const Spline& spline, const Pen& pen)
{
  const auto isFinite = [](double number) { return std::isfinite(number); };
  // One bad number drops the whole spline, before the pen or the box has changed. The knots must
  // not descend.
  const bool isSound = std::ranges::all_of(spline.points, ZolIsOnPaper) &&
                       std::ranges::all_of(spline.knots, isFinite) && std::ranges::is_sorted(spline.knots) &&
                       std::ranges::all_of(spline.weights, isFinite) && isFinite(spline.from) &&
                       isFinite(spline.to);
  if (!isSound) return;
  SelectPen(pen);
  Points points;
  for (const ZolMathPoint2D& point : spline.points) {
    // The control points go into the box, not the curve itself, so the box may be larger than what
    // is seen.
    Include(point);
    AddPoint(points, point);
  }
  const std::size_t count = points.size() + spline.knots.size() + spline.weights.size();
  Call(
      [order = spline.order, points, knots = Points(spline.knots.begin(), spline.knots.end()),
       weights = Points(spline.weights.begin(), spline.weights.end()), from = static_cast<float>(spline.from),
       to = static_cast<float>(spline.to)](ZolPrintGenerator& generator, const ZolPrintPlace& place) {
        // The number of points is taken from the weights, so each control point needs a weight of
        // its own.
        generator.DrawNurbs(order, Place(points, place).data(), static_cast<int>(weights.size()),
                            knots.data(), static_cast<int>(knots.size()), from, to, weights.data());
      },
      count);
}

/** Draws one part of a path, with as few calls as possible: lines that follow each other go together, and so do curves. */
class ZolVectorWriter::Outline {
public:
  Outline(ZolVectorWriter& writer, const ZolMathPoint2D& start) : _writer(writer), _end(start)
  {
    writer.Include(start);
  }
  void Add(const Piece& piece)
  {
    _writer.Include(piece.end);
    // A curve that hardly turns joins the lines around it and needs no call of its own.
    if (piece.kind == Piece::Curve && GetTurn(_end, piece) > 1e-4) {
      DrawCurve(piece);
    } else if (piece.kind == Piece::Arc) {
      // What is still gathered must be recorded before the arc, to keep the order of the path.
      Finish();
      _writer.DrawArc(piece);
    } else {
      DrawLineTo(piece.end);
    }
    // Only now, because the drawing methods above read it as the start of the piece.
    _end = piece.end;
  }
  void Close(const ZolMathPoint2D& start)
  {
    // A part that already ends at its start gets no tiny closing line.
    if (_end.DistanceTo(start) > 1e-6) DrawLineTo(start);
  }
  // Must be called after the last piece, as nothing else records what is still gathered. At most
  // one of the two chains holds points, since beginning one finishes the other.
  void Finish()
  {
    FinishLine();
    FinishCurve();
  }

private:
  void DrawLineTo(const ZolMathPoint2D& end)
  {
    FinishCurve();
    // Without this a line of no length could enter the chain. A chain that is begun therefore has
    // at least two points, on which DrawPolyline relies.
    if (end == _end) return;
    if (_line.empty()) AddPoint(_line, _end);
    AddPoint(_line, end);
  }
  void DrawCurve(const Piece& piece)
  {
    FinishLine();
    constexpr double Corner = 0.1;
    // Curves share a chain only where they meet smoothly, within about 6 degrees; at a sharper
    // corner a new chain begins. A direction left from an earlier chain does no harm, as finishing
    // an empty one does nothing.
    if (std::abs(_direction.GetAngleTo(GetFirstDirection(_end, piece))) > Corner) FinishCurve();
    if (_curve.empty()) AddPoint(_curve, _end);
    AddCurve(_curve, _end, piece);
    _direction = GetLastDirection(_end, piece);
  }
  void FinishLine() { _writer.DrawPolyline(std::exchange(_line, {})); }
  void FinishCurve()
  {
    if (_curve.empty()) return;
    // Read before the chain is moved into the call, because the order in which arguments are
    // evaluated is not fixed. Two pieces make 2 + 12 = 14 numbers, and 14 / 6 counts them as 2
    // elements.
    const std::size_t count = _curve.size();
    _writer.Call(
        [points = std::exchange(_curve, {})](ZolPrintGenerator& generator, const ZolPrintPlace& place) {
          generator.DrawPolyBezier(static_cast<int>(points.size() / 2), Place(points, place).data());
        },
        count, count / 6);
  }

  ZolVectorWriter& _writer;
  ZolMathPoint2D _end;
  Points _line, _curve;
  ZolMathVector2D _direction;  // in which the curve has arrived
};

void ZolVectorWriter::Stroke(const ZolVectorPath& path, const Pen& pen)
{
  // A path with a single bad place is dropped as a whole.
  if (!path.IsSound()) return;
  SelectPen(pen);
  for (const ZolVectorPath::Part& part : path.GetParts()) {
    Outline outline(*this, part.start);
    for (const Piece& piece : part.pieces) outline.Add(piece);
    if (part.isClosed) outline.Close(part.start);
    outline.Finish();
  }
}

void ZolVectorWriter::DrawPolyline(const Points& points)
{
  if (points.empty()) return;
  Call(
      [points](ZolPrintGenerator& generator, const ZolPrintPlace& place) {
        const Points placed = Place(points, place);
        // More than four numbers are more than two points; a single line goes by MoveTo and
        // LineTo.
        if (placed.size() > 4)
          return generator.DrawPolyline(static_cast<int>(placed.size() / 2), placed.data());
        generator.MoveTo(placed[0], placed[1]);
        generator.LineTo(placed[2], placed[3]);
      },
      points.size());
}

void ZolVectorWriter::DrawArc(const Piece& arc)
{
  // Places between the ends widen the box where the arc bulges. Outline includes the ends
  // themselves.
  for (int i = 1; i < 16; ++i) Include(arc.PointAt(arc.from + (arc.to - arc.from) * i / 16));
  // The radii at right angles are the half axes: the first lies at this angle of the arc's own.
  ZolMathVector2D u = arc.points[1] - arc.points[0], v = arc.points[2] - arc.points[0];
  const double size = std::max(u.Norm(), v.Norm());
  // Round means radii of equal length at right angles, within a tolerance that grows with their
  // size.
  const bool isRound = std::abs(u.Norm2() - v.Norm2()) + std::abs(u * v) <= 1e-6 * size * size;
  // Radii (1, 0) and (0.6, 0.8) are equally long with the product 0.6, so the turn is 45 degrees.
  // The half axes become about 1.26 and 0.63 long, and are at right angles.
  const double turn = isRound ? 0 : std::atan2(2 * (u * v), u.Norm2() - v.Norm2()) / 2;
  const ZolMathVector2D first = u * std::cos(turn) + v * std::sin(turn),
                        second = v * std::cos(turn) - u * std::sin(turn);
  double from = arc.from - turn, to = arc.to - turn;
  // The generator learns only the lengths and the rotation, not to which side the second axis
  // points. When it lies clockwise of the first, the angles change their sign instead.
  if ((first ^ second) < 0) from = -from, to = -to;
  if (to < from) std::swap(from, to);
  // An arc that lacks a full turn only by rounding is made full, and a longer one is cut to a
  // single turn.
  if (to - from > 2 * ZolPI - 1e-9) to = from + 2 * ZolPI;
  const double rotation = std::atan2(first.GetY(), first.GetX());
  // The call for a circle takes no rotation, so it goes into the angles: with the first radius
  // pointing up, 0 to 90 degrees become 90 to 180.
  if (isRound) from += rotation, to += rotation;
  // From a start in the first turn.
  const double start = from - 2 * ZolPI * std::floor(from / (2 * ZolPI) + 1e-9);
  const auto number = [](double value) { return static_cast<float>(value); };
  Call([centre = ZolMathPoint2Df(arc.points[0]), radius1 = number(first.Norm()),
        radius2 = number(second.Norm()), from = number(start), to = number(start + to - from),
        rotation = number(rotation), isRound](ZolPrintGenerator& generator, const ZolPrintPlace& place) {
    const float x = centre.GetX() * place.scale + place.x, y = centre.GetY() * place.scale + place.y;
    if (isRound)
      generator.DrawArcCircle(x, y, radius1 * place.scale, from, to);
    else
      generator.DrawArcEllipse(x, y, radius1 * place.scale, radius2 * place.scale, from, to, rotation);
  });
}

// ---- areas and texts

void ZolVectorWriter::Fill(const ZolVectorPath& path, const Color& color)
{
  if (!path.IsSound()) return;
  std::vector<int> counts;
  Points points;
  for (const ZolVectorPath::Part& part : path.GetParts()) {
    const Points outline = GetOutline(part);
    // Fewer than three corners enclose nothing.
    if (outline.size() < 6) continue;
    for (std::size_t i = 0; i < outline.size(); i += 2) Include({outline[i], outline[i + 1]});
    counts.push_back(static_cast<int>(outline.size() / 2));
    points.insert(points.end(), outline.begin(), outline.end());
  }
  if (counts.empty()) return;
  if (color != _fillColor) {
    _fillColor = color;
    Call([color](ZolPrintGenerator& generator, const ZolPrintPlace&) {
      generator.DefineColor(FillIndex, static_cast<float>(color.r), static_cast<float>(color.g),
                            static_cast<float>(color.b));
      generator.SelectFillColor(FillIndex);
    });
  }
  const bool isWhite = std::min({color.r, color.g, color.b}) > 0.999;
  // Who fills them compares each with all others.
  const std::size_t count = points.size(), partCount = counts.size();
  constexpr double MostPairs = 1e9;
  // Adds the square of the number of parts for each filled path: 30,000 parts cost 9e8 and pass
  // once, but a second such path is refused.
  _pairCount += double(partCount) * double(partCount);
  if (_pairCount > MostPairs) throw ZolRefusedFile();
  Call(
      [counts, points = std::move(points), isWhite](ZolPrintGenerator& generator,
                                                    const ZolPrintPlace& place) {
        // Decided only when the call runs, since it depends on the place. White areas still count
        // for the box and the limits.
        if (isWhite && !place.printsWhite) return;
        generator.FillArea(static_cast<int>(counts.size()), counts.data(), Place(points, place).data());
      },
      count, partCount);
}

void ZolVectorWriter::SetTextAttribute(int attribute, double value)
{
  const auto known = std::ranges::find(_textAttributes, attribute, &std::pair<int, double>::first);
  // The remembered values are unscaled, so the comparison does not depend on the place.
  if (known != _textAttributes.end() && known->second == value) return;
  if (known != _textAttributes.end())
    known->second = value;
  else
    _textAttributes.emplace_back(attribute, value);
  const bool isLength = attribute == ZolPrintGenerator::Height;
  Call([attribute, isLength, value = static_cast<float>(value)](ZolPrintGenerator& generator,
                                                                const ZolPrintPlace& place) {
    generator.SetTextAttribute(attribute, isLength ? value * place.scale : value);
  });
}

void ZolVectorWriter::Write(const Text& text, const Color& color)
{
  constexpr double Largest = 1e4;
  // The comparisons also turn away a height that is not a number.
  const bool isSound = ZolIsOnPaper(text.place) && text.height > 0 && text.height < Largest &&
                       std::isfinite(text.angle) && !text.string.IsEmpty();
  if (!isSound) return;
  // Only the reference point enters the box; the extent of the letters does not.
  Include(text.place);
  SelectDrawColor(color);
  SetTextAttribute(ZolPrintGenerator::Height, text.height);
  SetTextAttribute(ZolPrintGenerator::Angle, text.angle * ZolRadianToDegree);
  enum { Normal = 26, Bold = 27, ItalicAngle = 15 };
  SetTextAttribute(ZolPrintGenerator::Weight, text.isBold ? Bold : Normal);
  SetTextAttribute(ZolPrintGenerator::Slant, text.isItalic ? ItalicAngle : 0);
  // The box of a text ends below its base line.
  const bool onBaseLine = text.level == Text::BaseLine;
  // At right angles to the writing: (0, -1) at angle 0, and (1, 0) after a quarter turn.
  const ZolMathVector2D down(std::sin(text.angle), -std::cos(text.angle));
  const ZolMathPoint2Df place(onBaseLine ? text.place + down * (-ZolFont::Descent * text.height)
                                         : text.place);
  // Text on its base line is aligned by the bottom of its box, which is why its place was shifted
  // by the descent above. Both must change together.
  SetTextAttribute(ZolPrintGenerator::Alignment,
                   31 + 4 * text.side + (onBaseLine ? Text::Bottom : text.level));
  Call(
      [place, string = text.string](ZolPrintGenerator& generator, const ZolPrintPlace& paper) {
        generator.DrawGeometricText(place.GetX() * paper.scale + paper.x,
                                    place.GetY() * paper.scale + paper.y, string);
      },
      text.string.GetLengthInChar());
}
