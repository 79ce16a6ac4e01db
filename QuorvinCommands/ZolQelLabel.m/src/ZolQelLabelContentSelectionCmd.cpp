/*
 * Lets the user pick an element on behalf of the agent that called this command, and returns the
 * pick to it. BuildGraph takes behaviour, element types, undo title and message from the caller,
 * so that the same things can be picked here under the same prompt. Picking a sheet only makes it
 * current and keeps the dialogue going, while picking an element ends it. Two further functions
 * create the content agent and the deletion question for other commands.
 */
#include "ZolQelLabelContentSelectionCmd.h"

#include "ZolI2DDetail.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolMsgCatalog.h"
#include "ZolVidFraMessageBox.h"

ZOL_REGISTER(ZolQelLabelContentSelectionCmd, Implementation, ZolMultiDocumentCommand, "ZolNull");
ZOL_FACTORY(ZolQelLabelContentSelectionCmd);

void ZolQelLabelContentSelectionCmd::BuildGraph()
{
  typedef ZolQelLabelContentSelectionCmd Self;
  const ZolOtherDocumentAgent* const caller = GetCallingAgent();
  // Without a calling agent there is nothing to copy the settings from and nobody to return a pick
  // to, so the command asks for its own destruction.
  ZOL_CHECK_PTR(caller, return RequestDelayedDestruction());
  _selectionAgent = new ZolPathElementAgent("SelectionAgent", nullptr, caller->GetBehavior());
  // Element types are counted from 1, so the last index is the size itself.
  for (int i = 1; i <= caller->GetElementTypeSize(); ++i)
    _selectionAgent->AddElementType(caller->GetElementType(i));
  _selectionAgent->SetUndoTitle(caller->GetUndoTitle());
  _sheetAgent = ZolSheetChoice::CreateAgent();

  ZolDialogState* const state = GetInitialState();
  state->SetEnterAction(Action(&Self::EnterAction_SetMultiSheetMode));
  state->AddDialogAgent(_selectionAgent);
  state->AddDialogAgent(_sheetAgent);
  const auto* const command = dynamic_cast<ZolStateCommand*>(caller->GetCallingCommand());
  ZOL_ENSURE_PTR(command && command->GetCurrentState());
  state->SetMessage(command->GetCurrentState()->GetMsg());

  // The null target ends the command once the selection has been returned.
  AddTransition(state, nullptr, IsOutputSetCondition(_selectionAgent), Action(&Self::Action_ReturnSelection));
  AddTransition(state, state, IsOutputSetCondition(_sheetAgent), Action(&Self::Action_ActivateSheet));
}

void ZolQelLabelContentSelectionCmd::EnterAction_SetMultiSheetMode() { _sheetChoice.Begin(GetEditor()); }

void ZolQelLabelContentSelectionCmd::Action_ReturnSelection()
{
  ZOL_ENSURE_PTR(_selectionAgent);
  ReturnValue(_selectionAgent->GetValue());
  // Counterpart of Begin in the enter action of the state.
  _sheetChoice.End();
}

unsigned char ZolQelLabelContentSelectionCmd::Action_ActivateSheet(void*)
{
  return ZolSheetChoice::MakePickedCurrent(_sheetAgent);
}

ZolOtherDocumentAgent* ZolQelLabelContentSelectionCmd::CreateContentAgent()
{
  auto* const agent = new ZolOtherDocumentAgent("ContentSelectionAgent", ClassName(), "ZolQuorvinCommands",
                                                ZolI2DDetail::ClassName(), Picks | EveryMember);
  // Besides the 2D component given above, a label can be picked as content.
  agent->AddElementType(ZolIAnn2DSymbol::ClassName());
  return agent;
}

ZolVidFraMessageBox* ZolQelLabelContentSelectionCmd::CreateContentDeletionMsgBox(ZolCommand* parent)
{
  typedef ZolVidFraMessageBox Box;
  auto* const box = new Box(parent, "ContentDeletionMsgBox");
  // Without a close button the user has to answer Yes or No.
  box->SetCloseButtonFlag(0);
  box->SetStandardButtons(Box::Yes | Box::No);
  // No is both the default and the escape button, so pressing Enter or Escape at once keeps the
  // component.
  box->SetDefaultButton(Box::No);
  box->SetEscapeButton(Box::No);
  box->SetModalFlag(1);
  box->SetCompactFlag(1);
  constexpr int Question = 1;
  box->SetActionIcon(Question);
  box->SetTitle(ZolMsgCatalog::BuildMessage(ClassName(), "Title"));
  box->SetInformativeText(ZolMsgCatalog::BuildMessage(ClassName(), "Text"));
  return box;
}
