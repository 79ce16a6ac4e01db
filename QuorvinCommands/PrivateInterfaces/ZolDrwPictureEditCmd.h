#pragma once
#include "ZolIAnnImageStreamEditor.h"
#include "ZolISpecObject.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolDlgDialog;
class ZolImage;

/** Opens the panel of a picture: the user edits its pixels, or looks at its vectors. */
class ZolDrwPictureEditCmd : public ZolStateCommand {
  ZOL_CLASS(ZolDrwPictureEditCmd);
  ZOL_CATALOG(ZolDrwPictureEditCmd, ZolStateCommand);

public:
  explicit ZolDrwPictureEditCmd(ZolISpecObject_var picture = {}, ZolCommandMode mode = ZolExclusiveCommand);
  ~ZolDrwPictureEditCmd() override;
  void BuildGraph() override;

private:
  ZolVar<ZolImage> GetImage() const;
  /** Null, with a failed check, for a picture that cannot be shown. */
  ZolDlgDialog* CreatePanel();
  unsigned char Action_ApplyImage(void*);

  ZolIAnnImageStreamEditor_var _picture;
  ZolOwned<ZolDialogAgent> _okAgent, _cancelAgent;
  ZolOwned<ZolDlgDialog> _panel;
};
