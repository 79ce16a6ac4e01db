/*
 * Lets a group be dragged as a whole by a frame around its elements, by a cross at its origin or
 * by the representations of single items. BuildHandles creates the frame and cross and subscribes
 * to the group's model events; each event then redraws them through UpdateGroupReps. A drag step
 * moves the group in the coordinates of its father, sets the handle back to where the group really
 * went, and announces the change for the group and its elements. RequestDelayedDestruction ends
 * the subscription and the handles, while BeforeDeletion leaves the observable given from outside.
 */
#include "ZolQelGroupManipAgent.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrwHandleMultiSelect.h"
#include "ZolGroupFrameRep.h"
#include "ZolHandleDrawing.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDuiGroupItemManipulatable.h"
#include "ZolIDuiGroupManipulatable.h"
#include "ZolIModelEvents.h"
#include "ZolIQelHandleListener.h"
#include "ZolMsgCatalog.h"
#include "ZolPolygon.h"
#include "ZolQelCreateGlobalUndo.h"
#include "ZolQelCrossRep.h"
#include "ZolQelHandleObservable.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQozVisuToolbox.h"
#include "ZolSheetHandle.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolQelGroupManipAgent, Implementation, ZolManipulatorAgent, "ZolNull");
ZOL_TIE(ZolIQelHandleListener, ZolQelGroupManipAgent);

// ---- construction

ZolQelGroupManipAgent::ZolQelGroupManipAgent(ZolPathElement* path, const ZolIDuiGroupManipulatable_var& group)
    : ZolHandleRelayAgent(group, "GroupManipulatorAgent")
{
  ZOL_ENSURE_HANDLER(group);
  _location = ZolQelSettingsToolbox::GetSettingsLocation(group);
  ZOL_ENSURE_PTR(path);
  // Conversions between sheet and group go through this clone for as long as the agent lives.
  _path = ZolTake(path->Clone());
  ZolQelSnapToolbox::GetAnnotSnapSettingContext(path, _snapSetting);
}

ZolIDuiGroupManipulatable_var ZolQelGroupManipAgent::GetGroup() const
{
  const ZolIDuiGroupManipulatable_var group = GetElement();
  ZOL_CHECK_HANDLER(group);
  return group;
}

/** Opaque and thick, just below the other handles. */
static ZolGraphicAttributeSet GetLook()
{
  ZolGraphicAttributeSet look;
  look.SetColorIndex(ZolPreselectedColor);
  look.SetThickness(3);
  look.SetLineType(1);
  look.SetRGBA(0, 0, 0, 255);
  ZolQozVisuToolbox::SetVisualPriority(18, look);
  look.SetPriority(look.GetPriority() - 1);
  return look;
}

void ZolQelGroupManipAgent::BuildHandles(const ZolIQelHandleObservable_var& manager)
{
  _outerObservable = manager;
  // The manager may be null; the group then has only its own observable to listen to.
  if (_outerObservable) _outerObservable->AddListener(this);
  const ZolIDuiGroupManipulatable_var group = GetGroup();
  if (!group) return;
  _ownObservable = ZolTake(new ZolQelHandleObservable(_location));
  _ownObservable->AddListener(this);
  _groupHandle = CreateGroupHandle("GroupHandle");
  // The frame calls back for its line instead of storing it. The lambda holds the bare agent, so
  // it may only run while the agent lives.
  _frame = new ZolGroupFrameRep([this] { return ComputeFrame(); });
  _frame->SetGraphicAttributeSet(GetLook());
  _groupHandle->SetNewHandleRepresentation(_frame, 1, 0);
  // Null for a group without an origin, which is why every later use tests it.
  _originHandle = CreateOriginHandle("GroupOriginHandle");

  const ZolIModelEvents_var events = group;
  ZOL_ENSURE_HANDLER(events);
  // The number is kept to remove the callback at the end, with 0 for none.
  _modelCallback = AddCallback(events->GetDispatcher(), ZolNotificationDispatcher::GetConnexion(),
                               &ZolQelGroupManipAgent::OnGroupModified);
  ZOL_ENSURE_TRUE(_modelCallback);
  // The events tell only of later changes, so the first drawing has to be asked for here.
  UpdateGroupReps();
  UpdateManipulators();
}

ZolDrwHandle* ZolQelGroupManipAgent::CreateHandle(const ZolString& name)
{
  return ZolDrwHandle::CreateDrwHandle(this, name, _ownObservable, 2, Zol2DManipulator::InPlane, _location,
                                       new Zol2DRep);
}

ZolDrwHandle* ZolQelGroupManipAgent::CreateGroupHandle(const ZolString& name)
{
  ZolDrwHandle* const handle = CreateHandle(name);
  SetUp(handle, true);
  return handle;
}

ZolDrwHandle* ZolQelGroupManipAgent::CreateOriginHandle(const ZolString& name)
{
  ZolMathPoint2D origin;
  // Only S_OK counts as having an origin; another success code such as S_FALSE gives no handle.
  return GetGroup()->GetGroupOrigin(origin) == S_OK ? CreateGroupHandle(name) : nullptr;
}

void ZolQelGroupManipAgent::AddRepTranslator(const ZolIDuiGroupItemManipulatable_var& item)
{
  ZOL_ENSURE_HANDLER(item);
  // The item fills this in along with its representation, and SetUp passes it on to
  // AddManipulator. The frame and the cross, created here, pass true.
  unsigned char ownRep = 0;
  auto* const rep = dynamic_cast<Zol2DRep*>(item->GetItemRep(ownRep));
  SetUp(ZolDrwHandleMultiSelect::CreateDrwHandleMultiSelect(this, "RepTranslator", _ownObservable, 2,
                                                            Zol2DManipulator::InPlane, _location, rep),
        ownRep);
}

void ZolQelGroupManipAgent::SetUp(ZolDrwHandle* handle, bool ownRep)
{
  handle->SetHandleActionOnCB(ZolIQelHandle::NeverHides | ZolIQelHandle::StaysQuiet);
  handle->SetPlaneTransfoPathElement(_path);
  AddHandleCallbacks(handle);
  AddManipulator(handle, ownRep);
}

void ZolQelGroupManipAgent::AddHandleCallbacks(ZolDrwHandle* handle)
{
  typedef ZolQelGroupManipAgent Agent;
  // There is no reaction to the beginning of a drag: DragCB itself notes that one is under way.
  React<Agent>(handle, {.enter = &Agent::PreactivateCB,
                        .leave = &Agent::EndPreactivateCB,
                        .drag = &Agent::DragCB,
                        .end = &Agent::EndDragCB,
                        .endContext = &Agent::EndPreactivateCB});
}

// ---- where the group is

ZolVar<ZolPathElement> ZolQelGroupManipAgent::GetFatherPath() const
{
  ZOL_CHECK_PTR(_path, return nullptr);
  // The path is cut at the group and then loses the group itself, because the group's origin and
  // its moves are expressed in the coordinates of its father.
  const auto path = ZolTake(_path->GetSubPath(ZolIDuiGroupManipulatable::ClassName()));
  ZOL_CHECK_PTR(path, return nullptr);
  path->RemoveLeafElement();
  return path;
}

ZolMathPoint2D ZolQelGroupManipAgent::GetOnSheet(const ZolMathPoint2D& inFather) const
{
  ZolMathPoint2D point = inFather;
  ZolQozCoordConverter(GetFatherPath()).LeafToTop(point);
  return point;
}

void ZolQelGroupManipAgent::OnGroupModified(const char*, void*, ZolNotification*, void*, int)
{
  UpdateGroupReps();
  UpdateManipulators();
}

typedef std::unique_ptr<ZolPolyPolygon2D> Polygon;

static Polygon MakeSquare(const ZolMathPoint2D& centre, double half)
{
  const ZolMathVector2D up(half, half), down(half, -half);
  // The corners go round in order, so the sides do not cross. Around 0 with half 0.25 they are
  // (-0.25, -0.25), (0.25, -0.25), (0.25, 0.25) and (-0.25, 0.25).
  const ZolMathPoint2D corners[] = {centre - up, centre + down, centre + up, centre - down};
  return ZolPolyBuildSimplePolygonOper2D(corners, 4);
}

/** Adds a part; what cannot be united is left out. */
static void Unite(Polygon& whole, Polygon part)
{
  // While the whole is still empty the first part becomes the whole. If uniting fails, the part
  // turns null and the whole stays as it was.
  if (whole && part) part = ZolPolyPolygonBooleanOper2D(*whole, *part, 3, 2);
  if (part) whole = std::move(part);
}

/** The closed line around a polygon that keeps this distance; empty after a failed check. */
static std::vector<float> MakeHull(ZolPolyPolygon2D* polygon, double distance)
{
  ZOL_CHECK_PTR(polygon, return {});
  if (polygon->GetType() == ZolPolyPolygon2D::Unset) polygon->SetType(ZolPolyPolygon2D::Region);
  const Polygon grown = ZolPolyOffsetOper2D(*polygon, distance, 0.01);
  ZOL_CHECK_PTR(grown, return {});
  // The hull comes after the growing, so it cannot come nearer than the distance, and it closes
  // the gaps between separate items into one line.
  const ZolListValZolMathPoint2D hull = ZolPolyConvexHullOper2D(*grown);
  return ZolToFloats({hull.begin(), hull.end()});
}

Polygon ZolQelGroupManipAgent::GetOutline(const ZolBaseUnknown_var& item) const
{
  const ZolIDuiGroupItemManipulatable_var member = item;
  ZOL_CHECK_HANDLER(member, return nullptr);
  ZolListValZolMathPoint2D corners;
  member->GetItemOutline(_path, corners);
  const ZolQozCoordConverter converter(_path);
  for (ZolMathPoint2D& corner : corners) converter.LeafToTop(corner);
  // The list counts from 1, so its first corner is at index 1; an empty list has none to point to.
  return ZolPolyBuildSimplePolygonOper2D(corners.Size() ? &corners[1] : nullptr, corners.Size());
}

std::vector<float> ZolQelGroupManipAgent::ComputeFrame() const
{
  // This asks for the element directly and not through GetGroup, because a group that is gone is
  // an expected case here and not a failed check.
  const ZolIDuiGroupManipulatable_var group = GetElement();
  ZolListValZolBaseUnknown_var items;
  if (group) group->GetGroupElements(items);
  if (!items.Size()) return {};  // an undo takes its elements before the group itself
  Polygon outline;
  ZolMathPoint2D origin;
  // The square around the origin starts the outline, so the frame also takes in an origin that
  // lies far from all items.
  if (_originHandle && group->GetGroupOrigin(origin) == S_OK) outline = MakeSquare(GetOnSheet(origin), 0.25);
  for (const ZolBaseUnknown_var& item : items) Unite(outline, GetOutline(item));
  return MakeHull(outline.get(), 5.0);
}

void ZolQelGroupManipAgent::UpdateGroupReps()
{
  ZOL_ENSURE_PTR(_path);
  const ZolIDuiGroupManipulatable_var group = GetGroup();
  if (!group) return;
  ZolListValZolBaseUnknown_var items;
  group->GetGroupElements(items);
  // An empty group keeps its last drawing here; its frame comes out empty in ComputeFrame anyway.
  if (!items.Size()) return;

  ZolMathPoint2D origin;
  const bool showsOrigin = group->GetGroupOrigin(origin) == S_OK;
  origin = GetOnSheet(origin);
  // The handle exists only if the group had an origin in BuildHandles. An origin that appears
  // later gets no cross from this method.
  if (_originHandle) ZOL_CHECK_TRUE(showsOrigin);
  if (_originHandle && showsOrigin) {
    // This size holds if the settings supply none.
    double size = 2.0;
    ZolQelSettingsToolbox::ReadHandleRefSize(_location, size);
    _originHandle->SetNewHandleRepresentation(new ZolQelCrossRep(origin, size, GetLook(), 1), 1, 0);
    ZolPlaceManipulator(*_originHandle, origin);
  }
  // Elements without a visualization or a representation are passed over, so this list can be
  // shorter than the group.
  std::vector<ZolRep*> drawn;
  for (const ZolBaseUnknown_var& item : items)
    if (const ZolIVisu_var visu = ZolVisManager::FindVisu(item, ZolI2DGeoVisu::ClassId()))
      if (ZolRep* const rep = visu->GiveRep()) drawn.push_back(rep);
  _frame->SetElements(drawn);
  ZolPlaceManipulator(*_groupHandle, origin);
}

// ---- drags

void ZolQelGroupManipAgent::DragCB(ZolCommand* sender, ZolNotification* notification, void*)
{
  // Set by the first drag notification, so that EndDragCB can tell a drag from a mere click.
  _isDragged = true;
  const auto* const handle = dynamic_cast<ZolDrwHandle*>(sender);
  ZOL_ENSURE_PTR(handle);
  ZolMathVector2D step;
  const ZolIDuiGroupManipulatable_var group = GetGroup();
  if (!group || !ZolGetDragStep(sender, notification, step)) return;
  const ZolVar<ZolPathElement> father = GetFatherPath();
  const ZolQozCoordConverter converter(father);
  converter.TopToLeaf(step);

  ZolMathPoint2D origin;
  group->GetGroupOrigin(origin);
  // An origin at 10 and a step of 3.4 want 13.4. If the grid gives 13, the group moves by 3 and
  // the handle goes back by 0.4. Only differences from the origin count.
  const ZolMathPoint2D wanted = origin + step;
  ZolMathPoint2D moved = wanted;
  // Shift reverses the snap setting for this step instead of simply turning snapping on.
  const bool inverts = ZolQelModifierToolbox::ShiftPressed(sender, notification) == S_OK;
  ZolQelSnapToolbox::SnapOnGridIfNeeded(moved, _snapSetting, inverts, father);
  group->MoveGroup(ZolMathTransformation2D(moved - origin));
  // The next step counts from where the group is, not from where the cursor wanted it.
  ZolMathVector2D snapped = moved - wanted;
  // The correction was found in the father's coordinates, but the handle's position is on the
  // sheet.
  converter.LeafToTop(snapped);
  ZolPlaceManipulator(*handle, handle->GetPosition().GetOrigin() + snapped);

  ZolDfsVisuEventsToolbox::DispatchModify(group);
  ZolListValZolBaseUnknown_var items;
  group->GetGroupElements(items);
  // The elements moved along with the group, so each one is announced too.
  for (const ZolBaseUnknown_var& item : items) ZolDfsVisuEventsToolbox::DispatchModify(item);
}

void ZolQelGroupManipAgent::EndDragCB(ZolCommand*, ZolNotification*, void*)
{
  _cursor.Reset();
  // Without a drag nothing has changed, and no undo step is made. The flag is cleared in the same
  // go for the next drag.
  if (!std::exchange(_isDragged, false)) return;
  new ZolQelCreateGlobalUndo(ZolMsgCatalog::BuildMessage("ZolQelGroupManipAgent", "Move.UndoTitle"), 1);
}

void ZolQelGroupManipAgent::PreactivateCB(ZolCommand*, ZolNotification*, void*)
{
  constexpr unsigned MoveArrow = 6;
  _cursor.Show(MoveArrow);
}

// ---- end

void ZolQelGroupManipAgent::RequestDelayedDestruction()
{
  // The callback goes first, so that no model event reaches UpdateGroupReps while the handles and
  // the frame are being taken away.
  if (const int callback = std::exchange(_modelCallback, 0))
    if (const ZolIModelEvents_var events = GetElement()) RemoveCallback(events->GetDispatcher(), callback);
  _cursor.Leave();
  // This takes the translators from AddRepTranslator too, for which the agent keeps no pointers of
  // its own.
  for (ZolCommand* const handle : GetManipulators()) DeleteManipulator(handle);
  _groupHandle = _originHandle = nullptr;
  _frame = nullptr;
  ZolHandleRelayAgent::RequestDelayedDestruction();
}

void ZolQelGroupManipAgent::BeforeDeletion()
{
  // The member is emptied before the call, so a second pass through here finds nothing left to
  // remove.
  if (const ZolIQelHandleObservable_var manager = std::exchange(_outerObservable, nullptr))
    manager->HandleRemove(this);
}
