/*
 * Checks when a double-click edits a line and when a drag moves it, depending on the state of its
 * view, sheet and drawing. Two adapters supply the commands, ZolTestLineEdit for editing and
 * ZolTestLineMove for moving, and TryLine turns one attempt at each into a short text.
 */
#include "CommandBlocksTest.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolManipulatorAgent.h"
#include "ZolQelEditMove2DAdapter.h"
#include "ZolViewerDriver.h"

/** Lets selected lines be moved. */
class ZolTestLineMove : public ZolQelEditMove2DAdapter {
  ZOL_CLASS(ZolTestLineMove);

public:
  // Makes PreCheck fail. It is static, so a test that sets it has to reset it.
  static inline bool refuses = false;

protected:
  ZolCommand* CreateTranslateCommand(ZolPathElement* path) override
  {
    return new ZolManipulatorAgent(path->GetLeafElement(), "MoveLine");
  }
  ZolCommand* CreateRotateCommand(ZolPathElement*) override { return nullptr; }
  unsigned char PreCheck() override { return !refuses; }
};
ZOL_REGISTER(ZolTestLineMove, CodeExtension, ZolIEditMove2D, "ZolSketchCurve");
ZOL_BOA(ZolIEditMove2D, ZolTestLineMove);

static ZolCommand* EditLine(ZolPathElement*) { return new TestCommand("EditLine"); }

/** What a double-click and a selection of the line start. */
static std::string TryLine(ZolPathElement* path)
{
  ZolViewerDriver::Click(InFreeSpace);
  const ZolCommand* const move = ZolEngine::Drag(path);
  std::string started = move ? "move " : "";
  // Messages of the drag are dropped here; those in the result come from the double-click alone.
  ZolDlgDriver::ClearMessages();
  if (ZolEngine::DoubleClick(path)) started += "edit ";
  for (const ZolDlgDriver::Message& message : ZolDlgDriver::Messages()) started += message.name.Text();
  ZolEngine::Escape();
  return started;
}

TEST_F(CommandBlocks, ElementsAreEditedAndMovedWhereTheUserWorks)
{
  ZolTestLineEdit::create = &EditLine;
  const auto path = ZolTake(MakePath({drawing, sheet, view, line}).Clone());
  EXPECT_EQ("move edit ", TryLine(path));
  ZolTestLineMove::refuses = true;
  // A refused move does not keep the line from being edited.
  EXPECT_EQ("edit ", TryLine(path));
  ZolTestLineMove::refuses = false;

  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  // In a locked view neither command starts, and the double-click tells the user why.
  EXPECT_EQ("LockPanel", TryLine(path));
  ZolDrawingDriver::SetViewState(view, 0, 1, 0);
  ZolDrawingDriver::AddSheet(drawing, "Second");
  // With a second sheet added, the line on the first one can still be edited but no longer moved.
  EXPECT_EQ("edit ", TryLine(path));
  ZolDrawingDriver::NewDrawing();
  EXPECT_EQ("", TryLine(path));
}

TEST_F(CommandBlocks, ADoubleClickInTheViewerEditsTheLine)
{
  ZolTestLineEdit::create = &EditLine;
  ZolViewerDriver::DoubleClick(OnLine);
  ASSERT_TRUE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("EditLine", ZolEngine::GetActiveCommand()->GetName());
}

TEST_F(CommandBlocks, NothingIsMovedWithoutAPick)
{
  const ZolIEditMove2D_var move = line;
  // Without a path there is nothing to translate, and null comes back.
  EXPECT_FALSE(move->Translate());
  EXPECT_TRUE(ZolCheckLog::Expect(""));
  EXPECT_FALSE(move->Rotate(nullptr));
  // Unlike Translate, Rotate is given a null path explicitly, and that is reported.
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
}
