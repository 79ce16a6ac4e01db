/*
 * Checks the commands that tie annotations to elements and free them again, by position or by
 * orientation. The tests select annotations, start a command with a variant text, click on a
 * candidate and then read the link back from the annotation. The name of the current state tells
 * whether the command still waits or has ended. Undo titles and undo steps show what was recorded.
 */
#include "AnnotationMovesTest.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolI2DWFFactory.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwDimDimension.h"
#include "ZolUndoRequest.h"
#include "ZolViewerDriver.h"

class AssociativityCommandsTest : public AnnotationMovesTest {
protected:
  static void Start(const char* command, const char* variant)
  {
    ZolString argument(variant);
    ZolEngine::Start(command, &argument);
  }
  // Null when the annotation has no position link. Static, like its counterpart for orientations,
  // so that its address fits into the table of variants.
  static ZolBaseUnknown_var GetPositionElement(const ZolIDrwAnnotation_var& annotation)
  {
    ZolIDrwAssociativePosition_var link;
    ZolBaseUnknown_var element;
    annotation->GetAssociativePosition(link);
    if (link) link->GetElement(element);
    return element;
  }
  static ZolBaseUnknown_var GetOrientationElement(const ZolIDrwAnnotation_var& annotation)
  {
    ZolIDrwAssociativeOrientation_var link;
    ZolBaseUnknown_var element;
    annotation->GetAssociativeOrientation(link);
    if (link) link->GetElement(element);
    return element;
  }
};

TEST_F(AssociativityCommandsTest, SelectedAnnotationsFollowAnElementUntilTheyAreFreed)
{
  const ZolBaseUnknown_var line = DrawingTest::AddLine(view, {0, 0}, {30, 0}),
                           ofOtherView = DrawingTest::AddLine(other, {0, 0}, {30, 0});
  const ZolIDrwText_var text = AddText(50, 20);
  // Each row is one way through the same steps: the arguments for creating and deleting, the state
  // expected while waiting, and the function that reads the link.
  const struct {
    const char *create, *remove, *state;
    ZolBaseUnknown_var (*getElement)(const ZolIDrwAnnotation_var&);
  } variants[] = {{"", "", "WaitElementState", GetPositionElement},
                  {"CreateOri", "DeleteOri", "WaitElementStateOri", GetOrientationElement}};
  for (const auto& variant : variants) {
    SCOPED_TRACE(variant.state);
    // Empties the undo list, so that the titles counted below come from this round alone.
    ZolEngine::ClearUndo();
    ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));
    Select({text});
    Start("ZolDrwAssocCreateCmd", variant.create);
    EXPECT_EQ(variant.state, GetState()) << "the selection counts";
    // The click is refused and the command goes on waiting, so the next click still belongs to it.
    ZolViewerDriver::Click(ZolMathPoint2D(20, -60));
    EXPECT_EQ(variant.state, GetState()) << "an element of another view";
    ZolViewerDriver::Click(ZolMathPoint2D(20, 0));
    EXPECT_EQ("", GetState());
    EXPECT_EQ(line, variant.getElement(text));
    const std::string title = GetUndoTitles();
    // Every undo title begins with a bracket, so one bracket means that the whole command is one
    // step.
    EXPECT_EQ(1, std::count(title.begin(), title.end(), '[')) << title;

    Select({text});
    Start("ZolDrwAssocDeleteCmd", variant.remove);
    EXPECT_EQ("", GetState());
    EXPECT_FALSE(variant.getElement(text));
    // Freeing the text does not move it.
    EXPECT_POINT(50, 20, text->GetPosition());
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(line, variant.getElement(text));
    // Redo removes the link again, so the next variant starts with a free text.
    EXPECT_TRUE(ZolEngine::Redo());
  }
}

TEST_F(AssociativityCommandsTest, AnAnnotationIsUndoneBeforeItIsTied)
{
  DrawingTest::AddLine(view, {0, 30}, {30, 30});
  ZolIDrwText_var text;
  {
    // The block ends the turn before the text is selected and the command starts, and gives the
    // text an undo step of its own.
    const ZolEngine::Turn turn;
    text = AddText(50, 20);
    ZolUndoCommand::Create("Text");
  }
  Select({text});
  Start("ZolDrwAssocCreateCmd", "");
  EXPECT_EQ("WaitElementState", GetState());
  // Takes the text away while the command is waiting for an element. The click that follows ends
  // the command without tying anything, and redo brings the text back without a link.
  EXPECT_TRUE(ZolEngine::Undo());
  ZolViewerDriver::Click(ZolMathPoint2D(20, 30));
  EXPECT_EQ("", GetState());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_FALSE(GetPositionElement(text));
}

TEST_F(AssociativityCommandsTest, ATextIsTiedToTheAttachmentPointOfAnotherOne)
{
  const ZolIDrwText_var held = AddText(0, 0), text = AddText(50, 20);
  const ZolBaseUnknown_var line = DrawingTest::AddLine(view, {0, 30}, {30, 30});
  // Expects one click to be enough to end the command, whatever it hits.
  const auto tieAt = [&text](const ZolMathPoint2D& point) {
    Select({text});
    Start("ZolDrwAssocCreateCmd", "");
    ZolViewerDriver::Click(point);
    EXPECT_EQ("", GetState());
  };
  tieAt({20, 30});
  EXPECT_EQ(line, GetPositionElement(text));
  // A link to a line leaves the text where it is.
  EXPECT_POINT(50, 20, text->GetPosition());

  // The new link takes the place of the old one.
  tieAt({10, -3.3});
  EXPECT_EQ(held, GetPositionElement(text));
  // The click at (10, -3.3) is close to an attachment point of the other text, and the tied text
  // jumps there from (50, 20).
  EXPECT_POINT(10.5, -3.5, text->GetPosition());
  held->SetPosition(0, -10);
  // The offset is kept: moving the held text down by 10 takes -3.5 to -13.5.
  EXPECT_POINT(10.5, -13.5, text->GetPosition());
  // Moved back so that the later click at (10, -3.3) finds the held text in its old place.
  held->SetPosition(0, 0);
  // One undo brings back both the former link to the line and the former place.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(line, GetPositionElement(text));
  EXPECT_POINT(50, 20, text->GetPosition());

  // With the option off the link is still made, but the text does not jump to the attachment
  // point.
  SetOption("DrwTextOnAttachmentPtsOnly", 0);
  tieAt({10, -3.3});
  EXPECT_EQ(held, GetPositionElement(text));
  EXPECT_POINT(50, 20, text->GetPosition());
}

TEST_F(AssociativityCommandsTest, AnnotationsFollowNeitherThemselvesNorTheirFollowers)
{
  const ZolIDrwText_var text = AddText(50, 20), follower = AddText(50, 40), next = AddText(50, 60);
  // Builds a chain that mixes both kinds of link: follower depends on text by position, next
  // depends on follower by orientation. Tying text to either would close a loop.
  follower->CreateAssociativePosition(text, 0, 1, ZolAssOnAnnotation, ZolAssOnElement);
  next->CreateAssociativeOrientation(follower, ZolAssOnElement);
  Select({text});
  for (const char* const variant : {"", "CreateOri"}) {
    Start("ZolDrwAssocCreateCmd", variant);
    for (const ZolIDrwText_var& refused : {text, follower, next}) {
      ZolViewerDriver::Click(GetMiddle(refused));
      // A refused click leaves the command waiting, so all three candidates can be tried in one
      // run.
      EXPECT_NE("", GetState());
    }
    // Nothing was accepted, so the command has to be ended by hand before the next variant starts.
    ZolEngine::Escape();
  }
  EXPECT_FALSE(GetPositionElement(text));
  EXPECT_FALSE(GetOrientationElement(text));
}

TEST_F(AssociativityCommandsTest, DimensionsAreLeftOutAndElementsWithoutDirectionChangeNothing)
{
  const ZolBaseUnknown_var line = DrawingTest::AddLine(view, {0, 0}, {30, 0});
  // The point lies beyond the end of the line at (30, 0), so a click there cannot hit the line.
  const double place[] = {60, 0};
  const ZolBaseUnknown_var point = ZolTake(ZolI2DWFFactory_var(view)->CreatePoint(place));
  const ZolIDrwText_var text = AddText(50, 20);
  const ZolIDrwDimDimension_var dimension = ZolDrawingDriver::AddDimension(view, 1, {{0, 30}, {30, 30}});
  // The dimension is selected together with the text, but just the text gets a link.
  Select({text, dimension});
  Start("ZolDrwAssocCreateCmd", "");
  ZolViewerDriver::Click(ZolMathPoint2D(20, 0));
  EXPECT_EQ(line, GetPositionElement(text));
  EXPECT_FALSE(GetPositionElement(dimension));

  // Made directly rather than by the command, so there is an older orientation that the click on
  // the point could overwrite.
  text->CreateAssociativeOrientation(line, ZolAssOnElement);
  const std::string titles = GetUndoTitles();
  Select({text});
  Start("ZolDrwAssocCreateCmd", "CreateOri");
  ZolViewerDriver::Click(ZolMathPoint2D(60, 0));
  EXPECT_EQ("", GetState());
  EXPECT_EQ(line, GetOrientationElement(text));
  // The command ends on the click, yet it adds no undo step and the old orientation survives.
  EXPECT_EQ(titles, GetUndoTitles());
}
