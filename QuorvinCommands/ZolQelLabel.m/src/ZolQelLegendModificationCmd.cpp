/*
 * Gives one legend to the legend table items the user has picked. The first state waits for the
 * selection, and Action_ShowPanel then collects the items in _items and shows them in the panel.
 * OK leads to Action_WriteLegend, while Cancel or closing the window ends the command without
 * writing. The panel knows whether the text was changed, and both the writing and the refresh
 * after an undo depend on that.
 */
#include "ZolQelLegendModificationCmd.h"

#include "ZolChangeablePaths.h"
#include "ZolIAnnLegendTableItem.h"
#include "ZolPathElementAgent.h"
#include "ZolQelLegendModificationPanel.h"
#include "ZolSO.h"
#include "ZolVidFraDialog.h"

ZOL_REGISTER(ZolQelLegendModificationCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelLegendModificationCmd);

ZolQelLegendModificationCmd::ZolQelLegendModificationCmd() : ZolStateCommand(ClassName())
{
  Remember(_items);
}

void ZolQelLegendModificationCmd::BuildGraph()
{
  typedef ZolQelLegendModificationCmd Self;
  _labelAgent = new ZolPathElementAgent("LabelSelectionAgent", ZolIAnnLegendTableItem::ClassName(),
                                        PicksOne | TakesSeveral);
  AddCSOClient(_labelAgent);
  ZolDialogState* const selection = GetInitialState("LabelSelectionState");
  selection->AddDialogAgent(_labelAgent);

  // The window has to exist before the two agents below, because they listen to notifications of
  // the panel and of the window.
  _window = ZolQelLegendModificationPanel::CreateLegendWindow(this, 0);
  ZolQelLegendModificationPanel* const panel = GetPanel();
  ZOL_ENSURE_PTR(panel);
  _validationAgent = new ZolDialogAgent("ValidationAgent", NoUndoStep);
  _validationAgent->AcceptOnNotify(panel, panel->GetOkNotification());
  _cancelAgent = new ZolDialogAgent("CancelAgent", NoUndoStep);
  _cancelAgent->AcceptOnNotify(panel, panel->GetCancelNotification());
  // Closing the window counts as Cancel.
  _cancelAgent->AcceptOnNotify(_window, _window->GetCloseNotification());
  _modification = AddDialogState("LabelModificationState");
  _modification->AddDialogAgent(_validationAgent);
  _modification->AddDialogAgent(_cancelAgent);

  // clang-format off
  //            from           to             when                                    then
  AddTransition(selection,     _modification, IsOutputSetCondition(_labelAgent),      Action(&Self::Action_ShowPanel));
  AddTransition(_modification, nullptr,       IsOutputSetCondition(_validationAgent), Action(&Self::Action_WriteLegend));
  AddTransition(_modification, nullptr,       IsOutputSetCondition(_cancelAgent));
  // clang-format on
}

ZolQelLegendModificationPanel* ZolQelLegendModificationCmd::GetPanel() const
{
  // Null before BuildGraph has made the window, so callers check the result.
  return _window ? dynamic_cast<ZolQelLegendModificationPanel*>(_window->GetApplicativeWidget()) : nullptr;
}

unsigned char ZolQelLegendModificationCmd::Action_ShowPanel(void*)
{
  const ZolSO* const picked = _labelAgent->GetListOfValues();
  ZOL_CHECK_PTR(picked, return 0);
  // Paths whose leaf is no legend table item are skipped. The action fails only if none is left.
  for (const ZolVar<ZolPathElement>& path : ZolGetChangeablePaths(*picked)) {
    const ZolIAnnLegendTableItem_var item = path->GetLeafElement();
    ZOL_CHECK_HANDLER(item, continue);
    _items.Append(item);
  }
  ZolQelLegendModificationPanel* const panel = GetPanel();
  ZOL_CHECK_TRUE(_items.Size() && panel, return 0);
  _window->SetVisibleFlag(1);
  panel->SetLegendTableItems(_items);
  return 1;
}

unsigned char ZolQelLegendModificationCmd::Action_WriteLegend(void*)
{
  const ZolQelLegendModificationPanel* const panel = GetPanel();
  ZOL_CHECK_PTR(panel, return 0);
  // An untouched text is not written. Otherwise, with items of different legends, the empty text
  // shown for them would replace them all.
  if (!panel->IsLegendModified()) return 1;
  ZOL_CHECK_TRUE(_items.Size(), return 0);
  for (const ZolBaseUnknown_var& object : _items) {
    const ZolIAnnLegendTableItem_var item = object;
    ZOL_CHECK_HANDLER(item, continue);
    if (!item->IsNull()) item->SetLegend(panel->GetLegend());  // else deleted meanwhile
  }
  return 1;
}

// ---- undo

void ZolQelLegendModificationCmd::HideWork() { _window->SetVisibleFlag(0); }

void ZolQelLegendModificationCmd::ShowWork()
{
  // During the selection the window has not been shown yet, so it must not appear when the work is
  // shown again.
  if (IsIn(_modification)) _window->SetVisibleFlag(1);
}

void ZolQelLegendModificationCmd::OnModelRestored()
{
  ZolQelLegendModificationPanel* const panel = GetPanel();
  if (!panel || !IsIn(_modification)) return;
  // Text still in the editor is not yet in the panel's fields. Taking it over first sets the
  // modified flag, so what the user has typed is kept, and the legends are read again only if
  // nothing was typed.
  panel->FinishTyping();
  if (!panel->IsLegendModified()) panel->SetLegendTableItems(_items);
}
