// Where the handles stand, between which coordinates the agent converts, and how the object is drawn between drags.

#include "ZolBoxDrag.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrwHandle.h"
#include "ZolDrwHandleRep.h"
#include "ZolEventDistribution.h"
#include "ZolFrmEditor.h"
#include "ZolIQelGraphicObject2D.h"
#include "ZolISheet.h"
#include "ZolQel2DBoxHandleRepresentation.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQelHandle.h"
#include "ZolQelHdlVisibilityLimitsBox.h"
#include "ZolQesToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSheetHandle.h"

// Brings each handle that the style asks for to where the object is now, then tells the father. If
// _unseen.Follow() returns true, the call ends there: no handle is placed and no notification is
// sent.
HRESULT ZolQel2DBoxManipAgent::UpdateHandles()
{
  if (_unseen.Follow()) return S_OK;
  if (_style & StyleMoveOutline) UpdateMoveBoxHandle(_moveOutline);
  if (HasMoveFill()) UpdateMoveBoxHandle(_moveFill);
  if (HasSides()) UpdateStretchHandles();
  if (HasCorners()) UpdateScaleHandles();
  if (HasRotate()) UpdateRotateHandle();
  if (_style & StyleControlPoints) {
    ZOL_CHECK_TRUE(!_controlPointHandles.empty(), return E_UNEXPECTED);
    // The vector counts from 0 and control points from 1, so the handle at index 0 shows point 1.
    for (size_t i = 0; i < _controlPointHandles.size(); ++i)
      UpdateControlPointHandle(_controlPointHandles[i], static_cast<int>(i) + 1);
  }
  if (_style & StyleObjectRep) UpdateObjectRepHandle(_objectRep);
  UpdateManipulators();
  SendNotification(GetFather(), ZolTake(new ZolQel2DBoxManipUpdateNotif));
  return S_OK;
}

// Reads the box in the object's own coordinates. On false it may be half filled, since the corner
// is read before the dimensions, so callers must not use it then.
bool ZolQel2DBoxManipAgent::ReadBox(ZolManipBox& box) const
{
  const ZolI2DBoxManipulatable_var object = GetManipulated();
  if (!object) return false;
  ZOL_CHECK_TRUE(SUCCEEDED(object->GetBottomLeftCorner(box.corner)), return false);
  ZOL_CHECK_TRUE(SUCCEEDED(object->GetOverallDimensions(box.width, box.height)), return false);
  return true;
}

// Works on a copy, so the caller keeps its box in object coordinates. Without a converter the box
// comes back unchanged.
static ZolManipBox ToSheet(ZolManipBox box, const ZolQozCoordConverter* converter)
{
  if (!converter) return box;
  converter->LeafToTop(box.corner);
  converter->LeafToTop(box.width);
  converter->LeafToTop(box.height);
  return box;
}

// Gives the four corners in order round the box, on the sheet, with the limits that follow from
// its size there. Without a readable box the place is empty.
ZolUnseenHandles::Place ZolQel2DBoxManipAgent::FindHandlePlace()
{
  ZolManipBox box;
  if (!ReadBox(box)) return {};
  box = ToSheet(box, _objectConverter.get());
  ZolUnseenHandles::Place place;
  place.points = {box.GetPoint(0, 0), box.GetPoint(1, 0), box.GetPoint(1, 1), box.GetPoint(0, 1)};
  place.limits = ZolQelHdlVisibilityLimitsBoxText(box.width.Norm(), box.height.Norm())
                     .GetHdlVisibilityLimits(ZolDrwHandleCenter);
  return place;
}

/** Under all else that lies above the drawing. */
static void PutLowest(Zol2DRep& rep)
{
  ZolGraphicAttributeSet attributes = rep.GetGraphicAttributeSet();
  attributes.SetPriority(0);
  rep.SetGraphicAttributeSet(attributes);
  // Each child has attributes of its own, so the priority is set on them too, down through nested
  // bags. Children are counted from 1.
  if (auto* const bag = dynamic_cast<Zol2DBagRep*>(&rep))
    for (int i = 1; i <= bag->GetChildCount(); ++i)
      if (auto* const child = dynamic_cast<Zol2DRep*>(bag->GetChild(i))) PutLowest(*child);
}

// Serves both the outline and the fill, which differ in the drawing they get.
void ZolQel2DBoxManipAgent::UpdateMoveBoxHandle(ZolVisuHandle* handle)
{
  ZOL_ENSURE_PTR(handle);
  ZolManipBox box;
  if (!ReadBox(box)) return;
  // This must come before the box is converted below: SetHandleModelPosition expects object
  // coordinates and converts them itself, so a box already on the sheet would be converted twice.
  SetHandleModelPosition(handle, box.corner);

  Zol2DRep* drawing = nullptr;
  // Only the fill can have a drawing supplied by the representation. The outline, and a fill for
  // which none is supplied, get the standard one built below.
  if (_representation && handle == _moveFill) drawing = _representation->GetMoveFillHdlRep();
  if (!drawing) {
    box = ToSheet(box, _objectConverter.get());
    // Drawn to the left of its direction: a mirrored box is taken from its other end.
    if ((box.width ^ box.height) < 0) {
      // With width (10, 0) and height (0, -5) the product is -50. The corner then moves on by (10,
      // 0) and the width becomes (-10, 0), which makes the product 50 while the box covers the
      // same area.
      box.corner += box.width;
      box.width = -box.width;
    }
    const ZolMathVector2D direction = ZolMathDirection2D(box.width);
    drawing = new ZolDrwHandleRep(handle == _moveFill ? ZolDrwHandleFill : ZolDrwHandleOutline, _handleZoom,
                                  _handleRefSize, box.corner, &direction, ZolDrwHandleCenter, nullptr, "",
                                  box.width.Norm(), box.height.Norm(), ZolQelHdlVisibilityLimits(0.0));
  }
  // It may lie over a side of the object, which has a menu of its own.
  if (handle == _moveOutline && _style & StyleObjectRepContext) PutLowest(*drawing);
  SetNewHandleRepresentation(handle, drawing, 1, 0);
  SetHandleTranslationPlane(handle);
}

// Places four handles, either the sides or the corners, as the given table tells. All four must
// exist, or none is moved.
void ZolQel2DBoxManipAgent::UpdateBoxHandles(const Handles& handles, const ZolBoxHandle (&places)[4])
{
  ZOL_ENSURE_TRUE(handles[0] && handles[1] && handles[2] && handles[3]);
  ZolManipBox box;
  if (!ReadBox(box)) return;
  // The handles are positioned with the box in object coordinates. The copy on the sheet serves
  // only the visibility limits, which depend on the size there: a width of 10 in a view at scale
  // 1:2 counts as 5.
  const ZolManipBox onSheet = ToSheet(box, _objectConverter.get());
  ZolQelHdlVisibilityLimitsBoxUsual limits(onSheet.width.Norm(), onSheet.height.Norm());
  for (int i = 0; i < 4; ++i) {
    handles[i]->SetPosition(places[i].GetAxis(box), 0);
    handles[i]->SetVisibilitySizeLimit(limits.GetHdlVisibilityLimits(places[i].anchor));
  }
}

void ZolQel2DBoxManipAgent::UpdateStretchHandles() { UpdateBoxHandles(_sides, ZolBoxSides); }

void ZolQel2DBoxManipAgent::UpdateScaleHandles() { UpdateBoxHandles(_corners, ZolBoxCorners); }

void ZolQel2DBoxManipAgent::UpdateRotateHandle()
{
  ZOL_ENSURE_PTR(_rotate);
  ZolManipBox box;
  if (!ReadBox(box)) return;
  // ReadBox has succeeded, so there is an object to ask. The centre is kept on the sheet in
  // _rotationCentre, and if it can't be read the handle stays where it was.
  ZOL_ENSURE_TRUE(SUCCEEDED(GetManipulated()->GetRotationCenter(_rotationCentre)));
  if (_objectConverter) _objectConverter->LeafToTop(_rotationCentre);
  // The handle stands half-way along the side opposite the one that starts at the corner. The
  // position is given in object coordinates, unlike the centre above.
  _rotate->SetPosition({box.GetPoint(0.5, 1), box.width, box.height}, 0);
  const ZolManipBox onSheet = ToSheet(box, _objectConverter.get());
  _rotate->SetVisibilitySizeLimit(
      ZolQelHdlVisibilityLimitsBoxText(onSheet.width.Norm(), onSheet.height.Norm())
          .GetHdlVisibilityLimits(ZolDrwHandleCenter));
}

void ZolQel2DBoxManipAgent::UpdateControlPointHandle(ZolQelHandle* handle, int number)
{
  ZOL_ENSURE_PTR(handle);
  const ZolI2DBoxManipulatable_var object = GetManipulated();
  if (!object) return;
  // The list is a member that is filled anew at each call. It is emptied first so that no points
  // of an earlier call remain when the number is checked and used as an index.
  _controlPoints.RemoveAll();
  ZOL_ENSURE_TRUE(SUCCEEDED(object->GetControlPoints(_controlPoints)));
  // Numbers start at 1: with three points, 1 to 3 are accepted, while 0 and 4 leave the handle
  // alone.
  ZOL_ENSURE_TRUE(number >= 1 && number <= _controlPoints.Size());
  handle->SetPosition(_controlPoints[number]);
}

void ZolQel2DBoxManipAgent::UpdateObjectRepHandle(ZolVisuHandle* handle)
{
  auto* const onDrawing = dynamic_cast<ZolDrwHandle*>(handle);
  ZOL_ENSURE_PTR(onDrawing);
  ZolManipBox box;
  if (!ReadBox(box)) return;
  // The additional drawing is used only if _onPath is set and the representation supplies one.
  // Otherwise the handle keeps its drawing and just moves.
  if (_onPath && _representation)
    if (Zol2DRep* const rep = _representation->GetAdditionalElementRep()) onDrawing->SetNewHdlRep(rep);
  SetHandleModelPosition(handle, box.corner);
}

// ---- coordinates

ZolMathPoint2D ZolQel2DBoxManipAgent::ConvertFromToSnapView(const ZolQozCoordConverter* from,
                                                            const ZolMathPoint2D& point)
{
  // Goes up from the given view to the sheet and then down into the snap view. A null converter
  // means that the point is on the sheet already. With unturned views at scale 1 whose origins are
  // at (100, 50) and (20, 10), the point (5, 5) becomes (105, 55) on the sheet and (85, 45) in the
  // snap view.
  ZolMathPoint2D result = point;
  if (from) from->LeafToTop(result);
  // Without a snap view of its own the agent uses the object's view. If there is neither, the
  // result stays on the sheet.
  if (const auto* const snap = _snapConverter ? _snapConverter.get() : _objectConverter.get())
    snap->TopToLeaf(result);
  return result;
}

// The way back from ConvertFromToSnapView, with the same choice of snap view, so the two undo each
// other for the same converter. A null target leaves the point on the sheet.
ZolMathPoint2D ZolQel2DBoxManipAgent::ConvertFromSnapViewTo(const ZolQozCoordConverter* to,
                                                            const ZolMathPoint2D& point)
{
  ZolMathPoint2D result = point;
  if (const auto* const snap = _snapConverter ? _snapConverter.get() : _objectConverter.get())
    snap->LeafToTop(result);
  if (to) to->TopToLeaf(result);
  return result;
}

// Takes a place in object coordinates and moves the manipulator there on the sheet. Only the
// origin of its axis is replaced, so the directions it had are kept.
void ZolQel2DBoxManipAgent::SetHandleModelPosition(ZolVisuHandle* handle, const ZolMathPoint2D& place)
{
  ZOL_ENSURE_PTR(handle);
  auto* const manipulator = dynamic_cast<Zol2DManipulator*>(handle->GetManipulator());
  ZOL_ENSURE_PTR(manipulator);
  ZolMathPoint2D onSheet = place;
  if (_objectConverter) _objectConverter->LeafToTop(onSheet);
  ZolMathAxis2D axis = manipulator->GetPosition();
  axis.SetOrigin(onSheet);
  manipulator->SetPosition(axis);
}

// Sets the whole axis, directions included, on the drawn handle itself, where
// SetHandleModelPosition changes only the origin and works on the manipulator.
void ZolQel2DBoxManipAgent::SetHandleVisuPosition(ZolVisuHandle* handle, const ZolMathAxis2D& axis)
{
  auto* const onDrawing = dynamic_cast<ZolDrwHandle*>(handle);
  ZOL_ENSURE_PTR(onDrawing);
  ZolMathAxis2D onSheet = axis;
  if (_objectConverter) _objectConverter->LeafToTop(onSheet);
  onDrawing->SetPosition(onSheet);
}

void ZolQel2DBoxManipAgent::SetNewHandleRepresentation(ZolVisuHandle* handle, Zol2DRep* rep, int destroyOld,
                                                       int priority)
{
  auto* const onDrawing = dynamic_cast<ZolDrwHandle*>(handle);
  ZOL_ENSURE_PTR(onDrawing);
  onDrawing->SetNewHandleRepresentation(rep, destroyOld, priority);
}

HRESULT ZolQel2DBoxManipAgent::GetHandlePosInSnapViewCoord(ZolCommand* handle, ZolNotification*,
                                                           ZolMathPoint2D& place)
{
  auto* const visible = dynamic_cast<ZolVisuHandle*>(handle);
  ZOL_CHECK_PTR(visible, return E_UNEXPECTED);
  const auto* const manipulator = dynamic_cast<Zol2DManipulator*>(visible->GetManipulator());
  ZOL_CHECK_PTR(manipulator, return E_UNEXPECTED);
  place = manipulator->GetPosition().GetOrigin();
  // The manipulator stands on the sheet, but ConvertFromToSnapView is given the active view's
  // converter and starts from there. The point must therefore be brought into that view first.
  _activeViewConverter.TopToLeaf(place);
  place = ConvertFromToSnapView(&_activeViewConverter, place);
  return S_OK;
}

HRESULT ZolQel2DBoxManipAgent::GetMousePosInSnapViewCoord(ZolCommand* handle, ZolNotification* notification,
                                                          ZolMathPoint2D& place)
{
  ZOL_CHECK_PTR(handle, return E_UNEXPECTED);
  const auto indication = ZolEventDistribution::Ask<Zol2DIndication>(handle, notification);
  ZOL_CHECK_PTR(indication, return E_UNEXPECTED);
  place = ConvertFromToSnapView(&_activeViewConverter, indication->GetPoint());
  place = ConvertFromSnapViewTo(_objectConverter.get(), place);
  return S_OK;
}

HRESULT ZolQel2DBoxManipAgent::GetTranslationVector(ZolCommand* handle, ZolNotification* notification,
                                                    ZolMathVector2D& translation)
{
  if (!ZolGetDragStep(handle, notification, translation)) return E_UNEXPECTED;
  // The drag step is measured on the sheet, while the object wants it in its own coordinates: in a
  // view at scale 1:2 a step of 10 on the sheet is 20 for the object.
  if (_objectConverter) _objectConverter->TopToLeaf(translation);
  return S_OK;
}

// Must run before any conversion that uses _activeViewConverter, such as those for clicks and
// handle positions. If there is no editor or no active view, the converter keeps the base it had.
void ZolQel2DBoxManipAgent::InitActiveViewCoordConverter()
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZOL_ENSURE_PTR(editor);
  ZolPathElement activeView;
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetActiveWorkingViewPath(editor, activeView)));
  _activeViewConverter.ModifyBasePath(&activeView);
}

// ---- transient shapes: between drags only their handles are seen

HRESULT ZolQel2DBoxManipAgent::InitializePreview()
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  // This colour stays in use if no sheet is found.
  float color[] = {1, 0, 0};
  void* found = nullptr;
  ZolQeuEditorToolbox::GetActiveWorkingSheet(editor, ZolISheet::ClassId(), &found);
  // ZolTake takes over the pointer that the query has written, and a null one skips the block.
  if (const ZolISheet_var sheet = ZolTake(static_cast<ZolISheet*>(found))) {
    int status = 0;
    ZOL_CHECK_TRUE(
        SUCCEEDED(ZolDftVisuToolbox::GetSheetBackgroundColor(sheet, color[0], color[1], color[2], status)),
        return E_UNEXPECTED);
  }
  // Turns components from 0 to 1 into whole numbers from 0 to 255, cutting off the rest: 0.5 gives
  // 127. This has to be done before HideObjectPreview, which paints with them.
  for (int i = 0; i < 3; ++i) _background[i] = static_cast<int>(color[i] * 255);
  return HideObjectPreview();
}

// The shape is not taken off the drawing but painted in the colour of the sheet, thin and below
// its usual priority. ShowObjectPreview gives it back the saved attributes.
HRESULT ZolQel2DBoxManipAgent::HideObjectPreview()
{
  if (_style & StyleKeepObjectVisible) return S_OK;
  const ZolIQelGraphicObject2D_var shape = GetElement();
  if (!shape) return S_OK;
  // The attributes are saved only the first time. Later the shape may already bear the hidden
  // ones, and reading it again would lose its real look.
  if (!_objectAttributes) {
    // A shape that is not valid shows others than its own, and stays as it is until it has been mended.
    ZolGraphicAttributeSet own;
    if (shape->GetGraphicAttributeSet(own) != S_OK) return S_OK;
    _objectAttributes = own;
  }
  // A component of 256 or more becomes 0 instead of being cut to its low byte.
  const auto toByte = [](int c) { return static_cast<unsigned char>(c < 256 ? c : 0); };
  // Starts from the saved attributes, not from the shape's present ones. Repeated calls therefore
  // give the same result: a priority of 10 becomes 6 each time and does not sink further.
  ZolGraphicAttributeSet hidden = *_objectAttributes;
  hidden.SetColorIndex(255);
  hidden.SetRGBA(toByte(_background[0]), toByte(_background[1]), toByte(_background[2]), 255);
  hidden.SetThickness(1);
  hidden.SetLineType(1);
  hidden.SetPriority(hidden.GetPriority() - 4);
  // Adds one bit and keeps the others of this word.
  hidden.SetWord(0, hidden.GetWord(0) | 0x80);
  shape->SetGraphicAttributeSet(hidden);
  ZolDfsVisuEventsToolbox::DispatchModify(GetElement());
  return S_OK;
}

// Does nothing if no attributes have been saved. They are kept after use, so hiding and showing
// can alternate.
HRESULT ZolQel2DBoxManipAgent::ShowObjectPreview()
{
  const ZolIQelGraphicObject2D_var shape = GetElement();
  if (!shape || !_objectAttributes) return S_OK;
  shape->SetGraphicAttributeSet(*_objectAttributes);
  ZolDfsVisuEventsToolbox::DispatchModify(GetElement());
  return S_OK;
}
