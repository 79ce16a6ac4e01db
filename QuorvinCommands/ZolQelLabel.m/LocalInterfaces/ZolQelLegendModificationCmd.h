/*
 * Declares a dialogue command that keeps the picked labels in one list, as legend table items,
 * while its graph runs. It owns the window and the agents of the dialogue, and has one action to
 * show the panel and another to write the legend.
 */
#pragma once
#include "ZolList.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolPathElementAgent;
class ZolQelLegendModificationPanel;
class ZolVidFraWindow;

/** Gives one legend to all labels that the user picks. */
class ZolQelLegendModificationCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelLegendModificationCmd);
  ZOL_CATALOG(ZolQelLegendModificationCmd, ZolStateCommand);

public:
  ZolQelLegendModificationCmd();
  void BuildGraph() override;

protected:
  void HideWork() override;
  void ShowWork() override;
  void OnModelRestored() override;

private:
  unsigned char Action_ShowPanel(void*);
  unsigned char Action_WriteLegend(void*);
  ZolQelLegendModificationPanel* GetPanel() const;

  ZolOwned<ZolVidFraWindow> _window;
  ZolOwned<ZolPathElementAgent> _labelAgent;
  ZolOwned<ZolDialogAgent> _validationAgent, _cancelAgent;
  ZolDialogState* _modification = nullptr;
  ZolListValZolBaseUnknown_var _items;  // each a ZolIAnnLegendTableItem
};
