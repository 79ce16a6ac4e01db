#include "ZolDimServices.h"
#include "ZolDrwDimAgent.h"
#include "ZolIEditMovePanel.h"
#include "ZolQelEditMove2DAdapter.h"

/** A selected dimension is changed by the handles of its manipulator. */
class ZolDrwDimEdit : public ZolQelEditMove2DAdapter {
  ZOL_CLASS(ZolDrwDimEdit);

public:
  ZolBaseUnknown* GetMovePanel() { return nullptr; }

protected:
  ZolCommand* CreateTranslateCommand(ZolPathElement* path) override
  {
    return ZolDimServices::CreateDimManipulator(path, GetImpl(), nullptr);
  }
  ZolCommand* CreateRotateCommand(ZolPathElement*) override { return nullptr; }
};

ZOL_REGISTER(ZolDrwDimEdit, CodeExtension, ZolIEditMove2D, "DrwDimension");
ZOL_BOA(ZolIEditMove2D, ZolDrwDimEdit);
ZOL_TIE(ZolIEditMovePanel, ZolDrwDimEdit);
