/*
 * Lets the user move or stretch an element by handles. The steps of a drag are gathered into one
 * whole move since the press, which goes first to the element and then to the handles, so that
 * these follow what the element made of it. Handles are held weakly and may end at any time, so
 * they are tested before use. Plain selection puts its agents into one shared list, and a
 * translation by one of them then moves all the 2D agents in it.
 */
#include "ZolManipulatorAgent.h"

#include <algorithm>

#include "ZolEngine.h"
#include "ZolEventDistribution.h"
#include "ZolFoundation.h"
#include "ZolIEditMove2D.h"
#include "ZolViewerMouse.h"
#include "ZolVisManager.h"
#include "ZolVisuHandle.h"

ZOL_REGISTER(ZolManipulatorAgent, Implementation, ZolDialogAgent, "ZolNull");
ZOL_REGISTER(Zol2DManipulatorAgent, Implementation, ZolManipulatorAgent, "ZolNull");
ZOL_REGISTER(ZolEndDirectManipulation, Implementation, ZolNotification, "ZolNull");

ZolManipulatorAgent::ZolManipulatorAgent(ZolBaseUnknown* element, const ZolString& name)
    : ZolDialogAgent(name), _element(element)
{}

ZolManipulatorAgent::~ZolManipulatorAgent()
{
  for (ZolCommand* handle : GetManipulators()) handle->RequestDelayedDestruction();
}

std::vector<ZolCommand*> ZolManipulatorAgent::GetManipulators() const
{
  // A list of its own, so callers can go through it while handles are added or deleted.
  std::vector<ZolCommand*> living;
  for (ZolCommand* handle : _manipulators)
    if (handle && !handle->IsDestructionRequested()) living.push_back(handle);
  return living;
}

void ZolManipulatorAgent::AddManipulator(ZolCommand* handle, int ownRep)
{
  ZOL_ENSURE_PTR(handle);
  _manipulators.push_back(handle);
  // Only a visible handle has a bag to show; a bare manipulator is just recorded.
  auto* const visible = dynamic_cast<ZolVisuHandle*>(handle);
  if (ownRep && visible)
    ZolVisManager::GetVisManager()->GetInteractiveRep(GetEditor())->AddChild(visible->GetRep());
}

void ZolManipulatorAgent::DeleteManipulator(ZolCommand* handle)
{
  const auto known = std::find(_manipulators.begin(), _manipulators.end(), handle);
  // A null handle could match an entry whose handle has died, so it is turned away separately.
  if (!handle || known == _manipulators.end()) return;
  _manipulators.erase(known);
  RemoveAllAnalyseNotificationCB(handle);
  handle->RequestDelayedDestruction();
}

void ZolManipulatorAgent::DeleteAllManipulators()
{
  // The list is emptied before the first handle is told, so a call that comes back to the agent
  // meanwhile cannot disturb this loop.
  for (ZolCommand* const handle : std::exchange(_manipulators, {})) {
    if (!handle) continue;
    RemoveAllAnalyseNotificationCB(handle);
    handle->RequestDelayedDestruction();
  }
}

void ZolManipulatorAgent::UpdateManipulators()
{
  for (ZolCommand* handle : GetManipulators())
    if (auto* const visible = dynamic_cast<ZolVisuHandle*>(handle)) visible->GetRep()->Changed();
}

// ---- plain selection

namespace {

/** Father of the agents that plain selection has asked for: what their handles pass on reaches plain selection. */
class Selection : public ZolCommand {
public:
  Selection() : ZolCommand(nullptr, "ZolSelection") {}

  ZolNotifPropagationMode AnalyseNotification(ZolCommand*, ZolNotification* notification) override
  {
    // The end of the way up for what no agent has answered: it is handed to the element and goes
    // no further.
    ZolViewerMouse::PassOnToElement(notification);
    return ZolNotifKept;
  }
};

struct Shared {
  // Agents are given the address of this list, so it is refilled in place and never exchanged for
  // another.
  ZolListPtrZolBaseUnknown agents;
  ZolVar<ZolCommand> father;
};
Shared s_shared;

void ShareAgents(const std::vector<ZolCommand*>& agents)
{
  s_shared.agents.RemoveAll();
  // Nothing is selected any more: the common father goes too, and the next selection makes a new
  // one.
  if (agents.empty()) {
    if (const ZolVar<ZolCommand> father = std::exchange(s_shared.father, nullptr))
      father->RequestDelayedDestruction();
    return;
  }
  if (!s_shared.father) s_shared.father = new Selection;
  for (ZolCommand* command : agents) {
    // A command that has a father already keeps it, and its notifications do not come to plain
    // selection.
    if (!command->GetFather()) command->SetFather(s_shared.father);
    auto* const agent = dynamic_cast<ZolManipulatorAgent*>(command);
    if (!agent) continue;
    s_shared.agents.Append(agent);
    agent->SetAgentList(&s_shared.agents);
  }
}

// Runs when the program loads, so that the engine knows the maker without a call from here; the
// reset empties the list and lets the father go.
const int s_registered = [] {
  ZolEngine::SetAgentListMaker(&ShareAgents);
  return ZolFoundation::AddReset(8, [] { ShareAgents({}); });
}();

}  // namespace

// ---- moves of the element

void Zol2DManipulatorAgent::AddDragCallbacks(
    ZolCommand* handle, void (Zol2DManipulatorAgent::*step)(ZolCommand*, ZolNotification*, void*),
    void (Zol2DManipulatorAgent::*end)(ZolCommand*, ZolNotification*, void*))
{
  // Translations and stretches begin alike, by forgetting the last drag; they differ only in the
  // step and the end.
  AddAnalyseNotificationCB(handle, ZolManipulator::GetZolBeginManipulate(),
                           &Zol2DManipulatorAgent::TranslateBeginManipulate);
  AddAnalyseNotificationCB(handle, ZolManipulator::GetZolManipulate(), step);
  AddAnalyseNotificationCB(handle, ZolManipulator::GetZolEndManipulate(), end);
}

void Zol2DManipulatorAgent::AddTranslationHandle(Zol2DVisuHandle* handle)
{
  ZOL_ENSURE_PTR(handle);
  // A rep that has other fathers is in the scene already.
  const auto* const bag = static_cast<Zol2DBagRep*>(handle->GetRep());
  const ZolRep* const rep = bag->GetChild(1);
  // One father means that only the handle's bag holds the rep, so the agent has to show the bag.
  // Without such a child the bag is shown as well.
  AddManipulator(handle, !rep || rep->GetFatherCount() == 1);
  _translations.Append(handle);
  AddDragCallbacks(handle, &Zol2DManipulatorAgent::TranslateManipulate,
                   &Zol2DManipulatorAgent::TranslateEndManipulate);
}

void Zol2DManipulatorAgent::RemoveTranslationManipulator(ZolCommand* handle)
{
  // The handle stays with the agent and in view; it only stops being answered. One that is not in
  // the translation list keeps its subscriptions.
  if (_translations.RemoveValue(handle)) RemoveAllAnalyseNotificationCB(handle);
}

std::vector<Zol2DManipulatorAgent*> Zol2DManipulatorAgent::GetMovedAgents()
{
  // With a list, this agent itself moves only if it is in there.
  if (!GetAgentList()) return {this};
  std::vector<Zol2DManipulatorAgent*> agents;
  for (ZolBaseUnknown* known : *GetAgentList())
    if (auto* const agent = dynamic_cast<Zol2DManipulatorAgent*>(known)) agents.push_back(agent);
  return agents;
}

void Zol2DManipulatorAgent::TranslateBeginManipulate(ZolCommand*, ZolNotification*, void*)
{
  _dragged = _move = {};
  _hasMoved = false;
}

void Zol2DManipulatorAgent::TranslateManipulate(ZolCommand* handle, ZolNotification* notification, void*)
{
  const auto step = ZolEventDistribution::Ask<ZolTransformation2DNotification>(handle, notification);
  ZOL_ENSURE_PTR(step);
  // Steps add up: (2, 0) and then (3, 0) make (5, 0). The sum is kept apart from _move, which the
  // element may change, so a correction does not distort the next step.
  _dragged = step->GetTransformation() * _dragged;
  const bool first = !std::exchange(_hasMoved, true);
  for (Zol2DManipulatorAgent* agent : GetMovedAgents()) agent->MoveBy(_dragged, first);
}

void Zol2DManipulatorAgent::MoveBy(const ZolMathTransformation2D& move, bool first)
{
  // The order matters: the starts are noted before the element can shift anything, and the handles
  // follow last, by the move as the element has left it. The first step calls BeginManipulateModel
  // in place of ManipulateModel, not in addition.
  SetCurrentMove(move);
  if (first) BeginMoveManipulators();
  first ? BeginManipulateModel(0) : ManipulateModel(0);
  MoveManipulators();
}

void Zol2DManipulatorAgent::TranslateEndManipulate(ZolCommand*, ZolNotification*, void*)
{
  // A press and release without a step changes nothing and dispatches nothing.
  if (!std::exchange(_hasMoved, false)) return;
  for (Zol2DManipulatorAgent* agent : GetMovedAgents()) {
    agent->EndManipulateModel(0);
    agent->EndMoveManipulators();
  }
  // Sent once for the whole drag, by the agent whose handle was dragged, after all agents have
  // finished.
  GetCallbackManager()->DispatchCallbacks(ZolTake(new ZolEndDirectManipulation), this);
}

void Zol2DManipulatorAgent::BeginManipulateModel(int)
{
  // An element without this interface is left as it is; only the handles move.
  if (const ZolIEditMove2D_var element = GetElement()) element->BeginMove(_move);
}

void Zol2DManipulatorAgent::ManipulateModel(int)
{
  if (const ZolIEditMove2D_var element = GetElement()) element->Move(_move);
}

void Zol2DManipulatorAgent::EndManipulateModel(int)
{
  if (const ZolIEditMove2D_var element = GetElement()) element->EndMove(_move);
}

void Zol2DManipulatorAgent::BeginMoveManipulators()
{
  _starts.clear();
  for (ZolCommand* command : GetManipulators())
    if (auto* const handle = dynamic_cast<Zol2DVisuHandle*>(command)) {
      const auto* const manipulator = static_cast<Zol2DManipulator*>(handle->GetManipulator());
      // The dragged handle has already taken its first step. Pressed at 10 and now at 12, it must
      // start from 10, or the whole move of 2 would count twice.
      _starts.push_back(
          {handle, manipulator->IsMoving() ? manipulator->GetPressPosition() : handle->GetPosition()});
    }
}

void Zol2DManipulatorAgent::MoveManipulators()
{
  for (const Start& start : _starts) {
    Zol2DVisuHandle* const handle = start.handle;
    if (!handle) continue;
    // Worked out from the start, as _move is the whole move and not a step. The directions stay,
    // also under a scaling.
    const ZolMathAxis2D position(_move * start.position.GetOrigin(), start.position.GetFirstDirection(),
                                 start.position.GetSecondDirection());
    // The one under the cursor keeps its own position, from which its next step is measured.
    if (handle->GetManipulator()->IsMoving())
      handle->PlaceRep(position);
    else
      handle->SetPosition(position);
  }
}

void Zol2DManipulatorAgent::EndMoveManipulators()
{
  // Now the dragged handle is set as well, so it leaves the cursor and stands where the element's
  // move puts it.
  for (const Start& start : _starts)
    if (Zol2DVisuHandle* const handle = start.handle)
      handle->SetPosition({_move * start.position.GetOrigin(), start.position.GetFirstDirection(),
                           start.position.GetSecondDirection()});
  _starts.clear();
  // The bounds change only here; during the drag they must keep their values from the press, on
  // which each stretch is based.
  for (ZolMathPoint2D& bound : _bounds) bound = _move * bound;
  _axis.Set(_bounds[0], _bounds[1] - _bounds[0]);
  UpdateManipulators();
}

// ---- stretches along a line

void Zol2DManipulatorAgent::Set1DBounds(const ZolMathPoint2D& first, const ZolMathPoint2D& second)
{
  // Bounds and handles may come in either order, since both calls end by placing the handles.
  _bounds[0] = first;
  _bounds[1] = second;
  Place1DHandles();
}

void Zol2DManipulatorAgent::Add1DScaleHandles(Zol2DVisuHandle* first, Zol2DVisuHandle* second)
{
  _ends[0] = first;
  _ends[1] = second;
  for (Zol2DVisuHandle* handle : {first, second}) {
    ZOL_CHECK_PTR(handle, continue);
    AddManipulator(handle, 1);
    AddDragCallbacks(handle, &Zol2DManipulatorAgent::ScaleManipulate,
                     &Zol2DManipulatorAgent::ScaleEndManipulate);
  }
  Place1DHandles();
}

void Zol2DManipulatorAgent::Place1DHandles()
{
  for (int i = 0; i < 2; ++i)
    if (Zol2DVisuHandle* const handle = _ends[i]) handle->SetPosition(ZolMathAxis2D(_bounds[i]));
}

void Zol2DManipulatorAgent::ScaleManipulate(ZolCommand* handle, ZolNotification*, void*)
{
  // The dragged end goes along the axis, the other one stays.
  const int end = handle == static_cast<ZolCommand*>(_ends[1]);
  const ZolMathPoint2D& fixed = _bounds[!end];
  const ZolMathVector2D length = _bounds[end] - fixed;
  ZolMathPoint2D place;
  _axis.Project(static_cast<Zol2DVisuHandle*>(handle)->GetPosition().GetOrigin(), place);
  // The share of the old length that is left, with its sign: fixed end at 0, dragged end at 10 and
  // cursor at 15 give 15 * 10 / 100 = 1.5. Beyond the fixed end it turns negative and mirrors.
  // Equal bounds give 0.
  const double ratio = length.Norm2() > 0 ? (place - fixed) * length / length.Norm2() : 0;
  // Such a scaling would press the element into a point, so the step is left out and the last one
  // stands.
  if (std::abs(ratio) < 1e-6) return;
  MoveBy({ratio, fixed, ZolMathTransformation2D::Scaling}, !std::exchange(_hasMoved, true));
}

void Zol2DManipulatorAgent::ScaleEndManipulate(ZolCommand*, ZolNotification*, void*)
{
  if (!std::exchange(_hasMoved, false)) return;
  // A stretch concerns this agent alone: the others in the list are not told, and no
  // ZolEndDirectManipulation is sent.
  EndManipulateModel(0);
  EndMoveManipulators();
}
