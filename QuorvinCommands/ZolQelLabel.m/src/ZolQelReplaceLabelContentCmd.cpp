/*
 * Puts a picked content object into one or more 2D symbols, then asks whether to delete that
 * object. The labels come from the first state or, in owned mode, from the current selection. The
 * content state loops while the user changes sheets; picking a content fills the labels, returns
 * to the working sheet and leads to the deletion state, where either answer ends the command.
 */
#include "ZolQelReplaceLabelContentCmd.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIQelContextSpecific.h"
#include "ZolISheet.h"
#include "ZolMsgCatalog.h"
#include "ZolQelLabelContentSelectionCmd.h"
#include "ZolQeuEditorToolbox.h"

ZOL_FACTORY(ZolQelReplaceLabelContentCmd);

// ---- life

ZolQelReplaceLabelContentCmd::ZolQelReplaceLabelContentCmd(ZolCommandMode mode)
    : ZolStateCommand("ZolQelReplaceLabelContentCmd", mode)
{
  Remember(_labels, _content);
}

/** Not in the constructor: a command that this one replaces changes the sheet back first. */
ZolStatusChangeRC ZolQelReplaceLabelContentCmd::Activate(ZolCommand*, ZolNotification*)
{
  // A second activation keeps the sheet recorded first. Without this test, a sheet opened while
  // looking for the content would become the one to return to.
  if (_workingSheet) return ZolStatusChangeDone;
  ZolPathElement sheet;
  ZolQeuEditorToolbox::GetActiveWorkingSheetPath(GetEditor(), sheet);
  _workingSheet = sheet.GetLeafElement();
  ZOL_CHECK_HANDLER(_workingSheet, return ZolStatusChangeDone);
  _sheetChoice.Begin(GetEditor());
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolQelReplaceLabelContentCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  _sheetChoice.End();
  // Clearing the sheet lets a later Activate record the sheet that is active then and begin the
  // sheet choice again.
  _workingSheet = nullptr;
  return ZolStateCommand::Cancel(from, notification);
}

void ZolQelReplaceLabelContentCmd::HideWork()
{
  // Outside the deletion state there is no box to hide, and ShowWork makes the same test before it
  // asks.
  if (IsIn(_deletionState)) _deletion.Hide();
}

void ZolQelReplaceLabelContentCmd::ShowWork()
{
  // Asks about the same object as before: _content was set by Action_ReplaceContent on the way
  // into this state.
  if (IsIn(_deletionState)) _deletion.Ask(_content);
}

// ---- graph

void ZolQelReplaceLabelContentCmd::BuildGraph()
{
  typedef ZolQelReplaceLabelContentCmd Self;
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  // Without a view context or a label agent no state is built, and the command requests its own
  // end.
  ZOL_CHECK_PTR(context, return RequestDelayedDestruction());
  _labelAgent = context->CreatePathElementAgent("LabelSelectionAgent", 0, ZolIAnn2DSymbol::ClassName(),
                                                PicksOne | TakesSeveral);
  ZOL_CHECK_PTR(_labelAgent, return RequestDelayedDestruction());
  AddCSOClient(_labelAgent);
  _contentAgent = ZolQelLabelContentSelectionCmd::CreateContentAgent();
  _sheetAgent = ZolSheetChoice::CreateAgent();

  ZolDialogState* const labels = GetInitialState("LabelSelectionState");
  labels->AddDialogAgent(_labelAgent);
  ZolDialogState* const content = AddDialogState("ContentSelectionState");
  content->AddDialogAgent(_contentAgent);
  content->AddDialogAgent(_sheetAgent);
  if (GetMode() == ZolOwnedCommand) {
    content->SetMessage(ZolMsgCatalog::BuildMessage(GetResourceFilename(0), "ContentSelectionState2"));
    // The new label is selected. It stays the one to fill whatever is undone.
    Collect(*GetEditor()->GetCSO());
    // If the selection held no 2D symbol, the label state stays the initial one and the user picks
    // the labels there.
    if (_labels.Size()) SetInitialState(content);
  }
  _deletionState = _deletion.AddState(Action(&Self::EnterAction_ContentDelete),
                                      Action(&Self::LeaveAction_HideDeletionBox));

  // clang-format off
  //            from            to              when                                             then
  AddTransition(labels,         content,        IsOutputSetCondition(_labelAgent),               Action(&Self::Action_CollectLabels));
  // Staying in the same state after a sheet change lets the content be picked on another sheet.
  AddTransition(content,        content,        IsOutputSetCondition(_sheetAgent),               Action(&Self::Action_ActivateSheet));
  AddTransition(content,        _deletionState, IsOutputSetCondition(_contentAgent),             Action(&Self::Action_ReplaceContent));
  AddTransition(_deletionState, nullptr,        IsOutputSetCondition(_deletion.GetConfirmAgent()), Action(&Self::Action_DeleteContent));
  // This answer has no action: the labels keep their new content and the picked object is left
  // alone.
  AddTransition(_deletionState, nullptr,        IsOutputSetCondition(_deletion.GetCancelAgent()));
  // clang-format on
}

// ---- labels and content

unsigned char ZolQelReplaceLabelContentCmd::Action_CollectLabels(void*)
{
  ZolSO* const picked = _labelAgent->GetListOfValues();
  ZOL_CHECK_PTR(picked, return 0);
  Collect(*picked);
  // The count covers every label collected so far, not just those of this pick.
  return _labels.Size() > 0;
}

void ZolQelReplaceLabelContentCmd::Collect(const ZolSO& selected)
{
  for (const ZolVar<ZolPathElement>& path : selected.GetPaths()) {
    const ZolIAnn2DSymbol_var label = path->GetLeafElement();
    // A selected element that is not a 2D symbol is left out without stopping the others.
    // Duplicates are not filtered here.
    ZOL_CHECK_HANDLER(label, continue);
    _labels.Append(label);
  }
}

unsigned char ZolQelReplaceLabelContentCmd::Action_ActivateSheet(void*)
{
  return ZolSheetChoice::MakePickedCurrent(_sheetAgent);
}

unsigned char ZolQelReplaceLabelContentCmd::Action_ReplaceContent(void*)
{
  const ZolVar<ZolPathElement> path = _contentAgent->GetValue();
  ZOL_CHECK_PTR(path, return 0);
  _content = path->GetLeafElement();
  bool isShown = false;
  for (const ZolBaseUnknown_var& object : _labels) {
    if (object->IsNull()) continue;  // deleted meanwhile
    const ZolIAnn2DSymbol_var label = object;
    // A label that refuses the content is skipped, so the remaining ones are still filled.
    ZOL_CHECK_TRUE(SUCCEEDED(label->SetContent(_content)), continue);
    ZolDfsVisuEventsToolbox::DispatchModify(label);
    isShown = true;
  }
  // The working sheet is made current whether or not a label took the content. Suppose one of
  // three labels is deleted, one refuses and one accepts: isShown is true, and the result then
  // depends on the sheet change alone.
  const HRESULT isBack = ZolSheetChoice::MakeCurrent(_workingSheet);
  return isShown && SUCCEEDED(isBack);  // else nobody would have what is then deleted
}
