/*
 * Registers the check box with the class and property systems and offers a factory for named ones.
 */
#include "ZolVidCtlCheckBox.h"

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolVidCtlCheckBox, Implementation, ZolVidCtlButton, "ZolNull");
ZOL_NUV_BUILDER(ZolVidCtlCheckBox, "ZolVidCtlButton") {}

ZolVidCtlCheckBox* ZolVidCtlCheckBox::CreateCheckBox(ZolCommand* father, const ZolString& name)
{
  return new ZolVidCtlCheckBox(father, name);
}
