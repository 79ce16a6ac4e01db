/*
 * Plays the steps by which a user writes a template text on the library sheet and then sets it on
 * four holes of the drawing sheet. GoTo changes the sheet between these two halves, and the clicks
 * that follow it refer to the sheet that is current by then. The template has to be complete
 * before the second command starts, since that command picks it last.
 */
#include "Bracket.h"
#include "Scenes.h"
#include "User.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

static void GoTo(const Bracket& bracket, const ZolISheet_var& sheet)
{
  // Lives until GoTo returns, so the change of sheet falls within it.
  const ZolEngine::Turn turn;
  bracket.drawing->SetCurrentSheet(sheet);
}

void AddNumbersOfHoles(const Bracket& bracket)
{
  GoTo(bracket, bracket.library);
  int free = 1;
  ZolEngine::Start("Zol2DBaseTextCmd", &free);
  ZolViewerDriver::Click(ZolMathPoint2D(60, 60));
  Type("#");
  // The text is still being edited here, so the link joins the "#" that was typed.
  ZolDialog* const menu = ZolViewerDriver::RightClick(ZolMathPoint2D(-40, -40));
  ZolDlgDriver::Press(ZolDlgDriver::Find(menu, "LinkTemplate"));
  ZolVidFraWindow* const panel = ZolVidDriver::FindWindow("InsertLinkTemplatePanel");
  ZolVidWidget* const attributes = ZolVidDriver::Find(panel, "Section1");
  ZolVidDriver::PickRow(ZolVidDriver::Find(attributes, "ListOfItem"), 0);
  ZolVidDriver::Click(ZolVidDriver::Find(panel, "InsertButton"));
  ClickInFreeSpace();
  ClickInFreeSpace();  // nothing is selected: the holes come first
  GoTo(bracket, bracket.sheet);
  Tell("A template for the number of any hole");

  ZolEngine::Start("ZolHostTemplateInstantiationCmd");
  // Clicks (72.4, 137.6), (132.4, 137.6), (72.4, 117.6) and (132.4, 117.6), in this order.
  for (const double y : {137.6, 117.6})
    for (const double x : {72.4, 132.4}) ZolViewerDriver::Click(ZolMathPoint2D(x, y));
  GoTo(bracket, bracket.library);
  // Close to (60, 60), where the template was placed. The command is still running and takes the
  // template after the holes.
  ZolViewerDriver::Click(ZolMathPoint2D(61, 59));
  ZolEngine::Escape();
  ClickInFreeSpace();
  Tell("It is set on all four holes at once");
}
