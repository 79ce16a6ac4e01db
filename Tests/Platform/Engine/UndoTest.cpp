/*
 * Checks how changes to test elements become undo steps, and what undo, redo and the end of a
 * command do with those steps. A typical test starts a command that waits for clicks, changes
 * elements through clicks or inside a user turn, and then compares element values, step titles and
 * the command's current state. Changes made in a turn stay open until a transition, a created
 * name, the end of a drag or the start of a command puts them into a step. Ending a command merges
 * its unnamed steps, while a command that asks for undo at its end has its work taken back.
 */
#include "EngineTest.h"
#include "ZolAfrUndoServices.h"
#include "ZolUndoRequest.h"
#include "ZolUserTurn.h"

namespace {

// Starts the click-driven command that most tests share and keeps pointers to its agents and
// second state. Every call of WaitForClicks overwrites these pointers, so a test with two commands
// must save what it needs from the first one.
class UndoTest : public EngineTest {
protected:
  /** Waits for clicks, each of which runs `act`. */
  TestCommand* WaitForClicks(const char* name, std::function<void()> act,
                             ZolCommandMode mode = ZolExclusiveCommand)
  {
    // The first click leads from First to Second and later clicks loop on Second, so each click is
    // a transition that runs act. The other two agents sit in First without a transition of their
    // own; tests accept them by program.
    return Start(
        name,
        [this, act](TestCommand& command) {
          pick = command.Add(new ZolIndicationAgent("Pick"));
          free = command.Add(new ZolDialogAgent("Free"));
          quiet = command.Add(new ZolDialogAgent("Quiet", ZolDialogAgent::NoUndoStep));
          ZolDialogState* const state = command.GetInitialState("First");
          // The cast gives the braced list a single element type; without it the mix of pointer
          // types could not be deduced.
          for (ZolDialogAgent* agent : {(ZolDialogAgent*)pick, free, quiet}) state->AddDialogAgent(agent);
          second = command.AddDialogState("Second");
          second->AddDialogAgent(pick);
          // The comma discards what act leaves and reports success to the transition.
          const auto doIt = [act] { return act(), true; };
          command.AddTransition(state, second, command.IsOutputSetCondition(pick), command.Do(doIt));
          command.AddTransition(second, second, command.IsOutputSetCondition(pick), command.Do(doIt));
        },
        mode);
  }
  // Runs act as one action of the user. The turn object lives until act has returned, so whatever
  // its end does to open changes comes after the last of them. The mouse argument tells whether
  // the turn follows a moving mouse or ends a drag.
  static void InTurn(std::function<void()> act, int mouse = 0)
  {
    const ZolUserTurn turn(mouse);
    act();
  }

  ZolIndicationAgent* pick = nullptr;
  ZolDialogAgent *free = nullptr, *quiet = nullptr;
  ZolDialogState* second = nullptr;
};

TEST_F(UndoTest, RecordsOnlyWhatHappensInATurn)
{
  // Set outside a turn, the 1 is not recorded. It becomes the base value that undo returns to, not
  // something undo can remove.
  a->Set(1);
  EXPECT_FALSE(ZolEngine::Undo());
  InTurn([&] { a->Set(2); });
  EXPECT_EQ(Lines{"Modification"}, GetUndoTitles()) << "open, without a step, but the next to be undone";
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(1, a->value);
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(2, a->value);
  // Takes the 2 back once more, after which the history is empty and the next undo must report
  // false.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(ZolEngine::Undo());
}

TEST_F(UndoTest, StepsByTheirOrigin)
{
  const auto change = [this] { a->Set(a->value + 1); };
  struct Case {
    const char* what;
    std::function<void()> act;
    Lines titles;
  };
  // Titles are listed newest first, as the case with two names shows. An empty list means no
  // titled step under the active command; the change may still be open and undoable.
  const std::vector<Case> cases{
      {"a transition that changes something", [&] { viewer.Click(); }, {"Test"}},
      {"one under its agent's title", [&] { pick->SetUndoTitle("Pick"), viewer.Click(); }, {"Pick"}},
      {"two", [&] { viewer.Click(), viewer.Click(); }, {"Test", "Test"}},
      {"open changes", [&] { InTurn(change); }, {}},
      {"an agent accepted by program", [&] { InTurn([&] { change(), free->Accept(); }); }, {"Test"}},
      {"one that makes no step", [&] { InTurn([&] { change(), quiet->Accept(); }); }, {}},
      {"one accepted without any change", [&] { InTurn([&] { free->Accept(); }); }, {}},
      {"one accepted while the mouse moves", [&] { InTurn([&] { change(), free->Accept(); }, 1); }, {}},
      {"a name", [&] { InTurn([&] { change(), ZolUndoCommand::Create("Named"), change(); }); }, {"Named"}},
      {"a name for nothing", [&] { InTurn([] { ZolUndoCommand::Create("Named"); }); }, {}},
      {"two names",
       [&] { InTurn([&] { change(), ZolUndoCommand::Create("A"), change(), ZolUndoCommand::Create("B"); }); },
       {"B", "A"}},
      {"a local undo",
       [&] {
         InTurn([&] {
           change(), static_cast<TestCommand*>(ZolEngine::GetActiveCommand())->AddLocalUndo(nullptr, "Local");
         });
       },
       {"Local"}},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.what);
    // Drops the command and history of the case before, so that the titles compared below come
    // from this case alone.
    ZolEngine::Reset();
    a->value = 0;
    WaitForClicks("Test", change);
    c.act();
    EXPECT_EQ(c.titles, GetUndoTitles());
    // Undoes until nothing is left. Reaching 0 even in the cases without titles shows that open
    // changes were recorded too.
    while (ZolEngine::Undo())
      ;
    EXPECT_EQ(0, a->value);
  }
}

TEST_F(UndoTest, ANamedStepTakesTheTransitionOfItsTurn)
{
  TestCommand* const command = WaitForClicks("Test", [&] {
    a->Set(1);
    // The name comes between two changes of one transition. The change to b that follows it must
    // still join the same step, or one undo would leave b at 1.
    ZolUndoCommand::Create("Named");
    b->Set(1);
  });
  viewer.Click();
  EXPECT_EQ(Lines{"Named"}, GetUndoTitles()) << "one action of the user, one undo";
  ZolEngine::Undo();
  EXPECT_EQ(0, a->value + b->value);
  // The undo also moves the command back to the state before the click, and the redo below brings
  // it to Second again.
  EXPECT_EQ("First", std::string(command->GetCurrentState()->GetResourceID()));
  ZolEngine::Redo();
  EXPECT_EQ(2, a->value + b->value);
  EXPECT_EQ(second, command->GetCurrentState());
}

TEST_F(UndoTest, OwnStepsMergeWhenTheirCommandEndsNamedOnesStay)
{
  int clicks = 0;
  TestCommand* const command = WaitForClicks("Test", [&] {
    a->Set(++clicks);
    // The third of five clicks gets a name of its own, which splits the command's unnamed steps
    // into two on either side.
    if (clicks == 3) ZolUndoCommand::Create("Named");
  });
  command->SetUndoTitle("Edition");
  for (int i = 0; i < 5; ++i) viewer.Click();
  EXPECT_EQ((Lines{"Edition", "Edition", "Named", "Edition", "Edition"}), GetUndoTitles());
  ZolEngine::Undo();
  EXPECT_EQ(Lines{"Edition"}, GetRedoTitles());
  ZolEngine::Escape();
  // The undo took a from 5 to 4. At the end, clicks 1 and 2 merge into one step, the named click 3
  // stays, and click 4 remains alone above it.
  EXPECT_EQ((Lines{"Edition", "Named", "Edition"}), GetUndoTitles());
  EXPECT_EQ(Lines(), GetRedoTitles()) << "the command that could redo it is gone";
  // Undo passes through 3 and 2 straight to 0, because the lowest step now holds both of the first
  // two clicks. The redo loop below retraces the same three steps.
  for (int expected : {3, 2, 0}) {
    ZolEngine::Undo();
    EXPECT_EQ(expected, a->value);
  }
  for (int expected : {2, 3, 4}) {
    ZolEngine::Redo();
    EXPECT_EQ(expected, a->value);
  }
}

TEST_F(UndoTest, AtTheEndOfACommandAllThatItDidIsTakenBack)
{
  // Made without a command, this change is sealed as Modification when the next command starts,
  // which is why it shows up below the step of that command.
  InTurn([&] { a->Set(1); });
  WaitForClicks("Below", [&] { a->Set(2); });
  viewer.Click();
  InTurn([&] { b->Set(1); });  // open when the next one starts
  EXPECT_EQ((Lines{"Below", "Modification"}), GetUndoTitles());

  TestCommand* const command = WaitForClicks(
      "Above", [&] { a->Set(a->value + 10), ZolUndoCommand::Create("Named"); }, ZolSharedCommand);
  // The clicks bring a from 2 to 12 and 22 in two named steps. Names keep steps when a command
  // ends normally, but not when it asks for undo at its end.
  viewer.Click(), viewer.Click();
  InTurn([&] { b->Set(20); });
  // The 99 is set during the cancellation itself and must be taken back with the rest, so a
  // returns to 2 and not to 22 or 99.
  command->onCancel = [&] { a->Set(99), command->ExecuteUndoAtEnd(); };
  ZolEngine::Escape();
  EXPECT_EQ(2, a->value);
  EXPECT_EQ(1, b->value);
  EXPECT_EQ((Lines{"Below", "Modification"}), GetUndoTitles());
  EXPECT_FALSE(ZolEngine::Redo());
  ZolEngine::Undo();
  EXPECT_EQ(1, a->value);
  EXPECT_EQ(0, b->value) << "what was open belongs to the active command's step again";
}

TEST_F(UndoTest, WhatTheApplicationHasChangedMeanwhileStays)
{
  const auto made = ZolTake(new TestElement), both = ZolTake(new TestElement);
  // The element starts as deleted, and the first click clears this as if the command had created
  // it.
  made->deleted = 1;
  TestCommand* const command = WaitForClicks("Test", [&] {
    a->Set(a->value + 1);
    both->Set(1), both->Add(1);
    // The exchange returns 1 on the first click and 0 afterwards, so the creation is recorded
    // once, with one function that restores the deleted mark and one that clears it.
    if (!std::exchange(made->deleted, 0)) return;
    ZolJournal::Record(
        made, [made] { made->deleted = 1; }, [made] { made->deleted = 0; });
  });
  viewer.Click();
  {
    const ZolEngine::Turn turn;
    // The application writes to elements the command has touched as well as to b, which it has
    // not. The step gets a name, so it stands apart from the command's steps on both sides.
    for (TestElement* element : std::initializer_list<TestElement*>{a, b, both, made}) element->Set(5);
    both->Add(5);
    ZolUndoCommand::Create("Application");
  }
  viewer.Click();
  command->onCancel = [&] { a->Set(99), command->ExecuteUndoAtEnd(); };
  // The second click had set a to 6 and the cancellation to 99; a must come back to the
  // application's 5, not to the 0 from before the command.
  ZolEngine::Escape();
  EXPECT_EQ(5, a->value) << "the command's changes are gone";
  EXPECT_EQ(5, b->value);
  EXPECT_EQ(std::pair(0, std::size_t(0)), std::pair(both->value, both->items.size()))
      << "nobody can tell whose it is";
  EXPECT_EQ(0, made->value) << "only the command had made it";
  EXPECT_EQ(Lines{"Application"}, GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(0, a->value);
  EXPECT_EQ(0, b->value);
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(5, a->value);
  EXPECT_EQ(5, b->value);
}

TEST_F(UndoTest, WhatTheUserHasDoneInThePanelOfACommandBelowStays)
{
  TestCommand* const below = WaitForClicks("Below", [&] { b->Set(b->value + 1); });
  // Saved now, because starting the second command makes pick point to that command's agent.
  ZolDialogAgent* const button = pick;
  InTurn([&] { b->Set(5); });  // open when the next one starts
  TestCommand* const above = WaitForClicks(
      "Above", [&] { a->Set(a->value + 1); }, ZolSharedCommand);
  above->onCancel = [&] { above->ExecuteUndoAtEnd(); };
  viewer.Click();
  InTurn([&] { a->Set(9); }, ZolEngine::Moves);  // follows the mouse
  // Accepts the agent of the suspended command, whose transition raises b from 5 to 6 while the
  // other command is active. This step must survive the cancellation of the command above.
  InTurn([&] { button->Accept(); });
  viewer.Click();
  ZolEngine::Escape();
  EXPECT_EQ(0, a->value);
  EXPECT_EQ(6, b->value);
  EXPECT_EQ(Lines{"Below"}, GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  // One undo goes from 6 to 0, since the step of the lower command also holds the 5 that was open
  // before.
  EXPECT_EQ(0, b->value);
  EXPECT_EQ("First", std::string(below->GetCurrentState()->GetResourceID()));
}

TEST_F(UndoTest, WhatIsAsItWasBeforeLeavesNoStep)
{
  {
    const ZolEngine::Turn turn;
    // Both writes fall into one turn and end at the old value, so there is no open change left and
    // the name below creates no step.
    a->Set(5), a->Set(0);
    EXPECT_FALSE(ZolJournal::HasOpenChanges());
    ZolUndoCommand::Create("Nothing");
  }
  WaitForClicks("Test", [&] { a->Set(!a->value); });
  // The clicks turn a from 0 to 1 and back. Each one keeps its step while the command runs; merged
  // at the end they amount to nothing and vanish.
  viewer.Click(), viewer.Click();
  EXPECT_EQ((Lines{"Test", "Test"}), GetUndoTitles());
  ZolEngine::Escape();
  EXPECT_EQ(Lines{}, GetUndoTitles());
}

TEST_F(UndoTest, WhatALaterStepTakesBackKeepsItsOwnStep)
{
  WaitForClicks("Test", [&] { a->Set(!a->value); });
  viewer.Click();
  {
    const ZolEngine::Turn turn;
    b->Set(1);
    // This step lies between the two clicks and keeps them from being merged. Although they cancel
    // each other, both stay, and undoing passes a = 1, 1 and 0.
    ZolUndoCommand::Create("Application");
  }
  viewer.Click();
  ZolEngine::Escape();
  EXPECT_EQ((Lines{"Test", "Application", "Test"}), GetUndoTitles());
  for (const int expected : {1, 1, 0}) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(expected, a->value);
  }
}

TEST_F(UndoTest, ACommandThatLeavesNothingTakesNoRedoAway)
{
  const auto change = [&] {
    const ZolEngine::Turn turn;
    b->Set(b->value + 1);
    ZolUndoCommand::Create("Before");
  };
  change(), change();
  // Leaves b at 1 with one step to redo. That redo must outlast the commands below, which end
  // without a lasting change.
  ZolEngine::Undo();
  for (const bool isTakenBack : {true, false}) {
    SCOPED_TRACE(isTakenBack);
    TestCommand* const command = WaitForClicks("Test", [&] { a->Set(!a->value); });
    // One round takes the command's work back explicitly; the other lets its two clicks cancel
    // each other on merging. Both must give the same result.
    command->onCancel = [=] { isTakenBack ? command->ExecuteUndoAtEnd() : void(); };
    viewer.Click(), viewer.Click();
    // While the command still has steps, the older redo is held back; it is available again once
    // the command has ended.
    EXPECT_FALSE(ZolEngine::Redo());
    ZolEngine::Escape();
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(2, b->value);
    // Brings b from 2 back to 1, so that the second round starts like the first.
    ZolEngine::Undo();
  }

  // Nor what the user has undone meanwhile.
  WaitForClicks("Test", [&] { a->Set(!a->value); });
  viewer.Click();
  // The first undo takes the click back, the second goes on to the step from before the command,
  // so b falls to 0 and two steps are waiting for redo.
  ZolEngine::Undo(), ZolEngine::Undo();
  EXPECT_EQ(0, b->value);
  viewer.Click(), viewer.Click();
  EXPECT_EQ(Lines(), GetRedoTitles());
  ZolEngine::Escape();
  EXPECT_EQ((Lines{"Before", "Before"}), GetRedoTitles());
  for (const int expected : {1, 2}) {
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(std::pair(0, expected), std::pair(a->value, b->value));
  }
}

TEST_F(UndoTest, WhatLiesBelowANewStepCannotBeRedoneWhenItsCommandHasMergedIt)
{
  WaitForClicks("Test", [&] { a->Set(a->value + 1); });
  viewer.Click();
  InTurn([&] { b->Set(1), ZolUndoCommand::Create("Named"); });
  // The named step lay between the two clicks. After the clicks merge into one step there is no
  // place left where it could be redone, so it is lost.
  ZolEngine::Undo();
  viewer.Click();
  ZolEngine::Escape();
  EXPECT_EQ(Lines{"Test"}, GetUndoTitles());
  EXPECT_FALSE(ZolEngine::Redo());
  EXPECT_EQ(0, b->value);
}

TEST_F(UndoTest, OlderStepsThatWereUndoneInACommandComeBackInTheirOrder)
{
  for (const int value : {1, 2}) InTurn([&] { b->Set(value), ZolUndoCommand::Create("Before"); });
  ZolEngine::Undo();
  WaitForClicks("Test", [&] { a->Set(1); });
  // Undone inside the command, this older step brings b from 1 to 0 and joins the one undone
  // before it.
  ZolEngine::Undo();
  viewer.Click();
  // Takes back the click as well. Its redo goes with the command, so the redos below bring b to 1
  // and 2 while a stays 0.
  ZolEngine::Undo();
  ZolEngine::Escape();
  for (const int expected : {1, 2}) {
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(std::pair(0, expected), std::pair(a->value, b->value));
  }
}

TEST_F(UndoTest, WhatWasUndoneBetweenStepsThatCancelEachOtherDoesNotComeBack)
{
  WaitForClicks("Test", [&] { a->Set(!a->value); });
  viewer.Click();
  // This step leads a from 1 to 5. The 1 came from the first click and is gone once both clicks
  // cancel out, so a redo would start from a value that no longer exists.
  InTurn([&] { a->Set(5), ZolUndoCommand::Create("Named"); });
  ZolEngine::Undo();
  viewer.Click();
  ZolEngine::Escape();
  EXPECT_EQ(Lines(), GetUndoTitles());
  EXPECT_FALSE(ZolEngine::Redo()) << "it changed what is not there now";
  EXPECT_EQ(0, a->value);
}

TEST_F(UndoTest, TheStepsOfTheApplicationKeepTheirOrderAndNames)
{
  const auto change = [](TestElement* element, int value, const char* title) {
    const ZolEngine::Turn turn;
    element->Set(value);
    if (*title) ZolUndoCommand::Create(title);
  };
  TestCommand* const command = WaitForClicks("Test", [&] { a->Set(7); });
  command->onCancel = [&] { command->ExecuteUndoAtEnd(); };
  change(b, 1, "");
  viewer.Click();  // its step takes what is open
  // Follows the click in a step of its own, so it survives when the command is given up; the
  // change to 3 after it stays open.
  change(b, 2, "Application");
  change(b, 3, "");
  ZolEngine::Escape();
  EXPECT_EQ(0, a->value);
  EXPECT_EQ((Lines{"Modification", "Application"}), GetUndoTitles())
      << "none has the title of what was given up";
  // The Application step leads from 2 directly to 0: the earlier 1 had been in the click's step,
  // and it must not be lost or left over when that step goes.
  for (const int expected : {3, 2, 0}) {
    EXPECT_EQ(expected, b->value);
    EXPECT_EQ(expected > 0, ZolEngine::Undo());
  }
}

TEST_F(UndoTest, WhatWasUndoneInACommandThatIsGivenUpDoesNotComeBack)
{
  TestCommand* const command =
      WaitForClicks("Test", [&] { a->Set(a->value + 1), ZolUndoCommand::Create("Named"); });
  viewer.Click(), viewer.Click();
  ZolEngine::Undo();
  // Even a step named during the cancellation is taken back, together with the click that is still
  // in place.
  command->onCancel = [&] { a->Set(99), ZolUndoCommand::Create("End"), command->ExecuteUndoAtEnd(); };
  // The escape and the name share one turn. As nothing remains changed, the name must not create a
  // step either.
  InTurn([] { ZolEngine::Escape(), ZolUndoCommand::Create("Nothing"); });
  EXPECT_EQ(0, a->value);
  EXPECT_FALSE(ZolEngine::Redo());
  EXPECT_EQ(0, a->value);
}

TEST_F(UndoTest, OpenChangesGoAloneUnlessTheNewestStepIsTheActiveCommands)
{
  WaitForClicks("Before", [&] { a->Set(1); });
  viewer.Click();
  ZolEngine::Escape();
  WaitForClicks("Test", [&] { b->Set(2); });
  InTurn([&] { b->Set(1); });
  // The newest step belongs to a command that has ended, so this undo takes the open b = 1 alone
  // and leaves a at 1.
  ZolEngine::Undo();
  EXPECT_EQ(1, a->value) << "the work of the command before stays";
  EXPECT_EQ(0, b->value);

  viewer.Click();
  InTurn([&] { a->Set(5); });
  // Now the newest step is the click of the active command. The open a = 5 and the click's b = 2
  // go together, and the redo returns both.
  ZolEngine::Undo();
  EXPECT_EQ(1, a->value);
  EXPECT_EQ(0, b->value) << "both at once";
  ZolEngine::Redo();
  EXPECT_EQ(5, a->value);
  EXPECT_EQ(2, b->value);

  Start("Above", nullptr, ZolSharedCommand);
  ZolEngine::Undo();
  EXPECT_EQ(1, a->value) << "what is open";
  EXPECT_FALSE(ZolEngine::Undo()) << "own steps of a suspended command are out of reach";
  EXPECT_EQ(2, b->value);
}

TEST_F(UndoTest, InTheMiddleOfADragTheDragAloneGoes)
{
  InTurn([&] { a->Set(1), ZolUndoCommand::Create("Before"); });
  // From here on, changes in turns that follow the mouse belong to the drag. An undo before its
  // end takes them back without touching the step from before.
  ZolUndoSteps::BeginDrag();
  InTurn([&] { a->Set(2); }, ZolEngine::Moves);
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(1, a->value);
  InTurn([&] { a->Set(3); }, ZolEngine::Moves);
  // An empty turn is enough to end the drag and turn the 3 into a step, which is then undone
  // separately from the 1.
  InTurn([] {}, ZolEngine::EndsDrag);
  for (const int expected : {1, 0}) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(expected, a->value);
  }
}

TEST_F(UndoTest, RedoSurvivesMouseMovesButNoNewStep)
{
  WaitForClicks("Test", [&] { a->Set(a->value + 1); });
  viewer.Click(), viewer.Click();
  ZolEngine::Undo();
  // A name without a change creates no step, so the redo of the second click survives it.
  InTurn([] { ZolUndoCommand::Create("Nothing"); });
  InTurn([&] { a->Set(50); }, ZolEngine::Moves);
  // The 50 is first taken back to 1, then the second click is redone, which gives 2. The new click
  // further down, by contrast, discards the redo.
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(2, a->value) << "what followed the mouse is taken back first";
  ZolEngine::Undo();
  viewer.Click();
  EXPECT_FALSE(ZolEngine::Redo());
}

TEST_F(UndoTest, WithoutACommandTheEndOfADragAndAStartSealWhatIsOpen)
{
  InTurn([&] { a->Set(1); }, ZolEngine::Moves);
  InTurn([&] { a->Set(2); }, ZolEngine::EndsDrag);
  EXPECT_EQ(Lines{"Modification"}, GetUndoTitles());
  InTurn([&] { a->Set(3); });
  // Starting a command seals the 3 as a second Modification, so it does not mix with the steps of
  // the new command.
  Start("Test");
  EXPECT_EQ((Lines{"Modification", "Modification"}), GetUndoTitles());
}

TEST_F(UndoTest, MethodsRunInTheirOrderAroundTheChange)
{
  class Command : public TestCommand {
  public:
    explicit Command(TestElement* element) : TestCommand("Test"), element(element) {}
    void BuildGraph() override
    {
      ZolDialogState* const state = GetInitialState("First");
      auto* const pick = Add(new ZolIndicationAgent("Pick"));
      state->AddDialogAgent(pick);
      state->SetEnterAction(Do("enter"));
      const auto make = [this](int i) {
        // The first action has methods before and after both undo and redo; the second has just
        // one after undo. This shows whose methods run, and in which order.
        return i == 0 ? Action(&Command::Run, &Command::AfterUndo, &Command::AfterRedo, &Command::BeforeUndo,
                               &Command::BeforeRedo)
                      : Action(&Command::Run, &Command::AfterUndo2);
      };
      ZolDiaAction* const action = AndAction(make(0), make(1));
      // Decides at the time of the undo whether it may happen; the test switches it by setting
      // allowed.
      action->SetUndoCheck(When([this] { return allowed; }));
      AddTransition(state, AddDialogState("Second"), IsOutputSetCondition(pick), action);
    }
    // Adds the element's current value, so the log shows whether a method ran before or after the
    // change was restored.
    void Note(const char* what) { log.push_back(what + std::to_string(element->value)); }
    unsigned char Run() { return element->Set(element->value + 1), 1; }
    unsigned char AfterUndo() { return Note("after undo "), 0; }
    unsigned char AfterUndo2() { return Note("after undo, second "), 1; }
    unsigned char AfterRedo() { return Note("after redo "), 1; }
    unsigned char BeforeUndo() { return Note("before undo "), 1; }
    unsigned char BeforeRedo() { return Note("before redo "), 1; }
    TestElement* element;
    bool allowed = false;
  };
  class Listener : public ZolEventSubscriber {
  public:
    Listener()
    {
      for (const char* name :
           {"ZolBeforeUndoNotif", "ZolAfterUndoNotif", "ZolBeforeRedoNotif", "ZolAfterRedoNotif"})
        AddCallback(ZolAfrGetUIUndoRedoCallbackManager(), name, &Listener::Hear);
    }
    void Hear(const char* event, void*, ZolNotification*, void*, int) { TestCommand::log.push_back(event); }
  } listener;
  // Logs every object the journal restores. The cast holds because the test records changes to a
  // TestElement and nothing else.
  ZolJournal::SetRestoredHook([](ZolBaseUnknown* object) {
    TestCommand::log.push_back("restored " + std::to_string(static_cast<TestElement*>(object)->value));
  });

  auto* const command = new Command(a);
  ZolEngine::RunPending();
  viewer.Click();
  TakeLog();
  EXPECT_FALSE(ZolEngine::Undo());
  // The check comes before the methods and the restoring, so a refused undo leaves just the two
  // notifications.
  EXPECT_EQ((Lines{"ZolBeforeUndoNotif", "ZolAfterUndoNotif"}), TakeLog()) << "refused";
  command->allowed = true;
  EXPECT_TRUE(ZolEngine::Undo());
  // Both actions ran, so a is 2 before the undo. The element is restored once, directly to 0, and
  // then the methods follow with the last action first.
  EXPECT_EQ((Lines{"ZolBeforeUndoNotif", "before undo 2", "restored 0", "after undo, second 0",
                   "after undo 0", "ZolAfterUndoNotif"}),
            TakeLog());
  EXPECT_EQ("First", std::string(command->GetCurrentState()->GetResourceID()));
  EXPECT_FALSE(command->GetCurrentState()->GetAgent(0)->GetValuationState()) << "re-armed";
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ((Lines{"ZolBeforeRedoNotif", "before redo 0", "restored 2", "after redo 2", "ZolAfterRedoNotif"}),
            TakeLog());
  // The hook is set on the journal class and not on this fixture, so it is removed here before
  // other tests restore objects.
  ZolJournal::SetRestoredHook(nullptr);
}

TEST_F(UndoTest, LeadsBackToWhereTheUserWaited)
{
  for (const bool isNamed : {false, true}) {
    TestCommand* const command = Start("Test", [&](TestCommand& command) {
      pick = command.Add(new ZolIndicationAgent("Pick"));
      ZolDialogState* const first = command.GetInitialState("First");
      ZolDialogState* const passing = command.AddDialogState("Passing");  // decides alone how to go on
      second = command.AddDialogState("Second");
      for (ZolDialogState* const state : {first, passing, second}) state->AddDialogAgent(pick);
      command.AddTransition(first, passing, command.IsOutputSetCondition(pick));
      // With no condition, this transition follows at once after the first, so one click passes
      // through Passing to Second. Undo must return to First, where the user waited, and not to
      // the state in which the change was made.
      command.AddTransition(passing, second, nullptr, command.Do([&, isNamed] {
        a->Set(1);
        if (isNamed) ZolUndoCommand::Create("Named");
        return true;
      }));
    });
    viewer.Click();
    EXPECT_EQ(second, command->GetCurrentState());
    ZolEngine::Undo();
    EXPECT_EQ("First", std::string(command->GetCurrentState()->GetResourceID())) << isNamed;
    viewer.Click();
    EXPECT_EQ(second, command->GetCurrentState());
    ZolEngine::Undo();
  }
}

TEST_F(UndoTest, AnotherRunOfTheCommandKeepsItsOwnState)
{
  TestCommand* const command = WaitForClicks("Test", [&] { a->Set(1), ZolUndoCommand::Create("Named"); });
  // A transition without a target state ends the run, and the repeat mode set below then starts
  // the command again.
  command->AddTransition(command->GetInitialState(), nullptr, command->IsOutputSetCondition(free));
  command->SetRepeatMode(1);
  viewer.Click();
  ZolEngine::Undo();
  InTurn([&] { free->Accept(); });
  free->InitializeAcquisition();
  // The redo restores a to 1 but must not move the new run to Second, since that state was reached
  // in the run before.
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(1, a->value);
  EXPECT_EQ(command->GetInitialState(), command->GetCurrentState());
}

TEST_F(UndoTest, AStepCanTakeOverWhatOthersHold)
{
  // A panel makes changes in several steps; its cancellation takes back those alone.
  int place = 0;
  WaitForClicks("Test", [&] { a->Set(a->value + 1); });
  viewer.Click();
  // The assignment binds before the comma, so place receives the transaction's number and b is
  // changed after it has been opened.
  InTurn([&] { place = ZolAfrOpenTransaction("Panel"), b->Set(1); });
  viewer.Click();
  InTurn([&] { b->Set(2); });
  InTurn([&] {
    EXPECT_GT(ZolAfrGetCurrentTransaction(), place);
    ZolUndoRequest* const request = ZolUndoCommand::Create("Panel");
    // The step takes over what was done since place: both changes to b and the click in between.
    // So a falls from 2 to 1, the value of the first click.
    request->AddTransaction(place);
    ZolAfrExecuteUndo(0, 0);
    EXPECT_EQ(-1, ZolAfrGetCurrentTransaction());
  });
  EXPECT_EQ(1, a->value);
  EXPECT_EQ(0, b->value);
  EXPECT_EQ(Lines{"Test"}, GetUndoTitles());
  EXPECT_FALSE(ZolEngine::Redo());
}

TEST_F(UndoTest, ChangesOutsideTheModelAreUndoneWithIt)
{
  // Static because the functions below have no captures and could not reach automatic variables.
  static int mode, freed;
  mode = freed = 0;
  InTurn([&] {
    a->Set(1);
    mode = 1;
    // The local handle ends with this turn, yet undo and redo still call the functions, so the
    // step must keep the object. Its last function runs once, by the time the history is cleared.
    const auto change = ZolTake(new ZolCommandGlobalUndo([](void*) { mode = 0; }, [](void*) { mode = 1; },
                                                         nullptr, [](void*) { ++freed; }));
    ZolUndoCommand::Create("Mode", change);
  });
  ZolEngine::Undo();
  // The sum checks both at once: 0 when mode and a are undone, 2 when both are redone.
  EXPECT_EQ(0, mode + a->value);
  ZolEngine::Redo();
  EXPECT_EQ(2, mode + a->value);
  ZolEngine::ClearUndo();
  EXPECT_EQ(1, freed);
  EXPECT_FALSE(ZolEngine::Undo());
}

}  // namespace
