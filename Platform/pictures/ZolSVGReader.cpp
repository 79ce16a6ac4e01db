// Scalable vector graphics: shapes, paths and texts with their looks and transformations.

#include <array>
#include <cctype>
#include <map>
#include <utility>

#include "ZolVectorReaders.h"
#include "ZolVectorWriter.h"

namespace {

// The transparent comparison lets a string_view be looked up without making a string of it first.
typedef std::map<std::string, std::string, std::less<>> Attributes;

constexpr double Pixel = 25.4 / 96;  // millimetres

std::string_view Trim(std::string_view text)
{
  constexpr char Blanks[] = " \t\r\n";
  const std::size_t start = text.find_first_not_of(Blanks);
  if (start == text.npos) return {};
  return text.substr(start, text.find_last_not_of(Blanks) - start + 1);
}

/** Cuts a text at the first sign; the rest stays. */
std::string_view TakeUntil(std::string_view& text, char sign)
{
  // Without the sign the whole text is taken and nothing stays, so loops that cut until the text
  // is empty come to an end.
  const std::size_t end = std::min(text.find(sign), text.size());
  const std::string_view part = text.substr(0, end);
  text.remove_prefix(std::min(end + 1, text.size()));
  return part;
}

/** The five known entities and numbers of characters; all others stay as they are written. */
std::string Decode(std::string_view text)
{
  std::string plain;
  while (!text.empty()) {
    const std::size_t sign = std::min(text.find('&'), text.size());
    plain += text.substr(0, sign);
    text.remove_prefix(sign);
    const std::size_t end = text.find(';');
    // An ampersand with no semicolon in the ten characters behind it stands for itself; npos is
    // above 10 too. It is copied alone, and the search goes on behind it.
    if (text.empty() || end > 10) {
      plain += text.substr(0, 1);
      text.remove_prefix(std::min<std::size_t>(1, text.size()));
      continue;
    }
    const std::string name(text.substr(1, end - 1));
    static const std::map<std::string, const char*> entities{
        {"lt", "<"}, {"gt", ">"}, {"amp", "&"}, {"quot", "\""}, {"apos", "'"}};
    if (const auto known = entities.find(name); known != entities.end())
      plain += known->second;
    else if (name.size() > 1 && name[0] == '#') {
      const bool isHex = name[1] == 'x';
      const unsigned long code = std::strtoul(name.c_str() + (isHex ? 2 : 1), nullptr, isHex ? 16 : 10);
      // Codes below the blank, surrogates and codes above 0x10FFFF add nothing to the text, while
      // "&#65;" adds "A".
      const bool isCharacter = code >= ' ' && code <= 0x10FFFF && (code < 0xD800 || code > 0xDFFF);
      if (isCharacter) plain += ZolUnicodeString(ZolUnicodeChar(static_cast<char32_t>(code))).ToUtf8();
    } else {
      plain += text.substr(0, end + 1);
    }
    // What has been decoded is not looked at again: "&amp;lt;" becomes "&lt;" and stays so.
    text.remove_prefix(end + 1);
  }
  return plain;
}

// Gives nothing for a text it does not know, an empty one included, so that callers can keep the
// colour they have. Names have to be in lower case.
std::optional<ZolVectorWriter::Color> ReadColor(std::string_view text)
{
  const auto fromBytes = [](unsigned rgb) {
    return ZolVectorWriter::Color{(rgb >> 16 & 0xFF) / 255.0, (rgb >> 8 & 0xFF) / 255.0,
                                  (rgb & 0xFF) / 255.0};
  };
  if (text.starts_with("#")) {
    const std::string digits(text.substr(1));
    if (digits.find_first_not_of("0123456789abcdefABCDEF") != digits.npos) return {};
    const auto number = static_cast<unsigned>(std::strtoul(digits.c_str(), nullptr, 16));
    if (digits.size() == 6) return fromBytes(number);
    if (digits.size() != 3) return {};
    // Each digit is doubled: 0xF80 gives 0xFF0000 + 0x8800 + 0 = 0xFF8800.
    return fromBytes((number >> 8 & 0xF) * 0x110000 | (number >> 4 & 0xF) * 0x1100 | (number & 0xF) * 0x11);
  }
  if (text.starts_with("rgb(")) {
    text.remove_prefix(4);
    double parts[3] = {};
    for (double& part : parts) {
      // A missing number counts as 0. 51 gives 51 / 255 = 0.2 and 50% gives 0.5; values outside
      // are brought to 0 or 1.
      part = ZolTakeNumber(text).value_or(0);
      const bool isPercent = text.starts_with("%");
      if (isPercent) text.remove_prefix(1);
      part = std::clamp(part / (isPercent ? 100 : 255), 0.0, 1.0);
    }
    return ZolVectorWriter::Color{parts[0], parts[1], parts[2]};
  }
  static const std::map<std::string_view, unsigned> names{
      {"black", 0x000000},     {"white", 0xFFFFFF},     {"red", 0xFF0000},        {"lime", 0x00FF00},
      {"blue", 0x0000FF},      {"yellow", 0xFFFF00},    {"cyan", 0x00FFFF},       {"aqua", 0x00FFFF},
      {"green", 0x008000},     {"magenta", 0xFF00FF},   {"fuchsia", 0xFF00FF},    {"gray", 0x808080},
      {"grey", 0x808080},      {"silver", 0xC0C0C0},    {"maroon", 0x800000},     {"olive", 0x808000},
      {"purple", 0x800080},    {"teal", 0x008080},      {"navy", 0x000080},       {"orange", 0xFFA500},
      {"brown", 0xA52A2A},     {"pink", 0xFFC0CB},      {"lightgray", 0xD3D3D3},  {"lightgrey", 0xD3D3D3},
      {"darkgray", 0xA9A9A9},  {"darkgrey", 0xA9A9A9},  {"darkblue", 0x00008B},   {"darkred", 0x8B0000},
      {"darkgreen", 0x006400}, {"lightblue", 0xADD8E6}, {"lightgreen", 0x90EE90}, {"gold", 0xFFD700}};
  const auto name = names.find(text);
  return name == names.end() ? std::nullopt : std::optional(fromBytes(name->second));
}

/** What an element hands down to those in it. Lengths are those of its own coordinates. */
struct Look {
  // Leads from the element's coordinates straight to the paper, because each element multiplies
  // its own transformation onto the one it inherits.
  ZolMathTransformation2D map;
  // Before anything is read, areas have a fill and outlines have no stroke.
  std::optional<ZolVectorWriter::Color> fill = ZolVectorWriter::Color(), stroke;
  ZolVectorWriter::Color color;  // what "currentColor" means
  double strokeWidth = 1, fontSize = 16;
  bool isDashed = false, isShown = true, isVisible = true, isBold = false, isItalic = false;
  ZolVectorWriter::Text::Side side = ZolVectorWriter::Text::Left;
};

/** Draws the commands of a path, one after the other. */
class PathPen {
public:
  explicit PathPen(ZolVectorPath& path) : _path(path) {}

  /** By the command's capital letter and its numbers; relative ones count from where the path has come. */
  void Draw(char kind, bool isRelative, const double n[7])
  {
    const ZolMathPoint2D current = _path.GetCurrent();
    const auto point = [&](int i) {
      // Commands with several points count all of them from the place where the command began, not
      // from one another.
      const ZolMathPoint2D place(n[i], n[i + 1]);
      return isRelative ? current + place : place;
    };
    switch (kind) {
      case 'M': _path.MoveTo(point(0)); break;
      case 'L': _path.LineTo(point(0)); break;
      case 'H': _path.LineTo({n[0] + (isRelative ? current.GetX() : 0), current.GetY()}); break;
      case 'V': _path.LineTo({current.GetX(), n[0] + (isRelative ? current.GetY() : 0)}); break;
      case 'C': AddCubic(point(0), point(2), point(4)); break;
      // The mirrored point is worked out before AddCubic stores the new control point, from which
      // a following S is mirrored in turn.
      case 'S': AddCubic(GetMirrored("CS"), point(0), point(2)); break;
      case 'Q': AddQuadratic(point(0), point(2)); break;
      case 'T': AddQuadratic(GetMirrored("QT"), point(0)); break;
      case 'A': AddArc(n, point(5)); break;
      case 'Z': _path.Close(); break;
    }
    // Set last, because GetMirrored has to see the command before this one.
    _former = kind;
  }

private:
  /** The last control point on the other side, behind one of these commands. */
  ZolMathPoint2D GetMirrored(std::string_view kinds) const
  {
    const ZolMathPoint2D current = _path.GetCurrent();
    // With the last control point at (2, 3) and the pen at (4, 3) this gives (6, 3), so the curve
    // goes on smoothly. Behind other commands the control point falls on the pen's own place.
    return kinds.find(_former) != kinds.npos ? current + (current - _control) : current;
  }
  void AddCubic(const ZolMathPoint2D& control1, const ZolMathPoint2D& control2, const ZolMathPoint2D& end)
  {
    _control = control2;
    _path.CurveTo(control1, control2, end);
  }
  void AddQuadratic(const ZolMathPoint2D& middle, const ZolMathPoint2D& end)
  {
    const ZolMathPoint2D start = _path.GetCurrent();
    _control = middle;
    // The same curve written as a cubic one: both control points lie two thirds of the way to the
    // middle point. From 0 over 3 to 6 they are 2 and 4.
    _path.CurveTo(start + (middle - start) * (2.0 / 3), end + (middle - end) * (2.0 / 3), end);
  }
  /** Given by radii, rotation, flags for the longer way and for growing angles, and its end. */
  void AddArc(const double n[7], const ZolMathPoint2D& end)
  {
    const ZolMathPoint2D start = _path.GetCurrent();
    double rx = std::abs(n[0]), ry = std::abs(n[1]);
    if (start == end) return;
    // Written as a negation so that radii which are NaN lead to the straight line too, before
    // anything is divided by them.
    if (!(rx > 0 && ry > 0)) return _path.LineTo(end);
    const double angle = n[2] * ZolDegreeToRadian;
    const ZolMathVector2D u(std::cos(angle), std::sin(angle)), v = u.Turned90(), half = (start - end) / 2;
    // Half the way from end to start, turned by the rotation and divided by the radii. Seen from
    // the middle between both, the start is now (x, y) and the end (-x, -y), and the ellipse has
    // radius 1.
    const double x = half * u / rx, y = half * v / ry;  // on the unit circle of the ellipse
    const double size = x * x + y * y;
    // Above 1 the ellipse is too small to reach both points. Growing it by the root just makes it
    // fit, with its centre halfway between them.
    if (size > 1) rx *= std::sqrt(size), ry *= std::sqrt(size);
    const double px = size > 1 ? x / std::sqrt(size) : x, py = size > 1 ? y / std::sqrt(size) : y;
    // How far the centre lies from the middle, across the line between the points. From (0, 0) to
    // (10, 0) with radii 10, x is -0.5 and size 0.25, so shift is the root of 3, 1.732. With the
    // flags 0 and 1, cy is 0.866 and the centre (5, 8.66).
    double shift = std::sqrt(std::max(0.0, 1 / std::min(size, 1.0) - 1));
    // Two ellipses pass through both points, one on each side. The two flags together choose
    // between them.
    if ((n[3] != 0) == (n[4] != 0)) shift = -shift;
    const double cx = shift * py, cy = -shift * px;
    const ZolMathPoint2D centre = (start + end) / 2 + u * (cx * rx) + v * (cy * ry);
    const double from = std::atan2(py - cy, px - cx);
    double to = std::atan2(-py - cy, -px - cx);
    // atan2 gives angles within one turn, so the end may lie on the wrong side of the start. A
    // full turn added or taken makes the angles run in the direction that the flag asks for.
    if (n[4] != 0 && to <= from) to += 2 * ZolPI;
    if (n[4] == 0 && to >= from) to -= 2 * ZolPI;
    _path.ArcTo(centre, u * rx, v * ry, from, to);
  }

  ZolVectorPath& _path;
  ZolMathPoint2D _control;
  char _former = 0;
};

// Walks once through the file by cutting pieces off the front of _rest. Each start tag pushes an
// element with a copy of its parent's look, which it then changes; its end pops it, and the
// parent's look is in force again. Shapes are drawn when their start tag is read, whereas text is
// gathered until its end or until a new position begins.
class Reader {
public:
  // The file is not copied, so its characters must stay in place until Read is done.
  Reader(std::string_view file, ZolVectorWriter& writer) : _rest(file), _writer(writer) {}

  void Read()
  {
    while (true) {
      const std::size_t tag = _rest.find('<');
      if (tag == _rest.npos) break;
      // Characters in front of a tag matter just while a text is open. Those of tags nested in it,
      // such as tspan, are joined to the same string.
      if (_text) _text->string += Decode(_rest.substr(0, tag));
      _rest.remove_prefix(tag);
      // Comments have to be tested before the general "<!" below, since they may hold ">" and "["
      // themselves. The same goes for CDATA.
      if (Skip("<!--", "-->") || Skip("<?", "?>")) continue;
      if (_rest.starts_with("<![CDATA[")) {
        const std::size_t end = Find("]]>");
        // This text is taken as it stands, without decoding. 9 is the length of its opening sign.
        if (_text) _text->string += _rest.substr(9, end - 9);
        _rest.remove_prefix(end + 3);
      } else if (_rest.starts_with("<!")) {
        SkipDeclaration();
      } else if (_rest.starts_with("</")) {
        // The name in the end tag is not compared: it closes whichever element was opened last.
        _rest.remove_prefix(Find(">") + 1);
        EndElement();
      } else {
        ReadElement();
      }
    }
    // An end that is missing means that the file was cut.
    if (!_hasPicture || !_open.empty()) throw ZolRefusedFile();
  }

private:
  struct Element {
    std::string name;
    Look look;
  };
  struct Text {
    std::string string;
    ZolMathPoint2D place;
    Look look;
  };

  // Throws instead of returning npos, so callers may add to the result without testing it.
  std::size_t Find(std::string_view end) const
  {
    const std::size_t place = _rest.find(end);
    return place == _rest.npos ? throw ZolRefusedFile() : place;
  }
  bool Skip(std::string_view start, std::string_view end)
  {
    if (!_rest.starts_with(start)) return false;
    _rest.remove_prefix(Find(end) + end.size());
    return true;
  }
  /** A document type, with all that it defines. Nothing of it is followed. */
  void SkipDeclaration()
  {
    const std::size_t end = Find(">"), list = _rest.find('[');
    // Declarations between the brackets have ">" signs of their own. Cutting up to "]" first makes
    // the next ">" the one that ends the document type.
    if (list < end) _rest.remove_prefix(Find("]"));
    _rest.remove_prefix(Find(">") + 1);
  }

  void ReadElement()
  {
    _rest.remove_prefix(1);
    const std::size_t nameEnd = std::min(_rest.find_first_of(" \t\r\n/>"), _rest.size());
    std::string name(_rest.substr(0, nameEnd));
    // A namespace prefix is dropped, so "svg:rect" is read as "rect". Names of attributes keep
    // theirs.
    if (const std::size_t space = name.find(':'); space != name.npos) name.erase(0, space + 1);
    _rest.remove_prefix(nameEnd);
    _attributes.clear();
    while (true) {
      const std::size_t start = _rest.find_first_not_of(" \t\r\n");
      if (start == _rest.npos) throw ZolRefusedFile();
      _rest.remove_prefix(start);
      if (_rest[0] == '>' || _rest[0] == '/') break;
      // An attribute without "=" takes all the rest as its key. Nothing is then left for the
      // quote, and the file is refused.
      const std::string_view key = Trim(TakeUntil(_rest, '='));
      _rest = _rest.substr(std::min(_rest.find_first_not_of(" \t\r\n"), _rest.size()));
      if (_rest.empty() || (_rest[0] != '"' && _rest[0] != '\'')) throw ZolRefusedFile();
      const char quote = _rest[0];
      _rest.remove_prefix(1);
      // The value ends at the kind of quote that opened it, so the other kind may stand inside, as
      // may ">" and "/".
      const std::size_t end = Find({&quote, 1});
      _attributes.insert_or_assign(std::string(key), Decode(_rest.substr(0, end)));
      _rest.remove_prefix(end + 1);
    }
    const bool isEmpty = _rest[0] == '/';
    _rest.remove_prefix(Find(">") + 1);

    constexpr std::size_t Deepest = 100;
    // Limits the stack, which holds a whole look for each level: an element inside 100 open ones
    // is refused.
    if (_open.size() >= Deepest) throw ZolRefusedFile();
    // The parent's look is copied before the stack grows, so the growth cannot invalidate it.
    _open.push_back({name, _open.empty() ? Look() : _open.back().look});
    BeginElement();
    // An element closed in its own tag gets no end tag, so its end is handled at once.
    if (isEmpty) EndElement();
  }

  // ---- attributes

  std::string_view Get(std::string_view name) const
  {
    // Missing and blank attributes both give an empty text. The result points into _attributes and
    // is void once the next start tag clears them.
    const auto found = _attributes.find(name);
    return found == _attributes.end() ? std::string_view() : Trim(found->second);
  }
  /** In pixels; a percentage is one of `whole`. */
  static std::optional<double> ReadLength(std::string_view text, double whole)
  {
    // The text is a copy of the view: taking the number leaves just the unit in it, and the
    // caller's text is not changed.
    const std::optional<double> number = ZolTakeNumber(text);
    if (!number) return {};
    // Pixels for each unit: 12pt is 12 * 96 / 72 = 16, and 10mm is 10 / 0.2646 = 37.8. An "em"
    // counts as 16 here whatever the font size; ReadLook deals with that of font sizes itself.
    static const std::map<std::string_view, double> units{{"mm", 1 / Pixel}, {"cm", 10 / Pixel}, {"in", 96},
                                                          {"pt", 96.0 / 72}, {"pc", 16},         {"em", 16}};
    const auto unit = units.find(Trim(text));
    // 50% of a whole of 200 is 100. A unit that is not known is passed over, and the number counts
    // as pixels.
    return *number * (unit != units.end() ? unit->second : Trim(text) == "%" ? whole / 100 : 1);
  }
  double GetLength(std::string_view name, double otherwise = 0) const
  {
    // Percentages of "y", "cy", "ry", "y1", "dy" and "height" are taken of the view's height, all
    // others, such as "r", of its width.
    const bool isUpright = name.find('y') != name.npos || name == "height";
    return ReadLength(Get(name), isUpright ? _viewHeight : _viewWidth).value_or(otherwise);
  }

  /** What the element says of its look: what stands in "style" comes before its attributes. */
  class Styles {
  public:
    explicit Styles(const Reader& reader) : _reader(reader)
    {
      std::string_view style = reader.Get("style");
      while (!style.empty()) {
        // The entry is cut at its first colon, so a value may hold more of them, as an address in
        // "url(...)" does. Of two entries with one key the later one stays.
        std::string_view entry = TakeUntil(style, ';');
        const std::string_view key = Trim(TakeUntil(entry, ':'));
        if (!key.empty()) _styles.insert_or_assign(std::string(key), std::string(Trim(entry)));
      }
    }
    std::string_view Get(std::string_view name) const
    {
      const auto found = _styles.find(name);
      return found == _styles.end() ? _reader.Get(name) : std::string_view(found->second);
    }
    /** What is not said stays as the element has got it. */
    template <class Value, class ReadText>
    void Read(std::string_view name, Value& value, const ReadText& read) const
    {
      // The look began as a copy of the parent's, so leaving the value alone is what inherits it.
      if (const std::string_view text = Get(name); !text.empty() && text != "inherit") value = read(text);
    }
    void ReadPaint(const std::string& name, const Look& look,
                   std::optional<ZolVectorWriter::Color>& paint) const
    {
      // An empty text, "inherit" and colours that are not known fall through all cases and leave
      // the inherited paint.
      const std::string_view text = Get(name);
      if (text == "none" || text == "transparent")
        paint.reset();
      else if (text == "currentColor")
        paint = look.color;
      else if (text.starts_with("url("))
        paint = ZolVectorWriter::Color{0.5, 0.5, 0.5};  // for what is shaded
      else if (const auto color = ReadColor(text))
        paint = color;
      std::string_view opacity = Get(name + "-opacity");
      // Paint is either there or not: opacity 0 takes it away, and other opacities change nothing.
      // An empty optional is not equal to 0, so a missing one has no effect.
      if (ZolTakeNumber(opacity) == 0.0) paint.reset();
    }

  private:
    const Reader& _reader;
    Attributes _styles;
  };

  void ReadLook(Look& look) const
  {
    const Styles styles(*this);
    // Has to come before fill and stroke, whose "currentColor" refers to the element's own colour.
    if (const auto color = ReadColor(styles.Get("color"))) look.color = *color;
    styles.ReadPaint("fill", look, look.fill);
    styles.ReadPaint("stroke", look, look.stroke);
    look.strokeWidth = ReadLength(styles.Get("stroke-width"), _viewWidth).value_or(look.strokeWidth);
    const std::string_view fontSize = styles.Get("font-size");
    // "em" and percentages refer to the inherited size: at 16, "1.5em" and "150%" both give 24.
    if (std::string_view times = fontSize; fontSize.ends_with("em"))
      look.fontSize *= ZolTakeNumber(times).value_or(1);
    else
      look.fontSize = ReadLength(fontSize, look.fontSize).value_or(look.fontSize);
    styles.Read("stroke-dasharray", look.isDashed, [](std::string_view text) { return text != "none"; });
    styles.Read("visibility", look.isVisible, [](std::string_view text) { return text == "visible"; });
    styles.Read("font-weight", look.isBold, [](std::string_view text) {
      std::string_view number = text;
      return text.starts_with("bold") || ZolTakeNumber(number).value_or(0) >= 600;
    });
    styles.Read("font-style", look.isItalic, [](std::string_view text) { return text != "normal"; });
    styles.Read("text-anchor", look.side, [](std::string_view text) {
      return text == "middle" ? ZolVectorWriter::Text::Centre
             : text == "end"  ? ZolVectorWriter::Text::Right
                              : ZolVectorWriter::Text::Left;
    });
    // It is not set back to true further down, so all within a hidden element stays hidden.
    // Visibility differs: an element inside may turn it on again.
    if (styles.Get("display") == "none") look.isShown = false;
    // The inherited map stands on the left and thus works last, on coordinates which the element's
    // own transformation has already changed.
    look.map = look.map * ReadTransform(styles.Get("transform"));
  }

  // Multiplies the operations in the order they are written, so the last works on a point first:
  // "translate(10,20) scale(2)" brings (1, 1) to (2, 2) and then to (12, 22). Unknown operations
  // are passed over.
  static ZolMathTransformation2D ReadTransform(std::string_view text)
  {
    ZolMathTransformation2D map;
    while (true) {
      const std::size_t bracket = text.find('(');
      if (bracket == text.npos) return map;
      std::string_view name = Trim(text.substr(0, bracket));
      if (name.starts_with(",")) name = Trim(name.substr(1));
      text.remove_prefix(bracket + 1);
      std::string_view arguments = TakeUntil(text, ')');
      // Numbers that are missing stay 0: "translate(5)" moves along x alone, and "rotate(30)"
      // turns about the origin. "scale(2)" needs the count, as its second factor is then the first
      // one.
      double n[6] = {};
      int count = 0;
      while (count < 6) {
        const std::optional<double> number = ZolTakeNumber(arguments);
        if (!number) break;
        n[count++] = *number;
      }
      const double angle = n[0] * ZolDegreeToRadian;
      if (name == "matrix" && count == 6)
        map = map * ZolMathTransformation2D(n[0], n[1], n[2], n[3], n[4], n[5]);
      else if (name == "translate")
        map = map * ZolMathTransformation2D(ZolMathVector2D(n[0], n[1]));
      else if (name == "scale")
        map = map * ZolMathTransformation2D(n[0], 0, 0, count > 1 ? n[1] : n[0], 0, 0);
      else if (name == "rotate")
        map = map * ZolMathTransformation2D(angle, {n[1], n[2]}, ZolMathTransformation2D::Rotation);
      else if (name == "skewX")
        map = map * ZolMathTransformation2D(1, 0, std::tan(angle), 1, 0, 0);
      else if (name == "skewY")
        map = map * ZolMathTransformation2D(1, std::tan(angle), 0, 1, 0, 0);
    }
  }

  // ---- elements

  void BeginElement()
  {
    auto& [name, look] = _open.back();
    // What other elements refer to is not shown where it stands.
    static constexpr std::array Hidden{
        "defs",  "symbol", "clipPath", "mask",  "pattern", "marker", "linearGradient", "radialGradient",
        "style", "script", "metadata", "title", "desc",    "filter", "foreignObject"};
    // The flag is inherited, so shapes inside are read, which keeps the element stack right, but
    // not drawn.
    if (std::ranges::find(Hidden, name) != Hidden.end()) look.isShown = false;
    if (name == "svg" && !_hasPicture) return BeginPicture(look);
    // The outermost element has to be the picture, because it sets the frame and the view on which
    // all lengths depend.
    if (!_hasPicture) throw ZolRefusedFile();
    ReadLook(look);
    if (name == "text" || name == "tspan") return BeginText(look, name == "text");
    // Just this element is left out. Those in it come with their own start tags and are judged by
    // their own looks.
    if (!look.isShown || !look.isVisible) return;

    ZolVectorPath path;
    bool isArea = true;
    if (name == "line") {
      path.MoveTo({GetLength("x1"), GetLength("y1")});
      path.LineTo({GetLength("x2"), GetLength("y2")});
      // A line encloses nothing, so it gets no fill even though a fill is inherited. An open
      // polyline is filled.
      isArea = false;
    } else if (name == "polyline" || name == "polygon") {
      std::string_view points = Get("points");
      while (const std::optional<double> x = ZolTakeNumber(points)) {
        const std::optional<double> y = ZolTakeNumber(points);
        // A last x without its y is dropped; the points before it are kept.
        if (!y) break;
        path.IsEmpty() ? path.MoveTo({*x, *y}) : path.LineTo({*x, *y});
      }
      if (name == "polygon") path.Close();
    } else if (name == "rect") {
      AddRectangle(path);
    } else if (name == "circle" || name == "ellipse") {
      const double radius = GetLength("r");
      const double rx = name == "circle" ? radius : GetLength("rx"),
                   ry = name == "circle" ? radius : GetLength("ry");
      // Radii that are missing, 0, negative or NaN draw nothing.
      if (!(rx > 0 && ry > 0)) return;
      path.ArcTo({GetLength("cx"), GetLength("cy")}, {rx, 0}, {0, ry}, 0, 2 * ZolPI);
      path.Close();
    } else if (name == "path") {
      ReadPath(Get("d"), path);
    }
    Draw(path, look, isArea);
  }

  void BeginPicture(Look& look)
  {
    // Set at once, so that an "svg" inside this one is treated as a plain group and does not set
    // the frame again.
    _hasPicture = true;
    std::string_view text = Get("viewBox");
    double box[4] = {};
    bool hasBox = true;
    for (double& number : box) {
      const std::optional<double> value = ZolTakeNumber(text);
      // One bad number makes the whole box count as missing, and so does a width or height that is
      // not above 0.
      hasBox = hasBox && value && std::isfinite(*value);
      number = value.value_or(0);
    }
    hasBox = hasBox && box[2] > 0 && box[3] > 0;
    constexpr double Usual = 100 / Pixel;
    // Without a width the box gives it, and without a box it is 100 mm. Percentages are taken of
    // the same value.
    double width = ReadLength(Get("width"), hasBox ? box[2] : Usual).value_or(hasBox ? box[2] : Usual);
    double height = ReadLength(Get("height"), hasBox ? box[3] : Usual).value_or(hasBox ? box[3] : Usual);
    if (!(width > 0 && height > 0) || !ZolIsOnPaper({width, height})) throw ZolRefusedFile();
    _writer.SetFrame({0, 0}, {width * Pixel, height * Pixel});
    // The units in which the elements are written. They must be known before ReadLook, which may
    // need them for a percentage.
    _viewWidth = hasBox ? box[2] : width;
    _viewHeight = hasBox ? box[3] : height;
    double x = width / _viewWidth, y = height / _viewHeight;
    // The smaller scale makes the whole box fit, and the space left over is shared between both
    // sides. A width of 200 and height of 100 with a box of 50 by 50 give scales 4 and 2, so 2 is
    // used and left is (200 - 2 * 50) / 2 = 50.
    if (!Get("preserveAspectRatio").starts_with("none")) x = y = std::min(x, y);
    const double left = (width - x * _viewWidth) / 2 - x * box[0],
                 top = (height - y * _viewHeight) / 2 - y * box[1];
    // Turns y around, since it grows downwards in the file and upwards on the paper: y = 0 comes
    // to the full height, and y = height to 0.
    const ZolMathTransformation2D onPaper(Pixel, 0, 0, -Pixel, 0, height * Pixel);
    look.map = onPaper * ZolMathTransformation2D(x, 0, 0, y, left, top);
    ReadLook(look);
  }

  void Draw(ZolVectorPath& path, const Look& look, bool isArea)
  {
    // Changes the path itself, so fill and stroke both get points on the paper. The stroke is
    // drawn second and lies over the edge of the fill.
    path.Transform(look.map);
    if (look.fill && isArea) _writer.Fill(path, *look.fill);
    if (!look.stroke || !(look.strokeWidth > 0)) return;
    // The width is given in the element's coordinates, so it has to be scaled along with the
    // points.
    ZolVectorWriter::Pen pen{*look.stroke, look.strokeWidth * GetScale(look.map)};
    if (look.isDashed) pen.lineType = ZolVectorWriter::Dashed;
    _writer.Stroke(path, pen);
  }

  static double GetScale(const ZolMathTransformation2D& map)
  {
    // The root of the area that a unit square gets, which is a mean scale where both directions
    // differ: 2 along x and 8 along y give 4. The absolute value is needed because turning y
    // around makes the area negative.
    return std::sqrt(std::abs(map * ZolMathVector2D(1, 0) ^ map * ZolMathVector2D(0, 1)));
  }

  void AddRectangle(ZolVectorPath& path) const
  {
    const double x = GetLength("x"), y = GetLength("y"), w = GetLength("width"), h = GetLength("height");
    if (!(w > 0 && h > 0)) return;
    // A radius that is missing takes the other one, and both are 0 if neither is given. They are
    // limited afterwards to half the sides, so that opposite corners cannot overlap.
    double rx = GetLength("rx", GetLength("ry")), ry = GetLength("ry", rx);
    rx = std::clamp(rx, 0.0, w / 2);
    ry = std::clamp(ry, 0.0, h / 2);
    path.MoveTo({x + rx, y});
    const struct {
      ZolMathPoint2D end, centre;
    } sides[] = {{{x + w - rx, y}, {x + w - rx, y + ry}},
                 {{x + w, y + h - ry}, {x + w - rx, y + h - ry}},
                 {{x + rx, y + h}, {x + rx, y + h - ry}},
                 {{x, y + ry}, {x + rx, y + ry}}};
    // Each side ends where its corner begins, and the corner goes on by a quarter turn. For i = 0
    // the top side is followed by the arc from -90 to 0 degrees, which leads to the right side
    // since y grows downwards here.
    for (int i = 0; i < 4; ++i) {
      path.LineTo(sides[i].end);
      if (rx > 0 && ry > 0) path.ArcTo(sides[i].centre, {rx, 0}, {0, ry}, (i - 1) * ZolPI / 2, i * ZolPI / 2);
    }
    path.Close();
  }

  // ---- paths

  static void ReadPath(std::string_view text, ZolVectorPath& path)
  {
    PathPen pen(path);
    char command = 0;
    while (true) {
      // Commas are skipped along with blanks, so what follows is either a command letter or more
      // numbers for the last command.
      text = text.substr(std::min(text.find_first_not_of(" \t\r\n,"), text.size()));
      if (text.empty()) return;
      if (std::isalpha(static_cast<unsigned char>(text[0]))) {
        command = text[0];
        text.remove_prefix(1);
      } else if (!command || command == 'Z' || command == 'z') {
        return;  // up to here it is drawn
      }
      const char kind = static_cast<char>(std::toupper(static_cast<unsigned char>(command)));
      static const std::map<char, int> counts{{'M', 2}, {'L', 2}, {'H', 1}, {'V', 1}, {'C', 6},
                                              {'S', 4}, {'Q', 4}, {'T', 2}, {'A', 7}, {'Z', 0}};
      const auto count = counts.find(kind);
      if (count == counts.end()) return;
      double n[7] = {};
      for (int i = 0; i < count->second; ++i) {
        // Flags may be written without anything between them: "01" is the flags 0 and 1, where a
        // number would be read as 1.
        const std::optional<double> number =
            kind == 'A' && (i == 3 || i == 4) ? TakeFlag(text) : ZolTakeNumber(text);
        // A command whose numbers are not complete is left out, and the path keeps what came
        // before it.
        if (!number) return;
        n[i] = *number;
      }
      pen.Draw(kind, command != kind, n);
      // More places behind the first one are lines.
      if (kind == 'M') command = command == kind ? 'L' : 'l';
    }
  }

  static std::optional<double> TakeFlag(std::string_view& text)
  {
    const std::size_t start = text.find_first_not_of(" \t\r\n,");
    if (start == text.npos || (text[start] != '0' && text[start] != '1')) return {};
    const double flag = text[start] - '0';
    text.remove_prefix(start + 1);
    return flag;
  }

  // ---- texts

  void BeginText(const Look& look, bool isNew)
  {
    // Without a position of its own a tspan goes on with the open text, and its characters take on
    // that text's look.
    const bool isPlaced =
        isNew || _attributes.contains("x") || _attributes.contains("y") || _attributes.contains("dy");
    if (!isPlaced) return;
    // Read before WriteText empties _text. Coordinates that are not given are those where the
    // former text began, not where it ended; a new "text" counts from the origin.
    const ZolMathPoint2D former = _text && !isNew ? _text->place : ZolMathPoint2D();
    WriteText();
    _text = Text{
        "",
        {GetLength("x", former.GetX()) + GetLength("dx"), GetLength("y", former.GetY()) + GetLength("dy")},
        look};
  }

  void WriteText()
  {
    if (!_text) return;
    // Takes the text out of _text first, so it is written once and later characters are not
    // gathered until another text begins.
    const Text text = *std::exchange(_text, std::nullopt);
    const Look& look = text.look;
    std::string string;
    // Runs of blanks and line breaks become one blank, and those at both ends vanish.
    for (const char c : text.string)
      if (!std::isspace(static_cast<unsigned char>(c)))
        string += c;
      else if (!string.empty() && string.back() != ' ')
        string += ' ';
    if (string.ends_with(' ')) string.pop_back();
    // Hidden text is dropped here and not earlier, so that it has been gathered and cleared like
    // any other.
    if (!look.isShown || !look.isVisible || !look.fill) return;
    // The image of the x axis gives the direction of writing. An unturned text gives the angle 0,
    // as turning y around leaves this axis alone.
    const ZolMathVector2D along = look.map * ZolMathVector2D(1, 0);
    _writer.Write({string.c_str(), look.map * text.place, look.fontSize * GetScale(look.map),
                   std::atan2(along.GetY(), along.GetX()), look.side, ZolVectorWriter::Text::BaseLine,
                   look.isBold, look.isItalic},
                  *look.fill);
  }

  void EndElement()
  {
    // More end tags than start tags: the file is not well formed, and back() on an empty stack
    // would be undefined.
    if (_open.empty()) throw ZolRefusedFile();
    // The end of a tspan writes nothing, so characters behind it still join the text that is open.
    if (_open.back().name == "text") WriteText();
    _open.pop_back();
  }

  std::string_view _rest;
  ZolVectorWriter& _writer;
  std::vector<Element> _open;
  Attributes _attributes;  // of the last element
  // Filled from the start of a text until it is written; while empty, characters between tags are
  // passed over.
  std::optional<Text> _text;
  bool _hasPicture = false;
  // In units of the view box, or in pixels without one; percentages are taken of them.
  double _viewWidth = 0, _viewHeight = 0;
};

}  // namespace

// A refusal leaves as ZolRefusedFile, and the writer may then hold part of the picture, so its
// content is of use just after a normal return.
void ZolReadSVG(std::string_view file, ZolVectorWriter& writer) { Reader(file, writer).Read(); }
