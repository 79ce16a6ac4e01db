/*
 * Checks how dialog agents take events for a waiting command: which events give them a value, how
 * far a picked path is cut, and which agent ends the distribution of an event. The fixture starts
 * a command whose initial state holds the agents in the order given, and a simulated viewer sends
 * the events. An agent that has taken its event is armed again when the engine's turn ends, so
 * tests that read its output state hold a turn open. Other tests let transitions write to a log
 * and compare the lines.
 */
#include "EngineTest.h"
#include "Zol2DPointIndication.h"
#include "ZolIWorkingContext.h"

namespace {

/** A view that lies at (100, 0) on the sheet. */
class TestView : public TestElement {
  ZOL_CLASS(TestView);

public:
  ZolBaseUnknown* GetActiveChild() { return nullptr; }
  void SheetToLocal(ZolMathPoint2D& point) { point.SetX(point.GetX() - 100); }
  // Local and sheet coordinates are inverse to each other: 130 on the sheet is 30 in the view, and
  // y is the same in both.
  void LocalToSheet(ZolMathPoint2D& point) { point.SetX(point.GetX() + 100); }
};
ZOL_REGISTER(TestView, Implementation, TestElement, "ZolNull");
// Lets a view be found by this interface: a path is cut at the view when an agent wants a
// ZolIWorkingContext.
ZOL_TIE(ZolIWorkingContext, TestView);

typedef ZolDialogAgent::Valuation Valuation;

class AgentTest : public EngineTest {
protected:
  // The path has two elements, the view and the element in it, so its size tells where an agent
  // has cut it.
  AgentTest()
  {
    path = ZolTake(new ZolPathElement(view));
    path->AddChildElement(a);
  }
  /** A command that waits for these agents and does nothing with them. */
  TestCommand* WaitFor(std::initializer_list<ZolDialogAgent*> agents,
                       std::function<void(TestCommand&)> more = nullptr)
  {
    // The agents are copied into a vector because the array behind an initializer_list does not
    // live on with the function object. The order of the arguments is the order in which the state
    // offers events. The additional steps run last, when the agents are already in the command.
    return Start("Test", [agents = std::vector<ZolDialogAgent*>(agents), more](TestCommand& command) {
      for (ZolDialogAgent* agent : agents) command.GetInitialState()->AddDialogAgent(command.Add(agent));
      if (more) more(command);
    });
  }

  ZolVar<TestView> view = ZolTake(new TestView);
  ZolVar<ZolPathElement> path;  // an element in a view
};

TEST_F(AgentTest, TakesTheEventsOfItsBehaviour)
{
  enum Act { Move, Press, DoubleClick, RightClick };
  // Each case combines one behaviour with one act and gives the state during the turn and whether
  // a value is left after it.
  struct Case {
    std::uint64_t behavior;
    Act act;
    Valuation valuation;
    bool hasValue;
  };
  using Agent = ZolDialogAgent;
  for (const Case& c : std::vector<Case>{{0, Press, Agent::Valued, true},
                                         {0, Move, Agent::Waiting, false},
                                         {0, DoubleClick, Agent::Waiting, false},
                                         {Agent::Prevaluates, Move, Agent::Prevaluated, true},
                                         {Agent::Prevaluates, Press, Agent::Valued, true},
                                         {Agent::OnDoubleClick, Press, Agent::Waiting, false},
                                         {Agent::OnDoubleClick, DoubleClick, Agent::Valued, true},
                                         {Agent::OnRightClick, RightClick, Agent::Valued, true}}) {
    SCOPED_TRACE(testing::Message() << "behaviour " << c.behavior << ", act " << c.act);
    auto* const agent = new ZolPathElementAgent("Pick", nullptr, c.behavior);
    WaitFor({agent});
    // Tells the viewer what lies under the cursor for events that are sent without a path.
    viewer.under = pathA;
    {
      const ZolEngine::Turn turn;  // at its end the agent waits again
      if (c.act == Move) viewer.Send<ZolMove>();
      if (c.act == Press) viewer.Send<ZolActivate>();
      if (c.act == DoubleClick) viewer.Send<ZolEdit>();
      if (c.act == RightClick) viewer.Send<ZolContext>();
      EXPECT_EQ(c.valuation, agent->GetValuationState());
    }
    // Read after the turn: the agent waits again, yet it keeps the value that it took.
    EXPECT_EQ(c.hasValue, agent->GetValue() != nullptr);
    // Ends the command, so that the agent of the next case is the only one waiting.
    ZolEngine::Escape();
  }
}

TEST_F(AgentTest, CutsThePathBelowTheDeepestWantedElement)
{
  const ZolVar<TestElement> detail = ZolTake(new TestElement);
  // A brother is attached to the leaf. It has to follow when the path is cut and another element
  // becomes the leaf.
  path->AddBrotherElement(detail, a);
  struct Case {
    std::vector<const char*> types, ordered;
    int size;
  };
  // Without types the path stays whole. With several types one match is enough, and the deepest
  // matching element becomes the leaf: a view is a TestElement too, but the element below it wins.
  // An ordered type goes before that, so TestView cuts the path to 1 although TestElement would
  // match deeper. Where nothing matches, there is no value.
  for (const Case& c : std::vector<Case>{{{}, {}, 2},
                                         {{"TestElement"}, {}, 2},
                                         {{"ZolIWorkingContext"}, {}, 1},
                                         {{"ZolBaseUnknown"}, {}, 2},
                                         {{"ZolISheet"}, {}, 0},
                                         {{"ZolISheet", "TestElement"}, {}, 2},
                                         {{"TestElement"}, {"TestView"}, 1}}) {
    // The agent belongs to no command here; TryValue judges a path without an event.
    ZolPathElementAgent agent("Pick");
    for (const char* type : c.types) agent.AddElementType(type);
    for (const char* type : c.ordered) agent.AddOrderedElementType(type);
    SCOPED_TRACE(testing::PrintToString(c.types));
    EXPECT_EQ(c.size != 0, agent.TryValue(path) != 0);
    ASSERT_EQ(c.size != 0, agent.GetValue() != nullptr);
    if (!c.size) continue;
    EXPECT_EQ(c.size, agent.GetValue()->GetSize());
    // BrotherList returns a list that the caller has to free.
    const std::unique_ptr<ZolListValZolBaseUnknown_var> brothers(
        agent.GetValue()->BrotherList(agent.GetValue()->GetLeafElement()));
    EXPECT_EQ(1, brothers->Size()) << "what the pick tells stays with the leaf";
    EXPECT_FALSE(agent.IsOutputSet()) << "tried, not valued";
  }
}

TEST_F(AgentTest, FiltersReadTheCandidateAndItsEvent)
{
  struct Filter : ZolAcquisitionFilter {
    unsigned char GetStatus(ZolCommand* command, void*) override
    {
      // The filter is passed the agent itself as the command. The cast holds because this filter
      // is set on path agents only.
      auto* const agent = static_cast<ZolPathElementAgent*>(command);
      seen = agent->GetValue() ? agent->GetValue()->GetLeafElement() : nullptr;
      isPress = agent->GetNotification() && agent->GetNotification()->IsAKindOf("ZolActivate");
      // Re-arming resets the agent while its candidate is still being judged. An accepted
      // candidate must become the value nevertheless.
      if (rearms) agent->InitializeAcquisition();
      return accepts;
    }
    ZolBaseUnknown* seen = nullptr;
    bool isPress = false, accepts = false, rearms = false;
  };
  const ZolVar<Filter> filter = ZolTake(new Filter);
  auto* const agent = new ZolPathElementAgent("Pick");
  agent->SetFilter(filter);
  WaitFor({agent});

  viewer.Press(pathA);
  EXPECT_EQ(a, filter->seen);
  EXPECT_TRUE(filter->isPress);
  EXPECT_FALSE(agent->GetValue()) << "refused";
  filter->accepts = filter->rearms = true;
  // Without an open turn the agent would be armed again before its output is read.
  const ZolEngine::Turn turn;
  viewer.Press(pathB);
  ASSERT_TRUE(agent->IsOutputSet());
  EXPECT_EQ(b, agent->GetValue()->GetLeafElement())
      << "also when the filter re-arms the agent that it judges";
}

TEST_F(AgentTest, TheFirstToTakeAnElementEndsTheDistribution)
{
  // The pointers are taken by reference so that the second half can start its own command with new
  // agents.
  const auto makePicks = [](auto*& first, auto*& second, auto*& point) {
    first = new ZolPathElementAgent("First");
    second = new ZolPathElementAgent("Second");
    point = new ZolIndicationAgent("Point");
  };
  ZolPathElementAgent *first, *second;
  ZolIndicationAgent* point;

  makePicks(first, second, point);
  WaitFor({point, first, second});
  viewer.point = {3, 4};
  // Held by pointer because the turn has to end in the middle of the test.
  auto turn = std::make_unique<ZolEngine::Turn>();
  viewer.Press(pathA);
  EXPECT_TRUE(point->IsOutputSet()) << "a mere point lets the event go on";
  EXPECT_EQ(4, point->GetValue().GetY());
  EXPECT_TRUE(first->IsOutputSet());
  EXPECT_FALSE(second->IsOutputSet());
  // In the same turn the first agent still has its output and takes nothing more, so the event
  // passes on to the second.
  viewer.Press(pathB);
  EXPECT_EQ(a, first->GetValue()->GetLeafElement()) << "it has had no scan yet";
  EXPECT_EQ(b, second->GetValue()->GetLeafElement());
  // Ends the turn, which arms both agents again. The next press therefore goes to the first one.
  turn.reset();
  viewer.Press(pathB);
  EXPECT_EQ(b, first->GetValue()->GetLeafElement()) << "whatever came of the former event";
  ZolEngine::Escape();

  makePicks(first, second, point);
  // An agent out of force is passed over, and the event reaches the next in order. The point now
  // stands last and gets nothing, since the element taken before it ends the distribution.
  first->SetBehavior(ZolDialogAgent::OutOfForce);
  WaitFor({first, second, point});
  const ZolEngine::Turn last;
  viewer.Press(pathA);
  EXPECT_FALSE(first->IsOutputSet());
  EXPECT_TRUE(second->IsOutputSet());
  EXPECT_FALSE(point->IsOutputSet()) << "behind an element";
}

TEST_F(AgentTest, SetsEndWithTheFirstElementOrGiveTheEventToEveryMember)
{
  // With 0x800 the set stops at the pick, so the point gets nothing. With 0x1000 the point gets
  // the event too. In both cases the agent behind the set gets none.
  for (const std::uint64_t behavior : {0x800, 0x1000}) {
    auto* const pick = new ZolPathElementAgent("Pick");
    auto* const point = new ZolIndicationAgent("Point");
    auto* const behind = new ZolPathElementAgent("Behind");
    auto* const set = new ZolAgentSet("Set", behavior);
    TestCommand* const command = WaitFor({set, behind}, [&](TestCommand& command) {
      set->AddAgent(command.Add(pick));
      set->AddAgent(command.Add(point));
      // One event marks the set and its member together. Both conditions must hold at once, even
      // where the point took the event after the pick.
      command.AddTransition(command.GetInitialState(), command.GetInitialState(),
                            command.AndCondition(command.IsLastModifiedAgentCondition(set),
                                                 command.IsLastModifiedAgentCondition(pick)),
                            command.Do("both marked"));
    });
    // Drops what starting the command has logged, so that only the press is compared.
    TakeLog();
    // Agents in a set still call the command, not the set.
    EXPECT_EQ(command, pick->GetCallingCommand());
    {
      const ZolEngine::Turn turn;
      viewer.Press(pathA);
      EXPECT_TRUE(pick->IsOutputSet() && set->IsOutputSet());
      EXPECT_EQ(behavior == 0x1000, point->IsOutputSet() != 0);
      EXPECT_FALSE(behind->IsOutputSet());
      set->InitializeAcquisition();
      EXPECT_TRUE(pick->IsOutputSet()) << "members are re-armed by themselves";
    }
    EXPECT_EQ(Lines{"both marked"}, TakeLog());
    EXPECT_FALSE(pick->IsOutputSet() || point->IsOutputSet());
    ZolEngine::Escape();
  }
}

TEST_F(AgentTest, PrevaluationShowsTheCandidateAndKeepsTheIndicationsOut)
{
  auto* const body = new ZolPathElementAgent("Body", nullptr, 0x808820);
  auto* const follow = new Zol2DPointIndication;
  follow->SetMoveMode();
  WaitFor({body, follow}, [&](TestCommand& command) {
    ZolDialogState* const state = command.GetInitialState();
    // The second condition notes its text and answers false, so the transition is not taken, but
    // the log shows each time it was asked. It is asked only while the body agent has a candidate.
    command.AddTransition(state, state, command.AndCondition(command.When([&] { return body->GetValuationState() == 2; }),
                                                             command.When("on the element", false)));
    command.AddTransition(state, state, command.IsOutputSetCondition(follow), command.Do("follows"));
  });
  TakeLog();
  viewer.Move();
  viewer.Move(pathA);
  // The candidate is shown by way of the preselection. GetElement counts from 1.
  EXPECT_EQ(a, static_cast<ZolPathElement*>(editor->GetPSO()->GetElement(1))->GetLeafElement());
  viewer.Move(pathA);
  viewer.Move();
  // Over empty ground the indication gets the move; over the element the candidate keeps it out.
  // Leaving the element also clears the preselection, the state and the value.
  EXPECT_EQ((Lines{"follows", "on the element", "on the element", "follows"}), TakeLog());
  EXPECT_EQ(0, editor->GetPSO()->GetSize());
  EXPECT_EQ(0, body->GetValuationState());
  EXPECT_FALSE(body->GetValue());
}

TEST_F(AgentTest, PointsAreInTheirViewAndStayReadable)
{
  auto* const onSheet = new Zol2DPointIndication;
  ZolPathElement viewPath(view);
  // Given the path of a view, the agent converts its point: 130 - 100 = 30. Without a path it
  // keeps the coordinates of the sheet.
  auto* const inView = new Zol2DPointIndication(&viewPath);
  WaitFor({onSheet, inView});
  viewer.point = {130, 7};
  viewer.modifiers = ZolMouseEvent::Control;
  viewer.Press(pathA);
  // The coordinates and modifiers are read after re-arming on purpose, as a command may ask for
  // them that late.
  inView->InitializeAcquisition();
  EXPECT_EQ(130, onSheet->GetX());
  EXPECT_EQ(30, inView->GetX());
  EXPECT_EQ(7, inView->GetY());
  EXPECT_EQ(4, inView->GetModifier());
  EXPECT_TRUE(inView->Activate());
}

TEST_F(AgentTest, AReleaseCountsOnceAfterADragOrAMerePress)
{
  auto* const point = new Zol2DPointIndication;
  point->SetMode(Zol2DPointIndication::Drag | Zol2DPointIndication::Release);
  WaitFor({point}, [&](TestCommand& command) {
    // Each output leaves one line in the log, so its length shows how often the agent was valued.
    command.AddTransition(command.GetInitialState(), command.GetInitialState(), command.IsOutputSetCondition(point),
                          command.Do([&] { return command.Note(point->IsEndManipulate() ? "release" : "drag"), true; }));
  });
  TakeLog();
  viewer.Click();
  EXPECT_EQ(Lines{"release"}, TakeLog());
  // Five events give two lines: one drag for the beginning and the movement, and one release,
  // although the end of the drag and the release of the button both arrive.
  viewer.Press();
  viewer.Send<ZolBeginManipulate>();
  viewer.Send<ZolManipulate>();
  viewer.Send<ZolEndManipulate>();
  viewer.Send<ZolEndActivate>();
  EXPECT_EQ((Lines{"drag", "release"}), TakeLog());
}

TEST_F(AgentTest, ClientsAreOfferedTheSelectionWhenTheCommandStarts)
{
  // The middle path is the only one with a view, so it is the one that suits the first agent. The
  // order matters for the expected values below.
  editor->GetCSO()->AddElement(pathB);
  editor->GetCSO()->AddElement(path);
  editor->GetCSO()->AddElement(pathA);
  auto* const single = new ZolPathElementAgent("Single", "ZolIWorkingContext");
  auto* const several = new ZolPathElementAgent("Several", nullptr, ZolDialogAgent::TakesSeveral);
  auto* const byBehaviour = new ZolPathElementAgent("ByBehaviour", nullptr, ZolDialogAgent::TakesSelection);
  auto* const noClient = new ZolPathElementAgent("None");
  int asked = 0;
  WaitFor({single, several, byBehaviour, noClient}, [&](TestCommand& command) {
    command.AddCSOClient(single);
    command.AddCSOClient(several);
    struct Filter : ZolAcquisitionFilter {
      explicit Filter(int& asked) : asked(asked) {}
      unsigned char GetStatus(ZolCommand*, void* list) override
      {
        ++asked;
        auto* const values = static_cast<ZolSO*>(list);
        // Takes the first entry out of the list and returns the result as the verdict. The filter
        // can thus thin out a list instead of refusing it as a whole.
        return values->RemoveElement((*values)[0]);
      }
      int& asked;
    };
    several->SetFilter(ZolTake(new Filter(asked)));
  });
  // The path is cut at the view, as with a pick. The agent does not use up the selection: the next
  // one still gets all three entries, of which its filter leaves two.
  EXPECT_EQ(1, single->GetValue()->GetSize());
  EXPECT_EQ(4, single->GetValue()->GetInteractiveContext());
  EXPECT_EQ(1, asked) << "once, for the list";
  EXPECT_EQ(2, several->GetListOfValues()->GetSize());
  EXPECT_EQ(a, several->GetValue()->GetLeafElement()) << "the last of the list";
  // An agent that takes the selection by its behaviour needs no registration as a client. It gets
  // the first entry.
  EXPECT_EQ(b, byBehaviour->GetValue()->GetLeafElement());
  EXPECT_FALSE(noClient->IsOutputSet());
}

TEST_F(AgentTest, AcceptsNotificationsFromItsSenderOrFromAnybody)
{
  auto* const fromPanel = new ZolDialogAgent("FromPanel");
  auto* const keys = new ZolDialogAgent("Keys", 0x10);
  ZolCommand panel(nullptr, "Panel");
  // This agent listens to one sender, the next one to any sender, which is what the null stands
  // for.
  fromPanel->AcceptOnNotify(&panel, "ZolMouseEvent");
  keys->AcceptOnNotify(nullptr, "ZolKeybdEvent");
  TestCommand* const below = WaitFor({fromPanel, keys});
  // The new command lies above the waiting one and is now the active one.
  Start("Above", nullptr, ZolSharedCommand);

  ZolEngine::Key(0x20000);
  EXPECT_FALSE(keys->IsOutputSet()) << "keys reach the active command only";
  ZolKeybdEvent key;
  // The active command can pass a key down, and then the agent below takes it.
  ZolEngine::GetActiveCommand()->SendNotification(below, &key);
  EXPECT_TRUE(keys->IsOutputSet()) << "handed on";

  ZolMouseEvent mouse;
  // The notification is addressed to the upper command, but the agent is bound to its sender and
  // takes it all the same.
  panel.SendNotification(ZolEngine::GetActiveCommand(), &mouse);
  EXPECT_TRUE(fromPanel->IsOutputSet()) << "whoever the target is";
}

TEST_F(AgentTest, WhatHappensInAnotherDocumentsWindowIsNotForIt)
{
  auto* const agent = new ZolIndicationAgent("Point");
  auto* const keys = new ZolDialogAgent("Keys", 0x10);
  keys->AcceptOnNotify(nullptr, "ZolKeybdEvent");
  WaitFor({agent, keys});
  const auto other = ZolTake(new ZolFrmEditor);
  // With another editor current, neither a click nor a key may leave a notification with the
  // agents of this command.
  ZolFrmEditor::SetCurrentEditor(other);
  viewer.Click();
  ZolEngine::Key(0x20000);
  EXPECT_FALSE(agent->GetNotification() || keys->GetNotification());
  // The same events count again once the command's own editor is current, so the command was only
  // deaf and not ended.
  ZolFrmEditor::SetCurrentEditor(editor);
  viewer.Click();
  ZolEngine::Key(0x20000);
  EXPECT_TRUE(agent->GetNotification() && keys->GetNotification());
}

TEST_F(AgentTest, PicksInTheTree)
{
  auto* const agent = new ZolPathElementAgent("Pick");
  WaitFor({agent});
  EXPECT_TRUE(ZolEngine::PickInTree(*pathA, 1, ZolMouseEvent::Control));
  ASSERT_TRUE(agent->GetValue());
  // The context tells where a value came from: 3 for the tree, while a value from the selection
  // has 4.
  EXPECT_EQ(3, agent->GetValue()->GetInteractiveContext());
  EXPECT_EQ(4, agent->GetModifier());
  // The pick arrives wrapped in a notification, and the viewer event is found inside it.
  const auto* const event = dynamic_cast<const ZolVueNotification*>(agent->GetNotification());
  EXPECT_TRUE(event->GetDataNotification()->IsAKindOf("ZolGraphViewerEvent"));
}

}  // namespace
