#include "ZolQelAttrLinkRelatedObjectAdapter.h"

/** Texts can show the attributes of a view and of its make-up. */
class ZolHostViewRelatedObject : public ZolViewZolIQelAttrLinkRelatedObjectAdapter {
  ZOL_CLASS(ZolHostViewRelatedObject);
};

ZOL_REGISTER(ZolHostViewRelatedObject, CodeExtension, ZolIQelAttrLinkRelatedObject, "View", "ViewWkv");
ZOL_BOA(ZolIQelAttrLinkRelatedObject, ZolHostViewRelatedObject);
