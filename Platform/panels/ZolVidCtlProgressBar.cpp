/*
 * Registers the bar and publishes its value as an integer property, stored exactly as it is given.
 */
#include "ZolVidCtlProgressBar.h"

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolVidCtlProgressBar, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_BUILDER(ZolVidCtlProgressBar, "ZolVidCtl")
{
  typedef ZolVidCtlProgressBar W;
  builder->AddProperty("Value", "int", ZolNUVGet<&W::GetValue>, ZolNUVSet<&W::SetValue>);
}
