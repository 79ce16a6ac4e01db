#include "ViewTest.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolViewerDriver.h"

/** Texts that follow a line. */
class LinkModeTest : public ViewTest {
protected:
  ZolIDrwText_var AddLinkedText(const ZolMathPoint2D& at)
  {
    const ZolIDrwText_var text = AddText(at);
    EXPECT_EQ(text->CreateAssociativePosition(line, 0, 0, ZolAssPositioningBehavior(0), ZolAssOnElement),
              S_OK);
    return text;
  }
  static int GetMode(const ZolIDrwText_var& text)
  {
    ZolIDrwAssociativePosition_var link;
    int mode = -1;
    text->GetAssociativePosition(link);
    if (link) link->GetLinkMode(mode);
    return mode;
  }

  ZolBaseUnknown_var line = AddLine(view, {0, 0}, {50, 0});
  ZolIDrwText_var first = AddLinkedText({0, 10}), second = AddLinkedText({20, 10}), free = AddText(40, 10);
};

TEST_F(LinkModeTest, SelectedAnnotationsGetRigidOrAssociativeLinks)
{
  enum { Associative = 1, Rigid = 2, None = -1 };
  unsigned char isRigid = 1;
  for (const ZolIDrwText_var& text : {first, second, free})
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(GetPath(text));
  ZolEngine::Start("ZolQelAssocRigidCmd", &isRigid);
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(GetMode(first) == Rigid && GetMode(second) == Rigid && GetMode(free) == None);

  ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
  ZolEngine::Start("ZolQelAssocRigidCmd");
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  ZolViewerDriver::Click(ZolMathPoint2D(2, 9));
  EXPECT_TRUE(ZolEngine::GetActiveCommand()) << "the view is locked";
  ZolDrawingDriver::SetViewState(view, 0, 1, 0);
  ZolViewerDriver::Click(ZolMathPoint2D(2, 9));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(GetMode(first) == Associative && GetMode(second) == Rigid);
  EXPECT_EQ(GetUndoTitles(), "[Position Link Mode][Position Link Mode]");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetMode(first), Rigid);
}
