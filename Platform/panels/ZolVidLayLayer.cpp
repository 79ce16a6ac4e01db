/*
 * Registers the layer layout and admits only layer constraints, so that constraints of another
 * layout are refused.
 */
#include "ZolVidLayLayer.h"

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolVidLayLayer, Implementation, ZolVidLayCollection, "ZolNull");
ZOL_NUV_BUILDER(ZolVidLayLayer, "ZolVidLayCollection") {}

bool ZolVidLayLayer::IsPlace(const ZolVidLayConstraints& constraints) const
{
  return dynamic_cast<const ZolVidLayLayerConstraints*>(&constraints);
}
