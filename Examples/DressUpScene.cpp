#include "Scenes.h"
#include "User.h"
#include "ZolEngine.h"
#include "ZolViewerDriver.h"

void AddCenterLines()
{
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

/** The area around the last point, within what is picked before it. */
static void Hatch(std::initializer_list<ZolMathPoint2D> clicks)
{
  ZolEngine::Start("ZolAreaFillCreationCmd");
  if (clicks.size() > 1) ZolEngine::PressPalette("WithProfileSelection");
  for (const ZolMathPoint2D& point : clicks) ZolViewerDriver::Click(point);
  ClickInFreeSpace();
}

void AddHatching()
{
  Hatch({{204, 145}});
  Hatch({{125, 45}});
  Hatch({{200, 115}, {202, 110}, {203.75, 112}, {202, 120}, {201.5, 115}});
  Hatch({{212, 115}, {210, 110}, {208.25, 112}, {210, 120}, {210.5, 115}});
  Tell("The cut plate is hatched, up to the bore of the thread");
}
