#pragma once
#include "ZolBaseUnknown.h"
#include "ZolString.h"

/** One objection against a cut or deletion. Whoever is asked derives its own and fills in the fields. */
class ZolQelCCPCmdCheckNotif : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelCCPCmdCheckNotif);

public:
  enum ContinueFlag : int { Undecided = 0, AskUser = 1 };

  ContinueFlag GetContinueProcessStatus() const { return _continue; }
  /** Catalog key of the question for the user. */
  ZolString GetMessageKey() const { return _messageKey; }

protected:
  ZolQelCCPCmdCheckNotif() = default;

  ContinueFlag _continue = Undecided;
  ZolString _messageKey;
};
