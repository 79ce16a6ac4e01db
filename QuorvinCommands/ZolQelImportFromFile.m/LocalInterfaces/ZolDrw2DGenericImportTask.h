#pragma once
#include "ZolIProgressTask.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIDrawing);

/** Imports a vector file into the current sheet of a drawing. */
class ZolDrw2DGenericImportTask : public ZolIProgressTask {
  ZOL_CLASS(ZolDrw2DGenericImportTask);

public:
  /** Format "CGM", "PS", "HPGL2" or "SVG". */
  ZolDrw2DGenericImportTask(const ZolBaseUnknown_var& drawing, const ZolUnicodeString& path,
                            const ZolUnicodeString& format);
  ~ZolDrw2DGenericImportTask() override;

  HRESULT Perform(ZolIProgressTaskUI* panel, void* data) override;
  HRESULT GetCatalogName(ZolString& name) override;
  HRESULT GetIcon(ZolString& name) override;

  /** The scale at which a picture comes onto a sheet, and the paper's size: a larger picture is made to fit into a square
   * of the sheet's smaller side. Millimetres. */
  static float Fit(float width, float height, double sheetWidth, double sheetHeight, float& paperWidth,
                   float& paperHeight);

private:
  const ZolUnicodeString _path, _format;
  ZolIDrawing_var _drawing;
};
