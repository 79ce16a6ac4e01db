/*
 * Takes a window's title and long help from one catalog by job name, and hides the window before
 * notifying its father.
 */
#include "Zol2DTextDialogWindow.h"

#include "ZolMsgCatalog.h"

void Zol2DTextDialogWindow::SetTitles(const ZolString& job)
{
  ZolMsgCatalog catalog;
  catalog.LoadMsgCatalog("ZolTextDialogWindow");
  SetTitle(catalog.BuildMessage(job + ".Title"));
  SetLongHelp(catalog.BuildMessage(job + ".Help"));
}

void Zol2DTextDialogWindow::Leave(ZolNotification* notification)
{
  SetVisibility(ZolDlgHide);
  SendNotification(GetFather(), notification);
}
