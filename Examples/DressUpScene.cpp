/*
 * Adds center lines, axes and hatching by starting commands and clicking on edges or areas of the
 * views.
 */
#include "Scenes.h"
#include "User.h"
#include "ZolEngine.h"
#include "ZolViewerDriver.h"

void AddCenterLines()
{
  // The rightmost points of the circles: the bore has its centre at (100, 130) and a radius of 10.
  SelectAll({{110, 130}, {73, 140}, {133, 140}, {73, 120}, {133, 120}});
  ZolEngine::Start("Zol2DBaseCenterLineCmd");
  ClickInFreeSpace();
  Tell("The center lines of all holes");

  ZolEngine::Start("Zol2DBaseAxisLineCmd");
  ZolViewerDriver::Click(ZolMathPoint2D(203, 115));
  ZolEngine::Start("Zol2DBaseAxisLineCmd");
  ZolViewerDriver::Click(ZolMathPoint2D(202, 120));
  ZolViewerDriver::Click(ZolMathPoint2D(202, 140));
  ClickInFreeSpace();
  Tell("The axes of the thread and of the bore");
}

void AddHatching()
{
  // Above the bore, in the detail, and on both sides of the thread. The first point names the type
  // for the whole list.
  for (const ZolMathPoint2D& area : {ZolMathPoint2D(204, 145), {125, 45}, {201.5, 115}, {210.5, 115}}) {
    ZolEngine::Start("ZolAreaFillCreationCmd");
    ZolViewerDriver::Click(area);
    ClickInFreeSpace();
  }
  Tell("The cut plate is hatched, up to the bore of the thread");
}
