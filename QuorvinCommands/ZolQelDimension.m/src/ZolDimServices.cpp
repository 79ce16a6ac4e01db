/*
 * Creates the agents that let the user manipulate a dimension or a dimension system, and tells
 * whether an angle sector is reversed. For both kinds of agent the view supplies the context that
 * makes the object, and Build then connects it to the observable. What a dimension's agent offers
 * depends on the settings, while a system's agent has a fixed style.
 */
#include "ZolDimServices.h"

#include "ZolDimAgentExt.h"
#include "ZolDimensionParts.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIQelContextSpecific.h"
#include "ZolISpecObject.h"

typedef ZolDimAgentExt Agent;

/** What the settings offer beside the dimension itself. */
constexpr std::pair<const char*, std::uint64_t> Offers[] = {
    {"ORunMod", Agent::ChangeOverRuns},       {"BlankingMod", Agent::ChangeBlankings},
    {"BeforeMod", Agent::InsertTextBefore},   {"AfterMod", Agent::InsertTextAfter},
    {"MoveValueMod", Agent::MoveValue},       {"MoveDimLineMod", Agent::MoveDimLine},
    {"Move2dPartMod", Agent::Move2dPart},     {"MoveLeaderMod", Agent::MoveLeader},
    {"ChangeSymbolMod", Agent::ChangeSymbols}};

static std::uint64_t GetStyle(const ZolIDrwDimDimension_var& dimension)
{
  const ZolQelSettingsLocation location = ZolQelSettingsToolbox::GetSettingsLocation(dimension);
  // The grabs are there whatever the settings say. Each setting that is not 0 adds its handle to
  // the bits.
  std::uint64_t style = Agent::Grabs;
  for (const auto& [key, handle] : Offers) {
    int isOffered = 0;
    ZolQelSettingsToolbox::ReadIntSetting(location, key, isOffered);
    if (isOffered) style |= handle;
  }
  // The line of a system moves with the system.
  const ZolISpecObject_var feature = dimension;
  // This must follow the loop, since it takes away a bit that "MoveDimLineMod" may just have set.
  if (feature && ZolIDrwDimSystem_var(ZolTake(feature->GetFather()))) style &= ~Agent::MoveDimLine;
  return style;
}

// The context returns a plain command. If it is null or of another class, the cast gives null and
// so does this function, so callers of both Create functions must test the result.
static ZolDimAgentExt* Build(ZolCommand* made, const ZolIQelHandleObservable_var& observable)
{
  auto* const agent = dynamic_cast<ZolDimAgentExt*>(made);
  ZOL_CHECK_PTR(agent, return nullptr);
  agent->Build(observable);
  return agent;
}

ZolDimAgentExt* ZolDimServices::CreateDimManipulator(ZolPathElement* path,
                                                     const ZolBaseUnknown_var& dimension,
                                                     const ZolIQelHandleObservable_var& observable)
{
  const ZolIDrwDimDimension_var moved = dimension;
  ZOL_CHECK_HANDLER(moved, return nullptr);
  const ZolIQelContextSpecific_var context = ZolGetView(moved);
  ZOL_CHECK_HANDLER(context, return nullptr);
  return Build(context->CreateDimManipAgent(path, moved, GetStyle(moved), Agent::OnItsOwn), observable);
}

ZolDimAgentExt* ZolDimServices::CreateSystemManipulator(ZolPathElement* path,
                                                        const ZolIQelHandleObservable_var& observable)
{
  ZOL_CHECK_PTR(path, return nullptr);
  const ZolIDrwDimSystem_var system = path->GetLeafElement();
  ZOL_CHECK_HANDLER(system, return nullptr);
  const ZolIQelContextSpecific_var context = ZolGetView(system);
  ZOL_CHECK_HANDLER(context, return nullptr);
  // The settings are not read here, and no text, symbol, overrun or blanking handles are offered.
  constexpr std::uint64_t Style = Agent::DragDimLine | Agent::DragValue | Agent::Drag2dPart;
  return Build(context->CreateDimSystemManipAgent(path, system, Style, Agent::OnItsOwn), observable);
}

// A dimension that is not an angle gives S_FALSE, which SUCCEEDED accepts, so callers must also
// read the flag. It is set false first and stays so on each early return.
HRESULT ZolDimServices::IsAngleSectorReversed(const ZolBaseUnknown_var& dimension, bool& isReversed)
{
  isReversed = false;
  const ZolIDrwDimDimension_var angle = dimension;
  ZOL_CHECK_PTR(angle, return E_UNEXPECTED);
  if (angle->GetDimType() != ZolDrwDimAngle) return S_FALSE;
  int sector = -1;
  angle->GetAngleSector(sector);
  // The reversed sectors are 1 and 3 with their counterparts on the complementary side, 4 and 6.
  // For 0, 2, 5 and 7 the flag stays false.
  isReversed = sector == 1 || sector == 3 || sector == 4 || sector == 6;
  return S_OK;
}
