#pragma once
#include "ZolQelCoordDimTableCmd.h"

/** The command that makes a table of the coordinates of points and centres of circles, for all views of a drawing. */
class ZolHostCoordDimTableCmd : public ZolQelCoordDimTableCmd {
  ZOL_CLASS(ZolHostCoordDimTableCmd);

public:
  ZolHostCoordDimTableCmd();
  ZolPathElementAgent* CreateDimElementAgent() override;
  unsigned char Action_DimElementSelection(ZolSO* picked) override;
  unsigned char Action_UpdateDimElementSelection(ZolSO* picked) override { return AddPoints(picked); }
  ZolBaseUnknown_var Get3DReference() override;
  HRESULT ComputePointCoordinates() override;

private:
  /** Those in the same view as the first one. */
  bool AddPoints(ZolSO* picked);
};
