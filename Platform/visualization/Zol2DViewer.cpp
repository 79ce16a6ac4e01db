/*
 * Builds the 2D and 3D viewers, which differ here only in the viewpoint they hand to ZolViewer,
 * and runs the short help that announces itself to callbacks.
 */
#include "Zol2DViewer.h"

ZOL_REGISTER(Zol2DViewer, Implementation, ZolViewer, "ZolNull");
ZOL_REGISTER(ZolVyr2DSideViewer, Implementation, Zol2DViewer, "ZolNull");
ZOL_REGISTER(Zol3DViewer, Implementation, ZolViewer, "ZolNull");
ZOL_REGISTER(ZolNavigation3DViewer, Implementation, Zol3DViewer, "ZolNull");
ZOL_REGISTER(ZolRepShortHelp, Implementation, ZolEventSubscriber, "ZolNull");

void ZolRepShortHelp::OnMove()
{
  // The text is cleared even when the help is off, and before the callbacks run, so they never
  // meet the previous one.
  _text = {};
  if (_state) _callbacks.DispatchCallbacks(SHORTHELP_PREACTIVATED, this);
}

Zol2DViewer::Zol2DViewer(ZolDialog* parent, const ZolString& name, int style, int width, int height, int)
    : ZolViewer(parent, name, style, width, height, new Zol2DViewpoint)
{}

int Zol2DViewer::SetShortHelpState(int state)
{
  // Only 2 switches the help on; 1 switches it off and returns 0.
  _shortHelp.SetState(state == 2);
  return state == 2;
}

Zol3DViewer::Zol3DViewer(ZolDialog* parent, const ZolString& name, int style, int width, int height, int)
    : ZolViewer(parent, name, style, width, height, new Zol3DViewpoint)
{}
