#pragma once
#include <array>

#include "ZolIQelSortableTable.h"
#include "ZolQelDimTableCmdExt.h"

/**
 * Base of the command that makes a table of the coordinates of picked points: a line a point with its label, its name and its
 * coordinates in the chosen axis system. The derived command picks the points and knows where they are.
 */
class ZolQelCoordDimTableCmd : public ZolQelDimTableCmdExt {
  ZOL_CLASS(ZolQelCoordDimTableCmd);
  ZOL_CATALOG(ZolQelCoordDimTableCmd, ZolQelDimTableCmdExt);

public:
  ZolCommand* GetTableFormatWnd(const ZolQozTolerances& tolerances) override;
  unsigned char Action_CreateReferences(void*) override;
  /** Fills the points with their places in the view and in space. Called each time the user leaves the window. */
  virtual HRESULT ComputePointCoordinates() = 0;

  // ---- ZolIQelSortableTable: the points are sorted before the table is made
  typedef ZolIQelSortableTable::SortOrient SortOrient;
  int GetNbItems() { return _pointCount; }
  HRESULT GetAlias(ZolUnicodeString&) { return S_FALSE; }
  HRESULT GetTableTypeId(ZolString& id);
  HRESULT GetSortOrient(SortOrient& orient, unsigned char& isFixed);
  HRESULT SetSortOrient(SortOrient) { return S_FALSE; }
  HRESULT CanBeSorted(const ZolRawCollint&, ZolUnicodeString&) { return S_OK; }
  HRESULT CanBeMerged(const ZolString&, const ZolRawCollint&, ZolUnicodeString&) { return E_NOTIMPL; }
  HRESULT CanBeSortedWith(const ZolIQelSortableTable_var&, ZolUnicodeString&) { return E_NOTIMPL; }
  HRESULT GetSortableCriteria(ZolListValZolString& ids, ZolListValZolUnicodeString& names);
  unsigned char GetCriterionVisibility(const ZolString&) { return 1; }
  HRESULT GetSortOrder(const ZolString& criterion, ZolRawCollint& orderTypes);
  unsigned char IsNotSortableItemsListLocked() { return 1; }
  HRESULT BeforeSort(const ZolRawCollint&) { return S_OK; }
  HRESULT GetValueAsString(int item, const ZolString& criterion, ZolUnicodeString& value);
  HRESULT GetValueAsDouble(int item, const ZolString& criterion, double& value);
  HRESULT SwitchesTwoItems(int item, const ZolIQelSortableTable_var& other, int otherItem);
  HRESULT MergeItems(int, int, const ZolString&) { return E_NOTIMPL; }
  HRESULT AfterSort() { return S_OK; }

protected:
  /** Fills the panel's list of axis systems, and selects one. S_OK or a failure. */
  HRESULT AppendAxisSystemInCombo(bool with3D);
  /** The panel's line. */
  int GetSelectedAxisSystem() const;

  // In the order of the table; all but the points in millimetres
  ZolListValZolBaseUnknown_var _points;
  int _pointCount = 0;
  ZolRawColldouble _xInView, _yInView;
  ZolRawColldouble _x, _y, _z;  // in space

private:
  /** Of numbers, as the user wants it. */
  struct Column {
    const char* criterion;  // by which the table is sorted
    bool isShown;
    const ZolUnicodeString& title;
    const ZolRawColldouble* numbers;  // null where the axis system has none
  };
  std::array<Column, 3> GetColumns() const;

  bool HasSpaceCoordinates() const;
  ZolBaseUnknown_var GetPoint(int item) const { return item <= _points.Size() ? _points[item] : nullptr; }
  ZolUnicodeString GetPointName(int item) const;

  void ComputeReferenceCoordinates();
  void ComputeSpaceCoordinates();
  void ConvertToAxisSystem(int number);
  void ConvertToEarth();
  void SortPoints();
  void LabelPoints(ZolListValZolUnicodeString& labels);
  void FillTable(const ZolListValZolUnicodeString& labels);

  ZolRawColldouble _xInReference, _yInReference;  // as they are shown
};
