#include "ZolQelManageDimInSystemCmd.h"

#include <algorithm>
#include <cstdint>

#include "ZolAgentSet.h"
#include "ZolDftModelToolbox.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDimSystemDefinition.h"
#include "ZolDimensionParts.h"
#include "ZolDrwDimServices.h"
#include "ZolFrmEditor.h"
#include "ZolGiveUp.h"
#include "ZolIAnnFactory.h"
#include "ZolIDrwDimLineUp.h"
#include "ZolIDrwDimSystemMdl.h"
#include "ZolIQelContextSpecific.h"
#include "ZolPathElementAgent.h"
#include "ZolQelDimensionToolbox.h"
#include "ZolQeuEditorToolbox.h"

ZOL_REGISTER(ZolQelManageDimInSystemCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelManageDimInSystemCmd, void*);

ZolQelManageDimInSystemCmd::ZolQelManageDimInSystemCmd(void* argument)
    : ZolStateCommand(ClassName()),
      _mode(std::intptr_t(argument) == 1   ? Group
            : std::intptr_t(argument) == 2 ? Regroup
                                           : Ungroup)
{
  Need(_system);
  Remember(_dimensions);
  ZOL_CHECK_PTR(argument, RequestDelayedDestruction());
}

ZolStatusChangeRC ZolQelManageDimInSystemCmd::Cancel(ZolCommand*, ZolNotification*)
{
  _systemSwitch.ActivateSystemSwitch();
  return ZolStatusChangeDone;
}

ZolString ZolQelManageDimInSystemCmd::GetResourceFilename(int level) const
{
  static constexpr const char* Catalogs[] = {"ZolQelGroupDim", "ZolQelRegroupDim", "ZolQelUngroupDim"};
  return level > 0 ? ZolStateCommand::GetResourceFilename(level - 1) : ZolString(Catalogs[_mode]);
}

ZolString ZolQelManageDimInSystemCmd::GetResourceClass(int level) const
{
  return level > 0 ? ZolStateCommand::GetResourceClass(level - 1) : ZolString(ClassName());
}

int ZolQelManageDimInSystemCmd::IsOtherResourceFile(int level) const
{
  return level > 0 ? ZolStateCommand::IsOtherResourceFile(level - 1) : 1;
}

// ---- graph

void ZolQelManageDimInSystemCmd::BuildGraph()
{
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  ZOL_ENSURE_HANDLER(context);
  _mode == Regroup ? BuildGraphOfRegroup(*context) : BuildGraphOfOnePick(*context);
}

ZolPathElementAgent* ZolQelManageDimInSystemCmd::CreateAgent(ZolIQelContextSpecific& context,
                                                             const char* name, const char* type)
{
  return context.CreatePathElementAgent(name, 0, type, PicksOne | TakesSeveral);
}

void ZolQelManageDimInSystemCmd::CheckSelectionToGroup()
{
  ZolSO members;
  for (const ZolVar<ZolPathElement>& path : GetEditor()->GetCSO()->GetPaths())
    if (ZolIDrwDimDimension_var(path->GetLeafElement()) || ZolIDrwDimSystem_var(path->GetLeafElement()))
      members.AddElement(path);
  if (!ZolQelDimensionToolbox::AllowToGroup(&members)) return ZolGiveUp(this);
  if (!ZolDfuDSVToolbox::IsLocked(members.GetPaths().front()->GetLeafElement())) return;
  ZolDfuDSVToolbox::ShowLockPanel(1);
  RequestDelayedDestruction();
}

void ZolQelManageDimInSystemCmd::BuildGraphOfOnePick(ZolIQelContextSpecific& context)
{
  typedef ZolQelManageDimInSystemCmd Self;
  _dimensionsAndSystemsAgent =
      CreateAgent(context, "DimsAndSystemsSelAgent", ZolIDrwDimDimension::ClassName());
  ZOL_ENSURE_PTR(_dimensionsAndSystemsAgent);
  _dimensionsAndSystemsAgent->AddElementType(ZolIDrwDimSystem::ClassName());
  _dimensionsAndSystemsAgent->SetFilter(Filter(&Self::Filter_DimsAndSystems));
  AddCSOClient(_dimensionsAndSystemsAgent);
  if (_mode == Group) CheckSelectionToGroup();

  ZolDialogState* const state = GetInitialState("InitialState");
  state->AddDialogAgent(_dimensionsAndSystemsAgent);
  AddTransition(state, nullptr, IsOutputSetCondition(_dimensionsAndSystemsAgent),
                Action(_mode == Group ? ZolCommandMethod(&Self::Action_GroupDimensions)
                                     : &Self::Action_UngroupDimensions));
}

void ZolQelManageDimInSystemCmd::BuildGraphOfRegroup(ZolIQelContextSpecific& context)
{
  typedef ZolQelManageDimInSystemCmd Self;
  _dimensionAgent = CreateAgent(context, "DimSelAgent", ZolIDrwDimDimension::ClassName());
  _systemAgent = CreateAgent(context, "SystemSelAgent", ZolIDrwDimSystem::ClassName());
  ZOL_ENSURE_PTR(_dimensionAgent && _systemAgent);
  _dimensionAgent->SetFilter(Filter(&Self::Filter_DimensionsToAdd));
  _systemAgent->SetFilter(Filter(&Self::Filter_System));
  _agentSet = new ZolAgentSet("AgentSet", Highlights);
  _agentSet->AddAgent(_dimensionAgent);
  _agentSet->AddAgent(_systemAgent);
  AddCSOClient(_agentSet);

  ZolDialogState* const first = GetInitialState("InitialState");
  first->AddDialogAgent(_agentSet);
  ZolDialogState* const system = AddDialogState("SystemSelState");
  system->AddDialogAgent(_systemAgent);
  ZolDialogState* const dimensions = AddDialogState("DimSelState");
  dimensions->AddDialogAgent(_dimensionAgent);

  // The second pick is made among single dimensions.
  first->SetLeaveAction(Action(&Self::Action_DeactivateSystemSwitch));
  const auto storeDimensions = [this] { return Action(&Self::Action_StoreDimensions); };
  const auto storeSystem = [this] { return Action(&Self::Action_StoreSystem); };
  const auto add = [this] { return Action(&Self::Action_AddDimensionsToSystem); };
  ZolDiaCondition* const hasDimensions = IsOutputSetCondition(_dimensionAgent);
  ZolDiaCondition* const hasSystem = IsOutputSetCondition(_systemAgent);
  //            from        to          when           then
  AddTransition(first,      system,     hasDimensions, storeDimensions());
  AddTransition(first,      dimensions, hasSystem,     storeSystem());
  AddTransition(system,     nullptr,    hasSystem,     AndAction(storeSystem(), add()));
  AddTransition(dimensions, nullptr,    hasDimensions, AndAction(storeDimensions(), add()));
}

// ---- picks

static ZolIDrwDimSystem_var GetSystem(const ZolIDrwDimDimension_var& dimension)
{
  ZolIDrwDimSystem_var system;
  ZolDrwDimServices::DimensionInASystem(dimension, system);
  return system;
}

/** Those that can join the system. In a chain one may need another one before it. */
static std::vector<ZolIDrwDimDimension_var> FindJoining(std::vector<ZolIDrwDimDimension_var> dimensions,
                                                        const ZolIDrwDimSystem_var& system)
{
  ZolListValZolBaseUnknown_var accepted;
  std::vector<ZolIDrwDimDimension_var> joining;
  const auto joins = [&](const ZolIDrwDimDimension_var& dimension) {
    if (dimension->IsNull() || GetSystem(dimension) == system ||
        !ZolQelDimensionToolbox::IsValidCombination(dimension, system, accepted))
      return false;
    accepted.Append(dimension);
    joining.push_back(dimension);
    return true;
  };
  while (std::erase_if(dimensions, joins)) {
  }
  return joining;
}

static std::vector<ZolIDrwDimDimension_var> GetDimensions(const ZolSO* picked)
{
  std::vector<ZolIDrwDimDimension_var> dimensions;
  if (!picked) return dimensions;
  const auto add = [&](const ZolIDrwDimDimension_var& dimension) {
    if (dimension && !std::ranges::count(dimensions, dimension)) dimensions.push_back(dimension);
  };
  for (const ZolVar<ZolPathElement>& path : picked->GetPaths()) {
    ZolListValZolBaseUnknown_var members;
    if (const ZolIDrwDimSystem_var system = path->GetLeafElement()) system->GetDimensions(members);
    add(path->GetLeafElement());
    for (const ZolBaseUnknown_var& member : members) add(member);
  }
  return dimensions;
}

template <class Judge>
static bool Keep(ZolPathElementAgent* agent, const ZolSO& picked, Judge isWanted)
{
  ZolSO kept;
  for (const ZolVar<ZolPathElement>& path : picked.GetPaths())
    if (isWanted(*path)) kept.AddElement(path);
  if (kept.GetSize()) agent->SetListOfValues(&kept);
  return kept.GetSize() > 0;
}

unsigned char ZolQelManageDimInSystemCmd::Filter_DimsAndSystems(ZolDialogAgent*, ZolSO* picked)
{
  if (_mode == Group) return ZolQelDimensionToolbox::AllowToGroup(picked);
  return Keep(_dimensionsAndSystemsAgent, *picked, [](const ZolPathElement& path) {
    return ZolIDrwDimSystem_var(path.FindElement(ZolIDrwDimSystem::ClassId()));
  });
}

unsigned char ZolQelManageDimInSystemCmd::Filter_DimensionsToAdd(ZolDialogAgent*, ZolSO* picked)
{
  const Dimensions joining = _system ? FindJoining(GetDimensions(picked), _system) : Dimensions();
  return Keep(_dimensionAgent, *picked, [&](const ZolPathElement& path) {
    return _system ? std::ranges::count(joining, ZolIDrwDimDimension_var(path.GetLeafElement())) > 0
                   : ZolQelDimensionToolbox::AllowAddToASystem(&path);
  });
}

unsigned char ZolQelManageDimInSystemCmd::Filter_System(ZolDialogAgent*, ZolSO* picked)
{
  const auto paths = picked->GetPaths();
  if (paths.size() != 1 || !ZolQelDimensionToolbox::AllowAddToASystem(paths.front())) return 0;
  return _dimensions.empty() || !FindJoining(_dimensions, paths.front()->GetLeafElement()).empty();
}

void ZolQelManageDimInSystemCmd::Action_StoreDimensions()
{
  _dimensions = GetDimensions(_dimensionAgent->GetListOfValues());
}

unsigned char ZolQelManageDimInSystemCmd::Action_StoreSystem(void*)
{
  const ZolPathElement* const path = _systemAgent->GetValue();
  ZOL_CHECK_PTR(path, return 0);
  _system = path->GetLeafElement();
  return 1;
}

void ZolQelManageDimInSystemCmd::Action_DeactivateSystemSwitch() { _systemSwitch.DeactivateSystemSwitch(); }

void ZolQelManageDimInSystemCmd::ShowWork()
{
  if (_mode != Regroup) return;
  GetCurrentState() == GetInitialState() ? _systemSwitch.ActivateSystemSwitch()
                                         : _systemSwitch.DeactivateSystemSwitch();
}

// ---- systems

/** After dimensions have left a system, which goes with the last one. */
static HRESULT TidySystem(const ZolIDrwDimSystem_var& system)
{
  ZolListValZolBaseUnknown_var left;
  if (FAILED(system->GetDimensions(left))) return ZolDftModelToolbox::DeleteSpec(system);
  const ZolIDrwDimSystemMdl_var model = system;
  const ZolIDrwDimLineUp_var lineUp = system;
  ZOL_CHECK_HANDLER(model && lineUp, return E_UNEXPECTED);
  model->Move({0, 0}, 2, 1);
  lineUp->LineUp(nullptr);
  return S_OK;
}

static void TidyAlone(const ZolIDrwDimDimension_var& dimension)
{
  const int type = dimension->GetDimType();
  if (type == ZolDrwDimDistance || type == ZolDrwDimDistanceOffset) dimension->SetLineVector({0, 0});
}

/** Those that are in one. */
static void RemoveFromSystems(const std::vector<ZolIDrwDimDimension_var>& dimensions)
{
  std::vector<ZolIDrwDimSystem_var> former;
  for (const ZolIDrwDimDimension_var& dimension : dimensions) {
    const ZolIDrwDimSystem_var system = GetSystem(dimension);
    if (!system) continue;
    if (!std::ranges::count(former, system)) {
      former.push_back(system);
      ZolIDrwDimSystemMdl_var(system)->BeginMove();
    }
    ZOL_CHECK_TRUE(SUCCEEDED(system->RemoveDimension(dimension)), continue);
    TidyAlone(dimension);
  }
  for (const ZolIDrwDimSystem_var& system : former) {
    ZolIDrwDimSystemMdl_var(system)->EndMove();
    ZOL_CHECK_TRUE(SUCCEEDED(TidySystem(system)));
  }
}

static void AddToSystem(const std::vector<ZolIDrwDimDimension_var>& dimensions,
                        const ZolIDrwDimSystem_var& system)
{
  RemoveFromSystems(dimensions);
  const ZolIDrwDimSystemMdl_var model = system;
  model->BeginMove();
  for (const ZolIDrwDimDimension_var& dimension : dimensions)
    ZOL_CHECK_TRUE(SUCCEEDED(system->AddDimension(dimension, nullptr, 0, 0, 1)));
  model->EndMove();
  model->Update();
}

unsigned char ZolQelManageDimInSystemCmd::Action_GroupDimensions(void*)
{
  ZolListValZolBaseUnknown_var dimensions, ordered;
  for (const auto& dimension : GetDimensions(_dimensionsAndSystemsAgent->GetListOfValues()))
    dimensions.Append(dimension);
  int type = 0;
  ZolBaseUnknown_var reference;
  if (ZolQelDimensionToolbox::GiveInfoToCreateSystem(dimensions, ordered, type, reference) != S_OK)
    return ZolGiveUp(this, "NoSystem"), 0;

  const ZolIDrwDimDimension_var first = ordered[1];
  const ZolIAnnFactory_var factory = ZolGetView(first);
  ZOL_CHECK_HANDLER(factory, return 0);
  // It leaves its system only when there is a new one.
  const ZolIDrwDimSystem_var former = GetSystem(first);
  ZolIDrwDimSystem_var system;
  if (FAILED(factory->CreateDimensionSystem(first, ZolDimSystemDefinition(type), system))) return 0;
  if (former) TidyAlone(first), TidySystem(former);
  AddToSystem({ordered.begin() + 1, ordered.end()}, system);
  return 1;
}

void ZolQelManageDimInSystemCmd::Action_AddDimensionsToSystem()
{
  AddToSystem(FindJoining(_dimensions, _system), _system);
}

void ZolQelManageDimInSystemCmd::Action_UngroupDimensions()
{
  RemoveFromSystems(GetDimensions(_dimensionsAndSystemsAgent->GetListOfValues()));
}
