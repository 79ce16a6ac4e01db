/*
 * Adds a datum, a roughness, balloons and a weld to the views. The commands take a point on an
 * edge and mostly a place for the symbol; the roughness and the weld are then filled in through
 * their windows.
 */
#include "Scenes.h"
#include "User.h"
#include "ZolCommandHeader.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolEngine.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

static void PointAndPlace(const ZolMathPoint2D& end, const ZolMathPoint2D& place)
{
  ZolViewerDriver::Click(end);
  ZolViewerDriver::Click(place);
}

void AddSymbols()
{
  ZolEngine::Start("Zol2DBaseDatumFeatureCmd");
  PointAndPlace({80, 110}, {78, 104});
  ClickInFreeSpace();
  Tell("The lower edge becomes datum A");

  ZolEngine::Start("Zol2DBaseRoughCmd");
  ZolViewerDriver::Click(ZolMathPoint2D(108, 150));
  // The dialog is recognised by a field that it contains; if several windows had it, the last
  // would be taken.
  ZolDialog* dialog = nullptr;
  for (ZolDialog* const window : ZolDlgDriver::Windows())
    if (ZolDlgDriver::Find(window, "editorRough_FirstRequirement")) dialog = window;
  ZolDlgDriver::Type(dynamic_cast<ZolDlgEditor*>(ZolDlgDriver::Find(dialog, "editorRough_FirstRequirement")),
                     "Ra 1.6");
  constexpr int WithLine = 0;
  ZolDlgDriver::Choose(ZolDlgDriver::Find(dialog, "ibxContact"), WithLine);
  ZolDlgDriver::PressOK(dynamic_cast<ZolDlgDialog*>(dialog));
  ClickInFreeSpace();
  Tell("The roughness of the upper edge");

  // Keeps the command going for three balloons, until the Escape below.
  ZolCommandHeader::StartRepeated("ZolHostBalloonCmd");
  PointAndPlace({140, 118}, {154, 112});
  // On the hole around (130, 140), at 45 degrees.
  PointAndPlace({132.12, 142.12}, {154, 140});
  PointAndPlace({203, 114}, {186, 112});
  ZolEngine::Escape();
  ClickInFreeSpace();
  Tell("Balloons, one after the other");

  ZolEngine::Start("Zol2DBaseWeldingCmd");
  // On the right edge of the side view, x = 200 + 12.
  PointAndPlace({212, 127}, {227, 135});
  ZolVidFraWindow* const panel = ZolVidDriver::FindWindow("WeldingSymbolPanel");
  const auto find = [panel](const char* name) { return ZolVidDriver::Find(panel, name); };
  constexpr int Fillet = 8;
  // The sign is chosen by its number in the list, the other fields by typing or a click.
  ZolVidDriver::Pick(find("UpElementary"), Fillet);
  ZolVidDriver::Type(find("UpSizeEditor"), "a4");
  ZolVidDriver::Click(find("AllAround"));
  ZolVidDriver::Type(find("ProcessEditor"), "135");
  ZolVidDriver::Click(find("OKButton"));
  ClickInFreeSpace();
  Tell("A fillet weld all around the plate");
}
