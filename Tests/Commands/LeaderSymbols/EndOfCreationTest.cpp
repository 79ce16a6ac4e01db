/*
 * Takes symbol commands from their start to their end by clicks in the view, then reads the
 * editor's selection to learn which annotation they left selected. The paths found there lead to
 * the element itself, so a test can follow it through a later undo or the next start of the
 * command.
 */
#include "LeaderSymbolTest.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwTextProperties.h"
#include "ZolPropertiesToolbar.h"

TEST_F(LeaderSymbolTest, ANewSymbolIsSelectedAtTheEndAlsoAfterAnUndoAndARedo)
{
  for (const char* const command :
       {"ZolHostBalloonCmd", "Zol2DBaseDatumFeatureCmd", "Zol2DBaseDatumTargetCmd", "Zol2DBaseGDTCmd",
        "Zol2DBaseRoughCmd", "Zol2DBaseWeldingCmd", "Zol2DBaseArrowCmd"}) {
    SCOPED_TRACE(command);
    ZolEngine::Start(command);
    Click({21, 0});
    // The undo and the redo come in the middle of the command, which must then go on from the
    // redone click.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_TRUE(ZolEngine::Redo());
    // The commands need different numbers of clicks, so this gives up to two more, at y = 30 and
    // 60, and stops once no command is active.
    for (double y = 30; ZolEngine::GetActiveCommand() && y < 90; y += 30) Click({40, y});
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    const auto selected = ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths();
    ASSERT_EQ(1u, selected.size());
    EXPECT_TRUE(ZolEngine::Undo());
    // Undoing the creation makes the new element null, while one that was there before would still
    // live.
    EXPECT_TRUE(selected.front()->GetLeafElement()->IsNull()) << "it is the new one";
  }
}

TEST_F(LeaderSymbolTest, WhatIsChosenForTheNextSymbolChangesNotTheLastOne)
{
  for (const char* const command :
       {"ZolHostBalloonCmd", "Zol2DBaseDatumFeatureCmd", "Zol2DBaseDatumTargetCmd", "ZolDrwQuickDimCmd"}) {
    SCOPED_TRACE(command);
    ZolEngine::Start(command);
    for (double y = 0; ZolEngine::GetActiveCommand() && y < 90; y += 30) Click({21, y});
    const auto selected = ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths();
    ASSERT_EQ(1u, selected.size());
    const ZolIDrwTextProperties_var last = selected.front()->GetLeafElement();
    ZolEngine::Start(command);
    // Nothing has been clicked since this second start, so the choice of 9 belongs to the symbol
    // to come and the last one keeps 3.5.
    ZolPropertiesToolbar::Find()->Choose([](ZolIDrwTextProperties& text) { text.SetFontSize(9); });
    double size = 0;
    last->GetFontSize(size);
    EXPECT_EQ(3.5, size);
    ZolEngine::Escape();
  }
}

TEST_F(LeaderSymbolTest, ATextIsSelectedByTheDoubleClickThatEndsTheEditionOfAnother)
{
  const ZolBaseUnknown_var note = AddText({100, 50}, "Note");
  ZolEngine::Start("ZolHostBalloonCmd");
  for (const ZolMathPoint2D& point : {ZolMathPoint2D(21, 0), ZolMathPoint2D(40, 30)}) Click(point);
  DoubleClick({101, 49});
  EXPECT_EQ("WaitEditState", GetState());
  // The double click leaves the command active; it takes this click on an empty place to end it,
  // and the note, not the balloon, is selected then.
  Click({40, 60});
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  const auto selected = ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths();
  ASSERT_EQ(1u, selected.size());
  EXPECT_TRUE(note == selected.front()->GetLeafElement());
}
