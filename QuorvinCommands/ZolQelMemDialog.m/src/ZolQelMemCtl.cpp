/*
 * Runs a panel that remembers its values and offers a choice of standard buttons. The template
 * supplies the content area and the buttons, and TemplateDataUpdated has to pick them up before
 * the child or the OK button can be reached. Display with mode 0 prepares a creation by resetting
 * to the style, restoring remembered values, or both. A button's handler does the panel's own work
 * and then raises the matching Send event for the panel's clients.
 */
#include "ZolQelMemCtl.h"

#include "ZolDrwStdServices.h"
#include "ZolFrmEditor.h"
#include "ZolIDftStandard.h"
#include "ZolIDftStyleManager.h"
#include "ZolINUVIntrospectable.h"
#include "ZolIQozView.h"
#include "ZolMemSettings.h"
#include "ZolNUV.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQelVidStandardButtons.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolVidCtlButton.h"

ZOL_REGISTER(ZolQelMemCtl, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_EVENT(ZolQelMemCtl, SendOkEvent, "SendOkEvent", FromPanel, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolQelMemCtl, SendApplyEvent, "SendApplyEvent", FromPanel, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolQelMemCtl, SendCancelEvent, "SendCancelEvent", FromPanel, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolQelMemCtl, SendCloseEvent, "SendCloseEvent", FromPanel, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolQelMemCtl, SendResetEvent, "SendResetEvent", FromPanel, ZolNUVEventArgs);

ZOL_NUV_BUILDER(ZolQelMemCtl, "ZolVidCtl")
{
  typedef ZolQelMemCtl Panel;
// The names are pasted together, so BUTTON(Ok) needs the members GetOkAvailability, SendOkEvent
// and OkEvent, and registers "OkAvailability", "SendOkEvent" and "OkEvent". A new button has to
// keep to this pattern.
#define BUTTON(Name)                                                                             \
  builder->AddProperty(#Name "Availability", "int", ZolNUVGet<&Panel::Get##Name##Availability>); \
  builder->AddEvent("Send" #Name "Event", &Panel::Send##Name##Event);                            \
  builder->AddEventHandler(#Name "Event", "ZolNUVEventArgs", ZolNUVHandler<&Panel::Name##Event>)
  BUTTON(Reset);
  BUTTON(Ok);
  BUTTON(Apply);
  BUTTON(Cancel);
  BUTTON(Close);
#undef BUTTON
}

// ---- the panel

/** Null without one. */
static ZolIQozView_var GetActiveView()
{
  return ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQozView>(ZolFrmEditor::GetCurrentEditor());
}

ZolQelMemCtl::ZolQelMemCtl(int buttons, const ZolString& name) : ZolVidCtl(nullptr, name), _buttons(buttons)
{
  // Removing the flag makes Offers(ResetButton) false from here on, so InitForCreation does not
  // reset the widgets either.
  if (Offers(ResetButton) && !IsResetButtonAuthorized()) _buttons &= ~ResetButton;
  SetCustomStyle("ZolQelMemCtl.nuvstyle", "Default", "");
}

bool ZolQelMemCtl::IsResetButtonAuthorized()
{
  ZOL_CHECK_PTR(ZolFrmEditor::GetCurrentEditor(), return true);
  const ZolIQozView_var view = GetActiveView();
  // A missing view is an ordinary case and allows the button, as do a missing editor and missing
  // settings.
  if (!view) return true;
  const ZolSysSettingRepository* const settings =
      ZolMemSettings::Open(Zol2DbSettingsToolbox::GetRepositoryName(view));
  ZOL_CHECK_PTR(settings, return true);
  return ZolMemSettings::AllowsReset(settings);
}

void ZolQelMemCtl::TemplateDataUpdated()
{
  // Both pointers are null until the template is in place, or if it lacks an object of that name
  // and type; their users therefore check them.
  _content = ZolSysDynamicCast<ZolVidCtl>(RetrieveNuvNamedObject("Content"));
  _standardButtons = ZolSysDynamicCast<ZolQelVidStandardButtons>(RetrieveNuvNamedObject("StandardButtons"));
  ZolNUV::LoadResources(_standardButtons);
}

ZolVidCtlButton* ZolQelMemCtl::GetOkButton() const
{
  ZOL_CHECK_PTR(_standardButtons, return nullptr);
  return _standardButtons->GetOKButton();
}

void ZolQelMemCtl::SetChild(ZolBaseUnknown_var child)
{
  ZOL_ENSURE_PTR(_content);
  _content->SetChild(child);
}

ZolBaseUnknown_var ZolQelMemCtl::GetChild()
{
  ZOL_CHECK_PTR(_content, return nullptr);
  return _content->GetChild();
}

ZolINUVPresenter_var ZolQelMemCtl::GetItem() { return _content; }

// ---- the values

void ZolQelMemCtl::Display(const int& mode)
{
  if (mode == 0) InitForCreation();
}

void ZolQelMemCtl::InitForCreation()
{
  ZolIDftStandard* current = nullptr;
  ZolDrwStdServices::GetStandardFromCurrentView(&current);
  const ZolIDftStandard_var standard = ZolTake(current);
  ZOL_ENSURE_PTR(standard);
  const ZolIDftStyleManager_var styles = standard;
  // A standard that is no style manager never asks for a reset.
  const int isReset = styles ? styles->GetStyleFlag() : 0;
  const ZolIQozView_var view = GetActiveView();
  // Unlike the question of the reset button, a creation needs a view: its repository tells where
  // the values start from.
  ZOL_ENSURE_HANDLER(view);

  const bool isFromStyle =
      ZolMemSettings::StartsFromStyle(ZolMemSettings::Open(Zol2DbSettingsToolbox::GetRepositoryName(view)));
  // Resetting before restoring lets the remembered values win. If the settings start from the
  // style, nothing is restored.
  if (isReset && Offers(ResetButton)) ResetWidgets();
  if (!isFromStyle) RestoreValues();
}

// ---- the buttons

void ZolQelMemCtl::OkEvent(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  // The values are stored before clients hear of the event, so they are already remembered when a
  // client reacts to it.
  StoreValues();
  Send(SendOkEvent());
}

bool ZolQelMemCtl::OnUserKey(ZolVidKey key, int modifiers)
{
  // Enter counts as OK only if the panel offers that button and it is usable. GetOkButton is asked
  // last, since it checks for the standard buttons, which a panel without OK may not need.
  const ZolVidCtlButton* const ok = key == ZolVidKeyEnter && Offers(OkButton) ? GetOkButton() : nullptr;
  if (!ok || !ok->IsUsable()) return ZolVidCtl::OnUserKey(key, modifiers);
  // OkEvent ignores both arguments, so null will do.
  OkEvent(nullptr, nullptr);
  return true;
}

void ZolQelMemCtl::ResetEvent(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  // Clients that read the widgets on the event must find them already reset.
  ResetWidgets();
  Send(SendResetEvent());
}

void ZolQelMemCtl::Send(ZolNUVEvent* event) { ZOL_ENSURE_TRUE(Raise(event)); }
