/*
 * Answers which standard a drawing has by handing the question on to the same object's
 * ZolIDftElementWithStandard, and fails when the object does not offer that interface.
 */
#include "ZolIDftElementWithStandard.h"
#include "ZolIDftStandardManager.h"

class ZolDrawingStandardManager : public ZolIDftStandardManager {
  ZOL_CLASS(ZolDrawingStandardManager);

public:
  HRESULT GetStandard(ZolIDftStandard** standard) override
  {
    const ZolIDftElementWithStandard_var element = GetImpl();
    return element ? element->GetStandard(standard) : E_FAIL;
  }
};
ZOL_REGISTER(ZolDrawingStandardManager, CodeExtension, ZolIDftStandardManager, "ZolDrawingObject");
ZOL_BOA(ZolIDftStandardManager, ZolDrawingStandardManager);
