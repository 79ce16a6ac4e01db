/*
 * Runs the interactive steps that turn a picked chamfer and one or two bounding lines into a
 * dimension, then lets the user place it. The conditions of the transitions test what the agents
 * picked, and their actions store the picks and build the dimension through MakeDimension. A new
 * result goes in through ReplaceDimension, which hides the work on the old dimension, deletes it
 * and shows the new one. HideWork and ShowWork also run when the command is left and resumed, so
 * the picks and the dimension outlast the manipulator, which is rebuilt each time. The toolbar spy
 * must exist before any of this and is therefore made in Activate.
 */
#include "ZolChamferDimCmdAdapter.h"

#include "Zol2DPointIndication.h"
#include "ZolAgentSet.h"
#include "ZolAnnSelection.h"
#include "ZolChamferFaces.h"
#include "ZolDftModelToolbox.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDimAgentExt.h"
#include "ZolDrwChamferDimPickAgent.h"
#include "ZolDrwChamferDimRecognitionAgent.h"
#include "ZolDrwContextualMenuAgent.h"
#include "ZolDrwCoordConverter.h"
#include "ZolDrwToolbarSpy.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnFactory.h"
#include "ZolIDrawItem.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIQelContextSpecific.h"
#include "ZolModelGuard.h"
#include "ZolMsgCatalog.h"
#include "ZolPickPath.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolChamferDimCmdAdapter, Implementation, ZolStateCommand, "ZolNull");
ZOL_REGISTER(ZolDrwChamferDimCmd, Implementation, ZolChamferDimCmdAdapter, "ZolNull");
// Only the drawing command gets a factory: its base leaves GetRepositoryName pure virtual and
// cannot be created by itself.
ZOL_FACTORY(ZolDrwChamferDimCmd);

ZolChamferDimCmdAdapter::ZolChamferDimCmdAdapter() : ZolStateCommand("ZolDrwChamferDimCmdImpl")
{
  Need(_chamfer.path, _reference1.path, _reference2.path, _dimension);
  Remember(_chamfer.point, _reference1.point, _reference2.point);
}

ZolChamferDimCmdAdapter::~ZolChamferDimCmdAdapter() = default;

ZolIView_var ZolChamferDimCmdAdapter::GetView() const
{
  // Once a chamfer is picked its own view counts, even if another view becomes active.
  // CheckReference compares the view of a reference with this one, so all lines of a dimension
  // come from a single view.
  if (_chamfer.path) return _chamfer.path->FindElement(ZolIView::ClassId());
  const ZolIView_var view = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIView>(GetEditor());
  ZOL_CHECK_HANDLER(view, return {});
  return view;
}

ZolQelSettingsLocation ZolChamferDimCmdAdapter::GetSettingsLocation() const
{
  return ZolQelSettingsToolbox::GetSettingsLocation(GetView());
}

// ---- the graph

void ZolChamferDimCmdAdapter::BuildGraph()
{
  SetBehavior(0x10000);
  // No chamfer is picked at this time, so the settings come from the active view. They must be
  // read before the agents and transitions are made, because _detectsChamfers decides about both.
  const ZolQelSettingsLocation location = GetSettingsLocation();
  ZolQelSettingsToolbox::ReadDimSketcherMode(location, _sketcherMode);
  ZolQelSettingsToolbox::ReadDimSnapBetSymbols(location, _snapsBetweenSymbols);
  ZolQelSettingsToolbox::ReadDimSnapOnGrid(location, _snapsOnGrid);
  ZolQelSettingsToolbox::ReadDimDetectChamfer(location, _detectsChamfers);
  CreateAgents();
  // The bars must be filled before AddTransitions, which puts them into the states as agents.
  CreateBar(_formatBar, FormatBar);
  CreateBar(_representationBar, RepresentationBar);
  RefreshSDOAgents();
  AddTransitions();
}

void ZolChamferDimCmdAdapter::CreateAgents()
{
  _menuAgent = new ZolDrwContextualMenuAgent("CtxMenuAgent", NoUndoStep, ZolOwnedCommand);
  _moveIndication = new Zol2DPointIndication;
  _moveIndication->SetMoveMode();
  _moveIndication->SetBehavior(NoUndoStep);
  _endIndication = new Zol2DPointIndication;
  _endIndication->SetBehavior(NoUndoStep | Picks | Prevaluates);

  _chamferAgent = new ZolDrwChamferDimPickAgent("ElemAgent");
  // The reference agents get the addresses of the paths, not their present values, which are still
  // empty here. So the first reference is judged by the chamfer picked later, and the second by
  // the chamfer and the first reference.
  _reference1Agent = new ZolDrwChamferDimPickAgent("BaseElem1Agent", &_chamfer.path);
  _reference2Agent = new ZolDrwChamferDimPickAgent("BaseElem2Agent", &_chamfer.path, &_reference1.path);
  _firstSelection = new ZolAgentSet("FirstSelectionAgentSet", EveryMember);
  _firstSelection->AddAgent(_chamferAgent);
  // When detection is off this agent stays null, so every use of it elsewhere is guarded by a
  // test.
  if (_detectsChamfers) {
    _recognitionAgent = new ZolDrwChamferDimRecognitionAgent("ChamferRecognition", *_chamferAgent);
    _firstSelection->AddAgent(_recognitionAgent);
  }
  _dimensionAgent =
      new ZolPathElementAgent("BaseChamferAgent", ZolIDrwDimDimension::ClassName(), PicksOne | NoUndoStep);
}

// Builds two parallel branches, State2_2d to State3_2d for drawn lines and State2_3d to State3_3d
// for generated edges, which meet again in State4. The two branches share agents and actions; they
// differ in when a dimension can exist, and so in where it can be placed.
void ZolChamferDimCmdAdapter::AddTransitions()
{
  typedef ZolChamferDimCmdAdapter Self;
  // A chamfer that is drawn needs one reference, one of a part needs both.
  ZolDialogState* const chamfer = GetInitialState("State1");
  ZolDialogState* const first2d = _beforeFirstLine[0] = AddDialogState("State2_2d");
  ZolDialogState* const first3d = _beforeFirstLine[1] = AddDialogState("State2_3d");
  ZolDialogState* const second2d = AddDialogState("State3_2d");
  ZolDialogState* const second3d = AddDialogState("State3_3d");
  ZolDialogState* const placing = AddDialogState("State4");

  const auto isSet = [this](ZolDialogAgent* agent) { return IsOutputSetCondition(agent); };
  const auto picks = [&](ZolDialogAgent* agent, const ZolCommandMethod& check) {
    return AndCondition(isSet(agent), Condition(check));
  };
  chamfer->AddDialogAgent(_firstSelection);
  first2d->AddDialogAgent(_reference1Agent);
  first3d->AddDialogAgent(_reference1Agent);
  second2d->AddDialogAgent(_reference2Agent);
  second3d->AddDialogAgent(_reference2Agent);
  placing->AddDialogAgent(_dimensionAgent);

  // clang-format off
  //            from      to        when                                                    then
  AddTransition(chamfer,  first2d,  picks(_chamferAgent,    &Self::CheckChamfer_2d),        Action(&Self::SetChamfer));
  AddTransition(chamfer,  first3d,  picks(_chamferAgent,    &Self::CheckChamfer_3d),        Action(&Self::SetChamfer));
  AddTransition(first2d,  second2d, picks(_reference1Agent, &Self::CheckBaseElem1),         Action(&Self::SetReference1));
  AddTransition(first3d,  second3d, picks(_reference1Agent, &Self::CheckBaseElem1),         Action(&Self::SetReference1));
  // For a drawn chamfer this second reference is optional: a dimension from the first one exists
  // already, and picking another line replaces it with one made from all three.
  AddTransition(second2d, placing,  picks(_reference2Agent, &Self::CheckBaseElem2),         Action(&Self::SetReference2));
  AddTransition(second3d, placing,  picks(_reference2Agent, &Self::CheckBaseElem2),         Action(&Self::SetReference2));
  // clang-format on

  std::vector<ZolDialogState*> following{second2d, placing};
  // With detection a dimension may exist right after the chamfer is picked, so placing it must be
  // possible before any reference is. State3_3d is left out in either case, because SetReference1
  // has just removed the dimension there and the second edge is still needed.
  if (_detectsChamfers) following.insert(following.end(), {first2d, first3d});
  for (ZolDialogState* const state : following) {
    state->AddDialogAgent(_endIndication);
    state->AddDialogAgent(_moveIndication);
    AddTransition(state, state, isSet(_moveIndication), Action(&Self::SetLocation)->SetNoUndo());
    // As long as no chamfer is recognised there is nothing to place.
    AddTransition(state, nullptr, picks(_endIndication, &Self::HasDimension), Action(&Self::PutInCSO));
  }
  // The bars and the menu work in all six states. A choice leads back to the same state, so it
  // never disturbs the sequence of picks.
  for (ZolDialogState* const state : {chamfer, first2d, first3d, second2d, second3d, placing}) {
    for (ZolDialogAgent* agent :
         std::initializer_list<ZolDialogAgent*>{_formatBar, _representationBar, _menuAgent})
      state->AddDialogAgent(agent);
    AddTransition(state, state, isSet(_formatBar), Action(&Self::Action_Format)->SetNoUndo());
    AddTransition(state, state, isSet(_representationBar), Action(&Self::Action_Rep)->SetNoUndo());
  }
}

// ---- start and end

ZolStatusChangeRC ZolChamferDimCmdAdapter::Activate(ZolCommand*, ZolNotification*)
{
  // The spy survives Desactivate and is dropped in Cancel, so a resumed command goes on with the
  // same one. It has to be there before ShowWork, which hands it the dimension.
  if (!_toolbar) _toolbar = ZolTake(new ZolDrwToolbarSpy(GetEditor()));
  if (const ZolIDrwPropTBManager_var toolbar = GetEditor()) toolbar->SetStyleType("ChamferDimension", "", 1);
  ShowWork();  // after another command that ran on top
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolChamferDimCmdAdapter::Desactivate(ZolCommand* from, ZolNotification* notification)
{
  HideWork();
  return ZolStateCommand::Desactivate(from, notification);
}

ZolStatusChangeRC ZolChamferDimCmdAdapter::Cancel(ZolCommand*, ZolNotification* notification)
{
  const auto* const cancel = dynamic_cast<ZolStateCancelNotification*>(notification);
  ZOL_CHECK_PTR(cancel, return ZolStatusChangeFailed);
  // Only a cancel by the user takes back what the command did; after a normal end the dimension
  // stays.
  if (cancel->GetType() == ZolStateCancelNotification::CancelledByUser) ExecuteUndoAtEnd();
  // This has to come before _toolbar is cleared, because HideWork still calls it when there is a
  // manipulator.
  HideWork();
  // After a normal end the selection is left alone, since PutInCSO has just put the finished
  // dimension there.
  if (cancel->GetType() != ZolStateCancelNotification::NormalEnd)
    ZolSktEditorToolbox::EmptyEditorSO(GetEditor());
  _toolbar = nullptr;
  if (const ZolIDrwPropTBManager_var toolbar = GetEditor()) toolbar->SetStyleType("", "", 1);
  return ZolStatusChangeDone;
}

void ZolChamferDimCmdAdapter::HideWork()
{
  if (_recognitionAgent) _recognitionAgent->Forget();
  // A manipulator exists only after ShowWork has found a dimension, so this test also covers the
  // uses of _toolbar and _dimension below. A second call in a row does nothing more here.
  if (!_manipulator) return;
  _manipulator = nullptr;
  _toolbar->Forget(_dimension);
  if (_sketcherMode && !_dimension->IsNull()) ZolDftVisPropertiesToolbox::SetPickMode(_dimension, 1, 1);
}

// Rebuilds everything visible from the stored picks and the dimension. It expects HideWork to have
// run since the last time, as ReplaceDimension and Desactivate see to.
void ZolChamferDimCmdAdapter::ShowWork()
{
  ZolSktEditorToolbox::EmptyEditorSO(GetEditor());
  for (const Pick* const pick : {&_chamfer, &_reference1, &_reference2})
    if (pick->path) GetEditor()->GetCSO()->AddElement(pick->path);
  RefreshSDOAgents();
  // Where the chamfer was not recognised there is nothing to place yet.
  const ZolUnicodeString prompt = ZolMsgCatalog::BuildMessage(
      "ZolChamferDimCmdAdapter", "ZolChamferDimCmdAdapter.MessageBeforeFirstLine");
  // Both states get the same text, whichever branch is taken. It is emptied when a recognised
  // chamfer already has its dimension, as picking a first line is then no longer required.
  for (ZolDialogState* const state : _beforeFirstLine)
    state->SetMessage(_dimension ? ZolUnicodeString() : prompt);
  if (!_dimension) return;

  typedef ZolDimAgentExt Agent;
  constexpr std::uint64_t FollowsToolbar = 1ull << 12;
  std::uint64_t style = Agent::ChangeFunnel | Agent::OrientValue | Agent::RestoreValue | FollowsToolbar;
  // Without the sketcher mode the dimension stays put unless Control is held, so the user gets
  // handles to drag it by.
  if (!_sketcherMode)
    style |= Agent::DragDimLine | Agent::DragValue | Agent::InvertSymbols | Agent::Drag2dPart;
  // The mask binds tighter than the assignment: it removes MoveLeader from the handles of the
  // settings only and leaves the bits collected above as they are.
  style |= Agent::ReadCreationHandles(GetSettingsLocation()) & ~Agent::MoveLeader;
  const ZolIQelContextSpecific_var context = GetView();
  ZOL_ENSURE_HANDLER(context);
  _manipulator = dynamic_cast<Agent*>(
      context->CreateDimManipAgent(nullptr, _dimension->GetImpl(), style, Agent::InCommand));
  ZOL_ENSURE_PTR(_manipulator);
  _manipulator->SetFather(this);
  _manipulator->Build(nullptr);
  if (FollowsMouse(0)) _manipulator->HideHandles();  // they would lie in its way
  _toolbar->Follow(_dimension);
}

// ---- what can be picked

/** False where a view is locked or must be updated before; the user is told of the latter. */
bool ZolChamferDimCmdAdapter::CanBeDimensioned(const ZolPathElement& path)
{
  constexpr int ForChamfers = 6;
  int isUpToDate = 1, isForced2D = 1;
  // When 2D is forced the check for an outdated view is skipped and isUpToDate keeps its 1, so
  // only a lock can still refuse the view.
  ZolQelSettingsToolbox::ReadDimForce2D(ZolQelSettingsDrafting, isForced2D);
  if (!isForced2D) ZolDfuDSVToolbox::NotifyIfViewIsNotUpToDate(ForChamfers, &path, isUpToDate);
  return isUpToDate && !ZolDfuDSVToolbox::IsLocked(path.FindElement(ZolIView::ClassId()));
}

bool ZolChamferDimCmdAdapter::CheckChamfer(bool isGenerated)
{
  const ZolPathElement* const path = _chamferAgent->GetValue();
  // A leaf that is a ZolIDrawItem is a generated edge. A drawn line tested for the 3D branch gives
  // false != true and is refused here, before CanBeDimensioned could notify the user on behalf of
  // the wrong branch.
  if (!path || (ZolIDrawItem_var(path->GetLeafElement()) != nullptr) != isGenerated) return false;
  return path->FindElement(ZolIView::ClassId()) && CanBeDimensioned(*path);
}

// Accepts a line that differs from those picked before and lies in the view of the chamfer. The
// other picks must have a path, as it is dereferenced without a test.
bool ZolChamferDimCmdAdapter::CheckReference(ZolDrwChamferDimPickAgent& agent,
                                             std::initializer_list<const Pick*> others)
{
  const ZolPathElement* const path = agent.GetValue();
  if (!path) return false;
  const ZolBaseUnknown_var line = path->GetLeafElement();
  const bool isOther =
      std::ranges::none_of(others, [&](const Pick* pick) { return line == pick->path->GetLeafElement(); });
  return isOther && GetView() == path->FindElement(ZolIView::ClassId()) && CanBeDimensioned(*path);
}

unsigned char ZolChamferDimCmdAdapter::CheckBaseElem1(void*)
{
  return CheckReference(*_reference1Agent, {&_chamfer});
}

unsigned char ZolChamferDimCmdAdapter::CheckBaseElem2(void*)
{
  return CheckReference(*_reference2Agent, {&_chamfer, &_reference1});
}

// ---- the steps

ZolChamferDimCmdAdapter::Pick ZolChamferDimCmdAdapter::GetPick(const ZolPathElementAgent& agent) const
{
  // The path is copied so that the pick does not change with the agent's next value. The agent
  // must hold a value here.
  Pick pick{ZolTake(new ZolPathElement(*agent.GetValue())), {}};
  const auto* const picked = ZolSysDynamicCast<ZolGraphicElementIntersection>(
      pick.path->FindElement(ZolGraphicElementIntersection::ClassId()));
  // Without an intersection in the path the line still counts, but its point keeps its initial
  // value.
  if (!picked) return pick;
  pick.point.Set(picked->GetPoint().GetX(), picked->GetPoint().GetY());
  // The intersection is given on the sheet, while a Pick keeps its point in view coordinates, like
  // those of the recognition agent.
  ZolDrwCoordConverter(pick.path->FindElement(ZolIView::ClassId())).SheetToView(pick.point);
  return pick;
}

void ZolChamferDimCmdAdapter::SetChamfer()
{
  // The chamfer has to be stored first, because MakeDimension takes the view from it.
  _chamfer = GetPick(*_chamferAgent);
  Pick references[2];
  // The references are copied now, since ReplaceDimension below calls HideWork, which makes the
  // agent forget them.
  if (_recognitionAgent && _recognitionAgent->GetReference1Path()) {
    references[0] = {_recognitionAgent->GetReference1Path(), _recognitionAgent->GetReference1Point()};
    references[1] = {_recognitionAgent->GetReference2Path(), _recognitionAgent->GetReference2Point()};
  }
  // Without them the user picks them himself.
  const ZolIDrwDimDimension_var dimension =
      references[0].path ? MakeDimension({&_chamfer, &references[0], &references[1]}) : nullptr;
  // Recognised references are kept only if a dimension came out of them. Otherwise no error is
  // raised: ReplaceDimension gets null, and ShowWork prompts for the first line.
  if (dimension) _reference1 = references[0], _reference2 = references[1];
  ReplaceDimension(dimension);
}

unsigned char ZolChamferDimCmdAdapter::SetReference1(void*)
{
  const Pick first = GetPick(*_reference1Agent);
  // A drawn chamfer can be dimensioned from one reference at once; the empty second pick tells
  // CreateChamfDim that there is none.
  if (!ZolIDrawItem_var(_chamfer.path->GetLeafElement())) return CreateChamfDim(first, {});
  _reference1 = first;
  // The user is choosing his own references for a generated edge, so a recognised second one must
  // go, along with the dimension made from it. Otherwise ShowWork would still select it.
  _reference2 = {};
  ReplaceDimension(nullptr);
  return 1;
}

unsigned char ZolChamferDimCmdAdapter::SetReference2(void*)
{
  return CreateChamfDim(_reference1, GetPick(*_reference2Agent));
}

bool ZolChamferDimCmdAdapter::CreateChamfDim(const Pick& first, const Pick& second)
{
  std::vector<const Pick*> picks{&_chamfer, &first};
  if (second.path) picks.push_back(&second);
  const ZolIDrwDimDimension_var dimension = MakeDimension(picks);
  // Nothing has been changed up to here, so the former references and dimension remain valid
  // together.
  if (!dimension) {
    ZolDrwError::Raise("CreateProposalDimension_CreateDimension", "VelmoraCommandsErrorCatalog", 1);
    return false;
  }
  // The references must be stored before ReplaceDimension, whose ShowWork puts them into the
  // selection.
  _reference1 = first;
  _reference2 = second;
  ReplaceDimension(dimension);
  return true;
}

// Expects the chamfer first, then one or two references, and no more than the three entries of
// edges. It changes no member; a null result leaves the decision to the caller.
ZolIDrwDimDimension_var ZolChamferDimCmdAdapter::MakeDimension(std::vector<const Pick*> picks) const
{
  const ZolIView_var view = GetView();
  const ZolIAnnFactory_var factory = view;
  ZOL_CHECK_HANDLER(factory, return {});

  // Entries without a pick, or with a drawn line, stay null, and a single null rules out measuring
  // by faces. With a chamfer and one reference edges[2] is null, so both lines are taken as they
  // are drawn.
  std::array<ZolIDrawItem_var, 3> edges;
  for (std::size_t i = 0; i < picks.size(); ++i) edges[i] = picks[i]->path->GetLeafElement();
  std::vector<ZolBaseUnknown_var> faces;
  if (ZolGetEdgeMeasuring(view) == ZolEdgesByFaces &&
      std::ranges::all_of(edges, [](const auto& edge) { return !!edge; })) {
    faces = ZolFindChamferFaces(edges, view);
    if (faces.empty()) return {};
  }

  // Two lists are needed: owned keeps the selections alive until the factory call is over, and
  // selections holds the plain pointers the call takes.
  std::vector<std::unique_ptr<ZolAnnSelection>> owned;
  std::vector<ZolAnnSelection*> selections;
  for (std::size_t i = 0; i < picks.size(); ++i) {
    const ZolBaseUnknown_var line = picks[i]->path->GetLeafElement();
    constexpr auto Configuration = ZolAnnConfiguration::AnnBSFConfig;
    constexpr int OnFace = 1, InDrawing = 2;
    if (!faces.empty()) {
      // Faces come in the order of the edges, so faces[i] belongs to picks[i]. Here the picked
      // point is passed on; for a line taken as drawn it is not.
      owned.push_back(std::make_unique<ZolAnnSelection>(faces[i], line, &picks[i]->point, ZolAnnInfo(OnFace),
                                                        Configuration));
    } else {
      auto selection =
          std::make_unique<ZolAnn3D2DSelection>(view, line, nullptr, ZolAnnInfo(InDrawing), Configuration);
      selection->FormatReliantData(ZolDrwDimMeasureOnElement);
      owned.push_back(std::move(selection));
    }
    selections.push_back(owned.back().get());
  }
  return ZolGuardModel([&]() -> ZolIDrwDimDimension_var {
    return ZolTake(factory->CreateDimension(ZolDrwDimChamfer, selections.data(),
                                            static_cast<int>(selections.size()), nullptr,
                                            ZolDrwDimMeasureOnElement, ZolDrwDimRepLinear, nullptr, 1, 0));
  });
}

void ZolChamferDimCmdAdapter::ReplaceDimension(const ZolIDrwDimDimension_var& dimension)
{
  // The order matters: the toolbar captures from the old dimension while it still exists, and
  // HideWork needs it too, so deletion comes only after both. A null dimension is allowed and
  // merely removes the old one.
  _toolbar->Capture(_dimension);
  HideWork();
  if (_dimension) ZolDftModelToolbox::DeleteSpec(_dimension);
  _dimension = dimension;
  if (_dimension) {
    _toolbar->Attach(_dimension, ZolDrwToolbarSpy::Alone);
    _toolbar->Apply(_dimension);
    // These act on _dimension, so they can run only after it has been replaced.
    Action_Format(nullptr);
    Action_Rep(nullptr);
  }
  ShowWork();
}

// ---- the place

bool ZolChamferDimCmdAdapter::FollowsMouse(int keys) const
{
  // Control reverses the mode. With _sketcherMode 1 the dimension follows without a key and stops
  // while Control is held; with 0 it follows only while Control is held.
  return ((keys & ZolMouseEvent::Control) != 0) != (_sketcherMode != 0);
}

void ZolChamferDimCmdAdapter::SetLocation()
{
  const int keys = _moveIndication->GetModifier();
  const bool inverts = keys & ZolMouseEvent::Shift;
  const ZolMathPoint2D mouse(_moveIndication->GetX(), _moveIndication->GetY());
  // In the states before the first reference the mouse may move while no chamfer was recognised,
  // and then there is nothing to drag.
  if (!_manipulator) return;
  if (!FollowsMouse(keys)) {
    _manipulator->ShowHandles();
    return;
  }
  _manipulator->HideHandles();
  // Shift reverses both snaps. With the initial values, symbols 1 and grid 0, a plain move snaps
  // the value but not to the grid; with Shift it is the other way round.
  _manipulator->DragLdc(
      ZolDrwDimMoveDimLine, mouse,
      {.snapsOnGrid = inverts != (_snapsOnGrid != 0), .snapsValue = inverts != (_snapsBetweenSymbols != 0)});
}

void ZolChamferDimCmdAdapter::PutInCSO()
{
  // The picked lines give way to the dimension, which is then the only thing selected.
  // HasDimension guards the transition, so _dimension is set here.
  ZolSktEditorToolbox::EmptyEditorSO(GetEditor());
  ZolSktEditorToolbox::PutElemInEditorSO(GetEditor(), _dimension->GetImpl(), ZolQeuEditorToolbox::SelectedSet,
                                         ZolQeuEditorToolbox::Add);
}
