#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolINavigateObject);

/** A node of the specification tree that can be opened. */
class ZolINavigateObject : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolINavigateObject);

public:
  /** What stands below it, in the order of the tree: a new list, which the caller deletes. */
  virtual ZolListValZolBaseUnknown_var* GetChildren() = 0;
};

template <class T>
struct TieZolINavigateObject : ZolTie<ZolINavigateObject, T> {
  using ZolTie<ZolINavigateObject, T>::ZolTie;
  ZolListValZolBaseUnknown_var* GetChildren() override { return this->Target()->GetChildren(); }
};
