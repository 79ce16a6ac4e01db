/*
 * Lets the user place the back clipping plane of the selected view by dragging it, by typing a
 * depth or by picking a parallel plane of the model. _depth holds the pending value: each of these
 * inputs goes through MoveTo, which limits it and moves the manipulator, the back shape and the
 * edges that join it to the front. The view itself is written by Action_ApplyDepth, on OK or
 * Apply. Setup runs in a fixed order, from the view to the panel, the shapes and the transitions,
 * as each step uses what the one before has set.
 */
#include "ZolQelBackClippingPlaneEditionCmd.h"

#include <cmath>

#include "Zol2DBoundingBox.h"
#include "Zol3DReps.h"
#include "ZolDlgSpinner.h"
#include "ZolError.h"
#include "ZolFrmEditor.h"
#include "ZolI3DISOVisu.h"
#include "ZolIBRepAccess.h"
#include "ZolIMfGeom.h"
#include "ZolIMfPlane.h"
#include "ZolIModelEvents.h"
#include "ZolIQesContextSpecific.h"
#include "ZolISO.h"
#include "ZolManipulator.h"
#include "ZolPathElementAgent.h"
#include "ZolPlane.h"
#include "ZolQeiAssemblyToolbox.h"
#include "ZolQelBackClippingPlaneViewerPanel.h"
#include "ZolQelViewEditability.h"
#include "ZolQesToolbox.h"
#include "ZolQozTolerances.h"
#include "ZolSurface.h"
#include "ZolWkvPlaneManipulationAgent.h"

ZOL_REGISTER(ZolQelBackClippingPlaneEditionCmd, Implementation, ZolStateCommand, "Zolnull");
ZOL_FACTORY(ZolQelBackClippingPlaneEditionCmd);

constexpr char Name[] = "ZolWkvBackClippingPlaneEditionCmd";

ZolQelBackClippingPlaneEditionCmd::ZolQelBackClippingPlaneEditionCmd()
    : ZolStateCommand(Name, 64, ZolExclusiveCommand)
{
  Need(_clipping);
}

ZolQelBackClippingPlaneEditionCmd::~ZolQelBackClippingPlaneEditionCmd()
{
  // The command creates these edges itself and destroys them here, although the front rep has them
  // as children.
  for (const ZolVar<Zol3DLineRep>& edge : _depthEdges) edge->Destroy();
}

ZolString ZolQelBackClippingPlaneEditionCmd::GetResourceFilename(int level) const
{
  // Level 0 is this command; higher levels are passed to the base class one lower, so that its own
  // levels start from 0 again.
  return level > 0 ? ZolStateCommand::GetResourceFilename(level - 1) : Name;
}

ZolString ZolQelBackClippingPlaneEditionCmd::GetResourceClass(int level) const
{
  return level > 0 ? ZolStateCommand::GetResourceClass(level - 1) : Name;
}

// ---- graph

void ZolQelBackClippingPlaneEditionCmd::BuildGraph()
{
  // The first step that fails stops the chain, and Cancel then removes what has been shown so far.
  // AddTransitions relies on the spinner of the panel and on _backAgent, so it must come last.
  if (FindView() && ShowPanel() && ShowShapes()) return AddTransitions();
  Cancel(nullptr, nullptr);
  RequestDelayedDestruction();
}

/** The selected one, when it has a back plane that can be changed. */
bool ZolQelBackClippingPlaneEditionCmd::FindView()
{
  ZOL_CHECK_PTR(GetEditor() && GetEditor()->GetISO(), return false);
  const ZolCSO& selection = *GetEditor()->GetCSO();
  // Only the first selected element is looked at; an empty selection or an element that is not a
  // path ends the command.
  const auto* const selected =
      selection.GetSize() ? ZolSysDynamicCast<ZolPathElement>(selection[0]) : nullptr;
  if (!selected) return false;
  // The command works on a clone, so it keeps its own path when the selection changes later.
  _path = ZolTake(selected->Clone());
  _clipping = _path->GetLeafElement();
  // The null test must stay in front, since HasBackPlane uses _clipping without a check.
  if (!_clipping || ZolQelViewEditability::IsEditable(_path) != S_OK || !HasBackPlane()) return false;
  const ZolIModelEvents_var events = _clipping;
  ZOL_CHECK_HANDLER(events, return false);
  // Connected after the checks, so OnViewEvent finds a clipping that is set.
  AddCallback(events->GetOwnDispatcher(), ZolNotificationDispatcher::GetConnexion(),
              &ZolQelBackClippingPlaneEditionCmd::OnViewEvent);
  return true;
}

bool ZolQelBackClippingPlaneEditionCmd::HasBackPlane() const
{
  unsigned char isActive = 0;
  // A failed query counts as no back plane.
  return SUCCEEDED(_clipping->GetBackClippingPlaneActivation(isActive)) && isActive;
}

/** Somebody may have switched the plane off, or taken back that it was switched on. */
void ZolQelBackClippingPlaneEditionCmd::OnViewEvent(const char*, void*, ZolNotification*, void*, int)
{
  if (!HasBackPlane()) RequestDelayedDestruction();
}

bool ZolQelBackClippingPlaneEditionCmd::ShowPanel()
{
  // From here on _depth is the working value of the command and may differ from the depth stored
  // in the view.
  _clipping->GetBackClippingPlaneDepth(&_depth);
  _panel = new ZolQelBackClippingPlaneViewerPanel;
  _panel->SetFather(this);
  _panel->SetClipping(_clipping);
  _panel->Build();
  _panel->SetDepth(_depth, 0);
  // AddTransitions connects an agent to the spinner, so a panel without one stops the setup.
  return _panel->GetDepthSpinner() != nullptr;
}

static Zol3DBagRep* GetRep(ZolWkvPlaneManipulationAgent* agent)
{
  const ZolI3DISOVisu_var visu = agent;
  // Null when the agent has no visualization or its rep is not a bag, so callers check the result.
  return visu ? dynamic_cast<Zol3DBagRep*>(visu->GiveRep()) : nullptr;
}

bool ZolQelBackClippingPlaneEditionCmd::ShowShapes()
{
  _frontAgent = new ZolWkvPlaneManipulationAgent(GetTolerance());
  _backAgent = new ZolWkvPlaneManipulationAgent(GetTolerance());
  _backAgent->SetBehavior(NoUndoStep);

  const ZolIQesContextSpecific_var context = _clipping;
  ZOL_CHECK_HANDLER(context, return false);
  ZolMathPlane plane;
  ZOL_CHECK_TRUE(SUCCEEDED(context->GetViewPlane(plane)), return false);
  ZolQeiAssemblyToolbox::GetMechPartToContextTransfo(_path, _partTransformation);
  // The view plane is kept in transformed coordinates. Planes picked in the model go through the
  // same transformation in GetPlaneAttributes, which is what makes the two comparable.
  _viewPlane = _partTransformation * plane;
  if (FAILED(SetManipulatorProperties())) {
    ZolCheckFailed("", "SetManipulatorProperties failed");
    return false;
  }
  // Completes the back shape before it is shown. _manipulator is still null at this point, and
  // UpdateBackPlane allows for that.
  UpdateBackPlane();
  GetEditor()->GetISO()->AddElement(_frontAgent);
  GetEditor()->GetISO()->AddElement(_backAgent);

  Zol3DBagRep* const front = GetRep(_frontAgent);
  ZOL_CHECK_PTR(front, return false);
  // The edges hang under the front rep because the front shape stays put while the back one is
  // rebuilt on each move. JoinByEdge then has to change just their end points.
  for (const ZolVar<Zol3DLineRep>& edge : _depthEdges) front->AddChild(edge);
  ZolGraphicAttributeSet attributes = front->GetGraphicAttributeSet();
  // Keeps the front shape and its edges from catching picks meant for the back plane or for planes
  // of the model.
  attributes.SetPickable(0);
  front->SetGraphicAttributeSet(attributes);

  Zol3DBagRep* const back = GetRep(_backAgent);
  ZOL_CHECK_PTR(back, return false);
  AddManipulator(back);
  return true;
}

void ZolQelBackClippingPlaneEditionCmd::AddManipulator(Zol3DRep* rep)
{
  ZolMathPoint origin;
  ZolMathVector first, second;
  _viewPlane.GetOrigin(origin);
  _viewPlane.GetDirections(first, second);
  const ZolMathVector normal = GetViewNormal();
  _manipulator = new Zol3DManipulator(this, "Dragging", rep, Zol3DManipulator::AlongDirection, 0);
  // The back plane lies against the view normal: with the origin at 0, normal (0, 0, 1) and depth
  // 30 it sits at z = -30.
  _manipulator->SetPosition({origin - normal * _depth, first, second, normal});
  _manipulator->SetTranslationDirection(normal);
  // The drag is followed in two ways: each manipulation calls CB_PlaneDragged directly, while the
  // end of it values _backAgent and so fires a transition. _backAgent is thus both the shape on
  // display and an input of the dialog.
  AddAnalyseNotificationCB(_manipulator, ZolManipulator::GetZolManipulate(),
                           &ZolQelBackClippingPlaneEditionCmd::CB_PlaneDragged);
  _backAgent->AcceptOnNotify(_manipulator, ZolManipulator::GetZolEndManipulate());
}

void ZolQelBackClippingPlaneEditionCmd::AddTransitions()
{
  typedef ZolQelBackClippingPlaneEditionCmd Self;
  _planeSelectionAgent = new ZolPathElementAgent("PlaneSelection");
  _planeSelectionAgent->SetOrderedElementType(ZolIMfPlane::ClassName());
  _planeSelectionAgent->AddOrderedElementType(ZolPlane::ClassName());
  _planeSelectionAgent->AddElementType(ZolIBRepAccess::ClassName());  // a face
  _planeSelectionAgent->SetBehavior(PicksGeometry | Picks | Prevaluates | EveryMember | NoUndoStep);
  _planeSelectionAgent->SetFilter(Filter(&Self::Filter_PlaneSelection));

  // Like the plane selection and the drag, the spinner changes only the pending depth, so it
  // leaves no undo step.
  _spinnerAgent = new ZolDialogAgent("Spinner", NoUndoStep);
  _spinnerAgent->AcceptOnNotify(_panel->GetDepthSpinner(),
                                _panel->GetDepthSpinner()->GetSpinnerModifyNotification());
  _okAgent = new ZolDialogAgent("OKAction");
  _okAgent->AcceptOnNotify(_panel, _panel->GetDiaOKNotification());
  _applyAgent = new ZolDialogAgent("APPLYAction");
  _applyAgent->AcceptOnNotify(_panel, _panel->GetDiaAPPLYNotification());
  _closeAgent = new ZolDialogAgent("CloseAction");
  _closeAgent->AcceptOnNotify(_panel, _panel->GetWindCloseNotification());
  // The close box of the window and the Close button both value the same agent, so they end the
  // command alike.
  _closeAgent->AcceptOnNotify(_panel, _panel->GetDiaCLOSENotification());

  ZolDialogState* const state = GetInitialState("initialState");
  for (ZolDialogAgent* const agent : std::initializer_list<ZolDialogAgent*>{
           _planeSelectionAgent, _backAgent, _spinnerAgent, _okAgent, _applyAgent, _closeAgent})
    state->AddDialogAgent(agent);
  // Undo and redo share one method, because it reads the depth back from the view and needn't know
  // the direction.
  ZolDiaAction* const apply =
      Action(&Self::Action_ApplyDepth, &Self::UR_AfterUndoRedoDepth, &Self::UR_AfterUndoRedoDepth);
  AddTransition(state, state,   IsOutputSetCondition(_spinnerAgent),        Action(&Self::Action_SpinnerModified));
  AddTransition(state, state,   IsOutputSetCondition(_planeSelectionAgent), Action(&Self::Action_PlaneSelected));
  AddTransition(state, state,   IsOutputSetCondition(_backAgent),           Action(&Self::Action_EndPlaneDrag));
  // Transitions to a null state end the command, while those back to the state keep it open: OK
  // and Apply run the same action and differ just in this.
  AddTransition(state, nullptr, IsOutputSetCondition(_okAgent),             apply);
  AddTransition(state, state,   IsOutputSetCondition(_applyAgent),          apply);
  AddTransition(state, nullptr, IsOutputSetCondition(_closeAgent),          Action(&Self::Action_Close));
}

ZolStatusChangeRC ZolQelBackClippingPlaneEditionCmd::Cancel(ZolCommand*, ZolNotification*)
{
  // BuildGraph calls this after a failed setup too, so the editor and either agent may still be
  // null.
  if (ZolISO* const shown = GetEditor() ? GetEditor()->GetISO() : nullptr)
    for (ZolWkvPlaneManipulationAgent* const agent : {_backAgent.Get(), _frontAgent.Get()})
      if (agent) shown->RemoveElement(agent);
  // The actions and the drag callback test _panel, so they do nothing once it is gone.
  _panel = nullptr;
  return ZolStatusChangeDone;
}

// ---- shapes

double ZolQelBackClippingPlaneEditionCmd::GetTolerance() const
{
  return ZolQozTolerances(_clipping).GetTolerance(ZolQozTolerances::Length);
}

ZolMathVector ZolQelBackClippingPlaneEditionCmd::GetViewNormal() const
{
  ZolMathVector normal;
  _viewPlane.GetNormal(normal);
  return normal;
}

double ZolQelBackClippingPlaneEditionCmd::GetDepthOf(const ZolMathPoint& point) const
{
  ZolMathPoint origin;
  _viewPlane.GetOrigin(origin);
  // Depth counts against the normal, and an offset within the plane has no effect. With the origin
  // at 0 and normal (0, 0, 1), the point (5, 7, -30) has depth 30; a point in front of the view
  // plane gets a negative depth.
  return (origin - point) * GetViewNormal();
}

// Gives both agents their shape, fills the front one, and creates the edges. The back agent gets
// its geometry from UpdateBackPlane, which starts from the center, radius or apexes kept here.
// Must run after _viewPlane is set and both agents exist.
HRESULT ZolQelBackClippingPlaneEditionCmd::SetManipulatorProperties()
{
  ZOL_CHECK_TRUE(SUCCEEDED(_clipping->GetClippingType(&_clippingType)), return E_UNEXPECTED);
  std::size_t edgeCount = 2;
  int shape = ZolWkvPlaneManipulationAgent::Circle;
  if (_clippingType == ZolIWkvClipping::Circular) {
    ZolMathPoint2D center;
    ZOL_CHECK_TRUE(SUCCEEDED(_clipping->GetCircularProfile(center, _radius)), return E_UNEXPECTED);
    _circleCenter = _viewPlane.PointAt(center.GetX(), center.GetY());
    _frontAgent->SetCircle(_circleCenter, _radius);
  } else {
    ZolListValZolMathPoint2D profile;
    ZOL_CHECK_TRUE(SUCCEEDED(GetProfile(profile)), return E_UNEXPECTED);
    // Apexes are appended without emptying the list first, so this method counts on running once
    // for each command.
    for (const ZolMathPoint2D& apex : profile)
      _frontApexes.Append(_viewPlane.PointAt(apex.GetX(), apex.GetY()));
    _frontAgent->SetPolygon(_frontApexes);
    shape = ZolWkvPlaneManipulationAgent::Polygon;
    edgeCount = _clippingType == ZolIWkvClipping::None ? 0 : _frontApexes.Size();
  }
  while (_depthEdges.size() < edgeCount) {
    _depthEdges.push_back(new Zol3DLineRep);
    _depthEdges.back()->SetGraphicAttributeSet({0xF6040400, 0x000000FF});
  }

  constexpr int FrontColor = 246;
  ZolMathPoint origin;
  ZolMathVector first, second;
  _viewPlane.GetOrigin(origin);
  _viewPlane.GetDirections(first, second);
  _frontAgent->SetShape(shape);
  _backAgent->SetShape(shape);
  _frontAgent->SetAxes(origin, first, second);
  _frontAgent->SetColor(FrontColor);
  return S_OK;
}

/** What the view is clipped by, else the box of its content. */
HRESULT ZolQelBackClippingPlaneEditionCmd::GetProfile(ZolListValZolMathPoint2D& apexes)
{
  // Relies on _clippingType, which SetManipulatorProperties reads just before.
  if (_clippingType == ZolIWkvClipping::Polygonal) return _clipping->GetPolygonalProfile(apexes);

  // These limits stay in use when the box is not known or is too thin. A single horizontal line,
  // 200 wide and 0 high, is therefore shown as a square of 100 by 100 around the origin of the
  // view.
  double xmin = -50, xmax = 50, ymin = -50, ymax = 50;
  if (_clippingType == ZolIWkvClipping::Frame) {
    const HRESULT isKnown = _clipping->GetFrame(xmin, xmax, ymin, ymax);
    if (FAILED(isKnown)) return isKnown;
  } else {
    const ZolIQesContextSpecific_var context = _clipping;
    const ZolPathElement active = GetEditor()->GetUIActiveObject();
    Zol2DBoundingBox box;
    const HRESULT isKnown = context->GetBoundingBox(2, &active, box);
    // Only failures leave here; a success other than S_OK goes on with the default limits.
    if (FAILED(isKnown)) return isKnown;
    const double width = box.GetXMax() - box.GetXMin(), height = box.GetYMax() - box.GetYMin();
    // A single line has no extent across it.
    if (isKnown == S_OK && std::min(width, height) > GetTolerance())
      xmin = box.GetXMin(), xmax = box.GetXMax(), ymin = box.GetYMin(), ymax = box.GetYMax();
  }
  // Goes round the rectangle in order, as SetPolygon expects; the last side back to the first
  // corner is implied.
  apexes = {{xmax, ymin}, {xmax, ymax}, {xmin, ymax}, {xmin, ymin}};
  return S_OK;
}

// Computes the back shape afresh from the front one and _depth, so repeated moves don't add up
// rounding errors.
void ZolQelBackClippingPlaneEditionCmd::UpdateBackPlane()
{
  ZOL_ENSURE_PTR(_backAgent);
  ZolMathPoint origin;
  ZolMathVector first, second;
  _viewPlane.GetOrigin(origin);
  _viewPlane.GetDirections(first, second);
  const ZolMathVector back = GetViewNormal() * -_depth;
  if (_clippingType == ZolIWkvClipping::Circular) {
    _backAgent->SetCircle(_circleCenter + back, _radius);
    // The two edges start at opposite ends of the diameter along the first direction: radius 20
    // around 0 puts them at 20 and -20.
    JoinByEdge(0, _circleCenter + first * _radius);
    JoinByEdge(1, _circleCenter - first * _radius);
  } else {
    ZolListValZolMathPoint apexes;
    for (const ZolMathPoint& apex : _frontApexes) apexes.Append(apex + back);
    _backAgent->SetPolygon(apexes);
    // Edges count from 0 and apexes from 1. Without edges, for an unclipped view, the loop does
    // nothing.
    for (int i = 0; i < static_cast<int>(_depthEdges.size()); ++i) JoinByEdge(i, _frontApexes[i + 1]);
  }

  constexpr int BackColor = 251;
  _backAgent->SetAxes(origin + back, first, second);
  _backAgent->SetColor(BackColor);
  // Comes after the shape, axes and color are set, so that the redrawn rep shows all of them.
  _backAgent->OnModify();
  if (_manipulator) _manipulator->AddRepToManipulate(GetRep(_backAgent));  // it is a new one
}

void ZolQelBackClippingPlaneEditionCmd::JoinByEdge(int number, const ZolMathPoint& front)
{
  // The far end is found with the same shift along the normal as the back shape, so the edge ends
  // exactly on it.
  const ZolMathPointf from(front), to(front - GetViewNormal() * _depth);
  const float ends[] = {from.GetX(), from.GetY(), from.GetZ(), to.GetX(), to.GetY(), to.GetZ()};
  _depthEdges[number]->Modify(ends, 2);
}

// ---- the user moves the plane

void ZolQelBackClippingPlaneEditionCmd::MoveTo(double depth)
{
  // Keeps the back plane at least one tolerance behind the view plane: with a tolerance of 0.01, a
  // depth of -5 becomes 0.01. Without this a drag could bring it in front of the view.
  _depth = std::max(depth, GetTolerance());
  ZolMathPoint origin;
  _viewPlane.GetOrigin(origin);
  ZolMathAxis position = _manipulator->GetPosition();
  // Replaces the origin and keeps the directions, so the manipulator follows a typed or picked
  // depth and returns to the limit when dragged past it.
  position.SetOrigin(origin - GetViewNormal() * _depth);
  _manipulator->SetPosition(position);
  UpdateBackPlane();
}

void ZolQelBackClippingPlaneEditionCmd::CB_PlaneDragged(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_PTR(_panel && _manipulator);
  MoveTo(GetDepthOf(_manipulator->GetPosition().GetOrigin()));
  // Set after MoveTo, so the panel shows the limited depth rather than the dragged one.
  _panel->SetDepth(_depth, 0);
}

unsigned char ZolQelBackClippingPlaneEditionCmd::Action_SpinnerModified(void*)
{
  ZOL_CHECK_PTR(_manipulator && _panel, return 0);
  // The value comes from the panel, so the panel is not set again here.
  MoveTo(_panel->GetDepth());
  return 1;
}

unsigned char ZolQelBackClippingPlaneEditionCmd::Action_PlaneSelected(void*)
{
  ZOL_CHECK_PTR(_manipulator && _panel, return 0);
  ZolMathPoint point;
  ZolMathVector normal, viewNormal;
  if (FAILED(GetPlaneAttributes(point, normal, viewNormal))) {
    ZolCheckFailed("", "Failed GetPlaneAttributes ");
    return 0;
  }
  // Just the depth of the picked plane is used; the filter has already made sure that it is
  // parallel to the view.
  MoveTo(GetDepthOf(point));
  _panel->SetDepth(_depth, 0);
  return 1;
}

// ---- planes of the model

unsigned char ZolQelBackClippingPlaneEditionCmd::Filter_PlaneSelection(ZolDialogAgent*, void*)
{
  ZolMathPoint point;
  ZolMathVector normal, viewNormal;
  if (FAILED(GetPlaneAttributes(point, normal, viewNormal))) {
    ZolCheckFailed("", "Failed GetPlaneAttributes ");
    return 0;
  }
  // A tilted plane has no single depth and can't be taken over.
  if (!normal.IsParallel(viewNormal)) return 0;
  ZolMathPoint origin;
  _viewPlane.GetOrigin(origin);
  // The perpendicular way from the view plane to the candidate. Dividing by the squared length
  // allows for a normal that is not of unit length: point (5, 7, -30) and normal (0, 0, 2) from
  // origin 0 give -60 / 4 = -15, and so (0, 0, -30).
  const ZolMathVector toPlane = normal * ((point - origin) * normal / normal.Norm2());
  // A way along the view normal has angle 0 and is refused, as the plane lies in front of the
  // view. The (0, 0, -30) from above points against a normal of (0, 0, 1), has angle pi and is
  // accepted.
  return toPlane.GetAngleTo(viewNormal) >= 0.01;
}

HRESULT ZolQelBackClippingPlaneEditionCmd::GetPlaneAttributes(ZolMathPoint& point, ZolMathVector& normal,
                                                              ZolMathVector& viewNormal)
{
  // Both the filter and the action read the candidate from the agent, so this works on whatever it
  // holds at that moment.
  const ZolPathElement* const picked = _planeSelectionAgent ? _planeSelectionAgent->GetValue() : nullptr;
  ZolBaseUnknown* const leaf = picked ? picked->GetLeafElement() : nullptr;
  ZOL_CHECK_PTR(leaf, return E_UNEXPECTED);
  if (const ZolVar<ZolPlane> plane = leaf)
    plane->GetPointAndNormal(point, normal);
  else if (!GetPlaneFromFace(leaf, point, normal))
    return E_FAIL;
  // Brings the picked plane into the coordinates of _viewPlane. The view normal comes from that
  // plane and must not be transformed again.
  point = _partTransformation * point;
  normal = _partTransformation * normal;
  viewNormal = GetViewNormal();
  return S_OK;
}

/** Some kinds of surfaces may be flat without being planes. */
static ZolVar<ZolSurface> GetSimplerSurface(const ZolVar<ZolSurface>& surface)
{
  static constexpr const char* Procedural[] = {
      "ZolFilletSurface",        "ZolDraftSurface",           "ZolSweepSurface",      "ZolChamferSurface",
      "ZolOffsetSurface",        "ZolProcOffsetSurface",      "ZolTabulatedCylinder", "ZolRevolutionSurface",
      "ZolLinearTransfoSurface", "ZolNonLinearTransfoSurface"};
  // Surfaces of other kinds are returned unchanged; the caller's conversion to a plane sorts out
  // those that are not flat.
  if (std::ranges::none_of(Procedural, [&](const char* kind) { return surface->IsAKindOf(kind); }))
    return surface;
  try {
    return ZolTake(surface->GetEquivalentSurface());
  } catch (ZolError* error) {
    // The exception arrives as a pointer and has to be released here. A surface that can't be
    // simplified then simply counts as not flat.
    error->Release();
    return nullptr;
  }
}

bool ZolQelBackClippingPlaneEditionCmd::GetPlaneFromFace(ZolBaseUnknown* face, ZolMathPoint& point,
                                                         ZolMathVector& normal)
{
  // Each step passes a null on to the next, so an element without geometry ends in false, with
  // point and normal untouched.
  const ZolIMfGeom_var cell = face;
  const ZolVar<ZolSurface> surface = cell ? ZolTake(cell->GetGeometry()) : nullptr;
  const ZolVar<ZolPlane> plane = surface ? GetSimplerSurface(surface) : nullptr;
  return plane && SUCCEEDED(plane->GetPointAndNormal(point, normal));
}

// ---- the view

unsigned char ZolQelBackClippingPlaneEditionCmd::Action_ApplyDepth(void*)
{
  double depth = 0;
  ZOL_CHECK_HANDLER(_clipping, return 0);
  ZOL_CHECK_TRUE(SUCCEEDED(_clipping->GetBackClippingPlaneDepth(&depth)), return 0);
  // A depth within the tolerance of the stored one is not written, so pressing OK right after
  // Apply leaves the view alone. It still counts as success.
  if (std::abs(_depth - depth) <= GetTolerance()) return 1;
  ZOL_CHECK_TRUE(SUCCEEDED(_clipping->SetBackClippingPlaneDepth(_depth)), return 0);
  // Follows the write, so that the update works with the new depth.
  ZolQesToolbox::UpdateOnBackgroundChange(_clipping, 0);
  return 1;
}

unsigned char ZolQelBackClippingPlaneEditionCmd::UR_AfterUndoRedoDepth(void*)
{
  double depth = 0;
  ZOL_CHECK_HANDLER(_clipping, return 0);
  // The view already holds the restored depth here, whereas _depth still has the one from before.
  ZOL_CHECK_TRUE(SUCCEEDED(_clipping->GetBackClippingPlaneDepth(&depth)), return 0);
  ZOL_CHECK_PTR(_panel, return 0);
  // Must precede the call below, which takes the depth from the panel and moves the shapes to it.
  _panel->SetDepth(depth, 0);
  return Action_SpinnerModified(nullptr);
}
