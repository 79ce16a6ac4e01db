/*
 * Lets the user pick a drawing view and draw the circle or polygon that clips it. BuildGraph joins
 * the states: the pick leads to a choice state that moves on by itself, either to the circle or to
 * a first line followed by further sides, and a finished curve is written to the view. The kind of
 * profile steers the conditions, and the palette switch and the contextual menu both change it.
 * Apexes are stored in view coordinates and converted for drawing and comparing. Writing a profile
 * clears the flag that makes Cancel undo everything.
 */
#include "ZolQelClipViewClipCmd.h"

#include "IDMCircle2D.h"
#include "IDMCurve2D.h"
#include "Zol2DPointIndication.h"
#include "ZolAgentSet.h"
#include "ZolClippedView.h"
#include "ZolComDYSGenericGeomCreation.h"
#include "ZolDfuCreateProblemMsgBox.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgNotify.h"
#include "ZolDrwContextualMenuAgent.h"
#include "ZolFrmEditor.h"
#include "ZolGraphicAttributeSet.h"
#include "ZolIQelGraphicObject2D.h"
#include "ZolISO.h"
#include "ZolIWkvSection.h"
#include "ZolIWkvView.h"
#include "ZolIWkvViewInSection.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElementAgent.h"
#include "ZolQelClipViewModifyCmd.h"
#include "ZolQelGeometryToolbox.h"
#include "ZolQesToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolQozTolerances.h"
#include "ZolSettingRepository.h"
#include "ZolViewer.h"
#include "ZolViewpoint.h"
#include "ZolWkvClippingToolbox.h"

ZOL_REGISTER(ZolQelClipViewClipCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelClipViewClipCmd);

static constexpr char Catalog[] = "ZolWkvClipViewClipCmd";
static constexpr char ProfileTypeKey[] = "ClipView_ProfileType";

static constexpr double ApexDistance = 1.0;  // on the sheet; nearer ones make no profile

static ZolSysPreferenceRepository* GetPreferences()
{
  return ZolSysPreferenceRepository::GetPreferenceRepository("ZolWkvSession");
}

static ZolUnicodeString GetMessage(const ZolString& key) { return ZolMsgCatalog::BuildMessage(Catalog, key); }

ZolQelClipViewClipCmd::ZolQelClipViewClipCmd(ZolCommandMode mode) : ZolStateCommand(Catalog, mode)
{
  SetUndoTitle(GetMessage("ZolWkvClipViewClipCmd.UndoTitle"));
  Need(_viewPath);
  Remember(_apexes);
  ZOL_ENSURE_PTR(GetPreferences());
  GetPreferences()->ReadPreference(ProfileTypeKey, &_profileType);
  // Any stored value other than the polygon counts as a circle, so an unknown preference cannot
  // leave the command without a kind.
  if (_profileType != PolygonalProfile) _profileType = CircularProfile;
}

ZolQelClipViewClipCmd::~ZolQelClipViewClipCmd() = default;

// ---- the graph

void ZolQelClipViewClipCmd::CreateAgents()
{
  _viewAgent = new ZolPathElementAgent("ViewAquisitionAgent", ZolIWkvClipping::ClassName(), 0x4000800810);
  _viewAgent->SetFilter(Filter(&ZolQelClipViewClipCmd::Filter_ViewAcquisition));
  AddCSOClient(_viewAgent);

  _menuAgent = new ZolDrwContextualMenuAgent("CtxMenuAgent", NoUndoStep, ZolOwnedCommand);
  _switch.Create("SwitchAgent", "SwitchAgentResource");
  _switch.Add("Circular", CircularProfile);
  _switch.Add("Polygonal", PolygonalProfile);
  _switch.SetValue(_profileType);
  RefreshSDOAgents();

  _circleAgent = new ZolComDYSGenericCircleCtrRds(this, "CircleAgent", 0, 0, 0);
  _circleAgent->SetRelimitMode(0);
  // The line agent takes the first side with both its ends. The polygon agent takes the later
  // ones, whose start is set from the last apex.
  _lineAgent = new ZolComDYSGenericLine(this, "LineAgent", 0, 0, 0);
  _lineAgent->SetRelimitMode(1);
  _polygonAgent = new ZolComDYSGenericLine(this, "PolygonAgent", 1, 0, 0);
  _polygonAgent->SetRelimitMode(1);
  _doubleClickAgent = new Zol2DPointIndication;
  _doubleClickAgent->SetMode(Zol2DPointIndication::DoubleClick);

  // This indication follows the cursor as well as the click: Condition_CursorNearPolygonClosure
  // reads it while the mouse moves, Condition_PolygonCreation once a side is given.
  _closureAgent = new ZolIndicationAgent("", Picks | Prevaluates);
  _agentSet = new ZolAgentSet("AgentSet", EveryMember);
  _agentSet->AddAgent(_closureAgent);
  _agentSet->AddAgent(_polygonAgent);
  // No user input is meant for this agent. Action_SetViewToClip accepts it, and that takes the
  // graph out of the choice state.
  _dummyAgent = new ZolDialogAgent("DummyAgent", NoUndoStep, ZolOwnedCommand);
}

void ZolQelClipViewClipCmd::BuildGraph()
{
  typedef ZolQelClipViewClipCmd Self;
  CreateAgents();
  const auto addState = [](ZolDialogState* state, std::initializer_list<ZolDialogAgent*> agents) {
    for (ZolDialogAgent* const agent : agents) state->AddDialogAgent(agent);
    return state;
  };
  ZolDialogState* const view = addState(GetInitialState("ViewSelection"), {_viewAgent});
  ZolDialogState* const choice =
      addState(AddDialogState("DummyState"), {_circleAgent, _lineAgent, _polygonAgent, _dummyAgent});
  ZolDialogState* const circle =
      addState(AddDialogState("CircleCreation"), {_menuAgent, _switch, _circleAgent});
  ZolDialogState* const line = addState(AddDialogState("LineCreation"), {_menuAgent, _switch, _lineAgent});
  ZolDialogState* const polygon =
      addState(AddDialogState("PolygonCreation"), {_menuAgent, _switch, _agentSet, _doubleClickAgent});
  for (ZolDialogState* const drawing : {circle, line, polygon})
    drawing->SetEnterAction(Action(&Self::Action_SetNoFarElemsMode));

  const auto isSet = [this](ZolDialogAgent* agent) { return IsOutputSetCondition(agent); };
  const auto isSetAnd = [&](ZolDialogAgent* agent, unsigned char (Self::*condition)(void*)) {
    return AndCondition(isSet(agent), Condition(condition));
  };
  // Builds new action objects at each call, so the two transitions that add an apex do not share
  // one.
  const auto addApex = [&] {
    return AndAction(Action(&Self::Action_AddApex), Action(&Self::Action_DrawPolyline));
  };
  // The order counts: the change of kind empties the apexes, and drawing then does no more than
  // erase the old polyline.
  ZolDiaAction* const leavePolygon =
      AndAction(Action(&Self::Action_ChangeProfileType), Action(&Self::Action_DrawPolyline));

  // clang-format off
  //            from     to       when                                                              then
  AddTransition(view,    choice,  isSet(_viewAgent),                                                Action(&Self::Action_SetViewToClip));
  // This has to be tested before the line below it: Condition_CircleCreation settles the kind of
  // profile, and Condition_LineCreation only reads it.
  AddTransition(choice,  circle,  isSetAnd(_dummyAgent, &Self::Condition_CircleCreation),           Action(&Self::Action_RemoveClipProfile));
  AddTransition(choice,  line,    isSetAnd(_dummyAgent, &Self::Condition_LineCreation),             Action(&Self::Action_RemoveClipProfile));
  AddTransition(circle,  line,    isSetAnd(_switch, &Self::Condition_OtherProfileType),              Action(&Self::Action_ChangeProfileType));
  AddTransition(line,    circle,  isSetAnd(_switch, &Self::Condition_OtherProfileType),              Action(&Self::Action_ChangeProfileType));
  AddTransition(polygon, circle,  isSetAnd(_switch, &Self::Condition_OtherProfileType),              leavePolygon);
  AddTransition(circle,  nullptr, isSet(_circleAgent),                                              Action(&Self::Action_CreateCircularProfile));
  AddTransition(line,    polygon, isSet(_lineAgent),                                                addApex());
  // The state stays the same; the side under the cursor merely jumps to the first apex.
  AddTransition(polygon, polygon, Condition(&Self::Condition_CursorNearPolygonClosure),             Action(&Self::Action_SnapToPolygonClosure));
  // Stands before the plain addition of an apex, which waits for the same agent. The other way
  // round, the closing click would be taken for one more apex.
  AddTransition(polygon, nullptr, isSetAnd(_polygonAgent, &Self::Condition_PolygonCreation),        Action(&Self::Action_CreatePolygonalProfile));
  AddTransition(polygon, polygon, isSet(_polygonAgent),                                             addApex());
  // A double click ends the polygon with the apexes collected so far, without a side drawn back to
  // the first.
  AddTransition(polygon, nullptr, isSet(_doubleClickAgent),                                         Action(&Self::Action_CreatePolygonalProfile));
  // clang-format on
}

// ---- start and end

ZolStatusChangeRC ZolQelClipViewClipCmd::Activate(ZolCommand*, ZolNotification*)
{
  const ZolWeakPointer<ZolViewer> viewer = ZolViewer::GetCurrentViewer();
  ZOL_CHECK_PTR(viewer, return ZolStatusChangeFailed);
  // The function switches the dynamic mode on and returns the one that switches it off, which is
  // kept for GiveBack in Cancel.
  _dynamicMode.Take("Dynamic", viewer, [viewer] {
    sZolVisForceDynamicMode(viewer, 1);
    return [viewer] { sZolVisForceDynamicMode(viewer, 0); };
  });
  RefreshSDOAgents();
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolQelClipViewClipCmd::Cancel(ZolCommand*, ZolNotification*)
{
  ErasePolyline();
  // Action_RemoveClipProfile may already have taken the former profile away. If no new one was
  // written, the undo brings it back.
  if (_undoesAtEnd) ExecuteUndoAtEnd();
  ZOL_CHECK_PTR(GetPreferences(), return ZolStatusChangeFailed);
  // The kind is saved even when the command ends without a profile, so the next start offers what
  // was chosen last.
  GetPreferences()->WritePreference(ProfileTypeKey, &_profileType);
  GetPreferences()->SaveRepository();

  if (!_undoesAtEnd) {
    ZOL_CHECK_PTR(GetEditor(), return ZolStatusChangeFailed);
    // After a written profile the view is put into the CSO, and this happens before the modify
    // command is created.
    GetEditor()->GetCSO()->AddElement(_viewPath, 1);
    if (GetStartMode() != 3) new ZolQelClipViewModifyCmd;
  }
  _dynamicMode.GiveBack();
  return ZolStatusChangeDone;
}

// Only the drawing goes. The apexes stay, and ShowWork draws the polyline from them again.
void ZolQelClipViewClipCmd::HideWork() { ErasePolyline(); }

/** After an undo or redo, which may have led from one kind of profile to the other. */
void ZolQelClipViewClipCmd::ShowWork()
{
  // The current state tells which kind is being drawn, so the member and the switch are set from
  // it and not the other way round.
  if (_circleAgent->IsInCurrentState()) _profileType = CircularProfile;
  if (_lineAgent->IsInCurrentState() || _agentSet->IsInCurrentState()) _profileType = PolygonalProfile;
  _switch.SetValue(_profileType);
  RefreshSDOAgents();
  if (!_apexes.Size()) return;
  // Lists count from 1, so the index Size() is the last apex; the next side has to start there.
  _polygonAgent->SetStartPoint(ToDrawn(_apexes[_apexes.Size()]));
  Action_DrawPolyline(nullptr);
}

// ---- the view

unsigned char ZolQelClipViewClipCmd::Filter_ViewAcquisition(ZolDialogAgent*, void*)
{
  ZolPathElement* const path = _viewAgent->GetValue();
  // Views on other sheets and those whose clipping cannot be changed are refused at the pick. The
  // profile actions ask for a changeable clipping again, as this may be different by then.
  return ZolQeuEditorToolbox::IsInCurrentSheet(GetEditor(), path) == S_OK && ZolFindChangeableClipping(path);
}

unsigned char ZolQelClipViewClipCmd::Action_SetViewToClip(void*)
{
  ZolPathElement* const picked = _viewAgent->GetValue();
  ZOL_CHECK_PTR(picked && _switch, return 0);
  // The command keeps a copy of its own, so it does not depend on what the agent holds later.
  _viewPath = ZolTake(picked->Clone());
  const ZolIWkvClipping_var clipping = GetClipping();
  if (!clipping || FAILED(ZolMakeViewCurrent(clipping))) return 0;
  // Comes last, so the graph leaves the choice state only when the view is known and current.
  _dummyAgent->Accept(nullptr, 0);
  return 1;
}

/** A clipped view gets a profile of the kind that it has, another one the kind that was used last. */
unsigned char ZolQelClipViewClipCmd::Condition_CircleCreation(void*)
{
  const ZolIWkvClipping_var clipping = GetClipping();
  int type = ZolIWkvClipping::None;
  ZOL_CHECK_TRUE(clipping && SUCCEEDED(clipping->GetClippingType(&type)), return 0);
  // The conditions and the switch must agree from here on. If the switch says circular but the
  // view has a polygon, the kind becomes polygonal, this condition fails and
  // Condition_LineCreation succeeds. The type has to be read now, since Action_RemoveClipProfile
  // then sets it to None.
  _profileType = _switch.GetValue().value_or(_profileType);
  if (type == ZolIWkvClipping::Circular) _profileType = CircularProfile;
  if (type == ZolIWkvClipping::Polygonal) _profileType = PolygonalProfile;
  _switch.SetValue(_profileType);
  return _profileType == CircularProfile;
}

unsigned char ZolQelClipViewClipCmd::Condition_LineCreation(void*)
{
  return _profileType == PolygonalProfile;
}

unsigned char ZolQelClipViewClipCmd::Action_RemoveClipProfile(void*)
{
  const ZolIWkvClipping_var clipping = GetClipping();
  // With the type set to None the view is no longer clipped, so the new profile can be drawn over
  // parts that the old one hid.
  ZOL_CHECK_TRUE(clipping && SUCCEEDED(clipping->SetClippingType(ZolIWkvClipping::None)), return 0);
  ZolQesToolbox::UpdateOnBackgroundChange(clipping, 0);
  return 1;
}

// Runs on entry to each of the three drawing states, and changes nothing for a view that
// IsViewInWkv accepts.
void ZolQelClipViewClipCmd::Action_SetNoFarElemsMode()
{
  if (IsViewInWkv()) return;
  ZolListValZolBaseUnknown_var helpers;
  for (ZolComDYSGenericGeomCreation* const agent :
       std::initializer_list<ZolComDYSGenericGeomCreation*>{_circleAgent, _lineAgent, _polygonAgent})
    ZOL_ENSURE_TRUE(SUCCEEDED(agent->GetAgents(helpers)));
  for (const ZolBaseUnknown_var& helper : helpers) {
    auto* const assistant = ZolSysDynamicCast<ZolSketchingAssistant>(helper);
    // The agents may return helpers of other classes; those are passed over.
    ZOL_CHECK_PTR(assistant, continue);
    assistant->SetDecodeMode(ZolSketchingAssistant::NoFarElements);
  }
}

// Looks the clipping up in the path at each call. Before a view has been picked the result is
// null.
ZolIWkvClipping_var ZolQelClipViewClipCmd::GetClipping() const
{
  const ZolIWkvClipping_var clipping =
      _viewPath ? _viewPath->FindElement(ZolIWkvClipping::ClassId()) : nullptr;
  ZOL_CHECK_HANDLER(clipping);
  return clipping;
}

double ZolQelClipViewClipCmd::GetTolerance() const
{
  return ZolQozTolerances(GetClipping()).GetTolerance(ZolQozTolerances::Length);
}

// ---- coordinates

bool ZolQelClipViewClipCmd::IsViewInWkv() const
{
  const ZolIWkvClipping_var clipping = GetClipping();
  return ZolIWkvView_var(clipping) || ZolIWkvSection_var(clipping) || ZolIWkvViewInSection_var(clipping);
}

// Turns a point from an agent into view coordinates. In an unturned view at scale 1:2 with its
// origin at (100, 50) on the sheet, the sheet point (110, 50) becomes (20, 0).
ZolMathPoint2D ZolQelClipViewClipCmd::ToView(ZolMathPoint2D drawn) const
{
  if (!IsViewInWkv()) ZolQozCoordConverter(_viewPath).TopToLeaf(drawn);
  return drawn;
}

// The way back from ToView, for points that are handed to an agent.
ZolMathPoint2D ZolQelClipViewClipCmd::ToDrawn(ZolMathPoint2D inView) const
{
  return IsViewInWkv() ? inView : ToSheet(inView);
}

// Unlike ToDrawn this converts for every view, as the polyline and the distances between apexes
// are a matter of the sheet. The parameter is a copy, changed in place.
ZolMathPoint2D ZolQelClipViewClipCmd::ToSheet(ZolMathPoint2D inView) const
{
  ZolQozCoordConverter(_viewPath).LeafToTop(inView);
  return inView;
}

// Two points coincide if they look close on the screen, so a gap that counts as none when zoomed
// out can count when zoomed in. Without a viewer or a viewpoint the distance in the view decides.
bool ZolQelClipViewClipCmd::IsCoincidenceDetected(const ZolMathPoint2D& first,
                                                  const ZolMathPoint2D& second) const
{
  constexpr double NearInView = 0.75, NearOnScreen = 1.75;  // mm
  const bool isNearInView = first.DistanceTo(second) <= NearInView;
  ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
  if (!viewer) return isNearInView;
  const Zol2DViewpoint* const flat = viewer->GetMain2DViewpoint();
  const Zol3DViewpoint* const space = viewer->GetMain3DViewpoint();
  ZOL_CHECK_PTR(flat || space, return isNearInView);

  float width, height;
  viewer->GetGraphicSize(width, height);
  const float pixelsPerMM = viewer->GetMMInSupportUnit();
  const auto getPixel = [&](const ZolMathPoint2D& inView) {
    // The viewpoints show the sheet, so the point is converted first; a 3D viewpoint gets it at
    // height 0.
    const ZolMathPoint2D place = ToSheet(inView);
    float x = 0, y = 0;
    if (flat)
      flat->ComputePixelFromModel(ZolMathPoint2Df(place), x, y, width, height, pixelsPerMM,
                                  viewer->GetSupport());
    else
      space->ComputePixelFromModel(ZolMathPointf(ZolMathPoint(place.GetX(), place.GetY(), 0)), x, y, width,
                                   height, pixelsPerMM, viewer->GetSupport());
    return ZolMathPoint2D(x, y);
  };
  // The limit is a length on the screen turned into pixels: at 4 pixels per mm, 1.75 mm allow 7
  // pixels.
  return getPixel(first).DistanceTo(getPixel(second)) <= NearOnScreen * pixelsPerMM;
}

// ---- a circle

unsigned char ZolQelClipViewClipCmd::Action_CreateCircularProfile(void*)
{
  const IDMCircle2D_var circle = ZolTake(_circleAgent->GetGeomData());
  ZOL_CHECK_HANDLER(circle, return 0);
  double place[2], radius = 0;
  circle->GetCircleData(place, radius);
  const ZolMathPoint2D drawn(place), center = ToView(drawn);
  // A length cannot be converted alone, so the centre and a point on the circle are converted and
  // measured again. At scale 1:2 a radius of 10 on the sheet becomes 20 in the view.
  radius = center.DistanceTo(ToView(drawn + ZolMathVector2D(radius, 0)));

  const ZolIWkvClipping_var clipping = ZolFindChangeableClipping(_viewPath);
  if (!clipping) return 0;  // locked meanwhile
  ZOL_CHECK_TRUE(SUCCEEDED(clipping->SetCircularProfile(center, radius)), return 0);
  ZOL_CHECK_TRUE(SUCCEEDED(clipping->SetClippingType(ZolIWkvClipping::Circular)), return 0);
  ZolQesToolbox::UpdateOnBackgroundChange(clipping, 0);
  // Cleared only after both the profile and its type are written; a failure before this leaves the
  // undo in force.
  _undoesAtEnd = false;
  return 1;
}

// ---- a polygon

unsigned char ZolQelClipViewClipCmd::Action_AddApex(void*)
{
  ZolComDYSGenericLine* const agent = _lineAgent->IsOutputSet() ? _lineAgent.Get() : _polygonAgent.Get();
  const IDMCurve2D_var side = ZolTake(agent->GetGeomData());
  ZOL_CHECK_HANDLER(side, return 0);
  double start[2], end[2];
  side->GetEndPoints(start, end);
  const ZolMathPoint2D apex = ToView(ZolMathPoint2D(end));
  // The first side brings two apexes, each later one just its end: clicks at A, B and C give {A,
  // B} and then {A, B, C}.
  if (!_apexes.Size()) {
    _apexes = {ToView(ZolMathPoint2D(start)), apex};
  } else if (!HasApexAt(apex)) {
    _apexes.Append(apex);
  }
  // Needed even when the apex was passed over, so that the next side starts at the last one kept.
  _polygonAgent->SetStartPoint(ToDrawn(_apexes[_apexes.Size()]));
  return 1;
}

ZolListValZolMathPoint2D ZolQelClipViewClipCmd::GetApexesOnSheet() const
{
  ZolListValZolMathPoint2D apexes;
  for (const ZolMathPoint2D& apex : _apexes) apexes.Append(ToSheet(apex));
  return apexes;
}

// Tests the sheet first and then the screen, and either is enough. At scale 1:10, points 8 apart
// in the view are 0.8 apart on the sheet, within ApexDistance, and count as one however far the
// user zooms in.
bool ZolQelClipViewClipCmd::HasApexAt(const ZolMathPoint2D& inView) const
{
  return std::ranges::any_of(_apexes, [&](const ZolMathPoint2D& apex) {
    return ToSheet(apex).DistanceTo(ToSheet(inView)) <= ApexDistance || IsCoincidenceDetected(apex, inView);
  });
}

// May be called at any time, also twice: with no polyline nothing is hidden, and the reference is
// dropped even if the editor is gone.
void ZolQelClipViewClipCmd::ErasePolyline()
{
  if (_polyline && GetEditor()) GetEditor()->GetISO()->Hide(_polyline);
  _polyline = nullptr;
}

unsigned char ZolQelClipViewClipCmd::Action_DrawPolyline(void*)
{
  ZOL_CHECK_PTR(GetEditor(), return 0);
  ErasePolyline();
  // Fewer than two apexes are no failure. The old polyline is gone and the action succeeds.
  if (_apexes.Size() < 2) return 1;
  const ZolListValZolMathPoint2D points = GetApexesOnSheet();
  // An apex on another one leaves nothing that can be drawn; the profile is judged when it is closed.
  const double tolerance = GetTolerance();
  for (int i = 1; i <= points.Size(); ++i)
    for (int j = i + 1; j <= points.Size(); ++j)
      if (points[i].DistanceTo(points[j]) <= tolerance) return 1;

  ZolIQelPolyline2D* polyline = nullptr;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQelGeometryToolbox::CreateQelPolyline2D(&polyline, tolerance)), return 0);
  // Takes over the reference that the creation returned, so ErasePolyline releases it by setting
  // the member to null.
  _polyline = ZolTake(polyline);
  ZOL_CHECK_TRUE(SUCCEEDED(_polyline->SetPoints(points)), return 0);
  ZolIQelGraphicObject2D_var(_polyline)->SetGraphicAttributeSet(
      ZolGraphicAttributeSet(0xfd042400, 0x000000ff));
  GetEditor()->GetISO()->Show(_polyline);
  return 1;
}

unsigned char ZolQelClipViewClipCmd::Condition_CursorNearPolygonClosure(void*)
{
  // Only a moving cursor counts here; a click is left to the transitions that add an apex or close
  // the polygon.
  if (_closureAgent->GetValuationState() != Prevaluated) return 0;
  ZOL_CHECK_TRUE(_apexes.Size() >= 2, return 0);
  return IsCoincidenceDetected(_closureAgent->GetValue(), _apexes[1]);
}

void ZolQelClipViewClipCmd::Action_SnapToPolygonClosure()
{
  ZolListValZolBaseUnknown_var helpers;
  _polygonAgent->GetAgents(helpers);
  // The sketching assistant is expected at the end of the list, and an empty list gives null.
  auto* const assistant =
      helpers.Size() ? ZolSysDynamicCast<ZolSketchingAssistant>(helpers[helpers.Size()]) : nullptr;
  ZOL_ENSURE_PTR(assistant);
  // Moves the end of the side onto the first apex exactly, in the coordinates of the agent.
  // OnModify then makes the agent take up the new point.
  assistant->GetModel()->SetCurrentPoint(ToDrawn(_apexes[1]));
  _polygonAgent->OnModify();
}

unsigned char ZolQelClipViewClipCmd::Condition_PolygonCreation(void*)
{
  ZOL_CHECK_TRUE(_apexes.Size() >= 2, return 0);
  // Closing now would run back along the only side. The click falls through to Action_AddApex,
  // where HasApexAt passes it over: A, B and again A leave {A, B}.
  if (_apexes.Size() == 2) return 0;  // there is nothing between them
  const IDMCurve2D_var side = ZolTake(_polygonAgent->GetGeomData());
  ZOL_CHECK_HANDLER(side, return 0);
  double start[2], end[2];
  side->GetEndPoints(start, end);
  // The two conversions together give a sheet point whichever coordinates the agent uses.
  const ZolMathPoint2D last = ToSheet(ToView(ZolMathPoint2D(end)));
  return last.DistanceTo(ToSheet(_apexes[1])) <= GetTolerance() ||
         IsCoincidenceDetected(_closureAgent->GetValue(), _apexes[1]);
}

unsigned char ZolQelClipViewClipCmd::Action_CreatePolygonalProfile(void*)
{
  // A polygon that fails the test still ends the command, since the action succeeds. Nothing has
  // been written and the undo flag is still set, so Cancel restores the former state.
  if (!ZolWkvClippingToolbox::TestSimplePolygon(GetApexesOnSheet(), ApexDistance)) {
    DisplayErrorMsg_ComplexProfile();
    return 1;
  }
  const ZolIWkvClipping_var clipping = ZolFindChangeableClipping(_viewPath);
  if (!clipping) return 0;  // locked meanwhile
  // The apexes are handed over in view coordinates; the sheet points served for the test alone.
  ZOL_CHECK_TRUE(SUCCEEDED(clipping->SetPolygonalProfile(_apexes)), return 0);
  ZOL_CHECK_TRUE(SUCCEEDED(clipping->SetClippingType(ZolIWkvClipping::Polygonal)), return 0);
  ZolQesToolbox::UpdateOnBackgroundChange(clipping, 0);
  _undoesAtEnd = false;
  return 1;
}

HRESULT ZolQelClipViewClipCmd::DisplayErrorMsg_ComplexProfile()
{
  constexpr char Key[] = "ComplexProfile";
  ZolDialog* const box = ZolDfuCreateProblemMsgBox(Key, GetMessage(Key), ZolDlgNotify::Error);
  ZOL_CHECK_PTR(box, return E_UNEXPECTED);
  box->SetTitle(GetMessage("ZolWkvClipViewClipCmd.UndoTitle"));
  return S_OK;
}

// ---- the kind of profile

/** False when the user has chosen the kind that he draws. */
unsigned char ZolQelClipViewClipCmd::Condition_OtherProfileType(void*)
{
  return _switch.GetValue() != _profileType;
}

void ZolQelClipViewClipCmd::Action_ChangeProfileType()
{
  _profileType = _switch.GetValue().value_or(_profileType);
  for (ZolDialogAgent* const agent :
       std::initializer_list<ZolDialogAgent*>{_circleAgent, _lineAgent, _polygonAgent})
    agent->InitializeAcquisition();  // it may have begun a curve
  RefreshSDOAgents();
  // Corners of an unfinished polygon must not turn up in the next one.
  _apexes.RemoveAll();
}

/** The tool palette shows the switch as it is now. */
void ZolQelClipViewClipCmd::RefreshSDOAgents()
{
  ZOL_ENSURE_PTR(GetEditor() && _switch);
  // This is called several times while the switch may already be shown, so it is taken out before
  // it is added.
  GetEditor()->GetSDO()->RemoveElement(_switch, 1);
  GetEditor()->GetSDO()->AddElement(_switch, 1);
}

// Answers only the request for a contextual menu, by filling the menu that the notification
// carries. For other classes the result is null.
void* ZolQelClipViewClipCmd::SendCommandSpecificObject(const char* className, ZolNotification* notification)
{
  if (ZolString(className) != ZolDlgContextualMenu::ClassName()) return nullptr;
  const auto* const request = dynamic_cast<const ZolContext*>(notification);
  ZOL_CHECK_PTR(request, return nullptr);
  ZolDlgContextualMenu* const menu = request->GetContextualMenu();
  ZOL_CHECK_PTR(menu, return nullptr);
  const struct {
    const char *name, *icon, *title;
    ProfileType type;
  } items[] = {
      {"CircularProfile", "I_WkvCircularProfile", "Circular", CircularProfile},
      {"PolygonalProfile", "I_WkvPolygonalProfile", "Polygonal", PolygonalProfile},
  };
  for (const auto& [name, icon, title, type] : items) {
    // The titles are those of the switch, for example
    // ZolWkvClipViewClipCmd.SwitchAgentResource.Circular.Title.
    const ZolString key = ZolString("ZolWkvClipViewClipCmd.SwitchAgentResource.") + title + ".Title";
    ZolAddCheckItem(menu, name, GetMessage(key), type == _profileType, this,
                    &ZolQelClipViewClipCmd::Context_ChangeProfileType)
        ->SetIconName(icon);
  }
  return menu;
}

void ZolQelClipViewClipCmd::Context_ChangeProfileType(ZolCommand*, ZolNotification*, void* data)
{
  const auto* const item = static_cast<const ZolDlgCheckItem*>(data);
  // An item that has just been unchecked also arrives here, and must not count as a choice.
  if (item->GetState() != ZolDlgCheck) return;
  _switch.SetValue(item->GetName() == "PolygonalProfile" ? PolygonalProfile : CircularProfile);
  RefreshSDOAgents();
  // Accepting the switch gives it an output, so the choice takes the same transitions as one made
  // in the palette. The value has to be set before, because Condition_OtherProfileType compares
  // it.
  _switch->Accept();
}
