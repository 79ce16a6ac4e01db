#include "ZolDrwAnnotManipAgent.h"
#include "ZolIDuiGroupManipulatable.h"
#include "ZolIEditMovePanel.h"
#include "ZolPathElement.h"
#include "ZolQelEditMove2DAdapter.h"

/** A selected annotation or leader is moved, and turned, by the handles of its agent. */
class ZolDrwAnnotEditMove : public ZolQelEditMove2DAdapter {
  ZOL_CLASS(ZolDrwAnnotEditMove);

public:
  ZolBaseUnknown* GetMovePanel() { return nullptr; }

protected:
  ZolCommand* CreateTranslateCommand(ZolPathElement* path) override { return CreateAgent(path); }
  ZolCommand* CreateRotateCommand(ZolPathElement* path) override { return CreateAgent(path); }

private:
  ZolCommand* CreateAgent(ZolPathElement* path);
};

ZOL_REGISTER(ZolDrwAnnotEditMove, CodeExtension, ZolIEditMove2D, "DrwAnnotationComponent", "DrwLeader");
ZOL_BOA(ZolIEditMove2D, ZolDrwAnnotEditMove);
ZOL_TIE(ZolIEditMovePanel, ZolDrwAnnotEditMove);

ZolCommand* ZolDrwAnnotEditMove::CreateAgent(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  if (ZolBaseUnknown* const group = path->FindElement(ZolIDuiGroupManipulatable::ClassId())) {
    const ZolIEditMove2D_var move = group;
    ZOL_CHECK_HANDLER(move, return nullptr);
    return move->Translate(path);  // the whole group moves
  }
  return ZolDrwAnnotManipAgent::CreateForSelection(path, GetImpl());
}
