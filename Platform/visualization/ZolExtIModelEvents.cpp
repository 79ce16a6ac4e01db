/*
 * Passes a model event from an object to its father and to those connected to it, so that it
 * climbs until nobody is left to receive it. Dispatch calls the object's dispatchers, then Receive
 * on each receiver, which by default dispatches again from there. The passages under way form a
 * chain on the call stack, which ends cycles and tells the first sender from objects that only
 * pass the event on. The connections of all objects lie in one table, keyed by sender.
 */
#include "ZolExtIModelEvents.h"

#include <algorithm>
#include <unordered_map>

#include "ZolISpecObject.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolExtIModelEvents, DataExtension, ZolIModelEvents, "ZolFeatureObject", "ZolISO");
ZOL_TIE(ZolIModelEvents, ZolExtIModelEvents);

namespace {

/** Who wants the events of an object, besides its father. */
std::unordered_map<const ZolBaseUnknown*, std::vector<ZolBaseUnknown_WR>>& Receivers()
{
  // Never deleted, so that an extension destroyed while the program exits still finds the table.
  static auto* receivers = new std::unordered_map<const ZolBaseUnknown*, std::vector<ZolBaseUnknown_WR>>;
  return *receivers;
}

/** An event on its way through one object. */
class Passage {
public:
  Passage(const ZolNotification& notification, const ZolBaseUnknown* object)
      : _notification(&notification), _object(object), _outer(s_innermost)
  {
    s_innermost = this;
  }
  ~Passage() { s_innermost = _outer; }

  bool IsFirst() const
  {
    return !FindOuter([](const Passage&) { return true; });
  }
  bool IsRepeated() const
  {
    return FindOuter([this](const Passage& passage) { return passage._object == _object; });
  }

private:
  template <class Matches>
  bool FindOuter(const Matches& matches) const
  {
    // Events are told apart by address: another one sent from within a callback counts as a first
    // one, even at an object already on the chain.
    for (const Passage* passage = _outer; passage; passage = passage->_outer)
      if (passage->_notification == _notification && matches(*passage)) return true;
    return false;
  }

  const ZolNotification* _notification;
  const ZolBaseUnknown* _object;
  const Passage* _outer;
  static const Passage* s_innermost;
};

const Passage* Passage::s_innermost = nullptr;

}  // namespace

ZolExtIModelEvents::ZolExtIModelEvents() : _object(GetImpl()) {}

// Drops only the connections in which the object sends. Where it receives, its entry stays in the
// sender's list, and Dispatch skips one that yields null.
ZolExtIModelEvents::~ZolExtIModelEvents() { Receivers().erase(_object); }

void ZolExtIModelEvents::Dispatch(const ZolNotification& notification)
{
  const ZolBaseUnknown_var object = GetImpl();
  if (!object) return;
  const Passage passage(notification, object);
  // With A and B connected to each other, an event from A reaches B and then A again, where it
  // stops.
  if (passage.IsRepeated()) return;

  _dispatcher.Dispatch(const_cast<ZolNotification*>(&notification), object);
  if (passage.IsFirst()) _ownDispatcher.Dispatch(const_cast<ZolNotification*>(&notification), object);

  // Collected before the first call, since a receiver may connect or disconnect and so change the
  // list in the table.
  std::vector<ZolBaseUnknown_var> receivers;
  // A proxy answers as the feature for which it stands, but has no place in the tree.
  if (const ZolISpecObject_var feature = object; feature == object)
    receivers.push_back(ZolTake(feature->GetFather()));
  if (const auto known = Receivers().find(object); known != Receivers().end())
    for (const ZolBaseUnknown_WR& receiver : known->second) receivers.push_back(receiver.Get());
  for (const ZolIModelEvents_var events : receivers)
    if (events) events->Receive(notification);

  // Once an event, after all receivers have had it.
  if (passage.IsFirst()) ZolVisManager::GetVisManager()->OnModelEvent(notification);
}

void ZolExtIModelEvents::ConnectTo(ZolBaseUnknown* object)
{
  const ZolIModelEvents_var events = object;
  ZOL_ENSURE_HANDLER(events);
  auto [member, set] = GetLink(object);
  auto& receivers = Receivers()[member];
  if (std::find(receivers.begin(), receivers.end(), ZolBaseUnknown_WR(set)) == receivers.end())
    receivers.push_back(set);
}

void ZolExtIModelEvents::DeconnectFrom(ZolBaseUnknown* object)
{
  if (!object) return;
  auto [member, set] = GetLink(object);
  if (const auto known = Receivers().find(member); known != Receivers().end())
    std::erase(known->second, ZolBaseUnknown_WR(set));
}

std::pair<ZolBaseUnknown*, ZolBaseUnknown*> ZolExtIModelEvents::GetLink(ZolBaseUnknown* object) const
{
  // Between two ordinary objects the argument sends: a.ConnectTo(b) brings the events of b to a.
  ZolBaseUnknown* const other = object->GetImpl();
  return other && other->IsAKindOf("ZolISO") ? std::pair(GetImpl(), other) : std::pair(other, GetImpl());
}
