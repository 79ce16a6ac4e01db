/*
 * Fills a contextual menu with two actions that fit the clipping frame to the view's content or to
 * its background. Each action changes the clipping through the toolbox and then records the
 * change; the frame handles are not touched here.
 */
#include "ZolQelClippingFrameResizeMenu.h"

#include "ZolClippedView.h"
#include "ZolDlgContextualMenu.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolQesToolbox.h"
#include "ZolQeuClippingToolbox.h"

ZolQelClippingFrameResizeMenu::ZolQelClippingFrameResizeMenu(ZolCommand* father, const ZolString& name,
                                                             ZolDlgContextualMenu* menu,
                                                             const ZolBaseUnknown_var& clipping)
    : ZolCommand(father, name), _clipping(clipping)
{
  typedef ZolQelClippingFrameResizeMenu Self;
  // Entries already in the menu are removed first, so that only the two reframe actions remain.
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolQesToolbox::EmptyContextualMenu(menu)));
  ZolMsgCatalog catalog;
  catalog.LoadMsgCatalog("ZolWkvClippingFrameResizeCtxMenu");
  ZolAddPushItem(menu, "ReframeOn2D", catalog.BuildMessage("ReframeOn2D"), "", this, &Self::ReframeOn2D);
  ZolAddPushItem(menu, "ReframeOn3D", catalog.BuildMessage("ReframeOn3D"), "", this, &Self::ReframeOn3D);
}

void ZolQelClippingFrameResizeMenu::ReframeOn2D(ZolCommand*, ZolNotification*, void*)
{
  ZolQeuClippingToolbox::ReframeOnViewContent(_clipping);
  // Recorded after the reframe, so that the record covers the new frame.
  ZolRecordClippingChange();
}

void ZolQelClippingFrameResizeMenu::ReframeOn3D(ZolCommand*, ZolNotification*, void*)
{
  ZolQeuClippingToolbox::ReframeOnViewBackground(_clipping);
  ZolRecordClippingChange();
}
