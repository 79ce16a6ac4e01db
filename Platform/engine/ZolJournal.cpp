/*
 * Passes changes on to the undo steps, counts them, and notes where locked objects were touched.
 * The count, the restoring flag and the turn with its trespasses are shared with the undo code
 * through `ZolUndoState`. A trespass is just a place number, noted before the object changes, so
 * those from a given place on can be dropped together.
 */
#include "ZolJournal.h"

#include <algorithm>
#include <unordered_set>

#include "ZolScopedValue.h"
#include "ZolUndoState.h"

using namespace ZolUndoState;

static void (*s_restoredHook)(ZolBaseUnknown*) = nullptr;
static bool s_changesLocked = false;
static bool (*s_isLocked)(ZolBaseUnknown*) = nullptr;
static void (*s_tellLocked)() = nullptr;

void ZolJournal::Record(ZolBaseUnknown* object, std::shared_ptr<ZolChange> change)
{
  ++s_changeCount;
  ZOL_ENSURE_PTR(object && change);
  ZolUndoSteps::Record(object, std::move(change));
}

void ZolJournal::Record(ZolBaseUnknown* object, std::function<void()> undo, std::function<void()> redo)
{
  ZOL_ENSURE_TRUE(undo && redo);
  Record(object, std::make_shared<ZolDeed>(std::move(undo), std::move(redo)));
}

void ZolJournal::ChangeUnrecorded(const std::function<void()>& change)
{
  const Restoring restoring;
  change();
  // Counted after the change, so that what was computed while it ran is out of date too.
  ++s_changeCount;
}

void ZolJournal::NoteLock(ZolBaseUnknown* object)
{
  // The lock is asked last: not at all when nothing is recorded or when the change is allowed in
  // spite of locks.
  if (IsRecording() && s_isLocked && !s_changesLocked && s_isLocked(object))
    s_turn.trespasses.push_back(s_nextPlace);
}

void ZolJournal::ChangeEvenLocked(const std::function<void()>& change)
{
  const ZolScopedValue changesLocked(s_changesLocked, true);
  change();
}

bool ZolJournal::IsOnlyFollowing() { return s_changesLocked || s_restoring; }

void ZolJournal::SetLock(bool (*isLocked)(ZolBaseUnknown*), void (*tell)())
{
  s_isLocked = isLocked;
  s_tellLocked = tell;
}

void ZolUndoState::ForgetTrespasses(int place)
{
  // With trespasses at 2, 5 and 7, place 5 leaves just the one at 2.
  std::erase_if(s_turn.trespasses, [place](int trespass) { return trespass >= place; });
}

void ZolUndoState::TellLocked() { s_tellLocked(); }

void ZolJournal::SetRestoredHook(void (*hook)(ZolBaseUnknown*)) { s_restoredHook = hook; }

void ZolUndoState::TellRestored(std::initializer_list<const ZolChangeList*> restored)
{
  // Set before the hook is looked at, so the turn knows of the restoring even where no hook is
  // registered.
  s_turn.isRestored = true;
  if (!s_restoredHook) return;
  // An object may have many entries, also across the lists; `insert` succeeds for the first alone,
  // so the hook runs once for it.
  std::unordered_set<const ZolBaseUnknown*> told;
  for (const ZolChangeList* changes : restored)
    for (const ZolChangeList::Entry& entry : *changes)
      if (entry.object && told.insert(entry.GetObject()).second) s_restoredHook(entry.object);
}

unsigned ZolJournal::GetChangeCount() { return s_changeCount; }

bool ZolJournal::IsRecording() { return ZolUndoSteps::IsRecording(); }

bool ZolJournal::HasOpenChanges() { return !s_open.IsWithoutEffect(); }
