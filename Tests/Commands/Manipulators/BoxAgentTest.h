#pragma once
#include "TestBox.h"
#include "TestCommand.h"
#include "ViewTest.h"
#include "ZolQel2DBoxManipAgent.h"

/** Owns a box manipulator agent, and notes what it tells. */
class BoxCommand : public TestCommand {
public:
  BoxCommand(ZolPathElement* path, ZolI2DBoxManipulatable* box, unsigned style,
             const std::function<void(ZolQel2DBoxManipAgent&)>& setUp, unsigned char onPath = 0);
  ZolNotifPropagationMode AnalyseNotification(ZolCommand* from, ZolNotification* notification) override;
  void RequestDelayedDestruction() override;

  ZolQel2DBoxManipAgent* agent;
};

/** A view that lies on its sheet at scale 1, and in it a rectangle of 10 x 5 at (0, 0) that a command manipulates. */
class BoxAgentTest : public ViewTest {
protected:
  BoxAgentTest();
  ~BoxAgentTest() override;

  typedef ZolQel2DBoxManipAgent Agent;
  /** Outline, fill, corners, sides, rotation; each drag an undo step. */
  static constexpr unsigned Usual = 0x40703;
  void Start(unsigned style = Usual, const std::function<void(Agent&)>& setUp = nullptr);

  static std::vector<std::string> TakeLog() { return std::exchange(TestCommand::log, {}); }
  /** The place is one of the sheet. */
  static void ExpectHandle(const std::string& name, const ZolMathPoint2D& place);
  /** All that the usual style gives. */
  void ExpectHandlesOnBox() const;
  /** Corner, width and height of the rectangle. */
  void ExpectBox(const ZolMathPoint2D& corner, double width, double height) const;

  ZolVar<ZolPathElement> path;
  ZolVar<TestRectangle> rectangle;
  ZolVar<TestBox> box;
  BoxCommand* command = nullptr;
};
