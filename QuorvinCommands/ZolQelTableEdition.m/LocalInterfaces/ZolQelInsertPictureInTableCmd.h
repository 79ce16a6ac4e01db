#pragma once
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolQelInsertPictureAdapter.h"

/** Puts a picture from a file into the selected cell of a table. */
class ZolQelInsertPictureInTableCmd : public ZolQelInsertPictureAdapter {
  ZOL_CLASS(ZolQelInsertPictureInTableCmd);
  ZOL_CATALOG(ZolQelInsertPictureInTableCmd, ZolQelInsertPictureAdapter);

public:
  explicit ZolQelInsertPictureInTableCmd(ZolPathElement* path);
  void BuildGraph() override;

private:
  HRESULT Virtual_OnPictureValidated() override;

  ZolVar<ZolPathElement> _path;
  ZolOwned<ZolDialogAgent> _okAgent, _cancelAgent;
};
