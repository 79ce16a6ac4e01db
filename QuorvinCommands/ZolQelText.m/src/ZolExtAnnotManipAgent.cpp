/*
 * Keeps the handles by which an annotation or a leader is manipulated, along with the move of the
 * drag under way. Handles are stored by kind, and the HandleKinds table pairs the method that
 * makes a kind with the one that places it. They share the agent's settings, coordinate converter
 * and own observable. Build starts the listening, to an outer observable as well if one was set
 * before; BeforeDeletion ends that and removes the handles.
 */
#include "ZolExtAnnotManipAgent.h"

#include "ZolAnnotationCorners.h"
#include "ZolDrwVersioningToolbox.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolIAlias.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIQelHandleListener.h"
#include "ZolISO.h"
#include "ZolMath3D.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQelAnnotPositionMng.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQelHandleLeader.h"
#include "ZolQelHandleObservable.h"
#include "ZolQelHdlVisibilityLimitsBox.h"
#include "ZolQelLeaderSnapPreview.h"

ZOL_REGISTER(ZolExtAnnotManipAgent, Implementation, ZolManipulatorAgent, "ZolNull");
ZOL_TIE(ZolIQelHandleListener, ZolExtAnnotManipAgent);

// ---- construction

static ZolString GetPlaceText(const ZolBaseUnknown_var& element)
{
  ZolMathPoint2D place;
  if (const ZolIDrwAnnotation_var annotation = element)
    place = annotation->GetPosition();
  else if (const ZolIDrwLeader_var leader = element)  // or arrow
    place = leader->GetPoint(1);
  ZolUnicodeString x, y;
  x.BuildFromNum(place.GetX());
  y.BuildFromNum(place.GetY());
  return "(" + x.ToString8() + "," + y.ToString8() + ")";
}

/** Tells the agents of several annotations apart. */
static ZolString GetNameSuffix(const ZolBaseUnknown_var& element)
{
  // Version 1 adds the place and version 2 the alias; any other adds nothing, so the agents keep
  // the plain name.
  const int version = ZolDrwVersioningToolbox::GetDrwAnnotManipAgentNamingVersion();
  if (version == 1) return GetPlaceText(element);
  if (version != 2) return "";
  // Stays for an element without ZolIAlias, whose suffix is then "-noowner".
  ZolUnicodeString alias = "noowner";
  if (const ZolIAlias_var named = element) named->GetAlias(alias);
  return ZolString("-") + alias.ToUtf8().c_str();
}

ZolExtAnnotManipAgent::ZolExtAnnotManipAgent(ZolPathElement*, ZolBaseUnknown* element, ManipulationMode mode,
                                             UndoMode undoMode, ManipulationContext context)
    : ZolHandleRelayAgent(element),
      _mode(mode),
      _undoMode(undoMode),
      _context(context),
      _settingsLocation(
          ZolQelSettingsToolbox::GetSettingLocationFromEditor(ZolFrmEditor::GetCurrentEditor())),
      _moveCursor(ZolQelCursorDefinition::DefineCursor(CursorMove)),
      _moveWithMouseCursor(ZolQelCursorDefinition::DefineCursor(CursorMoveWithMouse))
{
  SetName(GetName() + GetNameSuffix(element));
  ZolQelSettingsToolbox::ReadHandleRefSize(_settingsLocation, _handleRefSize);
  _ownObservable = ZolTake(new ZolQelHandleObservable(_settingsLocation));
  _editor = ZolFrmEditor::GetCurrentEditor();
  ZOL_ENSURE_PTR(_editor);
}

void ZolExtAnnotManipAgent::SetHandleObservable(const ZolIQelHandleObservable_var& observable)
{
  ZOL_ENSURE_HANDLER(observable);
  _outerObservable = observable;
}

void ZolExtAnnotManipAgent::Build()
{
  ZOL_ENSURE_HANDLER(_ownObservable);
  // The outer observable is optional; the agent's own is there in either case and is the one given
  // to the handles.
  if (_outerObservable) _outerObservable->AddListener(this);
  _ownObservable->AddListener(this);
  // Called last, so that whatever it sends finds the agent already listening.
  _ownObservable->EndPreactivate(nullptr);
}

// ---- handles

unsigned char ZolExtAnnotManipAgent::IsManipulatorVisible(const char* key) const
{
  // Starts at 0, so a setting that leaves it untouched counts as not offered.
  int isOffered = 0;
  ZolQelSettingsToolbox::ReadIntSetting(_settingsLocation, key, isOffered);
  return isOffered != 0;
}

bool ZolExtAnnotManipAgent::IsOffered(const char* set) const
{
  // For a set called "Scale" the key is "ManipScaleMod" within a command and "ManipScaleCre"
  // otherwise.
  return IsManipulatorVisible((ZolString("Manip") + set + (_mode == InCommand ? "Mod" : "Cre")).Text());
}

ZolQelHandleInfos ZolExtAnnotManipAgent::GetHandleInfos(const ZolString& name,
                                                        ZolQelHandleInfos::HandleType type)
{
  ZolQelHandleInfos infos;
  // CreateHandle replaces this with the mode it is given; leader handles keep it.
  infos._manipMode = ZolIQelHandle::TranslationPlane;
  infos._name = name;
  infos._settingsLocation = _settingsLocation;
  infos._pManipTransfoPath = _srPathToAnnotPlane;
  // Only lent: the agent owns the converter, and SetCoordConverter has to tell the handles when it
  // changes.
  infos._pCoordConverter = _converter.get();
  infos._pObservable = _ownObservable;
  infos._pEditor = _editor;
  infos._hdlType = type;
  infos._scale = GetViewScale();
  return infos;
}

void ZolExtAnnotManipAgent::React(ZolQelHandle& handle, const Reactions& reactions)
{
  for (const auto& [event, reaction] : reactions)
    handle.AddHandler(event, ZolNUVMethodHandler(this, reaction));
}

ZolVar<ZolQelHandle> ZolExtAnnotManipAgent::CreateHandle(const ZolString& name,
                                                         ZolQelHandleInfos::HandleType type,
                                                         const Reactions& reactions,
                                                         ZolIQelHandle::ManipulationMode mode)
{
  ZolQelHandleInfos infos = GetHandleInfos(name, type);
  infos._manipMode = mode;
  const auto handle = ZolTake(ZolQelHandle::CreateQelHandle(infos));
  // Callers have to expect null, in which case no reaction has been connected.
  ZOL_CHECK_PTR(handle, return nullptr);
  React(*handle, reactions);
  return handle;
}

ZolVar<ZolQelHandleLeader> ZolExtAnnotManipAgent::CreateLeaderHandle(const ZolString& name,
                                                                     ZolQelHandleInfos::HandleType type,
                                                                     const ZolIDrwLeader_var& leader,
                                                                     int index, const Reactions& reactions)
{
  const auto handle =
      ZolTake(ZolQelHandleLeader::CreateQelHandleLeader(GetHandleInfos(name, type), leader, index));
  ZOL_CHECK_PTR(handle, return nullptr);
  React(*handle, reactions);
  return handle;
}

// clang-format off
const ZolExtAnnotManipAgent::HandleKind ZolExtAnnotManipAgent::HandleKinds[] = {
// made by                                            placed by
  {&ZolExtAnnotManipAgent::AddDblArwManipulator,       &ZolExtAnnotManipAgent::UpdateDblArwManipulator},
  {&ZolExtAnnotManipAgent::AddScaleManipulators,       &ZolExtAnnotManipAgent::UpdateScaleManipulators},
  {&ZolExtAnnotManipAgent::AddLdrTailManipulators,     &ZolExtAnnotManipAgent::UpdateLdrTailManipulators},
  {&ZolExtAnnotManipAgent::AddLdrAnchorManipulators,   &ZolExtAnnotManipAgent::UpdateLdrAnchorManipulators},
  {&ZolExtAnnotManipAgent::AddLeaderManipulators,      &ZolExtAnnotManipAgent::UpdateLeaderManipulators},
  {&ZolExtAnnotManipAgent::AddMovableDatumManipulator, &ZolExtAnnotManipAgent::UpdateMovableDatumManipulator},
};
// clang-format on

void ZolExtAnnotManipAgent::AddHandles()
{
  for (const HandleKind& kind : HandleKinds) (this->*kind.add)();
}

void ZolExtAnnotManipAgent::UpdateHandles()
{
  for (const HandleKind& kind : HandleKinds) (this->*kind.update)();
}

void ZolExtAnnotManipAgent::RenewHandles(std::initializer_list<HandleId> ids)
{
  // All the listed kinds are emptied before any is made, so no add method meets old handles of
  // another kind in the list.
  for (const HandleId id : ids) _handles[id].clear();
  // The id is used as a row number, so HandleKinds has to keep the order of HandleId.
  for (const HandleId id : ids) (this->*HandleKinds[id].add)();
}

bool ZolExtAnnotManipAgent::Holds(HandleId id, const ZolQelHandle* handle) const
{
  return std::any_of(_handles[id].begin(), _handles[id].end(),
                     [handle](const ZolVar<ZolQelHandle>& known) { return known.operator->() == handle; });
}

std::vector<ZolQelHandleLeader*> ZolExtAnnotManipAgent::GetLeaderHandles(HandleId id) const
{
  std::vector<ZolQelHandleLeader*> handles;
  // A handle of another type gives a null entry instead of being skipped, so entry i still belongs
  // to handle i.
  for (const auto& handle : _handles[id])
    handles.push_back(dynamic_cast<ZolQelHandleLeader*>(handle.operator->()));
  return handles;
}

void ZolExtAnnotManipAgent::SetContextPlanePathElement(ZolBaseUnknown* handle)
{
  // Without a path the handle keeps the plane it has.
  if (!_srPathToAnnotPlane) return;
  const ZolIQelHandle_var contract = handle;
  ZOL_ENSURE_HANDLER(contract);
  contract->SetPlaneTransfoPathElement(_srPathToAnnotPlane);
}

void ZolExtAnnotManipAgent::SetCoordConverter(std::unique_ptr<ZolQozCoordConverter> converter)
{
  // This destroys the former converter, whose address the handles were given. Nothing may use them
  // until the loop below has handed out the new one.
  _converter = std::move(converter);
  for (const Handles& handles : _handles)
    for (const auto& handle : handles) handle->SetCoordConverter(_converter.get());
}

double ZolExtAnnotManipAgent::GetLengthOnSheet(ZolMathVector2D inView) const
{
  // The vector is a copy, so the caller's stays as it was. Without a converter (30, 40) gives 50;
  // with one that halves lengths it becomes (15, 20) and gives 25.
  if (_converter) _converter->LeafToTop(inView);
  return inView.Norm();
}

void ZolExtAnnotManipAgent::LimitSize(ZolQelHandle& handle) const
{
  // Without a component there is no frame to measure, and the handle gets no limit.
  if (!_currentAnnComponent) return;
  const ZolAnnotationCorners corners(_currentAnnComponent);
  ZolQelHdlVisibilityLimitsBoxText box(GetLengthOnSheet(corners.GetWidth()),
                                       GetLengthOnSheet(corners.GetHeight()));
  handle.SetVisibilitySizeLimit(box.GetHdlVisibilityLimits(ZolDrwHandleCenter));
}

void ZolExtAnnotManipAgent::Show(ZolBaseUnknown* object)
{
  ZOL_ENSURE_PTR(_editor);
  _editor->GetISO()->Show(object);
}

void ZolExtAnnotManipAgent::Hide(ZolBaseUnknown* object)
{
  // Accepts a missing object or editor, unlike Show: it also runs during clean-up, where the
  // preview may already have been let go.
  if (object && _editor) _editor->GetISO()->Hide(object);
}

HRESULT ZolExtAnnotManipAgent::RemoveHandles()
{
  _cursor.Leave();
  // The list is taken from the member and walked through another list made from it, so that a
  // removal cannot disturb the loop.
  if (const auto translators = std::move(_translators))
    for (ZolBaseUnknown* translator : ZolListPtrZolBaseUnknown(*translators))
      RemoveTranslationManipulator(dynamic_cast<ZolCommand*>(translator));
  for (Handles& handles : _handles) handles.clear();
  // The member is cleared before the request, so a second call does not ask for the destruction
  // again.
  if (ZolQel2DBoxManipAgent* const boxAgent = std::exchange(_boxAgent, nullptr))
    boxAgent->RequestDelayedDestruction();
  CloseMenu();
  Hide(_box);
  Hide(_snapPreview);
  _snapPreview = nullptr;
  HideScalingRectangle();  // the command may end while a handle is dragged
  return S_OK;
}

// ---- the drag under way

void ZolExtAnnotManipAgent::SetCurMove(const void* move)
{
  // Null changes nothing: the last move stays.
  if (!move) return;
  // The pointer has no type, so _context alone decides how it is read: a ZolMathTransformation2D
  // for InPlane, a ZolMathTransformation otherwise. Passing the wrong one is undefined behaviour.
  // The move is copied, so the caller may pass a local.
  if (_context == InPlane)
    _moveInPlane =
        std::make_unique<ZolMathTransformation2D>(*static_cast<const ZolMathTransformation2D*>(move));
  else
    _moveInSpace = std::make_unique<ZolMathTransformation>(*static_cast<const ZolMathTransformation*>(move));
}

const void* ZolExtAnnotManipAgent::GetCurMove() const
{
  // Points into the agent's own copy, which the next SetCurMove replaces, so it is not to be kept.
  // It is null until a move has been set, and its type follows _context as above.
  return _context == InPlane ? static_cast<const void*>(_moveInPlane.get()) : _moveInSpace.get();
}

void ZolExtAnnotManipAgent::InitializeManipulation(ZolBaseUnknown*, ZolBaseUnknown*)
{
  _isFirstEvent = true;
  // Without a component, or with a dimension, no starting move is set here and _moveInPlane and
  // _moveInSpace stay as they were.
  if (!_currentAnnComponent || ZolIDrwDimDimension_var(_currentAnnComponent)) return;
  const ZolMathTransformation2D inPlane;
  const ZolMathTransformation inSpace;
  SetCurMove(_context == InPlane ? static_cast<const void*>(&inPlane) : &inSpace);
}

HRESULT ZolExtAnnotManipAgent::RegisterUndo(const ZolString& catalog, const ZolString& key)
{
  return ZolCreateUndo(_undoMode == LocalUndo, catalog, key);
}

void ZolExtAnnotManipAgent::SetMoveWithMouseCursor(ZolCommand*, ZolNotification*, void*)
{
  UseCursor(_moveWithMouseCursor);
}

ZolFrmEditor* ZolExtAnnotManipAgent::GetWindowEditor()
{
  // Asks for the window current at the time of the call, while _editor was taken once, on
  // construction. Null comes back if there is no layout or no window.
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZOL_CHECK_PTR(layout && layout->GetCurrentWindow(), return nullptr);
  ZolFrmEditor* const editor = layout->GetCurrentWindow()->GetEditor();
  ZOL_CHECK_PTR(editor);
  return editor;
}

// ---- end

void ZolExtAnnotManipAgent::BeforeDeletion()
{
  // Goes first, so that model events do not call the agent while its handles are being removed.
  RemoveModelEventsCallback();
  RemoveHandles();
  // Clearing the member lets this run twice, by a direct call and again by
  // RequestDelayedDestruction: the second time finds null and skips the block.
  if (const ZolIQelHandleObservable_var left = std::exchange(_outerObservable, nullptr)) {
    // Called while the agent is still a listener of the observable.
    left->HandleRemove(this);
    left->RemoveListener(this);
  }
}

void ZolExtAnnotManipAgent::RequestDelayedDestruction()
{
  // The qualified name runs this class's version even if a derived class overrides it.
  ZolExtAnnotManipAgent::BeforeDeletion();
  ZolHandleRelayAgent::RequestDelayedDestruction();
}

ZolExtAnnotManipAgent::~ZolExtAnnotManipAgent()
{
  // Repeated here for an agent that is destroyed without RemoveHandles; after it, the preview is
  // null and Hide ignores it.
  Hide(_box);
  Hide(_snapPreview);
  // The constructor defined both cursors, and each is freed once, here.
  ZolDialog::FreeCursor(_moveCursor);
  ZolDialog::FreeCursor(_moveWithMouseCursor);
}
