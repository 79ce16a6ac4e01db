#pragma once
#include "ZolIQelContextSpecific.h"
#include "ZolIQozPrintArea.h"
#include "ZolMath2D.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolIndicationAgent;
class ZolPathElement;
class ZolQel2DBoxManipAgent;
class ZolQelPrintAreaObj;

/** Lets the user edit the print area of the selected sheet by handles. A click elsewhere writes it to the sheet. */
class ZolQelVisualizePrintAreaCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelVisualizePrintAreaCmd);
  ZOL_CATALOG(ZolQelVisualizePrintAreaCmd, ZolStateCommand);

public:
  ZolQelVisualizePrintAreaCmd();
  ~ZolQelVisualizePrintAreaCmd() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Desactivate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void BuildGraph() override;

private:
  bool ShowArea();
  void OnSheetEvent(const char*, void*, ZolNotification*, void*, int);
  /** Each drag is a step, until the end makes one of all. */
  void OnDragged(ZolCommand*, ZolNotification*, void*);
  void OnModelRestored() override;
  bool AddHandles(ZolPathElement* sheet, const ZolIQelContextSpecific_var& context);

  ZolOwned<ZolIndicationAgent> _exitAgent;
  ZolIQozPrintArea_var _printArea;  // of the sheet
  ZolVar<ZolQelPrintAreaObj> _area;
  ZolMathPoint2D _corner, _opposite;  // of the area after the last drag
  ZolOwned<ZolQel2DBoxManipAgent> _boxAgent;
  bool _isDeactivated = false;  // by another command
};
