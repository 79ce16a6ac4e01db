/*
 * Checks the toolbar that holds the user's choices of text and graphic properties. The driver
 * plays the user who chooses, while the toolbar interface is called as a command would call it. In
 * creation mode a choice is kept until an Apply call puts it on an annotation; in edition mode it
 * goes straight to the sub-string of the current text. Neither works on a text before the toolbar
 * is activated, which is why the tests switch it on first.
 */
#include <gmock/gmock.h>

#include "ZolAnnotationDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwStdServices.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftStandard.h"
#include "ZolIDrawing.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwText.h"
#include "ZolIDrwTextProperties.h"
#include "ZolISheet.h"
#include "ZolIVisProperties.h"
#include "ZolTest.h"

class Toolbar : public ZolTest {
protected:
  // Starts at -1, so a read that writes nothing cannot pass for a real size.
  static double GetSize(const ZolIDrwTextProperties_var& text)
  {
    double size = -1;
    text->GetFontSize(size);
    return size;
  }
  static void ChooseSize(double size)
  {
    ZolAnnotationDriver::ChooseText([size](ZolIDrwTextProperties& text) { text.SetFontSize(size); });
  }

  // The members build on each other in this order: the drawing gives the sheet for the view, and
  // the view creates the text.
  const ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing();
  const ZolIAnnBaseFactory_var factory =
      ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {50, 20}, 0, 1);
  const ZolIDrwPropTBManager_var toolbar = ZolFrmEditor::GetCurrentEditor();
  const ZolIDrwText_var text = factory->CreateText(0, 0, "Hello world");
};

TEST_F(Toolbar, GivesNewAnnotationsWhatTheUserHasChosen)
{
  toolbar->SetStyleType("Text", "", 1);
  ChooseSize(10);
  EXPECT_EQ(S_FALSE, toolbar->ApplyTextProperties(text, 0, 1));  // inactive
  EXPECT_EQ(3.5, GetSize(text));
  ZolIDrwTextProperties_var shown;
  toolbar->GetTextProperties(shown);
  EXPECT_FALSE(shown);

  // No size is chosen again: the 10 from the inactive time was kept, and the same Apply call now
  // uses it.
  ZolAnnotationDriver::ActivateToolbar();
  ZolIDrwTextProperties_var(text)->SetFrameType(1);
  EXPECT_EQ(S_OK, toolbar->ApplyTextProperties(text, 0, 1));
  EXPECT_EQ(10, GetSize(text));
  int frame = 0;
  ZolIDrwTextProperties_var(text)->GetFrameType(frame);
  EXPECT_EQ(1, frame);  // not chosen, so not touched

  ZolVisPropertiesValues values, applied;
  values.SetWidth(4);
  ZolAnnotationDriver::ChooseGraphics(values);
  EXPECT_EQ(S_OK, toolbar->ApplyGraphicProperties(text, 3, 12, 0));
  unsigned int width = 0;
  // Reads the width back from the text itself, since the toolbar's success code alone would not
  // show that it arrived.
  ZolIVisProperties_var(text)->GetPropertiesAtt(applied, ZolVisWidth, ZolVisLines);
  applied.GetWidth(width);
  EXPECT_EQ(4u, width);
}

TEST_F(Toolbar, ShowsAndChangesTheEditedText)
{
  ZolAnnotationDriver::ActivateToolbar();
  toolbar->SetWorkMode(ZolDrwTbEdition);
  toolbar->SetCurrentElement(text, 1);
  ZolIDrwSubString_var(text)->SetCurrentSubstring(0, 5, 1);
  ChooseSize(7);
  ZolIDrwTextProperties_var shown;
  toolbar->GetTextProperties(shown);
  EXPECT_EQ(7, GetSize(shown));
  // The new sub-string still has size 3.5, but the toolbar does not follow the selection by
  // itself: shown stays at 7 until Update. It is the toolbar's own object, not a copy, so it need
  // not be fetched again.
  ZolIDrwSubString_var(text)->SetCurrentSubstring(6, 9, 1);
  EXPECT_EQ(7, GetSize(shown));
  toolbar->Update();
  EXPECT_EQ(3.5, GetSize(shown));
  EXPECT_TRUE(ZolEngine::Undo());
  // Back to the characters that were changed; the sub-string in between had 3.5 all along and
  // would prove nothing.
  ZolIDrwSubString_var(text)->SetCurrentSubstring(0, 5, 1);
  EXPECT_EQ(3.5, GetSize(text));

  toolbar->SetWorkMode(ZolDrwTbCreation);
  toolbar->ApplyTextProperties(text, 0, 1);
  EXPECT_EQ(3.5, GetSize(text));  // what was done to one text is nothing chosen for others
}

TEST_F(Toolbar, NamesTheCurrentStyle)
{
  ZolUnicodeString standard, style;
  EXPECT_TRUE(FAILED(toolbar->GetCurrentStyle(standard, style)));
  toolbar->SetStyleType("Balloon", "", 1);
  EXPECT_EQ(S_OK, toolbar->GetCurrentStyle(standard, style));
  EXPECT_EQ("ISO Default", standard + " " + style);
  toolbar->SetStyleType("", "", 1);
  EXPECT_TRUE(FAILED(toolbar->GetCurrentStyle(standard, style)));

  // The caller owns a reference to the standard it gets and must release it.
  ZolIDftStandard* found = nullptr;
  EXPECT_EQ(S_OK, ZolDrwStdServices::GetStandardFromCurrentView(&found));
  if (found) found->Release();
  ZolDrawingDriver::Reset();
  EXPECT_EQ(E_FAIL, ZolDrwStdServices::GetStandardFromCurrentView(&found));
  // After the release above, found still held the old address, so the failing call has to clear
  // it.
  EXPECT_FALSE(found);
}
