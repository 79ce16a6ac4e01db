/*
 * Puts a square handle on each end of an axis line or center line and turns drags into new
 * extensions of its branches. The branches are read afresh from the element at each step, so the
 * model holds the lengths and the agent keeps only its handles and the part of a drag not yet
 * applied. A drag is measured in the view of the grasped handle, carried over in sheet units to
 * the other moved agents, limited there by the branch lengths and written back. Events of the
 * element or its view then put the handles in their new places.
 */
#include "ZolCtrLnManipulatorAgent.h"

#include "ZolDrwCoordConverter.h"
#include "ZolDrwHandle.h"
#include "ZolEventDistribution.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwEltInView.h"
#include "ZolIModelEvents.h"
#include "ZolMsgCatalog.h"
#include "ZolQelHandleObservable.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQozVisuEventsToolbox.h"

ZOL_REGISTER(ZolCtrLnManipulatorAgent, Implementation, Zol2DManipulatorAgent, "ZolNull");

// ---- construction

ZolCtrLnManipulatorAgent* ZolCtrLnManipulatorAgent::Create(ZolBaseUnknown* element,
                                                           const ZolString& handleName)
{
  const ZolIDrwEltInView_var inView = element;
  ZolIView_var view;
  if (inView) inView->GetView(view);
  ZOL_CHECK_HANDLER(view, return nullptr);
  const std::vector<Branch> branches = GetBranches(element);
  if (branches.empty()) return nullptr;
  auto* const agent = new ZolCtrLnManipulatorAgent(element, view);
  // Handles and branches share their index from here on, which PlaceHandles and OnManipulate rely
  // on.
  for (const Branch& branch : branches) agent->AddHandle(handleName, branch);
  agent->PlaceHandles();
  agent->_observable->EndPreactivate(nullptr);
  return agent;
}

ZolCtrLnManipulatorAgent::ZolCtrLnManipulatorAgent(ZolBaseUnknown* element, const ZolIView_var& view)
    : Zol2DManipulatorAgent(element, ClassName()),
      _view(view),
      _observable(ZolTake(new ZolQelHandleObservable(
          ZolQelSettingsToolbox::GetSettingLocationFromEditor(ZolFrmEditor::GetCurrentEditor()))))
{
  SetUndoTitle(ZolMsgCatalog::BuildMessage(ClassName(), "UndoTitle"));
  _observable->AddListener(this);
  // The view is watched too, since the handles lie on the sheet and must follow when the view
  // moves or changes its scale.
  for (const ZolIModelEvents_var events : std::initializer_list<ZolBaseUnknown_var>{element, view})
    AddCallback(events->GetOwnDispatcher(), ZolNotificationDispatcher::GetConnexion(),
                &ZolCtrLnManipulatorAgent::OnModelEvent);
}

void ZolCtrLnManipulatorAgent::AddHandle(const ZolString& name, const Branch& branch)
{
  // The end of a branch with a pivot runs along an arc, so its handle cannot be bound to one
  // direction.
  const auto manipulation = branch.pivot ? Zol2DManipulator::InPlane : Zol2DManipulator::AlongDirection;
  ZolDrwHandle* const handle = ZolDrwHandle::CreateDrwHandle(
      this, name, ZolIQelHandleObservable_var(_observable), 2, manipulation, ZolDrwHandleSquare,
      ZolQelSettingsToolbox::GetSettingLocationFromEditor(ZolFrmEditor::GetCurrentEditor()));
  ZOL_ENSURE_PTR(handle);
  typedef ZolCtrLnManipulatorAgent Agent;
  React<Agent>(handle, {.begin = &Agent::OnActivate, .drag = &Agent::OnManipulate});
  AddManipulator(handle, 1);
  _handles.push_back(handle);
}

static double GetScale(const ZolIView_var& view)
{
  // The length on the sheet of one view unit: at a scale of 1:2 the result is 0.5. Dividing by it
  // leads from sheet lengths to view lengths.
  ZolMathVector2D unit(1, 0);
  ZolDrwCoordConverter(view).ViewToSheet(unit);
  return unit.Norm();
}

/** Ends that have met can still be drawn out, each to its side. */
ZolMathVector2D ZolCtrLnManipulatorAgent::GetDistance(const Branch& branch) const
{
  constexpr double Apart = 2;  // on the sheet
  constexpr double Nothing = 1e-6;
  // Dividing by the scale keeps the gap the same for the eye: at a scale of 0.5 it is 4 view
  // units, which are 2 on the sheet.
  return branch.direction * (branch.length < Nothing ? Apart / GetScale(_view) : 0);
}

void ZolCtrLnManipulatorAgent::PlaceHandles()
{
  const ZolDrwCoordConverter converter(_view);
  const std::vector<Branch> branches = GetBranches(GetElement());
  // The element may have changed its number of branches since the handles were made, so the
  // shorter of the two lists sets the limit.
  for (std::size_t i = 0; i < std::min(_handles.size(), branches.size()); ++i) {
    ZolMathPoint2D end = branches[i].end + GetDistance(branches[i]);
    ZolMathVector2D along = branches[i].direction;
    converter.ViewToSheet(end);
    converter.ViewToSheet(along);
    _handles[i]->SetPosition({end, along, along.Turned90()});
    _handles[i]->SetTranslationDirection(along);
  }
  UpdateManipulators();
}

void ZolCtrLnManipulatorAgent::OnModelEvent(const char*, void*, ZolNotification*, void*, int)
{
  // An event can still arrive when the element is gone or the agent is about to go, and then there
  // is no geometry to read.
  if (!GetElement()->IsNull() && !IsDestructionRequested()) PlaceHandles();
}

// ---- the element

std::vector<ZolCtrLnManipulatorAgent::Branch> ZolCtrLnManipulatorAgent::GetBranches(ZolBaseUnknown* element)
{
  if (const ZolIDrwAxisLine_var axis = element) {
    ZolListPtrZolMathLine2D lines;
    ZolListOfDouble starts, ends, startExtensions, farExtensions;
    axis->GetGeometry(lines, starts, ends);
    axis->GetExtensions(startExtensions, farExtensions);
    if (!lines.Size()) return {};
    // The lists count from 1, and only the first line is used. It is copied before the loop
    // deletes the lines that GetGeometry handed over.
    const ZolMathLine2D line = *lines[1];
    for (const ZolMathLine2D* const made : lines) delete made;
    const ZolMathVector2D along = line.GetDirection();
    const ZolMathPoint2D start = line.PointAt(starts[1]) - along * startExtensions[1],
                         end = line.PointAt(ends[1]) + along * farExtensions[1];
    // Both ends carry the whole length, extensions included. With a line from 0 to 10 and
    // extensions of 2 and 3, the ends lie at -2 and 13 and the length is 15.
    const double length = (end - start) * along;
    return {{start, -along, startExtensions[1], length}, {end, along, farExtensions[1], length}};
  }

  const ZolIDrwCenterLine_var line = element;
  ZOL_CHECK_HANDLER(line, return {});
  ZolListOfDouble endX, endY, directionX, directionY, starts, ends, extensions;
  line->GetGeometry(endX, endY, directionX, directionY, starts, ends);
  ZOL_CHECK_TRUE(directionX.Size() == 4 && directionY.Size() == 4, return {});
  line->GetExtensions(extensions);
  ZolMathPoint2D* points = nullptr;
  int count = 0;
  line->GetPoints(points, count);
  // Only a set of six points has a pivot, the last one. It is copied before the array is deleted;
  // without it all four branches are straight.
  const std::optional<ZolMathPoint2D> pivot = count == 6 ? std::optional(points[5]) : std::nullopt;
  delete[] points;
  std::vector<Branch> branches;
  // Branches 1 and 3 come first, then 2 and 4, and only the latter two turn about the pivot.
  // ModifyElement has to undo this order.
  for (const int i : {1, 3, 2, 4})
    branches.push_back({{endX[i], endY[i]},
                        {directionX[i], directionY[i]},
                        extensions[i],
                        ends[i] - starts[i],
                        i % 2 ? std::nullopt : pivot,
                        i == 4});
  return branches;
}

double ZolCtrLnManipulatorAgent::Branch::GetWay(const ZolMathVector2D& step) const
{
  if (!pivot) return step * direction;
  const ZolMathVector2D arm = end - *pivot;
  // The way is an arc length, radius times angle: an arm of 10 turned by 0.1 radians gives 1. The
  // sign is reversed for the clockwise branch, so that a positive way lengthens either one.
  return arm.Norm() * arm.GetAngleTo(arm + step) * (isClockwise ? -1 : 1);
}

void ZolCtrLnManipulatorAgent::ModifyElement(const std::vector<Branch>& branches)
{
  if (const ZolIDrwAxisLine_var axis = GetElement())
    axis->SetExtensions({branches[0].extension}, {branches[1].extension});
  else if (const ZolIDrwCenterLine_var line = GetElement())
    line->SetExtensions(
        {branches[0].extension, branches[2].extension, branches[1].extension, branches[3].extension});
  ZolQozVisuEventsToolbox::DispatchModify(GetElement());
}

// ---- drags

void ZolCtrLnManipulatorAgent::OnActivate(ZolCommand*, ZolNotification*, void*)
{
  // A drag can extend the lines of other agents as well, so they are prepared along with this one.
  for (Zol2DManipulatorAgent* const moved : GetMovedAgents())
    if (auto* const agent = dynamic_cast<ZolCtrLnManipulatorAgent*>(moved)) agent->InitHandleManipulation();
}

void ZolCtrLnManipulatorAgent::OnManipulate(ZolCommand* handle, ZolNotification* notification, void*)
{
  const auto step = ZolEventDistribution::Ask<ZolTransformation2DNotification>(handle, notification);
  const std::size_t dragged = std::ranges::find(_handles, handle) - _handles.begin();
  if (!step || dragged == _handles.size() || GetElement()->IsNull()) return;
  // All branches change together unless Control is held; then only the dragged one does.
  const bool isSymmetric = ZolQelModifierToolbox::ControlPressed(handle, notification) != S_OK;

  // The step leads from the handle, and the cursor has perhaps been further before.
  ZolMathVector2D move = step->GetTransformation().GetTranslation();
  ZolDrwCoordConverter(_view).SheetToView(move);
  const Branch branch = GetBranches(GetElement())[dragged];
  // The way is counted from the true end, hence the distance by which the handle may be drawn out.
  // What is still pending in _ahead is taken off, because ComputeIncrement adds it again.
  const double onSheet = (branch.GetWay(GetDistance(branch) + move) - _ahead) * GetScale(_view);
  const bool isAxis = ZolIDrwAxisLine_var(GetElement()) != nullptr;
  for (Zol2DManipulatorAgent* const moved : GetMovedAgents()) {
    auto* const agent = dynamic_cast<ZolCtrLnManipulatorAgent*>(moved);
    // An axis line has two branches and a center line four, so an index means the same end only
    // among lines of one kind.
    if (agent && (ZolIDrwAxisLine_var(agent->GetElement()) != nullptr) == isAxis)
      agent->Extend(dragged, onSheet / GetScale(agent->_view), isSymmetric);
  }
}

void ZolCtrLnManipulatorAgent::Extend(std::size_t dragged, double way, bool isSymmetric)
{
  std::vector<Branch> branches = GetBranches(GetElement());
  if (dragged >= branches.size()) return;
  const double increment = ComputeIncrement(branches, dragged, way, isSymmetric);
  for (std::size_t i = 0; i < branches.size(); ++i)
    if (isSymmetric || i == dragged) branches[i].extension += increment;
  ModifyElement(branches);
}

double ZolCtrLnManipulatorAgent::ComputeIncrement(const std::vector<Branch>& branches, std::size_t dragged,
                                                  double way, bool isSymmetric)
{
  double most = branches[dragged].length;  // to the centre, or to the other end
  if (isSymmetric)
    for (const Branch& branch : branches) most = std::min(most, branch.length);
  // At a length of 10 each end may give up 5; with the full 10 they would pass each other.
  if (isSymmetric && branches.size() == 2) most /= 2;  // both ends meet in the middle
  _ahead += way;
  // A branch may shrink to nothing but not turn over. With a length of 10 and a way of -12 the
  // increment is -10, and -2 stays in _ahead, so the end moves out again only after the cursor has
  // come back over it.
  const double increment = std::max(_ahead, -most);
  _ahead -= increment;
  return increment;
}

// ---- end

void ZolCtrLnManipulatorAgent::RequestDelayedDestruction()
{
  // The observable is shared with the handles, so this agent stops listening before its own
  // destruction is set going.
  _observable->RemoveListener(this);
  Zol2DManipulatorAgent::RequestDelayedDestruction();
}

ZolCtrLnManipulatorAgent::~ZolCtrLnManipulatorAgent() = default;
