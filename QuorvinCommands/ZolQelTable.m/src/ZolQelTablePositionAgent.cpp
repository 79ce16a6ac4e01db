/*
 * Lets the user show where a table goes, by picking an element the style allows or by indicating a
 * point. BuildGraph creates the agents, and AddTransitions ties each to a condition on the place
 * and to an action that stores the pick. The action turns it into an Acquisition in the
 * coordinates of the container, then rearms the agents for the next pick. Picked paths go to
 * _targets and results to _acquisitions, index by index, while a point adds an acquisition alone.
 * The command reads the results through the GetListOf methods.
 */
#include "ZolQelTablePositionAgent.h"

#include "IDMLine2D.h"
#include "Zol2DBasePathElementAgent.h"
#include "Zol2DPointIndication.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwTable.h"
#include "ZolIQelContextSpecific.h"
#include "ZolPickPath.h"
#include "ZolQelCursorDefinition.h"
#include "ZolQelTableCreationToolbox.h"
#include "ZolQelTablePositionNotifs.h"
#include "ZolQelViewEditability.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolTableHold.h"

ZOL_REGISTER(ZolQelTablePositionAgent, Implementation, ZolStateCommand, "ZolNull");

ZolQelTablePositionAgent::ZolQelTablePositionAgent(const ZolString& name, unsigned int style)
    : ZolStateCommand(name, NoUndoStep, ZolOwnedCommand), _style(style)
{
  ZolQelCursorDefinition::SetDefaultCursor(this, CursorCross);
  const auto hasBoth = [style](unsigned a, unsigned b) { return (style & a) && (style & b); };
  // TakesLines and TakesOthers share _lineOrOtherAgent, so a style may hold only one of them. The
  // other two differ in whether the agent of tables takes earlier selections.
  ZOL_ENSURE_TRUE(!hasBoth(TakesLines, TakesOthers) && !hasBoth(TakesSelected, TakesSelectedButTables));
  _targets = ZolTake(new ZolSO);
}

ZolQelTablePositionAgent::~ZolQelTablePositionAgent() = default;

// Keeps a clone, not the caller's path. Once set, it replaces the working view for points, and the
// factory of the picked element as target in GetTargetConverter. A null view leaves the former one
// in place.
HRESULT ZolQelTablePositionAgent::SetPathOfView(ZolPathElement* view)
{
  ZOL_CHECK_PTR(view, return E_UNEXPECTED);
  _viewPath = ZolTake(view->Clone());
  return S_OK;
}

void ZolQelTablePositionAgent::SetAssocRefType(ZolDuiAssocRefType type)
{
  _assocRefType = type;
  if (_lineOrOtherAgent) _lineOrOtherAgent->SetAssocRefType(type);
}

// ---- the graph

void ZolQelTablePositionAgent::BuildGraph()
{
  typedef ZolQelTablePositionAgent Self;
  ZOL_ENSURE_PTR(_targets);
  _agents = new ZolAgentSet("AgentSet", EveryMember);
  _indication = new Zol2DPointIndication;
  _indication->SetBehavior(NoUndoStep);
  _agents->AddAgent(_indication);

  const bool takesSelected = _style & (TakesSelected | TakesSelectedButTables);
  if (_style & TakesOthers) {
    _lineOrOtherAgent = CreateOtherSelectionAgent();
    ZOL_ENSURE_PTR(_lineOrOtherAgent);
    std::uint64_t behavior = GetPickBehavior();
    // Makes the agent deliver an element before it is confirmed. Condition_PrevaluatedForOther
    // handles that state, and AddTransitions selects it by the same style bit, so the two must
    // change together.
    if (_style & PrevaluatesOthers) behavior |= Picks | Prevaluates | NoUndoStep;
    _lineOrOtherAgent->SetBehavior(behavior);
    _lineOrOtherAgent->SetAssocRefType(_assocRefType);
    AddAgent(_lineOrOtherAgent, Narrow(Filter(&Self::Filter_Other)), takesSelected);
  } else if (_style & TakesLines) {
    _lineOrOtherAgent = MakeAgent("LineSelectionAgent", 0, IDMLine2D::ClassName());
    ZOL_ENSURE_PTR(_lineOrOtherAgent);
    _lineOrOtherAgent->SetAssocRefType(_assocRefType);
    AddAgent(_lineOrOtherAgent, Narrow(Filter(&Self::Filter_Line)), takesSelected);
  }
  if (_style & TakesTables) {
    _tableAgent = MakeAgent("TableSelectionAgent", 0, ZolIDrwTable::ClassName());
    ZOL_ENSURE_PTR(_tableAgent);
    AddAgent(_tableAgent, Narrow(Filter(&Self::Filter_Table)), _style & TakesSelected);
  }
  if (_style & TakesContainers) {
    _containerAgent =
        MakeAgent("AnnotContSelectionAgent",
                  Zol2DBasePathElementAgent::TakesHotPoints | Zol2DBasePathElementAgent::RefusesViews,
                  ZolIAnnBaseFactory::ClassName());
    ZOL_ENSURE_PTR(_containerAgent);
    AddAgent(_containerAgent, Filter(&Self::Filter_AnnotCont), takesSelected);
  }
  ZolDialogState* const state = GetInitialState("InitialState");
  state->AddDialogAgent(_agents);
  AddTransitions(state);
}

std::uint64_t ZolQelTablePositionAgent::GetPickBehavior() const
{
  const std::uint64_t onePick = Picks | EveryMember;
  return _style & TakesSeveralElements ? onePick | TakesSeveral : onePick;
}

// The agent comes from the active working view, so one must be active when the graph is built.
// Returns null without such a view or when the created agent is of another type.
Zol2DBasePathElementAgent* ZolQelTablePositionAgent::MakeAgent(const char* name, unsigned draftingBehavior,
                                                               const char* elementType)
{
  const ZolIQelContextSpecific_var context =
      ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  ZOL_CHECK_HANDLER(context, return nullptr);
  return dynamic_cast<Zol2DBasePathElementAgent*>(
      context->CreatePathElementAgent(name, draftingBehavior, elementType, GetPickBehavior()));
}

ZolAcquisitionFilter* ZolQelTablePositionAgent::Narrow(ZolAcquisitionFilter* filter)
{
  return _filter ? AndFilter(filter, _filter) : filter;
}

void ZolQelTablePositionAgent::AddAgent(Zol2DBasePathElementAgent* agent, ZolAcquisitionFilter* filter,
                                        bool takesSelected)
{
  agent->SetFilter(filter);
  _agents->AddAgent(agent);
  if (takesSelected) AddCSOClient(agent);
}

void ZolQelTablePositionAgent::AddTransitions(ZolDialogState* state)
{
  typedef ZolQelTablePositionAgent Self;
  // A transition needs a value in the agent and an allowed place. The second condition also rearms
  // the agents when it refuses, so it does more than test.
  const auto add = [&](ZolDiaCondition* valued, unsigned char (Self::*isAllowed)(void*),
                       unsigned char (Self::*store)(void*)) {
    AddTransition(state, nullptr, AndCondition(valued, Condition(isAllowed)), Action(store));
  };
  if (_tableAgent)
    add(IsOutputSetCondition(_tableAgent), &Self::Condition_IsViewEditable,
        &Self::Action_StoreConstraintAndPreOrientationFromTable);
  // With prevaluation, a test for set output alone would miss elements not yet confirmed, so the
  // condition runs when this agent was the last modified and decides for itself.
  if (_lineOrOtherAgent)
    add(_style & PrevaluatesOthers ? AndCondition(IsLastModifiedAgentCondition(_lineOrOtherAgent),
                                                  Condition(&Self::Condition_PrevaluatedForOther))
                                   : IsOutputSetCondition(_lineOrOtherAgent),
        &Self::Condition_IsViewEditable, &Self::Action_StoreConstraintAndPreOrientationFromLine);
  if (_containerAgent)
    add(IsOutputSetCondition(_containerAgent), &Self::Condition_IsViewEditable,
        &Self::Action_StoreConstraintAndPreOrientationFromAnnotCont);
  add(IsOutputSetCondition(_indication), &Self::Condition_IsIndicationAllowed,
      &Self::Action_StoreConstraintAndPreOrientationFromIndication);
}

// Call it only after the values of the agents have been read, as the actions do: it initializes
// each agent and then the set, ready for the next pick.
void ZolQelTablePositionAgent::WaitForNext()
{
  for (ZolDialogAgent* const agent : _agents->GetAgents()) agent->InitializeAcquisition();
  _agents->InitializeAcquisition();
}

// ---- filters

template <class Refuses>
bool ZolQelTablePositionAgent::Sift(ZolDialogAgent* agent, Refuses refuses)
{
  auto* const picking = static_cast<Zol2DBasePathElementAgent*>(agent);
  // A single element passes when refuses is false for it. With several, the refused paths are
  // taken out of the agent's list: of 3 paths with 1 refused, 2 stay and the filter passes; with
  // all 3 refused it fails.
  if (!(_style & TakesSeveralElements)) return !refuses(picking->GetValue());
  const ZolVar<ZolSO> kept = ZolTake(new ZolSO);
  for (const ZolVar<ZolPathElement>& path : picking->GetListOfValues()->GetPaths())
    if (!refuses(path)) kept->AddElement(path);
  picking->SetListOfValues(kept);
  return kept->GetSize() > 0;
}

unsigned char ZolQelTablePositionAgent::Filter_Line(ZolDialogAgent* agent, void*)
{
  // Lines are taken one at a time, as GetValue gives a single path. The orientation found is not
  // used; what counts is that there is one.
  ZOL_CHECK_TRUE(!(_style & TakesSeveralElements), return false);
  unsigned char isHorizontal = 0;
  const auto* const line = static_cast<Zol2DBasePathElementAgent*>(agent)->GetValue();
  return ZolQelTableCreationToolbox::GetLineOrientation(line, isHorizontal) == S_OK;
}

unsigned char ZolQelTablePositionAgent::Filter_Other(ZolDialogAgent* agent, void*)
{
  // The agent of tables takes them.
  return !_tableAgent || Sift(agent, [](const ZolPathElement* path) {
    return ZolIDrwTable_var(path->GetLeafElement()) != nullptr;
  });
}

// A dry run, at the mouse point, of the computation made on acquisition; its results are thrown
// away. Several tables pass unchecked, since StoreTargets skips those for which ComputeFromTable
// fails.
unsigned char ZolQelTablePositionAgent::Filter_Table(ZolDialogAgent* agent, void*)
{
  if (_style & TakesSeveralElements) return true;
  auto* const picking = static_cast<Zol2DBasePathElementAgent*>(agent);
  Acquisition unused;
  return ZolQelTableCreationToolbox::GetConstraintFromTable(
             GetEditor(), picking->GetValue(), picking->GetMousePoint(), unused.preOrientation,
             unused.constraint, unused.position, unused.extremity, unused.length) == S_OK;
}

unsigned char ZolQelTablePositionAgent::Filter_AnnotCont(ZolDialogAgent* agent, void*)
{
  return Sift(agent, [this](ZolPathElement* path) {
    return ZolQeuEditorToolbox::IsInCurrentView(GetEditor(), path) == S_OK;
  });
}

// ---- conditions

static bool IsEditable(const ZolPathElement& view)
{
  // An empty path leaves no view to test and is refused without a panel; a view that exists but
  // can't be edited brings up the panel.
  if (!view.GetSize()) return false;
  if (ZolQelViewEditability::IsEditable(&view) == S_OK) return true;
  ZolDfuDSVToolbox::ShowLockPanel(1);
  return false;
}

unsigned char ZolQelTablePositionAgent::Condition_IsViewEditable(void*)
{
  // The agents have looked at the view of the element, into which the table goes unless another one is given.
  if (!_viewPath || _style & TakesContainers || IsEditable(*_viewPath)) return true;
  WaitForNext();
  return false;
}

unsigned char ZolQelTablePositionAgent::Condition_IsIndicationAllowed(void*)
{
  if (_isIndicationAllowed && IsEditable(GetViewOfPoint())) return true;
  WaitForNext();
  return false;
}

unsigned char ZolQelTablePositionAgent::Condition_PrevaluatedForOther(void*)
{
  // This condition also stores: while the element is only prevaluated, its acquisition is kept as
  // provisional and announced to the calling command, and false keeps the transition from firing.
  // In another state, the answer is whether the agent has its output.
  if (_lineOrOtherAgent->GetValuationState() != Prevaluated) return _lineOrOtherAgent->IsOutputSet();
  _isProvisional = StoreTargets(_lineOrOtherAgent, &ZolQelTablePositionAgent::ComputeFromOther, false);
  if (_isProvisional)
    SendNotification(GetCallingCommand(), GetOwnNotification<ZolQelTablePositionAgentPrevaluateNotif>());
  return false;
}

// ---- acquisitions

unsigned char ZolQelTablePositionAgent::Action_StoreConstraintAndPreOrientationFromTable(void*)
{
  const bool stored = StoreTargets(_tableAgent, &ZolQelTablePositionAgent::ComputeFromTable, true);
  WaitForNext();
  return stored;
}

unsigned char ZolQelTablePositionAgent::Action_StoreConstraintAndPreOrientationFromLine(void*)
{
  const bool stored = StoreTargets(_lineOrOtherAgent, &ZolQelTablePositionAgent::ComputeFromOther, true);
  WaitForNext();
  return stored;
}

unsigned char ZolQelTablePositionAgent::Action_StoreConstraintAndPreOrientationFromAnnotCont(void*)
{
  const bool stored = StoreTargets(_containerAgent, &ZolQelTablePositionAgent::ComputeFromContainer, false);
  // Must follow StoreTargets, which refreshes _modifier. Only bit 0 counts: a modifier of 3 gives
  // true, 2 gives false.
  _isShiftPressed = _modifier & 1;
  WaitForNext();
  return stored;
}

// Stores a point without a target. Constraint, length and pre-orientation keep the initial values
// of Acquisition, and the extremity equals the position, as there is no edge to follow.
unsigned char ZolQelTablePositionAgent::Action_StoreConstraintAndPreOrientationFromIndication(void*)
{
  BeginAcquisition(_indication);
  _isShiftPressed = _modifier & 1;
  const ZolPathElement container = GetViewOfPoint();
  Acquisition acquisition;
  acquisition.position.Set(_indication->GetX(), _indication->GetY());
  ZolQozCoordConverter(&container).TopToLeaf(acquisition.position);
  acquisition.extremity = acquisition.position;
  _acquisitions.push_back(acquisition);
  WaitForNext();
  return true;
}

// Must run before anything is stored: the provisional element is the last one in both lists.
// Dropping it here keeps a prevaluated element from staying behind when another follows or when it
// is confirmed.
void ZolQelTablePositionAgent::BeginAcquisition(const ZolAcquisitionAgent* agent)
{
  _modifier = agent->GetModifier();
  if (!std::exchange(_isProvisional, false)) return;
  _targets->RemoveElement((*_targets)[_targets->GetSize() - 1]);
  _acquisitions.pop_back();
}

// Adds each element that is new and for which compute succeeds; the others are skipped without
// ending the loop. Of 3 elements with 1 stored already and 1 failing, 1 is added and the result is
// true.
bool ZolQelTablePositionAgent::StoreTargets(Zol2DBasePathElementAgent* agent, Compute compute,
                                            bool highlights)
{
  BeginAcquisition(agent);
  // Counted after BeginAcquisition, which may have removed the provisional element. On confirming
  // a prevaluated element the set goes from 1 to 0 and back to 1; counted earlier, 1 > 1 would
  // report that nothing was stored.
  const int before = _targets->GetSize();
  for (int i = 0; i < agent->GetNbElementInSO(); ++i) {
    const ZolVar<ZolPathElement> path = agent->GetPathElementFromIndex(i);
    Acquisition acquisition;
    if (_targets->Locate(path) >= 0 || !(this->*compute)(agent, i, path, acquisition)) continue;
    acquisition.associativityInfos = agent->GetAssociationInfos(i);
    _targets->AddElement(path);
    _acquisitions.push_back(acquisition);
    if (highlights)
      ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), path, ZolQeuEditorToolbox::HighlightedSet,
                                             ZolQeuEditorToolbox::Add);
  }
  return _targets->GetSize() > before;
}

/** Picked in the tree or selected before: the cursor tells nothing about it. */
static bool IsPickedWithoutPlace(const ZolPathElement& path)
{
  return path.GetInteractiveContext() == 3 || path.GetInteractiveContext() == 4;
}

bool ZolQelTablePositionAgent::ComputeFromTable(Zol2DBasePathElementAgent* agent, int i, ZolPathElement* path,
                                                Acquisition& acquisition)
{
  // No point on the table is known, so its bottom edge is taken from the left corner: corners (10,
  // 20) and (110, 20) give position (10, 20) and length 100, with the columns fixed.
  if (IsPickedWithoutPlace(*path)) {
    ZolMathPoint2D right;
    if (FAILED(ZolQelTableCreationToolbox::GetTableBottomCorners(GetEditor(), path, acquisition.position,
                                                                 right)))
      return false;
    acquisition.extremity = acquisition.position;
    acquisition.length = acquisition.position.DistanceTo(right);
    acquisition.constraint = ZolTableColumnsFixed;
    acquisition.preOrientation = ZolTableAtBottomLeft;
  } else {
    ZolMathPoint2D picked;
    if (!GetSelectedPoint(agent, i, path, picked) ||
        ZolQelTableCreationToolbox::GetConstraintFromTable(
            GetEditor(), path, picked, acquisition.preOrientation, acquisition.constraint,
            acquisition.position, acquisition.extremity, acquisition.length) != S_OK)
      return false;
  }
  PutIntoContainer(agent, i, acquisition);
  return true;
}

bool ZolQelTablePositionAgent::ComputeFromOther(Zol2DBasePathElementAgent* agent, int i, ZolPathElement* path,
                                                Acquisition& acquisition)
{
  ZolMathPoint2D picked;
  if (!GetSelectedPoint(agent, i, path, picked)) return false;
  // Without a line in the path there is no edge, so only the point is kept, converted straight
  // from the top to the target.
  if (!path->FindElement(IDMLine2D::ClassId())) {
    GetTargetConverter(agent, i).TopToLeaf(picked);
    acquisition.position = acquisition.extremity = picked;
    return true;
  }
  if (FAILED(ZolQelTableCreationToolbox::GetConstraintFromLine(
          GetEditor(), path, picked, acquisition.preOrientation, acquisition.constraint, acquisition.position,
          acquisition.extremity, acquisition.length)))
    return false;
  PutIntoContainer(agent, i, acquisition);
  return true;
}

// The container is the picked path itself, so the point is converted with that path and not
// through GetTargetConverter.
bool ZolQelTablePositionAgent::ComputeFromContainer(Zol2DBasePathElementAgent* agent, int i,
                                                    ZolPathElement* path, Acquisition& acquisition)
{
  if (!GetSelectedPoint(agent, i, path, acquisition.position)) return false;
  ZolQozCoordConverter(path).TopToLeaf(acquisition.position);
  acquisition.extremity = acquisition.position;
  return true;
}

// Gives the point at the top level from both branches, so callers can convert it with TopToLeaf.
// The intersection in the path is used unless the element was picked without a place; then a point
// is computed and lifted from the element's factory. Fails when either can't be found.
bool ZolQelTablePositionAgent::GetSelectedPoint(Zol2DBasePathElementAgent* agent, int i, ZolPathElement* path,
                                                ZolMathPoint2D& point)
{
  const auto* const intersection = ZolSysDynamicCast<ZolGraphicElementIntersection>(
      path->FindElement(ZolGraphicElementIntersection::ClassId()));
  if (intersection && !IsPickedWithoutPlace(*path)) {
    point.Set(intersection->GetPoint().GetX(), intersection->GetPoint().GetY());
    return true;
  }
  ZolPathElement factory;
  ZOL_CHECK_TRUE(SUCCEEDED(ComputeSelectedPoint(agent, path, point)) &&
                     SUCCEEDED(agent->GetAssociatedFactoryPath(ZolIAnnBaseFactory::ClassId(), factory, i)),
                 return false);
  ZolQozCoordConverter(&factory).LeafToTop(point);
  return true;
}

ZolQozCoordConverter ZolQelTablePositionAgent::GetTargetConverter(Zol2DBasePathElementAgent* agent,
                                                                  int i) const
{
  if (_viewPath) return ZolQozCoordConverter(_viewPath);
  ZolPathElement factory;
  agent->GetAssociatedFactoryPath(ZolIAnnBaseFactory::ClassId(), factory, i);
  return ZolQozCoordConverter(&factory);
}

// Moves both points from the working view to the target by way of the top level. With unrotated
// views at scale 1, the working view at (100, 50) and the target at (20, 10), the point (5, 5)
// becomes (105, 55) and then (85, 45). The length is not touched.
void ZolQelTablePositionAgent::PutIntoContainer(Zol2DBasePathElementAgent* agent, int i,
                                                Acquisition& acquisition) const
{
  const ZolPathElement view = GetWorkingView();
  const ZolQozCoordConverter from(&view), to = GetTargetConverter(agent, i);
  for (ZolMathPoint2D* const point : {&acquisition.position, &acquisition.extremity}) {
    from.LeafToTop(*point);
    to.TopToLeaf(*point);
  }
}

ZolPathElement ZolQelTablePositionAgent::GetViewOfPoint() const
{
  return _viewPath ? *_viewPath : GetWorkingView();
}

ZolPathElement ZolQelTablePositionAgent::GetWorkingView() const
{
  ZolPathElement view;
  ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), view);
  return view;
}

// ---- what the command reads

template <class List, class Value>
HRESULT ZolQelTablePositionAgent::CopyTo(List& list, Value Acquisition::*value) const
{
  // Replaces what the list held. The order is that of _acquisitions, so entry n of each list
  // filled this way describes the same pick.
  list = {};
  for (const Acquisition& acquisition : _acquisitions) list.Append(acquisition.*value);
  return S_OK;
}

HRESULT ZolQelTablePositionAgent::GetListOfPositionPoint(ZolListValZolMathPoint2D& points) const
{
  return CopyTo(points, &Acquisition::position);
}

HRESULT ZolQelTablePositionAgent::GetListOfExtremityPoint(ZolListValZolMathPoint2D& points) const
{
  return CopyTo(points, &Acquisition::extremity);
}

HRESULT ZolQelTablePositionAgent::GetListOfConstraintType(ZolRawCollint& types) const
{
  return CopyTo(types, &Acquisition::constraint);
}

HRESULT ZolQelTablePositionAgent::GetListOfConstraintLength(ZolRawColldouble& lengths) const
{
  return CopyTo(lengths, &Acquisition::length);
}

HRESULT ZolQelTablePositionAgent::GetListOfPreOrientationMode(ZolRawCollint& modes) const
{
  return CopyTo(modes, &Acquisition::preOrientation);
}

HRESULT ZolQelTablePositionAgent::GetListOfAssociativityInfos(ZolListValZolBaseUnknown_var& infos) const
{
  return CopyTo(infos, &Acquisition::associativityInfos);
}

// Appends to the caller's list instead of replacing it, and fails when nothing has been acquired.
HRESULT ZolQelTablePositionAgent::GetListOfAnchorPoint(int anchor, ZolRawCollint& anchors) const
{
  ZOL_CHECK_TRUE(!_acquisitions.empty(), return E_UNEXPECTED);
  for (const Acquisition& acquisition : _acquisitions)
    anchors.Append(ZolGetAnchorOnReference(acquisition.preOrientation, anchor));
  return S_OK;
}

ZolPathElement* ZolQelTablePositionAgent::GetPathOfReference() const
{
  ZOL_CHECK_PTR(_targets, return nullptr);
  return dynamic_cast<ZolPathElement*>((*_targets)[0]);
}

// Only the style with containers makes the first target a place to create in; otherwise the
// targets are references and the table goes into the working view.
ZolPathElement ZolQelTablePositionAgent::GetPathOfTableCreationContainer() const
{
  const ZolPathElement* const reference = _style & TakesContainers ? GetPathOfReference() : nullptr;
  return reference ? *reference : GetWorkingView();
}

// The two counts must match, which ends once a point has been stored: 0 targets and 1 acquisition
// give E_UNEXPECTED.
HRESULT ZolQelTablePositionAgent::RemoveTargetElement(int index)
{
  ZOL_CHECK_TRUE(_targets && _targets->GetSize() == static_cast<int>(_acquisitions.size()) && index >= 0 &&
                     index < _targets->GetSize(),
                 return E_UNEXPECTED);
  _targets->RemoveElement((*_targets)[index]);
  _acquisitions.erase(_acquisitions.begin() + index);
  // With the flag left on, the next BeginAcquisition would drop one more element.
  _isProvisional = false;
  return S_OK;
}

HRESULT ZolQelTablePositionAgent::ResetAgentValues()
{
  ZOL_CHECK_PTR(_targets, return E_UNEXPECTED);
  _targets->Empty();
  _acquisitions.clear();
  // Otherwise the next BeginAcquisition would take the last element from an empty vector.
  _isProvisional = false;
  return S_OK;
}
