#pragma once
#include <vector>

#include "ZolViewerEvents.h"

class ZolDlgContextualMenu;
class ZolPathElement;

/**
 * What runs when no command does: presses select, double-clicks edit, and the selected elements have their handles.
 * Part of the engine.
 */
class ZolPlainSelection {
public:
  /** An event that no command took. `alone`: no command runs. */
  static void TakeEvent(ZolVueNotification* event, ZolCommand* from, bool alone);
  /** The deepest element that can be edited starts its command; null without one. */
  static ZolCommand* Edit(ZolPathElement* path);

  /** At the end of a turn: the selected elements get their move commands. True when something has changed. */
  static bool FollowSelection();
  /** The move command of a selected element. */
  static ZolCommand* FindMove(ZolPathElement* path);
  /** What their drag is called: as the first of the move commands that has a title. */
  static ZolUnicodeString GetMoveTitle();
  /** A command starts, and the handles go. */
  static void Leave();
  /** Another sheet is shown. What is selected now, but not seen any more when no command runs, is no longer selected. */
  static void LeaveSheet();

  static void SetAgentListMaker(void (*make)(const std::vector<ZolCommand*>& agents));
  /** Who fills the menu of a right click on a selected element. */
  static void SetMenuFiller(void (*fill)(ZolDlgContextualMenu* menu, const ZolBaseUnknown_var& element));
};
