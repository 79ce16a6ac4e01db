#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(PLMIOmbVirtualObjectDescriptor, ZolIQelAttrLinkRelatedObject);

/** Objects in whose place others are offered for attribute links. */
class ZolIQelAttrLinkRelatedObject : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelAttrLinkRelatedObject);

public:
  /** Descriptors of the objects whose attributes are listed, in that order. */
  virtual HRESULT GetRelatedObjectList(PLMIOmbVirtualObjectDescriptor_var& object,
                                       ZolListValZolBaseUnknown_var& related) = 0;
};

template <class T>
struct TieZolIQelAttrLinkRelatedObject : ZolTie<ZolIQelAttrLinkRelatedObject, T> {
  using ZolTie<ZolIQelAttrLinkRelatedObject, T>::ZolTie;
  HRESULT GetRelatedObjectList(PLMIOmbVirtualObjectDescriptor_var& object,
                               ZolListValZolBaseUnknown_var& related) override
  {
    return this->Target()->GetRelatedObjectList(object, related);
  }
};
