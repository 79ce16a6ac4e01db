#pragma once
#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(PLMIOmbVirtualObjectDescriptor, ZolIAnnTextTemplateResolutionMediator);

/** Names the object that link templates of a type are meant for when the user picks this one. */
class ZolIAnnTextTemplateResolutionMediator : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnTextTemplateResolutionMediator);

public:
  virtual HRESULT GetRelatedObjectForType(ZolUnicodeString type, PLMIOmbVirtualObjectDescriptor* from,
                                          PLMIOmbVirtualObjectDescriptor_var& to) = 0;
};
