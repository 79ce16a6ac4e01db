/*
 * Adapts the quick dimension command to drawings and gives it four specialised variants, for
 * angles, diameters, lengths and radii. The general command supplies style bits for the
 * manipulator and the selection engine, creates the agents with which the user adjusts a
 * dimension, and remembers the measuring mode between uses. A variant differs mainly by a constant
 * family record, which the shared family class reads to set the toolbar style, narrow the offered
 * dimension types and find its own remembered mode. The state of the dimension in progress is kept
 * in _now, which agent creation, point creation and the saving of the mode read.
 */
#include "ZolDrwQuickDimCmdAdapter.h"

#include "ZolDimAgentExt.h"
#include "ZolDimPartialCurveAgentExt.h"
#include "ZolDimensionParts.h"
#include "ZolDrwIntersectionToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIView.h"
#include "ZolQel3PtsAmbiguityAgent.h"
#include "ZolQelDimPathElementAgent.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQuickDimSelectionEngineExt.h"

ZOL_REGISTER(ZolDrwQuickDimCmdAdapter, Implementation, ZolQuickDimCmdExtNew, "ZolNull");
ZOL_REGISTER(ZolDrwDimFamilyCmd, Implementation, ZolDrwQuickDimCmdAdapter, "ZolNull");
ZOL_REGISTER(ZolDrwAngleDimCmdAdapter, Implementation, ZolDrwQuickDimCmdAdapter, "ZolNull");
ZOL_REGISTER(ZolDrwDiameterDimCmdAdapter, Implementation, ZolDrwQuickDimCmdAdapter, "ZolNull");
ZOL_REGISTER(ZolDrwLengthDistanceDimCmdAdapter, Implementation, ZolDrwQuickDimCmdAdapter, "ZolNull");
ZOL_REGISTER(ZolDrwRadiusDimCmdAdapter, Implementation, ZolDrwQuickDimCmdAdapter, "ZolNull");

typedef ZolDimAgentExt Agent;
typedef ZolQuickDimSelectionEngineExt Engine;
constexpr std::uint64_t DetectsCrossings = ZolQuickDimCmdExtNew::DetectsCrossings;

ZolDrwQuickDimCmdAdapter::ZolDrwQuickDimCmdAdapter(const ZolDrwDimMode* mode)
    : ZolQuickDimCmdExtNew("ZolDrwQuickDimCmdImpl", mode, ZolExclusiveCommand)
{
  _sketcherMode = 1;
}

// Adds bits to the style that the caller passes in and clears none. The family class overrides
// this without calling it, so a bit added here does not reach the specialised commands by this
// way.
void ZolDrwQuickDimCmdAdapter::Virtual_ManipAgentStyle(std::uint64_t& style)
{
  style |= DetectsCrossings | Agent::ChooseUserDirection | Agent::MeasurePart;
}

void ZolDrwQuickDimCmdAdapter::Virtual_SelEngineStyle(unsigned& style)
{
  style |= Engine::Points | Engine::Lines | Engine::Circles | Engine::Ellipses | Engine::Curves |
           Engine::PathObjects | Engine::ElementsInSpace;
}

// ---- how it is measured

int& ZolDrwQuickDimCmdAdapter::GetLastSwitch() const
{
  // Cumulated and stacked dimensions each have a memory of their own, and other modes share the
  // third. The result is a reference to the stored variable itself, because saving the mode
  // assigns through it.
  if (_mode == ZolDrwDimModeCumulated) return Default_LastCUMSelectedSwitch;
  if (_mode == ZolDrwDimModeStacked) return Default_LastSTASelectedSwitch;
  return Default_LastSelectedSwitch;
}

/** The mode by which a dimension is measured when the user has chosen none. */
static int GetApplied(int chosen) { return chosen ? chosen : ZolDrwDimMeasureOnElement; }

// Gives back two values because 0 means that the user has chosen nothing: chosen keeps that 0,
// while applied gets a mode that can be measured with. A remembered 0 thus yields chosen 0 and
// applied ZolDrwDimMeasureOnElement.
void ZolDrwQuickDimCmdAdapter::Virtual_InitMeasuringMode(int& chosen, int& applied)
{
  chosen = GetLastSwitch();
  applied = GetApplied(chosen);
}

// Stores the chosen mode, not the applied one, so that "nothing chosen" is still 0 at the next
// start and is not frozen into the default.
void ZolDrwQuickDimCmdAdapter::Virtual_SaveMeasuringMode() { GetLastSwitch() = _now.chosenMode; }

// ---- agents

unsigned char ZolDrwQuickDimCmdAdapter::Condition_WarningDlgBox(void*)
{
  return _warning.IsNeeded(_directionAgent.Get());
}

// The direction agent may be absent and is then passed over, but the selection engine is required.
// The agent goes first, and a failure there returns before the engine is touched.
HRESULT ZolDrwQuickDimCmdAdapter::SetSelectionScope(unsigned scope)
{
  if (_directionAgent)
    ZOL_CHECK_TRUE(SUCCEEDED(_directionAgent->SetSelectionScope(scope)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(_engine && SUCCEEDED(_engine->SetSelectionScope(scope)), return E_UNEXPECTED);
  return S_OK;
}

// The agent is made by the view that holds the dimension. The result is null if that view offers
// no context, or if the agent it creates is not a ZolDimAgentExt, so callers must test it.
ZolDimAgentExt* ZolDrwQuickDimCmdAdapter::ManipAgent_Create(const ZolIDrwDimDimension_var& dimension,
                                                            std::uint64_t style)
{
  const ZolIQelContextSpecific_var context = ZolGetView(dimension);
  ZOL_CHECK_HANDLER(context, return nullptr);
  // The role follows _now.system, so the system must be stored there before an agent is created
  // for one of its dimensions.
  const int role = _now.system ? Agent::InSystemCommand : Agent::InCommand;
  return dynamic_cast<Agent*>(context->CreateDimManipAgent(nullptr, dimension->GetImpl(), style, role));
}

// Works like ManipAgent_Create but for a whole system: it passes no style bits and has one fixed
// role.
ZolDimAgentExt* ZolDrwQuickDimCmdAdapter::ManipAgentSystem_Create(const ZolIDrwDimSystem_var& system)
{
  const ZolIQelContextSpecific_var context = ZolGetView(system);
  ZOL_CHECK_HANDLER(context, return nullptr);
  return dynamic_cast<Agent*>(
      context->CreateDimSystemManipAgent(nullptr, system->GetImpl(), 0, Agent::InCommand));
}

ZolQel3PtsAmbiguityAgent* ZolDrwQuickDimCmdAdapter::Create3PtsAmbiguityAgent()
{
  return new ZolQel3PtsAmbiguityAgent("_lineUpAgent", ZolQel3PtsAmbiguityAgent::Dimensions);
}

HRESULT ZolDrwQuickDimCmdAdapter::CreatePointOnCurve(ZolBaseUnknown_var& point)
{
  // Refuses to replace a point that the caller already holds, and needs the partial curve agent,
  // since both the place and the path come from it.
  if (point || !_partialCurveAgent) return E_FAIL;
  ZolMathPoint2D given, onCurve;
  _partialCurveAgent->GetPoint(given, onCurve);
  // Uses the place on the curve and drops the given one, so that the new point lies on the path it
  // is tied to.
  point = ZolDrwIntersectionToolbox::CreatePointOnCurve(_now.view, onCurve, _partialCurveAgent->GetPath());
  return point ? S_OK : E_FAIL;
}

// ---- selected when it is done

void ZolDrwQuickDimCmdAdapter::PutElemIntoCSO(ZolBaseUnknown* element)
{
  // Adds to the selected set and leaves its other members there. Null and dead elements are passed
  // over, so callers need not test first.
  if (element && !element->IsNull())
    ZolSktEditorToolbox::PutElemInSO(element, ZolQeuEditorToolbox::SelectedSet, ZolQeuEditorToolbox::Add);
}

// ---- the families

static const ZolDimFamily Angles = {
    .favouriteKey = "AngleDimCmd",
    .styleType = "AngleDimension",
    .types = {ZolDrwDimAngle},
    .manipulatorStyle = 0,
    .engineStyle = Engine::Lines | Engine::PathObjects | Engine::ElementsInSpace | Engine::TracksMouse,
    .lastSwitch = nullptr,
    .measuresProjected = false};

// The record holds the address of the remembered switch, not its value, so each diameter command
// reads and writes the same memory.
static const ZolDimFamily Diameters = {.favouriteKey = "DiameterDimCmd",
                                       .styleType = "DiameterDimension",
                                       .types = {ZolDrwDimDiameterCenter, ZolDrwDimDiameterTangent,
                                                 ZolDrwDimDiameterCylinder, ZolDrwDimDiameterEdge},
                                       .manipulatorStyle = DetectsCrossings | Agent::ChooseUserDirection,
                                       .engineStyle = Engine::Lines | Engine::Circles | Engine::Ellipses |
                                                      Engine::PathObjects | Engine::ElementsInSpace |
                                                      Engine::TracksMouse | Engine::RadiusOrDiameter,
                                       .lastSwitch = &Default_LastDIASelectedSwitch,
                                       .measuresProjected = false};

// The one family with measuresProjected set, which lets the chosen mode stay 0 when nothing is
// remembered. The order of the types matters, since the filter keeps it: a length comes before a
// distance.
static const ZolDimFamily Lengths = {
    .favouriteKey = "LengthDistanceDimCmd",
    .styleType = "DistanceLengthDimension",
    .types = {ZolDrwDimLength, ZolDrwDimDistance, ZolDrwDimDistanceOffset, ZolDrwDimMinimumDistance,
              ZolDrwDimLengthCurvilinear, ZolDrwDimLengthCircular},
    .manipulatorStyle =
        DetectsCrossings | Agent::ChooseLengthType | Agent::ChooseUserDirection | Agent::MeasurePart,
    .engineStyle = Engine::Points | Engine::Lines | Engine::Circles | Engine::Ellipses | Engine::Curves |
                   Engine::PathObjects | Engine::ElementsInSpace | Engine::TracksMouse,
    .lastSwitch = &Default_LastLENSelectedSwitch,
    .measuresProjected = true};

// Unlike the diameters, this family also accepts general curves and offers fillets.
static const ZolDimFamily Radii = {
    .favouriteKey = "RadiusDimCmd",
    .styleType = "RadiusDimension",
    .types = {ZolDrwDimRadiusCenter, ZolDrwDimRadiusTangent, ZolDrwDimRadiusCylinder, ZolDrwDimRadiusEdge,
              ZolDrwDimFillet},
    .manipulatorStyle = DetectsCrossings | Agent::ChooseRadiusType | Agent::ChooseUserDirection,
    .engineStyle = Engine::Lines | Engine::Circles | Engine::Ellipses | Engine::Curves | Engine::PathObjects |
                   Engine::ElementsInSpace | Engine::TracksMouse | Engine::RadiusOrDiameter,
    .lastSwitch = &Default_LastRADSelectedSwitch,
    .measuresProjected = false};

ZolDrwDimFamilyCmd::ZolDrwDimFamilyCmd(const ZolDrwDimMode* mode, const ZolDimFamily& family)
    : ZolDrwQuickDimCmdAdapter(mode), _family(family)
{
  _favouriteKey = family.favouriteKey;
}

ZolDrwAngleDimCmdAdapter::ZolDrwAngleDimCmdAdapter(const ZolDrwDimMode* mode)
    : ZolDrwDimFamilyCmd(mode, Angles)
{}
ZolDrwDiameterDimCmdAdapter::ZolDrwDiameterDimCmdAdapter(const ZolDrwDimMode* mode)
    : ZolDrwDimFamilyCmd(mode, Diameters)
{}
ZolDrwLengthDistanceDimCmdAdapter::ZolDrwLengthDistanceDimCmdAdapter(const ZolDrwDimMode* mode)
    : ZolDrwDimFamilyCmd(mode, Lengths)
{}
ZolDrwRadiusDimCmdAdapter::ZolDrwRadiusDimCmdAdapter(const ZolDrwDimMode* mode)
    : ZolDrwDimFamilyCmd(mode, Radii)
{}

// The base activation runs first and its result is returned unchanged. The style type is set
// afterwards, and an editor without a property toolbar merely skips that step.
ZolStatusChangeRC ZolDrwDimFamilyCmd::Activate(ZolCommand* from, ZolNotification* notification)
{
  const ZolStatusChangeRC result = ZolDrwQuickDimCmdAdapter::Activate(from, notification);
  if (const ZolIDrwPropTBManager_var toolbar = GetEditor()) toolbar->SetStyleType(_family.styleType, "", 1);
  return result;
}

ZolStatusChangeRC ZolDrwAngleDimCmdAdapter::Activate(ZolCommand* from, ZolNotification* notification)
{
  // Saved before the family activation, so that whatever runs in there already finds 0.
  SaveIntersDetect(0);
  return ZolDrwDimFamilyCmd::Activate(from, notification);
}

void ZolDrwDimFamilyCmd::Virtual_ManipAgentStyle(std::uint64_t& style)
{
  // Takes the choice of type away from the user, as the command itself fixes the family, and then
  // adds the family's own bits. Other incoming bits survive.
  style = (style & ~Agent::ChooseType) | _family.manipulatorStyle;
}

// Starts from the family's memory, or from the projected mode if it has none, as with angles. With
// a remembered 0, a length gets chosen 0 and applied ZolDrwDimMeasureOnElement, while a radius
// gets ZolDrwDimMeasureOnElement for both.
void ZolDrwDimFamilyCmd::Virtual_InitMeasuringMode(int& chosen, int& applied)
{
  const int last = _family.lastSwitch ? *_family.lastSwitch : ZolDrwDimMeasureProjected;
  applied = GetApplied(last);
  chosen = _family.measuresProjected ? last : applied;
}

void ZolDrwDimFamilyCmd::Virtual_SaveMeasuringMode()
{
  // Angles have no switch, so their mode is forgotten when the command ends.
  if (_family.lastSwitch) *_family.lastSwitch = _now.chosenMode;
}

// Keeps the offered types that belong to the family, in the family's order and not in the incoming
// one. For the length command, an offer of distance and length becomes length and distance with
// chosen 1. An offer of only an angle leaves an empty list and chosen -1.
void ZolDrwDimFamilyCmd::Virtual_FilterDimensionDefinition(ZolRawCollint& types, int& chosen)
{
  ZolRawCollint kept;
  for (const int type : _family.types)
    if (types.Locate(type)) kept.Append(type);
  types = kept;
  chosen = types.Size() ? 1 : -1;
}
