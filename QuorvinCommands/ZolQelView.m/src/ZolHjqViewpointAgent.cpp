/*
 * Takes a viewpoint from the camera of the current window, by a press there or by the pick of a
 * point, curve or surface, and gives it as a plane, a point and two corners in the space of the
 * edited part. One state waits for the image, for a pick and, if the mode asks for it, for a
 * press. Action_Selection and Action_Indication fill the same fields, which RetrieveViewpointData
 * reads, so one of them has to succeed before it is called.
 */
#include "ZolHjqViewpointAgent.h"

#include "ZolCurve.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolGenericNaming.h"
#include "ZolHjqViewpointOtherDocAgent.h"
#include "ZolHjqViewpointVisu.h"
#include "ZolIAlias.h"
#include "ZolIGeometricalElement.h"
#include "ZolIMeasurableCurve.h"
#include "ZolIMeasurablePoint.h"
#include "ZolIMeasurableSurface.h"
#include "ZolIMfPoint.h"
#include "ZolMsgCatalog.h"
#include "ZolPickPath.h"
#include "ZolPoint.h"
#include "ZolQeiAssemblyToolbox.h"
#include "ZolQeiViewBoxToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSurface.h"

typedef ZolHjqViewpointAgent Self;

static constexpr char Catalog[] = "ZolHjqViewpointAgent";

ZolHjqViewpointAgent::ZolHjqViewpointAgent() : ZolStateCommand(Catalog, 64, ZolOwnedCommand) {}

/** Valued by a press in a window with a camera, which has no point in a view. */
class CameraIndicationAgent : public ZolIndicationAgent {
public:
  using ZolIndicationAgent::ZolIndicationAgent;
  // The viewer itself is the value. Null where the window has no 3D viewpoint, so that a press on
  // a plain sheet is not taken.
  ZolBaseUnknown* DecodeNotification(ZolCommand*, ZolNotification* notification) override
  {
    const ZolViewerEvent* const event = ZolViewer::GetViewerEvent(notification);
    ZolViewer* const viewer = event ? event->GetViewer() : nullptr;
    if (!viewer || !viewer->GetMain3DViewpoint()) return nullptr;
    return TryToHold({viewer, nullptr}, notification) ? viewer : nullptr;
  }
};

void ZolHjqViewpointAgent::BuildGraph()
{
  _visu = new ZolHjqViewpointVisu("Visu", ZolHjqViewpointVisu::InDrawing);
  _visu->SetBehavior(NoUndoStep);
  _otherDocAgent = new ZolHjqViewpointOtherDocAgent;
  _otherDocAgent->SetFather(this);
  // ZolHjqViewpointOtherDocCmd copies this behavior and the element types below for its own agent,
  // so a change here also changes what can be picked in other windows.
  _otherDocAgent->SetBehavior(PicksOne | NoUndoStep);
  for (const char* const type :
       {ZolIMfPoint::ClassName(), ZolPoint::ClassName(), ZolIMeasurablePoint::ClassName(),
        ZolCurve::ClassName(), ZolIMeasurableCurve::ClassName(), ZolSurface::ClassName(),
        ZolIMeasurableSurface::ClassName()})
    _otherDocAgent->AddOrderedElementType(type);
  _otherDocAgent->SetFilter(Filter(&Self::Filter_Selection));
  _indicationAgent = new CameraIndicationAgent("IndicationAgent");

  _state = CreateViewpointState("InitialState");
  ZOL_ENSURE_PTR(_state);
  _state->SetLeaveAction(Action(&Self::LeaveAction_DestroyVisu));
  _state->AddDialogAgent(_visu);
  _state->AddDialogAgent(_otherDocAgent);
  // Applies a mode that was set before there was a state. The indication agent has to exist by
  // now, as it is used as soon as there is a state.
  SetAgentMode(_mode);

  AddTransition(_state, nullptr, AndCondition(IsOutputSetCondition(_visu), Condition(&Self::Condition_ManageVisu)));
  AddTransition(_state, nullptr, IsOutputSetCondition(_otherDocAgent), Action(&Self::Action_Selection));
  AddTransition(_state, nullptr, IsOutputSetCondition(_indicationAgent), Action(&Self::Action_Indication));
}

void ZolHjqViewpointAgent::SetAgentMode(unsigned char mode)
{
  _mode = mode;
  // Before BuildGraph there are no agents to change, so the mode is only noted.
  if (!_state) return;
  _indicationAgent->InitializeAcquisition();  // outside of the state it would keep its value
  if (mode)
    _state->AddDialogAgent(_indicationAgent);
  else
    _state->RemoveDialogAgent(_indicationAgent);
}

// ---- the image under the cursor

/** Leaves the image to this window alone. Never true, so that the agent goes on waiting. */
unsigned char ZolHjqViewpointAgent::Condition_ManageVisu(void*)
{
  // Cleared, so that the next image can value it again. No exception is passed below, because the
  // image to keep belongs to this window and not to a registered command.
  _visu->InitializeAcquisition();
  _otherDocAgent->ResetOtherDocVisus();
  return 0;
}

void ZolHjqViewpointAgent::DestroyVisu()
{
  // InitializeAcquisition can come here before BuildGraph has made the visu.
  if (_visu) _visu->ResetVisu();
}

unsigned char ZolHjqViewpointAgent::LeaveAction_DestroyVisu(void*)
{
  DestroyVisu();
  return 1;
}

/** Called also when the agent is taken out of the state in which it waits. */
void ZolHjqViewpointAgent::InitializeAcquisition()
{
  DestroyVisu();
  ZolStateCommand::InitializeAcquisition();
}

// ---- the camera

static ZolViewer* GetCurrentViewer()
{
  const ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  const ZolFrmWindow* const window = layout ? layout->GetCurrentWindow() : nullptr;
  return window ? window->GetViewer() : nullptr;
}

static bool HasCamera()
{
  const ZolViewer* const viewer = GetCurrentViewer();
  return viewer && viewer->GetMain3DViewpoint();
}

static ZolMathVector Unit(ZolMathVector vector)
{
  // Normalize returns nonzero when it fails, as for a null vector. The X axis then takes its
  // place, so that the result can still serve as a direction.
  return vector.Normalize() ? ZolMathVector(1, 0, 0) : vector;
}

/** From the space of the assembly to that of the edited part. */
bool ZolHjqViewpointAgent::GetContextToPart(ZolMathTransformation& toPart) const
{
  ZolPathElement active;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetUIActivePath(GetEditor(), active)), return false);
  ZolMathTransformation toContext;
  const HRESULT result = ZolQeiAssemblyToolbox::GetMechPartToContextTransfo(&active, toContext);
  // The toolbox leads from the part to the context, so the inverse is what is wanted. Inverse
  // returns nonzero when it fails; a transformation that cannot be inverted makes the whole call
  // fail.
  ZOL_CHECK_TRUE(SUCCEEDED(result) && !toContext.Inverse(toPart), return false);
  return true;
}

// The current window must have a camera, as neither the viewer nor its viewpoint is tested here.
// It sets the point, the plane and both corners together.
void ZolHjqViewpointAgent::ComputePlaneFromViewPoint(const ZolMathTransformation& toPart)
{
  ZolViewer* const viewer = GetCurrentViewer();
  const Zol3DViewpoint camera = *viewer->GetMain3DViewpoint();
  const ZolMathVector up(camera.GetUpDirection());
  const ZolMathVector towardsUser = Unit(-ZolMathVector(camera.GetSightDirection()));
  _point = toPart * ZolMathPoint(camera.GetOrigin());
  // The axes run to the right and up on the screen, so the normal points to the user. With up (0,
  // 0, 1) and sight (0, 1, 0), towardsUser is (0, -1, 0), the first axis is (1, 0, 0), and the
  // normal is (0, -1, 0) again.
  _plane = ZolMathPlane(_point, toPart * (up ^ towardsUser), Unit(toPart * up));

  float width = 0, height = 0;
  viewer->GetGraphicSize(width, height);
  const auto getPoint = [&](float x, float y) {
    ZolMathPointf point;
    camera.ComputeModelFromPixel(x, y, point, width, height, viewer->GetMMInSupportUnit(),
                                 viewer->GetSupport());
    return toPart * ZolMathPoint(point);
  };
  // Two opposite corners of the window, in pixels: for a window of 800 by 600 these are (0, 0) and
  // (800, 600). Each is taken through the camera into the model and from there into the part.
  _corner1 = getPoint(0, 0);
  _corner2 = getPoint(width, height);
}

unsigned char ZolHjqViewpointAgent::Action_Indication(void*)
{
  ZolMathTransformation toPart;
  if (!GetContextToPart(toPart)) return 0;
  ComputePlaneFromViewPoint(toPart);
  // The point is only the origin of the camera, so RetrieveViewpointData is free to move it along
  // the sight.
  _isPointPicked = 0;
  _message = ZolMsgCatalog::BuildMessage(Catalog, "ViewpointPointEmpty");
  return 1;
}

// ---- a picked point

static bool IsPoint(const ZolBaseUnknown_var& element)
{
  // ReadPoint has a branch for each of these three kinds; a kind added here needs one there.
  return ZolIMfPoint_var(element) || ZolVar<ZolPoint>(element) || ZolIMeasurablePoint_var(element);
}

/** In its own part. */
static bool ReadPoint(const ZolBaseUnknown_var& element, ZolMathPoint& point)
{
  // The coordinates of a feature are read from the body that is its result. GetMathPoint returns 1
  // on success, not S_OK.
  if (ZolIMfPoint_var(element)) {
    const ZolIGeometricalElement_var feature = element;
    const ZolVar<ZolBody> result = feature ? ZolTake(feature->GetResult()) : nullptr;
    ZOL_CHECK_TRUE(ZolMfTopoServices::GetMathPoint(result, point) == 1, return false);
    return true;
  }
  if (const ZolVar<ZolPoint> geometry = element) return SUCCEEDED(geometry->GetCoordinates(point));
  const ZolIMeasurablePoint_var measured = element;
  return measured && SUCCEEDED(measured->GetPosition(point));
}

/** A path that stands for a pick in another document is taken as it is; what the drawing itself shows must be a point. */
unsigned char ZolHjqViewpointAgent::Filter_Selection(ZolDialogAgent*, void*)
{
  ZolPathElement* const path = _otherDocAgent ? _otherDocAgent->GetValue() : nullptr;
  ZOL_CHECK_PTR(path, return 0);
  // With the mode set, the plane has to come from a camera, so nothing can be picked while the
  // current window has none. Action_Selection tests this again.
  if (_mode && !HasCamera()) return 0;
  if (path->IsAKindOf(ZolGraphicPathElement::ClassName())) return 1;
  ZOL_CHECK_PTR(path->GetLeafElement(), return 0);
  return IsPoint(path->GetLeafElement());
}

unsigned char ZolHjqViewpointAgent::Action_Selection(void*)
{
  // The camera is read before the pick, because that sets the point to the origin of the camera;
  // the picked position then replaces it. Without a camera the plane and corners keep what they
  // held.
  ZolMathTransformation toPart;
  if (!GetContextToPart(toPart)) return 0;
  // A point alone can also be picked where no camera is.
  if (HasCamera())
    ComputePlaneFromViewPoint(toPart);
  else if (_mode)
    return 0;
  _isPointPicked = 1;
  const ZolPathElement* const path = _otherDocAgent->GetValue();
  ZOL_CHECK_PTR(path && path->GetLeafElement(), return 1);
  const ZolBaseUnknown_var element = path->GetLeafElement();
  if (IsPoint(element)) {
    _message = GetSelectionName(element, "Point");
    ZolMathPoint point;
    // The coordinates are those of the point's own part, so they need the placement of that part
    // and not toPart.
    if (ReadPoint(element, point)) _point = GetPlacement(*path) * point;
    return 1;
  }
  // Only a graphic path gets this far without a point, since Filter_Selection turns other paths
  // away.
  const bool isCurve = ZolVar<ZolCurve>(element) || ZolIMeasurableCurve_var(element);
  const ZolUnicodeString name = GetSelectionName(element, isCurve ? "Curve" : "Surface");
  _message = ZolMsgCatalog::BuildMessage(Catalog, "ViewpointPointIndicationOn", &name, 1);
  const ZolVar<ZolGraphicElementIntersection> hit =
      path->FindElement(ZolGraphicElementIntersection::ClassId());
  ZOL_CHECK_HANDLER(hit, return 1);
  // The place where the element was hit counts, not the element as a whole. It is in the space of
  // the assembly, hence toPart and not GetPlacement.
  _point = toPart * hit->GetPoint();
  return 1;
}

/** From the part of a picked element to the edited one. */
ZolMathTransformation ZolHjqViewpointAgent::GetPlacement(const ZolPathElement& picked) const
{
  ZolPathElement active;
  ZolMathTransformation placement;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetUIActivePath(GetEditor(), active)), return {});
  const HRESULT result = ZolQeiAssemblyToolbox::GetPartToPartContextTransfo(&picked, &active, placement);
  ZOL_CHECK_TRUE(SUCCEEDED(result), return {});
  return placement;
}

ZolUnicodeString ZolHjqViewpointAgent::GetSelectionName(const ZolBaseUnknown_var& element,
                                                        const ZolString& key) const
{
  ZOL_CHECK_HANDLER(element, return {});
  ZolUnicodeString name;
  // The alias comes first. An element without one is named after its kind, by the catalog text for
  // Point, Curve or Surface.
  if (const ZolIAlias_var alias = element; alias && SUCCEEDED(alias->GetAlias(name))) return name;
  return ZolMsgCatalog::BuildMessage(Catalog, key);
}

// ---- the result

HRESULT ZolHjqViewpointAgent::RetrieveViewpointData(ZolMathPlane& plane, ZolMathPoint& point,
                                                    ZolUnicodeString& name, ZolMathPoint& corner1,
                                                    ZolMathPoint& corner2)
{
  // Given even when the call fails below; the other results are then left as they were.
  name = _message;
  ZolPathElement active;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetUIActivePath(GetEditor(), active)), return E_UNEXPECTED);
  ZolMathPoint corner;
  ZolMathVector first, second, depth;
  const HRESULT found =
      ZolQeuViewBoxTools::Compute3DBackgroundViewBox(active, _plane, true, corner, first, second, depth);
  ZOL_CHECK_TRUE(SUCCEEDED(found), return E_UNEXPECTED);

  plane = _plane;
  // Another success code than S_OK brings no box to move to, so the point stays. A picked point is
  // not moved in any case.
  if (found == S_OK && !_isPointPicked) {
    // On the side of the content that is nearest to the user.
    plane.SetOrigin(corner + depth);
    // Moves the point along the normal onto the plane through the box. With the normal along Z and
    // that plane at z = 50, a camera at (10, 20, 300) gives (10, 20, 50). The member itself
    // changes, but a second call with the same box finds it already on the plane.
    double x = 0, y = 0;
    plane.Project(_point, x, y);
    _point = plane.PointAt(x, y);
  }
  // Whichever way was taken, the plane that is returned passes through the point that is returned.
  plane.SetOrigin(_point);
  point = _point;
  corner1 = _corner1;
  corner2 = _corner2;
  return S_OK;
}
