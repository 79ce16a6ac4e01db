#pragma once
#include <map>

#include "ZolVidLayCollection.h"

/** A cell range, and the sides on which the child is attached to it. */
class ZolVidLayGridConstraints : public ZolVidLayConstraints {
public:
  ZolVidLayGridConstraints(int column, int row, int columnSpan, int rowSpan, int left, int right, int top,
                           int bottom)
      : column(column),
        row(row),
        columnSpan(columnSpan),
        rowSpan(rowSpan),
        left(left),
        right(right),
        top(top),
        bottom(bottom)
  {}
  /** Attached to all four sides. */
  static ZolVidLayGridConstraints Filling(int column, int row, int columnSpan = 1, int rowSpan = 1)
  {
    return {column, row, columnSpan, rowSpan, 1, 1, 1, 1};
  }
  /** In one cell, attached to no side. */
  static ZolVidLayGridConstraints Free(int column, int row) { return {column, row, 1, 1, 0, 0, 0, 0}; }

  int column, row, columnSpan, rowSpan;
  int left, right, top, bottom;
};

/** How the rows of a grid share the room, as a property value. */
class ZolVidLayGridWeight {
public:
  void SetRowWeight(int row, float weight) { _rows[row] = weight; }
  /** 0 for a row without weight of its own. */
  float GetRowWeight(int row) const
  {
    const auto found = _rows.find(row);
    return found == _rows.end() ? 0 : found->second;
  }
  bool operator==(const ZolVidLayGridWeight&) const = default;

private:
  std::map<int, float> _rows;
};

/** Children in cells; several may share one. */
class ZolVidLayGrid : public ZolVidLayCollection {
  ZOL_CLASS(ZolVidLayGrid);

public:
  using ZolVidLayCollection::ZolVidLayCollection;

  /** The last occupied row, counted from 1; 0 when empty. */
  int GetNbRows() const;
  void SetColumnWeight(int column, float weight) { _columns.SetRowWeight(column, weight); }
  void SetRowWeight(int row, float weight) { _rows.SetRowWeight(row, weight); }
  float GetRowWeight(int row) const { return _rows.GetRowWeight(row); }
  void SetRowWeights(const ZolVidLayGridWeight& weights) { _rows = weights; }
  const ZolVidLayGridWeight& GetRowWeights() const { return _rows; }
  void SetCellSpacing(int spacing) { _cellSpacing = spacing; }

  /** The children of a column by row; one reference for the caller. */
  ZolVidLayIterator* CreateGridColumnIterator(int column = 0) const;

protected:
  Constraints_ptr GetNextPlace() const override;
  bool IsPlace(const ZolVidLayConstraints& constraints) const override;
  ZolMathPoint2Df ComputeDimension() const override;

private:
  const ZolVidLayGridConstraints& GetCell(const ZolVidWidget* child) const;

  ZolVidLayGridWeight _columns;
  ZolVidLayGridWeight _rows;
  int _cellSpacing = 0;
};
