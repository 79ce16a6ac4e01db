/*
 * Collects the datums used on a sheet and copies the content of one tolerance to another. The
 * search walks the views of the sheet and their annotations, and sorts what it finds into datum
 * features and complete reference sets. The copy first trims surplus lines from the target, then
 * goes line by line through characteristic, texts and indicators. Indicators are created anew for
 * the target, so the two tolerances share none.
 */
#include "ZolToleranceContent.h"

#include "ZolAnnIndicatorFactory.h"
#include "ZolEngineeringSymbols.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDftGDT.h"
#include "ZolIDftTextRange.h"
#include "ZolIDrwText.h"
#include "ZolIQesViewsOfComponent.h"
#include "ZolISheet.h"
#include "ZolIndicatorKind.h"
#include "ZolPathElement.h"
#include "ZolToleranceTexts.h"

static int CountLines(const ZolIDftGDT_var& tolerance)
{
  int lines = 0;
  // A failed count gives 0, so the loops over lines simply do not run.
  return SUCCEEDED(tolerance->GetNumberOfLines(lines)) ? lines : 0;
}

// ---- the datums of a sheet

/** Of each line that has them without a gap. */
static void AppendReferences(const ZolIDftGDT_var& tolerance, ZolSheetDatums& found)
{
  for (int line = 1; line <= CountLines(tolerance); ++line) {
    const auto read = [&](int index) { return ZolReadToleranceText(tolerance, line, index); };
    const ZolUnicodeString first = read(1), second = read(2), third = read(3);
    // Matches the rule the ZolQelReferenceItemData constructor checks: A, B is kept, while A and C
    // without B, or B without a first reference, is skipped.
    const bool hasGap = first.IsEmpty() || (second.IsEmpty() && !third.IsEmpty());
    if (!hasGap) found.references.push_back(ZolTake(new ZolQelReferenceItemData(first, second, third)));
  }
}

ZolSheetDatums ZolFindDatums(const ZolPathElement& path, const ZolIDftGDT_var& tolerance)
{
  ZolSheetDatums found;
  const ZolIQesViewsOfComponent_var sheet = path.FindElement(ZolISheet::ClassId());
  // Without a sheet in the path the result is returned empty.
  ZOL_CHECK_HANDLER(sheet, return found);
  ZolListValZolBaseUnknown_var views;
  sheet->GetViews(views);
  for (const ZolBaseUnknown_var& view : views) {
    const ZolIAnnAnnotationSet_var content = view;
    ZOL_CHECK_HANDLER(content, continue);
    ZolListValZolBaseUnknown_var annotations;
    content->GetAnnotations(annotations);
    for (const ZolBaseUnknown_var& annotation : annotations) {
      if (ZolIDftDatumFeature_var(annotation)) {
        const ZolIDrwText_var text = annotation;
        const ZolUnicodeString letter = text ? text->GetString() : "";
        ZOL_CHECK_TRUE(!letter.IsEmpty(), continue);
        found.features.push_back(ZolTake(new ZolQelReferenceItemData(letter, "", "")));
      }
      const ZolIDftGDT_var other = annotation;
      // The tolerance passed in is left out, so its own references are not found as those of
      // another.
      if (other && !(other == tolerance)) AppendReferences(other, found);
    }
  }
  return found;
}

// ---- copies

static void CopyText(const ZolIDftGDT_var& from, const ZolIDftGDT_var& to, int line, int index)
{
  ZolIDftTextRange_var source, target;
  from->GetTextRange(line, index, source);
  // The target may lack this text. If the source lacks it too there is nothing to copy; otherwise
  // it is added first, as a value for index 0 and as a reference for the higher ones.
  if (FAILED(to->GetTextRange(line, index, target))) {
    if (!source) return;
    index ? to->AddReference(line, index, target) : to->AddValue(line, target);
  }
  ZOL_CHECK_TRUE(SUCCEEDED(ZolEngineeringSymbols::Copy(source, target)));
}

static void CopyIndicators(const ZolIAnnIndicatorSet_var& from, const ZolIAnnIndicatorSet_var& to, int line)
{
  ZOL_ENSURE_HANDLER(from && to);
  int count = 0;
  to->GetNumberOfIndicators(line, count);
  // Old indicators go from the last to the first, so the numbers left stay valid. The loop ends
  // with count at 0, so a failed count of the source's indicators copies none.
  for (; count > 0; --count) to->RemoveIndicator(line, count);
  from->GetNumberOfIndicators(line, count);
  for (int i = 1; i <= count; ++i) {
    ZolIAnnAdjacentIndicator_var indicator;
    from->GetIndicator(line, i, indicator);
    ZOL_CHECK_HANDLER(indicator, continue);
    unsigned int type = 0;
    ZolUnicodeString symbol, datum;
    indicator->GetType(type);
    indicator->GetSymbol(symbol);
    indicator->GetDatum(datum);
    const ZolIndicatorKind* const kind = ZolIndicatorKind::Find(type);
    ZOL_CHECK_PTR(kind, continue);
    // The kind builds a new indicator from symbol and datum; one whose type has no kind can't be
    // rebuilt and is left out.
    to->AddIndicator(line, i, kind->create(symbol, datum));
  }

  // Removed before the source is looked at, so a source without inline text leaves the target
  // without any.
  to->RemoveInlineIndication(line);
  ZolIAnnInlineIndication_var indication;
  from->GetInlineIndication(line, indication);
  if (!indication) return;
  const ZolIAnnInlineIndication_var copy = ZolAnnIndicatorFactory::CreateInlineIndication();
  ZolIDftTextRange_var source, target;
  indication->GetTextRange(source);
  copy->GetTextRange(target);
  ZolEngineeringSymbols::Copy(source, target);
  to->SetInlineIndication(line, copy);
}

void ZolCopyTolerance(const ZolIDftGDT_var& from, const ZolIDftGDT_var& to)
{
  const int lines = CountLines(from);
  while (CountLines(to) > lines) to->RemoveLine(CountLines(to));
  for (const int index : {0, 1}) CopyText(from, to, 0, index);
  for (int line = 1; line <= lines; ++line) {
    // Set afresh for each line, so a failed read does not carry over the characteristic of the
    // line before.
    DftGDTSymbol code = DftGDTNone;
    from->GetCharacteristic(line, code);
    to->SetCharacteristic(line, code);
    for (const int index : {0, 1, 2, 3}) CopyText(from, to, line, index);
    CopyIndicators(from, to, line);
  }
}
