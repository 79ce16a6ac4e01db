/*
 * Supplies the translate command for a dimension system, with one manager shared by successive
 * calls while it lives.
 */
#include "ZolDimAgentExt.h"
#include "ZolDimServices.h"
#include "ZolGetEnv.h"
#include "ZolIDuiGroupManipulatable.h"
#include "ZolIEditMovePanel.h"
#include "ZolQelDimInSystemManager.h"
#include "ZolQelEditMove2DAdapter.h"

/** A selected dimension system is moved as a whole, or dimension by dimension. */
class ZolDrwDimSystemEdit : public ZolQelEditMove2DAdapter {
  ZOL_CLASS(ZolDrwDimSystemEdit);

public:
  ZolBaseUnknown* GetMovePanel() { return nullptr; }

protected:
  ZolCommand* CreateTranslateCommand(ZolPathElement* path) override;
  ZolCommand* CreateRotateCommand(ZolPathElement*) override { return nullptr; }

private:
  // A weak reference, so this extension does not itself prolong the manager's life.
  ZolBaseUnknown_WR _manager;  // its manipulators keep it
};

ZOL_REGISTER(ZolDrwDimSystemEdit, DataExtension, ZolIEditMove2D, "DrwDimSystem");
ZOL_BOA(ZolIEditMove2D, ZolDrwDimSystemEdit);
ZOL_TIE(ZolIEditMovePanel, ZolDrwDimSystemEdit);

ZolCommand* ZolDrwDimSystemEdit::CreateTranslateCommand(ZolPathElement* path)
{
  if (ZolGetEnv("Zol_WITHOUT_AGUI_LA")) return ZolDimServices::CreateSystemManipulator(path, nullptr);
  ZolVar<ZolQelDimInSystemManager> manager = _manager.Get();
  // There is no manager yet, or the last one has been released. A new one is made for the part of
  // the path that leads to the group, while CreateManipulators gets the full path and so the
  // element picked.
  if (!manager) {
    const auto systemPath = ZolTake(path->GetSubPath(ZolIDuiGroupManipulatable::ClassName()));
    ZOL_CHECK_PTR(systemPath, return nullptr);
    manager = ZolTake(new ZolQelDimInSystemManager(systemPath));
    _manager = ZolBaseUnknown_WR(manager);
  }
  return manager->CreateManipulators(path);
}
