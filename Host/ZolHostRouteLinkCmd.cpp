/*
 * Offers a single target for routing links: the one set beforehand or, without it, a virtual
 * object descriptor that ends in the representation of the active object.
 */
#include "ZolHostRouteLinkCmd.h"

#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolFrmEditor.h"
#include "ZolILinkableObject.h"
#include "ZolIPLMComponent.h"
#include "ZolQeiAssemblyToolbox.h"
#include "ZolQelPathElementAgent.h"
#include "ZolQelVODToolbox.h"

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
  // With one button there is one option, so GetRouteTarget need not look at its number; the other
  // two names stay as they came.
  buttons = 1;
  rep = "Representation";
  return S_OK;
}

HRESULT ZolHostRouteLinkCmd::GetRouteTarget(int, ZolBaseUnknown_var& target)
{
  target = s_target.Get();
  if (target) return S_OK;
  ZolIPLMComponent_var representation;
  ZolQeiPLMComponentsToolbox::GetPLMRepresentation(GetEditor()->GetUIActiveObject().GetLeafElement(),
                                                   representation);
  const PLMIOmbVirtualObjectDescriptor_var descriptor = ZolTake(ZolQelVODToolbox::CreateNewVOD());
  // Handed out before its last element is set, so `target` is filled even if that fails: callers
  // must go by the result.
  target = descriptor;
  return descriptor->SetLastElement(ZolILinkableObject_var(representation));
}
