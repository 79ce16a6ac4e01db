/*
 * Tests agents and commands with special behaviour: picks made in another document, agents drawn
 * in the viewer, the tool palette, one-shot commands and the global undo. Small classes are
 * registered by name, so that the engine can create or find them where the tests hold no pointer.
 * A test then drives the engine through clicks, palette presses or a change of the current editor.
 * Results are read from the log, the editor's sets, the elements' values or the undo titles.
 */
#include "EngineTest.h"
#include "ZolExtIVisu.h"
#include "ZolIDftInheritedViewLock.h"
#include "ZolOtherDocumentAgent.h"
#include "ZolQelCreateGlobalUndo.h"
#include "ZolQelOneShotCmdAdapt.h"
#include "ZolSktAgentFactory.h"

namespace {

class SpecialAgentTest : public EngineTest {};

// ---- other documents

class TestOtherCommand : public ZolMultiDocumentCommand {
  ZOL_CLASS(TestOtherCommand);

public:
  // The unused parameter matches the signature given to ZOL_FACTORY, through which the command is
  // created from its class name.
  TestOtherCommand(void* = nullptr) {}
  void BuildGraph() override
  {
    EXPECT_TRUE(GetEditor());
    // Element type and behaviour come from the calling agent, so a pick in the other document
    // follows the same rules as one in the agent's own window.
    _pick = new ZolPathElementAgent("Pick", GetCallingAgent()->GetElementType(1),
                                    GetCallingAgent()->GetBehavior());
    GetInitialState()->AddDialogAgent(_pick);
    // Leading back to the same state keeps the command alive after a pick, so one visit to the
    // window can return several.
    AddTransition(GetInitialState(), GetInitialState(), IsOutputSetCondition(_pick), Action(&TestOtherCommand::Return));
  }
  // The agent was made with a plain new in BuildGraph, so this class has to dispose of it.
  ~TestOtherCommand() override { ZolCommandDeletion(_pick); }
  unsigned char Return()
  {
    ReturnValue(_pick->GetValue());
    // Must follow ReturnValue, which still needs the value. Clearing it makes the next click count
    // as a new pick.
    _pick->InitializeAcquisition();
    return 1;
  }

private:
  ZolPathElementAgent* _pick = nullptr;
};
ZOL_REGISTER(TestOtherCommand, Implementation, ZolMultiDocumentCommand, "ZolNull");
ZOL_FACTORY(TestOtherCommand, void*);

TEST_F(SpecialAgentTest, ACommandRunsInTheOtherDocumentAndReturnsItsPicks)
{
  ZolOtherDocumentAgent* agent = nullptr;
  auto otherEditor = ZolTake(new ZolFrmEditor);
  // The change of window gets its own turn, so the command for the other document has started by
  // the time the lambda returns.
  const auto activate = [](ZolFrmEditor* window) {
    const ZolEngine::Turn turn;
    ZolFrmEditor::SetCurrentEditor(window);
  };
  const auto countOthers = [] { return ZolLiveObjects::Count(TestOtherCommand::ClassName()); };
  TestCommand* const command = Start("Test",
                                     [&](TestCommand& command) {
                                       agent = command.Add(new ZolOtherDocumentAgent(
                                           "Agent", "TestOtherCommand", "ZolTests", "TestElement", 0));
                                       ZolDialogState* const state = command.GetInitialState();
                                       state->AddDialogAgent(agent);
                                       command.AddTransition(state, state, command.IsOutputSetCondition(agent), command.Do([&] {
      return command.Note(agent->GetValue()->GetLeafElement() == a ? "a" : "b"), true;
    }));
                                     });
  // Drops the lines written while the command started; the comparisons below expect picks alone.
  TakeLog();
  viewer.Click(pathA);
  EXPECT_EQ(Lines{"a"}, TakeLog()) << "in its own window a path agent";
  EXPECT_EQ(0, countOthers());
  activate(otherEditor);
  EXPECT_EQ(1, countOthers());
  viewer.Click(pathB);
  viewer.Click(pathA);
  EXPECT_EQ((Lines{"b", "a"}), TakeLog());
  // Back in the first window the agent takes clicks itself again. The other command stays alive
  // without receiving this one, hence a single "b".
  activate(editor);
  viewer.Click(pathB);
  EXPECT_EQ(Lines{"b"}, TakeLog());
  EXPECT_EQ(1, countOthers()) << "waits for its window";
  EXPECT_EQ(command, ZolEngine::GetActiveCommand());

  // It cannot begin before the command above has ended, and then its window is closed.
  otherEditor = ZolTake(new ZolFrmEditor);
  Start("Above", nullptr, ZolSharedCommand);
  activate(otherEditor);
  activate(editor);
  // Gives up the window while "Above" still runs, so when Escape resumes the command below, there
  // is no document left to begin in.
  otherEditor = nullptr;
  ZolEngine::Escape();
  EXPECT_EQ(command, ZolEngine::GetActiveCommand());
  ZolEngine::Escape();
  EXPECT_EQ(0, countOthers());
}

// ---- agents that are seen

class TestShownAgent : public ZolDialogAgent {
  ZOL_CLASS(TestShownAgent);
};
ZOL_REGISTER(TestShownAgent, Implementation, ZolDialogAgent, "ZolNull");

class TestAgentVisu : public ZolExtIVisu {
  ZOL_CLASS(TestAgentVisu);

public:
  // Counts the call, then returns an empty bag, since the test needs no more than the presence of
  // a representation.
  ZolRep* BuildRep() override { return ++built, Zol2DBagRep::CreateRep(); }
  // Static because the engine creates the extension object and the test has no pointer to it.
  static inline int built = 0;
};
// Registered as an extension of TestShownAgent; plain dialog agents such as "Next" get no picture
// from it.
ZOL_REGISTER(TestAgentVisu, DataExtension, ZolI2DGeoVisu, "TestShownAgent");
ZOL_TIE(ZolI2DGeoVisu, TestAgentVisu);

TEST_F(SpecialAgentTest, AnAgentIsShownWhileItsStateIsCurrentAndItIsVisible)
{
  auto* const agent = new TestShownAgent;
  ZolDialogAgent* next = nullptr;
  Start("Test", [&](TestCommand& command) {
    next = command.Add(new ZolDialogAgent("Next"));
    command.GetInitialState()->AddDialogAgent(command.Add(agent));
    command.GetInitialState()->AddDialogAgent(next);
    command.AddTransition(command.GetInitialState(), command.AddDialogState("Other"),
                          command.IsOutputSetCondition(next));
  });
  // Locate answers with a position, and a negative one means that the agent is not displayed.
  const auto isShown = [&] { return editor->GetInteractiveSet()->Locate(agent) >= 0; };
  EXPECT_TRUE(isShown());
  agent->SetVisibility(0);
  EXPECT_FALSE(isShown());
  agent->SetVisibility(1);
  EXPECT_TRUE(isShown());
  // Showing the agent has already built it, so the count restarts to isolate OnModify.
  TestAgentVisu::built = 0;
  agent->OnModify();
  EXPECT_EQ(1, TestAgentVisu::built) << "within the call, once";
  EXPECT_TRUE(isShown());
  {
    // Accepting "Next" leads to "Other", a state without the shown agent. Its visibility is still
    // on, so leaving the state is what removes it.
    const ZolEngine::Turn turn;
    next->Accept();
  }
  EXPECT_FALSE(isShown()) << "its state was left";
}

// ---- the tool palette

TEST_F(SpecialAgentTest, WhatTheUserPressesInThePaletteValuesItsAgent)
{
  ZolDialogAgent* agent = nullptr;
  ZolICmdSwitchAgent* items = nullptr;
  // Yields two pointers: agent goes into the dialog state, items handles the entries and is the
  // one passed to DestroyAgent at the end.
  ASSERT_EQ(S_OK, ZolSktAgentFactory::CreateSwitchAgent("Mode", "Mode", 0x20, &agent, &items));
  auto* const check = new ZolSktCheckAgent("Associative");
  int length = 0, angle = 0, current = 0;
  // AddItem writes the number of the new entry into its last argument, and the second entry gets
  // 2.
  items->AddItem("Length", 0, length);
  items->AddItem("Angle", 0, angle);
  EXPECT_EQ(2, angle);
  EXPECT_NE(0, items->GetCurrent(current)) << "none";

  Start("Test", [&](TestCommand& command) {
    command.GetInitialState()->AddDialogAgent(agent);
    command.GetInitialState()->AddDialogAgent(check);
    // Tests which agent was modified last rather than whether a value is set, so another press
    // fires the transition again.
    command.AddTransition(command.GetInitialState(), command.GetInitialState(),
                          command.IsLastModifiedAgentCondition(agent), command.Do("mode"));
  });
  TakeLog();
  EXPECT_FALSE(ZolEngine::PressPalette("Angle")) << "not shown";
  editor->GetSDO()->AddElement(agent);
  editor->GetSDO()->AddElement(check);
  // Choosing an entry by program moves the current item but does not value the agent, so "mode"
  // stays out of the log even after the pending work.
  items->SetCurrent(length);
  ZolEngine::RunPending();
  EXPECT_EQ(Lines(), TakeLog()) << "set by program";
  EXPECT_TRUE(ZolEngine::PressPalette("Angle"));
  EXPECT_EQ(Lines{"mode"}, TakeLog());
  EXPECT_EQ(0, items->GetCurrent(current));
  EXPECT_EQ(angle, current);
  items->SetSensitive(length, 0);
  EXPECT_FALSE(ZolEngine::PressPalette("Length"));
  {
    // The state of the check agent is read before the turn closes, because a value that no
    // transition takes does not outlast it.
    const ZolEngine::Turn turn;
    EXPECT_TRUE(ZolEngine::PressPalette("Associative"));
    EXPECT_TRUE(check->GetState() && check->IsOutputSet());
  }
  ZolEngine::Escape();
  EXPECT_EQ(0, editor->GetSDO()->GetSize());
  // Comes after Escape, when the command whose state lists these agents has ended and the palette
  // is empty.
  ZolSktAgentFactory::DestroyAgent(items);
  ZolSktAgentFactory::DestroyAgent(check);
}

// ---- one-shot commands

class TestLockedElement : public TestElement {
  ZOL_CLASS(TestLockedElement);

public:
  HRESULT IsLocked(unsigned char& locked) { return locked = 1, S_OK; }
};
ZOL_REGISTER(TestLockedElement, Implementation, TestElement, "ZolNull");
ZOL_TIE(ZolIDftInheritedViewLock, TestLockedElement);

/** Adds 1 to each selected element whose value is below 10. */
class TestOneShot : public ZolQelOneShotCmdAdapt {
public:
  explicit TestOneShot(bool picks) : ZolQelOneShotCmdAdapt("OneShot", 0, ZolExclusiveCommand), _picks(picks)
  {}
  ZolPathElementAgent* CreateSelectionAgent() override
  {
    // With picks false there is no agent, and the command can treat just what is selected when it
    // starts.
    return _picks ? new ZolPathElementAgent("Pick", nullptr, ZolDialogAgent::TakesSeveral) : nullptr;
  }
  HRESULT CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list) override
  {
    // The list counts from 1, and reading its first entry relies on the list being empty on
    // arrival. A value of 9 is accepted, 10 gives S_FALSE and keeps the element out.
    list.Append(path->GetLeafElement());
    return Get(list[1])->value < 10 ? S_OK : S_FALSE;
  }
  HRESULT ProcessObjects(ZolListValZolBaseUnknown_var& list) override
  {
    for (const ZolBaseUnknown_var& object : list) Get(object)->Set(Get(object)->value + 1);
    return answer;
  }
  // Static because the command goes away by itself; the test sets the answer before starting one.
  // It must be put back to S_OK afterwards.
  static inline HRESULT answer = S_OK;

private:
  static TestElement* Get(const ZolBaseUnknown_var& object)
  {
    return static_cast<TestElement*>(object.GetObject());
  }
  bool _picks;
};

TEST_F(SpecialAgentTest, AOneShotCommandTreatsWhatItsSelectionHolds)
{
  const ZolVar<TestElement> locked = ZolTake<TestElement>(new TestLockedElement);
  const auto lockedPath = ZolTake(new ZolPathElement(locked));
  // No pointer is kept: the command registers itself when constructed and has finished when the
  // turn closes, provided the selection gives it something to do.
  const auto start = [](bool picks) {
    const ZolEngine::Turn turn;
    new TestOneShot(picks);
  };
  for (ZolPathElement* path : {(ZolPathElement*)pathA, (ZolPathElement*)pathB, (ZolPathElement*)lockedPath})
    editor->GetCSO()->AddElement(path);
  // At the limit of 10, b is refused by CollectObjects, while the locked element, whose value is
  // 0, is kept out by its lock.
  b->value = 10;
  for (const bool picks : {false, true}) {
    a->value = 1;
    start(picks);
    EXPECT_EQ(2, a->value);
    EXPECT_EQ(10, b->value);
    EXPECT_EQ(0, locked->value);
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
  }
  // ProcessObjects has already raised a from 2 to 3 when it answers E_FAIL, so finding 2 again
  // shows that the change was rolled back.
  TestOneShot::answer = E_FAIL;
  start(false);
  EXPECT_EQ(2, a->value) << "a failure changes nothing";
  TestOneShot::answer = S_OK;

  editor->GetCSO()->Empty();
  start(false);
  EXPECT_FALSE(ZolEngine::GetActiveCommand()) << "nothing to do";
  start(true);
  // The value of b is 10, so this pick is refused and the command goes on waiting. The pick of a
  // raises it from 2 to 3 and ends the command.
  viewer.Click(pathB);
  EXPECT_TRUE(ZolEngine::GetActiveCommand()) << "waits for another pick";
  viewer.Click(pathA);
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(3, a->value);
  // Two titles come from the loop and one from the pick; the failed run and the one with an empty
  // selection leave none.
  EXPECT_EQ((Lines{"OneShot", "OneShot", "OneShot"}), GetUndoTitles());
}

TEST_F(SpecialAgentTest, AGlobalUndoNamesWhatIsOpenAndGoes)
{
  {
    const ZolEngine::Turn turn;
    a->Set(1);
    // Created after the change and in the same turn, it names the step that is still open. Undo
    // then takes a back from 1 to 0.
    new ZolQelCreateGlobalUndo("Move", 1);
  }
  EXPECT_EQ(Lines{"Move"}, GetUndoTitles());
  ZolEngine::Undo();
  EXPECT_EQ(0, a->value);
}

}  // namespace
