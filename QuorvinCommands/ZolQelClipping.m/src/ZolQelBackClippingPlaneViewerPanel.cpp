/*
 * Shows the model behind a drawing view in a 3D viewer inside a dialog, seen from the direction of
 * that view, together with a spinner for a depth in millimetres. Build creates the viewer,
 * attaches the scene to its viewpoint, turns the camera and adds the spinner last.
 * RequestDelayedDestruction detaches that viewpoint again before the base class disposes of the
 * dialog. The two share the viewpoint pointer and a flag that tells whether a model was attached.
 */
#include "ZolQelBackClippingPlaneViewerPanel.h"

#include <cmath>

#include "Zol2DViewer.h"
#include "ZolDfuFrameToolbox.h"
#include "ZolDlgFrame.h"
#include "ZolDlgLabel.h"
#include "ZolDlgSpinner.h"
#include "ZolFrmEditor.h"
#include "ZolI3DGeoVisu.h"
#include "ZolI3DISOVisu.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIQesContextSpecific.h"
#include "ZolISO.h"
#include "ZolQozTolerances.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolQelBackClippingPlaneViewerPanel, Implementation, ZolFrmDialog, "ZolNull");

constexpr int Millimetre = ZolDfuFrameToolbox::Millimetre;

ZolQelBackClippingPlaneViewerPanel::ZolQelBackClippingPlaneViewerPanel()
    : ZolFrmDialog(GetMainWindow(), "ZolWkvBackClippingPlaneViewerPanel", 0x8000000)
{}

// Level 0 names this panel's own resources; a higher level is passed to the base class less one,
// so level 2 here is level 1 there.
ZolString ZolQelBackClippingPlaneViewerPanel::GetResourceFilename(int level) const
{
  return level > 0 ? ZolFrmDialog::GetResourceFilename(level - 1) : "ZolWkvBackClippingPlaneViewerPanel";
}

void ZolQelBackClippingPlaneViewerPanel::Build()
{
  ZOL_ENSURE_HANDLER(_clipping);
  _viewer = new ZolNavigation3DViewer(this, "MyViewer3D", 0x40000, 400, 400);
  _viewpoint = _viewer->GetMain3DViewpoint();
  _viewpoint->BeginModify();
  _viewpoint->SetProjectionType(0);
  _viewpoint->EndModify(1);

  // ShowScene uses the editor without a test of its own, so it has to be known by now.
  ZOL_ENSURE_PTR(GetEditor());
  // The scene comes before the camera: OrientViewer ends in a Reframe, which needs the model in
  // the viewpoint to fit the view to it.
  ShowScene();
  OrientViewer(_viewer, _clipping);
  _viewer->Draw();
  ZOL_ENSURE_PTR(GetEditor()->GetISO());
  GetEditor()->GetISO()->AddViewpoint(_viewpoint, {ZolI3DISOVisu::ClassId()});
  AddDepth();
  SetVisibility(ZolDlgShow);
}

void ZolQelBackClippingPlaneViewerPanel::ShowScene()
{
  const ZolIQesContextSpecific_var context = _clipping;
  ZOL_ENSURE_HANDLER(context);
  ZolVisManager* const manager = ZolVisManager::GetVisManager();
  const ZolPathElement active = GetEditor()->GetUIActiveObject();
  ZolBaseUnknown_var root;
  context->Get3DRootObject(&active, root);
  if (root) {  // a drawing may show no model
    ZolPathElement path(root);
    // The result is kept rather than reported, so that the model is detached later only if it was
    // attached here.
    _showsScene = SUCCEEDED(manager->AttachTo(&path, _viewpoint, {ZolI3DGeoVisu::ClassId()}));
  }
  const bool areAttached = SUCCEEDED(manager->AttachPSOTo(GetEditor()->GetPSO(), _viewpoint)) &&
                           SUCCEEDED(manager->AttachHSOTo(GetEditor()->GetHSO(), _viewpoint));
  if (!areAttached) ZolCheckFailed("", "could not attach visumanager XSO");
}

void ZolQelBackClippingPlaneViewerPanel::RequestDelayedDestruction()
{
  // The exchange empties the member, so a second request finds no viewpoint and goes straight to
  // the base class.
  if (Zol3DViewpoint* const viewpoint = std::exchange(_viewpoint, nullptr)) {
    ZolVisManager* const manager = ZolVisManager::GetVisManager();
    bool isDetached = SUCCEEDED(manager->DetachPSOFrom(viewpoint));
    // The call stands left of the && so that it runs even when the detachment before it failed.
    isDetached = SUCCEEDED(manager->DetachHSOFrom(viewpoint)) && isDetached;
    if (_showsScene) isDetached = SUCCEEDED(manager->DetachFrom(viewpoint, 1)) && isDetached;
    if (!isDetached) ZolCheckFailed("", "could not detach visumanager");
    if (ZolISO* const shown = GetEditor() ? GetEditor()->GetISO() : nullptr)
      shown->RemoveViewpoint(viewpoint, {ZolI3DISOVisu::ClassId()});
  }
  ZolFrmDialog::RequestDelayedDestruction();
}

// ---- depth

void ZolQelBackClippingPlaneViewerPanel::AddDepth()
{
  auto* const frame = new ZolDlgFrame(this, "SpinnerFrame", 0x80000);
  _depthSpinner = new ZolDlgSpinner(frame, "DepthSpinner", 0x60000);
  const ZolVrnScale scale = ZolQozTolerances::GetScaleFromObject(_clipping);
  // The bounds of the spinner come from the tolerances at scale 1, whatever the scale of the view
  // is.
  const ZolQozTolerances limits(ZolVrnScale(1));
  ZolDfuFrameToolbox::SetLengthUnitToDlgControl(_depthSpinner, scale, 0, 3, 1);
  ZolDfuFrameToolbox::SetLengthMinMaxStep(_depthSpinner, scale, 0,
                                          limits.GetTolerance(ZolQozTolerances::Length),
                                          limits.GetTolerance(ZolQozTolerances::Limit), 1.0, 0);
  _depthSpinner->SetVisibleTextWidth(8);
  auto* const title = new ZolDlgLabel(frame, "DepthSpinnerTitle");
  auto* const space = new ZolDlgLabel(this, "");

  frame->AttachVertical(0, 2, {title});
  frame->AttachVertical(1, 3, {title});
  frame->AttachVertical(2, 1, {_depthSpinner});
  frame->AttachVertical(3, 3, {_depthSpinner});
  // The viewer grows with the panel.
  AttachVertical(0, 1, {_viewer, space, frame});
  AttachVertical(1, 4, {_viewer, space, frame});
  AttachHorizontal(0, 1, {_viewer});
  AttachHorizontal(1, 4, {_viewer});
  AttachHorizontal(2, 1, {space});
  AttachHorizontal(3, 1, {frame});
  AttachHorizontal(4, 3, {frame});
}

// The spinner holds MKS values, so a depth of 25 mm is 0.025 in it. Before AddDepth has run there
// is no spinner and the depth is 0.
double ZolQelBackClippingPlaneViewerPanel::GetDepth() const
{
  ZOL_CHECK_PTR(_depthSpinner, return 0);
  return ZolDfuFrameToolbox::ConvertMKSToUnit(Millimetre, _depthSpinner->GetValue());
}

void ZolQelBackClippingPlaneViewerPanel::SetDepth(double depth, int notify)
{
  ZOL_ENSURE_PTR(_depthSpinner);
  _depthSpinner->SetValue(ZolDfuFrameToolbox::ConvertUnitToMKS(Millimetre, depth), notify);
}

// ---- camera

HRESULT ZolQelBackClippingPlaneViewerPanel::OrientViewer(ZolNavigation3DViewer* viewer,
                                                         const ZolBaseUnknown_var& clipping)
{
  ZOL_CHECK_PTR(viewer && clipping, return E_UNEXPECTED);
  const ZolIQesContextSpecific_var context = clipping;
  const ZolIDftViewPositioning_var view = clipping;
  ZOL_CHECK_HANDLER(context && view, return E_UNEXPECTED);
  ZolMathPlane plane;
  ZOL_CHECK_TRUE(SUCCEEDED(context->GetViewPlane(plane)), return E_UNEXPECTED);
  ZolMathVector u, v;
  plane.GetDirections(u, v);
  // The axes of the plane are turned by the opposite of the view's angle. With an angle of 90
  // degrees, right becomes -v and up becomes u; the normal u ^ v stays as it is.
  const double angle = -view->GetAngle();
  const ZolMathVector right = u * std::cos(angle) + v * std::sin(angle),
                      up = v * std::cos(angle) - u * std::sin(angle);
  const Zol4x4Matrix frame(ZolMathVectorf(right), ZolMathVectorf(up), ZolMathVectorf(u ^ v), {});
  return AnimateToViewpoint(viewer, &frame);
}

/** Undoes a turn. */
static Zol4x4Matrix GetInverse(const Zol4x4Matrix& turn)
{
  // Rows and columns change places, which inverts a matrix only if its axes are perpendicular unit
  // vectors. The origin is left at zero.
  const ZolMathVectorf &x = turn.GetXAxis(), &y = turn.GetYAxis(), &z = turn.GetZAxis();
  return {{x.GetX(), y.GetX(), z.GetX()}, {x.GetY(), y.GetY(), z.GetY()}, {x.GetZ(), y.GetZ(), z.GetZ()}, {}};
}

HRESULT ZolQelBackClippingPlaneViewerPanel::AnimateToViewpoint(ZolNavigation3DViewer* viewer,
                                                               const Zol4x4Matrix* frame)
{
  if (!viewer || !frame) return E_INVALIDARG;
  Zol3DViewpoint* const viewpoint = viewer->GetMain3DViewpoint();
  if (!viewpoint) return S_OK;
  constexpr int Duration = 800;
  viewpoint->BeginModify();
  // The target is found by really turning and reframing the viewpoint. The inverse of the present
  // turn cancels it, which leaves the wanted frame.
  const auto start = ZolTake(new Zol3DViewpoint(*viewpoint));
  *viewpoint *= GetInverse(viewpoint->GetMatrix()) * *frame;
  viewer->Reframe();
  const auto target = ZolTake(new Zol3DViewpoint(*viewpoint));
  // The camera goes back to where it was before the modification ends, so the animation starts
  // from what the user sees now.
  viewpoint->SetCamera(*start);
  viewpoint->EndModify(1);
  viewer->AnimateViewpoint(*target, Duration);
  return S_OK;
}
