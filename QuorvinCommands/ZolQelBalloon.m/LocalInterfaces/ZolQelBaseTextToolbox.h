#pragma once
#include <optional>

#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

// A datum label is one capital letter or several copies of it. The labels are numbered A to Z, AA, BB and so on, from 0.

/** E_FAIL for anything else. */
HRESULT IsValidDatumLabel(const ZolUnicodeString& label);
/** -1 for an invalid label. */
int DatumLabelToIndex(const ZolUnicodeString& label);
/** Labels of I, O, Q and X are never proposed: the following one stands in. Empty for a negative index. */
void DatumIndexToLabel(int index, ZolUnicodeString& label);

/** The number with which a text begins, if one fits into an int. */
std::optional<int> ZolReadLeadingNumber(const ZolUnicodeString& text);

/** The shape of the area that the current style gives to datum targets: 0 line or point, 1 circular, 2 square. */
HRESULT ZolReadDatumTargetShape(int& shape);

/** What symbols with a short text already say in a drawing, sheet or view, so that new ones go on from there. */
class ZolQelBaseTextToolbox {
public:
  /** The type is "AnnBalloon", "AnnDatumFeature", "AnnDatumTarget" or "AnnText". Details hold none of their own. */
  static HRESULT GetAnnotationsOfType(ZolBaseUnknown* scope, const ZolUnicodeString& type,
                                      ZolListValZolBaseUnknown_var& annotations);
  /** Of datum features; -1 when none of them has a valid label. */
  static int GetHighestDatumIndex(const ZolListValZolBaseUnknown_var& datumFeatures);
  /** A without any. */
  static HRESULT GetLastDatumFeatureLabel(ZolBaseUnknown* scope, ZolUnicodeString& label);
  /** The last datum with the next free number. One target, or none, does not count. */
  static HRESULT GetNextDatumTargetLabel(ZolBaseUnknown* scope, ZolBaseUnknown* excluded,
                                         ZolUnicodeString& label);
};
