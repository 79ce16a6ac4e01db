/*
 * Gives text panels their title and a grid that is filled one widget after another. CreateGrid has
 * to run before the methods that add widgets, as they all place them in the container it makes.
 */
#include "Zol2DTextVIDDlg.h"

#include "ZolMsgCatalog.h"
#include "ZolVidGP.h"
#include "ZolVidLayGrid.h"

ZOL_REGISTER(ZolQelTextUndoRedo, Implementation, ZolNotification, "ZolNull");

Zol2DTextVIDDlg::Zol2DTextVIDDlg(const ZolString& name, int buttons)
    : ZolQelMemVIDDlg(name, buttons, "DraftingSession")
{
  SetTitle(ZolMsgCatalog::BuildMessage("ZolTextDialogWindow", name + ".Title"));
}

void Zol2DTextVIDDlg::CreateGrid() { _widgetContainer = new ZolVidLayGrid(this, "WidgetContainer"); }

void Zol2DTextVIDDlg::AddStretched(ZolVidWidget* widget)
{
  // The cast is unchecked and relies on CreateGrid having made the container.
  auto* const grid = static_cast<ZolVidLayGrid*>(_widgetContainer);
  // The current widget count is the first grid index and 0 the second, so later widgets follow
  // earlier ones without a counter kept here.
  grid->SetConstraints(widget, ZolVidLayGridConstraints::Filling(grid->GetWidgetCount(), 0));
}

void Zol2DTextVIDDlg::AddFree(ZolVidWidget* widget)
{
  auto* const grid = static_cast<ZolVidLayGrid*>(_widgetContainer);
  grid->SetConstraints(widget, ZolVidLayGridConstraints::Free(grid->GetWidgetCount(), 0));
}

void Zol2DTextVIDDlg::AddLabel(const ZolString& name, float width, const ZolUnicodeString& text)
{
  auto* const label = new ZolVidGPLabel(_widgetContainer, name, 0);
  label->SetMinimumDimension({width, 18});
  // The text height of 16 fits within the minimum height of 18 set above.
  label->SetTextHeight(16);
  label->SetVerticalAlignment(1);
  label->SetText(text);
  AddStretched(label);
}

void Zol2DTextVIDDlg::AddSpacer()
{
  auto* const spacer = new ZolVidSpacer;
  spacer->SetMinimumDimension({5, 0});
  AddStretched(spacer);
}
