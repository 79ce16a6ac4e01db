/*
 * Builds the keys for remembered choices: one kind per workbench, the other per type across
 * workbenches.
 */
#include "ZolLinkTemplateMemory.h"

#include "ZolApplicationFrame.h"

ZolString ZolGetWorkbenchKey(const ZolString& key)
{
  return ZolApplicationFrame::GetWorkbenchName() + "LinkTemplate." + key;
}

ZolString ZolGetExpansionKey(const ZolIType_var& type)
{
  return ZolString("LinkTemplate.Type.") + type->Name().ToString8();
}
