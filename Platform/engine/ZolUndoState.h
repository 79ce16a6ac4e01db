#pragma once
#include <utility>
#include <vector>

#include "ZolEngine.h"
#include "ZolScopedValue.h"
#include "ZolUndoSteps.h"

/** What the sources of the journal and of the undo steps share; nobody else looks at it. */
namespace ZolUndoState {

typedef ZolVar<ZolUndoRequest> Step;

/** What one undo took back: a step, with what was open behind it, or what was open alone. */
struct Undone {
  Step step;
  ZolChangeList open;
  int place;  // where the journal was then
};

inline std::vector<Step> s_steps;
inline ZolChangeList s_open;
/** In the order in which it was undone. A new step only hides it: when that one goes again, as it has changed nothing or is
 * taken back, all can be redone as before. See ZolUndoSteps::CountRedoable. */
inline std::vector<Undone> s_undone;
inline int s_nextPlace = 1;
inline bool s_restoring = false;
/** Grows with each change of the model. */
inline unsigned s_changeCount = 0;

/** Nothing is recorded while it lives. */
struct Restoring {
  const ZolScopedValue<bool> restoring{s_restoring, true};
};

struct Turn {
  int mouse = ZolEngine::NoMove;
  int place = 0;           // where the journal was when it began
  int commandsPlace = 0;   // where it was when the commands had their say
  bool isForeign = false;  // they have it not yet
  bool undoes = false;     // an undo or redo by the user
  Step named;              // in it; see GetNamed
  // Transitions without a step: an undo of the next one leads back over them.
  std::vector<ZolUndoRequest::Fired> passed;
  std::vector<ZolBaseUnknown_WR> accepted;
  std::vector<int> trespasses;  // the places where something locked was changed
  bool isRefused = false;       // some of it, so that the user is to be told
  bool isRestored = false;      // something, and the commands have not heard of it yet
};
inline Turn s_turn;
/** From where to where in the journal the application itself has changed something. */
inline std::vector<std::pair<int, int>> s_foreign;
/** Where the journal was at the end of the last turn that was no move. What is open behind it only follows the mouse. */
inline int s_acted = 0;
/** The step of the running command's transitions in this act of the user: a press, and what he does until he has
 * released the button, are one act. */
inline Step s_act;
/** The user drags something, and his press may have made a step. */
struct Drag {
  bool isUnderWay = false;
  bool isUndone = false;  // and he has not moved the mouse since
  Step pressed;
  bool isRefused = false;  // nobody reads a message while he drags: he is told when he lets go
};
inline Drag s_drag;

inline Step GetNewest() { return s_steps.empty() ? nullptr : s_steps.back(); }
/** The newest step, when it was named in this turn: it takes what the turn still changes. */
inline Step GetNamed() { return s_turn.named == GetNewest() ? s_turn.named : nullptr; }

/** Each is asked when those behind it have been. */
template <class Entry, class Condition>
void EraseFromNewest(std::vector<Entry>& list, Condition isGone)
{
  for (std::size_t i = list.size(); i-- > 0;)
    if (isGone(list[i])) list.erase(list.begin() + i);
}

/** What was changed since is as it was. */
void ForgetTrespasses(int place);
/** Tells the user that something was locked. */
void TellLocked();
/** Each object concerned hears once of it, when everything is restored. */
void TellRestored(std::initializer_list<const ZolChangeList*> restored);

}  // namespace ZolUndoState
