#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrwDimDimension);

class ZolAnnServices {
public:
  enum Analysis : int { Driving = 3 };  // what is measured follows the dimension's value

  /** Appends what is known of a dimension. */
  static HRESULT GetAnalysisType(const ZolIDrwDimDimension_var& dimension, ZolRawCollint& types, int);
};
