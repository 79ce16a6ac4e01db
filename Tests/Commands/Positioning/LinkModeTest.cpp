/*
 * These tests switch the links between texts and a line from one mode to another by running the
 * two link mode commands. The fixture makes two linked texts and a free one. The test first runs a
 * command on a ready selection, then runs the other with nothing selected and clicks a text. After
 * each it reads the modes back, and at the end it checks the undo steps.
 */
#include "ViewTest.h"
#include "ZolCommandHeader.h"
#include "ZolDlcViewTextToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIQesViewText.h"
#include "ZolViewerDriver.h"

/** Texts that follow a line. */
class LinkModeTest : public ViewTest {
protected:
  ZolIDrwText_var AddLinkedText(const ZolMathPoint2D& at)
  {
    const ZolIDrwText_var text = AddText(at);
    Link(text);
    return text;
  }
  void Link(const ZolIDrwText_var& text)
  {
    EXPECT_EQ(text->CreateAssociativePosition(line, 0, 0, ZolAssPositioningBehavior(0), ZolAssOnElement),
              S_OK);
  }
  static int GetMode(const ZolIDrwText_var& text)
  {
    ZolIDrwAssociativePosition_var link;
    // Stays -1 for a text that has no link.
    int mode = -1;
    text->GetAssociativePosition(link);
    if (link) link->GetLinkMode(mode);
    return mode;
  }

  // Must be declared before the texts, since their initialisers link them to it.
  ZolBaseUnknown_var line = AddLine(view, {0, 0}, {50, 0});
  ZolIDrwText_var first = AddLinkedText({0, 10}), second = AddLinkedText({20, 10}), free = AddText(40, 10);
};

TEST_F(LinkModeTest, SelectedAnnotationsGetRigidOrAssociativeLinks)
{
  enum { Associative = 1, Rigid = 2, None = -1 };
  ASSERT_EQ(ZolDlcViewTextToolbox::CreateAndPositionViewText(view, nullptr, 0, 0), S_OK);
  ZolBaseUnknown_var viewName;
  ZolIQesViewTextAccess_var(view)->GetViewText(viewName);
  Link(viewName);
  const int ofViewName = GetMode(viewName);
  for (const ZolBaseUnknown_var& text :
       std::initializer_list<ZolBaseUnknown_var>{first, viewName, second, free})
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(GetPath(text));
  ZolCommandHeader::StartCommand("RigidLinkMode");
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(GetMode(first) == Rigid && GetMode(second) == Rigid && GetMode(free) == None);
  // The name of the view was selected too, but keeps its mode. The next check makes sure that this
  // mode was not the rigid one to begin with.
  EXPECT_EQ(GetMode(viewName), ofViewName);
  EXPECT_NE(ofViewName, Rigid);

  ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
  ZolCommandHeader::StartCommand("AssociativeLinkMode");
  // A click in a locked view is refused: the command goes on waiting, and no undo step comes of
  // it.
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  ZolViewerDriver::Click(ZolMathPoint2D(2, 9));
  EXPECT_TRUE(ZolEngine::GetActiveCommand()) << "the view is locked";
  ZolDrawingDriver::SetViewState(view, 0, 1, 0);
  ZolViewerDriver::Click(ZolMathPoint2D(2, 9));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(GetMode(first) == Associative && GetMode(second) == Rigid);
  EXPECT_EQ(GetUndoTitles(), "[Positional Link Mode][Positional Link Mode]");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetMode(first), Rigid);
}
