#pragma once
#include "ZolDrwEltPositioningEngine.h"
#include "ZolIView.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolDrwPositioningWnd;
class ZolPathElement;
class ZolPathElementAgent;
class ZolSO;

/** Arranges annotations and dittos of one view, or views, by a window. The user goes on picking meanwhile. */
class ZolDrwPositioningCmd : public ZolStateCommand {
  ZOL_CLASS(ZolDrwPositioningCmd);
  ZOL_CATALOG(ZolQelPositioningCmd, ZolStateCommand);

public:
  ZolDrwPositioningCmd();
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

protected:
  void HideWork() override;
  void ShowWork() override;

private:
  ZolPathElementAgent* CreateAgent(const char* name);

  unsigned char CheckFirstSelection(void*);
  unsigned char CheckAddedSelection(void*);
  /** Toggling takes away what is picked a second time. */
  void ProcessSelection(ZolSO* picked, bool toggles);
  void ProcessPath(const ZolPathElement& path, bool toggles);
  void AddElement(const ZolBaseUnknown_var& element, bool toggles);
  void HighlightElements();

  unsigned char ShowWindow(void*);
  unsigned char HideWindow(void*);
  unsigned char RestoreAndHideWindow(void*);

  ZolOwned<ZolPathElementAgent> _pathElt, _pathEltModify;
  ZolOwned<ZolDialogAgent> _wndAgent;
  ZolOwned<ZolDialogAgent> _operationAgent;  // each operation becomes a step of the command
  ZolOwned<ZolDrwPositioningWnd> _window;
  ZolDialogState* _positioningState = nullptr;

  ZolDrwEltPositioningEngine _engine;
  std::vector<ZolBaseUnknown_var> _elements;  // in the order in which they were picked
  ZolIView_var _referenceView;                // which holds them; null when they are views
};
