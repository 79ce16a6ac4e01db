/*
 * Gives a selected drawing dimension its translate command; rotation and a move panel are not
 * offered.
 */
#include "ZolDimServices.h"
#include "ZolDrwDimAgent.h"
#include "ZolGetEnv.h"
#include "ZolIDuiGroupManipulatable.h"
#include "ZolIEditMovePanel.h"
#include "ZolPathElement.h"
#include "ZolQelEditMove2DAdapter.h"

/** A selected dimension is changed by the handles of its manipulator. */
class ZolDrwDimEdit : public ZolQelEditMove2DAdapter {
  ZOL_CLASS(ZolDrwDimEdit);

public:
  ZolBaseUnknown* GetMovePanel() { return nullptr; }

protected:
  ZolCommand* CreateTranslateCommand(ZolPathElement* path) override;
  ZolCommand* CreateRotateCommand(ZolPathElement*) override { return nullptr; }
};

ZOL_REGISTER(ZolDrwDimEdit, CodeExtension, ZolIEditMove2D, "DrwDimension");
ZOL_BOA(ZolIEditMove2D, ZolDrwDimEdit);
ZOL_TIE(ZolIEditMovePanel, ZolDrwDimEdit);

ZolCommand* ZolDrwDimEdit::CreateTranslateCommand(ZolPathElement* path)
{
  ZolBaseUnknown* const group = path->FindElement(ZolIDuiGroupManipulatable::ClassId());
  // A dimension inside a group is handed to the group's own Translate, so the system decides how
  // its members move. The dimension gets a manipulator of its own when the path has no group or
  // the environment variable is set.
  if (!group || ZolGetEnv("Zol_WITHOUT_AGUI_LA"))
    return ZolDimServices::CreateDimManipulator(path, GetImpl(), nullptr);
  const ZolIEditMove2D_var system = group;
  ZOL_CHECK_HANDLER(system, return nullptr);
  return system->Translate(path);
}
