#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolQelTableLightModel.h"

class ZolFrmEditor;

/** The size of one sampled cell. */
class ZolQelTableAreaData : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelTableAreaData);

public:
  double height = 0, width = 0;
};

/** The cells that were sampled of one arrangement of bands, row by row. */
class ZolQelTableConfigurations : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelTableConfigurations);

public:
  std::vector<ZolVar<ZolQelTableAreaData>> areas;
};

/**
 * How large the cells of a new table are by the current "Table" style, for any number of rows and columns. Style and fonts
 * are read once, in the nine ways in which bands can stand together. There is one in the process, while a table is made.
 */
class ZolQelTableDimensionProxy : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelTableDimensionProxy);

public:
  /** Made at the first call. Not referenced. */
  static ZolQelTableDimensionProxy* GetProxy();
  static void ReleaseProxy();

  HRESULT ReadStyle();
  /** After ReadStyle, and again whenever a font has changed. */
  HRESULT ComputeConfigurations();
  HRESULT ComputeConfiguration(int index);
  /** Appends a height a row and a width a column. */
  HRESULT GetCellSizes(int rows, int columns, ZolRawColldouble& heights, ZolRawColldouble& widths) const;

private:
  ZolQelTableDimensionProxy();

  ZolQelTableConfigurations _configurations[9];
  ZolFrmEditor* const _editor;
  ZolQelTableLines _rows, _columns;  // none: only how many the style gives to each band
  static ZolVar<ZolQelTableDimensionProxy> s_proxy;
};
