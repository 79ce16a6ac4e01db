#pragma once
#include "ZolPrintDevice.h"

ZOL_FORWARD(ZolIProgressTaskUI, ZolISheet, ZolIView);

/** What is printed on it becomes geometry, area fills and texts of a view. */
class ZolDrawingDevice : public ZolPrintDevice {
  ZOL_CLASS(ZolDrawingDevice);

public:
  /** On the sheet itself: its main view. The number of primitives is a guess, by which the panel shows the progress; 0 without
   * one. The panel may be null. */
  ZolDrawingDevice(const ZolBaseUnknown_var& sheet, int primitiveEstimate, ZolIProgressTaskUI* progressPanel);
  explicit ZolDrawingDevice(const ZolIView_var& view);
  ~ZolDrawingDevice() override;

  int Begin(ZolPrintParameters& parameters) override;

private:
  ZolISheet_var _sheet;
  ZolIView_var _view;
  ZolIProgressTaskUI_var _progressPanel;
  int _primitiveEstimate = 0;
};
