#pragma once
#include <string>
#include <vector>

#include "ZolUnicodeString.h"

class ZolCommand;
class ZolKeybdEvent;
class ZolNotification;
class ZolPathElement;
class ZolVueNotification;

/**
 * The door to the dialog engine, for drivers and tests; the commands themselves never use it.
 * A turn is one outermost entry from outside. Inside it notifications and callbacks run at once, and agents are only
 * marked. At its end, until nothing is left to do: queued notifications, transitions, starts and resumes, the cleaner,
 * delayed destructions; always the first of them that has work.
 */
class ZolEngine {
public:
  enum Mouse : int { NoMove = 0, Moves = 1, EndsDrag = 2, EndsClick = 3 };

  /** Brackets an entry from outside; only the outermost one counts. */
  class Turn {
  public:
    /** 1 for a move of the mouse, with or without a button held; 2 for the release that ends a drag, 3 for one without
     * a drag. */
    explicit Turn(int mouse = NoMove);
    ~Turn() noexcept(false);
    Turn(const Turn&) = delete;

  private:
    int _exceptions;
  };
  static void RunPending() { Turn turn; }
  static bool IsInTurn();

  // The user starts commands

  /** By the exported factory fctCreate<className>; null when the command did not live to the end of the turn. */
  static ZolCommand* Start(const char* className, void* argument = nullptr);
  /** The deepest element that offers ZolIEdit is edited. */
  static ZolCommand* DoubleClick(ZolPathElement* path);
  /** The deepest element that offers ZolIEditMove2D is asked for its move command. */
  static ZolCommand* Drag(ZolPathElement* path);

  // The user acts

  /** `from` is the viewer's ZolSelector over an element, its ZolIndicator elsewhere; it answers questions about the
   * event. For one move of the cursor: ZolEndPreactivate when it has left an element, then in any case ZolPreactivate
   * or ZolMove for what is under it now. */
  static void Event(ZolVueNotification* event, ZolCommand* from = nullptr);
  /** The cursor that the agents wish for the last move, else that of the active command; 0 is the usual one. */
  static unsigned GetCursor();
  static void Key(unsigned code, int modifierState = 0, const ZolUnicodeString& typed = ZolUnicodeString());
  static void KeyEvent(ZolKeybdEvent* event, ZolCommand* from = nullptr);
  static void Escape();
  /** A pick in the specification tree. Kind 0 points, 1 presses, 2 double-clicks; an empty path leaves the tree. */
  static bool PickInTree(const ZolPathElement& path, int kind, unsigned modifiers = 0);
  /** A switch item by its name, or a check agent by its resource; false when it is not shown or insensitive. */
  static bool PressPalette(const ZolString& item);
  static bool Undo();
  static bool Redo();
  /** Nothing to undo or redo any more. */
  static void ClearUndo();

  // Time

  /** The clock of ZolTimer. */
  static void Advance(double seconds);
  /** One idle event. */
  static void Idle();

  // What a test reads

  static ZolCommand* GetActiveCommand();
  /** From the oldest to the active one. */
  static void GetRunningCommands(ZolListPtrZolBaseUnknown& commands);
  /** Of the active command's current state, or of a command that works in it. */
  static ZolUnicodeString GetPrompt();
  /** Newest first. */
  static void GetUndoTitles(ZolListValZolUnicodeString& titles);
  static void GetRedoTitles(ZolListValZolUnicodeString& titles);
  /** The transitions fired since the last reset, a line each: command, from, to, valued agents. */
  static const std::vector<std::string>& GetTrace();
  /** Ends all commands and forgets journal, sets and timers. */
  static void Reset();

  // What the folders above register

  /** Delivered at the end of the turn, before any transition, when both sides still live. */
  static void Queue(ZolCommand* from, ZolCommand* to, ZolNotification* notification);
  /** Gives the agents that plain selection has asked for their shared list; called without agents when they go. */
  static void SetAgentListMaker(void (*make)(const std::vector<ZolCommand*>& agents));

private:
  static void Settle();
  static bool DeliverNext();
};
