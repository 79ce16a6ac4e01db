/*
 * Adds center lines to the circles of the front view, then axes to the thread and the bore in the
 * side view.
 */
#include "Scenes.h"
#include "User.h"
#include "ZolEngine.h"
#include "ZolViewerDriver.h"
#include "ZolViewerEvents.h"

void AddCenterLines()
{
  // Held so that the five clicks add up to one selection; it is released before the command
  // starts.
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  for (const ZolMathPoint2D& hole :
       {ZolMathPoint2D(110, 130), ZolMathPoint2D(73, 140), ZolMathPoint2D(133, 140), ZolMathPoint2D(73, 120),
        ZolMathPoint2D(133, 120)})
    ZolViewerDriver::Click(hole);
  ZolViewerDriver::SetModifiers(0);
  ZolEngine::Start("Zol2DBaseCenterLineCmd");
  ClickInFreeSpace();
  Tell("The center lines of all holes");

  ZolEngine::Start("Zol2DBaseAxisLineCmd");
  ZolViewerDriver::Click(ZolMathPoint2D(203, 115));
  ZolEngine::Start("Zol2DBaseAxisLineCmd");
  // The bore shows as two lines, y = 120 and 140, so both are picked; the thread needed one.
  ZolViewerDriver::Click(ZolMathPoint2D(202, 120));
  ZolViewerDriver::Click(ZolMathPoint2D(202, 140));
  ClickInFreeSpace();
  Tell("The axes of the thread and of the bore");
}
