#pragma once
#include "ZolAnnLabelIndexToolbox.h"

/** From the place of a row in a table of coordinates to its label, and back from what the user has typed. */
class ZolDrwLabelIndexToolbox {
public:
  /** 0 to 25 for a letter of any case and width, else -1. */
  static int GetAlphabetIndex(unsigned short character);

  static ZolUnicodeString IndexToLabel(int index, ZolReferenceType type)
  {
    return ZolAnnLabelIndexToolbox::IndexToLabel(index, type);
  }
  /** An empty text is valid: it stands for the first label. The case does not matter. */
  static unsigned char IsValidLabel(const ZolUnicodeString& text, ZolReferenceType type);
  /** 1 for what is no label. */
  static int LabelToIndex(const ZolUnicodeString& text, ZolReferenceType type);
};
