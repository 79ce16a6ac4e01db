#pragma once
#include "ZolUnicodeString.h"

/** How the rows of a table of coordinates are labelled. */
enum ZolReferenceType : int {
  ZolReferenceUpperCase = 0,
  ZolReferenceLowerCase = 1,
  ZolReferenceNumber = 2,
  ZolReferenceNone = 3
};

/** The labels of what is listed in a drawing. */
class ZolAnnLabelIndexToolbox {
public:
  /** A to Z, then the same letters doubled, tripled and so on, or plain numbers. The index counts from 1. */
  static ZolUnicodeString IndexToLabel(int index, ZolReferenceType type);
};
