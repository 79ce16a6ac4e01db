#pragma once
#include "DrawingTest.h"
#include "TestCommand.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolISO.h"
#include "ZolViewerDriver.h"

typedef std::vector<std::string> Lines;
typedef std::vector<ZolMathPoint2D> Points;

/** Father of an agent: notes what the agent tells by notifications of its own. */
class Owner : public ZolCommand {
public:
  Owner() : ZolCommand(nullptr, "Owner") {}
  ZolNotifPropagationMode AnalyseNotification(ZolCommand*, ZolNotification* notification) override
  {
    const std::string name = notification->IsA();
    if (name.starts_with("ZolQel")) _log.push_back(name);
    return ZolNotifKept;
  }
  Lines TakeLog() { return std::exchange(_log, {}); }

private:
  Lines _log;
};

/** The active view has the coordinates of its sheet, and a running command owns the agents. Nothing snaps. */
class LineManipulatorTest : public DrawingTest {
protected:
  LineManipulatorTest();
  ~LineManipulatorTest() override;
  /** And with it all agents that it owns. */
  void EndCommand();
  /** Makes a view of scale 2 at (200, 100) the active one. */
  void UseScaledView();
  static void SetGrid(int on, double spacing);
  /** The one of the handle goes when the cursor leaves it after the click. */
  static void ExpectNoCursorAfterRightClick(const ZolMathPoint2D& onHandle);
  /** Ends with the test. */
  Owner* MakeOwner();

  TestCommand* command;
  std::vector<Owner*> owners;
};
