/*
 * Declares a list of texts as an abstract interface, with an implementation that stores them in a
 * vector. Results come back through reference parameters, and the HRESULT tells whether they were
 * set.
 */
#pragma once
#include <vector>

#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIStringList);

/** Texts in order, from 0. */
class ZolIStringList : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIStringList);

public:
  virtual HRESULT GetCount(int& count) = 0;
  /* Fails with E_INVALIDARG outside 0 to count - 1 and then leaves the text unchanged. */
  virtual HRESULT GetItem(int position, ZolUnicodeString& text) = 0;
  /** Grows the list up to the position. */
  virtual HRESULT SetItem(int position, const ZolUnicodeString& text) = 0;
  virtual HRESULT Append(const ZolUnicodeString& text) = 0;
};

class ZolIStringListImpl : public ZolIStringList {
  ZOL_CLASS(ZolIStringListImpl);

public:
  HRESULT GetCount(int& count) override;
  HRESULT GetItem(int position, ZolUnicodeString& text) override;
  HRESULT SetItem(int position, const ZolUnicodeString& text) override;
  HRESULT Append(const ZolUnicodeString& text) override;

private:
  std::vector<ZolUnicodeString> _items;
};
