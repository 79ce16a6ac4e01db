/*
 * Gives access to a list by position and by item, with a tie that forwards each call as it is.
 * Positions hold only until the next change: inserting, removing or moving can shift the items, so
 * an index from IndexOf should be used before the list is altered.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolINUVCollection);

/** An ordered list of objects, counted from 0: the lines of a combo, the children of a container. The widget owns it and
 * panels fill it. */
class ZolINUVCollection : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolINUVCollection);

public:
  virtual int GetCount() = 0;
  /** Null outside. */
  virtual ZolBaseUnknown_var GetItem(int index) = 0;
  virtual HRESULT Append(const ZolBaseUnknown_var& item) = 0;
  virtual HRESULT Remove(const ZolBaseUnknown_var& item) = 0;
  virtual HRESULT RemoveAll() = 0;
  /* An item put at 1 of a list of three pushes the items at 1 and 2 to 2 and 3. */
  virtual HRESULT InsertAt(int index, const ZolBaseUnknown_var& item) = 0;
  /* Later items move down by one: after RemoveAt(1) the item from 2 stands at 1. A loop that
     removes several by index therefore has to run from the end. */
  virtual HRESULT RemoveAt(int index) = 0;
  virtual HRESULT Move(int from, int to) = 0;
  /** -1 when absent. */
  virtual int IndexOf(const ZolBaseUnknown_var& item) = 0;
};

template <class T>
struct TieZolINUVCollection : ZolTie<ZolINUVCollection, T> {
  using ZolTie<ZolINUVCollection, T>::ZolTie;
  int GetCount() override { return this->Target()->GetCount(); }
  ZolBaseUnknown_var GetItem(int index) override { return this->Target()->GetItem(index); }
  HRESULT Append(const ZolBaseUnknown_var& item) override { return this->Target()->Append(item); }
  HRESULT Remove(const ZolBaseUnknown_var& item) override { return this->Target()->Remove(item); }
  HRESULT RemoveAll() override { return this->Target()->RemoveAll(); }
  HRESULT InsertAt(int index, const ZolBaseUnknown_var& item) override
  {
    return this->Target()->InsertAt(index, item);
  }
  HRESULT RemoveAt(int index) override { return this->Target()->RemoveAt(index); }
  HRESULT Move(int from, int to) override { return this->Target()->Move(from, to); }
  int IndexOf(const ZolBaseUnknown_var& item) override { return this->Target()->IndexOf(item); }
};
