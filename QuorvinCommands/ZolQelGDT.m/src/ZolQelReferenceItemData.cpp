/*
 * Holds up to three datum references as one row of a list and gives the text and colour to show
 * for it. The references fill the places from the front without a gap, which the constructor
 * checks and GetText relies on.
 */
#include "ZolQelReferenceItemData.h"

#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMembers.h"

/** Publishes what a row shows. */
class ZolQelReferenceItemDataNUVIntro : public ZolNUVIntrospectableAdapter {
  ZOL_CLASS(ZolQelReferenceItemDataNUVIntro);
};

ZOL_REGISTER(ZolQelReferenceItemData, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolQelReferenceItemDataNUVIntro, DataExtension, ZolINUVIntrospectable,
             "ZolQelReferenceItemData");
ZOL_BOA(ZolINUVIntrospectable, ZolQelReferenceItemDataNUVIntro);
ZOL_FACTORY(ZolQelReferenceItemData);

ZOL_NUV_BUILDER(ZolQelReferenceItemData, "")
{
  ZOL_NUV_READ_ONLY(ZolQelReferenceItemData, Color, "ZolVidColor");
  ZOL_NUV_READ_ONLY(ZolQelReferenceItemData, Text, "ZolUnicodeString");
}

ZolQelReferenceItemData::ZolQelReferenceItemData(unsigned number, const ZolUnicodeString& first,
                                                 const ZolUnicodeString& second,
                                                 const ZolUnicodeString& third)
    : _number(number)
{
  // The first reference is required, and a third needs a second: A, B, C and A alone pass, while A
  // and C without B do not.
  ZOL_ENSURE_TRUE(!first.IsEmpty() && (third.IsEmpty() || !second.IsEmpty()));
  _references[0] = first;
  _references[1] = second;
  _references[2] = third;
}

ZolUnicodeString ZolQelReferenceItemData::GetText() const
{
  ZolUnicodeString text = _references[0];
  // Stops at the first empty place: A and B give "A|B", and A alone gives "A" without a separator.
  for (int i = 1; i < 3 && !_references[i].IsEmpty(); ++i) text += "|" + _references[i];
  return text;
}

ZolVidColor ZolQelReferenceItemData::GetColor() const
{
  // Odd and even numbers get different first values, so consecutive rows alternate in colour.
  return ZolVidColor(_number % 2 ? 0.1 : 0.0, 150, ZolVidPalette::First, ZolVidPalette::Second);
}
