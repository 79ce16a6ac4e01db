/*
 * Plays the command for which a dimension is manipulated, so that tests can see what the agent
 * tells and asks it. Build creates the agent and makes the command its father. The command then
 * notes the class name of each manipulation notification and passes it to the test's react
 * function, if there is one. Questions are answered from the test's map.
 */
#include "DimensionInCommandTest.h"

#include "ZolDimCreator.h"
#include "ZolIQelContextSpecific.h"

class DimensionInCommandTest::Command : public ZolCommand, public ZolDimCreator {
public:
  explicit Command(DimensionInCommandTest& test) : ZolCommand(nullptr, "Listener"), _test(test) {}
  ZolNotifPropagationMode AnalyseNotification(ZolCommand*, ZolNotification* notification) override
  {
    // Other notifications go on to the father and are neither noted nor passed to react.
    if (!notification->IsAKindOf(ZolDimAgentManipulationNotif::ClassName())) return ZolNotifToFather;
    _test.heard += std::string(" ") + notification->IsA();
    if (const auto* const entered = dynamic_cast<ZolDimAgentActivationNotif*>(notification))
      _test.heard += entered->GetControl() == S_OK ? "(Control)" : "";
    if (_test.react) _test.react(notification);
    return ZolNotifKept;
  }
  void* SendCommandSpecificObject(const char*, ZolNotification* question) override
  {
    const auto answer = _test.answers.find(question->IsA());
    // A question the test has prepared nothing for is answered with null.
    return answer == _test.answers.end() ? nullptr : answer->second;
  }
  ZolRawCollint GiveEnabledTypeToCreate() const override { return _test.types; }
  void GetPossibleCurvLengthRep(ZolRawCollint& modes) const override { modes = _test.representations; }

private:
  DimensionInCommandTest& _test;
};

DimensionInCommandTest::DimensionInCommandTest() : command(new Command(*this)) { SetOption("DimSketch", 0); }

DimensionInCommandTest::~DimensionInCommandTest()
{
  // The agent is null in a test that never called Build.
  if (agent) agent->RequestDelayedDestruction();
  command->RequestDelayedDestruction();
}

void DimensionInCommandTest::Build(std::uint64_t style)
{
  agent = dynamic_cast<ZolDimAgentExt*>(ZolIQelContextSpecific_var(view)->CreateDimManipAgent(
      GetPath(dimension), dimension, style, ZolDimAgentExt::InCommand));
  agent->SetFather(command);
  agent->Build(nullptr);
}

ZolVisuHandle* DimensionInCommandTest::Find(const char* name)
{
  // A handle that waits for its destruction may still be listed, so it is passed over.
  for (ZolVisuHandle* handle : ZolVisuHandle::GetAll())
    if (handle->GetName() == name && !handle->IsDestructionRequested()) return handle;
  return nullptr;
}
