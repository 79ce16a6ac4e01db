/*
 * Shows the rectangular clipping frame of a view as an outline that moves it and corner handles
 * that resize it. UpdateData reads the frame in view coordinates and keeps its corners in sheet
 * coordinates, once as the start of a drag and once as the current state. Drags change only the
 * current corners and redraw through UpdateHandles, while WriteFrame converts them back and stores
 * them in the view. Undo, redo and closing the menu read the stored frame again, so the handles
 * follow changes made elsewhere.
 */
#include "ZolQelClippingFrameManipulator.h"

#include "Zol2DReps.h"
#include "ZolAfrUndoServices.h"
#include "ZolClippedView.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrwHandle.h"
#include "ZolEventDistribution.h"
#include "ZolFrmEditor.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDftViewPositioningObserver.h"
#include "ZolIQesContextSpecific.h"
#include "ZolQelClippingFrameResizeMenu.h"
#include "ZolQelHandle.h"
#include "ZolQelHandleObservable.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQelMouseEventArgs.h"
#include "ZolQelViewEditability.h"
#include "ZolQesToolbox.h"
#include "ZolQozTolerances.h"
#include "ZolQozVisuToolbox.h"
#include "ZolRectangle.h"
#include "ZolSheetSnap.h"
#include "ZolViewer.h"

ZOL_REGISTER(ZolQelClippingFrameManipulator, Implementation, ZolManipulatorAgent, "ZolNull");
ZOL_TIE(ZolIDftViewPositioningObserver, ZolQelClippingFrameManipulator);

static constexpr char MoveName[] = "Move";

// ---- construction

ZolIWkvClipping_var ZolQelClippingFrameManipulator::GetClippingView(ZolPathElement* path)
{
  // Runs in the constructor's initializer list, before any member is set, so it may use nothing
  // but its argument. A null path gives a null element, which the constructor then checks.
  ZOL_CHECK_PTR(path, return nullptr);
  const ZolIWkvClipping_var clipping = path->FindElement(ZolIWkvClipping::ClassId());
  ZOL_CHECK_HANDLER(clipping);
  return clipping;
}

ZolQelClippingFrameManipulator::ZolQelClippingFrameManipulator(ZolPathElement* view)
    : ZolManipulatorAgent(GetClippingView(view), ClassName())
{
  if (!GetElement()) return;
  _path = ZolTake(view->Clone());
  UpdateData();
}

ZolQelClippingFrameManipulator::~ZolQelClippingFrameManipulator() = default;

HRESULT ZolQelClippingFrameManipulator::Build()
{
  // The observable must exist before AddHandles, since the outline handle and the corner handles
  // are both created with it.
  _observable = ZolTake(new ZolQelHandleObservable(ZolQelSettingsLayout));
  _observable->AddListener(this);
  AddHandles();
  _observable->EndPreactivate(nullptr);
  return S_OK;
}

// ---- the frame

void ZolQelClippingFrameManipulator::UpdateData()
{
  // Emptied before anything can fail, so an unreadable frame leaves no old corners behind; the
  // drawing and writing methods test for this.
  _start = _current = std::nullopt;
  const ZolIWkvClipping_var clipping = GetElement();
  ZOL_ENSURE_PTR(clipping && _path);
  _converter.ModifyBasePath(_path);
  double xmin, xmax, ymin, ymax;
  ZOL_ENSURE_TRUE(SUCCEEDED(clipping->GetFrame(xmin, xmax, ymin, ymax)));
  // The order goes round the rectangle: corner i has its neighbours at i + 1 and i + 3 and its
  // opposite at i + 2, all modulo 4. CreateOutline, UpdateHandles and ScaleDragCB rely on it.
  Corners corners = {{{xmin, ymin}, {xmax, ymin}, {xmax, ymax}, {xmin, ymax}}};
  for (ZolMathPoint2D& corner : corners) _converter.LeafToTop(corner);
  _start = _current = corners;
}

void ZolQelClippingFrameManipulator::WriteFrame()
{
  const ZolIWkvClipping_var clipping = GetElement();
  if (!_current || !clipping || clipping->IsNull()) return;
  // The drag has already changed the current corners, so Refresh puts the handles back on the
  // stored frame.
  if (ZolQelViewEditability::IsEditable(_path) != S_OK) {  // locked meanwhile
    Refresh();
    return;
  }
  // Works on a copy, because the current corners must stay in sheet coordinates for the handles.
  Corners corners = *_current;
  for (ZolMathPoint2D& corner : corners) _converter.TopToLeaf(corner);
  // Corners 0 and 2 lie on a diagonal, so these two are enough to fix the whole rectangle.
  const ZolRectangle frame(corners[0], corners[2]);
  ZOL_CHECK_TRUE(SUCCEEDED(
      clipping->SetFrame(frame.low.GetX(), frame.high.GetX(), frame.low.GetY(), frame.high.GetY())));
  ZolRecordClippingChange();
  ZolQesToolbox::UpdateOnBackgroundChange(clipping, 0);
  UpdateHandles();
}

void ZolQelClippingFrameManipulator::OnUndoOrRedo(const char*, void*, ZolNotification*, void*, int)
{
  if (GetElement()->IsNull() || IsDestructionRequested()) return;
  // Undo or redo may have changed the clipping type as well, so handles are first added or removed
  // and only then placed.
  ShowHandles();
  Refresh();
}

HRESULT ZolQelClippingFrameManipulator::Refresh()
{
  if (!GetElement() || GetElement()->IsNull() || IsDestructionRequested()) return S_FALSE;
  UpdateData();
  UpdateHandles();
  return S_OK;
}

// ---- handles

void ZolQelClippingFrameManipulator::AddHandles()
{
  if (!GetElement()) return;
  ShowHandles();
  const ZolIDftViewPositioning_var view = GetElement();
  ZOL_ENSURE_HANDLER(view);
  view->AddObserver(ZolIDftViewPositioningObserver_var(this));
  for (const char* const event : {ZolAfterUndoNotif::ClassName(), ZolAfterRedoNotif::ClassName()})
    AddCallback(ZolAfrGetUIUndoRedoCallbackManager(), event, &ZolQelClippingFrameManipulator::OnUndoOrRedo);
  UpdateHandles();
}

void ZolQelClippingFrameManipulator::ShowHandles()
{
  // Starts as None, so the handles are hidden if the call leaves the type unset.
  int type = ZolIWkvClipping::None;
  ZolIWkvClipping_var(GetElement())->GetClippingType(&type);
  if (type != ZolIWkvClipping::Frame) return HideHandles();
  // The outline handle stands for the whole set: while it exists, repeated calls add no second
  // set.
  if (_moveHandle) return;
  AddMoveHandle();
  AddScaleHandles();
}

void ZolQelClippingFrameManipulator::HideHandles()
{
  // The member is already null when the handle is deleted, so nothing can reach the old handle
  // through it and ShowHandles can create a new one.
  if (ZolDrwHandle* const handle = std::exchange(_moveHandle, nullptr)) DeleteManipulator(handle);
  _scaleHandles.clear();
}

void ZolQelClippingFrameManipulator::AddMoveHandle()
{
  typedef ZolQelClippingFrameManipulator Self;
  _moveHandle = ZolDrwHandle::CreateDrwHandle(this, MoveName, _observable, 0, Zol2DManipulator::InPlane,
                                              ZolQelSettingsLayout, nullptr);
  ZolIQelHandle_var(_moveHandle)->SetHandleActionOnCB(ZolIQelHandle::NeverHides | ZolIQelHandle::StaysQuiet);
  React<Self>(_moveHandle, {.begin = &Self::BeginManipulate,
                            .drag = &Self::Move,
                            .end = &Self::EndManipulate,
                            .context = &Self::SendResizeContextNotif,
                            .endContext = &Self::SendEndResizeContextNotif});
  AddManipulator(_moveHandle, 1);
}

void ZolQelClippingFrameManipulator::AddScaleHandles()
{
  typedef ZolQelClippingFrameManipulator Self;
  const ZolIQesContextSpecific_var context = GetElement();
  ZOL_ENSURE_HANDLER(context);
  ZolBaseUnknown_var root;
  context->GetRootObject(root);
  ZOL_ENSURE_HANDLER(root);
  ZolPathElement rootPath;
  // The path holds the root object and not the view, because UpdateHandles passes corners that
  // LeafToTop has already brought out of the view.
  rootPath.AddChildElement(root);
  for (std::size_t i = 0; i < std::tuple_size_v<Corners>; ++i) {
    ZolQelHandleInfos infos;
    infos._manipMode = ZolIQelHandle::TranslationPlane;
    infos._name = ("Scale" + std::to_string(i)).c_str();
    infos._hdlType = ZolQelHandleInfos::CropScale;
    infos._pManipTransfoPath = &rootPath;
    infos._pObservable = _observable;
    infos._pEditor = GetEditor();
    const ZolVar<ZolQelHandle> handle = ZolTake(ZolQelHandle::CreateQelHandle(infos));
    ZOL_CHECK_PTR(handle, continue);
    handle->AddHandler(ZolQelHandle::BeginDrag(), ZolNUVMethodHandler(this, &Self::BeginScaleDragCB));
    handle->AddHandler(ZolQelHandle::Drag(), ZolNUVMethodHandler(this, &Self::ScaleDragCB));
    handle->AddHandler(ZolQelHandle::EndDrag(), ZolNUVMethodHandler(this, &Self::EndScaleDragCB));
    handle->AddHandler(ZolQelHandle::RightClick(), ZolNUVMethodHandler(this, &Self::ScaleContextCB));
    handle->AddHandler(ZolQelHandle::EndRightClick(), ZolNUVMethodHandler(this, &Self::ScaleEndContextCB));
    _scaleHandles.push_back(handle);
  }
}

Zol2DRep* ZolQelClippingFrameManipulator::CreateOutline() const
{
  constexpr int HandleType = 18, Highest = 15;
  int priority = 0;
  ZolQozVisuToolbox::GiveVisualPriority(HandleType, priority);
  // The outline is drawn one priority below the handles. A priority of 10 gives 9, while 0 would
  // give -1 and falls back to 15, as does anything above the range.
  --priority;
  if (priority < 0 || priority > Highest) priority = Highest;

  Zol2DBagRep* const outline = Zol2DBagRep::CreateRep();
  // The modulo closes the outline: the last side runs from corner 3 back to corner 0.
  for (std::size_t i = 0; i < _current->size(); ++i) {
    auto* const side = new Zol2DLineRep(ZolMathPoint2Df((*_current)[i]),
                                        ZolMathPoint2Df((*_current)[(i + 1) % _current->size()]));
    ZolGraphicAttributeSet look = side->GetGraphicAttributeSet();
    look.SetColorIndex(0xFC);
    look.SetWord(0, (look.GetWord(0) & 0xFF181FFE) | 0x181000);
    look.SetPriority(priority);
    side->SetGraphicAttributeSet(look);
    outline->AddChild(side);
  }
  return outline;
}

void ZolQelClippingFrameManipulator::UpdateHandles()
{
  if (!_current) return;
  if (_moveHandle) _moveHandle->SetNewHandleRepresentation(CreateOutline(), 1, 0);
  // They point into the frame.
  ZolMathVector2D u = (*_current)[1] - (*_current)[0], v = (*_current)[3] - (*_current)[0];
  for (std::size_t i = 0; i < _scaleHandles.size(); ++i) {
    _scaleHandles[i]->SetPosition({(*_current)[i], u, v}, 0);
    // Turns both directions by a quarter for the next corner. For a frame 4 wide and 3 high,
    // corner 0 has (4, 0) and (0, 3), corner 1 has (0, 3) and (-4, 0), and corner 2 has (-4, 0)
    // and (0, -3).
    u = std::exchange(v, -u);
  }
  UpdateManipulators();
}

void ZolQelClippingFrameManipulator::RemoveHandles()
{
  // Undoes what AddHandles set up. The observer has to go with the handles, or the view would keep
  // notifying an agent that is being deleted.
  HideHandles();
  const ZolIDftViewPositioning_var view = GetElement();
  if (view) view->RemoveObserver(ZolIDftViewPositioningObserver_var(this));
}

void ZolQelClippingFrameManipulator::BeforeDeletion()
{
  // Comes before the base class so that the handles and the observer are released while this agent
  // is still whole.
  RemoveHandles();
  ZolManipulatorAgent::BeforeDeletion();
}

// ---- the user moves the frame

static ZolMathPoint2D SnapOnSheet(ZolFrmEditor* editor, const ZolMathPoint2D& point, bool invert)
{
  return ZolSnapOnSheet(editor, point, ZolQelSnapToolbox::SketcherGrid, invert);
}

bool ZolQelClippingFrameManipulator::GetMousePosition(ZolCommand* handle, ZolNotification* notification,
                                                      ZolMathPoint2D& point) const
{
  const auto indication = ZolEventDistribution::Ask<Zol2DIndication>(handle, notification);
  ZOL_CHECK_PTR(indication, return false);
  const bool isShift = ZolQelModifierToolbox::ShiftPressed(handle, notification) == S_OK;
  // Shift is passed on as the invert flag of the snap, for this move as well as for the corner
  // drags.
  point = SnapOnSheet(GetEditor(), indication->GetSheetPoint(), isShift);
  return true;
}

void ZolQelClippingFrameManipulator::BeginManipulate(ZolCommand* handle, ZolNotification* notification, void*)
{
  // The frame may have changed since the last drag, so the start corners are read afresh. The
  // snapped mouse point becomes the origin that Move measures from.
  UpdateData();
  if (GetMousePosition(handle, notification, _mouseStart)) UpdateHandles();
}

void ZolQelClippingFrameManipulator::Move(ZolCommand* handle, ZolNotification* notification, void*)
{
  ZolMathPoint2D mouse;
  if (!_start || !GetMousePosition(handle, notification, mouse)) return;
  // The shift is taken from the start of the drag, not from the previous event, so it doesn't add
  // up. With the mouse going from (10, 10) to (15, 12), a corner at (0, 0) lands on (5, 2); a next
  // event at (16, 12) gives (6, 2).
  for (std::size_t i = 0; i < _start->size(); ++i) (*_current)[i] = (*_start)[i] + (mouse - _mouseStart);
  UpdateHandles();
}

// ---- the user moves a corner

void ZolQelClippingFrameManipulator::ScaleDragCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* arguments)
{
  auto* const handle = ZolSysDynamicCast<ZolQelHandle>(sender);
  ZOL_ENSURE_PTR(handle && arguments && _current);
  // The corner handles share this callback, so the sender's place in the list tells which corner
  // is dragged. That place must match the corner order set in UpdateData.
  const auto known = std::ranges::find(_scaleHandles, handle, &ZolVar<ZolQelHandle>::GetObject);
  ZOL_ENSURE_TRUE(known != _scaleHandles.end());
  const std::size_t corner = known - _scaleHandles.begin(), opposite = (corner + 2) % 4;

  ZolMathPoint2D place;
  handle->GetPosition(place);
  const bool isShift = ZolQelModifierToolbox::ShiftPressed(handle, arguments) == S_OK;
  place = SnapOnSheet(GetEditor(), place, isShift);

  // The frame stays a rectangle of the view, and keeps an inside.
  ZolMathPoint2D inView = place, fixed = (*_current)[opposite];
  // Compared and rebuilt in view coordinates, because the sides of a turned view don't run along
  // the sheet axes.
  _converter.TopToLeaf(inView);
  _converter.TopToLeaf(fixed);
  // Both sides must be longer than the length tolerance; a drag onto a side line of the opposite
  // corner would leave a frame without area.
  const double least = ZolQozTolerances(GetElement()).GetTolerance(ZolQozTolerances::Length);
  const bool hasInside =
      std::abs(inView.GetX() - fixed.GetX()) > least && std::abs(inView.GetY() - fixed.GetY()) > least;
  if (hasInside) {
    // With corner 0 dragged to (1, 2) and corner 2 fixed at (10, 8), besideFixed is (10, 2) and
    // becomes corner 1, while besideCorner is (1, 8) and becomes corner 3. For an odd corner the
    // two swap places.
    ZolMathPoint2D besideFixed(fixed.GetX(), inView.GetY()), besideCorner(inView.GetX(), fixed.GetY());
    _converter.LeafToTop(besideFixed);
    _converter.LeafToTop(besideCorner);
    const bool isEven = corner % 2 == 0;
    (*_current)[corner] = place;
    (*_current)[(corner + 1) % 4] = isEven ? besideFixed : besideCorner;
    (*_current)[(corner + 3) % 4] = isEven ? besideCorner : besideFixed;
  }
  // Also runs after a refused place: the corners are unchanged then, and the handle returns to the
  // last valid one.
  UpdateHandles();
}

// ---- the menu

void ZolQelClippingFrameManipulator::OpenMenu()
{
  ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
  ZolDlgContextualMenu* const menu = viewer ? viewer->GetContextualMenu() : nullptr;
  ZOL_ENSURE_PTR(menu);
  _menu = new ZolQelClippingFrameResizeMenu(this, "ZolWkvClippingFrameResizeCtxMenu", menu, GetElement());
}

void ZolQelClippingFrameManipulator::CloseMenu()
{
  _menu = nullptr;
  if (GetElement()->IsNull()) return;
  // A menu action may have changed the stored frame, so the view is told to redraw and the corners
  // are read again.
  ZolDfsVisuEventsToolbox::DispatchModify(GetElement(), ZolBaseUnknown::ClassId());
  Refresh();
}
