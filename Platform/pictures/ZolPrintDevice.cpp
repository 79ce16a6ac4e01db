/*
 * Prints an image by replaying its drawing calls on the device's generator, framed by the Begin
 * and End of both. A finished or interrupted print lets the generator go, so the next one needs a
 * new one.
 */
#include "ZolPrintDevice.h"

#include "ZolPrintFileImage.h"
#include "ZolPrintGenerator.h"
#include "ZolRunningTask.h"

ZOL_REGISTER(ZolPrintParameters, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolPrintDevice, Implementation, ZolBaseUnknown, "ZolNull");

ZolPrintDevice::~ZolPrintDevice() = default;

void ZolPrintDevice::SetGenerator(ZolPrintGenerator* generator) { _generator = generator; }

int ZolPrintDevice::Print(ZolPrintFileImage* image, ZolPrintParameters* parameters)
{
  ZOL_CHECK_PTR(image && parameters, return 0);
  if (!image->IsReadable() || !Begin(*parameters)) return 0;
  bool isInterrupted = false;
  if (_generator) {
    ZolPrintPlace place{parameters->GetScale(), 0, 0, parameters->PrintsWhite()};
    parameters->GetOrigin(place.x, place.y);
    float x = 0, y = 0;
    image->GetOrigin(x, y);
    // With the paper origin at 10, scale 2 and the image's corner at 3, x becomes 10 - 3 * 2 = 4,
    // and the corner comes to 4 + 3 * 2 = 10.
    place.x -= x * place.scale;
    place.y -= y * place.scale;
    _generator->Begin(*parameters);
    for (const ZolPrintCall& call : image->GetCalls()) {
      isInterrupted = ZolRunningTask::IsInterrupted();
      if (isInterrupted) break;
      call(*_generator, place);
    }
    _generator->End();
  }
  End();
  _generator = nullptr;
  return !isInterrupted;
}
