/*
 * Gives the objects behind one element in a list that the caller supplies; the tie passes that
 * same list on, without a copy.
 */
#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIPathObject);

/** An element made of several objects. */
class ZolIPathObject : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIPathObject);

public:
  virtual HRESULT GetObjects(ZolListValZolBaseUnknown_var& objects) = 0;
};

template <class T>
struct TieZolIPathObject : ZolTie<ZolIPathObject, T> {
  using ZolTie<ZolIPathObject, T>::ZolTie;
  HRESULT GetObjects(ZolListValZolBaseUnknown_var& objects) override
  {
    return this->Target()->GetObjects(objects);
  }
};
