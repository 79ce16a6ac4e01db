#pragma once
#include "ZolChangeList.h"
#include "ZolCommandMemory.h"
#include "ZolUnicodeString.h"

class ZolCommand;
class ZolDialogTransition;

/** Where an undo step belongs; there is one context here. */
struct OmbUndoRedoContext {};

/** A change outside the model, taken back and brought again like one of it. */
class ZolCommandGlobalUndo : public ZolBaseUnknown {
  ZOL_CLASS(ZolCommandGlobalUndo);

public:
  typedef void (*Callback)(void* data);
  /** `free` gets the data when nobody can undo or redo the change any more. */
  ZolCommandGlobalUndo(Callback undo, Callback redo, void* data = nullptr, Callback free = nullptr)
      : _undo(undo), _redo(redo), _free(free), _data(data)
  {}
  ~ZolCommandGlobalUndo() override;
  void Undo() const { Call(_undo); }
  void Redo() const { Call(_redo); }

private:
  void Call(Callback callback) const
  {
    if (callback) callback(_data);
  }

  Callback _undo, _redo, _free;
  void* _data;
};

/** What was recorded between two places of the journal, under a title: what one undo takes back. */
class ZolUndoRequest : public ZolBaseUnknown {
  ZOL_CLASS(ZolUndoRequest);

public:
  /** A named step of all that is open. The journal owns it. */
  static ZolUndoRequest* Create(const ZolUnicodeString& title, const OmbUndoRedoContext& context = {});

  const ZolUnicodeString& GetTitle() const { return _title; }
  /** Kept; exclusive steps differ in nothing else. */
  void SetExclusive(int exclusive) { _exclusive = exclusive; }
  int GetExclusive() const { return _exclusive; }
  /** Takes over all that was recorded since that place and not undone, also out of other steps. */
  void AddTransaction(int place);
  /** Whether the user's next undo would take it back, with what is open behind it. */
  bool IsNewest() const;

  /** A transition that came with the step, or null when a command has learned something without any: its command
   * returns to the start of it, or goes to its target again, and knows what it knew there. */
  struct Fired {
    ZolBaseUnknown_WR command;
    ZolVar<ZolDialogTransition> transition;
    ZolCommandMemory::Values before, after;
    ZolCommandMemory::Values steps = nullptr;  // what its undo methods kept before it
  };

private:
  friend class ZolUndoSteps;

  ZolUndoRequest(const ZolUnicodeString& title, int place, ZolCommand* owner)
      : _title(title), _place(place), _owner(owner)
  {}

  ZolUnicodeString _title;
  int _place;
  ZolCommand* _owner;  // of an own step: the running command that it belongs to; null for all others
  int _turn = 0;       // of an own step: where the turn began that has made it
  int _exclusive = 1;
  ZolChangeList _changes;
  std::vector<Fired> _fired;
};

class ZolUndoCommand {
public:
  /** A named step of all that is open, also of nothing. Null without an editor. */
  static ZolUndoRequest* Create(const ZolUnicodeString& title, ZolCommandGlobalUndo* change = nullptr,
                                const OmbUndoRedoContext& context = {}, int mode = 1);
};
