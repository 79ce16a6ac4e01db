#pragma once
#include "ZolQelTableSortStrategy.h"

/** Sorts the lines of one or several tables as one sequence: the first places of the order go to the first table. */
class ZolQelTableSortProcessor : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelTableSortProcessor);

public:
  /** The lines left out stay where they are; those that a table does not have are ignored. */
  ZolQelTableSortProcessor(ZolQelTableSortStrategy* strategy, const ZolIQelSortableTable_var& table,
                           const ZolRawCollint& leftOut);
  HRESULT AddTable(const ZolIQelSortableTable_var& table, const ZolRawCollint& leftOut);

  /** S_FALSE: warnings, sorting may go on; E_FAIL: errors. The message is for the user. */
  HRESULT CheckTables(ZolUnicodeString& message) const;
  HRESULT Sort();

private:
  struct Record {
    ZolIQelSortableTable_var table;
    ZolRawCollint leftOut;
    ZolRawCollint GetSortableItems() const;
  };
  struct Line {
    int record, item;
    bool operator==(const Line&) const = default;
  };

  bool ComesBefore(const Line& a, const Line& b) const;
  void PlaceLines(const std::vector<Line>& places);
  // `order`: for each place, where the line stands that belongs there.
  void PlaceOneByOne(const std::vector<Line>& places, std::vector<int> order);
  void PlaceAtOnce(const std::vector<Line>& places, const std::vector<int>& order);
  void MergeEqualCells(const std::vector<Line>& places) const;

  ZolVar<ZolQelTableSortStrategy> _strategy;
  std::vector<Record> _records;
};
