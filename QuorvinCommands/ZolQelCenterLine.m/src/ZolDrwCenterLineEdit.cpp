/*
 * Connects center lines with the editor's move commands: a translation brings up the handles of
 * the branches, while rotation and the move panel are answered with null.
 */
#include "ZolCtrLnManipulatorAgent.h"
#include "ZolIEditMovePanel.h"
#include "ZolQelEditMove2DAdapter.h"

/** The branches of a selected center line can be dragged. */
class ZolDrwCenterLineEdit : public ZolQelEditMove2DAdapter {
  ZOL_CLASS(ZolDrwCenterLineEdit);

protected:
  ZolCommand* CreateTranslateCommand(ZolPathElement*) override
  {
    // Null when the line lies in no view or has no branches, as no handles can be placed then.
    return ZolCtrLnManipulatorAgent::Create(GetImpl(), "CenterLineHandle");
  }
  ZolCommand* CreateRotateCommand(ZolPathElement*) override { return nullptr; }
};

class ZolDrwCenterLineEditPanel : public ZolIEditMovePanel {
  ZOL_CLASS(ZolDrwCenterLineEditPanel);

public:
  ZolBaseUnknown* GetMovePanel() override { return nullptr; }
};

ZOL_REGISTER(ZolDrwCenterLineEdit, DataExtension, ZolIEditMove2D, "DrwCenterLine");
ZOL_REGISTER(ZolDrwCenterLineEditPanel, CodeExtension, ZolIEditMovePanel, "DrwCenterLine");
ZOL_BOA(ZolIEditMove2D, ZolDrwCenterLineEdit);
ZOL_BOA(ZolIEditMovePanel, ZolDrwCenterLineEditPanel);
