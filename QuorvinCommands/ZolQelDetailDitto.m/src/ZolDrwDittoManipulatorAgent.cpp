/*
 * Gives a selected ditto its handles and turns their drags into changes of the dittos selected
 * with it. The constructor adds text handles, axes at the origin and, if dragging is allowed, a
 * translation handle and a box, then subscribes to the ditto and its view so that RefreshHandles
 * follows their changes. Axis drags run from TranslateBeginManipulate through TranslateManipulate
 * to TranslateEndManipulate, and box drags arrive in OnBoxManipNotification; both are passed to
 * the sibling agents, each of which edits its own ditto. The creator calls ListenToHandles after
 * construction.
 */
#include "ZolDrwDittoManipulatorAgent.h"

#include "Zol2DReps.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDittoPlace.h"
#include "ZolDrwDitto2DBoxManipulatableProxy.h"
#include "ZolDrwHandleMultiSelect.h"
#include "ZolEventDistribution.h"
#include "ZolFrmEditor.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDrwEltInView.h"
#include "ZolIEditMove2D.h"
#include "ZolIModelEvents.h"
#include "ZolIQelContextSpecific.h"
#include "ZolISO.h"
#include "ZolIView.h"
#include "ZolMsgCatalog.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQelDittoServices.h"
#include "ZolQelHandleObservable.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQeuDittoRep.h"
#include "ZolSettingRepository.h"
#include "ZolViewer.h"

ZOL_REGISTER(ZolDrwDittoManipulatorAgent, Implementation, Zol2DManipulatorAgent, "ZolNull");

static constexpr unsigned Reactions = ZolIQelHandle::NeverHides | ZolIQelHandle::StaysQuiet;

// ---- what the administrator allows

/** A switch that cannot be read is taken for set. */
static bool IsPrevented(const char* key)
{
  const auto* const settings = ZolSysSettingRepository::GetRepository("DraftingOptions");
  int prevents = 0;
  ZOL_CHECK_TRUE(settings && settings->ReadAttr(key, &prevents) == 1, return true);
  return prevents != 0;
}

bool ZolDrwDittoManipulatorAgent::IsDragAllowed() { return !IsPrevented("ZolDrwPreventDittoDrag"); }

bool ZolDrwDittoManipulatorAgent::IsScaleAllowed() { return !IsPrevented("ZolDrwPreventDittoScale"); }

// ---- construction

ZolDrwDittoManipulatorAgent::ZolDrwDittoManipulatorAgent(ZolPathElement* path, ZolBaseUnknown* ditto)
    : Zol2DManipulatorAgent(ditto, ClassName()),
      _editor(ZolFrmEditor::GetCurrentEditor()),
      _settingsLocation(ZolQelSettingsToolbox::GetSettingLocationFromEditor(_editor))
{
  SetUndoTitle(ZolMsgCatalog::BuildMessage(ClassName(), "UndoTitle"));
  ZOL_ENSURE_PTR(path);
  // The agent keeps a path of its own, while _viewPath stops above the ditto and so leads to its
  // view.
  _path = ZolTake(path->Clone());
  _viewPath = ZolTake(path->GetPathAbove(ditto));
  // The axis handle, the translation handle and the box agent are given this observable, so it has
  // to exist before they are made.
  _handleObservable = ZolTake(new ZolQelHandleObservable(_settingsLocation));
  ZOL_ENSURE_HANDLER(ZolI2DDitto_var(ditto));
  ZolQeuDittoRep* const rep = GetDittoRep();
  ZOL_ENSURE_PTR(rep);
  AddTextHandles(*rep);
  AddAxisHandle();
  // The drag switch governs the box too, so turning and scaling go with it. When the translation
  // handle or the box cannot be made, the agent stops short of following the model.
  if (IsDragAllowed() && !(AddTranslateHandle(*rep) && AddBox())) return;
  FollowModel();
  RefreshHandles(0);  // the viewers draw once, when all that is selected has its handles
}

ZolQeuDittoRep* ZolDrwDittoManipulatorAgent::GetDittoRep() const
{
  const ZolI2DGeoVisu_var visu = GetElement();
  return visu ? dynamic_cast<ZolQeuDittoRep*>(visu->GiveRep()) : nullptr;
}

void ZolDrwDittoManipulatorAgent::AddAxisHandle()
{
  _axisHandle = ZolDrwHandle::CreateDrwHandle(this, "TranslateDitto", _handleObservable, 0,
                                              Zol2DManipulator::InPlane, _settingsLocation, nullptr);
  _axisHandle->SetHandleActionOnCB(Reactions);
  // Where dragging is forbidden the axes are still shown, but their drag callbacks do nothing; a
  // press with Ctrl still reaches the father.
  if (IsDragAllowed())
    React<Self>(_axisHandle, {.cursor = &Self::ShowDragCursor,
                              .leave = &Self::ResetCursor,
                              .press = &Self::PressAxes,
                              .begin = &Self::TranslateBeginManipulate,
                              .drag = &Self::TranslateManipulate,
                              .end = &Self::TranslateEndManipulate});
  else
    React<Self>(_axisHandle, {.press = &Self::PassOnSelection,
                              .begin = &Self::DoNothingCB,
                              .drag = &Self::DoNothingCB,
                              .end = &Self::DoNothingCB});
  AddManipulator(_axisHandle, 1);
}

void ZolDrwDittoManipulatorAgent::PressAxes(ZolCommand* handle, ZolNotification* notification, void* data)
{
  ShowPressCursor(handle, notification, data);
  PassOnSelection(handle, notification, data);
}

void ZolDrwDittoManipulatorAgent::PassOnSelection(ZolCommand* handle, ZolNotification* notification, void*)
{
  if (ZolQelModifierToolbox::ControlPressed(handle, notification) == S_OK)
    SendNotification(GetFather(), notification);
}

bool ZolDrwDittoManipulatorAgent::AddTranslateHandle(ZolQeuDittoRep& rep)
{
  ZolDrwHandleMultiSelect* const handle = ZolDrwHandleMultiSelect::CreateDrwHandleMultiSelect(
      this, "DittoTranslateHandle", _handleObservable, 2, Zol2DManipulator::InPlane, _settingsLocation, &rep);
  ZOL_CHECK_PTR(handle, return false);
  handle->SetHandleActionOnCB(Reactions);
  AddTranslationHandle(handle);
  React<Self>(
      handle,
      {.cursor = &Self::ShowDragCursor, .leave = &Self::ResetCursor, .press = &Self::ShowPressCursor});
  return true;
}

bool ZolDrwDittoManipulatorAgent::AddBox()
{
  typedef ZolQel2DBoxManipAgent Agent;
  // The proxy stands for the ditto towards the box agent. It is shown in the editor's ISO here and
  // hidden again by the destructor, so a change to one needs the other.
  _proxy = ZolTake(new ZolDrwDitto2DBoxManipulatableProxy(GetElement(), 0));
  _proxy->SetCoordConverter(*_path);
  ZOL_CHECK_PTR(_editor, return false);
  ZOL_CHECK_TRUE(SUCCEEDED(_editor->GetISO()->Show(_proxy)), return false);

  const ZolIDrwEltInView_var element = GetElement();
  ZolIView_var view;
  if (element) element->GetView(view);
  const ZolIQelContextSpecific_var context = view;
  ZOL_CHECK_HANDLER(context, return false);
  unsigned style = Agent::StyleNoHandleUpdate | Agent::StyleRotate;
  if (IsScaleAllowed()) style |= Agent::StyleScale;
  _boxAgent = dynamic_cast<Agent*>(context->CreateBoxManipAgent(_path, _proxy, style, 0));
  ZOL_CHECK_PTR(_boxAgent, return false);
  _boxAgent->SetFather(this);
  _boxAgent->SetHandleObservable(_handleObservable);
  _boxAgent->MakeHandlesWhenSeen();
  _boxAgent->Build(1);
  AddAnalyseNotificationCB(_boxAgent, ZolQel2DBoxManipAgentNotification::ClassName(),
                           &Self::OnBoxManipNotification);
  return true;
}

void ZolDrwDittoManipulatorAgent::ListenToHandles()
{
  if (!_handleObservable) return;
  _handleObservable->AddListener(this);
  _handleObservable->EndPreactivate(nullptr);
}

ZolDrwDittoManipulatorAgent::~ZolDrwDittoManipulatorAgent()
{
  // The ditto and the view can outlive this agent, and a callback left behind would call into a
  // destroyed object. The list is empty if the constructor ended before FollowModel.
  for (const ZolBaseUnknown_WR& publisher : _publishers) RemoveSubscriberCallbacks(publisher.Get());
  if (_proxy && _editor) _editor->GetISO()->Hide(_proxy);
}

// ---- life with the model

void ZolDrwDittoManipulatorAgent::FollowModel()
{
  const ZolIModelEvents_var ditto = GetElement(), view = _viewPath ? _viewPath->GetLeafElement() : nullptr;
  ZOL_ENSURE_HANDLER(ditto && view);
  _publishers = {ditto->GetDispatcher(), view->GetOwnDispatcher()};
  AddCallback(ditto->GetDispatcher(), ZolNotificationDispatcher::GetConnexion(), &Self::OnModelEvent);
  AddCallback(view->GetOwnDispatcher(), ZolNotificationDispatcher::GetConnexion(), &Self::OnViewEvent);
}

void ZolDrwDittoManipulatorAgent::OnModelEvent(const char*, void*, ZolNotification*, void*, int)
{
  // The event may tell of the deletion of the ditto itself, or come while the agent waits to be
  // destroyed; neither leaves handles to update.
  if (!GetElement()->IsNull() && !IsDestructionRequested()) RefreshHandles(0);
}

/** The view may have moved, and with it the ditto on the sheet. */
void ZolDrwDittoManipulatorAgent::OnViewEvent(const char*, void*, ZolNotification*, void*, int)
{
  if (_path->IsNull() || IsDestructionRequested()) return;
  const ZolQozCoordConverter converter(_path);
  // The proxy and the box agent are given the new conversion before RefreshHandles, which updates
  // the box handles.
  if (_proxy) _proxy->SetCoordConverter(&converter);
  if (_boxAgent) _boxAgent->SetCoordConv(&converter);
  RefreshHandles(0);
}

HRESULT ZolDrwDittoManipulatorAgent::RefreshHandles(int redraw)
{
  if (!ZolI2DDitto_var(GetElement())) return E_FAIL;
  if (_boxAgent) {
    ZOL_CHECK_TRUE(SUCCEEDED(_boxAgent->UpdateHandles()), return E_UNEXPECTED);
    ZolDfsVisuEventsToolbox::DispatchModify(_proxy);
  }
  UpdateAxisHandle();
  // The result is that of the text handles; a failed axis update does not stop the refresh.
  const HRESULT result = UpdateTextHandles(_preactivatedText);
  ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
  if (redraw && viewer) viewer->Draw();
  UpdateManipulators();
  return result;
}

// ---- the axes at the origin

static ZolRep* WithColor(ZolRep* rep, unsigned index)
{
  // The colour index goes into the top eight bits and the mask leaves the others alone: 245 is
  // 0xF5 and becomes 0xF5000000.
  rep->SetAttributeBits(0, 0xFF000000, index << 24);
  return rep;
}

HRESULT ZolDrwDittoManipulatorAgent::UpdateAxisHandle()
{
  constexpr float Length = 20, Head = 2, Margin = 2;
  constexpr unsigned AxisColor = 245;
  constexpr int FullArrow = 14;
  ZOL_CHECK_PTR(_axisHandle, return E_UNEXPECTED);
  ZolMathTransformation2D place;
  ZolMathPoint2D corners[4];
  if (FAILED(ZolGetDittoPlace(GetElement(), place))) return E_UNEXPECTED;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQelDittoServices::GetBoxCorners(GetElement(), false, corners[0], corners[1],
                                                              corners[2], corners[3])),
                 return E_UNEXPECTED);

  // The shapes below are laid out in the ditto's own coordinates; the matrix set at the end
  // carries them to the sheet.
  Zol2DBagRep* const axes = Zol2DBagRep::CreateRep();
  auto* const outline = new Zol2DLineRep(ZolToFloats({corners, corners + 4}).data(), 4, 1, 2);
  outline->SetColorRGBA(77, 115, 153, 255);
  axes->AddChild(outline);
  for (const ZolMathVector2Df& direction : {ZolMathVector2Df(1, 0), ZolMathVector2Df(0, 1)}) {
    const ZolMathPoint2Df tip(Length * direction.GetX(), Length * direction.GetY());
    axes->AddChild(WithColor(new Zol2DLineRep(ZolMathPoint2Df(0, 0), tip), AxisColor));
    axes->AddChild(
        WithColor(new Zol2DArrowSymbolRep(tip, direction, Head, float(ZolPI / 8), FullArrow), AxisColor));
  }
  // A square from -2 to 22, the axis length of 20 with a margin of 2 at both ends, takes the pick,
  // so the user need not hit the thin lines.
  constexpr float Low = -Margin, High = Length + Margin;
  const float square[] = {Low, Low, Low, High, High, High, High, Low};
  axes->AddChild(new Zol2DPolygonRep(square, 4, ZolFillPickOnly));
  _axisHandle->SetNewHandleRepresentation(axes, 1, 1);

  // The place is relative to the view, so the origin has to go through the view's path to reach
  // the sheet.
  const ZolQozCoordConverter toSheet(_viewPath);
  ZolMathPoint2D origin = ZolGetOrigin(place);
  toSheet.LeafToTop(origin);
  // Under the cursor it keeps its own position, from which its next step is measured.
  if (!_axisHandle->GetManipulator()->IsMoving()) _axisHandle->SetPosition(ZolMathAxis2D(origin));
  _axisHandle->SetMatrix(Zol3x3Matrix(place) * toSheet.GetDisplayMatrix());
  return S_OK;
}

// ---- the user moves the ditto, and with it all that are selected

std::vector<ZolDrwDittoManipulatorAgent*> ZolDrwDittoManipulatorAgent::GetDittoAgents()
{
  std::vector<ZolDrwDittoManipulatorAgent*> agents;
  for (Zol2DManipulatorAgent* const known : GetMovedAgents())
    if (auto* const agent = dynamic_cast<ZolDrwDittoManipulatorAgent*>(known)) agents.push_back(agent);
  return agents;
}

std::vector<ZolDrwDittoManipulatorAgent*> ZolDrwDittoManipulatorAgent::GetDraggedAgents()
{
  auto agents = GetDittoAgents();
  // An agent without translation handles, as when dragging is forbidden, takes no part in a drag.
  std::erase_if(agents, [](auto* agent) { return !agent->GetTranslationManipulatorList()->Size(); });
  return agents;
}

void ZolDrwDittoManipulatorAgent::TranslateBeginManipulate(ZolCommand* handle, ZolNotification* notification,
                                                           void* data)
{
  // The flag defers the start of the model change to the first drag step, so that a press without
  // movement starts none here.
  _isFirstStep = true;
  _accumulatedMove = {};
  Zol2DManipulatorAgent::TranslateBeginManipulate(handle, notification, data);
}

void ZolDrwDittoManipulatorAgent::TranslateManipulate(ZolCommand* handle, ZolNotification* notification,
                                                      void*)
{
  _shiftPressed = ZolQelModifierToolbox::ShiftPressed(handle, notification) == S_OK;
  if (!handle || !notification) return;
  const auto step = ZolEventDistribution::Ask<ZolTransformation2DNotification>(handle, notification);
  if (!step) return;
  // The notification carries a single step, whereas ZolDrwDittoEditMove2DExt expects the whole
  // move since the begin. Steps of (3, 0) and (2, 0) accumulate to (5, 0); the newer step is
  // multiplied on the left and so applies last.
  _accumulatedMove = step->GetTransformation() * _accumulatedMove;
  const bool isFirst = std::exchange(_isFirstStep, false);
  // The handles follow the dittos.
  for (ZolDrwDittoManipulatorAgent* const agent : GetDraggedAgents()) {
    // A ditto asks its own agent for Shift when it snaps, so the key is copied to the siblings
    // before their models move.
    agent->_shiftPressed = _shiftPressed;
    agent->SetCurrentMove(_accumulatedMove);
    // The first step opens the change and already has its movement set, as BeginMove moves the
    // ditto as well.
    isFirst ? agent->BeginManipulateModel(0) : agent->ManipulateModel(0);
  }
}

void ZolDrwDittoManipulatorAgent::TranslateEndManipulate(ZolCommand*, ZolNotification*, void*)
{
  // Still true when no step came, and then no model change was begun that would need an end.
  if (_isFirstStep) return;
  for (ZolDrwDittoManipulatorAgent* const agent : GetDraggedAgents()) {
    agent->EndManipulateModel(0);
    agent->RefreshHandles(0);
  }
  GetCallbackManager()->DispatchCallbacks(ZolTake(new ZolEndDirectManipulation), this);
}

// ---- the user turns or scales it

void ZolDrwDittoManipulatorAgent::OnBoxManipNotification(ZolCommand* boxAgent, ZolNotification* notification,
                                                         void*)
{
  ZOL_ENSURE_PTR(boxAgent && notification);
  // A ditto that fails to follow does not keep the remaining ones from doing so.
  for (ZolDrwDittoManipulatorAgent* const agent : GetDittoAgents())
    ZOL_CHECK_TRUE(SUCCEEDED(agent->ProcessBoxNotification(boxAgent, notification)), continue);
}

/** Each about its own origin. */
HRESULT ZolDrwDittoManipulatorAgent::ProcessBoxNotification(ZolCommand* boxAgent,
                                                            ZolNotification* notification)
{
  ZOL_CHECK_PTR(_boxAgent, return E_UNEXPECTED);
  const auto* const drag = dynamic_cast<ZolQel2DBoxManipAgentNotification*>(notification);
  ZOL_CHECK_PTR(drag, return E_UNEXPECTED);
  // Rotations, and the begin and end of a scaling, go to this agent's box agent; only the steps of
  // a scaling are worked out here.
  if (drag->kind != ZolI2DBoxManipulatable::ManipScale ||
      drag->state != ZolQel2DBoxManipAgentNotification::StateManipulate)
    return _boxAgent->ManipulateModel(boxAgent, notification);

  // The ditto whose box is dragged is scaled by Transform of its proxy and needs nothing more.
  if (_boxAgent->IsEqual(boxAgent)) return S_OK;
  ZolMathPoint2D centre;
  double ratio = 1;
  ZOL_CHECK_TRUE(drag->transformation.IsScaling(centre, ratio), return E_UNEXPECTED);
  ZolMathTransformation2D place;
  if (FAILED(ZolGetDittoPlace(GetElement(), place))) return E_UNEXPECTED;
  const ZolIEditMove2D_var ditto = GetElement();
  ZOL_CHECK_HANDLER(ditto, return E_UNEXPECTED);
  // The ratio is kept but the centre replaced: when the dragged box reports 1.5, a ditto with its
  // origin at (200, 50) is scaled by 1.5 about (200, 50) and stays in its place. Move measures
  // from the ditto's starting place, so the ratio is not accumulated here.
  ZolMathTransformation2D scaling(ratio, ZolGetOrigin(place), ZolMathTransformation2D::Scaling);
  ditto->Move(scaling);
  return S_OK;
}
