#pragma once
#include "ZolFrmDialog.h"

class ZolDlgSpinner;

/** Asks for an angle between 1 and 180.5 degrees, in the user's unit. It shows itself; who made it closes it. */
class ZolDfuDlgAngleModification : public ZolFrmDialog {
  ZOL_CATALOG(ZolDfuDlgAngleModification, ZolFrmDialog);

public:
  ZolDfuDlgAngleModification(ZolDialog* father, const ZolString& name, double angle);

  /** In radians; E_FAIL and 0 while the dialog shows no angle above 0. */
  HRESULT GetCurrentAngle(double& angle) const;

private:
  /** An arrow goes on by one degree, grad or radian. */
  void SpinnerUsed(ZolCommand* from, ZolNotification* notification, void*);

  ZolDlgSpinner* _spinner;
};
