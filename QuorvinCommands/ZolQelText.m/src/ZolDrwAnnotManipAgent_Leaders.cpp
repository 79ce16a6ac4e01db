// Points, tails and anchors of leaders are dragged, also onto other elements.

#include "ZolAnnotationCorners.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDrwAnnotManipAgent.h"
#include "ZolDrwAnnotServicesDSA.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolFrmEditor.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDftArrow.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrawItem.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwCallout.h"
#include "ZolIDrwConnector.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwEltInView.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIQozView.h"
#include "ZolISpecObject.h"
#include "ZolIView.h"
#include "ZolNUVCheck.h"
#include "ZolQelHandleLeader.h"
#include "ZolQelMouseEventArgs.h"
#include "ZolRep.h"

// ---- points of leaders

/** While its leader is dragged, the annotation must not hide what lies under the cursor. */
static void SetPickable(const ZolI2DGeoVisu_var& visu, int isPickable)
{
  ZolRep* const rep = visu ? visu->GiveRep() : nullptr;
  if (!rep) return;
  ZolGraphicAttributeSet attributes = rep->GetGraphicAttributeSet();
  attributes.SetPickable(isPickable);
  rep->SetGraphicAttributeSet(attributes);
}

void ZolDrwAnnotManipAgent::ForgetLeaderTarget()
{
  // The annotation is made unpickable only when there is a target, so only then does it have to be
  // made pickable again. The exchange turns a second call into one that does nothing.
  if (std::exchange(_leaderTarget, nullptr) && !GetElement()->IsNull()) SetPickable(GetElement(), 1);
}

void ZolDrwAnnotManipAgent::Leader_BeginDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  ZolExtAnnotManipAgent::Leader_BeginDragCB(sender, args);
  FindLeaderTarget();
}

/** What the dragged end points at; breaks point at nothing. */
void ZolDrwAnnotManipAgent::FindLeaderTarget()
{
  _isOnConnector = _isRetargeted = false;
  ForgetLeaderTarget();
  const ZolIDftArrow_var arrow = _leader;
  const bool isStart = _grabbedLeaderPoint == 1;
  if (!_leader || !(isStart || (arrow && _grabbedLeaderPoint == arrow->GetNumberOfPoints()))) return;

  ZolBaseUnknown_var element;
  arrow ? arrow->GetEndElement(isStart, element) : _leader->GetPointedElement(element);
  if (!element) return;
  _isOnConnector = ZolIDrwConnector_var(element) != nullptr;
  _leaderTarget = element;
  // For a datum feature, what its associated element returns for the pointed element takes its
  // place. That can be null, in which case the annotation stays pickable and no new target is
  // sought during the drag.
  if (ZolIDftDatumFeature_var(_currentAnnComponent) && !arrow) {
    ZolBaseUnknown_var target;
    ZolIDrwEltWithLeader_var(_currentAnnComponent)->IsAssociated(target);
    const ZolIDrwMarkupable_var holder = target;
    if (holder) _leaderTarget = holder->GetMarkupable(element);
  }
  if (_leaderTarget) SetPickable(GetElement(), 0);
}

/** Whether links to the 3D objects that the view on the path shows cannot be changed. */
static bool IsUpdateRestricted(const ZolPathElement* path)
{
  // Without a view there is nothing to query, and the answer is the cautious one: restricted.
  ZolBaseUnknown* const view = path ? path->FindElement(ZolIQozView::ClassId()) : nullptr;
  ZOL_CHECK_PTR(view, return true);
  int status = -1;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDfuDSVToolbox::GetViewUpdateStatus(view, status)) && status < 7, return true);
  return status == 0 || status == 3 || status == 6;
}

static ZolIView_var GetView(const ZolIDrwEltInView_var& element)
{
  ZolIView_var view;
  if (element) element->GetView(view);
  return view;
}

// The present target decides which rule holds, and the first match ends the search. A dimension
// accepts only itself, which still lets the projecting mode change. An annotation whose father is
// a callout accepts only that callout. Otherwise the candidate must be a different element in the
// same view, and neither it nor the present target may be an annotation. A target without a view
// accepts nothing.
bool ZolDrwAnnotManipAgent::CanPointAt(const ZolIDrwMarkupable_var& candidate) const
{
  if (ZolIDrwDimDimension_var(_leaderTarget)) return candidate == _leaderTarget;
  const ZolISpecObject_var annotation = GetElement();
  const ZolIDrwCallout_var callout = annotation ? ZolTake(annotation->GetFather()) : nullptr;
  if (callout) return candidate == callout;
  const ZolIView_var view = GetView(_leaderTarget);
  const auto isAnnotation = [](const ZolIDrwMarkupable_var& element) {
    return ZolIDrwAnnotationComponent_var(element) != nullptr;
  };
  return candidate != _leaderTarget && view && GetView(candidate) == view && !isAnnotation(candidate) &&
         !isAnnotation(_leaderTarget);
}

void ZolDrwAnnotManipAgent::FindNewTarget(ZolPathElement* picked)
{
  const ZolIDrwMarkupable_var candidate = picked ? picked->GetLeafElement() : nullptr;
  if (!candidate || candidate == GetElement() || !CanPointAt(candidate)) return;
  ZolFrmEditor* const editor = GetWindowEditor();
  if (!editor) return;
  editor->GetPSO()->Empty();
  // In a restricted view a link can neither leave a connector nor go to a ZolIDrawItem; other
  // changes of target pass.
  if (IsUpdateRestricted(picked) && (_isOnConnector || ZolIDrawItem_var(candidate))) return;
  editor->GetPSO()->AddElement(picked);
  // The link itself is not touched yet. The flag, the target and the projecting mode wait here
  // until MoveLeaderPoint hands them to AttachEnd.
  _isRetargeted = true;
  _leaderTarget = candidate;
  ZolDrwAnnotationServices::GetProjectingModeOnDimensionFromPath(picked, _projectingMode);
}

// Keeps the grabbed point as it is before the drag changes it, converted to sheet coordinates if
// there is a converter.
void ZolDrwAnnotManipAgent::BeginManipulateLeaderModel()
{
  ZOL_ENSURE_HANDLER(_leader);
  ZolMathPoint2D start = _leader->GetPoint(_grabbedLeaderPoint);
  if (_converter) _converter->LeafToTop(start);
  _leaderStartPoint = start;
}

void ZolDrwAnnotManipAgent::Leader_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  auto* const handle = dynamic_cast<ZolQelHandleLeader*>(sender);
  ZOL_NUV_ENSURE_PTR(handle, "pHdl");
  const auto* const mouse = dynamic_cast<ZolQelMouseEventArgs*>(args);
  ZOL_NUV_ENSURE_PTR(mouse, "pMouseEvent");
  // Comes before the point is moved, so that a target found with this event is attached in the
  // same call. On the first event it is only remembered and gets attached with the next move.
  if (_leaderTarget) FindNewTarget(ZolTake(mouse->GetPathElement()));

  ZolMathPoint2D place;
  handle->GetPosition(place);
  if (std::exchange(_isFirstEvent, false)) {
    BeginManipulateLeaderModel();
    _pendingPlace = place;
  } else {
    MoveLeaderPoint(place, handle, args);
  }
  UpdateLeaderManipulators();
  UpdateLdrTailManipulators();
  UpdateLdrAnchorManipulators();
  UpdateManipulators();
}

void ZolDrwAnnotManipAgent::MoveLeaderPoint(const ZolMathPoint2D& place, ZolBaseUnknown* handle,
                                            ZolNUVEventArgs* args)
{
  _pendingPlace.reset();
  ZOL_ENSURE_HANDLER(_leader);
  ZolIDrwAssociativePosition_var link;
  _leader->GetAssociativePosition(link);
  ZolBaseUnknown_var linked;
  if (link) link->GetElement(linked);
  // A link to a connector in a restricted view must stay, so the point is not moved at all, and a
  // remembered change of target is not carried out either.
  if (ZolIDrwConnector_var(linked) && IsUpdateRestricted(_srPathToAnnotPlane)) return;

  if (std::exchange(_isRetargeted, false)) {
    AttachEnd(link, place);
    // It may say what it points at.
    if (const ZolISpecObject_var annotation = _currentAnnComponent) annotation->Update();
  }
  MoveWithLeader(handle, args, place, _leader, _grabbedLeaderPoint);
  ZolDrwAnnotServicesDSA::AnnotationModifyEvent(GetElement());
  if (_leaderTarget) SetPickable(GetElement(), 0);  // its representation may be a new one
}

// An arrow attaches its own ends and needs to know which one, true standing for point 1. Other
// leaders change the link they have, with the mode set before the element and the position last.
// Without a link only an orientation is created.
void ZolDrwAnnotManipAgent::AttachEnd(const ZolIDrwAssociativePosition_var& link, const ZolMathPoint2D& place)
{
  if (const ZolIDftArrow_var arrow = _leader) {
    arrow->AttachEnd(_leaderTarget, place, _grabbedLeaderPoint == 1);
  } else if (link) {
    link->SetProjectingMode(_projectingMode);
    link->SetElement(_leaderTarget, place);
    link->SetPosition(place);
  } else {
    // It keeps its direction to the element.
    const ZolMathPoint2D before = _leader->GetPoint(1);
    _leader->SetPoint(1, place.GetX(), place.GetY());
    // The orientation is created with the point already at its new place. If that fails, the point
    // returns to where it was, so no half-made change remains.
    if (FAILED(_leader->CreateAssociativeOrientation(_leaderTarget, _projectingMode)))
      _leader->SetPoint(1, before.GetX(), before.GetY());
  }
}

void ZolDrwAnnotManipAgent::Leader_EndDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  if (_pendingPlace) MoveLeaderPoint(*_pendingPlace, sender, args);  // there was one step only
  ZolExtAnnotManipAgent::Leader_EndDragCB(sender, args);
  // Leader_DragCB clears the flag with its first event, so even a drag with a single event gets an
  // undo step.
  if (!_isFirstEvent) RegisterUndo(UndoCatalog, "AnnotationLeaderMove.UndoTitle");
}

// ---- tails and anchors of leaders

static bool IsLinked(const ZolIDrwLeader_var& leader)
{
  ZolBaseUnknown_var element;
  return leader && SUCCEEDED(leader->GetPointedElement(element)) && element;
}

/** A start that has come into the frame, or through it in one step, goes back to the border where its way begins. */
static void StopAtFrame(const ZolIDrwLeader_var& leader, const ZolBaseUnknown_var& annotation)
{
  const ZolIDftElementWithLeader_var carrier = annotation;
  const ZolAnnotationCorners frame(annotation);
  const int location = leader->GetUsedAnchorLocation();
  ZolMathPoint2D border;
  if (!carrier || FAILED(carrier->GetAnchorPoint(location, border))) return;
  constexpr double Near = 1e-6;
  // The product is positive when the start lies on the same side of the border point as the middle
  // of the frame. With the border at (10, 5) and the middle at (5, 5), a start at (8, 5) gives 10
  // and one at (-4, 5), right through the frame, gives 70; both are set back. A start at (13, 5)
  // gives -15 and stays. The small limit ignores rounding when the start is on the border.
  if ((leader->GetPoint(0) - border) * (frame.At(0.5, 0.5) - border) > Near)
    carrier->SetLeaderValue(location, 0);
}

void ZolDrwAnnotManipAgent::LeaderTail_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  auto* const handle = dynamic_cast<ZolQelHandleLeader*>(sender);
  ZOL_NUV_ENSURE_PTR(handle, "pHdl");
  const ZolIDrwLeader_var leader = ZolTake(handle->GetLeader());
  ZOL_NUV_ENSURE_HANDLER(leader, "srLeader");
  ZolMathPoint2D place;
  handle->GetPosition(place);
  if (FAILED(MoveWithLeader(handle, args, place, leader, 0))) {
    if (GetDirectManipMove()) SnapOnGrid(place, handle, args);
    leader->SetPoint(0, place.GetX(), place.GetY());
  }
  // Follows both ways of placing the tail, so it also corrects a place that MoveWithLeader chose.
  // It comes before the linked leaders are updated, so that they see the final start.
  StopAtFrame(leader, _currentAnnComponent);
  _isFirstEvent = false;

  const ZolIDrwEltWithLeader_var element = _currentAnnComponent;
  ZOL_ENSURE_HANDLER(element);
  for (int i = 1; i <= element->GetNumberOfLeaders(); ++i)
    if (IsLinked(element->GetLeader(i))) UpdateState(element->GetLeader(i));
  ZolDrwAnnotServicesDSA::AnnotationModifyEvent(_currentAnnComponent);
  UpdateAllManipulators();
}

void ZolDrwAnnotManipAgent::LeaderAnchor_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs*)
{
  auto* const handle = dynamic_cast<ZolQelHandleLeader*>(sender);
  ZOL_NUV_ENSURE_PTR(handle, "pHdl");
  const ZolIDrwLeader_var leader = ZolTake(handle->GetLeader());
  ZOL_NUV_ENSURE_HANDLER(leader, "srLeader");
  ZolMathPoint2D place;
  handle->GetPosition(place);
  const int location = GetNearestLdrAnchorLoc(place);
  // Setting the anchor only when it differs keeps a drag near the present anchor from being marked
  // as a change.
  if (location && location != leader->GetUsedAnchorLocation()) {
    leader->SetAnchorLocation(location);
    _isFirstEvent = false;
  }
  // A leader of an annotation is updated only if it points at an element; without a component it
  // is updated in either case.
  if (!_currentAnnComponent || IsLinked(leader)) UpdateState(leader);
  if (_currentAnnComponent) ZolDrwAnnotServicesDSA::AnnotationModifyEvent(_currentAnnComponent);
  UpdateAllManipulators();
}
