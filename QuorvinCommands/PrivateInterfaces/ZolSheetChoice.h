#pragma once
#include "ZolHeldMode.h"
#include "ZolPathElementAgent.h"

class ZolFrmEditor;
ZOL_FORWARD(ZolISheet, ZolISheetPageManager);

/** Lets the user look at other sheets while a command runs, from Begin to End or to its own end. */
class ZolSheetChoice {
public:
  ZolSheetChoice();
  ~ZolSheetChoice();

  /** In the drawing of the editor; `onOther` is called whenever another sheet is shown. Nothing changes when it has begun. */
  void Begin(ZolFrmEditor* editor, const std::function<void()>& onOther = {});
  void End();

  /** Picks a sheet that is not shown, by a double-click. */
  static ZolPathElementAgent* CreateAgent(const ZolString& name = "SheetAgent",
                                          std::uint64_t behavior = ZolDialogAgent::OnDoubleClick);
  /** Whether the agent has picked another sheet than the current one, in the drawing of `sheet`: for its filter. */
  static bool HasPickedOther(const ZolPathElementAgent* agent, const ZolISheet_var& sheet);

  /** The drawing shows the sheet. */
  static HRESULT MakeCurrent(const ZolISheet_var& sheet);
  /** The same for the one that the agent has picked. */
  static unsigned char MakePickedCurrent(ZolPathElementAgent* agent);
  /** The drawing shows the sheet, unless it does already or the sheet is deleted. */
  static HRESULT Show(const ZolISheet_var& sheet);

private:
  ZolHeldMode _mode;
  ZolBaseUnknown_WR _drawing;
  ZolISheetPageManager_var _listener;
};
