#pragma once
#include "ZolList.h"
#include "ZolOwned.h"
#include "ZolPathElementAgent.h"
#include "ZolStateCommand.h"

/**
 * Gives the selected views their name texts, or puts these back in their place. A single empty name is opened for edition
 * at once. Derived commands know the window.
 */
class ZolQelAddViewNameTextCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelAddViewNameTextCmd);
  ZOL_CATALOG(ZolQelAddViewNameTextCmd, ZolStateCommand);

public:
  void BuildGraph() override;
  /** Has the current viewer show the whole view. */
  virtual HRESULT ReframeOnView(ZolBaseUnknown_var& view) = 0;

protected:
  ZolQelAddViewNameTextCmd();

private:
  unsigned char Filter_ViewSelection(ZolDialogAgent* agent, void* data);
  unsigned char Action_AddViewNameText(void* data);
  /** Fills an empty text, and counts it. */
  HRESULT ComputeViewTextData(ZolBaseUnknown_var view, ZolBaseUnknown_var& text, int& emptyCount,
                              ZolBaseUnknown_var& lastEmptyView);
  HRESULT ShowWarningMessageforEmptyAndLockedViews(int emptyCount);
  HRESULT LaunchEditTextCommand(ZolBaseUnknown_var& view);
  HRESULT PutTextInCSO(ZolListValZolBaseUnknown_var texts);

  ZolOwned<ZolPathElementAgent> _selectionAgent;
  int _lockedViewCount = 0;  // among those that the filter has seen last
};
