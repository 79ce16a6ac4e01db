/*
 * Plays a user's work with texts: a title is placed, moved and edited, a note with a leader and a
 * text with a linked length follow, and at the end words are replaced. Each step builds on the
 * sheet as the one before left it, so the coordinates and the order belong together. A click in
 * free space ends each edit before Tell looks at the undo steps.
 */
#include "Scenes.h"
#include "User.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolListView.h"
#include "ZolListViewController.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

/** While a text is edited. */
static void LinkToLengthOfPart()
{
  // A click at this place with the left button would end the edit; the right button opens the menu
  // of the text instead.
  ZolDialog* const menu = ZolViewerDriver::RightClick(ZolMathPoint2D(-40, -40));
  ZolDlgDriver::Press(ZolDlgDriver::Find(menu, "AttributeLink"));
  ZolViewerDriver::Click(ZolMathPoint2D(120, 110));
  auto* const dialog = dynamic_cast<ZolDlgDialog*>(FindDialog("ZolQelTextAttrLinkDlg"));
  ZolListView* const list = ZolListView::Find(dialog, "List");
  list->GetController()->PickRows({list->GetRows()[1]});
  ZolDlgDriver::PressOK(dialog);
}

static void ReplaceAll(const char* text, const char* by)
{
  ZolEngine::Start("ZolDrwReplaceTextCmd");
  ZolVidFraWindow* const window = ZolVidDriver::FindWindow("FindReplaceDlg");
  ZolVidDriver::Type(ZolVidDriver::Find(window, "FindWhat"), text);
  ZolVidDriver::Type(ZolVidDriver::Find(window, "ReplaceWith"), by);
  // The window stays open after the replacement and is closed by the next call.
  ZolVidDriver::Click(ZolVidDriver::Find(window, "ReplaceAllButton"));
  ZolVidDriver::CloseWindow(window);
}

void AddTexts()
{
  // The same text command is started with either value, by address: 1 for a text that stands free,
  // 0 for one with a leader.
  int withLeader = 0, free = 1;
  ZolEngine::Start("Zol2DBaseTextCmd", &free);
  ZolViewerDriver::Click(ZolMathPoint2D(200, 60));
  Type("Plate");
  ClickInFreeSpace();
  Tell("A title, placed and typed");

  ZolViewerDriver::Click(ZolMathPoint2D(205, 58));
  // Moves the text by (-10, -25). The double-click further down has to hit (195, 33), where this
  // drag ends.
  ZolViewerDriver::Drag({205, 58}, {195, 33});
  ClickInFreeSpace();
  Tell("It is moved into the title block");

  ZolViewerDriver::DoubleClick(ZolMathPoint2D(195, 33));
  Type("Bearing plate");
  ClickInFreeSpace();
  Tell("And edited after a double-click");

  ZolEngine::Start("Zol2DBaseTextCmd", &withLeader);
  ZolViewerDriver::Click(ZolMathPoint2D(131, 49));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(140, 52));
  ZolViewerDriver::Click(ZolMathPoint2D(150, 62));
  Type("Free of burrs");
  ClickInFreeSpace();
  Tell("A note with a leader on the chamfer");

  ZolEngine::Start("Zol2DBaseTextCmd", &free);
  ZolViewerDriver::Click(ZolMathPoint2D(190, 20));
  // The blank at the end separates the word from the linked value, which is inserted while the
  // edit goes on.
  Type("Length ");
  LinkToLengthOfPart();
  ClickInFreeSpace();
  Tell("A text that shows the length of the part");

  ClickInFreeSpace();  // nothing is selected: the whole sheet is searched
  // The title reads "Bearing plate" by now, so it becomes "Bearing bracket".
  ReplaceAll("plate", "bracket");
  Tell("Each \"plate\" is replaced by \"bracket\"");
}
