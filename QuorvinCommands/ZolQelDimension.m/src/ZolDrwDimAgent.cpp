/*
 * Adapts the general dimension agent to drawings: it makes the 2D handles, converts directions
 * from view to sheet, reads the snap settings and refreshes the handles when the dimension
 * changes. Change events come through one subscription on the current layout, which the agents
 * share in a static member and which finds them by the dimension's implementation object. The
 * first agent to register creates the subscription and the last to leave drops it. Handles arrive
 * as general types and are cast to their 2D kinds before use.
 */
#include "ZolDrwDimAgent.h"

#include <algorithm>
#include <unordered_map>

#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDrwDimensionNotification.h"
#include "ZolDrwHandleMultiSelect.h"
#include "ZolDrwQDimMoveServices.h"
#include "ZolEventDistribution.h"
#include "ZolFrmEditor.h"
#include "ZolFrmLayout.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIQelPlane.h"
#include "ZolQelSnapToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolDrwDimAgentAdapter, Implementation, ZolDimAgentExt, "ZolNull");
ZOL_REGISTER(ZolDrwDimAgent, Implementation, ZolDrwDimAgentAdapter, "ZolNull");

ZolDrwDimAgentAdapter::ZolDrwDimAgentAdapter(ZolPathElement* path, const ZolIDrwDimDimension_var& dimension,
                                             std::uint64_t style, ManipulationContext context)
    : ZolDimAgentExt(path, dimension, style, context)
{
  TakePlane(path);
}

ZolDrwDimAgentAdapter::ZolDrwDimAgentAdapter(ZolPathElement* path, const ZolIDrwDimSystem_var& system,
                                             std::uint64_t style, ManipulationContext context)
    : ZolDimAgentExt(path, system, style, context)
{
  TakePlane(path);
}

ZolDrwDimAgentAdapter::~ZolDrwDimAgentAdapter() { RemoveDimensionModificationCB(); }

// The path must contain a plane element. A clone is kept, so the agent does not depend on what the
// caller later does with its own path.
void ZolDrwDimAgentAdapter::TakePlane(ZolPathElement* path)
{
  if (!path) return;
  ZOL_ENSURE_PTR(path->FindElement(ZolIQelPlane::ClassId()));
  _planePath = ZolTake(path->Clone());
}

// ---- handles

ZolRep* ZolDrwDimAgentAdapter::GetDimensionRep()
{
  const ZolIVisu_var visu = ZolVisManager::FindVisu(GetElement(), ZolI2DGeoVisu::ClassId());
  return visu ? visu->GiveRep() : nullptr;
}

// Returns null when no handle is wanted: while there is a command in sketcher mode, or when the
// style asks for neither grabs nor menus.
ZolVisuHandle* ZolDrwDimAgentAdapter::CreateManipHandles(ZolRep* rep, unsigned char again)
{
  if (HasCommand() && _sketcherMode) {
    // The user picks what lies under the new dimension.
    if (!again && !GetElement()->IsNull()) ZolDftVisPropertiesToolbox::SetPickMode(GetElement(), 0, 1);
    return nullptr;
  }
  if (!(_style & (Grabs | Menus))) return nullptr;
  auto* const handle = ZolDrwHandleMultiSelect::CreateDrwHandleMultiSelect(
      this, "Move", _ownObservable, 2, Zol2DManipulator::InPlane, _location, dynamic_cast<Zol2DRep*>(rep));
  handle->SetHandleActionOnCB(ZolIQelHandle::NeverHides | ZolIQelHandle::StaysQuiet);
  return handle;
}

ZolVisuHandle* ZolDrwDimAgentAdapter::CreateHandle(const ZolString& name,
                                                   Zol2DManipulator::ManipulationStyle movement)
{
  return ZolDrwHandle::CreateDrwHandle(this, name, _ownObservable, 0, movement, _location, nullptr);
}

void ZolDrwDimAgentAdapter::SetNewHandleRepresentation(ZolVisuHandle* handle, ZolRep* rep, int priority)
{
  auto* const onDrawing = dynamic_cast<ZolDrwHandle*>(handle);
  auto* const flat = dynamic_cast<Zol2DRep*>(rep);
  ZOL_ENSURE_PTR(onDrawing && flat);
  onDrawing->SetNewHandleRepresentation(flat, 1, priority);
}

// ---- changes of the dimension

/** Hears what is told through the layout for all agents: of a thousand selected dimensions each one's agent gets its own
 * alone. */
class ZolDrwDimAgentAdapter::Subscription : public ZolEventSubscriber {
public:
  Subscription()
      : id(AddCallback(ZolFrmLayout::GetCurrentLayout(), ZolDrwDimensionNotification::ClassName(),
                       &Subscription::Tell))
  {}
  // A multimap, since several agents may stand for the same dimension. The pointers are plain
  // ones, so an agent has to take itself out before it dies, which its destructor does.
  std::unordered_multimap<const ZolBaseUnknown*, ZolDrwDimAgentAdapter*> agents;  // by their elements
  const int id;

private:
  void Tell(const char* event, void* publisher, ZolNotification* change, void* data, int callback)
  {
    const auto* const modified = dynamic_cast<ZolDrwDimensionNotification*>(change);
    ZOL_ENSURE_PTR(modified);
    // A refresh may lead agents to leave the map or be released. Collecting counted references
    // first keeps the map's iterators out of the second loop and the agents alive until all are
    // told.
    std::vector<ZolVar<ZolDrwDimAgentAdapter>> concerned;
    const auto [first, last] = agents.equal_range(modified->GetObject()->GetImpl());
    for (auto agent = first; agent != last; ++agent) concerned.push_back(agent->second);
    for (const auto& agent : concerned)
      agent->RefreshOnDimensionModification(event, publisher, change, data, callback);
  }
};

ZolVar<ZolDrwDimAgentAdapter::Subscription> ZolDrwDimAgentAdapter::s_subscription;

// The id is the same for each agent that shares the subscription, so it can mark an agent as
// registered but cannot tell agents apart.
int ZolDrwDimAgentAdapter::AddDimensionModificationCB()
{
  if (!s_subscription) s_subscription = ZolTake(new Subscription);
  s_subscription->agents.emplace(GetElement()->GetImpl(), this);
  return s_subscription->id;
}

// The arguments go unused, since Tell has already picked the agents concerned.
void ZolDrwDimAgentAdapter::RefreshOnDimensionModification(const char*, void*, ZolNotification*, void*, int)
{
  RefreshHandles();
  UpdateManipulators();
}

void ZolDrwDimAgentAdapter::RemoveDimensionModificationCB()
{
  // The exchange zeroes the id, so a second call, such as the one from the destructor after an
  // earlier removal, returns here.
  if (!std::exchange(_dimensionCallback, 0)) return;
  auto& agents = s_subscription->agents;
  // The entry is sought under the element's implementation object, so GetElement must still give
  // the one used in AddDimensionModificationCB.
  const auto [first, last] = agents.equal_range(GetElement()->GetImpl());
  agents.erase(std::find_if(first, last, [this](const auto& agent) { return agent.second == this; }));
  // Once the shared subscription is dropped, the next agent attaches a new one to the layout that
  // is current by then.
  if (agents.empty()) s_subscription = nullptr;
}

// ---- places

void ZolDrwDimAgentAdapter::SetHandleTranslationDirection(ZolVisuHandle* handle,
                                                          const ZolMathDirection2D& inView)
{
  auto* const flat = dynamic_cast<Zol2DVisuHandle*>(handle);
  ZOL_ENSURE_PTR(flat);
  // The caller gives the direction in the view, while the handle moves on the sheet; a turned view
  // makes the two differ.
  ZolMathVector2D onSheet = inView;
  _converter.ViewToSheet(onSheet);
  flat->SetTranslationDirection(onSheet);
}

// Takes the centre as it is, without the conversion that the translation direction gets.
void ZolDrwDimAgentAdapter::SetHandleRotationPoint(ZolVisuHandle* handle, const ZolMathPoint2D& centre)
{
  auto* const flat = dynamic_cast<Zol2DVisuHandle*>(handle);
  ZOL_ENSURE_PTR(flat);
  flat->SetRotationPoint(centre);
}

ZolMathPoint2D ZolDrwDimAgentAdapter::GetManipulatorPositionAxis(ZolVisuHandle* handle)
{
  const auto* const flat = dynamic_cast<Zol2DVisuHandle*>(handle);
  ZOL_CHECK_PTR(flat, return {});
  return flat->GetPosition().GetOrigin();
}

void ZolDrwDimAgentAdapter::SetManipulatorPositionAxis(ZolVisuHandle* handle, const ZolMathPoint2D& origin)
{
  auto* const manipulator = handle ? dynamic_cast<Zol2DManipulator*>(handle->GetManipulator()) : nullptr;
  ZOL_ENSURE_PTR(manipulator);
  // The axis is read first and its origin alone replaced, so the manipulator keeps its
  // orientation.
  ZolMathAxis2D axis = manipulator->GetPosition();
  axis.SetOrigin(origin);
  manipulator->SetPosition(axis);
}

ZolMathTransformation2D ZolDrwDimAgentAdapter::GetTransformationInView(ZolCommand* handle,
                                                                       ZolNotification* event)
{
  // Without a transformation from the event the result is a default-constructed one.
  const auto step = ZolEventDistribution::Ask<ZolTransformation2DNotification>(handle, event);
  ZOL_CHECK_PTR(step, return {});
  return step->GetTransformation();
}

HRESULT ZolDrwDimAgentAdapter::GetViewerCoordinatesOnNotification(ZolCommand* handle, ZolNotification* event,
                                                                  ZolMathPoint2D& point)
{
  // If the event yields no indication, point stays as it was.
  const auto indication = ZolEventDistribution::Ask<Zol2DIndication>(handle, event);
  ZOL_CHECK_PTR(indication, return E_UNEXPECTED);
  point = indication->GetSheetPoint();
  return S_OK;
}

// ---- settings

void ZolDrwDimAgentAdapter::ReadHandleRefSize(double& size)
{
  ZolQelSettingsToolbox::ReadHandleRefSize(_location, size);
}

void ZolDrwDimAgentAdapter::ReadAutoSnapOption(int& isOn)
{
  ZolQelSettingsToolbox::ReadIntSetting(_location, "RotSnapAuto", isOn);
}

void ZolDrwDimAgentAdapter::ReadAutoSnapRotationValue(double& degrees)
{
  ZolQelSettingsToolbox::ReadDoubleSetting(_location, "RotSnapAngle", degrees);
}

HRESULT ZolDrwDimAgentAdapter::SnapDimension(const ZolIDrwDimDimension_var& dimension, ZolMathPoint2D& inView)
{
  ZolPathElement view;
  ZolQeuEditorToolbox::GetActiveWorkingViewPath(ZolFrmEditor::GetCurrentEditor(), view);
  // Starting value for GetAnnotSnapSettingContext, which takes the setting by reference and may
  // replace it to suit the active view.
  ZolQelSnapToolbox::SnapSetting setting = ZolQelSnapToolbox::DraftingContext;
  ZolQelSnapToolbox::GetAnnotSnapSettingContext(&view, setting);
  return ZolDrwQDimMoveServices::SnapDimensionOnGrid(setting, dimension, inView);
}
