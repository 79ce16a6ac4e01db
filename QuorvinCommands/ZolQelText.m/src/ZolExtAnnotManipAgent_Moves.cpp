// How the annotation is moved as a whole: by its box, by itself, and along its first leader. And the switch of movable
// datum targets.

#include "Zol2DReps.h"
#include "ZolAnnotationCorners.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolExtAnnotManipAgent.h"
#include "ZolFrmEditor.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDuiElementAssociation.h"
#include "ZolIQelActionOnManipulatorCB.h"
#include "ZolIQelHandleConvertTransfo.h"
#include "ZolManipulator.h"
#include "ZolQel2DBoxHandleRepresentation.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQelAnnot2DBoxManipulatableProxy.h"
#include "ZolQelAnnotPositionMng.h"
#include "ZolQelHandle.h"
#include "ZolQelHdlVisibilityLimits.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQelMouseEventArgs.h"
#include "ZolQelSnapToolbox.h"
#include "ZolQozVisuToolbox.h"
#include "ZolViewer.h"

// ---- by itself

void ZolExtAnnotManipAgent::AddTranslationManipulator(ZolCommand* manipulator)
{
  // Manipulators are kept in the order they arrive, and TranslateBeginManipulate looks up the
  // grabbed index in that list, so it must exist by now.
  ZOL_ENSURE_PTR(manipulator && _translators);
  SetContextPlanePathElement(manipulator);
  const bool isAnnotation = manipulator->GetName() == RepTranslator;
  AddManipulator(manipulator, !isAnnotation);
  typedef ZolExtAnnotManipAgent Agent;
  // Pressing the annotation itself has to prepare its plane in RepManipActivate before a drag can
  // begin. The other manipulators need nothing at that moment.
  React<Agent>(manipulator, {.press = isAnnotation ? &Agent::RepManipActivate : &Agent::EmptyMethodCB,
                             .begin = &Agent::TranslateBeginManipulate,
                             .drag = &Agent::TranslateManipulate,
                             .end = &Agent::TranslateEndManipulate});
  _translators->Append(manipulator);
}

void ZolExtAnnotManipAgent::RemoveTranslationManipulator(ZolCommand* manipulator)
{
  ZOL_ENSURE_PTR(manipulator);
  // Covers more events than AddTranslationManipulator names, among them those of the context menu,
  // so that no callback stays behind for a manipulator that is gone.
  for (const char* event :
       {ZolManipulator::GetZolBeginManipulate(), ZolManipulator::GetZolManipulate(),
        ZolManipulator::GetZolEndManipulate(), ZolManipulator::GetZolPreactivate(),
        ZolManipulator::GetZolActivate(), ZolManipulator::GetZolEndPreactivate(),
        ZolManipulator::GetZolMove(), ZolManipulator::GetZolContext(), ZolManipulator::GetZolEndContext()})
    RemoveAnalyseNotificationCB(manipulator, event);
  // Unlike in AddTranslationManipulator the list may be missing here, and the callbacks are
  // removed all the same.
  if (_translators) _translators->RemoveValue(manipulator);
  CloseMenu();
}

ZolViewer* ZolExtAnnotManipAgent::GetViewerFromNotif(ZolNotification* notification)
{
  const ZolViewerEvent* const event = ZolViewer::GetViewerEvent(notification);
  // Not every notification comes with a viewer event; null then tells the caller that there is no
  // viewer.
  ZOL_CHECK_PTR(event, return nullptr);
  return event->GetViewer();
}

void ZolExtAnnotManipAgent::RepManipActivate(ZolCommand* manipulator, ZolNotification* notification, void*)
{
  ZOL_ENSURE_PTR(manipulator && notification);
  UseCursor(_moveCursor);
  const ZolIQelHandle_var handle = manipulator;
  ZOL_ENSURE_HANDLER(handle);
  ZOL_ENSURE_TRUE(manipulator->GetName() == RepTranslator);

  // In space the annotation moves in a plane that its viewer knows.
  const ZolIQelHandleConvertTransfo_var space = GetViewerFromNotif(notification);
  // The path is asked for just when the viewer can convert. With another viewer, or without one,
  // the handle keeps the plane it has.
  const ZolVar<ZolPathElement> path = space ? ZolTake(GetAnnotationPath()) : nullptr;
  if (!path) return;
  ZolPathElement *plane = nullptr, *viewPath = nullptr;
  space->GetPlanePath(path, handle, notification, &plane);
  // The plane comes back through a raw pointer, so it is put under a holder before the test and
  // lasts until ComputeViewPath has used it.
  const ZolVar<ZolPathElement> held = ZolTake(plane);
  if (!plane) return;
  ComputeViewPath(plane, viewPath);
  handle->SetPlaneTransfoPathElement(ZolTake(viewPath));
}

void ZolExtAnnotManipAgent::TranslateBeginManipulate(ZolCommand* manipulator, ZolNotification* notification,
                                                     void*)
{
  if (_translators) SetGrabbedManipIndex(_translators->Locate(manipulator));
  _isTranslation = true;
  InitializeManipulation(manipulator, notification);
  ZOL_ENSURE_PTR(manipulator);

  // By default the whole element is moved; the handle of a tail moves its leader instead.
  ZolBaseUnknown_var moved = GetElement();
  const ZolString tail = "LdrTailTranslator";
  const int at = manipulator->GetName().Find(tail);
  if (at >= 0) {
    const ZolIDrwEltWithLeader_var owner = _currentAnnComponent;
    ZOL_ENSURE_HANDLER(owner);
    int number = 0;
    const ZolString& name = manipulator->GetName();
    // The number of the leader is what follows the tail's name, which has 17 characters. For
    // "LdrTailTranslator2" found at 0, the part from 17 on is "2", so leader 2 is moved. The name
    // may also stand behind a prefix, as at is added.
    name.Part(at + tail.Length(), name.Length()).ToNumber(number);
    moved = owner->GetLeader(number);
  }
  BeginMoveWithLeader(moved);
  MarkInEditor(true);
}

void ZolExtAnnotManipAgent::TranslateEndManipulate(ZolCommand*, ZolNotification*, void*)
{
  // Without a drag there is nothing to write, and dimensions are left out of this step. The lines
  // after the block run in either case, since they take back what TranslateBeginManipulate set up.
  if (!_isFirstEvent && _currentAnnComponent && !ZolIDrwDimDimension_var(_currentAnnComponent)) {
    EndManipulateModel();
    EndMoveManipulators();
    UpdateScaleManipulators();
    UpdateManipulators();
  }
  _isTranslation = false;
  _cursor.Reset();
  EndMoveWithLeader();
  MarkInEditor(false);
}

/** The annotation is in the editor's sets while it is dragged. */
void ZolExtAnnotManipAgent::MarkInEditor(bool isDragged)
{
  const ZolVar<ZolPathElement> path = ZolTake(GetAnnotationPath());
  // This call is made at the start of a drag alone, whereas the next one is made at both ends and
  // switches its mark on or off.
  if (isDragged) UpdateEditorSet(_editor, path, 0, 1);
  UpdateEditorSet(_editor, path, 1, isDragged);
}

HRESULT ZolExtAnnotManipAgent::SnapForHotPoints(ZolCommand* command, ZolNotification* notification,
                                                ZolBaseUnknown_var& element)
{
  // Pulls the annotation to the hot point nearest to the cursor on the element it is linked to.
  // S_FALSE means that this kind of snapping does not apply, E_UNEXPECTED that a step failed, and
  // S_OK that the positioning ran. Callers must compare with S_OK, because S_FALSE counts as a
  // success too.
  const ZolIDrwAnnotation_var annotation = element;
  ZOL_CHECK_HANDLER(annotation, return E_UNEXPECTED);
  ZolIDrwAssociativePosition_var link;
  annotation->GetAssociativePosition(link);
  if (!link || link->GetProjectingMode() != ZolAssOnHotPoint) return S_FALSE;
  constexpr int Rigid = 2;
  // The starting value differs from Rigid, so a link whose mode cannot be read is treated as one
  // that may snap.
  int linkMode = 1;
  link->GetLinkMode(linkMode);
  ZolMathPoint2D cursor;
  if (linkMode == Rigid || GetIndicationPoint(command, notification, cursor) != S_OK) return S_FALSE;

  ZolBaseUnknown_var followed;
  link->GetElement(followed);
  const ZolIDuiElementAssociation_var association = followed;
  if (!association) return S_FALSE;
  const auto type = static_cast<ZolDuiAssocRefType>(1);
  ZolMathPoint2D hotPoint;
  ZOL_CHECK_TRUE(SUCCEEDED(association->GetNearestHotPoint(type, &cursor, hotPoint)), return E_UNEXPECTED);
  ZolBaseUnknown* found = nullptr;
  ZOL_CHECK_TRUE(SUCCEEDED(association->GetAssociativityInfos(type, hotPoint, followed, found)),
                 return E_UNEXPECTED);
  const ZolBaseUnknown_var infos = ZolTake(found);
  if (!infos) return S_FALSE;
  ZolQelAnnotPositionMng positioning;
  // The reference and the associative data have to be added before Run, which works from them.
  positioning.AddReferenceElement(ZolTake(GetMoveWithLeaderPath()));
  positioning.AddAssociativeInfos(infos);
  const HRESULT result = positioning.Run();
  // Redrawing is asked for just when the positioning really took effect; S_FALSE would pass a
  // SUCCEEDED test.
  if (result == S_OK) ZolDfsVisuEventsToolbox::DispatchModify(element);
  return result;
}

// ---- by its box

namespace {

/** Shows the inside of the box by its outline. */
class ZolExtAnnot2DBoxHandleRepresentation : public ZolQel2DBoxHandleRepresentation {
public:
  ZolExtAnnot2DBoxHandleRepresentation(const ZolI2DBoxManipulatable_var& box, bool isForCommand)
      : ZolQel2DBoxHandleRepresentation(box, nullptr), _isForCommand(isForCommand)
  {}

  Zol2DRep* GetMoveFillHdlRep() override
  {
    // Null is returned whenever the box, its proxy or its measures are missing, so there is no
    // partly built outline.
    ZOL_CHECK_HANDLER(_object, return nullptr);
    const auto* const proxy = ZolSysDynamicCast<ZolQelAnnot2DBoxManipulatableProxy>(_object);
    ZOL_CHECK_PTR(proxy, return nullptr);
    const ZolQozCoordConverter converter = proxy->GetCoordConverter();
    ZolMathPoint2D corner;
    ZolMathVector2D width, height;
    ZOL_CHECK_TRUE(SUCCEEDED(_object->GetBottomLeftCorner(corner)) &&
                       SUCCEEDED(_object->GetOverallDimensions(width, height)),
                   return nullptr);
    // The proxy gives the box in its own coordinates. The corner and both vectors are converted
    // separately, and the other corners are then added up from the results.
    converter.LeafToTop(corner);
    converter.LeafToTop(width);
    converter.LeafToTop(height);
    // The points go round the box, as a line through them would otherwise cross itself. Corner (0,
    // 0), width (10, 0) and height (0, 5) give (0, 0), (10, 0), (10, 5), (0, 5).
    const std::vector<float> points =
        ZolToFloats({corner, corner + width, corner + width + height, corner + height});
    auto* const outline = new Zol2DLineRep(points.data(), 4, 1, 2);
    ZolGraphicAttributeSet look;
    look.SetColorIndex(255);
    look.SetRGBA(77, 115, 153, 255);
    look.SetLineType(_isForCommand ? 3 : 1);
    ZolQozVisuToolbox::SetVisualPriority(18, look);
    // Has to follow SetVisualPriority, because it goes one step below the priority set there.
    look.SetPriority(look.GetPriority() - 1);
    outline->SetGraphicAttributeSet(look);
    auto* const bag = new Zol2DBagRep;
    bag->AddChild(outline);
    return bag;
  }

private:
  const bool _isForCommand;
};

}  // namespace

unsigned char ZolExtAnnotManipAgent::IsRotationAllowed() const
{
  ZOL_CHECK_HANDLER(_currentAnnComponent, return 0);
  ZolBaseUnknown_var link;
  _currentAnnComponent->GetOrientationLink(link);
  // An annotation whose orientation is linked to something must not be turned by hand, since its
  // angle is given by that link. Without an annotation the answer is no as well.
  return !link;
}

void ZolExtAnnotManipAgent::Add2DBoxManipulator()
{
  if (!_currentAnnComponent) return;
  // The box must exist first: the agent, its representation and the notifications are all based on
  // it.
  CreateBoxManipulatable(_mode == OfSelection);
  ZOL_ENSURE_HANDLER(_box);
  const ZolIQelContextSpecific_var context = GetContextSpecific();
  ZOL_ENSURE_HANDLER(context);

  const bool isForCommand = _mode != OfSelection;
  unsigned int style =
      _undoMode == LocalUndo ? ZolQel2DBoxManipAgent::StyleLocalUndo : ZolQel2DBoxManipAgent::StyleGlobalUndo;
  if (IsOffered("RotateAnnot") && IsRotationAllowed()) style |= ZolQel2DBoxManipAgent::StyleRotate;
  // In a command the inside of the box is a handle for any annotation; in a selection it is one
  // just for 2D symbols.
  if (isForCommand || ZolIAnn2DSymbol_var(_currentAnnComponent))
    style |= ZolQel2DBoxManipAgent::StyleMoveFill;
  _boxAgent = dynamic_cast<ZolQel2DBoxManipAgent*>(
      context->CreateBoxManipAgent(_srPathToAnnotPlane, _box, style, false));
  ZOL_ENSURE_PTR(_boxAgent);
  _boxAgent->SetFather(this);
  _boxAgent->SetHandleObservable(_ownObservable);
  // The representation draws the fill handle, so it is set under the same condition as the style,
  // and before Build.
  if (style & ZolQel2DBoxManipAgent::StyleMoveFill)
    _boxAgent->SetObjectForHandleRepresentation(
        ZolTake(new ZolExtAnnot2DBoxHandleRepresentation(_box, isForCommand)));
  SetBoxCoordConverter();
  // Without an editor the agent is prepared but neither built nor listened to.
  if (!_editor) return;
  Show(_box);
  ZOL_CHECK_TRUE(SUCCEEDED(_boxAgent->Build(true)));
  AddAnalyseNotificationCB(_boxAgent, ZolQel2DBoxManipAgentNotification::ClassName(),
                           &ZolExtAnnotManipAgent::On2DBoxManipAgentNotification);
}

void ZolExtAnnotManipAgent::Update2DBoxManipulator()
{
  if (!_boxAgent) return;
  // The handles are brought up to date before the frame is drawn again.
  ZOL_ENSURE_TRUE(SUCCEEDED(_boxAgent->UpdateHandles()));
  DrawFrameAgain();
}

void ZolExtAnnotManipAgent::DrawFrameAgain()
{
  if (_boxAgent) ZolDfsVisuEventsToolbox::DispatchModify(_box);
}

void ZolExtAnnotManipAgent::UsePreview(unsigned char flag)
{
  auto* const proxy = ZolSysDynamicCast<ZolQelAnnot2DBoxManipulatableProxy>(_box);
  ZOL_ENSURE_PTR(proxy);
  proxy->SetUsePhantom(flag);
}

void ZolExtAnnotManipAgent::On2DBoxManipAgentNotification(ZolCommand*, ZolNotification* notification, void*)
{
  const auto* const drag = dynamic_cast<ZolQel2DBoxManipAgentNotification*>(notification);
  ZOL_ENSURE_PTR(drag);
  // Between begin and end the flag stays set; notifications with other states change nothing.
  if (drag->state == ZolQel2DBoxManipAgentNotification::StateBegin) _isBoxManipulation = true;
  if (drag->state != ZolQel2DBoxManipAgentNotification::StateEnd) return;
  // Cleared before the updates, so that whatever they reach sees the drag as finished.
  _isBoxManipulation = false;
  ZolDfsVisuEventsToolbox::DispatchModify(_box);  // an undo may have come between
  UpdateAllManipulators();
}

// ---- along its first leader

void ZolExtAnnotManipAgent::AddDblArwManipulator()
{
  const ZolIDrwEltWithLeader_var element = _currentAnnComponent;
  // The arrow slides the annotation along its first leader, so it needs a leader and an annotation
  // whose leaders can slide.
  if (!IsOffered("MoveValueAnnot") || !element || !element->GetNumberOfLeaders() ||
      !element->DoLeadersSlide())
    return;
  ZOL_ENSURE_TRUE(_handles[ArrowHandle].empty());
  typedef ZolExtAnnotManipAgent Agent;
  // The press takes down the direction and the grabbed spot that the drag relies on. Begin and end
  // are shared with the leader handles, where this sender counts as a move of the annotation.
  const auto handle = CreateHandle("DblArwTranslator", ZolQelHandleInfos::DoubleArrow,
                                   {{ZolQelHandle::Press(), &Agent::DoubleArrow_PressCB},
                                    {ZolQelHandle::BeginDrag(), &Agent::LeaderTranslate_BeginDragCB},
                                    {ZolQelHandle::Drag(), &Agent::DoubleArrow_DragCB},
                                    {ZolQelHandle::EndDrag(), &Agent::LeaderTranslate_EndDragCB},
                                    {ZolQelHandle::ReleaseEvt(), &Agent::DoubleArrow_ReleaseCB}});
  if (handle) _handles[ArrowHandle].push_back(handle);
  UpdateDblArwManipulator();
}

void ZolExtAnnotManipAgent::UpdateDblArwManipulator()
{
  if (_handles[ArrowHandle].empty()) return;
  ZolQelHandle& handle = *_handles[ArrowHandle].front();
  ZOL_ENSURE_HANDLER(_currentAnnComponent);
  const ZolAnnotationCorners corners(_currentAnnComponent);
  // The handle sits in the middle of the bottom side and is sized by the width of the frame in the
  // scale of the view.
  handle.SetPosition({corners.At(0.5, 0), corners.GetWidth(), corners.GetHeight()},
                     GetViewScale() * corners.GetWidth().Norm());
  // The limit follows the longer side, so a flat text is treated like a tall one: 20 by 8 on the
  // sheet gives 1.5 * 20 = 30.
  const double longer = std::max(GetLengthOnSheet(corners.GetWidth()), GetLengthOnSheet(corners.GetHeight()));
  handle.SetVisibilitySizeLimit(ZolQelHdlVisibilityLimits(1.5 * longer));
}

void ZolExtAnnotManipAgent::DoubleArrow_PressCB(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  const ZolIDrwEltWithLeader_var element = _currentAnnComponent;
  ZOL_ENSURE_HANDLER(element);
  ZOL_ENSURE_TRUE(element->GetNumberOfLeaders() > 0);
  // The first leader decides the direction, even if there are others.
  const ZolIDrwLeader_var leader = element->GetLeader(1);
  ZOL_ENSURE_HANDLER(leader);
  const std::optional<ZolMathVector2D> along = FindSlideDirection(leader);
  ZOL_ENSURE_TRUE(along);
  const auto* const mouse = dynamic_cast<ZolQelMouseEventArgs*>(args);
  ZOL_ENSURE_PTR(mouse);

  _pDoubleArrowSlideDir = *along;
  // Keeps how far along the slide line the cursor was from the annotation's position when it was
  // pressed. DoubleArrow_DragCB subtracts that distance, without which the annotation would jump
  // to the cursor.
  ZolMathLine2D(_currentAnnComponent->GetPosition(), *along)
      .Project(mouse->GetMousePosition(), _doubleArrowAnnotMouse);
}

void ZolExtAnnotManipAgent::DoubleArrow_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  // The direction is set by the press and dropped by the release, so a drag without a press before
  // it ends here.
  ZOL_NUV_ENSURE_TRUE(_pDoubleArrowSlideDir, "_pDoubleArrowSlideDir");
  ZOL_NUV_ENSURE_PTR(sender, "iSender");
  ZOL_NUV_ENSURE_PTR(args, "iArgs");
  ZOL_NUV_ENSURE_PTR(_srPathToAnnotPlane, "_srPathToAnnotPlane");
  ZOL_NUV_ENSURE_HANDLER(_currentAnnComponent, "_currentAnnComponent");
  const auto* const mouse = dynamic_cast<ZolQelMouseEventArgs*>(args);
  ZOL_ENSURE_PTR(mouse);

  // Read anew at each event, since the event before has already moved the annotation. The press
  // distance remains valid because both ends of it moved together. For a slide along (1, 0) from
  // (10, 0), pressed at x 13, the distance is 3; with the cursor at 18 the place is 15 and the
  // annotation moves by 5.
  const ZolMathPoint2D from = _currentAnnComponent->GetPosition();
  const ZolMathVector2D along = *_pDoubleArrowSlideDir;
  const ZolMathLine2D line(from, along);
  ZolMathPoint2D place;
  line.Project(mouse->GetMousePosition(), place);
  place = place - along * _doubleArrowAnnotMouse;  // what was grabbed stays under the cursor
  ZolQelSnapToolbox::SnapSetting setting = ZolQelSnapToolbox::DraftingContext;
  ZolQelSnapToolbox::GetAnnotSnapSettingContext(_srPathToAnnotPlane, setting);
  // Snapping works on the place of the annotation and not on the cursor, so it must come after the
  // press distance has been taken off.
  ZolQelSnapToolbox::SnapOnGridAlongLineIfNeeded(
      place, line, setting, ZolQelModifierToolbox::ShiftPressed(sender, args) == S_OK, _srPathToAnnotPlane);

  // Projects the step onto the slide direction once more, so that a place beside the line cannot
  // push the annotation off it: (5, 1) along (1, 0) becomes (5, 0). This relies on the direction
  // having length 1.
  const ZolMathVector2D way = along * ((place - from) * along);
  DoubleArrow_ModifyModel(way.GetX(), way.GetY(), from + way);
  Update2DBoxManipulator();
  UpdateAllManipulators();
}

void ZolExtAnnotManipAgent::DoubleArrow_ReleaseCB(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  // Ends the validity of the direction, so the next drag must start with a press of its own.
  _pDoubleArrowSlideDir.reset();
}

// ---- movable datum targets

/** The datum target that has such a switch, with its state. */
static ZolIDftDatumTarget_var FindSwitch(const ZolIDrwAnnotationComponent_var& annotation,
                                         unsigned char& isMovable)
{
  const ZolIDftDatumTarget_var target = annotation;
  const ZolIDrwEltWithLeader_var element = annotation;
  // The state is asked for last, after the type and the leader are settled. isMovable is
  // meaningful just when a target is returned.
  const bool hasSwitch =
      target && element && element->GetNumberOfLeaders() && SUCCEEDED(target->IsMovable(isMovable));
  return hasSwitch ? target : nullptr;
}

void ZolExtAnnotManipAgent::AddMovableDatumManipulator()
{
  ZOL_ENSURE_TRUE(_handles[SwitchHandle].empty());
  // The update makes the switch when it is missing, so nothing more is needed here than an empty
  // list at the start.
  UpdateMovableDatumManipulator();
}

void ZolExtAnnotManipAgent::UpdateMovableDatumManipulator()
{
  // It goes with the last leader, and comes with the first one.
  unsigned char isMovable = 0;
  if (!FindSwitch(_currentAnnComponent, isMovable) || !IsOffered("MovableDatum")) {
    _handles[SwitchHandle].clear();
    return;
  }
  // Made on demand, so this method can be called at any time: an existing switch is kept and
  // merely placed again.
  if (_handles[SwitchHandle].empty()) {
    // The switch reacts to a press and takes no part in dragging.
    const auto made = CreateHandle("MovableDatum", ZolQelHandleInfos::Insert,
                                   {{ZolQelHandle::Press(), &ZolExtAnnotManipAgent::MovableDatum_PressCB}},
                                   ZolIQelHandle::NoManipulation);
    if (!made) return;
    made->SetHandleActionOnCB(ZolIQelHandle::HidesForOthers);
    _handles[SwitchHandle].push_back(made);
  }
  ZolQelHandle& handle = *_handles[SwitchHandle].front();
  const ZolIDrwLeader_var leader = ZolIDrwEltWithLeader_var(_currentAnnComponent)->GetLeader(1);
  ZolMathPoint2D anchor;
  // This point is needed just to tell on which side the leader is. A movable target is judged by
  // the place where the leader is anchored, the other by the last point of the leader.
  if (isMovable)
    GetLdrAnchorPt(leader, anchor);
  else
    anchor = leader->GetPoint(leader->GetNumberOfPoints());

  // It stands outside the side where the leader is, and turns over with the state.
  const ZolAnnotationCorners corners(_currentAnnComponent);
  const ZolMathPoint2D left = corners.At(0, 0.5), right = corners.At(1, 0.5);
  // At equal distance the right side is taken.
  const bool isLeft = anchor.DistanceTo(left) < anchor.DistanceTo(right);
  const ZolMathDirection2D across(corners.GetWidth()), up(corners.GetHeight());
  const ZolMathVector2D out = isLeft ? -across : ZolMathVector2D(across);
  // The second direction points outwards for a movable target and inwards otherwise, and the first
  // is chosen to match. On the left, movable gives up and left, fixed gives down and right; on the
  // right it is down and right, then up and left. In all four cases the second is the first turned
  // a quarter to the left, so the symbol is turned and not mirrored.
  const ZolMathVector2D first = isLeft == (isMovable != 0) ? ZolMathVector2D(up) : -up;
  // The gap beside the frame is a handle size converted to the view.
  const ZolMathPoint2D place = (isLeft ? left : right) + out * ScaleLengthToView(_handleRefSize);
  handle.SetPosition({place, first, isMovable ? out : -out}, 0);
  LimitSize(handle);
}

void ZolExtAnnotManipAgent::MovableDatum_PressCB(ZolBaseUnknown* sender, ZolNUVEventArgs*)
{
  // An annotation with an action of its own handles the press entirely, and neither the state nor
  // the undo is touched here.
  if (const ZolIQelActionOnManipulatorCB_var action = _currentAnnComponent) {
    action->DoAction(sender);
    return;
  }
  const ZolIDftDatumTarget_var target = _currentAnnComponent;
  ZOL_ENSURE_HANDLER(target);
  unsigned char wasMovable = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(target->IsMovable(wasMovable)));
  // The former state is kept in wasMovable, because the title of the undo step depends on it: a
  // target that was movable gets the title for the non-movable one.
  ZOL_CHECK_TRUE(SUCCEEDED(target->SetMovable(!wasMovable)));
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDfsVisuEventsToolbox::DispatchModify(target)));
  RegisterUndo(UndoCatalog,
               wasMovable ? "IndicateNonMovableDatum.UndoTitle" : "IndicateMovableDatum.UndoTitle");
}
