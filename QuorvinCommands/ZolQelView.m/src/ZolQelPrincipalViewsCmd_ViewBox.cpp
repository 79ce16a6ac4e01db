// Where the view box lies, and how the user turns it.

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolEVMNotifs.h"
#include "ZolPathElementAgent.h"
#include "ZolQeiViewBoxToolbox.h"
#include "ZolQelPrincipalViewsCmd.h"
#include "ZolViewer.h"

void ZolQelPrincipalViewsCmd::DispatchViewBox()
{
  ZolDfsVisuEventsToolbox::DispatchModify(_viewBox->GetImpl(), ZolBaseUnknown::ClassId());
}

ZolViewBoxAxisMode ZolQelPrincipalViewsCmd::GetViewBoxMode() const
{
  ZolViewBoxAxisMode mode = ZolViewBoxFace;
  _viewBox->GetViewBoxMode(mode);
  return mode;
}

// ---- placement

HRESULT ZolQelPrincipalViewsCmd::ComputeViewBoxFromPlane(const ZolMathPlane& plane, unsigned char planeFlag,
                                                         ZolMathPoint& origin, ZolMathVector& u,
                                                         ZolMathVector& v, ZolMathVector& w)
{
  // One list for both calls, so that exactly the views prepared before the computation are handled
  // again after it; the second call also runs when the computation fails.
  const ZolListValZolBaseUnknown_var views = GetViews();
  ProcessBeforeComputeBox(views);
  const HRESULT result =
      ZolQeuViewBoxTools::Compute3DBackgroundViewBox(_contextPath, plane, planeFlag, origin, u, v, w);
  ProcessAfterComputeBox(views);
  return result;
}

HRESULT ZolQelPrincipalViewsCmd::ComputeViewBoxFromAxisSystem(const ZolMathAxis& axis, ZolMathPoint& origin,
                                                              ZolMathVector& u, ZolMathVector& v,
                                                              ZolMathVector& w)
{
  const ZolListValZolBaseUnknown_var views = GetViews();
  ProcessBeforeComputeBox(views);
  const HRESULT result =
      ZolQeuViewBoxTools::ComputeViewBoxFromAxisSystem(_contextPath, axis, origin, u, v, w);
  ProcessAfterComputeBox(views);
  return result;
}

// Puts the box where the kept support says. S_FALSE, for a box left as it is, can only come from
// ResizeViewBoxOn3DModel; the rest of the method keeps the size and changes position and axes
// alone.
HRESULT ZolQelPrincipalViewsCmd::ModifyViewBoxFromSelection(unsigned char planeFlag)
{
  if (_resizes) return ResizeViewBoxOn3DModel(planeFlag);
  ZOL_CHECK_HANDLER(_viewBox, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(_axisSystem || _plane, return E_UNEXPECTED);
  if (_axisSystem)
    return PlaceViewBox(_axisSystem->GetOrigin(),
                        {_axisSystem->GetFirstDirection(), _axisSystem->GetSecondDirection(),
                         _axisSystem->GetThirdDirection()});

  ZolMathPoint position;
  ZolMathVector first, second;
  _plane->GetOrigin(position);
  _plane->GetDirections(first, second);
  ZolMathVector third = first ^ second;
  ZolMathPoint corner;
  ZolMathVector u, v, w;
  const HRESULT result = ComputeViewBoxFromPlane(*_plane, planeFlag, corner, u, v, w);
  ZOL_CHECK_TRUE(SUCCEEDED(result), return E_UNEXPECTED);
  // The box should extend to the side the computation found. Turning first along with third keeps
  // the axes right-handed: with first x, second y, third z and w (0, 0, -50), first becomes -x and
  // third -z, and -x ^ y is -z.
  if (result == S_OK && w * third < 0) first = -first, third = -third;
  if (GetViewBoxMode() == ZolViewBoxCenter)
    position -= third * (GetViewBoxDepth() * 0.5);  // it lies behind the plane
  return PlaceViewBox(position, {first, second, third});
}

/** Along the direction of the primary view. */
double ZolQelPrincipalViewsCmd::GetViewBoxDepth() const
{
  ZolDrwViewType front = ZolDrwNoView, above = ZolDrwNoView;
  _viewBox->GetViewBoxRefViews(front, above);
  double depth = 0;
  // Any other front type gives a depth of 0, and the box is then centred on the plane itself.
  if (front >= ZolDrwFrontView && front <= ZolDrwRearView)
    _viewBox->GetViewBoxDim(ZolQeiViewBoxToolbox::GetDimension(front), depth);
  return depth;
}

HRESULT ZolQelPrincipalViewsCmd::PlaceViewBox(const ZolMathPoint& position, ZolMath3x3Matrix axis)
{
  axis.MakeIsometry();
  ZOL_CHECK_TRUE(SUCCEEDED(_viewBox->SetViewBoxAxisPos(position)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(_viewBox->SetViewBoxAxis(axis)), return E_UNEXPECTED);
  DispatchViewBox();
  return S_OK;
}

HRESULT ZolQelPrincipalViewsCmd::ResizeViewBoxOn3DModel(unsigned char planeFlag)
{
  ZOL_CHECK_HANDLER(_viewBox, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(_axisSystem || _plane, return E_UNEXPECTED);
  ZolMathPoint origin;
  ZolMathVector u, v, w;
  const HRESULT result = _axisSystem ? ComputeViewBoxFromAxisSystem(*_axisSystem, origin, u, v, w)
                                     : ComputeViewBoxFromPlane(*_plane, planeFlag, origin, u, v, w);
  ZOL_CHECK_TRUE(SUCCEEDED(result), return E_UNEXPECTED);
  if (result != S_OK) return S_FALSE;

  ZolMathPoint position = origin;
  if (GetViewBoxMode() == ZolViewBoxCenter) {
    // origin is a corner and u, v and w are whole edges: with edges of 100, 60 and 40 along the
    // axes and a corner at 0, the middle is (50, 30, 20).
    position = origin + (u + v + w) * 0.5;
  } else if (!_axisSystem) {
    ZolMathPoint onPlane;
    ZolMathVector normal;
    _plane->GetOrigin(onPlane);
    _plane->GetNormal(normal);
    const double distance = std::abs((origin - onPlane) * normal);
    // Here the position lies on one of the two faces across w. With w 40 long, a corner 35 away
    // from the plane is past the half, 20, so the far end of w is taken; at 5 the corner itself
    // stays. A box that keeps its own plane takes the far end in either case.
    if (distance > 0.5 * w.Norm() || !_changesPlane) position = origin + w;
  }
  // The plane follows the box, so that a later RotateViewBox turns about the edges the box really
  // has.
  if (!_axisSystem) _plane->SetDirections(ZolMathDirection(u), ZolMathDirection(v));
  ZolMath3x3Matrix axis{u, v, w};
  axis.MakeIsometry();
  const bool isSet = SUCCEEDED(_viewBox->SetViewBoxAxis(axis)) &&
                     SUCCEEDED(_viewBox->SetViewBoxAxisPos(position)) &&
                     SUCCEEDED(SetViewBoxSize(u.Norm(), v.Norm(), w.Norm()));
  ZOL_CHECK_TRUE(isSet, return E_UNEXPECTED);
  DispatchViewBox();
  return S_OK;
}

/** As the primary view shows the box. */
HRESULT ZolQelPrincipalViewsCmd::SetViewBoxSize(double width, double height, double depth)
{
  ZolDrwViewType front = ZolDrwNoView, above = ZolDrwNoView;
  _viewBox->GetViewBoxRefViews(front, above);
  const auto getDimension = [](ZolDrwViewType type) {
    return type == ZolDrwNoView ? ZolViewBoxTopBottom : ZolQeiViewBoxToolbox::GetDimension(type);
  };
  const int inDepth = getDimension(front);
  int upwards = getDimension(above);
  // Depth and height need two different dimensions. Were both 0, the third index below would be 3,
  // past the end of lengths; with 0 and 2 it is 1, the one left.
  if (upwards == inDepth)
    upwards = inDepth == ZolViewBoxTopBottom ? ZolViewBoxRightLeft : ZolViewBoxTopBottom;
  double lengths[3];
  lengths[inDepth] = depth;
  lengths[upwards] = height;
  lengths[3 - inDepth - upwards] = width;
  for (int i = 0; i < 3; ++i) {
    const HRESULT isSet = _viewBox->SetViewBoxDim(static_cast<ZolViewBoxDim>(i), lengths[i]);
    ZOL_CHECK_TRUE(SUCCEEDED(isSet), return E_UNEXPECTED);
  }
  return S_OK;
}

// ---- turning

static ZolMathVector Rotate(const ZolMathVector& v, const ZolMathVector& axis, double angle)
{
  // Rodrigues' formula, which needs an axis of unit length. Turning (1, 0, 0) by a quarter about
  // (0, 0, 1) gives (0, 1, 0).
  return v * std::cos(angle) + (axis ^ v) * std::sin(angle) + axis * (axis * v * (1 - std::cos(angle)));
}

HRESULT ZolQelPrincipalViewsCmd::RotateViewBox(double angle, int axisIndex)
{
  ZOL_CHECK_HANDLER(_viewBox, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(axisIndex >= 1 && axisIndex <= 3, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(_axisSystem || _plane, return E_UNEXPECTED);
  ZolMathVector directions[3];
  if (_axisSystem) {
    directions[0] = _axisSystem->GetFirstDirection();
    directions[1] = _axisSystem->GetSecondDirection();
    directions[2] = _axisSystem->GetThirdDirection();
  } else {
    _plane->GetDirections(directions[0], directions[1]);
    _plane->GetNormal(directions[2]);
  }
  const ZolMathDirection axis = directions[axisIndex - 1];
  // Starts from the saved directions at each call, not from the present ones, so turnBy(0) takes a
  // refused turn back completely.
  const auto turnBy = [&](double turn) {
    ZolMathVector turned[3];
    std::ranges::transform(directions, turned, [&](const auto& old) { return Rotate(old, axis, turn); });
    if (_axisSystem)
      _axisSystem->SetDirections(turned[0], turned[1], turned[2]);
    else
      _plane->SetDirections(turned[0], turned[1]);
  };
  turnBy(-angle);
  // A box that was not moved must not keep a turned support, so S_FALSE is treated like a failure
  // here, unlike in Action_SetPrimaryViewSupport.
  const bool isTaken = ModifyViewBoxFromSelection(1) == S_OK;
  if (!isTaken) turnBy(0);
  ZOL_CHECK_TRUE(isTaken, return E_UNEXPECTED);
  return CreatePrimaryView();
}

// Needs no support, unlike RotateViewBox, and so serves the manipulator without a pin.
HRESULT ZolQelPrincipalViewsCmd::SelectPrimaryView(ZolDrwViewEnum::ZolDrwViewSide side)
{
  const HRESULT result = ZolQeiViewBoxToolbox::SelectPrimaryView(_viewBox, side);
  ZOL_CHECK_TRUE(SUCCEEDED(result), return E_UNEXPECTED);
  DispatchViewBox();
  return CreatePrimaryView();
}

void ZolQelPrincipalViewsCmd::RotateViewBoxAxis(unsigned char toRight)
{
  // Counted from the face in front at each step, the three bring that face back, a quarter turned.
  // To the right: the bottom comes to the front, then the right side, then the top, which by now
  // is the former front, with the former top on its right. The toolbox is called directly because
  // the method above would compute and record views at each step.
  for (const auto side :
       {ZolDrwViewEnum::Bottom, toRight ? ZolDrwViewEnum::Right : ZolDrwViewEnum::Left, ZolDrwViewEnum::Top})
    ZOL_ENSURE_TRUE(SUCCEEDED(ZolQeiViewBoxToolbox::SelectPrimaryView(_viewBox, side)));
  DispatchViewBox();
  CreatePrimaryView();
}

// ---- view manipulator

void ZolQelPrincipalViewsCmd::Add3DOrientationManipulator(DVMManipulatorStyle style)
{
  typedef ZolQelPrincipalViewsCmd Self;
  typedef void (Self::*Method)(ZolCommand*, ZolNotification*, void*);
  Remove3DOrientationManipulator();
  if (!_viewer) _viewer = ZolViewer::GetCurrentViewer();  // the user has closed the window
  ZolViewer* const viewer = _viewer;
  ZOL_ENSURE_PTR(viewer);
  _manipulator = new ZolEnhancedViewManipulator(this, viewer, style);
  // With a pin the arrow buttons turn the box about its support, which RotateViewBox requires; the
  // callers ask for this style only when a support is set. A null method means no callback.
  const struct {
    ZolString notification;
    Method withPin, withoutPin;
  } answers[] = {
      {ZolEVMLeftButtonActivateNotif::ClassName(), &Self::LeftActivate, &Self::LeftActivateStd},
      {ZolEVMRightButtonActivateNotif::ClassName(), &Self::RightActivate, &Self::RightActivateStd},
      {ZolEVMTopButtonActivateNotif::ClassName(), &Self::TopActivate, &Self::TopActivateStd},
      {ZolEVMBottomButtonActivateNotif::ClassName(), &Self::BottomActivate, &Self::BottomActivateStd},
      {ZolEVMRightRotateButtonActivateNotif::ClassName(), &Self::RightRotateActivate,
       &Self::RightRotateActivateStd},
      {ZolEVMLeftRotateButtonActivateNotif::ClassName(), &Self::LeftRotateActivate,
       &Self::LeftRotateActivateStd},
      {ZolEVMCenterButtonActivateNotif::ClassName(), &Self::CenterActivate, &Self::CenterActivate},
      {ZolEVMPinManipulateNotif::ClassName(), &Self::PinManipulate, nullptr},
  };
  for (const auto& [notification, withPin, withoutPin] : answers)
    if (const Method method = style == DVMWithPin ? withPin : withoutPin)
      AddAnalyseNotificationCB(_manipulator, notification, method);
}

void ZolQelPrincipalViewsCmd::Remove3DOrientationManipulator()
{
  if (!_manipulator) return;
  // The callbacks go before the object they are registered on; the member is null afterwards, so a
  // second call does nothing.
  RemoveAllAnalyseNotificationCB(_manipulator);
  std::exchange(_manipulator, nullptr)->Destroy();
}

void ZolQelPrincipalViewsCmd::LeftActivate(ZolCommand*, ZolNotification*, void*)
{
  // RotateViewBox negates the angle, so this turns by plus a quarter about the second direction:
  // with axes x, y and z, the third moves to x and the first to -z.
  RotateViewBox(-ZolPI / 2, 2);
}
void ZolQelPrincipalViewsCmd::RightActivate(ZolCommand*, ZolNotification*, void*)
{
  RotateViewBox(ZolPI / 2, 2);
}
void ZolQelPrincipalViewsCmd::TopActivate(ZolCommand*, ZolNotification*, void*)
{
  RotateViewBox(-ZolPI / 2, 1);
}
void ZolQelPrincipalViewsCmd::BottomActivate(ZolCommand*, ZolNotification*, void*)
{
  RotateViewBox(ZolPI / 2, 1);
}

void ZolQelPrincipalViewsCmd::RightRotateActivate(ZolCommand*, ZolNotification*, void*)
{
  // Only the pin is moved here; the box is turned in PinManipulate, by the change of the pin's
  // angle.
  _manipulator->DecrementPinAngle(_manipulator->GetLeftRightRotateAngle(), 1);
}

void ZolQelPrincipalViewsCmd::LeftRotateActivate(ZolCommand*, ZolNotification*, void*)
{
  _manipulator->IncrementPinAngle(_manipulator->GetLeftRightRotateAngle(), 1);
}

void ZolQelPrincipalViewsCmd::PinManipulate(ZolCommand*, ZolNotification*, void*)
{
  RotateViewBox(_manipulator->GetPinAngleDelta(), 3);
}

void ZolQelPrincipalViewsCmd::CenterActivate(ZolCommand*, ZolNotification*, void*)
{
  // Has the effect of a click on the sheet: the transition to the final state runs and the views
  // are committed.
  _indicationAgent->Accept();
}

void ZolQelPrincipalViewsCmd::LeftActivateStd(ZolCommand*, ZolNotification*, void*)
{
  SelectPrimaryView(ZolDrwViewEnum::Left);
}

void ZolQelPrincipalViewsCmd::RightActivateStd(ZolCommand*, ZolNotification*, void*)
{
  SelectPrimaryView(ZolDrwViewEnum::Right);
}

void ZolQelPrincipalViewsCmd::TopActivateStd(ZolCommand*, ZolNotification*, void*)
{
  SelectPrimaryView(ZolDrwViewEnum::Top);
}

void ZolQelPrincipalViewsCmd::BottomActivateStd(ZolCommand*, ZolNotification*, void*)
{
  SelectPrimaryView(ZolDrwViewEnum::Bottom);
}

void ZolQelPrincipalViewsCmd::LeftRotateActivateStd(ZolCommand*, ZolNotification*, void*)
{
  RotateViewBoxAxis(0);
}
void ZolQelPrincipalViewsCmd::RightRotateActivateStd(ZolCommand*, ZolNotification*, void*)
{
  RotateViewBoxAxis(1);
}
