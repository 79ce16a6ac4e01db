#include "Bracket.h"
#include "Scenes.h"
#include "User.h"
#include "ZolDlgCombo.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimType.h"
#include "ZolIDrwDimDimension.h"
#include "ZolViewerDriver.h"

void ArrangeDimensions(const Bracket& bracket)
{
  ZolDrawingDriver::AddDimension(bracket.front, ZolDrwDimDistance, {{0, 5}, {80, 5}})->Move({40, -8}, 0, 0);
  ZolDrawingDriver::AddDimension(bracket.front, ZolDrwDimDiameterCenter, {{10, 10}, {13, 10}});

  ZolViewerDriver::Click(ZolMathPoint2D(80, 102));
  ZolViewerDriver::DragHandle("DimMoveDimLineHandle", {0, -8});
  ZolViewerDriver::DragHandle("DimMoveValueHandle", {-20, 0});
  ClickInFreeSpace();
  Tell("The length of the plate is moved away from it");

  ZolViewerDriver::Click(ZolMathPoint2D(70, 120));
  ZolViewerDriver::Click(*ZolViewerDriver::ReachHandle("DimTextBeforeEditor"));
  auto* const dialog = dynamic_cast<ZolDlgDialog*>(FindDialog("TxtEditorDialog"));
  ZolDlgDriver::TypeField(dynamic_cast<ZolDlgCombo*>(ZolDlgDriver::Find(dialog, "DimTextField")), "4x ");
  ZolDlgDriver::PressOK(dialog);
  ClickInFreeSpace();
  Tell("There are four holes of this diameter");
}
