/*
 * The constructor lets a short-lived Draftsman fill lines and ends from the present state of a
 * dimension. It settles the symbols first, because a symbol outside lengthens the dimension line,
 * and then draws that line, the leader part and the extension lines. Each stroke passes through
 * Add, which cuts out the interruptions and the value. Sizes on the sheet are multiplied by the
 * millimetre of the view before they meet view coordinates.
 */
#include "ZolDimensionDrawing.h"

#include <algorithm>

#include "ZolDimensionKinds.h"
#include "ZolDimensionObject.h"
#include "ZolDimensionSystemObject.h"

namespace {

// Lengths on the sheet.
constexpr double SymbolSize = ZolDimensionDrawing::SymbolSize;
constexpr double Tail = 2 * SymbolSize;  // of a line that goes on beyond what it measures
constexpr double RoomForSymbols = 3 * SymbolSize;
// Outlines of other curves and round extension lines are divided in the same way; a straight line
// takes a single chord.
constexpr int Chords = 64;  // of an arc

/** A line by a parameter that does not fall along it. */
struct Vertex {
  double at;
  ZolMathPoint2D point;
};
typedef std::vector<Vertex> Path;
typedef std::pair<double, double> Gap;

// Gives the corners of the path between two parameters, with the cut places as ends. On a path
// with vertices at 0, 10 and 20, the slice from 4 to 15 has points at 4, 10 and 15.
std::vector<ZolMathPoint2D> Slice(const Path& path, double from, double to)
{
  std::vector<ZolMathPoint2D> points;
  for (std::size_t i = 1; i < path.size(); ++i) {
    const Vertex &a = path[i - 1], &b = path[i];
    if (b.at < from || a.at > to) continue;
    const auto place = [&](double at) {
      // A segment without extent in the parameter would divide by zero; its end is taken.
      const double way = b.at > a.at ? (std::clamp(at, a.at, b.at) - a.at) / (b.at - a.at) : 1;
      return a.point + (b.point - a.point) * way;
    };
    if (points.empty()) points.push_back(place(from));
    points.push_back(place(to));
  }
  return points;
}

class Draftsman {
public:
  Draftsman(ZolDimensionObject& dimension, ZolDimensionDrawing& drawing)
      : _dimension(dimension),
        _record(dimension.GetRecord()),
        _figure(dimension.GetFigure()),
        _value(dimension.GetBox()),
        _valueShift(dimension.GetValueShift(_record.valueShift)),
        _millimetre(ZolViewMeasure::Of(dimension).millimetre),
        _drawing(drawing)
  {}

  void Draw()
  {
    DrawMainLine();
    DrawSecondaryPart();
    if (_dimension.HasExtensionLine(0)) DrawExtension(ZolDimensionFirstExtension, 0);
    if (_dimension.HasExtensionLine(1)) DrawExtension(ZolDimensionSecondExtension, 1);
  }

private:
  // ---- the dimension line

  void DrawMainLine()
  {
    // Both ends are shifts along the line from its middle, which GetPointAt turns into points.
    const auto [from, to] = _dimension.GetLineExtent();
    PlaceSymbols(from, to);
    const double tail = Tail * _millimetre;
    double start = from, end = to;
    // With a millimetre of 1, a line from -10 to 10 then begins at -16.
    if (_drawing.ends[0].isOutside || IsHalfShown()) start -= tail;
    if (_drawing.ends[1].isOutside) end += tail;
    if (_record.lineRepresentation == ZolDimensionObject::PlainLine) {
      // The line reaches under a value that stands beside it.
      const ZolMathVector2D along = _figure.GetDirectionAt(_valueShift);
      // Half the extent of the value box in the direction of the line, however the box is turned.
      // A box 8 wide that lies along the line and stands at 14 carries a line ending at 10 on to
      // 18.
      const double half = (std::abs(_value.width * along) + std::abs(_value.height * along)) / 2;
      if (_valueShift < from) start = std::min(start, _valueShift - half);
      if (_valueShift > to) end = std::max(end, _valueShift + half);
    } else if (_record.lineRepresentation != ZolDimensionObject::ValueOnLeader) {
      // A negative bend changes nothing, as the line never ends before what it measures.
      end = std::max(end, to + _record.bend);
    }
    // This path runs from the begin point, so the start worked out above is not used for it.
    if (_record.beginPoint) {
      Add(ZolDimensionMainLine, GetForeshortenedPath(end));
      return;
    }
    const int chords = _figure.shape == ZolDimensionFigure::Straight ? 1 : Chords;
    Path path;
    for (int i = 0; i <= chords; ++i) {
      const double at = start + (end - start) * i / chords;
      path.push_back({at, _figure.GetPointAt(at)});
    }
    Add(ZolDimensionMainLine, path);
  }

  /** Then the line begins a little beyond the middle of what it measures. */
  bool IsHalfShown() const
  {
    return _record.layout.isHalf || (ZolIsDiameterType(_record.type) && _figure.d1 == _figure.e3);
  }

  // Decides for both ends whether a symbol stands there, on which side of the tip and in which
  // direction. A dimension that is alone has its one symbol at the second end.
  void PlaceSymbols(double from, double to)
  {
    typedef ZolDimensionObject Object;
    const bool isCumulated = SUCCEEDED(_dimension.IsCumulated());
    const bool isAlone =
        _record.symbolCount == 1 || _record.layout.isHalf || _record.beginPoint || isCumulated;
    const double size = SymbolSize * _millimetre;
    // From a value behind the centre a long line comes to a short radius.
    const double start = isAlone && _figure.hasRoundExtensions ? std::min(from, _valueShift) : from;
    // The room needed on the sheet is 3.6 for a cumulated length, 4.5 for a single symbol and 9
    // for two.
    const double room = isCumulated ? 1.2 * size : isAlone ? 1.5 * size : RoomForSymbols * _millimetre;
    const bool isTight = to - start < room - 1e-6 * _millimetre;  // the same however the line is turned
    // A radius then points at the curve from the value's side; the two symbols of a diameter go together.
    const bool isValueBehind = isAlone && ZolIsCenterType(_record.type) && _valueShift > to;
    const int state = _record.symbolState;
    const bool isAutomatic = state == Object::AutomaticSymbols, areBothOutside = state == Object::BothOutside;
    auto& [first, second] = _drawing.ends;
    first.hasSymbol = !isAlone;
    first.isOrigin = isCumulated;
    first.isOutside = !isAlone && (isAutomatic ? isTight : areBothOutside || state == Object::FirstOutside);
    second.hasSymbol = true;
    // The place of the value matters only in the automatic state; a state chosen by the user is
    // followed even when the line is too short.
    second.isOutside =
        isAutomatic ? isTight || isValueBehind : areBothOutside || state == Object::SecondOutside;
    first.tip = _record.beginPoint.value_or(_figure.GetPointAt(from));
    second.tip = _figure.GetPointAt(to);
    // Only symbols that were put outside for want of room can be shared with a neighbour. A shared
    // end is then no longer outside, so the line gets no tail there.
    if (isAutomatic && isTight) {
      for (auto& end : _drawing.ends) end.isShared = IsShared(end.tip);
      for (auto& end : _drawing.ends) end.isOutside = end.isOutside && !end.isShared;
    }
    // Along the chord that a symbol spans, so that it lies on a bent line.
    first.direction =
        _figure.GetPointAt(from) - _figure.GetPointAt(first.isOutside ? from - size : from + size);
    // A symbol points at its tip from one symbol length away: from inside the line it points
    // outwards, from outside it points back towards the line.
    second.direction = second.tip - _figure.GetPointAt(second.isOutside ? to + size : to - size);
  }

  /** The symbols of two short lengths would lie upon each other. */
  bool IsShared(const ZolMathPoint2D& tip) const
  {
    // Without a system there are no neighbours and nothing is shared. A neighbour counts when its
    // own line is shorter than the room for two symbols and one of its ends coincides with the
    // tip.
    const ZolDimensionSystemObject* const system = _dimension.GetSystemObject();
    const auto isShort = [&](const ZolDimensionObject* neighbour) {
      const auto [from, to] = neighbour->GetLineExtent();
      const ZolDimensionFigure line = neighbour->GetFigure();
      const double distance =
          std::min(tip.DistanceTo(line.GetPointAt(from)), tip.DistanceTo(line.GetPointAt(to)));
      return to - from < RoomForSymbols * _millimetre && distance < ZolGetDefaultTolerance();
    };
    return system && std::ranges::any_of(system->GetNeighbours(_dimension), isShort);
  }

  /** The begin point lies beside the line that it stands for: the line steps aside half-way. */
  Path GetForeshortenedPath(double last) const
  {
    const ZolMathPoint2D begin = *_record.beginPoint, end = _figure.GetPointAt(last);
    const ZolMathVector2D along = _figure.direction;
    const double length = (end - begin) * along;
    const ZolMathVector2D aside = end - begin - along * length;
    // The step takes half of the sideways distance, but at most half of the length, and keeps the
    // sign of the length. From (0, 0) to (10, 4) along the x axis it is 2, and the line runs by
    // (4, 0) and (6, 4).
    const double step = std::copysign(std::min(aside.Norm() / 2, std::abs(length) / 2), length);
    const ZolMathPoint2D before = begin + along * (length - step) / 2;
    return {{0, begin}, {1, before}, {2, before + along * step + aside}, {3, end}};
  }

  void DrawSecondaryPart()
  {
    if (_record.lineRepresentation == ZolDimensionObject::PlainLine) return;
    // The record keeps the leader as a vector, so its end moves along when the start does.
    const ZolMathPoint2D start = _dimension.GetLeaderStart(), end = start + _record.leader;
    if (_record.lineRepresentation != ZolDimensionObject::ValueOnLeader) {
      Add(ZolDimensionSecondaryPart, {{0, start}, {1, end}});
      return;
    }
    // To the nearer end of a line under the value.
    ZolMathPoint2D near = end - _value.width / 2, far = end + _value.width / 2;
    // Otherwise the leader would run along under the value to its far end.
    if (start.DistanceTo(far) < start.DistanceTo(near)) std::swap(near, far);
    Add(ZolDimensionLeaderStart, {{0, start}, {1, near}});
    Add(ZolDimensionLeaderAtValue, {{0, near}, {1, far}});
  }

  // ---- extension lines

  /** From the blanking to the overrun, without its interruptions. */
  void DrawExtension(int part, int line)
  {
    const ZolExtensionPath extension(_figure, line);
    // Distances on an extension line count from its anchor at the element towards the dimension
    // line.
    const double length = extension.GetLength();
    if (length <= ZolGetDefaultTolerance()) return;
    const auto [from, to] = _dimension.GetExtensionLimits(line);
    // The blanking may use up a short line altogether.
    if (to <= from) return;

    Path path{{from, extension.PointAt(from)}};
    if (const auto funnel = _dimension.GetFunnel(line)) {
      const double width = _dimension.GetFunnelWidth(line), angle = funnel->angle * ZolDegreeToRadian;
      // The funnel begins its height before the dimension line, but not before the line itself.
      // With a length of 20, a height of 5, a width of 4 and 45 degrees, the line leaves its
      // course at 15 and is 4 aside at 19.
      const double bend = std::max(length - funnel->height * _millimetre, from);
      // At a right angle the line steps straight aside. A flatter one needs more way, which is cut
      // off at the dimension line.
      const double step = std::abs(std::cos(angle)) < 1e-9 ? 0 : std::abs(width / std::tan(angle));
      const double end = std::min(bend + step, length);
      const ZolMathVector2D aside = _figure.direction * width;
      path.insert(path.end(), {{bend, extension.PointAt(bend)},
                               {end, extension.PointAt(end) + aside},
                               {to, extension.PointAt(to) + aside}});
    } else {
      const int chords = extension.IsRound() ? Chords : 1;
      for (int i = 1; i <= chords; ++i) {
        const double at = from + (to - from) * i / chords;
        path.push_back({at, extension.PointAt(at)});
      }
    }
    std::vector<Gap> gaps;
    // The record counts extension lines from 1, this function from 0.
    for (const ZolDimensionRecord::Gap& gap : _record.gaps)
      if (gap.line == line + 1) gaps.emplace_back(gap.from, gap.to);
    Add(part, path, gaps);
  }

  // ---- strokes

  /** Every line leaves out the value. */
  void Add(int part, const Path& path, std::vector<Gap> gaps = {})
  {
    // A segment through the value adds a gap in the path's own parameter, so that it can be sorted
    // together with the interruptions laid down in the record.
    for (std::size_t i = 1; i < path.size(); ++i) {
      const Vertex &a = path[i - 1], &b = path[i];
      double in = 0, out = 1;
      // An extension line may pass close by: a value that just fits stands between two of them.
      const bool isExtension = part == ZolDimensionFirstExtension || part == ZolDimensionSecondExtension;
      const double clearance = isExtension ? 0 : ZolDimensionDrawing::Clearance * _millimetre;
      if (!CrossesValue(a.point, b.point, clearance, in, out)) continue;
      gaps.emplace_back(a.at + (b.at - a.at) * in, a.at + (b.at - a.at) * out);
    }
    const double last = path.back().at;
    double from = path.front().at;
    // An empty gap at the end lets the loop draw the last stroke too. On a path from 0 to 20, the
    // gaps 4 to 6 and 9 to 12 leave strokes from 0 to 4, 6 to 9 and 12 to 20.
    gaps.emplace_back(last, last);
    std::ranges::sort(gaps);
    for (const auto& [start, end] : gaps) {
      if (start > from) _drawing.lines.push_back({part, Slice(path, from, std::min(start, last))});
      // The greater end counts, so a gap that lies within an earlier one does not open the line
      // again.
      from = std::max(from, end);
    }
  }

  /** Where a segment runs through the value: 0 at its start, 1 at its end. */
  bool CrossesValue(const ZolMathPoint2D& a, const ZolMathPoint2D& b, double clearance, double& in,
                    double& out) const
  {
    // Measured in the box's own axes, where it reaches from 0 to 1 both ways, so a turned value
    // needs no special case.
    const ZolMathPoint2D start = _value.Measure(a);
    const ZolMathVector2D way = _value.Measure(b) - start;
    const struct {
      double start, way, size;
    } axes[] = {{start.GetX(), way.GetX(), _value.width.Norm()},
                {start.GetY(), way.GetY(), _value.height.Norm()}};
    // Each axis narrows the part that is inside. From -1 to 2 across a box 10 wide, with a
    // clearance of 0.5, that part is 0.317 to 0.683. The caller starts with 0 and 1, which keeps
    // the result on the segment.
    for (const auto& axis : axes) {
      if (axis.size <= 0) return false;
      const double around = clearance / axis.size;
      double first = -around - axis.start, last = 1 + around - axis.start;
      // A segment parallel to the box's side is either within its bounds for its whole length or
      // misses it; dividing by its way would not work.
      if (axis.way == 0) {
        if (first >= 0 || last <= 0) return false;
        continue;
      }
      first /= axis.way, last /= axis.way;
      in = std::max(in, std::min(first, last));
      out = std::min(out, std::max(first, last));
    }
    return in < out;
  }

  ZolDimensionObject& _dimension;
  // Declared before _valueShift, whose initialiser reads it.
  const ZolDimensionRecord& _record;
  const ZolDimensionFigure _figure;
  const ZolAnnotationBox _value;
  const double _valueShift;  // along the line, from its middle
  const double _millimetre;
  ZolDimensionDrawing& _drawing;
};

}  // namespace

ZolDimensionDrawing::ZolDimensionDrawing(ZolDimensionObject& dimension)
{
  Draftsman(dimension, *this).Draw();
}
