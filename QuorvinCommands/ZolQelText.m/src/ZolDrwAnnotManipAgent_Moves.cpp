// The annotation moves as a whole, and with it all that is selected.

#include "IDMPoint2D.h"
#include "ZolAssociativeLink.h"
#include "ZolDrwAnnotManipAgent.h"
#include "ZolDrwAnnotServicesDSA.h"
#include "ZolI2DDitto.h"
#include "ZolIDftArrow.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIQozView.h"
#include "ZolISpecObject.h"
#include "ZolManipulator.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQelHandle.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQelSnapToolbox.h"
#include "ZolSO.h"

// ---- which agents take part

ZolDrwAnnotManipAgent::Agents ZolDrwAnnotManipAgent::GetAgents()
{
  // Without a list the agent works alone. With one, members of another type are passed over, so
  // the result can be shorter than the list.
  if (!GetAgentList()) return {this};
  Agents agents;
  for (ZolBaseUnknown* known : *GetAgentList())
    if (auto* const agent = dynamic_cast<ZolDrwAnnotManipAgent*>(known)) agents.push_back(agent);
  return agents;
}

bool ZolDrwAnnotManipAgent::IsOfDimension() const { return ZolIDrwDimDimension_var(GetElement()) != nullptr; }

// The index counts from 1, as the list does. With three translators 1 to 3 give a manipulator,
// while 0 and 4 give null, as does an entry that is no ZolCommand.
ZolCommand* ZolDrwAnnotManipAgent::GetGrabbedTranslator()
{
  const ZolListPtrZolBaseUnknown* const translators = GetTranslationManipulatorList();
  const int index = GetGrabbedManipIndex();
  if (!translators || index < 1 || index > translators->Size()) return nullptr;
  return dynamic_cast<ZolCommand*>((*translators)[index]);
}

// A grabbed translator named other than RepTranslator moves this agent alone. With RepTranslator,
// or with none grabbed, the group is taken. Dimensions and agents that do not move as a whole are
// then dropped, so the result may be empty and need not contain this agent.
ZolDrwAnnotManipAgent::Agents ZolDrwAnnotManipAgent::GetMovedAgents()
{
  const ZolCommand* const grabbed = GetGrabbedTranslator();
  Agents agents = grabbed && grabbed->GetName() != RepTranslator ? Agents{this} : GetAgents();
  std::erase_if(
      agents, [](ZolDrwAnnotManipAgent* agent) { return agent->IsOfDimension() || !agent->MovesAsWhole(); });
  return agents;
}

bool ZolDrwAnnotManipAgent::MovesAsWhole() const
{
  // An agent without translators still counts as movable while _unseen is awaited. After that an
  // empty or missing list keeps it out of the move.
  const ZolListPtrZolBaseUnknown* const translators = GetTranslationManipulatorList();
  return _unseen.AreAwaited() || (translators && translators->Size());
}

// The agent whose move the others copy. It reads _isLinked, so BeginManipulateModel must have run
// on the moved agents before.
ZolDrwAnnotManipAgent* ZolDrwAnnotManipAgent::FindLeadingAgent()
{
  Agents agents = GetMovedAgents();
  // This agent goes to the front and the others keep their order: A, this, C becomes this, A, C.
  // So this one leads unless it is linked to another, and then A is asked next. When all are
  // linked, the result is null.
  std::stable_partition(agents.begin(), agents.end(), [this](auto* agent) { return agent == this; });
  const auto leading =
      std::find_if(agents.begin(), agents.end(), [](const auto* agent) { return !agent->_isLinked; });
  return leading == agents.end() ? nullptr : *leading;
}

void ZolDrwAnnotManipAgent::InitializeManipulation(ZolBaseUnknown*, ZolBaseUnknown*)
{
  // Stays true until a step changes something. The ends of a translation and of a scaling read it
  // and register no undo while it is set.
  _isFirstEvent = true;
  const ZolMathTransformation2D identity;
  for (ZolDrwAnnotManipAgent* agent : GetAgents()) {
    ZOL_CHECK_TRUE(!agent->IsOfDimension(), continue);
    // The steps of a drag are multiplied onto this move, so a remainder of the last drag would
    // shift the next one.
    agent->SetCurMove(&identity);
  }
}

// ---- translation

void ZolDrwAnnotManipAgent::TranslateBeginManipulate(ZolCommand* manipulator, ZolNotification* notification,
                                                     void* data)
{
  ZolExtAnnotManipAgent::TranslateBeginManipulate(manipulator, notification, data);
  for (ZolDrwAnnotManipAgent* agent : GetAgents()) {
    // ManipulateModel asks each agent for its own grabbed translator, and without this index an
    // agent whose handles are there would refuse to move.
    agent->SetGrabbedManipIndex(GetGrabbedManipIndex());
    agent->SetDirectManipMove(1);
    agent->_isTranslation = true;
  }
}

// Adds the step to the move of each agent taking part. The first step only prepares the agents;
// from the second on the annotations move by the sum. With steps of 5 and 3 along x nothing moves
// at first, and then the annotations go 8 from their reference points.
void ZolDrwAnnotManipAgent::TranslateManipulate(ZolCommand* manipulator, ZolNotification* notification, void*)
{
  const auto step = ZolTake(static_cast<ZolTransformation2DNotification*>(
      manipulator->SendCommandSpecificObject(ZolTransformation2DNotification::ClassName(), notification)));
  ZOL_ENSURE_PTR(step);
  const Agents agents = GetMovedAgents();
  for (ZolDrwAnnotManipAgent* agent : agents) {
    // A move is applied as move * point, so the factor on the left, the new step, acts after what
    // has been gathered so far.
    const ZolMathTransformation2D move = step->GetTransformation() * agent->GetMove();
    agent->SetCurMove(&move);
  }
  // True after the first step only. If no second one comes, TranslateEndManipulate sees it and
  // makes up for the move.
  _isMovePending = std::exchange(_isFirstEvent, false);
  if (!_isMovePending) return MoveAnnotations(manipulator, notification);
  // This must end for all the agents before a leading one is sought, because BeginManipulateModel
  // sets _isLinked. It also notes the places while nothing has moved yet.
  for (ZolDrwAnnotManipAgent* agent : agents) {
    if (agent != this) agent->BeginMoveManipulators();
    agent->BeginManipulateModel();
  }
  ZolDrwAnnotManipAgent* const leading = FindLeadingAgent();
  // Only the leading agent comes to MoveWithLeader, by way of PositionAnnotation, so no other
  // needs to be prepared for it.
  if (leading && leading != this) leading->BeginMoveWithLeader(leading->GetElement());
}

// The leading agent goes first and may snap; what it really moved is then handed to the others,
// and the whole leaders follow last. It reads the reference points, so BeginManipulateModel must
// have come before.
void ZolDrwAnnotManipAgent::MoveAnnotations(ZolCommand* manipulator, ZolNotification* notification)
{
  _isMovePending = false;
  ZolDrwAnnotManipAgent* const origin = FindLeadingAgent();
  // Nothing is left to move, or each moved agent hangs on another one.
  if (!origin) return;
  // This one snaps, and the others move by the same amount.
  ZolMathTransformation2D move = origin->GetMove();
  origin->ManipulateModel(&move, manipulator, notification, origin);
  // If 10 along x was asked and the annotation snapped to 12, the others get 12. The difference is
  // taken on the sheet, since each agent may have its own converter. Without an annotation
  // component ManipulateModel moves nothing, and the move stays as asked.
  if (origin->_currentAnnComponent)
    move = ZolMathTransformation2D(origin->GetPlaceOnSheet() - *origin->_referencePoint);
  const Agents agents = GetMovedAgents();
  for (ZolDrwAnnotManipAgent* agent : agents)
    if (agent != origin) agent->ManipulateModel(&move, manipulator, notification, origin);
  // Now that all the annotations have moved at which they may point.
  for (ZolDrwAnnotManipAgent* agent : agents) agent->MoveWholeLeaders(move);
  for (ZolDrwAnnotManipAgent* agent : agents) agent->DrawFrameAgain();
}

/** The handles of what moves along hide, as those of the dragged annotation do. With a group of agents they have heard of it
 * already. */
void ZolDrwAnnotManipAgent::BeginMoveManipulators()
{
  // Remembered, so that EndMoveManipulators sends the end only where a beginning was sent, and
  // only once, even if the conditions have changed by then.
  _isCarried = !_outerObservable && !_unseen.AreAwaited();
  if (_isCarried) _ownObservable->BeginManipulate(this);
}

void ZolDrwAnnotManipAgent::EndMoveManipulators()
{
  if (std::exchange(_isCarried, false)) _ownObservable->EndManipulate(this, nullptr);
}

/** Whether one of the other annotations that move carries this one along. */
bool ZolDrwAnnotManipAgent::FollowsAnotherAgent()
{
  const ZolIDrwEltWithLeader_var own = GetElement();
  ZolBaseUnknown_var associated;
  // What is associated with nothing cannot be carried along, and the search through the group is
  // spared.
  if (!own || FAILED(own->IsAssociated(associated)) || !associated) return false;
  const Agents agents = GetAgents();
  return std::any_of(agents.begin(), agents.end(), [this](ZolDrwAnnotManipAgent* agent) {
    const ZolIDrwEltWithLeader_var other = agent->GetElement();
    return other && other != GetElement() && !agent->IsOfDimension() &&
           IsLinkedWithAssocElt(other, GetElement()) > 0;
  });
}

// Notes where everything is at the start of the drag. Later moves are reckoned from these places
// and not from the last step, so they must not be renewed during the drag.
void ZolDrwAnnotManipAgent::BeginManipulateModel()
{
  FollowPlace();
  _isLinked = FollowsAnotherAgent();
  _stickyOffset.reset();
  _referencePoint = GetPlaceOnSheet();
  _wholeLeaders.clear();
  // An arrow is a leader itself and moves by its own points. For anything else the leaders that
  // hang on the annotation are searched.
  if (ZolIDftArrow_var(GetElement()))
    AddWholeLeader(GetElement());
  else
    FindWholeLeaders(_currentAnnComponent);
}

// The place in the coordinates of the view: the position of the annotation, or the middle of an
// arrow, so that ends at (0, 0) and (10, 4) give (5, 2). For another leader it is the shift of its
// parent ditto, held in the last two of the six values. If none applies, it is the origin.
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

ZolMathPoint2D ZolDrwAnnotManipAgent::GetPlaceOnSheet() const
{
  ZolMathPoint2D place = GetPlace();
  // Without a converter the place counts as one on the sheet already.
  if (_converter) _converter->LeafToTop(place);
  return place;
}

void ZolDrwAnnotManipAgent::AddWholeLeader(const ZolIDrwLeader_var& leader)
{
  std::vector<ZolMathPoint2D> points;
  // Leader points count from 1 and the vector from 0, so point i is kept at i - 1.
  // MoveWholeLeaders relies on this.
  for (int i = 1; i <= leader->GetNumberOfPoints(); ++i) points.push_back(leader->GetPoint(i));
  _wholeLeaders.emplace_back(leader, points);
}

void ZolDrwAnnotManipAgent::FindWholeLeaders(const ZolIDrwEltWithLeader_var& element)
{
  for (int i = 1; element && i <= element->GetNumberOfLeaders(); ++i) {
    const ZolIDrwLeader_var leader = element->GetLeader(i);
    ZOL_CHECK_HANDLER(leader, continue);
    // Starts at 0, so a leader that gives no answer is left out.
    unsigned char movesWhole = 0;
    leader->GetMoveType(movesWhole);
    if (movesWhole) AddWholeLeader(leader);
    // Leaders may hang on leaders. The search goes on below one that does not move whole itself,
    // and ends where the element has no leaders or cannot carry them.
    FindWholeLeaders(leader);
  }
}

void ZolDrwAnnotManipAgent::UpdateState(const ZolISpecObject_var& leader)
{
  if (leader) leader->UpdateState();
}

void ZolDrwAnnotManipAgent::MoveWholeLeaders(const ZolMathTransformation2D& move)
{
  if (_wholeLeaders.empty()) return;
  ZolMathPoint2D from = *_referencePoint, to = move * from;
  // Both ends are converted before they are subtracted: an offset of the converter cancels out,
  // while a scale or a turn stays in the difference.
  if (_converter) {
    _converter->TopToLeaf(from);
    _converter->TopToLeaf(to);
  }
  // Each point goes from where it was: the element on which it hangs may have taken it along already. The free end
  // comes last, because the links keep what it then is.
  for (const auto& [leader, points] : _wholeLeaders) {
    if (leader->IsNull()) continue;  // an undo has come between
    for (std::size_t i = points.size(); i > 0; --i) {
      // Reckoned from the noted point, so repeated calls do not add up: with totals of 5 and then
      // 8, a point at 3 goes to 8 and then to 11.
      const ZolMathPoint2D place = points[i - 1] + (to - from);
      leader->SetPoint(static_cast<int>(i), place.GetX(), place.GetY());
    }
    UpdateState(leader);
  }
}

void ZolDrwAnnotManipAgent::ManipulateModel(const ZolMathTransformation2D* move, ZolCommand* manipulator,
                                            ZolNotification* notification, ZolExtAnnotManipAgent* origin)
{
  // Moves nothing before BeginManipulateModel has noted the reference point, nor when this agent
  // has no translator at the grabbed index, unless its handles are still awaited.
  if (!move || !_referencePoint || (!_unseen.AreAwaited() && !GetGrabbedTranslator())) return;
  // A linked annotation is taken along by the one on which it hangs; moved here too, it would go
  // twice as far.
  if (!_currentAnnComponent || _isLinked) return;
  ZolMathPoint2D target = *move * *_referencePoint;
  if (_converter) _converter->TopToLeaf(target);
  // The leading agent alone may snap. The others go exactly to their target, or the distances
  // within the group would change.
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
  for (int i = 0; picked && i < picked->GetSize(); ++i) {
    const auto* const path = dynamic_cast<ZolPathElement*>((*picked)[i]);
    if (!path) continue;
    const IDMPoint2D_var point = path->GetLeafElement();
    // Relies on the order of the pick: the first path that ends in something else closes the
    // search.
    if (!point) break;  // points come first
    ZOL_CHECK_PTR(_srPathToAnnotPlane, break);
    ZolBaseUnknown* const view = _srPathToAnnotPlane->FindElement(ZolIQozView::ClassId());
    ZOL_CHECK_PTR(view, break);
    double place[2] = {};
    // Points of another view are skipped, as their coordinates are not those of the annotation. Of
    // several that fit, the last one counts.
    if (path->FindElement(view) && SUCCEEDED(point->GetCoordinates(place))) found = ZolMathPoint2D(place);
  }
  return found;
}

void ZolDrwAnnotManipAgent::PositionAnnotation(ZolMathPoint2D target, ZolCommand* manipulator,
                                               ZolNotification* notification)
{
  // The element on whose hot point it lies, or its leaders, may have a say.
  const std::optional<ZolMathPoint2D> picked = FindPickedPoint(manipulator, notification);
  ZolBaseUnknown_var annotation = _currentAnnComponent;
  // Hot points come first, then a leader if no point lies under the cursor, then that point, and
  // the grid last. S_OK means that the annotation has been dealt with.
  if (SnapForHotPoints(manipulator, notification, annotation) == S_OK ||
      (!picked && MoveWithLeader(manipulator, notification, target, annotation, 0) == S_OK))
    return;

  const ZolMathPoint2D place = GetPlace();
  if (picked) {
    const ZolMathVector2D jump = *picked - place;
    // While the cursor rests on the point the next jump is zero, and must not overwrite the offset
    // of the one that led there.
    if (!_stickyOffset || jump.Norm() > 0) _stickyOffset = jump;
    return TranslateBy(jump);
  }
  if (_stickyOffset) {
    // It stays on the point until the drag leads away from where it was before its jump.
    const ZolMathVector2D asked = target - place, away = asked + *_stickyOffset;
    // With a jump from 0 to 10 the offset is 10. A target of 3 gives asked = -7 and away = 3, so
    // with a handle size of 5 it stays. A target of 8 gives away = 8, and it leaves for 8. The
    // larger of the two axes decides.
    if (std::max(std::abs(away.GetX()), std::abs(away.GetY())) <= _handleRefSize) return;
    _stickyOffset.reset();
    return TranslateBy(asked);
  }
  // TranslateBeginManipulate sets this flag, so a translation that starts there snaps to the grid.
  if (GetDirectManipMove()) SnapOnGrid(target, manipulator, notification);
  TranslateBy(target - place);
}

void ZolDrwAnnotManipAgent::SnapOnGrid(ZolMathPoint2D& point, ZolBaseUnknown* manipulator,
                                       ZolBaseUnknown* event) const
{
  ZOL_ENSURE_PTR(manipulator && event && _srPathToAnnotPlane);
  // Stands if the call below sets no other.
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
  // Still set when the drag ended without a step; then there is nothing to close and no undo to
  // register.
  if (!_isFirstEvent) {
    for (ZolDrwAnnotManipAgent* agent : GetMovedAgents()) {
      agent->EndManipulateModel();
      agent->EndMoveManipulators();
    }
    RegisterUndo(UndoCatalog, "AnnotationMove.UndoTitle");
  }
  // Here the whole group is meant and not only what moved, because TranslateBeginManipulate marked
  // the whole group.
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
  ZOL_ENSURE_PTR(boxAgent && notification);
  const Agents agents = GetAgents();
  // Made for the whole group before the first box agent hears of the notification.
  for (ZolDrwAnnotManipAgent* agent : agents) agent->_unseen.Make();
  for (ZolDrwAnnotManipAgent* agent : agents)
    if (agent->_boxAgent)
      ZOL_CHECK_TRUE(SUCCEEDED(agent->_boxAgent->ManipulateModel(boxAgent, notification)), continue);

  const auto* const box = dynamic_cast<ZolQel2DBoxManipAgentNotification*>(notification);
  ZOL_ENSURE_PTR(box);
  const ZolIDrwEltWithLeader_var element = GetElement();
  // A turn moves the starts of leaders, which no phantom shows.
  if (agents.size() == 1 && box->state == ZolQel2DBoxManipAgentNotification::StateBegin && element &&
      element->GetNumberOfLeaders())
    UsePreview(0);
}

void ZolDrwAnnotManipAgent::DoubleArrow_ModifyModel(double dx, double dy, const ZolMathPoint2D&)
{
  const ZolIDftElementWithLeader_var element = _currentAnnComponent;
  ZOL_ENSURE_HANDLER(element);
  element->Slide(dx, dy);
  // Marks that the model has changed, as a step of a translation does.
  _isFirstEvent = false;
  ZolDrwAnnotServicesDSA::AnnotationModifyEvent(_currentAnnComponent);
}

void ZolDrwAnnotManipAgent::Scale_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  auto* const handle = dynamic_cast<ZolQelHandle*>(sender);
  ZOL_ENSURE_PTR(handle);
  ZolMathPoint2D place;
  handle->GetPosition(place);
  // The handle and its arguments take the place of manipulator and event, from which the state of
  // the Shift key is read.
  SnapOnGrid(place, handle, args);
  ScalingRectUpdate(handle->GetName(), place);
  // Tells Scale_EndDragCB that there is something to undo; a press without a drag leaves no undo
  // step.
  _isFirstEvent = false;
}

void ZolDrwAnnotManipAgent::Scale_EndDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  FollowPlace();
  ZolExtAnnotManipAgent::Scale_EndDragCB(sender, args);
  if (!_isFirstEvent) RegisterUndo(UndoCatalog, "AnnotationScale.UndoTitle");
}
