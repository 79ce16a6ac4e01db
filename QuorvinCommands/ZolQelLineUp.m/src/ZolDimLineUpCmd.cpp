/*
 * Gathers the selected dimensions and systems, lays the systems out again and hands the dimensions
 * to an engine that the derived command has set up. A derived command gets its first state from
 * CreateSelectionState and guards the way out of it with Condition_SelectDim, which fills the
 * lists that LineUp then works through. Cancel puts the picked paths back into the selection of
 * the editor.
 */
#include "ZolDimLineUpCmd.h"

#include "ZolChangeablePaths.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwDimLineUp.h"
#include "ZolIDrwStackedDimSystem.h"
#include "ZolPathElementAgent.h"
#include "ZolQelLineUpEngine.h"

ZolDimLineUpCmd::ZolDimLineUpCmd(const ZolString& name) : ZolStateCommand(name)
{
  Remember(_dimensions, _systems, _selected);
}

ZolStatusChangeRC ZolDimLineUpCmd::Cancel(ZolCommand*, ZolNotification*)
{
  if (_selected.empty()) return ZolStatusChangeDone;
  ZOL_CHECK_PTR(GetEditor(), return ZolStatusChangeFailed);
  ZolSO selected;
  for (const ZolVar<ZolPathElement>& path : _selected)
    if (!path->IsNull()) selected.AddElement(path);
  GetEditor()->GetCSO()->AddSO(&selected);
  return ZolStatusChangeDone;
}

// ---- what is lined up

ZolDialogState* ZolDimLineUpCmd::CreateSelectionState(const char* agentName)
{
  _agent = new ZolPathElementAgent(agentName, ZolIDrwDimDimension::ClassName(), PicksOne | TakesSeveral);
  _agent->AddElementType(ZolIDrwDimSystem::ClassName());
  AddCSOClient(_agent);
  ZolDialogState* const state = GetInitialState("waitForDimState");
  state->AddDialogAgent(_agent);
  return state;
}

unsigned char ZolDimLineUpCmd::Condition_SelectDim(void*)
{
  if (!_agent->IsOutputSet()) return 0;
  _dimensions.clear();
  _systems.clear();
  // Holds the paths as they were picked, while the two lists below take just those that
  // ZolGetChangeablePaths returns. Cancel thus restores the whole selection, even what could not
  // be lined up.
  _selected = _agent->GetListOfValues()->GetPaths();
  for (const ZolVar<ZolPathElement>& path : ZolGetChangeablePaths(*_agent->GetListOfValues()))
    if (const ZolIDrwDimDimension_var dimension = path->GetLeafElement())
      _dimensions.push_back(dimension);
    else if (const ZolIDrwDimSystem_var system = path->GetLeafElement())
      _systems.push_back(system);
  return !_dimensions.empty() || !_systems.empty();
}

// ---- systems

static void TidySystem(const ZolIDrwDimSystem_var& system, unsigned style, std::optional<bool> addsFunnels)
{
  enum { Stacked = 2, Cumulated = 3 };
  const ZolIDrwDimLineUp_var lineUp = system;
  if (!lineUp) return;
  lineUp->LineUp(nullptr);
  if (const ZolIDrwStackedDimSystem_var stack = system) {
    int mode = 1;
    stack->GetStackMode(mode);
    // A mode that is read as 2 is set to 1 and back to 2, so the system ends in the mode it had.
    // In mode 1 there is nothing to switch.
    if (mode != 1) stack->SetStackMode(1), stack->SetStackMode(mode);  // which lays it out once
  }
  if (addsFunnels) lineUp->SetAutoFunnel(*addsFunnels);
  const int type = system->GetSystemType();
  if ((type == Stacked && (style & ZolQelLineUpEngine::StacksInSystems)) ||
      (type == Cumulated && (style & ZolQelLineUpEngine::CumulatesInSystems)))
    system->AlignValues();
}

unsigned char ZolDimLineUpCmd::LineUp(ZolQelLineUpEngine& engine, unsigned style,
                                      std::optional<bool> addsFunnels)
{
  for (const ZolIDrwDimSystem_var& system : _systems)
    if (!system->IsNull()) TidySystem(system, style, addsFunnels);
  std::vector<ZolIDrwDimDimension_var> dimensions;
  for (const ZolIDrwDimDimension_var& dimension : _dimensions)
    if (!dimension->IsNull()) dimensions.push_back(dimension);
  engine.SetStyle(style);
  engine.AppendDimToAlign(dimensions);
  engine.AlignDim();
  // Not the result of AlignDim, which is false without dimensions: a selection of systems alone is
  // a success too.
  return 1;
}
