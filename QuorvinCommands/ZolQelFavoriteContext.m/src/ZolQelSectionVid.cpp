#include "ZolQelSectionVid.h"

#include "ZolNUVMetaClassBuilder.h"
#include "ZolVidLayGrid.h"

ZOL_REGISTER(ZolQelSectionVid, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_BUILDER(ZolQelSectionVid, "ZolVidCtl")
{
  builder->AddProperty("Title", "ZolUnicodeString", ZolNUVGet<&ZolQelSectionVid::GetTitle>);
  builder->AddProperty("Help", "ZolUnicodeString", ZolNUVGet<&ZolQelSectionVid::GetHelp>);
}

void ZolQelSectionVid::TemplateDataUpdated()
{
  _backgroundExpander = ZolSysDynamicCast<ZolVidLayGrid>(RetrieveNuvNamedObject("BackgroundExpander"));
  ZOL_ENSURE_PTR(_backgroundExpander);
}
