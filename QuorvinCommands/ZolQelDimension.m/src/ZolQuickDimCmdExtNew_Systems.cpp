// Dimension systems that the new dimension joins, and how it follows the mouse.

#include "ZolDimAgentExt.h"
#include "ZolDrwQDimMoveServices.h"
#include "ZolIDrwDimDimensionMdl.h"
#include "ZolIDrwDimSystemMdl.h"
#include "ZolISpecObject.h"
#include "ZolQelPathElementAgent.h"
#include "ZolQuickDimCmdExtNew.h"
#include "ZolQuickDimSelectionEngineExt.h"

// ---- systems

int ZolQuickDimCmdExtNew::GetSystemType() const
{
  switch (_mode) {
    case ZolDrwDimModeChained: return 1;
    case ZolDrwDimModeStacked: return 2;
    case ZolDrwDimModeCumulated: return 3;
    default: return 0;
  }
}

static ZolIDrwDimSystem_var FindSystem(const ZolPathElement* path)
{
  return path ? path->FindElement(ZolIDrwDimSystem::ClassId()) : nullptr;
}

unsigned char ZolQuickDimCmdExtNew::Filter_System(ZolDialogAgent*, void*)
{
  const ZolIDrwDimSystem_var system = FindSystem(_systemAgent->GetValue());
  return system && !_now.system && _now.steps.empty() && system->GetSystemType() == GetSystemType();
}

/** Of its last angle. */
static bool IsSectorComplementary(const ZolIDrwDimSystem_var& system)
{
  ZolListValZolBaseUnknown_var dimensions;
  system->GetDimensions(dimensions);
  int sector = 0;
  if (dimensions.Size()) ZolIDrwDimDimension_var(dimensions[dimensions.Size()])->GetAngleSector(sector);
  return sector >= 4;
}

unsigned char ZolQuickDimCmdExtNew::Action_SystemToAddDim(void*)
{
  const ZolVar<ZolPathElement> path = _systemAgent->GetValue();
  const ZolIDrwDimSystem_var system = FindSystem(path);
  if (!system) return 0;
  _now.system = system;
  _now.isSystemPicked = true;
  _now.isSectorComplementary = IsSectorComplementary(system);
  SetCommandView(path->FindElement(ZolIView::ClassId()));
  ManipAgentSystem_Add();
  RefreshSDOAgents();
  _engine->SelectionEngineStyleForSelection();
  return KeepStep();
}

void ZolQuickDimCmdExtNew::ForgetGoneSystem()
{
  if (!_now.system || !_now.system->IsNull()) return;
  _now.system = nullptr;
  _now.isSystemPicked = false;
}

void ZolQuickDimCmdExtNew::ExplodeAndRemoveSystem(const ZolIDrwDimSystem_var& system)
{
  const ZolIDrwDimSystemMdl_var model = system;
  ZOL_ENSURE_HANDLER(model);
  ZOL_ENSURE_HANDLER(_now.view);
  if (system->IsNull()) return;  // it went with its last dimension
  model->Explode(0);
  _now.view->RemoveElement(system);
}

// ---- the mouse

void ZolQuickDimCmdExtNew::Action_ApplyMove()
{
  if (_engine->SelectionEngineMode() == ZolQuickDimSelectionEngineExt::PartialCurve) return;
  const bool hasControl = _engine->GetGeneralModifier() & ZolMouseEvent::Control;
  const bool hasShift = _engine->GetGeneralModifier() & ZolMouseEvent::Shift;
  const bool changesSector = _sketcherMode && hasControl && hasShift;
  const bool follows = changesSector || hasControl != (_sketcherMode != 0);
  const ZolIDrwDimDimension_var dimension = GetCurrentDimension();
  if (changesSector && dimension)
    ZolDrwQDimMoveServices::UpdateAngleSectorOnMove(dimension, _engine->GetPointInView());
  ShowHandles(!follows);
  if (follows)
    DimensionOrSystemMove(_engine->GetPointInSheet(), _engine, nullptr, hasShift && !changesSector);
}

void ZolQuickDimCmdExtNew::DimensionOrSystemMove(const ZolMathPoint2D& position, ZolCommand* command,
                                                 ZolNotification* event, bool isShiftHeld)
{
  typedef ZolDrwQDimMoveServices Services;
  ZolListValZolBaseUnknown_var inSystem;
  if (_now.system) _now.system->GetDimensions(inSystem);
  const ZolIDrwDimDimension_var last =
      inSystem.Size() ? ZolIDrwDimDimension_var(inSystem[inSystem.Size()]) : GetCurrentDimension();
  if (!last) return;
  const bool isOne = inSystem.Size() < 2 && IsOneDimension();
  if (isOne) FollowWithMeasuringMode(last);

  const auto drag = [&](ZolDimAgentExt* agent, const ZolIDrwDimDimension_var& dimension, bool snapsValue) {
    if (!agent || !dimension || dimension->IsNull()) return;
    const bool isOnGrid =
        Services::MustSnapDimOnGrid(_snapsOnGrid, dimension, command, event, isShiftHeld) == S_OK;
    const bool isBetween =
        snapsValue && Services::MustSnapBetweenSymbols(_snapsBetweenSymbols, dimension, command, event,
                                                       isShiftHeld) == S_OK;
    agent->DragLdc(ZolDrwDimMoveDimLine, position,
                   {.snapsOnGrid = isOnGrid, .snapsValue = isBetween, .movesAlone = isOne && _now.system});
  };
  if (_now.system && !isOne) return drag(_systemManipAgent, last, false);
  for (auto agent = _manipAgents.rbegin(); agent != _manipAgents.rend(); ++agent)
    if (*agent) drag(*agent, (*agent)->GetElement(), _manipAgents.size() == 1);
  if (!isOne) AlignOldCumulatedDimension(ZolDrwDimMode(_mode), GetDimensions());
}

/** From a line to something beside it, which is measured at right angles to the line wherever the mouse is. */
static bool IsFromLine(const ZolListPtrZolAnnSelection& measured)
{
  std::vector<ZolMathVector2D> lines;
  bool isWhole = false;  // not a chosen point of it
  for (ZolAnnSelection* const selection : measured) {
    ZolMathPoint2D start, end;
    if (FAILED(selection->Get2DGeometry()->GetLine(start, end))) continue;
    lines.push_back(end - start);
    isWhole |= !selection->GetAmbiguityPoint();
  }
  return measured.Size() == 2 && isWhole && lines.front().IsParallel(lines.back());
}

void ZolQuickDimCmdExtNew::FollowWithMeasuringMode(const ZolIDrwDimDimension_var& dimension)
{
  if (_now.chosenMode != ZolDrwDimMeasureProjected) return;
  const int former = _now.appliedMode;
  int mode = former;
  ZolDrwQDimMoveServices::ComputeAutoMeasuringMode(dimension, _engine->GetPointInView(), mode);
  switch (dimension->GetDimType()) {
    case ZolDrwDimRadiusCenter:
    case ZolDrwDimDiameterCenter:
    case ZolDrwDimFillet: mode = ZolDrwDimMeasureOnElement; break;
    case ZolDrwDimRadiusTangent:
    case ZolDrwDimDiameterTangent:
      if (mode == ZolDrwDimMeasureOnElement) mode = former;
      break;
    default:
      if (IsFromLine(FillSupportList())) mode = ZolDrwDimMeasureOnElement;
  }
  const ZolIDrwDimDimensionMdl_var model = dimension;
  if (mode == former || !model || FAILED(model->SetMeasuringMode(mode, 0, 0))) return;
  _now.appliedMode = mode;
  _now.savedMode = 0;
  if (_now.isValueTyped) Action_SetDrivingValue();  // it stays, wherever the dimension is put
}
