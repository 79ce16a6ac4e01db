/*
 * Checks how a command moves with undo and redo. The Setter picks an element, changes it click by
 * click, and notes its state around a restoration as "hide" and "show" lines. Tests based on
 * MemoryTest begin with such a command running; they feed it through the viewer, then compare
 * Describe, the log and the elements. A change recorded without a step of its own stays open and
 * is taken back or repeated with a neighbouring step, which the longer sequences rely on.
 */
#include "EngineTest.h"
#include "Zol2DPointIndication.h"
#include "ZolOwned.h"
#include "ZolUndoRequest.h"

namespace {

// Counts as the answer to a question, so accepting it makes no step apart from the question's.
class Answer : public ZolDialogAgent {
public:
  using ZolDialogAgent::ZolDialogAgent;
  bool IsAnswer() const override { return true; }
};

/** Takes an element at the first click, and gives it a new value at each further one. */
class Setter : public TestCommand {
public:
  explicit Setter(TestElement* given = nullptr, ZolCommandMode mode = ZolExclusiveCommand)
      : TestCommand("Setter", nullptr, mode), taken(given)
  {
    // Losing this element sends the command back to its first state, or ends it if the element was
    // given at the start.
    Need(taken);
    // These go back and forth with the steps, and return to their first values when a run repeats.
    Remember(clicks, hasMoved);
  }
  void BuildGraph() override
  {
    pick = new ZolPathElementAgent("Pick", TestElement::ClassName());
    point = new ZolIndicationAgent("Point");
    point->SetFilter(Filter(&Setter::Follow));
    end = new ZolDialogAgent("End", NoUndoStep);
    answer = new Answer("Answer");
    ZolDialogState* const first = GetInitialState("First");
    ZolDialogState* const second = AddDialogState("Second");
    ZolDialogState* const question = AddDialogState("Question");
    first->AddDialogAgent(pick);
    second->AddDialogAgent(point);
    second->AddDialogAgent(end);
    question->AddDialogAgent(answer);
    question->SetEnterAction(Do("ask"));
    question->SetLeaveAction(Do("asked"));
    // Must come before the plain transition from first below: with asks set both conditions hold,
    // and the earlier one is taken. It already takes the element, so the answer needs no action of
    // its own.
    AddTransition(first, question, AndCondition(IsOutputSetCondition(pick), When([this] { return asks; })),
                  Action(&Setter::Take));
    AddTransition(question, second, IsOutputSetCondition(answer));
    AddTransition(first, second, IsOutputSetCondition(pick), Action(&Setter::Take));
    AddTransition(second, second, IsOutputSetCondition(point), Action(&Setter::Change));
    AddTransition(second, nullptr, IsOutputSetCondition(end));
  }
  void HideWork() override { Note("hide " + Describe()); }
  void ShowWork() override { Note("show " + Describe()); }
  void OnModelRestored() override { ++restored; }

  /** State, value of the element, clicks on it. */
  std::string Describe() const
  {
    // Gives "Second 20 2 moved" after two clicks and a further move, and "First - 0" while nothing
    // is taken.
    return std::string(GetCurrentState()->GetResourceID()) + " " +
           (!taken           ? "-"
            : taken->deleted ? "gone"
                             : std::to_string(taken->value)) +
           " " + std::to_string(clicks) + (hasMoved ? " moved" : "");
  }

  ZolVar<TestElement> taken;
  int clicks = 0, restored = 0;
  bool hasMoved = false, asks = false;
  ZolOwned<ZolPathElementAgent> pick;
  ZolOwned<ZolIndicationAgent> point;
  ZolOwned<ZolDialogAgent> end, answer;

private:
  unsigned char Follow(ZolDialogAgent*, void*) { return hasMoved = true; }
  unsigned char Take()
  {
    taken = pick->GetValue()->GetLeafElement();
    return 1;
  }
  unsigned char Change()
  {
    hasMoved = false;
    // The counter is raised before it is used: the first click gives 10, the second 20.
    taken->Set(10 * ++clicks);
    return 1;
  }
};

class MemoryTest : public EngineTest {
protected:
  /** Deleted by somebody else. */
  void Delete(TestElement* element)
  {
    // Commands hear of the loss when this turn closes. No step is created for it, so the deletion
    // stays open.
    const ZolEngine::Turn turn;
    element->deleted = 1;
    ZolJournal::Record(
        element, [element] { element->deleted = 0; }, [element] { element->deleted = 1; });
  }
  Setter* command = TestCommand::Start<Setter>();
};

TEST_F(MemoryTest, GoesBackAndForthWithTheStepsOfTheCommand)
{
  viewer.Click(pathA);  // changes no model: a step all the same
  viewer.Click(), viewer.Move(), viewer.Click();
  viewer.Move();
  TakeLog();
  // Newest first; each undo leads to the entry behind. The last "moved" came after the last step,
  // so the redo below ends at "Second 20 2" without it.
  const Lines onTheWay{"Second 20 2 moved", "Second 10 1", "Second 0 0", "First - 0"};
  for (std::size_t i = 0; i + 1 < onTheWay.size(); ++i) {
    EXPECT_EQ(onTheWay[i], command->Describe());
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ((Lines{"hide " + onTheWay[i], "show " + onTheWay[i + 1]}), TakeLog());
  }
  EXPECT_FALSE(ZolEngine::Undo());
  for (const char* expected : {"Second 0 0", "Second 10 1", "Second 20 2"}) {
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(expected, command->Describe());
  }
  TakeLog();
  {
    const ZolEngine::Turn turn;
    b->Set(1);
  }
  ZolEngine::Undo(), ZolEngine::Redo();
  EXPECT_EQ("Second 20 2", command->Describe());
}

TEST_F(MemoryTest, WhatDoesNotConcernTheCommandLeavesItsWorkAlone)
{
  viewer.Click(pathA);
  for (const bool named : {true, false}) {
    const ZolEngine::Turn turn;
    b->Set(5);
    if (named)
      ZolUndoCommand::Create("Named");
    else
      command->AddLocalUndo(nullptr, "Typed");
  }
  TakeLog();
  // Both steps concern b alone, so neither "hide" nor "show" is noted.
  ZolEngine::Undo(), ZolEngine::Undo(), ZolEngine::Redo();
  EXPECT_EQ(Lines(), TakeLog());
}

TEST_F(MemoryTest, ItHearsOnceATurnThatTheModelWasRestored)
{
  const auto change = [this] {
    const ZolEngine::Turn turn;
    b->Set(b->value + 1);
    ZolUndoCommand::Create("Before");
  };
  // Ends the Setter of the fixture, so that the change below lies before the start of the new one.
  ZolEngine::Escape();
  change();
  command = TestCommand::Start<Setter>();
  // Reads and clears the counter, so each check covers only what happened since the one before.
  const auto count = [this] { return std::exchange(command->restored, 0); };
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(1, count()) << "behind its start";
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(1, count());
  change();
  EXPECT_EQ(0, count());
  auto* const above = Start("Above", nullptr, ZolSharedCommand);
  // When it ends, above takes back the change made while it ran, which the Setter below hears as
  // one restoration.
  above->onCancel = [above] { above->ExecuteUndoAtEnd(); };
  change();
  ZolEngine::Escape();
  EXPECT_EQ(1, count()) << "a command on top was given up";
}

TEST_F(MemoryTest, EachRunBeginsWithTheFirstValues)
{
  command->SetRepeatMode(1);
  viewer.Click(pathA), viewer.Click();
  EXPECT_EQ("Second 10 1", command->Describe());
  TakeLog();
  {
    const ZolEngine::Turn turn;
    command->end->Accept();
  }
  EXPECT_EQ((Lines{"Cancel 0", "Activate 0"}), TakeLog());
  EXPECT_EQ("First - 0", command->Describe());
  // One undo takes back the whole finished run, 10 to 0, while the new run has no step to leave.
  ZolEngine::Undo();
  EXPECT_EQ(0, a->value);
  EXPECT_EQ("First - 0", command->Describe()) << "the steps of the run before are not this run's";
}

TEST_F(MemoryTest, ALossLeadsToTheFirstState)
{
  viewer.Click(pathA), viewer.Click();
  TakeLog();
  Delete(a);
  EXPECT_EQ((Lines{"hide Second gone 1", "show First - 0"}), TakeLog());
  viewer.Click(pathB), viewer.Click();
  EXPECT_EQ("Second 10 1", command->Describe());
  EXPECT_EQ(10, b->value);

  // Takes back the click that changed b and then its pick; the loss of a still holds.
  for (int i = 0; i < 2; ++i) ZolEngine::Undo();
  EXPECT_EQ("First - 0", command->Describe());
  // Takes back the open deletion together with the click before it, so a goes from 10 to 0 and the
  // command returns to just after its pick.
  ZolEngine::Undo();
  EXPECT_EQ(0, a->deleted);
  EXPECT_EQ(0, a->value) << "what was open goes with the command's own step";
  EXPECT_EQ("Second 0 0", command->Describe());
  ZolEngine::Redo();
  EXPECT_EQ("Second 10 1", command->Describe());
  // The deletion is repeated with the pick that followed it: b is now taken, with value 0 and no
  // clicks.
  ZolEngine::Redo();
  EXPECT_EQ("Second 0 0", command->Describe()) << "lost once more, and the other one taken";
}

TEST_F(MemoryTest, ASuspendedCommandLearnsOfItsLossWhenItIsResumed)
{
  viewer.Click(pathA);
  Start("Above", nullptr, ZolSharedCommand);
  TakeLog();
  Delete(a);
  EXPECT_EQ(Lines(), TakeLog());
  ZolEngine::Escape();
  // The loss is dealt with after Above ends and before "Activate 1", so the command resumes in its
  // first state.
  EXPECT_EQ((Lines{"Cancel 1", "hide Second gone 0", "show First - 0", "Activate 1"}), TakeLog());
}

TEST_F(MemoryTest, WithoutWhatItWasGivenTheCommandEnds)
{
  Setter* given = nullptr;
  const auto start = [&] {
    given = TestCommand::Start<Setter>(a);
    // Start gives null when the command is already gone, as with an element deleted beforehand.
    if (given) given->onCancel = [&] { given->ExecuteUndoAtEnd(); };
  };
  start();
  Delete(a);
  EXPECT_EQ(nullptr, ZolEngine::GetActiveCommand());
  EXPECT_EQ(1, a->deleted) << "the command takes back what it did, not what others did to it";
  start();
  EXPECT_EQ(nullptr, given) << "it was gone before";

  ZolEngine::Undo();
  start();
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(1, a->deleted);
  EXPECT_EQ(nullptr, ZolEngine::GetActiveCommand());
}

TEST_F(MemoryTest, AnUndoTakesBackAQuestionFirst)
{
  {
    const ZolEngine::Turn turn;
    b->Set(1);
    ZolUndoCommand::Create("Before");
  }
  command->asks = true;
  viewer.Click(pathA);
  TakeLog();
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ((Lines{"hide Question 0 0", "asked", "show First - 0"}), TakeLog());
  // The step "Before" is untouched: this undo went no further than the question.
  EXPECT_EQ(1, b->value);
  viewer.Click(pathA);
  Delete(a);
  EXPECT_EQ("First - 0", command->Describe());
  EXPECT_EQ((Lines{"ask", "hide Question gone 0", "asked", "show First - 0"}), TakeLog());

  viewer.Click(pathB);
  {
    const ZolEngine::Turn turn;
    command->answer->Accept();
  }
  EXPECT_EQ("Second 1 0", command->Describe());
  ZolEngine::Undo();
  EXPECT_EQ("First - 0", command->Describe()) << "the answer and the question are one step";
}

TEST_F(MemoryTest, APressAndItsReleaseAreOneStep)
{
  Start("Placer", [&](TestCommand& placer) {
    auto* const point = placer.Add(new Zol2DPointIndication);
    // One click is accepted twice, at the press and at the release.
    point->SetMode(Zol2DPointIndication::Press | Zol2DPointIndication::Release);
    ZolDialogState *state = placer.GetInitialState("First"), *second = placer.AddDialogState("Second"),
                   *third = placer.AddDialogState("Third");
    for (ZolDialogState* any : {state, second, third}) any->AddDialogAgent(point);
    // The action outlives this builder call, so it captures only the fixture and none of the
    // builder's locals.
    const auto add = [&] { return placer.Do([this] { return a->Set(a->value + 1), true; }); };
    placer.AddTransition(state, second, placer.IsOutputSetCondition(point), add());
    placer.AddTransition(second, third, placer.IsOutputSetCondition(point), add());
    placer.AddTransition(third, third, placer.IsOutputSetCondition(point), add());
  });
  viewer.Click(), viewer.Click();
  // First to Second to Third, then Third to Third twice: four additions, but one undo step per
  // click.
  EXPECT_EQ(4, a->value);
  EXPECT_EQ((Lines{"Placer", "Placer"}), GetUndoTitles());
  ZolEngine::Undo();
  EXPECT_EQ(2, a->value);
  ZolEngine::Undo();
  EXPECT_EQ(0, a->value);
  EXPECT_EQ(
      "First",
      std::string(
          static_cast<TestCommand*>(ZolEngine::GetActiveCommand())->GetCurrentState()->GetResourceID()));
  // The undo takes a back to 0 and the state to First; the late release is then accepted there and
  // adds 1.
  viewer.Press(), ZolEngine::Undo(), viewer.Send<ZolEndActivate>();
  EXPECT_EQ(1, a->value) << "the release alone";
  ZolEngine::Undo();
  EXPECT_EQ(0, a->value);
}

TEST_F(MemoryTest, OwnedCommandsEndWithTheirOwner)
{
  ZolBaseUnknown_WR first, second;
  {
    const ZolEngine::Turn turn;
    ZolOwned<ZolDialogAgent> owned;
    EXPECT_FALSE(owned);
    owned = new ZolDialogAgent("First");
    first = ZolBaseUnknown_WR(owned);
    EXPECT_EQ("First", std::string(owned->GetName()));
    owned = new ZolDialogAgent("Second");
    second = ZolBaseUnknown_WR(owned);
    EXPECT_TRUE(first.Get()) << "until the turn ends";
    // Destroyed before turn, so the agent it holds still goes with this turn.
    const ZolOwned<ZolDialogAgent> taken = std::move(owned);
    EXPECT_FALSE(owned);
    EXPECT_TRUE(taken);
  }
  EXPECT_FALSE(first.Get() || second.Get());

  const ZolOwned<ZolDialogAgent> closed = new ZolDialogAgent;
  closed->RequestDelayedDestruction();
  ZolEngine::RunPending();
  EXPECT_FALSE(closed) << "it went by itself";
}

}  // namespace
