// Making the dimension of a step, making it again, and the end of the command.

#include "ZolDftModelToolbox.h"
#include "ZolDimAgentExt.h"
#include "ZolDimAmbiguity.h"
#include "ZolDimensionKinds.h"
#include "ZolDimensionParts.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolDrwQDimMoveServices.h"
#include "ZolDrwQDimUIServices.h"
#include "ZolDrwToolbarSpy.h"
#include "ZolError.h"
#include "ZolI2DCurve.h"
#include "ZolI2DPoint.h"
#include "ZolI2DProperties.h"
#include "ZolIAnnFactory.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimDimensionMdl.h"
#include "ZolIDrwDimLineUp.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolQel3PtsAmbiguityAgent.h"
#include "ZolQelLineUpEngine.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQuickDimCmdExtNew.h"
#include "ZolQuickDimSelectionEngineExt.h"
#include "ZolSettingRepository.h"
#include "ZolSketchEdition.h"

// Makes the dimension of the newest step, makes it again after a choice, and closes the command.
// DimensionCreation builds the new dimension first and destroys the former one only when that
// worked, so a failure can restore the system and the temporary line. MakeAnew carries place and
// sector from the old dimension to the new one, and Action_DimRebuild takes a failed choice back.
// At the end Action_CreateDim tidies up through FinishDimensions and selects the result.
std::optional<ZolMathPoint2D> ZolQuickDimCmdExtNew::GetPlaceOfLine(const ZolIDrwDimDimension_var& dimension)
{
  if (!dimension) return {};
  ZOL_CHECK_HANDLER(ZolGetDimensionLine(dimension), return {});
  ZolMathPoint2D first, second, apex;
  int shape = 0;
  ZolDrwDimDimensionGraphicServices::GetDimLinePoints(dimension, first, second, apex, shape);
  const ZolMathPoint2D middle = first + (second - first) * 0.5;
  if (!IsAngleDim(dimension)) return middle;
  const ZolMathVector2D bisector = middle - apex;
  // The middle of the chord is pushed out to the radius: with apex (0,0) and ends (10,0) and
  // (0,10), (5,5) becomes about (7.07,7.07). For opposite ends the middle is the apex, and the
  // test prevents a division by zero.
  return bisector.Norm() > 0 ? apex + bisector * (first.DistanceTo(apex) / bisector.Norm()) : apex;
}

// Degrees, measured from the first point to the second: (0,0) to (3,3) gives 45, the reverse -135.
double ZolQuickDimCmdExtNew::GetAngleOfLine(const ZolIDrwDimDimension_var& dimension)
{
  ZolMathPoint2D first, second, third;
  if (const ZolIDrwDimDimensionLine_var line = ZolGetDimensionLine(dimension))
    line->GetPoints(first, second, third);
  return std::atan2(second.GetY() - first.GetY(), second.GetX() - first.GetX()) / ZolDegreeToRadian;
}

// ---- a new dimension

bool ZolQuickDimCmdExtNew::DimensionCreation(const ZolMathPoint2D* position, Cause cause)
{
  ZolDimStep& step = _now.steps.back();
  // Alone, the current dimension is replaced even if an earlier step holds it; in a chain, only
  // the one of this step, so the others stay.
  const ZolIDrwDimDimension_var former = IsOneDimension() ? GetCurrentDimension() : step.dimension;
  const ZolIDrwDimSystem_var joined = _now.system;
  const ZolBaseUnknown_var formerLine = _now.temporaryLine;
  // The first two picks make a system of their own; in a chain a dimension must not begin at the one that it replaces.
  if (IsOneDimension())
    _now.system = nullptr;
  else if (joined && former)
    joined->RemoveDimension(former);

  const ZolIDrwDimDimension_var dimension = DimensionFactory(position, static_cast<ZolDrwDimType>(_now.type));
  if (!dimension) {
    // Nothing has been destroyed yet, so former can return to the system it was taken from.
    if (!IsOneDimension() && joined && former) joined->AddDimension(former, nullptr, 0, 0, 0);
    _now.system = joined;
    _now.temporaryLine = formerLine;
    ShowModelError();
    return false;
  }

  // Has to come before Equip, because it removes the newest handle, which would then belong to the
  // new dimension.
  if (former) RemoveFormer(former);
  if (joined && IsOneDimension()) ExplodeAndRemoveSystem(joined);
  if (formerLine) ZolDftModelToolbox::DeleteSpec(formerLine);
  step.dimension = dimension;
  DeleteUnusedPartPoints();

  ZolDrwQDimUIServices::SetFavoriteDimType(GetRepositoryName(), _favouriteKey, FillSupportList(),
                                           _now.enabledTypes, _now.type, _now.isPartial);
  ApplyChoices(dimension, position, cause);
  UpdateValueMagnitude();
  // With no place given, the line goes to _lineDistance scaled by the view: 10 at a ratio of 2
  // makes an offset of 20.
  if (!_sketcherMode && !position && !_now.isSystemPicked) {
    if (const ZolIDrwDimDimensionLine_var line = ZolGetDimensionLine(dimension))
      line->SetOffset(GetViewRatio() * _lineDistance, 1);
    if (const ZolIDrwDimDimensionMdl_var model = dimension) model->Update();
  }
  Equip(dimension);
  // The old handle belongs to joined, and ManipAgentSystem_Add keeps whatever handle exists, so a
  // changed system needs this first.
  if (_now.system != joined) ManipAgentSystem_Remove();
  ManipAgentSystem_Add();
  AlignOldCumulatedDimension(ZolDrwDimMode(_mode), GetDimensions());
  AlignOldStackedDimension(ZolDrwDimMode(_mode), GetDimensions());
  SetDrivingModeToCurrentDimension();
  // KeepStep starts this list afresh with each step; OnModelRestored searches it for a state whose
  // dimension still exists.
  if (cause == NewChoice) _choices.push_back(_now);
  return true;
}

void ZolQuickDimCmdExtNew::RemoveFormer(const ZolIDrwDimDimension_var& former)
{
  ManipAgent_Remove(NewestWithDimension);
  // ManipAgent_Remove has usually destroyed it already; the test covers a dimension that got no
  // handle and avoids destroying one twice.
  if (!former->IsNull()) DestroyDimension(former);
  for (ZolDimStep& step : _now.steps)
    if (step.dimension == former) step.dimension = nullptr;
}

void ZolQuickDimCmdExtNew::Equip(const ZolIDrwDimDimension_var& dimension)
{
  if (_ambiguity) _ambiguity->Initialize(FillSupportList(), dimension);
  if (_lineUpAgent) _lineUpAgent->AddUndetectableElement(dimension);
  ManipAgent_Add(dimension);
  if (_toolbarSpy)
    _toolbarSpy->Attach(dimension, IsOneDimension() ? ZolDrwToolbarSpy::Alone : ZolDrwToolbarSpy::InSystem);
}

// Applies the half mode, then for angles the sector. A sector chosen by number wins and ends the
// method; otherwise the measured angle helps decide whether the complementary one is used.
void ZolQuickDimCmdExtNew::ApplyChoices(const ZolIDrwDimDimension_var& dimension,
                                        const ZolMathPoint2D* position, Cause cause)
{
  if (_mode != ZolDrwDimModeCumulated && CanBeHalfDim(dimension)) {
    // The choice is used once: it goes into the preferences and is read back from there below,
    // where later dimensions find it too.
    if (const auto half = std::exchange(_now.isHalf, std::nullopt))
      ZolDrwQDimUIServices::StoreHalfMode(GetPreferenceName(), FillSupportList(), *half);
    bool isHalf = ZolDrwQDimUIServices::HalfModeRequested(GetPreferenceName(), FillSupportList());
    // The dimensions of a stack look alike.
    if (cause == NewStep && GetNbSelection() > 2 && _mode == ZolDrwDimModeStacked && _now.system) {
      ZolListValZolBaseUnknown_var stacked;
      _now.system->GetDimensions(stacked);
      const auto other =
          std::ranges::find_if(stacked, [&](const auto& one) { return !one->IsEqual(dimension); });
      if (other != stacked.end()) isHalf = ZolIDrwDimDimension_var(*other)->GetHalfDimension();
    }
    if (dimension->GetHalfDimension() != isHalf) {
      dimension->SetHalfDimension(isHalf);
      RebuildDimension(dimension);
    }
  }

  if (dimension->GetDimType() != ZolDrwDimAngle) return;
  if (_now.sector >= 0) {
    dimension->SetAngleSector(std::exchange(_now.sector, -1));
    RebuildDimension(dimension);
    return;
  }
  double angle = 0;
  dimension->GetMeasuredValue(angle);
  const bool isWide = angle > ZolPI;
  const bool sharesFirst = _mode == ZolDrwDimModeCumulated || _mode == ZolDrwDimModeStacked;
  // An angle of 270 degrees is wide. In a true system it is switched only while _now.system is
  // empty. Otherwise, cumulated or stacked, it is switched with two picks, but from the third on
  // only isSectorComplementary counts; in the remaining modes being wide is enough.
  const bool isSwitched = WorkWithTrueSystem() ? isWide && !_now.system
                          : sharesFirst ? _now.isSectorComplementary || (isWide && GetNbSelection() < 3)
                                        : isWide;
  if (!isSwitched) return;
  ZolDrwQDimMoveServices::SwitchToComplementarySector(dimension);
  if (!position) return;
  const double place[2] = {position->GetX(), position->GetY()};
  dimension->PlaceAt(place, 1);
}

void ZolQuickDimCmdExtNew::ShowModelError()
{
  const ZolVar<ZolError> left = ZolTake(ZolError::ZolGetLastError(E_FAIL));
  // Only this reason is passed on; for other errors, or none, RegenerateError falls back to the
  // general key.
  const bool isReason = left && left->GetKey() == "Error_DimSysAngle";
  RegenerateError(isReason ? left.operator->() : nullptr, "CreateProposalDimension_CreateDimension");
}

void ZolQuickDimCmdExtNew::RegenerateError(const ZolError* caught, const ZolString& key)
{
  const bool hasMessage = caught && !caught->GetKey().IsEmpty() && !caught->GetCatalog().IsEmpty();
  ZolDrwError::Raise(hasMessage ? caught->GetKey() : key,
                     hasMessage ? caught->GetCatalog() : ZolString("VelmoraCommandsErrorCatalog"), 1);
}

void ZolQuickDimCmdExtNew::RemoveDimensionOfStep()
{
  ZolDimStep& step = _now.steps.back();
  if (!step.dimension) return;
  ManipAgent_Remove(NewestWithDimension);
  step.dimension = nullptr;
  if (const ZolIDrwDimSystem_var system = std::exchange(_now.system, {})) ExplodeAndRemoveSystem(system);
}

void ZolQuickDimCmdExtNew::DeleteUnusedPartPoints()
{
  ZolListValZolBaseUnknown_var used;
  if (const ZolIDrwDimDimensionMdl_var model = GetCurrentDimension()) model->GetElements(used);
  // Ends that are picked but not yet measured count as used; FinishDimensions clears them first,
  // so that such points go too.
  for (const ZolAnn3D2DSelection& end : _now.partEnds) used.Append(end.GetElement());
  std::erase_if(_now.partPoints, [&used](const ZolBaseUnknown_var& point) {
    if (std::ranges::any_of(used, [&point](const auto& one) { return point->IsEqual(one); })) return false;
    ZolDftModelToolbox::DeleteSpec(point);
    return true;
  });
}

// ---- the same dimension anew

bool ZolQuickDimCmdExtNew::MakeAnew()
{
  // Cleared before the first return, so that a changed anchor counts for one attempt only.
  const bool isAnchorChanged = std::exchange(_isAnchorChanged, false);
  const ZolIDrwDimDimension_var dimension = GetCurrentDimension();
  if (!dimension) return true;
  const std::optional<ZolMathPoint2D> place =
      IsPositionPointUsed() ? GetPlaceOfLine(dimension) : std::nullopt;
  const ZolRawCollint types = _now.enabledTypes;
  if (GetTypeList() != S_OK) return false;  // without its direction it is made as soon as that is picked
  const bool isPossible = _chosenType > 0 && types.Locate(dimension->GetDimType());
  if (isAnchorChanged && !isPossible) return false;
  // Widths have a measuring mode of their own, in which the other types may have nothing to measure.
  if (!_now.enabledTypes.Size() && FindMeasuringMode() == S_OK) DimensionUpdateMeasuringMode();
  if (_toolbarSpy) _toolbarSpy->Capture(dimension);
  // Carries the sector over to the new dimension; ApplyChoices uses it and sets it back to -1.
  if (_now.sector < 0 && IsOneDimension() && IsAngleDim(dimension)) dimension->GetAngleSector(_now.sector);
  const bool isMade = DimensionCreation(place ? &*place : nullptr, NewChoice);
  if (_toolbarSpy) _toolbarSpy->Apply(GetCurrentDimension());
  return isMade;
}

unsigned char ZolQuickDimCmdExtNew::Action_DimRebuild(void*)
{
  const std::optional<ZolDimProgress> before = std::exchange(_beforeChoice, std::nullopt);
  // Nothing is taken back after success, without a stored state, or while a direction is still to
  // be picked.
  if (MakeAnew() || !before || NeedsDirection()) return 1;
  ZolDrwQDimUIServices::SetStyleType(GetToolbar(), before->type, _mode);
  TakeBack(*before);
  for (const auto& agent : _manipAgents)
    if (agent) agent->RefreshHandles();
  return 1;
}

// ---- the end

unsigned char ZolQuickDimCmdExtNew::Condition_LineUp(void*)
{
  ZolMathPoint2D point;
  ZolIView_var view;
  const HRESULT result = _lineUpAgent->GetAmbiguityPointOnWorkingView(point, view);
  _lineUpAgent->InitializeAcquisition();
  const ZolIDrwDimDimension_var dimension = GetCurrentDimension();
  if (result != S_OK || !dimension) return 0;
  if (_now.system) {
    const ZolIDrwDimLineUp_var lineUp = _now.system;
    return lineUp && SUCCEEDED(lineUp->LineUp(&point));
  }
  // The first dimension of a system is no system yet.
  if (_mode != ZolDrwDimModeSingle && WorkWithTrueSystem()) return 0;
  ZolQelLineUpEngine engine;
  engine.AppendDimToAlign(GetDimensions());
  engine.SetReference(view, point);
  engine.AlignDim();
  ZolDrwQDimMoveServices::RefreshDimension(dimension);
  return 1;
}

ZolBaseUnknown_var ZolQuickDimCmdExtNew::CreateCoordDimension()
{
  const ZolAnn3D2DSelection& selection = GetStep(1).selection;
  ZolMathPoint2D point;
  ZolBaseUnknown_var element, dimension;
  GetStep(1).selection.Get2DGeometry()->GetPoint(point);
  selection.GetGeometry(element);
  const ZolIAnnFactory_var factory = _now.view;
  ZOL_CHECK_HANDLER(factory, return {});
  factory->CreateCoordDimension(point, element, _engine->GetPointInView(), 0, dimension);
  const ZolIDrwPropTBManager_var toolbar = GetToolbar();
  if (dimension && toolbar && toolbar->IsActive()) toolbar->ApplyTextProperties(dimension, 0, 1);
  return dimension;
}

unsigned char ZolQuickDimCmdExtNew::Action_CreateDim(void*)
{
  const std::vector<ZolIDrwDimDimension_var> dimensions = GetDimensions();
  // Newest first, which is also the order in which they are selected.
  std::vector<ZolBaseUnknown_var> made(dimensions.rbegin(), dimensions.rend());
  // A single picked point without a dimension gets a coordinate dimension, if that is allowed; a
  // point of a part is refused with an error.
  if (dimensions.empty() && GetNbSelection() == 1 && Virtual_CoordDimAutorized() &&
      GetStep(1).selection.Get2DType() == ZolAnn2DGeometry::Point) {
    if (GetStep(1).selection.GetType() == ZolAnnAnnotable::OfPart) {
      ZolDrwError::Raise("CoordDimensionOn3DNotYetSupported", "VelmoraCommandsErrorCatalog", 1);
      return 0;
    }
    made = {CreateCoordDimension()};
    if (!made.front()) return 0;
  }

  FinishDimensions();
  // The system is selected by default, also when there is no preference repository.
  int selectsSystem = 1;
  if (const auto* const session = ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession"))
    session->ReadPreference("DrwPrefDimSystemSel", &selectsSystem);
  if (_now.system && selectsSystem) made = {_now.system};
  ZolSktEditorToolbox::EmptySO();
  for (const ZolBaseUnknown_var& element : made) PutElemIntoCSO(element->GetImpl());
  return 1;
}

void ZolQuickDimCmdExtNew::FinishDimensions()
{
  if (!_isLineRelative)
    for (const ZolIDrwDimDimension_var& dimension : GetDimensions())
      if (const ZolIDrwDimDimensionLine_var line = ZolGetDimensionLine(dimension)) line->SetPositionMode(0);
  _now.partEnds.clear();  // no further one will be given
  DeleteUnusedPartPoints();
  // The points still kept are needed by the dimension, so they stay but are not printed.
  for (const ZolBaseUnknown_var& point : _now.partPoints)
    if (const ZolI2DProperties_var properties = point) properties->SetMode(ZolI2DProperties::NotPrinted);
  MergeSupportLineWithIntersectingPoints();
}

// Ends the temporary line at the two crossings. S_FALSE says that there was no line, which is no
// error; E_UNEXPECTED stands for a failed edition or an element that is no curve.
HRESULT ZolQuickDimCmdExtNew::MergeSupportLineWithIntersectingPoints()
{
  if (!_now.temporaryLine) return S_FALSE;
  const ZolSketchEdition edition(_now.view);
  const ZolI2DCurve_var line = _now.temporaryLine;
  ZOL_CHECK_TRUE(edition && line, return E_UNEXPECTED);
  line->SetStartPoint(ZolI2DPoint_var(_now.crossings[0]));
  line->SetEndPoint(ZolI2DPoint_var(_now.crossings[1]));
  return S_OK;
}
