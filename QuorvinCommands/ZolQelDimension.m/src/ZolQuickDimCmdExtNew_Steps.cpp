// Each pick is a step: it says what is measured, and the decision expert what kind of dimension that can be.

#include "ZolAnnDecisionExpert.h"
#include "ZolDftModelToolbox.h"
#include "ZolDimAgentNotifs.h"
#include "ZolDimAmbiguity.h"
#include "ZolDimCurveExtremityAgentExt.h"
#include "ZolDimPartialCurveAgentExt.h"
#include "ZolDimensionGeometry.h"
#include "ZolDrwQDimUIServices.h"
#include "ZolError.h"
#include "ZolGetEnv.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolModelGuard.h"
#include "ZolQel3PtsAmbiguityAgent.h"
#include "ZolQelDimPathElementAgent.h"
#include "ZolQuickDimCmdExtNew.h"
#include "ZolQuickDimSelectionEngineExt.h"

// ---- what is measured

int ZolQuickDimCmdExtNew::DimensionFirstSelIndex(int step) const
{
  const bool sharesFirst = _mode == ZolDrwDimModeCumulated || _mode == ZolDrwDimModeStacked;
  return step < 2 || sharesFirst ? 1 : step - 1;
}

// Gives what the last dimension measures: nothing without a pick, one selection for the first
// pick, and two from then on. The list points to the selections of the steps, so it must not be
// kept while steps are added or removed.
ZolListPtrZolAnnSelection ZolQuickDimCmdExtNew::FillSupportList()
{
  const int step = GetNbSelection();
  if (!step) return {};
  const int first = DimensionFirstSelIndex(step);
  ZolListPtrZolAnnSelection supports{&GetStep(first).selection};
  if (first != step) supports.Append(&GetStep(step).selection);
  return supports;
}

ZolIDrwDimDimension_var ZolQuickDimCmdExtNew::GetCurrentDimension() const
{
  const std::vector<ZolIDrwDimDimension_var> dimensions = GetDimensions();
  return dimensions.empty() ? ZolIDrwDimDimension_var() : dimensions.back();
}

std::vector<ZolIDrwDimDimension_var> ZolQuickDimCmdExtNew::GetDimensions() const
{
  std::vector<ZolIDrwDimDimension_var> dimensions;
  // Not each step has a dimension, and one that was made may have been deleted since. Both are
  // passed over, so the last entry is the latest that still exists.
  for (const ZolDimStep& step : _now.steps)
    if (step.dimension && !step.dimension->IsNull()) dimensions.push_back(step.dimension);
  return dimensions;
}

bool ZolQuickDimCmdExtNew::MakesSystem() const
{
  return _mode != ZolDrwDimModeSingle && _mode != ZolDrwDimModeSingle2;
}

// Two picks make one dimension. A third one, or a system that was picked as a whole, continues
// others, and DimensionDefinition then takes another way.
bool ZolQuickDimCmdExtNew::IsOneDimension() const { return GetNbSelection() < 3 && !_now.isSystemPicked; }

// ---- a step

void ZolQuickDimCmdExtNew::DropSelection() { _engine->DropLastSelection(); }

// Runs a question about the geometry under the guard of the model. When no answer comes out, the
// last error is reported here, so callers need not report it again.
template <class Question>
auto ZolQuickDimCmdExtNew::Analyse(Question ask) -> std::optional<decltype(ask())>
{
  const auto answer = ZolGuardModel([&ask] { return std::optional(ask()); });
  if (!answer)
    RegenerateError(ZolTake(ZolError::ZolGetLastError(E_FAIL)),
                    "GeometryAnalysisFailedInDimensionCreationContext");
  return answer;
}

// Decides before a step is added whether the pick can follow the others. The first two picks, and
// those after a picked system, pass without a check unless the system has been deleted.
unsigned char ZolQuickDimCmdExtNew::Condition_SystemCreation(void*)
{
  if (_now.steps.empty()) ForgetGoneSystem();
  const bool isSystemGone = _now.system && _now.system->IsNull();
  if (!isSystemGone && (_now.isSystemPicked || GetNbSelection() < 2)) return 1;
  const ZolAnn3D2DSelection* const picked = _engine->GetSelection();
  ZOL_CHECK_PTR(picked, return 0);
  // Three outcomes: true lets the pick through, false means it does not fit and is told to the
  // user, and an empty answer means the analysis failed, which Analyse has already reported. In
  // the last two the pick is dropped.
  const std::optional<bool> continues =
      Analyse([&] { return !isSystemGone && ContinuesDimensions(*picked); });
  if (continues == true) return 1;
  if (continues) ZolDrwError::Raise("DimensionCanNotBeChained", "VelmoraCommandsErrorCatalog", 0);
  DropSelection();
  return 0;
}

/** The measuring modes in which a dimension is tried. */
static std::vector<int> GetModesToTry(int mode)
{
  switch (mode) {
    case ZolDrwDimMeasureOnElement: return {mode, ZolDrwDimMeasureHorizontal, ZolDrwDimMeasureVertical};
    case ZolDrwDimMeasureHorizontal: return {mode, ZolDrwDimMeasureVertical};
    case ZolDrwDimMeasureVertical: return {mode, ZolDrwDimMeasureHorizontal};
    default: return {mode};
  }
}

bool ZolQuickDimCmdExtNew::ContinuesDimensions(const ZolAnn3D2DSelection& picked)
{
  // In the modes for systems the first two picks have made one, unless nothing can follow them.
  if (MakesSystem() && !_now.system && WorkWithTrueSystem()) return false;
  // The list takes pointers that are not const, so the pick is copied.
  ZolAnn3D2DSelection next = picked;
  // The pick is not yet a step, hence the count plus one. After two picks a chained dimension is
  // tried between pick 2 and the new one, a stacked one between pick 1 and the new one.
  return FindModeToContinue({&GetStep(DimensionFirstSelIndex(GetNbSelection() + 1)).selection, &next})
      .has_value();
}

// Looks for a mode in which the new pair still gives the type of the dimensions already made, and
// gives none if there is no such mode. It changes nothing in _now.
std::optional<int> ZolQuickDimCmdExtNew::FindModeToContinue(const ZolListPtrZolAnnSelection& measured) const
{
  const auto expert = ZolAnnDecisionExpert::sCreateInstance(measured);
  const auto allowsType = [&](int mode, const ZolAnnDirection* direction) {
    int chosen = 0;
    // Stays empty when the mode is refused, so the type is not found and the answer is no.
    ZolRawCollint types;
    if (SUCCEEDED(expert->SetMeasuringMode(mode, direction))) expert->GetTypeList(chosen, types);
    return types.Locate(_now.type) > 0;
  };
  // In a system of lengths the direction is already fixed by the line of the current dimension.
  // The pair is therefore tried along that line alone, and the applied mode is given back
  // unchanged.
  if (_now.system && !ZolIsAngleType(_now.type)) {
    const ZolAnnDirection along(nullptr, GetAngleOfLine(GetCurrentDimension()), 0);
    return allowsType(ZolDrwDimMeasureUserDirection, &along) ? std::optional(_now.appliedMode) : std::nullopt;
  }
  const std::vector<int> modes = GetModesToTry(_now.appliedMode);
  const auto found = std::ranges::find_if(modes, [&](int mode) { return allowsType(mode, GetDirection()); });
  return found == modes.end() ? std::nullopt : std::optional(*found);
}

// Adds the pick as a step and defines what it leads to. The copy is made before anything is
// changed, because a pick that gives no dimension must leave no trace.
unsigned char ZolQuickDimCmdExtNew::Action_IncrementNbSel(void*)
{
  const ZolAnn3D2DSelection* const picked = _engine->GetSelection();
  ZOL_CHECK_PTR(picked, return 0);
  const ZolDimProgress before = _now;
  _now.steps.push_back({*picked, {}});
  _now.sector = -1;
  _now.isHalf.reset();
  // The first pick settles the view. It must be known before UpdateTrueDimension, which asks
  // whether that view allows true dimensions.
  if (GetNbSelection() == 1) SetCommandView(_engine->GetView());
  // A second element means a distance between two, so the ends chosen on the first curve no longer
  // count.
  if (GetNbSelection() == 2) {
    _now.isPartial = _now.isExtremityChosen = false;
    _now.partEnds.clear();
  }
  AskForMissing();
  ManageSelectionScope();
  FillBodyList();
  UpdateTrueDimension();
  UpdateValueSensitivity();

  const bool isDefined = DimensionDefinition(NewStep);
  SelectionProcessed();
  if (isDefined) return KeepStep();
  // The progress and the selection engine each hold the pick, so it has to be taken out of both.
  _now = before;
  DropSelection();
  ShowProgress();
  return 0;
}

void ZolQuickDimCmdExtNew::SetCommandView(const ZolIView_var& view)
{
  _now.view = view;
  _engine->SetView(view);
  if (_directionAgent) _directionAgent->SetView(view);
  // An empty view is passed on to the engine and the direction agent, but not to this one.
  if (_lineUpAgent && view) _lineUpAgent->SetView(view);
}

// ---- the type of its dimension

HRESULT ZolQuickDimCmdExtNew::GetTypeList()
{
  _chosenType = -1;
  const auto expert = ZolAnnDecisionExpert::sCreateInstance(FillSupportList());
  if (FAILED(expert->SetMeasuringMode(_now.appliedMode, GetDirection()))) return S_FALSE;
  _now.enabledTypes.RemoveAll();
  const auto isAnalysed = Analyse([&] {
    expert->GetTypeList(_chosenType, _now.enabledTypes);
    expert->CurvilinearPossibleReps(_now.curvilinearReps);
    return true;
  });
  if (!isAnalysed) return E_UNEXPECTED;
  // A pick on an intersection point can stand for a diameter. Diameter and radius are then added
  // unless they are already in the list.
  if (GetNbSelection() == 2 && _engine->IsDiameterFromIntersPoint())
    for (const int type : {ZolDrwDimDiameterEdge, ZolDrwDimRadiusEdge})
      if (!_now.enabledTypes.Locate(type)) _now.enabledTypes.Append(type);
  return S_OK;
}

// Tries the wanted mode and then those that can replace it. If on element gives nothing and
// horizontal does, horizontal is applied and on element is saved, so the next definition begins
// with the wish again. If none works, the wanted mode is put back.
HRESULT ZolQuickDimCmdExtNew::FindMeasuringMode()
{
  const bool isFixed = _style & MeasuresOnElement;
  const int wanted = isFixed          ? int(ZolDrwDimMeasureOnElement)
                     : _now.savedMode ? _now.savedMode
                                      : _now.appliedMode;
  HRESULT result = S_OK;
  for (const int mode : isFixed ? std::vector<int>{wanted} : GetModesToTry(wanted)) {
    _now.appliedMode = mode;
    result = GetTypeList();
    // A failed analysis ends the search. A refused mode gives S_FALSE, which is no failure, and
    // the next mode is tried.
    if (FAILED(result)) break;
    Virtual_FilterDimensionDefinition(_now.enabledTypes, _chosenType);
    // The list counts from 1, so anything lower names no type. ChooseType relies on this check
    // when it reads the entry.
    if (_chosenType < 1) continue;
    _now.savedMode = mode == wanted ? 0 : wanted;
    return S_OK;
  }
  _now.appliedMode = wanted;
  // When the last mode was analysed but gave no type, S_OK would look like success, so it becomes
  // E_FAIL.
  return result == S_OK ? E_FAIL : result;
}

int ZolQuickDimCmdExtNew::ChooseType(Cause cause)
{
  int type = _now.enabledTypes[_chosenType];
  const bool isAlongCurve = _now.type == ZolDrwDimLengthCurvilinear || _now.type == ZolDrwDimLengthCircular;
  // After a new choice by the user the type is kept if it is still possible. A length along a
  // curve is the exception: measured on the element, it gives way to the type the expert proposes.
  if (cause == NewChoice && _now.enabledTypes.Locate(_now.type) &&
      !(isAlongCurve && _now.appliedMode == ZolDrwDimMeasureOnElement))
    type = _now.type;
  ZolDrwQDimUIServices::GetFavoriteDimType(
      GetRepositoryName(), _favouriteKey, FillSupportList(), _now.enabledTypes, type,
      cause == NewStep || _now.curvilinearReps.Locate(ZolDrwDimRepLinear), _now.isPartial);
  const bool isTrue = _now.appliedMode == ZolDrwDimMeasureTrue && !ZolGetEnv("Zol_TDE_LA");
  // Comes after the favourite type has been settled, so that it has the last word on measuring a
  // part.
  if (isTrue || !_engine->IsElementInRepContext()) _now.isPartial = false;
  return type;
}

bool ZolQuickDimCmdExtNew::ContinueDimensions(Cause cause)
{
  if (_now.isSystemPicked) return DimensionCreation(nullptr, cause);
  // Read before the next dimension is made, while the current one is still the one whose line is
  // to be followed.
  const std::optional<ZolMathPoint2D> place = GetPlaceOfLine(GetCurrentDimension());
  const auto mode = Analyse([this] { return FindModeToContinue(FillSupportList()); });
  if (!mode) return false;
  _now.appliedMode = mode->value_or(_now.appliedMode);
  if (_manipAgents.size() == 1) ManipAgent_InitSystemMode();
  return DimensionCreation(place ? &*place : nullptr, cause);
}

// Finds mode and type for the picks so far and makes the dimension. True means that the step may
// stay, not that a dimension exists: a point alone, or a single element that gives nothing yet,
// also gives true.
bool ZolQuickDimCmdExtNew::DimensionDefinition(Cause cause)
{
  if (!IsOneDimension()) return ContinueDimensions(cause);
  // One point has nothing to measure, so the toolbar just shows the styles that can follow.
  if (GetNbSelection() == 1 && GetStep(1).selection.Get2DType() == ZolAnn2DGeometry::Point) {
    ShowStylesForPoint();
    return true;
  }

  const HRESULT found = FindMeasuringMode();
  // The analysis has already reported its error, so none is raised here.
  if (found == E_UNEXPECTED) return false;
  if (found != S_OK) {
    // One element alone may give nothing in a command that needs two, or without the direction that is still to be picked.
    if (GetNbSelection() == 1) RemoveDimensionOfStep();
    if (GetNbSelection() == 1 || found == S_FALSE) return true;
    ZolDrwError::Raise("DimensionCaseNotYetSupported", "VelmoraCommandsErrorCatalog", 1);
    return false;
  }

  // ChooseType runs before the exchange and so still sees the former type, which it needs in order
  // to keep it. The former one is put back if no dimension can be made.
  const int former = std::exchange(_now.type, ChooseType(cause));
  ZolDrwQDimUIServices::SetStyleType(GetToolbar(), _now.type, _mode);
  // Needs the new type, and must come before the creation because it can still change mode and
  // representation.
  DimensionUpdateMeasuringMode();
  const bool isMade = DimensionCreation(nullptr, cause);
  if (!isMade) _now.type = former;
  AskForMissing();
  RefreshSDOAgents();
  return isMade || GetNbSelection() == 1;
}

void ZolQuickDimCmdExtNew::ShowStylesForPoint()
{
  ZolListValZolUnicodeString styles{"DistanceLengthDimension"};
  if (_mode == ZolDrwDimModeSingle) styles.Append("CoordinateDimension");
  if (MakesSystem() && WorkWithTrueSystem()) styles.Append("DimensionsSystem");
  if (const ZolIDrwPropTBManager_var toolbar = GetToolbar()) toolbar->SetStyleTypes(styles, "", 1);
}

// ---- a part of a curve

static bool IsLengthOfCurve(const ZolDimProgress& progress)
{
  return progress.isPartial && progress.steps.size() == 1 &&
         (progress.type == ZolDrwDimLength || progress.type == ZolDrwDimLengthCurvilinear ||
          progress.type == ZolDrwDimLengthCircular);
}

// A part needs two ends. When the user has chosen an extremity of the curve, that is one of them,
// and a single picked end is enough.
bool ZolQuickDimCmdExtNew::MeasuresPart() const
{
  const std::size_t needed = _now.isExtremityChosen ? 1 : 2;
  return IsLengthOfCurve(_now) && _now.partEnds.size() >= needed;
}

// Sets the selection engine to what is needed next: a missing direction comes first, then an end
// of the part, then an ordinary element. It works this out from _now, so calling it once too often
// does no harm.
void ZolQuickDimCmdExtNew::AskForMissing()
{
  typedef ZolQuickDimSelectionEngineExt Engine;
  const bool needsEnd = _partialCurveAgent && IsLengthOfCurve(_now) && !MeasuresPart();
  const Engine::Mode former = _engine->SelectionEngineMode();
  const Engine::Mode mode = NeedsDirection() ? Engine::Direction
                            : needsEnd       ? Engine::PartialCurve
                                             : Engine::Selection;
  // Done even when the engine mode stays the same, because the agent also depends on the choice
  // between a line and an angle.
  DimensionUpdateDirectionAgent();
  if (mode == former) return;
  if (mode == Engine::Selection) _engine->SelectionEngineStyleForSelection();
  if (mode == Engine::Direction) _engine->SelectionEngineStyleForDirection();
  if (mode == Engine::PartialCurve) {
    _engine->SelectionEngineStyleForPartialCurve();
    CurveExtremityAgent_Add();
  } else {
    CurveExtremityAgent_Remove();
  }
  if (_partialCurveAgent) _partialCurveAgent->LockAgent(mode != Engine::PartialCurve);
}

// An existing point is taken as it is. Elsewhere on the curve a point is created and also noted in
// partPoints, which lets the caller delete it again if the part cannot be measured.
bool ZolQuickDimCmdExtNew::TakePartEnd()
{
  if (_partialCurveAgent->IsOnPoint()) {
    ZolAnn3D2DSelection* made = nullptr;
    ZOL_CHECK_TRUE(SUCCEEDED(_partialCurveAgent->GetAnn3D2DSelection(&made, 0)) && made, return false);
    _now.partEnds.push_back(*std::unique_ptr<ZolAnn3D2DSelection>(made));
    return true;
  }
  ZolBaseUnknown_var point;
  if (FAILED(CreatePointOnCurve(point)) || !point) return false;
  _now.partPoints.push_back(point);
  _now.partEnds.emplace_back(_now.view, point, nullptr, ZolAnnInfo(2), ZolAnnConfiguration::AnnBSFConfig);
  return true;
}

unsigned char ZolQuickDimCmdExtNew::Action_SetPartialCurvePoint(void*)
{
  ZOL_CHECK_PTR(_partialCurveAgent && _engine, return 0);
  // Others may have deleted the point at the first end.
  std::erase_if(_now.partEnds, [](const ZolAnn3D2DSelection& end) { return end.GetElement()->IsNull(); });
  const ZolDimProgress before = _now;
  const bool isTaken = TakePartEnd();
  if (!isTaken) return 0;
  // With the first of two ends there is nothing to make yet, and the step is kept until the second
  // comes.
  if (!MeasuresPart()) return KeepStep();
  AskForMissing();
  if (MakeAnew()) return KeepStep();
  // Between twice the same place there is nothing to measure.
  if (_now.partPoints.size() > before.partPoints.size())
    ZolDftModelToolbox::DeleteSpec(_now.partPoints.back());
  _now = before;
  AskForMissing();
  return 0;
}

void ZolQuickDimCmdExtNew::CurveExtremityAgent_Add()
{
  if (!ZolGetEnv("Zol_TDE_LA")) return;
  ZolBaseUnknown_var curve;
  ZOL_ENSURE_TRUE(SUCCEEDED(GetStep(1).selection.GetGeometry(curve)));
  _extremityAgent = new ZolDimCurveExtremityAgentExt(curve, this);
  AddAnalyseNotificationCB(_extremityAgent, ZolDimCurveExtremityAgentNotif::ClassName(),
                           &ZolQuickDimCmdExtNew::Action_CurveExtremitySelection);
}

void ZolQuickDimCmdExtNew::CurveExtremityAgent_Remove()
{
  // The callback goes before the agent is released. A second call finds no agent and does nothing.
  if (_extremityAgent) RemoveAllAnalyseNotificationCB(_extremityAgent);
  _extremityAgent = nullptr;
}

// Measures from the chosen extremity of the curve, which takes the place of one picked end.
void ZolQuickDimCmdExtNew::Action_CurveExtremitySelection(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_PTR(_extremityAgent && _partialCurveAgent && GetNbSelection());
  ZolAnn3D2DSelection& selection = GetStep(1).selection;
  // A reference into the agent, so it has to be used before CurveExtremityAgent_Remove releases
  // the agent.
  const ZolMathPoint2D& extremity = _extremityAgent->GetSelectedExtremity();
  selection.SetAmbiguityPoint(extremity);
  selection.SetInfo(ZolDimAmbiguity::GetCenterInfo(selection.GetElement(), extremity));
  _now.isExtremityChosen = true;
  CurveExtremityAgent_Remove();
  // If an end was picked earlier, one is now enough and the dimension is rebuilt at once.
  // Otherwise the engine goes on asking for it.
  if (!MeasuresPart()) return;
  AskForMissing();
  Action_DimRebuild(nullptr);
}
