/*
 * Reads and edits the indicators and the inline text of one line of a tolerance. The standard
 * decides at construction which kinds are allowed; types are bit flags, so the allowed set is a
 * single mask. Reading yields a snapshot per indicator plus, when there is room, a blank row for
 * adding one. The writing methods change the annotation itself and then ask for a redraw, and the
 * snapshots handed out earlier do not follow. Rows count from 1, and a row one past the last
 * stands for the blank one.
 */
#include "ZolQelIndicatorItemGroupData.h"

#include "ZolAnnIndicatorFactory.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIDftElementWithStandard.h"
#include "ZolIDftStandard.h"
#include "ZolIDftTextRange.h"
#include "ZolIndicatorKind.h"

ZOL_REGISTER(ZolQelIndicatorItemData, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolQelIndicatorItemGroupData, Implementation, ZolBaseUnknown, "ZolNull");

std::vector<unsigned int> ZolQelIndicatorItemData::GetTypes() const
{
  // Type 0 is the choice of no indicator, and it comes first in the list.
  std::vector<unsigned int> types = {0};
  for (const ZolIndicatorKind& kind : ZolIndicatorKind::GetAll())
    if (allowedTypes & kind.type) types.push_back(kind.type);
  // Keeps a current type that is no longer allowed, so the row can still show it. With
  // allowedTypes 6, type 8 gives 8 & ~6 = 8 and is added; type 2 gives 0 and is not listed twice.
  if (type & ~allowedTypes) types.push_back(type);
  return types;
}

ZolQelIndicatorItemGroupData::ZolQelIndicatorItemGroupData(const ZolIAnnIndicatorSet_var& tolerance,
                                                           unsigned int line)
    : _tolerance(tolerance), _line(line)
{
  ZOL_ENSURE_HANDLER(_tolerance);
  const ZolIDftElementWithStandard_var standardized = _tolerance;
  ZOL_ENSURE_HANDLER(standardized);
  ZolIDftStandard* standard = nullptr;
  standardized->GetStandard(&standard);
  // GetStandard hands back a raw pointer, and ZolTake puts it in the member's care.
  _standard = ZolTake(standard);
  ZOL_ENSURE_HANDLER(_standard);
  for (const ZolIndicatorKind& kind : ZolIndicatorKind::GetAll()) {
    ZolUnicodeString value;
    // Only a parameter that can be read and equals "Yes" allows its kind; a failed read counts as
    // not allowed.
    if (SUCCEEDED(_standard->GetParameter(kind.parameter, value)) && value == "Yes")
      _allowedTypes |= kind.type;
  }
}

// ---- reading

int ZolQelIndicatorItemGroupData::CountIndicators() const
{
  int count = 0;
  ZOL_CHECK_TRUE(_tolerance && SUCCEEDED(_tolerance->GetNumberOfIndicators(_line, count)), return 0);
  return count;
}

// The result can be null, for instance for a row that does not exist, so callers test it before
// use.
ZolIAnnAdjacentIndicator_var ZolQelIndicatorItemGroupData::GetIndicator(int row) const
{
  ZolIAnnAdjacentIndicator_var indicator;
  if (_tolerance) _tolerance->GetIndicator(_line, row, indicator);
  ZOL_CHECK_HANDLER(indicator);
  return indicator;
}

ZolIndicatorRows ZolQelIndicatorItemGroupData::GetIndicatorItems() const
{
  constexpr int OfferedRows = 3;
  ZolIndicatorRows rows;
  const int count = CountIndicators();
  for (int row = 1; row <= count; ++row) {
    const ZolIAnnAdjacentIndicator_var indicator = GetIndicator(row);
    if (!indicator) continue;
    unsigned int type = 0;
    ZolUnicodeString symbol, datum;
    indicator->GetType(type);
    indicator->GetSymbol(symbol);
    indicator->GetDatum(datum);
    const ZolIndicatorKind* const kind = ZolIndicatorKind::Find(type);
    // A type without a known kind still gets its row, but with no symbols to choose from.
    const ZolSymbolEntries symbols =
        kind ? ZolMakeSymbolEntries(_standard, kind->symbols) : ZolSymbolEntries();
    rows.push_back(ZolTake(new ZolQelIndicatorItemData(type, symbol, datum, GetAllowedTypes(row), symbols)));
  }
  // What is left after the types of all existing rows: with 7 allowed and rows of types 1 and 4, 2
  // remains and a blank row offering it is added. Three or more rows, or nothing left, give no
  // blank row; existing rows beyond three are still listed.
  const unsigned int left = GetAllowedTypes(count + 1);
  if (rows.size() < OfferedRows && left)
    rows.push_back(ZolTake(new ZolQelIndicatorItemData(0, "", "", left, {})));
  return rows;
}

unsigned int ZolQelIndicatorItemGroupData::GetAllowedTypes(int row) const
{
  // The upper limit is one past the last indicator, to cover the blank row.
  ZOL_CHECK_TRUE(row >= 1 && row <= CountIndicators() + 1, return _allowedTypes);
  unsigned int allowed = _allowedTypes;
  // Only earlier rows take types away. A row may therefore choose a type that a later row uses,
  // and SetIndicatorType then removes the later one.
  for (int before = 1; before < row; ++before) {
    unsigned int type = 0;
    const ZolIAnnAdjacentIndicator_var indicator = GetIndicator(before);
    // At the first indicator that can't be read the search ends, and the types removed so far stay
    // removed.
    if (!indicator || FAILED(indicator->GetType(type))) break;
    allowed &= ~type;
  }
  return allowed;
}

bool ZolQelIndicatorItemGroupData::HasIndicators() const { return _allowedTypes || CountIndicators() > 0; }

ZolUnicodeString ZolQelIndicatorItemGroupData::GetLocalTextIndicator() const
{
  ZolIAnnInlineIndication_var indication;
  ZolIDftTextRange_var text;
  if (_tolerance) _tolerance->GetInlineIndication(_line, indication);
  if (indication) indication->GetTextRange(text);
  return ZolEngineeringSymbols::Read(text);
}

// ---- writing

void ZolQelIndicatorItemGroupData::ShowTolerance() const
{
  ZolQozVisuEventsToolbox::DispatchModify(_tolerance);
}

void ZolQelIndicatorItemGroupData::SetIndicatorType(unsigned int type, int row)
{
  const int count = CountIndicators();
  ZOL_ENSURE_TRUE(_tolerance && row >= 1 && row <= count + 1);
  ZolUnicodeString symbol, datum;
  if (row <= count) {
    const ZolIAnnAdjacentIndicator_var former = GetIndicator(row);
    if (!former) return;
    // Symbol and datum must be read before the removal, so that the new indicator can take them
    // over.
    former->GetSymbol(symbol);
    former->GetDatum(datum);
    _tolerance->RemoveIndicator(_line, row);
  }
  // A type without a kind, such as 0, ends here with the old indicator removed and nothing put in
  // its place.
  if (const ZolIndicatorKind* const kind = ZolIndicatorKind::Find(type)) {
    // The former symbol survives if the new kind has it too; otherwise entry 1 of the kind's
    // symbols is used.
    if (!kind->symbols.Locate(symbol)) symbol = kind->symbols[1];
    ZOL_ENSURE_TRUE(SUCCEEDED(_tolerance->AddIndicator(_line, row, kind->create(symbol, datum))));
    // Keeps each type to one row. Setting row 1 of types 2, 4, 8 to 8 gives 8, 4, 8, and the loop
    // then removes row 3. It runs from the end so that a removal does not shift rows still to be
    // checked.
    for (int later = CountIndicators(); later > row; --later) {
      unsigned int other = 0;
      if (const ZolIAnnAdjacentIndicator_var indicator = GetIndicator(later)) indicator->GetType(other);
      if (other == type) _tolerance->RemoveIndicator(_line, later);
    }
  }
  ShowTolerance();
}

void ZolQelIndicatorItemGroupData::SetIndicatorSymbol(const ZolUnicodeString& tag, int row)
{
  // An empty tag means no preference, so the present symbol stays. SetIndicatorDatum has no such
  // test and writes an empty datum as well.
  if (tag.IsEmpty()) return;
  const ZolIAnnAdjacentIndicator_var indicator = GetIndicator(row);
  if (!indicator) return;
  indicator->SetSymbol(tag);
  ShowTolerance();
}

void ZolQelIndicatorItemGroupData::SetIndicatorDatum(const ZolUnicodeString& datum, int row)
{
  const ZolIAnnAdjacentIndicator_var indicator = GetIndicator(row);
  if (!indicator) return;
  indicator->SetDatum(datum);
  ShowTolerance();
}

void ZolQelIndicatorItemGroupData::SetLocalTextIndicator(const ZolUnicodeString& text,
                                                         const ZolEngineeringSymbols& symbols)
{
  ZOL_ENSURE_HANDLER(_tolerance);
  // Empty text removes the whole indication instead of leaving one without content.
  if (text.IsEmpty()) {
    _tolerance->RemoveInlineIndication(_line);
    return ShowTolerance();
  }
  ZolIAnnInlineIndication_var indication;
  _tolerance->GetInlineIndication(_line, indication);
  // The line may have no indication yet, so one is made and attached before its text range is
  // filled.
  if (!indication) {
    indication = ZolAnnIndicatorFactory::CreateInlineIndication();
    ZOL_ENSURE_TRUE(SUCCEEDED(_tolerance->SetInlineIndication(_line, indication)));
  }
  ZolIDftTextRange_var range;
  indication->GetTextRange(range);
  if (SUCCEEDED(symbols.Write(range, text))) ShowTolerance();
}

void ZolQelIndicatorItemGroupData::RemoveAllIndicators()
{
  int count = 0;
  ZOL_ENSURE_TRUE(_tolerance && SUCCEEDED(_tolerance->GetNumberOfIndicators(_line, count)));
  // Starts with the highest row, so the numbers of the rows still to be removed stay valid.
  for (int row = count; row >= 1; --row) ZOL_CHECK_TRUE(SUCCEEDED(_tolerance->RemoveIndicator(_line, row)));
  _tolerance->RemoveInlineIndication(_line);
  ShowTolerance();
}
