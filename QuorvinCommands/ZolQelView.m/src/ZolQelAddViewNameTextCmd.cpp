/*
 * Creates name texts for the selected drawing views and fills them in. Filter_ViewSelection first
 * drops the views that refuse a text and counts the locked ones; Action_AddViewNameText then
 * creates and styles the texts, warns, and either selects them all or, when exactly one was empty,
 * opens that one for editing. _lockedViewCount carries the filter's count over to the warning, so
 * the filter has to run before the action.
 */
#include "ZolQelAddViewNameTextCmd.h"

#include "ZolApplicationFrame.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDlcViewTextToolbox.h"
#include "ZolDlgNotify.h"
#include "ZolFrmEditor.h"
#include "ZolIDftContextualMenuInfos.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwSubString.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIQesViewText.h"
#include "ZolMsgCatalog.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQeuServices.h"
#include "ZolTextCmdContexts.h"

ZOL_REGISTER(ZolQelAddViewNameTextCmd, Implementation, ZolStateCommand, "ZolNull");

ZolQelAddViewNameTextCmd::ZolQelAddViewNameTextCmd() : ZolStateCommand(ClassName(), 0, ZolExclusiveCommand) {}

void ZolQelAddViewNameTextCmd::BuildGraph()
{
  typedef ZolQelAddViewNameTextCmd Self;
  _selectionAgent = new ZolPathElementAgent("SelectionAgent", nullptr, PicksOne | TakesSeveral);
  _selectionAgent->SetElementType(ZolIDftContextualMenuInfos::ClassName());
  _selectionAgent->SetFilter(Filter(&Self::Filter_ViewSelection));
  AddCSOClient(_selectionAgent);

  ZolDialogState* const select = GetInitialState("ViewSelectionState");
  ZOL_ENSURE_PTR(select);
  select->AddDialogAgent(_selectionAgent);
  AddTransition(select, nullptr, IsOutputSetCondition(_selectionAgent), Action(&Self::Action_AddViewNameText));
}

/** Leaves out what takes no name text. */
unsigned char ZolQelAddViewNameTextCmd::Filter_ViewSelection(ZolDialogAgent*, void*)
{
  ZOL_CHECK_PTR(_selectionAgent, return 0);
  // Reset at each run, so that a second selection does not add to the count of the first.
  _lockedViewCount = 0;
  ZolSO* const selected = _selectionAgent->GetListOfValues();
  ZOL_CHECK_PTR(selected, return 0);
  // Backwards, because a removal shifts the entries behind it: with three, dropping index 2 leaves
  // 0 and 1 where they were.
  for (int i = selected->GetSize() - 1; i >= 0; --i) {
    auto* const path = dynamic_cast<ZolPathElement*>((*selected)[i]);
    ZOL_CHECK_PTR(path, continue);
    const ZolIDftContextualMenuInfos_var infos = path->GetLeafElement();
    ZOL_CHECK_HANDLER(infos, continue);
    // Counted apart from the refusal below: a locked view may stay selected and still leads to the
    // warning.
    if (!infos->IsEditable()) ++_lockedViewCount;
    if (infos->IsViewNameTextRefused()) selected->RemoveElement(path);
  }
  return selected->GetSize() > 0;
}

unsigned char ZolQelAddViewNameTextCmd::Action_AddViewNameText(void*)
{
  ZOL_CHECK_PTR(_selectionAgent, return 0);
  const ZolVar<ZolSO> selected = _selectionAgent->GetListOfValues();
  ZOL_CHECK_PTR(selected, return 0);
  const ZolFrmEditor* const editor = GetEditor();
  ZOL_CHECK_PTR(editor, return 0);
  ZolPathElement active = editor->GetUIActiveObject();

  ZolListValZolBaseUnknown_var texts;
  int emptyCount = 0;
  ZolBaseUnknown_var lastEmptyView;
  for (int i = 0; i < selected->GetSize(); ++i) {
    const auto* const path = dynamic_cast<const ZolPathElement*>((*selected)[i]);
    ZOL_CHECK_PTR(path, continue);
    const ZolBaseUnknown_var view = path->GetLeafElement();
    ZOL_CHECK_HANDLER(view, continue);
    const HRESULT result = ZolDlcViewTextToolbox::CreateAndPositionViewText(view, &active, 0, 0);
    ZOL_CHECK_TRUE(SUCCEEDED(result), continue);
    // A success other than S_OK is passed over: no text is looked up, styled or selected for this
    // view.
    if (result != S_OK) continue;
    ZolBaseUnknown_var text;
    ZOL_CHECK_TRUE(SUCCEEDED(ComputeViewTextData(view, text, emptyCount, lastEmptyView)), continue);
    texts.Append(text);
  }

  ZOL_CHECK_TRUE(SUCCEEDED(ShowWarningMessageforEmptyAndLockedViews(emptyCount)), return 0);
  // With no empty text, or with two or more, all the texts end up selected. With exactly one, only
  // that text is selected and its editing starts, so lastEmptyView is sure to be set below.
  if (emptyCount != 1) {
    PutTextInCSO(texts);
    return 1;
  }
  ZOL_CHECK_TRUE(SUCCEEDED(LaunchEditTextCommand(lastEmptyView)), return 0);
  return 1;
}

// Null when the view gives no access to its text or the text cannot be read; both callers check
// for it.
static ZolBaseUnknown_var GetNameText(const ZolBaseUnknown_var& view)
{
  const ZolIQesViewTextAccess_var access = view;
  ZOL_CHECK_HANDLER(access, return nullptr);
  ZolBaseUnknown_var text;
  ZOL_CHECK_TRUE(SUCCEEDED(access->GetViewText(text)), return nullptr);
  return text;
}

HRESULT ZolQelAddViewNameTextCmd::ComputeViewTextData(ZolBaseUnknown_var view, ZolBaseUnknown_var& text,
                                                      int& emptyCount, ZolBaseUnknown_var& lastEmptyView)
{
  text = GetNameText(view);
  const ZolIDrwSubString_var content = text;
  ZOL_CHECK_HANDLER(content, return E_UNEXPECTED);
  ZolUnicodeString string;
  content->GetString(string);
  // Read before the placeholder goes in, since the last condition of the method still needs the
  // former state.
  const bool isEmpty = string.IsEmpty();
  if (isEmpty) {
    ++emptyCount;
    // Overwritten by each further empty view, so it is the one meant only while emptyCount is 1.
    lastEmptyView = view;
    content->Replace(ZolMsgCatalog::BuildMessage(GetResourceFilename(0), "EditViewText"));
  }

  const bool isStyledByToolbar = !ZolQeuServices::IsStandardVersionCompatibleForViewText(view);
  if (isStyledByToolbar) {
    const ZolIDrwPropTBManager_var toolbar = GetEditor();
    ZOL_CHECK_HANDLER(toolbar, return E_UNEXPECTED);
    ZOL_CHECK_TRUE(SUCCEEDED(toolbar->ApplyTextProperties(text, 1, 0)), return E_UNEXPECTED);
  }
  // An already filled text that the toolbar left alone has not changed, so no modification is sent
  // for it.
  if (isEmpty || isStyledByToolbar) ZolDfsVisuEventsToolbox::DispatchModify(text);
  return S_OK;
}

HRESULT ZolQelAddViewNameTextCmd::ShowWarningMessageforEmptyAndLockedViews(int emptyCount)
{
  const bool areEmpty = emptyCount > 1;  // a single one is opened instead
  if (!areEmpty && !_lockedViewCount) return S_OK;
  // Past the return above, no locked views means several empty ones. Two empty and one locked give
  // the combined message; one empty and one locked give only the locked one.
  const char* const key = !_lockedViewCount ? "EmptyViewTextsWarning"
                          : areEmpty        ? "EmptyViewTextsAndLockedViewsWarning"
                                            : "LockedViewsWarning";
  const ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  ZOL_CHECK_PTR(frame, return E_UNEXPECTED);
  auto* const box = new ZolDlgNotify(frame->GetApplicationDocument(), "Notification", 0x4004000);
  box->DisplayBlocked(ZolMsgCatalog::BuildMessage(GetResourceFilename(0), key), "Information");
  box->RequestDelayedDestruction();
  return S_OK;
}

HRESULT ZolQelAddViewNameTextCmd::LaunchEditTextCommand(ZolBaseUnknown_var& view)
{
  const ZolBaseUnknown_var text = GetNameText(view);
  ZOL_CHECK_HANDLER(text, return E_UNEXPECTED);
  const ZolIQelContextSpecific_var context = view;
  ZOL_CHECK_HANDLER(context, return E_UNEXPECTED);
  const ZolVar<ZolPathElement> path = ZolTake(ZolSktEditorToolbox::BuildPathInEditor(GetEditor(), text));
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  context->CreateTextCommand(path, EditText);  // starts when this one has ended

  ZolListValZolBaseUnknown_var texts;
  texts.Append(text);
  PutTextInCSO(texts);
  ZOL_CHECK_TRUE(SUCCEEDED(ReframeOnView(view)), return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelAddViewNameTextCmd::PutTextInCSO(ZolListValZolBaseUnknown_var texts)
{
  ZolFrmEditor* const editor = GetEditor();
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  // Emptied first, so the texts replace the former selection instead of joining it.
  ZOL_CHECK_TRUE(SUCCEEDED(ZolSktEditorToolbox::EmptyEditorSO(editor)), return E_UNEXPECTED);
  return ZolSktEditorToolbox::PutElemsInEditorSO(editor, texts, ZolQeuEditorToolbox::SelectedSet,
                                                 ZolQeuEditorToolbox::Add);
}
