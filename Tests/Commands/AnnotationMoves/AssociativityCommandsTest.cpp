/*
 * Runs the commands that tie annotations to elements or free them again, and checks which picks
 * they accept, which link results and what undo brings back. Most tests select annotations, start
 * a command and click on an element; a refused element leaves the command in its waiting state, an
 * accepted one ends it. The outcome is then read from the model through GetPositionElement and
 * GetOrientationElement. Loops of followers, cells of tables, other views and links that exist
 * already are the cases where a plain click is not enough to make a link.
 */
#include "AnnotationMovesTest.h"
#include "ZolAssociativeLink.h"
#include "ZolCommandHeader.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolI2DLine.h"
#include "ZolI2DWFFactory.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwTable.h"
#include "ZolISpecObject.h"
#include "ZolUndoRequest.h"
#include "ZolViewerDriver.h"

class AssociativityCommandsTest : public AnnotationMovesTest {
protected:
  static void Start(const char* command, const char* variant)
  {
    ZolString argument(variant);
    ZolEngine::Start(command, &argument);
  }
  // Null stands for a missing link as well as for a link without an element. GetElement is called
  // only on a link that was found.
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

TEST_F(AssociativityCommandsTest, TheTextOfACellIsTiedToNothing)
{
  AddLine(view, {0, 0}, {30, 0});
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(view)->CreateTable({50, 20}, 1, 1, 10, 20, table);
  ZolBaseUnknown_var cell;
  table->GetCellObject(1, 1, cell);
  for (const char* const variant : {"", "CreateOri"}) {
    {
      const ZolEngine::Turn turn;
      const ZolVar<ZolPathElement> path = GetPath(table);
      // The path leads through the table down to the cell, so its leaf, and with it the selected
      // object, is the cell and not the table.
      path->AddChildElement(cell);
      ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(path);
    }
    Start("ZolDrwAssocCreateCmd", variant);
    ZolViewerDriver::Click(ZolMathPoint2D(20, 0));
    EXPECT_NE("", GetState()) << "the line is refused";
    // The refused line leaves the command waiting, so it is ended here before the other variant
    // starts.
    ZolEngine::Escape();
    EXPECT_FALSE(GetPositionElement(cell) || GetOrientationElement(cell));
  }
}

TEST_F(AssociativityCommandsTest, ATableIsNotTiedToItsOwnCellNorToOneThatFollowsIt)
{
  ZolIDrwTable_var tables[2];
  ZolVar<ZolPathElement> cells[2];
  for (int i = 0; i < 2; ++i) {
    ZolIAnnBaseFactory_var(view)->CreateTable({50.0 * i, 20}, 1, 1, 10, 20, tables[i]);
    ZolBaseUnknown_var cell;
    tables[i]->GetCellObject(1, 1, cell);
    // The paths are kept because the cells are needed twice: as picks in the tree and, through
    // their leaf, as the element of a direct call.
    cells[i] = GetPath(tables[i]);
    cells[i]->AddChildElement(cell);
  }
  // Tells whether the table has any position link afterwards, not which one. The order of the
  // calls below therefore matters: tie(0, 0) must come while table 0 is still free, since after
  // tie(0, 1) it would return true even for a refused pick.
  const auto tie = [&](int table, int toCellOf) {
    {
      const ZolEngine::Turn turn;
      // Emptied first, so that each call ties one table alone and not also that of the call
      // before.
      ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
      ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(GetPath(tables[table]));
    }
    Start("ZolDrwAssocCreateCmd", "");
    ZolEngine::PickInTree(*cells[toCellOf], 1);
    ZolEngine::Escape();
    return GetPositionElement(tables[table]) != nullptr;
  };
  EXPECT_FALSE(tie(0, 0));
  EXPECT_TRUE(tie(0, 1));
  // Table 0 now follows the cell of table 1, so this link would close a loop.
  EXPECT_FALSE(tie(1, 0));
  // The model refuses the loop as well, so the rule does not depend on the command.
  EXPECT_EQ(ZolIDrwAnnotation_var(tables[1])->CreateAssociativePosition(cells[0]->GetLeafElement(), 0, 1,
                                                                        ZolAssOnAnnotation, ZolAssOnElement),
            E_FAIL);
}

TEST_F(AssociativityCommandsTest, SelectedAnnotationsFollowAnElementUntilTheyAreFreed)
{
  const ZolBaseUnknown_var line = AddLine(view, {0, 0}, {30, 0}),
                           ofOtherView = AddLine(other, {0, 0}, {30, 0});
  const ZolIDrwText_var text = AddText(50, 20);
  const ZolIDrwDimDimension_var dimension = ZolDrawingDriver::AddDimension(view, 1, {{0, 30}, {30, 30}});
  // Each row holds a pair of commands, the state in which the first one waits, the reader of its
  // link, and a new place for the line with its effect on the text. Moving the line by 5 takes the
  // text from (50, 20) to (55, 20) at angle 0; turning the line from (30, 0) to (0, 30) leaves the
  // text in place and gives it an angle of 90.
  const struct {
    const char *create, *remove, *state;
    ZolBaseUnknown_var (*getElement)(const ZolIDrwAnnotation_var&);
    ZolMathPoint2D lineFrom;
    ZolMathVector2D lineAlong;
    ZolMathPoint2D position;  // of the text that has followed the line
    double angle;
  } variants[] = {{"ZolDrwAssocCreateCmd",
                   "ZolDrwAssocDeleteCmd",
                   "WaitElementState",
                   GetPositionElement,
                   {5, 0},
                   {30, 0},
                   {55, 20},
                   0},
                  {"OrientationLink",
                   "DeleteOrientationLink",
                   "WaitElementStateOri",
                   GetOrientationElement,
                   {0, 0},
                   {0, 30},
                   {50, 20},
                   90}};
  for (const auto& variant : variants) {
    SCOPED_TRACE(variant.state);
    const auto placeLine = [&line](const ZolMathPoint2D& from, const ZolMathVector2D& along) {
      ZolI2DLine_var(line)->SetLineData(from.Data(), along.Data());
    };
    // The first row leaves the line at (5, 0) and the text at (55, 20), so both go back before the
    // next row starts.
    placeLine({0, 0}, {30, 0});
    text->SetPosition(50, 20);
    ZolEngine::ClearUndo();
    ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));
    Select({text, dimension});
    ZolCommandHeader::StartCommand(variant.create);
    EXPECT_EQ(variant.state, GetState()) << "the selection counts";
    // The other view stands at (0, -60), so its line is met here although both lines have the same
    // coordinates in their views.
    ZolViewerDriver::Click(ZolMathPoint2D(20, -60));
    EXPECT_EQ(variant.state, GetState()) << "an element of another view";
    ZolViewerDriver::Click(ZolMathPoint2D(20, 0));
    EXPECT_EQ("", GetState());
    EXPECT_EQ(line, variant.getElement(text));
    // A selected annotation that takes no link does not keep the command from tying the others.
    EXPECT_FALSE(variant.getElement(dimension));
    const std::string title = GetUndoTitles();
    // Each undo step appears in brackets, so a single bracket means that the whole command is one
    // step.
    EXPECT_EQ(1, std::count(title.begin(), title.end(), '[')) << title;
    placeLine(variant.lineFrom, variant.lineAlong);
    // The line was moved directly and not by a command, so the text is updated and the change
    // dispatched here before its place is read.
    ZolISpecObject_var(text)->Update();
    ZolDfsVisuEventsToolbox::DispatchModify(text);
    const auto expectFollowed = [&] {
      EXPECT_POINT(variant.position.GetX(), variant.position.GetY(), text->GetPosition());
      EXPECT_NEAR(variant.angle, text->GetAngle(), 1e-9);
    };
    expectFollowed();

    Select({text});
    ZolCommandHeader::StartCommand(variant.remove);
    EXPECT_EQ("", GetState());
    EXPECT_FALSE(variant.getElement(text));
    // Freeing the text takes away the link but not its effect: it stays where the line has brought
    // it.
    expectFollowed();
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(line, variant.getElement(text));
    // Redo frees the text again. With its link still there, it would follow the line when the next
    // row puts that back.
    EXPECT_TRUE(ZolEngine::Redo());
  }
}

TEST_F(AssociativityCommandsTest, AnAnnotationIsUndoneBeforeItIsTied)
{
  AddLine(view, {0, 30}, {30, 30});
  ZolIDrwText_var text;
  {
    // The text and its undo step are made within one turn, so a single Undo can remove the text
    // while the command waits for an element.
    const ZolEngine::Turn turn;
    text = AddText(50, 20);
    ZolUndoCommand::Create("Text");
  }
  Select({text});
  Start("ZolDrwAssocCreateCmd", "");
  EXPECT_EQ("WaitElementState", GetState());
  EXPECT_TRUE(ZolEngine::Undo());
  // The line is still accepted and ends the command, though the annotation to be tied is gone.
  // That Redo works afterwards shows that this click added no step of its own.
  ZolViewerDriver::Click(ZolMathPoint2D(20, 30));
  EXPECT_EQ("", GetState());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_FALSE(GetPositionElement(text));
}

TEST_F(AssociativityCommandsTest, ATextIsTiedToTheAttachmentPointOfAnotherOne)
{
  const ZolIDrwText_var held = AddText(0, 0), text = AddText(50, 20);
  const ZolBaseUnknown_var line = AddLine(view, {0, 30}, {30, 30});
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
  // The click at (10, -3.3) lies close to the attachment point (10.5, -3.5) of the held text, and
  // the text jumps exactly there. It then keeps this offset: when the held text goes down by 10,
  // it follows to (10.5, -13.5).
  EXPECT_POINT(10.5, -3.5, text->GetPosition());
  held->SetPosition(0, -10);
  EXPECT_POINT(10.5, -13.5, text->GetPosition());
  held->SetPosition(0, 0);
  // One Undo brings back both the earlier link and the earlier place, so replacing the link and
  // moving the text are one step.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(line, GetPositionElement(text));
  EXPECT_POINT(50, 20, text->GetPosition());

  constexpr int Rigid = 2;
  ZolIDrwAssociativePosition_var link;
  text->GetAssociativePosition(link);
  // The mode is set on the link to the line, to see below whether the link that replaces it takes
  // the mode over.
  link->SetLinkMode(Rigid);
  SetOption("DrwTextOnAttachmentPtsOnly", 0);
  tieAt({10, -3.3});
  EXPECT_EQ(held, GetPositionElement(text));
  // With the option at 0, the same click makes the link but leaves the text at its place.
  EXPECT_POINT(50, 20, text->GetPosition());
  int mode = 0;
  // The link is fetched again, because the variable still holds the one that was replaced.
  text->GetAssociativePosition(link);
  link->GetLinkMode(mode);
  EXPECT_EQ(Rigid, mode);
}

TEST_F(AssociativityCommandsTest, OnlyATextGoesToAnAttachmentPointAlsoAfterAnUndoneChoice)
{
  const ZolIDrwText_var held = AddText(0, 0), text = AddText(50, 20);
  ZolIDrwLeader_var leader;
  ZolBaseUnknown_var tolerance;
  ZolIDftAnnotationFactory_var(view)->CreateGDT(-2, 0, 0, 50, 50, leader, tolerance);
  // Nothing is selected, so the command first asks for the annotation and then for the element.
  Start("ZolDrwAssocCreateCmd", "");
  ZolViewerDriver::Click(GetMiddle(text));
  // Takes back only the choice of the text; the command goes on and accepts the tolerance in its
  // place.
  EXPECT_TRUE(ZolEngine::Undo());
  ZolViewerDriver::Click(GetMiddle(tolerance));
  ZolViewerDriver::Click(ZolMathPoint2D(10, -3.3));
  EXPECT_EQ(held, GetPositionElement(tolerance));
  // A text would have gone to (10.5, -3.5) with this click. The tolerance is tied but stays at
  // (50, 50), so nothing of the undone choice of a text is left in the command.
  EXPECT_POINT(50, 50, ZolIDrwAnnotation_var(tolerance)->GetPosition());
}

TEST_F(AssociativityCommandsTest, AnnotationsFollowNeitherThemselvesNorTheirFollowers)
{
  const ZolIDrwText_var text = AddText(50, 20), follower = AddText(50, 40), next = AddText(50, 60);
  // The last text follows the first through two links of different kinds, a position and then an
  // orientation. Both variants of the command must therefore look through both kinds to find the
  // loop.
  follower->CreateAssociativePosition(text, 0, 1, ZolAssOnAnnotation, ZolAssOnElement);
  next->CreateAssociativeOrientation(follower, ZolAssOnElement);
  Select({text});
  for (const char* const variant : {"", "CreateOri"}) {
    Start("ZolDrwAssocCreateCmd", variant);
    for (const ZolIDrwText_var& refused : {text, follower, next}) {
      ZolViewerDriver::Click(GetMiddle(refused));
      // A refusal keeps the command waiting, so all three texts can be tried in one run.
      EXPECT_NE("", GetState());
    }
    ZolEngine::Escape();
  }
  EXPECT_FALSE(GetPositionElement(text));
  EXPECT_FALSE(GetOrientationElement(text));
}

TEST_F(AssociativityCommandsTest, AnAnnotationMayFollowOthersThatFollowEachOther)
{
  const ZolIDrwText_var text = AddText(50, 20), first = AddText(50, 40), second = AddText(50, 60);
  // Only this half of the loop is made by the regular call. The link back is added directly as a
  // child, past the check that refuses loops.
  first->CreateAssociativePosition(second, 0, 1, ZolAssOnAnnotation, ZolAssOnElement);
  // No command makes such a loop, but drawings may hold one.
  ZolSysDynamicCast<ZolFeatureObject>(second)->AddChild(
      ZolTake(new ZolAssociativePosition(first, nullptr, ZolAssOnElement)));
  Select({text});
  Start("ZolDrwAssocCreateCmd", "");
  // The search for the text among those that the first one follows goes from first to second and
  // back to first. It has to end there and accept the pick, because the text is not part of the
  // loop.
  ZolViewerDriver::Click(GetMiddle(first));
  EXPECT_EQ(first, GetPositionElement(text));

  ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));
  const ZolIDrwText_var note = AddText(0, 20);
  ZolEngine::Start("ZolQel2DAddLeaderCmd");
  ZolViewerDriver::Click(GetMiddle(note));
  // The first click chose the text that gets the leader, this one what its end is tied to. The
  // second text is in the loop, so the same search has to end here too.
  ZolViewerDriver::Click(GetMiddle(second));
  // Stops the test here if there is no leader, since the next line asks for the first one; leaders
  // are counted from 1.
  ASSERT_EQ(1, ZolIDrwEltWithLeader_var(note)->GetNumberOfLeaders());
  EXPECT_EQ("position", GetLink(ZolIDrwEltWithLeader_var(note)->GetLeader(1)));
}

TEST_F(AssociativityCommandsTest, OutsideOfTheActiveObjectLinksAreNotReplaced)
{
  const ZolBaseUnknown_var line = AddLine(view, {0, 0}, {30, 0});
  AddLine(view, {0, 30}, {30, 30});
  const ZolIDrwText_var text = AddText(50, 20);
  text->CreateAssociativePosition(line, 0, 1, ZolAssStandard, ZolAssOnElement);
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  // A copy of the path, so that the active object can be set back after it was changed.
  const ZolPathElement active = editor->GetUIActiveObject();
  Select({text});
  Start("ZolDrwAssocCreateCmd", "");
  // The text and both lines are in the first view, so with the other view active the link of the
  // text may not be replaced.
  editor->SetUIActiveObject(MakePath({drawing, sheet, other}));
  ZolViewerDriver::Click(ZolMathPoint2D(20, 30));
  EXPECT_EQ("WaitElementState", GetState());
  editor->SetUIActiveObject(active);
  // The command was still waiting, so with the former active object back the same line is accepted
  // without a new start.
  ZolViewerDriver::Click(ZolMathPoint2D(10, 30));
  EXPECT_EQ("", GetState());
  EXPECT_NE(line, GetPositionElement(text));
}

TEST_F(AssociativityCommandsTest, ElementsWithoutDirectionChangeNothing)
{
  const ZolBaseUnknown_var line = AddLine(view, {0, 0}, {30, 0});
  const double place[] = {60, 0};
  const ZolBaseUnknown_var point = ZolTake(ZolI2DWFFactory_var(view)->CreatePoint(place));
  const ZolIDrwText_var text = AddText(50, 20);
  // An existing link is needed here to show that the pick below does not remove it.
  text->CreateAssociativeOrientation(line, ZolAssOnElement);
  Select({text});
  Start("ZolDrwAssocCreateCmd", "CreateOri");
  // Unlike a refused element, the point ends the command, but the link to the line stays and no
  // undo step is made.
  ZolViewerDriver::Click(ZolMathPoint2D(60, 0));
  EXPECT_EQ("", GetState());
  EXPECT_EQ(line, GetOrientationElement(text));
  EXPECT_EQ("", GetUndoTitles());
}
