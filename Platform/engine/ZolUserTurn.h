#pragma once
#include "ZolEngine.h"
#include "ZolUndoSteps.h"

/** A turn that the user begins: what changes in it is the work of commands. In any other one the application itself changes
 * something first, and commands have their say at its end. */
class ZolUserTurn : public ZolEngine::Turn {
public:
  explicit ZolUserTurn(int mouse = ZolEngine::NoMove) : Turn(mouse) { ZolUndoSteps::LeaveToCommands(); }
};
