/*
 * Starts a command from a bar item: a press arrives as a ZolAfrStartCommandNotification, and the
 * starter looks up its header and starts that. It keeps the identifier instead of a pointer, so a
 * header that has gone is simply not found.
 */
#include "ZolCmdStarter.h"

#include "ZolCommandHeader.h"

ZOL_REGISTER(ZolCmdAccess, Implementation, ZolCommand, "ZolNull");
ZOL_REGISTER(ZolCmdStarter, Implementation, ZolCmdAccess, "ZolNull");
ZOL_REGISTER(ZolAfrStartCommandNotification, Implementation, ZolNotification, "ZolNull");

ZolCommandHeader* ZolCmdStarter::GetHeader(int) const
{
  return ZolCommandHeader::GetHeaderFromList(_headerId);
}

bool ZolCmdStarter::Start()
{
  const ZolVar<ZolCommandHeader> header = GetHeader();
  return header && header->IsAvailable() && SUCCEEDED(header->Start());
}

ZolNotifPropagationMode ZolCmdStarter::AnalyseNotification(ZolCommand* from, ZolNotification* notification)
{
  if (!ZolSysDynamicCast<ZolAfrStartCommandNotification>(notification))
    return ZolCmdAccess::AnalyseNotification(from, notification);
  // The result is dropped: a press counts as handled even when the header is unavailable.
  Start();
  return ZolNotifKept;
}

HRESULT ZolAfrAccessFactory::SetRepresentationType(ZolCmdAccess* access, const ZolString& type)
{
  if (!access) return E_INVALIDARG;
  access->_representationType = type;
  return S_OK;
}
