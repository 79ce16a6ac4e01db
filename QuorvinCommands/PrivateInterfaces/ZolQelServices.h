#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrawing);

/** The sheets of a drawing. */
class ZolQelServices {
public:
  /** Only the detail sheets, or only the others; in the order of the drawing. */
  static HRESULT GetRegularOrDetailSheets(const ZolIDrawing* drawing, unsigned char details,
                                          ZolListValZolISpecObject_var& sheets);
  /** The first number counts the detail sheets too. */
  static HRESULT GetSheetInfos(const ZolIDrawing* drawing, int& sheetCount, int& detailSheetCount);
};
