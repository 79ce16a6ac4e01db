/*
 * Zooms the current window onto the view whose name text is to be edited. The box of the view is
 * asked for with the editor's active object, then handed with a margin to the viewer of the
 * current window. The base command calls this at the end of LaunchEditTextCommand.
 */
#include "Zol2DBoundingBox.h"
#include "ZolDfuViewerToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolIQesContextSpecific.h"
#include "ZolQelAddViewNameTextCmd.h"

/** Adds name texts to the views of a drawing. */
class ZolQel2DAddViewNameTextCmd : public ZolQelAddViewNameTextCmd {
  ZOL_CLASS(ZolQel2DAddViewNameTextCmd);

public:
  HRESULT ReframeOnView(ZolBaseUnknown_var& view) override;
};
ZOL_REGISTER(ZolQel2DAddViewNameTextCmd, Implementation, ZolQelAddViewNameTextCmd, "ZolNull");
ZOL_FACTORY(ZolQel2DAddViewNameTextCmd);

HRESULT ZolQel2DAddViewNameTextCmd::ReframeOnView(ZolBaseUnknown_var& view)
{
  constexpr int WholeView = 11, Margin = 5, Animated = 1;
  const ZolFrmEditor* const editor = GetEditor();
  ZOL_CHECK_PTR(view && editor, return E_UNEXPECTED);
  const ZolIQesContextSpecific_var context = view;
  ZOL_CHECK_HANDLER(context, return E_UNEXPECTED);
  const ZolPathElement active = editor->GetUIActiveObject();
  Zol2DBoundingBox box;
  ZOL_CHECK_TRUE(SUCCEEDED(context->GetBoundingBox(WholeView, &active, box)), return E_UNEXPECTED);

  const ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  // No layout gives no window either, so the one check below covers both.
  const ZolFrmWindow* const window = layout ? layout->GetCurrentWindow() : nullptr;
  ZOL_CHECK_PTR(window, return E_UNEXPECTED);
  const HRESULT result = ZolDfuViewerToolbox::ReframeOnCoordinates(
      window->GetViewer(), box.GetXMin(), box.GetXMax(), box.GetYMin(), box.GetYMax(), Margin, Animated);
  ZOL_CHECK_TRUE(SUCCEEDED(result), return E_UNEXPECTED);
  return S_OK;
}
