/*
 * Tokens are cut from the text one at a time and executed at once: data goes onto the stack,
 * executable names are looked up and run, and drawing methods turn the graphics state into calls
 * on the writer. Objects are small values that point into storage owned by the interpreter, so
 * they must not outlive it. Errors come in two kinds: a Fault can be caught by the running
 * program, while a ZolRefusedFile ends the whole run. Leaving a loop or procedure early uses no
 * exception but the field leaving, which RunLoop and RunGuarded reset.
 */
#pragma once
// PostScript: runs a page description with bounded time and memory. It reaches neither files nor anything else outside.

#include <cctype>
#include <deque>
#include <set>
#include <unordered_map>

#include "ZolFont.h"
#include "ZolScopedValue.h"
#include "ZolVectorReaders.h"
#include "ZolVectorWriter.h"

namespace ZolPostScript {

constexpr double Point = 25.4 / 72;  // millimetres

/** An error of the program, which the program itself may catch. */
struct Fault {};

class Interpreter;
struct Object;
typedef std::vector<Object> Array;
typedef std::unordered_map<std::string, Object> Dictionary;
typedef void (*Operator)(Interpreter&);

/** Arrays, texts and dictionaries belong to the interpreter and are shared. */
struct Object {
  enum Type { Null, Mark, Boolean, Integer, Real, Name, String, List, Table, Built, File };
  explicit Object(Type type = Null, bool isExecutable = false) : type(type), isExecutable(isExecutable) {}

  Type type;
  // Tells data from code: the same name or list is pushed when this is false and may be run when
  // it is true.
  bool isExecutable;
  // The type decides which member may be read; number serves Boolean, Integer and Real.
  union {
    double number = 0;
    const std::string* name;
    std::string* string;
    Array* array;
    Dictionary* dictionary;
    Operator run;
  };

  bool IsNumber() const { return type == Integer || type == Real; }
};

struct Graphics {
  // From units of the program to millimetres on the paper: at the start 72 units make 25.4.
  ZolMathTransformation2D map{Point, 0, 0, Point, 0, 0};
  ZolVectorWriter::Color color;
  // In units of the program; Stroke multiplies it by the scale of the map in force at that moment.
  double lineWidth = 1;
  bool isDashed = false;
  // Points are mapped when they are added, so a later change of the map does not move them.
  ZolVectorPath path;  // on the paper
  bool hasPoint = false;
  Object font;
};

/** What is built in, by name. */
const std::unordered_map<std::string, Operator>& GetOperators();

class Interpreter {
public:
  Interpreter(std::string_view file, ZolVectorWriter& writer) : rest(file), writer(writer)
  {
    // This stands in the body because NewDictionary uses _dictionaries and _spent, which are
    // declared later and so are not yet constructed while dictionaries is being initialised.
    dictionaries = {NewDictionary(), NewDictionary()};
  }

  void Run()
  {
    try {
      while (!isDone) {
        const std::optional<Object> token = ReadToken();
        if (!token) break;
        Execute(*token, false);
        // Nothing encloses the outermost level, so an exit or stop that arrives here is an error.
        if (leaving) throw Fault();
      }
    } catch (const Fault&) {
      throw ZolRefusedFile();
    }
  }

  // ---- memory

  /** Counts what a program makes and does; there is an end to both. */
  void Spend(std::size_t amount)
  {
    constexpr std::size_t Most = 10'000'000;
    // The sum only grows; nothing is given back when an object falls out of use.
    _spent += amount;
    if (_spent > Most) throw ZolRefusedFile();
  }
  template <class Kept>
  Kept& Keep(std::deque<Kept>& kept, Kept value, std::size_t size)
  {
    // Charged before storing, with 8 on top so that empty things count too: an empty array costs
    // 8, one of three objects 11, a text of 80 characters 10 + 8 = 18.
    Spend(size + 8);
    // A deque does not move its elements when it grows at the end, so the pointers held by objects
    // stay valid. A vector would break them.
    return kept.emplace_back(std::move(value));
  }
  Object NewArray(Array array, bool isExecutable = false)
  {
    Object object{Object::List, isExecutable};
    // Taken beforehand, because the order in which arguments are evaluated is open and the array
    // might already be moved from.
    const std::size_t size = array.size();
    object.array = &Keep(_arrays, std::move(array), size);
    return object;
  }
  Object NewString(std::string text)
  {
    Object object{Object::String};
    const std::size_t size = text.size() / 8;
    object.string = &Keep(_strings, std::move(text), size);
    return object;
  }
  Object NewDictionary()
  {
    Object object{Object::Table};
    object.dictionary = &Keep(_dictionaries, Dictionary(), 8);
    return object;
  }
  Object NewName(const std::string& text, bool isExecutable)
  {
    Object object{Object::Name, isExecutable};
    // Only the first use of a name is charged; later ones share the text in the set, whose
    // elements keep their address.
    if (!_names.contains(text)) Spend(8 + text.size() / 8);
    object.name = &*_names.insert(text).first;
    return object;
  }
  Object NewMatrix(const ZolMathTransformation2D& map)
  {
    double c[6];
    map.GetCoef(c);
    Array array;
    for (const double number : c) array.push_back(Number(number));
    return NewArray(array);
  }
  static Object Number(double value, Object::Type type = Object::Real)
  {
    Object object{type};
    object.number = value;
    return object;
  }
  static Object Truth(bool value) { return Number(value, Object::Boolean); }

  // ---- the stack

  void Push(const Object& object)
  {
    constexpr std::size_t Highest = 100'000;
    // A Fault, so the program can catch an overfull stack, unlike the limit in Spend.
    if (stack.size() >= Highest) throw Fault();
    stack.push_back(object);
  }
  void Push(double value) { Push(Number(value)); }
  void PushInteger(double value) { Push(Number(value, Object::Integer)); }
  Object Pop()
  {
    if (stack.empty()) throw Fault();
    const Object object = stack.back();
    stack.pop_back();
    return object;
  }
  Object Pop(Object::Type type)
  {
    // The object is already off the stack when the type turns out wrong, and it is not put back.
    const Object object = Pop();
    return object.type == type ? object : throw Fault();
  }
  double PopNumber()
  {
    const Object object = Pop();
    return object.IsNumber() ? object.number : throw Fault();
  }
  /** A number of things: not negative, and not beyond all sizes. */
  std::size_t PopCount()
  {
    const double count = PopNumber();
    // Written as a negation so that NaN is refused as well. The bound also keeps the cast within
    // range; a fraction is cut off, so 2.9 gives 2.
    if (!(count >= 0 && count < 1e7)) throw Fault();
    return static_cast<std::size_t>(count);
  }
  ZolMathPoint2D PopPoint()
  {
    // The y was pushed last and so comes off first.
    const double y = PopNumber();
    return {PopNumber(), y};
  }
  static ZolMathTransformation2D GetMatrix(const Object& object)
  {
    if (object.type != Object::List || object.array->size() != 6) throw Fault();
    const Array& a = *object.array;
    for (const Object& number : a)
      if (!number.IsNumber()) throw Fault();
    return {a[0].number, a[1].number, a[2].number, a[3].number, a[4].number, a[5].number};
  }
  ZolMathTransformation2D PopMatrix() { return GetMatrix(Pop()); }

  /** Keys of dictionaries: names, texts and numbers. */
  static std::string GetText(const Object& object)
  {
    if (object.type == Object::Name) return *object.name;
    if (object.type == Object::String) return *object.string;
    if (object.type == Object::Boolean) return object.number != 0 ? "true" : "false";
    if (!object.IsNumber()) return "--nostringval--";
    // Numbers of equal value give the same key whatever their type: the integer 1 and the real 1.0
    // both become "1", as does the name 1.
    ZolUnicodeString text;
    text.BuildFromNum(object.number, "%.9g");
    return text.ToUtf8();
  }

  Object* Find(const std::string& name) const
  {
    // From the innermost dictionary outwards, so a newer definition hides an older one.
    for (std::size_t i = dictionaries.size(); i-- > 0;) {
      const auto found = dictionaries[i].dictionary->find(name);
      if (found != dictionaries[i].dictionary->end()) return &found->second;
    }
    return nullptr;
  }

  // ---- running

  /** Why a procedure is left before its end. */
  enum Leaving { Stays, Exits, Stops } leaving = Stays;

  /** As part of a procedure, or called by name, procedures run; where they are written they are kept. */
  void Execute(const Object& object, bool runsProcedures)
  {
    // Every object executed costs one, which puts an end to programs that compute forever without
    // storing anything.
    Spend(1);
    if (!object.isExecutable) return Push(object);
    constexpr int Deepest = 300;
    // Protects the call stack of the machine from endless recursion. It is no Fault, so the
    // program cannot catch it and go on.
    if (_depth >= Deepest) throw ZolRefusedFile();
    const ZolScopedValue<int> depth(_depth, _depth + 1);
    switch (object.type) {
      case Object::Built: return object.run(*this);
      case Object::Name: {
        // Definitions of the program come before the built-in ones and may replace them. The value
        // is copied because running it may change the dictionary entry it came from.
        if (const Object* const value = Find(*object.name)) return Execute(Object(*value), true);
        const auto built = GetOperators().find(*object.name);
        if (built == GetOperators().end()) throw Fault();
        return built->second(*this);
      }
      case Object::List: return runsProcedures ? RunProcedure(object) : Push(object);
      case Object::String: {
        // While the text runs it takes the place of the file, so ReadToken reads from it;
        // afterwards reading goes on where it was.
        const ZolScopedValue<std::string_view> text(rest, *object.string);
        while (const std::optional<Object> token = ReadToken()) {
          Execute(*token, false);
          if (leaving || isDone) break;
        }
        return;
      }
      default: return Push(object);
    }
  }
  void RunProcedure(const Object& procedure)
  {
    if (procedure.type != Object::List) return Execute(procedure, true);
    // The size is read anew and each object copied, since the procedure may change its own array
    // while it runs.
    for (std::size_t i = 0; i < procedure.array->size() && !leaving && !isDone; ++i)
      Execute(Object((*procedure.array)[i]), false);
  }
  /** False when the loop shall end. */
  bool RunLoop(const Object& procedure)
  {
    // Charged even for an empty procedure, which executes no object; otherwise a loop around
    // nothing would never reach the limit.
    Spend(1);
    RunProcedure(procedure);
    // An exit is used up by the innermost loop. A stop stays set, so that outer loops end too
    // until RunGuarded takes it.
    if (leaving == Exits) {
      leaving = Stays;
      return false;
    }
    return !leaving && !isDone;
  }
  /** Whether it was left by an error. */
  bool RunGuarded(const Object& procedure)
  {
    try {
      Execute(procedure, true);
    } catch (const Fault&) {
      return true;
    }
    // Clears the reason in any case, so that the caller carries on normally, but reports only a
    // stop.
    return std::exchange(leaving, Stays) == Stops;
  }

  // ---- text of the program

  static bool IsSpace(char c) { return c == '\0' || std::isspace(static_cast<unsigned char>(c)); }
  static bool IsSign(char c) { return std::string_view("()<>[]{}/%").find(c) != std::string_view::npos; }

  /** Blanks and comments. */
  void SkipSpace()
  {
    // A comment is removed up to its line end, which the next round takes as a blank; without a
    // line end it reaches to the end of the text.
    while (!rest.empty() && (IsSpace(rest[0]) || rest[0] == '%'))
      rest.remove_prefix(rest[0] == '%' ? std::min(rest.find_first_of("\r\n"), rest.size()) : 1);
  }
  std::optional<Object> ReadToken(int depth = 0)
  {
    SkipSpace();
    // The end of the text is no error here; callers inside an open procedure treat it as one.
    if (rest.empty()) return {};
    const char sign = rest[0];
    if (sign == '(') return NewString(ReadString());
    if (sign == '<' && !rest.starts_with("<<")) return NewString(ReadHexString());
    if (sign == '{') return ReadProcedure(depth);
    if (sign == '}' || sign == ')') throw Fault();
    // Brackets become executable names and are looked up like any other word.
    if (sign == '[' || sign == ']') return NewName(Take(1), true);
    if (sign == '<' || sign == '>') return NewName(Take(2), true);
    if (sign == '/') {
      Take(1);
      // A double slash puts the present value in place of the name while reading, so later
      // redefinitions have no effect on it.
      const bool isImmediate = rest.starts_with('/');
      if (isImmediate) Take(1);
      const std::string name = TakeWord();
      if (!isImmediate) return NewName(name, false);
      const Object* const value = Find(name);
      return value ? *value : throw Fault();
    }
    const std::string word = TakeWord();
    std::string_view text = word;
    if (const std::optional<double> number = ZolTakeNumber(text)) {
      // The number must use up the whole word; otherwise the word may still be a number with a
      // base, or else a name.
      if (text.empty() && std::isfinite(*number)) {
        const bool isReal = word.find_first_of(".eE") != word.npos;
        return Number(*number, isReal ? Object::Real : Object::Integer);
      }
      const double base = *number;
      // Base and digits: 16#FF gives 255. With 8#9 the digit does not fit, end stops before it,
      // and the word becomes a name.
      if (text.starts_with('#') && base >= 2 && base <= 36) {
        char* end = nullptr;
        const std::string digits(text.substr(1));
        const unsigned long value = std::strtoul(digits.c_str(), &end, static_cast<int>(base));
        if (!digits.empty() && !*end) return Number(static_cast<double>(value), Object::Integer);
      }
    }
    return NewName(word, true);
  }

  std::string Take(std::size_t length)
  {
    if (length > rest.size()) throw Fault();
    const std::string text(rest.substr(0, length));
    rest.remove_prefix(length);
    return text;
  }
  std::string TakeWord()
  {
    // The word may be empty, as after a slash followed by a blank.
    std::size_t end = 0;
    while (end < rest.size() && !IsSpace(rest[end]) && !IsSign(rest[end])) ++end;
    return Take(end);
  }
  Object ReadProcedure(int depth)
  {
    constexpr int Deepest = 100;
    if (depth > Deepest) throw ZolRefusedFile();
    Take(1);
    Array array;
    // Blanks are skipped before each test so that the closing brace is found here; ReadToken would
    // take it for an error.
    for (SkipSpace(); !rest.starts_with('}'); SkipSpace()) {
      const std::optional<Object> token = ReadToken(depth + 1);
      if (!token) throw ZolRefusedFile();
      array.push_back(*token);
    }
    Take(1);
    // Nothing inside has been run yet. Inner procedures are lists within this one, and are pushed
    // when it runs.
    return NewArray(std::move(array), true);
  }
  std::string ReadString()
  {
    std::string text;
    int depth = 0;
    while (true) {
      if (rest.empty()) throw ZolRefusedFile();
      char c = Take(1)[0];
      // Only the outermost brackets are dropped; inner pairs are counted and kept, so (a(b)c)
      // gives a(b)c.
      if (c == '(' && depth++ == 0) continue;
      if (c == ')' && --depth == 0) return text;
      if (c == '\\' && !rest.empty()) {
        // The character after a backslash is read past the counting above, so an escaped bracket
        // is plain text and needs no partner.
        c = Take(1)[0];
        constexpr std::string_view Letters = "nrtbf", Signs = "\n\r\t\b\f";
        if (const std::size_t letter = Letters.find(c); letter != Letters.npos) {
          c = Signs[letter];
        } else if (c >= '0' && c <= '7') {
          // Up to three octal digits: \101 gives 64 + 1 = 65, the letter A.
          int code = c - '0';
          for (int i = 0; i < 2 && !rest.empty() && rest[0] >= '0' && rest[0] <= '7'; ++i)
            code = 8 * code + (Take(1)[0] - '0');
          c = static_cast<char>(code);
        } else if (c == '\n') {
          // A backslash at the end of a line joins it with the next; neither character is kept.
          continue;
        }
      }
      text += c;
    }
  }
  std::string ReadHexString()
  {
    Take(1);
    std::string text, digits;
    while (true) {
      if (rest.empty()) throw ZolRefusedFile();
      const char c = Take(1)[0];
      if (std::isxdigit(static_cast<unsigned char>(c))) digits += c;
      // Two digits make a byte. An odd last digit is completed with 0, so <414> gives 41 and 40;
      // other characters between digits are skipped.
      if (digits.size() == 2 || (c == '>' && !digits.empty()))
        text += static_cast<char>(std::stoi((std::exchange(digits, "") + "0").substr(0, 2), nullptr, 16));
      if (c == '>') return text;
    }
  }

  // ---- graphics

  ZolMathPoint2D GetPoint() const { return graphics.hasPoint ? graphics.path.GetCurrent() : throw Fault(); }
  /** A point of the program, or a step from the present one. */
  ZolMathPoint2D PopPlace(bool isStep)
  {
    const ZolMathPoint2D point = PopPoint();
    // A step is mapped as a vector, which leaves out the shift of the map; the present point
    // already lies on the paper and is not mapped again.
    return isStep ? GetPoint() + graphics.map * (point - ZolMathPoint2D()) : graphics.map * point;
  }
  double GetScale() const
  {
    // The root of the area that a unit square covers on the paper: a map that stretches by 2 and 8
    // gives 4, one width for all directions.
    return std::sqrt(std::abs(graphics.map * ZolMathVector2D(1, 0) ^ graphics.map * ZolMathVector2D(0, 1)));
  }
  void ClearPath()
  {
    graphics.path = {};
    graphics.hasPoint = false;
  }
  void Stroke(const ZolVectorPath& path)
  {
    // Long paths cost more, so drawing one over and over also reaches the limit.
    Spend(path.GetParts().size());
    writer.Stroke(path, {graphics.color, graphics.lineWidth * GetScale(),
                         graphics.isDashed ? ZolVectorWriter::Dashed : ZolVectorWriter::Solid});
  }
  void Fill(const ZolVectorPath& path)
  {
    Spend(path.GetParts().size());
    writer.Fill(path, graphics.color);
  }
  ZolVectorPath PopRectangle()
  {
    // The size lies on top of the corner.
    const ZolMathPoint2D size = PopPoint(), corner = PopPoint();
    ZolVectorPath path;
    path.MoveTo(corner);
    path.LineTo({corner.GetX() + size.GetX(), corner.GetY()});
    path.LineTo(corner + size);
    path.LineTo({corner.GetX(), corner.GetY() + size.GetY()});
    path.Close();
    // Mapped only when complete, so that a turned or slanted map turns the rectangle with it. The
    // current path is not touched.
    path.Transform(graphics.map);
    return path;
  }
  void AddArc(bool isClockwise)
  {
    double to = PopNumber() * ZolDegreeToRadian;
    const double from = PopNumber() * ZolDegreeToRadian;
    const double radius = PopNumber();
    const ZolMathPoint2D centre = PopPoint();
    if (!std::isfinite(to - from)) throw Fault();
    // Whole turns needed to bring the end to the proper side of the start. Counterclockwise from
    // 90 to 0 gives ceil(90 / 360) = 1, so the end becomes 360; clockwise from 0 to 90 ends at
    // -270.
    const double turns = std::ceil((isClockwise ? to - from : from - to) / (2 * ZolPI));
    if (turns > 0) to += (isClockwise ? -2 : 2) * ZolPI * turns;
    // More than one turn is cut to a full circle in the same direction.
    if (std::abs(to - from) > 2 * ZolPI) to = from + std::copysign(2 * ZolPI, to - from);
    const ZolMathTransformation2D& map = graphics.map;
    graphics.path.ArcTo(map * centre, map * ZolMathVector2D(radius, 0), map * ZolMathVector2D(0, radius),
                        from, to);
    graphics.hasPoint = true;
  }

  /** The map of a character of height 1 onto the paper. */
  ZolMathTransformation2D GetFontMap() const
  {
    if (graphics.font.type != Object::Table) throw Fault();
    const auto matrix = graphics.font.dictionary->find("FontMatrix");
    if (matrix == graphics.font.dictionary->end()) throw Fault();
    return graphics.map * GetMatrix(matrix->second);
  }
  void Show(const std::string& text, const ZolMathVector2D& extra = {})
  {
    const ZolMathTransformation2D map = GetFontMap();
    // The text is written with one height and one angle: the length of up and the direction of
    // along.
    const ZolMathVector2D along = map * ZolMathVector2D(1, 0), up = map * ZolMathVector2D(0, 1);
    const auto name = graphics.font.dictionary->find("FontName");
    const std::string font = name == graphics.font.dictionary->end() ? "" : GetText(name->second);
    const auto has = [&font](const char* part) { return font.find(part) != font.npos; };
    const ZolUnicodeString string(text.c_str());
    typedef ZolVectorWriter::Text Text;
    writer.Write({string, GetPoint(), up.Norm(), std::atan2(along.GetY(), along.GetX()), Text::Left,
                  Text::BaseLine, has("Bold"), has("Italic") || has("Oblique")},
                 graphics.color);
    // The point moves on by the same advance for each character, taken in the map of the font,
    // while extra is in units of the program and goes through the graphics map.
    graphics.path.MoveTo(GetPoint() + along * (ZolFont::Advance * string.GetLengthInChar()) +
                         graphics.map * extra * double(string.GetLengthInChar()));
  }

  /** Pixels are drawn as their outline; what the program gives for them is taken. */
  void ShowImage(int colorCount, const Object& source)
  {
    const ZolMathTransformation2D image = PopMatrix();
    // The matrix is off the stack by now. A Boolean in the place of the bits marks an image of one
    // bit per pixel, and the next line removes it.
    const double bits = stack.empty() || stack.back().type == Object::Boolean ? 1 : PopNumber();
    if (bits == 1 && !stack.empty() && stack.back().type == Object::Boolean) Pop();
    const auto height = static_cast<double>(PopCount()), width = static_cast<double>(PopCount());
    // Each row fills whole bytes: 10 pixels of one bit and one colour take 2 bytes, so 4 rows take
    // 8.
    double left = std::ceil(width * bits * colorCount / 8) * height;
    while (left > 0) {
      // A procedure must leave a text on the stack at each call; it is called until enough bytes
      // have come or an empty text ends the data.
      if (source.type != Object::String) RunProcedure(source);
      if (leaving) return;
      const Object part = source.type == Object::String ? source : Pop(Object::String);
      if (part.string->empty()) break;
      left -= static_cast<double>(part.string->size());
      Spend(1);
    }
    ZolMathTransformation2D back;
    // Inverse returns true when there is none, and then nothing is drawn. The matrix leads from
    // the program's units to pixels, so its inverse places the corners.
    if (image.Inverse(back)) return;
    ZolVectorPath outline;
    for (const ZolMathPoint2D& corner : {ZolMathPoint2D(0, 0), ZolMathPoint2D(width, 0),
                                         ZolMathPoint2D(width, height), ZolMathPoint2D(0, height)})
      outline.IsEmpty() ? outline.MoveTo(back * corner) : outline.LineTo(back * corner);
    outline.Close();
    outline.Transform(graphics.map);
    Stroke(outline);
  }

  // Only a view: the characters must live as long as they are being read.
  std::string_view rest;  // of the file
  ZolVectorWriter& writer;
  Array stack;
  // The last one is the innermost; Find begins there.
  std::vector<Object> dictionaries;
  Graphics graphics;
  struct Saved {
    Graphics graphics;
    bool isWhole;  // by "save"
  };
  std::vector<Saved> saved;
  // Ends Run, procedures and loops without an error once it is true.
  bool isDone = false;

private:
  std::size_t _spent = 0;
  // Calls of Execute that are now open, one within another.
  int _depth = 0;
  std::deque<Array> _arrays;
  std::deque<std::string> _strings;
  std::deque<Dictionary> _dictionaries;
  std::set<std::string> _names;
};

}  // namespace ZolPostScript
