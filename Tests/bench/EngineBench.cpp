/*
 * Times two basic costs of the engine: a turn while a command waits with many agents that get no
 * input, and the filling and emptying of a selection. Each benchmark makes its own editor; the
 * first also makes it the current one and resets the engine at its end.
 */
#include <benchmark/benchmark.h>

#include "ZolAgentSet.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolPathElementAgent.h"
#include "ZolStateCommand.h"

namespace {

/** Waits with as many agents and transitions as a large command has. */
class WaitingCommand : public ZolStateCommand {
public:
  WaitingCommand() : ZolStateCommand("Waiting") {}
  void BuildGraph() override
  {
    auto* const set = new ZolAgentSet("Set", EveryMember);
    GetInitialState()->AddDialogAgent(set);
    for (int i = 0; i < 20; ++i) {
      auto* const agent = new ZolPathElementAgent("Agent");
      // Odd ones go into the set and even ones straight to the state, ten each; each has its own
      // transition.
      i % 2 ? set->AddAgent(agent) : GetInitialState()->AddDialogAgent(agent);
      AddTransition(GetInitialState(), nullptr, IsOutputSetCondition(agent));
    }
  }
};

void TurnThatDoesNothing(benchmark::State& state)
{
  const auto editor = ZolTake(new ZolFrmEditor);
  ZolFrmEditor::SetCurrentEditor(editor);
  new WaitingCommand;
  for (auto _ : state) ZolEngine::RunPending();
  ZolEngine::Reset();
}
BENCHMARK(TurnThatDoesNothing);

void SelectMany(benchmark::State& state)
{
  const auto editor = ZolTake(new ZolFrmEditor);
  const auto drawing = ZolTake(new ZolDialogState(nullptr, "")),
             view = ZolTake(new ZolDialogState(nullptr, ""));
  ZolSO elements;
  for (int i = 0; i < state.range(0); ++i) {
    const auto path = ZolTake(new ZolPathElement(drawing));
    path->AddChildElement(view);
    // An end of its own for each path, below the view they share.
    path->AddChildElement(ZolTake(new ZolDialogState(nullptr, "")));
    elements.AddElement(path);
  }
  for (auto _ : state) {
    editor->GetCSO()->AddSO(&elements);
    editor->GetCSO()->Empty();
  }
}
BENCHMARK(SelectMany)->Arg(100)->Arg(3000)->Unit(benchmark::kMillisecond);

}  // namespace
