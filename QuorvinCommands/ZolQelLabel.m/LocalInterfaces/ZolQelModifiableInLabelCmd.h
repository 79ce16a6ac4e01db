#pragma once
#include "ZolQelOneShotCmdAdapt.h"

/** Says of annotations inside a label whether they can be changed in the label's instances. */
class ZolQelModifiableInLabelCmd : public ZolQelOneShotCmdAdapt {
  ZOL_CATALOG(ZolQelModifiableInLabelCmd, ZolQelOneShotCmdAdapt);

public:
  explicit ZolQelModifiableInLabelCmd(unsigned char modifiable);

  ZolPathElementAgent* CreateSelectionAgent() override;
  HRESULT CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list) override;
  HRESULT ProcessObjects(ZolListValZolBaseUnknown_var& list) override;

private:
  const unsigned char _modifiable;
};
