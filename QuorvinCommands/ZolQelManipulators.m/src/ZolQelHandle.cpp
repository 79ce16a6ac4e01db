/*
 * Offers one handle over three back ends: a widget, a handle on a drawing or a handle in space.
 * CompleteHandle picks exactly one of them, and Subscribe, which must come after that choice,
 * connects to it. Input arrives in CBMethodNUV from the widget or in CBMethodNotif from the other
 * two; both update the cursor, translate the input into the handle's own events and send these
 * through Raise and Dispatch to whoever called AddHandler. The destructor undoes the connection in
 * an order that lets no notification reach a half-destroyed handle.
 */
#include "ZolQelHandle.h"

#include "ZolDrwHandle.h"
#include "ZolDrwHandleGripRep.h"
#include "ZolEventDistribution.h"
#include "ZolFrmEditor.h"
#include "ZolHandleContext.h"
#include "ZolHandleDrawing.h"
#include "ZolIQelHandleListener.h"
#include "ZolISO.h"
#include "ZolQVTHandle.h"
#include "ZolQelCropRep.h"
#include "ZolQelHandleV3D.h"
#include "ZolQelMouseEventArgs.h"
#include "ZolQozVisuToolbox.h"
#include "ZolViewer.h"
#include "ZolViewerMouse.h"

ZOL_REGISTER(ZolQelHandle, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolIQelHandle, ZolQelHandle);
ZOL_TIE(ZolIQelHandleListener, ZolQelHandle);

/** Hears the notifications of a visualization handle for the handle that owns both. */
class ZolQelHandleCBCmd : public ZolCommand {
  ZOL_CLASS(ZolQelHandleCBCmd);

public:
  // The using declaration below makes Subscribe callable for the handle, which is not itself a
  // command and needs this one to receive notifications.
  ZolQelHandleCBCmd() : ZolCommand("ZolQelHandleCBCmd", ZolOwnedCommand) {}
  using ZolCommand::Subscribe;
};
ZOL_REGISTER(ZolQelHandleCBCmd, Implementation, ZolCommand, "ZolNull");

// ---- construction

ZolQelHandle::ZolQelHandle() = default;

ZolQelHandle* ZolQelHandle::CreateQelHandle(const ZolQelHandleInfos& infos)
{
  return Complete(infos, new ZolQelHandle);
}

HRESULT ZolQelHandle::CompleteHandle(const ZolQelHandleInfos& infos, ZolQelHandle* handle)
{
  // The path is needed even before the coordinates matter, since it decides between a handle in
  // space and one on a drawing.
  ZOL_NUV_CHECK_PTR(infos._pManipTransfoPath, "iHdlInfos._pManipTransfoPath", return E_FAIL);
  handle->_name = infos._name;
  handle->_editor = infos._pEditor;
  handle->_type = infos._hdlType;

  // The widget has precedence. Null is no error here but means that one of the two visualization
  // handles has to serve.
  handle->_widget = ZolTake(ZolQelHandleV3D::CreateQelHandleV3D(infos));
  if (!handle->_widget) {
    const bool isInPart = ZolFindHandleContext(infos._pManipTransfoPath) == ZolHandleContext::Part;
    const HRESULT result = isInPart ? handle->CreateInSpace(infos) : handle->CreateOnDrawing(infos);
    if (FAILED(result)) return result;
  }
  handle->SetPlaneTransfoPathElement(infos._pManipTransfoPath);
  // Last, because it connects to the back end chosen above and reads its representation.
  handle->Subscribe();
  return S_OK;
}

static ZolDrwHandleType GetDrawing(ZolQelHandleInfos::HandleType type)
{
  switch (type) {
    case ZolQelHandleInfos::Scale:
    // Crop and grip types share the drawing of the plain type. On a drawing MakeOwnDrawing then
    // replaces it; in space they are refused before they get here.
    case ZolQelHandleInfos::CropScale:
    case ZolQelHandleInfos::GripScale: return ZolDrwHandleCircle;
    case ZolQelHandleInfos::Stretch:
    case ZolQelHandleInfos::CropStretch:
    case ZolQelHandleInfos::GripStretch: return ZolDrwHandleSquare;
    case ZolQelHandleInfos::Modification: return ZolDrwHandleDiamond;
    case ZolQelHandleInfos::Rotate: return ZolDrwHandleRotation;
    case ZolQelHandleInfos::Insert: return ZolDrwHandleTriangle;
    case ZolQelHandleInfos::Anchor: return ZolDrwHandleRing;
    case ZolQelHandleInfos::DoubleArrow: return ZolDrwHandleDoubleArrow;
  }
  // Reached only by a value outside the enumeration, which still gets a square so that the caller
  // has something to draw.
  ZOL_CHECK_TRUE(false);
  return ZolDrwHandleSquare;
}

/** What crop and grip handles show in place of the drawing of their type; null for others. */
static ZolQelHandleCustomRep* MakeOwnDrawing(const ZolQelHandleInfos& infos)
{
  // These values stand if the settings supply none: no zoom and a size of 2.
  int zoom = 0;
  double refSize = 2.0;
  ZolQelSettingsToolbox::ReadHandleZoom(infos._settingsLocation, zoom);
  ZolQelSettingsToolbox::ReadHandleRefSize(infos._settingsLocation, refSize);
  const auto size = static_cast<float>(refSize);
  const auto crop = [&](ZolDrwHandleAnchor anchor) {
    return new ZolQelCropRep({0, 0}, size, zoom != 0, anchor, ZolHandleAttributes(0, 0, 0, 255, 30),
                             ZolQelHdlVisibilityLimits());
  };
  const auto grip = [&](bool corner) {
    return new ZolDrwHandleGripRep(size, zoom != 0, corner, ZolHandleAttributes(128, 128, 128));
  };
  switch (infos._hdlType) {
    case ZolQelHandleInfos::CropScale: return crop(ZolDrwHandleBottomLeft);
    case ZolQelHandleInfos::CropStretch: return crop(ZolDrwHandleMiddleLeft);
    case ZolQelHandleInfos::GripScale: return grip(true);
    case ZolQelHandleInfos::GripStretch: return grip(false);
    default: return nullptr;
  }
}

HRESULT ZolQelHandle::CreateOnDrawing(const ZolQelHandleInfos& infos)
{
  auto style = Zol2DManipulator::Fixed;
  switch (infos._manipMode) {
    case ZolIQelHandle::NoManipulation: break;
    case ZolIQelHandle::TranslationPlane: style = Zol2DManipulator::InPlane; break;
    case ZolIQelHandle::TranslationDirection: style = Zol2DManipulator::AlongDirection; break;
    case ZolIQelHandle::RotationDirection: style = Zol2DManipulator::AboutPoint; break;
  }
  // The handle is created without a father; Subscribe gives it the listening command as one.
  _onDrawing = ZolDrwHandle::CreateDrwHandle(nullptr, infos._name, infos._pObservable, 2, style,
                                             GetDrawing(infos._hdlType), infos._settingsLocation);
  _onDrawing->SetCoordConverter(infos._pCoordConverter);
  // Null leaves the drawing chosen by GetDrawing in place, so only crop and grip handles get a bag
  // with their own drawing.
  if (ZolQelHandleCustomRep* const own = MakeOwnDrawing(infos)) {
    auto* const bag = new ZolQelHandleBagRep;
    bag->AddChild(own);
    _onDrawing->SetNewHdlRep(bag);
  }
  return S_OK;
}

HRESULT ZolQelHandle::CreateInSpace(const ZolQelHandleInfos& infos)
{
  // Crop and grip handles have no form in space. They fail here, before anything has been created,
  // and CompleteHandle passes the failure on.
  switch (infos._hdlType) {
    case ZolQelHandleInfos::Scale:
    case ZolQelHandleInfos::Stretch:
    case ZolQelHandleInfos::Modification:
    case ZolQelHandleInfos::Rotate:
    case ZolQelHandleInfos::Insert:
    case ZolQelHandleInfos::Anchor:
    case ZolQelHandleInfos::DoubleArrow: break;
    default:
      ZOL_NUV_CHECK_TRUE(false, "Scale, Stretch, Modification, Rotate, Insert, Anchor, DoubleArrow",
                         return E_FAIL);
  }
  auto style = Zol3DManipulator::Fixed;
  switch (infos._manipMode) {
    case ZolIQelHandle::NoManipulation: break;
    case ZolIQelHandle::TranslationPlane: style = Zol3DManipulator::InPlane; break;
    case ZolIQelHandle::TranslationDirection: style = Zol3DManipulator::AlongDirection; break;
    case ZolIQelHandle::RotationDirection: style = Zol3DManipulator::AboutLine; break;
  }
  _inSpace = ZolQVTHandle::CreateQVTHandle(infos._name, infos._pObservable, 2, style,
                                           GetDrawing(infos._hdlType), infos._settingsLocation, infos._scale);
  return S_OK;
}

void ZolQelHandle::Subscribe()
{
  if (_widget) {
    const auto handler = ZolNUVMethodHandler(this, &ZolQelHandle::CBMethodNUV);
    // Only what the cursor needs is subscribed at once. The other widget events follow in
    // AddHandler when somebody first asks for them.
    for (ZolNUVEvent* event :
         {ZolQelHandleV3D::Entry(), ZolQelHandleV3D::MoveOver(), ZolQelHandleV3D::Leave()})
      _widget->AddHandler(event, handler);
    // A widget has no visualization handle, so priority, listener and editor below do not concern
    // it.
    return;
  }
  ZolVisuHandle* const handle = GetVisuHandle();
  int priority = 0;
  ZolQozVisuToolbox::GiveVisualPriority(18, priority);
  ZolSetVisuAttribute(handle->GetRep(), ZolVisuPriority, static_cast<unsigned>(priority));

  _listener = new ZolQelHandleCBCmd;
  // The listener becomes the father before it subscribes, and the destructor takes both ties apart
  // again.
  handle->SetFather(_listener);
  _listener->Subscribe(handle, ZolVueNotification::ClassName(), nullptr,
                       [this](ZolCommand* from, ZolNotification* event) { CBMethodNotif(from, event); });
  // Without an editor the handle is not added anywhere, and the destructor makes the same test
  // before it removes it.
  if (ZolFrmEditor* const editor = GetEditor()) editor->GetISO()->AddElement(handle);
}

// ---- end

ZolQelHandle::~ZolQelHandle()
{
  // It may go from under the cursor, and then nobody tells that the cursor has left.
  if (auto* const viewer = dynamic_cast<ZolViewer*>(_viewer.Get().GetObject()))
    if (std::count(_cursors.begin(), _cursors.end(), viewer->GetBlackBox()->GetCursor()))
      viewer->GetBlackBox()->ResetCursor();
  // Freed only after the viewer has let go of them above, as it may still be showing one.
  for (const unsigned cursor : _cursors) ZolDialog::FreeCursor(cursor);

  if (_widget) _widget->LeaveGroup();
  ZolVisuHandle* const handle = GetVisuHandle();
  if (!handle) return;
  // The callback holds the bare handle, so it is cut before anything else is dismantled. Only then
  // does the handle leave the editor, its representation and its father.
  _listener->RemoveAllAnalyseNotificationCB(handle);
  if (ZolFrmEditor* const editor = GetEditor()) editor->GetISO()->RemoveElement(handle);
  handle->CleanRep();
  handle->SetFather(nullptr);
  // Handle and listener go by delayed destruction, not by delete, as the handle may be let go from
  // within one of their own notifications.
  handle->RequestDelayedDestruction();
  _listener->RequestDelayedDestruction();
}

ZolVisuHandle* ZolQelHandle::GetVisuHandle() const
{
  // At most one of the two is set. With a widget both are null, and so is the result, which the
  // destructor uses to stop early. The cast gives both branches a common type.
  return _onDrawing ? static_cast<ZolVisuHandle*>(_onDrawing) : _inSpace;
}

ZolBaseUnknown* ZolQelHandle::GetBackEnd() const
{
  return _widget ? static_cast<ZolBaseUnknown*>(_widget) : GetVisuHandle();
}

ZolFrmEditor* ZolQelHandle::GetEditor() const
{
  // Null if there is no editor to be had, so every caller tests the result.
  return dynamic_cast<ZolFrmEditor*>(_editor.Get().GetObject());
}

// ---- events

ZolNUVEventFactory* ZolQelHandle::GetEventFactory()
{
  static ZolNUVEventFactory factory;
  return &factory;
}

#define HANDLE_EVENT(Name) ZOL_NUV_EVENT(ZolQelHandle, Name, #Name, FromWidget, ZolQelMouseEventArgs)
HANDLE_EVENT(Press);
HANDLE_EVENT(BeginDrag);
HANDLE_EVENT(Drag);
HANDLE_EVENT(EndDrag);
HANDLE_EVENT(ReleaseEvt);
HANDLE_EVENT(RightClick);
HANDLE_EVENT(EndRightClick);

/** The widget's event of the same meaning, and back. */
static const std::vector<std::pair<ZolNUVEvent*, ZolNUVEvent*>>& GetWidgetEvents()
{
  typedef ZolQelHandleV3D Widget;
  typedef ZolQelHandle Handle;
  // AddHandler searches this by the second entry to find what to ask of the widget; CBMethodNUV
  // searches by the first to find what to raise. Entering, moving over and leaving are absent,
  // since they serve only the cursor and are not passed on.
  static const std::vector<std::pair<ZolNUVEvent*, ZolNUVEvent*>> events = {
      {Widget::Press(), Handle::Press()},
      {Widget::BeginDrag(), Handle::BeginDrag()},
      {Widget::Drag(), Handle::Drag()},
      {Widget::EndDrag(), Handle::EndDrag()},
      {Widget::ReleaseEvt(), Handle::ReleaseEvt()},
      {Widget::RightClick(), Handle::RightClick()},
      {Widget::EndRightClick(), Handle::EndRightClick()}};
  return events;
}

int ZolQelHandle::AddHandler(ZolNUVEvent* event, ZolNUVEventHandler* handler, int option)
{
  ZOL_NUV_CHECK_PTR(event, "iEvent", return 0);
  ZOL_NUV_CHECK_PTR(handler, "iHandler", return 0);
  // The widget is asked once per event. Two handlers for Drag need a single relay, because
  // Dispatch reaches both; a second relay would raise each drag twice.
  if (_widget && !std::count(_relayed.begin(), _relayed.end(), event)) {
    const auto& events = GetWidgetEvents();
    const auto known = std::find_if(events.begin(), events.end(),
                                    [event](const auto& pair) { return pair.second == event; });
    ZOL_NUV_CHECK_TRUE(known != events.end(), "pV3DEvent");
    if (known != events.end()) {
      _widget->AddHandler(known->first, ZolNUVMethodHandler(this, &ZolQelHandle::CBMethodNUV));
      _relayed.push_back(event);
    }
  }
  // Created with the first handler. CBMethodNotif takes a missing support to mean that nobody
  // listens.
  if (!_handlers) _handlers = std::make_unique<ZolNUVEventHandlersSupport>();
  return _handlers->AddHandler(event, handler, option);
}

int ZolQelHandle::RemoveHandler(ZolNUVEvent* event, ZolNUVEventHandler* handler)
{
  ZOL_NUV_CHECK_PTR(event, "iEvent", return 0);
  ZOL_NUV_CHECK_PTR(handler, "iHandler", return 0);
  if (!_handlers) _handlers = std::make_unique<ZolNUVEventHandlersSupport>();
  // The relay from the widget stays in place, and so does its entry in _relayed. Adding a handler
  // for the same event again therefore does not subscribe twice.
  return _handlers->RemoveHandler(event, handler);
}

int ZolQelHandle::Dispatch(ZolNUVEventArgs* args)
{
  ZOL_NUV_CHECK_PTR(_handlers.get(), "_pEventHandlerSupport", return 0);
  // Handlers get this handle as the sender, not the back end that the input came from.
  return _handlers->Dispatch(args, this);
}

void ZolQelHandle::Raise(ZolNUVEvent* event, ZolViewer* viewer, int modifiers, ZolPathElement* path,
                         const ZolMathPoint2D& position)
{
  const auto args = ZolTake(new ZolQelMouseEventArgs(event, viewer, modifiers, path, position));
  ZOL_NUV_CHECK_TRUE(Dispatch(args), "Dispatch(pArgs)");
}

/** The event that a notification raises; null for others. */
static ZolNUVEvent* GetEvent(const ZolNotification* notification)
{
  const std::pair<const char*, ZolNUVEvent*> events[] = {
      {ZolManipulator::GetZolActivate(), ZolQelHandle::Press()},
      {ZolManipulator::GetZolBeginManipulate(), ZolQelHandle::BeginDrag()},
      {ZolManipulator::GetZolManipulate(), ZolQelHandle::Drag()},
      {ZolManipulator::GetZolEndManipulate(), ZolQelHandle::EndDrag()},
      {ZolManipulator::GetZolEndActivate(), ZolQelHandle::ReleaseEvt()},
      {ZolManipulator::GetZolContext(), ZolQelHandle::RightClick()},
      {ZolManipulator::GetZolEndContext(), ZolQelHandle::EndRightClick()}};
  // The first match decides, so a notification raises at most one event.
  for (const auto& [name, event] : events)
    if (notification->IsAKindOf(name)) return event;
  return nullptr;
}

// Serves the handles on a drawing and in space. The cursor is dealt with first, since it has to
// follow the mouse even when nobody listens for events.
void ZolQelHandle::CBMethodNotif(ZolCommand* from, ZolNotification* notification)
{
  const ZolBaseUnknown_var self(this);  // a handler may let the handle go
  const ZolMouseEvent* const mouse = ZolViewer::GetMouseEvent(notification);
  ZOL_NUV_ENSURE_PTR(mouse, "pMouseEvent");
  ZolViewer* const viewer = ZolViewer::GetViewerEvent(notification)->GetViewer();
  ZOL_NUV_ENSURE_PTR(viewer, "pViewer");

  if (notification->IsAKindOf(ZolManipulator::GetZolPreactivate()) ||
      notification->IsAKindOf(ZolManipulator::GetZolMove()))
    UpdateCursor(Over, viewer);
  if (notification->IsAKindOf(ZolManipulator::GetZolActivate())) UpdateCursor(Pressed, viewer);
  // After its menu the handle counts as left too.
  if (notification->IsAKindOf(ZolManipulator::GetZolEndPreactivate()) ||
      notification->IsAKindOf(ZolManipulator::GetZolEndContext()))
    UpdateCursor(Left, viewer);
  // An edit goes on to the viewer's mouse handling and raises no event here.
  if (notification->IsAKindOf(ZolManipulator::GetZolEdit())) return ZolViewerMouse::PassOn(notification);

  ZolNUVEvent* const event = GetEvent(notification);
  // Preactivation and plain moves end here: they have changed the cursor and have no event of
  // their own.
  if (!event || !_handlers) return;
  const unsigned held = mouse->GetModifiers();
  // The bits of the mouse event are translated one by one into those of the arguments, so Control
  // and Shift held together give CTRL_MASK | SHIFT_MASK. Other modifiers are dropped.
  const int modifiers = (held & ZolMouseEvent::Alt ? ZolQelMouseEventArgs::ALT_MASK : 0) |
                        (held & ZolMouseEvent::Control ? ZolQelMouseEventArgs::CTRL_MASK : 0) |
                        (held & ZolMouseEvent::Shift ? ZolQelMouseEventArgs::SHIFT_MASK : 0);
  const auto path = ZolEventDistribution::Ask<ZolPathElement>(from, notification);
  // The listener exists only where there is no widget, so if _onDrawing is null, _inSpace is set.
  const ZolMathPoint2D position = _onDrawing ? _onDrawing->GetMousePosition(viewer, mouse->GetPosition())
                                             : _inSpace->GetMousePosition(viewer, mouse->GetPosition());
  Raise(event, viewer, modifiers, path, position);
}

// The counterpart of CBMethodNotif for the widget. The widget's arguments are not passed on but
// unpacked and built anew, because handlers expect the event of this class.
void ZolQelHandle::CBMethodNUV(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args)
{
  // Holds the handle for the length of the call, in case a handler releases it.
  const ZolBaseUnknown_var self(this);
  ZOL_NUV_ENSURE_PTR(sender, "iSender");
  ZOL_NUV_ENSURE_TRUE(sender->IsEqual(_widget), "iSender->IsEqual(_pV3DHandle)");
  ZolViewer* const viewer = args->GetViewer();
  ZOL_NUV_ENSURE_PTR(viewer, "pViewer");

  const ZolNUVEvent* const event = args->GetEvent();
  if (event == ZolQelHandleV3D::Entry() || event == ZolQelHandleV3D::MoveOver())
    return UpdateCursor(Over, viewer);
  if (event == ZolQelHandleV3D::Leave()) return UpdateCursor(Left, viewer);
  // Unlike the cases above this does not return, because a press also has an event to raise.
  if (event == ZolQelHandleV3D::Press()) UpdateCursor(Pressed, viewer);
  for (const auto& [widgets, own] : GetWidgetEvents())
    if (event == widgets)
      return Raise(own, viewer, args->GetModifiers(), ZolTake(args->GetPathElement()),
                   args->GetMousePosition());
  // Reached only by an event that is neither for the cursor nor in the table. The null makes this
  // check fail on purpose.
  ZOL_NUV_CHECK_PTR(nullptr, "pEvent");
}
