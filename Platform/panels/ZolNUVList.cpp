#include "ZolNUVList.h"

HRESULT ZolNUVList::InsertAt(int index, const ZolBaseUnknown_var& item)
{
  if (!item || index < 0 || index > GetCount()) return E_FAIL;
  _items.Insert(index + 1, item);
  return S_OK;
}

HRESULT ZolNUVList::RemoveAt(int index)
{
  if (!Has(index)) return E_FAIL;
  _items.RemoveAt(index + 1);
  return S_OK;
}

HRESULT ZolNUVList::Move(int from, int to)
{
  if (!Has(from) || !Has(to)) return E_FAIL;
  const ZolBaseUnknown_var moved = GetItem(from);
  _items.RemoveAt(from + 1);
  return InsertAt(to, moved);
}
