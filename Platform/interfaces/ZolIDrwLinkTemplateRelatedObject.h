#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(PLMIOmbVirtualObjectDescriptor, ZolIDrwLinkTemplateRelatedObject);

/** Names the object that link templates are meant for when the user picks this one. */
class ZolIDrwLinkTemplateRelatedObject : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwLinkTemplateRelatedObject);

public:
  virtual HRESULT GetRelatedObjectDescriptor(const PLMIOmbVirtualObjectDescriptor_var& from,
                                             PLMIOmbVirtualObjectDescriptor_var& to) = 0;
};
