// The options of area fills, in the tool palette and in the menu of a right click.

#include "ZolAreaFillCmdExt.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgSeparatorItem.h"
#include "ZolFrmEditor.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolSktAgentFactory.h"
#include "ZolViewerEvents.h"

void ZolAreaFillCmdExt::RefreshPalette()
{
  // A border that cannot be followed leaves no choice.
  _isolateAgent->SetSensitivity(_selectionAgent->IsAssociativityPossible() == 0);
  ZolSDO* const palette = GetEditor()->GetSDO();
  // The agents are added anew on each call, so the palette is emptied first; the change is
  // announced once, after the last one.
  palette->Empty(0);
  for (ZolDialogAgent* const agent :
       std::initializer_list<ZolDialogAgent*>{_modeBar, _separatorAgent, _isolateAgent})
    palette->AddElement(agent, 0);
  palette->DispatchChange();
}

void ZolAreaFillCmdExt::SetIsolated(bool isIsolated)
{
  // Sets the member and the check together, as CreateAreaFill reads the first and the palette
  // shows the second.
  _isIsolated = isIsolated;
  _isolateAgent->SetState(isIsolated);
}

void* ZolAreaFillCmdExt::SendCommandSpecificObject(const char* className, ZolNotification* notification)
{
  const auto* const click = dynamic_cast<const ZolContext*>(notification);
  ZolDlgContextualMenu* const menu = click ? click->GetContextualMenu() : nullptr;
  // Requests for another object, or without a menu to fill, go to the base class.
  if (ZolString(className) != ZolDlgContextualMenu::ClassName() || !menu)
    return ZolStateCommand::SendCommandSpecificObject(className, notification);
  typedef ZolAreaFillCmdExt Self;
  const auto getTitle = [](const ZolString& key) {
    // For example, "ModeAgentResource.Automatic" becomes
    // "ZolAreaFillCmdExt.ModeAgentResource.Automatic.Title".
    return ZolMsgCatalog::BuildMessage("ZolAreaFillCmdExt", "ZolAreaFillCmdExt." + key + ".Title");
  };
  ZolAddRadioItem(menu, "Automatic", getTitle("ModeAgentResource.Automatic"), "I_AreaFillAutomatic",
                  _mode == Automatic, this, &Self::OnModeChosen);
  ZolAddRadioItem(menu, "WithProfileSelection", getTitle("ModeAgentResource.WithProfileSelection"),
                  "I_AreaFillWithProfileSelection", _mode == WithProfileSelection, this, &Self::OnModeChosen);
  (new ZolDlgSeparatorItem(menu, "Separator1"))->SetIconName("I_Separator");
  ZolDlgCheckItem* const isolate =
      ZolAddCheckItem(menu, "IsolateAgentResource", getTitle("IsolateAgentResource.Check"), _isIsolated, this,
                      &Self::OnIsolateChosen);
  isolate->SetIconName("I_AreaFillIsolated");
  // Follows the check in the palette, which RefreshPalette greys when the border cannot be
  // followed.
  if (!_isolateAgent->GetSensitivity()) isolate->SetSensitivity(ZolDlgDisable);
  return menu;
}

void ZolAreaFillCmdExt::OnModeChosen(ZolCommand* item, ZolNotification* event, void*)
{
  const auto* const chosen = static_cast<const ZolDlgRadioItem*>(item);
  // Only the item that is now checked may switch the mode.
  if (chosen->GetState() != ZolDlgCheck) return;
  _modeBar.SetValue(chosen->GetName() == "Automatic" ? Automatic : WithProfileSelection);
  // Passes the choice on as if it came from the palette, so the transitions do the switch. _mode
  // must not be set here, or HasModeChanged would see no difference and the state would stay.
  _modeBar->Accept(event);
}

void ZolAreaFillCmdExt::OnIsolateChosen(ZolCommand*, ZolNotification* event, void* item)
{
  _isolateAgent->SetState(static_cast<const ZolDlgCheckItem*>(item)->GetState() == ZolDlgCheck);
  // This sets off the transition that runs TakeIsolateOption, which copies the state of the check
  // into _isIsolated; the check must therefore be set before.
  _isolateAgent->Accept(event);
}
