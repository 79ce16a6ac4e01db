#pragma once
#include "ZolStateCommand.h"
#include "ZolUndoRequest.h"

class ZolDiaAction;

/**
 * The steps, one behind the other, and what is open behind the last of them. Part of the engine: steps come from
 * titles that commands give, from fired transitions, and from the ends of commands.
 */
class ZolUndoSteps {
public:
  /** Where a command goes back to, or goes again. */
  struct Return {
    ZolVar<ZolStateCommand> command;
    ZolStateCommand::Position position;
    // For one that has been refused: what it has done, if it has come to its end, and what its undo methods kept before.
    const ZolDiaAction* action = nullptr;
    ZolStateCommand::Values steps = nullptr;
  };

  static void Record(ZolBaseUnknown* object, std::shared_ptr<ZolChange> change);
  static void Record(ZolCommandGlobalUndo* change);
  static bool IsRecording();
  /** The place of the next change. */
  static int GetPlace();
  /** Where the open part begins; -1 when nothing is open. */
  static int GetOpenPlace();
  /** Whether the object was made or changed since a place, and that was not undone. */
  static bool HasChanged(const ZolBaseUnknown* object, int place);

  // A turn

  static void BeginTurn(int mouse);
  /** Until now the application itself has changed things; from now on its commands do. */
  static void LeaveToCommands();
  /** When nothing else is left to do. */
  static void EndTurn();
  /** Whether something locked was changed since. */
  static bool IsRefused(int place);
  /** Takes then back all that was recorded since, as an undo by the user would, and tells him. */
  static bool Refuse(int place, const std::vector<Return>& returns = {});
  static bool RefuseTurn();
  /** Tells the commands when the model was taken back or brought again since the last call. */
  static bool TellCommands();
  /** The user presses a handle: what he has done before, such as typed into a panel, gets a step of its own. */
  static void BeginPress();
  /** The user drags with the button that he has pressed: until he releases it, an undo takes back this drag alone. */
  static void BeginDrag();
  /** An agent was accepted by program. Unless a transition waits for it, that alone makes a step of the changes. */
  static void NoteAccepted(ZolDialogAgent* agent);
  static void NoteTried(ZolDialogAgent* agent);

  // Steps

  static ZolUndoRequest* SealNamed(const ZolUnicodeString& title);
  static void SealOwn(ZolCommand* command, const ZolUnicodeString& title);
  /** While no command runs. */
  static void SealOpen(const ZolUnicodeString& title = "");
  /** `place`: where the journal was before the transition's condition. */
  static void SealTransition(ZolStateCommand* command, ZolDialogTransition* transition,
                             ZolDialogAgent* valued, int place, const ZolStateCommand::Values& steps);
  static void Collect(ZolUndoRequest* request, int place);
  static bool IsNewest(const ZolUndoRequest* request);

  // The end of a command that started at `place`

  /** Its neighbouring own steps merge into one, under its title. */
  static void KeepRun(ZolCommand* command, int place);
  /** What it has undone of its own cannot come back, nor what lay on that. */
  static void ForgetUndoneOf(const ZolCommand* command);
  /** All that was recorded since is taken back; the steps made since are gone. */
  static void TakeBack(int place);
  /** The same, but what the application has changed meanwhile stays, in its own steps; and so does what the user has done in
   * the panels of other commands than this one, if it is given. */
  static void TakeBackRun(int place, const ZolCommand* command = nullptr);

  // The user

  static bool Undo();
  static bool Redo();
  /** The newest step, at once: no undo method, no change of state, no redo. */
  static void ExecuteUndo();
  static void Clear();
  /** Given to the command, else "UndoTitle" in its catalog, else its name. */
  static ZolUnicodeString GetTitleOf(ZolCommand* command);
  static void GetTitles(ZolListValZolUnicodeString& undo, ZolListValZolUnicodeString& redo);

private:
  /** Without changes of the model nothing is left in the steps of a command that ran in another one and has ended. */
  static void ForgetLostSteps();
  /** Whether an undo takes back what is open, and leaves the newest step as it is. */
  static bool IsOpenAlone();
  /** What was recorded since leaves the steps; it is not taken back yet. */
  static ZolChangeList Withdraw(int place);
  static void ForgetEmptySteps();
  /** Whether an undo of it would change nothing, as far as that can be told: what lies behind it may have changed the same
   * again. */
  static bool ChangesNothing(const ZolUndoRequest* step);
  /** Of what was undone, from the last on: each was undone after the step was made behind which it would come again. */
  static int CountRedoable();
  static ZolUndoRequest* MakeOwn(ZolCommand* command, const ZolUnicodeString& title);
  static void KeepLearned(ZolUndoRequest* step, ZolCommand* command);
  static std::vector<Return> GetReturns(const ZolUndoRequest* step, bool undoes);
};
