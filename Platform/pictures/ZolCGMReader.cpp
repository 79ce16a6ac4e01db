// Computer graphics metafiles in their binary encoding.

#include <cstring>
#include <map>

#include "ZolPrintGenerator.h"
#include "ZolVectorReaders.h"
#include "ZolVectorWriter.h"

namespace {

typedef ZolVectorWriter::Color Color;

/** How numbers are written; changes as the file says. */
struct Precision {
  struct Real {
    bool isFixed = true;
    int bytes = 4;
  };
  // Sizes in bytes that hold until an element of group 1 or 3 changes them; they must stay between
  // 1 and 8, as Signed shifts by what is left of 64 bits.
  int integer = 2, index = 2, color = 1, colorIndex = 1, vdcInteger = 2;
  Real real, vdcReal;
  bool hasRealPlaces = false;
};

/** The parameters of one element. All reading is checked against their end. */
class Parameters {
public:
  Parameters(std::string_view bytes, const Precision& precision) : _rest(bytes), _precision(precision) {}

  bool IsEmpty() const { return _rest.empty(); }
  std::size_t GetSize() const { return _rest.size(); }

  std::uint64_t Unsigned(int bytes)
  {
    // The first byte is the highest: 01 02 gives 1 * 256 + 2 = 258. Too few bytes end the whole
    // reading by an exception before anything is taken.
    if (_rest.size() < static_cast<std::size_t>(bytes)) throw ZolRefusedFile();
    std::uint64_t value = 0;
    for (int i = 0; i < bytes; ++i) value = value << 8 | static_cast<unsigned char>(_rest[i]);
    _rest.remove_prefix(bytes);
    return value;
  }
  std::int64_t Signed(int bytes)
  {
    // The number is shifted to the top of the 64 bits and back, which spreads its sign:
    // hexadecimal FFFE in two bytes goes up by 48 bits and comes down as -2.
    const int unused = 64 - 8 * bytes;
    return static_cast<std::int64_t>(Unsigned(bytes) << unused) >> unused;
  }
  int Enumeration() { return static_cast<int>(Signed(2)); }
  int Integer() { return static_cast<int>(Signed(_precision.integer)); }
  int Index() { return static_cast<int>(Signed(_precision.index)); }

  double Real(const Precision::Real& form)
  {
    if (form.isFixed) {
      // One half is a signed whole part, the other a fraction that is added even to a negative
      // one: FFFF 8000 is -1 + 32768 / 65536 = -0.5.
      const int half = form.bytes / 2;
      const auto whole = static_cast<double>(Signed(half));
      return whole + static_cast<double>(Unsigned(half)) / std::exp2(8 * half);
    }
    if (form.bytes == 8) return std::bit_cast<double>(Unsigned(8));
    return std::bit_cast<float>(static_cast<std::uint32_t>(Unsigned(4)));
  }
  double Real() { return Real(_precision.real); }

  /** A length or coordinate of the picture. */
  double Length()
  {
    return _precision.hasRealPlaces ? Real(_precision.vdcReal)
                                    : static_cast<double>(Signed(_precision.vdcInteger));
  }
  ZolMathPoint2D Point()
  {
    const double x = Length();
    return {x, Length()};
  }
  ZolMathVector2D Vector() { return Point() - ZolMathPoint2D(); }

  std::string String()
  {
    std::string text;
    // A first byte below 255 is the length itself. At 255 there follow parts, each behind a word
    // whose low 15 bits are its length and whose top bit promises another: hexadecimal 8003 is
    // three bytes and then one more word.
    std::uint64_t length = Unsigned(1);
    constexpr std::uint64_t Long = 255, More = 0x8000;
    if (length == Long) do {
        length = Unsigned(2);
        text += Take(length & ~More);
      } while (length & More);
    else
      text += Take(length);
    return text;
  }

private:
  std::string_view Take(std::size_t length)
  {
    if (length > _rest.size()) throw ZolRefusedFile();
    const std::string_view part = _rest.substr(0, length);
    _rest.remove_prefix(length);
    return part;
  }

  std::string_view _rest;
  const Precision& _precision;
};

// Reads the file once from front to back: Read cuts it into elements, and ReadElement hands each
// to the method for its group. Precision and description elements set how later ones are read,
// BeginBody turns them into the map to millimetres, attributes are kept until they are replaced,
// and shapes draw with what holds at that moment. So the order in the file decides the result, and
// a shape before the body is refused.
class Reader {
public:
  Reader(std::string_view file, ZolVectorWriter& writer) : _rest(file), _writer(writer) {}

  /** Up to the end of the first picture. */
  void Read()
  {
    std::string joined;
    while (!_isDone) {
      const unsigned header = Take16();
      // The header holds 4 bits of group, 7 of element and 5 of length: hexadecimal 4022 is group
      // 4, element 1 and 2 bytes, so code 4001.
      const unsigned group = header >> 12, element = header >> 5 & 0x7F;
      std::size_t length = header & 0x1F;
      joined.clear();
      std::string_view parameters;
      if (length < 31) {
        parameters = Take(length);
      } else {
        // A length of 31 says that the real one follows, in parts like those of a long string;
        // joining them gives the element one unbroken run of bytes.
        constexpr unsigned More = 0x8000;
        unsigned part = 0;
        do {
          part = Take16();
          joined += Take(part & ~More);
        } while (part & More);
        parameters = joined;
      }
      ReadElement(group * 1000 + element, Parameters(parameters, _precision));
    }
  }

private:
  std::string_view Take(std::size_t length)
  {
    if (length > _rest.size()) throw ZolRefusedFile();
    const std::string_view part = _rest.substr(0, length);
    // Data of odd length is followed by a byte that fills up, so 3 bytes take 4 from the file. The
    // last one may lack it, hence the minimum.
    _rest.remove_prefix(std::min(length + length % 2, _rest.size()));
    return part;
  }
  unsigned Take16()
  {
    const std::string_view bytes = Take(2);
    return static_cast<unsigned char>(bytes[0]) << 8 | static_cast<unsigned char>(bytes[1]);
  }

  /** By class and number: 4001 is element 1 of class 4. */
  void ReadElement(unsigned code, Parameters in)
  {
    const unsigned group = code / 1000;
    // Read sees the flag before it takes another header, so later pictures are left alone. A file
    // that ends without either code runs into the exception of Take.
    if (code == 2 || code == 5) _isDone = true;
    if (group == 1 || group == 3) return ReadPrecision(code, in);
    if (group == 2) return ReadDescription(code, in);
    if (group == 4) return ReadShape(code, in);
    if (group == 5) return ReadAttribute(code, in);
    if (code == 4) BeginBody();
  }

  static int ReadBytes(int bits)
  {
    if (bits != 8 && bits != 16 && bits != 24 && bits != 32) throw ZolRefusedFile();
    return bits / 8;
  }
  static Precision::Real ReadReal(Parameters& in)
  {
    const bool isFixed = in.Enumeration() != 0;
    const int whole = in.Integer(), bytes = (whole + in.Integer()) / 8;
    if (bytes != 4 && bytes != 8) throw ZolRefusedFile();
    return {isFixed, bytes};
  }

  void ReadPrecision(unsigned code, Parameters& in)
  {
    switch (code) {
      case 1003: _precision.hasRealPlaces = in.Enumeration() != 0; break;
      // The new size is itself read in the old one, because the assignment comes last.
      case 1004: _precision.integer = ReadBytes(in.Integer()); break;
      case 1005: _precision.real = ReadReal(in); break;
      case 1006: _precision.index = ReadBytes(in.Integer()); break;
      case 1007: _precision.color = ReadBytes(in.Integer()); break;
      case 1008: _precision.colorIndex = ReadBytes(in.Integer()); break;
      case 1010:
        for (double& value : _colorExtent) value = static_cast<double>(in.Unsigned(_precision.color));
        break;
      case 3001: _precision.vdcInteger = ReadBytes(in.Integer()); break;
      case 3002: _precision.vdcReal = ReadReal(in); break;
    }
  }

  void ReadDescription(unsigned code, Parameters& in)
  {
    switch (code) {
      case 2001:
        // The scale is a floating number whatever the precision says; its size follows from the
        // bytes left after the enumeration.
        if (in.Enumeration() == 1) _millimetres = in.Real({false, in.GetSize() >= 8 ? 8 : 4});
        break;
      case 2002: _hasDirectColors = in.Enumeration() != 0; break;
      case 2003: _lineWidthMode = in.Enumeration(); break;
      case 2005: _edgeWidthMode = in.Enumeration(); break;
      case 2006:
        _corner = in.Point();
        _hasExtent = true;
        _opposite = in.Point();
        break;
    }
  }

  void BeginBody()
  {
    if (!_hasExtent && _precision.hasRealPlaces) _opposite = {1, 1};
    const ZolMathVector2D size = _opposite - _corner;
    const double width = std::abs(size.GetX()), height = std::abs(size.GetY());
    // The negated test also refuses NaN, for which these comparisons are false.
    if (!(width > 0 && height > 0) || !ZolIsOnPaper({width * 1e-6, height * 1e-6})) throw ZolRefusedFile();
    // A picture without a size of its own is as long as an A4 sheet.
    constexpr double Usual = 297;
    // With 1000 by 500 units and no usable scale a unit becomes 0.297 mm and the frame 297 by
    // 148.5 mm.
    if (!(_millimetres > 0) || !std::isfinite(_millimetres)) _millimetres = Usual / std::max(width, height);
    if (!ZolIsOnPaper({width * _millimetres, height * _millimetres})) throw ZolRefusedFile();
    // The first corner goes to the origin and the other to positive places, mirrored if need be:
    // from 100 to 0 at 2 mm a unit, x is -2 and the shift 200, so 100 lands on 0 and 0 on 200.
    const double x = size.GetX() > 0 ? _millimetres : -_millimetres,
                 y = size.GetY() > 0 ? _millimetres : -_millimetres;
    _map = ZolMathTransformation2D(x, 0, 0, y, -x * _corner.GetX(), -y * _corner.GetY());
    _writer.SetFrame({0, 0}, {width * _millimetres, height * _millimetres});
    _textHeight = std::max(width, height) / 100;
    _hasBody = true;
  }

  // ---- attributes

  Color ReadDirectColor(Parameters& in)
  {
    double parts[3] = {};
    for (int i = 0; i < 3; ++i) {
      const auto value = static_cast<double>(in.Unsigned(_precision.color));
      const double low = _colorExtent[i], high = _colorExtent[i + 3];
      // Equal limits mean the full range of the bytes: with one byte and no extent, 51 / 255 gives
      // 0.2. The clamp holds values outside the limits to 0 and 1.
      const double most = high > low ? high - low : std::exp2(8 * _precision.color) - 1;
      parts[i] = std::clamp((value - low) / most, 0.0, 1.0);
    }
    return {parts[0], parts[1], parts[2]};
  }
  Color ReadColor(Parameters& in)
  {
    if (_hasDirectColors) return ReadDirectColor(in);
    const auto color = _colors.find(in.Unsigned(_precision.colorIndex));
    return color == _colors.end() ? Color() : color->second;
  }

  /** Millimetres. */
  double ReadWidth(Parameters& in, int mode)
  {
    enum { Absolute, Scaled, Fractional, Millimetres };
    constexpr double Nominal = 0.35;
    // The mode also decides how the number is written, a length in units or a real, so it must be
    // known before the width is read. A scaled 2 is 0.7 mm; a fractional 0.001 on a frame 297 mm
    // wide is 0.297 mm.
    if (mode == Absolute) return std::abs(in.Length()) * _millimetres;
    const double width = std::abs(in.Real());
    if (mode == Fractional) return width * (_writer.GetHigh().GetX() - _writer.GetLow().GetX());
    return mode == Millimetres ? width : width * Nominal;
  }
  static int GetLineType(int type)
  {
    constexpr int Types[] = {ZolVectorWriter::Solid, ZolVectorWriter::Dashed, ZolVectorWriter::Dotted,
                             ZolVectorWriter::ChainDotted, ZolVectorWriter::ChainDotted};
    return type >= 1 && type <= 5 ? Types[type - 1] : ZolVectorWriter::Solid;
  }

  void ReadAttribute(unsigned code, Parameters& in)
  {
    switch (code) {
      case 5002: _line.lineType = GetLineType(in.Index()); break;
      case 5003: _line.width = ReadWidth(in, _lineWidthMode); break;
      case 5004: _line.color = ReadColor(in); break;
      case 5014: _textColor = ReadColor(in); break;
      case 5015: _textHeight = std::abs(in.Length()); break;
      case 5016:
        in.Vector();
        _textBase = in.Vector();
        break;
      case 5018: {
        const int side = in.Enumeration(), level = in.Enumeration();
        typedef ZolVectorWriter::Text Text;
        _side = side == 2 ? Text::Centre : side == 3 ? Text::Right : Text::Left;
        _level = level == 1 || level == 2 ? Text::Top
                 : level == 3             ? Text::Middle
                 : level == 5             ? Text::Bottom
                                          : Text::BaseLine;
        break;
      }
      case 5022: _interior = in.Enumeration(); break;
      case 5023: _fillColor = ReadColor(in); break;
      case 5027: _edge.lineType = GetLineType(in.Index()); break;
      case 5028: _edge.width = ReadWidth(in, _edgeWidthMode); break;
      case 5029: _edge.color = ReadColor(in); break;
      case 5030: _hasEdge = in.Enumeration() != 0; break;
      case 5034:
        // Colors go to consecutive indices: a start of 2 and six bytes at one byte a part fill 2
        // and 3.
        for (std::uint64_t index = in.Unsigned(_precision.colorIndex); !in.IsEmpty(); ++index) {
          if (in.GetSize() < 3u * _precision.color) break;  // a byte that fills up
          _colors[index] = ReadDirectColor(in);
          if (_colors.size() > 65536) throw ZolRefusedFile();
        }
        break;
    }
  }

  // ---- shapes

  void Stroke(ZolVectorPath& path)
  {
    // Changes the caller's path in place, so it is in millimetres afterwards and must not be drawn
    // again.
    path.Transform(_map);
    _writer.Stroke(path, _line);
  }
  void Fill(ZolVectorPath& path)
  {
    enum { Hollow = 0, Empty = 4 };
    path.Transform(_map);
    // Hollow and empty areas are not filled. Without an edge a hollow one still shows its outline
    // in the fill color, while an empty one shows nothing.
    if (_interior != Hollow && _interior != Empty) _writer.Fill(path, _fillColor);
    if (_hasEdge)
      _writer.Stroke(path, _edge);
    else if (_interior == Hollow)
      _writer.Stroke(path, {_fillColor});
  }

  static void AddCorner(ZolVectorPath& path, const ZolMathPoint2D& point)
  {
    path.IsEmpty() ? path.MoveTo(point) : path.LineTo(point);
  }

  /** The arc between two rays, in the sense from the first radius to the second. */
  static void AddArc(ZolVectorPath& path, const ZolMathPoint2D& centre, const ZolMathVector2D& first,
                     const ZolMathVector2D& second, const ZolMathVector2D& start, const ZolMathVector2D& end)
  {
    // Finds t in centre + first * cos t + second * sin t, which is not the plain angle once the
    // radii differ: with radii (2, 0) and (0, 1) the ray (2, 1) has t = 45 degrees. The sense
    // keeps the signs of both arguments right when second lies clockwise of first.
    const auto getAngle = [&](const ZolMathVector2D& ray) {
      const double sense = (first ^ second) < 0 ? -1 : 1;
      return std::atan2((first ^ ray) * sense, (ray ^ second) * sense);
    };
    const double from = getAngle(start);
    double to = getAngle(end);
    // The arc has to run forward: from 90 to 0 degrees becomes 90 to 360. Equal rays give a full
    // turn, and the small margin keeps rounding from making that an empty arc.
    if (to <= from + 1e-9) to += 2 * ZolPI;
    path.ArcTo(centre, first, second, from, to);
  }

  /** Closed, it bounds an area together with its chord or its centre. */
  void EndArc(ZolVectorPath& path, const ZolMathPoint2D& centre, Parameters& in, bool isClosed)
  {
    enum { Pie = 0 };
    if (!isClosed) return Stroke(path);
    if (in.Enumeration() == Pie) path.LineTo(centre);
    path.Close();
    Fill(path);
  }

  void ReadShape(unsigned code, Parameters& in)
  {
    if (!_hasBody) throw ZolRefusedFile();
    switch (code) {
      case 4001: return ReadLine(in);
      case 4002: return ReadSeparateLines(in);
      case 4003: return ReadMarkers(in);
      // Each case falls into the next for the parts they share: 4005 skips a vector, 4004 reads
      // the place, and 4006 only adds text at the place that holds.
      case 4005: in.Vector(); [[fallthrough]];
      case 4004: _textPlace = in.Point(); [[fallthrough]];
      case 4006: return ReadText(in);
      case 4007: return ReadPolygon(in);
      case 4008: return ReadPolygonSet(in);
      case 4009: return ReadPixels(in);
      case 4011: return ReadRectangle(in);
      case 4012: return ReadCircle(in);
      case 4013: return ReadArcThroughPoints(in, false);
      case 4014: return ReadArcThroughPoints(in, true);
      case 4015: return ReadArc(in, 1, false);
      case 4016: return ReadArc(in, 1, true);
      case 4017: return ReadEllipse(in);
      case 4018: return ReadArcOfEllipse(in, false);
      case 4019: return ReadArcOfEllipse(in, true);
      case 4020: return ReadArc(in, -1, false);
      case 4024: return ReadSpline(in, false);
      case 4025: return ReadSpline(in, true);
      case 4026: return ReadCurves(in);
    }
  }

  void ReadLine(Parameters& in)
  {
    ZolVectorPath path;
    while (!in.IsEmpty()) AddCorner(path, in.Point());
    Stroke(path);
  }
  void ReadSeparateLines(Parameters& in)
  {
    ZolVectorPath path;
    while (!in.IsEmpty()) {
      path.MoveTo(in.Point());
      path.LineTo(in.Point());
    }
    Stroke(path);
  }
  /** They are crosses. */
  void ReadMarkers(Parameters& in)
  {
    ZolVectorPath path;
    const double size = 1 / _millimetres;
    while (!in.IsEmpty()) {
      const ZolMathPoint2D point = in.Point();
      for (const ZolMathVector2D& arm : {ZolMathVector2D(size, 0), ZolMathVector2D(0, size)}) {
        path.MoveTo(point - arm);
        path.LineTo(point + arm);
      }
    }
    Stroke(path);
  }
  void ReadText(Parameters& in)
  {
    const bool isFinal = in.Enumeration() != 0;
    _text += in.String();
    if (isFinal) WriteText();
  }

  void ReadPolygon(Parameters& in)
  {
    ZolVectorPath path;
    while (!in.IsEmpty()) AddCorner(path, in.Point());
    path.Close();
    Fill(path);
  }
  void ReadPolygonSet(Parameters& in)
  {
    ZolVectorPath path;
    bool isNew = true;
    while (!in.IsEmpty()) {
      const ZolMathPoint2D point = in.Point();
      isNew ? path.MoveTo(point) : path.LineTo(point);
      // Each corner carries a flag for the edge behind it. From 2 on it closes the part, and all
      // parts stay in one path so that they are filled together.
      isNew = in.Enumeration() >= 2;
      if (isNew) path.Close();
    }
    Fill(path);
  }
  /** Their outline is drawn. */
  void ReadPixels(Parameters& in)
  {
    // Two opposite corners and a third between them; the fourth completes the parallelogram: (0,
    // 0), (4, 3) and (4, 0) give (0, 3). The cells that follow are not read.
    const ZolMathPoint2D first = in.Point(), last = in.Point(), side = in.Point();
    ZolVectorPath path;
    for (const ZolMathPoint2D& corner : {first, side, last, first + (last - side)}) AddCorner(path, corner);
    path.Close();
    Stroke(path);
  }
  void ReadRectangle(Parameters& in)
  {
    const ZolMathPoint2D low = in.Point(), high = in.Point();
    ZolVectorPath path;
    path.MoveTo(low);
    path.LineTo({high.GetX(), low.GetY()});
    path.LineTo(high);
    path.LineTo({low.GetX(), high.GetY()});
    path.Close();
    Fill(path);
  }

  void ReadCircle(Parameters& in)
  {
    ZolVectorPath path;
    const ZolMathPoint2D centre = in.Point();
    path.ArcTo(centre, std::abs(in.Length()), 0, 2 * ZolPI);
    path.Close();
    Fill(path);
  }
  void ReadArcThroughPoints(Parameters& in, bool isClosed)
  {
    const ZolMathPoint2D start = in.Point(), middle = in.Point(), end = in.Point();
    const std::optional<ZolMathPoint2D> centre = ZolFindCentre(start, middle, end);
    ZolVectorPath path;
    path.MoveTo(start);
    if (centre) {
      // The side on which the middle point lies tells the direction, and a second radius turned
      // that way makes AddArc run through it. When no centre is found, a straight line takes the
      // place of the arc.
      const double radius = centre->DistanceTo(start),
                   sense = ((middle - start) ^ (end - start)) > 0 ? 1 : -1;
      AddArc(path, *centre, {radius, 0}, {0, sense * radius}, start - *centre, end - *centre);
    } else {
      path.LineTo(end);
    }
    EndArc(path, centre.value_or(start), in, isClosed);
  }
  void ReadArc(Parameters& in, int sense, bool isClosed)
  {
    const ZolMathPoint2D centre = in.Point();
    // Only the directions of these rays count; the size comes from the radius.
    const ZolMathVector2D start = in.Vector(), end = in.Vector();
    const double radius = std::abs(in.Length());
    ZolVectorPath path;
    AddArc(path, centre, {radius, 0}, {0, sense * radius}, start, end);
    EndArc(path, centre, in, isClosed);
  }
  void ReadEllipse(Parameters& in)
  {
    const ZolMathPoint2D centre = in.Point(), first = in.Point(), second = in.Point();
    ZolVectorPath path;
    path.ArcTo(centre, first - centre, second - centre, 0, 2 * ZolPI);
    path.Close();
    Fill(path);
  }
  void ReadArcOfEllipse(Parameters& in, bool isClosed)
  {
    const ZolMathPoint2D centre = in.Point(), first = in.Point(), second = in.Point();
    const ZolMathVector2D start = in.Vector(), end = in.Vector();
    ZolVectorPath path;
    AddArc(path, centre, first - centre, second - centre, start, end);
    EndArc(path, centre, in, isClosed);
  }

  void ReadCurves(Parameters& in)
  {
    ZolVectorPath path;
    const bool isContinuous = in.Index() == 2;
    while (!in.IsEmpty()) {
      // Joined curves share their ends: 7 points make two of them, while separate ones need 8.
      if (!isContinuous || path.IsEmpty()) path.MoveTo(in.Point());
      const ZolMathPoint2D control1 = in.Point(), control2 = in.Point();
      path.CurveTo(control1, control2, in.Point());
    }
    Stroke(path);
  }
  void ReadSpline(Parameters& in, bool isRational)
  {
    const int order = in.Integer(), count = in.Integer();
    // A point takes at least two bytes, so a count above the bytes left cannot be met; this stops
    // it before the vector of weights is made.
    if (order < 1 || order > 32 || count < 1 || static_cast<std::size_t>(count) > in.GetSize())
      throw ZolRefusedFile();
    ZolVectorWriter::Spline spline{order, {}, {}, std::vector<double>(count, 1)};
    // Points are mapped at once, as a spline goes to the writer without passing through our
    // Stroke.
    for (int i = 0; i < count; ++i) spline.points.push_back(_map * in.Point());
    // There are as many knots as points and order together: 6 points of order 4 have 10.
    for (int i = 0; i < count + order; ++i) spline.knots.push_back(in.Real());
    spline.from = in.Real();
    spline.to = in.Real();
    if (isRational)
      for (double& weight : spline.weights) weight = in.Real();
    _writer.Stroke(spline, _line);
  }

  void WriteText()
  {
    const ZolMathVector2D along = _map * _textBase;
    // exchange empties the text for the next one; the old string lives until the call is over, so
    // its pointer stays valid in it. A zero byte would end the text early.
    _writer.Write({std::exchange(_text, "").c_str(), _map * _textPlace, _textHeight * _millimetres,
                   std::atan2(along.GetY(), along.GetX()), _side, _level},
                  _textColor);
  }

  std::string_view _rest;
  ZolVectorWriter& _writer;
  bool _isDone = false, _hasBody = false;

  Precision _precision;
  double _colorExtent[6] = {0, 0, 0, 0, 0, 0};  // least and greatest of each part; equal: all that there is
  bool _hasDirectColors = false, _hasExtent = false;
  std::map<std::uint64_t, Color> _colors{{0, {1, 1, 1}}, {1, {0, 0, 0}}};
  int _lineWidthMode = 1, _edgeWidthMode = 1;
  ZolMathPoint2D _corner, _opposite{32767, 32767};
  // Stays 0 until the file gives a scale, which BeginBody takes as none.
  double _millimetres = 0;  // of a unit
  ZolMathTransformation2D _map;

  ZolVectorWriter::Pen _line, _edge;
  int _interior = 0;
  bool _hasEdge = false;
  Color _fillColor, _textColor;
  std::string _text;
  ZolMathPoint2D _textPlace;
  double _textHeight = 0;
  ZolMathVector2D _textBase{1, 0};
  ZolVectorWriter::Text::Side _side = ZolVectorWriter::Text::Left;
  ZolVectorWriter::Text::Level _level = ZolVectorWriter::Text::BaseLine;
};

}  // namespace

void ZolReadCGM(std::string_view file, ZolVectorWriter& writer) { Reader(file, writer).Read(); }
