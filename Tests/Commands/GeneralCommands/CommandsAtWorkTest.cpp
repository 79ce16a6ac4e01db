// What a command may do with the sheet on which it works, and what is left of it when it has changed a locked view.

#include <stdexcept>

#include "TestCommand.h"
#include "ViewTest.h"
#include "Zol2DReps.h"
#include "ZolAfrUndoServices.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolISO.h"
#include "ZolManipulatorAgent.h"
#include "ZolOwned.h"
#include "ZolUndoRequest.h"
#include "ZolViewerDriver.h"
#include "ZolVisuHandle.h"

namespace {

// Runs small commands and direct changes on a drawing with two views and checks what is left of
// them. The first tests switch sheets in the middle of a command; the others lock `view` and
// expect a forbidden change to be taken back, while changes in `other` stand. `text` lies in the
// view that Lock locks, `free` in the other one. Most tests build a graph through
// TestCommand::Start, keep its agents in the fixture and drive it with Accept, which wraps the
// input in a turn of the engine. Results are read after the turn has closed.
class CommandsAtWork : public ViewTest {
protected:
  CommandsAtWork() : ViewTest({0, 0}, ZolMathPoint2D(200, 0)) {}
  // The commands are ended in the body of the destructor, while the members their closures use
  // still exist. The log is static and would otherwise carry over into the next test.
  ~CommandsAtWork() override
  {
    while (ZolEngine::GetActiveCommand()) ZolEngine::Escape();
    TestCommand::log.clear();
  }

  void Lock() { ZolDrawingDriver::SetViewState(view, 1, 0, 0); }
  static void Accept(ZolDialogAgent* agent)
  {
    const ZolEngine::Turn turn;
    agent->Accept();
  }
  static std::size_t CountMessages() { return ZolDlgDriver::Messages().size(); }

  const ZolIDrwText_var text = AddText(0, 0);
  const ZolIDrwText_var free = ZolIAnnBaseFactory_var(other)->CreateText(0, 0, "Free");
  ZolDialogAgent *agent = nullptr, *end = nullptr;
};

TEST_F(CommandsAtWork, LeadToAnotherSheetWheneverTheyAct)
{
  // FirstEntry belongs to entering state One, the other four to the way from One to Two.
  enum Place { FirstEntry, Condition, Action, Entry, Exit };
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  for (const Place place : {FirstEntry, Condition, Action, Entry, Exit}) {
    SCOPED_TRACE(place);
    // The round before has left the second sheet current.
    drawing->SetCurrentSheet(sheet);
    TestCommand::Start("Test", [&](TestCommand& command) {
      const auto leadIf = [&, place](Place here) {
        // Only the closure at the chosen place switches the sheet; the others just answer true and
        // let the command go on. It captures by value because `here` is gone when the graph calls
        // it.
        return [=, this] { return here != place || SUCCEEDED(drawing->SetCurrentSheet(second)); };
      };
      ZolDialogState* const one = command.GetInitialState("One");
      ZolDialogState* const two = command.AddDialogState("Two");
      one->AddDialogAgent(agent = command.Add(new ZolDialogAgent("Agent")));
      two->AddDialogAgent(command.Add(new ZolDialogAgent("Other")));
      one->SetEnterAction(command.Do(leadIf(FirstEntry)));
      one->SetLeaveAction(command.Do(leadIf(Exit)));
      two->SetEnterAction(command.Do(leadIf(Entry)));
      command.AddTransition(one, two, command.When(leadIf(Condition)), command.Do(leadIf(Action)));
    });
    Accept(agent);
    EXPECT_EQ("Two", GetState());
    EXPECT_TRUE(second->IsActiveSheet());
    ZolEngine::Escape();
  }
}

TEST_F(CommandsAtWork, ShowWhatTheyMakeOnItsSheetAlone)
{
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  drawing->SetCurrentSheet(sheet);
  ZolISO* const shown = ZolFrmEditor::GetCurrentEditor()->GetISO();
  shown->Show(text);
  // Three corners as pairs of x and y: (-2, -2), (2, -2) and (2, 2). The 3 passed below counts
  // corners, not numbers.
  const float corners[] = {-2, -2, 2, -2, 2, 2};
  const ZolOwned<ZolManipulatorAgent> handles = new ZolManipulatorAgent(text);
  handles->AddManipulator(
      new Zol2DVisuHandle(handles, "Grip", 0, 0, 0, new Zol2DPolygonRep(corners, 3, ZolFillOpaque),
                          Zol2DManipulator::InPlane),
      1);
  // Makes the sheet current before it looks, and answers for the text and for the handle
  // separately.
  const auto getSeen = [this](const ZolISheet_var& on) {
    drawing->SetCurrentSheet(on);
    return std::pair(!ZolViewerDriver::RecordsOf(text).empty(),
                     !ZolViewerDriver::RecordsOfHandle("Grip").empty());
  };
  EXPECT_EQ(std::pair(true, true), getSeen(sheet));
  EXPECT_EQ(std::pair(false, false), getSeen(second));
  // Coming back brings both into sight again without another call of Show.
  EXPECT_EQ(std::pair(true, true), getSeen(sheet));
  shown->Hide(text);
}

TEST_F(CommandsAtWork, ARefusedActionLeavesNothingShown)
{
  struct Command : TestCommand {
    using TestCommand::TestCommand;
    void BuildGraph() override
    {
      // Only `value` is remembered, so undo can restore it. `shown` stands for what is on the
      // screen and is derived from `value` by ShowWork.
      Remember(value);
      TestCommand::BuildGraph();
    }
    void HideWork() override { shown = 0; }
    void ShowWork() override { shown = value; }
    int value = 0, shown = 0;
  };
  Lock();
  auto* const started = TestCommand::Start<Command>("Test", [this](TestCommand& command) {
    ZolDialogState* const state = command.GetInitialState("One");
    state->AddDialogAgent(agent = command.Add(new ZolDialogAgent("Agent")));
    command.AddTransition(state, state, command.IsOutputSetCondition(agent), command.Do([this, &command] {
      auto& own = static_cast<Command&>(command);
      // Both numbers change together with the locked text, so the refusal has to reset the
      // command's own data as well as the drawing.
      own.value = own.shown = 5;
      return SUCCEEDED(text->SetPosition(5, 5));
    }));
  });
  Accept(agent);
  // Clears the messages at the end, so that each call can expect exactly one new message.
  const auto expectRefusal = [&] {
    EXPECT_EQ(0, text->GetPosition().GetX());
    EXPECT_EQ(0, started->value);
    EXPECT_EQ(0, started->shown);
    EXPECT_EQ(1u, CountMessages());
    ZolDlgDriver::ClearMessages();
  };
  expectRefusal();
  // The refusal must be the same whether or not the change has an undo step of its own. The inner
  // braces close the turn before the result is examined.
  for (const bool isStep : {false, true}) {  // a panel changes it without asking the command
    {
      const ZolEngine::Turn turn;
      if (isStep) ZolUndoCommand::Create("Move");
      started->value = started->shown = 7;
      text->SetPosition(7, 7);
    }
    expectRefusal();
  }
}

TEST_F(CommandsAtWork, AnActionThatWouldGoOnByItselfIsRefusedOnce)
{
  Lock();
  int count = 0;
  TestCommand::Start("Test", [&](TestCommand& command) {
    ZolDialogState* const state = command.GetInitialState("One");
    state->AddDialogAgent(agent = command.Add(new ZolDialogAgent("Agent")));
    // The action accepts its own agent and so meets its condition again. Unrefused it would run
    // nine times, where the counter stops it; the refusal must end it after the first run.
    command.AddTransition(state, state, command.IsLastModifiedAgentCondition(agent), command.Do([&] {
      text->SetPosition(5, 5);
      if (++count < 9) agent->Accept();
      return true;
    }));
  });
  Accept(agent);
  EXPECT_EQ(1, count);
  EXPECT_EQ(1u, CountMessages());
}

TEST_F(CommandsAtWork, WhatTheFormerOneDoesAtItsEndIsNotRefusedWithTheNextOne)
{
  // Changes the locked text as soon as it is activated and then asks for its own destruction, so
  // its work falls together with the end of the command before it.
  struct Command : TestCommand {
    explicit Command(ZolIDrwText_var text) : TestCommand("Second"), text(text) {}
    ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
    {
      text->SetPosition(5, 5);
      RequestDelayedDestruction();
      return ZolStatusChangeDone;
    }
    const ZolIDrwText_var text;
  };
  Lock();
  TestCommand::Start("First", [](TestCommand& command) {
    command.GetInitialState("One")->AddDialogAgent(command.Add(new ZolDialogAgent("Agent")));
  })->onCancel = [this] { free->SetPosition(9, 9); };
  TestCommand::Start<Command>(text);
  EXPECT_EQ(0, text->GetPosition().GetX());
  EXPECT_EQ(9, free->GetPosition().GetX());
}

TEST_F(CommandsAtWork, ARefusedEndLeavesNothingThatCannotBeRedone)
{
  Lock();
  TestCommand::Start("Test", [this](TestCommand& command) {
    ZolDialogState* const state = command.GetInitialState("One");
    state->AddDialogAgent(agent = command.Add(new ZolDialogAgent("Agent")));
    state->AddDialogAgent(end = command.Add(new ZolDialogAgent("End")));
    const auto moveTo = [&](double x) {
      // `x` is captured by value, since the parameter of moveTo no longer exists when the action
      // runs.
      return command.Do([this, x] { return SUCCEEDED(free->SetPosition(x, 0)); });
    };
    command.AddTransition(state, state, command.IsOutputSetCondition(agent), moveTo(1));
    command.AddTransition(state, nullptr, command.IsOutputSetCondition(end), moveTo(2));
  })->onCancel = [this] { text->SetPosition(5, 5); };
  // The first transition moves `free` to 1, and Undo turns that into a step that could be redone.
  // Accepting `end` then finishes the command, and the locked text is touched on the way out.
  Accept(agent);
  EXPECT_TRUE(ZolEngine::Undo());
  Accept(end);
  EXPECT_EQ(0, text->GetPosition().GetX());
  ZolListValZolUnicodeString titles;
  ZolEngine::GetRedoTitles(titles);
  // Whether a step remains is left open, but the list and Redo must agree: a title means that Redo
  // succeeds, an empty list that it does not.
  EXPECT_EQ(titles.Size() > 0, ZolEngine::Redo());
}

TEST_F(CommandsAtWork, AnExceptionOpensNoLockedView)
{
  Lock();
  try {
    // The exception destroys the turn while the stack unwinds, so the turn ends without reaching
    // the end of its block.
    const ZolEngine::Turn turn;
    text->SetPosition(7, 0);
    throw std::runtime_error("in the middle");
  } catch (const std::runtime_error&) {
  }
  // The text is examined after Idle, so the change need not be taken back during the unwinding
  // itself.
  ZolEngine::Idle();
  EXPECT_EQ(0, text->GetPosition().GetX());
}

TEST_F(CommandsAtWork, WhatIsTakenBackAtOnceIsNotRefused)
{
  Lock();
  {
    const ZolEngine::Turn turn;
    ZolUndoCommand::Create("Try");
    text->SetPosition(7, 0);
    // The move of the locked text is undone within the same turn, so nothing forbidden is left
    // when the turn closes and the move of `free` stands.
    ZolAfrExecuteUndo(0, 0);
    free->SetPosition(7, 0);
  }
  EXPECT_EQ(0u, CountMessages());
  EXPECT_EQ(7, free->GetPosition().GetX());
}

TEST_F(CommandsAtWork, WhatHangsOnAMovedElementFollowsInALockedView)
{
  const ZolIDrwLeader_var leader = AddLeader(text, {5, 1});
  // The leader belongs to the text in the locked view but points at `free` in the other. When
  // `free` rises by 30, the leader's end must rise by 30 too, without a message.
  leader->CreateAssociativePosition(free, nullptr, ZolAssOnElement);
  const double before = leader->GetPoint(1).GetY();
  Lock();
  {
    const ZolEngine::Turn turn;
    free->SetPosition(0, 30);
  }
  EXPECT_EQ(0u, CountMessages());
  EXPECT_EQ(before + 30, leader->GetPoint(1).GetY());
}

}  // namespace
