#pragma once
#include "ZolQelEditMove2DAdapter.h"

class ZolQel2DBoxManipAgent;

/** A selected letter of a callout in a layout can be dragged when the user places it. */
class ZolECalloutTextEditMove2D : public ZolQelEditMove2DAdapter {
  ZOL_CLASS(ZolECalloutTextEditMove2D);

public:
  /** Moves the letter at the end of the path, which is highlighted from now on. */
  static ZolQel2DBoxManipAgent* CreateTextManipAgent(ZolPathElement* path);

  ZolBaseUnknown* GetMovePanel() { return nullptr; }

protected:
  ZolCommand* CreateTranslateCommand(ZolPathElement* path) override;
  ZolCommand* CreateRotateCommand(ZolPathElement*) override { return nullptr; }
};
