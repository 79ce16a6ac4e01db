/*
 * Dimensions the plate as a user would: a command is started, edges are clicked on, then the place
 * of the dimension. Measure plays this for the plain cases; later steps click on dimensions made
 * before, at the places given there, so the order of the steps and these places belong together.
 */
#include "Scenes.h"
#include "User.h"
#include "ZolDlgCombo.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgSpinner.h"
#include "ZolDrwDimType.h"
#include "ZolEngine.h"
#include "ZolViewerDriver.h"

/** Picks what is measured, then the place of the dimension. */
static void Measure(const char* command, std::initializer_list<ZolMathPoint2D> clicks,
                    ZolDrwDimMode mode = ZolDrwDimModeSingle)
{
  // The command gets the address of the parameter, which is valid until Measure returns.
  ZolEngine::Start(command, &mode);
  for (const ZolMathPoint2D& point : clicks) ZolViewerDriver::Click(point);
  ClickInFreeSpace();
}

/** Its edge, beside the centre lines. */
static ZolMathPoint2D OnHole(double x, double y) { return {x + 2.12, y + 2.12}; }

static void AddSizes()
{
  // The first two points lie on the left and right edges, 80 apart; the third is 10 below the
  // plate.
  Measure("ZolDrwLengthDistanceDimCmd", {{60, 130}, {140, 130}, {100, 100}});
  Measure("ZolDrwLengthDistanceDimCmd", {{80, 110}, {80, 150}, {38, 130}});
  Measure("ZolDrwLengthDistanceDimCmd", {{200, 135}, {212, 135}, {206, 172}});
  Tell("Length, height and thickness of the plate");

  Measure("ZolDrwDiameterDimCmd", {{107.07, 137.07}, {118, 138}});
  // OnHole gives the point at 45 degrees on a radius of 3, here (72.12, 122.12).
  Measure("ZolDrwDiameterDimCmd", {OnHole(70, 120), {80, 127}});
  Measure("ZolDrwRadiusDimCmd", {{139.7, 146.7}, {148, 158}});
  Tell("The bore, a hole and a rounded corner");

  // The length was placed at y = 100; the drag takes it to 92.
  ZolViewerDriver::Click(ZolMathPoint2D(80, 100));
  ZolViewerDriver::DragHandle("DimMoveDimLineHandle", {0, -8});
  ClickInFreeSpace();
  Tell("The length of the plate is moved away from it");

  ZolViewerDriver::Click(ZolMathPoint2D(78, 125));
  ZolViewerDriver::Click(*ZolViewerDriver::ReachHandle("DimTextBeforeEditor"));
  auto* const dialog = dynamic_cast<ZolDlgDialog*>(FindDialog("TxtEditorDialog"));
  // The space keeps the prefix apart from the value.
  ZolDlgDriver::TypeField(dynamic_cast<ZolDlgCombo*>(ZolDlgDriver::Find(dialog, "DimTextField")), "4x ");
  ZolDlgDriver::PressOK(dialog);
  ClickInFreeSpace();
  Tell("There are four holes of this diameter");
}

static void AddPlacesOfHoles()
{
  // From edge to edge across two holes: x = 60, 70, 130 and 140 give 10, 60 and 10.
  Measure("ZolDrwQuickDimCmd", {{60, 130}, OnHole(70, 140), OnHole(130, 140), {140, 130}, {110, 157}},
          ZolDrwDimModeChained);
  Measure("ZolDrwQuickDimCmd", {{120, 110}, OnHole(70, 120), OnHole(70, 140), {120, 150}, {49, 130}},
          ZolDrwDimModeChained);
  Tell("The places of the holes, one after the other");

  // The chain was placed at y = 157, and is selected before the command starts. The next click
  // takes the upper edge, y = 150, as reference, so an offset of 12 leads to y = 162.
  ZolViewerDriver::Click(ZolMathPoint2D(80, 157));
  ZolEngine::Start("ZolQelLineUpCmd");
  ZolViewerDriver::Click(ZolMathPoint2D(110, 150));
  ZolDialog* const offsets = FindDialog("offsetWnd");
  ZolDlgDriver::SpinShown(dynamic_cast<ZolDlgSpinner*>(ZolDlgDriver::Find(offsets, "_spinnerBaseLength")),
                          12);
  ZolDlgDriver::PressOK(dynamic_cast<ZolDlgDialog*>(offsets));
  ClickInFreeSpace();
  Tell("They are lined up, 12 above the plate");
}

static void AddChamferAndThread()
{
  ZolEngine::Start("ZolDrwChamferDimCmd");
  ZolEngine::PressPalette("_formatLxA");
  // On the chamfer in the detail, a little off its middle at (130, 50).
  ZolViewerDriver::Click(ZolMathPoint2D(129, 51));
  ZolViewerDriver::Click(ZolMathPoint2D(145, 71));
  ClickInFreeSpace();
  Tell("The chamfer, recognised between its two sides");

  ZolEngine::Start("ZolDrwDimThreadCmd");
  // Here the place comes first and the thread second, its right line being at x = 209.
  ZolViewerDriver::Click(ZolMathPoint2D(219, 101));
  ZolViewerDriver::Click(ZolMathPoint2D(209, 115));
  Tell("The thread and its depth, at an indicated point");
}

void AddDimensions()
{
  AddSizes();
  AddPlacesOfHoles();
  AddChamferAndThread();
}
