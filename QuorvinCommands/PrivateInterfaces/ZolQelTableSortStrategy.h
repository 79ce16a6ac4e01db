#pragma once
#include "ZolQelTableSortCriterion.h"

/** What is sorted, and by which criteria, the first one first. It is remembered for each type of table. */
class ZolQelTableSortStrategy : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelTableSortStrategy);

public:
  /** The one remembered for this type. */
  explicit ZolQelTableSortStrategy(const ZolString& tableType);
  explicit ZolQelTableSortStrategy(unsigned int orientation) : _orientation(orientation) {}
  HRESULT WriteToPreferences(const ZolString& tableType) const;

  unsigned int GetOrientation() const { return _orientation; }
  /** Another one drops all criteria; S_FALSE when nothing changes. */
  HRESULT SetOrientation(unsigned int orientation);

  int GetNbCriteria() const { return static_cast<int>(_criteria.size()); }
  /** Positions count from 1; any other one appends. */
  HRESULT AddCriterion(ZolQelTableSortCriterion* criterion, int position = 0);
  HRESULT RemoveCriterion(int position);
  /** With a reference. */
  HRESULT GetCriterion(int position, ZolQelTableSortCriterion*& criterion) const;

  /** By the first `most` criteria, or by all for 0. `equal` becomes the number of criteria from the first on by which the
   * lines are equal. */
  ZolSortOrder Compare(const ZolIQelSortableTable_var& tableA, int itemA,
                       const ZolIQelSortableTable_var& tableB, int itemB, int most = 0,
                       int* equal = nullptr) const;

  HRESULT CheckMerge(const ZolIQelSortableTable_var& table, const ZolRawCollint& items,
                     ZolUnicodeString& message) const;
  /** The last one that merges, or 0. */
  unsigned char HasMergeCriterion(int& position) const;
  HRESULT MergeItems(int criterion, const ZolIQelSortableTable_var& table, int first, int last) const;

private:
  bool Has(int position) const { return position >= 1 && position <= GetNbCriteria(); }

  std::vector<ZolVar<ZolQelTableSortCriterion>> _criteria;
  unsigned int _orientation = ZolIQelSortableTable::Rows;
};
