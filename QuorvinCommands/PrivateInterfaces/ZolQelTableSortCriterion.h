#pragma once
#include "ZolIQelSortableTable.h"

class ZolQesTableSortCustomList;

/** How two lines of a table compare. Lines without a value go behind the others in either direction. */
enum class ZolSortOrder {
  Before = -1,
  Equal = 0,
  After = 1,
  FirstHasNone = 2,
  SecondHasNone = 3,
  NotComparable = 4
};

/** One rule of a sort: the line across whose cells decide, and their order. */
class ZolQelTableSortCriterion : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelTableSortCriterion);

public:
  enum OrderType { Texts, TextsReversed, Numbers, NumbersReversed, CustomList, CustomListReversed };

  /** From a text that GetEncodedString has made. */
  explicit ZolQelTableSortCriterion(const ZolUnicodeString& encoded);
  ZolQelTableSortCriterion(const ZolString& lineId, int orderType, unsigned char merges,
                           ZolQesTableSortCustomList* customList);

  /** The custom list comes with a reference. */
  HRESULT GetCriterionData(ZolString& lineId, int& orderType, unsigned char& merges,
                           ZolQesTableSortCustomList*& customList) const;
  HRESULT SetCriterionData(const ZolString& lineId, int orderType, unsigned char merges,
                           ZolQesTableSortCustomList* customList);
  HRESULT GetEncodedString(ZolUnicodeString& encoded) const;
  const ZolString& GetLineId() const { return _lineId; }
  int GetOrderType() const { return _orderType; }
  const ZolVar<ZolQesTableSortCustomList>& GetCustomList() const { return _customList; }
  /** Neighbours with equal values share one cell after the sort. */
  bool Merges() const { return _merges; }

  ZolSortOrder Compare(const ZolIQelSortableTable_var& tableA, int itemA,
                       const ZolIQelSortableTable_var& tableB, int itemB) const;
  HRESULT CheckMerge(const ZolIQelSortableTable_var& table, const ZolRawCollint& items,
                     ZolUnicodeString& message) const;
  /** S_FALSE when the criterion merges nothing. */
  HRESULT MergeItems(const ZolIQelSortableTable_var& table, int first, int last) const;

private:
  ZolString _lineId;
  int _orderType = Texts;
  ZolVar<ZolQesTableSortCustomList> _customList;
  bool _merges = false;
};
