#include "ZolHostRouteLinkCmd.h"

#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolIDuiLinkTemplateRelatedObject.h"
#include "ZolQelPathElementAgent.h"
#include "ZolQeuEditorToolbox.h"

ZOL_REGISTER(ZolHostRouteLinkCmd, Implementation, ZolQelRouteLinkCmd, "ZolNull");
ZOL_FACTORY(ZolHostRouteLinkCmd);

ZolBaseUnknown_WR ZolHostRouteLinkCmd::s_target;

HRESULT ZolHostRouteLinkCmd::CreateLinkElementAgent(ZolPathElementAgent*& agent)
{
  agent = new ZolQelPathElementAgent("LinkElementAgent", 0, nullptr, 0);
  return S_OK;
}

HRESULT ZolHostRouteLinkCmd::GetRouteOptions(int& buttons, ZolUnicodeString& rep, ZolUnicodeString&,
                                             ZolUnicodeString&)
{
  buttons = 1;
  rep = "Representation";
  return S_OK;
}

HRESULT ZolHostRouteLinkCmd::GetRouteTarget(int, ZolBaseUnknown_var& target)
{
  target = s_target.Get();
  if (target) return S_OK;
  const auto standIn =
      ZolQeuEditorToolbox::GetUIActiveObject<ZolIDuiLinkTemplateRelatedObject>(GetEditor());
  ZOL_CHECK_HANDLER(standIn, return E_UNEXPECTED);
  PLMIOmbVirtualObjectDescriptor_var related;
  const HRESULT result = standIn->GetRelatedObjectDescriptor(nullptr, related);
  target = related;
  return result;
}
