/*
 * Puts the tolerance control in a panel with OK, Cancel and Reset buttons. Edits reported by the
 * control travel up to the father of the panel unchanged, while requests to reset, restore or
 * store values go down to the control.
 */
#include "ZolQelGeometricalTolerancePanel.h"

#include "ZolQelGeometricalToleranceCtl.h"

ZOL_REGISTER(ZolQelGeometricalTolerancePanel, Implementation, ZolQelMemCtl, "ZolNull");

ZolQelGeometricalTolerancePanel::ZolQelGeometricalTolerancePanel(ZolQelGeometricalToleranceCtl* content,
                                                                 const ZolString& repositoryName)
    : ZolQelMemCtl(OkButton | CancelButton | ResetButton, repositoryName)
{
  ZOL_ENSURE_PTR(content);
  SetChild(content);
  typedef ZolQelGeometricalTolerancePanel Panel;
  AddHandler(SendOkEvent(), ZolNUVMethodHandler(this, &Panel::OnOk));
  AddHandler(SendCancelEvent(), ZolNUVMethodHandler(this, &Panel::OnCancel));
  // One relay serves these six kinds. A new kind of notification sent by the control has to be
  // listed here as well, or it will not reach the father through this panel.
  for (const char* const kind :
       {ZolQelToleranceAddedNotif::ClassName(), ZolQelToleranceChangedNotif::ClassName(),
        ZolQelToleranceValueChangedNotif::ClassName(), ZolQelReferenceValueChangedNotif::ClassName(),
        ZolQelUpTextIndicatorChangedNotif::ClassName(), ZolQelDownTextIndicatorChangedNotif::ClassName()})
    AddAnalyseNotificationCB(content, kind, &Panel::RelayNotification);
}

ZolQelGeometricalToleranceCtl* ZolQelGeometricalTolerancePanel::GetControl()
{
  // The child may be missing or of another type, so the methods below test the result before using
  // it.
  auto* const content = ZolSysDynamicCast<ZolQelGeometricalToleranceCtl>(GetChild());
  ZOL_CHECK_HANDLER(content);
  return content;
}

void ZolQelGeometricalTolerancePanel::RelayNotification(ZolCommand*, ZolNotification* notification, void*)
{
  SendNotification(GetFather(), notification);
}

void ZolQelGeometricalTolerancePanel::ResetWidgets()
{
  if (auto* const content = GetControl()) content->ResetValues();
}

void ZolQelGeometricalTolerancePanel::RestoreValues()
{
  if (auto* const content = GetControl()) content->RestoreValues();
}

void ZolQelGeometricalTolerancePanel::StoreValues()
{
  if (auto* const content = GetControl()) content->StoreValues();
}
