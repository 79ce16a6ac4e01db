/*
 * Keeps the texts in a vector. Reading beyond the end is refused, while writing there makes the
 * list longer.
 */
#include "ZolIStringList.h"

ZOL_REGISTER(ZolIStringListImpl, Implementation, ZolIStringList, "ZolNull");

HRESULT ZolIStringListImpl::GetCount(int& count)
{
  count = static_cast<int>(_items.size());
  return S_OK;
}

HRESULT ZolIStringListImpl::GetItem(int position, ZolUnicodeString& text)
{
  if (position < 0 || position >= static_cast<int>(_items.size())) return E_INVALIDARG;
  text = _items[position];
  return S_OK;
}

HRESULT ZolIStringListImpl::SetItem(int position, const ZolUnicodeString& text)
{
  if (position < 0) return E_INVALIDARG;
  // Writing position 4 in a list of 2 resizes it to 5; positions 2 and 3 get default texts.
  if (position >= static_cast<int>(_items.size())) _items.resize(position + 1);
  _items[position] = text;
  return S_OK;
}

HRESULT ZolIStringListImpl::Append(const ZolUnicodeString& text)
{
  _items.push_back(text);
  return S_OK;
}
