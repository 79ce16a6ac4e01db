#pragma once
#include "ZolINUVCollection.h"
#include "ZolList.h"

/** An ordered list of objects that a panel fills through a published property: the lines of a combo. */
class ZolNUVList : public ZolINUVCollection {
public:
  int GetCount() override { return _items.Size(); }
  ZolBaseUnknown_var GetItem(int index) override { return Has(index) ? _items[index + 1] : nullptr; }
  HRESULT Append(const ZolBaseUnknown_var& item) override { return InsertAt(GetCount(), item); }
  HRESULT Remove(const ZolBaseUnknown_var& item) override { return RemoveAt(IndexOf(item)); }
  HRESULT RemoveAll() override { return _items.RemoveAll(), S_OK; }
  HRESULT InsertAt(int index, const ZolBaseUnknown_var& item) override;
  HRESULT RemoveAt(int index) override;
  HRESULT Move(int from, int to) override;
  int IndexOf(const ZolBaseUnknown_var& item) override { return _items.Locate(item) - 1; }

private:
  bool Has(int index) const { return index >= 0 && index < _items.Size(); }

  ZolListValZolBaseUnknown_var _items;
};
