// What the bases offer to commands besides the flows.

#include "DrawingTest.h"
#include "TestCommand.h"
#include "TestNoteCmd.h"
#include "ZolBarView.h"
#include "ZolDlgDriver.h"
#include "ZolDuiAssocInfos.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwText.h"
#include "ZolIDrwTextProperties.h"
#include "ZolQelAnchorPointManager.h"

namespace {

/** Lets a test do what derived commands do. */
class OpenNoteCmd : public ZolTestNoteCmd {
public:
  using ZolTestNoteCmd::_annotation;
  using ZolTestNoteCmd::_factoryPath;
  using ZolTestNoteCmd::_hasSnappedOnOrientation;
  using ZolTestNoteCmd::_targets;
  using ZolTestNoteCmd::CreateAnchorPointBarView;
  using ZolTestNoteCmd::FinishPositionAnnotationWithLeader;
  using ZolTestNoteCmd::GetPathElementOfCreatedAnnot;
  using ZolTestNoteCmd::PutElemInCSO;
  using ZolTestNoteCmd::ZolTestNoteCmd;
};

// Gives the tests a text at (10, 40) and a running command whose protected members they can call
// and set directly, without going through the dialog flow.
class BasesTest : public DrawingTest {
protected:
  // Starts the command on the full path down to the annotation and then sets _annotation by hand,
  // because the methods under test work on that member.
  OpenNoteCmd* Start(const ZolBaseUnknown_var& annotation)
  {
    ZolPathElement path = MakePath({drawing, sheet, view, annotation});
    auto* const command = TestCommand::Start<OpenNoteCmd>(&path);
    command->_annotation = annotation;
    return command;
  }

  // Initialized after the base fixture has been constructed, which is why view can be used here.
  const ZolBaseUnknown_var text = ZolIAnnBaseFactory_var(view)->CreateText(10, 40, "Hello");
};

}  // namespace

TEST_F(BasesTest, NothingIsEditedOutsideOfAnnotationFactories)
{
  // The path ends at the sheet and holds no view, so no command comes back and a failed pointer
  // check is logged.
  ZolPathElement path = MakePath({drawing, sheet});
  EXPECT_FALSE(TestCommand::Start<OpenNoteCmd>(&path));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
}

TEST_F(BasesTest, ALeaderThatSnappedKeepsItsDirectionToTheFirstTarget)
{
  ZolBaseUnknown_var made;
  ZolIDftElementWithLeader_var(text)->AddLeader(0, {20, 0}, made, -1);
  const ZolIDrwLeader_var leader = made;
  // The leader begins with a position link to the line, which a successful finish has to replace
  // by an orientation.
  leader->CreateAssociativePosition(line, nullptr, ZolAssOnElement);
  OpenNoteCmd* const command = Start(text);
  // Declares a new orientation on every call, so a result from an earlier call cannot be mistaken
  // for a fresh one.
  const auto finish = [&] {
    ZolIDrwAssociativeOrientation_var orientation;
    EXPECT_EQ(S_OK, command->FinishPositionAnnotationWithLeader());
    leader->GetAssociativeOrientation(orientation);
    return orientation;
  };
  EXPECT_FALSE(finish());
  // The flag alone is not enough: with _targets still empty the call returns S_OK, logs the
  // missing pointer and creates no orientation.
  command->_hasSnappedOnOrientation = true;
  EXPECT_FALSE(finish());
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));

  command->_targets.Append(line);
  const ZolIDrwAssociativeOrientation_var orientation = finish();
  ASSERT_TRUE(orientation);
  ZolBaseUnknown_var element;
  orientation->GetElement(element);
  EXPECT_TRUE(element == line);
  ZolIDrwAssociativePosition_var position;
  leader->GetAssociativePosition(position);
  // The position link is gone, so the leader now has the orientation alone.
  EXPECT_FALSE(position);

  // Between two elements it stays as it is.
  leader->CreateAssociativePosition(line, AddLine(view, {20, 0}, {20, 50}), ZolAssOnElement);
  // Flag and target are still set here, so it is the link between two elements that prevents the
  // orientation.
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
  // One anchor leaves nothing to choose, so no bar appears.
  EXPECT_FALSE(show({1}));
  ZolBarView* const bar = show({1, 2, 9});
  ASSERT_TRUE(bar && bar->IsVisible());
  float x = 0, y = 0, z = 0;
  bar->GetModel()->GetBarAnchorPoint(x, y, z);
  // The hot point (10, 40) comes back as (110, 90), shifted by (100, 50) against the coordinates
  // passed in.
  EXPECT_TRUE(x == 110 && y == 90);

  EXPECT_TRUE(ZolDlgDriver::PressBar(bar, "BottomRight"));
  ZolDrwAnchorPoint anchor;
  ZolIDrwTextProperties_var(text)->GetAnchorPoint(anchor);
  // Just the last digit is compared, since the anchor value may carry more than the position.
  EXPECT_EQ(9, anchor % 10);
  ZolEngine::Escape();
  // Escape removes the bar and its manager and also takes back the choice: the last digit goes
  // from 9 to 1 again.
  EXPECT_FALSE(ZolDlgDriver::FindBar("BarView") || ZolQelAnchorPointManager::GetManager(0));
  ZolIDrwTextProperties_var(text)->GetAnchorPoint(anchor);
  EXPECT_EQ(1, anchor % 10);
}

TEST_F(BasesTest, TheEditedAnnotationIsSelectedButNotHighlighted)
{
  OpenNoteCmd* const command = Start(text);
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  // Another element is selected first, to show that PutElemInCSO replaces the selection instead of
  // adding to it. The path is cloned because MakePath returns a temporary that ends with this
  // statement.
  editor->GetCSO()->AddElement(ZolTake(MakePath({drawing, sheet, view, line}).Clone()));
  EXPECT_EQ(S_OK, command->PutElemInCSO(text));
  ASSERT_EQ(1, editor->GetCSO()->GetSize());
  EXPECT_EQ(MakePath({drawing, sheet, view, text}), *dynamic_cast<ZolPathElement*>((*editor->GetCSO())[0]));
  EXPECT_EQ(0, editor->GetHSO()->GetSize());
  // The factory path stops at the view, one level above the annotation.
  EXPECT_EQ(MakePath({drawing, sheet, view}), command->_factoryPath);

  // No path leads to an annotation of another view.
  const ZolBaseUnknown_var elsewhere = ZolIAnnBaseFactory_var(other)->CreateText(0, 0, "Other");
  EXPECT_FALSE(command->GetPathElementOfCreatedAnnot(elsewhere));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  ZolEngine::Escape();
}
