#pragma once
#include "ZolBaseUnknown.h"
#include "ZolOwned.h"
#include "ZolVidDialogAgent.h"

class ZolDiaAction;
class ZolDialogAgent;
class ZolDialogState;
class ZolStateCommand;
class ZolVidFraMessageBox;

/** The question whether a 2D component that is now the content of a label can be deleted. */
class ZolContentDeletion {
public:
  explicit ZolContentDeletion(ZolStateCommand& command) : _command(command) {}
  /** Where the command waits for the answer. */
  ZolDialogState* AddState(ZolDiaAction* ask, ZolDiaAction* hide);
  ZolDialogAgent* GetConfirmAgent() const;
  ZolDialogAgent* GetCancelAgent() const;

  /** Only a component that no ditto shows is asked for; of anything else the answer is no. */
  unsigned char Ask(const ZolBaseUnknown_var& content);
  unsigned char Hide();
  /** The component, with what it was made of. */
  static unsigned char Delete(const ZolBaseUnknown_var& content);

private:
  ZolStateCommand& _command;
  ZolOwned<ZolVidFraMessageBox> _box;
  ZolOwned<ZolVidDialogAgent> _confirmAgent, _cancelAgent;
};
