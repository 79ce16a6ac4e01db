/*
 * Gives an annotation or leader its handles and keeps them in step with the model, with undo and
 * with the place of its view. The handles are made in the constructor or, for a selection, may
 * wait in _unseen until MakeAwaitedHandles is called. Model events lead to FollowElement, at once
 * or, during an undo or redo, a single time at its end. Handles are placed on the sheet while the
 * annotation has view coordinates, so _converter stands between them; FollowPlace renews it once a
 * father event has marked the place as outdated.
 */
#include "ZolDrwAnnotManipAgent.h"

#include "ZolAfrUndoServices.h"
#include "ZolAnnotationCorners.h"
#include "ZolDftAnnotationToolBox.h"
#include "ZolDrwAnnotMenuHandle.h"
#include "ZolDrwHandleMultiSelect.h"
#include "ZolDrwTextNotifications.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolGetEnv.h"
#include "ZolI2DDitto.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftArrow.h"
#include "ZolIDrwCallout.h"
#include "ZolIDrwTable.h"
#include "ZolIGraphicProperties.h"
#include "ZolIModelEvents.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIQelPlane.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolISpecObject.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQelAnchorPointManager.h"
#include "ZolQelAnnot2DBoxManipulatableProxy.h"
#include "ZolQelHdlVisibilityLimitsBox.h"
#include "ZolQelLeaderSnapPreview.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQelPositioningManager.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozCoordConverterBrokenView.h"

ZOL_REGISTER(ZolDrwAnnotManipAgent, Implementation, ZolExtAnnotManipAgent, "ZolNull");

// ---- construction

static ZolVar<ZolISpecObject> FindFather(const ZolISpecObject_var& element)
{
  return element ? ZolTake(element->GetFather()) : nullptr;
}

// This way the handles are made at once, whether they are in sight or not.
ZolDrwAnnotManipAgent::ZolDrwAnnotManipAgent(ZolPathElement* path, ZolBaseUnknown* annotation,
                                             ManipulationMode mode, UndoMode undoMode)
    : ZolDrwAnnotManipAgent(path, annotation, mode, undoMode, Now)
{}

ZolDrwAnnotManipAgent* ZolDrwAnnotManipAgent::CreateForSelection(ZolPathElement* path,
                                                                 ZolBaseUnknown* annotation)
{
  auto* const agent = new ZolDrwAnnotManipAgent(path, annotation, OfSelection, GlobalUndo, WhenSeen);
  // Build needs the handles to exist. If they are still awaited, MakeAwaitedHandles calls it
  // later.
  if (!agent->_unseen.AreAwaited()) agent->Build();
  return agent;
}

ZolDrwAnnotManipAgent::ZolDrwAnnotManipAgent(ZolPathElement* path, ZolBaseUnknown* annotation,
                                             ManipulationMode mode, UndoMode undoMode, HandleTime time)
    : ZolExtAnnotManipAgent(path, annotation, mode, undoMode, InPlane)
{
  ZolPathElement* viewPath = nullptr;
  ComputeViewPath(path, viewPath);
  _srPathToAnnotPlane = ZolTake(viewPath);
  // Without a plane above the annotation there is no view to work in, and the agent stays without
  // handles or subscriptions.
  if (!_srPathToAnnotPlane) return;
  const ZolISpecObject_var father = FindFather(annotation);
  ZOL_ENSURE_HANDLER(father);
  // Their annotations are changed through them.
  if (ZolI2DDitto_var(father) || ZolIDrwTable_var(father)) return;
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZOL_ENSURE_PTR(layout && layout->GetCurrentWindow() && layout->GetCurrentWindow()->GetViewer());
  layout->GetCurrentWindow()->GetViewer()->DoPickNextTime();

  _currentAnnComponent = annotation;
  // What is not an annotation component is taken as a leader. Later code relies on this: a null
  // _currentAnnComponent means that the agent handles a leader.
  if (!_currentAnnComponent) _leader = annotation;
  UpdateCoordConverter();
  const ZolMathTransformation2D identity;
  SetCurMove(&identity);
  _translators = std::make_unique<ZolListPtrZolBaseUnknown>();
  // Await is asked last, so a leader, or an agent made with Now, never starts to wait.
  const bool areAwaited = time == WhenSeen && _currentAnnComponent && _unseen.Await(_settingsLocation);
  if (!areAwaited && !MakeHandles()) return;

  // The model is followed even while the handles are awaited, because the annotation may move or
  // vanish meanwhile. Undo is followed once there are handles; MakeAwaitedHandles subscribes to it
  // then.
  FollowModel(father);
  if (!areAwaited) FollowUndo();
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQeuEditorToolbox::PutElemInEditorSO(
      ZolFrmEditor::GetCurrentEditor(), path, annotation, ZolQeuEditorToolbox::HighlightedSet,
      ZolQeuEditorToolbox::Remove)));
}

// The translator comes first, as its failure means that no other handle is made.
// UpdateManipulators runs when the whole set is there.
bool ZolDrwAnnotManipAgent::MakeHandles()
{
  if (!AddRepTranslator()) return false;
  Add2DBoxManipulator();
  AddHandles();
  UpdateManipulators();
  return true;
}

// ---- handles that are not needed yet

ZolUnseenHandles::Place ZolDrwAnnotManipAgent::FindHandlePlace()
{
  // An event may have outdated the converter since the last call, and the points below are taken
  // through it.
  FollowPlace();
  const ZolAnnotationCorners corners(_currentAnnComponent);
  const ZolMathPoint2D& corner = corners.bottomLeft;
  const ZolMathVector2D width = corners.GetWidth(), height = corners.GetHeight();
  const std::vector<LeaderPoint> leaderPoints = FindLeaderPoints(GetElement());
  const ZolIGraphicProperties_var look = GetElement();
  ZolUnseenHandles::Place place;
  // The frame's corners go around from the bottom left and must stay the first four points: the
  // limits below read the width between points 0 and 1 and the height between 0 and 3. Leader
  // points are appended after them.
  place.points = {corner, corner + width, corner + width + height, corner + height};
  // An element without graphic properties counts as having a frame.
  place.hasFrame = !look || look->GetShowMode() == 1;
  for (const auto& [leader, number] : leaderPoints) place.points.push_back(leader->GetPoint(number));
  if (_converter)
    for (ZolMathPoint2D& point : place.points) _converter->LeafToTop(point);

  // Some handles of leaders and of symbols are drawn at any size, and so are pictures and widgets.
  const bool hasLimits = leaderPoints.empty() && !ZolIAnn2DSymbol_var(GetElement()) &&
                         !ZolGetEnv("Zol_NHS_LA") && !ZolGetEnv("Zol_NHV_LA");
  // The points are already on the sheet here, so the limits go by the size as drawn: a frame of 30
  // by 10 in a view at scale 2 is measured as 60 by 20.
  if (hasLimits)
    place.limits = ZolQelHdlVisibilityLimitsBoxText(place.points[0].DistanceTo(place.points[1]),
                                                    place.points[0].DistanceTo(place.points[3]))
                       .GetHdlVisibilityLimits(ZolDrwHandleCenter);
  return place;
}

// Catches up on what the constructor put off. The place is renewed first, since the father may
// have changed during the wait and the new handles are positioned through the converter.
void ZolDrwAnnotManipAgent::MakeAwaitedHandles()
{
  FollowPlace();
  FollowUndo();
  if (MakeHandles()) Build();
}

// ---- by itself

bool ZolDrwAnnotManipAgent::AddRepTranslator()
{
  // Having nothing to translate is no failure: true is returned for a leader that is no arrow, for
  // an annotation outside selection mode, and for an element without a 2D representation. False is
  // left for a translator that is no handle.
  if (!(_currentAnnComponent && _mode == OfSelection) && !ZolIDftArrow_var(_leader)) return true;
  const ZolI2DGeoVisu_var visu = GetElement();
  auto* const rep = visu ? dynamic_cast<Zol2DRep*>(visu->GiveRep()) : nullptr;
  if (!rep) return true;
  ZolCommand* const translator = ZolDrwHandleMultiSelect::CreateDrwHandleMultiSelect(
      this, RepTranslator, _ownObservable, 2, Zol2DManipulator::InPlane, _settingsLocation, rep);
  const ZolIQelHandle_var handle = translator;
  ZOL_CHECK_HANDLER(handle, return false);
  handle->SetHandleActionOnCB(ZolIQelHandle::NeverHides | ZolIQelHandle::StaysQuiet);
  AddTranslationManipulator(translator);
  return true;
}

void ZolDrwAnnotManipAgent::UpdateCoordConverter()
{
  // Cleared first, so that a failed check leaves no converter of a former place. The code that
  // places handles tests for null and then uses the coordinates unconverted.
  _converter = nullptr;
  ZOL_ENSURE_PTR(_srPathToAnnotPlane);
  const ZolISpecObject_var father = FindFather(GetElement());
  ZOL_ENSURE_HANDLER(father);
  // The text of a callout can be shifted by a broken view. The result is compared with S_OK
  // itself, so another success code such as S_FALSE counts as not shifted.
  const bool isMovedByBreak = ZolIDrwCallout_var(father) && GetCalloutTextTranslationInBrokenView(
                                                                GetElement(), _localTransformation) == S_OK;
  // The shift is passed by address, which is why it is held in a member and not in a local
  // variable.
  SetCoordConverter(std::make_unique<ZolQozCoordConverterBrokenView>(
      *_srPathToAnnotPlane, isMovedByBreak ? &_localTransformation : nullptr));
}

// ---- life with the model

void ZolDrwAnnotManipAgent::FollowModel(const ZolISpecObject_var& father)
{
  const ZolIModelEvents_var own = GetElement(), ofFather = father;
  ZOL_ENSURE_HANDLER(own && ofFather);
  const auto follow = [this](ZolNotificationDispatcher* dispatcher, auto reaction) {
    // RemoveModelEventsCallback unsubscribes from what is noted in this list, so a dispatcher
    // followed without being noted would keep its callback.
    _publishers.emplace_back(dispatcher);
    AddCallback(dispatcher, ZolNotificationDispatcher::GetConnexion(), reaction);
  };
  // What lies in a label or on a leader changes with its brothers; in a view they are thousands of others.
  if (ZolIQelPlane_var(father)) {
    follow(own->GetDispatcher(), &ZolDrwAnnotManipAgent::OnModelEvent);
    follow(ofFather->GetOwnDispatcher(), &ZolDrwAnnotManipAgent::OnFatherEvent);
  } else {
    // One subscription to the father brings the events of the element and its brothers alike. Each
    // of them therefore marks the place as outdated too.
    follow(ofFather->GetDispatcher(), &ZolDrwAnnotManipAgent::OnFatherEvent);
  }
}

void ZolDrwAnnotManipAgent::FollowUndo()
{
  ZolCallbackManager* const undo = ZolAfrGetUIUndoRedoCallbackManager();
  for (const char* event : {ZolBeforeUndoNotif::ClassName(), ZolBeforeRedoNotif::ClassName()})
    AddCallback(undo, event, &ZolDrwAnnotManipAgent::OnBeforeUndoRedo);
  for (const char* event : {ZolAfterUndoNotif::ClassName(), ZolAfterRedoNotif::ClassName()})
    AddCallback(undo, event, &ZolDrwAnnotManipAgent::OnAfterUndoRedo);
}

void ZolDrwAnnotManipAgent::RemoveModelEventsCallback()
{
  // The list is emptied as it is read, so the destructor can call this again after FollowElement
  // has already done so.
  for (const ZolBaseUnknown_WR& publisher : std::exchange(_publishers, {}))
    RemoveSubscriberCallbacks(publisher.Get());
  RemoveSubscriberCallbacks(ZolAfrGetUIUndoRedoCallbackManager());
}

void ZolDrwAnnotManipAgent::OnFatherEvent(const char* event, void* publisher, ZolNotification* notification,
                                          void* data, int callback)
{
  // Set before the event is passed on, because FollowElement may renew the place in the same call.
  // During a drag it does not, and the mark stays until FollowPlace next runs.
  _isPlaceOutdated = true;
  OnModelEvent(event, publisher, notification, data, callback);
}

void ZolDrwAnnotManipAgent::OnModelEvent(const char*, void*, ZolNotification* notification, void*, int)
{
  if (notification->IsAKindOf(ZolDrwSubStringSelectionChange::ClassName())) return;
  // An undo tells of each restored object by itself: the handles follow once, when all have been told.
  if (_isRestoring)
    _isOutdated = true;
  else
    FollowElement();
}

void ZolDrwAnnotManipAgent::OnBeforeUndoRedo(const char*, void*, ZolNotification*, void*, int)
{
  _isRestoring = true;
}

void ZolDrwAnnotManipAgent::OnAfterUndoRedo(const char*, void*, ZolNotification*, void*, int)
{
  _isRestoring = false;
  // However many objects were restored, the handles follow once, and not at all if no event came
  // in between.
  if (std::exchange(_isOutdated, false)) FollowElement();
  // A scaling under way had begun from a state that the undo or redo may have replaced, so it
  // begins again from the present one, unless the element is gone.
  if (IsScaling() && !GetElement()->IsNull()) BeginScalingAgain();
}

// An element that no longer exists ends the subscriptions. Handles still awaited are left to
// _unseen. While a drag is under way just the leaders follow, so that the handle being dragged is
// not updated under the mouse. Otherwise the place is renewed first, because the updates after it
// position the handles through the converter.
void ZolDrwAnnotManipAgent::FollowElement()
{
  if (GetElement()->IsNull()) return RemoveModelEventsCallback();
  if (_unseen.Follow()) return;
  if (IsTranslation() || IsScaling() || IsLeaderManip() || Is2DBoxManipulation()) return FollowLeaders();
  FollowPlace();
  Update2DBoxManipulator();
  UpdateScaleManipulators();
  RefreshLeadersRelatedManipulators();
  _undoMode == LocalUndo ? RefreshLeadersManipulators() : UpdateLeaderManipulators();
  UpdateMovableDatumManipulator();
  UpdateManipulators();
}

void ZolDrwAnnotManipAgent::FollowPlace()
{
  if (!std::exchange(_isPlaceOutdated, false)) return;
  UpdateCoordConverter();
  // The box agent and its proxy hold bare pointers to the converter, and the one they knew has
  // just been destroyed. They must get the new one before the box is updated.
  SetBoxCoordConverter();
  Update2DBoxManipulator();
}

ZolDrwAnnotManipAgent::~ZolDrwAnnotManipAgent()
{
  ForgetLeaderTarget();
  RemoveHandles();
  RemoveModelEventsCallback();
}

void ZolDrwAnnotManipAgent::RequestDelayedDestruction()
{
  // Now, for a command that begins in this turn may need them for what it makes.
  ZolQelPositioningManager::End();
  // An agent that is about to go must not have its handles made after all.
  _unseen.StopWaiting();
  if (_mode != InCommand) ZolQelAnchorPointManager::DeleteManager();
  ZolExtAnnotManipAgent::RequestDelayedDestruction();
}

// ---- where the annotation is

void ZolDrwAnnotManipAgent::ComputeViewPath(ZolPathElement* path, ZolPathElement*& viewPath)
{
  // Null from the start, so that each failed check below tells the constructor that there is no
  // view.
  viewPath = nullptr;
  ZOL_ENSURE_PTR(path);
  ZolBaseUnknown* const element = GetElement();
  ZOL_ENSURE_PTR(element);
  const auto above = ZolTake(path->GetPathAbove(element));
  ZOL_ENSURE_PTR(above->FindElement(ZolIQelPlane::ClassId()));
  // The clone passes to the caller, who has to release it; the constructor does so through
  // ZolTake.
  viewPath = above->Clone();
}

ZolPathElement* ZolDrwAnnotManipAgent::GetAnnotationPath()
{
  const ZolIQozBuildPathFromView_var element = GetElement();
  if (!element || !_srPathToAnnotPlane) return nullptr;
  ZolVar<ZolPathElement> path = ZolTake(_srPathToAnnotPlane->GetSubPath(ZolIAnnBaseFactory::ClassName()));
  if (!path) return nullptr;
  element->BuildPathFromView(path);
  // The local variable releases its own reference on return. This one is for the caller, who must
  // release it.
  path->AddRef();
  return path;
}

ZolIQelContextSpecific_var ZolDrwAnnotManipAgent::GetContextSpecific()
{
  ZOL_CHECK_PTR(_srPathToAnnotPlane, return nullptr);
  return _srPathToAnnotPlane->FindElement(ZolIQelContextSpecific::ClassId());
}

// Gives degrees. Without an orientation reference the turn of the view, which is computed in
// radians, is taken off: an annotation at 90 degrees in a view turned by pi/6 gives 60. With a
// reference the angle is returned as it stands, and a failure gives 0.
double ZolDrwAnnotManipAgent::GetAnnotationAngle()
{
  ZOL_CHECK_HANDLER(_currentAnnComponent, return 0);
  const double angle = _currentAnnComponent->GetAngle();
  if (_currentAnnComponent->GetOrientationReference()) return angle;
  double ofView = 0;
  ZOL_CHECK_TRUE(
      SUCCEEDED(ZolQelPathElementToolbox::ComputeAngleFromPathElement(_srPathToAnnotPlane, ofView)),
      return 0);
  return angle - ofView * ZolRadianToDegree;
}

double ZolDrwAnnotManipAgent::GetViewScale()
{
  double scale = 1;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQelPathElementToolbox::ComputeScaleFromPathElement(_srPathToAnnotPlane, scale)),
                 return 1);
  return scale;
}

// Turns a length on the sheet into one in the view: 10 at scale 2 becomes 5. A scale that is not
// positive leaves the length as it is, which also avoids a division by zero.
double ZolDrwAnnotManipAgent::ScaleLengthToView(const double& length)
{
  const double scale = GetViewScale();
  ZOL_CHECK_TRUE(scale > 0, return length);
  return length / scale;
}

HRESULT ZolDrwAnnotManipAgent::GetIndicationPoint(ZolCommand* command, ZolNotification* notification,
                                                  ZolMathPoint2D& point)
{
  ZOL_CHECK_PTR(command && notification, return E_UNEXPECTED);
  const auto indication =
      ZolTake(static_cast<Zol2DIndication*>(command->SendObject(Zol2DIndication::ClassName(), notification)));
  ZOL_CHECK_PTR(indication, return E_UNEXPECTED);
  point = indication->GetPoint();
  ZolPathElement active;
  // The indicated point belongs to the active view, which need not be the annotation's. It
  // therefore goes up to the sheet through the one and down again through the other.
  ZolQeuEditorToolbox::GetActiveWorkingViewPath(ZolFrmEditor::GetCurrentEditor(), active);
  ZolQozCoordConverter(&active).LeafToTop(point);
  if (_converter) _converter->TopToLeaf(point);
  return S_OK;
}

// ---- handles

void ZolDrwAnnotManipAgent::AddTranslationManipulator(ZolCommand* manipulator)
{
  ZolExtAnnotManipAgent::AddTranslationManipulator(manipulator);
  if (!manipulator) return;
  typedef ZolDrwAnnotManipAgent Agent;
  React<Agent>(manipulator, {.enter = &Agent::ForwardToFather,
                             .leave = &Agent::ForwardToFather,
                             .press = &Agent::ActivateTranslator});
  // The cursor reactions are for the translator made by AddRepTranslator, which is told by its
  // name; a negative Find means that the name does not contain it.
  if (manipulator->GetName().Find(RepTranslator) < 0) return;
  React<Agent>(manipulator, {.cursor = &Agent::SetMoveWithMouseCursor,
                             .leave = &Agent::ResetCursor,
                             .endContext = &Agent::ResetCursor});
}

void ZolDrwAnnotManipAgent::RemoveTranslationManipulator(ZolCommand* manipulator)
{
  ZolExtAnnotManipAgent::RemoveTranslationManipulator(manipulator);
  DeleteManipulator(manipulator);  // with what this agent has subscribed to
}

void ZolDrwAnnotManipAgent::ForwardToFather(ZolCommand*, ZolNotification* notification, void*)
{
  SendNotification(GetFather(), notification);
}

void ZolDrwAnnotManipAgent::ActivateTranslator(ZolCommand*, ZolNotification*, void*)
{
  // Pressing a handle makes the agent's element the current leader. For an annotation the
  // conversion gives null and _leader keeps its value.
  if (const ZolIDrwLeader_var leader = GetElement()) _leader = leader;
}

void ZolDrwAnnotManipAgent::CreateBoxManipulatable(unsigned char withFrame)
{
  ZOL_ENSURE_HANDLER(_currentAnnComponent);
  _box = ZolTake(new ZolDrwAnnot2DBoxManipulatableProxy(_currentAnnComponent, withFrame));
}

// The agent owns the converter and lends it here, so this has to be called again each time
// _converter is replaced.
void ZolDrwAnnotManipAgent::SetBoxCoordConverter()
{
  if (!_boxAgent) return;
  _boxAgent->SetCoordConv(_converter.get());
  if (!_srPathToAnnotPlane) return;
  auto* const proxy = ZolSysDynamicCast<ZolDrwAnnot2DBoxManipulatableProxy>(_box);
  ZOL_ENSURE_PTR(proxy);
  proxy->SetCoordConverter(_converter.get());
}

// Takes a point in view coordinates. It is converted in a copy, and without a converter it is used
// as it is.
void ZolDrwAnnotManipAgent::PlaceHandleAtPoint(ZolBaseUnknown* handle, const ZolMathPoint2D& point)
{
  auto* const onSheet = dynamic_cast<ZolDrwHandle*>(handle);
  ZOL_ENSURE_PTR(onSheet);
  ZolMathPoint2D place = point;
  if (_converter) _converter->LeafToTop(place);
  onSheet->SetPosition(ZolMathAxis2D(place));
}

void ZolDrwAnnotManipAgent::PlaceHandleOnAxis(ZolBaseUnknown* handle, const ZolMathAxis2D& axis)
{
  auto* const onSheet = dynamic_cast<ZolDrwHandle*>(handle);
  ZOL_ENSURE_PTR(onSheet);
  ZolMathAxis2D place = axis;
  if (_converter) _converter->LeafToTop(place);
  onSheet->SetPosition(place);
}

void ZolDrwAnnotManipAgent::UpdateAllManipulators()
{
  // There is nothing to update as long as the handles are awaited.
  if (_unseen.Follow()) return;
  if (!IsLeaderManip()) ForgetLeaderTarget();
  FollowPlace();  // an undo during a drag may have moved it
  UpdateHandles();
  UpdateManipulators();
}

ZolExtAnnotMenuHandle* ZolDrwAnnotManipAgent::CreateMenuHandle(ZolDlgContextualMenu* menu,
                                                               const ZolIDrwLeader_var& leader, int point)
{
  return new ZolDrwAnnotMenuHandle(this, "DrwAnnotationMenuHandle", menu, _srPathToAnnotPlane,
                                   _currentAnnComponent, leader, point, _undoMode == LocalUndo);
}

ZolQelLeaderSnapPreview* ZolDrwAnnotManipAgent::CreateLeaderSnapPreview(ZolPathElement* path)
{
  return new ZolDrwLeaderSnapPreview(path);
}

void ZolDrwAnnotManipAgent::UpdateEditorSet(ZolFrmEditor* editor, ZolPathElement* path, int kind, int add)
{
  // Only kind 0 is dealt with; other kinds leave the editor's sets unchanged.
  if (!kind) ZolQeuEditorToolbox::PutElemInEditorSO(editor, path, ZolQeuEditorToolbox::OtherSet, add != 0);
}
