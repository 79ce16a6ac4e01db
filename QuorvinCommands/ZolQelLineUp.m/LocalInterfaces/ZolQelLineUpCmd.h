#pragma once
#include "ZolDimLineUpCmd.h"
#include "ZolDrwSystemSwitch.h"
#include "ZolIView.h"
#include "ZolMath2D.h"

class Zol2DPointIndication;
class ZolQel3PtsAmbiguityAgent;
class ZolQelOffsetWnd;

/** Lines dimensions and systems up from a reference that the user picks, at distances that he confirms in a window. */
class ZolQelLineUpCmd : public ZolDimLineUpCmd {
  ZOL_CLASS(ZolQelLineUpCmd);
  ZOL_CATALOG(ZolQelLineUpCmd, ZolStateCommand);

public:
  ZolQelLineUpCmd();
  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

protected:
  /** Picks the reference. */
  virtual ZolQel3PtsAmbiguityAgent* Create3PtsAmbiguityAgent();
  virtual ZolIView_var GetViewOfSelection(const ZolPathElement* path);

  void HideWork() override;
  void ShowWork() override;

private:
  unsigned char Condition_SelectDimAndView(void*);
  virtual unsigned char Condition_SelectRef(void*);
  unsigned char OpenOffsetWnd(void*);
  unsigned char AlignDim(void*);
  void PlaceSystem(const ZolIDrwDimSystem_var& system, double baseLength, double baseAngle) const;

  ZolOwned<ZolQel3PtsAmbiguityAgent> _referenceAgent;
  ZolOwned<Zol2DPointIndication> _pointAgent;
  ZolOwned<ZolDialogAgent> _windowAgent;
  ZolOwned<ZolQelOffsetWnd> _window;
  ZolDialogState* _offsetState = nullptr;
  ZolDrwSystemSwitch _systemSwitch;

  ZolIView_var _view;  // of the first selected element, and of the reference
  ZolMathPoint2D _reference;
};
