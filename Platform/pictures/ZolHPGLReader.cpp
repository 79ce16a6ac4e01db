// Plots in HPGL/2: two letters a command, then its numbers.

#include <cctype>
#include <map>
#include <utility>

#include "ZolVectorReaders.h"
#include "ZolVectorWriter.h"

namespace {

constexpr double Unit = 0.025;  // millimetres of a plotter unit

// Takes one command after another: Read gathers its numbers in _numbers and calls the method of
// that name from the table, which reads them by position. What the pen draws gathers in _line in
// the units of the file, and EndLine strokes it with the pen, line type and map of that moment, so
// what was drawn has to be ended before these change.
class Reader {
public:
  Reader(std::string_view file, ZolVectorWriter& writer) : _rest(file), _writer(writer) {}

  void Read()
  {
    while (!_isDone && SkipToCommand()) {
      std::string command;
      for (int i = 0; i < 2; ++i) command += static_cast<char>(std::toupper(TakeByte()));
      // The parameters of these are text or packed digits, whose letters would otherwise be taken
      // for commands.
      if (command == "LB" || command == "DT" || command == "PE" || command == "CO" || command == "WD") {
        ReadBytes(command);
        continue;
      }
      _numbers.clear();
      while (const std::optional<double> number = ZolTakeNumber(_rest)) {
        if (!std::isfinite(*number) || _numbers.size() > MostNumbers) throw ZolRefusedFile();
        _numbers.push_back(*number);
      }
      const auto known = GetCommands().find(command);
      if (known != GetCommands().end()) (this->*known->second)();
    }
    // A line still open at the end of the file is stroked here, before the frame is laid round all
    // that was drawn.
    EndLine();
    if (!_hasPlotSize && !_writer.FrameAll()) throw ZolRefusedFile();
  }

private:
  static constexpr std::size_t MostNumbers = 2'000'000;
  typedef void (Reader::*Command)();

  static const std::map<std::string, Command>& GetCommands()
  {
    typedef Reader R;
    static const std::map<std::string, Command> commands{{"IN", &R::Initialize},
                                                         {"DF", &R::Initialize},
                                                         {"PU", &R::PenUp},
                                                         {"PD", &R::PenDown},
                                                         {"PA", &R::Absolute},
                                                         {"PR", &R::Relative},
                                                         {"SP", &R::SelectPen},
                                                         {"PW", &R::SetWidth},
                                                         {"WU", &R::SetWidthUnit},
                                                         {"PC", &R::SetColor},
                                                         {"CR", &R::SetColorRange},
                                                         {"LT", &R::SetLineType},
                                                         {"IP", &R::SetFrame},
                                                         {"SC", &R::SetScale},
                                                         {"RO", &R::SetRotation},
                                                         {"PS", &R::SetPlotSize},
                                                         {"PG", &R::EndPage},
                                                         {"RP", &R::EndPage},
                                                         {"CI", &R::DrawCircle},
                                                         {"AA", &R::DrawArc},
                                                         {"AR", &R::DrawArcRelative},
                                                         {"AT", &R::DrawArcThrough},
                                                         {"RT", &R::DrawArcThroughRelative},
                                                         {"BZ", &R::DrawCurve},
                                                         {"BR", &R::DrawCurveRelative},
                                                         {"EA", &R::EdgeRectangle},
                                                         {"ER", &R::EdgeRectangleRelative},
                                                         {"RA", &R::FillRectangle},
                                                         {"RR", &R::FillRectangleRelative},
                                                         {"EW", &R::EdgeWedge},
                                                         {"WG", &R::FillWedge},
                                                         {"PM", &R::SetPolygonMode},
                                                         {"EP", &R::EdgePolygon},
                                                         {"FP", &R::FillPolygon},
                                                         {"SI", &R::SetTextSize},
                                                         {"SR", &R::SetTextSizeRelative},
                                                         {"SL", &R::SetTextSlant},
                                                         {"DI", &R::SetTextDirection},
                                                         {"DR", &R::SetTextDirection},
                                                         {"LO", &R::SetTextOrigin}};
    return commands;
  }

  int TakeByte()
  {
    if (_rest.empty()) throw ZolRefusedFile();
    const int byte = static_cast<unsigned char>(_rest[0]);
    _rest.remove_prefix(1);
    return byte;
  }

  /** Past signs between commands, and past the escape sequences by which printers change their language. */
  bool SkipToCommand()
  {
    while (!_rest.empty() && !std::isalpha(static_cast<unsigned char>(_rest[0]))) {
      if (TakeByte() != '\x1B') continue;
      if (_rest.starts_with("%-12345X")) {
        _rest.remove_prefix(8);
        // Each such line goes up to its line feed. Without one, find gives npos, the minimum picks
        // the last byte, and the rest of the file is dropped.
        while (_rest.starts_with("@PJL"))
          _rest.remove_prefix(std::min(_rest.find('\n'), _rest.size() - 1) + 1);
        continue;
      }
      // Another sequence ends with its first capital letter, which is taken along so that it does
      // not begin a command.
      while (!_rest.empty() && !std::isupper(static_cast<unsigned char>(TakeByte()))) {
      }
    }
    return !_rest.empty();
  }

  // ---- commands whose parameters are no numbers

  std::string_view TakeUntil(char end)
  {
    const std::size_t length = _rest.find(end);
    if (length == _rest.npos) throw ZolRefusedFile();
    const std::string_view text = _rest.substr(0, length);
    _rest.remove_prefix(length + 1);
    return text;
  }

  void ReadBytes(const std::string& command)
  {
    if (command == "DT") {
      // With ";" alone the usual sign is back.
      _textEnd = _rest.starts_with(';') ? '\x03' : static_cast<char>(TakeByte());
    } else if (command == "LB") {
      WriteLabel(std::string(TakeUntil(_textEnd)));
    } else if (command == "PE") {
      ReadEncodedLine(TakeUntil(';'));
    } else {
      std::string_view rest = TakeUntil(';');
      // An odd number of quotes means that the semicolon was inside a string, as in CO"a;b", so
      // the reading goes on to the closing quote.
      if (std::ranges::count(rest, '"') % 2) TakeUntil('"');
    }
  }

  /** To the base 64, or 32, the lowest digits first. */
  static double TakeEncodedNumber(std::string_view& text, int digitBits)
  {
    std::uint64_t value = 0;
    for (int shift = 0; !text.empty();) {
      const int byte = static_cast<unsigned char>(text[0]);
      text.remove_prefix(1);
      if (byte < 63) continue;  // signs between digits mean nothing
      // Digits that end a number have a range of their own: to the base 64 they start at 191, the
      // others at 63. Bytes 65 and 192 are the digits 2 and 1, so 2 + 1 * 64 = 66.
      const int last = digitBits == 6 ? 191 : 95, digit = byte - (byte >= last ? last : 63);
      // Further digits are read but dropped, which keeps the shift within the 64 bits.
      if (shift <= 50) {
        value |= static_cast<std::uint64_t>(digit & ((1 << digitBits) - 1)) << shift;
        shift += digitBits;
      }
      if (byte >= last) break;
    }
    // The lowest bit is the sign and the rest the size: 66 gives 33, and 3 gives -1.
    const auto size = static_cast<double>(value >> 1);
    return value & 1 ? -size : size;
  }

  /** Signs and numbers. */
  void ReadEncodedLine(std::string_view text)
  {
    // These two hold for one pair of coordinates only, while fraction and digitBits stay until the
    // command ends.
    bool isUp = false, isAbsolute = false;
    double fraction = 1;
    int digitBits = 6;
    std::vector<double> pair;
    const auto takeNumber = [&] { return TakeEncodedNumber(text, digitBits); };
    while (!text.empty()) {
      const char sign = text[0];
      const bool isFlag = std::string_view("<>=:7").find(sign) != std::string_view::npos;
      if (isFlag) text.remove_prefix(1);
      switch (sign) {
        case '<': isUp = true; break;
        case '=': isAbsolute = true; break;
        case '7': digitBits = 5; break;
        // The number counts binary places: 2 makes the coordinates behind it multiples of 0.25.
        case '>': fraction = std::exp2(-std::clamp(takeNumber(), -26.0, 26.0)); break;
        case ':':
          _pen = static_cast<int>(std::clamp(takeNumber(), 0.0, 255.0));
          EndLine();
          break;
        default:
          if (std::isspace(static_cast<unsigned char>(sign))) {
            text.remove_prefix(1);
            break;
          }
          pair.push_back(takeNumber() * fraction);
          if (pair.size() < 2) break;
          const ZolMathPoint2D place(pair[0], pair[1]);
          pair.clear();
          _isDown = !isUp;
          GoTo(isAbsolute ? place : _place + place);
          isUp = isAbsolute = false;
      }
    }
    _isDown = true;
  }

  void WriteLabel(std::string text)
  {
    const ZolMathVector2D along(std::cos(_textAngle), std::sin(_textAngle));
    // Origins 11 to 19 are placed like 1 to 9.
    const int origin = _textOrigin % 10;
    std::size_t start = 0;
    ZolMathPoint2D place = ToPaper(_place);
    ZolMathPoint2D end = place;
    // The loop runs once more behind a final line break, with an empty line, so that end moves to
    // where the next line begins.
    while (start <= text.size()) {
      const std::size_t stop = std::min(text.find_first_of("\r\n", start), text.size());
      const ZolUnicodeString line(text.substr(start, stop - start).c_str());
      typedef ZolVectorWriter::Text Text;
      // Origins count up through three heights on each of three sides: 5 gives (5 - 1) / 3 = 1 and
      // the remainder 1, so the second side and the middle.
      _writer.Write({line, place, _textHeight, _textAngle, Text::Side((origin - 1) / 3),
                     (origin - 1) % 3 == 0   ? Text::BaseLine
                     : (origin - 1) % 3 == 1 ? Text::Middle
                                             : Text::Top,
                     false, _isSlanted},
                    GetColor());
      // A character takes one and a half widths: four of 2.85 mm move the end by 17.1 mm.
      end = place + along * (line.GetLengthInChar() * _textWidth * 1.5);
      if (stop == text.size()) break;
      const bool isPair = text.compare(stop, 2, "\r\n") == 0;
      // A line feed goes down two text heights; a carriage return alone stays, so the next part is
      // written over the same line.
      if (isPair || text[stop] == '\n') place += along.Turned90() * (-2 * _textHeight);
      start = stop + (isPair ? 2 : 1);
    }
    // Ends the line before _place jumps, or the next stroke would go on from the old one.
    EndLine();
    // The pen stands behind the text, where another label goes on.
    if (origin == 1) _place = FromPaper(end);
  }

  // ---- coordinates

  double Get(std::size_t i, double otherwise = 0) const
  {
    // Missing numbers take the default, which lets methods read by position without counting
    // first.
    return i < _numbers.size() ? _numbers[i] : otherwise;
  }
  ZolMathPoint2D GetPoint(std::size_t i, bool isRelative = false) const
  {
    const ZolMathPoint2D point(Get(i), Get(i + 1));
    return isRelative ? _place + point : point;
  }
  ZolMathPoint2D ToPaper(const ZolMathPoint2D& point) const { return _map * point; }
  ZolMathPoint2D FromPaper(const ZolMathPoint2D& point) const
  {
    ZolMathTransformation2D back;
    return _map.Inverse(back) ? ZolMathPoint2D() : back * point;
  }

  void ComputeMap()
  {
    const ZolMathTransformation2D units(Unit, 0, 0, Unit, 0, 0);
    // The right factor acts first: units become millimetres and are then turned about the origin.
    _map = ZolMathTransformation2D(_rotation, {0, 0}, ZolMathTransformation2D::Rotation) * units;
    if (_scale.size() < 4) return;
    double xmin = _scale[0], x = _scale[1], ymin = _scale[2], y = _scale[3];
    const double type = _scale.size() > 4 ? _scale[4] : 0;
    if (type != 2) x -= xmin, y -= ymin;  // else they are the sizes of a unit already
    if (x == 0 || y == 0) throw ZolRefusedFile();
    const ZolMathVector2D frame = _p2 - _p1;
    // A frame of 10000 by 7200 and a scale of 0 to 100 both ways give 100 and 72 plotter units for
    // one of the file's. Type 2 states these directly.
    double sx = type == 2 ? x : frame.GetX() / x, sy = type == 2 ? y : frame.GetY() / y;
    ZolMathVector2D shift;
    if (type == 1) {  // the same in both directions, in the middle of the frame
      // The smaller factor wins, so both directions fit: 72 and 72 in that frame leave 10000 -
      // 7200 = 2800 across, of which 50 percent, or 1400, go to the left. copysign keeps mirrored
      // axes mirrored.
      const double least = std::min(std::abs(sx), std::abs(sy));
      sx = std::copysign(least, sx);
      sy = std::copysign(least, sy);
      const double left = _scale.size() > 5 ? _scale[5] : 50, bottom = _scale.size() > 6 ? _scale[6] : 50;
      shift = {(frame.GetX() - sx * x) * left / 100, (frame.GetY() - sy * y) * bottom / 100};
    }
    // The shift puts the least values of the scale on the first corner of the frame.
    _map = _map * ZolMathTransformation2D(sx, 0, 0, sy, _p1.GetX() + shift.GetX() - sx * xmin,
                                          _p1.GetY() + shift.GetY() - sy * ymin);
  }

  void Initialize()
  {
    // Must come first: what was drawn belongs to the old map and line type. Pens, their widths and
    // colors are not reset.
    EndLine();
    _isRelative = false;
    _scale.clear();
    _p1 = {0, 0};
    _p2 = {10000, 7200};
    _rotation = 0;
    _lineType = ZolVectorWriter::Solid;
    _textHeight = 3.75;
    _textWidth = 2.85;
    _textAngle = 0;
    _textOrigin = 1;
    _textEnd = '\x03';
    _isSlanted = _isPolygon = false;
    ComputeMap();
  }

  void SetFrame()
  {
    // Taken before the corners change: with one corner given, the frame moves and keeps its size,
    // so IP1000,500 puts the other at 11000, 7700 if it was 10000 by 7200.
    const ZolMathVector2D size = _p2 - _p1;
    _p1 = _numbers.empty() ? ZolMathPoint2D() : GetPoint(0);
    _p2 = _numbers.size() >= 4 ? GetPoint(2) : _p1 + size;
    Rescale();
  }
  void SetScale()
  {
    _scale = _numbers;
    Rescale();
  }
  void SetRotation()
  {
    _rotation = Get(0) * ZolDegreeToRadian;
    Rescale();
  }
  void Rescale()
  {
    EndLine();
    // The pen stays where it is on the paper, so its place needs new numbers: x = 1000 plotter
    // units is 25 mm, and with 2.5 mm a unit it becomes 10.
    const ZolMathPoint2D place = ToPaper(_place);
    ComputeMap();
    _place = FromPaper(place);
  }

  void SetPlotSize()
  {
    const double length = Get(0) * Unit, width = Get(1, Get(0)) * Unit;
    if (!(length > 0 && width > 0) || !ZolIsOnPaper({length, width})) throw ZolRefusedFile();
    _writer.SetFrame({0, 0}, {length, width});
    _hasPlotSize = true;
  }
  void EndPage() { _isDone = true; }

  // ---- the pen

  ZolVectorWriter::Color GetColor() const
  {
    const auto color = _colors.find(_pen);
    return color == _colors.end() ? ZolVectorWriter::Color() : color->second;
  }
  void SelectPen()
  {
    // Stroke looks the pen up when it is called, so the old line goes first.
    EndLine();
    _pen = static_cast<int>(std::clamp(Get(0), 0.0, 255.0));
  }
  void SetWidthUnit() { _hasRelativeWidth = Get(0) == 1; }
  void SetWidth()
  {
    EndLine();
    constexpr double Usual = 0.35;
    // Relative widths are percent of the diagonal of the frame: the default 0.1 on 10000 by 7200
    // units is about 0.308 mm. The result is stored in millimetres, so a later change of frame
    // leaves it.
    const double width = _hasRelativeWidth ? Get(0, 0.1) / 100 * (_p2 - _p1).Norm() * Unit : Get(0, Usual);
    const auto pen = _numbers.size() > 1 ? static_cast<int>(std::clamp(Get(1), 0.0, 255.0)) : -1;
    if (pen >= 0)
      _widths[pen] = std::abs(width);
    else
      _widths.clear(), _width = std::abs(width);
  }
  void SetColorRange()
  {
    for (std::size_t i = 0; i < 6; ++i) _colorRange[i] = Get(i, i % 2 ? 255 : 0);
  }
  void SetColor()
  {
    EndLine();
    if (_numbers.size() < 4) return;
    double parts[3] = {};
    for (int i = 0; i < 3; ++i) {
      const double low = _colorRange[2 * i], high = _colorRange[2 * i + 1];
      // A range may run backwards: from 255 to 0, the value 51 gives (51 - 255) / -255 = 0.8. An
      // empty range would divide by zero.
      parts[i] = high == low ? 0 : std::clamp((Get(i + 1) - low) / (high - low), 0.0, 1.0);
    }
    _colors[static_cast<int>(std::clamp(Get(0), 0.0, 255.0))] = {parts[0], parts[1], parts[2]};
  }
  void SetLineType()
  {
    EndLine();
    const int type = _numbers.empty() ? 0 : static_cast<int>(std::clamp(std::abs(Get(0)), 0.0, 99.0));
    _lineType = _numbers.empty() || type == 99 ? ZolVectorWriter::Solid
                : type <= 1                    ? ZolVectorWriter::Dotted
                : type <= 3                    ? ZolVectorWriter::Dashed
                                               : ZolVectorWriter::ChainDotted;
  }

  void Stroke(ZolVectorPath path)
  {
    if (_pen == 0) return;  // no pen
    const auto width = _widths.find(_pen);
    // The path is a copy, so the transformation leaves the stored polygon in the units of the file
    // for another EP or FP.
    path.Transform(_map);
    _writer.Stroke(path, {GetColor(), width == _widths.end() ? _width : width->second, _lineType});
  }
  void Fill(ZolVectorPath path)
  {
    path.Transform(_map);
    if (_pen) _writer.Fill(path, GetColor());
  }
  /** What the pen has drawn since it was set down. */
  void EndLine()
  {
    // While a polygon is gathered its edges stay in _line. exchange leaves the line empty, so
    // nothing is drawn twice.
    if (!_isPolygon && !_line.IsEmpty()) Stroke(std::exchange(_line, {}));
  }

  ZolVectorPath& GetLine()
  {
    // Starts where the pen stands, so callers must add to the line before they change _place.
    if (_line.IsEmpty()) _line.MoveTo(_place);
    return _line;
  }
  void GoTo(const ZolMathPoint2D& place)
  {
    // The first place after a closed part only starts the next one, else an edge would join the
    // two.
    if (std::exchange(_opensPart, false)) {
      _line.MoveTo(place);
    } else if (_isDown || _isPolygon) {  // edges that are not seen bound an area too
      GetLine().LineTo(place);
    } else {
      EndLine();
    }
    _place = place;
  }
  void Move()
  {
    // Each step moves _place, so relative pairs add up: 10,0,0,10 from the origin ends at 10, 10.
    // A last number without a partner is ignored.
    for (std::size_t i = 0; i + 1 < _numbers.size(); i += 2) GoTo(GetPoint(i, _isRelative));
  }
  void PenUp()
  {
    if (!_isPolygon) EndLine();
    _isDown = false;
    Move();
  }
  void PenDown()
  {
    _isDown = true;
    Move();
  }
  void Absolute()
  {
    _isRelative = false;
    Move();
  }
  void Relative()
  {
    _isRelative = true;
    Move();
  }

  // ---- arcs and curves

  void AddArc(const ZolMathPoint2D& centre, double turn)
  {
    const ZolMathVector2D ray = _place - centre;
    const double from = std::atan2(ray.GetY(), ray.GetX());
    // Built even with the pen up, because its end is where the pen goes.
    ZolVectorPath arc;
    arc.ArcTo(centre, ray.Norm(), from, from + turn);
    if (_isDown) GetLine().ArcTo(centre, ray.Norm(), from, from + turn);
    _place = arc.GetCurrent();
  }
  double GetTurn(std::size_t i) const { return std::clamp(Get(i), -360.0, 360.0) * ZolDegreeToRadian; }
  void DrawArc() { AddArc(GetPoint(0), GetTurn(2)); }
  void DrawArcRelative() { AddArc(GetPoint(0, true), GetTurn(2)); }
  void DrawArcThrough() { AddArcThrough(false); }
  void DrawArcThroughRelative() { AddArcThrough(true); }
  void AddArcThrough(bool isRelative)
  {
    const ZolMathPoint2D middle = GetPoint(0, isRelative), end = GetPoint(2, isRelative);
    const std::optional<ZolMathPoint2D> centre = ZolFindCentre(_place, middle, end);
    if (!centre) return GoTo(end);
    const bool isLeft = ((middle - _place) ^ (end - _place)) > 0;
    double turn = (_place - *centre).GetAngleTo(end - *centre);
    // The turn has to pass the middle point: if the way there is to the left, -90 degrees becomes
    // 270.
    if (isLeft && turn <= 0) turn += 2 * ZolPI;
    if (!isLeft && turn >= 0) turn -= 2 * ZolPI;
    AddArc(*centre, turn);
  }

  void DrawCurve() { AddCurves(false); }
  void DrawCurveRelative() { AddCurves(true); }
  void AddCurves(bool isRelative)
  {
    for (std::size_t i = 0; i + 5 < _numbers.size(); i += 6) {
      // All three points are counted from the start of the curve, since _place moves only after
      // it.
      const ZolMathPoint2D end = GetPoint(i + 4, isRelative);
      if (_isDown) GetLine().CurveTo(GetPoint(i, isRelative), GetPoint(i + 2, isRelative), end);
      _place = end;
    }
  }

  void DrawCircle()
  {
    ZolVectorPath circle;
    circle.ArcTo(_place, std::abs(Get(0)), 0, 2 * ZolPI);
    circle.Close();
    if (!_isPolygon) return Stroke(circle);
    // The circle is a part of its own, so whatever follows has to start another.
    _line.Append(circle);
    _opensPart = true;
  }

  // ---- areas

  ZolVectorPath GetRectangle(bool isRelative)
  {
    EndLine();
    const ZolMathPoint2D corner = GetPoint(0, isRelative);
    ZolVectorPath path;
    path.MoveTo(_place);
    path.LineTo({corner.GetX(), _place.GetY()});
    path.LineTo(corner);
    path.LineTo({_place.GetX(), corner.GetY()});
    path.Close();
    return path;
  }
  void EdgeRectangle() { Stroke(GetRectangle(false)); }
  void EdgeRectangleRelative() { Stroke(GetRectangle(true)); }
  void FillRectangle() { Fill(GetRectangle(false)); }
  void FillRectangleRelative() { Fill(GetRectangle(true)); }

  /** Of a circle: radius, the angle where it begins, and how far it goes. */
  ZolVectorPath GetWedge()
  {
    EndLine();
    const double from = Get(1) * ZolDegreeToRadian;
    ZolVectorPath path;
    path.MoveTo(_place);
    path.ArcTo(_place, std::abs(Get(0)), from, from + GetTurn(2));
    path.Close();
    return path;
  }
  void EdgeWedge() { Stroke(GetWedge()); }
  void FillWedge() { Fill(GetWedge()); }

  void SetPolygonMode()
  {
    // 0 starts a polygon and drops an unfinished one, 2 ends and stores it, and other values close
    // a part and wait for the next. After 2 the pen is back where it stood at the start.
    const double mode = Get(0);
    if (mode == 0) {
      EndLine();
      _line = {};
      _isPolygon = true;
      _polygonStart = _place;
    } else if (_isPolygon) {
      _line.Close();
      _opensPart = mode != 2;
      if (_opensPart) return;
      _polygon = std::exchange(_line, {});
      _isPolygon = false;
      _place = _polygonStart;
    }
  }
  void EdgePolygon() { Stroke(_polygon); }
  void FillPolygon() { Fill(_polygon); }

  // ---- texts

  void SetTextSize()
  {
    _textWidth = std::abs(Get(0, 0.285)) * 10;
    _textHeight = std::abs(Get(1, 0.375)) * 10;
  }
  /** In percent of the frame. */
  void SetTextSizeRelative()
  {
    const ZolMathVector2D frame = _p2 - _p1;
    // On a frame of 10000 by 7200 the defaults give 0.75 percent of 10000, or 75 units, for 1.875
    // mm of width, and 2.7 mm of height.
    _textWidth = std::abs(Get(0, 0.75) / 100 * frame.GetX()) * Unit;
    _textHeight = std::abs(Get(1, 1.5) / 100 * frame.GetY()) * Unit;
  }
  void SetTextSlant() { _isSlanted = Get(0) != 0; }
  // The numbers are a run and a rise, of which only the ratio and the signs count: 1 and 1 make 45
  // degrees.
  void SetTextDirection() { _textAngle = _numbers.size() < 2 ? 0 : std::atan2(Get(1), Get(0)); }
  void SetTextOrigin()
  {
    const int origin = static_cast<int>(std::clamp(Get(0, 1), 1.0, 19.0));
    // 10 would not work in WriteLabel, where its last digit is 0 and the remainder would turn
    // negative.
    _textOrigin = origin % 10 ? origin : 1;
  }

  std::string_view _rest;
  ZolVectorWriter& _writer;
  std::vector<double> _numbers;  // of the command
  bool _isDone = false, _hasPlotSize = false;

  ZolMathPoint2D _place;
  bool _isDown = false, _isRelative = false, _isPolygon = false;
  bool _opensPart = false;  // the next place begins another part of the polygon
  ZolVectorPath _line, _polygon;
  ZolMathPoint2D _polygonStart;

  ZolMathPoint2D _p1, _p2{10000, 7200};  // the frame on which the scale is laid
  std::vector<double> _scale;
  double _rotation = 0;
  ZolMathTransformation2D _map{Unit, 0, 0, Unit, 0, 0};

  int _pen = 1, _lineType = ZolVectorWriter::Solid;
  // In millimetres, for pens without an entry in _widths.
  double _width = 0.35;
  std::map<int, double> _widths;
  bool _hasRelativeWidth = false;
  double _colorRange[6] = {0, 255, 0, 255, 0, 255};
  std::map<int, ZolVectorWriter::Color> _colors{{0, {1, 1, 1}}, {1, {0, 0, 0}}, {2, {1, 0, 0}},
                                                {3, {0, 1, 0}}, {4, {1, 1, 0}}, {5, {0, 0, 1}},
                                                {6, {1, 0, 1}}, {7, {0, 1, 1}}};

  char _textEnd = '\x03';
  double _textHeight = 3.75, _textWidth = 2.85, _textAngle = 0;
  int _textOrigin = 1;
  bool _isSlanted = false;
};

}  // namespace

void ZolReadHPGL(std::string_view file, ZolVectorWriter& writer) { Reader(file, writer).Read(); }
