#pragma once
#include "ZolCommand.h"
#include "ZolUndoRequest.h"

/** `new ZolQelCreateGlobalUndo(title, 0)` makes a named undo step of all that is open, and ends itself. */
class ZolQelCreateGlobalUndo : public ZolCommand {
public:
  ZolQelCreateGlobalUndo(const ZolUnicodeString& title, int) : ZolCommand(nullptr, "ZolQelCreateGlobalUndo")
  {
    ZolUndoCommand::Create(title);
    RequestDelayedDestruction();
  }
};
