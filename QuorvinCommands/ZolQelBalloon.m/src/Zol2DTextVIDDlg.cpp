#include "Zol2DTextVIDDlg.h"

#include "ZolVidGP.h"
#include "ZolVidLayGrid.h"

ZOL_REGISTER(ZolQelTextUndoRedo, Implementation, ZolNotification, "ZolNull");

void Zol2DTextVIDDlg::CreateGrid() { _widgetContainer = new ZolVidLayGrid(this, "WidgetContainer"); }

void Zol2DTextVIDDlg::Add(ZolVidWidget* widget, bool isStretched)
{
  auto* const grid = static_cast<ZolVidLayGrid*>(_widgetContainer);
  const int column = grid->GetWidgetCount();
  grid->SetConstraints(widget, isStretched ? ZolVidLayGridConstraints::Filling(column, 0)
                                           : ZolVidLayGridConstraints::Free(column, 0));
}

void Zol2DTextVIDDlg::AddLabel(const ZolString& name, float width, const ZolUnicodeString& text)
{
  auto* const label = new ZolVidGPLabel(_widgetContainer, name, 0);
  label->SetMinimumDimension({width, 18});
  label->SetTextHeight(16);
  label->SetVerticalAlignment(1);
  label->SetText(text);
  Add(label, true);
}

void Zol2DTextVIDDlg::AddSpacer()
{
  auto* const spacer = new ZolVidSpacer;
  spacer->SetMinimumDimension({5, 0});
  Add(spacer, true);
}
