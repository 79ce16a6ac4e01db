// What the bases offer to commands besides the flows.

#include "DrawingTest.h"
#include "TestCommand.h"
#include "TestNoteCmd.h"
#include "ZolBarView.h"
#include "ZolDftModelToolbox.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolDuiAssocInfos.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwTextProperties.h"
#include "ZolISO.h"
#include "ZolQelAnchorPointManager.h"
#include "ZolQelBarViewGroup.h"
#include "ZolQelBarViewItem.h"
#include "ZolQelBarViewModel.h"
#include "ZolQelLeaderSnapPreview.h"
#include "ZolUndoRequest.h"

namespace {

/** Lets a test do what derived commands do. */
class OpenNoteCmd : public ZolTestNoteCmd {
public:
  using ZolTestNoteCmd::_annotation;
  using ZolTestNoteCmd::_factoryPath;
  using ZolTestNoteCmd::_isUndoneAtEnd;
  using ZolTestNoteCmd::_leaderSnapPreview;
  using ZolTestNoteCmd::_targets;
  using ZolTestNoteCmd::CreateAnchorPointBarView;
  using ZolTestNoteCmd::EnterAction_InitializePositionManager;
  using ZolTestNoteCmd::FinishPositionAnnotationWithLeader;
  using ZolTestNoteCmd::GetPathElementOfCreatedAnnot;
  using ZolTestNoteCmd::HideSnapLeaderPreview;
  using ZolTestNoteCmd::PositionAnnotationWithLeader;
  using ZolTestNoteCmd::PutElemInCSO;
  using ZolTestNoteCmd::ZolTestNoteCmd;
};

// The tests call the methods of the bases directly instead of clicking through the graph, so the
// fixture brings the command into the state these methods expect. leader stays null until
// StartOnLeader has run.
class BasesTest : public DrawingTest {
protected:
  OpenNoteCmd* Start(const ZolBaseUnknown_var& annotation)
  {
    ZolPathElement path = MakePath({drawing, sheet, view, annotation});
    auto* const command = TestCommand::Start<OpenNoteCmd>(&path);
    command->_annotation = annotation;
    return command;
  }

  /** The command places the leader of a text. It starts at (40, 20); the grid has a step of 5. */
  OpenNoteCmd* StartOnLeader()
  {
    // The step explains the points expected below: a cursor at (11, 22) goes to (10, 20) and one
    // at (42, 1) to (40, 0).
    SetOption("PaperGridSpacingSetting", 5.0);
    SetOption("SnapOnDirectionSetting", 1);
    const ZolBaseUnknown_var carrier = ZolIAnnBaseFactory_var(view)->CreateText(40, 21.75, "Hello");
    ZolBaseUnknown_var made;
    ZolIDftElementWithLeader_var(carrier)->AddLeader(8, {0, 30}, made, -1);
    leader = made;
    OpenNoteCmd* const command = Start(leader);
    // ZolTestNoteCmd runs this on entry into its point state. The tests call the positioning
    // methods without getting there, so it has to be called here, once the leader is set as the
    // annotation.
    command->EnterAction_InitializePositionManager(nullptr);
    return command;
  }

  const ZolBaseUnknown_var text = ZolIAnnBaseFactory_var(view)->CreateText(10, 40, "Hello");
  ZolIDrwLeader_var leader;
};

}  // namespace

TEST_F(BasesTest, NothingIsEditedOutsideOfAnnotationFactories)
{
  // The path ends at the sheet and names no view. Start then gives null, and the check that
  // stopped it leaves an entry in the log, which the test has to expect.
  ZolPathElement path = MakePath({drawing, sheet});
  EXPECT_FALSE(TestCommand::Start<OpenNoteCmd>(&path));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
}

TEST_F(BasesTest, ALeaderStaysWhereItSnappedWhileShiftIsHeld)
{
  OpenNoteCmd* const command = StartOnLeader();
  const auto move = [&](const ZolMathPoint2D& cursor, int modifiers) {
    EXPECT_EQ(S_OK, command->PositionAnnotationWithLeader(cursor, modifiers, 1, nullptr));
    return leader->GetPoint(1);
  };
  EXPECT_EQ(ZolMathPoint2D(10, 20), move({11, 22}, 0));  // level with its start
  const ZolVar<ZolQelLeaderSnapPreview> preview = command->_leaderSnapPreview;
  ZolISO* const shown = ZolFrmEditor::GetCurrentEditor()->GetISO();
  ASSERT_TRUE(preview && shown->Locate(preview) >= 0);
  EXPECT_TRUE(preview->GetSnapFlag());

  // The end is put on the snapped point with Shift, then the cursor goes up to (11, 39). The end
  // has to stay at (10, 20), although the grid alone would give (10, 40).
  move({11, 22}, 1);
  EXPECT_EQ(ZolMathPoint2D(10, 20), move({11, 39}, 1));
  // The result of the first move without Shift is not looked at. The second one has to be back on
  // the grid, 11 at 10 and 39 at 40.
  move({11, 39}, 0);
  EXPECT_EQ(ZolMathPoint2D(10, 40), move({11, 39}, 0));
  command->HideSnapLeaderPreview();
  EXPECT_FALSE(preview->GetSnapFlag());
  ZolEngine::Escape();
  EXPECT_EQ(0, shown->GetSize());
}

TEST_F(BasesTest, ALeaderThatSnappedAcrossATargetKeepsItsDirection)
{
  OpenNoteCmd* const command = StartOnLeader();
  const auto finish = [&] {
    ZolIDrwAssociativeOrientation_var orientation;
    EXPECT_EQ(S_OK, command->FinishPositionAnnotationWithLeader());
    leader->GetAssociativeOrientation(orientation);
    return orientation;
  };
  command->PositionAnnotationWithLeader({10, 10}, 0, 1, nullptr);
  EXPECT_FALSE(finish());
  // (42, 1) goes to (40, 0), straight below the start at (40, 20). The snap alone is not enough
  // for an orientation: _targets is still empty, and finishing leaves an entry in the log.
  command->PositionAnnotationWithLeader({42, 1}, 0, 1, line);
  EXPECT_EQ(ZolMathPoint2D(40, 0), leader->GetPoint(1));
  EXPECT_FALSE(finish());
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));  // no target

  // Now the snapped leader has a target and a position on one element. Finishing replaces that
  // position with an orientation to the same element, which is why GetAssociativePosition has to
  // give null afterwards.
  command->_targets.Append(line);
  leader->CreateAssociativePosition(line, nullptr, ZolAssOnElement);
  const ZolIDrwAssociativeOrientation_var orientation = finish();
  ASSERT_TRUE(orientation);
  ZolBaseUnknown_var element;
  orientation->GetElement(element);
  EXPECT_TRUE(element == line);
  ZolIDrwAssociativePosition_var position;
  leader->GetAssociativePosition(position);
  EXPECT_FALSE(position);

  // Between two elements it stays as it is.
  leader->CreateAssociativePosition(line, AddLine(view, {20, 0}, {20, 50}), ZolAssOnElement);
  EXPECT_FALSE(finish());
  ZolEngine::Escape();
}

TEST_F(BasesTest, TheUserChoosesThePlaceThatLiesOnAHotPoint)
{
  typedef ZolDuiAssocInfosHotPoint Infos;
  OpenNoteCmd* const command = Start(text);
  const auto show = [command](const ZolRawCollint& anchors) {
    const auto infos = ZolTake(new Infos({10, 40}, {10, 40}, anchors, Infos::TopLeft, nullptr));
    EXPECT_EQ(S_OK, command->CreateAnchorPointBarView(infos));
    return ZolDlgDriver::FindBar("BarView");
  };
  // One place leaves nothing to choose, so the call succeeds without showing a bar.
  EXPECT_FALSE(show({1}));
  ZolBarView* const bar = show({1, 2, 9});
  ASSERT_TRUE(bar && bar->IsVisible());
  float x = 0, y = 0, z = 0;
  bar->GetModel()->GetBarAnchorPoint(x, y, z);
  EXPECT_TRUE(x == 110 && y == 90);

  EXPECT_TRUE(ZolDlgDriver::PressBar(bar, "BottomRight"));
  ZolDrwAnchorPoint anchor;
  ZolIDrwTextProperties_var(text)->GetAnchorPoint(anchor);
  // The last digit of the anchor point is the place, here 9 for BottomRight; the other digits are
  // left out of the comparison.
  EXPECT_EQ(9, anchor % 10);
  // _isUndoneAtEnd is left alone here, so the end of the command takes the choice back and the
  // place is 1 again. The next two tests clear it to keep what was done.
  ZolEngine::Escape();
  // GetManager(0) asks for the manager without making one; with 1, as in later tests, the result
  // is used at once.
  EXPECT_FALSE(ZolDlgDriver::FindBar("BarView") || ZolQelAnchorPointManager::GetManager(0));
  ZolIDrwTextProperties_var(text)->GetAnchorPoint(anchor);
  EXPECT_EQ(1, anchor % 10);
}

TEST_F(BasesTest, TheBarOfPlacesStaysWithTheTextWhereTheUserSeesIt)
{
  typedef ZolDuiAssocInfosHotPoint Infos;
  const auto infos = ZolTake(new Infos({10, 40}, {10, 40}, {1, 2}, Infos::TopLeft, nullptr));
  // The seen case comes first, because NewDrawing leaves another drawing in front.
  for (const bool isSeen : {true, false}) {
    OpenNoteCmd* const command = Start(text);
    command->PutElemInCSO(text);
    command->CreateAnchorPointBarView(infos);
    command->_isUndoneAtEnd = false;
    if (!isSeen) ZolDrawingDriver::NewDrawing();  // in a window of its own
    ZolEngine::Escape();
    EXPECT_EQ(isSeen, ZolDlgDriver::FindBar("BarView") != nullptr);
  }
}

TEST_F(BasesTest, TheBarOfPlacesGoesWithItsText)
{
  typedef ZolDuiAssocInfosHotPoint Infos;
  const auto infos = ZolTake(new Infos({10, 40}, {10, 40}, {1, 2}, Infos::TopLeft, nullptr));
  for (const bool isRunning : {true, false}) {
    OpenNoteCmd* const command = Start(text);
    command->PutElemInCSO(text);
    command->CreateAnchorPointBarView(infos);
    command->_isUndoneAtEnd = false;
    if (!isRunning) ZolEngine::Escape();
    EXPECT_TRUE(ZolDlgDriver::FindBar("BarView"));
    {
      const ZolEngine::Turn turn;
      ZolDftModelToolbox::DeleteSpec(text);
      // The deletion gets an undo step of its own, so that the undo at the end of the pass brings
      // the text back for the next one. The block ends the turn before the bar is looked for.
      ZolUndoCommand::Create("Delete");
    }
    EXPECT_FALSE(ZolDlgDriver::FindBar("BarView")) << isRunning;
    EXPECT_FALSE(ZolQelAnchorPointManager::GetManager(0)) << "groups show no bar beside it";
    if (isRunning) ZolEngine::Escape();
    ZolEngine::Undo();
  }
}

TEST_F(BasesTest, TheBarOfPlacesShowsWhichOneTheTextHas)
{
  ZolIDrwTextProperties_var(text)->SetAnchorPoint(ZolDrwAnchorPoint(25));
  // The manager works without a command too. No command ends here that would remove the bar, so
  // the test deletes the manager itself.
  ZolQelAnchorPointManager::GetManager(1)->CreateBarView({0, 0}, text, {1, 5, 9});
  const auto* const model =
      dynamic_cast<const ZolQelBarViewModel*>(ZolDlgDriver::FindBar("BarView")->GetModel());
  ASSERT_TRUE(model);
  const auto* const group = ZolSysDynamicCast<ZolQelBarViewGroup>(model->GetBarViewComponents()[1]);
  ASSERT_EQ(3, group->GetItems().Size());
  // GetCurrent is an index among the three items. 25 % 10 is 5, so of 1, 5 and 9 the middle one
  // has to be current.
  const auto* const current = ZolSysDynamicCast<ZolQelBarViewItem>(group->GetItems()[group->GetCurrent()]);
  EXPECT_EQ("MiddleCenter", current->GetOptionName());
  ZolQelAnchorPointManager::DeleteManager();
  EXPECT_FALSE(ZolDlgDriver::FindBar("BarView"));
}

TEST_F(BasesTest, APlaceChosenInTheBarIsAStepOfItsOwn)
{
  ZolQelAnchorPointManager::GetManager(1)->CreateBarView({0, 0}, text, {1, 9});
  ZolBarView* const bar = ZolDlgDriver::FindBar("BarView");
  // The second press chooses the place the text already has and must not add a step: the titles
  // show a single one, and one undo leads from 9 back to 1.
  for (const char* place : {"BottomRight", "BottomRight"}) EXPECT_TRUE(ZolDlgDriver::PressBar(bar, place));
  EXPECT_EQ("[Anchor Point]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  ZolDrwAnchorPoint anchor;
  ZolIDrwTextProperties_var(text)->GetAnchorPoint(anchor);
  EXPECT_EQ(1, anchor % 10);
  ZolQelAnchorPointManager::DeleteManager();
}

TEST_F(BasesTest, TheEditedAnnotationIsSelectedButNotHighlighted)
{
  OpenNoteCmd* const command = Start(text);
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  // The line is selected beforehand to show that PutElemInCSO replaces the selection: one element
  // is left, and it is the text.
  editor->GetCSO()->AddElement(ZolTake(MakePath({drawing, sheet, view, line}).Clone()));
  EXPECT_EQ(S_OK, command->PutElemInCSO(text));
  ASSERT_EQ(1, editor->GetCSO()->GetSize());
  EXPECT_EQ(MakePath({drawing, sheet, view, text}), *dynamic_cast<ZolPathElement*>((*editor->GetCSO())[0]));
  EXPECT_EQ(0, editor->GetHSO()->GetSize());
  EXPECT_EQ(MakePath({drawing, sheet, view}), command->_factoryPath);

  // No path leads to an annotation of another view.
  const ZolBaseUnknown_var elsewhere = ZolIAnnBaseFactory_var(other)->CreateText(0, 0, "Other");
  EXPECT_FALSE(command->GetPathElementOfCreatedAnnot(elsewhere));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  ZolEngine::Escape();
}
