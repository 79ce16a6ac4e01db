#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolILinkableObject);

/** An object that links can designate. */
class ZolILinkableObject : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolILinkableObject);

public:
  /** One object for all that a document holds, with one reference for the caller. */
  virtual ZolBaseUnknown* GetDocument() = 0;
};

template <class T>
struct TieZolILinkableObject : ZolTie<ZolILinkableObject, T> {
  using ZolTie<ZolILinkableObject, T>::ZolTie;
  ZolBaseUnknown* GetDocument() override { return this->Target()->GetDocument(); }
};
