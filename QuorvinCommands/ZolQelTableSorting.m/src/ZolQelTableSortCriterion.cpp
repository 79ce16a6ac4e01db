/*
 * Holds one rule of a table sort: the line to look at, the kind and direction of the order, an
 * optional custom list and whether equal cells get merged. Compare reads a value from each of two
 * tables, as a number or as a text, and small helpers turn the difference into a sort order.
 * Reversing swaps Before and After, while missing values are reported the same way in both
 * directions. The four settings can also be written to one text and read back from it, which is
 * how the strategy stores them.
 */
#include "ZolQelTableSortCriterion.h"

#include <cmath>

#include "ZolQesTableSortCustomList.h"
#include "ZolQozTolerances.h"

ZOL_REGISTER(ZolQelTableSortCriterion, Implementation, ZolBaseUnknown, "ZolNull");

ZolQelTableSortCriterion::ZolQelTableSortCriterion(const ZolString& lineId, int orderType,
                                                   unsigned char merges,
                                                   ZolQesTableSortCustomList* customList)
{
  SetCriterionData(lineId, orderType, merges, customList);
}

HRESULT ZolQelTableSortCriterion::GetCriterionData(ZolString& lineId, int& orderType, unsigned char& merges,
                                                   ZolQesTableSortCustomList*& customList) const
{
  lineId = _lineId;
  orderType = _orderType;
  merges = _merges;
  customList = _customList;
  // The caller gets a reference of its own and has to release it; without a custom list the
  // pointer comes back null.
  if (customList) customList->AddRef();
  return S_OK;
}

HRESULT ZolQelTableSortCriterion::SetCriterionData(const ZolString& lineId, int orderType,
                                                   unsigned char merges,
                                                   ZolQesTableSortCustomList* customList)
{
  _lineId = lineId;
  _orderType = orderType;
  _merges = merges;
  _customList = customList;
  return S_OK;
}

// ---- as a text: line, order type, name of the custom list, "Merge" or "NoMerge"

ZolQelTableSortCriterion::ZolQelTableSortCriterion(const ZolUnicodeString& encoded)
{
  ZolListValZolUnicodeString parts;
  Decode(encoded, parts);
  // Lists count from 1 here, so the fields are parts[1] to parts[4], and the size is tested before
  // they are read.
  ZOL_ENSURE_TRUE(parts.Size() == 4);
  _lineId = parts[1].ToString8();
  parts[2].ToNumber(_orderType);
  if (_orderType == CustomList || _orderType == CustomListReversed) {
    _customList = ZolTake(ZolQesTableSortCustomListToolbox::GetCustomList(parts[3]));
    ZOL_ENSURE_TRUE(_customList);
  }
  _merges = parts[4] == "Merge";
}

HRESULT ZolQelTableSortCriterion::GetEncodedString(ZolUnicodeString& encoded) const
{
  // A list left over from an earlier order type is not written, because the reading side looks a
  // name up for the two list types only.
  const bool hasList = _customList && (_orderType == CustomList || _orderType == CustomListReversed);
  Encode(
      {_lineId, ZolString(_orderType), hasList ? _customList->GetName() : "", _merges ? "Merge" : "NoMerge"},
      encoded);
  return S_OK;
}

// ---- comparison

static ZolSortOrder ToOrder(double difference, bool reversed)
{
  if (difference == 0) return ZolSortOrder::Equal;
  // A difference of -2 gives Before, or After when reversed; +2 gives the opposite.
  return (difference < 0) != reversed ? ZolSortOrder::Before : ZolSortOrder::After;
}

static ZolSortOrder CompareTexts(const ZolUnicodeString& a, const ZolUnicodeString& b, bool reversed)
{
  // Decided before the direction is applied, so an empty text counts as missing in a reversed
  // order too.
  if (a.IsEmpty() || b.IsEmpty())
    return a == b        ? ZolSortOrder::Equal
           : a.IsEmpty() ? ZolSortOrder::FirstHasNone
                         : ZolSortOrder::SecondHasNone;
  return ToOrder(a.SortCompare(b), reversed);
}

static ZolSortOrder CompareInList(const ZolListValZolUnicodeString& values, const ZolUnicodeString& a,
                                  const ZolUnicodeString& b, bool reversed)
{
  const int placeA = values.Locate(a), placeB = values.Locate(b);
  // Locate counts from 1 and gives 0 for an unknown value. Places 1 and 3 differ by -2, so the
  // first comes Before, or After when reversed.
  if (placeA && placeB) return ToOrder(placeA - placeB, reversed);
  // A value outside the list is treated like a missing one and loses to a listed value in both
  // directions.
  if (placeA || placeB) return placeA ? ZolSortOrder::SecondHasNone : ZolSortOrder::FirstHasNone;
  // Two different values outside the list have no order here, which leaves the decision to the
  // next criterion.
  return a == b ? ZolSortOrder::Equal : ZolSortOrder::NotComparable;
}

ZolSortOrder ZolQelTableSortCriterion::Compare(const ZolIQelSortableTable_var& tableA, int itemA,
                                               const ZolIQelSortableTable_var& tableB, int itemB) const
{
  ZOL_CHECK_PTR(tableA && tableB, return ZolSortOrder::NotComparable);
  // Relies on the reversed order types having odd values and the others even ones.
  const bool reversed = _orderType % 2 != 0;
  // What neither line can tell makes no difference between them.
  const auto judge = [](HRESULT readA, HRESULT readB, auto compare) {
    // The comparison runs only if both reads succeeded; otherwise the side that could not be read
    // has none.
    ZOL_CHECK_TRUE(SUCCEEDED(readA) && SUCCEEDED(readB), return SUCCEEDED(readA) ? ZolSortOrder::SecondHasNone
                                                                : SUCCEEDED(readB)
                                                                    ? ZolSortOrder::FirstHasNone
                                                                    : ZolSortOrder::Equal);
    return compare();
  };

  if (_orderType == Numbers || _orderType == NumbersReversed) {
    double a = 0, b = 0;
    const HRESULT readA = tableA->GetValueAsDouble(itemA, _lineId, a);
    const HRESULT readB = tableB->GetValueAsDouble(itemB, _lineId, b);
    return judge(readA, readB, [&] {
      // Numbers closer than the tolerance are passed on as a difference of 0, so a later criterion
      // can decide between them.
      const bool areEqual = std::abs(a - b) < ZolQozTolerances().GetTolerance(ZolQozTolerances::Comparison);
      return ToOrder(areEqual ? 0 : a - b, reversed);
    });
  }

  const bool inList = _orderType == CustomList || _orderType == CustomListReversed;
  if (inList) ZOL_CHECK_PTR(_customList, return ZolSortOrder::NotComparable);
  if (!inList && _orderType != Texts && _orderType != TextsReversed) {
    ZolCheckFailed("", "Unexpected type");
    return ZolSortOrder::NotComparable;
  }
  ZolUnicodeString a, b;
  const HRESULT readA = tableA->GetValueAsString(itemA, _lineId, a);
  const HRESULT readB = tableB->GetValueAsString(itemB, _lineId, b);
  return judge(readA, readB, [&] {
    return inList ? CompareInList(_customList->GetValues(), a, b, reversed) : CompareTexts(a, b, reversed);
  });
}

// ---- merging

HRESULT ZolQelTableSortCriterion::CheckMerge(const ZolIQelSortableTable_var& table,
                                             const ZolRawCollint& items, ZolUnicodeString& message) const
{
  ZOL_CHECK_PTR(table, return E_UNEXPECTED);
  return _merges ? table->CanBeMerged(_lineId, items, message) : S_OK;
}

HRESULT ZolQelTableSortCriterion::MergeItems(const ZolIQelSortableTable_var& table, int first, int last) const
{
  ZOL_CHECK_PTR(table, return E_UNEXPECTED);
  // S_FALSE tells that nothing was merged because this criterion does not ask for it.
  return _merges ? table->MergeItems(first, last, _lineId) : S_FALSE;
}
