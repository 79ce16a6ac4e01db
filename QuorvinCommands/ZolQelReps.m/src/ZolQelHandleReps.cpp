/*
 * Hands visibility limits down from a bag to its child representations, and from a representation
 * to its primitives, whose indices start at 1.
 */
#include "ZolQelHandleReps.h"

ZOL_REGISTER(ZolQelHandleGP, Implementation, ZolDynamicGP, "ZolNull");
ZOL_REGISTER(ZolQelHandleCustomRep, Implementation, Zol2DCustomRep, "ZolNull");
ZOL_REGISTER(ZolQelHandleBagRep, Implementation, Zol2DBagRep, "ZolNull");

void ZolQelHandleCustomRep::SetVisibilitySizeLimit(const ZolQelHdlVisibilityLimits& limits)
{
  ZOL_ENSURE_PTR(GetGPCount());
  bool isChanged = false;
  for (int i = 1; i <= GetGPCount(); ++i) {
    auto* const primitive = dynamic_cast<ZolQelHandleGP*>(GetGP(i));
    ZOL_CHECK_PTR(primitive, continue);
    // The |= makes the call whatever isChanged holds, so a first change does not keep later
    // primitives from getting the limits; Changed then runs once at most.
    isChanged |= primitive->SetVisibilitySizeLimit(limits);
  }
  if (isChanged) Changed();
}

void ZolQelHandleBagRep::SetVisibilitySizeLimit(const ZolQelHdlVisibilityLimits& limits)
{
  for (int i = 1; i <= GetChildCount(); ++i) {
    if (auto* const child = dynamic_cast<ZolQelHandleCustomRep*>(GetChild(i)))
      child->SetVisibilitySizeLimit(limits);
    else
      ZolCheckFailed("BOOL IS FALSE", GetChild(i)->IsA());
  }
}
