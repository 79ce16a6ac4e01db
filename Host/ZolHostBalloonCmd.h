#pragma once
#include "Zol2DBaseBalloonCmd.h"

/** The balloon command of drawings: their balloons are numbered together. */
class ZolHostBalloonCmd : public Zol2DBaseBalloonCmd {
  ZOL_CLASS(ZolHostBalloonCmd);

public:
  explicit ZolHostBalloonCmd(ZolPathElement* path = nullptr);

protected:
  HRESULT RetrieveNumberingScope(ZolBaseUnknown_var& scope) override;
  HRESULT RetrieveReportableObject() override;
};
