/*
 * Keeps the tree of commands and carries notifications through it. A Subscription is shared by the
 * publisher's list and the subscriber's map; ending one clears its subscriber, so a list being
 * walked stays intact, and Subscribe drops the dead entries when the list is full. Deliver serves
 * callbacks, agents and the target, then climbs the fathers until the notification is taken, while
 * Publish serves the sender's subscribers alone. Starts and destructions are handed to
 * ZolRunningCommands, and BeginRun, ResumeRun and EndRun wrap the calls of Activate and Cancel.
 */
#include "ZolCommand.h"

#include <algorithm>

#include "ZolDialogAgent.h"
#include "ZolFrmEditor.h"
#include "ZolGiveUp.h"
#include "ZolJournal.h"
#include "ZolKeptNotification.h"
#include "ZolRunningCommands.h"
#include "ZolScopedValue.h"
#include "ZolStateCommand.h"
#include "ZolStateNotifications.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolCommand, Implementation, ZolEventSubscriber, "ZolNull");

bool ZolNotificationKind::Matches(const ZolNotification* notification) const
{
  return _type ? typeid(*notification) == *_type : notification->IsAKindOf(_className) != 0;
}

/** Shared by both sides and by every notification under way; without subscriber it is over. */
struct ZolCommand::Subscription {
  int id;
  const ZolCommand* publisher;  // null: anybody
  ZolCommand* subscriber;
  ZolNotificationKind kind;
  void* data;
  bool asAgent;  // an agent hears the sender whatever the target is
  Reaction reaction;
};

ZolCommand::ZolCommand(ZolCommand* father, const ZolString& name)
    : _name(name), _editor(ZolFrmEditor::GetCurrentEditor())
{
  // Named with its class because a virtual call in a constructor cannot reach an override anyway.
  ZolCommand::SetFather(father);
}

ZolCommand::ZolCommand(const ZolString& name, ZolCommandMode mode)
    : _name(name), _mode(mode), _editor(ZolFrmEditor::GetCurrentEditor())
{
  // An owned command is never queued here and keeps start mode 0.
  if (mode == ZolOwnedCommand) return;
  _startMode = ZolRunningCommands::GetStartModeOfNewCommand();
  ZolRunningCommands::AddStart(this);
}

ZolCommand::~ZolCommand()
{
  ZolRunningCommands::Forget(this);
  // Children are not owned: they live on without a father.
  for (ZolCommand* child : _children) child->_father = nullptr;
  if (_father) _father->_children.erase(this);
  // The subscriber's map loses its share here, but _listeners still holds each subscription, so
  // the loop can go on. Entries that have already ended have no subscriber and are skipped.
  for (const auto& listener : _listeners)
    if (ZolCommand* const subscriber = std::exchange(listener->subscriber, nullptr))
      subscriber->_listening.erase(this);
  // The publishers keep these entries, now without subscriber, until a later Subscribe clears them
  // out.
  for (const auto& [publisher, subscriptions] : _listening)
    for (const auto& subscription : subscriptions) subscription->subscriber = nullptr;
  // One of them may be under way.
  for (ZolNotification* own : _ownNotifications) ZolCleaner::DeleteOnTransactionEnd(own);
}

void ZolCommand::SetFather(ZolCommand* father)
{
  // Checked before any link changes: a command above itself would make every walk up the fathers
  // endless.
  for (const ZolCommand* above = father; above; above = above->_father) ZOL_ENSURE_TRUE(above != this);
  if (_father) _father->_children.erase(this);
  _father = father;
  if (_father) _father->_children.insert(this);
}

ZolFrmEditor* ZolCommand::FindEditor() const { return static_cast<ZolFrmEditor*>(_editor.Get().GetObject()); }

// ---- life

ZolStatusChangeRC ZolCommand::Activate(ZolCommand*, ZolNotification*) { return ZolStatusChangeDone; }

ZolStatusChangeRC ZolCommand::Desactivate(ZolCommand*, ZolNotification*) { return ZolStatusChangeDone; }

ZolStatusChangeRC ZolCommand::Cancel(ZolCommand*, ZolNotification*) { return ZolStatusChangeDone; }

void ZolCommand::RequestDelayedDestruction()
{
  // The flag is set at the first request, so a command is queued for destruction once however
  // often it is asked.
  if (std::exchange(_destructionRequested, true)) return;
  ZolRunningCommands::AddDestruction(this);
}

void ZolCommandDeletion(ZolCommand* command)
{
  if (command) command->RequestDelayedDestruction();
}

void ZolCommand::RequestStatusChange(int value)
{
  // Only 1 has an effect here, and a command that is already to be destroyed is not started any
  // more.
  if (value != 1 || _destructionRequested) return;
  _startMode = 3;
  ZolRunningCommands::AddStart(this);
}

static void CheckActivation(ZolCommand* command, ZolStatusChangeRC status)
{
  ZolRunningCommands::Note(status);
  if (status != ZolStatusChangeDone) ZolGiveUp(command);
}

void ZolCommand::BeginRun(ZolCommand* from)
{
  ZolStateActivateNotification first(0);
  // Both counts are taken before Activate, so that only checks and changes made during it are
  // compared.
  const int checks = ZolCheckLog::Count();
  const unsigned changes = ZolJournal::GetChangeCount();
  CheckActivation(this, Activate(from, &first));
  // One that ends at once after a failed check, and has changed nothing, has found nothing to work on.
  const bool hasFailed = ZolCheckLog::Count() > checks && ZolJournal::GetChangeCount() == changes;
  if (_destructionRequested && hasFailed) ZolGiveUp(this);
}

void ZolCommand::ResumeRun(ZolCommand* from)
{
  ZolStateActivateNotification resumed(1);
  CheckActivation(this, Activate(from, &resumed));
}

void ZolCommand::EndRun(ZolCommand* from, int type)
{
  ZolStateCancelNotification end(type);
  // Cancel comes before Publish, so subscribers find the command already ended. The notification
  // lives on the stack and is gone when this method returns.
  ZolRunningCommands::Note(Cancel(from, &end));
  Publish(&end);
}

// ---- notifications

/** The subscriptions to whatever reaches the subscriber's own command, whoever sends it. */
std::vector<std::shared_ptr<ZolCommand::Subscription>>& ZolCommand::ListenersTo(ZolCommand* publisher)
{
  // Never deleted, so it stays usable while other statics are destroyed at program exit.
  static auto* toAnybody = new std::vector<std::shared_ptr<Subscription>>;
  return publisher ? publisher->_listeners : *toAnybody;
}

int ZolCommand::Subscribe(ZolCommand* publisher, const ZolNotificationKind& kind, void* data,
                          Reaction reaction, bool asAgent)
{
  ZOL_CHECK_PTR(!kind.IsEmpty(), return 0);
  // The first subscription gets 1, which leaves 0 free as the answer for an empty kind.
  static int s_lastId = 0;
  auto& listeners = ListenersTo(publisher);
  // With 8 entries in room for 8, of which 3 are over, 5 remain and the new one fits without a new
  // allocation.
  if (listeners.size() == listeners.capacity())  // before it grows
    std::erase_if(listeners, [](const auto& listener) { return !listener->subscriber; });
  listeners.push_back(std::make_shared<Subscription>(
      Subscription{++s_lastId, publisher, this, kind, data, asAgent, std::move(reaction)}));
  _listening[publisher].push_back(listeners.back());
  return s_lastId;
}

template <class Ends>
void ZolCommand::EndSubscriptions(const ZolCommand* publisher, Ends ends)
{
  const auto known = _listening.find(publisher);  // nothing when the publisher is gone already
  if (known == _listening.end()) return;
  // The publisher's own list is not touched, and the publisher serves only as a key, so its
  // pointer is not followed.
  std::erase_if(known->second, [&](const auto& subscription) {
    if (!ends(*subscription)) return false;
    subscription->subscriber = nullptr;
    return true;
  });
  if (known->second.empty()) _listening.erase(known);
}

void ZolCommand::Unsubscribe(ZolCommand* publisher, const ZolNotificationKind& kind, void* data, bool asAgent)
{
  // Kinds are equal only when given the same way: one made from a class name does not end one made
  // from an object. Equal subscriptions all end together.
  EndSubscriptions(publisher, [&](const Subscription& subscription) {
    return subscription.asAgent == asAgent && subscription.kind == kind &&
           (!data || subscription.data == data);
  });
}

void ZolCommand::RemoveAnalyseNotificationCB(ZolCommand* publisher, const ZolNotificationKind& kind,
                                             void* data)
{
  Unsubscribe(publisher, kind, data, false);
}

void ZolCommand::RemoveAllAnalyseNotificationCB(ZolCommand* publisher)
{
  EndSubscriptions(publisher, [](const Subscription& subscription) { return !subscription.asAgent; });
}

/** Callbacks may subscribe, unsubscribe and destroy anybody: the set is fixed when the notification arrives, minus
 * what is removed meanwhile. */
template <class Wanted>
int ZolCommand::React(ZolCommand* publisher, ZolCommand* sender, ZolNotification* notification, Wanted wanted)
{
  if (ListenersTo(publisher).empty()) return 0;
  int count = 0;
  // A copy, since callbacks may add to the list or clear it out; entries added meanwhile are not
  // called this time.
  const auto listeners = ListenersTo(publisher);
  for (const auto& listener : listeners) {
    // Holds the subscriber until its reaction has returned, even if the reaction releases it.
    const ZolBaseUnknown_var subscriber = ZolBaseUnknown_WR(listener->subscriber).Get();
    // Must come before wanted, which may follow the subscriber's pointer without asking for null.
    if (!subscriber || listener->subscriber->IsDestructionRequested()) continue;
    if (!wanted(*listener) || !listener->kind.Matches(notification)) continue;
    const Reaction reaction = listener->reaction;
    reaction(sender, notification);
    ++count;
  }
  return count;
}

ZolNotification* ZolCommand::FindOwnNotification(const ZolMetaClass* notificationClass) const
{
  for (ZolNotification* made : _ownNotifications)
    if (made->GetMetaObject() == notificationClass) return made;
  return nullptr;
}

int ZolCommand::Publish(ZolNotification* notification, ZolCommand* only)
{
  ZOL_CHECK_PTR(notification, return 0);
  // Callbacks may release this command; the handle keeps it until all of them have been called.
  const ZolBaseUnknown_var alive = ZolBaseUnknown_WR(this).Get();
  return React(this, this, notification,
               [only](const Subscription& listener) { return !only || listener.subscriber == only; });
}

void ZolCommand::SendNotification(ZolCommand* to, ZolNotification* notification)
{
  if (to) Deliver(to, notification);
}

/** Also in a command that is itself an agent of the target. */
static bool IsAgentOf(const ZolDialogAgent& agent, const ZolCommand* target)
{
  // For an agent of S, where S is itself an agent of D, the walk goes from S to D, so both count
  // as targets.
  const ZolCommand* command = agent.GetCallingCommand();
  while (command && command != target) {
    const auto* const nested = dynamic_cast<const ZolStateCommand*>(command);
    command = nested && nested->IsAgent() ? nested->GetCallingCommand() : nullptr;
  }
  return command;
}

void ZolCommand::Deliver(ZolCommand* to, ZolNotification* notification)
{
  ZOL_ENSURE_PTR(notification);
  const ZolBaseUnknown_var alive = ZolBaseUnknown_WR(this).Get();
  const ZolKeptNotification kept = notification;
  // Remembered so that SendCommandSpecificObject can later ask the sender for what belongs to the
  // event.
  if (auto* const event = dynamic_cast<ZolVueNotification*>(notification)) event->SetSender(this);

  // These tests hold `to` by reference, so they follow it as the loop climbs to the fathers.
  const auto isCallback = [&to](const Subscription& s) { return !s.asAgent && s.subscriber == to; };
  const auto isAgent = [](const Subscription& s) { return s.asAgent; };
  const auto isOfTarget = [&to](const Subscription& s) {
    return s.asAgent ? IsAgentOf(static_cast<ZolDialogAgent&>(*s.subscriber), to) : s.subscriber == to;
  };
  int taken = 0;
  for (bool first = true;; first = false) {
    // Keeps the target until its father has been read, whatever the callbacks and its own analysis
    // do to it.
    const ZolBaseUnknown_var target = ZolBaseUnknown_WR(to).Get();
    taken += React(this, this, notification, isCallback);
    // Agents listen to the sender and not to a target, so they are called in the first round
    // alone.
    if (first) taken += React(this, this, notification, isAgent);
    if (!to) return;
    taken += React(nullptr, this, notification, isOfTarget);
    // The target is asked even after a callback took the notification, unless its destruction was
    // requested meanwhile.
    if (!to->IsDestructionRequested() && to->AnalyseNotification(this, notification) == ZolNotifKept) return;
    to = to->GetFather();
    // If a panel has no callback and passes it on, its father gets the next round; one callback at
    // the panel makes taken 1, and the father hears nothing.
    if (taken || !to) return;
  }
}

ZolNotifPropagationMode ZolCommand::AnalyseNotification(ZolCommand*, ZolNotification*)
{
  return ZolNotifToFather;
}

void* ZolCommand::SendCommandSpecificObject(const char* className, ZolNotification* notification)
{
  // The sender may be a plain command too: it then asks its own fathers, not the sender again.
  static bool s_asksSender = false;
  const auto* const event = dynamic_cast<const ZolVueNotification*>(notification);
  ZolCommand* const sender = event && !s_asksSender ? event->GetSender() : nullptr;
  if (sender && sender != this) {
    // Static, so it holds for the whole climb from the sender. Were this command one of the
    // sender's fathers, the two would otherwise ask each other without end.
    const ZolScopedValue asks(s_asksSender, true);
    if (void* const answer = sender->SendCommandSpecificObject(className, notification)) return answer;
  }
  return _father ? _father->SendCommandSpecificObject(className, notification) : nullptr;
}

// The chain of ZOL_CATALOG ends here: in a class directly below, level 0 answers its own name, and
// level 1 arrives here as 0.
ZolString ZolCommand::GetResourceFilename(int) const { return ""; }

ZolString ZolCommand::GetResourceClass(int) const { return ""; }

int ZolCommand::IsOtherResourceFile(int) const { return 0; }
