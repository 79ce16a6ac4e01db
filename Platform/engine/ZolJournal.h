#pragma once
#include <functional>
#include <memory>

#include "ZolBaseUnknown.h"
#include "ZolChange.h"

/**
 * All changes of the model in the order of time. Setters, creators and deleters record what they did; nothing else
 * knows how to take it back. What is recorded is open until it is sealed into a step. Not recorded is what changes
 * outside a turn, and what an undo or redo itself changes.
 */
class ZolJournal {
public:
  /** The object stays alive as long as its change can be undone or redone. */
  static void Record(ZolBaseUnknown* object, std::shared_ptr<ZolChange> change);
  static void Record(ZolBaseUnknown* object, std::function<void()> undo, std::function<void()> redo);
  /** A field of the object, or of what lives as long, has another value now. */
  template <class T>
  static void RecordWrite(ZolBaseUnknown* object, T& field, std::type_identity_t<T> before)
  {
    Record(object, std::make_shared<ZolWrite<T>>(field, std::move(before)));
  }
  /** Changes the model without a record, for what is only shown to the user for a while and taken back exactly before
   * anything else changes. */
  static void ChangeUnrecorded(const std::function<void()>& change);
  /** What the user may not change. When he has done so, the action that did it is taken back, and he is told; outside of
   * actions, all that was changed in the turn. */
  static void SetLock(bool (*isLocked)(ZolBaseUnknown* object), void (*tell)());
  /** Whether a change made now is nobody's own: it follows another one, is shown for a while, or brings back what was. */
  static bool IsOnlyFollowing();
  /** Called before an object leaves its place: that may be locked, and the next one not. */
  static void NoteLock(ZolBaseUnknown* object);
  /** Changes what is locked too: because something else has changed, or by the application. */
  static void ChangeEvenLocked(const std::function<void()>& change);
  /** Called once for each object concerned after an undo or redo, when all of it is restored. */
  static void SetRestoredHook(void (*hook)(ZolBaseUnknown* object));
  /** Another number after each change of the model, undone, redone and unrecorded ones included: what was found out before
   * then may be out of date. */
  static unsigned GetChangeCount();
  /** Whether a change made now would be recorded. */
  static bool IsRecording();
  /** Whether anything is different since the last step was sealed. */
  static bool HasOpenChanges();
};
