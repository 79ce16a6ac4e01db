#pragma once
#include "ZolAnnLegendTable.h"

/** The columns of a legend table: picture, legend, a count for each view, total count. */
class ZolQelLegendTableColumnMappingStrategy : public ZolAnnLegendTableColumnMappingStrategy {
  ZOL_CLASS(ZolQelLegendTableColumnMappingStrategy);

public:
  ZolQelLegendTableColumnMappingStrategy(bool hasTotalCount, bool hasCountPerView)
      : _hasTotalCount(hasTotalCount), _hasCountPerView(hasCountPerView)
  {}
  ~ZolQelLegendTableColumnMappingStrategy() override { s_views.RemoveAll(); }

  int GetColumnIndex(int columnType) override;
  ZolUnicodeString GetNoCountValue() override;
  SortFunction GetSortFunction() override { return &CompareObjects; }

  /** Views by their sheet, then by their place in it, those of detail sheets last; other objects by name. */
  static int CompareObjects(ZolBaseUnknown* a, ZolBaseUnknown* b);

private:
  const bool _hasTotalCount, _hasCountPerView;
  static ZolListValZolBaseUnknown_var s_views;  // in document order, made by the first comparison
};
