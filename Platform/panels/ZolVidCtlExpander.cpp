/*
 * Registers the expander and handles folding by the user: OnUserExpand stores the state, announces
 * the property and raises one of two events.
 */
#include "ZolVidCtlExpander.h"

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolVidCtlExpander, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_EVENT(ZolVidCtlExpander, Expanded, "Expanded", FromWidget, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolVidCtlExpander, Collapsed, "Collapsed", FromWidget, ZolNUVEventArgs);

ZOL_NUV_BUILDER(ZolVidCtlExpander, "ZolVidCtl")
{
  typedef ZolVidCtlExpander W;
  builder->AddProperty("Expanded", "int", ZolNUVGet<&W::GetExpandedFlag>, ZolNUVSet<&W::SetExpandedFlag>);
  builder->AddProperty("Label", "ZolUnicodeString", ZolNUVGet<&W::GetLabel>, ZolNUVSet<&W::SetLabel>);
  builder->AddEvent("Expanded", &W::Expanded);
  builder->AddEvent("Collapsed", &W::Collapsed);
}

void ZolVidCtlExpander::OnUserExpand(bool expanded)
{
  // Asking for the present state ends here, so that an event always stands for a real change.
  if (_expanded == expanded) return;
  _expanded = expanded;
  AnnounceChange("Expanded");
  Raise(expanded ? Expanded() : Collapsed());
}
