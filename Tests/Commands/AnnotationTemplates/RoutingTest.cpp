/*
 * Checks how links that lead nowhere are given a target, either by ZolHostRouteLinkCmd on a
 * selection or right after an instance is placed. The target comes from a click on an element or
 * from the button in the RouteOptionsPanel. Each test compares the strings of the texts with the
 * letters of GetOverlays, and some also ask whether the panel is open. Undo, redo and deletion in
 * the middle of a command must take the overlays along.
 */
#include "TemplatesTest.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolHostRouteLinkCmd.h"
#include "ZolIDftTableEditor.h"
#include "ZolKnowledge.h"
#include "ZolPlmComponent.h"
#include "ZolTableCells.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

class RoutingTest : public TemplatesTest {
protected:
  /** What lies over texts and cells: r no link leads anywhere, o some do, g all, b the user has selected it. */
  static std::string GetOverlays()
  {
    // Letters come in the order of the drawn records, so a string such as "grrg" can be compared
    // place by place. Records in other colours add nothing.
    std::string colours;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records()) switch (record.rgba) {
        case 0xff7f7f96: colours += 'r'; break;
        case 0xff7f2796: colours += 'o'; break;
        case 0x7fff7f96: colours += 'g'; break;
        case 0xd2d2ff96: colours += 'b'; break;
        default: break;
      }
    return colours;
  }
  static bool PressButton()
  {
    return ZolVidDriver::Click(
        ZolVidDriver::Find(ZolVidDriver::FindWindow("RouteOptionsPanel"), "RepButton"));
  }
  static bool IsPanelOpen()
  {
    // A panel that exists but is hidden counts as closed, because only visible windows are
    // searched.
    for (const ZolVidFraWindow* const window : ZolVidDriver::GetVisibleWindows())
      if (window->GetName() == "RouteOptionsPanel") return true;
    return false;
  }
  // The target belongs to the class and not to a running command, so it would otherwise outlast
  // the test and steer the button in the next one.
  ~RoutingTest() override { ZolHostRouteLinkCmd::SetTarget(nullptr); }
};

TEST_F(RoutingTest, OnlyWhatIsSelectedIsRouted)
{
  const ZolIDrwText_var first = AddTemplate({0, -20}), second = AddTemplate({0, -40});
  const ZolIDrwTable_var table = AddTableTemplate({0, -60});
  // Reads in the order of the overlays: both texts, then the two cells of the table that hold a
  // link.
  const auto read = [&] {
    return first->GetString().ToUtf8() + " " + second->GetString().ToUtf8() + " " +
           ZolGetCellText(table, 1, 1)->GetString().ToUtf8() + " " +
           ZolGetCellText(table, 2, 2)->GetString().ToUtf8();
  };
  Select({first, second, table});
  ZolEngine::Start("ZolHostRouteLinkCmd");
  EXPECT_EQ("ObjectSelectionState", GetState());
  EXPECT_EQ("rrrr", GetOverlays());
  // These two clicks select the first text and the last cell, which turns "rrrr" into "brrb".
  ZolViewerDriver::Click(ZolMathPoint2D(1, -21));
  ZolViewerDriver::Click(ZolMathPoint2D(20, -75));
  EXPECT_EQ("brrb", GetOverlays());
  // With links selected, a click on an element routes just those. The two in the middle keep XXX,
  // and the selection is gone afterwards.
  ZolViewerDriver::Click(ZolMathPoint2D(15, 20));
  EXPECT_EQ("M=1kg M=XXX XXX 1kg", read());
  EXPECT_EQ("grrg", GetOverlays());

  const ZolVar<ZolPathElement> target = GetPath(part3);
  ZolHostRouteLinkCmd::SetTarget(target);
  // Nothing is selected now, so the button routes all four links, including the two that already
  // showed 1kg.
  EXPECT_TRUE(PressButton());
  EXPECT_EQ("M=3kg M=3kg 3kg 3kg", read());
  EXPECT_EQ("gggg", GetOverlays());
  // One undo takes back the whole press of the button: the outer two links keep their earlier
  // target and the middle two have none again.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("grrg", GetOverlays());
  ZolEngine::Escape();
  EXPECT_EQ("", GetOverlays());
  EXPECT_FALSE(ZolIDftTableEditor_var(table)->IsCellSelected());
}

TEST_F(RoutingTest, TheButtonLeadsToTheRepresentationOfADrawingOrLayout)
{
  for (const int isLayout : {0, 1}) {
    drawing = ZolDrawingDriver::NewDrawing(isLayout);
    view = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {0, 0});
    const ZolBaseUnknown_var representation = ZolPlmComponent::FindRepresentation(drawing);
    ZolKnowledgeData::Attach(representation)->SetType(part);
    SetMass(representation, "5kg");
    const ZolIDrwText_var text = AddTemplate({0, -20});
    Select({text});
    ZolEngine::Start("ZolHostRouteLinkCmd");
    // No target is set here, so the 5kg can only come from the representation of the drawing or
    // layout itself.
    EXPECT_TRUE(PressButton());
    EXPECT_EQ("M=5kg", text->GetString()) << isLayout;
    ZolEngine::Escape();
  }
}

TEST_F(RoutingTest, AnInstanceInFreeSpaceWaitsForItsElement)
{
  Instantiate(AddTemplate({0, -50}));
  ZolViewerDriver::Click(ZolMathPoint2D(100, 50));
  // The template comes first, the instance second. The single overlay below belongs to the
  // instance, as the template is not routed.
  EXPECT_EQ("[M=XXX][M=XXX]", GetStrings());
  EXPECT_POINT(100, 50, GetTexts()[1]->GetPosition());
  EXPECT_EQ(1, ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize());
  EXPECT_EQ("r", GetOverlays());
  EXPECT_TRUE(IsPanelOpen());
  ZolViewerDriver::Click(ZolMathPoint2D(135, 20));
  EXPECT_EQ("r", GetOverlays()) << "nothing is known of that line";
  ZolViewerDriver::Click(ZolMathPoint2D(55, 20));
  EXPECT_EQ("[M=XXX][M=2kg]", GetStrings());
  EXPECT_EQ("g", GetOverlays());
  // Undo takes back the routing but not the placing, so the instance stays and waits for an
  // element again.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[M=XXX][M=XXX]", GetStrings());
  EXPECT_EQ("r", GetOverlays());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("g", GetOverlays());
  // A click into free space ends the routing, and the command goes back to placing the next
  // instance.
  ZolViewerDriver::Click(ZolMathPoint2D(60, 80));
  EXPECT_EQ("", GetOverlays());
  EXPECT_FALSE(IsPanelOpen());
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
}

TEST_F(RoutingTest, AnInstanceWhosePlacingIsTakenBackIsNotRoutedMeanwhile)
{
  const ZolIDrwText_var mass = AddTemplate({0, -50});
  AddLeader(mass, {-10, -60});
  Instantiate(mass);
  // The template has a leader, so placing takes two clicks, one for the element and one for the
  // point. The undo below takes back the second alone.
  ZolViewerDriver::Click(ZolMathPoint2D(135, 20));
  ZolViewerDriver::Click(ZolMathPoint2D(135, 60));
  EXPECT_EQ("r", GetOverlays());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("WaitPointIndication", GetState());
  EXPECT_TRUE(GetOverlays().empty() && !IsPanelOpen());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(GetOverlays() == "r" && IsPanelOpen());
  ZolEngine::Escape();
}

TEST_F(RoutingTest, WhatIsDeletedMeanwhileIsNoLongerRouted)
{
  const ZolIDrwText_var first = AddTemplate({0, -20}), second = AddTemplate({0, -40});
  Select({first, second});
  ZolEngine::Start("ZolHostRouteLinkCmd");
  Delete(first);
  EXPECT_EQ("r", GetOverlays());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("rr", GetOverlays());
  // The redo deletes the text again while the command runs, and the click that follows must route
  // the remaining text without touching the deleted one.
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("r", GetOverlays());
  ZolViewerDriver::Click(ZolMathPoint2D(15, 20));
  EXPECT_EQ("[M=1kg]", GetStrings());
  ZolEngine::Escape();
}
