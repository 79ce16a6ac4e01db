#pragma once
#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"

/** An order that the user can choose: its name, and whether it runs backwards. */
class ZolQelTableSortCriterionOrderData : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelTableSortCriterionOrderData);

public:
  ZolQelTableSortCriterionOrderData() = default;
  ZolQelTableSortCriterionOrderData(const ZolUnicodeString& name, int orderType, unsigned char isReversed)
      : _name(name), _orderType(orderType), _isReversed(isReversed)
  {}
  const ZolUnicodeString& GetName() const { return _name; }
  int GetOrderType() const { return _orderType; }
  bool GetReverseState() const { return _isReversed; }

private:
  ZolUnicodeString _name;
  int _orderType = 0;
  bool _isReversed = false;
};
