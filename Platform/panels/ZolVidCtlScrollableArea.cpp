/*
 * Publishes the requested minimum size as a property and looks the scroll target up at each call,
 * so that a widget that has gone yields null.
 */
#include "ZolVidCtlScrollableArea.h"

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolVidCtlScrollableArea, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_BUILDER(ZolVidCtlScrollableArea, "ZolVidCtl")
{
  typedef ZolVidCtlScrollableArea W;
  builder->AddProperty("RequestedMinimumDimension", "ZolMathPoint2Df",
                       ZolNUVGet<&W::GetRequestedMinimumDimension>,
                       ZolNUVSet<&W::SetRequestedMinimumDimension>);
}

ZolVidWidget* ZolVidCtlScrollableArea::GetScrolledTo() const
{
  return ZolSysDynamicCast<ZolVidWidget>(_shown.Get());
}
