// What the user does with the handles: every drag becomes transformations that the object applies to itself.

#include "ZolBoxDrag.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolMsgCatalog.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQel2DBoxManipAgentPreview.h"
#include "ZolQel2DBoxManipulatableProxy.h"
#include "ZolQelCreateGlobalUndo.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQelHandle.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQelMouseEventArgs.h"
#include "ZolQozTolerances.h"
#include "ZolVisuHandle.h"

typedef ZolI2DBoxManipulatable Box;
typedef ZolQel2DBoxManipAgentNotification Told;

/** The handle that has raised this event; null, with a failed check, when it is another one. */
static ZolQelHandle* GetHandle(ZolBaseUnknown* sender, const ZolQelMouseEventArgs* args,
                               const ZolNUVEvent* event)
{
  ZOL_CHECK_PTR(sender && args, return nullptr);
  // A callback tied to the wrong event is caught here, before it could read a position or start a
  // drag that does not belong to it.
  ZOL_CHECK_TRUE(args->GetEvent() == event, return nullptr);
  auto* const handle = ZolSysDynamicCast<ZolQelHandle>(sender);
  ZOL_CHECK_PTR(handle);
  return handle;
}

static bool IsHeld(const ZolQelMouseEventArgs& args, int key) { return args.GetModifiers() & key; }

static double GetTolerance() { return ZolQozTolerances().GetTolerance(ZolQozTolerances::Comparison); }

// ---- start

void ZolQel2DBoxManipAgent::BeginDragCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args)
{
  if (ZolQelHandle* const handle = GetHandle(sender, args, ZolQelHandle::BeginDrag())) BeginDrag(handle);
}

void ZolQel2DBoxManipAgent::BeginManipulate(ZolCommand* handle, ZolNotification*, void*)
{
  BeginDrag(handle);
}

/** What a drag of the handle does; the former kind for a handle of another name. */
static Box::Manipulation GetKind(const ZolString& name, Box::Manipulation former)
{
  const auto isOneOf = [&name](const ZolBoxHandle(&places)[4]) {
    return std::any_of(places, places + 4, [&name](const ZolBoxHandle& place) { return name == place.name; });
  };
  if (name == "MoveBoxOutline" || name == "MoveBoxFill" || name == "ObjectRep") return Box::ManipMove;
  if (isOneOf(ZolBoxSides)) return Box::ManipStretch;
  if (isOneOf(ZolBoxCorners)) return Box::ManipScale;
  if (name == "Rotate") return Box::ManipRotate;
  // A search within the name, because these handles carry a number, as in "ControlPoint3".
  if (std::strstr(name.Text(), "ControlPoint")) return Box::ManipControlPoint;
  return former;
}

void ZolQel2DBoxManipAgent::BeginDrag(ZolBaseUnknown* handle)
{
  const auto* const declared = dynamic_cast<ZolQelHandle*>(handle);
  const auto* const command = dynamic_cast<ZolCommand*>(handle);
  ZOL_ENSURE_PTR(declared || command);
  // A handle of the factory or the standard kind and a move command give their names through
  // different types, hence the two casts. The kind is settled first, since the object and the
  // listeners are told it below and EndDrag reuses it.
  _kind = GetKind(declared ? declared->GetName() : command->GetName(), _kind);

  const ZolI2DBoxManipulatable_var object = GetManipulated();
  if (!object) return;
  // Set only once an object is at hand; from here on RefreshHandles, End and an undo know that
  // there is a drag to finish or to begin again.
  _isDragging = true;
  object->OnBeginManipulate(_kind);
  ShowObjectPreview();
  SendState(Told::StateBegin, _kind);
}

// ---- moves

void ZolQel2DBoxManipAgent::Move(ZolCommand* command, ZolNotification* notification, void*)
{
  auto* const handle = dynamic_cast<ZolVisuHandle*>(command);
  ZOL_ENSURE_PTR(handle && notification);
  _nothingChanged = false;
  ZolMathVector2D translation;
  ZOL_ENSURE_TRUE(SUCCEEDED(GetTranslationVector(handle, notification, translation)));
  ZolManipBox box;
  if (!ReadBox(box)) return;

  const ZolI2DBoxManipulatable_var object = GetManipulated();
  ZolMathPoint2D from;
  ZOL_ENSURE_TRUE(SUCCEEDED(object->GetMoveSnappingPoint(from)));
  // With Control held, the centre of the box is what snaps, instead of the point that the object
  // proposes.
  if (ZolQelModifierToolbox::ControlPressed(handle, notification) == S_OK) from = box.GetCenter();
  const bool shift = ZolQelModifierToolbox::ShiftPressed(handle, notification) == S_OK;
  // The place is snapped, not the distance: if (1, 1) moved by (2.4, 0) snaps from (3.4, 1) to (3,
  // 1), the object moves by (2, 0).
  const ZolMathVector2D move = SnapPlace(from + translation, shift, nullptr) - from;
  // A smaller step, as when the snapped place has not changed, does not transform the object or
  // tell listeners; only the handle is set back onto the box below.
  if (move.Norm() >= GetTolerance()) {
    ZolMathTransformation2D transformation(move);
    ZOL_ENSURE_TRUE(SUCCEEDED(object->Transform(transformation)));
    SendState(Told::StateManipulate, Box::ManipMove, transformation);
    if (!(_style & StyleNoHandleUpdate)) {
      UpdateHandles();
      return;
    }
    // The object has moved but the style keeps the other handles where they are, so the new corner
    // is read for the dragged handle alone.
    object->GetBottomLeftCorner(box.corner);
  }
  SetHandleModelPosition(handle, box.corner);
}

/** On the grid where that is wanted; with a line to keep to, the place lies on it in any case. */
ZolMathPoint2D ZolQel2DBoxManipAgent::SnapPlace(const ZolMathPoint2D& place, bool shift,
                                                const ZolMathPoint2D* fixed)
{
  // The snapping wants a path in any case, so an empty one stands in when the agent has none.
  const ZolPathElement nowhere;
  const ZolPathElement* const path = _path ? static_cast<ZolPathElement*>(_path) : &nowhere;
  ZolMathPoint2D snapped = ConvertFromToSnapView(_objectConverter.get(), place);
  // The line runs through the centre kept in _centre and the given point, both taken to the snap
  // view like the place itself. With the centre (2, 1) and the fixed point (0, 1) it is y = 1, so
  // only x can change. DragBox has to set _centre before.
  if (fixed) {
    const ZolMathLine2D line(ConvertFromToSnapView(_objectConverter.get(), _centre),
                             ConvertFromToSnapView(_objectConverter.get(), *fixed));
    ZolQelSnapToolbox::SnapOnGridAlongLineIfNeeded(snapped, line, _snapSetting, shift, path);
  } else {
    ZolQelSnapToolbox::SnapOnGridIfNeeded(snapped, _snapSetting, shift, path);
  }
  // Snapping happened in the coordinates of the snap view; the caller expects those of the object.
  return ConvertFromSnapViewTo(_objectConverter.get(), snapped);
}

// ---- corners and sides

void ZolQel2DBoxManipAgent::Scale_DragCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args)
{
  if (ZolQelHandle* const handle = GetHandle(sender, args, ZolQelHandle::Drag()))
    DragBox(*handle, *args, ZolBoxCorners);
}

void ZolQel2DBoxManipAgent::Stretch_DragCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args)
{
  if (ZolQelHandle* const handle = GetHandle(sender, args, ZolQelHandle::Drag()))
    DragBox(*handle, *args, ZolBoxSides);
}

void ZolQel2DBoxManipAgent::DragBox(ZolQelHandle& handle, const ZolQelMouseEventArgs& args,
                                    const ZolBoxHandle (&places)[4])
{
  // Compares the address of the table, so callers must pass ZolBoxCorners itself; a copy would be
  // taken for the sides.
  const bool isCorner = &places == &ZolBoxCorners;
  const Handles& handles = isCorner ? _corners : _sides;
  const auto known = std::find(handles.begin(), handles.end(), &handle);
  if (known == handles.end()) {
    ZolCheckFailed("", "Unknown scaling manipulator.");
    return;
  }
  // The index in the handles is also the index in the table, as AddHandles filled both in step.
  const ZolBoxHandle& place = places[known - handles.begin()];
  ZolManipBox box;
  if (!ReadBox(box)) return;
  // The first step of a drag takes the reference points, and later steps keep them, although the
  // box changes under the mouse. If a box from (0, 0) to (4, 2) has grown to a width of 6, its
  // centre is now (3, 1), but pressing Control still scales about (2, 1).
  if (std::exchange(_nothingChanged, false)) {
    _centre = box.GetCenter();
    _fixedPoint = place.GetOpposite(box);
  }

  ZolMathPoint2D to;
  ZOL_ENSURE_TRUE(SUCCEEDED(handle.GetPosition(to)));
  // A side moves across the box only, and a corner along the diagonal when the proportions stay.
  const bool keepsToLine = !isCorner || KeepsRatio();
  to = SnapPlace(to, IsHeld(args, ZolQelMouseEventArgs::SHIFT_MASK), keepsToLine ? &_fixedPoint : nullptr);
  // Control can be pressed or let go in the middle of a drag, so the choice is made anew at each
  // step. The object's own wish to scale on its centre applies to corners, not to sides.
  const bool onCentre = IsHeld(args, ZolQelMouseEventArgs::CTRL_MASK) || (isCorner && _alwaysScalesOnCenter);
  ZolManipBox dragged;
  ZolMathTransformation2D map;
  // False means that this step gives no usable transformation; the object then stays as it is
  // until the next one.
  if (!ZolDragBox(box, place, onCentre ? _centre : _fixedPoint, to, {onCentre, _canFlip, GetTolerance()},
                  dragged, map))
    return;

  ZOL_ENSURE_TRUE(SUCCEEDED(GetManipulated()->Transform(map)));
  // Each step of a corner is reported, whereas a stretch is announced only by its begin and its
  // end.
  if (isCorner) SendState(Told::StateManipulate, Box::ManipScale, map);
  if (!(_style & StyleNoHandleUpdate)) UpdateHandles();
}

// ---- rotation

void ZolQel2DBoxManipAgent::ShowRotation(bool centre, bool snapped)
{
  // Needs a preview, which exists only for a box that can be rotated; callers test _preview first.
  // The dispatch comes last because it is what makes the drawing read the flags again.
  _preview->SetRotationCenterFlag(centre);
  _preview->SetSnapFlag(snapped);
  ZolDfsVisuEventsToolbox::DispatchModify(_preview);
}

bool ZolQel2DBoxManipAgent::ReadOrientation(double& angle, ZolMathVector2D& direction) const
{
  const ZolI2DBoxManipulatable_var object = GetManipulated();
  if (!object) return false;
  // Defaults in case the object succeeds without filling in both values: no rotation, measured
  // from the horizontal axis.
  angle = 0;
  direction = {1, 0};
  ZOL_CHECK_TRUE(SUCCEEDED(object->GetOrientation(_path, angle, direction)), return false);
  return true;
}

ZolMathPoint2D ZolQel2DBoxManipAgent::GetRotationCenterOfObject() const
{
  // The centre is kept in the top coordinates, while the mouse position and the transformations
  // work in those of the object.
  ZolMathPoint2D centre = _rotationCentre;
  if (_objectConverter) _objectConverter->TopToLeaf(centre);
  return centre;
}

void ZolQel2DBoxManipAgent::Rotate_PressCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args)
{
  double angle = 0;
  ZolMathVector2D direction;
  // The handle is not needed further, but its event has to be the right one before args is read
  // below.
  if (!GetHandle(sender, args, ZolQelHandle::Press()) || !ReadOrientation(angle, direction)) return;
  ZOL_ENSURE_PTR(_preview);
  ShowRotation(true, ZolQelSnapToolbox::IsAngleSnapped(
                         _snapSetting, IsHeld(*args, ZolQelMouseEventArgs::SHIFT_MASK), angle));
}

void ZolQel2DBoxManipAgent::Rotate_BeginDragCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args)
{
  double angle = 0;
  ZolMathVector2D direction;
  if (!GetHandle(sender, args, ZolQelHandle::BeginDrag()) || !ReadOrientation(angle, direction)) return;
  const ZolMathPoint2D centre = GetRotationCenterOfObject();
  const double grabbed = direction.GetAngleTo(args->GetMousePosition() - centre);
  // Records by how much the mouse is ahead of the object, so that the box does not jump to the
  // mouse. With the object at 30 degrees and the mouse grabbed at 100, the rotation is -70 degrees
  // and takes the mouse back to 30.
  _referenceRotation = {angle * ZolDegreeToRadian - grabbed, centre, ZolMathTransformation2D::Rotation};
  // Comes after the reference is taken, because the start of the drag already calls the object.
  BeginDragCB(sender, args);
}

void ZolQel2DBoxManipAgent::Rotate_DragCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args)
{
  double present = 0;
  ZolMathVector2D direction;
  if (!GetHandle(sender, args, ZolQelHandle::Drag()) || !ReadOrientation(present, direction)) return;
  _nothingChanged = false;
  const ZolMathPoint2D centre = GetRotationCenterOfObject();
  // Turns the mouse by the reference recorded at the start. In the example of 30 and 100 degrees,
  // a mouse now at 120 gives a point at 50.
  const ZolMathPoint2D to = _referenceRotation * args->GetMousePosition();
  double wanted = 0;
  const HRESULT snapped =
      ZolQelSnapToolbox::SnapAngleIfNeeded(_snapSetting, args->GetViewer(), _path, to, centre, direction,
                                           IsHeld(*args, ZolQelMouseEventArgs::SHIFT_MASK), wanted);
  ZOL_ENSURE_TRUE(SUCCEEDED(snapped));

  // The object is turned by what is still lacking, not by the whole angle, since earlier steps
  // have already been applied: at 30 degrees with 50 wanted, it turns by 20.
  ZolMathTransformation2D turn((wanted - present) * ZolDegreeToRadian, centre,
                               ZolMathTransformation2D::Rotation);
  ZOL_ENSURE_TRUE(SUCCEEDED(GetManipulated()->Transform(turn)));
  SendState(Told::StateManipulate, Box::ManipRotate, turn);
  if (!(_style & StyleNoHandleUpdate)) UpdateHandles();
  ZOL_ENSURE_PTR(_preview);
  // Snapping may succeed without changing the angle; only S_OK counts as snapped and lets the
  // preview draw the box too.
  ShowRotation(true, snapped == S_OK);
}

void ZolQel2DBoxManipAgent::Rotate_ReleaseCB(ZolBaseUnknown*, ZolQelMouseEventArgs*)
{
  if (_preview) ShowRotation(false, false);  // a click has no end of a drag
}

// ---- control points

int ZolQel2DBoxManipAgent::GetControlPointNumber(const ZolQelHandle* handle) const
{
  const auto known = std::find(_controlPointHandles.begin(), _controlPointHandles.end(), handle);
  // Numbers start at 1 like those of the object, which leaves 0 free to mean that the handle is
  // unknown.
  return known == _controlPointHandles.end() ? 0 : static_cast<int>(known - _controlPointHandles.begin()) + 1;
}

void ZolQel2DBoxManipAgent::CtrlPoint_DragCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args)
{
  ZolQelHandle* const handle = GetHandle(sender, args, ZolQelHandle::Drag());
  if (!handle) return;
  const int number = GetControlPointNumber(handle);
  ZOL_ENSURE_TRUE(number >= 1 && number <= _controlPoints.Size());
  const ZolI2DBoxManipulatable_var object = GetManipulated();
  if (!object) return;
  ZolMathPoint2D to;
  ZOL_ENSURE_TRUE(SUCCEEDED(handle->GetPosition(to)));
  // The object receives a translation and not a place: a point at (2, 3) whose handle stands at
  // (5, 3) moves by (3, 0).
  const ZolMathTransformation2D move(to - _controlPoints[number]);
  ZOL_ENSURE_TRUE(SUCCEEDED(object->MoveControlPoint(move, number)));
  _nothingChanged = false;
  UpdateHandles();
}

// ---- end

void ZolQel2DBoxManipAgent::EndDragCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args)
{
  if (GetHandle(sender, args, ZolQelHandle::EndDrag())) EndDrag();
}

void ZolQel2DBoxManipAgent::EndManipulate(ZolCommand*, ZolNotification*, void*) { EndDrag(); }

void ZolQel2DBoxManipAgent::EndDrag()
{
  // Cleared before anyone is told. If a listener answers with RefreshHandles or the end of the
  // agent, the drag is not ended a second time.
  _isDragging = false;
  const ZolI2DBoxManipulatable_var object = GetManipulated();
  if (!object) return;
  object->OnEndManipulate();
  if (!(_style & StyleNoHandleUpdate)) UpdateHandles();
  _cursor.Reset();
  HideObjectPreview();
  // Listeners hear of the end only after the object has finished and the handles are in place, so
  // what they read is the final state.
  SendState(Told::StateEnd, _kind);
  SendNotification(GetFather(), ZolTake(new ZolQel2DBoxManipNotif));
  // The undo step comes after the object's own end, so that it covers what the object does there.
  // A click without a drag step leaves none.
  if (!_nothingChanged) CreateUndoStep();
  // Makes the next drag take its reference points from the box as it then is.
  _nothingChanged = true;
  // Tested again, because the notifications above may have led to End, which drops the preview.
  if (_preview) ShowRotation(false, false);
}

void ZolQel2DBoxManipAgent::AbandonDrag()
{
  // Does nothing without a running drag or when the object is gone. Unlike EndDrag, it neither
  // tells listeners nor creates an undo step.
  if (!std::exchange(_isDragging, false) || GetElement()->IsNull()) return;
  const ZolI2DBoxManipulatable_var object = GetElement();
  // A proxy has its own way to give up a drag; other objects are just told that the manipulation
  // is over.
  if (auto* const proxy = ZolSysDynamicCast<ZolQel2DBoxManipulatableProxy>(object))
    proxy->Abandon();
  else if (object)
    object->OnEndManipulate();
}

void ZolQel2DBoxManipAgent::OnUndoOrRedo(const char*, void*, ZolNotification*, void*, int)
{
  if (GetElement()->IsNull()) return;
  // Also while it follows the drag of another agent.
  const ZolI2DBoxManipulatable_var object = GetElement();
  if (auto* const proxy = ZolSysDynamicCast<ZolQel2DBoxManipulatableProxy>(object)) proxy->BeginAgain();
  if (!_isDragging) return;
  // The undo has changed the box under the drag. The next step of a corner or side therefore takes
  // a new centre and fixed point, and if no step follows, EndDrag leaves no undo step.
  _nothingChanged = true;
  UpdateHandles();
}

void ZolQel2DBoxManipAgent::CreateUndoStep()
{
  // The kind of the drag is used as the index, so the titles must stand in the order of the values
  // of Box::Manipulation, and a new kind needs its title here too.
  const char* const titles[] = {"Move.UndoTitle", "Stretch.UndoTitle", "Scale.UndoTitle", "Rotate.UndoTitle",
                                "ControlPoint.UndoTitle"};
  const char* const title = titles[_kind];
  // The global step wins when the style has both flags; with neither, the agent leaves undo to
  // others.
  if (_style & StyleGlobalUndo)
    new ZolQelCreateGlobalUndo(ZolMsgCatalog::BuildMessage(ClassName(), title), 1);
  else if (_style & StyleLocalUndo)
    ZolQelCreateLocalUndo::Create(ClassName(), title);
}
