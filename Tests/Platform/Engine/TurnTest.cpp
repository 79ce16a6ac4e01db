/*
 * Checks the order in which the engine does postponed work: what a turn leaves for its end, when
 * timers fall due and when idle callbacks run. The tests request work inside a turn or advance the
 * engine's time by hand, let the callbacks write to a log or a string, and compare that with the
 * expected sequence.
 */
#include "EngineTest.h"
#include "ZolApplication.h"
#include "ZolTimer.h"

namespace {

class TurnTest : public EngineTest {};

TEST_F(TurnTest, EndsInItsOrder)
{
  struct Mourner : ZolCommand {
    explicit Mourner(const char* what) : ZolCommand(nullptr, what) {}
    ~Mourner() override { TestCommand::log.push_back(GetName().Text()); }
  };
  struct Receiver : ZolCommand {
    Receiver() : ZolCommand(nullptr, "Receiver") {}
    ZolNotifPropagationMode AnalyseNotification(ZolCommand*, ZolNotification*) override
    {
      TestCommand::log.push_back("queued");
      return ZolNotifKept;
    }
  } receiver;
  ZolDialogAgent* agent = nullptr;
  Start("Test", [&](TestCommand& command) {
    agent = command.Add(new ZolDialogAgent("Agent"));
    command.GetInitialState()->AddDialogAgent(agent);
    command.AddTransition(command.GetInitialState(), command.GetInitialState(), command.IsOutputSetCondition(agent),
                          command.Do([&] {
                            TestCommand::log.push_back("transition");
                            ZolEngine::Queue(&receiver, &receiver, ZolTake(new ZolNotification));
                            return true;
                          }));
  });
  TakeLog();
  {
    // The work below is requested almost in the reverse of the expected order, so the log shows
    // the engine's own ranking and not the order of the calls.
    const ZolEngine::Turn turn;
    const ZolEngine::Turn inner;
    (new Mourner("destroyed"))->RequestDelayedDestruction();
    ZolCleaner::DeleteOnTransactionEnd(new Mourner("cleaned"));
    new TestCommand("started", nullptr, ZolSharedCommand);
    agent->Accept();
    ZolEngine::Queue(&receiver, &receiver, ZolTake(new ZolNotification));
  }
  EXPECT_EQ((Lines{"queued", "transition", "queued", "Desactivate", "BuildGraph", "Activate 0", "cleaned",
                   "destroyed"}),
            TakeLog());
}

TEST_F(TurnTest, TimersFallDueInTheirOrder)
{
  std::string calls;
  std::unique_ptr<ZolTimer> dies;
  ZolTimer late([&] { calls += 'l'; });
  ZolTimer again([&] {
    calls += 'a';
    // It runs at 30, 60 and 90; with the d at 70 in between, the third a is the fourth letter and
    // ends the chain.
    if (calls.size() < 4) again.Start(30);
  });
  // The callback destroys its own timer and still reaches late through its capture, so the
  // callable must outlive the timer. Killing late at 70 keeps its l, due at 100, out of the
  // string.
  dies = std::make_unique<ZolTimer>([&] { calls += 'd', dies.reset(), late.Kill(); });
  late.Start(100);
  again.Start(30);
  dies->Start(80);
  dies->Start(70);
  ZolEngine::RunPending();
  EXPECT_EQ("", calls) << "time passes only when it is advanced";
  ZolEngine::Advance(0.065);
  EXPECT_EQ("aa", calls);
  ZolEngine::Advance(10);
  EXPECT_EQ("aada", calls);
}

TEST_F(TurnTest, IdleCallbacksMayRemoveThemselves)
{
  // Static because a member function of a local struct cannot use the test's automatic variables.
  static int calls;
  calls = 0;
  struct Once {
    static void Call(ZolCommand*, int event, void* data)
    {
      EXPECT_EQ(2, event);
      ++calls;
      ZolApplication::MainApplication()->RemoveSubscribe(2, &Call, data);
    }
  };
  ZolApplication::MainApplication()->Subscribe(2, &Once::Call, &calls);
  ZolEngine::RunPending();
  EXPECT_EQ(0, calls);
  ZolEngine::Idle();
  ZolEngine::Idle();
  EXPECT_EQ(1, calls);
}

}  // namespace
