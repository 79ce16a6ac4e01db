#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrwAreaFill);

class ZolDrwAreaFillServices {
public:
  /** How far the curves around an area may miss each other. */
  enum AFTolType : int { Coarse = 0, Fine = 1 };
  static double GetTolerance(AFTolType kind) { return kind == Coarse ? 0.02 : 0.001; }
  static AFTolType GetOther(AFTolType kind) { return kind == Coarse ? Fine : Coarse; }

  /** Appends the geometry that bounds an area; none for an isolated one. */
  static HRESULT GetListSupportGeometry(const ZolIDrwAreaFill_var& fill,
                                        ZolListValZolBaseUnknown_var& geometry);
  /** Types: those of ZolIDrwDressUpFactory::CombineAreaFills. */
  static bool IsBooleanAreaFillPossible(const ZolIDrwAreaFill_var& first, const ZolIDrwAreaFill_var& second,
                                        const ZolBaseUnknown_var& context, int type);
};
