/*
 * Runs the link command on an empty text, then clicks objects of two documents and reads after
 * each click which rows the dialog lists. The constructor builds the second part with one length
 * parameter, and the test opens a second drawing so that the text's own window is no longer the
 * current one. Rows that stay as they were show that a click was ignored. The last step links a
 * row and reads the text back.
 */
#include "AttributeLinksTest.h"
#include "TestWindows.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolNeighboursDriver.h"
#include "ZolPlaneCurve.h"
#include "ZolQelTextAttrLinkCmd.h"
#include "ZolViewerDriver.h"

/** The user goes to the window of another document while the attributes to link are listed. */
class OtherDocumentTest : public AttributeLinksTest {
protected:
  OtherDocumentTest()
  {
    other->SetAlias("Part2");
    const auto width = ZolTake(new ZolParameterObject(ZolParameterObject::Length, 7));
    width->SetAlias("Width");
    other->AddChild(width);
  }
  static void Click(const ZolPathElement& path) { ZolViewerDriver::ClickOn(&path, {0, 0, 0}); }

  const ZolVar<ZolFeatureObject> other = ZolTake(new ZolFeatureObject("MechanicalPart"));
};

TEST_F(OtherDocumentTest, WhatIsPickedThereIsListedWhenTheSettingsAllowIt)
{
  const ZolIDrwText_var text = AddText({0, 0}, "");
  {
    const ZolEngine::Turn turn;
    new ZolQelTextAttrLinkCmd(text);
  }
  // Kept before the new drawing opens, since the current window is another one afterwards and the
  // test has to come back to this one.
  ZolFrmWindow* const own = GetCurrentWindow();
  {
    const ZolEngine::Turn turn;
    ZolDrawingDriver::NewDrawing();
  }
  Click(ZolPathElement(other));
  EXPECT_EQ("[Width|7mm|Part2]", GetRows());
  Click(ZolPathElement(part));
  EXPECT_EQ("[Length.1|12mm|Part1]", GetRows());

  SetOption("SelectionOnCurrentAssembly", 0);
  ZolNeighboursDriver::SetInAssemblyContext(false);
  Click(ZolPathElement(other));
  // An ignored click does not empty the list: the row of the click before is still there.
  EXPECT_EQ("[Length.1|12mm|Part1]", GetRows()) << "outside of the assembly";
  ZolNeighboursDriver::SetInAssemblyContext(true);
  Click(ZolPathElement(other));
  EXPECT_EQ("[Width|7mm|Part2]", GetRows());

  // What only stands for other objects is picked in the text's own document alone.
  const ZolPlaneLine edge({0, 60}, {50, 60});
  const ZolPathElement item(ZolDrawingDriver::AddGeneratedItem(view, &edge, {}, part));
  Click(item);
  // The item shows the part, so taking it would have listed Length.1. The row of the other part
  // proves that the click had no effect.
  EXPECT_EQ("[Width|7mm|Part2]", GetRows());
  ShowWindow(own);
  Click(item);
  EXPECT_EQ("[Length.1|12mm|Part1]", GetRows());

  SelectRow("Length.1");
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetLinkDialog()));
  EXPECT_EQ("12mm", text->GetString());
}
