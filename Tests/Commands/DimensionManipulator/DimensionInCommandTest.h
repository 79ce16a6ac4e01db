#pragma once
#include "DimensionManipulatorTest.h"
#include "ZolDimAgentExt.h"
#include "ZolDimAgentNotifs.h"
#include "ZolViewerDriver.h"
#include "ZolVisuHandle.h"

/** The dimension is manipulated for the command that creates it, which hears what happens. */
class DimensionInCommandTest : public DimensionManipulatorTest {
protected:
  static constexpr std::uint64_t Style = ZolDimAgentExt::Grabs | ZolDimAgentExt::MoveValue;

  DimensionInCommandTest();
  ~DimensionInCommandTest() override;
  void Build(std::uint64_t style);

  /** The class names of what the command has heard since the last call. */
  std::string TakeHeard() { return std::exchange(heard, ""); }
  void* Ask(ZolNotification&& query) { return agent->SendCommandSpecificObject(nullptr, &query); }
  /** A living handle. */
  static ZolVisuHandle* Find(const char* name);

  ZolDimAgentExt* agent = nullptr;
  /** What the picked elements allow. */
  ZolRawCollint types, representations;
  /** How the command answers questions, by their class names. */
  std::map<std::string, void*> answers;
  /** Called for each notification. */
  std::function<void(ZolNotification*)> react;

private:
  class Command;
  Command* const command;
  std::string heard;
};
