/*
 * A 3D handle whose look is a 2D drawing laid into the plane to which its path leads. The path has
 * to be set before positions can be read or placed: callers use coordinates of the plane, the
 * manipulator those of space. Notifications go to the base class first and then to the group,
 * whose calls in turn hide and restore the drawing. While hidden, the drawing is out of the bag
 * and held by _detachedRep.
 */
#include "ZolQVTHandle.h"

#include "Zol3DViewer.h"
#include "ZolDrwHandleRep.h"
#include "ZolHandleContext.h"
#include "ZolIQelHandleConvertTransfo.h"
#include "ZolIQelHandleListener.h"
#include "ZolNUVCheck.h"

ZOL_REGISTER(ZolQVTHandle, Implementation, Zol3DVisuHandle, "ZolNull");
ZOL_TIE(ZolIQelHandle, ZolQVTHandle);
ZOL_TIE(ZolIQelHandleListener, ZolQVTHandle);

// ---- construction

static ZolIQelHandle::ManipulationMode GetMode(Zol3DManipulator::ManipulationStyle style)
{
  // Every other style becomes NoManipulation, for which Align does nothing.
  switch (style) {
    case Zol3DManipulator::InPlane: return ZolIQelHandle::TranslationPlane;
    case Zol3DManipulator::AlongDirection: return ZolIQelHandle::TranslationDirection;
    case Zol3DManipulator::AboutLine: return ZolIQelHandle::RotationDirection;
    default: return ZolIQelHandle::NoManipulation;
  }
}

// A null observable is accepted: the handle then belongs to no group and reports nothing.
ZolQVTHandle* ZolQVTHandle::CreateQVTHandle(const ZolString& name, ZolIQelHandleObservable* observable,
                                            int style, Zol3DManipulator::ManipulationStyle manipulation,
                                            ZolDrwHandleType type, ZolQelSettingsLocation location,
                                            double scale)
{
  auto* const handle = new ZolQVTHandle(name, style, manipulation, type, location, scale);
  handle->JoinGroup(observable);
  return handle;
}

// The style is split into two flags for the base class: 1 sets the first, 2 the second, 3 both,
// and other values neither.
ZolQVTHandle::ZolQVTHandle(const ZolString& name, int style, Zol3DManipulator::ManipulationStyle manipulation,
                           ZolDrwHandleType type, ZolQelSettingsLocation location, double scale)
    : Zol3DVisuHandle(nullptr, name, style == 1 || style == 3, style == 2 || style == 3, 0, nullptr,
                      manipulation),
      ZolHandleOfGroup(this),
      _mode(::GetMode(manipulation))
{
  // Defaults that stay if the settings do not overwrite them, since the results of the reads are
  // not looked at.
  double size = 2.0;
  int zoom = 0;
  ZolQelSettingsToolbox::ReadHandleRefSize(location, size);
  ZolQelSettingsToolbox::ReadHandleZoom(location, zoom);
  // The ring's addition comes before the scale and is scaled with the rest: 2.0 becomes 5.0, and
  // with zoom and a scale of 0.5 it becomes 2.5.
  if (type == ZolDrwHandleRing) size += 3.0;
  if (zoom) size *= scale;
  const double origin[] = {0, 0};
  auto* const drawing = new ZolDrwHandleRep(type, zoom, size, origin, nullptr, ZolDrwHandleCenter, nullptr,
                                            "", 0, 0, ZolQelHdlVisibilityLimits());
  // Neutral axes at the origin, because the place comes from two other matrices: the bag's holds
  // the plane, the drawing's the position within it.
  Zol2DTo3DRep* const inSpace = Zol2DTo3DRep::CreateRep(drawing, {0, 0, 0}, {1, 0, 0}, {0, 1, 0}, 0);
  inSpace->SetSetting(0, 1);
  inSpace->SetSetting(1, 1);
  GetBag()->AddChild(inSpace);
}

// ---- what manipulators ask of it

HRESULT ZolQVTHandle::SetPlaneTransfoPathElement(ZolPathElement* path)
{
  ZOL_NUV_CHECK_PTR(path, "iPath", return E_FAIL);
  // A clone, so that the handle does not depend on the caller's path. It is kept even if no plane
  // is found below and E_FAIL is returned.
  _path = ZolTake(path->Clone());
  ZolMathPlane plane;
  ZOL_NUV_CHECK_TRUE(ZolFindHandlePlane(_path, plane), "srPlane", return E_FAIL);
  ZolMathPoint origin;
  ZolMathVector u, v;
  plane.GetOrigin(origin);
  plane.GetDirections(u, v);
  const auto column = [](const ZolMathVector& vector) {
    return ZolMathVectorf(ZolMathVector(ZolMathDirection(vector)));
  };
  // The plane's axes, its normal and its origin become the matrix, so children of the bag can use
  // plane coordinates. With origin (10, 0, 0), u = (0, 1, 0) and v = (0, 0, 1), the drawing's
  // point (2, 3) lands at (10, 2, 3).
  GetBag()->SetMatrix({column(u), column(v), column(u ^ v), ZolMathVectorf(origin - ZolMathPoint())});
  return S_OK;
}

// This setter and the two below each belong to one mode, which the constructor derives from the
// manipulation style.
void ZolQVTHandle::SetTranslationDirection(const ZolMathDirection& direction)
{
  ZOL_NUV_CHECK_TRUE(ZolIQelHandle::TranslationDirection == _mode,
                     "ZolIQelHandle::TranslationDirection==_manipMode");
  Zol3DVisuHandle::SetTranslationDirection(direction);
}

void ZolQVTHandle::SetRotationLine(const ZolMathLine& line)
{
  ZOL_NUV_CHECK_TRUE(ZolIQelHandle::RotationDirection == _mode,
                     "ZolIQelHandle::RotationDirection==_manipMode");
  Zol3DVisuHandle::SetRotationLine(line);
}

void ZolQVTHandle::SetTranslationPlane(const ZolMathPlane& plane)
{
  ZOL_NUV_CHECK_TRUE(ZolIQelHandle::TranslationPlane == _mode, "ZolIQelHandle::TranslationPlane==_manipMode");
  Zol3DVisuHandle::SetTranslationPlane(plane);
}

// ---- place

static ZolMathPoint2D Project(const ZolMathPlane& plane, const ZolMathPoint& point)
{
  double x = 0, y = 0;
  plane.Project(point, x, y);
  return {x, y};
}

// The pixel gives a line of sight, which is cut with the handle's plane. A failed check and a line
// that misses the plane both return a default point, so the caller cannot tell them from a real
// position.
ZolMathPoint2D ZolQVTHandle::GetMousePosition(ZolViewer* viewer, const ZolMathPoint2Df& pixel)
{
  ZOL_NUV_CHECK_PTR(viewer, "iViewer", return {});
  ZOL_NUV_CHECK_PTR(_path, "_pPlanePathContext", return {});
  ZOL_NUV_CHECK_PTR(dynamic_cast<Zol3DViewer*>(viewer), "p3DViewer", return {});
  ZolMathPoint from, to;
  viewer->GetViewpointCoordinatesFromPixel(pixel, viewer->GetMain3DViewpoint(), from, to);
  // The converter is asked of the viewer in which the handle was activated, not of the one passed
  // in. That viewer is forgotten when the activation ends, and then the plane is used.
  if (const ZolIQelHandleConvertTransfo_var convert = static_cast<ZolViewer*>(_activationViewer)) {
    ZolMathPoint2D point(from.GetX(), from.GetY());
    convert->ProjectPoint(ZolIQelHandle_var(this), point, nullptr);
    return point;
  }
  ZolMathPlane plane;
  ZOL_NUV_CHECK_TRUE(ZolFindHandlePlane(_path, plane), "srPlane", return {});
  ZolMathPoint place;
  return plane.Intersect(from, to - from, place) ? Project(plane, place) : ZolMathPoint2D();
}

HRESULT ZolQVTHandle::GetPosition(ZolMathPoint2D& point)
{
  ZOL_NUV_CHECK_PTR(_path, "_pPlanePathContext", return E_FAIL);
  const ZolMathPoint& origin = Get3DManipulator()->GetPosition().GetOrigin();
  if (const ZolIQelHandleConvertTransfo_var convert = static_cast<ZolViewer*>(_activationViewer)) {
    // Align has already run the manipulator's axis through this converter, so x and y are handed
    // over directly.
    point.Set(origin.GetX(), origin.GetY());
    convert->ProjectPoint(ZolIQelHandle_var(this), point, nullptr);
    return S_OK;
  }
  ZolMathPlane plane;
  ZOL_NUV_CHECK_TRUE(ZolFindHandlePlane(_path, plane), "srPlane", return E_FAIL);
  point = Project(plane, origin);
  return S_OK;
}

HRESULT ZolQVTHandle::GetPosition(ZolMathAxis2D& axis)
{
  ZOL_NUV_CHECK_PTR(_path, "_pPlanePathContext", return E_FAIL);
  ZolMathPlane plane;
  ZOL_NUV_CHECK_TRUE(ZolFindHandlePlane(_path, plane), "srPlane", return E_FAIL);
  const ZolMathAxis& position = Get3DManipulator()->GetPosition();
  const ZolMathPoint2D origin = Project(plane, position.GetOrigin());
  const auto project = [&](const ZolMathVector& direction) {
    // Project takes points only, so a direction is the difference of two projected points: in the
    // xy plane, from (5, 5, 0) along (1, 0, 0), it is (6, 5) - (5, 5) = (1, 0).
    return Project(plane, position.GetOrigin() + direction) - origin;
  };
  axis = {origin, project(position.GetFirstDirection()), project(position.GetSecondDirection())};
  return S_OK;
}

// The drawing must be in exactly one of two places, the bag or _detachedRep, so a hidden handle
// can still be moved. Children are counted from 1. Null means that the structure built by the
// constructor is not there.
Zol2DBagRep* ZolQVTHandle::GiveUnderlyingRep()
{
  const int shown = GetBag()->GetChildCount();
  ZOL_NUV_CHECK_TRUE((1 == shown && !_detachedRep) || (0 == shown && _detachedRep),
                     "(1==nbElem && !_pDetachedRep) || (0==nbElem && _pDetachedRep)", return nullptr);
  auto* const inSpace =
      dynamic_cast<Zol2DTo3DRep*>(shown ? GetBag()->GetChild(1) : static_cast<ZolRep*>(_detachedRep));
  ZOL_NUV_CHECK_PTR(inSpace, "p2DTo3DRep", return nullptr);
  ZOL_NUV_CHECK_TRUE(1 == inSpace->GetChildCount(), "1==nbElem", return nullptr);
  auto* const drawing = dynamic_cast<Zol2DBagRep*>(inSpace->GetChild(1));
  ZOL_NUV_CHECK_PTR(drawing, "p2DBagRep");
  return drawing;
}

// The reverse of GetPosition: takes an axis in plane coordinates and moves both the drawing and
// the manipulator, which would otherwise drift apart.
HRESULT ZolQVTHandle::Place(const ZolMathAxis2D& axis, bool originAlone)
{
  ZOL_NUV_CHECK_PTR(_path, "_pPlanePathContext", return E_FAIL);
  ZolMathPlane plane;
  ZOL_NUV_CHECK_TRUE(ZolFindHandlePlane(_path, plane), "srPlane", return E_FAIL);
  Zol2DBagRep* const drawing = GiveUnderlyingRep();
  if (!drawing) return E_FAIL;

  const ZolMathPoint2D& origin = axis.GetOrigin();
  const ZolMathVector2D d1 = axis.GetFirstDirection(), d2 = axis.GetSecondDirection();
  // Plane coordinates are enough here, as the bag's matrix adds the plane.
  drawing->SetMatrix(
      {ZolMathVector2Df(d1), ZolMathVector2Df(d2), ZolMathVector2Df(origin - ZolMathPoint2D())});

  // The manipulator works in space, so the same axis is carried over point by point.
  const ZolMathPoint place = plane.PointAt(origin.GetX(), origin.GetY());
  ZolMathAxis position = Get3DManipulator()->GetPosition();
  position.SetOrigin(place);
  // With originAlone the manipulator keeps its directions, while the drawing has still taken those
  // of the axis.
  if (!originAlone) {
    const ZolMathVector u = plane.PointAt(origin.GetX() + d1.GetX(), origin.GetY() + d1.GetY()) - place;
    const ZolMathVector v = plane.PointAt(origin.GetX() + d2.GetX(), origin.GetY() + d2.GetY()) - place;
    position.SetDirections(u, v, u ^ v);
  }
  Get3DManipulator()->SetPosition(position);
  return S_OK;
}

// ---- what the user does

int ZolQVTHandle::InterpretNotification(ZolCommand* sender, ZolNotification* notification, void* data)
{
  // The owner hears it first; then, or later, the handle may be let go.
  _isReporting = true;
  const int result = Zol3DVisuHandle::InterpretNotification(sender, notification, data);
  if (_group) Report(notification);
  _isReporting = false;
  // If destruction was requested during the report, leaving the group was put off until here, when
  // the group has finished its calls.
  if (IsDestructionRequested()) LeaveGroup();
  return result;
}

// Handles the notifications that need arguments or work of the handle's own, and leaves the rest
// to Tell. The caller has checked _group.
void ZolQVTHandle::Report(ZolNotification* notification)
{
  ZOL_NUV_ENSURE_PTR(notification, "iNotif");
  if (notification->IsAKindOf(ZolManipulator::GetZolActivate())) {
    // The group hears of the activation before the handle aligns itself.
    _group->Activate(this, nullptr);
    Align(notification);
  } else if (notification->IsAKindOf(ZolManipulator::GetZolEndActivate())) {
    _activationViewer = nullptr;
  } else if (notification->IsAKindOf(ZolManipulator::GetZolEndManipulate())) {
    _group->EndManipulate(this, nullptr);
  } else {
    Tell(*notification);
  }
}

// Prepares a drag in the plane. The plane is looked up anew at each activation, so the drag
// follows the plane as it is now and not as it was when the path was set.
void ZolQVTHandle::Align(ZolNotification* notification)
{
  ZOL_NUV_ENSURE_PTR(_path, "_pPlanePathContext");
  if (_mode == ZolIQelHandle::NoManipulation) return;
  ZOL_NUV_ENSURE_TRUE(ZolIQelHandle::TranslationPlane == _mode,
                      "ZolIQelHandle::TranslationPlane==_manipMode");
  ZolMathPlane plane;
  ZOL_NUV_ENSURE_TRUE(ZolFindHandlePlane(_path, plane), "srPlane");
  SetTranslationPlane(plane);

  const ZolViewerEvent* const event = ZolViewer::GetViewerEvent(notification);
  ZOL_NUV_ENSURE_PTR(event, "pViewerEvent");
  // From here until the end of the activation, both mouse and handle positions go through this
  // viewer's converter, if it has one.
  _activationViewer = event->GetViewer();
  const ZolIQelHandleConvertTransfo_var convert = event->GetViewer();
  if (!convert) return;
  const ZolIQelHandle_var self(this);
  convert->InitManipulation(self);
  ZolMathAxis position = Get3DManipulator()->GetPosition();
  convert->ConvertAxis(self, position);
  Get3DManipulator()->SetPosition(position);
}

// ---- what happens to the group

HRESULT ZolQVTHandle::BeginManipulate(ZolBaseUnknown*, ZolBaseUnknown* handle)
{
  // A handle that is about to go is left as it is.
  if (!HidesFor(handle) || IsDestructionRequested()) return S_OK;
  ZOL_NUV_CHECK_TRUE(!_detachedRep, "!_pDetachedRep", return S_OK);
  ZOL_NUV_CHECK_TRUE(1 == GetBag()->GetChildCount(), "1==iSize", return S_OK);
  // Held before it leaves the bag, since from then on only _detachedRep leads to the drawing.
  _detachedRep = GetBag()->GetChild(1);
  GetBag()->RemoveChild(_detachedRep);
  return S_OK;
}

// Does not ask whose drag has ended: a hidden drawing comes back in any case.
HRESULT ZolQVTHandle::EndManipulate(ZolBaseUnknown*, ZolBaseUnknown*, ZolMathPoint2D*)
{
  if (!_detachedRep) return S_OK;  // also one that has joined during the drag
  ZOL_NUV_CHECK_TRUE(0 == GetBag()->GetChildCount(), "0==iSize", return S_OK);
  GetBag()->AddChild(_detachedRep);
  _detachedRep = nullptr;
  return S_OK;
}

HRESULT ZolQVTHandle::SetTransparencyValue(unsigned int alpha)
{
  // A handle that does not fade ignores the value and still reports success.
  if (!Fades()) return S_OK;
  _transparency = alpha;
  SetVisuAttribut(ZolVisuAlpha, alpha);
  return S_OK;
}

// ---- end

void ZolQVTHandle::RequestDelayedDestruction()
{
  // During a report the group is still in the middle of its call, so InterpretNotification leaves
  // it afterwards.
  if (!_isReporting) LeaveGroup();
  // A hidden drawing is not in the bag and has to be destroyed separately. Emptying the member
  // first keeps the destructor from doing it again.
  if (const ZolVar<ZolRep> detached = std::exchange(_detachedRep, nullptr)) detached->Destroy();
  Zol3DVisuHandle::RequestDelayedDestruction();
}

ZolQVTHandle::~ZolQVTHandle()
{
  // For a handle that ends while hidden without having passed through RequestDelayedDestruction.
  if (_detachedRep) _detachedRep->Destroy();
}
