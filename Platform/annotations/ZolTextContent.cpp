/*
 * Edits, measures and stores a text as one string with runs that cut it by look or by link. Where
 * there are runs, their lengths add up to that of the string, so each edit has to change both
 * together. An edit of a range cuts the runs at its ends with Cut, changes those between and calls
 * Join, which merges equal neighbours and drops the runs of a text that has become plain. Write
 * and Read turn all of it into one string and back.
 */
#include "ZolTextContent.h"

#include <limits>

#include "ZolFont.h"
#include "ZolShownSize.h"

std::vector<ZolTextRun> ZolTextContent::GetRuns() const
{
  if (!_runs.empty() || _text.IsEmpty()) return _runs;
  return {ZolTextRun{GetLength(), nullptr, 0}};
}

void ZolTextContent::Widen(int& start, int& end) const
{
  if (start > end) std::swap(start, end);
  start = std::clamp(start, 0, GetLength());
  end = std::clamp(end, 0, GetLength());
  int begin = 0;
  for (const ZolTextRun& run : _runs) {
    const int behind = begin + run.length;
    if (run.piece) {
      // With a piece from 5 to 9, the range 7 to 12 becomes 5 to 12, and a caret at 7 becomes 5 to
      // 9. Places right at 5 or 9 stay.
      if (start > begin && start < behind) start = begin;
      if (end > begin && end < behind) end = behind;
    }
    begin = behind;
  }
}

ZolShared<ZolCharacterLook> ZolTextContent::GetLookAt(int place) const
{
  for (const ZolTextRun& run : _runs) {
    if (place < run.length) return run.look;
    place -= run.length;
  }
  // At the end of the text, behind it, or in a plain text.
  return nullptr;
}

std::size_t ZolTextContent::Cut(int place)
{
  // A plain text first gets its one run, so that there is something to cut.
  if (_runs.empty()) _runs = GetRuns();
  std::size_t i = 0;
  for (; i < _runs.size() && place > 0; ++i) {
    if (place < _runs[i].length) {
      // Runs of 3 and 5 cut at 4 become 3, 1 and 4, and the answer is 2. Both halves keep the
      // number of a piece, so ranges have to be widened before they come here.
      ZolTextRun behind = _runs[i];
      behind.length -= place;
      _runs[i].length = place;
      _runs.insert(_runs.begin() + i + 1, behind);
      return i + 1;
    }
    place -= _runs[i].length;
  }
  // The place is already an edge or the end. An empty run that stands there counts as behind the
  // place.
  return i;
}

void ZolTextContent::Join()
{
  std::vector<ZolTextRun> joined;
  for (ZolTextRun& run : _runs) {
    // An empty piece stays, so that a link that shows nothing now can show something later.
    if (!run.length && !run.piece) continue;
    // Pieces are not merged, even with their own kind. Looks are equal when they are the same
    // object or have equal values; null goes only with null.
    const bool continues = !joined.empty() && !run.piece && !joined.back().piece &&
                           (joined.back().look == run.look ||
                            (run.look && joined.back().look && *joined.back().look == *run.look));
    if (continues)
      joined.back().length += run.length;
    else
      joined.push_back(std::move(run));
  }
  // Without this a plain text would differ from an equal one in the comparison of contents, by its
  // one needless run.
  const bool isPlain = joined.empty() || (joined.size() == 1 && !joined[0].piece && !joined[0].look);
  _runs = isPlain ? std::vector<ZolTextRun>() : std::move(joined);
}

void ZolTextContent::Replace(int start, int end, const ZolUnicodeString& text, const ZolTextRun& as)
{
  // The start is cut first: the cut at the end, which must not lie before it, then leaves the
  // first index valid.
  const std::size_t first = Cut(start), behind = Cut(end);
  _runs.erase(_runs.begin() + first, _runs.begin() + behind);
  ZolTextRun run = as;
  // Only look and piece are taken from the given run. An empty text leaves a run of length 0,
  // which Join drops unless it is a piece.
  run.length = text.GetLengthInChar();
  _runs.insert(_runs.begin() + first, run);
  _text.Remove(start, end - start);
  _text.Insert(start, text);
  Join();
}

void ZolTextContent::ShowPieces(const ShowPiece& show, const std::vector<int*>& places)
{
  int begin = 0;
  for (ZolTextRun& run : _runs) {
    if (run.piece) {
      const ZolUnicodeString present = _text.Part(begin, run.length);
      const auto shown = show(run.piece, present);
      if (!shown) {
        // The characters stay as plain text and keep the look of the run.
        run.piece = 0;
      } else if (*shown != present) {
        _text.Remove(begin, run.length);
        _text.Insert(begin, *shown);
        const int behind = begin + run.length;
        run.length = shown->GetLengthInChar();
        // A piece from 5 to 9 that grows to 6 characters moves a place at 12 to 14. A place inside
        // the piece stays.
        for (int* const place : places)
          if (*place >= behind) *place += begin + run.length - behind;
      }
    }
    begin += run.length;
  }
  Join();
}

void ZolTextContent::VisitLooks(int start, int end, const ZolCharacterLook& own,
                                const std::function<void(const ZolCharacterLook&)>& visit) const
{
  int begin = 0;
  for (const ZolTextRun& run : GetRuns()) {
    const int behind = begin + run.length;
    if (behind > start && begin < end) visit(run.look ? *run.look : own);
    begin = behind;
  }
  // An empty range answers the look of the annotation too, so that the caller gets one even for an
  // empty text.
  if (start >= end) visit(own);
}

void ZolTextContent::ChangeLooks(int start, int end, const ZolCharacterLook& own,
                                 const std::function<void(ZolCharacterLook&)>& change)
{
  const std::size_t first = Cut(start), behind = Cut(end);
  for (std::size_t i = first; i < behind; ++i) {
    // Changed in a copy, as other runs may share the same look.
    ZolCharacterLook look = _runs[i].look ? *_runs[i].look : own;
    change(look);
    // Back to null where the look equals that of the annotation, so that Join can make the text
    // plain again.
    _runs[i].look = look == own ? nullptr : std::make_shared<const ZolCharacterLook>(look);
  }
  Join();
}

void ZolTextContent::ChangeOwnLooks(const std::function<void(ZolCharacterLook&)>& change)
{
  // Runs without a look are left out: they follow the annotation, whose look the caller changes
  // itself.
  for (ZolTextRun& run : _runs)
    if (run.look) {
      ZolCharacterLook look = *run.look;
      change(look);
      run.look = std::make_shared<const ZolCharacterLook>(look);
    }
}

std::vector<ZolTextContent::Line> ZolTextContent::GetLines(const ZolCharacterLook& own, double wrappingWidth,
                                                           double indent) const
{
  std::vector<const ZolCharacterLook*> looks;  // of the characters; none: all have that of the annotation
  for (const ZolTextRun& run : _runs) looks.insert(looks.end(), run.length, run.look ? run.look.get() : &own);
  const auto getLook = [&](int place) -> const ZolCharacterLook& {
    return looks.empty() ? own : *looks[place];
  };
  const auto getAdvance = [&](int place) { return ZolFont::Advance * ZolGetShownSize(getLook(place)); };

  std::vector<Line> lines;
  const int length = GetLength();
  // Runs once more when the next place equals the length: an empty text has one line, and a text
  // that ends with a line break has an empty last one.
  for (int start = 0, next = 0; next <= length; start = next) {
    double width = lines.empty() ? indent : 0;
    int end = start, wordEnd = start;
    for (; end < length && _text[end] != U'\n'; ++end) {
      const bool isBlank = _text[end] == U' ';
      const double advance = getAdvance(end);
      // The first character of a line is taken however wide it is, or the loop would not advance.
      // The small tolerance keeps a text that fits exactly from being wrapped by rounding.
      if (wrappingWidth > 0 && end > start && !isBlank && width + advance > wrappingWidth + 1e-9) break;
      if (isBlank) wordEnd = end + 1;
      width += advance;
    }
    const bool isWrapped = end < length && _text[end] != U'\n';
    // Words stay whole, unless one is longer than the line. The blanks behind the last one are not shown.
    if (isWrapped && wordEnd > start) end = wordEnd;
    // "ab cd" with room for four characters breaks at 4, goes back to 3 and shows "ab"; the next
    // line starts with "cd". Without wrapping, the line break itself is skipped.
    next = isWrapped ? end : end + 1;
    while (isWrapped && end > start + 1 && _text[end - 1] == U' ') --end;

    // An empty line is as high as the font of the annotation, any other as its largest character.
    Line line{start, end - start, lines.empty() ? indent : 0, start < end ? 0 : own.FontSize};
    for (int place = start; place < end; ++place) {
      line.width += getAdvance(place);
      line.height = std::max(line.height, getLook(place).FontSize);
    }
    lines.push_back(line);
  }
  return lines;
}

// ---- as one string

namespace {

ZolUnicodeString ToText(const ZolUnicodeString& value) { return value; }
ZolUnicodeString ToText(double value)
{
  ZolUnicodeString text;
  // With 17 digits each double reads back as the same value.
  text.BuildFromNum(value, "%.17g");
  return text;
}
bool FromText(const ZolUnicodeString& text, ZolUnicodeString& value) { return value = text, true; }
template <class Number>
bool FromText(const ZolUnicodeString& text, Number& value)
{
  double number = 0;
  if (!text.ToNumber(number)) return false;
  // Clamped before the cast, since converting a number that is out of range is undefined.
  constexpr double Least = std::numeric_limits<Number>::lowest(), Most = std::numeric_limits<Number>::max();
  value = static_cast<Number>(std::clamp(number, Least, Most));
  return true;
}

}  // namespace

ZolUnicodeString ZolTextContent::Write() const
{
  // The first item is the text, each further one a run, itself an encoded list of length, piece
  // and, only with a look of its own, all properties.
  ZolListValZolUnicodeString items{_text};
  for (const ZolTextRun& run : _runs) {
    ZolListValZolUnicodeString parts{ToText(run.length), ToText(run.piece)};
    if (run.look) {
// Read goes by position, so the order of the properties is part of the format.
#define ZOL_WRITE(Type, Name, First) parts.Append(ToText(run.look->Name));
      ZOL_CHARACTER_PROPERTIES(ZOL_WRITE)
#undef ZOL_WRITE
    }
    ZolUnicodeString written;
    Encode(parts, written);
    items.Append(written);
  }
  ZolUnicodeString written;
  Encode(items, written);
  return written;
}

bool ZolTextContent::Read(const ZolUnicodeString& written)
{
  ZolListValZolUnicodeString items;
  Decode(written, items);
  if (!items.Size()) return false;
  // Filled apart from this object, which stays unchanged when the string is refused halfway.
  ZolTextContent content(items[1]);
  int left = content.GetLength();
  for (int i = 2; i <= items.Size(); ++i) {
    ZolListValZolUnicodeString parts;
    Decode(items[i], parts);
    ZolTextRun run;
    if (parts.Size() < 2 || !FromText(parts[1], run.length) || !FromText(parts[2], run.piece)) return false;
    if (run.length < 0 || run.length > left) return false;
    left -= run.length;
    if (parts.Size() > 2) {
      ZolCharacterLook look;
      int part = 2;
// A look must be complete: a missing property refuses the whole string.
#define ZOL_READ(Type, Name, First) \
  if (++part > parts.Size() || !FromText(parts[part], look.Name)) return false;
      ZOL_CHARACTER_PROPERTIES(ZOL_READ)
#undef ZOL_READ
      run.look = std::make_shared<const ZolCharacterLook>(look);
    }
    content._runs.push_back(run);
  }
  // Runs either cover the whole text or are absent.
  if (left && !content._runs.empty()) return false;
  *this = content;
  return true;
}
