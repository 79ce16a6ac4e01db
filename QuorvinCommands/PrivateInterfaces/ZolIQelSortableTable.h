#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIQelSortableTable);

/**
 * A table as sorting sees it: items, the lines that are put in order, and criteria, the lines across them, whose cells
 * decide. Both count from 1; a criterion has an identifier for the program and a name for the user.
 */
class ZolIQelSortableTable : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQelSortableTable, 0x9D0B5BEDEC00458C, 0x9CA733E00B4627BE);

public:
  /** What is sorted. */
  enum SortOrient : int { Rows = 0, Columns = 1 };

  virtual int GetNbItems() = 0;
  virtual HRESULT GetAlias(ZolUnicodeString& name) = 0;
  /** Under it the last sort and the custom lists are remembered. */
  virtual HRESULT GetTableTypeId(ZolString& id) = 0;
  /** S_FALSE: the table can be sorted either way. S_OK with the flag set: only in this one. */
  virtual HRESULT GetSortOrient(SortOrient& orient, unsigned char& isFixed) = 0;
  virtual HRESULT SetSortOrient(SortOrient orient) = 0;

  /** S_FALSE: with a warning; a failure: not at all, for the reason in the message. */
  virtual HRESULT CanBeSorted(const ZolRawCollint& items, ZolUnicodeString& message) = 0;
  virtual HRESULT CanBeMerged(const ZolString& criterion, const ZolRawCollint& items,
                              ZolUnicodeString& message) = 0;
  /** Whether the items of both tables can be put into one order; S_FALSE when they do not match. */
  virtual HRESULT CanBeSortedWith(const ZolIQelSortableTable_var& other, ZolUnicodeString& message) = 0;

  /** Appends them. */
  virtual HRESULT GetSortableCriteria(ZolListValZolString& ids, ZolListValZolUnicodeString& names) = 0;
  virtual unsigned char GetCriterionVisibility(const ZolString& criterion) = 0;
  /** Appends the types of order that suit the criterion. */
  virtual HRESULT GetSortOrder(const ZolString& criterion, ZolRawCollint& orderTypes) = 0;
  virtual unsigned char IsNotSortableItemsListLocked() = 0;

  virtual HRESULT BeforeSort(const ZolRawCollint& items) = 0;
  virtual HRESULT GetValueAsString(int item, const ZolString& criterion, ZolUnicodeString& value) = 0;
  virtual HRESULT GetValueAsDouble(int item, const ZolString& criterion, double& value) = 0;
  /** Exchanges an item with one of another table, or of the same. */
  virtual HRESULT SwitchesTwoItems(int item, const ZolIQelSortableTable_var& other, int otherItem) = 0;
  virtual HRESULT MergeItems(int first, int last, const ZolString& criterion) = 0;
  virtual HRESULT AfterSort() = 0;

  /** Whether the table can do what follows, which spares it many exchanges. */
  virtual unsigned char OrdersAtOnce() { return 0; }
  /** The item that stands at `order[i]` comes to stand at i; all are named. */
  virtual HRESULT OrderItems(const ZolRawCollint& order) { return E_NOTIMPL; }
  /** Each of the items changes places with one of another table. */
  virtual HRESULT ExchangeItems(const ZolRawCollint& items, const ZolIQelSortableTable_var& other,
                                const ZolRawCollint& otherItems)
  {
    return E_NOTIMPL;
  }
};

template <class T>
struct TieZolIQelSortableTable : ZolTie<ZolIQelSortableTable, T> {
  using ZolTie<ZolIQelSortableTable, T>::ZolTie;
  using SortOrient = ZolIQelSortableTable::SortOrient;
  int GetNbItems() override { return this->Target()->GetNbItems(); }
  HRESULT GetAlias(ZolUnicodeString& name) override { return this->Target()->GetAlias(name); }
  HRESULT GetTableTypeId(ZolString& id) override { return this->Target()->GetTableTypeId(id); }
  HRESULT GetSortOrient(SortOrient& orient, unsigned char& isFixed) override
  {
    return this->Target()->GetSortOrient(orient, isFixed);
  }
  HRESULT SetSortOrient(SortOrient orient) override { return this->Target()->SetSortOrient(orient); }
  HRESULT CanBeSorted(const ZolRawCollint& items, ZolUnicodeString& message) override
  {
    return this->Target()->CanBeSorted(items, message);
  }
  HRESULT CanBeMerged(const ZolString& criterion, const ZolRawCollint& items,
                      ZolUnicodeString& message) override
  {
    return this->Target()->CanBeMerged(criterion, items, message);
  }
  HRESULT CanBeSortedWith(const ZolIQelSortableTable_var& other, ZolUnicodeString& message) override
  {
    return this->Target()->CanBeSortedWith(other, message);
  }
  HRESULT GetSortableCriteria(ZolListValZolString& ids, ZolListValZolUnicodeString& names) override
  {
    return this->Target()->GetSortableCriteria(ids, names);
  }
  unsigned char GetCriterionVisibility(const ZolString& criterion) override
  {
    return this->Target()->GetCriterionVisibility(criterion);
  }
  HRESULT GetSortOrder(const ZolString& criterion, ZolRawCollint& orderTypes) override
  {
    return this->Target()->GetSortOrder(criterion, orderTypes);
  }
  unsigned char IsNotSortableItemsListLocked() override
  {
    return this->Target()->IsNotSortableItemsListLocked();
  }
  HRESULT BeforeSort(const ZolRawCollint& items) override { return this->Target()->BeforeSort(items); }
  HRESULT GetValueAsString(int item, const ZolString& criterion, ZolUnicodeString& value) override
  {
    return this->Target()->GetValueAsString(item, criterion, value);
  }
  HRESULT GetValueAsDouble(int item, const ZolString& criterion, double& value) override
  {
    return this->Target()->GetValueAsDouble(item, criterion, value);
  }
  HRESULT SwitchesTwoItems(int item, const ZolIQelSortableTable_var& other, int otherItem) override
  {
    return this->Target()->SwitchesTwoItems(item, other, otherItem);
  }
  HRESULT MergeItems(int first, int last, const ZolString& criterion) override
  {
    return this->Target()->MergeItems(first, last, criterion);
  }
  HRESULT AfterSort() override { return this->Target()->AfterSort(); }
};
