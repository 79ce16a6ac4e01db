/*
 * A bar of five buttons, OK, Apply, Cancel, Close and Reset, whose appearance comes from a style
 * file. For each button, the metaclass publishes an availability property, an event to send and a
 * handler, by which the style and the panel are linked to this class. Availability is kept as one
 * bit per button in _available.
 */
#include "ZolQelVidStandardButtons.h"

#include "ZolGetEnv.h"
#include "ZolNUVMetaClassBuilder.h"
#include "ZolVidCtlButton.h"

ZOL_REGISTER(ZolQelVidStandardButtons, Implementation, ZolVidCtl, "Zolnull");

ZOL_NUV_EVENT(ZolQelVidStandardButtons, SendOkEvent, "SendOkEvent", FromPanel, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolQelVidStandardButtons, SendApplyEvent, "SendApplyEvent", FromPanel, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolQelVidStandardButtons, SendCancelEvent, "SendCancelEvent", FromPanel, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolQelVidStandardButtons, SendCloseEvent, "SendCloseEvent", FromPanel, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolQelVidStandardButtons, SendResetEvent, "SendResetEvent", FromPanel, ZolNUVEventArgs);

ZOL_NUV_BUILDER(ZolQelVidStandardButtons, "ZolVidCtl")
{
  typedef ZolQelVidStandardButtons Bar;
// BUTTON(Ok) gives the property "OkAvailability", the event "SendOkEvent" and the handler
// "OkEvent", so the class members must follow the same naming.
#define BUTTON(Name)                                                                          \
  builder->AddProperty(#Name "Availability", "int", ZolNUVGet<&Bar::Get##Name##Availability>, \
                       ZolNUVSet<&Bar::Set##Name##Availability>);                             \
  builder->AddEvent("Send" #Name "Event", &Bar::Send##Name##Event);                           \
  builder->AddEventHandler(#Name "Event", "ZolNUVEventArgs", ZolNUVHandler<&Bar::Name##Event>)
  BUTTON(Ok);
  BUTTON(Apply);
  BUTTON(Cancel);
  BUTTON(Close);
  BUTTON(Reset);
#undef BUTTON
}

ZolQelVidStandardButtons::ZolQelVidStandardButtons(ZolCommand* father, const ZolString& name)
    : ZolVidCtl(father, name)
{
  ApplyStyle();
}

ZolQelVidStandardButtons::ZolQelVidStandardButtons() { ApplyStyle(); }

void ZolQelVidStandardButtons::ApplyStyle()
{
  // Only the presence of the variable counts, not its value.
  const char* const style = ZolGetEnv("Zol_OldPageLayoutPanelStyle") ? "OldPanel" : "Default";
  SetCustomStyle("ZolQelVidStandardButtons.nuvstyle", style, "");
}

void ZolQelVidStandardButtons::TemplateDataUpdated()
{
  // The template must name this button "OKButton" for it to be found.
  _okButton = ZolSysDynamicCast<ZolVidCtlButton>(RetrieveNuvNamedObject("OKButton"));
}

void ZolQelVidStandardButtons::SetAvailability(Button button, bool on, const char* property)
{
  if (IsAvailable(button) == on) return;
  // Flipping the bit is right only because equal states have returned above: 5 with button 1
  // switched off gives 4.
  _available ^= button;
  AnnounceChange(property);
}

void ZolQelVidStandardButtons::Send(ZolNUVEvent* event) { ZOL_ENSURE_TRUE(Raise(event)); }
