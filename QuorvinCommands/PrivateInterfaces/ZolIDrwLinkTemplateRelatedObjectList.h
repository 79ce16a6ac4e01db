#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(PLMIOmbVirtualObjectDescriptor, ZolIDrwLinkTemplateRelatedObjectList);

/** Names objects among which the target of a link template is searched, too. Other libraries implement it. */
class ZolIDrwLinkTemplateRelatedObjectList : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIDrwLinkTemplateRelatedObjectList, 0x50C4BEAC9EE9484B, 0xB0C07E1CBDFF9226);

public:
  /** Fills the list with descriptors; the flag asks for a further set of relations. */
  virtual HRESULT GetRelatedObjectList(const PLMIOmbVirtualObjectDescriptor_var& from,
                                       ZolListValZolBaseUnknown_var& related, unsigned char further) = 0;
};
