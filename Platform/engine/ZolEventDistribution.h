#pragma once
#include "ZolDialogAgent.h"
#include "ZolViewerEvents.h"

/** Brings the events of viewers to the active command, and shows what its agents would take. Part of the engine. */
class ZolEventDistribution {
public:
  /** By what an agent waits to be valued; see its behaviour. */
  enum Click : std::uint64_t {
    Press = 0,
    DoubleClick = ZolDialogAgent::OnDoubleClick,
    RightClick = ZolDialogAgent::OnRightClick
  };

  static void Send(ZolVueNotification* event, ZolCommand* from);
  /** Which of several elements under the cursor a click would give to the active command, from 0; -1 for none. Without one, it
   * is what the command would take if it were not locked. The events are moves over them, from the top down. */
  static int FindWanted(const std::vector<ZolVar<ZolVueNotification>>& moves, ZolCommand* from, Click click);

  // What agents ask

  /** Whether this is the event that is being distributed now. */
  static bool IsUnderWay(const ZolNotification* event);
  /** Without a button held. */
  static bool IsMove(const ZolNotification* event);
  /** A button is released: once, although a drag ends with two notifications. */
  static bool IsRelease(const ZolNotification* event);
  /** An object that belongs to the event: where the mouse is, what lies under it. */
  template <class Object>
  static ZolVar<Object> Ask(ZolCommand* from, ZolNotification* event)
  {
    return from ? ZolTake(static_cast<Object*>(from->SendObject(Object::ClassName(), event))) : nullptr;
  }
  /** An agent has judged what is under the cursor; null: refused. The first accepted one is preselected. */
  static void ShowCandidate(ZolBaseUnknown* path, unsigned cursor);
  static unsigned GetCursor();
  /** What was under the cursor may be deleted while the mouse rests: the agents wait again. True when it was. */
  static bool LeaveDeleted();
  static void Reset();
  /** A new press begins, which a handle may keep for itself. */
  static void ForgetPlaced();
};
