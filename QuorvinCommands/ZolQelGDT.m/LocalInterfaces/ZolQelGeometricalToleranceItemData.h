#pragma once
#include "ZolQelIndicatorItemGroupData.h"

/** One line of a tolerance while its panel edits it. */
class ZolQelGeometricalToleranceItemData : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelGeometricalToleranceItemData);

public:
  ZolQelGeometricalToleranceItemData(const ZolUnicodeString& token, const ZolUnicodeString& value,
                                     const ZolUnicodeString& reference1, const ZolUnicodeString& reference2,
                                     const ZolUnicodeString& reference3,
                                     ZolQelIndicatorItemGroupData* indicators);

  /** From 1 to 3: a reference needs a value and those before it. */
  bool IsReferenceValueEnabled(int reference) const;
  bool IsReferenceGridVisible() const;
  /** The first line gets what the current style says, the others nothing. */
  void ResetValues(int line);

  ZolUnicodeString token;  // empty: the line goes
  ZolUnicodeString value;
  ZolUnicodeString references[3];
  ZolVar<ZolQelIndicatorItemGroupData> indicators;
};
