#include "Scenes.h"
#include "User.h"
#include "ZolDlgCombo.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDrwDimType.h"
#include "ZolEngine.h"
#include "ZolViewerDriver.h"
#include "ZolViewerEvents.h"

/** Picks what is measured, then the place of the dimension. */
static void Measure(const char* command, std::initializer_list<ZolMathPoint2D> clicks,
                    ZolDrwDimMode mode = ZolDrwDimModeSingle)
{
  ZolEngine::Start(command, &mode);
  for (const ZolMathPoint2D& point : clicks) ZolViewerDriver::Click(point);
  ClickInFreeSpace();
}

void AddDimensions()
{
  Measure("ZolDrwLengthDistanceDimCmd", {{60, 130}, {140, 130}, {100, 100}});
  Measure("ZolDrwLengthDistanceDimCmd", {{80, 110}, {80, 150}, {46, 130}});
  Tell("Length and height of the plate");

  Measure("ZolDrwDiameterDimCmd", {{110, 130}, {118, 138}});
  Measure("ZolDrwDiameterDimCmd", {{73, 120}, {80, 127}});
  Measure("ZolDrwRadiusDimCmd", {{138.5, 148.5}, {148, 158}});
  Tell("The bore, a hole and a rounded corner");

  ZolEngine::Start("ZolDrwAngleDimCmd");
  ZolViewerDriver::Click(ZolMathPoint2D(212, 130));
  ZolViewerDriver::Click(ZolMathPoint2D(211, 149));
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control | ZolMouseEvent::Shift);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(219, 131));
  ZolViewerDriver::SetModifiers(0);
  ZolViewerDriver::Click(ZolMathPoint2D(219, 131));
  ClickInFreeSpace();
  Tell("The angle of the chamfer, in the sector beside it");

  Measure("ZolDrwQuickDimCmd", {{60, 130}, {73, 140}, {133, 140}, {140, 130}, {100, 162}},
          ZolDrwDimModeChained);
  Tell("The places of the holes, one after the other");

  ZolViewerDriver::Click(ZolMathPoint2D(80, 100));
  ZolViewerDriver::DragHandle("DimMoveDimLineHandle", {0, -8});
  ZolViewerDriver::DragHandle("DimMoveValueHandle", {-20, 0});
  ClickInFreeSpace();
  Tell("The length of the plate is moved away from it");

  ZolViewerDriver::Click(ZolMathPoint2D(78, 125));
  ZolViewerDriver::Click(*ZolViewerDriver::ReachHandle("DimTextBeforeEditor"));
  auto* const dialog = dynamic_cast<ZolDlgDialog*>(FindDialog("TxtEditorDialog"));
  ZolDlgDriver::TypeField(dynamic_cast<ZolDlgCombo*>(ZolDlgDriver::Find(dialog, "DimTextField")), "4x ");
  ZolDlgDriver::PressOK(dialog);
  ClickInFreeSpace();
  Tell("There are four holes of this diameter");
}
