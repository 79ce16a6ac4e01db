#pragma once
#include "ZolQelOneShotCmdAdapt.h"

/** Makes the selected annotation the master annotation of its label, or leaves the label without one. */
class ZolQelLabelMasterAnnCmd : public ZolQelOneShotCmdAdapt {
  ZOL_CATALOG(ZolQelLabelMasterAnnCmd, ZolQelOneShotCmdAdapt);

public:
  enum Mode : int { Set = 0, Clear = 1 };

  explicit ZolQelLabelMasterAnnCmd(int mode);

  ZolPathElementAgent* CreateSelectionAgent() override;
  HRESULT CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list) override;
  HRESULT ProcessObjects(ZolListValZolBaseUnknown_var& list) override;

private:
  const int _mode;
};
