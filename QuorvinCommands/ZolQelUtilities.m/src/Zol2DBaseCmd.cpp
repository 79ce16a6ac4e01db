/*
 * Carries the common life of annotation commands: start, pause, end, hiding and showing, the
 * toolbar and the selection agents. Activate and Desactivate put the handles back and take them
 * away, with _hadHandles carrying that between them; Cancel ends what Activate began with the
 * toolbar and the system switch. Handles go through RemoveManipAgent, which also runs before new
 * ones are made. InitSelectionAgent must run before InitBodySelectionAgent, which goes by the
 * selection style that it settles.
 */
#include "Zol2DBaseCmd.h"

#include "ZolDrwAnnotManipAgent.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnLockAccess.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDuiElementAssociation.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIVisProperties.h"
#include "ZolQelAnchorPointManager.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSettingRepository.h"

// ---- life

Zol2DBaseCmd::Zol2DBaseCmd(const ZolString& name, ZolPathElement* path, std::uint64_t behavior,
                           ZolCommandMode mode)
    : ZolQelAnnotCmd(name, path, behavior, mode), _edition(path != nullptr)
{
  Remember(_barHotPoint, _isSelected);
  if (!ZolQeuEditorToolbox::IsThereAnActiveViewAvailable(GetEditor(), 1)) {
    RequestDelayedDestruction();
  } else if (path) {
    // Editing is refused for a locked annotation; a command without a path has none to test yet.
    ZolBaseUnknown* const edited = path->GetLeafElement();
    ZOL_ENSURE_PTR(edited);
    if (ZolDrwAnnotationServices::IsAnnotationLocked(edited)) RequestDelayedDestruction();
  }
}

Zol2DBaseCmd::~Zol2DBaseCmd() { RemoveManipAgent(); }

void Zol2DBaseCmd::HideWork()
{
  // This clears _hadHandles too, so ShowWork brings back the bar but not the handles.
  RemoveManipAgent();
  DeleteAnchorPointBarView();
  ZolQelAnnotCmd::HideWork();
}

void Zol2DBaseCmd::ShowWork()
{
  if (_annotation && _isSelected) PutElemInCSO(_annotation);  // an undo of its creation has deselected it
  CreateAnchorPointBarView(_barHotPoint);
  ZolQelAnnotCmd::ShowWork();
}

void Zol2DBaseCmd::OnModelRestored()
{
  // The handler may still be set while its object is gone after an undo, so both are tested.
  if (_annotation && !_annotation->IsNull()) RefillPanel();
}

// ---- the toolbar

HRESULT Zol2DBaseCmd::SetTBProp()
{
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  if (!toolbar || !_annotation || !toolbar->IsActive()) return E_FAIL;
  toolbar->ApplyGraphicProperties(_annotation, ZolVisLines, ZolVisAll, 0);
  toolbar->ApplyTextProperties(_annotation, 0, 1);
  return S_OK;
}

void Zol2DBaseCmd::SetTBEditMode(int workMode)
{
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  if (!toolbar) return;
  toolbar->SetWorkMode(static_cast<ZolDrwTbWorkMode>(workMode));
  toolbar->SetEditionFlag(1);
  if (workMode == ZolDrwTbEdition && _annotation) toolbar->SetCurrentElement(_annotation, 1);
}

static ZolIDrwPropTBManager_var FindToolbar(ZolFrmEditor* editor)
{
  ZOL_CHECK_PTR(editor, return nullptr);
  const ZolIDrwPropTBManager_var toolbar = editor;
  ZOL_CHECK_HANDLER(toolbar);
  return toolbar;
}

// ---- from start to end

ZolStatusChangeRC Zol2DBaseCmd::Activate(ZolCommand*, ZolNotification*)
{
  // The flag is used up here, so handles come back once for each pause that took them away.
  if (std::exchange(_hadHandles, false)) AddManipAgent(_annotation);
  const ZolIDrwPropTBManager_var toolbar = FindToolbar(GetEditor());
  if (!toolbar) return ZolStatusChangeDone;
  ZolListValZolUnicodeString types;
  GetStyleTypeList(types);
  toolbar->SetStyleTypes(types, "", 1);
  _systemSwitch.DeactivateSystemSwitch();
  return ZolStatusChangeDone;
}

ZolStatusChangeRC Zol2DBaseCmd::Desactivate(ZolCommand* from, ZolNotification* notification)
{
  // Read before RemoveManipAgent, which empties the agent and resets _hadHandles; stored after it
  // for the same reason.
  const bool hasHandles = _manipAgent;
  RemoveManipAgent();
  _hadHandles = hasHandles;
  return ZolQelAnnotCmd::Desactivate(from, notification);
}

ZolStatusChangeRC Zol2DBaseCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  // Handles go first, since the undo may take back the annotation that they work on.
  RemoveManipAgent();
  if (_isUndoneAtEnd) ExecuteUndoAtEnd();
  const auto* const cancel = ZolSysDynamicCast<ZolStateCancelNotification>(notification);
  const bool isReplaced = cancel && cancel->GetType() == ZolStateCancelNotification::EndedForAnotherCommand;
  if (_isUndoneAtEnd || isReplaced) DeleteAnchorPointBarView();
  ZolQelAnchorPointManager::LeaveToHandles(GetEditor());
  if (const ZolIDrwPropTBManager_var toolbar = FindToolbar(GetEditor())) toolbar->SetStyleType("", "", 1);
  _systemSwitch.ActivateSystemSwitch();
  return ZolQelAnnotCmd::Cancel(from, notification);
}

// ---- agents

/** Has an agent made by the context in which the user works. */
template <class Make>
HRESULT Zol2DBaseCmd::MakeAgent(ZolOwned<Zol2DBasePathElementAgent>& agent, Make make)
{
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  ZOL_CHECK_PTR(context, return E_UNEXPECTED);
  // Null when the context makes an agent of another class, which is reported as E_UNEXPECTED.
  agent = dynamic_cast<Zol2DBasePathElementAgent*>(make(*context));
  ZOL_CHECK_PTR(agent, return E_UNEXPECTED);
  return S_OK;
}

HRESULT Zol2DBaseCmd::InitSelectionAgent(SelectionStyle style)
{
  _selectionStyle = style;
  const HRESULT made = MakeAgent(_selectionAgent, [](ZolIQelContextSpecific& context) {
    return context.CreateSelectionAgent("SelectionAgent", 0, 1, PicksOne);
  });
  if (FAILED(made)) return made;

  // The setting overrules the style asked for: when it is 0, even AttachmentPointsOfType0 becomes
  // NoAttachmentPoints, the agent takes no hot points and InitBodySelectionAgent makes no second
  // agent.
  if (!ZolReadSetting("DraftingOptions", "DrwTextOnAttachmentPtsOnly", 1))
    _selectionStyle = NoAttachmentPoints;
  if (_selectionStyle == NoAttachmentPoints) return S_OK;
  _selectionAgent->TakeHotPoints(ZolDuiAssocRefType(_selectionStyle == AttachmentPointsOfType0 ? 0 : 1));
  return S_OK;
}

HRESULT Zol2DBaseCmd::InitBodySelectionAgent()
{
  if (_selectionStyle == NoAttachmentPoints) return S_OK;
  const HRESULT made = MakeAgent(_bodySelectionAgent, [](ZolIQelContextSpecific& context) {
    return context.CreatePathElementAgent("SelectionAgent2", Zol2DBasePathElementAgent::TakesHotPoints,
                                          ZolIDuiElementAssociation::ClassName(), PicksOne | Prevaluates);
  });
  if (FAILED(made)) return made;
  _bodySelectionAgent->SetAssocRefType(ZolDuiAssocRefType(1));
  _bodySelectionAgent->SetFilter(Filter(&Zol2DBaseCmd::Filter_BodySelection));
  return S_OK;
}

void Zol2DBaseCmd::AddManipAgent(const ZolBaseUnknown_var& annotation)
{
  ZOL_ENSURE_HANDLER(annotation);
  // Old handles go before new ones come, so the command holds at most one such agent.
  RemoveManipAgent();
  const ZolVar<ZolPathElement> path = ZolTake(_factoryPath.Clone());
  _manipAgent = new ZolDrwAnnotManipAgent(path, annotation, ZolExtAnnotManipAgent::InCommand,
                                          ZolExtAnnotManipAgent::LocalUndo);
  _manipAgent->Build();
  // Owned here, while the agent just gets a pointer to it; the list must therefore outlive the
  // agent's use of it.
  _manipAgents = std::make_unique<ZolListPtrZolBaseUnknown>();
  _manipAgents->Append(_manipAgent);
  _manipAgent->SetAgentList(_manipAgents.get());
}

void Zol2DBaseCmd::RemoveManipAgent()
{
  _hadHandles = false;
  // The member is emptied first, so a second call finds nothing to remove.
  ZolDrwAnnotManipAgent* const agent = std::exchange(_manipAgent, nullptr);
  // The agent outlives this call, so it must let go of the list before the list is destroyed on
  // the next line.
  if (agent) agent->SetAgentList(nullptr);  // it lives until the turn ends
  _manipAgents = nullptr;
  if (!agent) return;
  agent->RemoveModelEventsCallback();
  agent->RequestDelayedDestruction();
}

// ---- the warning

ZolDialogState* Zol2DBaseCmd::CreateWarningStateAndAgents(const ZolString& stateName)
{
  return _warning.AddState(Action(&Zol2DBaseCmd::EnterAction_ShowDlgBox),
                           Action(&Zol2DBaseCmd::LeaveAction_HideDlgBox), stateName);
}
