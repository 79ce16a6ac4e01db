/*
 * Sends what is printed into a drawing view. Begin takes the view given at construction, or else
 * the sheet's main view, and sets a ZolDrawingGenerator on it, which makes the elements.
 */
#include "ZolDrawingDevice.h"

#include "ZolDrawingGenerator.h"
#include "ZolIProgressTaskUI.h"
#include "ZolISheet.h"
#include "ZolIView.h"

ZOL_REGISTER(ZolDrawingDevice, Implementation, ZolPrintDevice, "ZolNull");

ZolDrawingDevice::ZolDrawingDevice(const ZolBaseUnknown_var& sheet, int primitiveEstimate,
                                   ZolIProgressTaskUI* progressPanel)
    : _sheet(sheet), _progressPanel(progressPanel), _primitiveEstimate(primitiveEstimate)
{}

ZolDrawingDevice::ZolDrawingDevice(const ZolIView_var& view) : _view(view)
{
  if (!view) ZolCheckFailed("ON POINTER ", "precond : The target view must not be NULL !");
}

ZolDrawingDevice::~ZolDrawingDevice() = default;

int ZolDrawingDevice::Begin(ZolPrintParameters&)
{
  if (!_view && _sheet) {
    ZolBaseUnknown_var mainView;
    _sheet->GetMainView(mainView);
    // Kept, so a later Begin does not ask the sheet again.
    _view = mainView;
  }
  if (!_view) {
    ZolCheckFailed("ON POINTER ", "Impossible to identify the target view");
    // Zero means that no generator was set.
    return 0;
  }
  SetGenerator(ZolTake(new ZolDrawingGenerator(_view, _primitiveEstimate, _progressPanel)));
  return 1;
}
