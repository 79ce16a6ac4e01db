#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolUnicodeString.h"

class ZolAnnSelection;
ZOL_FORWARD(ZolIDrwDimSystem);

/** Questions about dimensions. */
class ZolDrwDimServices {
public:
  /** S_FALSE and null for a dimension that is in none. */
  static HRESULT DimensionInASystem(const ZolIDrwDimDimension_var& dimension, ZolIDrwDimSystem_var& system);
  /** A length on a part of a closed curve can be measured on the other part instead; others fail. */
  static HRESULT IsInvertPartialDimPossible(const ZolIDrwDimDimension_var& dimension);
  static HRESULT InvertPartialDim(const ZolIDrwDimDimension_var& dimension);
  /** The codes that its geometry allows. */
  static HRESULT GetListOfPossibleMeasureModesAndRepModes(const ZolIDrwDimDimension_var& dimension,
                                                          ZolRawCollint& measures,
                                                          ZolRawCollint& representations);
  /** The ends, in view coordinates, from which a part of the selected curve can be measured. */
  static HRESULT GetCurvesExtremitiesForPartialDim(const ZolAnnSelection* selection, int measure,
                                                   ZolMathPoint2D& first, ZolMathPoint2D& second);
  /** A foreshortened line can begin at lines. */
  static HRESULT IsValidAsForeShortenedBeginingPointReference(const ZolBaseUnknown_var& element, int& valid);
  /** 1 when the environment switch is defined. */
  static int CheckVariableActivation(const char* name);
  /** Of its attributes "ThreadKey", which goes before the value, or "ThreadDescription", which takes its place. Without
   * them the texts stay as they are. */
  static HRESULT GetThreadKeyOrDescriptionFrom3DSpec(const ZolBaseUnknown_var& feature,
                                                     ZolUnicodeString& prefix, ZolUnicodeString& description,
                                                     int& isDescription);
};
