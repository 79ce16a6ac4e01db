/*
 * Puts handles on the profile of a callout, one at either end and one on each segment, and turns
 * their drags into changes of the profile. The callout owns the points; the agent reads them again
 * for every drag step and every placement and keeps only the handles. Build makes the observable
 * first, because creating a handle needs it. A drag runs from Move through MoveEnd or MoveSegment
 * to the callout, and UpdateHandles then places the handles on the new points. Points and moves
 * are in the callout's coordinates, handles in those of the sheet, and _converter goes between the
 * two.
 */
#include "ZolQelCalloutManipAgent.h"

#include "Zol2DReps.h"
#include "ZolFrmEditor.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQelHandleObservable.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQelSnapToolbox.h"
#include "ZolQozTolerances.h"
#include "ZolQozVisuToolbox.h"
#include "ZolSheetHandle.h"
#include "ZolViewerMouse.h"

ZOL_REGISTER(ZolQelCalloutManipAgent, Implementation, ZolManipulatorAgent, "ZolNull");

// The name of a handle carries its index, counted from 1: "CalloutSegmentHandle3" lies between
// points 3 and 4. GetIndex reads the number back, so a change of these names must keep it at the
// end.
static const ZolString PointName = "CalloutPointHandle";
static const ZolString SegmentName = "CalloutSegmentHandle";

/** The number behind the name of a kind of handles; 0 for another kind. */
static int GetIndex(const ZolDrwHandle& handle, const ZolString& kind)
{
  int index = 0;
  // The kind has to stand at the very start of the name. Since indices begin at 1, callers can
  // take 0 to mean a handle of the other kind.
  if (handle.GetName().Find(kind) == 0)
    handle.GetName().Part(kind.Length(), handle.GetName().Length()).ToNumber(index);
  return index;
}

// ---- construction

ZolQelCalloutManipAgent::ZolQelCalloutManipAgent(ZolPathElement* path, ZolIQelCalloutManipulatable* callout,
                                                 unsigned int style)
    : ZolManipulatorAgent(callout, "ZolQelCalloutManipAgent"), _style(style)
{
  ZOL_ENSURE_PTR(path);
  _converter.ModifyBasePath(path);
  // The agent keeps its own clone of the path, which the snapping of ends and segments needs
  // during later drags.
  _path = ZolTake(path->Clone());
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZOL_ENSURE_PTR(editor);
  _location = ZolQelSettingsToolbox::GetSettingLocationFromEditor(editor);
}

HRESULT ZolQelCalloutManipAgent::Build()
{
  _handles = ZolTake(new ZolQelHandleObservable(_location));
  if (FAILED(RefreshHandles())) return E_UNEXPECTED;
  _handles->EndPreactivate(nullptr);
  return S_OK;
}

HRESULT ZolQelCalloutManipAgent::SetCalloutManipStyle(unsigned int style)
{
  // Free and constrained ends differ in the manipulation that a handle gets when it is created, so
  // a new style needs new handles, not just an update. Build must have run before, as the handles
  // are created with its observable.
  _style = style;
  return RefreshHandles();
}

HRESULT ZolQelCalloutManipAgent::GetPoints(ZolListValZolMathPoint2D& points) const
{
  const ZolIQelCalloutManipulatable_var callout = GetElement();
  ZOL_CHECK_HANDLER(callout, return E_UNEXPECTED);
  // Two points are the least that make a segment. The rest of the code relies on this when it
  // takes the first and last point as different ends.
  ZOL_CHECK_TRUE(SUCCEEDED(callout->GetProfilePoints(points)) && points.Size() >= 2, return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelCalloutManipAgent::GetPointsOnSheet(ZolListValZolMathPoint2D& points) const
{
  if (FAILED(GetPoints(points))) return E_UNEXPECTED;
  for (ZolMathPoint2D& point : points) _converter.LeafToTop(point);
  return S_OK;
}

// ---- handles

HRESULT ZolQelCalloutManipAgent::RefreshHandles()
{
  // The old handles have to go first, because both creating methods refuse to run while their list
  // still holds any.
  RemoveHandles();
  if (SUCCEEDED(CreateHandles()) && SUCCEEDED(UpdateHandles())) return S_OK;
  // A failure half way leaves no partial set behind: either all handles stand or none.
  RemoveHandles();
  return E_UNEXPECTED;
}

HRESULT ZolQelCalloutManipAgent::CreateHandles()
{
  if (FAILED(CreatePointHandles())) return E_UNEXPECTED;
  return CreateSegmentHandles();
}

ZolDrwHandle* ZolQelCalloutManipAgent::CreateHandle(const ZolString& name,
                                                    Zol2DManipulator::ManipulationStyle manipulation)
{
  ZolDrwHandle* const handle =
      ZolDrwHandle::CreateDrwHandle(this, name, _handles, 2, manipulation, _location, nullptr);
  typedef ZolQelCalloutManipAgent Agent;
  // Ends and segments share the same reactions. Move tells them apart by name, so a new kind of
  // handle needs a branch there and not another callback.
  React<Agent>(handle, {.cursor = &Agent::UpdateCursor,
                        .leave = &Agent::EndPreactivate,
                        .begin = &Agent::DoNothingCB,
                        .drag = &Agent::Move,
                        .end = &Agent::EndManipulate,
                        .context = &Agent::OpenMenu,
                        .endContext = &Agent::EndPreactivate});
  AddManipulator(handle, 1);
  return handle;
}

HRESULT ZolQelCalloutManipAgent::CreatePointHandles()
{
  ZOL_CHECK_TRUE(_pointHandles.empty(), return E_UNEXPECTED);
  ZolListValZolMathPoint2D points;
  if (FAILED(GetPoints(points))) return E_UNEXPECTED;
  const auto manipulation = _style & FreeEnds ? Zol2DManipulator::InPlane : Zol2DManipulator::AlongDirection;
  // The list counts from 1, so a profile of four points gets the handles 1 and 4. Inner points
  // have none and move only with their segments or through the callout.
  for (const int index : {1, points.Size()})
    _pointHandles.push_back(CreateHandle(PointName + index, manipulation));
  return S_OK;
}

HRESULT ZolQelCalloutManipAgent::CreateSegmentHandles()
{
  ZOL_CHECK_TRUE(_segmentHandles.empty(), return E_UNEXPECTED);
  ZolListValZolMathPoint2D points;
  if (FAILED(GetPoints(points))) return E_UNEXPECTED;
  // Segment i runs from point i to point i + 1, hence one handle fewer than points: four points
  // give the segments 1, 2 and 3.
  for (int i = 1; i < points.Size(); ++i) {
    ZolDrwHandle* const handle = CreateHandle(SegmentName + i, Zol2DManipulator::AlongDirection);
    handle->SetHandleActionOnCB(ZolIQelHandle::NeverHides | ZolIQelHandle::StaysQuiet);
    _segmentHandles.push_back(handle);
  }
  return S_OK;
}

HRESULT ZolQelCalloutManipAgent::UpdateHandles()
{
  if (FAILED(UpdatePointHandles()) || FAILED(UpdateSegmentHandles())) return E_UNEXPECTED;
  UpdateManipulators();
  return S_OK;
}

HRESULT ZolQelCalloutManipAgent::UpdatePointHandles()
{
  ZolListValZolMathPoint2D points;
  if (FAILED(GetPointsOnSheet(points))) return E_UNEXPECTED;
  ZOL_CHECK_TRUE(_pointHandles.size() == 2, return E_UNEXPECTED);
  // They turn with a segment whose other point has moved.
  ZolMathDirection2D directions[2] = {GetDirectionInView(*_pointHandles[0]),
                                      GetDirectionInView(*_pointHandles[1])};
  const ZolIQelCalloutManipulatable_var callout = GetElement();
  // The directions go in filled with the present ones, so a callout that leaves one untouched
  // keeps the handle as it was turned.
  ZOL_CHECK_TRUE(SUCCEEDED(callout->GetEndDirections(directions[0], directions[1])), return E_UNEXPECTED);

  const bool isFree = _style & FreeEnds;
  for (int i = 0; i < 2; ++i) {
    ZolDrwHandle& handle = *_pointHandles[i];
    // The first handle belongs to point 1 and the second to the last point, in the order in which
    // CreatePointHandles added them.
    const ZolMathPoint2D& point = points[i ? points.Size() : 1];
    ZolMathVector2D onSheet = directions[i];
    _converter.LeafToTop(onSheet);
    const ZolMathDirection2D along = onSheet;
    // An end that moves in the plane has no use for a direction of translation; a constrained one
    // slides along it, and MoveConstrainedEnd reads it back.
    if (!isFree) handle.SetTranslationDirection(along);
    ZolPlaceManipulator(handle, {point, along, along.Turned90()});
    ZolShowPointHandle(handle, isFree ? ZolDrwHandleDiamond : ZolDrwHandleSquare, _location, point);
  }
  return S_OK;
}

HRESULT ZolQelCalloutManipAgent::UpdateSegmentHandles()
{
  ZolListValZolMathPoint2D points;
  if (FAILED(GetPointsOnSheet(points))) return E_UNEXPECTED;
  const ZolIQelCalloutManipulatable_var callout = GetElement();
  // Indexed by the segment number modulo 2, so segment 3 takes the second entry. Odd segments need
  // both the style bit and the callout's consent, even ones only the latter.
  const bool arePlain[2] = {callout->AreEvenSegmentsPlain() != 0,
                            _style & PlainOddSegments && callout->AreOddSegmentsPlain()};
  for (ZolDrwHandle* const handle : _segmentHandles) {
    const int index = GetIndex(*handle, SegmentName);
    // After a change in the number of points an index may lie past the last segment. Such a handle
    // keeps its old place instead of reading beyond the list.
    ZOL_CHECK_TRUE(index >= 1 && index < points.Size(), continue);
    const ZolMathPoint2D &from = points[index], &to = points[index + 1];
    // A free end that moves turns its segment.
    const ZolMathDirection2D along = to - from, across = along.Turned90();
    // A segment is dragged at right angles to itself, so this direction must follow every turn of
    // the segment; MoveSegment snaps along it.
    handle->SetTranslationDirection(across);
    // The second axis is the first turned by 90 degrees, as with the point handles: turning along
    // twice by 90 degrees gives its opposite.
    ZolPlaceManipulator(*handle, {(from + to) / 2, across, -along});
    auto* const line = new Zol2DLineRep(ZolMathPoint2Df(from), ZolMathPoint2Df(to));
    line->SetGraphicAttributeSet(GetSegmentLook(*callout, arePlain[index % 2]));
    handle->SetNewHdlRep(line);
  }
  return S_OK;
}

ZolGraphicAttributeSet ZolQelCalloutManipAgent::GetSegmentLook(ZolIQelCalloutManipulatable& callout,
                                                               bool isPlain) const
{
  ZolGraphicAttributeSet look;
  if (callout.AreSegmentsTranslucent()) {
    look.SetRGBA(0, 0, 0, 179);
  } else {
    look.SetColorIndex(255);
    look.SetRGBA(0, 0, 255, 255);
  }
  // Being plain changes nothing in the colour. A segment that is not plain is still drawn but
  // cannot be picked, and so not dragged.
  look.SetPickable(isPlain);
  ZolQozVisuToolbox::SetVisualPriority(24, look);
  return look;
}

HRESULT ZolQelCalloutManipAgent::RemoveHandles()
{
  _cursor.Leave();
  // Each list is emptied before its handles are deleted, so the members never point to deleted
  // handles and the creating methods find them empty again.
  for (Handles* const handles : {&_pointHandles, &_segmentHandles})
    for (ZolDrwHandle* const handle : std::exchange(*handles, {})) DeleteManipulator(handle);
  return S_OK;
}

// ---- drags

ZolMathVector2D ZolQelCalloutManipAgent::GetDirectionInView(const ZolDrwHandle& handle) const
{
  // The handle keeps its direction in sheet coordinates. A conversion may change the length of a
  // vector, so the result is made a direction again before callers multiply it by lengths.
  ZolMathVector2D direction = handle.GetTranslationDirection();
  _converter.TopToLeaf(direction);
  return ZolMathDirection2D(direction);
}

void ZolQelCalloutManipAgent::Move(ZolCommand* sender, ZolNotification* notification, void*)
{
  Drag drag;
  drag.callout = GetElement();
  drag.handle = dynamic_cast<ZolDrwHandle*>(sender);
  ZOL_ENSURE_PTR(drag.handle);
  if (!ZolGetDragStep(sender, notification, drag.step) || FAILED(GetPoints(drag.points))) return;
  // From here on the step has the same coordinates as the points, so the two can be added.
  _converter.TopToLeaf(drag.step);
  drag.shift = ZolQelModifierToolbox::ShiftPressed(sender, notification) == S_OK;
  drag.control = ZolQelModifierToolbox::ControlPressed(sender, notification) == S_OK;

  if (const int point = GetIndex(*drag.handle, PointName)) {
    if (!MoveEnd(drag, point)) return;
  } else {
    const int segment = GetIndex(*drag.handle, SegmentName);
    ZOL_ENSURE_TRUE(segment >= 1 && segment < drag.points.Size());
    if (!MoveSegment(drag, segment)) return;
  }
  ZOL_CHECK_TRUE(SUCCEEDED(UpdateHandles()));
}

/** Moves one point of a profile; false after a failed check. */
static bool MovePoint(ZolIQelCalloutManipulatable& callout, const ZolMathVector2D& by, int index)
{
  ZOL_CHECK_TRUE(SUCCEEDED(callout.MoveProfilePoint(ZolMathTransformation2D(by), index)), return false);
  return true;
}

/** Nearer points are equal. */
static double GetTolerance(const ZolIQelCalloutManipulatable_var& callout)
{
  return ZolQozTolerances(callout).GetTolerance(ZolQozTolerances::Length);
}

/** The point beside an end. */
static int GetNeighbour(int end, int count) { return end == 1 ? 2 : count - 1; }

// False stands only for a failed check. A move that is refused because the points would meet
// returns true, and Move still refreshes the handles.
bool ZolQelCalloutManipAgent::MoveEnd(Drag& drag, int index)
{
  const int count = drag.points.Size();
  ZOL_CHECK_TRUE(index == 1 || index == count, return false);
  const ZolMathPoint2D& end = drag.points[index];
  const ZolMathVector2D along = GetDirectionInView(*drag.handle);
  const bool isFree = _style & FreeEnds;
  if (drag.shift) {
    ZolMathPoint2D snapped = end + drag.step;
    const HRESULT result =
        isFree ? ZolQelSnapToolbox::SnapOnGrid(ZolQelSnapToolbox::DraftingContext, snapped, _path)
               : ZolQelSnapToolbox::SnapOnGridAlongLine(ZolQelSnapToolbox::DraftingContext, snapped,
                                                        ZolMathLine2D(end, along), _path);
    ZOL_CHECK_TRUE(SUCCEEDED(result), return false);
    // The place is snapped, not the step: an end at 10 with a step of 3.4 that snaps to 13 moves
    // by 3.
    drag.step = snapped - end;
  }
  if (!isFree) return MoveConstrainedEnd(drag, index, along);
  const double distance = drag.points[GetNeighbour(index, count)].DistanceTo(end + drag.step);
  // A free end that would land on its neighbour stays where it is, since a segment without length
  // has no direction.
  return distance <= GetTolerance(drag.callout) || MovePoint(*drag.callout, drag.step, index);
}

bool ZolQelCalloutManipAgent::MoveConstrainedEnd(const Drag& drag, int index, const ZolMathVector2D& along)
{
  const int count = drag.points.Size(), other = index == 1 ? count : 1;
  const ZolMathPoint2D &end = drag.points[index], &neighbour = drag.points[GetNeighbour(index, count)];
  const double tolerance = GetTolerance(drag.callout);

  ZolMathVector2D move = drag.step;
  const ZolMathVector2D left = neighbour - (end + move);
  // The direction of an end points towards its neighbour. With the end at 0, the neighbour at 10
  // and a step of 12, the rest is -2 and its product with the direction negative: the end has
  // passed the neighbour.
  const bool reachesNeighbour = left.Norm() <= tolerance || left * along < 0;
  if (reachesNeighbour) {
    if (!drag.control && count == 2 && drag.callout->IsTranslatableAsWhole())
      return MovePoint(*drag.callout, move, other) && MovePoint(*drag.callout, move, index);
    // It stops before the neighbour; with Control, where the other end comes towards it, half way.
    const double length = neighbour.DistanceTo(end);
    if (drag.shift || length <= 2 * tolerance) return true;
    // For a length of 10 and a tolerance of 0.1 the end stops at 9.8. With Control it stops at
    // 4.8, and if the other end comes as far towards it, 0.4 remain, enough to pass the check
    // further down.
    const double rest = (drag.control ? 0.5 * length : 0) + 2 * tolerance;
    move = neighbour - along * rest - end;
  }
  if (!drag.control) return MovePoint(*drag.callout, move, index);

  // Both ends move by the same length, each along its own direction.
  ZOL_CHECK_TRUE(_pointHandles.size() == 2, return false);
  // The sign tells whether the end goes inwards, along its direction, or outwards. Multiplied by
  // the other end's direction, it makes both ends go in or both go out.
  const double length = std::copysign(move.Norm(), move * along);
  const ZolMathVector2D otherMove = GetDirectionInView(*_pointHandles[index == 1]) * length;
  const double otherLength = drag.points[other].DistanceTo(drag.points[GetNeighbour(other, count)]);
  // Inward moves stop when the other end's segment would become too short. The length counts twice
  // because in a profile of two points both ends shorten the same segment: 10 with moves of 4.8
  // leaves 0.4. Clearly outward moves skip the test.
  if (length >= -tolerance && otherLength - 2 * std::abs(length) <= tolerance) return true;
  return MovePoint(*drag.callout, move, index) && MovePoint(*drag.callout, otherMove, other);
}

bool ZolQelCalloutManipAgent::MoveSegment(const Drag& drag, int index)
{
  ZolMathVector2D move = drag.step;
  if (drag.shift) {
    // The cursor only moves along the segment.
    if (move.Norm() <= GetTolerance(drag.callout)) return true;
    // The handle sits in the middle of the segment, so that is the point to snap. The line across
    // it keeps the snapped move free of any part along the segment.
    const ZolMathPoint2D middle = (drag.points[index] + drag.points[index + 1]) / 2;
    ZolMathPoint2D snapped = middle + move;
    const ZolMathLine2D across(middle, GetDirectionInView(*drag.handle));
    ZOL_CHECK_TRUE(SUCCEEDED(ZolQelSnapToolbox::SnapOnGridAlongLine(ZolQelSnapToolbox::DraftingContext,
                                                                    snapped, across, _path)),
                   return false);
    move = snapped - middle;
  }
  ZOL_CHECK_TRUE(SUCCEEDED(drag.callout->MoveProfileSegment(ZolMathTransformation2D(move), index)),
                 return false);
  return true;
}

void ZolQelCalloutManipAgent::EndManipulate(ZolCommand*, ZolNotification*, void*)
{
  if (_style & LocalUndo) ZolQelCreateLocalUndo::Create("ZolQelCalloutManipAgent", "Move.UndoTitle");
  const ZolIQelCalloutManipulatable_var callout = GetElement();
  ZOL_ENSURE_HANDLER(callout);
  callout->OnEndManipulate();
}

void ZolQelCalloutManipAgent::OpenMenu(ZolCommand*, ZolNotification* notification, void*)
{
  ZolViewerMouse::PassOnToElement(notification);
}

// ---- cursor

void ZolQelCalloutManipAgent::UpdateCursor(ZolCommand* sender, ZolNotification*, void*)
{
  const auto* const handle = dynamic_cast<ZolDrwHandle*>(sender);
  ZOL_ENSURE_PTR(handle);
  // Segment handles give 0 for the name of a point, so they keep the resize cursor of their
  // direction even when the ends are free.
  const bool isFree = _style & FreeEnds && GetIndex(*handle, PointName);
  _cursor.Show(isFree ? CursorControl : ZolGetResizeCursor(handle->GetTranslationDirection()));
}

// ---- end

void ZolQelCalloutManipAgent::RequestDelayedDestruction()
{
  // The handles call back into this agent, so they go before the agent itself does.
  RemoveHandles();
  ZolManipulatorAgent::RequestDelayedDestruction();
}
