#pragma once
#include "ZolCommand.h"

class ZolDlgContextualMenu;

/** The menu of a clipping frame, which offers to fit it to what the view holds. */
class ZolQelClippingFrameResizeMenu : public ZolCommand {
public:
  ZolQelClippingFrameResizeMenu(ZolCommand* father, const ZolString& name, ZolDlgContextualMenu* menu,
                                const ZolBaseUnknown_var& clipping);

private:
  void ReframeOn2D(ZolCommand*, ZolNotification*, void*);
  void ReframeOn3D(ZolCommand*, ZolNotification*, void*);

  const ZolBaseUnknown_var _clipping;
};
