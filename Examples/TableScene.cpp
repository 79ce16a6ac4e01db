#include "Scenes.h"
#include "User.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

void AddPartsList()
{
  ZolEngine::Start("ZolQelTableCreationCmd");
  ZolViewerDriver::Click(ZolMathPoint2D(260, 40));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(250, 50));
  ZolDlgDriver::PressBar(ZolDlgDriver::FindBar("TableBarView"), "ConstrainedOnReference");
  ZolVidFraWindow* const panel = ZolVidDriver::FindWindow("TableCreationPanel");
  ZolVidDriver::Type(ZolVidDriver::Find(panel, "RowEditor"), "3");
  ZolVidDriver::Click(ZolVidDriver::Find(panel, "OkButton"));
  ClickInFreeSpace();
  Tell("A parts list of three rows, as wide as the title block");
}
