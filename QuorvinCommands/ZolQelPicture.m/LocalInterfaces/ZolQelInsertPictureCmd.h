#pragma once
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolQelInsertPictureAdapter.h"

class Zol2DBasePathElementAgent;
class Zol2DPointIndication;
class ZolDrwMoveBoxAgent;

/** Inserts a picture from a file where the user clicks. */
class ZolQelInsertPictureCmd : public ZolQelInsertPictureAdapter {
  ZOL_CLASS(ZolQelInsertPictureCmd);
  ZOL_CATALOG(ZolQelInsertPictureCmd, ZolQelInsertPictureAdapter);

public:
  enum Mode : unsigned {
    AtPoint = 0,        // in the active view
    IntoContainer = 1,  // or in the view of the annotation that is clicked
    ModeCount
  };
  /** Null: AtPoint. */
  explicit ZolQelInsertPictureCmd(const unsigned* mode);
  ~ZolQelInsertPictureCmd() override;
  void BuildGraph() override;

private:
  bool CreateAgents();
  bool CreateContainerAgent(ZolPathElement& view);
  unsigned char EnterAction_ChoosePicture(void*);
  unsigned char Action_CancelChooser(void*);
  unsigned char Condition_IsPictureValid(void*) { return _image != nullptr; }
  HRESULT Virtual_OnPictureValidated() override;

  /** The view of what is under the cursor, or the active one. */
  HRESULT GetTargetPath(ZolPathElement& path);
  unsigned char Action_SetTargetContainer(void*);
  unsigned char Condition_CheckTargetView(void*);
  unsigned char Action_CreatePicture(void*);

  const unsigned _mode;
  ZolOwned<ZolAgentSet> _agentSet;
  ZolOwned<ZolDialogAgent> _chooserAgent;
  ZolOwned<Zol2DPointIndication> _indication;
  ZolOwned<ZolDrwMoveBoxAgent> _moveBoxAgent;
  ZolOwned<Zol2DBasePathElementAgent> _containerAgent;
};
