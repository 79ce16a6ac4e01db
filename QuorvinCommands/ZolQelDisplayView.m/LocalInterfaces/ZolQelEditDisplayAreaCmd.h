#pragma once
#include "ZolIDrawing.h"
#include "ZolOwned.h"
#include "ZolPathElementAgent.h"
#include "ZolStateCommand.h"

class ZolIndicationAgent;
class ZolQelAreaManipAgent;

/** Lets the user reshape the display area of a view by handles. A click elsewhere writes it to the view. */
class ZolQelEditDisplayAreaCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelEditDisplayAreaCmd);
  ZOL_CATALOG(ZolQelEditDisplayAreaCmd, ZolStateCommand);

public:
  ZolQelEditDisplayAreaCmd();
  ~ZolQelEditDisplayAreaCmd() override;
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

  virtual unsigned char Filter_DisplayAreaSelection(ZolDialogAgent*, void*);
  virtual unsigned char Action_EditDisplayArea(void*);
  virtual unsigned char Action_ValidateDisplayArea(void*);

protected:
  void HideWork() override;
  void ShowWork() override;
  /** An undo in the middle of a drag takes back the drag. */
  void OnModelRestored() override { RefreshWork(); }

private:
  bool ReadArea();
  /** By two corners on the sheet. */
  bool TakeArea(ZolMathPoint2D p1, ZolMathPoint2D p2);
  /** The whole view is seen meanwhile. */
  bool ShowHandles();
  void OnDragged(ZolCommand*, ZolNotification*, void*);

  ZolIDrawing_var _drawing;
  ZolVar<ZolPathElement> _path;  // of the edited view
  ZolMathPoint2D _low, _high;    // of its area as the handles show it, in the view
  ZolOwned<ZolPathElementAgent> _areaAgent;
  ZolOwned<ZolIndicationAgent> _endAgent;
  ZolVar<ZolQelAreaManipAgent> _manipulator;
};
