#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIUnknownList);

/** Counted list of objects, indexed from 0. */
class ZolIUnknownList : public ZolBaseUnknown {
  ZOL_CLASS(ZolIUnknownList);

public:
  int GetCount() const { return _items.Size(); }
  /** The object with a reference for the caller; E_INVALIDARG outside the list. */
  HRESULT Item(int index, ZolBaseUnknown** out) const;
  HRESULT Add(ZolBaseUnknown* object);
  /** Removes the first that is this object; S_FALSE when there is none. */
  HRESULT Remove(ZolBaseUnknown* object);
  void RemoveAll() { _items.RemoveAll(); }

private:
  ZolListValZolBaseUnknown_var _items;
};
