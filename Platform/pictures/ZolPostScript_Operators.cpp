// What PostScript programs have at their disposal.

#include "ZolPostScript.h"

namespace ZolPostScript {

// Keeps the built-in operators as a table from name to function, along with the helpers they
// share. A function receives the Interpreter, pops its operands with the last one first, and
// pushes its results, so the stack links one operator to the next. Drawing operators work on
// in.graphics, definitions go into in.dictionaries, and reading operators take bytes from in.rest.
// Popped objects are copies, but arrays, strings and dictionaries sit behind pointers, so a change
// to their content shows in other copies too. Unsuitable operands raise Fault, while too deep
// nesting raises ZolRefusedFile.
typedef Interpreter I;

namespace {

// The result keeps the operand's type: negating an integer gives an integer, and the floor of the
// real 2.5 is 2 but still a Real.
template <class Compute>
void Compute1(I& in, const Compute& compute)
{
  const Object a = in.Pop();
  if (!a.IsNumber()) throw Fault();
  const double result = compute(a.number);
  // The maths functions answer impossible arguments with NaN or infinity, not with an exception.
  // Here these become a Fault, so the square root of -1 or the logarithm of 0 does not get onto
  // the stack.
  if (!std::isfinite(result)) throw Fault();
  in.Push(I::Number(result, a.type));
}
// Takes two numbers in the order they were pushed and works out the result's type from both
// operands and from the value itself.
template <class Compute>
void Compute2(I& in, const Compute& compute)
{
  // Declarators are initialised from left to right, so b takes the top, which is the operand
  // pushed last. Swapped, 7 2 sub would give -5 instead of 5.
  const Object b = in.Pop(), a = in.Pop();
  if (!a.IsNumber() || !b.IsNumber()) throw Fault();
  const double result = compute(a.number, b.number);
  // This also catches division by zero: 1 0 idiv computes infinity and 0 0 idiv computes NaN, and
  // both end as a Fault.
  if (!std::isfinite(result)) throw Fault();
  // Two integers give an integer only while the result is whole: 2 3 exp is the integer 8, but 2
  // -1 exp is the real 0.5.
  const bool isWhole = a.type == Object::Integer && b.type == Object::Integer && result == std::trunc(result);
  in.Push(I::Number(result, isWhole ? Object::Integer : Object::Real));
}

// Compares by kind, and the order of the tests matters: numbers and texts may differ in type and
// still be equal, so they come before the test that the types agree.
bool IsEqual(const Object& a, const Object& b)
{
  // An integer and a real of the same value are equal, so 1 1.0 eq is true.
  if (a.IsNumber() && b.IsNumber()) return a.number == b.number;
  const auto isText = [](const Object& object) {
    return object.type == Object::Name || object.type == Object::String;
  };
  // Names and strings are compared by their text, so /abc equals (abc).
  if (isText(a) && isText(b)) return I::GetText(a) == I::GetText(b);
  if (a.type != b.type) return false;
  // Two lists are equal only if they share one array; separate lists with the same elements are
  // not.
  return a.type == Object::Boolean ? a.number == b.number
                                   : a.type == Object::Null || a.type == Object::Mark || a.array == b.array;
}

// Reduces two numbers or two strings to one order, negative, zero or positive, and lets judge turn
// it into a truth. That way the four ordering operators differ only in their test against zero.
template <class Judge>
void Compare(I& in, const Judge& judge)
{
  const Object b = in.Pop(), a = in.Pop();
  // The comparison a > b becomes 1 or 0, so 2 against 5 gives -1, 5 against 5 gives 0 and 5
  // against 2 gives 1.
  if (a.IsNumber() && b.IsNumber())
    return in.Push(I::Truth(judge(a.number < b.number ? -1 : a.number > b.number)));
  // Unlike IsEqual, this takes no names, and a string cannot be compared with a number.
  if (a.type != Object::String || b.type != Object::String) throw Fault();
  in.Push(I::Truth(judge(a.string->compare(*b.string))));
}

// Serves truths and integers with the same bit operation. Truths are held as numbers, so the
// operation works on them too, and the result takes the operands' type: 6 3 and gives the integer
// 2, true false and gives a Boolean.
template <class Join>
void Combine(I& in, const Join& join)
{
  const Object b = in.Pop(), a = in.Pop();
  const bool areTruths = a.type == Object::Boolean;
  // Both operands must be of one type, so a truth cannot be joined with an integer.
  if (a.type != b.type || (!areTruths && a.type != Object::Integer)) throw Fault();
  if (std::abs(a.number) > 4e9 || std::abs(b.number) > 4e9) throw Fault();
  in.Push(
      I::Number(static_cast<double>(join(static_cast<long>(a.number), static_cast<long>(b.number))), a.type));
}

// Gives the index of the topmost mark, counted from the bottom of the stack, or a Fault if there
// is none.
std::size_t FindMark(const I& in)
{
  // Searching from the top finds the innermost mark, which lets brackets nest: in [1 [2 3] 4] the
  // first closing bracket takes only 2 and 3. The decrement inside the condition keeps the
  // unsigned index from running below zero.
  for (std::size_t i = in.stack.size(); i-- > 0;)
    if (in.stack[i].type == Object::Mark) return i;
  throw Fault();
}
// Removes the topmost mark and all above it, and returns what lay above in the order it was
// pushed. The mark itself is not part of the result.
Array TakeToMark(I& in)
{
  const auto mark = in.stack.begin() + static_cast<std::ptrdiff_t>(FindMark(in));
  // The objects must be copied out before the erase below destroys them.
  Array array(mark + 1, in.stack.end());
  in.stack.erase(mark, in.stack.end());
  return array;
}

// Reads one element from a dictionary, array or string. A missing key or a place past the end is a
// Fault, not a null.
void Get(I& in)
{
  const Object key = in.Pop(), from = in.Pop();
  if (from.type == Object::Table) {
    // Keys are looked up by their text, just as Put and Define store them, so a name and a string
    // with the same text find the same entry.
    const auto found = from.dictionary->find(I::GetText(key));
    return found == from.dictionary->end() ? throw Fault() : in.Push(found->second);
  }
  // Negative places fail here. A fractional one is cut off when it is converted to an index, so
  // 1.7 reads element 1.
  const double place = key.IsNumber() && key.number >= 0 ? key.number : throw Fault();
  if (from.type == Object::List && place < static_cast<double>(from.array->size()))
    return in.Push((*from.array)[static_cast<std::size_t>(place)]);
  if (from.type != Object::String || place >= static_cast<double>(from.string->size())) throw Fault();
  // Without the step through unsigned char, a byte such as 200 would come out as -56 wherever char
  // is signed.
  in.PushInteger(static_cast<unsigned char>((*from.string)[static_cast<std::size_t>(place)]));
}

// Writes one element in place, so other objects that share the array, string or dictionary see the
// change. Only a dictionary can grow by this; arrays and strings demand a place that exists.
// Numbers put into a string are limited to a byte, so 300 is stored as 255.
void Put(I& in)
{
  const Object value = in.Pop(), key = in.Pop(), to = in.Pop();
  in.Spend(8);
  if (to.type == Object::Table) {
    (*to.dictionary)[I::GetText(key)] = value;
    return;
  }
  const double place = key.IsNumber() && key.number >= 0 ? key.number : throw Fault();
  if (to.type == Object::List && place < static_cast<double>(to.array->size()))
    (*to.array)[static_cast<std::size_t>(place)] = value;
  else if (to.type == Object::String && place < static_cast<double>(to.string->size()) && value.IsNumber())
    (*to.string)[static_cast<std::size_t>(place)] =
        static_cast<char>(static_cast<int>(std::clamp(value.number, 0.0, 255.0)));
  else
    throw Fault();
}

// Gives a piece with content of its own, so writing into the piece later leaves the source as it
// was.
void GetInterval(I& in)
{
  const std::size_t count = in.PopCount(), start = in.PopCount();
  const Object from = in.Pop();
  if (from.type == Object::String && start + count <= from.string->size())
    return in.Push(in.NewString(from.string->substr(start, count)));
  if (from.type != Object::List || start + count > from.array->size()) throw Fault();
  const auto first = from.array->begin() + static_cast<std::ptrdiff_t>(start);
  // The executable flag goes along, so a piece cut out of a procedure is still a procedure.
  in.Push(in.NewArray({first, first + static_cast<std::ptrdiff_t>(count)}, from.isExecutable));
}

// Overwrites part of an array or string with another of the same kind, in place. "copy" relies on
// it as well, by laying out the operands as target, start and source.
void PutInterval(I& in)
{
  const Object from = in.Pop();
  const std::size_t start = in.PopCount();
  const Object to = in.Pop();
  const auto copy = [&](const auto& source, auto& target) {
    // The check comes before any writing, so a source that does not fit leaves the target
    // untouched.
    if (start + source.size() > target.size()) throw Fault();
    in.Spend(source.size());
    const auto copied = source;  // both may be one
    std::ranges::copy(copied, target.begin() + static_cast<std::ptrdiff_t>(start));
  };
  if (from.type == Object::String && to.type == Object::String)
    copy(*from.string, *to.string);
  else if (from.type == Object::List && to.type == Object::List)
    copy(*from.array, *to.array);
  else
    throw Fault();
}

// Counts bytes for strings and names, elements for arrays and entries for dictionaries.
// "maxlength" answers with the same number.
void GetLength(I& in)
{
  const Object of = in.Pop();
  in.PushInteger(static_cast<double>(of.type == Object::String  ? of.string->size()
                                     : of.type == Object::List  ? of.array->size()
                                     : of.type == Object::Table ? of.dictionary->size()
                                     : of.type == Object::Name  ? of.name->size()
                                                                : throw Fault()));
}

// Chooses its form by the top object: an array, string or dictionary receives the content of the
// one below it, while a number n duplicates the n objects beneath.
void Copy(I& in)
{
  const Object top = in.Pop();
  if (top.type == Object::List || top.type == Object::String) {  // the other one's content comes into it
    const Object from = in.Pop();
    // Relays the operands in the order PutInterval expects, target, start 0, source, so its type
    // and size checks hold here too.
    in.Push(top);
    in.PushInteger(0);
    in.Push(from);
    PutInterval(in);
    return in.Push(top);
  }
  if (top.type == Object::Table) {
    const Object from = in.Pop(Object::Table);
    in.Spend(8 * from.dictionary->size());
    // Going over a temporary copy keeps the loop sound when both operands are the same dictionary.
    for (const auto& [key, value] : Dictionary(*from.dictionary)) (*top.dictionary)[key] = value;
    return in.Push(top);
  }
  // The number goes back so that PopCount can take it with its own checks.
  in.Push(top);
  const std::size_t count = in.PopCount();
  if (count > in.stack.size()) throw Fault();
  in.Spend(count);
  // The objects are copied out first, because pushing may move the stack's memory and make
  // iterators into it invalid.
  const Array copied(in.stack.end() - static_cast<std::ptrdiff_t>(count), in.stack.end());
  for (const Object& object : copied) in.Push(object);
}

// Turns the top count objects in a circle. A positive amount moves objects from the top down to
// the bottom of the group, a negative one the other way round.
void Roll(I& in)
{
  const double by = std::trunc(in.PopNumber());
  const std::size_t count = in.PopCount();
  if (count > in.stack.size() || !std::isfinite(by)) throw Fault();
  // An empty group has nothing to turn, and its size would be a divisor of zero below.
  if (!count) return;
  in.Spend(count);
  const auto size = static_cast<double>(count);
  // Brings any amount, negative ones too, into the range from 0 to count - 1. For 3 -1 roll this
  // is -1 - 3 * floor(-1 / 3) = -1 + 3 = 2.
  const auto steps = static_cast<std::ptrdiff_t>(by - size * std::floor(by / size));
  const auto first = in.stack.end() - static_cast<std::ptrdiff_t>(count);
  // The last "steps" objects become the first of the group: with a b c and 2 steps, b moves to the
  // front and the result is b c a.
  std::rotate(first, in.stack.end() - steps, in.stack.end());
}

// Pushes the counter before each run of the procedure, which has to consume it or leave it on the
// stack for later.
void For(I& in)
{
  const Object procedure = in.Pop(), last = in.Pop(), step = in.Pop(), first = in.Pop();
  if (!first.IsNumber() || !step.IsNumber() || !last.IsNumber()) throw Fault();
  // The limit has no say in the counter's type; only the start and the step decide it.
  const bool isWhole = first.type == Object::Integer && step.type == Object::Integer;
  // The limit is included and the step's sign sets the direction: 0 0.5 1 runs with 0, 0.5 and 1,
  // and 3 -1 1 with 3, 2 and 1. A start already past the limit runs nothing. With a step of 0 the
  // counter stands still, so only RunLoop can end the loop.
  for (double i = first.number; step.number >= 0 ? i <= last.number : i >= last.number; i += step.number) {
    in.Push(I::Number(i, isWhole ? Object::Integer : Object::Real));
    if (!in.RunLoop(procedure)) return;
  }
}

// Runs the procedure once per element, pushing name and value for a dictionary, the element for an
// array, or the byte's number for a string.
void ForAll(I& in)
{
  const Object procedure = in.Pop(), over = in.Pop();
  if (over.type == Object::Table) {
    in.Spend(8 * over.dictionary->size());
    // The loop goes over a copy, since the procedure may add or remove entries, which would upset
    // iteration over the dictionary itself.
    for (const auto& [key, value] : Dictionary(*over.dictionary)) {
      in.Push(in.NewName(key, false));
      in.Push(value);
      if (!in.RunLoop(procedure)) return;
    }
  } else if (over.type == Object::List) {
    // Element and size are read afresh in each round, so what the procedure writes to later places
    // is seen when the loop gets there.
    for (std::size_t i = 0; i < over.array->size(); ++i) {
      in.Push(Object((*over.array)[i]));
      if (!in.RunLoop(procedure)) return;
    }
  } else if (over.type == Object::String) {
    for (std::size_t i = 0; i < over.string->size(); ++i) {
      in.PushInteger(static_cast<unsigned char>((*over.string)[i]));
      if (!in.RunLoop(procedure)) return;
    }
  } else {
    throw Fault();
  }
}

/** Bind does not matter here: operators are found by their names. */
void Nothing(I&) {}
// Takes Count objects of whatever type off the stack. It serves operators whose operands have no
// effect here but must still be consumed, or later operators would find the wrong objects.
template <int Count>
void Drop(I& in)
{
  for (int i = 0; i < Count; ++i) in.Pop();
}

// The common part of "readstring" and "readhexstring", which differ only in the function that
// fetches the bytes. The buffer only tells how many are wanted; the text comes back as a new
// string.
void ReadFile(I& in, std::string (*read)(I& in, std::size_t size))
{
  const Object buffer = in.Pop(Object::String);
  in.Pop(Object::File);
  const std::size_t size = buffer.string->size();
  const std::string text = read(in, size);
  // The truth pushed last is false when the file ran out before the buffer's size was reached,
  // which tells a program's reading loop to stop.
  const bool isWhole = text.size() == size;
  in.Push(in.NewString(text));
  in.Push(I::Truth(isWhole));
}

// Makes a font with a changed FontMatrix and leaves the one it came from as it was, so a program
// can scale one font to several sizes.
void SetFontSize(I& in, const ZolMathTransformation2D& matrix)
{
  const Object font = in.Pop(Object::Table), scaled = in.NewDictionary();
  *scaled.dictionary = *font.dictionary;
  in.Spend(8 * font.dictionary->size());
  // Only the dictionary was copied, and its matrix array is still shared with the old font. So the
  // entry gets a new array instead of having its numbers overwritten. The earlier matrix stands on
  // the right and thus acts first, which makes scalings add up: by 2 and then by 5 is by 10.
  Object& former = (*scaled.dictionary)["FontMatrix"];
  former = in.NewMatrix(former.type == Object::List ? matrix * I::GetMatrix(former) : matrix);
  in.Push(scaled);
}
// Looks nothing up: whatever the name, the answer is a new dictionary that holds this name and a
// fresh matrix for SetFontSize to build on.
void FindFont(I& in)
{
  const Object name = in.Pop(), font = in.NewDictionary();
  (*font.dictionary)["FontName"] = name;
  (*font.dictionary)["FontMatrix"] = in.NewMatrix({});
  in.Push(font);
}

// Takes 1, 3 or 4 parts for grey, RGB or CMYK and stores them as red, green and blue.
void SetColor(I& in, int count)
{
  double parts[4] = {};
  // The last part lies on top, so the array is filled from the back. Values outside 0 to 1 are
  // moved to the nearer end.
  for (int i = count; i-- > 0;) parts[i] = std::clamp(in.PopNumber(), 0.0, 1.0);
  if (count == 1) parts[1] = parts[2] = parts[0];
  // Black is added to each ink, and light is what the ink leaves over: 0.2 0 0 0.5 gives red 1 -
  // 0.7 = 0.3 and green and blue 0.5.
  if (count == 4)
    for (int i = 0; i < 3; ++i) parts[i] = 1 - std::min(1.0, parts[i] + parts[3]);
  in.graphics.color = {parts[0], parts[1], parts[2]};
}
/** Hue, saturation, brightness. */
void SetHueColor(I& in)
{
  // Brightness lies on top, then saturation, then hue, so this order of the declarators matters.
  const double b = std::clamp(in.PopNumber(), 0.0, 1.0), s = std::clamp(in.PopNumber(), 0.0, 1.0),
               h = std::clamp(in.PopNumber(), 0.0, 1.0);
  // Gives one colour channel; the shift moves the same curve around the circle of six hue
  // sections. With hue 0 and the others 1, the shifts 5, 3 and 1 give k = 5, 3 and 1, and so 1, 0
  // and 0, which is red.
  const auto part = [&](double shift) {
    const double k = std::fmod(shift + 6 * h, 6);
    return b - b * s * std::clamp(std::min(k, 4 - k), 0.0, 1.0);
  };
  in.graphics.color = {part(5), part(3), part(1)};
}

// The new map goes on the right and so acts on points before the older ones, which lets a program
// nest coordinate systems.
void ConcatMap(I& in, const ZolMathTransformation2D& map) { in.graphics.map = in.graphics.map * map; }
/** With a matrix on the stack, that one is changed. */
template <class Make>
void ChangeMap(I& in, const Make& make)
{
  // Without a matrix on top, make takes its operands straight from the stack and the current map
  // changes. Nothing is pushed then.
  if (in.stack.empty() || in.stack.back().type != Object::List) return ConcatMap(in, make(in));
  // The matrix lies above the operands and must come off before make can reach them. The new
  // numbers are then written into the same array, so other holders of it see them.
  const Object matrix = in.Pop();
  I::GetMatrix(matrix);
  *matrix.array = *in.NewMatrix(make(in)).array;
  in.Push(matrix);
}
// Takes a point, and above it perhaps a matrix that stands in for the current map, and pushes the
// x and y of what apply makes of them.
template <class Apply>
void Transform(I& in, const Apply& apply)
{
  const bool hasMatrix = !in.stack.empty() && in.stack.back().type == Object::List;
  const ZolMathTransformation2D map = hasMatrix ? in.PopMatrix() : in.graphics.map;
  const ZolMathPoint2D result = apply(map, in.PopPoint());
  in.Push(result.GetX());
  in.Push(result.GetY());
}
// Inverse returns true when it fails, so a map without an inverse, such as a scaling by 0, ends in
// a Fault and not in useless coordinates.
ZolMathTransformation2D Invert(const ZolMathTransformation2D& map)
{
  ZolMathTransformation2D back;
  return map.Inverse(back) ? throw Fault() : back;
}

// Serves "grestore" with isWhole false and "restore" with true. The first goes back one step, the
// second drops entries down to and including the nearest one made by "save": after save gsave
// gsave, one restore removes all three. With nothing saved, the graphics stay as they are.
void Restore(I& in, bool isWhole)
{
  while (!in.saved.empty()) {
    const bool isHere = in.saved.back().isWhole == isWhole;
    if (!isWhole && !isHere) {  // what "save" kept stays for "restore"
      in.graphics = in.saved.back().graphics;
      return;
    }
    // Moving is fine here because the entry is removed right after; the branch above has to copy,
    // since its entry stays.
    in.graphics = std::move(in.saved.back().graphics);
    in.saved.pop_back();
    if (isHere) return;
  }
}
// Both kinds of saving share one stack, and isWhole marks which kind an entry is, so that Restore
// knows where to stop.
void Save(I& in, bool isWhole)
{
  constexpr std::size_t Most = 1000;
  // The limit counts "save" and "gsave" together and refuses the file instead of raising a Fault.
  if (in.saved.size() >= Most) throw ZolRefusedFile();
  std::size_t size = 1;
  // The entry holds a copy of the whole path, so the charge grows with it: one part with 4 pieces
  // costs 1 + 1 + 40 = 42.
  for (const ZolVectorPath::Part& part : in.graphics.path.GetParts()) size += 1 + 10 * part.pieces.size();
  in.Spend(size);
  in.saved.push_back({in.graphics, isWhole});
}

// Writes into the topmost dictionary only. An entry of the same name further down is hidden, not
// changed, and comes back into view after "end".
void Define(I& in)
{
  const Object value = in.Pop(), key = in.Pop();
  in.Spend(8);
  (*in.dictionaries.back().dictionary)[I::GetText(key)] = value;
}

void BeginDictionary(I& in)
{
  // The check comes before the push and bounds nesting by a program that keeps beginning
  // dictionaries without ending them.
  if (in.dictionaries.size() > 1000) throw ZolRefusedFile();
  in.dictionaries.push_back(in.Pop(Object::Table));
}

// Painting uses up the path, so a program that wants to fill and stroke the same shape has to save
// the graphics in between.
void Paint(I& in, void (I::*paint)(const ZolVectorPath&))
{
  (in.*paint)(in.graphics.path);
  in.ClearPath();
}

// Rounds a corner: draws toward it from the current point and leaves it toward the second point,
// with an arc of the given radius that touches both sides.
void AddTangentArc(I& in)
{
  const double radius = in.PopNumber();
  const ZolMathPoint2D second = in.PopPoint(), corner = in.PopPoint();
  // The path holds mapped points, while the operands are in the program's own coordinates.
  // Bringing the current point back lets the geometry be worked out there, where the arc is a true
  // circle.
  const ZolMathPoint2D start = Invert(in.graphics.map) * in.GetPoint();
  ZolMathVector2D a = start - corner, b = second - corner;
  const double angle = a.GetAngleTo(b);
  // If a side has no length or both lie on one line, no circle fits the corner, so a plain line to
  // it is drawn. The angle was taken before, from the sides at full length.
  if (a.Normalize() || b.Normalize() || std::abs(std::sin(angle)) < 1e-9)
    return in.graphics.path.LineTo(in.graphics.map * corner);
  // The distance from the corner to each touching point. A right angle with radius 10 gives 10 /
  // tan(45 degrees) = 10; a corner of 60 degrees gives about 17.3.
  const double distance = std::abs(radius / std::tan(angle / 2));
  const ZolMathPoint2D from = corner + a * distance, to = corner + b * distance;
  // The centre lies one radius away from the first touching point, square to that side. The sign
  // of the angle tells on which side the second point lies, and so which way to go.
  const ZolMathPoint2D centre = from + a.Turned90() * (angle > 0 ? radius : -radius);
  const ZolMathVector2D first = from - centre;
  // The signed angle from one touching point to the other, seen from the centre, leads the arc the
  // short way on the inside of the corner.
  const double turn = first.GetAngleTo(to - centre);
  // The centre and both half axes are mapped separately, so under uneven scaling the circle
  // correctly becomes an ellipse.
  in.graphics.path.ArcTo(in.graphics.map * centre, in.graphics.map * first,
                         in.graphics.map * first.Turned90(), 0, turn);
}

}  // namespace

// The table is built at the first call and shared from then on. Its functions keep no state of
// their own; all they change is in the Interpreter passed to them. "load" calls this again, which
// is fine since it runs only once the table exists.
const std::unordered_map<std::string, Operator>& GetOperators()
{
  // clang-format off
  static const std::unordered_map<std::string, Operator> operators{
      // stack
      {"pop", Drop<1>},
      {"exch", [](I& in) { const Object b = in.Pop(), a = in.Pop(); in.Push(b); in.Push(a); }},
      {"dup", [](I& in) { const Object a = in.Pop(); in.Push(a); in.Push(a); }},
      {"copy", Copy},
      {"index",
       [](I& in) {
         // Counts from the top, with 0 for the topmost object that remains once the number itself
         // is gone.
         const std::size_t i = in.PopCount();
         // The element is copied before the push, which may move the stack's memory.
         in.Push(i < in.stack.size() ? Object(in.stack[in.stack.size() - 1 - i]) : throw Fault());
       }},
      {"roll", Roll},
      {"clear", [](I& in) { in.stack.clear(); }},
      {"count", [](I& in) { in.PushInteger(static_cast<double>(in.stack.size())); }},
      {"mark", [](I& in) { in.Push(Object{Object::Mark}); }},
      {"[", [](I& in) { in.Push(Object{Object::Mark}); }},
      {"<<", [](I& in) { in.Push(Object{Object::Mark}); }},
      {"counttomark", [](I& in) { in.PushInteger(static_cast<double>(in.stack.size() - 1 - FindMark(in))); }},
      {"cleartomark", [](I& in) { TakeToMark(in); }},
      {"]", [](I& in) { in.Push(in.NewArray(TakeToMark(in))); }},
      {">>",
       [](I& in) {
         // The objects alternate between key and value. If a key comes twice, the later value
         // wins, and a last object without a partner is left out.
         const Array array = TakeToMark(in);
         const Object dictionary = in.NewDictionary();
         in.Spend(8 * array.size());
         for (std::size_t i = 0; i + 1 < array.size(); i += 2)
           (*dictionary.dictionary)[I::GetText(array[i])] = array[i + 1];
         in.Push(dictionary);
       }},
      // numbers
      {"add", [](I& in) { Compute2(in, [](double a, double b) { return a + b; }); }},
      {"sub", [](I& in) { Compute2(in, [](double a, double b) { return a - b; }); }},
      {"mul", [](I& in) { Compute2(in, [](double a, double b) { return a * b; }); }},
      {"div",
       [](I& in) {
         // Taking both as plain numbers and pushing them back loses their integer type, so
         // Compute2 sees reals. Otherwise 6 2 div would be an integer 3, as "idiv" gives.
         const double b = in.PopNumber(), a = in.PopNumber();
         in.Push(a);
         in.Push(b);
         Compute2(in, [](double a, double b) { return a / b; });
       }},
      {"idiv", [](I& in) { Compute2(in, [](double a, double b) { return std::trunc(a / b); }); }},
      {"mod", [](I& in) { Compute2(in, [](double a, double b) { return std::fmod(a, b); }); }},
      {"exp", [](I& in) { Compute2(in, [](double a, double b) { return std::pow(a, b); }); }},
      {"atan",
       [](I& in) {
         // The divisor lies on top and is taken first. Results are in degrees from 0 up to 360: -1
         // 0 atan is -90 at first and becomes 270.
         const double b = in.PopNumber(), angle = std::atan2(in.PopNumber(), b) * ZolRadianToDegree;
         in.Push(angle < 0 ? angle + 360 : angle);
       }},
      {"neg", [](I& in) { Compute1(in, [](double a) { return -a; }); }},
      {"abs", [](I& in) { Compute1(in, [](double a) { return std::abs(a); }); }},
      {"ceiling", [](I& in) { Compute1(in, [](double a) { return std::ceil(a); }); }},
      {"floor", [](I& in) { Compute1(in, [](double a) { return std::floor(a); }); }},
      {"round", [](I& in) { Compute1(in, [](double a) { return std::floor(a + 0.5); }); }},
      {"truncate", [](I& in) { Compute1(in, [](double a) { return std::trunc(a); }); }},
      {"cvi",
       [](I& in) {
         // Compute1 keeps the type, so a real would stay one; the type is therefore set
         // afterwards. The fraction is cut toward zero, making -3.7 into -3.
         Compute1(in, [](double a) { return std::trunc(a); });
         in.stack.back().type = Object::Integer;
       }},
      {"cvr", [](I& in) { in.Push(in.PopNumber()); }},
      {"sqrt", [](I& in) { in.Push(in.PopNumber()); Compute1(in, [](double a) { return std::sqrt(a); }); }},
      {"sin", [](I& in) { in.Push(std::sin(in.PopNumber() * ZolDegreeToRadian)); }},
      {"cos", [](I& in) { in.Push(std::cos(in.PopNumber() * ZolDegreeToRadian)); }},
      {"ln", [](I& in) { in.Push(in.PopNumber()); Compute1(in, [](double a) { return std::log(a); }); }},
      {"log", [](I& in) { in.Push(in.PopNumber()); Compute1(in, [](double a) { return std::log10(a); }); }},
      {"rand", [](I& in) { in.PushInteger(4); }},
      {"srand", Drop<1>},
      // truths
      {"true", [](I& in) { in.Push(I::Truth(true)); }},
      {"false", [](I& in) { in.Push(I::Truth(false)); }},
      {"null", [](I& in) { in.Push(Object()); }},
      {"eq", [](I& in) { const Object b = in.Pop(); in.Push(I::Truth(IsEqual(in.Pop(), b))); }},
      {"ne", [](I& in) { const Object b = in.Pop(); in.Push(I::Truth(!IsEqual(in.Pop(), b))); }},
      {"lt", [](I& in) { Compare(in, [](int order) { return order < 0; }); }},
      {"le", [](I& in) { Compare(in, [](int order) { return order <= 0; }); }},
      {"gt", [](I& in) { Compare(in, [](int order) { return order > 0; }); }},
      {"ge", [](I& in) { Compare(in, [](int order) { return order >= 0; }); }},
      {"and", [](I& in) { Combine(in, [](long a, long b) { return a & b; }); }},
      {"or", [](I& in) { Combine(in, [](long a, long b) { return a | b; }); }},
      {"xor", [](I& in) { Combine(in, [](long a, long b) { return a ^ b; }); }},
      {"not",
       [](I& in) {
         const Object a = in.Pop();
         // Truths are flipped, while integers get all their bits inverted, which equals -n - 1: 52
         // becomes -53.
         if (a.type == Object::Boolean) return in.Push(I::Truth(a.number == 0));
         in.PushInteger(a.type == Object::Integer ? -a.number - 1 : throw Fault());
       }},
      // running
      {"exec", [](I& in) { in.Execute(in.Pop(), true); }},
      {"if",
       [](I& in) {
         // The procedure lies above the truth, so it has to come off first even when it will not
         // run.
         const Object then = in.Pop();
         if (in.Pop(Object::Boolean).number != 0) in.RunProcedure(then);
       }},
      {"ifelse",
       [](I& in) {
         // The procedure for false was pushed last and comes off first; the truth lies beneath
         // both.
         const Object otherwise = in.Pop(), then = in.Pop();
         in.RunProcedure(in.Pop(Object::Boolean).number != 0 ? then : otherwise);
       }},
      {"for", For}, {"forall", ForAll},
      {"repeat",
       [](I& in) {
         const Object procedure = in.Pop();
         // The test precedes the first run, so 0 or a negative number runs nothing, and 2.5 runs
         // twice.
         for (double left = in.PopNumber(); left >= 1 && in.RunLoop(procedure); --left) {
         }
       }},
      {"loop", [](I& in) { const Object procedure = in.Pop(); while (in.RunLoop(procedure)) {} }},
      {"exit", [](I& in) { in.leaving = I::Exits; }},
      {"stop", [](I& in) { in.leaving = I::Stops; }},
      {"stopped", [](I& in) { const Object procedure = in.Pop(); in.Push(I::Truth(in.RunGuarded(procedure))); }},
      {"quit", [](I& in) { in.isDone = true; }},
      {"bind", Nothing}, {"executeonly", Nothing}, {"readonly", Nothing}, {"noaccess", Nothing},
      {"cvx", [](I& in) { Object a = in.Pop(); a.isExecutable = true; in.Push(a); }},
      {"cvlit", [](I& in) { Object a = in.Pop(); a.isExecutable = false; in.Push(a); }},
      {"xcheck", [](I& in) { in.Push(I::Truth(in.Pop().isExecutable)); }},
      {"cvn", [](I& in) { const Object a = in.Pop(Object::String); in.Push(in.NewName(*a.string, a.isExecutable)); }},
      {"cvs", [](I& in) { in.Pop(Object::String); in.Push(in.NewString(I::GetText(in.Pop()))); }},
      {"type",
       [](I& in) {
         // The type's number is the index, so these names must stand in the same order as the
         // types in Object, and a new type needs its name at the matching place.
         constexpr const char* Names[] = {"nulltype", "marktype",     "booleantype", "integertype",
                                          "realtype", "nametype",     "stringtype",  "arraytype",
                                          "dicttype", "operatortype", "filetype"};
         in.Push(in.NewName(Names[in.Pop().type], true));
       }},
      // arrays, texts, dictionaries
      {"array",
       [](I& in) {
         const std::size_t size = in.PopCount();
         // The charge comes before the memory is taken. The new elements are default objects, the
         // same that "null" pushes.
         in.Spend(size);
         in.Push(in.NewArray(Array(size)));
       }},
      {"string",
       [](I& in) {
         const std::size_t size = in.PopCount();
         // Characters are charged at an eighth of what array elements cost: 80 of them count 10.
         in.Spend(size / 8);
         in.Push(in.NewString(std::string(size, '\0')));
       }},
      {"dict", [](I& in) { in.PopCount(); in.Push(in.NewDictionary()); }},
      {"get", Get}, {"put", Put}, {"getinterval", GetInterval}, {"putinterval", PutInterval},
      {"length", GetLength}, {"maxlength", GetLength},
      {"aload",
       [](I& in) {
         const Object array = in.Pop(Object::List);
         in.Spend(array.array->size());
         // Goes over a copy of the elements and leaves the array itself on top of them.
         for (const Object& object : Array(*array.array)) in.Push(object);
         in.Push(array);
       }},
      {"astore",
       [](I& in) {
         const Object array = in.Pop(Object::List);
         // The top object belongs in the last place, so filling runs backwards: 1 2 3 and an array
         // of three give [1 2 3].
         for (std::size_t i = array.array->size(); i-- > 0;) (*array.array)[i] = in.Pop();
         in.Push(array);
       }},
      {"def", Define}, {"begin", BeginDictionary},
      {"end", [](I& in) { in.dictionaries.size() > 2 ? in.dictionaries.pop_back() : throw Fault(); }},
      {"load",
       [](I& in) {
         const std::string name = I::GetText(in.Pop());
         // The program's own definitions come before the built-in operators, so a redefined name
         // yields the new meaning.
         if (const Object* const value = in.Find(name)) return in.Push(Object(*value));
         const auto built = GetOperators().find(name);
         if (built == GetOperators().end()) throw Fault();
         // Wraps the built-in function as an executable object, so a program can store it under
         // another name and run it from there.
         Object object{Object::Built, true};
         object.run = built->second;
         in.Push(object);
       }},
      {"store",
       [](I& in) {
         // Changes the entry where Find sees it, which may be in a dictionary below the top one.
         // An unknown key is defined in the topmost dictionary instead, by putting both operands
         // back for Define.
         const Object value = in.Pop(), key = in.Pop();
         if (Object* const known = in.Find(I::GetText(key)))
           *known = value;
         else
           in.Push(key), in.Push(value), Define(in);
       }},
      {"known",
       [](I& in) {
         const std::string name = I::GetText(in.Pop());
         const Object dictionary = in.Pop(Object::Table);
         in.Push(I::Truth(dictionary.dictionary->contains(name)));
       }},
      {"where",
       [](I& in) {
         const std::string name = I::GetText(in.Pop());
         // Searches from the topmost dictionary down, so the innermost definition is found.
         // Success leaves the dictionary and true, failure only false.
         for (std::size_t i = in.dictionaries.size(); i-- > 0;)
           if (in.dictionaries[i].dictionary->contains(name)) {
             in.Push(Object(in.dictionaries[i]));
             return in.Push(I::Truth(true));
           }
         in.Push(I::Truth(false));
       }},
      {"undef",
       [](I& in) {
         const std::string name = I::GetText(in.Pop());
         // Erasing a name that is not there changes nothing and is no Fault.
         in.Pop(Object::Table).dictionary->erase(name);
       }},
      {"currentdict", [](I& in) { in.Push(Object(in.dictionaries.back())); }},
      {"systemdict", [](I& in) { in.Push(Object(in.dictionaries[0])); }},
      {"userdict", [](I& in) { in.Push(Object(in.dictionaries[1])); }},
      {"globaldict", [](I& in) { in.Push(Object(in.dictionaries[1])); }},
      {"statusdict", [](I& in) { in.Push(in.NewDictionary()); }},
      {"errordict", [](I& in) { in.Push(in.NewDictionary()); }},
      {"search",
       [](I& in) {
         const Object part = in.Pop(Object::String), text = in.Pop(Object::String);
         const std::size_t place = text.string->find(*part.string);
         if (place == std::string::npos) {
           in.Push(text);
           return in.Push(I::Truth(false));
         }
         // Pushes what follows the match, then the match, then what precedes it, then true: (abbc)
         // (bb) leaves (c), (bb), (a) and true. Without a match only the text and false remain.
         in.Push(in.NewString(text.string->substr(place + part.string->size())));
         in.Push(part);
         in.Push(in.NewString(text.string->substr(0, place)));
         in.Push(I::Truth(true));
       }},
      // the file, and what is said of the machine
      {"currentfile", [](I& in) { in.Push(Object{Object::File}); }},
      {"readstring",
       [](I& in) {
         ReadFile(in, [](I& in, std::size_t size) {
           if (!in.rest.empty()) in.Take(1);  // the blank behind the operator
           // Asks for no more than is left, so a short file gives a shorter text, which ReadFile
           // then reports as false.
           return in.Take(std::min(size, in.rest.size()));
         });
       }},
      {"readhexstring",
       [](I& in) {
         ReadFile(in, [](I& in, std::size_t size) {
           std::string text, digits;
           // Reads until enough bytes are made, passing over blanks, line ends and other
           // characters that are no hex digits: 4a 4B becomes the two bytes J and K. Digits are
           // gathered in pairs, and a single one left at the end of the file is dropped.
           while (text.size() < size && !in.rest.empty()) {
             const char c = in.Take(1)[0];
             if (std::isxdigit(static_cast<unsigned char>(c))) digits += c;
             if (digits.size() == 2)
               text += static_cast<char>(std::stoi(std::exchange(digits, ""), nullptr, 16));
           }
           return text;
         });
       }},
      {"readline",
       [](I& in) {
         in.Pop(Object::String);
         in.Pop(Object::File);
         // Without a line feed, find gives the largest possible value, and the minimum then takes
         // all that is left.
         const std::size_t end = std::min(in.rest.find('\n'), in.rest.size());
         in.Push(in.NewString(in.Take(end)));
         // If a line feed was found it is still unread here, so a rest that is not empty means the
         // line was complete. It is taken only after this test.
         in.Push(I::Truth(!in.rest.empty()));
         if (!in.rest.empty()) in.Take(1);
       }},
      {"flushfile", Drop<1>}, {"closefile", Drop<1>}, {"flush", Nothing}, {"print", Drop<1>}, {"=", Drop<1>},
      {"==", Drop<1>}, {"stack", Nothing}, {"pstack", Nothing},
      {"languagelevel", [](I& in) { in.PushInteger(2); }},
      {"usertime", [](I& in) { in.PushInteger(0); }},
      {"realtime", [](I& in) { in.PushInteger(0); }},
      {"vmstatus", [](I& in) { in.PushInteger(0); in.PushInteger(0); in.PushInteger(1e6); }},
      {"setglobal", Drop<1>},
      {"currentglobal", [](I& in) { in.Push(I::Truth(false)); }},
      {"setpacking", Drop<1>},
      {"currentpacking", [](I& in) { in.Push(I::Truth(false)); }},
      {"save", [](I& in) { Save(in, true); in.Push(Object()); }},
      {"restore", [](I& in) { in.Pop(); Restore(in, true); }},
      // graphics state
      {"gsave", [](I& in) { Save(in, false); }},
      {"grestore", [](I& in) { Restore(in, false); }},
      {"grestoreall", [](I& in) { Restore(in, false); }},
      {"initgraphics", [](I& in) { in.graphics = Graphics(); }},
      {"setlinewidth", [](I& in) { in.graphics.lineWidth = std::abs(in.PopNumber()); }},
      {"currentlinewidth", [](I& in) { in.Push(in.graphics.lineWidth); }},
      {"setdash", [](I& in) { in.PopNumber(); in.graphics.isDashed = !in.Pop(Object::List).array->empty(); }},
      {"setlinecap", Drop<1>}, {"setlinejoin", Drop<1>}, {"setmiterlimit", Drop<1>}, {"setflat", Drop<1>},
      {"setstrokeadjust", Drop<1>}, {"setoverprint", Drop<1>}, {"settransfer", Drop<1>},
      {"setscreen", Drop<3>}, {"sethalftone", Drop<1>},
      {"setgray", [](I& in) { SetColor(in, 1); }},
      {"setrgbcolor", [](I& in) { SetColor(in, 3); }},
      {"setcmykcolor", [](I& in) { SetColor(in, 4); }},
      {"sethsbcolor", SetHueColor},
      {"currentgray", [](I& in) { const auto& c = in.graphics.color; in.Push(0.3 * c.r + 0.59 * c.g + 0.11 * c.b); }},
      {"currentrgbcolor", [](I& in) { const auto c = in.graphics.color; in.Push(c.r); in.Push(c.g); in.Push(c.b); }},
      {"setpagedevice", Drop<1>},
      // coordinates
      {"matrix", [](I& in) { in.Push(in.NewMatrix({})); }},
      {"identmatrix", [](I& in) { in.PopMatrix(); in.Push(in.NewMatrix({})); }},
      {"currentmatrix", [](I& in) { in.PopMatrix(); in.Push(in.NewMatrix(in.graphics.map)); }},
      {"defaultmatrix", [](I& in) { in.PopMatrix(); in.Push(in.NewMatrix(Graphics().map)); }},
      {"setmatrix", [](I& in) { in.graphics.map = in.PopMatrix(); }},
      {"initmatrix", [](I& in) { in.graphics.map = Graphics().map; }},
      {"concat", [](I& in) { ConcatMap(in, in.PopMatrix()); }},
      {"concatmatrix",
       [](I& in) {
         in.PopMatrix();
         // The factor on the right acts first, so the product maps with the first matrix and then
         // with the second.
         const ZolMathTransformation2D second = in.PopMatrix(), first = in.PopMatrix();
         in.Push(in.NewMatrix(second * first));
       }},
      {"invertmatrix", [](I& in) { in.PopMatrix(); in.Push(in.NewMatrix(Invert(in.PopMatrix()))); }},
      {"translate",
       [](I& in) {
         ChangeMap(in, [](I& in) { return ZolMathTransformation2D(in.PopPoint() - ZolMathPoint2D()); });
       }},
      {"scale",
       [](I& in) {
         ChangeMap(in, [](I& in) {
           // The two factors are popped as a point only for convenience; they land on the diagonal
           // as the scales for x and y.
           const ZolMathPoint2D ratio = in.PopPoint();
           return ZolMathTransformation2D(ratio.GetX(), 0, 0, ratio.GetY(), 0, 0);
         });
       }},
      {"rotate",
       [](I& in) {
         ChangeMap(in, [](I& in) {
           return ZolMathTransformation2D(in.PopNumber() * ZolDegreeToRadian, {0, 0},
                                          ZolMathTransformation2D::Rotation);
         });
       }},
      {"transform", [](I& in) { Transform(in, [](const auto& map, const auto& point) { return map * point; }); }},
      {"itransform",
       [](I& in) { Transform(in, [](const auto& map, const auto& point) { return Invert(map) * point; }); }},
      {"dtransform",
       [](I& in) {
         Transform(in, [](const auto& map, const auto& point) {
           // Subtracting the origin turns the point into a vector, which the map turns and scales
           // but does not shift. Adding the origin makes it a point again for Transform.
           return ZolMathPoint2D() + map * (point - ZolMathPoint2D());
         });
       }},
      {"idtransform",
       [](I& in) {
         Transform(in, [](const auto& map, const auto& point) {
           return ZolMathPoint2D() + Invert(map) * (point - ZolMathPoint2D());
         });
       }},
      // paths
      {"newpath", [](I& in) { in.ClearPath(); }},
      {"moveto", [](I& in) { in.graphics.path.MoveTo(in.PopPlace(false)); in.graphics.hasPoint = true; }},
      {"rmoveto", [](I& in) { in.graphics.path.MoveTo(in.PopPlace(true)); }},
      {"lineto", [](I& in) { in.GetPoint(); in.graphics.path.LineTo(in.PopPlace(false)); }},
      {"rlineto", [](I& in) { in.graphics.path.LineTo(in.PopPlace(true)); }},
      {"curveto",
       [](I& in) {
         in.GetPoint();
         // The end point was pushed last, so the points come off in reverse and are handed on in
         // drawing order.
         const ZolMathPoint2D end = in.PopPlace(false), second = in.PopPlace(false),
                              first = in.PopPlace(false);
         in.graphics.path.CurveTo(first, second, end);
       }},
      {"rcurveto",
       [](I& in) {
         // All three points are relative to the same current point, so they must all be popped
         // before CurveTo moves it.
         const ZolMathPoint2D end = in.PopPlace(true), second = in.PopPlace(true), first = in.PopPlace(true);
         in.graphics.path.CurveTo(first, second, end);
       }},
      {"arc", [](I& in) { in.AddArc(false); }},
      {"arcn", [](I& in) { in.AddArc(true); }},
      {"arct", AddTangentArc},
      {"closepath", [](I& in) { in.graphics.path.Close(); }},
      {"currentpoint",
       [](I& in) {
         // The path keeps mapped points, so the point is brought back through the current map.
         // After a change of the map, the same place therefore gets other numbers.
         const ZolMathPoint2D point = Invert(in.graphics.map) * in.GetPoint();
         in.Push(point.GetX());
         in.Push(point.GetY());
       }},
      {"flattenpath", Nothing}, {"clip", Nothing}, {"eoclip", Nothing}, {"initclip", Nothing},
      {"rectclip", [](I& in) { in.PopRectangle(); in.ClearPath(); }},
      {"stroke", [](I& in) { Paint(in, &I::Stroke); }},
      {"fill", [](I& in) { Paint(in, &I::Fill); }},
      {"eofill", [](I& in) { Paint(in, &I::Fill); }},
      {"rectstroke", [](I& in) { in.Stroke(in.PopRectangle()); }},
      {"rectfill", [](I& in) { in.Fill(in.PopRectangle()); }},
      {"erasepage", Nothing},
      {"showpage", [](I& in) { in.isDone = true; }},
      // texts and pictures
      {"findfont", FindFont},
      {"definefont", [](I& in) { const Object font = in.Pop(Object::Table); in.Pop(); in.Push(font); }},
      {"scalefont", [](I& in) { const double size = in.PopNumber(); SetFontSize(in, {size, 0, 0, size, 0, 0}); }},
      {"makefont", [](I& in) { const ZolMathTransformation2D matrix = in.PopMatrix(); SetFontSize(in, matrix); }},
      {"setfont", [](I& in) { in.graphics.font = in.Pop(Object::Table); }},
      {"currentfont", [](I& in) { in.Push(Object(in.graphics.font)); }},
      {"selectfont",
       [](I& in) {
         const double size = in.PopNumber();
         // FindFont takes the name left on the stack and pushes the font, which SetFontSize then
         // replaces with the scaled one.
         FindFont(in);
         SetFontSize(in, {size, 0, 0, size, 0, 0});
         in.graphics.font = in.Pop();
       }},
      {"show", [](I& in) { in.Show(*in.Pop(Object::String).string); }},
      {"ashow",
       [](I& in) {
         const Object text = in.Pop(Object::String);
         in.Show(*text.string, in.PopPoint() - ZolMathPoint2D());
       }},
      {"widthshow", [](I& in) { const Object text = in.Pop(Object::String); Drop<3>(in); in.Show(*text.string); }},
      {"awidthshow",
       [](I& in) {
         const Object text = in.Pop(Object::String);
         const ZolMathVector2D extra = in.PopPoint() - ZolMathPoint2D();
         // The two shifts and the character code for one special character are taken off but not
         // applied; only the extra space for all characters is passed on.
         Drop<3>(in);
         in.Show(*text.string, extra);
       }},
      {"stringwidth",
       [](I& in) {
         const ZolUnicodeString text(in.Pop(Object::String).string->c_str());
         // An estimate from the number of characters, each counted with the same Advance, so
         // narrow and wide letters weigh alike. The font's direction is brought back through the
         // current map, since the program expects the width in its own coordinates.
         const ZolMathVector2D width = Invert(in.graphics.map) * (in.GetFontMap() * ZolMathVector2D(1, 0)) *
                                       (ZolFont::Advance * text.GetLengthInChar());
         in.Push(width.GetX());
         in.Push(width.GetY());
       }},
      {"image", [](I& in) { const Object source = in.Pop(); in.ShowImage(1, source); }},
      {"imagemask", [](I& in) { const Object source = in.Pop(); in.ShowImage(1, source); }},
      {"colorimage",
       [](I& in) {
         const double count = in.PopNumber();
         if (in.Pop(Object::Boolean).number != 0) throw Fault();  // a source for each colour
         const Object source = in.Pop();
         // The number of colours is limited to 1 to 4 before it becomes an integer.
         in.ShowImage(static_cast<int>(std::clamp(count, 1.0, 4.0)), source);
       }},
  };
  // clang-format on
  return operators;
}

}  // namespace ZolPostScript
