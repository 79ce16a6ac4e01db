#pragma once
#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"
#include "ZolVidColor.h"

/** Up to three references to datums: a row of the lists from which the user picks them. */
class ZolQelReferenceItemData : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelReferenceItemData);

public:
  ZolQelReferenceItemData() = default;
  /** A later reference needs those before it. The number is the row, from 1. */
  ZolQelReferenceItemData(unsigned number, const ZolUnicodeString& first, const ZolUnicodeString& second,
                          const ZolUnicodeString& third);
  ZolQelReferenceItemData(const ZolUnicodeString& first, const ZolUnicodeString& second,
                          const ZolUnicodeString& third)
      : ZolQelReferenceItemData(0, first, second, third)
  {}

  const ZolUnicodeString& GetReferenceValue1() const { return _references[0]; }
  const ZolUnicodeString& GetReferenceValue2() const { return _references[1]; }
  const ZolUnicodeString& GetReferenceValue3() const { return _references[2]; }
  /** A|B|C */
  ZolUnicodeString GetText() const;
  /** Rows are striped. */
  ZolVidColor GetColor() const;

private:
  ZolUnicodeString _references[3];
  unsigned _number = 0;
};

typedef std::vector<ZolVar<ZolQelReferenceItemData>> ZolReferenceItems;
