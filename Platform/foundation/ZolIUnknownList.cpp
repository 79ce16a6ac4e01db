#include "ZolIUnknownList.h"

ZOL_REGISTER(ZolIUnknownList, Implementation, ZolBaseUnknown, "ZolNull");

HRESULT ZolIUnknownList::Item(int index, ZolBaseUnknown** out) const
{
  ZOL_CHECK_PTR(out, return E_UNEXPECTED);
  if (index < 0 || index >= GetCount()) return E_INVALIDARG;
  *out = _items[index + 1];
  (*out)->AddRef();
  return S_OK;
}

HRESULT ZolIUnknownList::Add(ZolBaseUnknown* object)
{
  ZOL_CHECK_PTR(object, return E_UNEXPECTED);
  _items.Append(object);
  return S_OK;
}

HRESULT ZolIUnknownList::Remove(ZolBaseUnknown* object)
{
  return _items.RemoveValue(object) ? S_OK : S_FALSE;
}
