/*
 * Shows a handle as a widget in the 3D viewpoint and lets it take part in a group of drawing
 * handles. Widget events arrive in OnWidgetEvent, which moves the widget during a drag, reports to
 * the group and then raises the handle's own event. Positions pass between the widget's 3D axis
 * and 2D points of the view by way of _plane and _path, so SetPlaneTransfoPathElement has to come
 * before positions are read or set. In the other direction, the group's calls hide the widget
 * during a drag and show it again.
 */
#include "ZolQelHandleV3D.h"

#include "ZolGetEnv.h"
#include "ZolHandleContext.h"
#include "ZolIQelHandleConvertTransfo.h"
#include "ZolIQelHandleListener.h"
#include "ZolIQelHandleObservable.h"
#include "ZolQelMouseEventArgs.h"
#include "ZolQozCoordConverter.h"
#include "ZolV3DCtlHandleScale.h"
#include "ZolViewer.h"

ZOL_REGISTER(ZolQelHandleV3D, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolIQelHandle, ZolQelHandleV3D);
ZOL_TIE(ZolIQelHandleListener, ZolQelHandleV3D);

// ---- construction and end

ZolQelHandleV3D* ZolQelHandleV3D::CreateQelHandleV3D(const ZolQelHandleInfos& infos)
{
  // Null is a normal answer here: callers get it if the environment variable is not set, if the
  // type is not one of the five below, or if the path belongs to a drawing context.
  if (!ZolGetEnv("Zol_NHV_LA")) return nullptr;
  switch (infos._hdlType) {
    case ZolQelHandleInfos::Scale:
    case ZolQelHandleInfos::Stretch:
    case ZolQelHandleInfos::Modification:
    case ZolQelHandleInfos::Rotate:
    case ZolQelHandleInfos::Insert: break;
    default: return nullptr;
  }
  ZOL_NUV_CHECK_PTR(infos._pManipTransfoPath, "iHdlInfos._pManipTransfoPath", return nullptr);
  if (ZolFindHandleContext(infos._pManipTransfoPath) == ZolHandleContext::Drawing) return nullptr;

  double size = 2.0;
  ZolQelSettingsToolbox::ReadHandleRefSize(infos._settingsLocation, size);
  ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
  ZOL_NUV_CHECK_PTR(viewer, "pViewer", return nullptr);
  ZolV3DCtlHandleScale* const widget = ZolV3DCtlHandleScale::CreateHandleScale(viewer->GetMain3DViewpoint());
  ZOL_NUV_CHECK_PTR(widget, "pV3DHdlScale", return nullptr);
  widget->SetVisibleFlag(1);
  widget->GetConstraints().SetBoundingSphereRadiusInMM(size);

  auto* const handle = new ZolQelHandleV3D(widget, infos);
  // Joins the group before subscribing, so that the first widget event already finds it.
  handle->JoinGroup(infos._pObservable);
  handle->Subscribe();
  return handle;
}

ZolQelHandleV3D::ZolQelHandleV3D(ZolV3DCtlHandleScale* widget, const ZolQelHandleInfos& infos)
    : ZolHandleOfGroup(this), _widget(widget), _type(infos._hdlType), _mode(infos._manipMode)
{}

void ZolQelHandleV3D::Subscribe()
{
  typedef ZolV3DCtlHandleScale Widget;
  std::vector<ZolNUVEvent*> events = {Widget::Entry(), Widget::MoveOver(), Widget::Leave(), Widget::Press()};
  // A handle without manipulation can still be hovered, pressed and clicked with the right button,
  // but it gets no drag events and so does not reach MoveTo.
  if (_mode != ZolIQelHandle::NoManipulation)
    events.insert(events.end(), {Widget::BeginDrag(), Widget::Scale(), Widget::EndDrag()});
  events.insert(events.end(), {Widget::ReleaseEvt(), Widget::RightClick(), Widget::EndRightClick()});
  const auto handler = ZolNUVMethodHandler(this, &ZolQelHandleV3D::OnWidgetEvent);
  for (ZolNUVEvent* event : events) _widget->AddHandler(event, handler);
}

ZolQelHandleV3D::~ZolQelHandleV3D()
{
  // Takes the widget out of its viewpoint at once but only asks for its destruction, since the
  // handle may end while one of the widget's events is still being handled.
  _widget->SetViewpoint(nullptr);
  _widget->RequestDelayedDestruction();
}

// ---- events

ZolNUVEventFactory* ZolQelHandleV3D::GetEventFactory()
{
  static ZolNUVEventFactory factory;
  return &factory;
}

// OnWidgetEvent and Report compare events by pointer, so each of these accessors has to return the
// same object on every call.
#define HANDLE_EVENT(Name) ZOL_NUV_EVENT(ZolQelHandleV3D, Name, #Name, FromWidget, ZolQelMouseEventArgs)
HANDLE_EVENT(Entry);
HANDLE_EVENT(MoveOver);
HANDLE_EVENT(Leave);
HANDLE_EVENT(Press);
HANDLE_EVENT(BeginDrag);
HANDLE_EVENT(Drag);
HANDLE_EVENT(EndDrag);
HANDLE_EVENT(ReleaseEvt);
HANDLE_EVENT(RightClick);
HANDLE_EVENT(EndRightClick);

int ZolQelHandleV3D::AddHandler(ZolNUVEvent* event, ZolNUVEventHandler* handler, int option)
{
  // Made with the first handler; until then Dispatch has nothing to call and gives 0.
  if (!_handlers) _handlers = std::make_unique<ZolNUVEventHandlersSupport>();
  return _handlers->AddHandler(event, handler, option);
}

int ZolQelHandleV3D::Dispatch(ZolNUVEventArgs* args)
{
  return _handlers ? _handlers->Dispatch(args, this) : 0;
}

/** The event that a widget's event becomes; null for others. */
static ZolNUVEvent* Translate(const ZolNUVEvent* event)
{
  typedef ZolV3DCtlHandleScale Widget;
  typedef ZolQelHandleV3D Handle;
  // Has to cover what Subscribe asks for, because OnWidgetEvent stops at an event without a
  // counterpart. The names differ in one place: the widget's Scale becomes the handle's Drag.
  const std::pair<ZolNUVEvent*, ZolNUVEvent*> events[] = {
      {Widget::Entry(), Handle::Entry()},           {Widget::MoveOver(), Handle::MoveOver()},
      {Widget::Leave(), Handle::Leave()},           {Widget::Press(), Handle::Press()},
      {Widget::BeginDrag(), Handle::BeginDrag()},   {Widget::Scale(), Handle::Drag()},
      {Widget::EndDrag(), Handle::EndDrag()},       {Widget::ReleaseEvt(), Handle::ReleaseEvt()},
      {Widget::RightClick(), Handle::RightClick()}, {Widget::EndRightClick(), Handle::EndRightClick()}};
  for (const auto& [from, to] : events)
    if (event == from) return to;
  return nullptr;
}

void ZolQelHandleV3D::OnWidgetEvent(ZolBaseUnknown* sender, ZolV3DMouseEventArgs* args)
{
  ZOL_NUV_ENSURE_PTR(sender, "iSender");
  ZOL_NUV_ENSURE_TRUE(sender->IsEqual(_widget), "iSender->IsEqual(_pV3DHandle)");
  ZolVizViewer* const viewer = args->GetVizViewer();
  ZOL_NUV_ENSURE_PTR(viewer, "pVizViewer");
  ZOL_NUV_ENSURE_PTR(args->GetEvent(), "pV3DEvent");
  ZolNUVEvent* const event = Translate(args->GetEvent());
  ZOL_NUV_ENSURE_PTR(event, "pEvent");

  const int held = args->GetModifiers();
  // Mapped bit by bit, since each of the two classes defines masks of its own.
  const int modifiers = (held & ZolV3DMouseEventArgs::ALT_MASK ? ZolQelMouseEventArgs::ALT_MASK : 0) |
                        (held & ZolV3DMouseEventArgs::CTRL_MASK ? ZolQelMouseEventArgs::CTRL_MASK : 0) |
                        (held & ZolV3DMouseEventArgs::SHIFT_MASK ? ZolQelMouseEventArgs::SHIFT_MASK : 0);
  const ZolMathPoint2D position = GetMousePosition(viewer, args->GetPixel());
  // The widget moves before anyone is told, so that listeners and handlers of the drag already
  // read the new position.
  if (event == Drag()) MoveTo(viewer, args->GetPixel());
  if (_group) Report(event, args->GetPathElement());
  const auto raised = ZolTake(
      new ZolQelMouseEventArgs(event, viewer->GetViewer(), modifiers, args->GetPathElement(), position));
  ZOL_NUV_CHECK_TRUE(Dispatch(raised), "Dispatch(pArgs)");
}

// Needs a group. The end of a right click counts as leaving the handle, while MoveOver, ReleaseEvt
// and RightClick are not reported and go only to the handlers added with AddHandler.
void ZolQelHandleV3D::Report(ZolNUVEvent* event, ZolPathElement* picked)
{
  if (event == Entry()) {
    TellEntry();
  } else if (event == Leave() || event == EndRightClick()) {
    TellLeave();
  } else if (event == Press()) {
    _group->Activate(this, picked);
  } else if (event == BeginDrag()) {
    _group->BeginManipulate(this);
  } else if (event == Drag()) {
    _group->Manipulate(this);
  } else if (event == EndDrag()) {
    // Read from the widget and not from the mouse, so the end of a stretch lies on the line along
    // which the handle was moved.
    ZolMathPoint2D end;
    GetPosition(end);
    _group->EndManipulate(this, &end);
  }
}

// ---- place

bool ZolQelHandleV3D::HasPlace() const
{
  ZOL_NUV_CHECK_PTR(_path, "_pTransfoPath", return false);
  return true;
}

// Intersects the line of sight through the pixel with the plane spanned by the widget's axis. The
// result starts out as the origin of that axis and remains so unless Intersect writes to it;
// MoveTo then moves nothing.
ZolMathPoint ZolQelHandleV3D::FindPlace(ZolVizViewer* viewer, const ZolMathPoint2Df& pixel) const
{
  const ZolMathAxis& axis = _widget->GetConstraints().GetAxis();
  ZolMathPoint from, to, place = axis.GetOrigin();
  viewer->GetViewpointCoordinatesFromPixel(pixel, viewer->GetViewer()->GetMain3DViewpoint(), from, to);
  ZolMathPlane(axis.GetOrigin(), axis.GetFirstDirection(), axis.GetSecondDirection())
      .Intersect(from, to - from, place);
  return place;
}

// May be null, for instance while the widget is in no viewpoint; the callers then rely on _plane
// and _path alone.
ZolIQelHandleConvertTransfo_var ZolQelHandleV3D::GetConverter() const
{
  const ZolViewpoint* const viewpoint = _widget->GetViewpoint();
  return viewpoint ? ZolIQelHandleConvertTransfo_var(viewpoint->GetViewer()) : nullptr;
}

ZolMathPoint2D ZolQelHandleV3D::ToView(const ZolMathPoint& place)
{
  ZolMathPoint2D point(place.GetX(), place.GetY());
  const ZolIQelHandleConvertTransfo_var converter = GetConverter();
  // The converter has the first say, and its point stands unless it answers 1. In that case, or
  // without a converter, the place is projected onto _plane and taken from the sheet into the
  // view.
  if (converter && converter->ProjectPoint(ZolIQelHandle_var(this), point, nullptr) != 1) return point;
  double x = 0, y = 0;
  _plane.Project(place, x, y);
  point.Set(x, y);
  ZolQozCoordConverter(_path).TopToLeaf(point);
  return point;
}

ZolMathPoint2D ZolQelHandleV3D::GetMousePosition(ZolVizViewer* viewer, const ZolMathPoint2Df& pixel)
{
  return ToView(FindPlace(viewer, pixel));
}

void ZolQelHandleV3D::MoveTo(ZolVizViewer* viewer, const ZolMathPoint2Df& pixel)
{
  ZolMathAxis axis = _widget->GetConstraints().GetAxis();
  ZolMathVector move = FindPlace(viewer, pixel) - axis.GetOrigin();
  const ZolMathVector along = axis.GetFirstDirection();
  // Keeps only the part of the move along the first direction, which has to be of length 1 for
  // this. With the direction (1, 0, 0), a move of (3, 4, 0) becomes (3, 0, 0).
  if (_type == ZolQelHandleInfos::Stretch) move = along * (move * along);
  axis.SetOrigin(axis.GetOrigin() + move);
  // The axis above is a copy, so nothing moves until it is written back.
  _widget->GetConstraints().SetAxis(axis);
}

HRESULT ZolQelHandleV3D::GetPosition(ZolMathPoint2D& point)
{
  if (!HasPlace()) return E_FAIL;
  ZOL_NUV_CHECK_PTR(dynamic_cast<Zol3DViewpoint*>(_widget->GetViewpoint()), "p3DViewpoint", return E_FAIL);
  point = ToView(_widget->GetConstraints().GetAxis().GetOrigin());
  return S_OK;
}

HRESULT ZolQelHandleV3D::GetPosition(ZolMathAxis2D& result)
{
  if (!HasPlace()) return E_FAIL;
  const ZolMathAxis& axis = _widget->GetConstraints().GetAxis();
  const ZolQozCoordConverter converter(_path);
  // Takes the tip of an offset from the 3D origin into the view. Directions are then differences
  // of two such points, so they carry the scale and rotation of the view: an origin at (10, 5) and
  // a tip at (10.5, 5) give (0.5, 0).
  const auto project = [&](const ZolMathVector& offset) {
    double x = 0, y = 0;
    _plane.Project(axis.GetOrigin() + offset, x, y);
    ZolMathPoint2D point(x, y);
    converter.TopToLeaf(point);
    return point;
  };
  const ZolMathPoint2D origin = project({0, 0, 0});
  result = {origin, project(axis.GetFirstDirection()) - origin, project(axis.GetSecondDirection()) - origin};
  return S_OK;
}

HRESULT ZolQelHandleV3D::SetPosition(const ZolMathPoint2D& point)
{
  if (!HasPlace()) return E_FAIL;
  // Goes from the view to the sheet and then to 3D on _plane; the converter comes last because it
  // works on the 3D place.
  ZolMathPoint2D onSheet = point;
  ZolQozCoordConverter(_path).LeafToTop(onSheet);
  ZolMathPoint place = _plane.PointAt(onSheet.GetX(), onSheet.GetY());
  if (const ZolIQelHandleConvertTransfo_var converter = GetConverter())
    converter->ConvertPoint(ZolIQelHandle_var(this), place);
  ZolMathAxis axis = _widget->GetConstraints().GetAxis();
  axis.SetOrigin(place);
  _widget->GetConstraints().SetAxis(axis);
  return S_OK;
}

HRESULT ZolQelHandleV3D::SetPosition(const ZolMathAxis2D& position)
{
  if (!HasPlace()) return E_FAIL;
  const ZolQozCoordConverter converter(_path);
  ZolMathPoint2D origin = position.GetOrigin();
  ZolMathVector2D d1 = position.GetFirstDirection(), d2 = position.GetSecondDirection();
  converter.LeafToTop(origin);
  converter.LeafToTop(d1);
  converter.LeafToTop(d2);
  const auto evaluate = [this](const ZolMathPoint2D& p) { return _plane.PointAt(p.GetX(), p.GetY()); };
  const ZolMathPoint place = evaluate(origin);
  // PointAt gives points, so a direction is the difference of two of them, which removes the
  // offset of the plane. On a plane through (0, 0, 5) along x and y, a d1 of (1, 0) gives (1, 0,
  // 0) and not (1, 0, 5).
  const ZolMathVector u = evaluate(origin + d1) - place, v = evaluate(origin + d2) - place;
  ZolMathAxis axis(place, u, v, u ^ v);
  if (const ZolIQelHandleConvertTransfo_var viewer = GetConverter())
    viewer->ConvertAxis(ZolIQelHandle_var(this), axis);
  _widget->GetConstraints().SetAxis(axis);
  return S_OK;
}

// ---- what manipulators ask of it

HRESULT ZolQelHandleV3D::SetPlaneTransfoPathElement(ZolPathElement* path)
{
  ZOL_NUV_CHECK_PTR(path, "iPath", return E_FAIL);
  // The path can be set only once; a second call fails and keeps the first path.
  ZOL_NUV_CHECK_TRUE(!_path, "NULL==_pTransfoPath", return E_FAIL);
  const ZolHandleContext context = ZolFindHandleContext(path);
  ZOL_NUV_CHECK_TRUE(context != ZolHandleContext::Drawing, "0==pathCtxt || 1==pathCtxt", return E_FAIL);
  _path = ZolTake(path->Clone());
  ZolMathAxis axis;
  // Only this context lays the widget's axis into a plane found from the path. Otherwise the
  // widget gets a default axis and _plane stays as it was.
  if (context == ZolHandleContext::Part) {
    ZOL_NUV_CHECK_TRUE(ZolFindHandlePlane(_path, _plane), "srPlane", return E_FAIL);
    ZolMathPoint origin;
    ZolMathVector u, v;
    _plane.GetOrigin(origin);
    _plane.GetDirections(u, v);
    axis = {origin, u, v, u ^ v};
  }
  _widget->GetConstraints().SetAxis(axis);
  return S_OK;
}

// ---- what happens to the group

HRESULT ZolQelHandleV3D::BeginManipulate(ZolBaseUnknown*, ZolBaseUnknown* handle)
{
  if (HidesFor(handle)) _widget->SetVisibleFlag(0);
  return S_OK;
}

HRESULT ZolQelHandleV3D::EndManipulate(ZolBaseUnknown*, ZolBaseUnknown*, ZolMathPoint2D*)
{
  // Does not ask HidesFor again, so a widget hidden by BeginManipulate comes back whichever handle
  // ended the drag.
  if (_group) _widget->SetVisibleFlag(1);
  return S_OK;
}

HRESULT ZolQelHandleV3D::SetTransparencyValue(unsigned int alpha)
{
  // An alpha that this handle does not follow is ignored and still answered with S_OK, so it does
  // not count as a failure in the group.
  if (Fades()) _transparency = alpha;
  return S_OK;
}
