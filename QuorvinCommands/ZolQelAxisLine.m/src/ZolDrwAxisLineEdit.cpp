/*
 * Lets a selected axis line be changed through its handles alone: the edit adapter answers a
 * translation with a manipulator and a rotation with null, and the panel extension offers no move
 * panel.
 */
#include "ZolCtrLnManipulatorAgent.h"
#include "ZolIEditMovePanel.h"
#include "ZolQelEditMove2DAdapter.h"

/** The ends of a selected axis line can be dragged. */
class ZolDrwAxisLineEdit : public ZolQelEditMove2DAdapter {
  ZOL_CLASS(ZolDrwAxisLineEdit);

protected:
  ZolCommand* CreateTranslateCommand(ZolPathElement*) override
  {
    return ZolCtrLnManipulatorAgent::Create(GetImpl(), "AxisLineHandle");
  }
  ZolCommand* CreateRotateCommand(ZolPathElement*) override { return nullptr; }
};

class ZolDrwAxisLineEditPanel : public ZolIEditMovePanel {
  ZOL_CLASS(ZolDrwAxisLineEditPanel);

public:
  ZolBaseUnknown* GetMovePanel() override { return nullptr; }
};

// Both extensions are registered for the same type, each under its own interface.
ZOL_REGISTER(ZolDrwAxisLineEdit, CodeExtension, ZolIEditMove2D, "DrwAxisLine");
ZOL_REGISTER(ZolDrwAxisLineEditPanel, CodeExtension, ZolIEditMovePanel, "DrwAxisLine");
ZOL_BOA(ZolIEditMove2D, ZolDrwAxisLineEdit);
ZOL_BOA(ZolIEditMovePanel, ZolDrwAxisLineEditPanel);
