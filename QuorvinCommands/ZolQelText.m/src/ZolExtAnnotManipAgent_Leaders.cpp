// The points, tails and anchors of leaders.

#include "ZolDlgContextualMenu.h"
#include "ZolDrwLdrAnchorPointCtxMenu.h"
#include "ZolExtAnnotManipAgent.h"
#include "ZolExtAnnotMenuHandle.h"
#include "ZolFrmEditor.h"
#include "ZolIDftArrow.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolLeaderGeometry.h"
#include "ZolNUVCheck.h"
#include "ZolQelHandleLeader.h"
#include "ZolQelMouseEventArgs.h"
#include "ZolViewer.h"

// Creates, places and renews the handles on the points, tails and anchors of leaders, and runs
// their drags and context menus. The Add methods fill separate lists in _handles that must be
// empty beforehand, and the Update methods place a handle again from the leader and index it
// carries. A drag passes through BeginLeaderDrag, which notes the leader and point in members, and
// EndLeaderDrag, which hands the result to the model, resets those members and updates the
// handles. UpdateLeaderManipulators and FollowLeaders compare the handles or the remembered
// leaders with the present ones and rebuild when they differ.
typedef ZolExtAnnotManipAgent Agent;

/** In the order of their numbers; null, with a failed check, in place of a missing one. */
static std::vector<ZolIDrwLeader_var> GetLeaders(const ZolIDrwEltWithLeader_var& element)
{
  std::vector<ZolIDrwLeader_var> leaders;
  // A null element gives an empty list. Null entries are kept so that the place in the list plus
  // one remains the number of the leader.
  for (int i = 1; element && i <= element->GetNumberOfLeaders(); ++i) {
    leaders.push_back(element->GetLeader(i));
    ZOL_CHECK_HANDLER(leaders.back());
  }
  return leaders;
}

// ---- points

std::vector<ZolExtAnnotManipAgent::LeaderPoint> ZolExtAnnotManipAgent::FindLeaderPoints(
    const ZolIDrwEltWithLeader_var& element)
{
  // Lists the points of the element itself if it is a leader, then goes down into the leaders it
  // carries. An annotation whose two leaders have 2 and 1 points gives (first, 1), (first, 2),
  // (second, 1). Points count from 1 here, as index 0 is used for the tail. A null leader adds
  // nothing.
  std::vector<LeaderPoint> points;
  const ZolIDrwLeader_var leader = element;
  for (int i = 1; leader && i <= leader->GetNumberOfPoints(); ++i) points.emplace_back(leader, i);
  for (const ZolIDrwLeader_var& carried : GetLeaders(element)) {
    const std::vector<LeaderPoint> more = FindLeaderPoints(carried);
    points.insert(points.end(), more.begin(), more.end());
  }
  return points;
}

void ZolExtAnnotManipAgent::AddLeaderManipulators()
{
  const ZolIDrwEltWithLeader_var element = GetElement();
  if (!element) return;
  // An arrow passes without further questions. Anything else needs the permission, and an
  // annotation also needs at least one leader; a bare leader is let through without carrying any.
  if (!ZolIDftArrow_var(element) &&
      ((_currentAnnComponent && !element->GetNumberOfLeaders()) || !IsOffered("MoveLeader")))
    return;
  ZOL_NUV_ENSURE_TRUE(_handles[LeaderHandle].empty(), "_lLeaderHdl.Size()==0");
  AddLeaderManipulatorsOnElement(element);
}

void ZolExtAnnotManipAgent::AddLeaderManipulatorsOnElement(const ZolIDrwEltWithLeader_var& element)
{
  ZOL_ENSURE_HANDLER(element);
  // The handles are stored in the order of FindLeaderPoints, and UpdateLeaderManipulators compares
  // the two lists pair by pair. They share one name, so the leader and the index are what tells
  // them apart.
  for (const auto& [leader, point] : FindLeaderPoints(element)) {
    const auto handle = CreateLeaderHandle("LeaderHandle", ZolQelHandleInfos::Modification, leader, point,
                                           {{ZolQelHandle::Press(), &Agent::Leader_PressCB},
                                            {ZolQelHandle::BeginDrag(), &Agent::Leader_BeginDragCB},
                                            {ZolQelHandle::Drag(), &Agent::Leader_DragCB},
                                            {ZolQelHandle::EndDrag(), &Agent::Leader_EndDragCB},
                                            {ZolQelHandle::RightClick(), &Agent::Leader_ContextCB},
                                            {ZolQelHandle::EndRightClick(), &Agent::Leader_EndContextCB}});
    if (!handle) continue;
    _handles[LeaderHandle].emplace_back(handle);
    UpdateLeaderManipulator(handle);
  }
}

void ZolExtAnnotManipAgent::UpdateLeaderManipulator(ZolQelHandleLeader* handle)
{
  // A null handle leads to a null leader, so the check below covers both.
  const ZolIDrwLeader_var leader = handle ? ZolTake(handle->GetLeader()) : nullptr;
  ZOL_ENSURE_HANDLER(leader);
  handle->SetPosition(leader->GetPoint(handle->GetLeaderIndexInfo()));
  LimitSize(*handle);
}

void ZolExtAnnotManipAgent::UpdateLeaderManipulators()
{
  // Breaks and whole leaders may have come or gone since.
  const std::vector<LeaderPoint> points = FindLeaderPoints(GetElement());
  const std::vector<ZolQelHandleLeader*> handles = GetLeaderHandles(LeaderHandle);
  // Given both ends, the comparison also fails on different lengths: three handles against two
  // points lead to a rebuild. Otherwise a handle could ask its leader for a point that no longer
  // exists.
  const bool areSame = std::equal(handles.begin(), handles.end(), points.begin(), points.end(),
                                  [](ZolQelHandleLeader* handle, const LeaderPoint& point) {
                                    return point.first == ZolTake(handle->GetLeader()) &&
                                           point.second == handle->GetLeaderIndexInfo();
                                  });
  if (!areSame) return RefreshLeadersManipulators();
  for (ZolQelHandleLeader* const handle : handles) UpdateLeaderManipulator(handle);
}

// ---- tails

std::optional<ZolMathVector2D> ZolExtAnnotManipAgent::FindSlideDirection(const ZolIDrwLeader_var& leader)
{
  const ZolIDrwEltWithLeader_var element = _currentAnnComponent;
  ZolListOfDouble lengths;
  ZolOwningList<ZolMathDirection2D> directions;
  // Anchor locations count from 1 and serve as the index into the directions. A bare leader, a
  // failed GetDeltas or a location outside 1 to the size gives no direction.
  const int used = leader->GetUsedAnchorLocation();
  if (!element || FAILED(element->GetDeltas(lengths, directions)) || used < 1 || used > directions.Size())
    return std::nullopt;
  // The directions do not include the turn of the annotation, so it is applied here. The angle is
  // in degrees and has to be converted for the transformation.
  const ZolMathTransformation2D turn(GetAnnotationAngle() * ZolDegreeToRadian, {},
                                     ZolMathTransformation2D::Rotation);
  return turn * ZolMathVector2D(*directions[used]);
}

void ZolExtAnnotManipAgent::AddLdrTailManipulators()
{
  const ZolIDrwEltWithLeader_var element = _currentAnnComponent;
  // Remembered before the early return, so that FollowLeaders has a list to compare with even when
  // no tail handle is made.
  _leadersWithHandles = GetLeaders(element);
  if (!IsOffered("TranslationLeader") || !element || !element->GetNumberOfLeaders() ||
      !element->DoLeadersSlide())
    return;
  ZOL_NUV_ENSURE_TRUE(_handles[TailHandle].empty(), "_lLeaderTailHdl.Size()==0");
  int number = 0;
  for (const ZolIDrwLeader_var& leader : GetLeaders(element)) {
    // The number goes up before the null test, so the name carries the true number of the leader:
    // if the second of three is missing, the names end in 1 and 3. TranslateBeginManipulate reads
    // the number back from such a name.
    const ZolString name = ZolString("LdrTailTranslator") + ++number;
    if (!leader) continue;
    // Index 0 marks a tail; UpdateLdrTailManipulator insists on it and takes point 0 of the
    // leader.
    const auto handle = CreateLeaderHandle(name, ZolQelHandleInfos::Stretch, leader, 0,
                                           {{ZolQelHandle::BeginDrag(), &Agent::LeaderTranslate_BeginDragCB},
                                            {ZolQelHandle::Drag(), &Agent::LeaderTail_DragCB},
                                            {ZolQelHandle::EndDrag(), &Agent::LeaderTranslate_EndDragCB},
                                            {ZolQelHandle::RightClick(), &Agent::Leader_ContextCB},
                                            {ZolQelHandle::EndRightClick(), &Agent::Leader_EndContextCB}});
    if (!handle) continue;
    _handles[TailHandle].emplace_back(handle);
    UpdateLdrTailManipulator(handle);
  }
}

void ZolExtAnnotManipAgent::UpdateLdrTailManipulator(ZolQelHandleLeader* handle)
{
  const ZolIDrwLeader_var leader = handle ? ZolTake(handle->GetLeader()) : nullptr;
  ZOL_ENSURE_HANDLER(leader);
  ZOL_ENSURE_TRUE(!handle->GetLeaderIndexInfo());
  const ZolMathDirection2D along = FindSlideDirection(leader).value_or(ZolMathVector2D());
  handle->SetPosition({leader->GetPoint(0), along, along.Turned90()}, 0);
  LimitSize(*handle);
}

void ZolExtAnnotManipAgent::UpdateLdrTailManipulators()
{
  for (ZolQelHandleLeader* const handle : GetLeaderHandles(TailHandle)) UpdateLdrTailManipulator(handle);
}

// ---- anchors

void ZolExtAnnotManipAgent::AddLdrAnchorManipulators()
{
  if (!IsOffered("MoveLeaderAnchor")) return;
  ZOL_NUV_ENSURE_TRUE(_handles[AnchorHandle].empty(), "_lLeaderAnchorHdl.Size()==0");
  Reactions reactions = {{ZolQelHandle::BeginDrag(), &Agent::LeaderTranslate_BeginDragCB},
                         {ZolQelHandle::Drag(), &Agent::LeaderAnchor_DragCB},
                         {ZolQelHandle::EndDrag(), &Agent::LeaderTranslate_EndDragCB}};
  // The reactions are captured by reference, so those for the right click, appended further down,
  // reach the handles of an annotation's leaders but not the one of a bare leader, which is made
  // before.
  const auto add = [&](const ZolString& name, const ZolIDrwLeader_var& leader, int index) {
    const auto handle = CreateLeaderHandle(name, ZolQelHandleInfos::Anchor, leader, index, reactions);
    if (!handle) return;
    _handles[AnchorHandle].emplace_back(handle);
    UpdateLdrAnchorManipulator(handle);
  };

  if (!_currentAnnComponent) {
    ZOL_ENSURE_HANDLER(_leader);
    if (!ZolIDftArrow_var(_leader)) add("LdrAnchorTranslator", _leader, 0);
    return;
  }
  const ZolIDrwEltWithLeader_var element = _currentAnnComponent;
  if (!element || !element->GetNumberOfLeaders()) return;
  ZolOwningList<ZolMathPoint2D> locations;
  ZolRawCollint allowed;
  element->GetAnchorLocations(locations, allowed);
  unsigned char behavior = 1;
  // With several locations there is a choice to drag between. With one or none, the handles are
  // made just when GetAnchorBehavior returns exactly S_OK; another success code is not enough.
  if (locations.Size() <= 1 && element->GetAnchorBehavior(behavior) != S_OK) return;
  reactions.push_back({ZolQelHandle::RightClick(), &Agent::Leader_ContextCB});
  reactions.push_back({ZolQelHandle::EndRightClick(), &Agent::Leader_EndContextCB});
  int number = 0;
  for (const ZolIDrwLeader_var& leader : GetLeaders(element)) {
    // For these handles the index is the number of the leader and not that of a point, so a
    // missing leader must be counted too.
    ++number;
    if (leader) add(ZolString("LdrAnchorTranslator") + number, leader, number);
  }
}

void ZolExtAnnotManipAgent::UpdateLdrAnchorManipulator(ZolQelHandleLeader* handle)
{
  const ZolIDrwLeader_var leader = handle ? ZolTake(handle->GetLeader()) : nullptr;
  ZOL_ENSURE_HANDLER(leader);
  ZolMathPoint2D anchor;
  GetLdrAnchorPt(leader, anchor);
  handle->SetPosition(anchor);
  LimitSize(*handle);
}

void ZolExtAnnotManipAgent::UpdateLdrAnchorManipulators()
{
  for (ZolQelHandleLeader* const handle : GetLeaderHandles(AnchorHandle)) UpdateLdrAnchorManipulator(handle);
}

ZolIDrwEltWithLeader_var ZolExtAnnotManipAgent::GetLeaderOwner() const
{
  // If the element is itself a leader, its parent knows the anchor locations; otherwise the
  // annotation does.
  const ZolIDrwLeader_var bare = GetElement();
  const ZolIDrwEltWithLeader_var owner = bare ? bare->GetParent() : ZolBaseUnknown_var(_currentAnnComponent);
  ZOL_CHECK_HANDLER(owner);
  return owner;
}

void ZolExtAnnotManipAgent::GetLdrAnchorPt(const ZolIDrwLeader_var& leader, ZolMathPoint2D& point) const
{
  ZOL_ENSURE_HANDLER(leader);
  const int used = leader->GetUsedAnchorLocation();
  ZOL_ENSURE_TRUE(used >= 1);
  if (const ZolIDrwEltWithLeader_var owner = GetLeaderOwner()) owner->GetAnchorLocationPoint(point, used);
}

int ZolExtAnnotManipAgent::GetNearestLdrAnchorLoc(ZolMathPoint2D& point) const
{
  // Returns 0 when there is no owner or no location, which cannot be mistaken for a location
  // because these count from 1.
  const ZolIDrwEltWithLeader_var owner = GetLeaderOwner();
  if (!owner) return 0;
  ZolOwningList<ZolMathPoint2D> locations;
  ZolRawCollint allowed;
  owner->GetAnchorLocations(locations, allowed);
  ZOL_CHECK_TRUE(locations.Size(), return 0);
  return ZolLeaderGeometry::GetNearestLocation(locations, allowed, point);
}

// ---- all of them

void ZolExtAnnotManipAgent::FollowLeaders()
{
  // The comparison covers number, order and identity, so a leader that was replaced by another is
  // noticed even if the count is the same.
  if (GetLeaders(_currentAnnComponent) == _leadersWithHandles) return;
  RefreshLeadersRelatedManipulators();
  RefreshLeadersManipulators();
}

void ZolExtAnnotManipAgent::RefreshLeadersManipulators()
{
  // A running drag is ended first, because the handle it holds may be among those about to be
  // renewed.
  LeaveLeaderHandles();
  RenewHandles({LeaderHandle});
}

void ZolExtAnnotManipAgent::RefreshLeadersRelatedManipulators()
{
  LeaveLeaderHandles();
  RenewHandles({ArrowHandle, TailHandle, AnchorHandle});
  UpdateManipulators();
}

// ---- drags

void ZolExtAnnotManipAgent::BeginLeaderDrag(ZolBaseUnknown* sender)
{
  // Set before the type of the sender is asked, because the double arrow handle also comes through
  // here without being a leader handle.
  _dragsLeaderHandle = true;
  ZolBaseUnknown_var moved = GetElement();
  if (auto* const handle = dynamic_cast<ZolQelHandleLeader*>(sender)) {
    _isLeaderManip = true;
    _leader = ZolTake(handle->GetLeader());
    _grabbedLeaderPoint = handle->GetLeaderIndexInfo();
    // An anchor handle moves its leader alone. Dragging a point, a tail or the double arrow is
    // announced as a move of the element.
    if (Holds(AnchorHandle, handle)) moved = _leader;
  }
  BeginMoveWithLeader(moved);
  MarkInEditor(true);
}

void ZolExtAnnotManipAgent::LeaveLeaderHandles()
{
  if (!_dragsLeaderHandle) return;
  // The drag is cut short without its own end event, so the flag that LeaderTranslate_EndDragCB
  // would clear is cleared here. No undo step is registered on this way.
  _isTranslation = false;
  EndLeaderDrag();
}

void ZolExtAnnotManipAgent::EndLeaderDrag()
{
  // Cleared first, so that a refresh set off by the steps below finds no drag in
  // LeaveLeaderHandles and does not end it a second time.
  _dragsLeaderHandle = false;
  if (ZolFrmEditor* const editor = GetWindowEditor()) editor->GetPSO()->Empty();
  // Must come before _leader and _grabbedLeaderPoint are reset. If nothing was dragged, the model
  // is left untouched.
  if (!_isFirstEvent) EndManipulateLeaderModel();
  EndMoveWithLeader();
  MarkInEditor(false);
  _isLeaderManip = false;
  _leader = GetElement();  // null but for a bare leader
  _grabbedLeaderPoint = 0;
  Update2DBoxManipulator();
  UpdateAllManipulators();
}

void ZolExtAnnotManipAgent::LeaderTranslate_BeginDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  // Serves tails, anchors and the double arrow. Leader_BeginDragCB does the same for points,
  // without this flag.
  _isTranslation = true;
  InitializeManipulation(sender, args);
  BeginLeaderDrag(sender);
}

void ZolExtAnnotManipAgent::LeaderTranslate_EndDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs*)
{
  _isTranslation = false;
  EndLeaderDrag();
  // The sender is asked because EndLeaderDrag has already reset _isLeaderManip. The double arrow
  // is not a leader handle and gets the title for moving the annotation.
  const bool isOfLeader = dynamic_cast<ZolQelHandleLeader*>(sender) != nullptr;
  // Registered after EndLeaderDrag has written the model, and not at all for a press without a
  // drag.
  if (!_isFirstEvent)
    RegisterUndo(UndoCatalog, isOfLeader ? "AnnotationLeaderMove.UndoTitle" : "AnnotationMove.UndoTitle");
}

void ZolExtAnnotManipAgent::Leader_BeginDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  InitializeManipulation(sender, args);
  BeginLeaderDrag(sender);
}

void ZolExtAnnotManipAgent::Leader_DragCB(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  if (ZolFrmEditor* const editor = GetWindowEditor()) editor->GetPSO()->Empty();
}

void ZolExtAnnotManipAgent::Leader_EndDragCB(ZolBaseUnknown*, ZolNUVEventArgs*) { EndLeaderDrag(); }

// ---- menus

void ZolExtAnnotManipAgent::CloseMenu()
{
  // The member is emptied in the same step, so closing twice asks for one destruction.
  if (ZolCommand* const menu = std::exchange(_menu, nullptr)) menu->RequestDelayedDestruction();
}

void ZolExtAnnotManipAgent::Leader_EndContextCB(ZolBaseUnknown*, ZolNUVEventArgs*) { CloseMenu(); }

void ZolExtAnnotManipAgent::Leader_ContextCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  // The former menu goes first, even if a check below then prevents a new one; _menu holds one at
  // a time.
  CloseMenu();
  auto* const handle = dynamic_cast<ZolQelHandleLeader*>(sender);
  ZOL_NUV_ENSURE_PTR(handle, "pHdl");
  const ZolIDrwLeader_var leader = ZolTake(handle->GetLeader());
  ZOL_NUV_ENSURE_PTR(leader, "srLeader");
  const auto* const mouse = dynamic_cast<ZolQelMouseEventArgs*>(args);
  ZOL_NUV_ENSURE_PTR(mouse, "pMouseEvent");
  ZolViewer* const viewer = mouse->GetViewer();
  ZOL_NUV_ENSURE_PTR(viewer, "pViewer");
  ZolDlgContextualMenu* const menu = viewer->GetContextualMenu();
  ZOL_NUV_ENSURE_PTR(menu, "pMenu");
  const int index = handle->GetLeaderIndexInfo();
  // The index means the number of the leader for an anchor handle, but the number of a point, or 0
  // for a tail, for the others. Hence the two kinds of menu must not be given each other's
  // handles.
  if (Holds(AnchorHandle, handle)) {
    _menu = new ZolDrwLdrAnchorPointCtxMenu(this, "DrwAnnotationLdrAnchorMenuHandle", menu,
                                            _currentAnnComponent, index, _undoMode == LocalUndo);
    return;
  }
  ZolExtAnnotMenuHandle* const items = CreateMenuHandle(menu, leader, index);
  ZOL_ENSURE_PTR(items);
  items->Build();
  _menu = items;
}
