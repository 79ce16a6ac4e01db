#pragma once
#include "ZolIQelAttrLinkRelatedObject.h"

class ZolPathElement;

/** Base of the extensions that name the objects whose attributes are offered in place of those of a picked one. */
class ZolQelAttrLinkRelatedObjectAdapter : public ZolIQelAttrLinkRelatedObject {
  ZOL_CLASS(ZolQelAttrLinkRelatedObjectAdapter);

public:
  using ZolIQelAttrLinkRelatedObject::GetRelatedObjectList;
  HRESULT GetRelatedObjectList(const ZolPathElement* picked, ZolListValZolBaseUnknown_var& related);

protected:
  ZolQelAttrLinkRelatedObjectAdapter() = default;
};

/** For views: the view itself, then its make-up. */
class ZolViewZolIQelAttrLinkRelatedObjectAdapter : public ZolQelAttrLinkRelatedObjectAdapter {
  ZOL_CLASS(ZolViewZolIQelAttrLinkRelatedObjectAdapter);

public:
  using ZolQelAttrLinkRelatedObjectAdapter::GetRelatedObjectList;
  HRESULT GetRelatedObjectList(PLMIOmbVirtualObjectDescriptor_var& picked,
                               ZolListValZolBaseUnknown_var& related) override;
};
