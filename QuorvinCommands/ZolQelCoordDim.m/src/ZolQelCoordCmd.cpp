/*
 * Creates coordinate dimensions from picked elements and, for a single one, lets the user place it
 * with the mouse. BuildGraph reads the settings, creates the agents and links a selection state to
 * an optional position state. A pick runs ActionCreateDim, which keeps the new annotation and its
 * path; from then on the mouse filter moves that annotation. The choice between view and space
 * coordinates is shared by the bar, the contextual menu and the settings, with _coordinateType as
 * the common value.
 */
#include "ZolQelCoordCmd.h"

#include "Zol2DBasePathElementAgent.h"
#include "ZolAgentSet.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDrwContextualMenuAgent.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIPLMNavRepOccurrence.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolQelChangeRepModeFilter.h"
#include "ZolQelLeaderPositionInfos.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolSettingRepository.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolQelCoordCmd, Implementation, ZolQelAnnotCmd, "ZolNull");

static constexpr char TypeKey[] = "CoordDimType2D3D";

// ---- life

ZolQelCoordCmd::ZolQelCoordCmd() : ZolQelAnnotCmd(ClassName(), nullptr, 0, ZolExclusiveCommand)
{
  Remember(_selectionCount);
  SetUndoTitle(ZolMsgCatalog::BuildMessage(ClassName(), "UndoTitle"));
}

ZolQelCoordCmd::~ZolQelCoordCmd() = default;

ZolStatusChangeRC ZolQelCoordCmd::Activate(ZolCommand* from, ZolNotification* notification)
{
  const ZolStatusChangeRC result = ZolQelAnnotCmd::Activate(from, notification);
  if (const ZolIDrwPropTBManager_var toolbar = GetEditor())
    toolbar->SetStyleType("CoordinateDimension", "", 1);
  return result;
}

ZolStatusChangeRC ZolQelCoordCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  ZolQelAnnotCmd::Cancel(from, notification);
  const auto* const cancel = ZolSysDynamicCast<ZolStateCancelNotification>(notification);
  // Three cases follow: a single dimension cancelled by the user is undone, a single one ended in
  // another way becomes the editor's selection, and anything else is left as it is.
  const bool isSingle = _annotation && !_annotation->IsNull() && _selectionCount == 1;  // several are done
  if (isSingle && cancel && cancel->GetType() == ZolStateCancelNotification::CancelledByUser) {
    ExecuteUndoAtEnd();
    _annotation = nullptr;
  } else if (isSingle) {
    ZolSktEditorToolbox::EmptyEditorSO(GetEditor());
    ZolSktEditorToolbox::PutElemInEditorSO(GetEditor(), _annotation, ZolQeuEditorToolbox::SelectedSet,
                                           ZolQeuEditorToolbox::Add);
  }
  if (const ZolIDrwPropTBManager_var toolbar = GetEditor()) toolbar->SetStyleType("", "", 1);
  return ZolStatusChangeDone;
}

// ---- graph

void ZolQelCoordCmd::ReadSettings()
{
  ZolSettingRepository* const settings = GetRepository();
  ZOL_ENSURE_PTR(settings);
  if (Is3DAllowed()) {
    // InSpace holds when the repository has no stored value, and it also replaces a stored value
    // that is neither of the two types.
    int type = InSpace;
    settings->ReadAttr(TypeKey, &type);
    ZOL_CHECK_TRUE(type == InView || type == InSpace, type = InSpace);
    _coordinateType = static_cast<CoordinateType>(type);
  }
  // The setting is read as an int, so the flag goes through a local variable and any value but
  // zero turns sketching on.
  int isSketching = _isSketching;
  settings->ReadAttr("DimSketch", &isSketching);
  _isSketching = isSketching != 0;
  settings->ReadAttr("DimLinePosValue", &_offset);
}

void ZolQelCoordCmd::CreateAgents()
{
  typedef ZolQelCoordCmd Self;
  _firstAgent = CreateFirstSelectionAgent();
  _secondAgent = CreateSecondSelectionAgent();
  ZOL_ENSURE_PTR(_secondAgent);
  // The first agent is optional and may be null, while the second one is required.
  for (Zol2DBasePathElementAgent* const agent : {_firstAgent.Get(), _secondAgent.Get()})
    if (agent) agent->SetFilter(Filter(&Self::FilterSelection));
  _indicationAgent = new ZolIndicationAgent("ZolDimCoordIndicationAgent", Picks | NoUndoStep);
  _indicationAgent->SetFilter(Filter(&Self::FilterMouseTracking));
  unsigned int behavior = 0x1a;
  _recognitionAgent = CreateRecognitionAgent(behavior);

  // Groups the agents that take an element, so that the outer set can join one pick with the
  // indicated point.
  _selectionAgents = new ZolAgentSet("SelectionAgentSet", Highlights);
  if (AuthorizeSwitchFromVisuToEditMode()) {
    _workModeAgent = new ZolPathElementAgent("WorkModeAgent", ZolIPLMNavRepOccurrence::ClassName(), Picks);
    constexpr unsigned Edition = 2;
    _workModeAgent->SetFilter(ZolTake(new ZolQelChangeRepModeFilter(Edition)));
    _selectionAgents->AddAgent(_workModeAgent);
  }
  if (_firstAgent) _selectionAgents->AddAgent(_firstAgent);
  _selectionAgents->AddAgent(_secondAgent);
  // A click on an element tells the point too.
  _agents = new ZolAgentSet("AgentSet", EveryMember);
  if (_recognitionAgent) _agents->AddAgent(_recognitionAgent);
  _agents->AddAgent(_indicationAgent);
  _agents->AddAgent(_selectionAgents);

  if (Is3DAllowed()) {
    _typeBar.Create("_pSwitchCmdAgent", "_pSwitchCmdAgent");
    ZOL_CHECK_TRUE(_typeBar, return RequestDelayedDestruction());
    _typeBar.Add("_iType2D", InView);
    _typeBar.Add("_iType3D", InSpace);
    // The bar gets the type read from the settings before it is added to the editor, so it first
    // appears with the right choice.
    _typeBar.SetValue(_coordinateType);
    GetEditor()->GetSDO()->AddElement(_typeBar);
  }
  _menuAgent = new ZolDrwContextualMenuAgent("CtxMenuAgent", NoUndoStep, ZolOwnedCommand);
}

void ZolQelCoordCmd::BuildGraph()
{
  typedef ZolQelCoordCmd Self;
  SetBehavior(0x10040);
  ReadSettings();
  CreateAgents();
  // CreateAgents can leave early, for instance when the type bar can't be created, and the menu
  // agent is made last. No states are built on a partial set.
  if (!_agents || !_menuAgent) return;
  AddCSOClient(_secondAgent);

  ZolDialogState* const selection = GetInitialState("selectionState");
  if (_typeBar) selection->AddDialogAgent(_typeBar);
  selection->AddDialogAgent(_menuAgent);
  selection->AddDialogAgent(_agents);
  ZolDialogState* const position = AddDialogState("positionState");
  position->SetEnterAction(Action(&Self::EnterAction_InitializePositionManager));
  position->SetLeaveAction(Action(&Self::LeaveAction_RemoveLeaderPreview));
  position->AddDialogAgent(_indicationAgent);

  // With sketching on, a new dimension leads to the position state; otherwise the null state ends
  // the command right after creation.
  ZolDialogState* const created = _isSketching ? position : nullptr;
  // Changing the type loops back to the selection, so the user can switch before picking anything.
  if (_typeBar)
    AddTransition(selection, selection, IsOutputSetCondition(_typeBar), Action(&Self::ActionChangeType));
  if (_firstAgent)
    AddTransition(selection, created, IsOutputSetCondition(_firstAgent), Action(&Self::ActionCreateDim));
  AddTransition(selection, created, IsOutputSetCondition(_secondAgent), Action(&Self::ActionCreateDim));
  if (_isSketching) AddTransition(position, nullptr, IsOutputSetCondition(_indicationAgent));
}

// ---- the dimensions

Zol2DBasePathElementAgent* ZolQelCoordCmd::GetValuedAgent() const
{
  // The first agent wins when both have a value.
  for (Zol2DBasePathElementAgent* const agent : {_firstAgent.Get(), _secondAgent.Get()})
    if (agent && agent->IsOutputSet()) return agent;
  return nullptr;
}

std::optional<ZolMathPoint2D> ZolQelCoordCmd::GetIndicatedPoint() const
{
  // The point is the one FilterMouseTracking last converted to sheet coordinates, not the raw
  // value of the agent.
  return _indicationAgent->IsOutputSet() ? std::optional(_posInSheet) : std::nullopt;
}

unsigned char ZolQelCoordCmd::ActionCreateDim(void*)
{
  ZOL_CHECK_PTR(_secondAgent && _indicationAgent, return false);
  // The type is saved at creation, so the next command starts with it through ReadSettings.
  if (_typeBar) {
    const int type = _typeBar.GetValue().value_or(InSpace);
    if (ZolSettingRepository* const settings = GetRepository()) {
      settings->WriteAttr(TypeKey, &type);
      settings->SaveRepository();
    }
  }
  // Counted before the creation, because both the end of this action and Cancel decide by it. No
  // valued agent counts as zero.
  _selectionCount = GetValuedAgent() ? GetValuedAgent()->GetNbElementInSO() : 0;
  ZolIDftCoordDimension_var dimension;
  ZolPathElement path;
  if (FAILED(GenerateCoordDim(dimension, path)))
    ZolCheckFailed("BOOL IS FALSE", "Coordinate dimension creation failed");
  // A failed creation is reported but doesn't return: whether an annotation exists decides the
  // result. The path is kept because mouse positions are converted into it later.
  _annotation = dimension;
  _factoryPath = path;
  if (!_annotation) return false;  // the user may pick something else
  // Several dimensions can't be placed with one mouse position, so the command ends even when
  // sketching is on.
  if (_selectionCount > 1) RequestDelayedDestruction();
  return true;
}

// ---- the place of a single one

ZolPathElement* ZolQelCoordCmd::GetPathElementForPositionManager()
{
  typedef ZolQelLeaderPositionInfos Options;
  ZolPathElement* const path = GetPathElementOfCreatedAnnot(_annotation);
  ZOL_CHECK_PTR(path, return nullptr);
  // The position options travel with the path as a brother of the annotation, where the position
  // manager can find them.
  path->AddBrotherElement(
      ZolTake(new ZolQelAnnotWithLeadersPositionInfos(Options::SnapOnReference | Options::TurnBody, 0)),
      _annotation);
  return path;
}

unsigned char ZolQelCoordCmd::FilterMouseTracking(ZolDialogAgent*, void*)
{
  ZolPathElement activeView;
  ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), activeView);
  _posInSheet = _indicationAgent->GetValue();
  // Without an active view the path is empty and the value is used as it is.
  if (activeView.GetSize()) ZolQozCoordConverter(&activeView).LeafToTop(_posInSheet);

  const int modifiers = _indicationAgent->GetModifier();
  constexpr int Control = 4;
  // Control reverses the sketching setting: with sketching on, the dimension follows the mouse
  // until Control is held. Before a dimension exists, only the point is recorded. The filter
  // returns true in either case, so the indication itself is never refused.
  if (!_annotation || !_positionMng || _isSketching == ((modifiers & Control) != 0)) return true;
  ZolMathPoint2D position = _posInSheet;
  // Goes back down through the path the dimension was created with, which need not be that of the
  // active view.
  ZolQozCoordConverter(&_factoryPath).TopToLeaf(position);
  PositionAnnotationWithLeader(position, modifiers, 0, nullptr);
  return true;
}

unsigned char ZolQelCoordCmd::LeaveAction_RemoveLeaderPreview(void*)
{
  HideSnapLeaderPreview();
  return true;
}

void ZolQelCoordCmd::ShowWork()
{
  ZolQelAnnotCmd::ShowWork();
  // The bar is set again from the member, so that it shows the current type when the command comes
  // back.
  _typeBar.SetValue(_coordinateType);
}

// ---- in the view or in space

unsigned char ZolQelCoordCmd::ActionChangeType(void*)
{
  ZOL_CHECK_PTR(_typeBar, return false);
  _coordinateType = static_cast<CoordinateType>(_typeBar.GetValue().value_or(InSpace));
  return true;
}

void* ZolQelCoordCmd::SendCommandSpecificObject(const char* className, ZolNotification* notification)
{
  const auto* const click = dynamic_cast<const ZolContext*>(notification);
  ZolDlgContextualMenu* const menu = click ? click->GetContextualMenu() : nullptr;
  // Requests for another class, or without a contextual menu in the notification, go to the base
  // class.
  if (ZolString(className) != ZolDlgContextualMenu::ClassName() || !menu)
    return ZolQelAnnotCmd::SendCommandSpecificObject(className, notification);
  const auto add = [&](const char* name, const char* type, const char* icon, CoordinateType shown) {
    const ZolString catalog = GetCatalog();
    const ZolUnicodeString title =
        ZolMsgCatalog::BuildMessage(catalog, catalog + "._pSwitchCmdAgent." + type + ".Title");
    ZolDlgCheckItem* const item = ZolAddCheckItem(menu, name, title, _coordinateType == shown, this,
                                                  &ZolQelCoordCmd::ContextChangeSwitch);
    item->SetIconName(icon);
    // The entry for space coordinates stays visible but is disabled where 3D isn't allowed.
    if (!Is3DAllowed() && shown == InSpace) item->SetSensitivity(ZolDlgDisable);
  };
  add("2DCoordinates", "_iType2D", "I_DrwDimCoordType2D", InView);
  add("3DCoordinates", "_iType3D", "I_DrwDimCoordType3D", InSpace);
  return menu;
}

void ZolQelCoordCmd::ContextChangeSwitch(ZolCommand*, ZolNotification*, void* item)
{
  const auto* const chosen = static_cast<const ZolDlgCheckItem*>(item);
  // An item that has just been unchecked is ignored, so only the newly checked one sets the type.
  if (!_typeBar || chosen->GetState() != ZolDlgCheck) return;
  // The name must stay the same as the one given to the item in SendCommandSpecificObject; any
  // other name means InView.
  _coordinateType = chosen->GetName() == "3DCoordinates" ? InSpace : InView;
  _typeBar.SetValue(_coordinateType);
}
