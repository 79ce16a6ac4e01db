/*
 * Places components as dittos in the current view of a drawing and lets the user change sheets
 * meanwhile. GetInstantiationSketch has to come first: it notes the current sheet in
 * _commandSheet, on which the sheet filter, the return to the sheet, the multi-sheet mode and the
 * scale rest. Picked points are converted to the working view, and new dittos can be scaled
 * against the view. At the end ExposeInstances passes what was created on to the next command.
 */
#include "ZolQelCompInstantiationCmd.h"

#include "ZolDftEditorToolbox.h"
#include "ZolDftModelToolbox.h"
#include "ZolDittoToolbox.h"
#include "ZolDrwDittoExposeCmd.h"
#include "ZolIDftMultiSheetMode.h"
#include "ZolIDrawing.h"
#include "ZolIQozPosition2D.h"
#include "ZolIQozView.h"
#include "ZolISketch.h"
#include "ZolIView.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolQozTolerances.h"
#include "ZolSettingRepository.h"

ZOL_REGISTER(ZolQelCompInstantiationCmd, Implementation, ZolDscCompInstantiationCmd, "ZolNull");
ZOL_FACTORY(ZolQelCompInstantiationCmd, void*);

// ---- sheets

ZolISketch_var ZolQelCompInstantiationCmd::GetInstantiationSketch()
{
  ZOL_CHECK_PTR(GetEditor(), return nullptr);
  const ZolIDrawing_var drawing = ZolDftEditorToolbox::GetActiveWorkingForm<ZolIDrawing>(GetEditor());
  ZOL_CHECK_HANDLER(drawing, return nullptr);
  // Kept even if the view or sketch is then missing and null is returned.
  _commandSheet = drawing->GetCurrentSheet();
  ZOL_CHECK_HANDLER(_commandSheet, return nullptr);
  ZolIView_var view;
  _commandSheet->GetCurrentView(view);
  ZOL_CHECK_HANDLER(view, return nullptr);
  ZolISketch_var sketch;
  view->GetSketch(sketch);
  ZOL_CHECK_HANDLER(sketch, return nullptr);
  return sketch;
}

ZolPathElementAgent* ZolQelCompInstantiationCmd::CreateSheetActivationAgent()
{
  ZolPathElementAgent* const agent =
      ZolSheetChoice::CreateAgent("ZolDetailDittoCmd_SheetActivationAgent", OnDoubleClick | NoUndoStep);
  agent->SetFilter(Filter(&ZolQelCompInstantiationCmd::CheckSheetActivation));
  return agent;
}

unsigned char ZolQelCompInstantiationCmd::CheckSheetActivation(ZolDialogAgent*, void*)
{
  return ZolSheetChoice::HasPickedOther(_sheetActivationAgent, _commandSheet);
}

unsigned char ZolQelCompInstantiationCmd::OnSheetActivation(void*)
{
  return ZolSheetChoice::MakePickedCurrent(_sheetActivationAgent);
}

unsigned char ZolQelCompInstantiationCmd::RestoreCommandSheet()
{
  // The return value is that of showing the sheet: 0 when it could not be shown.
  _sheetChoice.End();
  return SUCCEEDED(ZolSheetChoice::Show(_commandSheet));
}

HRESULT ZolQelCompInstantiationCmd::GetMultiSheetMode(bool& on)
{
  on = false;
  ZolIDrawing_var drawing;
  // Without a command sheet the drawing stays null and the check below answers E_UNEXPECTED, with
  // the mode reported as off.
  if (_commandSheet) _commandSheet->GetDrawing(drawing);
  const ZolIDftMultiSheetMode_var mode = drawing;
  ZOL_CHECK_HANDLER(mode, return E_UNEXPECTED);
  return mode->GetMultiSheetMode(on);
}

HRESULT ZolQelCompInstantiationCmd::SetMultiSheetMode(bool on)
{
  // Begins or ends the choice of sheets in this command; the mode stored in the drawing is not
  // written.
  on ? _sheetChoice.Begin(GetEditor()) : _sheetChoice.End();
  return S_OK;
}

// ---- the ditto

HRESULT ZolQelCompInstantiationCmd::ConvertPointToWorkingView(ZolPathElement* path, ZolMathPoint2D& point)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  ZolPathElement workingView;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), workingView)),
                 return E_UNEXPECTED);
  const auto view = ZolTake(path->GetSubPath(ZolIQozView::ClassName()));
  ZOL_CHECK_PTR(view, return E_UNEXPECTED);
  // The point is already in the coordinates of the working view.
  if (*view == workingView) return S_OK;
  ZolQozCoordConverter converter(view);
  converter.LeafToTop(point);
  // The base path has to change between the two conversions: up through the picked view, down
  // through the working one. With unturned views, (5, 0) in a view at (100, 0) with scale 1 is
  // (105, 0) on top, and (32.5, 0) in a view at (40, 0) with scale 2.
  converter.ModifyBasePath(&workingView);
  converter.TopToLeaf(point);
  return S_OK;
}

/** With the administrator's setting it is seen on the sheet in the size of its detail, whatever the scale of the view. */
HRESULT ZolQelCompInstantiationCmd::AdaptInstanceScale(ZolBaseUnknown* ditto)
{
  const auto* const options = ZolSysSettingRepository::GetRepository("DraftingOptions");
  ZOL_CHECK_PTR(options, return E_UNEXPECTED);
  int isAdapted = 0;
  options->ReadAttr("DrwDittoInvViewScale", &isAdapted);
  if (!isAdapted) return S_OK;

  double former = 1, angle = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDittoToolbox::GetScaleAndAngle(ditto, former, angle)), return E_UNEXPECTED);
  ZOL_CHECK_HANDLER(_commandSheet, return E_UNEXPECTED);
  ZolIView_var view;
  _commandSheet->GetCurrentView(view);
  const ZolIQozPosition2D_var position = view;
  ZOL_CHECK_HANDLER(position, return E_UNEXPECTED);
  double scale = 1;
  position->GetScale(scale);
  const ZolQozTolerances tolerances((ZolBaseUnknown_var(ditto)));
  // Keeps the division below away from a scale of zero or nearly so.
  ZOL_CHECK_TRUE(scale >= tolerances.GetTolerance(ZolQozTolerances::SmallestScale), return E_UNEXPECTED);
  const double tolerance = tolerances.GetTolerance(ZolQozTolerances::Comparison);
  // In a view of scale 0.5 the ditto gets 2, and 2 times 0.5 shows it at 1 on the sheet.
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDittoToolbox::ChangeScale(ditto, 1 / scale, tolerance)), return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelCompInstantiationCmd::DeleteElement(ZolBaseUnknown* element)
{
  return ZolDftModelToolbox::DeleteSpec(element);
}

/** The next command takes them from the selection. */
unsigned char ZolQelCompInstantiationCmd::ExposeInstances(void*)
{
  _component = nullptr;
  // Has to come before the new command is made, or that would find the former selection.
  SelectElements(_created);
  new ZolDrwDittoExposeCmd(true);
  return 1;
}
