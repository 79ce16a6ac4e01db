#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolISpecAttrAccess);

/** What refers to a feature. */
class ZolISpecAttrAccess : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolISpecAttrAccess);

public:
  /** Those that offer the interface, in a new list that the caller deletes, or null. */
  virtual ZolListValZolBaseUnknown_var* ListRelatedObjects(const ZolClassId& iid, int, int) = 0;
};

template <class T>
struct TieZolISpecAttrAccess : ZolTie<ZolISpecAttrAccess, T> {
  using ZolTie<ZolISpecAttrAccess, T>::ZolTie;
  ZolListValZolBaseUnknown_var* ListRelatedObjects(const ZolClassId& iid, int, int) override
  {
    return this->Target()->ListRelatedObjects(iid, 0, 0);
  }
};
