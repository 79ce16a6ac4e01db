/*
 * Plays how a user sets a position tolerance of 0.1 with datum A, by two clicks on the sheet and
 * then through the panel of the command.
 */
#include "Scenes.h"
#include "User.h"
#include "ZolEngine.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

void AddTolerances()
{
  ZolEngine::Start("Zol2DBaseGDTCmd");
  ZolViewerDriver::Click(ZolMathPoint2D(107.07, 122.93));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(112, 104));
  ZolViewerDriver::Click(ZolMathPoint2D(112, 104));
  ZolVidFraWindow* const panel = ZolVidDriver::FindWindow("GeometricalTolerancePanel");
  const auto find = [panel](const char* name) { return ZolVidDriver::Find(panel, name); };
  constexpr int Position = 9, Diameter = 0;
  ZolVidDriver::Pick(find("ToleranceTypesCombo"), Position);
  // The editor needs the focus before a symbol is picked, so that the diameter sign goes into it,
  // ahead of the typed value.
  ZolVidDriver::SetFocus(find("ValueEditor"));
  ZolVidDriver::Pick(find("ValueSymbols"), Diameter);
  ZolVidDriver::Type(find("ValueEditor"), "0.1");
  ZolVidDriver::Type(find("Reference1"), "A");
  ZolVidDriver::Click(find("OKButton"));
  Tell("The position of the bore to datum A");
}
