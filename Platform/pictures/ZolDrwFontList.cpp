/*
 * Looks fonts up by file name in the fixed list of ZolFont and finds their siblings in other
 * styles.
 */
#include "ZolDrwFontList.h"

#include "ZolFont.h"

ZolDrwFontList* ZolDrwFontList::sGetDrwFontList()
{
  static ZolDrwFontList list;
  return &list;
}

ZolUnicodeString ZolDrwFontList::GetFontNameBI(const ZolUnicodeString& name, int bold, int italic)
{
  const ZolFont* const font = ZolFont::sGetFont(name.ToString8());
  ZolString family, other;
  int isBold = 0, isItalic = 0;
  if (!font) return name;
  ZolOutlineFont::sGetFontOtherGeneralInformation(font->GetIndex(), family, isBold, isItalic);
  // Ends at the first index outside the list, where the call fails. The negations make flags of 1
  // and 2 count as equal.
  for (int i = 0; SUCCEEDED(ZolOutlineFont::sGetFontOtherGeneralInformation(i, other, isBold, isItalic)); ++i)
    if (other == family && !isBold == !bold && !isItalic == !italic) return ZolOutlineFont(i).GetFileName();
  return name;
}

int ZolDrwFontList::IsFontAvailable(const ZolUnicodeString& name)
{
  return ZolFont::sGetFont(name.ToString8()) != nullptr;
}
