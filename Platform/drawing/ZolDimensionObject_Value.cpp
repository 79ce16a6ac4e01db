// What the value of a dimension says, and where it stands.

#include "ZolDimensionDrawing.h"
#include "ZolDimensionObject.h"
#include "ZolDimensionSystemObject.h"
#include "ZolFont.h"

// Of the height of a character.
constexpr double Gap = 0.3;  // between lines and texts
// Two limits above each other take 1.2 character heights: the lower one from 0 to 0.6, the upper
// one from 0.6 to 1.2.
constexpr double SmallCharacter = 0.6;

// The factor comes before the rounding, so the precision counts in the units shown. With factor 1
// and precision 0.05, 12.34 becomes 247 steps, which is 12.35. A precision of 0 leaves the value
// unrounded.
static ZolUnicodeString Write(double value, const ZolDimFormatRecord& format, const char* unit)
{
  value *= format.factor;
  if (format.precision > 0) value = std::round(value / format.precision) * format.precision;
  ZolUnicodeString number;
  // Ten significant digits hide the noise of the multiplication, and %g drops trailing zeros.
  number.BuildFromNum(value, "%.10g");
  return number + ZolUnicodeString(unit);
}

/** The length along the chamfered edge, with the other length or the angle. */
static ZolUnicodeString WriteChamfer(const ZolDimensionRecord& record, double length)
{
  enum Format { Length = 1, Lengths = 2, LengthAndAngle = 3, AngleAndLength = 4 };
  const ZolDimFormatRecord& format = record.faces[0].formats[DimFormat::Main];
  // The two measured points span the hypotenuse and the given length is one leg. With a distance
  // of 5 and a length of 3, the other leg is 4 and the angle about 53.13°. The max keeps the root
  // real when rounding makes the length slightly larger than the distance.
  const double whole = (record.source.second - record.source.first).Norm();
  const double other = std::sqrt(std::max(0.0, whole * whole - length * length));
  const ZolUnicodeString along = Write(length, format, ""), by = " × ";
  // The angle is written with a default format, because factor and precision of the record belong
  // to lengths.
  const ZolUnicodeString angle = Write(std::atan2(other, length) * ZolRadianToDegree, {}, "°");
  switch (record.chamferFormat) {
    case Lengths: return along + by + Write(other, format, "");
    case LengthAndAngle: return along + by + angle;
    case AngleAndLength: return angle + by + along;
    default: return along;
  }
}

// A sign set on the face takes precedence over the one that follows from the type.
ZolUnicodeString ZolDimensionRecord::GetSign(int face) const
{
  if (faces[face].sign) return *faces[face].sign;
  if (ZolIsRadiusType(type)) return "R";
  if (ZolIsDiameterType(type)) return "Ø";
  return type == ZolDrwDimLengthCircular ? "⌒" : "";
}

// A description replaces the number but keeps the sign before it. The chamfer notation applies to
// face 0 alone; the second face of a chamfer shows a plain number.
static ZolUnicodeString WriteValue(const ZolDimensionRecord& record, double value, int face)
{
  const ZolUnicodeString sign = record.GetSign(face);
  const ZolUnicodeString shown = sign == "<THREADPREFIX>" ? "M" : sign;
  const ZolUnicodeString& description = record.faces[face].description;
  if (!description.IsEmpty()) return shown + description;
  if (record.type == ZolDrwDimChamfer && face == 0) return shown + WriteChamfer(record, value);
  const char* const unit = ZolIsAngleType(record.type) ? "°" : "";
  return shown + Write(value, record.faces[face].formats[DimFormat::Main], unit);
}

// This is the main row without its tolerance and without the texts above and below.
ZolUnicodeString ZolDimensionObject::GetShownText() const
{
  const ZolDimFaceRecord& face = _record.faces[0];
  return face.before + WriteValue(_record, GetStoredValue(), 0) + face.after;
}

/** A tolerance of one text, or with equal limits; empty for others. */
static ZolUnicodeString WriteInOneLine(const ZolUnicodeString& upper, const ZolUnicodeString& lower)
{
  // With one text missing, the sum is simply the other one.
  if (upper.IsEmpty() || lower.IsEmpty()) return upper + lower;
  // The limit without its sign: "+0.1" and "-0.1" give "±0.1", while "+0.2" and "-0.1" give an
  // empty string, on which WriteOut sets the two above each other.
  const ZolUnicodeString limit = upper.Part(1, upper.GetLengthInChar() - 1);
  return upper == "+" + limit && lower == "-" + limit ? "±" + limit : ZolUnicodeString();
}

bool ZolDimensionObject::HasTolerance()
{
  // The presence of this component is what gives a value its tolerance.
  return ZolISpecObject_var(ZolTake(GetComponent("DimFakeComponent"))) != nullptr;
}

const ZolDimensionObject::ValueLayout& ZolDimensionObject::LayOutValue()
{
  // Where a dimension is drawn depends on it at every turn.
  return _written.Get([this] { return WriteOut(); });
}

// Builds the main row from left to right, with its baseline at 0 and layout.width as the pen
// position. The other texts are centred on the finished width and do not widen it, so they have to
// come after the last append.
ZolDimensionObject::ValueLayout ZolDimensionObject::WriteOut()
{
  const ZolDimFaceRecord& face = _record.faces[0];
  const double size = GetLook().characters.FontSize, small = size * SmallCharacter;
  ValueLayout layout;
  const auto add = [&layout](const ZolUnicodeString& text, double x, double y, double height) {
    if (!text.IsEmpty()) layout.texts.push_back({text, {x, y}, height});
  };
  const auto append = [&](const ZolUnicodeString& text) {
    add(text, layout.width, 0, size);
    layout.width += ZolFont::GetTextWidth(text, size);
  };
  append(face.before + WriteValue(_record, GetStoredValue(), 0));
  const ZolUnicodeString &upper = face.upperTolerance, &lower = face.lowerTolerance;
  const ZolUnicodeString level = WriteInOneLine(upper, lower);
  // The gap is added only where there is a tolerance text to follow it.
  if (HasTolerance() && !(upper + lower).IsEmpty()) layout.width += size * Gap;
  if (HasTolerance() && !level.IsEmpty()) {
    append(level);
  } else if (HasTolerance()) {
    // A zero has no sign, but stands below the digits of the other limit.
    const double sign = ZolFont::GetTextWidth("+", small), start = layout.width;
    // Both limits begin at the same x, and the wider one decides where the text after the value
    // starts.
    for (const auto& [limit, y] : {std::pair(&upper, small), {&lower, 0.0}}) {
      const double x = start + (*limit == "0" ? sign : 0);
      add(*limit, x, y, small);
      layout.width = std::max(layout.width, x + ZolFont::GetTextWidth(*limit, small));
    }
  }
  append(face.after);

  // One text above the value; the others below the dimension line.
  const double distance = size * Gap;
  // A baseline: with size 5 the gap is 1.5 and the upper text stands at 6.5.
  double y = size + distance;
  const auto addCentered = [&](const ZolUnicodeString& text) {
    add(text, (layout.width - ZolFont::GetTextWidth(text, size)) / 2, y, size);
  };
  addCentered(face.upper);
  // The dimension line runs one gap below the value, at -1.5 for size 5. The first text then gets
  // its baseline at -8 and its top at -3, again one gap from the line. An empty text takes no row,
  // so the second value moves up when there is no lower text.
  y = -distance;
  for (const ZolUnicodeString& text :
       {face.lower, _record.secondValue ? "[" + WriteValue(_record, GetStoredValue(), 1) + "]" : ""}) {
    if (!text.IsEmpty()) y -= distance + size;
    addCentered(text);
  }
  return layout;
}

// Paper size of the main row, one character high. Stacked limits and the texts above and below do
// not add to the height. Callers scale it to the view with the millimetre of the measure.
ZolMathVector2D ZolDimensionObject::GetContentSize()
{
  return {LayOutValue().width, GetLook().characters.FontSize};
}

// Such a value stands past the end of the extension line instead of on the dimension line.
bool ZolDimensionObject::HasValueAtEnd() const
{
  return _record.lineRepresentation == PlainLine && !_record.beginPoint && IsCumulated() == S_OK;
}

// The length that the value takes up along the dimension line, whose direction must have length 1.
double ZolDimensionObject::GetLengthOfValue(const ZolMathVector2D& line)
{
  const double millimetre = GetViewMeasure().millimetre;
  const ZolMathVector2D size = GetContentSize() * millimetre;
  if (_record.orientation == AlongLine) return size.GetX();
  const double angle = GetReadingAngle();
  const ZolMathVector2D along(std::cos(angle), std::sin(angle));
  if (along.IsParallel(line)) return size.GetX();
  // The turned box is projected on the line. A value of 10 by 4 that stands at right angles to its
  // line takes 4, plus the clearance on both sides.
  return size.GetX() * std::abs(along * line) + size.GetY() * std::abs(along ^ line) +
         2 * ZolDimensionDrawing::Clearance * millimetre;  // it stands in the line
}

// The value fits when all corners of its box, placed at the middle of the line, lie inside the
// measured circle.
bool ZolDimensionObject::HasRoomInCircle(const ZolDimensionFigure& figure)
{
  const ZolMathVector2D& along = figure.direction;
  const ZolViewMeasure sheet = GetViewMeasure();
  const double angle = _record.orientation == AlongLine
                           ? sheet.TurnToBeRead(std::atan2(along.GetY(), along.GetX()))
                           : GetReadingAngle();
  ZolAnnotationBox box = ZolAnnotationBox::Place(figure.middle, ZolDrwAnchorMiddleCenter, angle,
                                                 GetContentSize() * sheet.millimetre);
  // A value along the line stands above it, so its centre goes up by half its height and the gap;
  // any other value stays centred on the line.
  if (box.width.IsParallel(along)) box.corner += box.height * (0.5 + Gap);
  return std::ranges::all_of(box.GetFrame(0), [this](const ZolMathPoint2D& corner) {
    return corner.DistanceTo(_record.source.center) < _record.source.radius;
  });
}

// Only a plain line without a begin point can lack room; elsewhere the value is not squeezed
// between the symbols.
bool ZolDimensionObject::HasRoomForValue()
{
  if (_record.lineRepresentation != PlainLine || _record.beginPoint) return true;
  const ZolDimensionFigure figure = GetFigure();
  const ZolDimensionSource& source = _record.source;
  // Distance of the centre from the dimension line. When it is less than the radius, the line
  // crosses the circle and the corners of the box decide instead of the length.
  const double fromCentre = std::abs((figure.middle - source.center) ^ figure.direction);
  if (source.kind == ZolDimensionSource::Circle && !ZolIsCenterType(_record.type) &&
      fromCentre < source.radius)
    return HasRoomInCircle(figure);
  const auto [from, to] = GetLineExtent();
  double room = to - from;
  if (figure.hasRoundExtensions && _record.orientation == AlongLine) {
    // Above the line a circle is narrower.
    const double radius = figure.e3.DistanceTo(figure.d2);
    const double top = GetContentSize().GetY() * GetViewMeasure().millimetre * (1 + Gap);
    // Half the chord at the height of the text's top: radius 10 and top 6 leave 8, or 16 across a
    // full diameter. A text as high as the radius has no room at all.
    room = top < radius ? std::sqrt(radius * radius - top * top) : 0;
    if (!ZolIsRadiusType(_record.type)) room *= 2;
  }
  return GetLengthOfValue(figure.direction) <= room;
}

// One overlap anywhere in a chain sends all its values into rows. Outside a system there are no
// rows.
bool ZolDimensionObject::IsValueInRow()
{
  ZolDimensionSystemObject* const system = GetSystemObject();
  return system &&
         (HasValueAtEnd() || (system->IsChained() && (!HasRoomForValue() || system->HasOverlaps())));
}

// Turns the stored shift into the place along the line. A value at the end counts its shift from
// the end of the line, and one that has room, or belongs to a chain, keeps it as it is.
double ZolDimensionObject::GetValueShift(double slid)
{
  const auto [from, to] = GetLineExtent();
  if (HasValueAtEnd()) return to + slid;
  const ZolDimensionSystemObject* const system = GetSystemObject();
  if (HasRoomForValue() || (system && system->IsChained())) return slid;
  // Beside the length, behind the symbol. The lines of a stack begin at one side, which leaves the other one free.
  const double middle = (from + to) / 2, away = slid - middle;
  const double side = system || away < -ZolGetDefaultTolerance() ? -1 : 1;
  const double beside = (to - from + GetLengthOfValue(GetFigure().direction)) / 2 +
                        ZolDimensionDrawing::SymbolSize * GetViewMeasure().millimetre;
  // The value goes at least as far out as needed to clear the symbol, and further if it was slid
  // further. For a line from -5 to 5, a value of 8 and a symbol of 3, beside is 12: a shift of 0
  // gives 12, -1 gives -12 and -20 stays -20.
  return middle + side * std::max(beside, side * away);
}

/** On along a cumulated dimension's extension line; where there is none, away from what is measured. */
static ZolMathVector2D GetDirectionAtEnd(const ZolDimensionFigure& figure, const ZolDimensionLayout& layout)
{
  const ZolExtensionPath extension(figure, 1);
  if (extension.GetLength() > ZolGetDefaultTolerance()) return extension.GetDirectionAt(figure.d2);
  if (figure.shape == ZolDimensionFigure::Arc) return ZolMathDirection2D(figure.d2 - figure.d3);
  return figure.direction.Turned90() * (layout.offset < 0 ? -1 : 1);
}

// The direction of the line that carries the value. GetBox compares the text with it: parallel
// text stands above the line, other text interrupts it.
ZolMathVector2D ZolDimensionObject::GetValueDirection()
{
  if (HasValueAtEnd()) return GetDirectionAtEnd(GetFigure(), _record.layout);
  if (_record.lineRepresentation == PlainLine)
    return GetFigure().GetDirectionAt(GetValueShift(_record.valueShift));
  return _record.lineRepresentation == ValueOnLeader ? GetFigure().direction : _record.leader;
}

// Row 0 is nearest to the extension line. The row comes from the caller, so this can be used while
// the rows are still being worked out.
ZolAnnotationBox ZolDimensionObject::GetBoxAtEnd(int row)
{
  ZolAnnotationBox box = ZolAnnotationObject::GetBox();
  const ZolDimensionFigure figure = GetFigure();
  const ZolMathVector2D out = GetDirectionAtEnd(figure, _record.layout);
  const double overrun = GetExtensionLimits(1).second - ZolExtensionPath(figure, 1).GetLength();
  const double extent = std::abs(box.width * out) + std::abs(box.height * out);
  // Distance of the box centre from the end of the line. With overrun 2, extent 10 and gap 1, row
  // 0 is centred at 8 and covers 3 to 13, and row 1 covers 14 to 24.
  const double away = overrun + (row + 1) * (extent + box.height.Norm() * Gap) - extent / 2;
  box.corner += GetValuePlace(_record.valueShift) + out * away - box.At(0.5, 0.5);
  return box;
}

// On the inner side of an arc the line bends towards the text, so the gap grows by the height of
// the arc over the text's width. Radius 10 and half width 6 add 2. A text wider than the diameter
// gets the plain gap.
double ZolDimensionObject::GetGapBesideLine(const ZolAnnotationBox& onLine, bool isAbove)
{
  const double gap = onLine.height.Norm() * Gap;
  const ZolDimensionFigure figure = GetFigure();
  if (figure.shape != ZolDimensionFigure::Arc || _record.lineRepresentation != PlainLine) return gap;
  const ZolMathVector2D toCenter = figure.d3 - onLine.At(0.5, 0);
  const double radius = toCenter.Norm(), half = onLine.width.Norm() / 2;
  const bool isInside = (toCenter * onLine.height > 0) == isAbove;
  return isInside && half < radius ? gap + radius - std::sqrt(radius * radius - half * half) : gap;
}

ZolAnnotationBox ZolDimensionObject::GetBox()
{
  // This test comes first because it includes values at the end that belong to a system; those
  // left for the next line have no system and take row 0.
  if (IsValueInRow()) return GetBoxAtEnd(GetSystemObject()->FindRowOfValue(*this));
  if (HasValueAtEnd()) return GetBoxAtEnd(0);
  ZolAnnotationBox box = ZolAnnotationObject::GetBox();
  if (box.width.IsParallel(GetValueDirection()))
    box.corner += ZolMathDirection2D(box.height) * GetGapBesideLine(box, true);
  else
    box.corner -= box.height / 2;  // in the middle of its line, which it interrupts
  return box;
}

// For a value along its line this lies halfway between the box above the line and the one it would
// have below. With equal gaps it is centred on the line; on an arc the unequal gaps shift it.
ZolAnnotationBox ZolDimensionObject::GetRoomInMirror()
{
  if (IsValueInRow() || HasValueAtEnd()) return GetBox();
  ZolAnnotationBox box = ZolAnnotationObject::GetBox();
  if (box.width.IsParallel(GetValueDirection()))
    box.corner +=
        ZolMathDirection2D(box.height) * ((GetGapBesideLine(box, true) - GetGapBesideLine(box, false)) / 2);
  box.corner -= box.height / 2;
  return box;
}
