#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(PLMIOmbVirtualObjectDescriptor, ZolIDuiLinkTemplateRelatedObject);

/** Names the object that link templates are meant for when the user picks this one. */
class ZolIDuiLinkTemplateRelatedObject : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDuiLinkTemplateRelatedObject);

public:
  virtual HRESULT GetRelatedObjectDescriptor(const PLMIOmbVirtualObjectDescriptor_var& from,
                                             PLMIOmbVirtualObjectDescriptor_var& to) = 0;
  virtual HRESULT GetRelatedObject(ZolBaseUnknown_var& object) = 0;
};

class ZolDuiLinkTemplateRelatedObjectAdapter : public ZolIDuiLinkTemplateRelatedObject {
public:
  HRESULT GetRelatedObject(ZolBaseUnknown_var&) override { return E_NOTIMPL; }
};
