/*
 * Helpers that work out datum labels and read the preset shape of a datum target. A label is one
 * capital letter, repeated for each further round of the alphabet, and converts to and from a
 * number so that labels can be compared. The label for a new target is built in steps: collect the
 * datum features in the scope, take the highest label, then look through the targets for the
 * highest number behind it. Nothing is kept between calls; most results come back through
 * reference arguments next to an HRESULT.
 */
#include "ZolQelBaseTextToolbox.h"

#include <cerrno>
#include <climits>
#include <cstdlib>

#include "ZolAnnFilterWithAnnType.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolI2DDetail.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDftStyleManager.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwSubString.h"
#include "ZolIDuiElementAssociation.h"
#include "ZolIQesViewsOfComponent.h"

// ---- datum labels

constexpr int LetterCount = 26;

// Accepts one letter from A to Z, alone or repeated: "B" and "BBB" pass, "AB" and "b" fail.
HRESULT IsValidDatumLabel(const ZolUnicodeString& label)
{
  const char32_t letter = label[0];
  if (letter < U'A' || letter > U'Z') return E_FAIL;
  for (int i = 1; i < label.GetLengthInChar(); ++i)
    if (label[i] != letter) return E_FAIL;
  return S_OK;
}

// Counts from 0 and adds 26 for each repetition: "A" is 0, "Z" is 25, "CC" is 2 + 26 = 28. An
// invalid label gives -1, which is lower than any valid one.
int DatumLabelToIndex(const ZolUnicodeString& label)
{
  if (FAILED(IsValidDatumLabel(label))) return -1;
  return static_cast<int>(label[0] - U'A') + LetterCount * (label.GetLengthInChar() - 1);
}

// The inverse of DatumLabelToIndex, for an index of 0 or more: 28 gives 28 / 26 + 1 = 2 letters,
// each number 28 % 26 = 2, so "CC".
static ZolUnicodeString GetDatumLabel(int index)
{
  ZolUnicodeString label;
  for (int i = 0; i <= index / LetterCount; ++i) label += ZolUnicodeChar(U'A' + index % LetterCount);
  return label;
}

void DatumIndexToLabel(int index, ZolUnicodeString& label)
{
  label = index < 0 ? ZolUnicodeString() : GetDatumLabel(index);
  // The letters I, O, Q and X are passed over: index 8 would be "I" and becomes "J". No two of
  // them are neighbours, so one step is enough, and as all letters of a label are equal, testing
  // the first will do.
  if (std::u32string_view(U"IOQX").find(label[0]) != std::u32string_view::npos)
    label = GetDatumLabel(index + 1);
}

// Reads "12a" as 12 and gives no value for "a12". As usual with strtol, leading white space and a
// sign are accepted.
std::optional<int> ZolReadLeadingNumber(const ZolUnicodeString& text)
{
  const std::string utf8 = text.ToUtf8();
  char* end = nullptr;
  // strtol sets errno on overflow but doesn't clear it on success, so an old value would look like
  // an error.
  errno = 0;
  const long number = std::strtol(utf8.c_str(), &end, 10);
  // An end that hasn't moved means there were no digits. The comparison with the int limits
  // matters where long is wider than int.
  if (end == utf8.c_str() || errno == ERANGE || number < INT_MIN || number > INT_MAX) return {};
  return static_cast<int>(number);
}

HRESULT ZolReadDatumTargetShape(int& shape)
{
  ZolIDftStyle* current = nullptr;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDrwAnnotationServices::GetCurrentStyle("DatumTarget", &current)),
                 return E_UNEXPECTED);
  const ZolIDftStyle_var style = ZolTake(current);
  ZOL_CHECK_HANDLER(style, return E_UNEXPECTED);
  ZolUnicodeString specifier;
  HRESULT isRead = style->GetParameter("SizeSpecifier", 0, specifier);
  // Only E_FAIL leads on to the second parameter name; another failure is returned as unexpected.
  if (isRead == E_FAIL) isRead = style->GetParameter("Diameter", 0, specifier);
  ZOL_CHECK_TRUE(SUCCEEDED(isRead), return E_UNEXPECTED);
  // Circular is 1, square is 2, and any other value falls back to 0. Both datum target panels use
  // these numbers as selection index.
  shape = specifier == "Diameter" || specifier == "Yes" ? 1 : specifier == "Square" ? 2 : 0;
  return S_OK;
}

// ---- annotations

HRESULT ZolQelBaseTextToolbox::GetAnnotationsOfType(ZolBaseUnknown* scope, const ZolUnicodeString& type,
                                                    ZolListValZolBaseUnknown_var& annotations)
{
  ZOL_CHECK_HANDLER(scope, return E_UNEXPECTED);
  // Cleared once at the start, since the loop below gathers the annotations of all views into the
  // same list.
  annotations.RemoveAll();
  ZolListValZolBaseUnknown_var views;
  if (const ZolIQesViewsOfComponent_var component = scope) {
    ZolQesViewsOfComponentFilter filter;
    filter.all = true;
    ZOL_CHECK_TRUE(SUCCEEDED(component->GetViews(views, &filter)), return E_UNEXPECTED);
  } else if (ZolI2DDetail_var(scope)) {
    // A detail counts as a success without annotations; anything else that has no views of its own
    // is taken to be a view itself.
    return S_OK;
  } else {
    views.Append(scope);
  }
  ZOL_CHECK_TRUE(views.Size(), return E_UNEXPECTED);

  ZolListValZolUnicodeString types;
  types.Append(type);
  const ZolVar<ZolAnnFilterWithAnnType> filter = ZolTake(new ZolAnnFilterWithAnnType(types));
  for (const ZolBaseUnknown_var& view : views) {
    const ZolIAnnAnnotationSet_var set = view;
    // A view that can't be read is passed over, so the list may lack its annotations although the
    // result is S_OK.
    ZOL_CHECK_HANDLER(set, continue);
    ZOL_CHECK_TRUE(SUCCEEDED(set->GetAnnotations(*filter, annotations)), continue);
  }
  return S_OK;
}

// Gives -1 when there are no datum features or none has a valid label.
int ZolQelBaseTextToolbox::GetHighestDatumIndex(const ZolListValZolBaseUnknown_var& datumFeatures)
{
  int highest = -1;
  for (const ZolIDftDatumFeature_var datum : datumFeatures) {
    ZOL_CHECK_PTR(datum, continue);
    ZolUnicodeString label;
    ZOL_CHECK_TRUE(SUCCEEDED(datum->GetLabel(label)), continue);
    highest = std::max(highest, DatumLabelToIndex(label));
  }
  return highest;
}

HRESULT ZolQelBaseTextToolbox::GetLastDatumFeatureLabel(ZolBaseUnknown* scope, ZolUnicodeString& label)
{
  ZolListValZolBaseUnknown_var datumFeatures;
  ZOL_CHECK_TRUE(SUCCEEDED(GetAnnotationsOfType(scope, "AnnDatumFeature", datumFeatures)),
                 return E_UNEXPECTED);
  // With no datum feature the index is raised from -1 to 0, so the label is "A".
  label = GetDatumLabel(std::max(GetHighestDatumIndex(datumFeatures), 0));
  return S_OK;
}

/** The datum may have moved into a text that points at the lower half of the target. */
static HRESULT ReadTextOnTarget(const ZolIDftDatumTarget_var& target,
                                const ZolListValZolBaseUnknown_var& texts, ZolUnicodeString& datum)
{
  for (const ZolBaseUnknown_var& text : texts) {
    const ZolIDrwEltWithLeader_var carrier = text;
    ZOL_CHECK_PTR(carrier, continue);
    // Only texts with exactly one leader are considered.
    if (carrier->GetNumberOfLeaders() != 1) continue;
    const ZolIDrwLeader_var leader = carrier->GetLeader(1);
    ZOL_CHECK_PTR(leader, continue);
    ZolBaseUnknown_var pointed;
    leader->GetPointedElement(pointed);
    if (pointed != target) continue;

    const ZolIDuiElementAssociation_var association = target;
    ZOL_CHECK_PTR(association, return E_UNEXPECTED);
    enum { Upper = 1, Lower = 2 };
    int half = 0;
    const ZolMathPoint2D end = leader->GetPoint(1);
    ZolListValZolMathPoint2D halves;
    // The end of the leader is matched to the nearest hot point of the target; a text pointing at
    // the upper half is not the datum.
    association->GetHotPointsAndNearestHotPointIdx(ZolDuiAssocRefType{0}, &end, halves, half);
    ZOL_CHECK_TRUE(half == Upper || half == Lower, continue);
    if (half == Upper) continue;
    const ZolIDrwSubString_var content = text;
    ZOL_CHECK_PTR(content, continue);
    return content->GetString(datum);
  }
  // Finding no text is not an error: datum stays empty.
  return S_OK;
}

// With "B" as the last datum feature and targets "B1", "B3" and "A7", the result is "B4". The
// excluded element doesn't count, so a target that is relabelled doesn't compete with its own
// number.
HRESULT ZolQelBaseTextToolbox::GetNextDatumTargetLabel(ZolBaseUnknown* scope, ZolBaseUnknown* excluded,
                                                       ZolUnicodeString& label)
{
  ZOL_CHECK_HANDLER(scope, return E_UNEXPECTED);
  ZolUnicodeString letter;
  ZOL_CHECK_TRUE(SUCCEEDED(GetLastDatumFeatureLabel(scope, letter)), return E_UNEXPECTED);
  ZolListValZolBaseUnknown_var targets;
  ZOL_CHECK_TRUE(SUCCEEDED(GetAnnotationsOfType(scope, "AnnDatumTarget", targets)), return E_UNEXPECTED);

  long highest = 0;
  std::optional<ZolListValZolBaseUnknown_var> texts;
  for (const ZolIDftDatumTarget_var target : targets) {
    ZOL_CHECK_PTR(target, continue);
    if (target == excluded) continue;
    ZolUnicodeString datum;
    ZOL_CHECK_TRUE(SUCCEEDED(target->GetLowerText(datum)), continue);
    if (datum.IsEmpty()) {
      // The texts are collected only when the first target without a lower text turns up, and then
      // reused for the others.
      if (!texts) GetAnnotationsOfType(scope, "AnnText", texts.emplace());
      if (FAILED(ReadTextOnTarget(target, *texts, datum))) return E_UNEXPECTED;
    }
    const int length = letter.GetLengthInChar();
    // Comparing the beginning is enough. For "A", the target "AA2" passes this test, but the
    // remaining "A2" has no leading number and is ignored.
    if (datum.Part(0, length) != letter) continue;
    if (const auto number = ZolReadLeadingNumber(datum.Part(length, datum.GetLengthInChar())))
      highest = std::max<long>(highest, *number);
  }
  label = letter + ZolUnicodeString(std::to_string(highest + 1).c_str());
  return S_OK;
}
