#pragma once
// How the labels that a visitor has gathered come into a table.

#include <vector>

#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

class ZolIDrwTable;
class ZolLabelObject;

/** Says which column takes what. */
class ZolAnnLegendTableColumnMappingStrategy : public ZolBaseUnknown {
  ZOL_CLASS(ZolAnnLegendTableColumnMappingStrategy);

public:
  enum ColumnType : int { Legend = 0, Image = 1, CountPerView = 2, TotalCount = 3 };
  /** Negative, 0 or positive. */
  typedef int (*SortFunction)(ZolBaseUnknown* a, ZolBaseUnknown* b);

  /** -1: the table has none; 0: the last one. That of the first view stands for all views. */
  virtual int GetColumnIndex(int columnType) = 0;
  /** What stands in place of the count 0. */
  virtual ZolUnicodeString GetNoCountValue() = 0;
  /** The order of the views. */
  virtual SortFunction GetSortFunction() = 0;
};

/** Goes through the items in the order in which they were found, and writes each into a row. */
class ZolAnnLegendTableFiller : public ZolBaseUnknown {
  ZOL_CLASS(ZolAnnLegendTableFiller);

public:
  /** A label and the view in which it was found. */
  struct Found {
    ZolVar<ZolLabelObject> label;
    ZolBaseUnknown_var view;
  };
  /** Labels with the same content and legend. */
  typedef std::vector<Found> Item;

  ZolAnnLegendTableFiller(std::vector<Item> items, ZolAnnLegendTableColumnMappingStrategy* strategy);

  /** Those in which a label was found. */
  int GetNumberOfViews() const { return _views.Size(); }
  HRESULT GetViews(ZolListValZolBaseUnknown_var& views) const { return views = _views, S_OK; }
  /** 0 behind the last one. */
  unsigned char NextItem();
  HRESULT WriteItem(ZolIDrwTable* table, int row);

private:
  const std::vector<Item> _items;
  std::size_t _next = 0;  // the present item stands before it
  ZolVar<ZolAnnLegendTableColumnMappingStrategy> _strategy;
  ZolListValZolBaseUnknown_var _views;
};
