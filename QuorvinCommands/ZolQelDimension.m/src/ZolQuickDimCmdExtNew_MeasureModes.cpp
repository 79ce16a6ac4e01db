// How the user says in which direction is measured: bars of the tool palette, numbers beside them, and a picked direction.

#include <algorithm>

#include "Zol2DDimension.h"
#include "ZolAnnDrivingDimServices.h"
#include "ZolCallbackManager.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDimAgentExt.h"
#include "ZolDimPartialCurveAgentExt.h"
#include "ZolDimensionGeometry.h"
#include "ZolDimensionKinds.h"
#include "ZolDrwDimServices.h"
#include "ZolDrwToolbarSpy.h"
#include "ZolFrmEditor.h"
#include "ZolGetEnv.h"
#include "ZolICst.h"
#include "ZolIDocEvents.h"
#include "ZolILinkableObject.h"
#include "ZolISpecObject.h"
#include "ZolQelDimPathElementAgent.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQuickDimCmdExtNew.h"
#include "ZolQuickDimSelectionEngineExt.h"
#include "ZolSketchEdition.h"
#include "ZolSktAgentFactory.h"

/** Dimensions of what lies in space can be true ones, not only projected. */
static bool HasTrueDimensions() { return ZolGetEnv("Zol_TDE_LA") != nullptr; }

// Lengths of these two types follow a curve, so the representation counts for them as well as the
// measuring mode. DimensionUpdateMeasuringMode and RefreshSDOAgents treat them apart for that
// reason.
static bool IsLengthAlongCurve(int type)
{
  return type == ZolDrwDimLengthCurvilinear || type == ZolDrwDimLengthCircular;
}

// In these two representations the bar is left without a value, and the straight modes are
// forbidden for a length along a curve.
static bool IsAlongCurve(int representation)
{
  return representation == ZolDrwDimRepParallel || representation == ZolDrwDimRepOffset;
}

// ---- the bars

void ZolQuickDimCmdExtNew::CreateBars()
{
  const bool hasDirections = _style & ZolDimAgentExt::ChooseUserDirection;
  if (_style & ZolDimAgentExt::ChooseMeasureMode) {
    _orientationBar.Create("OrientBar", "OrientBarRessource");
    _orientationBar.Add("_RefElem", ZolDrwDimMeasureProjected);
    _orientationBar.Add("_RefAuto", ZolDrwDimMeasureOnElement);
    _orientationBar.Add("_RefHoriz", ZolDrwDimMeasureHorizontal);
    _orientationBar.Add("_RefVert", ZolDrwDimMeasureVertical);
    if (hasDirections) _orientationBar.Add("_RefUser", ZolDrwDimMeasureUserDirection);
    _orientationBar.Add("VraiGrandeur", ZolDrwDimMeasureTrue);
  }
  // Without the orientation bar there is no way to choose the user direction here, so the bar and
  // the angle that refine it are not made either.
  if (_orientationBar && hasDirections) {
    _alongBar.Create("AlongDirBar", "AlongDirBarRessource");
    _alongBar.Add("DirectionParallel", DirectionParallel);
    _alongBar.Add("DirectionPerpendicular", DirectionPerpendicular);
    _alongBar.Add("DirectionAngle", DirectionAngle);
    ReadAlongDirMode(_now.alongChoice);
    // The value comes from a stored setting, so one outside the range from DirectionParallel to
    // DirectionAngle is replaced by DirectionParallel before the bar gets it.
    if (_now.alongChoice < DirectionParallel || _now.alongChoice > DirectionAngle)
      _now.alongChoice = DirectionParallel;
    _alongBar.SetValue(_now.alongChoice);
    double angle = 0;
    ReadAlongDirAng(angle);
    _angleAgent = new Zol2DDimension("AngleAgent", Zol2DDimension::Angle, angle, NoUndoStep, "Angle",
                                     Zol2DDimension::Editable);
  }
  // Starts as a display only. UpdateValueSensitivity makes it editable once it is known what is
  // measured.
  if (_drives)
    _valueAgent = new Zol2DDimension("_valueAgent", Zol2DDimension::Length, 10, NoUndoStep, "Value",
                                     Zol2DDimension::OnlyShown);
  if (_style & DetectsCrossings) {
    int detects = 0;
    ReadIntersDetect(detects);
    _intersectionAgent = new ZolSktCheckAgent("IntersectionAgentResource");
    _intersectionAgent->SetBehavior(NoUndoStep);
    _intersectionAgent->SetState(detects != 0);
  }
  BeginAnew();
  RefreshSDOAgents();
}

// Drops the whole progress for the next dimension. The choice between parallel, perpendicular and
// angle is carried over, so CreateBars must have read it into _now before it calls this.
void ZolQuickDimCmdExtNew::BeginAnew()
{
  const int along = _now.alongChoice;
  _now = {};
  _now.alongChoice = along;
  _now.representation = Default_LastCurvLengthRep;
  // A last representation of 0 means that none is remembered, and linear is taken.
  if (!_now.representation) _now.representation = ZolDrwDimRepLinear;
  AllowMeasuringModes();
  Virtual_InitMeasuringMode(_now.chosenMode, _now.appliedMode);
  // Comes after the initial modes are known, since it keeps, makes or drops the direction
  // according to chosenMode and then sets the engine to ask for what is missing.
  TakeChosenDirection();
}

// Brings the palette in line with _now: first sensitivity and values, then which agents are in it.
// It reads _now and _unavailable without changing them, so it can be called after each change and
// also after a return to an earlier progress.
void ZolQuickDimCmdExtNew::RefreshSDOAgents()
{
  if (_orientationBar) {
    _orientationBar.SetSensitive([this](int mode) { return !_unavailable[mode]; });
    // Where the chosen mode gives nothing, the one that is measured in its place.
    const bool isReplaced = _now.savedMode && _now.savedMode == _now.chosenMode;
    // No measuring mode of the bar describes a length that runs parallel to its curve or offset
    // from it, so none is shown as pressed.
    if (!HasTrueDimensions() && IsLengthAlongCurve(_now.type) && IsAlongCurve(_now.representation))
      _orientationBar.ClearValue();
    else
      _orientationBar.SetValue(isReplaced ? _now.appliedMode : _now.chosenMode);
  }
  if (_alongBar) _alongBar.SetValue(_now.alongChoice);
  // The perpendicular choice has a fixed angle of 90 that the user did not type, so it is not
  // written to the agent, which is hidden in that case anyway.
  if (_angleAgent && _now.direction && _now.alongChoice != DirectionPerpendicular)
    _angleAgent->SetValue(_now.direction->GetAngle());

  // The measuring mode can be chosen for a single dimension only. From the third pick on, or with
  // a picked system, the two bars and the angle go and the value stays.
  const bool isOne = IsOneDimension();
  // The value and the direction bar take turns: while a user direction is chosen for one dimension
  // the value is hidden.
  const bool isAlong = isOne && _now.chosenMode == ZolDrwDimMeasureUserDirection;
  const std::pair<ZolDialogAgent*, bool> agents[] = {
      {_orientationBar, isOne},
      {_alongBar, isAlong},
      {_angleAgent, isAlong && _now.alongChoice != DirectionPerpendicular},
      {_valueAgent, !isAlong},
      {_intersectionAgent, true}};
  ZolSDO* const palette = GetEditor()->GetSDO();
  for (const auto& [agent, isShown] : agents)
    if (agent) isShown ? palette->AddElement(agent, 0) : palette->RemoveElement(agent, 0);
  palette->DispatchChange();
}

void ZolQuickDimCmdExtNew::HideBars()
{
  ZolSDO* const palette = GetEditor()->GetSDO();
  for (ZolDialogAgent* agent : std::initializer_list<ZolDialogAgent*>{_orientationBar, _alongBar, _angleAgent,
                                                                      _valueAgent, _intersectionAgent})
    if (agent) palette->RemoveElement(agent, 0);
  palette->DispatchChange();
}

// ---- which modes there are

void ZolQuickDimCmdExtNew::GetPossibleCurvLengthRep(ZolRawCollint& modes) const
{
  const ZolIDrwDimDimension_var dimension = GetCurrentDimension();
  modes = _now.curvilinearReps;
  if (!dimension || !IsLengthAlongCurve(_now.type)) return;
  ZolRawCollint measures;
  modes.RemoveAll();
  ZolDrwDimServices::GetListOfPossibleMeasureModesAndRepModes(dimension, measures, modes);
}

// Sets the saved mode too, so that the next FindMeasuringMode begins with this mode and not with
// one saved earlier.
void ZolQuickDimCmdExtNew::MeasureOnElement()
{
  _now.savedMode = _now.chosenMode = _now.appliedMode = ZolDrwDimMeasureOnElement;
}

// Clears all earlier prohibitions. The fill covers the modes below ZolDrwDimMeasureTrue, and the
// true mode gets its own answer on the next line.
void ZolQuickDimCmdExtNew::AllowMeasuringModes()
{
  std::fill_n(_unavailable, int(ZolDrwDimMeasureTrue), false);
  _unavailable[ZolDrwDimMeasureTrue] = !CanMeasureTrue();
}

// Works out from the type which modes the bar may offer, and corrects mode and representation
// where they do not suit it. It starts from AllowMeasuringModes, so nothing forbidden for a former
// type remains. The type must be in _now before the call, as in DimensionDefinition.
void ZolQuickDimCmdExtNew::DimensionUpdateMeasuringMode()
{
  const auto forbid = [this](std::initializer_list<int> modes) {
    for (const int mode : modes) _unavailable[mode] = true;
  };
  AllowMeasuringModes();
  // Read before MeasureOnElement can change the applied mode, because the partial curve agent is
  // told this same value at the end.
  const bool isTrue = _now.appliedMode == ZolDrwDimMeasureTrue;
  if (IsLengthAlongCurve(_now.type)) {
    forbid({ZolDrwDimMeasureUserDirection});
    const ZolRawCollint& possible = _now.curvilinearReps;
    // The collection counts from 1 and Locate gives 0 for what is absent. With parallel and offset
    // possible and linear set, the representation becomes parallel, the first one. An empty list
    // changes nothing.
    if (possible.Size() && !possible.Locate(_now.representation)) _now.representation = possible[1];
    if (HasTrueDimensions() && !isTrue) {
      MeasureOnElement();
      // The isometric representation goes with the true mode, which has just been left.
      if (_now.representation == ZolDrwDimRepIsometric) _now.representation = ZolDrwDimRepLinear;
    }
    // With true dimensions, the three straight modes are forbidden for each representation.
    // Without them, linear still allows them, and parallel or offset does not.
    if (HasTrueDimensions() || IsAlongCurve(_now.representation))
      forbid({ZolDrwDimMeasureProjected, ZolDrwDimMeasureHorizontal, ZolDrwDimMeasureVertical});
  } else if (_now.type == ZolDrwDimAngle) {
    forbid({ZolDrwDimMeasureProjected, ZolDrwDimMeasureHorizontal, ZolDrwDimMeasureVertical,
            ZolDrwDimMeasureUserDirection});
  } else if (!isTrue && (_now.type == ZolDrwDimRadiusCylinder || _now.type == ZolDrwDimRadiusEdge ||
                         _now.type == ZolDrwDimDiameterCylinder || _now.type == ZolDrwDimDiameterEdge)) {
    MeasureOnElement();
    forbid({ZolDrwDimMeasureProjected, ZolDrwDimMeasureHorizontal, ZolDrwDimMeasureVertical,
            ZolDrwDimMeasureUserDirection});
  }
  if (HasTrueDimensions() && _partialCurveAgent) _partialCurveAgent->SetTrueDimMode(isTrue);
}

bool ZolQuickDimCmdExtNew::IsIsometricView()
{
  constexpr int Isometric = 8;
  return _now.view && _now.view->GetViewType() == Isometric;
}

// Three questions in turn: whether there is a view, whether the way it was generated allows true
// dimensions, and whether the setting or the kind of view does. A view of type "ViewWkv" skips the
// second one.
bool ZolQuickDimCmdExtNew::IsTrueDimPossible()
{
  ZOL_CHECK_HANDLER(_now.view, return false);
  ZolString component;
  ZolISpecObject_var(_now.view)->GetTypeName(component);
  if (component != "ViewWkv") {
    enum Kind : int { WithoutTrueDimensions = 1, Approximate = 2 };
    // The starting values are the refusing ones, so a setting that is not read leaves the answer
    // at no.
    int kind = WithoutTrueDimensions, isAllowed = 0;
    if (FAILED(_now.view->GetGenerationKind(kind)) || kind == WithoutTrueDimensions) return false;
    if (kind == Approximate) ReadAssocOnApprox(isAllowed);
    if (kind == Approximate && !isAllowed) return false;
  }
  // Stays 1 when true dimensions are off, and then an isometric view alone gives yes.
  int isPrevented = 1;
  if (HasTrueDimensions()) ReadPreventTrueDim(isPrevented);
  return IsIsometricView() || isPrevented != 1;
}

// Before the first pick nothing speaks against the true mode, so it is offered without a look at
// the view. Afterwards each step must come from a generated element or from the part, and one
// other pick is enough to rule it out.
bool ZolQuickDimCmdExtNew::CanMeasureTrue()
{
  if (IsForced2D()) return false;
  if (_now.steps.empty()) return true;
  return IsTrueDimPossible() && std::ranges::all_of(_now.steps, [](ZolDimStep& step) {
           return step.selection.GetDrawItem() || step.selection.GetType() == ZolAnnAnnotable::OfPart;
         });
}

// Called after a step is added and before its dimension is defined, so that the definition works
// with the mode set here.
void ZolQuickDimCmdExtNew::UpdateTrueDimension()
{
  if (IsForced2D()) return;
  const bool isPossible = CanMeasureTrue();
  _unavailable[ZolDrwDimMeasureTrue] = !isPossible;
  // Switches to the true mode by itself at the first pick alone. At the second pick the user may
  // already have chosen another mode, which must stay.
  if (isPossible && GetNbSelection() == 1 && _orientationBar && (!HasTrueDimensions() || IsIsometricView())) {
    _now.chosenMode = _now.appliedMode = ZolDrwDimMeasureTrue;
    if (HasTrueDimensions() && _now.representation == ZolDrwDimRepLinear)
      _now.representation = ZolDrwDimRepIsometric;
  } else if (!isPossible && _now.appliedMode == ZolDrwDimMeasureTrue) {
    // The two modes differ on purpose: the bar shows the projected mode while the measuring is
    // tried on the element first.
    _now.chosenMode = ZolDrwDimMeasureProjected;
    _now.appliedMode = ZolDrwDimMeasureOnElement;
  }
  RefreshSDOAgents();
}

// ---- the user's choice

void ZolQuickDimCmdExtNew::GetActiveDimMeasuringMode()
{
  const std::optional<int> chosen = _orientationBar.GetValue();
  if (!chosen) return Virtual_InitMeasuringMode(_now.chosenMode, _now.appliedMode);
  _now.chosenMode = *chosen;
  // A choice of 0 names no mode to apply: the applied one stays, except that a user direction or
  // the true mode gives way to measuring on the element.
  if (*chosen)
    _now.appliedMode = *chosen;
  else if (_now.appliedMode == ZolDrwDimMeasureUserDirection || _now.appliedMode == ZolDrwDimMeasureTrue)
    _now.appliedMode = ZolDrwDimMeasureOnElement;

  const bool isStraight = *chosen == ZolDrwDimMeasureHorizontal || *chosen == ZolDrwDimMeasureVertical;
  if (isStraight) _now.representation = HasTrueDimensions() ? *chosen : int(ZolDrwDimRepLinear);
  if (*chosen == ZolDrwDimMeasureTrue && HasTrueDimensions() && _now.representation == ZolDrwDimRepLinear)
    _now.representation = ZolDrwDimRepIsometric;
}

// Goes through the bar, because the action reads the mode from there. The menu uses this way, so
// both have the same effect.
void ZolQuickDimCmdExtNew::SetActiveDimMeasuringMode(int mode)
{
  _orientationBar.SetValue(mode);
  Action_DimMeasuringMode(nullptr);
}

// Takes over a new mode and redefines the dimension with it. The progress is copied first, so that
// Redefine can return to it when the new mode gives nothing.
unsigned char ZolQuickDimCmdExtNew::Action_DimMeasuringMode(void* notification)
{
  const ZolDimProgress before = _now;
  const int former = _now.appliedMode;
  // Must be cleared before the dimension is redefined: FindMeasuringMode prefers a saved mode to
  // the applied one and would try the old wish again instead of the new choice.
  _now.savedMode = 0;
  GetActiveDimMeasuringMode();
  // On entering the user direction the angle starts at 0. This comes before TakeChosenDirection,
  // which reads it.
  if (_angleAgent && _now.chosenMode == ZolDrwDimMeasureUserDirection && former != _now.chosenMode)
    _angleAgent->SetValue(0);
  TakeChosenDirection();
  RefreshSDOAgents();
  ManageSelectionScope();
  // Without true dimensions, a length along a curve can change its representation while its mode
  // stays the same, for instance from parallel to linear when horizontal is chosen again, so it is
  // redefined in any case.
  const bool isSame = former == _now.appliedMode && (HasTrueDimensions() || !IsLengthAlongCurve(_now.type));
  if (!isSame || _manipAgents.empty()) Redefine(before);
  return 1;
}

// Gives true also when there is nothing to define yet, before the first pick or while the
// direction is missing. The new choice then stays and takes effect with the next pick. False means
// that the progress is again what it was before.
bool ZolQuickDimCmdExtNew::Redefine(const ZolDimProgress& before)
{
  if (_now.steps.empty() || NeedsDirection()) return true;
  if (_toolbarSpy) _toolbarSpy->Capture(GetCurrentDimension());
  const bool isDefined = DimensionDefinition(NewChoice);
  if (_toolbarSpy) _toolbarSpy->Apply(GetCurrentDimension());
  if (!isDefined) TakeBack(before);
  return isDefined;
}

// The copy holds only _now. The forbidden modes, the mode of the selection engine and the palette
// lie outside it and are worked out again from the restored values.
void ZolQuickDimCmdExtNew::TakeBack(const ZolDimProgress& before)
{
  _now = before;
  DimensionUpdateMeasuringMode();
  AskForMissing();
  RefreshSDOAgents();
}

// A direction given by an angle alone has no reference and is valid. One whose picked line has
// since been deleted counts as none, so NeedsDirection asks for a new pick.
const ZolAnnDirection* ZolQuickDimCmdExtNew::GetDirection() const
{
  if (!_now.direction) return nullptr;
  const ZolBaseUnknown_var& line = _now.direction->GetReference();
  return line && line->IsNull() ? nullptr : &*_now.direction;
}

bool ZolQuickDimCmdExtNew::NeedsDirection() const
{
  return _now.chosenMode == ZolDrwDimMeasureUserDirection && !GetDirection();
}

// Parallel and perpendicular need a picked line, so for them an existing direction is kept. With
// an angle the direction is built here without a line, and in any other mode it is dropped.
void ZolQuickDimCmdExtNew::TakeChosenDirection()
{
  if (_now.chosenMode != ZolDrwDimMeasureUserDirection) {
    _now.direction.reset();
    _now.directionPath = nullptr;
  } else if (_now.alongChoice == DirectionAngle) {
    _now.direction.emplace(nullptr, _angleAgent ? _angleAgent->GetValue() : 0, !IsForced2D());
    _now.directionPath = nullptr;
  }
  AskForMissing();
}

// From parallel to perpendicular a picked line is kept and its angle goes from 0 to 90, and the
// dimension is redefined at once. From an angle there is no line to keep, so the direction is
// dropped and the user is asked to pick one.
unsigned char ZolQuickDimCmdExtNew::Action_DimAlongDir(void*)
{
  const ZolDimProgress before = _now;
  const int former = std::exchange(_now.alongChoice, _alongBar.GetValue().value_or(_now.alongChoice));
  if (former == _now.alongChoice) return 1;
  if (_angleAgent) _angleAgent->SetValue(0);
  if (former == DirectionAngle)
    _now.direction.reset();
  else if (_now.direction)
    _now.direction->SetAngle(_now.alongChoice == DirectionPerpendicular ? 90 : 0);
  TakeChosenDirection();
  RefreshSDOAgents();
  ManageSelectionScope();
  Redefine(before);
  return 1;
}

// The copy is made before the angle changes. If the new angle gives no dimension, the old one
// returns to _now, and RefreshSDOAgents writes it back to the agent.
void ZolQuickDimCmdExtNew::Action_DimAlongAng()
{
  const ZolDimProgress before = _now;
  if (_now.direction) _now.direction->SetAngle(_angleAgent->GetValue());
  Redefine(before);
}

// ---- a picked direction

void ZolQuickDimCmdExtNew::DimensionUpdateDirectionAgent()
{
  if (_directionAgent)
    _directionAgent->SetBehavior(
        _now.chosenMode == ZolDrwDimMeasureUserDirection && _now.alongChoice != DirectionAngle ? InForce
                                                                                               : OutOfForce);
}

// True only while the direction is missing, although the agent itself stays in force after a line
// has been picked.
unsigned char ZolQuickDimCmdExtNew::Filter_Direction(ZolDialogAgent*, void*) { return NeedsDirection(); }

// A direction can be picked before anything else, and its view then becomes the view of the
// command. A locked view is refused, and with association mode 0 also one that is not up to date.
bool ZolQuickDimCmdExtNew::TakeViewOfDirection(const ZolPathElement* path)
{
  const ZolIView_var view = _directionAgent->GetView();
  int isLocked = 0, isUpToDate = 1;
  ZolDfuDSVToolbox::GetLockStatus(view, isLocked);
  if (_associationMode == 0) ZolDfuDSVToolbox::NotifyIfViewIsNotUpToDate(5, path, isUpToDate);
  if (isLocked || !isUpToDate) return false;
  SetCommandView(view);
  return true;
}

// Makes the direction from the picked line and redefines what was already picked. When the first
// pick is the direction, Redefine has nothing to do and the step is kept.
unsigned char ZolQuickDimCmdExtNew::Action_SetDirection(void*)
{
  ZOL_CHECK_PTR(_directionAgent.Get(), return 0);
  const ZolVar<ZolPathElement> path = _directionAgent->GetValue();
  ZolAnn3D2DSelection* made = nullptr;
  if (path) _directionAgent->GetAnn3D2DSelection(&made, 0);
  // Owns what the agent made, on each way out. Without a path it stays empty and the pick is
  // refused.
  const std::unique_ptr<ZolAnn3D2DSelection> selection(made);
  if (!selection || FAILED(selection->FormatReliantData(ZolDrwDimMeasureOnElement))) return 0;

  if (!_now.view && !TakeViewOfDirection(path)) {
    SetSelectCommandAsDefault();
    return 0;
  }
  const bool isAssociative =
      _associationMode == 0 || (_associationMode == 1 && ZolDfuDSVToolbox::AllowsLinksTo3D(_now.view));
  const ZolDimProgress before = _now;
  const double angle = _now.alongChoice == DirectionPerpendicular ? 90
                       : _angleAgent                              ? _angleAgent->GetValue()
                                                                  : 0;
  _now.direction.emplace(selection.get(), angle, isAssociative);
  _now.directionPath = ZolTake(new ZolPathElement(*path));
  // The direction is now there, so the selection engine leaves its direction mode before the
  // dimension is redefined.
  AskForMissing();
  if (!Redefine(before)) return 0;
  ManageSelectionScope();
  return KeepStep();
}

// The first thing picked, an element or a direction, decides whether the next picks must lie
// inside or outside its representation context. With two picks or more the scope is already set.
// With none it goes back to 0, which is neither of the two limits.
HRESULT ZolQuickDimCmdExtNew::ManageSelectionScope()
{
  ZOL_CHECK_PTR(_engine.Get(), return E_UNEXPECTED);
  const int count = GetNbSelection();
  const bool hasDirection = _now.directionPath != nullptr;
  if (count > 1 || (count == 1 && hasDirection)) return S_OK;
  unsigned scope = 0;
  if (count || hasDirection) {
    const bool isInContext =
        count ? _engine->IsElementInRepContext()
              : ZolQelPathElementToolbox::IsElementInRepContext(GetEditor(), _now.directionPath) == S_OK;
    scope = isInContext ? Zol2DBasePathElementAgent::OnlyInRepContext
                        : Zol2DBasePathElementAgent::OnlyOutsideRepContext;
  }
  ZOL_CHECK_TRUE(SUCCEEDED(SetSelectionScope(scope)), return E_UNEXPECTED);
  return S_OK;
}

unsigned char ZolQuickDimCmdExtNew::EnterAction_ShowDlgBox(void*)
{
  return _warning.Show(_directionAgent.Get());
}

unsigned char ZolQuickDimCmdExtNew::LeaveAction_HideDlgBox(void*) { return _warning.Hide(); }

// ---- crossings and values

void ZolQuickDimCmdExtNew::Action_IntersectionSwitch()
{
  SaveIntersDetect(_intersectionAgent->GetState() != 0);
}

// Asks about the supports of the last dimension, not about all steps. One support that is not
// generated is enough to make the value editable.
void ZolQuickDimCmdExtNew::UpdateValueSensitivity()
{
  if (!_valueAgent || _now.steps.empty()) return;
  // What lies between generated edges is given by the part.
  const ZolListPtrZolAnnSelection supports = FillSupportList();
  const bool isGiven =
      std::ranges::all_of(supports, [](const auto* s) { return s->GetDrawItem() != nullptr; });
  _valueAgent->SetModifier(isGiven ? Zol2DDimension::OnlyShown : Zol2DDimension::Editable);
}

// Angles are measured in radians and shown in degrees, so π/2 appears as 90. The type of the agent
// changes with the value, as the same agent serves lengths and angles.
void ZolQuickDimCmdExtNew::UpdateValueMagnitude()
{
  const ZolIDrwDimDimension_var dimension = GetCurrentDimension();
  if (!_valueAgent || !dimension) return;
  double value = 0;
  dimension->GetMeasuredValue(value);
  const bool isAngle = ZolIsAngleType(dimension->GetDimType());
  _valueAgent->ChangeType(isAngle ? Zol2DDimension::Angle : Zol2DDimension::Length,
                          isAngle ? value / ZolDegreeToRadian : value);
}

// S_FALSE tells that the dimension stays a plain one, which is no error. The typed mark is cleared
// first, since a value typed for an earlier dimension says nothing about this one.
HRESULT ZolQuickDimCmdExtNew::SetDrivingModeToCurrentDimension()
{
  const ZolIDrwDimDimension_var dimension = GetCurrentDimension();
  _now.isValueTyped = false;
  if (!_drives || !ZolAnnDrivingDimServices::CanDrive(dimension)) return S_FALSE;
  const ZolICst_var constraint = dimension;
  ZOL_CHECK_HANDLER(constraint, return E_UNEXPECTED);
  constraint->SetMode(ZolCstVal_Mode_Constrained);
  _hasDriven = true;
  return S_OK;
}

void ZolQuickDimCmdExtNew::Action_SetDrivingValue()
{
  const ZolICst_var constraint = GetCurrentDimension();
  // A dimension that SetDrivingModeToCurrentDimension did not make driving has no value to set.
  if (!constraint || constraint->GetMode() != ZolCstVal_Mode_Constrained) return;
  double value = _valueAgent->GetValue();
  // Full turns are taken off: 450 becomes 90 and 360 becomes 0. The sign stays, so -30 remains
  // -30.
  if (_now.type == ZolDrwDimAngle) value = std::fmod(value, 360);
  const ZolSketchEdition edition(_now.view);
  constraint->SetValue(1, value * ZolGetDrivingFactor(GetCurrentDimension()->GetDimType()));
  _now.isValueTyped = true;
}

// Sends the driving event of the document that holds the view. Where the view, its document, the
// callback manager or the event interface is missing, nothing is sent.
void ZolQuickDimCmdExtNew::TellDocument()
{
  const ZolILinkableObject_var linkable = _now.view;
  const auto document = linkable ? ZolTake(linkable->GetDocument()) : nullptr;
  ZolCallbackManager* const callbacks = document ? document->GetCallbackManager() : nullptr;
  const ZolIDocEvents_var events = document;
  if (callbacks && events) callbacks->DispatchCallbacks(events->GetDrivingEvent(), document);
}
