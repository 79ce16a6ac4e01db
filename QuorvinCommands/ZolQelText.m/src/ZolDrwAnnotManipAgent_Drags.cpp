/*
 * Carries out mouse drags on drawing annotations: it moves one or several of them, scales the
 * frame, and moves or re-links the points, tails and anchors of leaders. In a translation one
 * leading agent may snap, and the distance it really covered is passed on to the other agents and
 * to the leaders that move whole. Translations and drags of leader points only note their first
 * event and start to move the model with the second. The flag _isFirstEvent also tells the end
 * callbacks whether there is anything to undo. Moves shared between agents are in sheet
 * coordinates, and _converter turns them into those of each annotation.
 */
#include "IDMPoint2D.h"
#include "ZolAssociativeLink.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDrwAnnotManipAgent.h"
#include "ZolDrwAnnotServicesDSA.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolFrmEditor.h"
#include "ZolI2DDitto.h"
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
#include "ZolManipulator.h"
#include "ZolNUVCheck.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQelHandleLeader.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQelMouseEventArgs.h"
#include "ZolQelSnapToolbox.h"

static const char* const UndoCatalog = "ZolDrwUndoNlsForCmd";

// ---- which agents take part

ZolDrwAnnotManipAgent::Agents ZolDrwAnnotManipAgent::GetAgents()
{
  // Without a list the agent works alone. Entries that are no ZolDrwAnnotManipAgent are dropped,
  // so the result can be empty, and this agent is in it only if the list holds it.
  if (!GetAgentList()) return {this};
  Agents agents;
  for (ZolBaseUnknown* known : *GetAgentList())
    if (auto* const agent = dynamic_cast<ZolDrwAnnotManipAgent*>(known)) agents.push_back(agent);
  return agents;
}

bool ZolDrwAnnotManipAgent::IsOfDimension() const { return ZolIDrwDimDimension_var(GetElement()) != nullptr; }

// The list counts from 1: with three translators the indexes 1 to 3 are valid, while 0 and 4 yield
// null. Null also comes back when the entry is not a ZolCommand.
ZolCommand* ZolDrwAnnotManipAgent::GetGrabbedTranslator()
{
  const ZolListPtrZolBaseUnknown* const translators = GetTranslationManipulatorList();
  const int index = GetGrabbedManipIndex();
  if (!translators || index < 1 || index > translators->Size()) return nullptr;
  return dynamic_cast<ZolCommand*>((*translators)[index]);
}

// A grabbed translator with a name other than RepTranslator moves this agent alone. With
// RepTranslator, or when nothing is grabbed, all agents are candidates. Dimensions and agents
// without translation manipulators are then removed, this agent too if it is one of them, so
// callers must cope with an empty result.
ZolDrwAnnotManipAgent::Agents ZolDrwAnnotManipAgent::GetMovedAgents()
{
  const ZolCommand* const grabbed = GetGrabbedTranslator();
  Agents agents = grabbed && grabbed->GetName() != RepTranslator ? Agents{this} : GetAgents();
  std::erase_if(agents, [](ZolDrwAnnotManipAgent* agent) {
    const ZolListPtrZolBaseUnknown* const translators = agent->GetTranslationManipulatorList();
    return agent->IsOfDimension() || !translators || !translators->Size();
  });
  return agents;
}

// Prefers this agent, then the others in list order, and takes the first that is not carried along
// by another annotation. With agents A, B and C, where this is B and B is linked, the order is B,
// A, C and A leads. The _isLinked flags come from BeginManipulateModel, so the answer fits the
// current drag only after that has run.
ZolDrwAnnotManipAgent* ZolDrwAnnotManipAgent::FindLeadingAgent()
{
  Agents agents = GetMovedAgents();
  std::stable_partition(agents.begin(), agents.end(), [this](auto* agent) { return agent == this; });
  const auto leading =
      std::find_if(agents.begin(), agents.end(), [](const auto* agent) { return !agent->_isLinked; });
  return leading == agents.end() ? nullptr : *leading;
}

void ZolDrwAnnotManipAgent::InitializeManipulation(ZolBaseUnknown*, ZolBaseUnknown*)
{
  // The flag is set on this agent alone, which handles the events for the others. The moves of all
  // agents except dimensions start from identity, because TranslateManipulate multiplies its steps
  // onto them.
  _isFirstEvent = true;
  const ZolMathTransformation2D identity;
  for (ZolDrwAnnotManipAgent* agent : GetAgents()) {
    ZOL_CHECK_TRUE(!agent->IsOfDimension(), continue);
    agent->SetCurMove(&identity);
  }
}

// ---- translation

void ZolDrwAnnotManipAgent::TranslateBeginManipulate(ZolCommand* manipulator, ZolNotification* notification,
                                                     void* data)
{
  ZolExtAnnotManipAgent::TranslateBeginManipulate(manipulator, notification, data);
  // Every agent needs the index, since ManipulateModel looks up the grabbed translator in the
  // agent's own list and does nothing if it finds none.
  for (ZolDrwAnnotManipAgent* agent : GetAgents()) {
    agent->SetGrabbedManipIndex(GetGrabbedManipIndex());
    agent->SetDirectManipMove(1);
    agent->_isTranslation = true;
  }
}

void ZolDrwAnnotManipAgent::TranslateManipulate(ZolCommand* manipulator, ZolNotification* notification, void*)
{
  const auto step = ZolTake(static_cast<ZolTransformation2DNotification*>(
      manipulator->SendCommandSpecificObject(ZolTransformation2DNotification::ClassName(), notification)));
  ZOL_CHECK_PTR(step, return );
  const Agents agents = GetMovedAgents();
  // Steps add up in the move of each agent: after a step of (2, 0) and one of (3, 1) it holds a
  // translation by (5, 1). This lets the model be placed from the start of the drag each time
  // instead of from the last step.
  for (ZolDrwAnnotManipAgent* agent : agents) {
    const ZolMathTransformation2D move = step->GetTransformation() * agent->GetMove();
    agent->SetCurMove(&move);
  }
  // On the first event the exchange yields true, so the agents are only prepared and the move
  // waits. The second event yields false and applies both steps at once through the summed move.
  // If no second event comes, TranslateEndManipulate finds _isMovePending still set and applies
  // the first.
  _isMovePending = std::exchange(_isFirstEvent, false);
  if (!_isMovePending) return MoveAnnotations(manipulator, notification);
  for (ZolDrwAnnotManipAgent* agent : agents) {
    agent->BeginMoveManipulators();
    agent->BeginManipulateModel();
  }
  // Has to follow the loop above, which sets the _isLinked flags by which the leading agent is
  // chosen.
  ZolDrwAnnotManipAgent* const leading = FindLeadingAgent();
  if (leading && leading != this) leading->BeginMoveWithLeader(leading->GetElement());
}

// Works in a fixed order: the leading agent first, because only its result shows how far snapping
// let it go, then the other annotations, then the whole leaders, and the manipulators last, when
// the model has its new state. Nothing moves if no agent can lead.
void ZolDrwAnnotManipAgent::MoveAnnotations(ZolCommand* manipulator, ZolNotification* notification)
{
  _isMovePending = false;
  ZolDrwAnnotManipAgent* const origin = FindLeadingAgent();
  if (!origin) return;
  // This one snaps, and the others move by the same amount.
  ZolMathTransformation2D move = origin->GetMove();
  origin->ManipulateModel(&move, manipulator, notification, origin);
  // Replaces the move asked for by the one really made. With a reference point at (10, 10) and a
  // move of (3.4, 0) that snapping turned into the place (15, 10), the others get (5, 0). An
  // origin without a _currentAnnComponent is not placed by ManipulateModel, so there the move
  // stays as asked.
  if (origin->_currentAnnComponent)
    move = ZolMathTransformation2D(origin->GetPlaceOnSheet() - *origin->_referencePoint);
  const Agents agents = GetMovedAgents();
  for (ZolDrwAnnotManipAgent* agent : agents)
    if (agent != origin) agent->ManipulateModel(&move, manipulator, notification, origin);
  // Now that all the annotations have moved at which they may point.
  for (ZolDrwAnnotManipAgent* agent : agents) agent->MoveWholeLeaders(move);
  for (ZolDrwAnnotManipAgent* agent : agents) {
    agent->Update2DBoxManipulator();
    agent->UpdateAllManipulators();
  }
}

/** Whether one of the other annotations that move carries this one along. */
bool ZolDrwAnnotManipAgent::FollowsAnotherAgent()
{
  const ZolIDrwEltWithLeader_var own = GetElement();
  ZolBaseUnknown_var associated;
  if (!own || FAILED(own->IsAssociated(associated)) || !associated) return false;
  // All agents are searched, not just the moved ones; the element itself and dimensions do not
  // count as carriers.
  const Agents agents = GetAgents();
  return std::any_of(agents.begin(), agents.end(), [this](ZolDrwAnnotManipAgent* agent) {
    const ZolIDrwEltWithLeader_var other = agent->GetElement();
    return other && other != GetElement() && !agent->IsOfDimension() &&
           IsLinkedWithAssocElt(other, GetElement()) > 0;
  });
}

// Records the state from which the whole drag is computed, so it has to run before any annotation
// moves. An arrow is itself the leader that moves whole; other elements are searched for such
// leaders. Resetting _stickyOffset keeps a jump from an earlier drag from holding this one back.
void ZolDrwAnnotManipAgent::BeginManipulateModel()
{
  _isLinked = FollowsAnotherAgent();
  _stickyOffset.reset();
  _referencePoint = std::make_unique<ZolMathPoint2D>(GetPlaceOnSheet());
  _wholeLeaders.clear();
  if (ZolIDftArrow_var(GetElement()))
    AddWholeLeader(GetElement());
  else
    FindWholeLeaders(_currentAnnComponent);
}

// The result is in leaf coordinates. An arrow has no position of its own here, so the middle
// between its ends serves: (0, 0) and (10, 4) give (5, 2). A leader inside a ditto takes the last
// two of the six placement values. If no case fits, a default point is returned.
ZolMathPoint2D ZolDrwAnnotManipAgent::GetPlace() const
{
  if (_currentAnnComponent) return _currentAnnComponent->GetPosition();
  if (const ZolIDftArrow_var arrow = GetElement()) {
    ZolMathPoint2D first, last;
    arrow->GetEndPoint(1, first);
    arrow->GetEndPoint(2, last);
    return first + (last - first) * 0.5;
  }
  const ZolIDrwLeader_var leader = GetElement();
  if (const ZolI2DDitto_var ditto = leader ? leader->GetParent() : nullptr) {
    double placement[6] = {};
    ditto->GetTransformation(placement);
    return {placement[4], placement[5]};
  }
  return {};
}

// Sheet coordinates let one move serve agents whose converters differ. Without a converter the
// place is used as it is.
ZolMathPoint2D ZolDrwAnnotManipAgent::GetPlaceOnSheet() const
{
  ZolMathPoint2D place = GetPlace();
  if (_converter) _converter->LeafToTop(place);
  return place;
}

// Keeps points 1 to N as they are when the drag begins, with point i at index i - 1. Point 0, the
// tail, is not recorded, so MoveWholeLeaders does not set it.
void ZolDrwAnnotManipAgent::AddWholeLeader(const ZolIDrwLeader_var& leader)
{
  std::vector<ZolMathPoint2D> points;
  for (int i = 1; i <= leader->GetNumberOfPoints(); ++i) points.push_back(leader->GetPoint(i));
  _wholeLeaders.emplace_back(leader, points);
}

// Descends recursively, because a leader may carry leaders itself. One that does not convert to an
// element with leaders arrives as null, and the loop condition ends the descent there. A leader
// that does not move whole is still searched for others that do.
void ZolDrwAnnotManipAgent::FindWholeLeaders(const ZolIDrwEltWithLeader_var& element)
{
  for (int i = 1; element && i <= element->GetNumberOfLeaders(); ++i) {
    const ZolIDrwLeader_var leader = element->GetLeader(i);
    ZOL_CHECK_HANDLER(leader, continue);
    unsigned char movesWhole = 0;
    leader->GetMoveType(movesWhole);
    if (movesWhole) AddWholeLeader(leader);
    FindWholeLeaders(leader);
  }
}

static void UpdateState(const ZolISpecObject_var& leader)
{
  if (leader) leader->UpdateState();
}

// Needs the reference point from BeginManipulateModel. Both the old and the new place are
// converted before they are subtracted, so that the offset is in the same leaf coordinates as the
// recorded points.
void ZolDrwAnnotManipAgent::MoveWholeLeaders(const ZolMathTransformation2D& move)
{
  ZolMathPoint2D from = *_referencePoint, to = move * from;
  if (_converter) {
    _converter->TopToLeaf(from);
    _converter->TopToLeaf(to);
  }
  // Each point goes from where it was: the element on which it hangs may have taken it along already. The free end
  // comes last, because the links keep what it then is.
  for (const auto& [leader, points] : _wholeLeaders) {
    // Using recorded points keeps repeated calls from adding up: a point at (1, 1) goes to (3, 1)
    // for a move of (2, 0), and to (6, 1) once the move has grown to (5, 0), not to (8, 1).
    for (std::size_t i = points.size(); i > 0; --i) {
      const ZolMathPoint2D place = points[i - 1] + (to - from);
      leader->SetPoint(static_cast<int>(i), place.GetX(), place.GetY());
    }
    UpdateState(leader);
  }
}

// Places one annotation for the summed move. It returns early for agents without a component and
// for linked ones, which their carrier takes along; the whole leaders of both are still moved by
// MoveWholeLeaders.
void ZolDrwAnnotManipAgent::ManipulateModel(const ZolMathTransformation2D* move, ZolCommand* manipulator,
                                            ZolNotification* notification, ZolExtAnnotManipAgent* origin)
{
  if (!move || !_referencePoint || !GetGrabbedTranslator()) return;
  if (!_currentAnnComponent || _isLinked) return;
  ZolMathPoint2D target = *move * *_referencePoint;
  if (_converter) _converter->TopToLeaf(target);
  // Only the origin may snap. The others cover what is left from where they are now: with a target
  // of (15, 10) and a present place of (12, 10) they are translated by (3, 0).
  if (IsEqual(origin))
    PositionAnnotation(target, manipulator, notification);
  else
    TranslateBy(target - GetPlace());
  ZolDrwAnnotServicesDSA::AnnotationModifyEvent(_currentAnnComponent);
}

/** The 2D point of the annotation's view that lies under the cursor. */
std::optional<ZolMathPoint2D> ZolDrwAnnotManipAgent::FindPickedPoint(ZolCommand* manipulator,
                                                                     ZolNotification* notification) const
{
  std::optional<ZolMathPoint2D> found;
  const auto picked = ZolTake(static_cast<ZolSO*>(
      manipulator->SendCommandSpecificObject(ZolManipulator::PickAllUnder, notification)));
  // Each further point overwrites the one before, so the last point ahead of the first other
  // element wins. Entries that are not paths are skipped without ending the search.
  for (int i = 0; picked && i < picked->GetSize(); ++i) {
    const auto* const path = dynamic_cast<ZolPathElement*>((*picked)[i]);
    if (!path) continue;
    const IDMPoint2D_var point = path->GetLeafElement();
    if (!point) break;  // points come first
    ZOL_CHECK_PTR(_srPathToAnnotPlane, break);
    ZolBaseUnknown* const view = _srPathToAnnotPlane->FindElement(ZolIQozView::ClassId());
    ZOL_CHECK_PTR(view, break);
    double place[2] = {};
    // The path must run through the annotation's own view, because the coordinates are used
    // unconverted as a place in that view.
    if (path->FindElement(view) && SUCCEEDED(point->GetCoordinates(place))) found = ZolMathPoint2D(place);
  }
  return found;
}

// Takes the first that applies: a hot point, the leader logic, a picked point, the hold of an
// earlier jump, and last the plain target with grid snapping. A picked point rules out
// MoveWithLeader, so the annotation can land exactly on it. The target is in leaf coordinates.
void ZolDrwAnnotManipAgent::PositionAnnotation(ZolMathPoint2D target, ZolCommand* manipulator,
                                               ZolNotification* notification)
{
  // The element on whose hot point it lies, or its leaders, may have a say.
  const std::optional<ZolMathPoint2D> picked = FindPickedPoint(manipulator, notification);
  ZolBaseUnknown_var annotation = _currentAnnComponent;
  if (SnapForHotPoints(manipulator, notification, annotation) == S_OK ||
      (!picked && MoveWithLeader(manipulator, notification, target, annotation, 0) == S_OK))
    return;

  const ZolMathPoint2D place = GetPlace();
  if (picked) {
    const ZolMathVector2D jump = *picked - place;
    // Once the annotation sits on the point, further events give a jump of zero. These must not
    // overwrite the offset, or the place from before the real jump would be lost.
    if (!_stickyOffset || jump.Norm() > 0) _stickyOffset = jump;
    return TranslateBy(jump);
  }
  if (_stickyOffset) {
    // It stays on the point until the drag leads away from where it was before its jump.
    const ZolMathVector2D asked = target - place, away = asked + *_stickyOffset;
    // After a jump from (0, 0) to a point at (4, 0) the offset is (4, 0). With _handleRefSize at
    // 2, a target of (1, 0) gives asked (-3, 0) and away (1, 0), so it stays. A target of (3, 0)
    // gives away (3, 0), which releases it.
    if (std::max(std::abs(away.GetX()), std::abs(away.GetY())) <= _handleRefSize) return;
    _stickyOffset.reset();
    return TranslateBy(asked);
  }
  if (GetDirectManipMove()) SnapOnGrid(target, manipulator, notification);
  TranslateBy(target - place);
}

// Changes the point in place and leaves it as it is if the manipulator, the event or the path is
// missing. The setting has a start value in case the lookup does not fill it.
void ZolDrwAnnotManipAgent::SnapOnGrid(ZolMathPoint2D& point, ZolBaseUnknown* manipulator,
                                       ZolBaseUnknown* event) const
{
  ZOL_CHECK_PTR(manipulator && event && _srPathToAnnotPlane, return );
  ZolQelSnapToolbox::SnapSetting setting = ZolQelSnapToolbox::DraftingContext;
  ZolQelSnapToolbox::GetAnnotSnapSettingContext(_srPathToAnnotPlane, setting);
  const bool isShiftHeld = ZolQelModifierToolbox::ShiftPressed(manipulator, event) == S_OK;
  ZolQelSnapToolbox::SnapOnGridIfNeeded(point, setting, isShiftHeld, _srPathToAnnotPlane);
}

void ZolDrwAnnotManipAgent::TranslateEndManipulate(ZolCommand* manipulator, ZolNotification* notification,
                                                   void* data)
{
  if (_isMovePending) MoveAnnotations(manipulator, notification);  // there was one step only
  ZolExtAnnotManipAgent::TranslateEndManipulate(manipulator, notification, data);
  // The flag is false once a step has come in. One undo step then covers all moved agents,
  // registered after each has ended its manipulation.
  if (!_isFirstEvent) {
    for (ZolDrwAnnotManipAgent* agent : GetMovedAgents()) {
      agent->EndManipulateModel();
      agent->EndMoveManipulators();
    }
    RegisterUndo(UndoCatalog, "AnnotationMove.UndoTitle");
  }
  // Goes over all agents, not only the moved ones, because TranslateBeginManipulate marked them
  // all.
  for (ZolDrwAnnotManipAgent* agent : GetAgents()) {
    agent->_isTranslation = false;
    agent->EndMoveWithLeader();
    agent->_wholeLeaders.clear();
    agent->Update2DBoxManipulator();  // an undo may have come between
    agent->UpdateAllManipulators();
  }
}

// ---- the box, the double arrow and the frame

void ZolDrwAnnotManipAgent::On2DBoxManipAgentNotification(ZolCommand* boxAgent, ZolNotification* notification,
                                                          void* data)
{
  ZolExtAnnotManipAgent::On2DBoxManipAgentNotification(boxAgent, notification, data);
  ZOL_CHECK_PTR(boxAgent && notification, return );
  const Agents agents = GetAgents();
  for (ZolDrwAnnotManipAgent* agent : agents)
    if (agent->_boxAgent)
      ZOL_CHECK_TRUE(SUCCEEDED(agent->_boxAgent->ManipulateModel(boxAgent, notification)), continue);

  const auto* const box = dynamic_cast<ZolQel2DBoxManipAgentNotification*>(notification);
  ZOL_CHECK_PTR(box, return );
  const ZolIDrwEltWithLeader_var element = GetElement();
  // A turn moves the starts of leaders, which no phantom shows.
  if (agents.size() == 1 && box->state == ZolQel2DBoxManipAgentNotification::StateBegin && element &&
      element->GetNumberOfLeaders())
    UsePreview(0);
}

void ZolDrwAnnotManipAgent::DoubleArrow_ModifyModel(double dx, double dy, const ZolMathPoint2D&)
{
  const ZolIDftElementWithLeader_var element = _currentAnnComponent;
  ZOL_CHECK_HANDLER(element, return );
  element->Slide(dx, dy);
  // Marks that this drag has changed the model.
  _isFirstEvent = false;
  ZolDrwAnnotServicesDSA::AnnotationModifyEvent(_currentAnnComponent);
}

void ZolDrwAnnotManipAgent::Scale_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  auto* const handle = dynamic_cast<ZolQelHandle*>(sender);
  ZOL_CHECK_PTR(handle, return );
  ZolMathPoint2D place;
  handle->GetPosition(place);
  SnapOnGrid(place, handle, args);
  ScalingRectUpdate(handle->GetName(), place);
  _isFirstEvent = false;
}

void ZolDrwAnnotManipAgent::Scale_EndDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  ZolExtAnnotManipAgent::Scale_EndDragCB(sender, args);
  // Scale_DragCB clears the flag, so a drag with at least one event gets its undo step.
  if (!_isFirstEvent) RegisterUndo(UndoCatalog, "AnnotationScale.UndoTitle");
}

// ---- points of leaders

/** While its leader is dragged, the annotation must not hide what lies under the cursor. */
static void SetPickable(const ZolI2DGeoVisu_var& visu, int isPickable)
{
  ZolRep* const rep = visu ? visu->GiveRep() : nullptr;
  if (!rep) return;
  // This is a local copy, so the change counts only after it has been written back.
  ZolGraphicAttributeSet attributes = rep->GetGraphicAttributeSet();
  attributes.SetPickable(isPickable);
  rep->SetGraphicAttributeSet(attributes);
}

void ZolDrwAnnotManipAgent::ForgetLeaderTarget()
{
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
  // With an arrow of four points, points 1 and 4 look for a target and 2 and 3 do not. The target
  // then stays null, and Leader_DragCB skips the search for a new one.
  if (!_leader || !(isStart || (arrow && _grabbedLeaderPoint == arrow->GetNumberOfPoints()))) return;

  ZolBaseUnknown_var element;
  arrow ? arrow->GetEndElement(isStart, element) : _leader->GetPointedElement(element);
  if (!element) return;
  _isOnConnector = ZolIDrwConnector_var(element) != nullptr;
  _leaderTarget = element;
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
  ZolBaseUnknown* const view = path ? path->FindElement(ZolIQozView::ClassId()) : nullptr;
  ZOL_CHECK_PTR(view, return true);
  int status = -1;
  // A failed query or a status of 7 and above counts as restricted, as do 0, 3 and 6; 1, 2, 4 and
  // 5 do not.
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDfuDSVToolbox::GetViewUpdateStatus(view, status)) && status < 7, return true);
  return status == 0 || status == 3 || status == 6;
}

static ZolIView_var GetView(const ZolIDrwEltInView_var& element)
{
  ZolIView_var view;
  if (element) element->GetView(view);
  return view;
}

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
  // Emptied before the restriction is checked, so a refused candidate leaves nothing in it while
  // the earlier target stays in force.
  editor->GetPSO()->Empty();
  if (IsUpdateRestricted(picked) && (_isOnConnector || ZolIDrawItem_var(candidate))) return;
  editor->GetPSO()->AddElement(picked);
  _isRetargeted = true;
  _leaderTarget = candidate;
  ZolDrwAnnotationServices::GetProjectingModeOnDimensionFromPath(picked, _projectingMode);
}

void ZolDrwAnnotManipAgent::BeginManipulateLeaderModel()
{
  ZOL_CHECK_HANDLER(_leader, return );
  ZolMathPoint2D start = _leader->GetPoint(_grabbedLeaderPoint);
  if (_converter) _converter->LeafToTop(start);
  _leaderStartPoint = std::make_unique<ZolMathPoint2D>(start);
}

void ZolDrwAnnotManipAgent::Leader_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  auto* const handle = dynamic_cast<ZolQelHandleLeader*>(sender);
  ZOL_NUV_CHECK_PTR(handle, "pHdl", return );
  const auto* const mouse = dynamic_cast<ZolQelMouseEventArgs*>(args);
  ZOL_NUV_CHECK_PTR(mouse, "pMouseEvent", return );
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
  ZOL_CHECK_HANDLER(_leader, return );
  ZolIDrwAssociativePosition_var link;
  _leader->GetAssociativePosition(link);
  ZolBaseUnknown_var linked;
  if (link) link->GetElement(linked);
  if (ZolIDrwConnector_var(linked) && IsUpdateRestricted(_srPathToAnnotPlane)) return;

  // The new link has to exist before MoveWithLeader moves the point. The exchange makes sure that
  // one change of target attaches only once.
  if (std::exchange(_isRetargeted, false)) AttachEnd(link, place);
  MoveWithLeader(handle, args, place, _leader, _grabbedLeaderPoint);
  ZolDrwAnnotServicesDSA::AnnotationModifyEvent(GetElement());
  if (_leaderTarget) SetPickable(GetElement(), 0);  // its representation may be a new one
}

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
    if (FAILED(_leader->CreateAssociativeOrientation(_leaderTarget, _projectingMode)))
      _leader->SetPoint(1, before.GetX(), before.GetY());
  }
}

void ZolDrwAnnotManipAgent::Leader_EndDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  if (_pendingPlace) MoveLeaderPoint(*_pendingPlace, sender, args);  // there was one step only
  ZolExtAnnotManipAgent::Leader_EndDragCB(sender, args);
  if (!_isFirstEvent) RegisterUndo(UndoCatalog, "AnnotationLeaderMove.UndoTitle");
  ForgetLeaderTarget();
}

// ---- tails and anchors of leaders

static bool IsLinked(const ZolIDrwLeader_var& leader)
{
  ZolBaseUnknown_var element;
  return leader && SUCCEEDED(leader->GetPointedElement(element)) && element;
}

void ZolDrwAnnotManipAgent::LeaderTail_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  auto* const handle = dynamic_cast<ZolQelHandleLeader*>(sender);
  ZOL_NUV_CHECK_PTR(handle, "pHdl", return );
  const ZolIDrwLeader_var leader = ZolTake(handle->GetLeader());
  ZOL_NUV_CHECK_HANDLER(leader, "srLeader", return );
  ZolMathPoint2D place;
  handle->GetPosition(place);
  // Point 0 is the tail. Only a failure leads to placing it here; any success code, S_FALSE
  // included, counts as done.
  if (FAILED(MoveWithLeader(handle, args, place, leader, 0))) {
    if (GetDirectManipMove()) SnapOnGrid(place, handle, args);
    leader->SetPoint(0, place.GetX(), place.GetY());
  }
  _isFirstEvent = false;

  const ZolIDrwEltWithLeader_var element = _currentAnnComponent;
  ZOL_CHECK_HANDLER(element, return );
  for (int i = 1; i <= element->GetNumberOfLeaders(); ++i)
    if (IsLinked(element->GetLeader(i))) UpdateState(element->GetLeader(i));
  ZolDrwAnnotServicesDSA::AnnotationModifyEvent(_currentAnnComponent);
  UpdateAllManipulators();
}

void ZolDrwAnnotManipAgent::LeaderAnchor_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs*)
{
  auto* const handle = dynamic_cast<ZolQelHandleLeader*>(sender);
  ZOL_NUV_CHECK_PTR(handle, "pHdl", return );
  const ZolIDrwLeader_var leader = ZolTake(handle->GetLeader());
  ZOL_NUV_CHECK_HANDLER(leader, "srLeader", return );
  ZolMathPoint2D place;
  handle->GetPosition(place);
  const int location = GetNearestLdrAnchorLoc(place);
  // Location 0 means that no anchor was found. Keeping the present anchor does not count as a
  // change, so _isFirstEvent stays as it was.
  if (location && location != leader->GetUsedAnchorLocation()) {
    leader->SetAnchorLocation(location);
    _isFirstEvent = false;
  }
  if (!_currentAnnComponent || IsLinked(leader)) UpdateState(leader);
  if (_currentAnnComponent) ZolDrwAnnotServicesDSA::AnnotationModifyEvent(_currentAnnComponent);
  UpdateAllManipulators();
}
