/*
 * Implements a draggable handle that shares its events with a group. Notifications go first to the
 * owner through Zol2DVisuHandle, then through Report to the group; the handle also listens to
 * group events, by which it can take its own drawing away while a drag runs and put it back at the
 * end. Its drawing sits either in the bag or in _hiddenRep, not in both. Positions pass through a
 * converter that was set explicitly or is made from _path.
 */
#include "ZolDrwHandle.h"

#include "Zol2DViewer.h"
#include "Zol3DViewer.h"
#include "ZolDrwHandleRep.h"
#include "ZolEventDistribution.h"
#include "ZolFrmEditor.h"
#include "ZolIQelHandleListener.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozVisuToolbox.h"

ZOL_REGISTER(ZolDrwHandle, Implementation, Zol2DVisuHandle, "ZolNull");
ZOL_TIE(ZolIQelHandle, ZolDrwHandle);
ZOL_TIE(ZolIQelHandleListener, ZolDrwHandle);

// ---- construction

ZolDrwHandle* ZolDrwHandle::CreateDrwHandle(ZolCommand* father, const ZolString& name,
                                            ZolIQelHandleObservable* observable, int style,
                                            Zol2DManipulator::ManipulationStyle manipulation,
                                            ZolQelSettingsLocation, Zol2DRep* rep)
{
  auto* const handle = new ZolDrwHandle(father, name, style, manipulation, rep);
  handle->JoinGroup(observable);
  return handle;
}

ZolDrwHandle* ZolDrwHandle::CreateDrwHandle(ZolCommand* father, const ZolString& name,
                                            ZolIQelHandleObservable* observable, int style,
                                            Zol2DManipulator::ManipulationStyle manipulation,
                                            ZolDrwHandleType type, ZolQelSettingsLocation location)
{
  int zoom = 0;
  double size = 2.0;
  ZolQelSettingsToolbox::ReadHandleZoom(location, zoom);
  ZolQelSettingsToolbox::ReadHandleRefSize(location, size);
  // A ring is drawn larger: the starting size of 2 would become 5.
  if (type == ZolDrwHandleRing) size += 3.0;
  auto* const handle = new ZolDrwHandle(father, name, style, manipulation, type, zoom, size);
  handle->JoinGroup(observable);
  return handle;
}

ZolDrwHandle::ZolDrwHandle(ZolCommand* father, const ZolString& name, int style,
                           Zol2DManipulator::ManipulationStyle manipulation, Zol2DRep* rep)
    : Zol2DVisuHandle(father, name, style == 1 || style == 3, style == 2 || style == 3, 0, rep, manipulation),
      ZolHandleOfGroup(this)
{
  // A count of one means that the handle's bag is the only father, so the rep is drawn there and
  // nothing has to change.
  if (!rep || rep->GetFatherCount() == 1) return;
  // It is in the scene already: there it reacts to the mouse, and the handle draws nothing of its own.
  while (GetBag()->GetChildCount()) GetBag()->RemoveChild(GetBag()->GetChild(1));
  GetManipulator()->RemoveRepToManipulate(GetBag());
  GetManipulator()->AddRepToManipulate(rep);
}

ZolDrwHandle::ZolDrwHandle(ZolCommand* father, const ZolString& name, int style,
                           Zol2DManipulator::ManipulationStyle manipulation, ZolDrwHandleType type, int mode,
                           double size, const double* direction)
    : ZolDrwHandle(father, name, style, manipulation, nullptr)
{
  const double origin[] = {0, 0};
  GetBag()->AddChild(new ZolDrwHandleRep(type, mode, size, origin, direction, ZolDrwHandleCenter, nullptr, "",
                                         0, 0, ZolQelHdlVisibilityLimits()));
}

// ---- representation

void ZolDrwHandle::SetNewHandleRepresentation(Zol2DRep* rep, int destroyOld, int priority)
{
  ZOL_ENSURE_PTR(rep);
  ZOL_ENSURE_TRUE(destroyOld);
  if (rep->GetFatherCount()) {
    ZolCheckFailed("BOOL IS FALSE", "Attaching a rep already attached is forbidden");
    return;
  }
  Zol2DBagRep* const bag = GetBag();
  ZOL_CHECK_TRUE(!_hiddenRep || !bag->GetChildCount());
  // Relies on Destroy taking the child out of the bag; otherwise GetChild(1) would return the same
  // one for ever. Children count from 1.
  while (ZolRep* const old = bag->GetChild(1)) {
    ZOL_CHECK_TRUE(old->GetFatherCount() == 1);
    old->Destroy();
  }
  // During a drag the new drawing replaces the hidden one and stays out of sight until ShowRep.
  if (_hiddenRep) {
    std::exchange(_hiddenRep, rep)->Destroy();
  } else {
    bag->AddChild(rep);
  }
  SetTransparencyValue(_transparency);
  if (!priority) return;
  ZolGraphicAttributeSet attributes = bag->GetGraphicAttributeSet();
  ZolQozVisuToolbox::SetVisualPriority(18, attributes);
  bag->SetGraphicAttributeSet(attributes);
}

Zol2DRep* ZolDrwHandle::GiveUnderlyingRep()
{
  // A hidden drawing is found as well, so its settings can change during a drag. In the bag there
  // must be exactly one child, or null comes back.
  if (_hiddenRep) return _hiddenRep;
  ZOL_CHECK_TRUE(GetBag()->GetChildCount() == 1, return nullptr);
  return dynamic_cast<Zol2DRep*>(GetBag()->GetChild(1));
}

HRESULT ZolDrwHandle::SetVisibilitySizeLimit(const ZolQelHdlVisibilityLimits& limits)
{
  Zol2DRep* const rep = GiveUnderlyingRep();
  if (auto* const bag = dynamic_cast<ZolQelHandleBagRep*>(rep)) {
    bag->SetVisibilitySizeLimit(limits);
  } else {
    auto* const custom = dynamic_cast<ZolQelHandleCustomRep*>(rep);
    ZOL_CHECK_PTR(custom, return E_UNEXPECTED);
    custom->SetVisibilitySizeLimit(limits);
  }
  return S_OK;
}

HRESULT ZolDrwHandle::SetTransparencyValue(unsigned int alpha)
{
  // A handle that doesn't fade reports success without remembering the value.
  if (!Fades()) return S_OK;
  _transparency = alpha;
  SetVisuAttribut(ZolVisuAlpha, alpha);
  return S_OK;
}

void ZolDrwHandle::HideRep()
{
  ZOL_ENSURE_TRUE(!_hiddenRep);
  ZOL_ENSURE_TRUE(GetBag()->GetChildCount() <= 1);
  // Holds the rep between leaving the bag and arriving in _hiddenRep; with an empty bag nothing is
  // hidden.
  const ZolVar<Zol2DRep> rep = dynamic_cast<Zol2DRep*>(GetBag()->GetChild(1));
  if (!rep) return;
  GetBag()->RemoveChild(rep);
  _hiddenRep = rep;
}

void ZolDrwHandle::ShowRep()
{
  if (!_hiddenRep) return;
  ZOL_ENSURE_TRUE(!GetBag()->GetChildCount());
  GetBag()->AddChild(_hiddenRep);
  _hiddenRep = nullptr;
}

// ---- coordinates

HRESULT ZolDrwHandle::SetCoordConverter(ZolQozCoordConverter* converter)
{
  // Keeps a copy, so the caller's converter may go away; null returns to the converter made from
  // _path.
  _converter = converter ? std::make_unique<ZolQozCoordConverter>(*converter) : nullptr;
  return S_OK;
}

ZolQozCoordConverter ZolDrwHandle::GetCoordConverter() const
{
  return _converter ? *_converter : ZolQozCoordConverter(_path);
}

// The pixel gives two points in the viewpoint, of which the x and y of the first are used;
// TopToLeaf then brings them into the coordinates of the handle. A failed check gives a default
// point.
ZolMathPoint2D ZolDrwHandle::GetMousePosition(ZolViewer* viewer, const ZolMathPoint2Df& pixel) const
{
  ZOL_CHECK_PTR(viewer, return {});
  ZOL_CHECK_PTR(_path, return {});
  ZOL_CHECK_TRUE(viewer->IsAKindOf(Zol2DViewer::ClassName()) || viewer->IsAKindOf(Zol3DViewer::ClassName()),
                 return {});
  ZolViewpoint* const viewpoint = viewer->GetMainViewpoint();
  ZOL_CHECK_PTR(viewpoint, return {});
  ZolMathPoint from, to;
  viewer->GetViewpointCoordinatesFromPixel(pixel, viewpoint, from, to);
  ZolMathPoint2D point(from.GetX(), from.GetY());
  GetCoordConverter().TopToLeaf(point);
  return point;
}

// ---- what manipulators ask of it

HRESULT ZolDrwHandle::SetPlaneTransfoPathElement(ZolPathElement* path)
{
  _path = path ? ZolTake(path->Clone()) : nullptr;
  return S_OK;
}

ZolIQelHandle::ManipulationMode ZolDrwHandle::GetManipulationMode()
{
  // A call counts as a failed check; the mode below is there just to return something.
  ZolCheckFailed("BOOL IS FALSE", "");
  return ZolIQelHandle::TranslationPlane;
}

// ---- what the user does

int ZolDrwHandle::InterpretNotification(ZolCommand* sender, ZolNotification* notification, void* data)
{
  // The owner hears it first; then, or later, the handle may be let go.
  _isReporting = true;
  // The owner may request destruction in here. While _isReporting is set that request doesn't
  // leave the group, so Report still finds _group; the leaving is made up for at the end.
  const int result = Zol2DVisuHandle::InterpretNotification(sender, notification, data);
  if (_group) Report(sender, notification);
  _isReporting = false;
  if (IsDestructionRequested()) LeaveGroup();
  return result;
}

void ZolDrwHandle::Report(ZolCommand* sender, ZolNotification* notification)
{
  ZOL_ENSURE_PTR(notification);
  if (notification->IsAKindOf(ZolManipulator::GetZolActivate()))
    _group->Activate(this, FindPicked(sender, notification));
  else if (notification->IsAKindOf(ZolManipulator::GetZolEndManipulate()))
    ReportEnd(sender, notification);
  else
    Tell(*notification);
}

ZolVar<ZolPathElement> ZolDrwHandle::FindPicked(ZolCommand* sender, ZolNotification* notification) const
{
  ZOL_CHECK_PTR(sender, return nullptr);
  const auto picked = ZolTake(
      static_cast<ZolSO*>(sender->SendCommandSpecificObject(ZolManipulator::PickAllUnder, notification)));
  // Nothing under the mouse is a normal case and gives null; otherwise the first hit counts.
  if (!picked || !picked->GetSize()) return nullptr;
  auto* const path = ZolSysDynamicCast<ZolPathElement>((*picked)[0]);
  ZOL_CHECK_PTR(path, return nullptr);
  return ZolTake(path->Clone());
}

void ZolDrwHandle::ReportEnd(ZolCommand* sender, ZolNotification* notification)
{
  const auto indication = ZolEventDistribution::Ask<Zol2DIndication>(sender, notification);
  if (!indication) {
    ZOL_CHECK_PTR(indication);
    // The group hears of the end even without a point, so that hidden drawings come back.
    _group->EndManipulate(this, nullptr);
    return;
  }
  // Given in the active view, which need not be the one of the handle.
  ZolPathElement activeView;
  ZolQeuEditorToolbox::GetActiveWorkingViewPath(ZolFrmEditor::GetCurrentEditor(), activeView);
  ZolMathPoint2D end = indication->GetPoint();
  // Goes through the common top: with views shifted by (100,0) and (40,0), the point (5,5) becomes
  // (105,5) and then (65,5). Without _path it stays in top coordinates.
  ZolQozCoordConverter(&activeView).LeafToTop(end);
  if (_path) ZolQozCoordConverter(_path).TopToLeaf(end);
  _group->EndManipulate(this, &end);
}

// ---- what happens to the group

HRESULT ZolDrwHandle::BeginManipulate(ZolBaseUnknown*, ZolBaseUnknown* handle)
{
  if (HidesFor(handle)) HideRep();
  return S_OK;
}

HRESULT ZolDrwHandle::EndManipulate(ZolBaseUnknown*, ZolBaseUnknown*, ZolMathPoint2D*)
{
  // Needs no test with HidesFor, as ShowRep does nothing when nothing is hidden.
  ShowRep();
  return S_OK;
}

// ---- end

void ZolDrwHandle::RequestDelayedDestruction()
{
  if (!_isReporting) LeaveGroup();
  // A hidden drawing isn't in the bag, so it needs its own Destroy; _hiddenRep is emptied so that
  // the destructor doesn't repeat it.
  if (const ZolVar<Zol2DRep> hidden = std::exchange(_hiddenRep, nullptr)) hidden->Destroy();
  Zol2DVisuHandle::RequestDelayedDestruction();
}

ZolDrwHandle::~ZolDrwHandle()
{
  // Reached with a drawing still hidden when the handle is deleted without a request.
  if (_hiddenRep) _hiddenRep->Destroy();
}
