/*
 * Offers a title and a help text to its template and, once that is loaded, keeps the grid named
 * "BackgroundExpander" from it.
 */
#include "ZolQelSectionVid.h"

#include "ZolNUVMembers.h"
#include "ZolVidLayGrid.h"

ZOL_REGISTER(ZolQelSectionVid, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_BUILDER(ZolQelSectionVid, "ZolVidCtl")
{
  ZOL_NUV_READ_ONLY(ZolQelSectionVid, Title, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(ZolQelSectionVid, Help, "ZolUnicodeString");
}

void ZolQelSectionVid::TemplateDataUpdated()
{
  _backgroundExpander = ZolSysDynamicCast<ZolVidLayGrid>(RetrieveNuvNamedObject("BackgroundExpander"));
  ZOL_ENSURE_PTR(_backgroundExpander);
}
