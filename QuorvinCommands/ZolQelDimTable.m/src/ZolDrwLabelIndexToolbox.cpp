/*
 * Checks the row labels typed by the user and turns them into row numbers. A label is a positive
 * number or one letter repeated, where each repetition stands for 26 further rows. LabelToIndex
 * calculates only with what IsValidLabel has accepted, and both trim the text first.
 */
#include "ZolDrwLabelIndexToolbox.h"

int ZolDrwLabelIndexToolbox::GetAlphabetIndex(unsigned short character)
{
  constexpr unsigned short FullWidthUpper = 0xFF21, FullWidthLower = 0xFF41;
  for (const unsigned short first :
       {static_cast<unsigned short>('A'), static_cast<unsigned short>('a'), FullWidthUpper, FullWidthLower})
    if (character >= first && character < first + 26) return character - first;
  return -1;
}

/** -1 as well for what lies beyond 16 bits. */
static int GetAlphabetIndex(ZolUnicodeChar character)
{
  return character <= 0xFFFF
             ? ZolDrwLabelIndexToolbox::GetAlphabetIndex(static_cast<unsigned short>(char32_t(character)))
             : -1;
}

unsigned char ZolDrwLabelIndexToolbox::IsValidLabel(const ZolUnicodeString& text, ZolReferenceType type)
{
  const ZolUnicodeString label = text.Trimmed();
  if (label.IsEmpty()) return 1;
  if (type == ZolReferenceNumber) {
    int number = 0;
    return label.ToNumber(number) && number > 0;
  }
  if (type != ZolReferenceUpperCase && type != ZolReferenceLowerCase) {
    ZolCheckFailed("", "unknown enum");
    return 0;
  }
  const int letter = ::GetAlphabetIndex(label[0]);
  for (int i = 1; i < label.GetLengthInChar(); ++i)
    if (::GetAlphabetIndex(label[i]) != letter) return 0;
  // A text such as "12" gives -1 for both characters and passes the loop; only this test turns it
  // down.
  return letter >= 0;
}

int ZolDrwLabelIndexToolbox::LabelToIndex(const ZolUnicodeString& text, ZolReferenceType type)
{
  const ZolUnicodeString label = text.Trimmed();
  int number = 1;
  if (!IsValidLabel(label, type) || label.IsEmpty()) return 1;
  if (type == ZolReferenceNumber) return label.ToNumber(number), number;
  // "B" gives 1 + 1 + 0 = 2 and "bb" gives 1 + 1 + 26 = 28.
  return ::GetAlphabetIndex(label[0]) + 1 + 26 * (label.GetLengthInChar() - 1);
}
