/*
 * Surrounds a two-dimensional box-like object with handles and ties their events to the agent's
 * callbacks. The constructor reads what the object permits; Build then listens for undo and redo,
 * makes the handles and, when the box can be rotated, the preview. Side, corner, rotate and
 * control point handles go through CreateHandle, while those that move the object are manipulators
 * registered with AddManipulator. RefreshHandles ends a running drag and makes the handles anew,
 * and End takes down what Build set up. The handle factory and the additional representation are
 * read when handles are made, so they belong before Build.
 */
#include "ZolQel2DBoxManipAgent.h"

#include "ZolAfrUndoServices.h"
#include "ZolBoxDrag.h"
#include "ZolDrwHandleMultiSelect.h"
#include "ZolFrmEditor.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDrawing.h"
#include "ZolIModelEvents.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIQelHandleListener.h"
#include "ZolISO.h"
#include "ZolModelEvents.h"
#include "ZolQel2DBoxHandleRepresentation.h"
#include "ZolQel2DBoxManipAgentPreview.h"
#include "ZolQelHandle.h"
#include "ZolQelHandleObservable.h"
#include "ZolQelMouseEventArgs.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolVizViewer.h"

ZOL_REGISTER(ZolQel2DBoxManipAgent, Implementation, ZolManipulatorAgent, "ZolNull");
ZOL_TIE(ZolIQelHandleListener, ZolQel2DBoxManipAgent);
ZOL_REGISTER(ZolQav2DBoxManipAgent, Implementation, ZolQel2DBoxManipAgent, "ZolNull");

// ---- construction

ZolQel2DBoxManipAgent::ZolQel2DBoxManipAgent(ZolPathElement* path, ZolI2DBoxManipulatable* object,
                                             unsigned int style, unsigned char onPath)
    : ZolHandleRelayAgent(object, ClassName()), _style(style), _onPath(onPath)
{
  ZOL_ENSURE_PTR(object);
  // An agent that works on a path needs one, because LinkToPath hands the manipulator to an
  // element of that path.
  ZOL_ENSURE_TRUE(path || !onPath);
  if (path) {
    // The agent works on its own clone, since LinkToPath steps through the path and would
    // otherwise disturb the caller's.
    _path = ZolTake(path->Clone());
    _objectConverter = std::make_unique<ZolQozCoordConverter>(_path);
  }

  // Only S_OK counts as a yes; any other code, even a successful one such as S_FALSE, leaves the
  // ability off.
  _canScale = object->CanScale() == S_OK;
  _canRotate = object->CanRotate() == S_OK;
  _canStretch = object->CanStretch() == S_OK;
  _canFlip = object->CanFlip() == S_OK;
  _alwaysScalesOnCenter = object->AlwaysScaleOnCenter() == S_OK;

  _editor = ZolFrmEditor::GetCurrentEditor();
  _settingsLocation = ZolQelSettingsToolbox::GetSettingLocationFromEditor(_editor);
  ZolPathElement activeView;
  ZolQeuEditorToolbox::GetActiveWorkingViewPath(_editor, activeView);
  ZolQelSnapToolbox::GetAnnotSnapSettingContext(&activeView, _snapSetting);
}

ZolQav2DBoxManipAgent::ZolQav2DBoxManipAgent(ZolPathElement* path, ZolI2DBoxManipulatable* object,
                                             unsigned int style, unsigned char onPath)
    : ZolQel2DBoxManipAgent(path, object, style, onPath)
{
  // Replaces the location that the base constructor took from the editor. It has to be set before
  // the two reads below, which look up the size and the zoom of the handles by it.
  _settingsLocation = ZolQelSettingsDrafting;
  ZolQelSettingsToolbox::ReadHandleRefSize(_settingsLocation, _handleRefSize);
  ZolQelSettingsToolbox::ReadHandleZoom(_settingsLocation, _handleZoom);
  _snapSetting = ZolQelSnapToolbox::DraftingContext;
  InitializePreview();
  InitActiveViewCoordConverter();
}

ZolRep* ZolQav2DBoxManipAgent::GetElementRep()
{
  const ZolI2DGeoVisu_var visu = GetElement();
  ZOL_CHECK_HANDLER(visu, return nullptr);
  // Gives null when the object draws itself with something other than a Zol2DRep, so callers must
  // expect that even for a visible object.
  return dynamic_cast<Zol2DRep*>(visu->GiveRep());
}

// The agent is not made here: the element of the view path that implements ZolIQelContextSpecific
// makes it, so the context decides on the class. It is given the path only as far as the drawing
// and is not bound to it (last argument 0). The result is null when the shape, the view, the
// context or the drawing is lacking.
ZolQel2DBoxManipAgent* ZolQel2DBoxManipAgent::CreateOverView(const ZolPathElement* view,
                                                             const ZolI2DBoxManipulatable_var& shape,
                                                             unsigned int style)
{
  ZOL_CHECK_HANDLER(shape, return nullptr);
  ZOL_CHECK_PTR(view, return nullptr);
  const ZolIQelContextSpecific_var context = view->FindElement(ZolIQelContextSpecific::ClassId());
  ZOL_CHECK_HANDLER(context, return nullptr);
  const ZolVar<ZolPathElement> drawing = ZolTake(view->GetSubPath(ZolIDrawing::ClassName()));
  ZOL_CHECK_PTR(drawing, return nullptr);
  auto* const agent =
      dynamic_cast<ZolQel2DBoxManipAgent*>(context->CreateBoxManipAgent(drawing, shape, style, 0));
  // Reports a failed creation or an agent of an unrelated class; the null is still returned, so
  // the caller has to test it.
  ZOL_CHECK_PTR(agent);
  return agent;
}

void ZolQel2DBoxManipAgent::SetCoordConv(const ZolQozCoordConverter* converter)
{
  // The former converter is destroyed here, and CreateHandle gave its address to the handles. The
  // loop below must therefore give them the new address, or null, before any of them converts
  // again.
  _objectConverter = converter ? std::make_unique<ZolQozCoordConverter>(*converter) : nullptr;
  if (_preview) _preview->SetCoordConverter(converter);
  std::vector<Handle> handles = _controlPointHandles;
  handles.insert(handles.end(), _sides.begin(), _sides.end());
  handles.insert(handles.end(), _corners.begin(), _corners.end());
  // Entries may be null, for instance when the style has no rotate handle or a creation failed,
  // hence the test in the loop.
  handles.push_back(_rotate);
  for (const Handle& handle : handles)
    if (handle) handle->SetCoordConverter(_objectConverter.get());
}

void ZolQel2DBoxManipAgent::SetSnapCoordConv(const ZolQozCoordConverter* converter)
{
  _snapConverter = converter ? std::make_unique<ZolQozCoordConverter>(*converter) : nullptr;
}

void ZolQel2DBoxManipAgent::SetHandleFactory(ZolQel2DBoxHandleFactory* factory)
{
  // A null factory is reported but stored all the same; CreateHandle then falls back to the
  // standard handles.
  _factory = factory;
  ZOL_CHECK_PTR(factory);
}

void ZolQel2DBoxManipAgent::SetObjectForHandleRepresentation(ZolQel2DBoxHandleRepresentation* representation)
{
  _representation = representation;
  ZOL_CHECK_PTR(representation);
}

void ZolQel2DBoxManipAgent::SetHandleObservable(ZolIQelHandleObservable_var observable)
{
  ZOL_ENSURE_HANDLER(observable);
  // Has to be set before Build, the only place here where the agent adds itself as a listener to
  // it.
  _outerObservable = observable;
}

void ZolQel2DBoxManipAgent::SetRootToManipulatedObjectPlaneTransformation(
    const ZolMathTransformation& toPlane)
{
  // Kept as a member too, because the preview does not exist until AddPreview, which then passes
  // the value on.
  _rootToPlane = toPlane;
  if (_preview) _preview->SetRootToManipulatedObjectPlaneTransformation(toPlane);
}

// Without createObservable the handles get a null observable, and the agent does not listen to the
// outer one either. The observable has to exist before RefreshHandles, since each handle receives
// it at creation.
HRESULT ZolQel2DBoxManipAgent::Build(unsigned char createObservable)
{
  if (createObservable) {
    _ownObservable = ZolTake(new ZolQelHandleObservable(_settingsLocation));
    _ownObservable->AddListener(this);
    if (_outerObservable) _outerObservable->AddListener(this);
  }
  for (const char* const event : {ZolAfterUndoNotif::ClassName(), ZolAfterRedoNotif::ClassName()})
    AddCallback(ZolAfrGetUIUndoRedoCallbackManager(), event, &ZolQel2DBoxManipAgent::OnUndoOrRedo);
  // When the agent is to wait and the wait is accepted, no handles are made now;
  // MakeAwaitedHandles adds them later. In the other cases they are made at once.
  if (!_waitsToBeSeen || !_unseen.Await(_settingsLocation)) RefreshHandles();
  if (_ownObservable && !_outerObservable) _ownObservable->EndPreactivate(nullptr);
  // The preview serves the rotation, so a box that has no rotate handle never gets one here. Code
  // that uses _preview has to allow for null.
  return HasRotate() ? AddPreview() : S_OK;
}

HRESULT ZolQel2DBoxManipAgent::AddPreview()
{
  ZOL_CHECK_PTR(_editor, return E_UNEXPECTED);
  _preview = ZolTake(CreatePreview(_path, GetManipulated()));
  ZOL_CHECK_PTR(_preview, return E_UNEXPECTED);
  // The converter and the transformation are passed on before Show, because the drawing reads the
  // converter from the preview while it is being built.
  if (_objectConverter) _preview->SetCoordConverter(_objectConverter.get());
  _preview->SetRootToManipulatedObjectPlaneTransformation(_rootToPlane);

  return _editor->GetISO()->Show(_preview);
}

ZolQel2DBoxManipAgentPreview* ZolQel2DBoxManipAgent::CreatePreview(ZolPathElement* path,
                                                                   ZolI2DBoxManipulatable* object)
{
  // The drawing extension is registered for this derived class and not for its base, so a plain
  // ZolQel2DBoxManipAgentPreview would have nothing to show through it.
  return new ZolDrw2DBoxManipAgentPreview(path, object);
}

ZolI2DBoxManipulatable_var ZolQel2DBoxManipAgent::GetManipulated() const
{
  const ZolI2DBoxManipulatable_var object = GetElement();
  // Reports a missing object but returns the null handler, so callers must still test the result.
  // AbandonDrag and OnUndoOrRedo read GetElement directly, as an object that is gone is no error
  // there.
  ZOL_CHECK_HANDLER(object);
  return object;
}

// ---- handles

void ZolQel2DBoxManipAgent::MakeAwaitedHandles()
{
  // Build made nothing while it waited, so there is nothing to remove first and this can skip
  // RefreshHandles.
  AddHandles();
  if (_ownObservable) _ownObservable->EndPreactivate(nullptr);
}

HRESULT ZolQel2DBoxManipAgent::RefreshHandles()
{
  // The drag is ended while its handles still exist, because EndDrag may place them again and
  // tells listeners, who may in turn ask for the agent's destruction.
  if (_isDragging) EndDrag();
  if (IsDestructionRequested()) return S_OK;  // by the command, when it heard of the end
  ZOL_CHECK_TRUE(SUCCEEDED(RemoveHandles()), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(AddHandles()), return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQel2DBoxManipAgent::AddHandles()
{
  typedef ZolQel2DBoxManipAgent Agent;
  typedef ZolQel2DBoxHandleFactory Factory;
  if (_style & StyleMoveOutline) _moveOutline = AddMoveHandle("MoveBoxOutline");
  if (HasMoveFill()) _moveFill = AddMoveHandle("MoveBoxFill");
  if (HasSides())
    for (int i = 0; i < 4; ++i)
      _sides[i] = CreateHandle(ZolBoxSides[i].name, ZolQelHandleInfos::Stretch, &Agent::BeginDragCB,
                               &Agent::Stretch_DragCB, &Factory::GetHandleStretch);
  if (HasCorners())
    for (int i = 0; i < 4; ++i)
      _corners[i] = CreateHandle(ZolBoxCorners[i].name, ZolQelHandleInfos::Scale, &Agent::BeginDragCB,
                                 &Agent::Scale_DragCB, &Factory::GetHandleScale);
  if (HasRotate()) {
    // No maker is passed, so the rotate handle does not come from the factory. Its own begin
    // callback records the reference rotation before the common start of a drag.
    _rotate =
        CreateHandle("Rotate", ZolQelHandleInfos::Rotate, &Agent::Rotate_BeginDragCB, &Agent::Rotate_DragCB);
    if (_rotate) {
      // Press and release are handled apart from the drag, so that the rotation centre shows as
      // soon as the handle is pressed and vanishes after a mere click.
      _rotate->AddHandler(ZolQelHandle::Press(), ZolNUVMethodHandler(this, &Agent::Rotate_PressCB));
      _rotate->AddHandler(ZolQelHandle::ReleaseEvt(), ZolNUVMethodHandler(this, &Agent::Rotate_ReleaseCB));
    }
  }
  if (_style & StyleControlPoints) AddControlPointHandles();
  if (_style & StyleObjectRep) AddObjectRepHandle();
  // The handles have been made without positions of their own; this last step places them, and its
  // result becomes the result of the whole method.
  return UpdateHandles();
}

ZolQel2DBoxManipAgent::Handle ZolQel2DBoxManipAgent::CreateHandle(const ZolString& name,
                                                                  ZolQelHandleInfos::HandleType type,
                                                                  Step begin, Step drag, Maker maker)
{
  ZolQelHandleInfos infos;
  infos._manipMode = ZolIQelHandle::TranslationPlane;
  infos._name = name;
  infos._pManipTransfoPath = _path;
  // A bare pointer to the agent's converter: it is null without a path or converter, and
  // SetCoordConv has to renew it when the converter changes.
  infos._pCoordConverter = _objectConverter.get();
  infos._pObservable = _ownObservable;
  infos._pEditor = _editor;
  infos._settingsLocation = _settingsLocation;
  infos._scale = GetManipulatorScaling(_path);

  Handle handle;
  // The maker is a pointer to a factory method. A factory may decline by returning null, and then
  // the standard handle is made below.
  if (_factory && maker) handle = ZolTake((*_factory.*maker)(infos));
  if (!handle) {
    // The type is filled in only for the standard handle; a factory method already stands for one
    // kind and receives the infos without it.
    infos._hdlType = type;
    handle = ZolTake(ZolQelHandle::CreateQelHandle(infos));
  }
  ZOL_CHECK_PTR(handle, return nullptr);
  handle->AddHandler(ZolQelHandle::BeginDrag(), ZolNUVMethodHandler(this, begin));
  handle->AddHandler(ZolQelHandle::Drag(), ZolNUVMethodHandler(this, drag));
  handle->AddHandler(ZolQelHandle::EndDrag(), ZolNUVMethodHandler(this, &ZolQel2DBoxManipAgent::EndDragCB));
  return handle;
}

void ZolQel2DBoxManipAgent::AddControlPointHandles()
{
  typedef ZolQel2DBoxManipAgent Agent;
  const ZolI2DBoxManipulatable_var object = GetManipulated();
  if (!object) return;
  _controlPoints.RemoveAll();
  // An object whose style asks for control points must have at least one; an empty list is treated
  // as a failure like a failed call.
  ZOL_ENSURE_TRUE(SUCCEEDED(object->GetControlPoints(_controlPoints)) && _controlPoints.Size());
  // Names count from 0 while the object's points count from 1: the handle "ControlPoint0" belongs
  // to point number 1.
  for (int i = 0; i < _controlPoints.Size(); ++i) {
    const Handle handle =
        CreateHandle(("ControlPoint" + std::to_string(i)).c_str(), ZolQelHandleInfos::Modification,
                     &Agent::BeginDragCB, &Agent::CtrlPoint_DragCB);
    if (handle && _style & StyleControlPointContext)
      handle->AddHandler(ZolQelHandle::RightClick(),
                         ZolNUVMethodHandler(this, &Agent::CtrlPoint_RightClickCB));
    // A handle that could not be made is stored as null too. Skipping it would shift the later
    // ones, and GetControlPointNumber, which counts positions in this list, would move the wrong
    // point.
    _controlPointHandles.push_back(handle);
  }
}

// ---- handles by which the object is moved

ZolVisuHandle* ZolQel2DBoxManipAgent::CreateMoveBoxHandle(const char* name)
{
  // Any name but "MoveBoxOutline" gives the filled handle. The name matters later as well, because
  // GetKind recognises a move by it.
  const bool isOutline = !std::strcmp(name, "MoveBoxOutline");
  return ZolDrwHandle::CreateDrwHandle(this, name, _ownObservable, 2, Zol2DManipulator::InPlane,
                                       isOutline ? ZolDrwHandleOutline : ZolDrwHandleFill, _settingsLocation);
}

bool ZolQel2DBoxManipAgent::SetUpVisuHandle(ZolVisuHandle* handle)
{
  const ZolIQelHandle_var contract = handle;
  ZOL_CHECK_HANDLER(contract, return false);
  contract->SetHandleActionOnCB(ZolIQelHandle::NeverHides | ZolIQelHandle::StaysQuiet);
  if (_path) contract->SetPlaneTransfoPathElement(_path);
  return true;
}

ZolVisuHandle* ZolQel2DBoxManipAgent::AddMoveHandle(const char* name)
{
  typedef ZolQel2DBoxManipAgent Agent;
  ZolVisuHandle* const handle = CreateMoveBoxHandle(name);
  ZOL_CHECK_PTR(handle, return nullptr);
  if (!SetUpVisuHandle(handle)) return handle;
  // With this style a press activates the object, and the other events listed get an answer that
  // does nothing, so a drag does not move the box.
  if (_style & StyleActivateOnly) {
    React<Agent>(handle, {.cursor = &Agent::DoNothingCB,
                          .leave = &Agent::DoNothingCB,
                          .press = &Agent::ActivateObject,
                          .begin = &Agent::DoNothingCB,
                          .drag = &Agent::DoNothingCB,
                          .end = &Agent::DoNothingCB,
                          .release = &Agent::DoNothingCB});
  } else {
    AddMoveReactions(handle, {.edit = &Agent::PassUp, .context = &Agent::OpenContextMenu});
  }
  AddManipulator(handle, 1);
  return handle;
}

void ZolQel2DBoxManipAgent::AddMoveReactions(ZolVisuHandle* handle,
                                             ZolHandleAnswers<ZolQel2DBoxManipAgent> answers)
{
  typedef ZolQel2DBoxManipAgent Agent;
  // The answers come by value with only the caller's own choices, such as edit and context, filled
  // in. The ones set here are common to all handles that move the object, and they overwrite what
  // the caller may have put there.
  answers.cursor = &Agent::ShowMoveCursor;
  answers.leave = answers.endContext = &Agent::ResetCursor;
  answers.begin = &Agent::BeginManipulate;
  answers.drag = &Agent::Move;
  answers.end = &Agent::EndManipulate;
  React(handle, answers);
}

void ZolQel2DBoxManipAgent::AddObjectRepHandle()
{
  ZolRep* rep = nullptr;
  // Off the path the object's own representation is dragged; on the path it is the additional one,
  // if a supplier was set. Without either, rep stays null and the handle is made without geometry.
  if (!_onPath)
    rep = GetElementRep();
  else if (_representation)
    rep = _representation->GetAdditionalElementRep();
  auto* const flat = dynamic_cast<Zol2DRep*>(rep);
  // A click with Control takes it out of the selection, where it stands for itself.
  _objectRep =
      _style & StyleGlobalUndo
          ? ZolDrwHandleMultiSelect::CreateDrwHandleMultiSelect(
                this, "ObjectRep", _ownObservable, 2, Zol2DManipulator::InPlane, _settingsLocation, flat)
          : ZolDrwHandle::CreateDrwHandle(this, "ObjectRep", _ownObservable, 2, Zol2DManipulator::InPlane,
                                          _settingsLocation, flat);
  // Creation accepts only a Zol2DRep. A representation of another kind is null after the cast and
  // is attached to the manipulator here instead.
  if (rep && !flat) _objectRep->GetManipulator()->AddRepToManipulate(rep);
  if (!SetUpVisuHandle(_objectRep)) return;
  // The cast relies on both creation calls above yielding a ZolDrwHandle or a class derived from
  // it.
  if (_onPath && _objectConverter)
    static_cast<ZolDrwHandle*>(_objectRep)->SetMatrix(_objectConverter->GetDisplayMatrix());

  const bool hasMenu = _style & StyleObjectRepContext;
  AddMoveReactions(_objectRep, {.context = hasMenu ? &ZolQel2DBoxManipAgent::ObjectRepContext : nullptr});
  AddManipulator(_objectRep, _onPath);
  if (!_onPath) return;
  LinkToPath(true);
  ZolVizViewer* const viewer = ZolVizViewer::GetCurrentVizViewer();
  ZOL_ENSURE_PTR(viewer);
  viewer->SetActiveManipulator(_objectRep->GetManipulator());
}

void ZolQel2DBoxManipAgent::LinkToPath(bool add)
{
  if (!_path) return;  // reported at construction
  // The first step up from the leaf is dropped and the second one supplies the element that gets
  // the event. Adding and removing take the same steps, so both reach the same element as long as
  // the path is unchanged.
  _path->InitToLeafElement();
  _path->NextFatherElement();
  const ZolIModelEvents_var events = _path->NextFatherElement();
  ZOL_ENSURE_HANDLER(events);
  ZolManipulator* const manipulator = _objectRep->GetManipulator();
  if (add)
    events->Dispatch(ZolAddManipulatorOnPath(_path, manipulator, ZolIVisu::ClassId()));
  else
    events->Dispatch(ZolRemoveManipulatorOnPath(_path, manipulator, ZolIVisu::ClassId()));
}

// ---- end

void ZolQel2DBoxManipAgent::RemoveVisuHandle(ZolVisuHandle*& handle)
{
  // The member is emptied before the deletion, so a call that comes back here meanwhile finds null
  // and does not delete the handle twice.
  if (ZolVisuHandle* const removed = std::exchange(handle, nullptr)) DeleteManipulator(removed);
}

HRESULT ZolQel2DBoxManipAgent::RemoveHandles()
{
  // Stops a pending wait first; otherwise the awaited handles could still be added after this
  // removal, or a second time after a refresh.
  _unseen.StopWaiting();
  _cursor.Leave();
  // The release of the rotate handle would normally clear the centre mark, but that handle is
  // about to go.
  if (_preview && _preview->GetRotationCenterFlag()) ShowRotation(false, false);
  RemoveVisuHandle(_moveOutline);
  RemoveVisuHandle(_moveFill);
  _sides = _corners = {};
  _rotate = nullptr;
  _controlPointHandles.clear();
  // Must precede the deletion, because LinkToPath asks _objectRep for its manipulator.
  if (_objectRep && _onPath) LinkToPath(false);
  RemoveVisuHandle(_objectRep);
  return S_OK;
}

void ZolQel2DBoxManipAgent::End()
{
  // Comes first, while the object, the handles and the preview are still in place, so that the
  // object learns that its manipulation is over.
  AbandonDrag();
  RemoveSubscriberCallbacks(ZolAfrGetUIUndoRedoCallbackManager());
  RemoveHandles();
  if (const auto preview = std::exchange(_preview, nullptr); preview && _editor)
    _editor->GetISO()->Hide(preview);
  // Mirrors Build, where the agent listens to the outer observable only if it has one of its own.
  // Emptying the members on the way keeps a second call from releasing them again.
  if (const auto own = std::exchange(_ownObservable, nullptr)) {
    own->RemoveListener(this);
    if (_outerObservable) _outerObservable->RemoveListener(this);
  }
  _outerObservable = nullptr;
}

void ZolQel2DBoxManipAgent::RequestDelayedDestruction()
{
  // The destruction itself comes later, so the agent lets go of handles, observables and undo
  // callbacks now and gets no events from them in between.
  End();
  ZolHandleRelayAgent::RequestDelayedDestruction();
}

ZolQel2DBoxManipAgent::~ZolQel2DBoxManipAgent() = default;
