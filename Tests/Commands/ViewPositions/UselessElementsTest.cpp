/*
 * Checks the command that deletes dimensions and center lines whose elements are gone. The fixture
 * draws a circle and a line and dresses both through the real commands; a test then deletes one of
 * them or both and calls Run with the answer to the coming question. GetMessage and Count show
 * what the user was told and what is left in the view.
 */
#include "ViewPositionTest.h"
#include "ZolDlgDriver.h"
#include "ZolDlgNotify.h"
#include "ZolDrawingDriver.h"
#include "ZolDressUpObject.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolI2DWFFactory.h"
#include "ZolViewObject.h"

/** A circle with its center lines and a line with its length, and a text that needs neither. */
class UselessElements : public ViewPositionTest {
protected:
  UselessElements()
  {
    AddText(0, 60);
    circle = ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(Point(20, 20).Data(), 10));
    ZolEngine::Start("Zol2DBaseCenterLineCmd");
    Click(130, 70);
    ZolEngine::Escape();
    line = AddLine(view, {0, 0}, {50, 0});
    ZolEngine::Start("ZolDrwLengthDistanceDimCmd");
    Click(110, 50);
    Click(110, 40);
    ZolEngine::Escape();
    // The tests rely on one of each, so a click that missed is noticed here.
    EXPECT_EQ("DrwCenterLine 1 DrwDimension 1", Count());
  }

  std::string Count() const
  {
    std::string counts;
    for (const char* kind : {"DrwCenterLine", "DrwDimension"})
      counts += std::string(counts.empty() ? "" : " ") + kind + " " +
                std::to_string(ZolDrawingDriver::CountChildren(view, kind));
    return counts;
  }
  static void Run(int answer)
  {
    ZolDlgDriver::ClearMessages();
    // The question comes up while the command starts, so its answer has to be waiting.
    ZolDlgDriver::QueueAnswer(answer);
    ZolEngine::Start("ZolQelDeleteUselessElementsCmd");
    EXPECT_EQ("", GetState());
  }
  static std::string GetMessage()
  {
    // With no message or several the result is empty, so a comparison with the expected text
    // fails.
    if (ZolDlgDriver::Messages().size() != 1) return "";
    const ZolDlgDriver::Message& message = ZolDlgDriver::Messages()[0];
    return std::string(message.title.ToUtf8()) + ": " + std::string(message.text.ToUtf8());
  }

  ZolBaseUnknown_var circle, line;
};

TEST_F(UselessElements, TheyAreDeletedWhenTheUserAgrees)
{
  Run(ZolDlgNotify::AnswerOK);
  EXPECT_EQ("No Useless Elements: Every dimension, center line and axis line stands on an element.",
            GetMessage());

  Delete(circle);
  Run(ZolDlgNotify::AnswerNo);
  EXPECT_EQ(
      "Delete Useless Elements: 1 dimension, center line or axis line has lost its elements.\n"
      "Do you want to delete them?",
      GetMessage());
  // No keeps the center line, and nothing stays selected.
  EXPECT_EQ("DrwCenterLine 1 DrwDimension 1", Count());
  EXPECT_EQ(0, CountSelected());
  auto* const window =
      dynamic_cast<ZolFrmNavigGraphicWindow*>(ZolFrmLayout::GetCurrentLayout()->GetCurrentWindow());
  ASSERT_TRUE(window);
  EXPECT_EQ(1, window->GetNavigBox()->GetCenter().GetSize()) << "the tree shows it";

  Run(ZolDlgNotify::AnswerYes);
  EXPECT_EQ("DrwCenterLine 0 DrwDimension 1", Count());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("DrwCenterLine 1 DrwDimension 1", Count());
  // The first undo brought back the center line, this one the circle on which it stands.
  EXPECT_TRUE(ZolEngine::Undo());
  Run(ZolDlgNotify::AnswerOK);
  EXPECT_EQ("DrwCenterLine 1 DrwDimension 1", Count()) << "the circle is there again";
}

/** A center line that stays, whoever deletes it. */
class TestLastingCenterLine : public ZolCenterLineObject {
public:
  using ZolCenterLineObject::ZolCenterLineObject;
  // Doing nothing here makes the deletion fail for this one element.
  void Delete() override {}
};

TEST_F(UselessElements, AllStayWhenOneCannotBeDeleted)
{
  ZolViewObject* const holder = ZolViewObject::Find(view);
  const auto lasting =
      ZolTake(new TestLastingCenterLine(ZolSysDynamicCast<ZolFeatureObject>(circle), nullptr, 5));
  holder->AddChild(lasting);
  lasting->FollowElements();
  Delete(line);
  Delete(circle);
  // Counted after line and circle are gone, when their dimension and center lines have all lost
  // their elements. The same count afterwards shows that one failure keeps the others as well.
  const std::string before = Count();
  Run(ZolDlgNotify::AnswerYes);
  EXPECT_EQ(before, Count());
  EXPECT_EQ(2u, ZolDlgDriver::Messages().size()) << "the question, and why not";
  // The failed deletion is expected to leave this entry in the log.
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}
