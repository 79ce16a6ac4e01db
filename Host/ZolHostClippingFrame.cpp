#include "ZolIWkvClipping.h"
#include "ZolPathElement.h"
#include "ZolQelClippingFrameManipulator.h"
#include "ZolQelEditMove2DAdapter.h"

/** A selected view that is clipped by a frame has the handles of the frame. */
class ZolHostClippingFrameEdit : public ZolQelEditMove2DAdapter {
  ZOL_CLASS(ZolHostClippingFrameEdit);

protected:
  ZolCommand* CreateTranslateCommand(ZolPathElement* path) override
  {
    if (!ZolIWkvClipping_var(path->GetLeafElement())) return nullptr;  // an element of the view is selected
    auto* const agent = new ZolQelClippingFrameManipulator(path);
    agent->Build();
    return agent;
  }
  ZolCommand* CreateRotateCommand(ZolPathElement*) override { return nullptr; }
};
ZOL_REGISTER(ZolHostClippingFrameEdit, CodeExtension, ZolIEditMove2D, "View", "ViewWkv");
ZOL_BOA(ZolIEditMove2D, ZolHostClippingFrameEdit);
