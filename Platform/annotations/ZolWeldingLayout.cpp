/*
 * Works out where the parts of a welding symbol stand, without drawing them. The constructor first
 * reads the contents, then stacks the rows of both sides outwards from the reference line, and
 * last sets the columns from left to right. The order matters: rows and columns depend on the
 * contents and on the flags that reading has set. Lengths are reckoned in parts of the font size.
 */
#include "ZolWeldingLayout.h"

#include "ZolFont.h"
#include "ZolWeldingObject.h"

/** What the standard does not use is left out. */
static ZolWeldingLayout::Side ReadSide(ZolWeldingObject& welding, DftWelding side)
{
  ZolWeldingLayout::Side found;
  const bool isUp = side == DftWeldingUp;
  // Picks one field of a pair by the side, so that a single list of reads serves both.
  const auto read = [&](ZolUnicodeString& text, DftWeldingField up, DftWeldingField down) {
    welding.GetText(isUp ? up : down, text);
  };
  read(found.rows[0].size, DftWeldingUpSizeFirst, DftWeldingDownSizeFirst);
  read(found.rows[1].size, DftWeldingUpSizeSecond, DftWeldingDownSizeSecond);
  read(found.rows[0].length, DftWeldingUpLengthFirst, DftWeldingDownLengthFirst);
  read(found.rows[1].length, DftWeldingUpLengthSecond, DftWeldingDownLengthSecond);
  read(found.text, DftWeldingUpSymbol, DftWeldingDownSymbol);
  read(found.staggered, DftWeldingUpStaggered, DftWeldingDownStaggered);
  for (int position = 1; position <= 2; ++position) {
    welding.GetElementarySymbol(side, position, found.rows[position - 1].elementary);
    welding.GetSupplementarySymbol(side, position, found.rows[position - 1].supplementary);
  }
  // A side has one finishing symbol, kept with its first row; that of the second row stays 0.
  welding.GetFinishingSymbol(side, found.rows[0].finishing);
  // Has to follow the loop above, which reads the elementary symbol tested here.
  if (found.rows[0].elementary == DftWeldingPlug) read(found.plug, DftWeldingUpPlug, DftWeldingDownPlug);
  return found;
}

static std::vector<ZolUnicodeString> ReadProcess(ZolWeldingObject& welding)
{
  ZolUnicodeString text;
  welding.GetText(DftWeldingProcess, text);
  std::vector<ZolUnicodeString> lines;
  // Cuts the text at line breaks. "A\nB" gives two lines; an empty text gives none, and a break at
  // the very end adds no empty line. Read depends on this, as any line at all calls for a tail.
  for (int start = 0, length = text.GetLengthInChar(); start < length;) {
    const int found = text.SearchSubString("\n", start), end = found < 0 ? length : found;
    lines.push_back(text.Part(start, end - start));
    start = end + 1;
  }
  return lines;
}

/** One row on the other. */
void ZolWeldingLayout::Stack(Side& side, double base, double character)
{
  side.top = base;
  for (Row& row : side.rows) {
    row.base = side.top;
    const bool hasText = !row.size.IsEmpty() || !row.length.IsEmpty();
    double symbols = (row.elementary ? SymbolHeight : 0) + (row.supplementary ? Gap + SurfaceHeight : 0);
    // Taken before the finishing symbol adds its own height, so that it stands beyond the other
    // symbols. With a character of 4 and an elementary symbol alone this is (1.6 + 0.5) * 4 = 8.4
    // from the base of the row.
    row.finishingBase = row.base + (symbols + 2 * Gap) * character;
    if (row.finishing) symbols += 1 + 2 * Gap;
    // Texts and symbols stand side by side, so the higher of them counts. An empty row takes no
    // room, not even a gap, and the next one then starts at the same base.
    const double height = std::max(hasText ? 1 + Gap : 0, symbols);
    if (height > 0) side.top += (height + Gap) * character;
  }
  // The top stays at the end of the rows, where the text begins; only the height includes it.
  side.height = side.top + (side.text.IsEmpty() ? 0 : 1 + Gap) * character;
}

ZolWeldingLayout::ZolWeldingLayout(ZolWeldingObject& welding, bool isLedFromRight)
{
  Read(welding);
  const double character = welding.GetLook().characters.FontSize;
  StackRows(character);
  PutColumns(character, isLedFromRight);
}

void ZolWeldingLayout::Read(ZolWeldingObject& welding)
{
  int isDown = 0, isLowerLine = 0, isTailForced = 0;
  welding.GetTextSide(isDown);
  // The sides above and below are places on the sheet, up and down are the fields of the object.
  // They swap when the text side is down.
  above = ReadSide(welding, isDown ? DftWeldingDown : DftWeldingUp);
  below = ReadSide(welding, isDown ? DftWeldingUp : DftWeldingDown);
  process = ReadProcess(welding);
  welding.GetTail(isTailForced);
  hasTail = isTailForced || !process.empty();

  // Equal welds on both sides need no line that tells the sides apart.
  const int up = above.rows[0].elementary, down = below.rows[0].elementary;
  // Only the first rows are compared. Codes 8 and 8 drop the line, 8 and 2 keep it, and so do two
  // sides without a symbol.
  if (welding.GetReferenceLinePosition(isLowerLine) == S_OK && !(up && up == down))
    identificationLine = isLowerLine ? 1 : -1;
  unsigned char staggered = 0, fieldWeld = 0;
  welding.GetStaggered(staggered);
  welding.GetFieldWeld(fieldWeld);
  isFieldWeld = fieldWeld;
  // Staggering needs a weld on both sides, so the flag has no effect with only one.
  isStaggered = staggered && up && down;
}

void ZolWeldingLayout::StackRows(double character)
{
  // On the side of the identification line the rows start beyond it, 0.7 characters out.
  Stack(above, identificationLine > 0 ? SecondLine * character : 0, character);
  Stack(below, identificationLine < 0 ? SecondLine * character : 0, character);
  if (isFieldWeld) above.height = std::max(above.height, FlagHeight * character);
  constexpr double Least = 1;
  // The process text is centred on the reference line, so half of it counts for each side: four
  // lines need 4 * 1.3 / 2 = 2.6 characters.
  height = std::max({above.height, below.height, Least * character,
                     LineDistance * character * static_cast<double>(process.size()) / 2});
}

void ZolWeldingLayout::PutColumns(double character, bool isLedFromRight)
{
  const auto widest = [character](const std::vector<ZolUnicodeString>& texts) {
    double widest = 0;
    for (const ZolUnicodeString& text : texts)
      widest = std::max(widest, ZolFont::GetTextWidth(text, character));
    return widest;
  };
  // The total width serves as the cursor. An empty column gets the current position but takes
  // neither room nor gap.
  const auto add = [&](Column& column, double needed) {
    column = {width, needed};
    if (needed > 0) width += needed + Gap * character;
  };
  const double tailWidth = hasTail ? character + widest(process) : 0, junctionWidth = 1.2 * character;
  if (isLedFromRight) add(tail, tailWidth);
  // The reference line leaves out the tail, which is always at the end away from the leader. The
  // same columns are added in both cases, so the total width doesn't depend on that end. With a
  // character of 4 and only a symbol, led from the left, the junction takes 0 to 4.8, the symbol
  // 5.8 to 12.2, and the line ends at 13.2.
  lineStart = width;
  if (!isLedFromRight) add(junction, junctionWidth);
  const Row *const a = above.rows, *const b = below.rows;
  add(size, widest({a[0].size, a[1].size, b[0].size, b[1].size}));
  add(symbol, std::max(1.6 * character, widest({above.plug, below.plug, above.text, below.text})));
  add(length, widest({a[0].length, a[1].length, b[0].length, b[1].length}));
  add(stagger, isStaggered ? character : 0);
  add(pitch, widest({above.staggered, below.staggered}));
  if (isLedFromRight) add(junction, junctionWidth);
  lineEnd = width;
  if (!isLedFromRight) add(tail, tailWidth);
}
