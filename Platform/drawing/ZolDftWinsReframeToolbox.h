#pragma once
#include "ZolBaseUnknown.h"

/** What the windows of a drawing show. */
class ZolDftWinsReframeToolbox {
public:
  /** The whole sheet, in each window of its drawing. Without any there is nothing to do. */
  static HRESULT ReframeSheetInAllWins(const ZolBaseUnknown_var& sheet, int flag);
};
