/*
 * Draws a vector picture file onto the current sheet of a drawing, as a task that reports to a
 * progress panel. Perform wraps the file in a print image and the sheet in a drawing device, then
 * prints the one on the other with the paper size and scale that Fit works out. The format string
 * given at construction goes to the image and also selects the catalog name.
 */
#include "ZolDrw2DGenericImportTask.h"

#include "ZolDrawingDevice.h"
#include "ZolFiles.h"
#include "ZolGetEnv.h"
#include "ZolIDftSheetFormat.h"
#include "ZolIDrawing.h"
#include "ZolIProgressTaskUI.h"
#include "ZolISheet.h"
#include "ZolPrintFileImage.h"

ZOL_REGISTER(ZolDrw2DGenericImportTask, Implementation, ZolIProgressTask, "ZolNull");
ZOL_BOA(ZolIProgressTask, ZolDrw2DGenericImportTask);

ZolDrw2DGenericImportTask::ZolDrw2DGenericImportTask(const ZolBaseUnknown_var& drawing,
                                                     const ZolUnicodeString& path,
                                                     const ZolUnicodeString& format)
    : _path(path), _format(format), _drawing(drawing)
{
  ZOL_ENSURE_HANDLER(_drawing);
}

ZolDrw2DGenericImportTask::~ZolDrw2DGenericImportTask() = default;

HRESULT ZolDrw2DGenericImportTask::Perform(ZolIProgressTaskUI* panel, void*)
{
  ZOL_CHECK_PTR(panel, return E_UNEXPECTED);
  ZOL_CHECK_HANDLER(_drawing, return E_UNEXPECTED);
  constexpr int Whole = 100;
  panel->SetRange(0, Whole);
  const ZolISheet_var sheet = _drawing->GetCurrentSheet();
  ZOL_CHECK_HANDLER(sheet, return E_UNEXPECTED);
  ZolUnicodeString comment;
  sheet->GetText(comment);
  panel->SetComment(comment);

  const std::string path = _path.ToUtf8();
  ZolPrintFileImage image(path.c_str(), _format.ToString8());
  constexpr long long BytesOfPrimitive = 75;
  ZolFileInfo info;
  const bool isKnown = ZolGetFileInfo(path.c_str(), info) == S_OK;
  // Guesses the number of primitives at 75 bytes each, so 7500 bytes give 100. The minimum is
  // taken as long long before the cast, so a huge file can't overflow int; an unknown size gives
  // 0.
  const int estimate =
      isKnown ? static_cast<int>(std::min<long long>(info.size / BytesOfPrimitive, INT_MAX)) : 0;
  const auto device = ZolTake(new ZolDrawingDevice(sheet, estimate, panel));

  double sheetWidth = 0, sheetHeight = 0;
  // Both sizes stay 0 when the sheet has no ZolIDftSheetFormat, and Fit then keeps the scale at 1.
  if (const ZolIDftSheetFormat_var format = sheet) format->GetSize(sheetWidth, sheetHeight);
  float width = 0, height = 0, paperWidth = 0, paperHeight = 0;
  image.GetSize(width, height);
  const auto parameters = ZolTake(new ZolPrintParameters);
  parameters->SetMapToPaper(1);
  parameters->SetScale(Fit(width, height, sheetWidth, sheetHeight, paperWidth, paperHeight));
  parameters->GetCurrentForm()->SetSize(paperWidth, paperHeight, 0);
  parameters->SetMargins(0, 0, 0, 0);
  parameters->SetWhitePixel(0);

  int isInterrupted = 0;
  // Nothing has been printed up to here, so an interruption leaves the sheet as it was. A panel
  // that can't answer counts as interrupted.
  if (panel->IsInterrupted(isInterrupted) != S_OK || isInterrupted) return E_FAIL;
  if (!device->Print(&image, parameters)) return E_FAIL;
  panel->SetProgress(Whole);
  return S_OK;
}

// Only shrinks, never enlarges. The longer side of the picture is fitted to the shorter side of
// the sheet, so it fits whichever way it lies: 2000 x 1000 on a 420 x 297 sheet gives 297 / 2000 =
// 0.1485, a picture of 297 x 148.5.
float ZolDrw2DGenericImportTask::Fit(float width, float height, double sheetWidth, double sheetHeight,
                                     float& paperWidth, float& paperHeight)
{
  const double side = std::min(sheetWidth, sheetHeight);
  const bool isLarger = width > 0 && height > 0 && (width > sheetWidth || height > sheetHeight);
  // On a sheet without a size nothing would be left of the picture.
  if (!isLarger || !(side > 0) || ZolGetEnv("CGM_IMPORT_SCALEMODE")) {
    paperWidth = width;
    paperHeight = height;
    return 1;
  }
  paperWidth = static_cast<float>(sheetWidth);
  paperHeight = static_cast<float>(sheetHeight);
  return static_cast<float>(side) / std::max(width, height);
}

// Expects the format names that the constructor received, so "HPGL2" and not the extension "GL2".
// For any other format the name is left untouched and the result is still S_OK.
HRESULT ZolDrw2DGenericImportTask::GetCatalogName(ZolString& name)
{
  if (_format == "CGM") name = "ZolImportCGMPanel";
  if (_format == "PS") name = "ZolImportPSPanel";
  if (_format == "HPGL2") name = "ZolImportHPGL2Panel";
  if (_format == "SVG") name = "ZolImportSVGPanel";
  return S_OK;
}

HRESULT ZolDrw2DGenericImportTask::GetIcon(ZolString& name)
{
  name = "I_VectorCapture";
  return S_OK;
}
