#pragma once
#include "ZolIAnnIndicatorSet.h"
#include "ZolUnicodeString.h"

/** Makes what can be put beside the lines of a tolerance. */
class ZolAnnIndicatorFactory {
public:
  static ZolIAnnAdjacentIndicator_var CreateIntersectionPlaneIndicator(const ZolUnicodeString& symbol,
                                                                       const ZolUnicodeString& datum);
  static ZolIAnnAdjacentIndicator_var CreateOrientationPlaneIndicator(const ZolUnicodeString& symbol,
                                                                      const ZolUnicodeString& datum);
  /** Of the plane that names a collection of features. */
  static ZolIAnnAdjacentIndicator_var CreateIndicationPlaneIndicator(const ZolUnicodeString& symbol,
                                                                     const ZolUnicodeString& datum);
  static ZolIAnnAdjacentIndicator_var CreateDirectionFeatureIndicator(const ZolUnicodeString& symbol,
                                                                      const ZolUnicodeString& datum);
  static ZolIAnnInlineIndication_var CreateInlineIndication();
};
