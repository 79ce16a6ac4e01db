#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolPathElement;
class ZolSO;
ZOL_FORWARD(ZolIDrwDimDimension, ZolIDrwDimSystem, ZolIView);

/** Questions that the commands on dimensions ask before they begin. */
class ZolQelDimensionToolbox {
public:
  /** S_OK when the view can take dimensions; S_FALSE when it is locked. */
  static HRESULT CheckViewForDim(const ZolIView_var& view);

  // Which dimensions can form a system

  /** Lengths and angles can, and systems of them. */
  static bool AllowAddToASystem(const ZolPathElement* path);
  /** At least two, of one kind and in one view. */
  static bool AllowToGroup(const ZolSO* paths);
  /** Measured in the same direction, or about the same centre; in a chain it also begins or ends with a dimension of the
   * system, or with one that is accepted already. */
  static bool IsValidCombination(const ZolIDrwDimDimension_var& dimension, const ZolIDrwDimSystem_var& system,
                                 const ZolListValZolBaseUnknown_var& accepted);
  /**
   * S_OK with the dimensions in the order of their system, and its type: 1 when each begins where the one before ends, 2 when all
   * share an extension line, else 4. `reference` is the one that the others follow.
   */
  static HRESULT GiveInfoToCreateSystem(const ZolListValZolBaseUnknown_var& dimensions,
                                        ZolListValZolBaseUnknown_var& ordered, int& type,
                                        ZolBaseUnknown_var& reference);
};
